/*
 * Runs a hand of Dummy from the server's messages. play() starts or rejoins a hand at once, but
 * copies each move and queues it; when its turn comes, the move changes record_, and then cards
 * and controls are brought into line with the record. players_ and record_.seats run in parallel,
 * and indexOf() leads from a name to both. seatPlayers() fills them and must come before anything
 * that names a player. handSettled() empties the state of the hand, at its end and again before
 * the next one is seated.
 */
#include "gui/dummy/GameView.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "engine/scene/Actions.h"
#include "gui/dummy/Effects.h"
#include "gui/dummy/Felt.h"
#include "gui/dummy/Result.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

using rules::Codes;
using rules::DummyHand;

namespace {

constexpr int feltZ = -1, cardsZ = 1, buttonsZ = 30, boardZ = 100;
constexpr const char* captionFont = "fonts/normal_30.fnt";
constexpr float captionScale = 0.8f;
constexpr int captionOpacity = 80;

constexpr int knockOffered = 3;  // "A" of a move
constexpr int firstCardMark = 100;
constexpr int mostPoints = 999'999;
constexpr double discardWait = 0.4;  // s; twice that behind another one
// The knock effects last the same 4.5 s that pass before the board.
constexpr double untilBoard = 4.5, untilSettled = 9.5;

// Of the cards that a player has laid off, by the order of seats.
constexpr Color playerColors[DummyLayout::places]{
    {191, 232, 255}, {223, 255, 221}, {255, 221, 247}, {247, 255, 191}};

TableRules rulesOf(const DummyLayout& layout) {
    Seating corners{
        .places = {}, .layouts = {{.places = {0, 1, 2, 3}, .invites = {1, 2, 3}}}, .closeRanks = true};
    // The order matters: a seat's place later picks the light on the felt and the spots that the
    // layout computes.
    for (int place = 0; place < DummyLayout::places; ++place) corners.places.push_back(layout.seat(place));
    const Vec2 settings = inWindow(.94f, .93f);
    return {.seating = corners,
            .fewestSeats = 0,
            .seatScale = 0.7f,
            .slide = 0.2,
            .reports = {.creation = false},
            .leaveSound = "sounds/remove.mp3",
            .wayOut = {.unasked = 3},
            .table = {.captions = {.font = captionFont, .scale = captionScale, .opacity = captionOpacity}},
            .seat = SeatLook::withPoints(),
            .buttons = {.back = {"img/setting/btnback2.png", inWindow(.06f, .93f)},
                        .settings = {"img/setting/btnsetting2.png", settings},
                        .chat = {"img/setting/btnchat2.png", settings - Vec2{across(80), 0}},
                        .ready = {"img/dummy/btn3.png", layout.middle},
                        .start = {"img/dummy/btn3.png", layout.middle},
                        .backPlate = false,
                        .chatPlate = false,
                        .clicks = true,
                        .z = buttonsZ}};
}

void showPoints(const Seat& seat, int points) {
    // The cast is unchecked, so the views made for the seats have to be PlayerViews.
    static_cast<PlayerView&>(*seat.view).setPoint(points);
}

}  // namespace

// All that any move may say. It is a copy: the message is gone when its turn comes.
struct Dummy_GameView::Move {
    // "Arr" comes in two shapes. When a meld is laid down it is the list of codes itself; when a
    // card is laid off it is an object with the meld's owner in "N" and the codes in an inner
    // "Arr". An empty owner therefore means the first shape.
    explicit Move(const json::Value& message)
        : name(json::text(message, "N")),
          other(json::text(message, "NN")),
          owner(json::text(json::member(message, "Arr"), "N")),
          card(json::integer(message, "C")),
          meld(readCodes(owner.empty() ? message : json::member(message, "Arr"), "Arr")),
          points(json::integer(message, "CM")),
          otherPoints(json::integer(message, "NNCM")),
          event(json::integer(message, "AT")),
          penalty(json::integer(message, "M") < 0),
          mayKnock(json::integer(message, "A") == knockOffered) {}

    std::string name;
    std::string other;  // who is next after a discard; else whose points change too
    // Has to stay declared ahead of meld: members are initialized in this order, and meld's
    // initializer reads owner.
    std::string owner;  // of the meld that takes a card
    int card;
    Codes meld;
    int points, otherPoints;  // their totals afterwards
    int event;
    bool penalty, mayKnock;
};

// --- The table.

void Dummy_GameView::init(Edition edition) {
    SeatedTable::init(rulesOf(layout_));
    felt_ = put(*this, make<DummyFelt>(layout_), {}, feltZ);
    cards_ = put(*this, make<DummyCards>(layout_), {}, cardsZ);
    // The controls hang their callbacks on the cards, so the cards must exist by now.
    controls_ = put(*this, make<DummyControls>(cards_, layout_.buttonsY()), {}, buttonsZ);
    dressButtons();
    // A plain table keeps pointsLabel_ null, and changeBetLabel() tests for that.
    if (edition == Plain) return;
    pointsLabel_ = addLabel(*this, "", {}, {.scale = captionScale, .font = captionFont});
    pointsLabel_->setOpacity(captionOpacity);
}

void Dummy_GameView::dressButtons() {
    addDummyCaption(*buttons().ready, CFS("gameplay_velo_btn_sansang"), 32)->setColor(Color::yellow);
    addDummyCaption(*buttons().start, CFS("gameplay_velo_btn_batdau"), 32);
    buttons().start->setColor(Color::yellow);
    buttons().start->run(forever(sequence(scaleTo(0.3, 1.05f), scaleTo(0.3, 1))));
}

std::shared_ptr<SeatView> Dummy_GameView::newSeatView() {
    const auto view = SeatedTable::newSeatView();
    view->parts().hostMark->setPosition(86, 107);  // clear of the gold
    return view;
}

void Dummy_GameView::settingsChanged(const json::Value& settings) {
    // Settings without a number here leave the former value standing.
    if (json::member(settings, "MF").IsNumber()) pointsToWin = json::integer(settings, "MF");
}

// Table, points and stake stand in one row above the table: on it they would lie under melds.
void Dummy_GameView::changeBetLabel() {
    SeatedTable::changeBetLabel();
    // Half a line above the table's edge, so the row rests on it: with the middle at 400, a height
    // of 300 and lines of 40, the row centres on 400 + 150 + 20 = 570 and its foot is at the edge,
    // 550.
    const Vec2 middle{size().width / 2,
                      layout_.middle.y + layout_.half.height / 2 + tableLabel->lineHeight() / 2};
    Vec2 aside{15, 0};
    if (pointsLabel_) {
        pointsLabel_->setText(CFS("point_to_win") + std::to_string(pointsToWin));
        pointsLabel_->setPosition(middle);
        // Measured after the text is set, as the width depends on it. A label 200 wide puts the
        // other two 115 to either side instead of 15.
        aside.x += pointsLabel_->boundingBox().width / 2;
    }
    tableLabel->setPosition(middle - aside);
    stakeLabel->setPosition(middle + aside);
}

// Tells whether the event was dealt with. A move that arrives while no hand is followed is not
// queued, and the answer is false.
bool Dummy_GameView::play(const std::string& event, const json::Value& message) {
    using Show = void (Dummy_GameView::*)(const Move&);
    static constexpr std::pair<std::string_view, Show> moves[]{{"fc", &Dummy_GameView::turnUp},
                                                               {"bc", &Dummy_GameView::drawCard},
                                                               {"hc", &Dummy_GameView::layDown},
                                                               {"gc", &Dummy_GameView::layOff},
                                                               {"dc", &Dummy_GameView::discard}};
    if (event == "lc") {
        startGame(message);
        return true;
    }
    if (event == "rjtable") {
        rejoinHand(json::nested(message, "data"));
        return true;
    }
    for (const auto& [name, show] : moves)
        if (name == event && followsHand()) {
            enqueue(show, Move(message));
            return true;
        }
    return false;
}

// The index is also the seat number in the record. A watcher, or a name that was not dealt in,
// yields nobody.
int Dummy_GameView::indexOf(const std::string& name) const {
    const auto found = std::ranges::find(players_, name);
    return found == players_.end() ? DummyHand::nobody : static_cast<int>(found - players_.begin());
}

// --- A hand begins, or is joined.

void Dummy_GameView::seatPlayers(bool dealtIn) {
    // Both lists are appended to or resized below, so they have to start empty.
    handSettled();
    std::vector<int> places;
    for (const Seat* seat : seats()) {
        showPoints(*seat, 0);
        // Left out here, the own player gets no index, and the cards and controls then treat him
        // as nobody in the hand. His points are zeroed all the same.
        if (isOwn(*seat) && !dealtIn) continue;
        players_.push_back(seat->name());
        places.push_back(seat->place);
    }
    record_.seats.resize(players_.size());
    cards_->begin(places, indexOf(ownName()));
}

void Dummy_GameView::startGame(const json::Value& message) {
    const Codes codes = readCodes(message, "Arr");
    const Codes own = differentCards(rules::decks::dummy, codes);
    // Having no cards of his own means that he was not dealt in. If the hand may not begin,
    // nothing has been changed yet.
    if (!beginHand(!own.empty())) return;
    seatPlayers(state() == Hand);
    // Comes after seatPlayers(), which clears the cards.
    cards_->noteStars(codes);

    const int players = static_cast<int>(players_.size());
    // The others hold as many cards as he does: with 7 of his own, each of them gets 7 unseen
    // ones. A watcher has no hand to count, so the number follows from how many play.
    const Codes unseen(own.empty() ? DummyHand::cardsDealt(players) : own.size(), DummyHand::unseen);
    for (int who = 0; who < players; ++who)
        record_.seats[who].cards = players_[who] == ownName() ? own : unseen;
    record_.turn = indexOf(json::text(message, "NName"));

    SoundManager::playSFX("sounds/chiabai2.mp3");
    nextTurn();
    // The deal takes its place in the queue, so moves that arrive meanwhile wait behind it.
    // dealt() comes before updateControls(), which keeps everything locked while dealing() holds.
    hand().inOrder(cards_->deal(record_), [this] {
        dealt();
        updateControls();
    });
}

// A hand is running but its cards are not told, so each seat gets the number dealt at the start,
// all unseen, and the own player is left out.
void Dummy_GameView::watchUntold() {
    seatPlayers(false);
    const int players = static_cast<int>(players_.size());
    for (DummyHand::Seat& seat : record_.seats)
        seat.cards = Codes(DummyHand::cardsDealt(players), DummyHand::unseen);
    cards_->follow(record_, 0);
}

void Dummy_GameView::watch(const json::Value& table) {
    seatPlayers(state() == Hand);
    const auto read = [this](const json::Value& list) {
        Codes codes = readCodes(list);
        // A list longer than the deck is cut to the deck's size before anything else uses it.
        codes.resize(std::min<std::size_t>(codes.size(), rules::decks::dummy.size()));
        cards_->noteStars(codes);
        return codes;
    };
    // The melds come first: they are to take no card from hands or discards.
    for (const json::Value& entry : json::array(table, "ArrP"))
        for (const json::Value& meld : json::array(entry, "ArrH"))
            record_.layDown(indexOf(json::text(entry, "N")), read(meld));
    for (const int code : read(json::member(table, "ArrD"))) record_.turnUp(code);
    for (const json::Value& entry : json::array(table, "ArrP")) {
        const std::string name = json::text(entry, "N");
        for (const int code : read(json::member(entry, "Arr")))
            record_.give(indexOf(name), name == ownName() ? code : DummyHand::unseen);
        // setPoints() and not addPoints(): the totals are merely caught up with, and no change is
        // to float up.
        setPoints(name, json::integer(entry, "Mark"));
    }

    record_.turn = state() == Hand ? indexOf(json::text(table, "CN")) : DummyHand::nobody;
    // Whether he drew before he left is not told. Together with cameBackOnTurn_ this offers him
    // both drawing and discarding, until the next move settles it.
    record_.drawn = false;
    cameBackOnTurn_ = json::text(table, "CN") == ownName();
    cards_->follow(record_, 0);
    nextTurn(json::integer(table, "CT"));
    updateControls();
}

// --- Moves.

// Another's discard is held back a little, so that it can be told from his draw.
void Dummy_GameView::enqueue(void (Dummy_GameView::*show)(const Move&), const Move& move) {
    const bool lingers = show == &Dummy_GameView::discard && move.name != ownName();
    // The counter goes up only for discards that linger. The first waits 0.4 s, one that arrives
    // while it is still waiting 0.8 s; moves of other kinds and his own discards wait for nothing
    // extra.
    const double wait = !lingers ? 0 : discardsWaiting_++ > 0 ? 2 * discardWait : discardWait;
    // Everything is captured by value, since this runs after enqueue() has returned.
    hand().inOrder(wait, [this, show, move, lingers] {
        discardsWaiting_ -= lingers;
        // Stars are noted before the move is shown, so that they are known when the card appears.
        cards_->noteStars(move.meld);
        cards_->noteStars({move.card});
        (this->*show)(move);
        cards_->follow(record_);
        updateControls();
    });
}

void Dummy_GameView::turnUp(const Move& move) {
    // The opening card is noted with its mark: code 23 goes in as 123. This move does not go
    // through moved(), so it leaves the turn display and a running choice alone.
    cards_->noteStars({rules::decks::dummy.card(move.card).code + firstCardMark});
    record_.turnUp(move.card);
}

void Dummy_GameView::drawCard(const Move& move) {
    const int who = indexOf(move.name);
    // Only his own draw shows its card; for the others the record keeps an unseen one.
    record_.draw(who, move.name == ownName() ? move.card : DummyHand::unseen);
    if (record_.plays(who)) {
        SoundManager::playSFX("sounds/dummy/bocbai.mp3");
        cards_->showDraw(who);
    }
    moved(move);
}

void Dummy_GameView::layDown(const Move& move) {
    SoundManager::playSFX("sounds/dummy/ancaysao.mp3");
    addPoints(move.name, move.points);
    setAnim(move.event, move.name);
    // When the other name has no seat, this and the animation after it do nothing.
    addPoints(move.other, move.otherPoints);
    setAnim(DummyEffects::Loses, move.other);
    record_.layDown(indexOf(move.name), move.meld);
    moved(move);
}

void Dummy_GameView::layOff(const Move& move) {
    SoundManager::playSFX("sounds/dummy/ancaysao.mp3");
    addPoints(move.name, move.points);
    addPoints(move.other, move.otherPoints);
    const int who = indexOf(move.name);
    // The card is tinted only if the record has accepted it, and in the colour of the player who
    // laid it off, not of the meld's owner.
    if (record_.layOff(who, move.card, indexOf(move.owner), move.meld))
        cards_->tint(rules::decks::dummy.card(move.card).code, playerColors[who]);
    moved(move);
}

void Dummy_GameView::discard(const Move& move) {
    SoundManager::playSFX("sounds/dummy/danhbai.mp3");
    addPoints(move.name, move.points);
    if (move.penalty) setAnim(DummyEffects::Loses, move.name);
    // Here the other name is the player who comes next, so the record can pass the turn on.
    record_.discard(indexOf(move.name), move.card, indexOf(move.other));
    moved(move);
}

// Closes a move of a player. It must follow the change to the record, because nextTurn() reads the
// new turn from there.
void Dummy_GameView::moved(const Move& move) {
    mayKnock_ = move.mayKnock;
    cameBackOnTurn_ = false;
    controls_->endChoice();
    nextTurn();
}

int Dummy_GameView::setPoints(const std::string& name, int total) {
    const int who = indexOf(name);
    const Seat* seat = seatOf(name);
    if (!record_.plays(who) || !seat) return 0;
    // Clamped before it is stored, so that the difference is taken between two values that were
    // really shown. Going from 35 to 50 returns 15; a player outside the hand or without a seat
    // returns 0.
    total = std::clamp(total, -mostPoints, mostPoints);
    showPoints(*seat, total);
    return total - std::exchange(record_.seats[who].points, total);
}

void Dummy_GameView::addPoints(const std::string& name, int total) {
    // A change other than 0 also proves that the seat exists, so it is used below without a test.
    if (const int change = setPoints(name, total))
        DummyEffects::floatPoints(marks(), change, layout_.points(seatOf(name)->place));
}

void Dummy_GameView::setAnim(int event, const std::string& name) {
    if (const Seat* seat = seatOf(name))
        DummyEffects::showEvent(marks(), event, layout_.effect(seat->place), isOwn(*seat));
}

void Dummy_GameView::nextTurn(double secondsGone) {
    // plays() guards the index, as the turn may be nobody. Without a seat the felt goes dark and
    // no ring runs.
    const Seat* seat = record_.plays(record_.turn) ? seatOf(players_[record_.turn]) : nullptr;
    felt_->light(seat ? seat->place : Seating::noPlace);
    showTurn(seat, 0);
    if (seat) seat->view->parts().ring->resume(tableType, secondsGone);  // "T" is the seconds of a turn
}

void Dummy_GameView::updateControls() {
    const int own = indexOf(ownName());
    controls_->update({.plays = record_.plays(own) && handRuns() && !dealing(),
                       .onTurn = record_.turn == own,
                       .mayKnock = mayKnock_,
                       .mayHaveDrawn = cameBackOnTurn_,
                       .turn = record_.of(own),
                       .melds = record_.melds()});
}

// --- The end.

void Dummy_GameView::finish(const json::Value& message) {
    // The queue is brought up to date first, so that the result does not overtake moves still
    // waiting.
    hand().catchUp();
    const std::vector<DummyResult> results = DummyResult::readAll(message);
    // The gold is his at once, for more may come before it is shown.
    for (const DummyResult& result : results)
        if (Seat* seat = seatOf(result.name)) setGold(*seat, result.gold);
    hand().settle(untilBoard, [this] {
        for (Seat* seat : seats()) showGold(*seat);
    });
    // Taken before settleHand() is called, because board and effects both depend on how things
    // stood when the message came.
    const bool isNews = handRuns();  // or it is told again, and he may have closed the board
    if (isNews) hand().show(untilBoard, [this, results] { showResults(results); });
    settleHand(untilSettled, untilBoard);

    record_.turn = DummyHand::nobody;
    nextTurn();
    updateControls();
    if (isNews) handleBeforeFinish(results);
}

void Dummy_GameView::handleBeforeFinish(const std::vector<DummyResult>& results) {
    for (const DummyResult& result : results) {
        if (result.name == ownName())
            SoundManager::playSFX(result.won < 0 ? "sounds/bet.mp3" : "sounds/nhat.mp3");
        for (const DummyResult::Bonus& bonus : result.bonuses)
            if (bonus.kind >= DummyEffects::Knocks && bonus.kind <= DummyEffects::KnocksWithStar)
                return setAnim(bonus.kind, result.name);
    }
}

void Dummy_GameView::showResults(const std::vector<DummyResult>& results) {
    cards_->clear();
    // The board is itself put among the marks, so they have to be emptied before it arrives. A
    // watcher gets a sound but no board.
    marks().removeAll();
    SoundManager::playSFX(state() == Watching ? "sounds/finished.mp3" : "sounds/dummy/finish.mp3");
    if (state() != Watching)
        put(marks(), make<DummyResultBoard>(results, ownName()), size().middle(), boardZ);
}

void Dummy_GameView::handSettled() {
    record_ = {};
    players_.clear();
    mayKnock_ = cameBackOnTurn_ = false;
    discardsWaiting_ = 0;
    cards_->clear();
    felt_->light(Seating::noPlace);
    // Last, so that the buttons are worked out from the emptied record.
    updateControls();
}
