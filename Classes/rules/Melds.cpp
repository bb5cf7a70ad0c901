/*
 * Finds and judges melds for Dummy and Phom. Codes become cards through the game's deck and are
 * sorted by rank or by suit; stretch then measures how far neighbours follow each other. In Dummy,
 * mayLayDown is the gate that both meldHints and propose ask. In Phom, divide searches for a split
 * of all the cards, and takePhomMelds settles for less when there is none.
 */
#include "rules/Melds.h"

#include <algorithm>
#include <functional>
#include <iterator>

namespace rules {

namespace {

using Cards = std::vector<Card>;
using Follows = bool (*)(const Card&, const Card&);

// Phom's cards as its melds count them: ace 1, two 2.
constexpr Deck phomLow{decks::spadesLow, 1};

bool nextInSuit(const Card& a, const Card& b) {
    return a.suit == b.suit && a.rank + 1 == b.rank;
}

// The end of the cards that follow each other from `from` on.
Cards::const_iterator stretch(Cards::const_iterator from, Cards::const_iterator end, Follows follows) {
    // This stops at the first of two cards that don't follow, hence the step past it: with 4, 5,
    // 6, 9 it stops at 6, and the end returned is at 9.
    const auto last = std::adjacent_find(from, end, std::not_fn(follows));
    return last == end ? end : last + 1;
}

bool isMeld(const Cards& cards, Follows follows) {
    return cards.size() >= 3 && stretch(cards.begin(), cards.end(), follows) == cards.end();
}

bool isSet(const Cards& cards) {
    return isMeld(cards, sameRank);
}

bool isRun(Cards cards) {
    std::ranges::sort(cards, bySuit);
    return isMeld(cards, nextInSuit);
}

bool holds(const Cards& cards, const Card& card) {
    return std::ranges::find(cards, card) != cards.end();
}

bool overlap(const Cards& a, const Cards& b) {
    return std::ranges::any_of(a, [&](const Card& card) { return holds(b, card); });
}

// The longest melds among sorted cards. One of discards alone is nobody's.
void findMelds(const Cards& sorted, Follows follows, const Cards& hand, std::vector<Cards>& melds) {
    for (auto from = sorted.begin(); from != sorted.end();) {
        const auto to = stretch(from, sorted.end(), follows);
        if (Cards meld(from, to); meld.size() >= 3 && overlap(meld, hand)) melds.push_back(std::move(meld));
        from = to;
    }
}

// Whether a player down to three cards would have none left to discard. Whoever takes a discard takes all
// that lie on it, too.
bool leavesNoCard(const Cards& meld, const Cards& hand, const Cards& pile) {
    const auto inMeld = [&](const Card& card) { return holds(meld, card); };
    const auto deepest = std::ranges::find_if(pile, inMeld);
    // Hand and taken discards count together: two cards and the top discard make a meld of three
    // and leave nothing, while three cards and one discard are four and pass this test.
    return std::ranges::all_of(hand, inMeld) && std::all_of(deepest, pile.end(), inMeld) &&
           std::ssize(hand) + (pile.end() - deepest) <= 3;
}

// Those that hold the first of the cards, which are sorted by rank. The longest come first.
std::vector<Cards> meldsOfFirst(const Cards& cards) {
    std::vector<Cards> melds;
    const Cards set(cards.begin(), stretch(cards.begin(), cards.end(), sameRank));
    if (set.size() >= 3) melds.push_back(set);
    // Of a set of four, each card but the first is left out once; the first has to be in every
    // meld found here.
    for (auto spared = set.begin() + 1; set.size() == 4 && spared != set.end(); ++spared) {
        melds.push_back(set);
        std::erase(melds.back(), *spared);
    }
    // An index, since inserting invalidates iterators. Longer runs go in at the same place, ahead
    // of the shorter ones: 3 to 7 of a suit gives 3-7, 3-6, 3-5.
    const auto firstRun = static_cast<std::ptrdiff_t>(melds.size());
    for (Cards run{cards.front()}; const Card& card : cards) {
        if (!nextInSuit(run.back(), card)) continue;
        run.push_back(card);
        if (run.size() >= 3) melds.insert(melds.begin() + firstRun, run);
    }
    return melds;
}

// False: they can't all be in melds, and there are none.
bool divide(Cards cards, std::vector<Codes>& melds) {
    if (cards.empty()) return true;
    std::ranges::sort(cards, byRank);
    // The lowest card must be in some meld, so it is enough to try those that hold it. Four fours
    // with 5 and 6 of one suit fail as a set of four, which strands 5 and 6, and succeed as three
    // fours and 4-5-6.
    for (const Cards& meld : meldsOfFirst(cards)) {
        Cards rest = cards;
        std::erase_if(rest, [&](const Card& card) { return holds(meld, card); });
        melds.push_back(codes(meld));
        if (divide(rest, melds)) return true;
        melds.pop_back();
    }
    return false;
}

// Only `code` is made plain here, so the codes that it is compared with must be plain already.
auto with(int code) {
    return [code = decks::dummy.card(code).code](const Codes& meld) {
        return std::ranges::find(meld, code) != meld.end();
    };
}

}  // namespace

bool isDummySet(const Codes& cards) {
    return isSet(decks::dummy.cards(cards));
}

bool isDummyRun(const Codes& cards) {
    return isRun(decks::dummy.cards(cards));
}

bool fitsDummyMeld(int code, Codes meld) {
    meld.push_back(code);
    return isDummySet(meld) || isDummyRun(meld);
}

std::vector<Codes> DummyTurn::meldHints() const {
    const Cards own = decks::dummy.cards(hand);
    const Cards discards = drawn ? Cards{} : decks::dummy.cards(pile);
    Cards pool = own;
    pool.insert(pool.end(), discards.begin(), discards.end());

    std::vector<Cards> melds;
    // stretch sees only neighbours, so sets need the order by rank, and runs need the pool sorted
    // again by suit.
    std::ranges::sort(pool, byRank);
    findMelds(pool, sameRank, own, melds);
    std::ranges::sort(pool, bySuit);
    findMelds(pool, nextInSuit, own, melds);

    const auto takesDiscards = [&](const Cards& meld) { return overlap(meld, discards); };
    for (auto place = melds.begin(); place != melds.end(); ++place) {
        const auto better = std::find_if(place + 1, melds.end(), takesDiscards);
        if (better != melds.end()) std::iter_swap(place, better);
    }
    std::vector<Codes> hints;
    for (const Cards& meld : melds)
        if (mayLayDown(codes(meld))) hints.push_back(codes(meld));
    return hints;
}

LayOffs DummyTurn::layOffs(const std::vector<Codes>& tableMelds) const {
    LayOffs found;
    for (const Card& card : decks::dummy.cards(hand)) {
        const auto extends = [&](auto isKind) {
            return [&card, isKind](const Codes& codes) {
                Cards meld = decks::dummy.cards(codes);
                meld.push_back(card);
                return isKind(meld);
            };
        };
        // One entry for each run: a 7 between 4-5-6 and 8-9-10 of its suit extends both and is
        // listed twice.
        const auto runs = std::ranges::count_if(tableMelds, extends(isRun));
        found.choices.insert(found.choices.end(), static_cast<std::size_t>(runs), card.code + 100);
        if (runs == 0 && std::ranges::any_of(tableMelds, extends(isSet))) found.choices.push_back(card.code);
    }
    found.offered = drawn && opened && !found.choices.empty();
    return found;
}

bool DummyTurn::mayLayDown(const Codes& codes) const {
    const Cards cards = decks::dummy.cards(codes);
    const Cards own = decks::dummy.cards(hand);
    const Cards discards = drawn ? Cards{} : decks::dummy.cards(pile);
    const auto atHand = [&](const Card& card) {
        // The count refuses a card that is named twice.
        return (holds(own, card) || holds(discards, card)) && std::ranges::count(cards, card) == 1;
    };
    if (!isSet(cards) && !isRun(cards)) return false;
    if (!std::ranges::all_of(cards, atHand) || !overlap(cards, own)) return false;
    // Before drawing, a meld must use a discard; afterwards, one of his melds must already lie on
    // the table.
    return (drawn ? opened : overlap(cards, discards)) && !leavesNoCard(cards, own, discards);
}

Codes DummyTurn::propose(const Codes& raised) const {
    if (mayLayDown(raised)) return raised;
    const std::vector<Codes> hints = meldHints();
    std::vector<Codes> meant;
    for (const int code : raised) {
        std::ranges::copy_if(hints, std::back_inserter(meant), with(code));
        // A raised discard settles it at once with the first hint gathered so far; hand cards only
        // collect hints, from which suggestedMeld picks one.
        if (!meant.empty() && with(code)(pile)) return meant.front();
    }
    if (meant.empty()) meant = hints;
    return meant.empty() ? Codes{} : meant[suggestedMeld(meant, pile)];
}

bool isRiskyDiscard(int code, const Codes& pile, const std::vector<Codes>& tableMelds) {
    if (std::ranges::any_of(tableMelds, [code](const Codes& meld) { return fitsDummyMeld(code, meld); }))
        return true;
    const Card card = decks::dummy.card(code);
    Cards suit = decks::dummy.cards(pile);
    if (std::ranges::count(suit, card.rank, &Card::rank) >= 2) return true;

    std::erase_if(suit, [&](const Card& other) { return other.suit != card.suit; });
    suit.push_back(card);
    if (suit.size() < 3) return false;
    std::ranges::sort(suit, bySuit);
    // Clamped so that there is a neighbour on each side: with 5 and 6 in the pile, a 7 is last,
    // the middle moves to the 6, and 5-6-7 is tested. With fewer than three cards clamp would have
    // no valid range.
    const auto middle = std::clamp(std::ranges::find(suit, card), suit.begin() + 1, suit.end() - 2);
    return isRun({middle - 1, middle + 2});
}

// Zero also stands for no match, so the caller must make sure that there are melds at all.
std::size_t suggestedMeld(const std::vector<Codes>& melds, const Codes& pile) {
    for (int code : pile) {
        const auto meld = std::ranges::find_if(melds, with(code));
        if (meld != melds.end()) return static_cast<std::size_t>(meld - melds.begin());
    }
    return 0;
}

void preferMeld(std::vector<Codes>& melds, int code) {
    const auto meld = std::ranges::find_if(melds, with(code));
    if (meld != melds.end()) std::iter_swap(melds.begin(), meld);
}

std::vector<Codes> takePhomMelds(Codes& selected) {
    Cards cards = phomLow.cards(selected);
    std::vector<Codes> melds;
    // When it fails, divide has taken back all that it tried, so melds is still empty below.
    if (divide(cards, melds)) {
        selected.clear();
        return melds;
    }
    const auto takeFirst = [&](auto before, Follows follows) {
        std::ranges::sort(cards, before);
        const auto end = stretch(cards.begin(), cards.end(), follows);
        if (end - cards.begin() < 3) return false;
        melds.push_back(codes({cards.cbegin(), end}));
        cards.erase(cards.begin(), end);
        return true;
    };
    // With 3-3-3 and 5-6-7-9 of one suit, the 9 defeats divide. The threes are taken first; then 5
    // starts no set, 5-6-7 goes as a run, and 9 stays selected.
    while (melds.size() < 2 && cards.size() >= 3) {
        if (takeFirst(byRank, sameRank)) continue;
        takeFirst(bySuit, nextInSuit);
        break;
    }
    selected = codes(cards);
    return melds;
}

bool fitsPhomMeld(const Codes& sent, const Codes& meld) {
    Cards cards = phomLow.cards(meld);
    // Without this, cards sent to an empty meld could pass as a meld of their own.
    if (cards.empty()) return false;
    const Cards more = phomLow.cards(sent);
    cards.insert(cards.end(), more.begin(), more.end());
    return (isSet(cards) && cards.size() <= 4) || isRun(cards);
}

std::int64_t eatenCardPrice(std::int64_t bet, int eaten, int players, int pileCount) {
    // With four players the price is fourfold once the pile is down to 5, even for a first card.
    if (eaten == 3 || players >= pileCount - 1) return 4 * bet;
    return eaten == 2 ? 2 * bet : bet;
}

std::int64_t eaterGain(std::int64_t price, int vip) {
    // VIP 3 still pays 7 percent, VIP 5 pays 5, and from 10 on there is no fee. It is rounded
    // down: 7 percent of 99 is 6, which leaves 93.
    const int percent = std::clamp(10 - vip, 0, 7);
    return price - price * percent / 100;
}

}  // namespace rules
