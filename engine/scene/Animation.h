#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Picture.h"
#include "engine/scene/Action.h"

// Pictures that a sprite shows one after another.
struct Animation {
    std::vector<PicturePtr> frames;
    double seconds = 0;  // each

    // Known by a name from then on; none of that name: null.
    static void keep(const std::string& name, Animation animation);
    static std::shared_ptr<const Animation> find(const std::string& name);
};

// Steps for sprites, which end on the last frame.
IntervalPtr animate(const Animation& animation);
IntervalPtr animate(const std::string& name);  // nothing when there is none of that name
