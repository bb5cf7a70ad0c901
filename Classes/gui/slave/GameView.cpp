/*
 * Plays a hand of two halves by sorting the server's events: "lc" and "lc2" deal a half, "dc" and
 * "cc" go on to the shedding table as moves, "fround1" and "fround2" close a half. halfRuns_ lets
 * moves and exchanges through only while a half is on. In the second half the first turn waits
 * until the exchange ends, by its answer, its clock or the first move. The points of a half stay
 * on the seats, where the next deal reads them for titles and exchange; clearGame wipes them when
 * the hand is over.
 */
#include "gui/slave/GameView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/TakeAway.h"

namespace {

constexpr const char* font = "fonts/orange_yellow_50.fnt";
constexpr const char* titles[]{"", "King", "Queen", "People", "Slave"};
constexpr int lastTitle = 4;
constexpr int oneByOne = 5;  // for slaveTouch

// Points 2, 1, -1 and -2 give titles 1 to 4. Other values, 0 among them, give 0, which stands for
// no title.
int titleFor(int points) {
    return points == 2 ? 1 : points == 1 ? 2 : points == -1 ? 3 : points == -2 ? 4 : 0;
}

std::shared_ptr<Node> addTitle(const Seat& seat, int title, Vec2 at, Color color) {
    const auto label = put(*seat.view, Label::create(titles[title], font), at, 100);
    label->setScale(0.67f);
    label->setColor(color);
    return label;
}

}  // namespace

void Slave_GameView::init() {
    Seating seating = Seating::cross();
    seating.layouts.erase(seating.layouts.begin());
    SheddingTable::init({.seating = seating,
                         .mostSeats = 5,
                         .socialPictures = true,
                         .fewestOpponents = 3,
                         .reports = {.creation = false},
                         .seat = countingDown()},
                        {.game = &rules::slave,
                         .cards = 13,
                         .title = "Slave",
                         .step = 0.72f,
                         .sortButton = ShedRules::SortButton::Hidden,
                         .sortHeight = 0.35f,
                         .turn = 23,
                         .countsCards = true,
                         .passesLead = false,
                         .raisesAnswer = false,
                         .fans = true,
                         .playsOn = true,
                         .showsHands = false,
                         .commas = ShedRules::Commas::Never});

    // The base init must have run by now: the exchange takes the hand and the panel from it.
    exchange_ = put(*this, make<Exchange>(ownHand_, panel_->addButton("Gui Bai", 0.36f)), {}, 3);
    exchange_->timeIsUp = [this] { endExchange(); };
    ownHand_->picks = [this](int code) {
        // As long as cards are still to be chosen for the exchange, the number to beat is replaced
        // by oneByOne; once they are sent, chooses() is false and the size of toBeat() counts
        // again.
        return rules::slaveTouch(code, usable(),
                                 exchange_->chooses() ? oneByOne : static_cast<int>(toBeat().size()));
    };
    points_ = put(*this, Node::create(), {}, 71);
    factorLabel_ = put(*this, Label::create("", font), inWindow(.15f, .8f), 99);
    roundLabel_ = put(*this, Label::create("", font), inWindow(.15f, .9f), 99);
}

bool Slave_GameView::play(const std::string& event, const json::Value& message) {
    if (event == "lc") {
        startGame(message);
    } else if (event == "lc2") {
        startGameRound2(message);
    } else if (event == "changec") {
        if (halfRuns_ && inPlay()) receivedCards(message);
    } else if (event == "fround1" || event == "fround2") {
        if (inPlay()) finishHalf(json::nested(message, "data"));
    } else if (event == "dc" || event == "cc") {
        // A watcher has no cards to hear of: for him the second half may begin with its first move.
        if (followsHand() && !halfRuns_ && state() == Watching) startGameRound2({});
        // Between the halves a move counts as handled but changes nothing.
        if (!halfRuns_ || !inPlay()) return true;
        // Not endExchange, which would also hand the turn to first() just before this move is
        // shown.
        exchange_->end();
        SheddingTable::play(event, message);
    } else {
        return false;
    }
    return true;
}

// --- The halves.

void Slave_GameView::startGame(const json::Value& message) {
    rules::Codes codes = dealtCodes(message);
    if (!beginHand(!codes.empty())) return;
    std::ranges::sort(codes, rules::byRank, [](int code) { return rules::slave.deck.card(code); });
    beginHalf(1);
    showFactor(1);
    deal(codes, json::text(message, "NName"));
}

void Slave_GameView::startGameRound2(const json::Value& message) {
    // Left in the order they came, unlike those of the first half: the exchange takes the last
    // ones dealt.
    const rules::Codes codes = dealtCodes(message);
    if (!dealAgain(!codes.empty())) return;
    beginHalf(2);
    for (SlaveSeat* seat : seats<SlaveSeat>()) {
        // Has to be worked out before setIconKingSlave sets the title to 0. Points of 0 name no
        // title, so a seat with 0 keeps the one it wears: points -1 give 3 whatever the icon says,
        // points 0 with icon 2 give 2.
        const int earned = titleFor(seat->points) ? titleFor(seat->points) : seat->title;
        setIconKingSlave(*seat, 0);
        takeAway(seat->oldTitleLabel);
        if (earned) seat->oldTitleLabel = addTitle(*seat, earned, {-6, -20}, Color::orange);
    }
    const SlaveSeat* seat = own<SlaveSeat>();
    // Must precede deal: handDealt asks whether the exchange runs, and would otherwise give out
    // the first turn at once.
    exchange_->begin(seat ? seat->points : 0, codes);
    deal(codes, json::text(message, "NName"));
}

void Slave_GameView::beginHalf(int half) {
    out_ = 0;
    halfRuns_ = true;
    points_->removeAll();
    // Only the first half has an opening, in which usable holds the beginner to his threes.
    opening_ = half == 1;
    roundLabel_->setText("Round: " + std::to_string(half) + "/2");
    roundLabel_->setPosition(inWindow(.15f, state() == Watching ? .7f : .9f));  // his way out is up there
}

void Slave_GameView::watchUntold() {
    SheddingTable::watchUntold();
    // Without this, play would swallow the moves that a newcomer is there to watch.
    halfRuns_ = true;
}

void Slave_GameView::watch(const json::Value& table) {
    SheddingTable::watch(table);
    halfRuns_ = true;
    // Titles go by the order of running out, so those already out must be counted. With two seats
    // at 0 cards, the next to finish gets title 3.
    out_ = static_cast<int>(std::ranges::count_if(
        seats<SlaveSeat>(), [this](const SlaveSeat* seat) { return seat->held == 0 && !isOwn(*seat); }));
}

void Slave_GameView::finishHalf(const json::Value& lines) {
    SoundManager::playSFX("sounds/finished.mp3");
    exchange_->end();
    // From here moves are ignored until the next half is dealt.
    halfRuns_ = false;
    endTurns();
    gatherCards();
    for (const json::Value& line : json::array(lines)) {
        SlaveSeat* seat = seatOf<SlaveSeat>(json::text(line, "N"));
        if (!seat) continue;
        seat->points = json::integer(line, "S");
        // The other titles were given in played as each seat ran out; the last one still holds
        // cards and gets his here.
        if (json::integer(line, "I") == lastTitle) setIconKingSlave(*seat, lastTitle);
        showPoints(*seat);
    }
}

// Beside the seat, where his cards lay: the titles lie on it.
void Slave_GameView::showPoints(const SlaveSeat& seat) {
    // 0 is shown as a loss too, without a plus; a negative number brings its own sign.
    const bool lost = seat.points <= 0;
    // Seats right of the middle get the label on their left, the others on their right. The 1
    // keeps a seat in the very middle among the others despite rounding.
    const Vec2 aside{seat.at.x > size().width / 2 + 1 ? -110.f : 110.f, 0};
    const auto label =
        put(*points_, amountLabel((lost ? "" : "+") + std::to_string(seat.points), lost), seat.at + aside);
    label->run(sequence(delay(4), fadeOut(1), removeSelf()));
}

void Slave_GameView::finish(const json::Value& message) {
    // Called for its effect, not its answer: a deal still under way is brought to its end before
    // the result.
    if (handRuns()) inPlay();  // no hand wins by itself here
    clearGame();
    SheddingTable::finish(message);
}

void Slave_GameView::handSettled() {
    clearGame();
    SheddingTable::handSettled();
}

void Slave_GameView::clearGame() {
    exchange_->end();
    halfRuns_ = opening_ = false;
    // The empty text is also a sign: played shows no factor until startGame has set one again.
    factorLabel_->setText("");
    roundLabel_->setText("");
    for (SlaveSeat* seat : seats<SlaveSeat>()) {
        seat->points = 0;
        setIconKingSlave(*seat, 0);
        takeAway(seat->oldTitleLabel);
    }
}

// --- The exchange.

void Slave_GameView::handDealt(const std::string& first) {
    // While the exchange runs the turn is left to endExchange.
    if (!exchange_->runs()) nextTurn(first);
}

// Anyone's "changec" ends the exchange, but cards are swapped only for the own one. If the partner
// has no seat, they fly to and from the middle of the table.
void Slave_GameView::receivedCards(const json::Value& message) {
    if (json::text(message, "Name") == ownName()) {
        const Seat* partner = seatOf(json::text(message, "NName"));
        exchange_->receivedCards(message, partner ? partner->at : size().middle());
    }
    endExchange();
}

void Slave_GameView::endExchange() {
    // inPlay is asked before end, so a deal that it cuts short still finds the exchange running
    // and leaves the turn to this line. If the clock was faster than the answer, end is false and
    // the turn is not given again.
    if (inPlay() && exchange_->end()) nextTurn(first());
}

// --- Plays.

rules::Codes Slave_GameView::usable() const {
    const rules::Codes all = ownHand().codes();
    if (onTurn() && !toBeat().empty()) return rules::slaveUsable(toBeat(), all);
    // The one who opens the first half may raise only threes, or anything if he has none. The
    // first play, whoever makes it, lifts this.
    if (!opening_ || first() != ownName()) return all;
    rules::Codes threes = all;
    std::erase_if(threes, [](int code) { return rules::slave.deck.card(code).rank != 3; });
    return threes.empty() ? all : threes;
}

void Slave_GameView::played(ShedSeat& seat, const json::Value& message) {
    opening_ = false;
    if (!factorLabel_->text().empty()) showFactor(json::integer(message, "heso"));  // he saw the deal
    // The first seat to run out gets title 1, the second 2; the count may go past 4, the title may
    // not.
    if (seat.held == 0) setIconKingSlave(static_cast<SlaveSeat&>(seat), std::min(++out_, lastTitle));
    // Only a play of three or more cards earns the "+1".
    if (json::array(message, "Arr").Size() <= 2) return;
    const auto raise = put(marks(), Label::create("+1", font), pile_->besideLastPlay() - Vec2{30, 0}, 3);
    raise->setScale(0.2f);
    raise->run(sequence(delay(0.15), scaleTo(0.2, 1.5f), delay(0.5), removeSelf()));
}

void Slave_GameView::setIconKingSlave(SlaveSeat& seat, int title) {
    seat.title = title;
    takeAway(seat.titleLabel);
    if (title) seat.titleLabel = addTitle(seat, title, {24, 25}, Color::white);
}

void Slave_GameView::showFactor(int factor) {
    factorLabel_->setText("Factor: " + std::to_string(factor));
}
