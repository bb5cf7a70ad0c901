/*
 * Walks a scene once, front to back, and lists the boxes where a touch would meet something;
 * questions about a point are then searches through that list. The scene's own box is added last,
 * as the answer of at() where nothing else is found.
 */
#include "engine/scene/TouchMap.h"

#include <algorithm>

#include "engine/scene/Label.h"

namespace {

// Boxes that don't overlap give a negative width or height, which add() checks for.
Rect common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

}  // namespace

bool TouchMap::Thing::operator==(const Thing& other) const {
    // Compares the owners without locking, so it also works for nodes that are gone. Two empty
    // pointers are equal, which leaves things in rows to be compared by meaning alone.
    return meaning == other.meaning && !node.owner_before(other.node) && !other.node.owner_before(node);
}

TouchMap::TouchMap(const Node& scene, Time now) : time_(now) {
    add(scene, {}, scene.boundingBox(), 0);
    things_.push_back({scene.boundingBox(), scene.weak_from_this()});
}

const TouchMap::Thing& TouchMap::at(Vec2 point) const {
    const auto found =
        std::ranges::find_if(things_, [&](const Thing& thing) { return thing.box.contains(point); });
    return found == things_.end() ? things_.back() : *found;
}

bool TouchMap::holds(const Thing& thing, Vec2 point) const {
    return std::ranges::any_of(things_,
                               [&](const Thing& one) { return one == thing && one.box.contains(point); });
}

// Goes through the scene as a touch does. Outside the window nothing is touched; a row is what it says, for
// lists are often filled anew with the same.
void TouchMap::add(const Node& node, const Affine& above, Rect window, std::size_t row) {
    if (!node.visible() || !node.touchable()) return;
    const Affine place = above * node.toParent();
    const Rect box = common(place.bounds({0, 0, node.size().width, node.size().height}), window);
    const TouchListener* touch = node.ears() ? node.ears()->touch.get() : nullptr;
    const bool isList = touch && touch->overhears, isRow = node.parent() && node.parent()->holdsRows();
    if ((isList || isRow) && (box.width <= 0 || box.height <= 0)) return;
    // A list cuts everything inside it to its own box, and forgets any row that it lies in itself.
    if (isList) window = box, row = 0;
    // The lowest bit keeps this from being 0, which stands for "in no row".
    if (isRow) row = wording(node) | 1;

    const auto& children = node.children();
    const auto front = std::ranges::find_if(children, [](const auto& child) { return child->z() >= 0; });
    // Children with z of 0 or more lie in front of this node and are added before it, the last one
    // first; those below 0 follow after it. This needs the children sorted by z.
    for (auto child = children.end(); child != front;) add(**--child, place, window, row);
    if (touch || isRow) {
        // In a row the node is left out and the row's wording goes into the meaning, so a row
        // filled anew with the same still counts as the same thing.
        const Thing thing{box, row ? std::weak_ptr<const Node>() : node.weak_from_this(),
                          31 * node.meaning() + row, isRow || (touch->began && !isList)};
        things_.push_back(thing);
        // Without a box of its own, such as a hand of cards, it is touched where its children lie.
        if (node.size() == Size{})
            for (const auto& child : children) {
                things_.push_back(thing);
                things_.back().box = place.bounds(child->boundingBox());
            }
    }
    for (auto child = front; child != children.begin();) add(**--child, place, window, row);
}
