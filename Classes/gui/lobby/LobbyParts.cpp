/*
 * Supplies the pieces from which hall and lobby are built: backdrop, bar buttons, row layout, the
 * lower bar's plates, badges and the free gold dialog. A bar first calls BottomBar::init, then
 * adds buttons with addBarButton, which leaves them unplaced, and sets them in rows with lineUp or
 * lineUpLeft. The rows work in the bar's own units, so they need not know the window.
 */
#include "gui/lobby/LobbyParts.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/Stage.h"
#include "platform/Social.h"
#include "util/Backgrounds.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

// from.x is the edge reached so far, and way is 1 for rightwards or -1 for leftwards. From 0 with
// a gap of 37, a node 100 wide at scale 0.9 takes 90: its centre lands at 37 + 45 = 82 and the
// edge moves to 127. Scales must be set before this, and nodes need their anchor in the middle of
// their width.
void lineUp(Vec2 from, float way, std::initializer_list<Beside> nodes) {
    for (const auto& [gap, node] : nodes) {
        const float width = node->size().width * node->scaleX();
        from.x += way * (gap + width / 2);
        node->setPosition(from);
        from.x += way * width / 2;
    }
}

}  // namespace

void addBackdrop(Node& screen) {
    const Size window = Stage::current().size();
    const auto pattern = NodeBackground::create();
    pattern->removeTagged(100);  // the band takes the place of its shade
    pattern->setPosition(window.middle());
    screen.add(pattern, -1);
    // Wider windows get a lower band. At 960 by 640 it is 0.76 * 640 = 486.4 high; at 1280 by 720
    // it is 547.2 - 66.7, about 480.5.
    const Size size{window.width, 0.76f * window.height - (window.width / 960 - 1) * 200};
    const auto band = NineSlice::create("img/bg_gradient.png", size);
    band->setPosition(0.5f * window.width, 0.49f * window.height);
    screen.add(band, -1);
}

std::shared_ptr<Button> addBarButton(Node& bar, const char* picture, std::function<void()> onClick,
                                     float scale) {
    auto button = put(bar, ButtonUtil::createButtonWithImage(picture, std::move(onClick)), {});
    // lineUp reads this scale when it measures the button, so it has to be set before the button
    // is placed.
    button->setScale(scale);
    return button;
}

std::function<void()> opens(Feature feature) {
    return [feature] { openFeature(feature); };
}

std::shared_ptr<ProgressTimer> fillBar() {
    auto bar = ProgressTimer::create("img/2_03.png");
    bar->setColor(Color::green);
    bar->setBar({0, 0.5f}, {1, 0});
    // The bed is a child at -1, so it lies behind the green and moves with the bar.
    put(*bar, Sprite::create("img/2_19.png"), bar->size().middle(), -1);
    return bar;
}

void lineUp(Vec2 from, std::initializer_list<Beside> toTheRight) {
    lineUp(from, 1, toTheRight);
}
void lineUpLeft(Vec2 from, std::initializer_list<Beside> toTheLeft) {
    lineUp(from, -1, toTheLeft);
}

void BottomBar::init() {
    const float width = Stage::current().size().width;
    setSize(box);
    setAnchor(0.5f, 0);
    // Scaling the whole node lets children keep to the 1280 wide box. A window 960 wide gives
    // 0.75, and the height of 119 shrinks to 89.25.
    setScale(width / box.width);
    setPosition(width / 2, 0);

    // The outer plates mirror each other about x = 640: 320 and 960, like 198.4 and 1081.6, add up
    // to 1280, and the right one of each pair is flipped.
    constexpr struct {
        const char* picture;
        Size size;
        Vec2 at;
        bool flipped;
    } plates[]{
        {"img/ombrel_bg_foot.png", {640, 119}, {320, 59.5f}, false},
        {"img/ombrel_bg_foot.png", {640, 119}, {960, 59.5f}, true},
        {"img/ombrel_bg_popup_setting.png", {350, 100}, {198.4f, 54.7f}, false},
        {"img/ombrel_bg_popup_setting.png", {500, 100}, {640, 54.7f}, false},
        {"img/ombrel_bg_popup_setting.png", {350, 100}, {1081.6f, 54.7f}, true},
    };
    for (const auto& [picture, size, at, flipped] : plates) {
        const auto plate = NineSlice::create(picture, size);
        plate->setPosition(at);
        plate->setFlippedX(flipped);
        add(plate, -1);
    }
}

std::shared_ptr<Node> badge(const std::string& text, const std::string& font, float textScale) {
    auto spot = Sprite::create("img/ombrel_newmail.png");
    const auto label = Label::create(text, font);
    label->setScale(textScale);
    label->setPosition(spot->size().middle() + Vec2{0, 3});
    spot->add(label);
    // The two moves cancel out, so the badge returns to its place after each round and does not
    // drift.
    spot->run(forever(sequence(moveBy(0.5, {0, 5}), moveBy(0.5, {0, -5}))));
    return spot;
}

// The dialog is tied to the node passed as bar. LobbyView::left relies on this to clear away
// dialogs opened from the lobby or from its lower bar.
void offerFreeGold(Node* bar, bool withVideo) {
    SoundManager::click();
    DialogUtil::showSelectionDialog(withVideo ? CFS("free_gold_with_video") : CFS("free_gold"), bar,
                                    {{CFS("invite_friend"), [] { Social::getInstance().openFBShareView(); }},
                                     {withVideo ? CFS("watch_video") : CFS("label_cancel")}});
}
