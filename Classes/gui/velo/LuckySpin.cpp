/*
 * Draws the daily bonus wheel between two ladders of lamps, one for friends and one for days, and
 * afterwards the sum won. init builds everything on a common sheet and then fades it in as a
 * whole. The button starts the base class's spin(); angleOf tells where a prize lies on the wheel,
 * and showSum lays out the result with a button that collects it. Sizes are mostly fractions of
 * the pictures, so replacing a picture moves what is placed by it.
 */
#include "gui/velo/LuckySpin.h"

#include <algorithm>
#include <optional>

#include "config/ConfigManager.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/widgets/CheckBox.h"
#include "gui/bonus/BonusSum.h"
#include "gui/bonus/BonusTiers.h"
#include "gui/velo/VeloParts.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Screens.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

using VeloParts::sheetSize;
using VeloParts::write;

constexpr int prizes[]{100, 500, 1000, 2000, 5000, 10000};  // clockwise from the top
constexpr float sector = 30;
constexpr float wheelScale = 0.9f;

Size sizeOf(const char* picture) {
    return Pictures::get(picture)->size;
}

// Opacity reaches a child only if its parent passes it on, so the whole tree is marked. Nodes
// added later are not covered, which is why init calls this after everything is in place.
void fadeTogether(Node& node) {
    node.setPassesOpacity(true);
    for (const auto& child : node.children()) fadeTogether(*child);
}

// A line, and a smaller one below it.
std::shared_ptr<Node> addHeading(Node& sheet, const std::string& upper, const std::string& lower, Color color,
                                 Vec2 place) {
    auto heading = write(sheet, upper, 25, place, color);
    const auto [width, height] = heading->size();
    // The lower line is a child of the upper one and moves with it, so a caller can place the
    // heading after it has been made.
    write(*heading, lower, 15, {width / 2, -0.3f * height});
    return heading;
}

// --- The lamps.

// From the top down, all outwards: a lamp in widths of its arc, its two texts in its own widths.
constexpr struct Rung {
    float out, step[2], amount;  // step: left, right
} rungs[BonusTiers::count]{
    {0.6f, {0.2f, 0.2f}, 0.1f}, {0.9f, {0.1f, 0.1f}, 0.05f}, {1.05f, {0.05f, 0.05f}, 0},
    {1.08f, {0.05f, 0}, 0},     {0.85f, {0.05f, 0}, 0},
};

// Lives only for one call of addLadder. It refers to the gold list without copying it, and the
// step function may do the same with the bonus.
struct Ladder {
    bool right;
    std::string heading, explanation;
    Color color;
    std::optional<int> reached;
    std::function<std::string(int tier)> step;
    const std::vector<int>& gold;
};

auto friendsFor(const DailyBonusInfo& bonus) {
    // Holds the bonus by reference, which is enough because addLadder calls it at once and doesn't
    // keep it.
    return [&bonus](int tier) { return "เพื่อน " + BonusTiers::entry(bonus.friendCounts, tier) + " คน"; };
}

std::string daysFor(int tier) {
    // Tiers count from 0, days from 1. Only the first and the last tier get a word after the
    // number; those between show the number alone.
    const int days = tier + 1;
    return std::to_string(days) + ' ' +
           (days == 1                   ? CFS("lucky_day")
            : days == BonusTiers::count ? CFS("lucky_days")
                                        : "");
}

std::shared_ptr<Sprite> lampOf(int tier, std::optional<int> reached) {
    // The values are part of the file names. For tier 2 the picture is l_31 if the player has
    // reached less or nothing, l_32 if he is beyond it, and l_33 if he stands on it.
    enum { Unlit = 1, Passed, Current };
    const int state = !reached || tier > *reached ? Unlit : tier < *reached ? Passed : Current;
    return Sprite::create(StringUtil::fill("img/wheel/l_%d%d.png", {tier + 1, state}));
}

void addLadder(Node& sheet, const Ladder& ladder) {
    constexpr float gap = 7;
    // The sign mirrors the ladder: all horizontal distances are multiplied by it, so both sides
    // share one table of rungs.
    const float outwards = ladder.right ? 1 : -1;
    const Size arc = sizeOf("img/wheel/dot_circle.png");
    // One lamp stands for the size of all of them in the spacing.
    const auto [width, height] = sizeOf("img/wheel/l_11.png");
    const Vec2 arcMiddle =
        sheetSize.middle() + Vec2{outwards * 0.47f * sizeOf("img/wheel/circle1.png").width, 0};
    float y = arcMiddle.y + arc.height / 2 - 0.45f * height;
    for (int row = 0; row < BonusTiers::count; ++row, y -= height + gap) {
        // Rows run from the top down and tiers from the bottom up, so row 0 shows the highest
        // tier. The heading goes above that one.
        const int tier = BonusTiers::count - 1 - row;
        const Rung& rung = rungs[row];
        float x = arcMiddle.x + outwards * rung.out * arc.width;
        put(sheet, lampOf(tier, ladder.reached), {x, y})->setFlippedX(ladder.right);
        if (row == 0) addHeading(sheet, ladder.heading, ladder.explanation, ladder.color, {x, y + height});

        // From here x moves on from the lamp, first to the step and then to the amount, each by a
        // part of the lamp's width. The bool picks the left or right entry.
        x += outwards * rung.step[ladder.right] * width;
        write(sheet, ladder.step(tier), 18, {x, y + 0.36f * height});
        x += outwards * rung.amount * width;
        const auto amount = write(sheet, BonusTiers::entry(ladder.gold, tier),
                                  static_cast<float>(28 - 2 * row), {x, y + 0.1f * height});
        write(sheet, CFS("chip"), 18, amount->position() - Vec2{0, amount->size().height});
    }
}

// --- What calls for the spin.

std::shared_ptr<Node> addArrow(Node& wheel, Size target) {
    auto arrow = Sprite::create("img/wheel/arrow.png");
    const Vec2 half = arrow->size().middle();
    put(wheel, arrow, {-target.width / 2 - half.x, 0.3f * target.height + half.y});
    // The two moves cancel out, so the arrow doesn't drift however long it runs.
    arrow->run(forever(sequence(moveBy(0.5, {30, -30}), moveBy(0.3, {-30, 30}))));
    const Animation glint{{Pictures::get("img/wheel/arrow1.png"), Pictures::get("img/wheel/arrow2.png")},
                          0.5};
    put(*arrow, Sprite::create(glint.frames.front()), half)->run(forever(animate(glint)));
    return arrow;
}

void addGlow(Node& button) {
    put(button, Sprite::create("img/wheel/spin_anim1.png"), button.size().middle());
    const auto rays = put(button, Sprite::create("img/wheel/spin_anim2.png"), button.size().middle());
    // Swings between 0 and 20 degrees: 20 - 0 = 20, then 20 - 20 = 0. The timer belongs to the
    // rays, so it holds a plain reference; a shared pointer would make the node keep itself alive.
    rays->every(0.3, [&rays = *rays] { rays.setRotation(20 - rays.rotation()); });
}

}  // namespace

void LuckySpin::init(const DailyBonusInfo& bonus) {
    BonusWheel::init();
    const auto backdrop = put(*this, Sprite::create("img/wheel/bg.png"), size().middle());
    // Each axis is scaled by itself, so the backdrop fills a window of any shape, at the cost of
    // its proportions.
    backdrop->setScale(size().width / backdrop->size().width, size().height / backdrop->size().height);

    const auto sheet = VeloParts::addSheet(*this);
    addWheel(*sheet);
    const auto title =
        addHeading(*sheet, CFS("lucky_name_spin_1"), CFS("lucky_name_spin_2"), Color::yellow, {});
    // Placed only now, because the distance from the top depends on the title's own height.
    title->setPosition(sheetSize.width / 2, sheetSize.height - 0.7f * title->size().height);
    addLadder(*sheet, {false, CFS("lucky_name_friend_1"), CFS("lucky_name_friend_2"), Color::green,
                       BonusTiers::ofFriends(bonus), friendsFor(bonus), bonus.friendGold});
    addLadder(*sheet, {true,
                       CFS("lucky_name_return_1"),
                       CFS("lucky_name_return_2"),
                       {255, 0, 255},
                       BonusTiers::ofDays(bonus),
                       daysFor,
                       bonus.dayGold});

    fadeTogether(*this);
    // Set only after the tree passes opacity on, so that the fade starts with everything
    // invisible.
    setOpacity(0);
    run(fadeIn(1));
}

void LuckySpin::addWheel(Node& sheet) {
    const auto rim = Sprite::create("img/wheel/circle1.png");
    // A node without a picture, whose origin is the centre of the wheel: the rings put at {} share
    // that centre. They are drawn in the order added, with the button last.
    const auto wheel =
        put(sheet, Node::create(),
            {sheetSize.width / 2, wheelScale * sheetSize.height / 2 + 0.065f * rim->size().height});
    wheel->setScale(wheelScale);
    wheel->add(rim);
    // The VIP ring is turned once, back by the angle of the player's level. Only the inner ring is
    // kept, in face_, for use after this method.
    put(*wheel, Sprite::create("img/wheel/circle2.png"), {})
        ->setRotation(-BonusTiers::vipAngle(GameManager::getInstance().user.vipLevel));
    face_ = put(*wheel, Sprite::create("img/wheel/circle3.png"), {});
    put(*wheel, Sprite::create("img/wheel/direct.png"), {0, 0.45f * face_->size().height});
    addSpinButton(*wheel);
}

void LuckySpin::addSpinButton(Node& wheel) {
    const auto backing = put(wheel, Sprite::create("img/wheel/spin_bg.png"), {0, 10});
    const auto button = put(wheel,
                            Button::create("img/wheel/spin_click.png", "img/wheel/spin_unclick.png",
                                           "img/wheel/spin_unclick.png"),
                            {});
    addGlow(*button);
    // The arrow is created here, with the handler, so it is visible before the first click. The
    // button is held by reference, since a shared pointer in its own handler would never let it
    // go.
    button->onClick([this, &button = *button, arrow = addArrow(wheel, backing->size())] {
        // Disabled before anything else, so a second click can't start another spin.
        button.setEnabled(false);
        arrow->run(fadeOut(0.7));
        spin();
    });
}

float LuckySpin::angleOf(std::int64_t prize) const {
    const auto found = std::ranges::find(prizes, prize);
    // Prize 2000 has index 3 and lies at 90 degrees. An amount that is not on the wheel gives 0,
    // the same as prize 100.
    return found == std::end(prizes) ? 0 : sector * static_cast<float>(found - prizes);
}

void LuckySpin::showSum(const Result& result) {
    const auto board = put(*this, Sprite::create("img/wheel/table.png"), {size().width / 2, 0});
    board->setAnchor(0.5f, 0);
    board->setScale(VeloParts::sheetScale());
    // Whole numbers throughout: a width of 1280 gives 25600 / 960 = 26. A window narrower than the
    // sheet counts as wide as the sheet.
    const int letters = static_cast<int>(std::max(size().width, sheetSize.width)) * 20 / 960;
    BonusSum::write(*board, result,
                    {.headings = {CFS("lucky_total_1"), CFS("lucky_total_2"), CFS("lucky_total_3"),
                                  CFS("lucky_total_4"), CFS("lucky_total_5")},
                     .font = VeloParts::font,
                     .size = letters,
                     .level = 0.7f});

    const VeloConfig& velo = ConfigManager::getInstance().velo;
    // Both borders must be reached, and reaching one exactly is enough: the player's VIP level and
    // the prize of the wheel alone, not the sum.
    const bool worthTelling = GameManager::getInstance().user.vipLevel >= velo.vipmin_loginsharefb &&
                              result.wheel >= velo.winings_min_sharefb;
    BonusSum::addShareBox(*board, shareBox(worthTelling), 0.8f, CFS("share_dailybonus"), VeloParts::font, 13);

    const auto button = ButtonUtil::createButtonWithImage("img/wheel/btn.png", [this] {
        SoundManager::playSFX("sounds/buyIAP.mp3");
        collect();
    });
    // Placed in the board's own units, so the button follows the board's scale.
    put(*board, button, {board->size().width - 0.53f * button->size().width, 0.9f * button->size().height});
    addCaption(*button, CFS("lucky_collect"), 0.8f);
    button->run(forever(sequence(scaleTo(0.3, 0.92f), scaleTo(0.3, 0.98f))));
}
