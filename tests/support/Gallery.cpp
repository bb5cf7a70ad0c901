/*
 * Looks for texts and buttons of a scene that get in each other's way, and joins pictures into one
 * sheet. Sight does all its work while it is constructed: look walks the tree in drawing order,
 * note turns nodes into entries of things_, and compare then takes each pair of entries. The place
 * in that list stands for depth, so the order of the walk decides what counts as covered. Findings
 * gather as lines in complaints, which unreadable hands back.
 */
#include "support/Gallery.h"

#include <algorithm>

#include "engine/scene/ClipNode.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "places/Places.h"

namespace {

// Two opposite corners are enough here; min and abs keep the size positive when a node is mirrored
// or upside down.
Rect inScene(const Node& node) {
    const Vec2 a = node.toScene({0, 0}), b = node.toScene({node.size().width, node.size().height});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// Compares left and right edges only, with half a unit to spare; heights are checked by the caller
// where they matter.
bool holds(const Rect& box, const Rect& text) {
    constexpr float rounding = 0.5f;
    return text.x >= box.x - rounding && text.right() <= box.right() + rounding;
}

// Everything on the scene that can be read, pressed or hides what lies behind it, from back to front.
struct Thing {
    enum Kind { Text, Press, Cover } kind;
    Rect box;
    std::string name;
};

class Sight {
public:
    explicit Sight(const Stage& stage) : window_{0, 0, stage.size().width, stage.size().height} {
        if (stage.scene()) look(*stage.scene(), false);
        for (std::size_t front = 0; front < things_.size(); ++front)
            for (std::size_t back = 0; back < front; ++back) compare(back, front);
    }
    std::string complaints;

private:
    static constexpr int faint = 100;  // of 255: what is written so is part of the felt

    void look(const Node& node, bool scrolls) {
        if (!node.visible() || node.opacity() == 0) return;
        // What scrolls is cut off on purpose.
        scrolls |= dynamic_cast<const ScrollView*>(&node) || dynamic_cast<const ClipNode*>(&node);
        // Children with a negative z lie behind their parent, so they must enter the list before
        // it.
        for (const auto& child : node.children())
            if (child->z() < 0) look(*child, scrolls);
        note(node, scrolls);
        for (const auto& child : node.children())
            if (child->z() >= 0) look(*child, scrolls);
    }

    void note(const Node& node, bool scrolls) {
        const Rect box = inScene(node);
        if (const auto* label = dynamic_cast<const Label*>(&node)) {
            if (label->text().empty() || scrolls) return;
            const Node* plate = node.parent();
            const bool isPlate = dynamic_cast<const Sprite*>(plate) || dynamic_cast<const Button*>(plate);
            // A label gets one complaint at most: its plate is looked at only when it is within
            // the window.
            if (!holds(window_, box) || box.y < 0 || box.top() > window_.height)
                complaints += "leaves the window: " + label->text() + '\n';
            else if (isPlate && !holds(inScene(*plate), box))
                complaints += "wider than its plate: " + label->text() + '\n';
            // A line is a good deal higher than its letters.
            const float air = 0.25f * box.height;
            // A text box 40 high loses 10 above and 10 below, so lines that touch only with their
            // empty edges don't count as overlapping.
            if (node.opacity() >= faint)
                things_.push_back(
                    {Thing::Text, {box.x, box.y + air, box.width, box.height - 2 * air}, label->text()});
        } else if (const auto* button = dynamic_cast<const Button*>(&node)) {
            // The cover goes in right before the press area of the same button; compare relies on
            // this order. A button that is disabled or scrolls is a cover only.
            things_.push_back({Thing::Cover, box, {}});
            const float rim = 0.1f;  // many are round
            // A button of 100 by 50 counts as 80 by 40, starting 10 and 5 further in.
            if (button->enabled() && !scrolls)
                things_.push_back({Thing::Press,
                                   {box.x + rim * box.width, box.y + rim * box.height,
                                    (1 - 2 * rim) * box.width, (1 - 2 * rim) * box.height},
                                   button->picture()});
        } else if (node.opacity() >= faint &&
                   (dynamic_cast<const Sprite*>(&node) || dynamic_cast<const ColorLayer*>(&node))) {
            things_.push_back({Thing::Cover, box, {}});
        }
    }

    void compare(std::size_t back, std::size_t front) {
        const Thing &lower = things_[back], &upper = things_[front];
        // Only text against text and button against button matter; covers serve just to excuse
        // such pairs.
        if (lower.kind != upper.kind || lower.kind == Thing::Cover) return;
        const Rect both = common(lower.box, upper.box);
        if (both.width <= 0 || both.height <= 0) return;
        // A corner does no harm. A page that takes touches is no second button, and may cover on purpose.
        const float lowerArea = areaOf(lower.box), upperArea = areaOf(upper.box), part = areaOf(both);
        const float smaller = std::min(lowerArea, upperArea);
        if (part < 0.08f * smaller) return;
        // Buttons of areas 1000 and 200 pass, as 1000 is more than 4 times 200. So does an upper
        // one that hides over nine tenths of the lower.
        if (upper.kind == Thing::Press &&
            (std::max(lowerArea, upperArea) > 4 * smaller || part > 0.9f * lowerArea))
            return;
        // A cover counts only if it hides the whole overlap, not a part of it.
        const auto hides = [&](const Thing& thing) {
            return thing.kind == Thing::Cover && common(thing.box, both) == both;
        };
        // A button covers, too: between two of them only a third counts.
        const auto from = things_.begin() + static_cast<std::ptrdiff_t>(back) + 1;
        // For a button the last entry before it is its own cover, which would otherwise excuse
        // each overlap with a button below.
        const auto to = things_.begin() + static_cast<std::ptrdiff_t>(front) - (upper.kind == Thing::Press);
        if (std::any_of(from, to, hides)) return;
        complaints += (upper.kind == Thing::Text ? "lies on another text: " : "lies on another button: ") +
                      upper.name + " on " + lower.name + '\n';
    }

    static float areaOf(const Rect& box) { return box.width * box.height; }
    // Boxes that lie apart give a negative width or height, so callers must test for that before
    // they use the area.
    static Rect common(const Rect& a, const Rect& b) {
        const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
        return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
    }

    Rect window_;
    std::vector<Thing> things_;
};

}  // namespace

std::string unreadable(const Stage& stage) {
    return Sight(stage).complaints;
}

bool Gallery::savePng(const std::string& name) const {
    constexpr int gap = 8;
    const int width = pictures_.at(0).width, height = pictures_[0].height;
    // Rounds up: 7 pictures in 3 columns need (7 + 2) / 3 = 3 rows. With no picture at all, at(0)
    // above has already thrown.
    const int rows = (static_cast<int>(pictures_.size()) + columns_ - 1) / columns_;
    Pixels sheet(columns_ * (width + gap) - gap, rows * (height + gap) - gap);
    // In 3 columns, picture 4 goes to column 1 of row 1; with pictures 100 wide it starts at x =
    // 108. Rows are copied one by one, as those of the sheet are longer.
    for (int i = 0; i < static_cast<int>(pictures_.size()); ++i)
        for (int y = 0; y < height; ++y)
            std::copy_n(pictures_[i].at(0, y), 4 * width,
                        sheet.at(i % columns_ * (width + gap), i / columns_ * (height + gap) + y));
    const std::filesystem::path folder = places::source() / "build/gallery";
    std::filesystem::create_directories(folder);
    return sheet.savePng(folder / name);
}
