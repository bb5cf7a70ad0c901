/*
 * Shows a table where seats bet on the coins under a bowl, with DiceTable as its base. roundBegins
 * shakes the bowl and starts its clock, throwChips sends chips to the fields, and reveal lifts the
 * bowl, lights the winning fields, pays the winners and lets the other chips fade. takeUp sets
 * history, bowl and clock from the state of a table instead. A seat's chips stay in seat.chips
 * from throwChips until reveal, which relies on finding them there.
 */
#include "gui/xocdia/GameView.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Skeleton.h"
#include "gui/dice/Fit.h"
#include "gui/xocdia/Bowl.h"
#include "gui/xocdia/History.h"
#include "platform/Analytics.h"
#include "rules/CoinBowl.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr const char* backdrop = "img/xocdia/ombrel_bg_xocdia_table.jpg";
constexpr int feltZ = -1, bowlZ = 6;
constexpr float chipScale = 0.4f;
constexpr float captionRoom = 84;  // any wider, and a seat covers number and stake

// Clockwise, from the own one.
std::vector<Vec2> places() {
    const auto [w, h] = Stage::current().size();
    const float low = h / 2 - 60, high = h * 3 / 4 - 30, top = h * 3 / 4 + 80;
    // The index is seat.place, which also picks the direction in getStartPos, so both lists must
    // keep the same order of nine.
    return {{w / 2 - 130, 110},    {90, low},          {90, high},
            {w / 4 - 20, top},     {w / 2 - 145, top}, {w / 2 + 135, top},
            {w * 3 / 4 + 10, top}, {w - 90, high},     {w - 90, low}};
}

TableRules tableRules() {
    const Vec2 settings = fitted({1219, 660});
    return {.seating = {.places = places(), .layouts = {}},
            .countsHands = false,
            .wayOut = {.later = "loguot_table_after_finish", .laterInDialog = true, .laterWaits = true},
            .seat = {.hostMark = "img/button/4_06.png", .scale = 0.75f},
            .buttons = {.back = {"img/button/btn1_33.png", fitted({78, 668})},
                        .settings = {"img/button/2_09.png", settings},
                        .chat = {"img/button/2_43.png", settings - Vec2{shrunk(97), 0}},
                        .invite = "img/xocdia/invite1.png"}};
}

BetFields::Field field(const char* picture, Vec2 middle, float scale, const char* odds = "") {
    // Where shrunk changes nothing, a picture of 200 by 100 at scale 0.6 gives a box of 120 by 60,
    // whose corner lies 60 to the left of the middle and 30 below it.
    const Size size = Pictures::get(picture)->size * shrunk(scale);
    const Vec2 corner = fitted(middle) - size.middle();
    return {{corner.x, corner.y, size.width, size.height}, picture, odds, shrunk(scale)};
}

DiceRules diceRules() {
    constexpr const char *font = "fonts/normal_40.fnt", *button = "img/xocdia/ombrel_bg_bt_xocdia.png";
    // The order matters: fields are numbered from 1 in reveal, and glow takes the numbers up to
    // oddArea for the large ones.
    return {.fields = {.fields = {field("img/button/ombrel_cuachan.png", {400, 430}, 0.8f),
                                  field("img/button/ombrel_cuale.png", {880, 430}, 0.8f),
                                  field("img/button/ombrel_cua2.png", {325, 270}, 0.6f, "1:14"),
                                  field("img/button/ombrel_cua4.png", {535, 270}, 0.6f, "1:3.5"),
                                  field("img/button/ombrel_cua3.png", {745, 270}, 0.6f, "1:3.5"),
                                  field("img/button/ombrel_cua1.png", {955, 270}, 0.6f, "1:14")},
                       .total = {font, Color::yellow, 0.95f, 0},
                       .own = {font, Color::green, 0.95f, 10}},
            .panel = {.chips = {.row = {{817.4f, 126}, 100.8f, 0.9f},
                                .picture = "img/xocdia/ombrel_xu%d.png",
                                .ring = "img/xocdia/ombrel_bg_xu_xocdia.png"},
                      .captions = {.allInKey = "tat_tay",
                                   .formatKey = "money_format",
                                   .below = 37,
                                   .amount = {0.6f, 0.67f},
                                   .allIn = {0.55f, 0.57f}},
                      .commands = {.row = {{1175, 38}, -185, 1}, .picture = button, .caption = 0.67f},
                      .bank = {.row = {{635, 599}, 0, 0.75f}, .picture = button, .caption = 0.8f}},
            .openStates = 2,
            .takeBack = 0.1};
}

}  // namespace

void XocDiaGameView::init() {
    Pictures::preload(backdrop);  // while the rest is built
    // Has to come before dressButtons, which changes the buttons that the base provides.
    DiceTable::init(tableRules(), diceRules());
    const auto felt = put(*this, Sprite::create(backdrop), size().middle(), feltZ);
    // The larger ratio leaves no gap: a picture of 1280 by 720 in a window of 1600 by 720 is
    // scaled by 1.25 and sticks out above and below.
    felt->setScale(std::max(size().width / felt->size().width, size().height / felt->size().height));
    bowl_ = put(*this, XocDia::create(), fitted({640, 455}), bowlZ);
    history_ = put(*this, TableResult::create(), {10, 10});
    dressButtons();
}

// The back button lies on the left half of a plate that also names the table.
void XocDiaGameView::dressButtons() {
    const auto plate = put(*this, Sprite::create("img/xocdia/tenban.png"), {});
    plate->setScale(shrunk(1));
    plate->setAnchor(0, 0.5f);
    Button& back = *buttons().back;
    plate->setPosition(shrunk(16), back.position().y);
    back.setPosition(shrunk(78), back.position().y);
    back.setScale(shrunk(1));
    put(back, Sprite::create("img/button/back_03.png"), {60, 54})->setScale(0.8f);
    addLabel(back, CFS("back"), {60, 21}, {.width = 104});
    tableLabel = addLabel(*plate, "", {171, 61});
    stakeLabel = addLabel(*plate, "", {171, 26}, {.color = Color::yellow});

    for (const auto& button : {buttons().chat, buttons().settings}) button->setScale(shrunk(0.9f));
    for (const auto& invite : buttons().invites) invite->setScale(shrunk(0.8f));
}

void XocDiaGameView::changeBetLabel() {
    tableLabel->setText(StringUtil::fill(CFS("table_id"), {tableId}));
    // Fitting follows setText, because it depends on the width of the new text.
    scaleToFit(*tableLabel, 0.67f, captionRoom);
    stakeLabel->setText(
        StringUtil::fill(CFS("bet_money"), {StringUtil::formatMoneyNumber(static_cast<double>(stake))}));
    scaleToFit(*stakeLabel, 0.6f, captionRoom);
}

// A point 200 outside the seat, by its place: below the own one, left of the two at the left edge,
// above the four at the top, right of the two at the right edge.
Vec2 XocDiaGameView::getStartPos(const Seat& seat) {
    constexpr Vec2 down{0, -200}, left{-200, 0}, up{0, 200}, right{200, 0};
    constexpr Vec2 ways[]{down, left, left, up, up, up, up, right, left};
    return seat.at + ways[seat.place];
}

// He is idle until he bets or asks to leave; a leave that the last round still owes him counts as asking.
bool XocDiaGameView::play(const std::string& event, const json::Value& message) {
    if (event == "startgame") idleFlag = true;
    return DiceTable::play(event, message);
}

void XocDiaGameView::roundBegins() {
    Analytics::getInstance().sendFBEvents("PlayStart");
    bowl_->xocdia();
}

void XocDiaGameView::takeUp(const json::Value& table) {
    history_->setImgResult(json::text(table, "H"));
    bowl_->cover();
    // T = 10 starts the clock at 8 and runs it for 9 seconds, so it ends one second before T; with
    // T at 2 or less no clock appears. cover has to come first, since it clears the clock.
    if (betsOpen()) bowl_->countDown(std::max(0, json::integer(table, "T")) - 2);
}

// Sends one message for each bet, in rising order of field: 500 on field 3 and 200 on field 1 go
// out as "1", "200" and then "3", "500". The caller's list is const, so a copy is sorted.
void XocDiaGameView::sendBets(const rules::Bets& bets) {
    rules::Bets byField = bets;
    std::ranges::sort(byField, {}, &rules::Bet::field);
    for (const auto [field, amount] : byField) send(std::to_string(field), std::to_string(amount));
}

void XocDiaGameView::throwChips(DiceSeat& seat, rules::Bet bet) {
    SoundManager::playSFX("sounds/nemxu.mp3");
    // 35 less 0 to 69 gives -34 to 35, so that chips on one field spread around its middle.
    const auto scatter = [] { return shrunk(1) * static_cast<float>(35 - Random::below(70)); };
    for (const int kind : rules::chipsShown(bet.amount, chipValues())) {
        const PicturePtr picture = Pictures::get(StringUtil::fill("img/xocdia/%d.png", {kind + 1}));
        // The chip is entered under its seat and field before it flies, so payOut and reveal find
        // it in seat.chips even while it is on its way.
        Sprite& chip = seat.chips.lay(fields().chips(), bet.field, picture, seat.at);
        chip.setScale(shrunk(chipScale));
        const Vec2 place = fields().box(bet.field).middle() + Vec2{scatter(), scatter()};
        chip.run(moveTo(0.1 + 0.05 * Random::below(4), place));
    }
}

// --- The result.

void XocDiaGameView::reveal(const json::Value& message, const Results& results) {
    Analytics::getInstance().sendFBEvents("PlayFinish");
    const int result = json::integer(message, "result");
    history_->addResult(result);
    bowl_->mobat(rules::redCoins(result));
    for (int field = 1; fields().has(field); ++field)
        if (rules::winsXocDia(field, result)) glow(field);

    // Winners come before the loop that fades chips: payOut releases theirs, so that loop gets
    // what is left on the table. A row whose name has no seat here is skipped.
    for (const Result& row : results)
        if (DiceSeat* seat = seatOf<DiceSeat>(row.name)) showWin(*seat, row.amount);
    for (DiceSeat* seat : seats<DiceSeat>())
        for (const auto& lost : seat->chips.release())
            lost.sprite->run(sequence(delay(1), fadeOut(0.5), removeSelf()));
    book(results);
    showPurses();
    endBets();
    settleHand(4);
}

void XocDiaGameView::glow(int field) {
    const bool large = field <= rules::oddArea;
    const Vec2 foot = fields().box(field).middle() - Vec2{0, shrunk(large ? 160 : 115)};
    const auto light =
        put(marks(), Skeleton::create("spine/xocdia/skeleton.json", "spine/xocdia/skeleton.atlas"), foot);
    light->setScale(shrunk(large ? 1 : 0.6f));
    light->play("animation");
    light->run(sequence(delay(2.8), removeSelf()));
}

void XocDiaGameView::showWin(DiceSeat& seat, std::int64_t amount) {
    goldEffec(*seat.view, amount);
    if (isOwn(seat)) SoundManager::playSFX(amount >= 0 ? "sounds/nhat.mp3" : "sounds/bet.mp3");
    // After a loss the chips stay for reveal to fade. An amount of zero ends here too, although
    // the own seat has then heard the same sound as for a gain.
    if (amount <= 0) return;
    payOut(seat);
    const auto sparkle = put(marks(), Sprite::create("img/xocdia/anim/1.png"), seat.at);
    // Runs beside the sequence below; it has no end of its own, so removeSelf after 3 seconds is
    // what stops it.
    sparkle->run(forever(animate("xocdia_win")));
    sparkle->run(sequence(delay(3), removeSelf()));
}

// All his chips come home, and then as many again from the same places.
void XocDiaGameView::payOut(DiceSeat& seat) {
    // Loops over a copy, because lay adds to the same collection and could invalidate a loop over
    // it.
    for (const auto& staked : std::vector(seat.chips.all()))
        seat.chips.lay(fields().chips(), staked.field, staked.sprite->picture(), staked.sprite->position())
            .setScale(shrunk(chipScale));
    // Three staked chips have become six: they leave after 1.0, 1.1 and so on up to 1.5 seconds,
    // and the last is gone at 2.1. Their number follows from the chips staked, not from the amount
    // won.
    for (double wait = 1; const auto& won : seat.chips.release()) {
        won.sprite->run(
            sequence(delay(wait), moveTo(0.3, seat.at - Vec2{0, 60}), fadeOut(0.3), removeSelf()));
        wait += 0.1;
    }
}
