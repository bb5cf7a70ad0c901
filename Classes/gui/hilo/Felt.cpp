/*
 * Lays out the betting fields from a short table of rows and uses the same boxes for what shows on
 * them: touch flashes, lights on bets, blinking frames round winners and the printed odds. box()
 * is the one source of these positions. init() has to run before light() and frame(), which work
 * on the lights and the frame node it makes.
 */
#include "gui/hilo/Felt.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/dice/Fit.h"
#include "rules/Dice.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

using namespace rules::hilo;

constexpr Vec2 middle{640, 370};
constexpr const char* touchPicture = "img/Hilo_new/touch/touch_%d.png";
constexpr const char* framePicture = "img/Hilo_new/anim_win/boder%d/boder1.png";

// Fields of one kind, side by side, in a window 1280 wide.
constexpr struct Row {
    // The lowest field number of the row. Rows must stay in rising order of it, since rowOf()
    // finds them by binary search.
    int first;
    Vec2 at;
    float step;
    Size size;
    int art;  // the number in the names of its pictures
} rows[]{
    {faces, {268, 235.1f}, 148.9f, {144, 90}, 3}, {totals, {226, 326.1f}, 63.3f, {60, 90}, 4},
    {anyTriple, {640, 427.1f}, 0, {320, 86}, 2},  {triples, {505, 522.1f}, 53.8f, {52, 76}, 5},
    {small, {336, 472.1f}, 608, {280, 176}, 1},
};

const Row& rowOf(int field) {
    // The search finds the first row that begins beyond the field, so the one before it holds the
    // field. A field below the first row's start would step out of the array.
    return *(std::ranges::upper_bound(rows, field, {}, &Row::first) - 1);
}

std::shared_ptr<Sprite> cover(Node& layer, int field, const char* picture) {
    const auto sprite = put(layer, Sprite::create(StringUtil::fill(picture, {rowOf(field).art})),
                            HiloFelt::box(field).middle());
    sprite->setScale(shrunk(1));
    sprite->setFlippedX(field == big);
    return sprite;
}

}  // namespace

Rect HiloFelt::box(int field) {
    const Row& row = rowOf(field);
    // The total 6 is field totals + 2, so its x is 226 + 2 * 63.3 = 352.6, or 287.4 left of the
    // middle, and only that distance is scaled.
    const Vec2 onFelt = row.at + Vec2{row.step * static_cast<float>(field - row.first), 0} - middle;
    const Size size = row.size * shrunk(1);
    const Vec2 corner = fitted(middle) + onFelt * shrunk(1) - size.middle();
    return {corner.x, corner.y, size.width, size.height};
}

void HiloFelt::init() {
    put(*this, Sprite::create("img/Hilo_new/bg_cuoc.png"), fitted(middle))->setScale(shrunk(1));
    for (int field = 1; field <= fields; ++field) lights_.push_back(cover(*this, field, touchPicture));
    light({});
    frames_ = put(*this, Node::create(), {}, 1);
}

void HiloFelt::flash(int field) {
    cover(*this, field, touchPicture)->run(sequence(delay(0.2), removeSelf()));
}

void HiloFelt::light(const rules::Bets& bets) {
    // Light 0 belongs to field 1, so the count starts at 1 and rises with each light.
    for (int field = 1; const auto& light : lights_) light->setVisible(rules::amountOn(bets, field++) > 0);
}

void HiloFelt::frame(const std::vector<int>& won) {
    framed_ = won;
    frames_->removeAll();
    // Ends the timer of an earlier call, which would otherwise take the new frames away too soon.
    frames_->stopActions();
    for (const int field : won) {
        const auto frame = cover(*frames_, field, framePicture);
        frame->setColor(Color::yellow);
        frame->run(forever(sequence(fadeOut(0.5), fadeIn(0.5))));
    }
    if (!won.empty()) frames_->run(sequence(delay(7), call([this] { frame({}); })));
}

void HiloFelt::showOdds() {
    const auto write = [this](const std::string& text, int field, float up) {
        const Rect place = box(field);
        // `up` is a share of the field's height from its middle. The edge is at 0.5, so 0.55
        // writes just above the field and -0.7 below it.
        addLabel(*this, text, place.middle() + Vec2{0, up * place.height},
                 {.scale = shrunk(0.6f), .color = {27, 50, 94}, .width = place.width});
    };
    for (int total = 4; total <= 17; ++total)
        write("1:" + std::to_string(rules::oddsOfTotal(total)), totals + total - 4, -0.3f);
    write("1:30", anyTriple, -0.3f);
    write("ด้านบน = 1:180", anyTriple, 0.55f);
    for (const int half : {small, big}) write("1:1", half, -0.25f);
    for (int dice = 1; dice <= 3; ++dice)
        write(StringUtil::fill("%d ลูก = 1:%d", {dice, dice}), faces + dice, -0.7f);
}
