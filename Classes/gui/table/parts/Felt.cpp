/*
 * Lays the backdrop at the bottom and, one layer above it, the table's two halves and the game's
 * name, so that parts added at 0 or higher cover them.
 */
#include "gui/table/parts/Felt.h"

#include "engine/scene/Label.h"
#include "engine/scene/Stage.h"
#include "gui/table/Seating.h"
#include "util/Backgrounds.h"
#include "util/Layout.h"

namespace {
constexpr int below = -1;
}

void addFelt(Node& table, const std::string& leftHalf, float scale, const std::string& title,
             const std::string& backdrop) {
    // The largest pictures are read side by side, while the rest of the table is built.
    if (!backdrop.empty()) Pictures::preload(backdrop);
    Pictures::preload(leftHalf);

    const Size window = Stage::current().size();
    put(table, make<NodeBackground>(backdrop), window.middle(), backdropZ);

    for (const bool right : {false, true}) {
        const auto half = put(table, Sprite::create(leftHalf), window.middle(), below);
        half->setScale(across(scale));
        // The left half ends at the window's middle and its mirrored copy begins there, so the
        // seam stays in place at any scale.
        half->setFlippedX(right);
        half->setAnchor(right ? 0 : 1, .5f);
    }
    addGameName(table, title);
}

void addGameName(Node& table, const std::string& title) {
    const auto name = put(table, Label::create(title, "fonts/normal_60.fnt"), inWindow(.5f, .55f), below);
    name->setScale(0.67f);
    name->setOpacity(80);
}
