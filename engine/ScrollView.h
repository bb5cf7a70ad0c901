#pragma once

#include <functional>
#include <memory>

#include "engine/Node.h"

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
    Size contentSize() const { return container_->size(); }
    virtual void setContentSize(Size size);
    Scroll way() const { return way_; }
    virtual void setWay(Scroll way);

    // Where the container's lower left corner lies in the view: (0, 0) shows the content's lower left end.
    Vec2 offset() const { return container_->position(); }
    void setOffset(Vec2 offset);                 // at once and anywhere, also beyond the ends
    void scrollTo(Vec2 offset, double seconds);  // slowing down; stays within the ends
    void scrollToEnd(double seconds);            // the last row of a list: bottom, or right
    Vec2 lowestOffset() const;                   // shows the content's upper right end
    Vec2 highestOffset() const;
    void onScroll(std::function<void()> call) { scrolled_ = std::move(call); }  // whenever the offset changes

    void setDraggable(bool draggable) { draggable_ = draggable; }
    void setBounces(bool bounces) { bounces_ = bounces; }  // may be pulled beyond its ends; on at first
    void setBar(Color color);  // a bar that tells the place; opacity 0: none, as at first

protected:
    void drawBranch(Canvas& canvas) override;  // clipped to the view
    virtual void moved() {}  // the offset has changed
    // A touch on the content, also on a button in it, until it ends or becomes a drag.
    virtual void touched(Vec2 /*inContainer*/) {}
    virtual void tapped(Vec2 /*inContainer*/) {}
    virtual void untouched() {}

private:
    std::shared_ptr<Node> container_;
    std::function<void()> scrolled_;
    Scroll way_ = Scroll::Vertical;
    bool draggable_ = true;
    bool bounces_ = true;
};
