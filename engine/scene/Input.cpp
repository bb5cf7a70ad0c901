/*
 * Turns touches, wheel notches, keys and text into calls on the listeners of the running scene's
 * nodes. touchBegan collects claims from the nodes under the finger, front first; touchMoved
 * reports to them, and touchEnded or touchCancelled empties them. look has to run once a frame,
 * since a press is compared with the maps it stores to tell whether the player had time to see his
 * target. Handlers may change the tree or the claims while they run, so claims hold nodes weakly,
 * share ownership of the listeners, and are told from copies.
 */
#include "engine/scene/Input.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

namespace {

// How soon and how near the second half of a double click comes.
constexpr Time clickAgain = 500'000;
constexpr float clickBeside = 40;
constexpr Time timeToSee = 200'000;

using Listens = bool (*)(const Ears&);
using Nodes = std::vector<std::shared_ptr<Node>>;

bool touches(const Ears& ears) {
    return ears.touch != nullptr;
}
bool touchesOrWheels(const Ears& ears) {
    return ears.touch || ears.wheel;
}
bool takesBack(const Ears& ears) {
    return ears.back != nullptr;
}

// The shown nodes that listen, front first: those in front of their parent's picture, the parent, those
// behind it. With a point only those that a finger can reach there.
void listeners(const std::shared_ptr<Node>& node, Listens listens, const Vec2* point, Nodes& out) {
    if (!node->visible() || (point && !node->reachable(*point))) return;
    const auto& children = node->children();
    const auto front =
        std::find_if(children.begin(), children.end(), [](auto& child) { return child->z() >= 0; });
    // Children are kept in rising z, so walking backwards meets the front ones first.
    for (auto child = children.end(); child != front;) listeners(*--child, listens, point, out);
    if (node->ears() && listens(*node->ears())) out.push_back(node);
    for (auto child = front; child != children.begin();) listeners(*--child, listens, point, out);
}

Nodes listeners(Listens listens, const Vec2* point = nullptr) {
    Nodes found;
    if (const auto& scene = Stage::current().scene()) listeners(scene, listens, point, found);
    return found;
}

// Such as the shade behind a dialog.
bool takesEverything(const TouchListener& listener) {
    return listener.swallows && !listener.began;
}

bool isInside(const Node* node, const Node& branch) {
    for (; node; node = node->parent())
        if (node == &branch) return true;
    return false;
}

}  // namespace

bool Input::touchBegan(Vec2 point) {
    Stage& stage = Stage::current();
    if (down_ || !stage.scene()) return false;  // a second finger
    // A touch outside the box of the focused target ends its focus, even if no node takes the
    // touch.
    if (const auto target = focused(); target && !target->place()->contains(point)) focus({});
    down_ = true;
    touch_ = {point, point, point};
    claims_.clear();

    const TouchMap now(*stage.scene(), stage.clock().now());
    const bool soon = lastClick_ && now.time() < lastClick_->before.time() + clickAgain &&
                      (point - lastClick_->point).length() <= clickBeside;
    // A quick second press is judged by the map from before the first one, because that click may
    // have changed what lies here. Otherwise the oldest map kept decides.
    const TouchMap& before = soon ? lastClick_->before : seen_.empty() ? now : seen_.front();
    const TouchMap::Thing &aim = before.at(point), &there = now.at(point);
    // Nobody aims at what takes no press: there he means what has come.
    const bool isMeant = there == aim || (!soon && !aim.takesPresses && now.holds(aim, point));
    const bool again = soon && aim == before.at(lastClick_->point);
    if (isMeant && !again) lastClick_ = {point, now};

    std::shared_ptr<Node> swallower;
    for (const auto& node : listeners(touches, &point)) {
        // A listener before this one may have hidden it, taken it away or told it to listen no more.
        const auto& ears = node->ears()->touch;
        // Without began, the node's own box must hold the point; with it, the handler decides.
        if (!ears || (!ears->began && !node->contains(point)) || !node->onStage() || !node->shown()) continue;
        const auto listener = ears;  // it may replace itself
        // Behind a swallower only its overhearing ancestors still get the touch, which is how a
        // list can be dragged by a button in it.
        if (swallower && !(listener->overhears && isInside(swallower.get(), *node))) continue;
        const bool clicks = isMeant && (!again || node->quick());
        if (!clicks && !listener->overhears) {
            // A press that may not click still must not fall through to what lies behind, so the
            // node swallows it without a claim.
            if (listener->swallows && node->contains(point)) swallower = node;
            continue;
        }
        if (listener->began && !listener->began(touch_)) continue;
        claims_.push_back({node, listener, clicks, node->meaning()});
        if (listener->swallows && !swallower) swallower = node;
        // The claims made so far have already been told of the cancelling.
        if (!down_) return true;  // cancelled meanwhile
    }
    const bool heard = std::ranges::any_of(claims_, &Claim::clicks);
    if (!heard && isMeant && !again) lastClick_.reset();  // it is no half of anything
    return heard;
}

void Input::tell(const Claim& claim, std::function<void(const Touch&)> TouchListener::*what) {
    const auto node = claim.node.lock();
    // A node that has died or left the stage hears nothing more of the touch.
    if (node && node->onStage() && (*claim.listener).*what) ((*claim.listener).*what)(touch_);
}

void Input::touchMoved(Vec2 point) {
    if (!down_) return;
    const auto hasTouch = [this](const Node& node) {
        return std::ranges::any_of(claims_, [&node](const Claim& claim) {
            const auto taker = claim.node.lock();
            return taker && isInside(&node, *taker);  // it may have seized the touch from one of its rows
        });
    };
    // What takes everything there would have had this touch, too; so it has come since, and covers who has
    // it.
    for (const auto& node : listeners(touches, &touch_.start)) {
        // The walk goes front first, so once a holder of the touch turns up, nothing further back
        // can cover it.
        if (hasTouch(*node)) break;
        if (takesEverything(*node->ears()->touch) && node->contains(touch_.start)) return touchCancelled();
    }
    if (point == touch_.point) return;
    // Going from x = 10 to x = 12 leaves previous at 10 and point at 12.
    touch_.previous = std::exchange(touch_.point, point);
    // A handler may seize the touch, which changes the claims.
    const auto claims = claims_;
    for (const Claim& claim : claims)
        if (std::any_of(claims_.begin(), claims_.end(),
                        [&](const Claim& c) { return c.listener == claim.listener; }))
            tell(claim, &TouchListener::moved);
}

void Input::touchEnded(Vec2 point) {
    // The last stretch is reported first. This may also cancel the touch, in which case down_ is
    // already false and nobody is told of an end.
    touchMoved(point);
    if (!std::exchange(down_, false)) return;
    for (const Claim& claim : std::exchange(claims_, {})) {
        const auto node = claim.node.lock();
        // If the node has come to mean something else since the press, lifting the finger cancels
        // instead of clicking.
        const bool clicks = claim.clicks && node && node->meaning() == claim.meaning;
        tell(claim, clicks ? &TouchListener::ended : &TouchListener::cancelled);
    }
}

void Input::touchCancelled() {
    if (!std::exchange(down_, false)) return;
    // The claims are emptied before anybody is told, so a handler that cancels again finds no
    // touch.
    for (const Claim& claim : std::exchange(claims_, {})) tell(claim, &TouchListener::cancelled);
}

void Input::look() {
    Stage& stage = Stage::current();
    if (!stage.scene()) return;
    const Time now = stage.clock().now();
    // The front becomes the youngest map at least timeToSee old. With maps at 0, 100'000, 210'000
    // and now 310'000, the limit is 110'000: the first goes and the one from 100'000 stays in
    // front.
    seen_.emplace_back(*stage.scene(), now);
    while (seen_.size() > 1 && seen_[1].time() <= now - timeToSee) seen_.pop_front();
}

void Input::takeTime() {
    // Without a last click or stored maps, touchBegan compares the present map with itself, so the
    // next press counts as meant.
    lastClick_.reset();
    lastStroke_.reset();
    seen_.clear();
}

void Input::seizeTouch(const Node& by) {
    lastClick_.reset();
    // The claims shrink before the others hear of it, so touchMoved, which checks each claim
    // against claims_, skips those cancelled here.
    const auto mine = std::stable_partition(
        claims_.begin(), claims_.end(), [&](const Claim& claim) { return claim.node.lock().get() == &by; });
    const std::vector<Claim> others(mine, claims_.end());
    claims_.erase(mine, claims_.end());
    for (const Claim& claim : others) tell(claim, &TouchListener::cancelled);
}

void Input::wheel(Vec2 point, Vec2 way) {
    for (const auto& node : listeners(touchesOrWheels, &point)) {
        if (!node->contains(point)) continue;
        if (const auto listener = node->ears()->wheel) {
            (*listener)(way);
            return;
        }
        // The filter asked for a wheel or a touch listener, so without the first there is the
        // second.
        if (takesEverything(*node->ears()->touch)) return;
    }
}

void Input::keyPressed(Key key) {
    const Stroke stroke{key, Stage::current().clock().now()};
    // A refused stroke does not renew lastStroke_. With Back at 0, 300'000 and 600'000, the second
    // is dropped and the third passes, being 600'000 after the first.
    const bool again = lastStroke_ && lastStroke_->key == key && stroke.at < lastStroke_->at + clickAgain;
    if (again && (key == Key::Back || key == Key::Return)) return;
    lastStroke_ = stroke;
    if (const auto target = focused()) {
        target->pressed(key);
        return;
    }
    if (key != Key::Back) return;
    for (const auto& node : listeners(takesBack)) {
        const auto listener = node->ears()->back;
        // A pressed handler called earlier in this loop may have removed this node or its
        // listener.
        if (!listener || !node->onStage()) continue;
        if (listener->pressed && !listener->pressed()) continue;
        // Kept until keyReleased, which acts only if this node is still on stage and still found
        // among the listeners.
        backTaker_ = listener;
        backNode_ = node;
        return;
    }
}

void Input::keyReleased(Key key) {
    if (key != Key::Back) return;
    const auto taker = std::exchange(backTaker_, nullptr);
    const auto node = backNode_.lock();
    if (!taker || !taker->released || !node || !node->onStage()) return;
    for (const auto& other : listeners(takesBack)) {
        if (other == node) return taker->released();
        if (!other->ears()->back->pressed) return;  // it has come in front since
    }
}

void Input::typed(const std::string& utf8) {
    // Text between two strokes separates them, so a Return soon after it is not taken for a
    // repeat.
    lastStroke_.reset();
    if (const auto target = focused()) target->typed(utf8);
}

void Input::composing(const std::string& utf8) {
    if (const auto target = focused()) target->composing(utf8);
}

std::shared_ptr<TextTarget> Input::focused() {
    const auto target = focus_.lock();
    if (!target || target->place()) return target;
    // Asking is enough to end the focus of a target that has lost its place, so focusLost may run
    // from here.
    focus({});
    return nullptr;
}

void Input::focus(std::weak_ptr<TextTarget> target) {
    // Both pointers stay locked to the end, so neither target can die during the calls.
    const auto before = std::exchange(focus_, std::move(target)).lock(), now = focus_.lock();
    if (before == now) return;
    if (before) before->focusLost();
    if (focusChanged_ && focus_.lock() == now) focusChanged_(now.get());  // unless it has been passed on
}
