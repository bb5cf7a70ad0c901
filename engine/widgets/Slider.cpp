/*
 * Turns a touch into a whole number from 0 to highest_ and shows it with a cut progress picture
 * and a thumb. Touches go through follow(), which calls the listener only if the number changed.
 * setValue() and setHighest() end in show() without that call, so a listener may set the value and
 * not be called again for it.
 */
#include "engine/widgets/Slider.h"

#include <algorithm>
#include <cmath>

void Slider::init(const std::string& bar, const std::string& progress, const std::string& thumb,
                  const std::string& pressedThumb) {
    setAnchor(0.5f, 0.5f);
    setQuick();
    const auto background = Sprite::create(bar);
    setSize(background->size());
    background->setPosition(size().middle());
    add(background);

    progressPicture_ = Pictures::get(progress);
    progress_ = Sprite::create(progressPicture_);
    progress_->setAnchor(0, 0.5f);
    progress_->setPosition(0, size().height / 2);
    add(progress_);

    thumbPicture_ = Pictures::get(thumb);
    pressedPicture_ = pressedThumb.empty() ? thumbPicture_ : Pictures::get(pressedThumb);
    thumb_ = Sprite::create(thumbPicture_);
    add(thumb_);
    show();

    const auto letGo = [this](const Touch&) { thumb_->setPicture(thumbPicture_); };
    onTouch({.began =
                 [this](const Touch& touch) {
                     // The thumb is asked too, as it may reach past the bar's box.
                     if (!enabled_ || !(contains(touch.point) || thumb_->contains(touch.point))) return false;
                     thumb_->setPicture(pressedPicture_);
                     follow(touch.point);
                     return true;
                 },
             .moved = [this](const Touch& touch) { follow(touch.point); },
             .ended = letGo,
             .cancelled = letGo});
}

void Slider::setValue(int value) {
    value_ = std::clamp(value, 0, highest_);
    show();
}

void Slider::setHighest(int highest) {
    highest_ = std::max(0, highest);
    // Brings the value down if it is now too high: 80 with a new highest of 50 becomes 50.
    setValue(value_);
}

void Slider::follow(Vec2 point) {
    if (!enabled_) return;
    const float done = std::clamp(fromScene(point).x / size().width, 0.f, 1.f);
    const int before = value_;
    // A touch at 66 on a bar 200 wide gives 0.33; with a highest of 10 that is 3.3, rounded to 3.
    setValue(static_cast<int>(std::lround(done * static_cast<float>(highest_))));
    if (value_ == before) return;
    if (const auto call = moved_) call(value_);
}

void Slider::show() {
    const float done = highest_ > 0 ? static_cast<float>(value_) / static_cast<float>(highest_) : 0;
    const Size whole = progressPicture_->size;
    // Cut rather than squeezed, from the left edge on.
    progress_->setPicture(Pictures::part(progressPicture_, {0, 0, whole.width * done, whole.height}));
    thumb_->setPosition(size().width * done, size().height / 2);
}
