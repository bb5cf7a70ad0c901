/*
 * Builds the bonus screen: a wheel in the middle, the friends' ladder on its left and the days'
 * ladder on its right. The wheel is placed first, because its drawn width decides where headings
 * and ladders go. BonusWheel runs the spin and calls back for the angle of a prize and for the
 * sum, which then appears on a board over everything else.
 */
#include "gui/bonus/DailyBonus.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/widgets/CheckBox.h"
#include "gui/bonus/BonusSum.h"
#include "gui/bonus/BonusTiers.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Motion.h"
#include "util/Screens.h"

namespace {

constexpr float backdropWidth = 1280;
constexpr float roomyWidth = 1075;  // in a narrower window wheel and tiles shrink
constexpr char sumFont[] = "fonts/arial.ttf";

// The angles belong to the sectors drawn on the picture of the face, so picture and table must
// change together.
constexpr std::pair<int, float> prizeAngles[]{{100, 56},   {500, 79},   {1000, 326},
                                              {2000, 236}, {5000, 124}, {10000, 146}};

// All of it fades in together.
template <class Part>
std::shared_ptr<Part> put(Node& parent, std::shared_ptr<Part> part, Vec2 place, float scale = 1) {
    part->setPosition(place);
    part->setScale(scale);
    // A parent has to pass its opacity on, or its children would show at full strength while it
    // fades.
    parent.setPassesOpacity(true);
    parent.add(part);
    return part;
}

struct Word {
    std::string text;
    float scale;
};

void addTile(Node& wheel, Vec2 place, float scale, bool lit, const Word& upper, const Word& lower,
             const std::string& gold) {
    const auto tile = put(wheel, Sprite::create(lit ? "img/dailybonus/btn2.png" : "img/dailybonus/btn_1.png"),
                          place, scale);
    const auto [width, height] = tile->size();
    const auto write = [&](const Word& word, float x, float y) {
        // Places are parts of the tile's own size, so the texts follow when the tile is scaled.
        put(*tile, smallLabel(word.text), {x * width, y * height + 4 * scale}, word.scale);
    };
    write(upper, 0.2f, 0.7f);
    write(lower, 0.2f, 0.32f);
    write({gold + " Gold", 0.6f}, 0.65f, 0.5f);
}

}  // namespace

void DailyBonus::init(const DailyBonusInfo& bonus) {
    BonusWheel::init();
    const auto backdrop = put(*this, Sprite::create("img/dailybonus/bg.png"), size().middle());
    // Stretched in width only, and never shrunk: a window 1600 wide gives 1.25, a narrower one
    // than 1280 gives 1.
    backdrop->setScale(std::max(1.f, size().width / backdropWidth), 1);
    // A window 860 wide gives 0.8; from 1075 on it stays 1.
    const float scale = std::min(1.f, size().width / roomyWidth);
    const float wheelWidth = addWheel(scale);
    addHeadings(wheelWidth);
    addLadders(bonus, wheelWidth, scale);
    // Set after all parts are added, this hides them together, and the fade brings them in as one.
    setOpacity(0);
    run(fadeIn(0.5));
}

float DailyBonus::addWheel(float scale) {
    const Vec2 hub{size().width / 2, 0.44f * size().height};
    const auto ring = put(*this, Sprite::create("img/dailybonus/vong_vip.png"), hub, scale);
    // Turned back by the angle of the player's rank, so that its sector comes to the top: a level
    // with 120 degrees gives -120.
    ring->setRotation(-BonusTiers::vipAngle(GameManager::getInstance().user.vipLevel));
    // Only this layer turns. The ring under it and the picture over it stand still, and the button
    // comes last to lie on top.
    face_ = put(*this, Sprite::create("img/dailybonus/vong2.png"), hub, scale);
    put(*this, Sprite::create("img/dailybonus/vong1.png"), hub, scale);
    const auto button =
        put(*this, UIButtonUtil::create("img/dailybonus/btn_quay.png"), hub - Vec2{0, 2}, scale);
    // The plain pointer avoids a button that owns itself through its own handler. It is disabled
    // before the request goes out, so a second click sends nothing.
    button->onClick([this, self = button.get()] {
        self->setEnabled(false);
        spin();
    });
    return ring->size().width * scale;
}

void DailyBonus::addHeadings(float wheelWidth) {
    const float width = size().width;
    const auto title =
        put(*this, Label::create(CFS("lucky_spin"), "fonts/normal_50.fnt"), {width / 2, 690}, 0.8f);
    title->setColor(Color::yellow);
    put(*this, smallLabel(CFS("lucky_spin_lb1")), {width / 2, 650}, 0.7f);

    // Each stands over its ladder, as far as the window lets it.
    const auto write = [&](const char* key, float side, float y, float scale) {
        const auto label = put(*this, smallLabel(CFS(key)), {}, scale);
        // The first value is the middle of the space beside the wheel: 470 from the centre for a
        // window of 1280 and a wheel of 600. A label 400 wide is held at 430, which leaves 10 to
        // the edge.
        const float out = std::min((width + wheelWidth) / 4, width / 2 - label->boundingBox().width / 2 - 10);
        label->setPosition(width / 2 + side * out, y);
        label->setAlign(Align::Center);
        return label;
    };
    write("lucky_spin_lb2", -1, 580, 0.75f)->setColor(Color::yellow);
    write("lucky_spin_lb3", -1, 510, 0.6f);
    write("lucky_spin_lb4", 1, 580, 0.75f)->setColor(Color::yellow);
    write("lucky_spin_lb5", 1, 510, 0.6f);
}

void DailyBonus::addLadders(const DailyBonusInfo& bonus, float wheelWidth, float scale) {
    const float out = (size().width + wheelWidth) / 4;
    const float step = Pictures::get("img/dailybonus/btn_1.png")->size.height + 15;
    for (int tier = 0; tier < BonusTiers::count; ++tier) {
        const Vec2 row = size().middle() + Vec2{0, 50 - static_cast<float>(tier) * step};
        // An empty tier equals no number, so no tile lights up if no step is reached.
        addTile(*this, row - Vec2{out, 0}, scale, tier == BonusTiers::ofFriends(bonus),
                {BonusTiers::entry(bonus.friendCounts, tier), 0.68f}, {CFS("friend"), 0.6f},
                BonusTiers::entry(bonus.friendGold, tier));
        // The last row reads "5+", as ofDays puts every longer run on that step.
        const std::string days = std::to_string(tier + 1) + (tier + 1 == BonusTiers::count ? "+" : "");
        addTile(*this, row + Vec2{out, 0}, scale, tier == BonusTiers::ofDays(bonus), {CFS("ngay_2"), 0.6f},
                {days, 0.68f}, BonusTiers::entry(bonus.dayGold, tier));
    }
}

float DailyBonus::angleOf(std::int64_t prize) const {
    for (const auto& [gold, angle] : prizeAngles)
        if (gold == prize) return angle;
    // A prize that isn't in the table stops the wheel at the top of the face.
    return 0;
}

void DailyBonus::showSum(const Result& result) {
    const auto shade = ColorLayer::create({0, 0, 0, 0});
    add(shade);
    const auto board = Sprite::create("img/dailybonus/board.png");
    // The scale makes the board 0.9 of the window's width, whatever the size of its picture.
    put(*this, board, size().middle(), 0.9f * size().width / board->size().width);
    BonusSum::write(*board, result,
                    {.headings = {CFS("lucky_sum_wheel"), CFS("lucky_sum_friends"), CFS("lucky_sum_days"),
                                  CFS("lucky_sum_vip"), CFS("lucky_sum_total")},
                     .font = sumFont,
                     .size = 29,
                     .level = 0.6f,
                     .plusDrop = 3,
                     .amountDrop = 4});
    // Choices are added before the board is hidden, and put() makes the board pass its opacity on,
    // so sum and button fade in with it.
    addChoices(*board);

    // A second for looking at the wheel; what can't be seen yet can't be pressed.
    board->setVisible(false);
    board->setOpacity(0);
    board->run(sequence(delay(1), showSelf(), fadeIn(0.2)));
    // The shade waits the same second and darkens in step with the board.
    shade->run(sequence(delay(1), fadeTo(0.2, 100)));
}

void DailyBonus::addChoices(Node& board) {
    const auto [width, height] = board.size();
    const auto button =
        ButtonUtil::createButtonWithImage("img/dailybonus/button1.png", [this] { collect(); });
    beckon(*put(board, button, {0.86f * width, 0.2f * height}), 1, 0.1f);
    // The box starts unticked, so nothing is shared unless the player ticks it before collecting.
    BonusSum::addShareBox(board, shareBox(false), 0.9f, CFS("lucky_sum_share"), sumFont, 10);
}
