/*
 * Plays a hand of MauBinh out on the screen: the deal, the arranging and a showdown in timed
 * steps. The overrides follow the state that ArrangingTable keeps, and the layout gives the spot
 * for a card's place in the hand. showdown() turns the results into one MauBinhShowdown that the
 * delayed steps share: showRows() for each of three rows, then showResults() with the totals and
 * the dialog. The delays are derived from flight, leaves() and rowStays, so a change to one of
 * these shifts what follows.
 */
#include "gui/maubinh/GameView.h"

#include <algorithm>
#include <cstdlib>

#include "engine/scene/Actions.h"
#include "gui/maubinh/Layout.h"
#include "gui/maubinh/Result.h"
#include "gui/maubinh/RowNames.h"
#include "gui/table/parts/Felt.h"
#include "gui/table/parts/KeepInWindow.h"
#include "platform/Analytics.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

namespace layout = MauBinhLayout;

enum Z { Board = 1, Cards = 2, WholeHands = 20, Controls = 70, Dialog = 71 };
enum AmongMarks { RowNames = -1, Sweeps = 2 };  // badges and amounts lie between them

constexpr double flight = 0.2;
constexpr double speed = 200;  // of cards that are handed in or taken back
constexpr double rowStays = 4;

// Seconds until a card sets off: 0.4 for the first, 1.36 for the thirteenth.
double leaves(int card) {
    return 0.4 + 0.08 * card;
}

// The digits come from the absolute value and the sign from the caller, so zero takes either:
// minus where it floats over a seat, plus in the dialog.
std::string withSign(std::int64_t amount, bool minus) {
    return (minus ? "-" : "+") + StringUtil::formatMoneyNumber(static_cast<double>(std::abs(amount)));
}

// A card that stays closed is as large as the open ones beside it.
void uncover(CardSprite& card, int code, CardPlace place) {
    // The code is set first, because the size read next is that of the picture now shown. A back
    // half as wide as a face gets twice the scale.
    card.show(code);
    place.scale *= layout::cardStyle.faceSize().width / card.size().width;
    place.lay(card);
    card.setVisible(true);
}

}  // namespace

void MauBinh_GameView::init() {
    ArrangingTable::init(
        {.seating = layout::seating(),
         .table = {.landing = {{0, -1.3f}, {0, -1}, {0, -1}, {0, -1.3f}, {.2f, -1}, {0, -.8f}}}},
        {.game = &rules::mauBinh,
         .cards = layout::cardStyle,
         .cardsZ = Z::Cards,
         .boardZ = Z::Board,
         .controlsZ = Z::Controls,
         .captionFont = "fonts/normal_50.fnt"},
        make<RowsBoard>(layout::cardStyle));
    addFelt(*this, "img/table1.png", 1, CFS("binh_name"));
    // The state is read at each call, so the first row's places move one column to the right once
    // the rows are handed in.
    board().place = [this](int place) { return layout::ownCard(place, ownRows() == Rows::HandedIn); };
    clock().setPosition(layout::clock());
    rowNames_ = put(*this, make<MauBinhRowNames>(), inWindow(.09f, .2f));
    add(resultBoard_ = make<MauBinhResultBoard>(MauBinhResultBoard::Style{}), Z::Dialog);

    const auto& [handIn, swap, arrange, takeBack] = controls();
    for (const auto& [button, y] :
         {std::pair{handIn, .3f}, {swap, .18f}, {arrange, .06f}, {takeBack, .18f}}) {
        button->setScale(shrinking());
        button->setPosition(inWindow(1, y) - Vec2{0.55f * button->boundingBox().width, 0});
    }
}

// --- Arranging.

void MauBinh_GameView::showDeal() {
    resultBoard_->hideAtOnce();
    for (const RowsSeat* seat : seats<RowsSeat>()) {
        for (int i = 0; const CardPtr& card : cardsOf(*seat)) {
            const CardPlace place = isOwn(*seat) ? board().place(i) : layout::closedCard(*seat, i, false);
            card->setPosition(size().middle());
            // Own cards stay hidden until they leave, while those of the others lie in the middle
            // from the start. The counter begins anew at each seat, so all seats are dealt to at
            // the same pace.
            card->setVisible(!isOwn(*seat));
            card->run(sequence(delay(leaves(i++)), showSelf(), moveTo(flight, place.at)));
        }
    }
    if (ownRows() == Rows::Dealt) pinOwnSeat(0.5);
    startClock();
    // The last of thirteen cards lands after 1.36 + 0.2 = 1.56 s; the rows are opened then, not
    // while cards still fly.
    whileHandRuns(leaves(rules::cardsInRows - 1) + flight, [this] {
        for (const CardPtr& card : board().cards()) card->setVisible(true);  // also after a very long frame
        endDeal();
        openRows();
    });
}

void MauBinh_GameView::showRunningHand() {
    resultBoard_->hideAtOnce();
    for (const RowsSeat* seat : others())
        for (int i = 0; const CardPtr& card : seat->cards)
            layout::closedCard(*seat, i++, seat->handedIn).lay(*card);
}

// Works both ways, from heap to fan and back when the rows are taken back. The time follows from
// the distance, 100 units in half a second, so the cards share one speed.
void MauBinh_GameView::showHandedIn(RowsSeat& other) {
    if (other.handedIn) SoundManager::playSFX("sounds/chiabai.mp3");
    for (int i = 0; const CardPtr& card : other.cards) {
        const Vec2 to = layout::closedCard(other, i++, other.handedIn).at;
        card->run(moveTo((to - card->position()).length() / speed, to));
    }
}

void MauBinh_GameView::showOwnRows(Rows before) {
    // The own places depend on the hand-in alone, so other changes need no new layout here. The
    // time is that for one column, which is how far the first row shifts.
    if (before == Rows::HandedIn || ownRows() == Rows::HandedIn)
        board().lay(board().order(), layout::ownColumn() / speed);
}

void MauBinh_GameView::nameRows() {
    const bool named = ownRows() != Rows::None && ownRows() != Rows::Dealt;
    rowNames_->show(named ? board().order() : rules::Codes{});
}

// --- The showdown.

void MauBinh_GameView::finish(const json::Value& message) {
    ArrangingTable::finish(message);
    Analytics::getInstance().sendLogDataGame();
}

void MauBinh_GameView::showdown(const std::vector<RowsResult>& results) {
    // Shared, because the delayed steps run after this call has returned. Row 1 opens at once, row
    // 2 after 4 s, row 3 after 8, and payOut() is given 12 and 13.
    const auto shown = std::make_shared<const MauBinhShowdown>(results, ownName(), stake);
    showRows(*shown, 1);
    for (const int row : {2, 3})
        hand().show((row - 1) * rowStays, [this, shown, row] {
            SoundManager::playSFX("sounds/chiabai.mp3");
            showRows(*shown, row);
        });
    payOut(3 * rowStays, 3 * rowStays + 1, [this, shown] { showResults(*shown); });
}

void MauBinh_GameView::showRows(const MauBinhShowdown& showdown, int row) {
    for (const RowsSeat* seat : seats<RowsSeat>()) {
        const auto hand = std::ranges::find(showdown.hands, seat->name(), &ShownHand::name);
        const bool played = hand != showdown.hands.end();
        // A hand that is not common opens whole together with row 1 and is left lying during rows
        // 2 and 3.
        if (played && !hand->isCommon()) {
            if (row == 1) showWholeHand(*seat, *hand);
            continue;
        }
        // Hides the row before, so that one row lies open at a time; a seat without a result has
        // its cards hidden too. Halting comes first, or a running action could still move a card.
        for (const CardPtr& card : cardsOf(*seat)) {
            card->halt();
            card->setVisible(false);
        }
        if (played) showRow(*seat, *hand, row);
    }
}

void MauBinh_GameView::showRow(const RowsSeat& seat, const ShownHand& hand, int row) {
    const int first = rules::firstPlace(row);
    for (int i = first; i < first + rules::rowLength(row); ++i)
        uncover(*cardsOf(seat)[i], hand.cards[i], layout::inRow(seat, isOwn(seat), i).card);

    const auto& [nameKey, amount] = hand.rows[row - 1];
    if (nameKey) {
        const auto [card, middle] = layout::inRow(seat, isOwn(seat), first);
        const auto name = addLabel(marks(), CFS(nameKey), middle,
                                   {.scale = 0.83f * shrinking(),
                                    .color = isOwn(seat) ? Color::yellow : Color::white,
                                    .width = 3.3f * card.scale * layout::cardStyle.faceSize().width,
                                    .font = "fonts/normal_60.fnt"});
        name->setZ(RowNames);
        name->run(sequence(delay(rowStays), removeSelf()));
    }
    if (amount != 0) showAmount(seat, amount);
    if (row == 3 && hand.sweep != MauBinhShowdown::Sweep::None) showSweep(seat, hand.sweep);
}

void MauBinh_GameView::showWholeHand(const RowsSeat& seat, const ShownHand& hand) {
    for (int i = 0; const CardPtr& card : cardsOf(seat)) {
        uncover(*card, hand.cards[i], layout::inWholeHand(seat, i));
        // Later cards cover earlier ones: thirteen take 20 to 32, below the controls at 70.
        card->setZ(Z::WholeHands + i++);
    }
    const auto badge = showPlate(seat, hand.badge);
    if (hand.foul) badge->setColor(Color::grey);
    keepInWindow(*badge);
    SoundManager::playSFX(hand.foul ? "sounds/binhlung.mp3" : "sounds/maubinh.mp3");
}

// The badge hangs at the other player's seat but speaks to the own player: Won means that this
// seat lost all three rows to him.
void MauBinh_GameView::showSweep(const Seat& seat, MauBinhShowdown::Sweep sweep) {
    const bool won = sweep == MauBinhShowdown::Sweep::Won;
    const auto badge = showPlate(seat, won ? CFS("binh_you_won") : CFS("binh_you_lost"));
    if (!won) badge->setColor(Color::red);
    badge->setScale(0.9f);
    // Above the seat: beside it lie cards.
    const float heights = seat.view->boundingBox().height + badge->boundingBox().height;
    // Half of both heights puts two centred boxes edge to edge: 100 and 40 give 70. The scale is
    // set before, as the box is measured with it.
    badge->setPosition(seat.at + Vec2{0, heights / 2});
    badge->setZ(Sweeps);
    keepInWindow(*badge);
}

void MauBinh_GameView::showAmount(const Seat& seat, std::int64_t amount) {
    constexpr double rises = 2.5;  // then it fades, and is gone before the next row
    floatAmount(seat, withSign(amount, amount <= 0), amount <= 0, rises);
}

void MauBinh_GameView::showResults(const MauBinhShowdown& showdown) {
    std::vector<MauBinhResultBoard::Line> lines;
    // The total comes with the result and is not added up from the rows. A hand whose seat is not
    // found still gets its line.
    for (const ShownHand& hand : showdown.hands) {
        if (const Seat* seat = seatOf(hand.name)) showAmount(*seat, hand.amount);
        lines.push_back(
            {hand.name, withSign(hand.amount, hand.amount < 0), hand.notes, hand.name == ownName()});
    }
    // A watcher sees the amounts float, but gets no dialog.
    if (!showdown.plays || isSentOff()) return;
    resultBoard_->fill(lines);
    resultBoard_->open();
    SoundManager::playSFX("sounds/finished.mp3");
}
