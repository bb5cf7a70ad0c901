/*
 * Puts chip sprites on a layer and removes them; both removals empty the list first, so clear()
 * leaves chips already flying home alone.
 */
#include "gui/dice/LaidChips.h"

#include "engine/scene/Actions.h"
#include "util/Layout.h"

Sprite& LaidChips::lay(Node& layer, int field, const PicturePtr& picture, Vec2 from) {
    keep({field, put(layer, Sprite::create(picture), from)});
    return *chips_.back().sprite;
}

void LaidChips::takeBack(Vec2 seat, double seconds) {
    for (const Chip& chip : release()) chip.sprite->run(sequence(moveTo(seconds, seat), removeSelf()));
}

void LaidChips::clear() {
    for (const Chip& chip : release()) chip.sprite->remove();
}
