#include "gui/table/parts/Felt.h"

#include "engine/scene/Label.h"
#include "engine/scene/Stage.h"
#include "util/Backgrounds.h"

namespace {
constexpr int below = -1;
}

void addFelt(Node& table, const std::string& leftHalf, float scale, const std::string& title,
             const std::string& backdrop) {
    const Size window = Stage::current().size();
    const auto background = make<NodeBackground>(backdrop);
    background->setPosition(window.middle());
    table.add(background, backdropZ);

    for (const bool right : {false, true}) {
        const auto half = Sprite::create(leftHalf);
        half->setScale(scale * window.width / 1280);
        half->setFlippedX(right);
        half->setAnchor(right ? 0 : 1, .5f);
        half->setPosition(window.middle());
        table.add(half, below);
    }
    addGameName(table, title);
}

void addGameName(Node& table, const std::string& title) {
    const Size window = Stage::current().size();
    const auto name = Label::create(title, "fonts/normal_60.fnt");
    name->setScale(0.67f);
    name->setOpacity(80);
    name->setPosition(window.width / 2, 0.55f * window.height);
    table.add(name, below);
}
