#pragma once

#include <climits>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Action.h"
#include "engine/scene/Touch.h"

class Canvas;

// Where and how a node is drawn.
struct Look {
    Affine place;          // from the node's own space to the scene
    Color color;           // tint and opacity of its own picture
    Color passed;          // what of them reaches its children
    unsigned version = 1;  // another number whenever any of these changes
};

// make<T>(…): how every node comes to life: constructed, then init(…), which may already hand out weak_ptrs.
template <class T, class... Arguments>
std::shared_ptr<T> make(Arguments&&... arguments) {
    auto node = std::make_shared<T>();
    node->init(std::forward<Arguments>(arguments)...);
    return node;
}

// One thing on the stage: a place, a look and children. A parent owns its children; whoever looks up or
// sideways holds a weak_ptr.
class Node : public std::enable_shared_from_this<Node> {
public:
    static constexpr int noTag = INT_MIN;

    static std::shared_ptr<Node> create() { return make<Node>(); }
    Node() = default;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    virtual ~Node();
    void init() {}

    // --- Place: in the parent's content box, origin lower left.
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    Size size() const { return size_; }  // the content's, before scale
    virtual void setSize(Size size);
    // The point that lies on the position and that scale and rotation turn about, as parts of the size.
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor);
    void setAnchor(float x, float y) { setAnchor({x, y}); }
    // When ignored, the lower left corner lies on the position; scale and rotation still use the anchor.
    void setAnchorIgnored(bool ignored);
    float scale() const { return scale_.x; }
    float scaleX() const { return scale_.x; }
    float scaleY() const { return scale_.y; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    float rotation() const { return rotation_; }  // degrees, clockwise
    void setRotation(float degrees);
    float turn() const { return turn_; }  // about the vertical axis: drawn narrower by its cosine
    void setTurn(float degrees);
    // Which of the actions that bring it to a place of their own has it: the latest.
    const Action* mover() const { return mover_; }
    void setMover(const Action* mover) { mover_ = mover; }
    Affine toParent() const;
    Rect boundingBox() const;  // in the parent's space, after scale, rotation and anchor
    Vec2 toScene(Vec2 own) const;
    Vec2 fromScene(Vec2 scene) const;
    bool contains(Vec2 scenePoint) const;

    // --- Look. Neither tint nor opacity reaches the children unless switched on here.
    bool visible() const { return visible_; }
    void setVisible(bool visible) { visible_ = visible; }
    bool shown() const;  // visible, and so is everything above it
    Color color() const { return color_; }
    virtual void setColor(Color color);
    int opacity() const { return color_.a; }
    virtual void setOpacity(int opacity);
    void setPassesColor(bool passes);
    void setPassesOpacity(bool passes);

    // --- Tree. Children are drawn by z, ties in order of adding; those below 0 behind the node's own
    // picture.
    void add(std::shared_ptr<Node> child, int z = 0, int tag = noTag);
    void remove();  // off its parent: ends the actions and timers of the whole branch
    void removeAll();
    void removeTagged(int tag);  // all children with it
    Node* parent() const { return parent_; }
    const std::vector<std::shared_ptr<Node>>& children() const { return children_; }  // in drawing order
    int z() const { return z_; }
    void setZ(int z);
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    // The first direct child with the tag or name, if it is a T.
    template <class T = Node>
    std::shared_ptr<T> child(int tag) const {
        return std::dynamic_pointer_cast<T>(childTagged(tag));
    }
    template <class T = Node>
    std::shared_ptr<T> child(const std::string& name) const {
        return std::dynamic_pointer_cast<T>(childNamed(name));
    }
    bool onStage() const { return onStage_; }  // part of the running scene

    // --- Time. All of it stands still while the node is not part of the running scene.
    Running run(ActionPtr action);
    Running every(double seconds, std::function<void()> call);  // 0: every frame
    Running after(double seconds, std::function<void()> call);
    void stopActions();
    // Called each frame, with its seconds. One for each node; rests while it is off the stage, none: ends.
    void onFrame(std::function<void(float seconds)> call);

    // --- Input. One listener of a kind for each node; rests like onFrame.
    void onTouch(TouchListener listener);
    void onBack(BackListener listener);
    void onWheel(std::function<void(Vec2 way)> listener);
    void ignoreTouch();
    // Off: neither the node nor anything in it takes a touch or the wheel, as with a menu under a dialog.
    void setTouchable(bool touchable) { touchable_ = touchable; }
    bool touchable() const { return touchable_; }
    // For what is pressed fast on purpose, such as cards, steppers and betting fields: the second half of a
    // double click counts as well. It holds for all in it.
    void setQuick() { quick_ = true; }
    bool quick() const;
    // Another number when a press on it would mean something else.
    virtual std::size_t meaning() const { return 0; }
    // Whether its children are rows, which are told apart by what they say.
    virtual bool holdsRows() const { return false; }
    // Whether a finger at that point of the scene can be meant for this branch.
    virtual bool reachable(Vec2) const { return touchable_; }
    const Ears* ears() const { return ears_.get(); }

    void visit(Canvas& canvas, const Look& above);  // draws this branch, if it is to be seen

protected:
    virtual void draw(Canvas&) {}             // the node's own picture
    virtual void drawBranch(Canvas& canvas);  // it and the children, between whom it stands
    virtual void entered() {}                 // the node has become part of the running scene
    virtual void left() {}                    // it no longer is
    const Look& look() const { return look_; }
    void changed() { changed_ = true; }  // it has to be drawn anew; every setter here sees to it

private:
    friend class Stage;
    Vec2 pivot() const { return {anchor_.x * size_.width, anchor_.y * size_.height}; }
    void visitChildren(Canvas& canvas, bool behind);
    std::shared_ptr<Node> childTagged(int tag) const;
    std::shared_ptr<Node> childNamed(const std::string& name) const;
    void insert(std::shared_ptr<Node> child);
    void setOnStage(bool on);
    void endJobs();
    Running keep(std::shared_ptr<Job> job);
    Ears& grownEars();

    Vec2 position_;
    Vec2 anchor_;
    Vec2 scale_{1, 1};
    Size size_;
    float rotation_ = 0;
    float turn_ = 0;
    Color color_;
    int z_ = 0;
    int tag_ = noTag;
    bool anchorIgnored_ = false;
    bool visible_ = true;
    bool touchable_ = true;
    bool quick_ = false;
    bool passesColor_ = false;
    bool passesOpacity_ = false;
    bool onStage_ = false;
    bool changed_ = true;
    unsigned seen_ = 0;  // the version of the look above that look_ was made from
    Look look_;

    const Action* mover_ = nullptr;  // only compared: it may be gone
    Node* parent_ = nullptr;
    std::vector<std::shared_ptr<Node>> children_;
    std::vector<std::shared_ptr<Job>> jobs_;  // actions and timers, which end when the branch is taken off
    std::shared_ptr<Job> frameJob_;
    std::unique_ptr<Ears> ears_;
    std::string name_;
};

// A plain node as large as the window. Its middle is its anchor, but its lower left corner is what is placed.
class Layer : public Node {
public:
    static std::shared_ptr<Layer> create() { return make<Layer>(); }
    void init();
};

// What the stage runs, one at a time.
class Scene : public Layer {
public:
    static std::shared_ptr<Scene> create() { return make<Scene>(); }
};

// The call, as long as the node lives; nothing once it is gone. For whatever can outlive the node: replies,
// pictures by address, dialogs.
template <class Call>
auto whileAlive(Node* node, Call call) {
    return [alive = node->weak_from_this(), call = std::move(call)](auto&&... arguments) {
        if (const auto keep = alive.lock()) call(std::forward<decltype(arguments)>(arguments)...);
    };
}
