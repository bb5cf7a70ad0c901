/*
 * Keeps the tree of nodes, their place and colour, and the jobs that run on them. Setters only
 * mark a node as changed; visit then works out its look from its parent's on the way down, and a
 * new version number tells the children to do the same. add and remove link nodes and pass
 * entering or leaving the stage down the branch. Children stay sorted by z, which drawing and the
 * search for touch listeners both rely on.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

namespace {

float radians(float degrees) {
    return degrees * std::numbers::pi_v<float> / 180;
}

// One counter serves all nodes, so a child moved to another parent meets a version it has not
// seen. It starts at 1, which leaves 0 for never drawn.
unsigned nextVersion() {
    static unsigned version = 0;
    return ++version;
}

}  // namespace

Node::~Node() {
    // Others may still hold these jobs or children, so the jobs are marked as over and the
    // children lose their pointer to this node.
    for (auto& job : jobs_) job->over = true;
    if (frameJob_) frameJob_->over = true;
    for (auto& child : children_) child->parent_ = nullptr;
}

// --- Place

void Node::setPosition(Vec2 position) {
    position_ = position;
    changed();
}

void Node::setSize(Size size) {
    size_ = size;
    changed();
}

void Node::setAnchor(Vec2 anchor) {
    anchor_ = anchor;
    changed();
}

void Node::setAnchorIgnored(bool ignored) {
    anchorIgnored_ = ignored;
    changed();
}

void Node::setScale(float x, float y) {
    scale_ = {x, y};
    changed();
}

void Node::setRotation(float degrees) {
    rotation_ = degrees;
    changed();
}

void Node::setTurn(float degrees) {
    turn_ = degrees;
    changed();
}

Affine Node::toParent() const {
    // With the anchor ignored, position is the unscaled lower left corner, but scale and rotation
    // still work around the pivot. Position 0, pivot 50 and scale 2 put the corner at 50 - 100 =
    // -50.
    const Vec2 pivot = this->pivot(), at = anchorIgnored_ ? position_ + pivot : position_;
    // A turn narrows the width by its cosine: 60 degrees halves it, and past 90 it becomes
    // negative, which mirrors the picture.
    const float x = turn_ == 0 ? scale_.x : scale_.x * std::cos(radians(turn_));
    Affine to{x, 0, 0, scale_.y, 0, 0};
    if (rotation_ != 0) {
        const float sine = std::sin(radians(rotation_)), cosine = std::cos(radians(rotation_));
        to = {cosine * x, -sine * x, sine * scale_.y, cosine * scale_.y, 0, 0};
    }
    // The shift is still zero here, so this finds where the pivot would land and moves it onto its
    // target.
    const Vec2 corner = at - to.apply(pivot);
    to.tx = corner.x;
    to.ty = corner.y;
    return to;
}

Rect Node::boundingBox() const {
    return toParent().bounds({0, 0, size_.width, size_.height});
}

Vec2 Node::toScene(Vec2 own) const {
    for (const Node* node = this; node; node = node->parent_) own = node->toParent().apply(own);
    return own;
}

Vec2 Node::fromScene(Vec2 scene) const {
    // The recursion starts from the root and brings the point down one parent at a time.
    const Vec2 above = parent_ ? parent_->fromScene(scene) : scene;
    // Every touch asks every node; most are only placed.
    if (rotation_ == 0 && turn_ == 0 && scale_ == Vec2{1, 1})
        return above - position_ + (anchorIgnored_ ? Vec2{} : pivot());
    return toParent().inverse().apply(above);
}

bool Node::contains(Vec2 scenePoint) const {
    return Rect{0, 0, size_.width, size_.height}.contains(fromScene(scenePoint));
}

// --- Look

bool Node::shown() const {
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible_) return false;
    return true;
}

void Node::setColor(Color color) {
    // The alpha stays as it was; only setOpacity changes it.
    color_ = {color.r, color.g, color.b, color_.a};
    changed();
}

void Node::setOpacity(int opacity) {
    // Without the clamp, 300 would wrap round to 44 in eight bits.
    color_.a = static_cast<std::uint8_t>(std::clamp(opacity, 0, 255));
    changed();
}

void Node::setPassesColor(bool passes) {
    passesColor_ = passes;
    changed();
}

void Node::setPassesOpacity(bool passes) {
    passesOpacity_ = passes;
    changed();
}

void Node::visit(Canvas& canvas, const Look& above) {
    if (!visible_) return;
    // A node that neither changed itself nor got a new look from above keeps its version, so its
    // children can keep theirs.
    if (changed_ || seen_ != above.version) {
        look_.place = above.place * toParent();
        look_.color = color_ * above.passed;
        look_.passed = passesColor_ ? look_.color : Color::white;
        // This must follow the line before, which sets all four channels; colour and opacity are
        // passed on independently.
        look_.passed.a = passesOpacity_ ? look_.color.a : 255;
        look_.version = nextVersion();
        seen_ = above.version;
        changed_ = false;
    }
    drawBranch(canvas);
}

void Node::drawBranch(Canvas& canvas) {
    // Children with a negative z come before the node's own picture and so lie behind it.
    visitChildren(canvas, true);
    draw(canvas);
    visitChildren(canvas, false);
}

void Node::visitChildren(Canvas& canvas, bool behind) {
    for (const auto& child : children_)
        if ((child->z_ < 0) == behind) child->visit(canvas, look_);
}

// --- Tree

void Node::add(std::shared_ptr<Node> child, int z, int tag) {
    // Refuses the node itself and all its ancestors, since a ring would keep every walk up the
    // parents from ending.
    for (const Node* node = this; node; node = node->parent_)
        if (node == child.get()) {
            logs::error("a node cannot be its own child");
            return;
        }
    if (child->parent_) child->remove();
    child->z_ = z;
    // Without a tag given, the child keeps the one it has.
    if (tag != noTag) child->tag_ = tag;
    Node& added = *child;
    added.parent_ = this;
    added.changed();
    insert(std::move(child));
    if (onStage_) added.setOnStage(true);
}

void Node::insert(std::shared_ptr<Node> child) {
    // The upper bound puts a child after those with the same z, so the latest one lies in front.
    const auto behind = std::upper_bound(children_.begin(), children_.end(), child->z_,
                                         [](int z, const auto& other) { return z < other->z_; });
    children_.insert(behind, std::move(child));
}

void Node::remove() {
    if (!parent_) return;
    auto& siblings = parent_->children_;
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [this](auto& node) { return node.get() == this; });
    // Dropping the pointer here could destroy this node while the lines below still use it.
    Stage::release(std::move(*place));
    siblings.erase(place);
    // Cleared before the jobs end and the hooks run, so these already find the node without a
    // parent.
    parent_ = nullptr;
    endJobs();
    if (onStage_) setOnStage(false);
}

void Node::removeAll() {
    while (!children_.empty()) children_.back()->remove();
}

void Node::removeTagged(int tag) {
    while (const auto child = childTagged(tag)) child->remove();
}

void Node::setZ(int z) {
    z_ = z;
    if (!parent_) return;
    auto& siblings = parent_->children_;
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [this](auto& node) { return node.get() == this; });
    // Taking it out and inserting it again brings it in front of siblings with the same z, even if
    // z has not changed. The stage hooks do not run.
    auto self = std::move(*place);
    siblings.erase(place);
    parent_->insert(std::move(self));
}

std::shared_ptr<Node> Node::childTagged(int tag) const {
    // Many nodes may have no tag, so asking for noTag finds none of them, and removeTagged(noTag)
    // removes nothing.
    if (tag == noTag) return nullptr;
    for (const auto& child : children_)
        if (child->tag_ == tag) return child;
    return nullptr;
}

std::shared_ptr<Node> Node::childNamed(const std::string& name) const {
    for (const auto& child : children_)
        if (child->name_ == name) return child;
    return nullptr;
}

void Node::setOnStage(bool on) {
    onStage_ = on;
    if (on)
        entered();
    else
        left();
    // The hooks may change the tree, and with it who is still concerned.
    const auto children = children_;
    // Skips a child that has moved away or been switched already, and the rest if this node itself
    // has been switched back.
    for (const auto& child : children)
        if (child->parent_ == this && child->onStage_ != on && onStage_ == on) child->setOnStage(on);
}

// --- Time

Running Node::keep(std::shared_ptr<Job> job) {
    // Finished jobs are swept out only here, when a new one arrives.
    std::erase_if(jobs_, [](const auto& old) { return old->over; });
    jobs_.push_back(job);
    return Running(job);
}

Running Node::run(ActionPtr action) {
    return keep(Stage::current().clock().action(this, std::move(action)));
}

Running Node::every(double seconds, std::function<void()> call) {
    return keep(Stage::current().clock().timer(this, seconds, Clock::forEver, std::move(call)));
}

Running Node::after(double seconds, std::function<void()> call) {
    return keep(Stage::current().clock().timer(this, seconds, 1, std::move(call)));
}

void Node::stopActions() {
    const auto jobs = jobs_;  // stopping may start others
    for (const auto& job : jobs)
        if (job->isAction) job->stop();
}

void Node::endJobs() {
    // Emptied first, so a job started while these stop goes into the new list and does not disturb
    // the loop.
    const auto jobs = std::exchange(jobs_, {});
    for (const auto& job : jobs) job->stop();
    const auto children = children_;
    for (const auto& child : children) child->endJobs();
}

void Node::onFrame(std::function<void(float)> call) {
    // Only one such call runs per node: a new one replaces the old, and an empty one just ends it.
    if (frameJob_) frameJob_->stop();
    frameJob_ = call ? Stage::current().clock().update(this, std::move(call)) : nullptr;
}

// --- Input

Ears& Node::grownEars() {
    if (!ears_) ears_ = std::make_unique<Ears>();
    return *ears_;
}

bool Node::quick() const {
    // Being quick holds for the whole branch below a quick node.
    return quick_ || (parent_ && parent_->quick());
}

void Node::onTouch(TouchListener listener) {
    // A new object replaces the old one instead of altering it, so a touch already claimed goes on
    // with the listener it began with.
    grownEars().touch = std::make_shared<const TouchListener>(std::move(listener));
}

void Node::ignoreTouch() {
    if (ears_) ears_->touch = nullptr;
}

void Node::onBack(BackListener listener) {
    grownEars().back = std::make_shared<const BackListener>(std::move(listener));
}

void Node::onWheel(std::function<void(Vec2)> listener) {
    grownEars().wheel = std::make_shared<const std::function<void(Vec2)>>(std::move(listener));
}

// --- Layer

void Layer::init() {
    setSize(Stage::current().size());
    setAnchor(0.5f, 0.5f);
    // The layer is placed by its corner yet scales and rotates around its centre.
    setAnchorIgnored(true);
}
