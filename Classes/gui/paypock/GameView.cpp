/*
 * Runs a table where each player holds two cards and the hand ends in duels between the seats.
 * Server events enter through play(), which deals a hand or opens somebody else's cards, while the
 * two buttons turn up the player's own cards from ownCodes_ without waiting for an answer.
 * finish() books the gold, shows the cards down and hands the duels to settleHand(). handSettled()
 * then empties the seats, which the next deal relies on, because a seat with cards counts as
 * playing.
 */
#include "gui/paypock/GameView.h"

#include "gui/paypock/Duels.h"
#include "gui/paypock/Seat.h"
#include "gui/table/cards/CodesInText.h"
#include "gui/table/parts/Felt.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr int panelZ = DealtSeat::aboveOpenHands + 1,
              marksZ = 200;  // amounts and coins fly above the two who meet

// The oval with its two upper places set by hand. across(1) shrinks in a narrow window, so narrow
// grows: at 0.8 it is 1.25, which moves places 4 and 5 apart by 18.75 each and lowers places 3 and
// 6 by 25.
Seating seating() {
    Seating oval = Seating::oval();
    oval.places[4] = inWindow(.725f, .85f);
    oval.places[5] = inWindow(.28f, .85f);
    if (const float narrow = 1 / across(1); narrow > 1.2f) {
        oval.places[4].x += 15 * narrow;
        oval.places[5].x -= 15 * narrow;
        for (const int side : {3, 6}) oval.places[side].y -= 20 * narrow;
    }
    return oval;
}

TableRules payPockRules() {
    TableRules rules;
    rules.seating = seating();
    rules.fewestSeats = rules.mostSeats = 9;
    rules.mostOpponents = 8;
    rules.seatScale = 0.8f;
    rules.slide = 0.2;
    rules.invites = TableRules::Invites::Always;
    rules.reports.creation = rules.reports.start = false;
    rules.wayOut.unasked = 3;
    rules.leaveSound = "sounds/remove.mp3";
    rules.buttons.clicks = true;
    return rules;
}

// None, unless the text begins with two cards.
rules::Codes twoCards(const std::string& text) {
    // Resizing cuts off further cards and fills up missing ones with 0. As 0 is no card, the
    // filtered list then differs from the padded one and the result is empty; two equal cards fail
    // in the same way.
    rules::Codes codes = codesInText(text);
    codes.resize(PayPockSeat::cardsEach);
    return differentCards(*PayPockSeat::style.deck, codes) == codes ? codes : rules::Codes{};
}

}  // namespace

void PayPock_GameView::init() {
    SeatedTable::init(payPockRules());
    addFelt(*this, "img/table2.png", 1, CFS("pay_pock"), "img/bg_new.png");
    dealersHand_ = addDealer(*this);
    marks().setZ(marksZ);

    const auto addButton = [this](const char* caption, float fromRight, std::function<void()> pressed) {
        const auto button = ButtonUtil::createButtonWithImage("img/button/tab_03.png", std::move(pressed));
        addCaption(*button, CFS(caption), 1);
        button->setScale(shrinking());
        const auto [width, height] = button->boundingBox().size();
        // fromRight counts button widths from the right edge to the button's middle, so 1 and 2
        // stand side by side.
        return put(*this, button, {size().width - fromRight * width, height / 2}, panelZ);
    };
    peekButton = addButton("nan_bai", 1, [this] { peek(); });
    turnOverButton = addButton("lat_bai", 2, [this] { turnOver(); });
    updatePanel();
}

bool PayPock_GameView::play(const std::string& event, const json::Value& message) {
    if (event == "lc")
        startGame(json::text(message, "data"));
    else if (event == "opencard")
        openCards(json::nested(message, "data"));
    else
        return false;
    return true;
}

// --- Seats.

std::unique_ptr<Seat> PayPock_GameView::newSeat() {
    return std::make_unique<PayPockSeat>();
}

void PayPock_GameView::showGold(Seat& seat) {
    static_cast<PayPockSeat&>(seat).showGold();
}

// A seat's layer depends on its place and has to be renewed after a move. In a duel stepForward()
// has raised two of them, and goHome() brings them back.
void PayPock_GameView::seatsMoved() {
    if (settled() || handRuns())  // else two of them may be in a duel
        for (const PayPockSeat* seat : seats<PayPockSeat>()) seat->view->setZ(seat->homeZ());
}

// The cards hang beside the seat's widget and not on it, so they have to be taken away separately.
void PayPock_GameView::seatGoes(Seat& seat) {
    static_cast<PayPockSeat&>(seat).dropCards();
}

// --- The hand.

void PayPock_GameView::startGame(const std::string& codes) {
    const rules::Codes dealtIn = twoCards(codes);
    // A hand that is refused leaves ownCodes_ as it was. A watcher's hand goes on with ownCodes_
    // empty, which keeps both buttons hidden.
    if (!beginHand(!dealtIn.empty())) return;
    ownCodes_ = dealtIn;
    turnedOver_ = false;
    deal(*this,
         {PayPockSeat::style, dealersHand_, PayPockSeat::cardsEach, [](const DealtSeat& seat, int card) {
              return static_cast<const PayPockSeat&>(seat).cardPlace(card);
          }});
    // Has to follow the deal, since having cards is what marks a seat as playing. With 1000 gold
    // and a stake of 50 it then shows 950.
    for (PayPockSeat* seat : seats<PayPockSeat>()) {
        if (!seat->cards.empty()) seat->bet = stake;
        seat->showGold();
    }
    // The time grows with the seats: nine of them take 0.3 * 10 = 3 s.
    hand().show(0.3 * static_cast<double>(seats().size() + 1), [this] { dealt(); });
}

void PayPock_GameView::watch(const json::Value& table) {
    for (const json::Value& entry : json::array(table, "ArrP")) {
        PayPockSeat* const seat = seatOf<PayPockSeat>(json::text(entry, "N"));
        // Seats that have cards already are left alone, or they would get a second pair.
        if (!seat || !seat->cards.empty()) continue;
        // A negative bet would be added to the gold shown, so it counts as 0.
        seat->bet = std::max<std::int64_t>(0, json::gold(entry, "AGC"));
        seat->showGold();
        seat->lay(readCodes(entry, "Arr"));
    }
}

void PayPock_GameView::openCards(const json::Value& opened) {
    PayPockSeat* const seat = seatOf<PayPockSeat>(json::text(opened, "N"));
    // The own cards are turned up by peek() alone. Codes that are not two valid cards come back
    // empty, and turnUp() ignores them.
    if (seat && !isOwn(*seat)) seat->turnUp(twoCards(json::text(opened, "Arr")));
}

void PayPock_GameView::peek() {
    own<PayPockSeat>()->turnUp(ownCodes_);
    updatePanel();
}

void PayPock_GameView::turnOver() {
    SocketZq::getInstance().sendDataGame({{"evt", "opcard"}});
    // Set before peek(), whose updatePanel() reads it. If he has peeked already, turnUp() does
    // nothing and just the button goes.
    turnedOver_ = true;
    peek();
}

void PayPock_GameView::updateReadyStatus() {
    SeatedTable::updateReadyStatus();
    if (state() == Hand)  // nobody fights his duel in grey
        for (const Seat* seat : seats()) seat->view->setDimmed(false);
    updatePanel();
}

void PayPock_GameView::updatePanel() {
    const PayPockSeat* const seat = own<PayPockSeat>();
    // After a peek the second button stays, so that he can still show his cards; showing them at
    // once hides both.
    const bool holds = seat && !ownCodes_.empty() && handRuns() && !dealing();
    peekButton->setVisible(holds && !seat->open);
    turnOverButton->setVisible(holds && !turnedOver_);
}

// --- Its end.

void PayPock_GameView::finish(const json::Value& message) {
    const json::Document results = json::nested(message, "data");
    for (const json::Value& result : json::array(results)) {
        PayPockSeat* const seat = seatOf<PayPockSeat>(json::text(result, "N"));
        if (!seat) continue;
        setGold(*seat, json::gold(result, "AG"));
        // Asked for each seat before settleHand() below. A repeated result still corrects the
        // gold, but must not pull cards back out of a duel.
        if (handRuns()) seat->showDown(readCodes(result, "ArrCard"));
    }

    if (handRuns() && state() == Hand) {
        // Whole seconds, and one more from six on, in which the last hands can be looked at.
        const double seated = static_cast<double>(seats().size());
        // Four seats get 2 * 4 + 2 = 10 s, six get 2 * 6 + 3 = 15 s.
        settleHand(2 * seated + (seated < 6 ? 2 : 3), showDuels(*this, readDuels(*this, results)));
        SoundManager::playSFX("sounds/bet.mp3");
    } else if (handRuns() || settled()) {  // else it is told a second time, and the duels go on
        if (handRuns()) SoundManager::playSFX("sounds/finished.mp3");
        settleHand(3);
    }
    // The new gold includes the bets' outcome, so they are no longer subtracted. What the duels
    // have yet to show is still held back by toCome.
    for (PayPockSeat* seat : seats<PayPockSeat>()) {
        seat->bet = 0;
        seat->showGold();
    }
    // The result may come before the timer of startGame() has run out.
    dealt();
}

void PayPock_GameView::handSettled() {
    ownCodes_.clear();
    // The cards go first, so goHome() has just the widget and its plate left to deal with.
    for (PayPockSeat* seat : seats<PayPockSeat>()) {
        seat->dropCards();
        seat->goHome(rules().slide);
        seat->bet = seat->toCome = 0;
        seat->open = false;
        seat->handName.clear();
        seat->showGold();
    }
}
