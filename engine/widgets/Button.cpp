/*
 * Draws a button by its state and turns touches into clicks. The touch handlers set in init call
 * press as the finger comes, leaves or returns, and click if it ends while the button is down.
 * Only press changes pressed_; it also scales the children and tells the listener. draw then
 * chooses a face, zooms it about its middle and greys it if the state has no picture of its own.
 */
#include "engine/widgets/Button.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Label.h"

void Button::init(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    setAnchor(0.5f, 0.5f);
    setPictures(normal, pressed, disabled);
    onTouch({.began =
                 [this](const Touch& touch) {
                     if (!covers(touch.point)) return false;
                     press(true);
                     return true;
                 },
             .moved = [this](const Touch& touch) { press(enabled() && covers(touch.point)); },
             .ended =
                 [this](const Touch&) {
                     // Read before press(false) clears it; a finger that has left the button, or a
                     // button no longer shown, makes no click.
                     const bool clicks = pressed_ && shown();
                     press(false);
                     if (!clicks) return;
                     click();
                 },
             .cancelled = [this](const Touch&) { press(false); }});
}

void Button::init(std::shared_ptr<Node> content) {
    init("");
    // The size must be set before middle() is asked for. As a child, the content grows by the zoom
    // while pressed.
    setSize(content->boundingBox().size());
    content->setPosition(size().middle());
    add(std::move(content));
    setZoom(0.1f);
}

void Button::click() {
    // The handler may put another in its place.
    if (const auto call = clicked_) call();
}

void Button::setEnabled(bool enabled) {
    setTouchable(enabled);
    // Undoes a press under way, so the children get their scale back and the listener hears of it.
    if (!enabled) press(false);
    changed();
}

std::size_t Button::meaning() const {
    return wording(*this) ^ std::hash<std::string>()(name());
}

void Button::setPictures(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    // Once stretched, new pictures take the button's present size; before that, the normal picture
    // gives the button its own.
    const auto face = [&](const std::string& picture) -> std::shared_ptr<Sprite> {
        if (picture.empty()) return nullptr;
        const auto sprite = stretched_ ? NineSlice::create(picture, size()) : Sprite::create(picture);
        sprite->setAnchor(0, 0);
        return sprite;
    };
    normalFace_ = face(normal);
    pressedFace_ = face(pressed);
    disabledFace_ = face(disabled);
    if (normalFace_) setSize(normalFace_->size());
    changed();
}

void Button::setStretched(Size size) {
    stretched_ = true;
    setSize(size);
    for (auto* face : {&normalFace_, &pressedFace_, &disabledFace_}) {
        if (!*face) continue;
        *face = NineSlice::create((*face)->picture(), size);
        (*face)->setAnchor(0, 0);
    }
}

void Button::setGreyWhenPressed(bool grey) {
    greyWhenPressed_ = grey;
    changed();
}

void Button::setGreyWhenDisabled(bool grey) {
    greyWhenDisabled_ = grey;
    changed();
}

bool Button::covers(Vec2 point) const {
    // In the button's own coordinates: a margin of 10 round 80 by 40 gives a box from (-10, -10),
    // 100 by 60.
    const Rect box{-margin_.width, -margin_.height, size().width + 2 * margin_.width,
                   size().height + 2 * margin_.height};
    return box.contains(fromScene(point));
}

void Button::press(bool pressed) {
    // Each move of the finger comes here; without this the zoom would be added again and again.
    if (pressed == pressed_) return;
    pressed_ = pressed;
    zoom(pressed);
    changed();
    if (const auto call = pressChanged_) call(pressed);
}

void Button::zoom(bool in) {
    // The children of this moment are remembered, weakly, so that the release shrinks the same
    // ones: not those added meanwhile, and none that are gone.
    if (in) zoomed_.assign(children().begin(), children().end());
    const float by = in ? zoom_ : -zoom_;
    for (const auto& child : zoomed_)
        if (const auto node = child.lock()) node->setScale(node->scaleX() + by, node->scaleY() + by);
}

void Button::draw(Canvas& canvas) {
    const auto& ownFace = enabled() ? pressedFace_ : disabledFace_;
    const bool special = pressed_ || !enabled();
    const auto& face = special && ownFace ? ownFace : normalFace_;
    if (!face) return;
    const float scale = pressed_ ? 1 + zoom_ : 1;
    // Keeps the zoomed face in the middle: at a width of 100 and a scale of 1.1 the corner moves
    // to 50 - 55 = -5.
    const Vec2 corner = size().middle() - face->size().middle() * scale;
    Look above = look();
    above.place = above.place * Affine{scale, 0, 0, scale, corner.x, corner.y};
    above.passed = look().color;
    if (special && !ownFace && (enabled() ? greyWhenPressed_ : greyWhenDisabled_)) {
        // Screens tint some buttons grey themselves; they get no darker.
        Color& tint = above.passed;
        tint = {std::min(tint.r, Color::grey.r), std::min(tint.g, Color::grey.g),
                std::min(tint.b, Color::grey.b), tint.a};
    }
    face->visit(canvas, above);
}
