/*
 * Adds a round of calling to a shedding table of ten cards for up to five players. When the deal
 * is over, handDealt offers two buttons and starts a clock on each seat that still owes an answer;
 * the answers come back through play() to baoSamResponse. The event sdc ends the calling, tells
 * whether a call stands and hands over the turn. From then on the base runs the play, while the
 * hooks here refuse to keep twos for last and name the results. samCalled_ lasts until
 * handSettled, since verdict still reads it.
 */
#include "gui/sam/GameView.h"

#include <algorithm>

#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

enum Answer { Declines = 1, Calls = 2 };

// "V" of a result.
enum Kind { Won, Dragon, FourOfAKind, OneColour, ThreeThrees, FivePairs, CallLost, PaysForAll, Left = 10 };

}  // namespace

void Sam_GameView::init() {
    SheddingTable::init({.seating = upToFive(), .mostSeats = 5, .mostOpponents = 4, .seat = {.ring = {}}},
                        {.game = &rules::sam,
                         .cards = 10,
                         .title = CFS("sam_name"),
                         .felt = 0.9f,
                         .rowStart = 0.12f,
                         .showsZero = false});

    // A click only sends. The buttons go when the answer comes back to baoSamResponse, or when
    // sdc, a play or the end hides them.
    const auto addAnswer = [this](Answer answer, const std::string& caption, float y) {
        const auto button = ButtonUtil::createButtonWithImage("img/button/btn1.png", [answer] {
            // It goes out as a text, and comes back as a number.
            SocketZq::getInstance().sendDataGame(
                {{"evt", "asam"}, {"N", ownName()}, {"sam", std::to_string(answer)}});
        });
        addCaption(*button, caption, 0.8f);
        return put(*this, button, inWindow(.5f, y), rules().buttons.z);
    };
    samButton = addAnswer(Calls, CFS("sam_baosam"), .61f);
    noSamButton = addAnswer(Declines, CFS("sam_khongsam"), .48f);
    offerCall(false);
}

bool Sam_GameView::play(const std::string& event, const json::Value& message) {
    // handRuns() and not inPlay(): an answer may come while cards still fly, and inPlay() would
    // cut the deal short.
    if (event == "asam" && handRuns()) {
        baoSamResponse(json::text(message, "N"), json::integer(message, "sam"));
    } else if (event == "sdc" && inPlay()) {
        // Here 1 tells that a call stands, whereas in Answer 1 declines.
        samCalled_ = json::integer(message, "sam") == 1;
        offerCall(false);
        nextTurn(json::text(message, "N"));
    } else {
        return SheddingTable::play(event, message);
    }
    return true;
}

// --- The call.

void Sam_GameView::handDealt(const std::string&) {
    offerCall(state() == Hand && !answered_.contains(ownName()));
    for (const ShedSeat* seat : seats<ShedSeat>())
        if (seat->held > 0 && !answered_.contains(seat->name())) seat->view->startTurn(shed().turn);
}

void Sam_GameView::baoSamResponse(const std::string& name, int answer) {
    const Seat* seat = seatOf(name);
    if (!seat) return;
    answered_.insert(name);
    seat->view->stopTurn();
    const std::string text = answer == Declines ? CFS("sam_khongsam")
                             : answer == Calls  ? CFS("sam_xinsam")
                                                : "";
    showResult(*seat, text, answer == Declines);
    if (isOwn(*seat)) offerCall(false);
}

void Sam_GameView::offerCall(bool offered) {
    samButton->setVisible(offered);
    noSamButton->setVisible(offered);
}

// --- Plays.

bool Sam_GameView::mayPlay(const rules::Codes& left) {
    // left is what the hand would keep: two twos give the message and false, a two and a king
    // pass, and so does an empty hand.
    const auto isTwo = [](int code) { return rules::face(rules::sam.deck.card(code)) == 2; };
    // Four twos are a play of their own.
    if (left.empty() || left.size() > 3 || !std::ranges::all_of(left, isTwo)) return true;
    DialogUtil::showMessageDialog(CFS("sam_khongdanh2"));
    return false;
}

void Sam_GameView::played(ShedSeat& seat, const json::Value&) {
    offerCall(false);
    // playCards has lowered held already, so 1 is what remains after this play.
    if (seat.held == 1) showPlate(seat, CFS("sam_bao1"));
}

// --- The end.

void Sam_GameView::finish(const json::Value& message) {
    offerCall(false);
    SheddingTable::finish(message);
}

void Sam_GameView::handSettled() {
    offerCall(false);
    // Cleared here and not in handDealt, which would lose the answers given during the deal.
    answered_.clear();
    samCalled_ = false;
    SheddingTable::handSettled();
}

const char* Sam_GameView::verdict(const ShedResult& result) const {
    // The seat must exist; showResults skips a result without one before it asks.
    const int held = seatOf<ShedSeat>(result.name)->held;
    if (result.kind == PaysForAll || result.kind == PaysForAll + 1) return "sam_denlang";
    // A loss of kind Left reads sam_cong with all ten cards still held, but xito_thua with four.
    if (result.kind == Left && (result.amount > 0 || (result.amount < 0 && held == shed().cards)))
        return "sam_cong";
    // Losses and zeros end here, so the cases below name gains only.
    if (result.amount <= 0) return "xito_thua";
    switch (result.kind) {
        case Won:
            if (!samCalled_) break;
            return result.cards.empty() ? "sam_ansam" : "sam_batsam";
        case Dragon:
            return "binh_sanhrong";
        case FourOfAKind:
            return result.inMidDeal ? "tienlen_tuquy2" : "xito_tuquy";
        case OneColour:
            return "binh_donghoa";
        case ThreeThrees:
            return "sam_3xam";
        case FivePairs:
            return "sam_5doi";
        case CallLost:
            if (samCalled_ && held == 0) return "sam_phat";
    }
    return "xito_thang";
}
