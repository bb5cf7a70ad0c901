/*
 * Builds the dialog from finished strings and runs its coming and going. fill() sets size and
 * content but not whether it is seen; open() shows it and, if the style gives a time, lets it
 * dismiss itself. open(), dismiss() and hideAtOnce() first stop what runs, so an old timer can't
 * close a board that was opened later.
 */
#include "gui/maubinh/Result.h"

#include "engine/scene/Actions.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Motion.h"

namespace {

// In parts of the dialog.
constexpr float names = .18f, amounts = .4f, notes = .7f;
constexpr float heads = .82f;
constexpr double opening = 0.25;

}  // namespace

void MauBinhResultBoard::init(const Style& style) {
    style_ = style;
    NineSlice::init(Pictures::get(style.picture), {});
    setPosition(Stage::current().size().middle());
    setVisible(false);
    onTouch({});
}

void MauBinhResultBoard::fill(const std::vector<Line>& lines) {
    const float window = Stage::current().size().width;
    // The height is made for four lines and loses 90 for each one missing: two lines give 300.
    const float missing = 4 - static_cast<float>(lines.size());
    const float width = 0.9f * window, height = 480 - 90 * missing;
    const auto at = [&](float x, float y) { return Vec2{x * width, y * height}; };
    removeAll();
    setSize({width, height});

    // Made upright and turned by 90 degrees, so its second measure becomes the length across the
    // dialog.
    put(*this, NineSlice::create("img/tengame_f.png", {style_.divider, 0.86f * window}), at(.5f, heads))
        ->setRotation(90);
    addLabel(*this, CFS("binh_ketqua"), at(.5f, .93f), {.scale = .75f});
    addLabel(*this, CFS("binh_nguoichoi"), at(names, heads) + Vec2{0, 2});
    addLabel(*this, CFS("chip"), at(amounts, heads) + Vec2{0, 2});
    addLabel(*this, CFS("binh_ghichu"), at(notes, heads) + Vec2{0, 2});
    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { dismiss(); });
    put(*this, cross, at(.99f, .96f), 1)->setScale(0.8f);

    // Places are parts of the height, so a lower dialog needs larger steps: four lines lie at .67,
    // .48, .29 and .10, two at .63 and .30.
    for (float y = .67f - .02f * missing; const Line& line : lines) {
        const Color color = line.own ? Color::yellow : Color::white;
        const char* font =
            line.note.size() >= style_.longNote ? "fonts/normal_30.fnt" : "fonts/normal_40.fnt";
        addLabel(*this, line.name, at(names, y), {.scale = .63f, .color = color, .width = .28f * width});
        addLabel(*this, line.amount, at(amounts, y), {.scale = .63f, .color = color});
        const auto note =
            addLabel(*this, line.note, at(notes, y), {.scale = .7f, .color = color, .font = font});
        note->setWrapWidth(.7f * width);
        note->setAlign(Align::Center);
        y -= .19f + .07f * missing;
    }
}

void MauBinhResultBoard::open() {
    stopActions();
    setVisible(true);
    popIn(*this, 0.7f);
    // The time to stay counts from the end of the opening: 4 s means dismissal 4.25 s after the
    // call.
    if (style_.stays > 0) run(sequence(delay(opening + style_.stays), call([this] { dismiss(); })));
}

void MauBinhResultBoard::dismiss() {
    stopActions();
    run(sequence(scaleTo(0.1, 1.1f), scaleTo(0.1, 0.5f), hideSelf()));
}

void MauBinhResultBoard::hideAtOnce() {
    stopActions();
    setVisible(false);
}
