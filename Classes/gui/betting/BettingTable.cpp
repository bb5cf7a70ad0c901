/*
 * Runs the hands of a betting game: it takes the server's events, keeps the bets in betting_ and
 * shows them on seats, tags and the panel. play sorts the events; startGame or watch deals the
 * seats in, each with a number that is its index in betting_.seats; finish shows the results, and
 * handSettled clears the table for the next hand. Own moves start in the click handlers, which can
 * show a move before the server confirms it. asked_ keeps the own state from before the move, so
 * that hearAnswer can take it back.
 */
#include "gui/betting/BettingTable.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/cards/CodesInText.h"
#include "gui/table/cards/HandNames.h"
#include "network/SocketZq.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/Motion.h"
#include "util/SoundManager.h"
#include "util/TakeAway.h"

using rules::Betting;
using rules::Mark;

namespace {

constexpr int tagZ = 30;
constexpr int mostCards = 5;

// Lets a missing seat pass into betting_ as nobody, so callers needn't test for null first.
int numberOf(const BetSeat* seat) {
    return seat ? seat->bettor : Betting::nobody;
}

}  // namespace

TableRules BettingTable::tableRules(Seating seating, float seatScale) {
    // Counted before seating is moved from below, which would leave its list empty.
    const int places = static_cast<int>(seating.places.size());
    return {.seating = std::move(seating),
            .fewestSeats = places,
            .mostSeats = places,
            .seatScale = seatScale,
            .slide = 0.2,
            .mostOpponents = 0,
            .leaveSound = "sounds/remove.mp3",
            .wayOut = {.unasked = 3},
            .seat = {.ring = {}},
            .buttons = {.clicks = true}};
}

void BettingTable::init(TableRules table, BetRules bets) {
    bets_ = std::move(bets);
    SeatedTable::init(std::move(table));
    const BettingPanel::Moves moves{.fold = [this] { onFoldClick(); },
                                    .call = [this] { onCallClick(); },
                                    .raise = [this](std::int64_t amount) { onRaiseClick(amount); },
                                    .choose =
                                        [this](rules::Choice choice) {
                                            betting_.choose(choice);
                                            updatePanel();
                                        },
                                    .raising =
                                        [this](bool open) {
                                            // The panel already calls this with false during its
                                            // own init, so SeatedTable::init has to run before the
                                            // panel is made.
                                            buttons().chat->setEnabled(!open);
                                            buttons().settings->setEnabled(!open);
                                        }};
    // The raise panel covers those two.
    panel_ = put(*this, make<BettingPanel>(bets_.panel, moves), {}, rules().buttons.z + 2);
}

// False tells the caller that the event isn't used up. That holds for "am" too, although its gold
// has been noted, and for betting events while no hand is followed.
bool BettingTable::play(const std::string& event, const json::Value& message) {
    // Must come before the event is applied: a move that was shown too early is undone first, and
    // the bet or fold below then starts from the true state.
    if (event == "sbm" || event == "bm" || event == "bd") hearAnswer(event, message);
    if (event == "lc") {
        startGame(message);
    } else if (event == "sbm" && followsHand()) {
        if (bets_.roundsDropChoice) dropChoice();
        openRound(bettorNamed(message, "Name"));
    } else if (event == "bm" && followsHand()) {
        // The server's total replaces the own sum, and bet leaves pot_ alone, so nothing is
        // counted twice.
        pot_ = std::max<std::int64_t>(0, json::gold(message, "TotalAG"));
        bet(bettorNamed(message, "N"), json::gold(message, "AG"));
        if (!json::text(message, "NN").empty()) SoundManager::playSFX("sounds/nemxu.mp3");
        nextTurn(bettorNamed(message, "NN"));
    } else if (event == "bd" && followsHand()) {
        fold(bettorNamed(message, "N"));
        nextTurn(bettorNamed(message, "NN"));
    } else {
        if (event == "am") giveGold(bettorNamed(message, "N"), json::gold(message, "M"));
        return false;
    }
    return true;
}

// --- Who is in the hand.

std::vector<BetSeat*> BettingTable::bettors() const {
    std::vector<BetSeat*> dealtIn = seats<BetSeat>();
    std::erase_if(dealtIn, [](const BetSeat* seat) { return seat->bettor == Betting::nobody; });
    return dealtIn;
}

// Null also for a player who sits at the table but wasn't dealt in, so an event that names him
// changes no bet.
BetSeat* BettingTable::bettorNamed(const json::Value& message, const char* key) const {
    BetSeat* seat = seatOf<BetSeat>(json::text(message, key));
    return numberOf(seat) == Betting::nobody ? nullptr : seat;
}

// The first test also keeps nobody from being used as an index.
bool BettingTable::hasFolded(const BetSeat& seat) const {
    return seat.bettor != Betting::nobody && betting_.seats[seat.bettor].folded;
}

void BettingTable::startGame(const json::Value& message) {
    rules::Codes codes = differentCards(*bets_.style.deck, codesInText(json::text(message, bets_.cardsKey)));
    if (!beginHand(std::ssize(codes) >= cardsDealt())) return;
    dealt();  // bets don't wait for cards that are still in the air
    // Brings the list to the length of a hand in either case, because the other seats take their
    // number of blank codes from it.
    codes.resize(cardsDealt());

    for (BetSeat* seat : seats<BetSeat>()) {
        if (isOwn(*seat) && state() == Watching) continue;
        seat->codes = isOwn(*seat) ? codes : rules::Codes(codes.size());
        // The ante counts as a bet that is already made: at a stake of 1000, four seats dealt in
        // bring an empty pot to 4000.
        dealIn(*seat, bets_.ante ? stake : 0);
    }
    dealHand(message);
}

// No seat may have a number yet, as dealIn would give it a second one and leave the first entry in
// betting_ without an owner.
void BettingTable::watchUntold() {
    for (BetSeat* seat : seats<BetSeat>())
        if (!isOwn(*seat)) dealIn(*seat, 0);
}

void BettingTable::watch(const json::Value& table) {
    // In the order of the seats, which is that of the list.
    for (const json::Value& entry : json::array(table, "ArrP")) {
        BetSeat* seat = seatOf<BetSeat>(json::text(entry, "N"));
        // Passes over names without a seat and players already dealt in, who would otherwise get a
        // second entry.
        if (!seat || seat->bettor != Betting::nobody) continue;
        const std::int64_t bet = json::gold(entry, "AGC");
        seat->codes = readCodes(entry, "Arr");
        if (seat->codes.empty() && bet == 0) continue;  // he has come for the next hand
        if (isOwn(*seat)) setState(Hand);
        if (seat->codes.size() > mostCards) seat->codes.resize(mostCards);
        // Has to precede dealIn: the size is still the number this seat is about to get, and
        // highest() doesn't include its bet yet. Bets of 100, 300 and 300 make number 1 the
        // leader, since an equal bet doesn't take over.
        if (bet > betting_.highest()) betting_.leader = static_cast<int>(betting_.seats.size());
        dealIn(*seat, bet);
        if (!seat->codes.empty()) layWatched(*seat);
        // Follows dealIn, because a fold needs the seat's number. An entry whose "A" isn't set
        // counts as folded.
        if (!json::flag(entry, "A")) fold(seat);
    }
    if (betting_.own != Betting::nobody) betting_.comeBack();
    updatePanel();
    updateReadyStatus();
}

// Takes the size before the push as the seat's number, which is then the index of the new entry.
// The gold stored there is what he has before his bets, so bets are compared with it as totals.
void BettingTable::dealIn(BetSeat& seat, std::int64_t bet) {
    seat.bettor = static_cast<int>(betting_.seats.size());
    if (isOwn(seat)) betting_.own = seat.bettor;
    betting_.seats.push_back({.gold = seat.player->gold});

    // Counts taken seats rather than places: players at 0, 2 and 5 get the slots 0, 1 and 2.
    const auto slot =
        std::ranges::count_if(seats(), [&](const Seat* other) { return other->place < seat.place; });
    if (bets_.tags)
        seat.tag = put(*this, make<BetTag>(*bets_.tags, static_cast<int>(slot)), tagPlace(seat), tagZ);
    post(seat, bet, Mark::Bet);
    // Comes after post, whose mark would otherwise replace this one; an ante can take all that he
    // has.
    if (betting_.seats.back().allIn()) marked(seat, Mark::AllIn);
}

// --- Bets and turns.

void BettingTable::post(BetSeat& seat, std::int64_t bet, Mark mark) {
    // Sets the bet but adds it to the pot, so post suits a bettor who has no bet yet. With an
    // earlier bet the pot would count that part twice. A negative amount becomes zero.
    pot_ += betting_.seats[seat.bettor].bet = std::max<std::int64_t>(0, bet);
    showBet(seat);
    marked(seat, mark);
}

void BettingTable::openRound(const BetSeat* first) {
    betting_.round(numberOf(first));
    startRing(first);
    updatePanel();
}

void BettingTable::dropChoice() {
    betting_.choice = rules::Choice::None;
    updatePanel();
}

void BettingTable::noMoveIsDue() {
    betting_.noMoveIsDue();
    updatePanel();
}

void BettingTable::giveGold(const BetSeat* seat, std::int64_t amount) {
    betting_.give(numberOf(seat), amount);
    updatePanel();
}

// total is all that he has bet, not what he adds: 500 after 200 sends chips for 300. When the
// server repeats an own bet that is already shown, the difference is zero and no chips fly again.
void BettingTable::bet(BetSeat* seat, std::int64_t total) {
    if (!seat || hasFolded(*seat)) return;
    const rules::Bettor& bettor = betting_.seats[seat->bettor];
    // Compared before betting_.bet, since bettor refers to the entry which that call updates.
    if (total > bettor.bet) chipsIn(*seat, total - bettor.bet);
    const std::optional<Mark> mark = betting_.bet(seat->bettor, total);
    showBet(*seat);
    if (mark) marked(*seat, *mark);
}

void BettingTable::fold(BetSeat* seat) {
    // betting_.fold has to return false for nobody, as marked dereferences the seat.
    if (betting_.fold(numberOf(seat))) marked(*seat, Mark::Fold);
}

void BettingTable::nextTurn(const BetSeat* seat) {
    // The order matters: startRing saves the own state in asked_ before a choice made in advance
    // is carried out, for the click handlers may change that state at once.
    const Betting::Answer answer = betting_.next(numberOf(seat));
    startRing(seat);
    if (answer == Betting::Answer::Call) onCallClick();
    if (answer == Betting::Answer::Fold) onFoldClick();
    updatePanel();
}

// Between rounds it stays where it is.
void BettingTable::startRing(const BetSeat* seat) {
    if (!seat) return;
    // A copy from before the move, against which hearAnswer checks the server's answer.
    if (isOwn(*seat)) asked_ = betting_.seats[seat->bettor];
    showTurn(seat, bets_.turn);
    turnPasses(*seat);
}

// --- The own moves. A button that was pressed while a message took the turn away does nothing. What is sent
// while nobody knows whose turn it is shows nothing before the server has answered.

bool BettingTable::movesAtOnce() const {
    return bets_.movesAtOnce && betting_.turn == betting_.own;
}

void BettingTable::onFoldClick() {
    if (betting_.offer() != Betting::Offer::Moves) return;
    if (betting_.turn == betting_.own) fold(own<BetSeat>());
    // With movesAtOnce the ring goes to the next bettor without waiting; nextTurn follows when the
    // server's event arrives.
    const int next = betting_.after(betting_.own);
    for (const BetSeat* seat : bettors())
        if (movesAtOnce() && seat->bettor == next) startRing(seat);
    send({{"evt", "bd"}});
}

void BettingTable::onCallClick() {
    if (betting_.offer() != Betting::Offer::Moves) return;
    // Someone short of gold calls with all he has: against a highest bet of 5000, 3000 in gold
    // makes a bet of 3000.
    if (movesAtOnce() && betting_.due() > 0)
        bet(own<BetSeat>(), std::min(betting_.highest(), betting_.seats[betting_.own].gold));
    send({{"evt", "bt"}});
}

void BettingTable::onRaiseClick(std::int64_t amount) {
    // The range may have shrunk since the amount was chosen, and such a raise is dropped.
    if (betting_.offer() != Betting::Offer::Moves || amount > betting_.range()) return;
    // Settled before bet, which changes the range. With a highest bet of 1000 and a range of 4000,
    // a raise of 1500 shows a bet of 2500 and sends 1500, while one of 4000 sends "ba" without an
    // amount.
    const bool all = amount == betting_.range();
    if (movesAtOnce()) bet(own<BetSeat>(), betting_.highest() + amount);
    send(all ? json::Object{{"evt", "ba"}} : json::Object{{"M", amount}, {"evt", "bm"}});
}

void BettingTable::send(const json::Object& move) {
    betting_.moveSent();
    updatePanel();
    SocketZq::getInstance().sendDataGame(move);
}

// The server may have moved for him before it heard of his move, or refuse it: then his move never was.
void BettingTable::hearAnswer(const std::string& event, const json::Value& message) {
    // Emptying asked_ means that one turn is checked once, against the first betting event after
    // it.
    const std::optional<rules::Bettor> asked = std::exchange(asked_, {});
    if (!asked || !handRuns()) return;
    BetSeat& seat = *own<BetSeat>();
    rules::Bettor& now = betting_.seats[seat.bettor];
    // A shown fold needs "bd", a shown bet "bm" with the same total. If 3000 is shown and the
    // server says 1000, the old bet comes back here, and play then applies the 1000.
    const bool confirms = now.folded ? event == "bd" : event == "bm" && json::gold(message, "AG") == now.bet;
    if (now == *asked || (confirms && json::text(message, "N") == ownName())) return;
    now.bet = asked->bet;
    now.folded = asked->folded;
    // Goes before marked in order to write the amount over the text that a fold left on the tag.
    showBet(seat);
    marked(seat, now.allIn() ? Mark::AllIn : Mark::Bet);
}

// --- How it looks.

void BettingTable::seatsMoved() {
    for (const Seat* seat : seats()) seat->view->setZ(seatZ);
}

void BettingTable::showBet(BetSeat& seat) {
    if (seat.tag) seat.tag->setAmount(betting_.seats[seat.bettor].bet);
    showGold(seat);
}

// The player's gold isn't reduced during a hand; the bet is only taken off what is shown, so 10000
// with 3000 bet reads 7000. The cast requires each seat here to be a BetSeat.
void BettingTable::showGold(Seat& seat) {
    const int number = static_cast<BetSeat&>(seat).bettor;
    const bool bets = number != Betting::nobody && handRuns();
    seat.view->setMoney(seat.player->gold - (bets ? betting_.seats[number].bet : 0));
}

void BettingTable::marked(BetSeat& seat, Mark mark) {
    seat.tag->setMark(mark);
    seat.view->setDimmed(mark == Mark::Fold);
    // This must leave the pointer null, or a plain bet would put the old caption back.
    takeAway(seat.caption);
    if (mark == Mark::Fold) {
        seat.caption = Label::create(CFS("xito_up"), "fonts/white_gray_50.fnt");
    } else if (mark == Mark::AllIn) {
        seat.caption = Label::create(CFS("tat_tay"), "fonts/orange_yellow_50.fnt");
    }
    if (seat.caption) put(marks(), seat.caption, seat.at)->setScale(0.8f);
}

void BettingTable::chipsIn(BetSeat& seat, std::int64_t) {
    put(marks(), Sprite::create("img/xito/chip.png"), seat.at)
        ->run(sequence(moveTo(0.2, seat.tag->position()), delay(0.15), removeSelf()));
}

// The bets meet in the middle, and from there each winner gets his own.
void BettingTable::chipsOut(const Showdown& showdown) {
    constexpr double gathering = 0.4;
    for (const BetSeat* seat : bettors()) {
        seat->tag->setMark(Mark::Bet);
        seat->tag->run(sequence(moveTo(gathering, size().middle()), hideSelf()));
    }
    for (const Showdown::Result& result : showdown.results) {
        if (!result.won()) continue;
        const auto won = put(marks(), make<BetTag>(*bets_.tags, 0), size().middle(), 2);
        won->setText("$" + std::to_string(result.amount));
        // Hidden until the bets have met after 0.4 seconds; it then rests for 0.2 and flies for
        // 0.3, reaching the winner at 0.9.
        won->setVisible(false);
        won->run(
            sequence(delay(gathering), showSelf(), delay(0.2), moveTo(0.3, result.seat->at), removeSelf()));
    }
}

void BettingTable::turnPasses(const BetSeat& to) {
    pulse(*to.view, to.scale, 0.1f);
}

// --- The end.

void BettingTable::finish(const json::Value& message) {
    // Noted before settleHand, since the rest depends on whether a hand was running when the
    // message came. Without one, just the gold is brought up to date.
    const bool played = handRuns();
    const Showdown showdown = Showdown::read(*this, message);
    settleHand(bets_.settled, bets_.wayOut);
    for (const Showdown::Result& result : showdown.results) setGold(*result.seat, result.gold);
    for (Seat* seat : seats()) showGold(*seat);
    if (!played) return;

    pot_ = 0;
    betting_.listening = false;
    updatePanel();
    showTurn(nullptr, 0);
    // Precedes the results and the winners' tags, because those tags go into the same layer and
    // would be swept away with the old marks.
    marks().removeAll();
    showResults(showdown);
    chipsOut(showdown);
    showdown.playSound(*this, bets_.anyWinIsHeard);
}

void BettingTable::showResults(const Showdown& showdown) {
    for (const Showdown::Result& result : showdown.results) {
        // When the others have all folded, the first test stops learnCards from filling in cards,
        // and the plate tells only who won or lost.
        if (!showdown.foldedOut && learnCards(result)) reveal(*result.seat);
        const std::string name = showdown.foldedOut ? "" : handName(*result.seat);
        Showdown::showPlate(*this, result,
                            !name.empty() ? name : CFS(result.won() ? "xito_thang" : "xito_thua"));
        Showdown::showAmount(*this, result);
    }
}

// True for another player who didn't fold, even if no card was learned. A code unknown to the
// deck, or missing from a shorter list, leaves the old one in place.
bool BettingTable::learnCards(const Showdown::Result& result) const {
    if (result.folded || isOwn(*result.seat)) return false;
    rules::Codes& codes = result.seat->codes;
    for (std::size_t i = 0; i < std::min(codes.size(), result.cards.size()); ++i)
        if (bets_.style.deck->card(result.cards[i])) codes[i] = result.cards[i];
    return true;
}

std::string BettingTable::handName(const BetSeat& seat, const rules::Codes& common) const {
    const rules::Deck& deck = *bets_.style.deck;
    rules::Codes codes = seat.codes;
    // A hand with even one unknown card has no name. The common cards are added after this test,
    // so it covers the seat's own alone.
    if (hasFolded(seat) || codes.empty() || deck.cards(codes).size() < codes.size()) return {};
    codes.insert(codes.end(), common.begin(), common.end());
    return nameOf(differentCards(deck, codes));
}

std::string BettingTable::nameOf(const rules::Codes& cards) const {
    return CFS(nameKey(rules::bestHand(*bets_.style.deck, cards)));
}

// The entry in betting_.seats stays behind when a player leaves during a hand, for removing it
// would shift the numbers of those after him.
void BettingTable::seatGoes(Seat& gone) {
    auto& seat = static_cast<BetSeat&>(gone);
    seat.dropCards();
    seat.codes.clear();
    seat.bettor = Betting::nobody;
    takeAway(seat.tag);
    takeAway(seat.caption);
}

void BettingTable::handSettled() {
    for (Seat* seat : seats()) {
        // The seats lose their numbers before betting_ is emptied, as these would point past its
        // end. showGold then finds nobody and shows the full gold.
        seatGoes(*seat);
        showGold(*seat);
    }
    betting_ = {};
    asked_.reset();
    pot_ = 0;
    updatePanel();
}
