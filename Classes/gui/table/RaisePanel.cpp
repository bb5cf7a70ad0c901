/*
 * The player picks an amount here with a slider, plus and minus, or quick buttons. They all alter
 * one rules::Raise through change(), which redraws the slider and the figure from it, so the two
 * agree. open() sets the limits and shows the panel; confirming passes amount() to the callback.
 */
#include "gui/table/RaisePanel.h"

#include <algorithm>

#include "config/ConfigLoader.h"
#include "engine/scene/Stage.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

std::shared_ptr<Button> ButtonFace::addTo(Node& panel, std::function<void()> onClick) const {
    const auto button = put(panel, Button::create(picture, pressed), at);
    // A default Size leaves the picture as large as it is.
    if (stretched != Size{}) button->setStretched(stretched);
    if (!caption.empty()) addCaption(*button, caption);
    button->setScale(scale);
    button->onClick(std::move(onClick));
    return button;
}

RaiseLook RaiseLook::upright(Vec2 confirmAt, float confirmScale) {
    // The window's size serves as its right and top edges. Most places are measured from the
    // right: in a window 1280 wide the backdrop stands at 1130.
    const auto [right, top] = Stage::current().size();
    const float middle = 0.53f * top;
    return {.backdrop = {"img/xito/xitobg.png", {right - 150, top / 2}},
            .plate = {"img/xito/sogold.png", {right - 133.5f, middle}},
            .bar = {"img/xito/bar_off.png", {right - 60, middle}},
            .filledBar = "img/xito/bar_full.png",
            .thumb = "img/xito/point.png",
            .amountAt = {right - 150, middle},
            .plus = {"img/xito/+.png", {right - 240, top - 30}, 0.8f},
            .minus = {"img/xito/-.png", {right - 121.2f, middle - 189.2f}, 0.8f},
            .confirm = {"img/xito/btn_confirm.png", confirmAt, confirmScale},
            .quick = {{{"img/xito/btn_tattay.png", {right - 90, top - 40}, 1, CFS("tat_tay"), "", {180, 50}},
                       &rules::Raise::all}}};
}

void RaisePanel::init(const RaiseLook& look) {
    raise_ = {.lowest = look.lowest, .highest = look.highest};
    confirmsNothing_ = look.confirmsNothing;
    const auto backdrop = put(*this, Sprite::create(look.backdrop.name), look.backdrop.at);
    backdrop->setOpacity(180);
    if (look.shields) backdrop->onTouch({});

    put(*this, Sprite::create(look.plate.name), look.plate.at)->setScale(1, 0.7f);
    amount_ = put(*this, Label::create("", "fonts/arial.ttf", 20), look.amountAt);
    amount_->setColor(Color::black);

    slider = put(*this, Slider::create(look.bar.name, look.filledBar, look.thumb), look.bar.at);
    // The bar is made lying and turned to stand upright.
    slider->setRotation(-90);
    slider->onChange(
        [this](int percent) { change([percent](rules::Raise& raise) { raise.slide(percent); }); });
    plus = look.plus.addTo(*this, [this] { change(&rules::Raise::plus); });
    minus = look.minus.addTo(*this, [this] { change(&rules::Raise::minus); });
    confirm = look.confirm.addTo(*this, [this] { onConfirmClick(); });
    for (const RaiseLook::Quick& one : look.quick) {
        // The quick entry is copied into the handler, since the look may be gone when the button
        // is pressed.
        quick.push_back(one.face.addTo(*this, [this, one] {
            change(one.set);
            if (one.confirms) onConfirmClick();
        }));
    }
    close();
}

void RaisePanel::open(std::int64_t least, std::int64_t most, std::int64_t step) {
    least_ = least;
    // The raise holds only the span above the least, which is kept in least_: 100 to 500 gives a
    // range of 400. A most below the least gives 0, not a negative range.
    raise_.range = std::max<std::int64_t>(0, most - least);
    raise_.step = std::max<std::int64_t>(0, step);
    // Each opening starts from the look's lowest position, not from the last choice.
    change([](rules::Raise& raise) { raise.slide(raise.lowest); });
    setVisible(true);
}

void RaisePanel::open(const rules::Raise& raise) {
    // A ready raise replaces the whole record, its limits included, so nothing from an earlier
    // opening may be added to it.
    least_ = 0;
    change([&raise](rules::Raise& shown) { shown = raise; });
    setVisible(true);
}

void RaisePanel::change(const std::function<void(rules::Raise&)>& how) {
    constexpr float room = 76;  // on the plate, beside the coin
    how(raise_);
    slider->setValue(raise_.percent);
    amount_->setText("$" + std::to_string(amount()));
    // Measured after the new text is set, and only ever shrunk: a text 152 wide is halved, one of
    // 38 keeps its size.
    amount_->setScale(std::min(1.f, room / amount_->size().width));
}

void RaisePanel::onConfirmClick() const {
    // Zero goes through only if the look allows it and there was something to choose from.
    if ((amount() > 0 || (confirmsNothing_ && raise_.range > 0)) && confirmed_) confirmed_(amount());
}
