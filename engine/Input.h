#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Touch.h"

class Node;

enum class Key { Back, Return, Erase, Delete, Left, Right, Up, Down, Home, End, Paste };

// Who has the focus gets every key and typed text.
class TextTarget {
public:
    virtual ~TextTarget() = default;
    virtual void typed(const std::string& utf8) = 0;
    virtual void pressed(Key key) = 0;
    virtual void focusLost() = 0;
};

// Brings touches, keys and typed text to the nodes of the running scene. One finger at a time.
class Input {
public:
    void touchBegan(Vec2 point);
    void touchMoved(Vec2 point);
    void touchEnded(Vec2 point);
    void touchCancelled();
    // Whoever overhears a touch may make it its own: all others that claimed it are told it is cancelled.
    void seizeTouch(const Node& by);

    void wheel(Vec2 point, Vec2 way);  // in notches: right and away from the player

    void keyPressed(Key key);
    void keyReleased(Key key);
    void typed(const std::string& utf8);

    void focus(std::weak_ptr<TextTarget> target);  // an empty one: nobody has it
    std::shared_ptr<TextTarget> focused() const { return focus_.lock(); }

private:
    struct Claim {
        std::weak_ptr<Node> node;
        std::shared_ptr<const TouchListener> listener;
    };
    void tell(const Claim& claim, std::function<void(const Touch&)> TouchListener::*what);

    Touch touch_;
    bool down_ = false;
    std::vector<Claim> claims_;
    std::shared_ptr<const BackListener> backTaker_;
    std::weak_ptr<Node> backNode_;
    std::weak_ptr<TextTarget> focus_;
};
