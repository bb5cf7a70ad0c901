/*
 * Adds the call of sam to the shedding game. dealt() asks everybody and answer() collects the
 * replies; the first call or the last refusal gives out the first turn. From then on caller_
 * decides when the hand ends, what a loser pays and who pays whom, until settle() clears it.
 */
#include "practice/tables/SamTable.h"

#include <algorithm>

namespace practice {

namespace {

enum Verdict { Plain, Dragon, FourTwos, OneColour, ThreeThrees, FivePairs, PaysForAll = 7, Lost = 10 };
// The numbers are those of the message: play() reads "2" as a call, and answer() sends 1 or 2.
enum Answer { Declines = 1, Calls };

constexpr double timeToAnswer = 20;  // s
constexpr int stakesForSam = 20;
constexpr int stakesWithoutAPlay = 15;

}  // namespace

// The first test that fits decides, so a straight of ten cards in one colour is a Dragon.
int SamTable::winsAtOnce(const std::vector<rules::Card>& cards) const {
    const auto red = std::ranges::count_if(cards, [](const rules::Card& card) { return card.suit > 2; });
    if (rules::sam.playOf(rules::codes(cards)) == rules::Play::Straight) return Dragon;
    if (std::ranges::count(cards, two, &rules::Card::rank) == 4) return FourTwos;
    if (red == 0 || red == cardsEach) return OneColour;
    if (ranksHeld(cards, 3) == 3) return ThreeThrees;
    return ranksHeld(cards, 2) + ranksHeld(cards, 4) == 5 ? FivePairs : Plain;
}

// --- The call.

void SamTable::dealt(Hand& lowest) {
    lowest_ = &lowest;
    for (Hand& hand : hands) {
        // asked_ and the timers hold addresses of hands, so hands must not be moved while answers
        // are awaited. Who stays silent declines when his timer runs out.
        asked_.insert(&hand);
        // The house dares it with nothing below a seven, which is seldom.
        const bool calls = hand.player->isHouse && rules::sam.deck.card(hand.cards.front()).rank >= 7;
        after(dealTime + timeToMove(*hand.player, timeToAnswer),
              [this, &hand, calls] { answer(hand, calls); });
    }
}

void SamTable::play(const PlayerPtr& from, const json::Value& message) {
    if (json::text(message, "evt") != "asam") return SheddingTable::play(from, message);
    if (Hand* const hand = handIn(hands, *from)) answer(*hand, json::textOrNumber(message, "sam") == "2");
}

void SamTable::leftHand(const PlayerPtr& player) {
    Hand& hand = *handIn(hands, *player);
    SheddingTable::leftHand(player);
    if (caller_ == &hand) caller_ = nullptr;  // he has paid; the others play on as ever
    // Counts as a refusal, so the others needn't wait for him. If he has answered already, or the
    // hand is over, this does nothing.
    answer(hand, false);
}

void SamTable::answer(Hand& hand, bool calls) {
    // Only the first answer of each counts; his timer, or a call after somebody else's, finds him
    // no longer in asked_.
    if (!asked_.erase(&hand)) return;
    tellAll({{"evt", "asam"}, {"N", hand.player->name()}, {"sam", int{calls ? Calls : Declines}}});
    if (calls) caller_ = &hand;
    if (!calls && !asked_.empty()) return;
    asked_.clear();
    // The caller begins, else the lowest hand, or the first one still there if its owner has left.
    Hand& first = calls ? hand : lowest_->gone ? *std::ranges::find(hands, false, &Hand::gone) : *lowest_;
    tellAll({{"evt", "sdc"}, {"N", first.player->name()}, {"sam", calls ? 1 : 0}});
    giveTurn(first);
}

// --- The result.

bool SamTable::endsHand(const Move& move) const {
    return SheddingTable::endsHand(move) || (caller_ && move.by != caller_);
}

int SamTable::stakesLost(const Hand& hand) const {
    if (caller_) return stakesForSam;
    return hand.cards.size() == cardsEach ? stakesWithoutAPlay : SheddingTable::stakesLost(hand);
}

void SamTable::settle(Hand& winner) {
    const bool caught = caller_ && caller_ != &winner && !caller_->gone;  // who left has paid
    // If the caller was caught, he alone pays, so the others are not marked as losers.
    for (Hand& hand : hands)
        if (hand.gone || (!caught && &hand != &winner)) hand.verdict = Lost;
    if (caught) {
        caller_->verdict = PaysForAll;
        // pay() stops at the gold there is. With a stake of 100 and 3000 gold the winner gets
        // 2000, the next one 1000 and the rest nothing.
        pay(caller_->player, winner.player, stakesForSam * terms.stake);  // first, while there is gold
        for (const Hand& hand : hands)
            if (&hand != caller_ && &hand != &winner && !hand.gone)
                pay(caller_->player, hand.player, stakesForSam * terms.stake);
    } else {
        SheddingTable::settle(winner);
    }
    asked_.clear();
    caller_ = nullptr;
}

}  // namespace practice
