/*
 * Loads one of the game's Spine animations, plays a track on it at z 1000 in its parent, and
 * removes it after a set time or else leaves it to the parent.
 */
#include "gui/capsasusun/Effects.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Skeleton.h"
#include "gui/table/Seating.h"
#include "util/Layout.h"

std::shared_ptr<Skeleton> playFigure(Node& parent, const std::string& name, Vec2 at, const FigureLook& look) {
    constexpr int inFront = 1000;
    const std::string folder = "spine/capsasusun/" + name;
    const auto figure =
        put(parent, Skeleton::create(folder + "/skeleton.json", folder + "/skeleton.atlas"), at, inFront);
    figure->setScale(look.scale > 0 ? look.scale : shrinking());
    figure->play(look.track);
    if (look.stays > 0) figure->run(sequence(delay(look.stays), removeSelf()));
    return figure;
}
