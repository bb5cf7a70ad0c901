/*
 * Keeps lists of the touchable boxes in the scene from the last moments and compares what lay at a
 * point with what lies there now. look adds a list and drops outdated ones, and hasSeen builds a
 * fresh list without storing it. Both go through Looker, which orders the boxes front first.
 */
#include "engine/scene/LastSeen.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/scene/Label.h"

namespace {

constexpr Time timeToSee = 250'000, betweenLooks = 50'000;

// Width or height turns negative when the two do not meet: spans 0 to 10 and 15 to 20 give x = 15
// and width -5.
Rect common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

}  // namespace

bool LastSeen::Thing::operator==(const Thing& other) const {
    // Comparing owners works for dead nodes too, and two empty pointers count as equal.
    return meaning == other.meaning && !node.owner_before(other.node) && !other.node.owner_before(node);
}

// Goes through the scene as a touch does.
class LastSeen::Looker {
public:
    explicit Looker(const Node& scene) { visit(scene, {}, {.window = scene.boundingBox()}); }
    std::vector<Thing> things;

private:
    struct Around {
        Rect window;          // outside it nothing is touched
        std::size_t row = 0;  // what the row says that this is in
        bool isRow = false;
    };

    void visit(const Node& node, const Affine& above, Around around) {
        if (!node.visible() || !node.touchable()) return;
        const Affine place = above * node.toParent();
        const Rect box = common(place.bounds({0, 0, node.size().width, node.size().height}), around.window);
        const bool inSight = box.width > 0 && box.height > 0;
        const TouchListener* touch = node.ears() ? node.ears()->touch.get() : nullptr;
        // Whether this node is a row was set by its parent; the exchange leaves the answer for its
        // own children.
        const bool isList = touch && touch->overhears, isRow = std::exchange(around.isRow, node.holdsRows());
        // Other nodes out of sight are still entered, as their children may lie outside their box.
        if (!inSight && (isList || isRow)) return;
        if (isList) around = {.window = box};
        // The lowest bit keeps a row without text from looking like 0, which means no row.
        if (isRow) around.row = wording(node) | 1;

        const auto& children = node.children();
        const auto front = std::ranges::find_if(children, [](const auto& child) { return child->z() >= 0; });
        for (auto child = children.end(); child != front;) visit(**--child, place, around);
        if (inSight && (touch || isRow)) {
            // Lists are often filled anew with the same: there it only counts what a row says.
            const auto who = around.row ? std::weak_ptr<const Node>() : node.weak_from_this();
            things.push_back({box, who, 31 * node.meaning() + around.row});
        }
        for (auto child = front; child != children.begin();) visit(**--child, place, around);
    }
};

const LastSeen::Thing* LastSeen::Look::thingAt(Vec2 point) const {
    const auto found =
        std::ranges::find_if(things, [&](const Thing& thing) { return thing.box.contains(point); });
    return found == things.end() ? nullptr : &*found;
}

void LastSeen::look(const Node& scene, Time now) {
    // Looks closer than betweenLooks to the last one are skipped, which spares the walk through
    // the scene.
    if (!looks_.empty() && now < looks_.back().at + betweenLooks) return;
    looks_.push_back({now, std::move(Looker(scene).things)});
    while (looks_.size() > 1 && looks_[1].at <= now - timeToSee) looks_.pop_front();
}

bool LastSeen::hasSeen(const Node& scene, Vec2 point, Time now) const {
    if (looks_.empty()) return true;
    const Look present{now, std::move(Looker(scene).things)};
    const Thing *then = looks_.front().thingAt(point), *there = present.thingAt(point);
    // Nothing then and nothing now also counts as seen.
    return then && there ? *then == *there : then == there;
}

void LastSeen::seeAll(const Node& scene) {
    looks_.clear();
    // The smallest time makes this look older than any other, so the next look is not skipped.
    looks_.push_back({std::numeric_limits<Time>::min(), std::move(Looker(scene).things)});
}
