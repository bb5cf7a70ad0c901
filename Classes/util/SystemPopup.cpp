/*
 * Shows a text in a bubble made to its measure, and finds that bubble again by its type among the
 * scene's children.
 */
#include "util/SystemPopup.h"

#include "engine/scene/Stage.h"
#include "util/LabelUtil.h"

void SystemPopup::showWithContent(const std::string& text) {
    remove();
    const auto& scene = Stage::current().scene();
    if (!scene) return;
    const auto label = smallLabel(text);
    // The wrap width counts before scaling: at a scale of 0.5, a scene 900 wide gives 1600, which
    // shows as 800.
    label->setWrapWidth((scene->size().width - 100) / label->scale());
    label->setAlign(Align::Center);
    const Size shown = label->boundingBox().size();
    const auto popup = make<SystemPopup>(Size{shown.width + 20, shown.height + 20});
    popup->text_ = text;
    label->setPosition(popup->bubble()->size().middle() + Vec2{0, 3});
    popup->bubble()->add(label);
    popup->setPosition(scene->size().middle());
    scene->add(popup, 50);
}

void SystemPopup::remove() {
    // Node's remove() has to be named, since the static one here hides it and would call itself
    // without end.
    if (const auto popup = shown()) popup->Node::remove();
}

std::shared_ptr<SystemPopup> SystemPopup::shown() {
    if (const auto& scene = Stage::current().scene())
        for (const auto& child : scene->children())
            if (auto popup = std::dynamic_pointer_cast<SystemPopup>(child)) return popup;
    return nullptr;
}
