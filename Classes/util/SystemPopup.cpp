#include "util/SystemPopup.h"

#include "engine/Actions.h"
#include "engine/Stage.h"

void SystemPopup::showWithContent(const std::string& text) {
    remove();
    const auto& scene = Stage::current().scene();
    if (!scene) return;
    const auto popup = make<SystemPopup>();
    popup->text_ = text;
    scene->add(popup, shownZ, shownTag);
    popup->run(sequence(delay(4.6), removeSelf()));
}

void SystemPopup::remove() {
    if (const auto& scene = Stage::current().scene())
        if (const auto popup = scene->child<SystemPopup>(shownTag)) popup->Node::remove();
}
