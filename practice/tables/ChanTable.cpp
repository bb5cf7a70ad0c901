/*
 * Runs a hand of Chan as a chain of questions. ask() notes who must answer what and starts a
 * clock; the answer comes through play() from a guest, or from moveFor() when the table must play
 * for him. Either way it leads to a move such as discard() or draw(), which changes the cards and
 * asks the next question. turn_ is whose turn it is and asked_ who must answer; they can differ,
 * as after a chiu. Both point into hands_, so that vector must keep its size until the next deal.
 * A declaration or the leaving of all others but one leads to finish(); an empty stock ends the
 * hand without a winner.
 */
#include "practice/tables/ChanTable.h"

#include <algorithm>
#include <cmath>

namespace practice {

namespace {

// Cards in hand and eaten pairs together come to this between turns. Who eats has one more until
// he discards: 19 in hand become 18 and 2 laid, then 17 and 2.
constexpr int cardsEach = rules::chan::fullHand - 1;
constexpr int pileSize = 23;  // at any table, so that rows stay short
constexpr double dealTime = 3, patience = 20, chiuPatience = 5, forWhoLeft = 1;  // s

// Clients get these numbers, as "CA" in a snapshot and as "T" in messages about a chiu, so they
// can't be changed here alone.
enum Phase { Discarding = 0, Declaring = 4, MayDraw = 23, HasDrawn = 24, ChiuOfADraw = 25 };

// The verdicts begin with a space because finish() sets them right behind the winner's name.
constexpr Words notEdible{"Quân này không ăn được", "That card can't be eaten"}, goesOut{" ù", " wins"},
    declaresWrongly{" xướng sai", " declares wrongly"}, staysAlone{" thắng", " wins"},
    allHaveLeft{"Cả làng đã rời bàn", "All others have left"};

}  // namespace

// --- The table's options, and what a newcomer sees.

ChanTable::ChanTable(Terms terms)
    : SharedTable(std::move(terms), {.keepsSeats = true, .firstIsHost = true, .readyAnewForHost = true}),
      pot_(readIntParam(this->terms.options, "Type") == 1),
      hints_(readIntParam(this->terms.options, "Guide") == 1),
      penalty_(readIntParam(this->terms.options, "Fail") == 1) {}

void ChanTable::changeOptions(const json::Value& asked, json::Object& told) {
    for (const auto& member : asked.GetObject())  // "T" comes twice, and the second counts
        if (member.name == "T") pot_ = json::integer(member.value) == 1;
    hints_ = json::integer(asked, "G") == 1;
    penalty_ = json::integer(asked, "F") == 1;
    told.add("T", int{pot_}).add("G", int{hints_}).add("F", int{penalty_});
}

void ChanTable::describe(json::Object& table, const Player&) const {
    table.add("G", int{hints_}).add("F", int{penalty_});
    // Before the first deal asked_ is null, so nothing below may run without a hand.
    if (!handRuns) return;
    const bool declares = question_ == Asked::Declare;
    // The time left is rounded up and held at 0 or more: 4.2 s are told as 5.
    table.add("CN", asked_->player->name())
        .add("CT", static_cast<int>(std::max(0.0, std::ceil(due_ - now()))))
        .add("CA", int{declares ? Declaring
                       : drawn_ ? HasDrawn
                                : MayDraw});
    if (declares) table.add("ArrU", win_.cards);
}

void ChanTable::describe(const Player& player, json::Object& seat, const Player& viewer) const {
    for (const Hand& hand : hands_) {
        if (!handRuns || hand.player.get() != &player) continue;
        // Only the viewer's own cards are told; rows and pairs lie open to all.
        if (&player == &viewer) seat.add("Arr", hand.hand);
        seat.add("ArrD", hand.row).add("ArrH", hand.pairs);
    }
}

// A snapshot can't say that a chiu is on offer, nor that one has taken his draw: he gets another.
void ChanTable::cameBack(const PlayerPtr& player) {
    // Only a chiu lets somebody discard out of turn. With drawn_ cleared, askTurn() will offer
    // EatOrDraw after that discard instead of EatOrPass.
    const bool chiuWasTaken = question_ == Asked::Discard && asked_ != turn_;
    if (chiuWasTaken && turn_->player == player) drawn_ = false;
    SharedTable::cameBack(player);
    if (question_ == Asked::Chiu) player->tell(aboutChiu("cc"));
}

// --- The deal.

void ChanTable::start() {
    handRuns = true;
    Stock deck = shuffled(rules::decks::chan);
    // Pointers into the old hands are stale from here. turn_ is set at once, asked_ by ask()
    // below, and chiuFrom_ at the next offer of a chiu.
    hands_.assign(players.size(), {});
    turn_ = &hands_.front();
    for (std::size_t i = 0; i < hands_.size(); ++i) {
        hands_[i].player = players[i];
        hands_[i].hand = deck.draw(cardsEach);
        // The last winner begins if he still sits here, otherwise the first seat.
        if (players[i]->name() == lastWinner_) turn_ = &hands_[i];
    }
    const int twentieth = deck.draw();
    turn_->hand.push_back(twentieth);
    stock_ = Stock(deck.draw(pileSize));
    drawn_ = false;

    // Asked before the cards are told, so that the hint can go with them. With Nothing asked,
    // play() accepts no move while a hand won at the deal waits for win().
    ask(*turn_, turn_->winning().empty() ? Asked::Discard : Asked::Nothing);
    const PlayerPtr& shownAt = players[below(static_cast<int>(players.size()))];
    for (const Hand& hand : hands_)
        hand.player->tell(withHint({{"evt", "lc"},
                                    {"Arr", hand.hand},
                                    {"C", twentieth},
                                    {"N", shownAt->name()},
                                    {"NN", turn_->player->name()}},
                                   *hand.player));

    if (question_ == Asked::Discard && !turn_->player->isHouse) return;
    // ask() has started the clock, which suits only a guest who must discard. The house first
    // waits out the deal, 3 s; a hand won at the deal is declared after 1.5 s.
    awaitNobody();
    if (question_ == Asked::Discard) return after(dealTime, [this] { awaitAnswer(); });
    after(dealTime / 2, [this] { win(*turn_, 0); });  // before his client lets him pick a card
}

// --- Who is asked.

ChanTable::Asked ChanTable::askedOf(const Player& player) const {
    // Who has left is asked nothing, though the question may still concern his cards.
    return handRuns && asked_->player.get() == &player && !asked_->gone ? question_ : Asked::Nothing;
}

// Of four hands, the one after index 3 is (3 + 1) % 4 = 0. The hands of those who left are not
// skipped, since the table goes on playing them.
ChanTable::Hand& ChanTable::next(const Hand& hand) {
    return hands_[static_cast<std::size_t>(&hand - hands_.data() + 1) % hands_.size()];
}

// Set lying_, turn_ and drawn_ first, for the advice depends on the card that lies there. It
// serves twice, as a guest's hint and as the move that moveFor() makes; 0 means that there is
// nothing to eat with.
void ChanTable::ask(Hand& hand, Asked what) {
    asked_ = &hand;
    question_ = what;
    advice_ = what == Asked::EatOrDraw || what == Asked::EatOrPass ? hand.eatsWith(lying_) : 0;
    if (what == Asked::Discard) {
        const Codes spare = hand.spare();
        advice_ = spare[below(static_cast<int>(spare.size()))];
    }
    awaitAnswer();
}

// Also called by itself to restart the clock for the same question: for the house after the deal,
// and when the guest who is asked leaves, whose cards then wait 1 s instead of 20 or 5.
void ChanTable::awaitAnswer() {
    const double seconds = question_ == Asked::Chiu ? chiuPatience : patience;
    due_ = now() + seconds;
    awaitMove(*asked_->player, asked_->gone ? forWhoLeft : seconds, [this] { moveFor(); });
}

json::Object ChanTable::withHint(json::Object message, const Player& listener) const {
    // The hint goes only to the one who is asked; to the others it would betray a card of his
    // hand.
    if (hints_ && advice_ && askedOf(listener) != Asked::Nothing) message.add("CA", advice_);
    return message;
}

// After ask(), for it carries the hint.
void ChanTable::announce(const json::Object& message) const {
    for (const PlayerPtr& player : players) player->tell(withHint(message, *player));
}

// A message counts only if it answers the question now put to its sender; a late one is dropped.
// The question is read once, before any move can replace it.
void ChanTable::play(const PlayerPtr& from, const json::Value& message) {
    const Asked question = askedOf(*from);
    const std::string event = json::text(message, "evt");
    const int code = json::integer(message, "C");
    if (event == "dc" && question == Asked::Discard && rules::holds(asked_->hand, code)) discard(code);
    if (event == "bc" && question == Asked::EatOrDraw) draw();
    if (event == "np" && question == Asked::EatOrPass) pass();
    // A card that doesn't fit is refused, and the question stays open.
    if (event == "ac" && (question == Asked::EatOrDraw || question == Asked::EatOrPass))
        asked_->mayEat(code, lying_) ? eat(code)
                                     : from->tell({{"evt", "Error"}, {"data", terms.say(notEdible)}});
    if (event == "cc" && question == Asked::Chiu) takeChiu();
    if (event == "autoX" && question == Asked::Declare) declare(win_.truth());
    if (event == "fg" && question == Asked::Declare)
        declare(chan::counted(codesIn(json::member(message, "S"))));
}

void ChanTable::moveFor() {
    const Player& player = *asked_->player;
    if (question_ == Asked::Discard) return discard(advice_);
    // A guest who is present but silent has declined; for the house and for who is away the table
    // accepts.
    if (question_ == Asked::Chiu) return player.isHouse || player.away ? takeChiu() : lapse();
    if (question_ == Asked::Declare) return declare(win_.truth());
    // EatOrDraw and EatOrPass remain. With nothing to eat, drawn_ tells them apart, as it did in
    // askTurn().
    advice_ ? eat(advice_) : drawn_ ? pass() : draw();
}

// --- Moves.

void ChanTable::discard(int code) {
    Hand& hand = *asked_;
    std::erase(hand.hand, lying_ = code);
    // Who discards after a chiu out of turn doesn't move it. If A discards, B is next and D takes
    // the card by chiu, then D's own discard leaves turn_ at B, who is asked about the new card.
    if (turn_ == &hand) {
        turn_ = &next(hand);
        drawn_ = false;
    }
    if (offerChiu(hand, false)) return;
    turn_->row.push_back(code);
    askTurn();
    const std::string& before = turn_->player->name();
    announce({{"evt", "dc"}, {"N", hand.player->name()}, {"C", code}, {"ND", before}, {"NN", before}});
}

void ChanTable::draw() {
    lying_ = stock_.draw();
    drawn_ = true;
    const auto drawn = [this](const char* event) {
        return json::Object{{"evt", event}, {"N", turn_->player->name()}, {"C", lying_}};
    };
    // Every hand still held by a player is tried before the card may be eaten, the drawer's first,
    // so the nearest to him in the order of play wins. In a do-while, continue goes to the
    // condition, so hand still moves on.
    Hand* hand = turn_;
    do {
        if (hand->gone || hand->winning(lying_).empty()) continue;
        // Not announce(): the question is still the one that the draw has answered, and its hint
        // is out of date.
        tellAll(drawn("bc"));
        return win(*hand, lying_);
    } while ((hand = &next(*hand)) != turn_);

    // The last card can win but can't be eaten. lastWinner_ and forfeit_ are left for the next
    // hand.
    if (stock_.empty()) {
        tellAll(drawn("fbc"));
        return handEnds();
    }
    if (offerChiu(*turn_, true)) return;
    turn_->row.push_back(lying_);
    askTurn();
    announce(drawn("bc"));
}

// lying_ stays as it is, so the next player may eat the card that was passed on.
void ChanTable::pass() {
    const Hand& hand = *std::exchange(turn_, &next(*turn_));
    drawn_ = false;
    askTurn();
    announce({{"evt", "np"}, {"N", hand.player->name()}, {"NN", turn_->player->name()}});
}

void ChanTable::eat(int own) {
    const Codes pair{own, lying_};
    layPairs(*turn_, pair);
    announce({{"evt", "ac"}, {"N", turn_->player->name()}, {"Arr", pair}});
}

void ChanTable::layPairs(Hand& hand, const Codes& pairs) {
    // All rows are searched, because a passed card stays before who drew it, and one offered for a
    // chiu before who drew or discarded it.
    for (Hand& any : hands_) std::erase(any.row, lying_);
    for (const int code : pairs) {
        std::erase(hand.hand, code);
        hand.pairs.push_back(code);
    }
    ask(hand, Asked::Discard);
}

// The card stays before who drew or discarded it, whatever the answer is.
bool ChanTable::offerChiu(Hand& from, bool isDraw) {
    // A drawn card may be taken by the drawer himself, a discard not by who threw it.
    const auto holder = std::ranges::find_if(hands_, [&](const Hand& hand) {
        return !hand.gone && (isDraw || &hand != &from) && hand.mayChiu(lying_);
    });
    if (holder == hands_.end()) return false;
    from.row.push_back(lying_);
    chiuFrom_ = &from;
    chiuPhase_ = isDraw ? ChiuOfADraw : Discarding;
    ask(*holder, Asked::Chiu);
    announce(aboutChiu("cc"));
    return true;
}

json::Object ChanTable::aboutChiu(const char* event) const {
    return {{"evt", event},
            {"NN", asked_->player->name()},
            {"N", chiuFrom_->player->name()},
            {"T", chiuPhase_},
            {"CI", lying_}};
}

void ChanTable::takeChiu() {
    const auto [first, second, third] = rules::chan::fellows(lying_);
    asked_->hasChiu = true;
    // Laid as two pairs, so the order counts: the first fellow with the lying card, then the other
    // two. He too now owes a discard.
    layPairs(*asked_, {first, lying_, third, second});
    announce(aboutChiu("kc"));
}

// The offer changed neither turn_ nor drawn_, so askTurn() puts the question that would have come
// without it.
void ChanTable::lapse() {
    askTurn();
    announce({{"evt", "nt"}, {"N", turn_->player->name()}, {"T", int{drawn_ ? HasDrawn : MayDraw}}});
}

// --- The end.

void ChanTable::win(Hand& winner, int drawn) {
    // At the deal drawn is 0, so that isn't a win by his own draw; nor is one with a card that
    // another drew.
    win_ = {winner.winning(drawn), drawn && &winner == turn_, winner.hasChiu};
    ask(winner, Asked::Declare);
    tellAll(withData("finish", json::Object{{"N", winner.player->name()}, {"Arr", win_.cards}}));
}

// The declaration sets the price, not the hand. At a stake of 100, 5 points truly declared cost
// each other player 500, or 600 with the pot, which adds one point; 2 points don't bring it in.
// Declared falsely, they cost the winner 500 to each if penalty_ is on, otherwise nothing.
void ChanTable::declare(const chan::Declared& declared) {
    const Hand& winner = *asked_;
    const bool isTrue = win_.bears(declared);
    const int points = isTrue || penalty_ ? chan::points(declared) : 0;
    const bool pot = isTrue && pot_ && points > chan::plainPoints;
    const std::int64_t amount = winner.gone ? 0 : (points + pot) * terms.stake;
    for (const Hand& other : hands_) {
        if (&other == &winner || other.gone) continue;
        isTrue ? pay(other.player, winner.player, amount) : pay(winner.player, other.player, amount);
    }
    // After a false declaration, or if the winner has left, the forfeits wait for a later one.
    if (isTrue && !winner.gone) give(winner.player, std::exchange(forfeit_, 0));
    finish(winner, terms.say(isTrue ? goesOut : declaresWrongly), chan::inWords(declared, terms.say),
           isTrue ? points : -points, pot);
}

// He pays for a plain hand at once, so that the gold he takes with him is his own.
void ChanTable::leftHand(const PlayerPtr& player) {
    const auto hand = std::ranges::find(hands_, player, &Hand::player);
    hand->gone = true;
    forfeit_ += take(player, chan::plainPoints * terms.stake);
    // While two or more remain the hand goes on. If he was being asked, the clock starts anew with
    // the short wait.
    if (std::ranges::count(hands_, false, &Hand::gone) > 1) {
        if (asked_ == &*hand && question_ != Asked::Nothing && !player->isHouse) awaitAnswer();
        return;
    }
    const Hand& last = *std::ranges::find(hands_, false, &Hand::gone);
    give(last.player, std::exchange(forfeit_, 0));
    finish(last, terms.say(staysAlone), terms.say(allHaveLeft), chan::plainPoints, false);
}

void ChanTable::finish(const Hand& winner, const std::string& verdict, const std::string& declared,
                       int points, bool pot) {
    // He begins the next hand even if he declared wrongly. His name is kept rather than a pointer,
    // since the deal replaces hands_.
    lastWinner_ = winner.player->name();
    std::vector<json::Object> gold;
    for (const Hand& hand : hands_)
        if (!hand.gone) gold.push_back({{"N", hand.player->name()}, {"A", hand.player->account->gold}});
    const json::Object result{
        {"ArrMark", gold}, {"C", lastWinner_ + verdict}, {"CE", declared}, {"M", points}, {"G", int{pot}}};
    tellAll({{"evt", "kg"}, {"data", result.text()}});
    handEnds();
}

}  // namespace practice
