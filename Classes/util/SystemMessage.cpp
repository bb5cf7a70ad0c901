/*
 * Keeps one notice bar in the scene and finds it again by its name, so no pointer to it is held
 * here.
 */
#include "util/SystemMessage.h"

#include "ConfigManager.h"
#include "engine/Stage.h"

namespace {
const std::string shownName = "notice bar";
}

void SystemMessage::setData(const std::string& text, bool repeat) {
    const auto& scene = Stage::current().scene();
    if (!scene || !ConfigManager::getInstance().gamenotification) return;
    // Comes after the checks: with notices switched off, a bar already there stays.
    hide();
    const auto bar = make<SystemMessage>();
    bar->setName(shownName);
    bar->text_ = text;
    bar->repeats_ = repeat;
    scene->add(bar);
}

void SystemMessage::hide() {
    if (const auto& scene = Stage::current().scene())
        if (const auto bar = scene->child(shownName)) bar->remove();
}
