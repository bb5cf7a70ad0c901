/*
 * Plays a round of bets on three dice: a count while bets are open, chips thrown from the seats
 * onto the felt, the dealer's throw, then a timed pay-out. DiceTable drives it through the
 * overridden hooks, and reveal() queues the pay-out steps on hand(). Those steps must keep their
 * order, because each works on the chips that the one before left with the seats. clearShow() ends
 * what an earlier round or result left running.
 */
#include "gui/hilo/GameView.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "gui/dice/Fit.h"
#include "gui/hilo/Felt.h"
#include "gui/hilo/History.h"
#include "gui/table/parts/AlarmClock.h"
#include "gui/table/parts/WinShow.h"
#include "gui/table/seat/CirclePlayerView.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr int feltZ = -1, seatZ = 14, clockZ = 16, historyZ = 17;
constexpr int timeToBet = 30;
constexpr int chipKinds = 5;

// Seconds from "finish" on.
constexpr double booked = 9, framed = 9.6, collected = 10.6, paid = 11.6, home = 12.6, over = 13.1;

// From the own one up the right side, along the top and down the left.
std::vector<Vec2> places() {
    // The own place follows the scaled felt, while the others keep to the edges of the window,
    // whatever its width.
    const float w = Stage::current().size().width;
    constexpr float edge = 60, top = 635;
    return {fitted({622, 63.6f}), {w - edge, 268},  {w - edge, 412}, {0.75f * w, top}, {0.625f * w, top},
            {0.375f * w, top},    {0.25f * w, top}, {edge, 392},     {edge, 248}};
}

TableRules tableRules() {
    return {.seating = {.places = places(), .layouts = {}, .closeRanks = true},
            .seatScale = 1,
            .slide = 0.2,
            .reports = {.creation = false},
            .leaveSound = "sounds/remove.mp3",
            .wayOut = {.later = "waiting_back", .unasked = 15},
            .table = {.landing = {{0, -1.3f}, {0, -.9f}, {0, -1}, {0, -1}, {.15f, -.8f}, {0, -.9f}}},
            .buttons = {.back = {"img/setting/btnback1.png", fitted({76.8f, 669.6f})},
                        .settings = {"img/setting/btnsetting1.png", fitted({1220, 660})},
                        .chat = {"img/Hilo_new/chat.png", fitted({481, 85})},
                        .chatPlate = false}};
}

DiceRules diceRules() {
    std::vector<BetFields::Field> fields;
    // The boxes for touches come from the felt itself, so a touch falls on the field that is drawn
    // there.
    for (int field = 1; field <= rules::hilo::fields; ++field)
        fields.push_back({.box = HiloFelt::box(field), .scale = shrunk(1)});
    return {
        .fields = {.fields = fields,
                   .total = {.font = "fonts/hilo_28.fnt", .inset = 12},
                   .own = {.font = "fonts/hilo_32.fnt", .scale = 0.85f, .inset = 12}},
        .panel = {.chips = {.row = {{775.6f, 116.3f}, 96.8f, 1},
                            .picture = "img/Hilo_new/chip_button/chip_%d1.png",
                            .inHand = "img/Hilo_new/chip_button/chip_%d2.png"},
                  .captions =
                      {.allInKey = "hilo_allin", .amount = {0.7f, 0.9f}, .allIn = {0.5f, 0.6f}, .grow = 0.2},
                  .commands = {.row = {{1208, 28.8f}, -156, 0.6f},
                               .picture = "img/Hilo_new/button/tab_03.png",
                               .pressed = "img/Hilo_new/button/tab_05.png",
                               .caption = 1.1f},
                  .bank = {.row = {{640, 540}, 0, 0.9f}, .picture = "img/hilo/lamcai.png", .caption = 0.85f}},
        .takeBack = 0.2,
        .goldLate = booked,
        .doublesOnce = true,
        .againLasts = true,
        .againInPopup = true};
}

// 1 to 5: the chip that is worth so much, else the first or the last.
int kindOf(std::int64_t amount, const std::vector<std::int64_t>& values) {
    // Goes from the last chip down, so of two chips with equal values the higher kind is taken.
    // There must be at least five values.
    for (int kind = chipKinds; kind >= 1; --kind)
        if (amount == values[kind - 1]) return kind;
    // An amount that matches no chip gets the last kind if it exceeds the value at
    // ChipPanel::allIn, and the first kind otherwise.
    return amount > values[ChipPanel::allIn - 1] ? chipKinds : 1;
}

ActionPtr dragChip(double seconds, Vec2 to) {
    return eased(cubicOut, moveTo(seconds, to));
}

ActionPtr soon() {
    // A short random wait for each chip, so that a heap breaks up and does not slide as one block.
    return delay(Random::between(0.1f, 0.3f));
}

void chipsMove() {
    SoundManager::playSFX("sounds/hilo/moveChip.mp3");
}

}  // namespace

void Hilo_GameView::init() {
    // The table comes first, since the corner buttons scaled further down belong to it.
    DiceTable::init(tableRules(), diceRules());
    show_.addTo(*this);
    felt_ = put(*this, make<HiloFelt>(), {}, feltZ);
    tray_ = put(*this, Sprite::create("img/Hilo_new/chipcase.png"), fitted({640, 658}));
    history_ = put(*this, HiloHistories::create(), {10, 0}, historyZ);
    clock_ = put(*this, make<AlarmClock>(AlarmClock::Style{.ringsAt = 5, .ticks = false}), fitted({640, 576}),
                 clockZ);
    clock_->setScale(shrunk(0.8f));
    const TableButtons& corner = buttons();
    tray_->setScale(shrunk(1));
    for (const auto& button : {corner.back, corner.settings, corner.chat}) button->setScale(shrunk(1));
    // Drawn once for the view, so all winnings lie at the same offset from the chips that won
    // them.
    beside_ = {Random::between(-10, 10), Random::between(-10, 10)};
}

std::shared_ptr<SeatView> Hilo_GameView::newSeatView() {
    return CirclePlayerView::create(
        {.showsAllGold = false, .showsRank = false, .menu = MenuLook::round("img/hilo/avt_other.png", .2f)});
}

void Hilo_GameView::seatsMoved() {
    for (const Seat* seat : seats()) seat->view->setZ(seatZ);  // chips come from under them
    DiceTable::seatsMoved();
}

// --- Bets.

void Hilo_GameView::roundBegins() {
    clearShow();
    hand().show(1, [this] {
        // Asked again when the second is over, because betting may have closed in the meantime.
        if (betsOpen()) countDown(timeToBet);
    });
}

void Hilo_GameView::takeUp(const json::Value& table) {
    constexpr int ahead = 5;  // the server's count is so much less, but for its first seconds
    clearShow();
    history_->set(rules::readThrows(json::text(table, "H")));
    const int left = json::integer(table, "T");
    // With 20 left the clock starts at 25, and with 25 at 30. With 27 it would pass 30, so it
    // starts at 27 itself. Nothing left, or more than 30, starts no clock.
    if (left > 0 && left <= timeToBet) countDown(left + ahead <= timeToBet ? left + ahead : left);
}

void Hilo_GameView::clearShow() {
    show_.stop();
    // An empty list also ends the blinking and its timer.
    felt_->frame({});
    clock_->stop();
    ticks_.stop();
}

// It goes on ticking at 0, until the result comes.
void Hilo_GameView::countDown(int seconds) {
    clock_->start(seconds);
    // A count may still be running, and two of them would sound twice a second.
    ticks_.stop();
    ticks_ = every(1, [this] {
        if (betsOpen() && clock_->seconds() < 10) SoundManager::playSFX("sounds/hilo/clockhurry.mp3");
    });
}

void Hilo_GameView::fieldTouched(int field) {
    felt_->flash(field);
}

void Hilo_GameView::ownBetsAre(const rules::Bets& bets) {
    felt_->light(bets);
}

void Hilo_GameView::sendBets(const rules::Bets& bets) {
    send(rules::fieldList(bets), rules::amountList(bets));
}

void Hilo_GameView::throwChips(DiceSeat& seat, rules::Bet bet) {
    SoundManager::playSFX("sounds/hilo/chips_on_table_01.mp3");
    // Only the own chip has to show its worth. Those of other players get a random kind from 1 to
    // 5.
    const int kind = isOwn(seat) ? kindOf(bet.amount, chipValues()) : 1 + Random::below(chipKinds);
    const PicturePtr picture = Pictures::get(StringUtil::fill("img/Hilo_new/chip/%d.png", {kind}));
    // Found before the chip is laid, as landing() counts the chips on the field and must not count
    // this one.
    const Vec2 place = landing(bet.field, picture->size * shrunk(1));
    // The chip starts at the seat and belongs to it from now on, which is how the pay-out later
    // knows whose it is.
    Sprite& chip = seat.chips.lay(fields().chips(), bet.field, picture, seat.at);
    chip.setScale(shrunk(1));
    chip.run(together(dragChip(0.7, place), rotateBy(0.3, Random::between(30, 70))));
}

// What a field says stands in its left half. The first ten chips lie in a heap in the right one; it widens
// until the 26th may lie anywhere there.
Vec2 Hilo_GameView::landing(int field, Size chip) const {
    // Counts the chips of all seats on this field, not just those of the one who throws.
    std::ptrdiff_t lying = 0;
    for (const DiceSeat* seat : seats<DiceSeat>())
        lying += std::ranges::count(seat->chips.all(), field, &LaidChips::Chip::field);
    // The division drops the remainder: up to 9 chips give 1/5 of the room, 12 give 2/5, and from
    // 25 on it is the whole.
    const float spread = static_cast<float>(std::clamp<std::ptrdiff_t>(lying / 5, 1, 5)) / 5;
    const auto off = [spread](float room, float taken) {
        // Half the chip is taken off so that it stays inside. In a room of 80, a chip of 30 may
        // move at most 0.45 * 80 - 15 = 21 from the centre, so its edge comes to 36 of 40.
        return spread * Random::between(-1, 1) * (0.45f * room - taken / 2);
    };
    const Rect box = fields().box(field);
    // A quarter of the width right of the middle is the centre of the right half.
    return box.middle() + Vec2{box.width / 4 + off(box.width / 2, chip.width), off(box.height, chip.height)};
}

// --- The result.

void Hilo_GameView::reveal(const json::Value& message, const Results& results) {
    const rules::Dice dice{json::integer(message, "dice1"), json::integer(message, "dice2"),
                           json::integer(message, "dice3")};
    clearShow();
    Stage::current().scene()->removeTagged(ThowItemView::shownTag);  // it would hang in the air
    show_.play(dice);
    // The throw enters the history along with the gold and not at once, or the strip would tell
    // the result ahead of the show.
    whenGoldMoves([this, dice, results] {
        history_->addHistory(dice);
        book(results);
    });
    // These steps run seconds after this method has returned, so they hold their own copies of the
    // dice and results.
    hand().show(framed, [this, dice] { felt_->frame(rules::winningFields(dice)); });
    hand().show(collected, [this, dice] { moveChipToCase(dice); });
    hand().show(paid, [this] { moveChipToWinTable(); });
    hand().show(home, [this] { moveChipToWiner(); });
    hand().show(over, [this, results] { showWinLoseAnim(results); });
    settleHand(over, over);
}

void Hilo_GameView::moveChipToCase(const rules::Dice& dice) {
    bool any = false;
    // release() hands over all chips of a seat, and keep() gives back those that win. Afterwards
    // the seats hold winning chips only, which the next step relies on.
    for (DiceSeat* seat : seats<DiceSeat>())
        for (const auto& chip : seat->chips.release()) {
            any = true;
            if (rules::hiloPays(chip.field, dice) > 0)
                seat->chips.keep(chip);
            else
                chip.sprite->run(sequence(delay(0.1), dragChip(1.2, tray_->position()), removeSelf()));
        }
    if (any) chipsMove();
}

// One for each that has won, whatever the odds.
void Hilo_GameView::moveChipToWinTable() {
    bool any = false;
    // Walks a copy of the chips, because lay() adds to the very list it would be walking. The new
    // chips belong to the same seat and field, so moveChipToWiner() collects stake and winnings
    // together.
    for (DiceSeat* seat : seats<DiceSeat>())
        for (const auto& won : std::vector(seat->chips.all())) {
            any = true;
            Sprite& chip =
                seat->chips.lay(fields().chips(), won.field, won.sprite->picture(), tray_->position());
            chip.setScale(shrunk(1));
            chip.run(sequence(soon(), dragChip(1.2, won.sprite->position() + beside_)));
        }
    if (any) chipsMove();
}

void Hilo_GameView::moveChipToWiner() {
    bool any = false;
    // Releasing the chips leaves the seats with none for the next round, while each sprite removes
    // itself once it has reached its seat.
    for (DiceSeat* seat : seats<DiceSeat>())
        for (const auto& chip : seat->chips.release()) {
            any = true;
            chip.sprite->run(sequence(soon(), dragChip(1.2, seat->at), removeSelf()));
        }
    if (any) chipsMove();
    endBets();
}

void Hilo_GameView::showWinLoseAnim(const Results& results) {
    for (const Result& result : results) {
        const Seat* seat = seatOf(result.name);
        // A player in the results may have no seat here any more.
        if (!seat) continue;
        // The cast holds because newSeatView() makes every seat's view a CirclePlayerView.
        static_cast<CirclePlayerView&>(*seat->view).showPlusMoneyHilo(result.amount, seat->player->gold);
        // Each seat shows its change of gold, but sound and banner are for the own result alone,
        // and a result of 0 gets neither.
        if (!isOwn(*seat) || result.amount == 0) continue;
        const bool won = result.amount > 0;
        SoundManager::playSFX(won ? "sounds/hilo/win.mp3" : "sounds/hilo/brc_lose.mp3");
        won ? WinShow::won(marks()) : WinShow::lost(marks());
        if (won) WinShow::rainOfCoins(marks());
    }
}

void Hilo_GameView::showEffFinish(const rules::Dice& dice) {
    felt_->frame(rules::winningFields(dice));
    // Nothing is paid out here: the chips go at once, without the trip to the tray and back.
    for (DiceSeat* seat : seats<DiceSeat>()) seat->chips.clear();
}

void Hilo_GameView::cleanWhenFinish() {
    endBets();
    panel().choose(0);
    settleHand(0);
    // The count begins 5 seconds later. Starting at 9, it is below 10 from the outset, so it
    // hurries at every tick while bets are open.
    hand().show(5, [this] { countDown(9); });
}
