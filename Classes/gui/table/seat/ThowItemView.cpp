/*
 * Lays buttons in an arc around a seat and sends the chosen one's message over the socket. open
 * lets one menu exist at a time; init places it over the seat, turned away from a near edge of the
 * window, and keeps nothing of the seat but its name. A click sends a message with that name, and
 * then, as after a touch elsewhere or the back key, removeView folds the menu up.
 */
#include "gui/table/seat/ThowItemView.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/Button.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/Layout.h"

namespace {

constexpr int shownZ = 99;

// In degrees: so that the items stay in the window.
float turnAway(const Node& seat, const MenuLook& look) {
    // The whole scaled size counts from the seat's middle, which leaves half a seat for the items.
    // With side 0.05 in a window 1280 wide, a seat 120 wide at x 1110 reaches 1230, past 1216, and
    // the menu turns by -90.
    const Size window = Stage::current().size(), reach = seat.size() * seat.scale();
    const Vec2 at = seat.position();
    const bool atTop = at.y + reach.height > (1 - look.top) * window.height;
    // In a corner two edges are near: topFirst lets the top win, otherwise the side does.
    if (atTop && look.topFirst) return 180;
    if (at.x + reach.width > (1 - look.side) * window.width) return -90;
    if (at.x - reach.width < look.side * window.width) return 90;
    return atTop ? 180 : 0;
}

}  // namespace

void ThowItemView::open(const Node& seat, const MenuLook& look) {
    if (!screen<Node>(shownTag))
        GameViewManager::getInstance().showAbove(make<ThowItemView>(seat, look), shownZ, shownTag);
}

void ThowItemView::init(const Node& seat, const MenuLook& look) {
    target_ = seat.name();
    setSize(Pictures::get(look.seat)->size);
    setAnchor(0.5f, 0.5f);
    setPosition(seat.position());
    setScale(seat.scale() * 0.75f);
    setRotation(turnAway(seat, look));
    onTouch({.began = [](const Touch&) { return true; }, .ended = [this](const Touch&) { removeView(); }});
    onBack({.released = [this] { removeView(); }});

    // An arc from the seat's right over its top to its left.
    const auto [width, height] = size();
    const Size item = Pictures::get("anim/ani_tomato.png")->size;
    const float low = 0.2f * height, shoulder = look.shoulders * height, high = height + 0.6f * item.height;
    const struct {
        const char *picture, *code;
        Vec2 place;
    } items[]{{"anim/ani_tomato.png", "*f5", {width + 0.7f * item.width, low}},
              {"anim/ani_hand.png", "*f0", {-0.7f * item.width, low}},
              {"anim/ani_flower.png", "*f3", {width - look.inset * item.width, high}},
              {"anim/ani_water.png", "*f4", {width + 0.6f * item.width, shoulder}},
              {"anim/ani_bom.png", "*f2", {look.inset * item.width, high}},
              {"anim/ani_egg.png", "*f1", {-0.6f * item.width, shoulder}}};
    // The code is captured by value, because items ends with init while the buttons live on.
    for (const auto& each : items)
        addButton(each.picture, each.place)->onClick([this, code = each.code] { sendData(code); });
    if (GameManager::getInstance().isHost() && GameViewManager::getInstance().tableState != TableScreen::Hand)
        addButton("anim/ani_kick.png", {width / 2, item.height / 2})->onClick([this] { onKickClick(); });

    for (const auto& button : buttons_) {
        // Undoes the menu's turn, so that the pictures stand upright.
        button->setRotation(-rotation());
        // The menu has 0.75 of the seat's scale: for a seat at 0.82 that is 0.615, and 1 / 0.82 on
        // the button brings the item back to 0.75, the same around large and small seats.
        if (!look.itemsScale) button->setScale(1 / seat.scale());
    }
}

std::shared_ptr<Button> ThowItemView::addButton(const std::string& picture, Vec2 place) {
    // Starts in the middle and moves out to its place; removeView runs the way back.
    const auto button = put(*this, Button::create(picture), size().middle());
    button->setGreyWhenDisabled(false);
    button->run(moveTo(0.2, place));
    return buttons_.emplace_back(button);
}

void ThowItemView::sendData(const std::string& code) {
    SocketZq::getInstance().sendDataGame({{"evt", "chattable"},
                                          {"Name", GameManager::getInstance().user.name},
                                          {"NName", target_},
                                          {"Data", ""},
                                          {"T", code}});
    removeView();
}

void ThowItemView::onKickClick() {
    SocketZq::getInstance().sendDataGame({{"evt", "ktable"}, {"Name", target_}});
    removeView();
}

void ThowItemView::removeView() {
    for (const auto& button : buttons_) {
        // While the buttons fold up for 0.1 seconds, a second click must not send another message.
        button->setEnabled(false);
        button->run(moveTo(0.1, size().middle()));
    }
    run(sequence(delay(0.1), removeSelf()));
}
