#pragma once

#include <functional>
#include <memory>

#include "engine/scene/ColorLayer.h"

enum class Scroll { Horizontal, Vertical, Both };

// A window onto something larger, which the player drags, throws or turns with the wheel. What it shows hangs
// in its container.
class ScrollView : public Node {
public:
    static std::shared_ptr<ScrollView> create(Size view, Scroll way = Scroll::Vertical) {
        return make<ScrollView>(view, way);
    }
    void init(Size view, Scroll way = Scroll::Vertical);

    const std::shared_ptr<Node>& container() const { return container_; }
    void setContentSize(Size size);
    Scroll way() const { return way_; }
    void setWay(Scroll way) { way_ = way; }

    // Where the container's lower left corner lies in the view: (0, 0) shows the content's lower left end.
    Vec2 offset() const { return container_->position(); }
    void setOffset(Vec2 offset);                 // at once and anywhere, also beyond the ends
    void scrollTo(Vec2 offset, double seconds);  // slowing down
    void scrollToEnd(double seconds);            // the last row of a list: bottom, or right
    // The ends: content smaller than the view keeps to the upper left.
    Vec2 lowestOffset() const;
    Vec2 highestOffset() const;
    void onScroll(std::function<void()> call) { scrolled_ = std::move(call); }  // whenever the offset changes

    void setDraggable(bool draggable) { draggable_ = draggable; }
    void setBounces(bool bounces) { bounces_ = bounces; }  // may be pulled beyond its ends; on at first
    void setBar(Color color);                              // a bar that tells the place; none at first
    // How far a finger may stray along its way and still tap. The content follows after a few units anyway.
    void setTapReach(float units) { tapReach_ = units; }
    void forgetTap();  // for the click of a button in a row: the button was meant, not the row

    bool reachable(Vec2 point) const override { return Node::reachable(point) && contains(point); }

protected:
    // Like setOffset, but no further than the ends, and what is under way goes on.
    void keepWithin(Vec2 offset) { place(within(offset)); }
    virtual void moved() {}  // the offset has changed
    // A finger on the content, also on a button in it. It taps unless it strays.
    virtual void touched(Vec2 /*inContainer*/) {}
    virtual void released(bool /*tapped*/) {}

    void drawBranch(Canvas& canvas) override;
    void left() override;

private:
    void fingerDown(const Touch& touch);
    void fingerMoved(const Touch& touch);
    void fingerUp(bool taps);
    void pull(Vec2 by);
    void roll();
    void rollOn(float seconds);
    void wheel(Vec2 notches);
    void place(Vec2 offset);
    Vec2 within(Vec2 offset) const;
    Vec2 along(Vec2 way) const;
    void placeBar();

    std::shared_ptr<Node> container_;
    std::function<void()> scrolled_;
    Scroll way_ = Scroll::Vertical;
    bool draggable_ = true;
    bool bounces_ = true;
    float tapReach_;

    bool tapping_ = false;
    bool dragging_ = false;
    Vec2 pulled_;  // in this frame
    Vec2 speed_;   // units a second
    Running scrolling_;

    std::shared_ptr<ColorLayer> bar_;
};
