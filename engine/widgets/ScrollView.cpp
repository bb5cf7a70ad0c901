/*
 * Slides a container behind a fixed window by finger, wheel or timed run. place() sets the offset,
 * moves the bar and then tells moved() and the listener, so a new way to scroll should end there.
 * While a finger drags, pull() adds up its steps in pulled_ and rollOn() turns them into speed_
 * each frame; once it lifts, rollOn() spends that speed and springs back from beyond the ends.
 * Offsets of large content run from a negative number up to 0.
 */
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "engine/scene/Input.h"
#include "engine/scene/Stage.h"

namespace {
constexpr float dragStart = 10;  // a finger never stands quite still
constexpr float slip = 40;       // and slips further where nothing follows it
constexpr float wheelStep = 80;  // units a notch
constexpr float friction = 3;    // a throw slows down to a twentieth in a second
constexpr float spring = 12;     // beyond an end it is back within a quarter
constexpr float slowest = 100;   // units a second; what creeps on would only cost him a tap
constexpr float barWidth = 6, shortestBar = 30;

// Long lists have few rows in sight; those further away than the view is large are not even looked at.
class Content : public Node {
    bool holdsRows() const override { return true; }
    void drawBranch(Canvas& canvas) override {
        const Size view = parent()->size();
        // One view's size to spare on each side: for a view 400 wide, from -400 to 800.
        const Rect near{-view.width, -view.height, 3 * view.width, 3 * view.height};
        for (const auto& child : children()) {
            const Rect box = child->boundingBox();
            const bool sized = box.width > 0 && box.height > 0;
            if (!sized || near.meets(toParent().bounds(box))) child->visit(canvas, look());
        }
    }
};

}  // namespace

void ScrollView::init(Size view, Scroll way) {
    setSize(view);
    way_ = way;
    tapReach_ = dragStart;
    container_ = make<Content>();
    add(container_);
    onTouch({.began =
                 [this](const Touch& touch) {
                     fingerDown(touch);
                     return true;
                 },
             .moved = [this](const Touch& touch) { fingerMoved(touch); },
             .ended = [this](const Touch&) { fingerUp(true); },
             .cancelled = [this](const Touch&) { fingerUp(false); },
             .overhears = true});
    onWheel([this](Vec2 way) { wheel(way); });
}

// --- Place

void ScrollView::setContentSize(Size size) {
    // The offset stays as it is, even if the new size leaves it beyond an end; TableView::reload()
    // calls keepWithin() afterwards for that.
    container_->setSize(size);
    placeBar();
}

// In a view 300 high, content of 1000 gives -700 to 0. Content of 200 gives 100 for both ends,
// which pins it to the top.
Vec2 ScrollView::lowestOffset() const {
    const Size content = container_->boundingBox().size();
    return {std::min(0.f, size().width - content.width), size().height - content.height};
}

Vec2 ScrollView::highestOffset() const {
    return {0, std::max(0.f, lowestOffset().y)};
}

Vec2 ScrollView::within(Vec2 offset) const {
    // clamp() needs low <= high: the lowest x is at most 0, and the highest y is never below the
    // lowest.
    const Vec2 low = lowestOffset(), high = highestOffset();
    return {std::clamp(offset.x, low.x, high.x), std::clamp(offset.y, low.y, high.y)};
}

Vec2 ScrollView::along(Vec2 way) const {
    return {way_ == Scroll::Vertical ? 0 : way.x, way_ == Scroll::Horizontal ? 0 : way.y};
}

void ScrollView::setOffset(Vec2 offset) {
    scrolling_.stop();
    speed_ = {};
    place(offset);
}

void ScrollView::place(Vec2 offset) {
    container_->setPosition(offset);
    placeBar();
    moved();
    if (const auto call = scrolled_) call();
}

void ScrollView::scrollTo(Vec2 offset, double seconds) {
    // Stops a throw or an earlier run before the start is read. The steps then use place(), as
    // setOffset() would stop the very run that calls it.
    setOffset(this->offset());
    const Vec2 from = this->offset(), way = offset - from;
    scrolling_ =
        run(eased(cubicOut, change(seconds, 0, 1, [=, this](float done) { place(from + way * done); })));
}

void ScrollView::scrollToEnd(double seconds) {
    const Vec2 end =
        way_ == Scroll::Horizontal ? Vec2{lowestOffset().x, offset().y} : Vec2{offset().x, highestOffset().y};
    scrollTo(end, seconds);
}

// --- Finger and wheel

void ScrollView::fingerDown(const Touch& touch) {
    // A finger that stops the content means no row, and no button in it.
    tapping_ = speed_ == Vec2{} && !scrolling_.running();
    // Only after tapping_ was read from both: stopped sooner, each touch would pass for a tap.
    scrolling_.stop();
    speed_ = pulled_ = {};
    if (tapping_)
        touched(container_->fromScene(touch.point));
    else
        Stage::current().input().seizeTouch(*this);
}

void ScrollView::fingerMoved(const Touch& touch) {
    const Vec2 now = fromScene(touch.point), way = now - fromScene(touch.start);
    // With the first reach of 10, a vertical view forgets the tap after 11 units up, keeps it at
    // 30 sideways and forgets it beyond 40.
    if (along(way).length() > tapReach_ || way.length() > std::max(slip, tapReach_)) forgetTap();
    if (!dragging_) {
        if (!draggable_ || along(way).length() <= dragStart) return;
        dragging_ = true;
        Stage::current().input().seizeTouch(*this);  // from the buttons in it
        roll();
    }
    // Only the last step, so the content doesn't leap by the units it took to begin the drag.
    pull(now - fromScene(touch.previous));
}

void ScrollView::forgetTap() {
    if (!tapping_) return;
    tapping_ = false;
    released(false);
}

void ScrollView::pull(Vec2 by) {
    Vec2 to = along(by);
    const Vec2 beyond = offset() - within(offset());
    if (beyond.x != 0) to.x /= 2;
    if (beyond.y != 0) to.y /= 2;
    // Several moves may come in one frame, so they add up until rollOn() takes them. Beyond an end
    // 20 units count as 10, for the place and for the throw.
    pulled_ += to;
    place(bounces_ ? offset() + to : within(offset() + to));
}

void ScrollView::fingerUp(bool taps) {
    dragging_ = false;
    // Also without a drag: the touch may have stopped the content beyond an end, and rollOn() has
    // to bring it back.
    roll();
    if (!tapping_) return;
    tapping_ = false;
    released(taps);
}

void ScrollView::left() {
    if (tapping_ || dragging_) fingerUp(false);
}

void ScrollView::wheel(Vec2 notches) {
    if (!draggable_) return;
    // A plain wheel turns a horizontal view too: a notch of y = 1 moves it by +80, a vertical one
    // by -80.
    const Vec2 way = way_ == Scroll::Horizontal ? Vec2{notches.y - notches.x, 0} : -notches;
    setOffset(within(offset() + along(way) * wheelStep));
}

void ScrollView::roll() {
    container_->onFrame([this](float seconds) { rollOn(seconds); });
}

void ScrollView::rollOn(float seconds) {
    if (seconds <= 0) return;
    if (dragging_) {  // a finger that rests before it lifts throws nothing
        // Under a resting finger 1000 units a second fall to 300, 90 and 27 in three frames, and
        // what is below slowest is dropped after it lifts.
        speed_ = speed_ * 0.3f + pulled_ * (0.7f / seconds);
        pulled_ = {};
        return;
    }
    const Vec2 end = within(offset());
    Vec2 beyond = offset() - end;
    if (beyond != Vec2{}) {
        const float left = std::exp(-spring * seconds);
        // The decay alone would never quite reach the end, so the last half unit is dropped.
        beyond = beyond.length() < 0.5f ? Vec2{} : beyond * left;
        speed_ = speed_ * left;
    }
    speed_ = speed_ * std::exp(-friction * seconds);
    if (speed_.length() < slowest) speed_ = {};
    const Vec2 next = end + beyond + speed_ * seconds;
    if (next != offset()) place(bounces_ ? next : within(next));
    // The frame handler takes itself off once nothing moves and no end is overstepped; roll() puts
    // it back.
    if (speed_ == Vec2{} && offset() == within(offset())) container_->onFrame({});
}

// --- Drawing

void ScrollView::drawBranch(Canvas& canvas) {
    canvas.push({look().place, size()});
    Node::drawBranch(canvas);
    canvas.pop();
}

void ScrollView::setBar(Color color) {
    if (bar_) bar_->remove();
    bar_ = ColorLayer::create(color);
    bar_->setOpacity(color.a / 2);  // the content shines through
    add(bar_, 1);
    placeBar();
}

void ScrollView::placeBar() {
    if (!bar_) return;
    const bool across = way_ == Scroll::Horizontal;
    const float view = across ? size().width : size().height;
    const float hidden = across ? -lowestOffset().x : -lowestOffset().y;
    bar_->setVisible(hidden > 0);
    if (hidden <= 0) return;
    // View 300, content 900: 600 are hidden and the bar is 100 long. At offset -300 it is half
    // way, from 100 to 200.
    const float length = std::max(shortestBar, view * view / (view + hidden));
    const float done = std::clamp((across ? -offset().x : -offset().y) / hidden, 0.f, 1.f);
    const float from = (view - length) * done;
    bar_->setSize(across ? Size{length, barWidth} : Size{barWidth, length});
    bar_->setPosition(across ? Vec2{from, 2} : Vec2{size().width - 2 - barWidth, from});
}
