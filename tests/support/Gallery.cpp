#include "support/Gallery.h"

#include <algorithm>

#include "engine/scene/ClipNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "places/Places.h"

namespace {

Rect inScene(const Node& node) {
    const Vec2 a = node.toScene({0, 0}), b = node.toScene({node.size().width, node.size().height});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

bool holds(const Rect& box, const Rect& text) {
    constexpr float rounding = 0.5f;
    return text.x >= box.x - rounding && text.right() <= box.right() + rounding;
}

void check(const Node& node, const Rect& window, std::string& complaints) {
    if (!node.visible() || node.opacity() == 0) return;
    // What scrolls is cut off on purpose.
    if (dynamic_cast<const ScrollView*>(&node) || dynamic_cast<const ClipNode*>(&node)) return;
    if (const auto* label = dynamic_cast<const Label*>(&node); label && !label->text().empty()) {
        const Node* plate = node.parent();
        const bool isPlate = dynamic_cast<const Sprite*>(plate) || dynamic_cast<const Button*>(plate);
        const Rect text = inScene(node);
        if (!holds(window, text) || text.y < 0 || text.top() > window.height)
            complaints += "leaves the window: " + label->text() + '\n';
        else if (isPlate && !holds(inScene(*plate), text))
            complaints += "wider than its plate: " + label->text() + '\n';
    }
    for (const auto& child : node.children()) check(*child, window, complaints);
}

}  // namespace

std::string unreadable(const Stage& stage) {
    std::string complaints;
    if (stage.scene()) check(*stage.scene(), {0, 0, stage.size().width, stage.size().height}, complaints);
    return complaints;
}

bool Gallery::savePng(const std::string& name) const {
    constexpr int gap = 8;
    const int width = pictures_.at(0).width, height = pictures_[0].height;
    const int rows = (static_cast<int>(pictures_.size()) + columns_ - 1) / columns_;
    Pixels sheet(columns_ * (width + gap) - gap, rows * (height + gap) - gap);
    for (int i = 0; i < static_cast<int>(pictures_.size()); ++i)
        for (int y = 0; y < height; ++y)
            std::copy_n(pictures_[i].at(0, y), 4 * width,
                        sheet.at(i % columns_ * (width + gap), i / columns_ * (height + gap) + y));
    const std::filesystem::path folder = places::source() / "build/gallery";
    std::filesystem::create_directories(folder);
    return sheet.savePng(folder / name);
}
