#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"

class Node;
class Skeleton;

// One of this game's animations, played once.
//     playFigure(marks(), "bom", at, {.stays = 0.9});
struct FigureLook {
    double stays = 0;  // seconds; 0: as long as its parent
    float scale = 0;   // 0: as all things shrink with the window
    const char* track = "animation";
};
std::shared_ptr<Skeleton> playFigure(Node& parent, const std::string& name, Vec2 at,
                                     const FigureLook& look = {});
