/*
 * Works out where seats, cards and buttons stand and hands the results over as plain values,
 * keeping no state. Places are given for a window 1280 wide or as parts of the window, and are
 * fitted through across, inWindow and shrinking. seating and the table of spots belong together:
 * seat.place indexes both, so they need the same number of entries in the same order.
 */
#include "gui/pokerquelm/Layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

using Moment = ThreeCardTable::Moment;

// How a fan lies for somebody who sits at that side.
struct Side {
    // along is the way from one card to the next, inward the way to the middle of the table.
    Vec2 along, inward;
    float rotation, fans;  // of the middle card; which way the next one is turned
};
// At the right and at the left the cards both run downwards, so the right side has to turn the
// other way: its cards stand at 285, 270 and 255 degrees, those at the left at 75, 90 and 105.
constexpr Side below{{1, 0}, {0, 1}, 0, 1}, right{{0, -1}, {-1, 0}, 270, -1}, above{{-1, 0}, {0, -1}, 180, 1},
    left{{0, -1}, {1, 0}, 90, 1};

// By place, in a window 1280 wide.
constexpr struct Spot {
    Vec2 cards;
    Side side;
} spots[]{{{754.8f, 194}, below},    {{898.3f, 285.6f}, below}, {{1018.1f, 317.6f}, right},
          {{947.6f, 470.2f}, right}, {{776.8f, 502}, above},    {{473.4f, 502}, above},
          {{310, 470.2f}, left},     {{307.5f, 317.6f}, left},  {{449.9f, 285.6f}, below}};

// By moment.
constexpr struct Fan {
    // The number behind Moment picks the entry, so a change to the order of that enum must be made
    // here too.
    float scale, step;
} ownFans[]{{1.067f, 45.1f}, {0.787f, 45.1f}, {0.787f, 45.1f}},
    otherFans[]{{0.64f, 22.1f}, {0.352f, 22.1f}, {0.49f, 36}};
constexpr Vec2 opens{0, 49};  // from the seat: clear of his name, and within the window at the upper places
constexpr float backHeight = 110, faceHeight = 200;

constexpr struct Share {
    int percent;
    const char* caption;
    float scale;
} shares[]{
    {50, "50%\nPot", .5f}, {75, "75%\nPot", .5f}, {100, "1Pot", .6f}, {200, "2Pot", .6f}, {400, "4Pot", .6f}};

void writeAmount(Label& label, std::int64_t amount) {
    label.setText(StringUtil::formatNumber(amount));
    // Each character after the fifth takes off another 5 percent: a text of eight gets 0.8 *
    // 0.95^3 = 0.69.
    const float beyondFive = std::max(0.f, static_cast<float>(label.text().size()) - 5);
    label.setScale(0.8f * std::pow(0.95f, beyondFive));
}

RaiseLook raising(const ButtonFace& confirm, const std::function<std::int64_t()>& pot) {
    const Vec2 middle = inWindow(1, .5f) - Vec2{150, 0}, bar{middle.x + 90, inWindow(0, .53f).y};
    const Vec2 amount = middle + inWindow(0, .44f);
    const auto step = [&](const char* sign, float up) {
        return ButtonFace{"img/quelmgame/+.png", bar + Vec2{0, up}, 1.2f, sign, "img/quelmgame/++.png", {},
                          {.scale = .8f}};
    };
    RaiseLook look{.backdrop = {"img/quelmgame/slider.png", middle, {1, 1}, 180},
                   .plate = {"img/quelmgame/bg_value.png", amount},
                   .bar = {"img/quelmgame/slider_bar_tt1.png", bar, {1.2f, 1.2f}},
                   .filledBar = "img/quelmgame/slider_bar_tt2.png",
                   .thumb = "img/quelmgame/slider_ball.png",
                   .amountAt = amount,
                   .amountIn = {},
                   .write = writeAmount,
                   .plus = step("+", 216),
                   .minus = step("-", -216),
                   .confirm = confirm,
                   .quick = {},
                   .allInMark = "img/quelmgame/all_in.png",
                   .lowest = 5,
                   .highest = 95};
    // They climb from the minus button, each a little further left.
    Vec2 at{middle.x - 38.5f, look.minus.at.y + 15.25f};
    // The fifth button ends up 15.25 + 4 * 88.55 = 369.45 above the minus button, still below the
    // plus button at 432.
    for (const Share& share : shares) {
        const ButtonFace face{
            "img/quelmgame/btn31.png", at, 1.15f, share.caption, "img/quelmgame/btn32.png", {},
            {.scale = share.scale}};
        look.quick.push_back(
            {face, [pot, share](rules::Raise& raise) { raise.share(pot(), share.percent); }, true});
        at = at + Vec2{-11, 88.55f};
    }
    return look;
}

}  // namespace

Seating PokerquelmLayout::seating() {
    // This undoes the window's scaling for the small shifts below: where across(1) is 0.75, a
    // shift of 30 becomes 40.
    const float narrow = 1 / across(1);
    Seating oval = Seating::oval();
    oval.places = {inWindow(.45f, .2f),
                   inWindow(.76f, .23f),
                   inWindow(.9f, .33f) + Vec2{30 * narrow, 0},
                   inWindow(.88f, .71f) - Vec2{0, 25 * narrow},
                   inWindow(.7f, .85f),
                   inWindow(.3f, .85f),
                   inWindow(.12f, .71f) - Vec2{0, 25 * narrow},
                   inWindow(.12f, .33f) - Vec2{10 * narrow, 0},
                   inWindow(.27f, .23f)};
    return oval;
}

TableButtons::Look PokerquelmLayout::buttons() {
    const Vec2 back = inWindow(.06f, .93f);
    return {.back = {"img/setting/btnback1.png", back},
            .settings = {"img/setting/btnsetting1.png", back + Vec2{across(84), 0}},
            .chat = {"img/setting/btnchat1.png", inWindow(.06f, .07f)},
            .backPlate = false,
            .chatPlate = false,
            .clicks = true,
            .greyWithBack = true};
}

// The choices take the places of the moves.
PanelLook PokerquelmLayout::panel(const std::function<std::int64_t()>& pot) {
    using rules::Choice;
    constexpr const char* font = "fonts/tahoma.ttf";
    const float scale = PanelLook::usualScale(), width = 140 * scale;
    // The buttons are counted from the right edge, with gaps of 0.05 of their width. At scale 1
    // and with across(1280) at 1280 their middles are at 1207.2, 1060.2 and 913.2.
    const auto inRow = [&](float fromRight) {
        return Vec2{across(1280) - width * (0.52f + 1.05f * fromRight), 32};
    };
    const auto move = [&](const std::string& caption, float fromRight) {
        return ButtonFace{"img/quelmgame/btn2.png", inRow(fromRight), scale, caption, "", {},
                          {font, 22 * scale, 1}};
    };
    const auto option = [&](Choice choice, float fromRight) {
        return PanelLook::Option{
            choice, {"img/quelmgame/btn11.png", inRow(fromRight), scale}, "img/quelmgame/btn12.png"};
    };
    // The button that confirms a raise takes the same place as the one that opens it.
    return {.fold = move(CFS("xito_up"), 2),
            .call = move(CFS("xito_xem") + "/" + CFS("xito_theo"), 1),
            .raise = move(CFS("xito_to"), 0),
            .options = {option(Choice::Fold, 2), option(Choice::CheckOrFold, 1), option(Choice::Call, 0)},
            .captionAt = {24, 0},
            .captionFont = font,
            .captionRoom = 84,
            .raising = raising(move(CFS("ok"), 0), pot),
            .promptAt = inWindow(.5f, .5f)};
}

// Only x follows the window's width; y is used as it stands.
Vec2 PokerquelmLayout::cardsOf(const Seat& seat) {
    const Vec2 at = spots[seat.place].cards;
    return {across(at.x), at.y};
}

// Cards count from 0 to 2, with card 1 in the middle. Shown cards leave the player's side of the
// table: they lie upright over his seat, wherever he sits.
CardPlace PokerquelmLayout::cardPlace(const Seat& seat, bool own, int card, Moment moment) {
    const Spot& spot = spots[seat.place];
    const Fan& fan = (own ? ownFans : otherFans)[static_cast<int>(moment)];
    const bool opened = moment == Moment::Shown;
    const Side& side = opened ? below : spot.side;
    const auto fromMiddle = static_cast<float>(card - 1);

    Vec2 way = side.along * (fan.step * fromMiddle);
    // The middle card has no way to go along the fan, so nothing is lost here. It is pushed inward
    // by a tenth of its height, which makes the fan an arch: at scale 0.787 and face height, 0.1 *
    // 0.787 * 200 = 15.7.
    if (card == 1)
        way = side.inward * (0.1f * fan.scale * (moment == Moment::Back ? backHeight : faceHeight));
    return {(opened ? seat.at + opens : cardsOf(seat)) + way * shrinking(), fan.scale * shrinking(),
            side.rotation + 15 * side.fans * fromMiddle};
}
