/*
 * Builds the panel from a RaiseLook and keeps the slider, the written amount and the all-in mark
 * in step with one rules::Raise. Slider, steps and quick buttons alter it through change, which
 * then redraws everything from raise_, so no control holds an amount of its own. init has to come
 * before open, which already draws into the parts. The confirm button hands the amount on but
 * doesn't close the panel.
 */
#include "gui/table/parts/RaisePanel.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/Stage.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

void writeBesideCoin(Label& label, std::int64_t amount) {
    constexpr float room = 125;
    label.setColor(Color::black);
    label.setText("$" + std::to_string(amount));
    scaleToFit(label, 1, room);
}

template <class Part>
std::shared_ptr<Part> lay(Node& panel, const std::shared_ptr<Part>& part, const RaiseLook::Picture& look) {
    part->setScale(look.scale.x, look.scale.y);
    part->setOpacity(look.opacity);
    return put(panel, part, look.at);
}

}  // namespace

std::shared_ptr<Label> Lettering::label(const std::string& text) const {
    const auto label = Label::create(text, font, size);
    label->setAlign(Align::Center);
    label->setScale(scale);
    return label;
}

std::shared_ptr<Button> ButtonFace::addTo(Node& panel, std::function<void()> onClick) const {
    const auto button = put(panel, Button::create(picture, pressed), at);
    // Has to precede the caption, which is centred and fitted by the button's size: 180 wide
    // leaves 160 for the text.
    if (stretched != Size{}) button->setStretched(stretched);
    if (!caption.empty()) {
        constexpr float rim = 10;
        const auto label = put(*button, lettering.label(caption), button->size().middle() + Vec2{0, 3});
        scaleToFit(*label, lettering.scale, button->size().width - 2 * rim);
    }
    button->setScale(scale);
    button->onClick(std::move(onClick));
    return button;
}

// Places are measured from the right and upper edges, so the panel keeps to that side in a window
// of any width. In one 720 high, middle is 381.6.
RaiseLook RaiseLook::upright(Vec2 confirmAt, float confirmScale) {
    const auto [right, top] = Stage::current().size();
    const float middle = 0.53f * top;
    return {.backdrop = {"img/xito/xitobg.png", {right - 150, top / 2}, {1, 1}, 180},
            .plate = {"img/xito/sogold.png", {right - 177, middle}, {1, 0.7f}},
            .bar = {"img/xito/bar_off.png", {right - 60, middle}},
            .filledBar = "img/xito/bar_full.png",
            .thumb = "img/xito/point.png",
            .amountAt = {right - 188, middle},
            .amountIn = {"fonts/arial.ttf", 20, 1},
            .write = writeBesideCoin,
            .plus = {"img/xito/+.png", {right - 240, top - 30}, 0.8f},
            .minus = {"img/xito/-.png", {right - 121.2f, middle - 189.2f}, 0.8f},
            .confirm = {"img/xito/btn_confirm.png", confirmAt, confirmScale},
            .quick = {{{"img/xito/btn_tattay.png", {right - 90, top - 40}, 1, CFS("tat_tay"), "", {180, 50}},
                       &rules::Raise::all}}};
}

void RaisePanel::init(const RaiseLook& look) {
    raise_ = {.lowest = look.lowest, .highest = look.highest};
    confirmsNothing_ = look.confirmsNothing;
    write_ = look.write;
    const auto backdrop = lay(*this, Sprite::create(look.backdrop.name), look.backdrop);
    if (look.shields) backdrop->onTouch({});

    lay(*this, Sprite::create(look.plate.name), look.plate);
    amount_ = put(*this, look.amountIn.label(""), look.amountAt);
    if (look.allInMark) allInMark = put(*this, Sprite::create(look.allInMark), look.amountAt);

    slider = lay(*this, Slider::create(look.bar.name, look.filledBar, look.thumb), look.bar);
    // The bar's picture lies flat; the turn makes it upright.
    slider->setRotation(-90);
    // The percent comes back to the slider through change, so the thumb ends where raise_ puts it
    // and not just where the finger was.
    slider->onChange(
        [this](int percent) { change([percent](rules::Raise& raise) { raise.slide(percent); }, 0.1); });
    plus = look.plus.addTo(*this, [this] { change(&rules::Raise::plus, 0.3); });
    minus = look.minus.addTo(*this, [this] { change(&rules::Raise::minus, 0.3); });
    for (const auto& step : {plus, minus}) step->setQuick();
    confirm = look.confirm.addTo(*this, [this] { onConfirmClick(); });
    for (const RaiseLook::Quick& one : look.quick) {
        // The face is copied into the handler, because the look may be gone by the time of a
        // click. The amount is set first, so a button that also confirms sends the new one.
        quick.push_back(one.face.addTo(*this, [this, one] {
            change(one.set);
            if (one.confirms) onConfirmClick();
        }));
    }
    close();
}

// raise_ counts from 0 and least_ is added on reading: from 200 to 1000 the range is 800, and an
// amount of 300 in raise_ is read as 500. If most is below least, the range is 0.
void RaisePanel::open(std::int64_t least, std::int64_t most, std::int64_t step) {
    least_ = least;
    raise_.range = std::max<std::int64_t>(0, most - least);
    raise_.step = std::max<std::int64_t>(0, step);
    change([](rules::Raise& raise) { raise.slide(raise.lowest); });
    setVisible(true);
}

// Here the amounts are complete already, so least_ must be 0. The copy also replaces the slider
// limits that init took from the look.
void RaisePanel::open(const rules::Raise& raise) {
    least_ = 0;
    change([&raise](rules::Raise& shown) { shown = raise; });
    setVisible(true);
}

// The mark compares raise_.amount, without least_, to the range. Its old fade is stopped first, or
// two would pull at the opacity at once.
void RaisePanel::change(const std::function<void(rules::Raise&)>& how, double fade) {
    how(raise_);
    slider->setValue(raise_.percent);
    write_(*amount_, amount());
    if (!allInMark) return;
    allInMark->stopActions();
    allInMark->run(fadeTo(fade, raise_.amount == raise_.range ? 255 : 0));
}

// An amount of 0 goes through only if the look permits it and there was something to choose from;
// a range of 0 then still sends nothing.
void RaisePanel::onConfirmClick() const {
    if ((amount() > 0 || (confirmsNothing_ && raise_.range > 0)) && confirmed_) confirmed_(amount());
}
