/*
 * Maps a touch to a field through one table of places, which also tells where flashes and winning
 * frames go. Field ids index the table: zero, the other numbers, then the outside fields. A touch
 * only reports its field and a spot for the chip; the caller decides whether to lay it and then
 * calls back to draw it. Chips, amounts and frames share one parent, so clearing it ends them
 * together, while the flashes are kept and reused.
 */
#include "gui/roulette/RouletteBoard.h"

#include <algorithm>
#include <array>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/roulette/RouletteParts.h"
#include "rules/Roulette.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

using namespace rules::roulette;

namespace {

constexpr int chipZ = 1, amountZ = 2;  // above the frames
constexpr int scatter = 8;             // chips on one field must not hide each other wholly
constexpr const char* chipSound = "sounds/nemxu.mp3";

struct Shape {
    const char* box;  // as large as the field
    const char* frame;
    float touchScale = 1;
    float flashScale = 1;
};
constexpr Shape zero{"img/Roulette/MovingChips/box2.png", "img/Roulette/RectWin/1.png"};
constexpr Shape column{"img/Roulette/MovingChips/box1.png", "img/Roulette/RectWin/3.png"};
constexpr Shape single{column.box, column.frame, 1.2f, 1.05f};
constexpr Shape dozen{"img/Roulette/MovingChips/box3.png", "img/Roulette/RectWin/4.png"};
constexpr Shape half{"img/Roulette/MovingChips/box4.png", "img/Roulette/RectWin/5.png"};

// Centres are parts of the board's size.
struct Place {
    Shape shape;
    Vec2 centre;
    Vec2 frameCentre = centre;
};

constexpr std::array<Place, fields> places = [] {
    constexpr float along[]{0.1f,  0.17f, 0.24f,  0.31f,  0.385f, 0.46f,
                            0.53f, 0.6f,  0.675f, 0.745f, 0.82f,  0.89f};
    constexpr float up[]{0.51f, 0.7f, 0.9f};
    constexpr Place outside[]{
        {column, {0.96f, 0.5f}, {0.965f, 0.5f}},
        {column, {0.96f, 0.7f}, {0.965f, 0.7f}},
        {column, {0.96f, 0.9f}, {0.965f, 0.9f}},
        {dozen, {0.2f, 0.31f}, {0.205f, 0.32f}},
        {dozen, {0.49f, 0.31f}, {0.495f, 0.32f}},
        {dozen, {0.78f, 0.31f}, {0.78f, 0.32f}},
        {half, {0.13f, 0.11f}},
        {half, {0.275f, 0.11f}},
        {half, {0.42f, 0.11f}},
        {half, {0.565f, 0.11f}},
        {half, {0.71f, 0.11f}},
        {half, {0.855f, 0.11f}},
    };
    std::array<Place, fields> all{Place{zero, {0.032f, 0.7f}}};
    // The numbers run upwards by three, then along: i = 4 is number 5, at along[1] = 0.17 and
    // up[1] = 0.7.
    for (int i = 0; i < numbers - 1; ++i) all[i + 1] = {single, {along[i / 3], up[i % 3]}};
    // The rows of outside must keep the order of the field ids from FirstColumn on, as only their
    // position links them.
    std::ranges::copy(outside, all.begin() + FirstColumn);
    return all;
}();

}  // namespace

void RouletteBoard::init(Touched touched) {
    Sprite::init("img/Roulette/khung dat cuoc.png");
    setQuick();
    // Only the numbers get a flash; an outside field lights the numbers it covers. The order of
    // adding makes the number the index.
    for (const Place& place : std::span(places).first(numbers)) {
        flashes_.push_back(putScaled(*this, Sprite::create(place.shape.box), partsOf(*this, place.centre),
                                     place.shape.flashScale));
        flashes_.back()->setVisible(false);
    }
    pieces_ = Node::create();
    add(pieces_);

    onTouch({.began = [](const Touch&) { return true; },
             .ended =
                 [this, touched = std::move(touched)](const Touch& touch) {
                     const int field = fieldAt(fromScene(touch.point));
                     // One offset serves both axes, so chips on a field spread along a diagonal.
                     const auto aside = static_cast<float>(Random::below(2 * scatter + 1) - scatter);
                     if (field >= 0)
                         touched(field, partsOf(*this, places[field].centre) + Vec2{aside, aside});
                 }});
}

int RouletteBoard::fieldAt(Vec2 point) const {
    // Where enlarged boxes overlap, the lower field id wins.
    for (int field = 0; field < fields; ++field) {
        const Place& place = places[field];
        const Size box = Pictures::get(place.shape.box)->size * place.shape.touchScale;
        const Vec2 corner = partsOf(*this, place.centre) - box.middle();
        if (Rect{corner.x, corner.y, box.width, box.height}.contains(point)) return field;
    }
    return -1;
}

void RouletteBoard::lay(const RouletteBets::Chip& chip, bool allIn) {
    addChip(chip.type, chip.place, 0.6f);
    const bool onColour = chip.field == Red || chip.field == Black;
    if (!onColour) SoundManager::playSFX(chipSound);
    // Red takes 1 second in and 1 out, Black 1.5 in and 1 out, and everything else, all-in
    // included, 1 in and 1.5 out.
    const double in = chip.field == Black && !allIn ? 1.5 : 1, out = onColour && !allIn ? 1 : 1.5;
    for (const auto& bet : chip.bets) flash(bet.first, in, out);
    // An all-in chip on one number needs the plate too, since its stake can differ from the value
    // on its picture.
    if (allIn || chip.bets.size() > 1) showAmount(chip);  // else the chip says it itself
}

void RouletteBoard::layAgain(std::span<const RouletteBets::Chip> chips) {
    for (const auto& chip : chips) addChip(chip.type, {940, -200}, 0.5f).run(moveTo(0.3, chip.place));
    SoundManager::playSFX(chipSound);
}

void RouletteBoard::takeBack() {
    if (chips_.empty()) return;
    chips_.back()->run(sequence(moveTo(0.5, {640, -300}), removeSelf()));
    // The sprite leaves the list at once though it still slides away, so a quick second undo takes
    // the chip before it.
    chips_.pop_back();
}

void RouletteBoard::MoveChipsWin() {
    for (const auto& chip : chips_) chip->run(moveTo(2, {1152, 648}));
}

void RouletteBoard::frameWinners(int number) {
    for (int field = 0; field < fields; ++field) {
        if (!covers(field, number)) continue;
        const auto frame = put(*pieces_, Sprite::create(places[field].shape.frame),
                               partsOf(*this, places[field].frameCentre));
        frame->setOpacity(0);
        // The run takes 5 seconds in all; clear cuts short what still shows.
        frame->run(sequence(fadeIn(0.5), blink(1.5, 6), delay(2), fadeOut(1), removeSelf()));
    }
}

void RouletteBoard::clear() {
    pieces_->removeAll();
    chips_.clear();
}

Sprite& RouletteBoard::addChip(int type, Vec2 place, float scale) {
    const auto chip = put(*pieces_, Sprite::create(RouletteBets::kind(type).picture), place, chipZ);
    chip->setScale(scale);
    // The list must grow in step with the chips of RouletteBets, since undo takes the last from
    // both.
    return *chips_.emplace_back(chip);
}

void RouletteBoard::flash(int number, double in, double out) {
    Sprite& box = *flashes_[number];
    // A flash still running on this number would otherwise hide the box in the middle of the new
    // one.
    box.stopActions();
    box.setOpacity(0);
    box.setVisible(true);
    box.run(sequence(fadeIn(in), fadeOut(out), hideSelf()));
}

void RouletteBoard::showAmount(const RouletteBets::Chip& chip) {
    const auto plate =
        put(*pieces_, Sprite::create("img/Roulette/bgNumberBet.png"), chip.place + Vec2{0, 45}, amountZ);
    // The label is a child of the plate and needs this to fade with it.
    plate->setPassesOpacity(true);
    plate->run(sequence(delay(1), fadeOut(0.2), removeSelf()));

    addLabel(*plate, StringUtil::formatMoneyNumber(static_cast<double>(chip.stake)),
             plate->size().middle() + Vec2{0, 3},
             {.scale = 0.5f, .width = plate->size().width, .font = "fonts/orange_yellow_50.fnt"});
}
