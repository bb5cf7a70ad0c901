#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Touch.h"
#include "engine/scene/TouchMap.h"

class Node;

enum class Key { Back, Return, Tab, Erase, Delete, Left, Right, Up, Down, Home, End };

// Who has the focus gets every key and all text, until a touch falls elsewhere.
class TextTarget {
public:
    virtual ~TextTarget() = default;
    virtual void typed(const std::string& utf8) = 0;  // or pasted
    // What an input method holds ready; it takes the place of what it held before.
    virtual void composing(const std::string& /*utf8*/) {}
    virtual void pressed(Key key) = 0;
    virtual void focusLost() = 0;
    // Its box in the scene; none while it cannot be seen, which ends its focus.
    virtual std::optional<Rect> place() const = 0;
};

// Brings touches, keys and typed text to the nodes of the running scene. One finger at a time.
//
// A press means what he saw. It clicks nothing, and may only drag a list, when it is the second half of a
// double click, or when something else lay there until a moment ago.
class Input {
public:
    bool touchBegan(Vec2 point);  // false: nobody takes it for a press
    void touchMoved(Vec2 point);
    void touchEnded(Vec2 point);
    void touchCancelled();
    // Whoever overhears a touch may make it its own: all others that claimed it are told it is cancelled.
    void seizeTouch(const Node& by);

    void look();  // once a frame: what can be touched now
    // For whoever presses without looking on and waiting: the next press is one that took its time.
    void takeTime();

    void wheel(Vec2 point, Vec2 way);  // in notches: right and away from the player

    void keyPressed(Key key);
    void keyReleased(Key key);
    void typed(const std::string& utf8);
    void composing(const std::string& utf8);

    void focus(std::weak_ptr<TextTarget> target);  // an empty one: nobody has it
    std::shared_ptr<TextTarget> focused();
    // For the window system: somebody wants a keyboard now, or nobody does any more (null).
    void onFocus(std::function<void(const TextTarget*)> call) { focusChanged_ = std::move(call); }

private:
    struct Claim {
        std::weak_ptr<Node> node;
        std::shared_ptr<const TouchListener> listener;
        bool clicks;
        std::size_t meaning;  // when the finger came down
    };
    struct Click {
        Vec2 point;
        TouchMap before;  // it did anything
    };
    struct Stroke {
        Key key;
        Time at;
    };
    void tell(const Claim& claim, std::function<void(const Touch&)> TouchListener::*what);

    Touch touch_;
    bool down_ = false;
    std::deque<TouchMap> seen_;  // in the last moments
    std::optional<Click> lastClick_;
    std::optional<Stroke> lastStroke_;
    std::vector<Claim> claims_;
    std::shared_ptr<const BackListener> backTaker_;
    std::weak_ptr<Node> backNode_;
    std::weak_ptr<TextTarget> focus_;
    std::function<void(const TextTarget*)> focusChanged_;
};
