/*
 * Runs a hand at a table where cards are played off, from the deal over turns and rounds to the
 * results. Server events enter through play() and finish(); clicks only send, and the table
 * changes when the event comes back. The own cards lie in OwnHand, those of the others as backs in
 * Pile, with seat->cards pointing to them. Whatever alters the turn, the raised cards or the
 * usable ones ends in updatePanel(), which sets the buttons. Derived games join in through hooks
 * such as handDealt, mayPlay, played and verdict.
 */
#include "gui/shed/SheddingTable.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/table/parts/Felt.h"
#include "network/SocketZq.h"
#include "rules/Gold.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Motion.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/TakeAway.h"

namespace {

constexpr double flight = 0.2;
constexpr double resultsStay = 5;

// Card i of every seat leaves the middle at the same moment.
double leaves(int card) {
    // With ten cards the last one leaves after 0.6 + 0.08 * 9 = 1.32 s and lands 0.2 s later.
    return 0.6 + 0.08 * card;
}

// Where a player's cards lie, by place: in the hand, and laid out at its end.
constexpr struct Spots {
    // ShedSeat::place is the index, so the order must match the places of the seating: in
    // upToFive() 4 and 5 are the two at the top, 6 and 7 the lower right and left.
    WindowPoint heap, row;
    bool rowGrowsLeft = false;
    float wholeHand = 0;  // a part of the window's width: the row of a hand that ended in mid-deal
} spots[]{
    {{{.5f, .15f}, {110, 0}}, {{.5f, .15f}, {110, 0}}},  // when the watcher has no place
    {{{.8f, .5f}, {10, 0}}, {{.8f, .5f}, {10, -20}}, true},
    {{{.5f, .8f}, {110, 0}}, {{.5f, .8f}, {130, -18}}},
    {{{.2f, .5f}, {-10, 0}}, {{.2f, .5f}, {10, -20}}},
    {{{.7f, .8f}, {110, 0}}, {{.7f, .8f}, {-90, -90}}},
    {{{.3f, .8f}, {110, 0}}, {{.2f, .8f}, {0, -90}}, false, .1f},
    {{{.8f, .45f}, {10, 0}}, {{.8f, .45f}, {10, 0}}, true},
    {{{.2f, .45f}, {-10, 0}}, {{.1f, .45f}, {125, 0}}},
};

Vec2 rowOf(const ShedSeat& seat, bool inMidDeal) {
    const Spots& spot = spots[seat.place];
    Vec2 first = spot.row();
    // 20 is the step of Pile::reveal(). Five cards start 100 further left, so the row ends beside
    // the spot instead of running out of the window.
    if (spot.rowGrowsLeft) first.x -= 20 * static_cast<float>(seat.held);
    return inMidDeal ? first + inWindow(spot.wholeHand, 0) : first;
}

const char* soundOf(const std::vector<CardPtr>& play) {
    // The rank of a two, which beats the other ranks here; its face is still 2.
    constexpr int two = 15;
    constexpr const char* boasts[]{"sounds/mayhabuoi.mp3", "sounds/dodi.mp3", "sounds/chetmayne.mp3"};
    if (play.size() > 2) return boasts[Random::below(std::size(boasts))];
    // Reads the faces, so cards from a heap must have been turned up before.
    if (!std::ranges::all_of(play, [](const CardPtr& card) { return card->card().rank == two; }))
        return "sounds/danhbai.mp3";
    return play.size() == 1 ? "sounds/haine.mp3" : "sounds/thuadicung.mp3";
}

void removePassMark(ShedSeat& seat) {
    // Only a seat with a mark was dimmed by pass().
    if (seat.passMark) seat.view->setDimmed(false);
    takeAway(seat.passMark);
}

}  // namespace

const std::map<int, const char*> laoWins{{10, "cuoikhun_tuquy"},
                                         {11, "cuoikhun_duoi10"},
                                         {12, "cuoikhun_sanh5_cungchat"},
                                         {13, "cuoikhun_JK5la"},
                                         {14, "cuoikhun_3heo"}};

const char* winOrLoss(const ShedResult& result, const std::map<int, const char*>& wins) {
    // The amount decides before the kind: a named hand that gains nothing still reads as a loss.
    if (result.amount <= 0) return "xito_thua";
    const auto named = wins.find(result.kind);
    return named == wins.end() ? "xito_thang" : named->second;
}

SeatLook SheddingTable::countingDown() {
    return {.ring = {.fills = false, .reversed = true, .scale = 1.02f, .warns = true}};
}

Seating SheddingTable::upToFive() {
    Seating seating = Seating::cross();
    // Right and left once more, for their cards lie lower when two sit at the top.
    for (const Vec2 place : {inWindow(.7f, .85f), inWindow(.3f, .85f), seating.places[1], seating.places[3]})
        seating.places.push_back(place);
    seating.layouts.push_back({.players = 4, .seats = 5, .places = {0, 6, 4, 5, 7}, .invites = {6, 4, 5, 7}});
    return seating;
}

void SheddingTable::init(TableRules table, const ShedRules& shed) {
    shed_ = shed;
    // Points into the game's rules, which must therefore outlive the table. Pile and OwnHand are
    // made with this style, so it is set before them.
    style_ = {&shed.game->deck};
    addFelt(*this, "img/table1.png", shed.felt, shed.title);
    SeatedTable::init(std::move(table));
    pile_ = put(*this, make<Pile>(style_, shed.fans), {}, 1);
    ownHand_ = put(*this, make<OwnHand>(style_, [this] { updatePanel(); }), {},
                   2);  // a play that lands low hides no raised card
    panel_ = put(*this, make<ShedPanel>(), {}, rules().buttons.z);

    panel_->play->onClick([this] { onPlayClick(); });
    panel_->pass->onClick([this] { onPassClick(); });
    panel_->deselect->onClick([this] { ownHand_->raise({}); });
    if (shed.sortButton != ShedRules::SortButton::None) addSortButton();
}

void SheddingTable::addSortButton() {
    sortButton_ = ButtonUtil::createButtonWithImage("img/button/btn_sort.png", [this] { onSortClick(); });
    sortButton_->setQuick();
    // Scaled before boundingBox() is read below, which places its right edge at 0.99 of the
    // window.
    sortButton_->setScale(across(1));
    sortButton_->setVisible(false);
    const float x = 0.99f * size().width - sortButton_->boundingBox().width / 2;
    put(*panel_, sortButton_, {x, shed_.sortHeight * ownRow(0).first.y});
}

bool SheddingTable::play(const std::string& event, const json::Value& message) {
    if (event == "lc") {
        // No codes means that the watcher has no hand in this deal; beginHand() is told so.
        const rules::Codes codes = dealtCodes(message);
        if (beginHand(!codes.empty())) deal(codes, json::text(message, "NName"));
    } else if (event == "dc" && inPlay()) {
        // inPlay() has ended the deal by now, so the own cards lie in their row before one is
        // played.
        playCards(message);
    } else if (event == "cc" && inPlay()) {
        pass(json::text(message, "N"));
        nextTurn(json::text(message, "NN"));
    } else {
        return false;
    }
    return true;
}

// --- The deal.

rules::Codes SheddingTable::dealtCodes(const json::Value& message) const {
    rules::Codes codes = differentCards(*style_.deck, readCodes(message, "Arr"));
    // All or nothing: with ten to a hand, thirteen codes are cut to ten, while nine leave none and
    // count as no hand.
    codes.resize(std::ssize(codes) >= shed_.cards ? shed_.cards : 0);
    return codes;
}

void SheddingTable::deal(const rules::Codes& own, const std::string& first) {
    // The old turn, round and raised cards go first, then the old cards; only after the sweep are
    // new backs added, or they would be swept too.
    endTurns();
    first_ = first;
    countsTold_ = true;
    // onSortClick() flips this before it sorts, so the first click of a hand sorts by suit.
    bySuit_ = false;
    pile_->sweep(ownHand_->give(ownHand_->codes()));
    for (ShedSeat* seat : seats<ShedSeat>()) {
        seat->cards.clear();
        // Without codes the own seat holds nothing; the others count as full, since their cards
        // are not told.
        seat->held = isOwn(*seat) && own.empty() ? 0 : shed_.cards;
        if (isOwn(*seat)) {
            if (!own.empty()) dealOwn(*seat, own);
            // The own seat's cards stay empty: its hand lies in OwnHand.
            continue;
        }
        for (int i = 0; i < shed_.cards; ++i)
            seat->cards.emplace_back(pile_->addBack(size().middle()))
                ->run(sequence(delay(leaves(i)), moveTo(flight, spots[seat->place].heap())));
    }
    const double seconds = leaves(shed_.cards - 1) + flight;
    // Kept for finish(), which lets the cards land before it shows a hand that ended in mid-deal.
    dealEnds_ = Stage::current().clock().now() + toTime(seconds);
    hand().show(seconds, [this] { finishDeal(); });
}

OwnHand::Row SheddingTable::ownRow(float seatWidth) const {
    const float window = size().width;
    const float scale = shed_.cardWidth * window / style_.faceSize().width;
    const Size card = style_.faceSize() * scale;
    // In a window 960 wide and with a rowHeight of 1.4 the row lies 1.4 card heights up, in one of
    // 1280 only 1.3.
    const float y = card.height * (shed_.rowHeight - (window - 960) / 3200);
    return {{shed_.rowStart * window + seatWidth, y}, shed_.step * card.width, scale};
}

void SheddingTable::dealOwn(ShedSeat& seat, const rules::Codes& codes) {
    const float seatWidth = seat.view->size().width;
    ownHand_->deal(codes, ownRow(seatWidth), {size().middle(), leaves, flight});
    pin(seat, {0.8f * seatWidth, 0.19f * size().height}, std::max(seat.scale, 0.8f), 0.5);
    updatePanel();
}

void SheddingTable::showCount(ShedSeat& seat) {
    takeAway(seat.count);
    // The own seat has no cards in its heap and so gets no number.
    if (!shed_.countsCards || !countsTold_ || seat.cards.empty()) return;
    seat.count = addLabel(marks(), std::to_string(seat.held), spots[seat.place].heap() + Vec2{0, 3},
                          {.font = "fonts/normal_50.fnt"});
    seat.count->setOpacity(230);
}

void SheddingTable::finishDeal() {
    // Both the timer of deal() and an early event lead here; whichever comes second finds the deal
    // over.
    if (!dealing()) return;
    ownHand_->land();
    dealt();
    if (!handRuns()) return;  // it won by itself
    // Set before updatePanel(), which shows the sort button by it.
    ownHand_->live = state() == Hand;
    for (ShedSeat* seat : seats<ShedSeat>()) showCount(*seat);
    updatePanel();
    handDealt(first_);
}

bool SheddingTable::inPlay() {
    // An event of the play can arrive while cards still fly. The deal is then finished at once, so
    // that the event meets a complete table.
    if (followsHand()) finishDeal();
    return handRuns();
}

void SheddingTable::giveHeap(ShedSeat& seat, int cards) {
    seat.held = cards;
    for (int i = 0; i < cards; ++i) seat.cards.push_back(pile_->addBack(spots[seat.place].heap()));
    showCount(seat);
}

void SheddingTable::watchUntold() {
    // The true numbers are unknown, so the heaps are drawn full and showCount() leaves them
    // without a number.
    countsTold_ = false;
    pile_->sweep(ownHand_->give(ownHand_->codes()));
    for (ShedSeat* seat : seats<ShedSeat>())
        if (!isOwn(*seat)) giveHeap(*seat, shed_.cards);
}

void SheddingTable::watch(const json::Value& table) {
    countsTold_ = true;
    pile_->sweep(ownHand_->give(ownHand_->codes()));
    for (const json::Value& entry : json::array(table, "ArrP")) {
        ShedSeat* seat = seatOf<ShedSeat>(json::text(entry, "N"));
        // Skips names without a seat and seats that hold cards already.
        if (!seat || seat->held > 0) continue;
        giveHeap(*seat, std::min(static_cast<int>(json::array(entry, "Arr").Size()), shed_.cards));
        // Of thirteen cards with four still held, nine are thrown in the middle.
        if (seat->held > 0 || shed_.playsOn) pile_->scatter(shed_.cards - seat->held);  // else he watches too
    }
}

// --- Turns and rounds.

void SheddingTable::nextTurn(const std::string& name) {
    ShedSeat* seat = seatOf<ShedSeat>(name);
    // Passes are not counted: who has left the table never passes.
    if (seat && (name == lastPlayer_ || seat->passed)) endRound();
    turn_ = name;
    showTurn(seat, shed_.turn);
    if (seat) {
        removePassMark(*seat);
        pulse(*seat->view, seat->scale, 0.1f);
    }

    beaten_ = false;
    rules::Codes hint;  // the last one goes with its turn
    // endRound() has emptied toBeat_ if a new round begins, so who leads gets no hint and is not
    // beaten.
    if (shed_.raisesAnswer && onTurn() && !toBeat_.empty()) {
        rules::Codes held = ownHand_->codes();
        hint = shed_.game->answer(toBeat_, held);
        // answer() gets its own copy of the hand and may reorder it; the row takes that order the
        // next time it closes up.
        ownHand_->reorder(held);
        beaten_ = hint.empty();
    }
    // An empty hint lowers the one of the turn before, but not what the player raised himself.
    ownHand_->propose(hint);
    updatePanel();
}

void SheddingTable::playCards(const json::Value& message) {
    ShedSeat* seat = seatOf<ShedSeat>(json::text(message, "N"));
    // Without a seat there is nothing to move, but the turn must still go on.
    if (!seat) return nextTurn(json::text(message, "NN"));

    std::vector<CardPtr> cards;
    const rules::Codes codes = readCodes(message, "Arr");
    if (isOwn(*seat) && state() == Hand) {
        cards = ownHand_->give(codes);
    } else {
        // Backs are taken from the end of the heap and turned up as the played cards; if the heap
        // is too short, the rest is dropped.
        for (std::size_t i = 0; i < codes.size() && !seat->cards.empty(); ++i) {
            cards.emplace_back(seat->cards.back())->show(codes[i]);
            seat->cards.pop_back();
        }
    }
    if (!cards.empty()) {
        // Before lastPlayer_ changes: until then it names the player just beaten, who pays.
        if (const auto penalty = rules::stakes(json::integer(message, "MC"), stake))
            showPenalty(*seat, penalty);
        // Lowered before toBeat_, showCount() and played() read it.
        seat->held -= static_cast<int>(cards.size());
        lastPlayer_ = seat->name();
        roundRuns_ = true;
        // The play of somebody who has run out binds nobody.
        toBeat_ = seat->held > 0 ? differentCards(*style_.deck, codesOf(cards)) : rules::Codes{};
        // From here passed means passed since this play; the marks on the seats stay.
        for (ShedSeat* other : seats<ShedSeat>()) other->passed = false;
        SoundManager::playSFX(soundOf(cards));
        pile_->play(cards);
        showCount(*seat);
        played(*seat, message);
    }
    nextTurn(seat->held > 0 || shed_.playsOn ? json::text(message, "NN") : "");  // else the result follows
}

// The gold itself comes with the server's next word, which sets the labels right.
void SheddingTable::showPenalty(const Seat& winner, std::int64_t amount) const {
    // Still the player of the beaten cards. If he has left, no amount is shown on either side.
    const Seat* loser = seatOf(lastPlayer_);
    if (!loser) return;
    floatAmount(winner, "+" + std::to_string(amount), false, 2);
    floatAmount(*loser, "-" + std::to_string(amount), true, 2);
    winner.view->setMoney(winner.view->getMoney() + amount);
    loser->view->setMoney(loser->view->getMoney() - amount);
}

void SheddingTable::pass(const std::string& name) {
    ShedSeat* seat = seatOf<ShedSeat>(name);
    if (!seat) return;
    // A second pass replaces the first mark instead of laying another over it.
    removePassMark(*seat);
    seat->passed = true;
    seat->passMark =
        put(marks(), Label::create(CFS("tienlen_boluot"), "fonts/white_gray_40.fnt"), seat->at, 2);
    seat->view->setDimmed(true);
}

void SheddingTable::endRound() {
    toBeat_.clear();
    roundRuns_ = false;
    for (ShedSeat* seat : seats<ShedSeat>()) {
        seat->passed = false;
        if (!seat->passMark) continue;
        // Keeps the name and not the seat, which may be gone half a second later.
        hand().show(0.5, [this, name = seat->name(), mark = seat->passMark] {
            ShedSeat* later = seatOf<ShedSeat>(name);
            if (later && later->passMark == mark) removePassMark(*later);  // or he has passed anew
        });
    }
    // The cards are taken out of the pile now, not after the second, so plays of the next round
    // are not turned over with them.
    hand().show(1, [this, cards = pile_->endRound()] { pile_->turnOver(cards); });
}

// --- The own moves. Nothing changes until the server has answered.

void SheddingTable::onPlayClick() {
    const rules::Codes& play = ownHand_->raised();
    // A copy without the raised cards: mayPlay() judges what would be left, and nothing is sent if
    // it refuses.
    rules::Codes left = ownHand_->codes();
    std::erase_if(left, [&](int code) { return rules::holds(play, code); });
    if (mayPlay(left)) SocketZq::getInstance().sendDataGame({{"evt", "dc"}, {"Arr", play}});
}

void SheddingTable::onPassClick() {
    // Lowers what was raised, whether or not the pass is then accepted.
    ownHand_->raise({});
    SocketZq::getInstance().sendDataGame({{"evt", "cc"}});
}

void SheddingTable::onSortClick() {
    // A sort during a slide would start a second one before the first has ended.
    if (ownHand_->moves()) return;
    bySuit_ = !bySuit_;
    ownHand_->sort(bySuit_ ? rules::bySuit : rules::byRank);
}

void SheddingTable::updatePanel() {
    // The same set greys the cards and judges the raised ones, so the colours and the play button
    // agree. With nothing raised all_of is true and useless stays false.
    const rules::Codes white = usable();
    ownHand_->allow(white);
    const rules::Codes& raised = ownHand_->raised();
    const auto isWhite = [&white](int code) { return rules::holds(white, code); };
    panel_->show({.onTurn = onTurn(),
                  .mayPass = shed_.passesLead || roundRuns_,
                  .selected = !raised.empty(),
                  .useless = !std::ranges::all_of(raised, isWhite),
                  .beaten = beaten_ || white.empty()});
    // Without a sort button the pointer is null; a Hidden one keeps the invisibility it was made
    // with.
    if (shed_.sortButton == ShedRules::SortButton::Shown) sortButton_->setVisible(ownHand_->live);
}

// --- The end.

void SheddingTable::finish(const json::Value& message) {
    SoundManager::playSFX("sounds/finished.mp3");
    // Asked first, since it decides below whether the results wait for the cards.
    const bool inMidDeal = dealing();
    const json::Document lines = json::nested(message, "data");
    std::vector<ShedResult> results;
    for (const json::Value& line : json::array(lines)) {
        Seat* seat = seatOf(json::text(line, "N"));
        if (!seat) continue;
        // Stored now; the label follows with showGold() when the result is shown.
        setGold(*seat, json::gold(line, "AG"));
        results.push_back({seat->name(), json::gold(line, "M"), json::integer(line, "V"),
                           readCodes(line, "ArrCard"), inMidDeal});
    }

    endTurns();
    // Takes the pass marks and the numbers over the heaps, after endTurns() has brightened the
    // dimmed seats.
    marks().removeAll();
    const double wait = inMidDeal ? toSeconds(dealEnds_ - Stage::current().clock().now()) : 0;
    if (inMidDeal)
        hand().show(wait, [this, results] { showResults(results, true); });
    else
        showResults(results, false);
    // If 0.7 s of the deal are left, the results show then and the hand is settled after 5.7 s.
    settleHand(wait + resultsStay, wait);
}

void SheddingTable::showResults(const std::vector<ShedResult>& results, bool inMidDeal) {
    if (inMidDeal) SoundManager::playSFX("sounds/u.mp3");
    const bool commas =
        shed_.commas == ShedRules::Commas::InMidDeal ? inMidDeal : shed_.commas == ShedRules::Commas::Always;
    bool won = false;
    for (const ShedResult& result : results) {
        ShedSeat* seat = seatOf<ShedSeat>(result.name);
        // Checked anew, as a player may leave during the wait; verdict() relies on it.
        if (!seat) continue;
        const bool lost = result.amount <= 0;
        const std::string digits = commas ? StringUtil::formatNumber(static_cast<double>(result.amount))
                                          : std::to_string(result.amount);
        showGold(*seat);
        showResult(*seat, CFS(verdict(result)), lost);
        // A loss brings its own minus, a gain gets a plus, and 0 rises as a loss or, without
        // showsZero, not at all.
        if (result.amount != 0 || shed_.showsZero) floatAmount(*seat, (lost ? "" : "+") + digits, lost);
        if (shed_.showsHands) pile_->reveal(seat->cards, result.cards, rowOf(*seat, inMidDeal));
        resultShown(*seat, result);
        won |= isOwn(*seat) && !lost;
    }
    if (shed_.showsHands)
        pile_->showLastPlay();
    else
        gatherCards(won || !inMidDeal);  // who has lost before he could look at his cards keeps them
}

void SheddingTable::gatherCards(bool ownToo) {
    // With ownToo false give() gets no codes, so the own cards stay and are merely lowered.
    pile_->gather(ownHand_->give(ownToo ? ownHand_->codes() : rules::Codes{}));
    for (ShedSeat* seat : seats<ShedSeat>()) {
        seat->cards.clear();
        // The heap is empty now, so this only removes the number.
        showCount(*seat);
    }
}

void SheddingTable::endTurns() {
    // Shared by the deal, the finish and the settling, so it must do no harm when nothing runs.
    turn_.clear();
    toBeat_.clear();
    roundRuns_ = false;
    showTurn(nullptr, 0);
    for (ShedSeat* seat : seats<ShedSeat>()) {
        seat->passed = false;
        removePassMark(*seat);
    }
    ownHand_->live = false;
    ownHand_->raise({});
}

// The cards stay where they are until the next deal, but they are nobody's any more.
void SheddingTable::handSettled() {
    endTurns();
    // Only the seats' pointers go. The sprites belong to the pile, which sweeps them at the next
    // deal.
    for (ShedSeat* seat : seats<ShedSeat>()) seat->cards.clear();
}
