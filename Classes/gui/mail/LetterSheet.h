#pragma once

#include "engine/scene/Stage.h"

// Where name, text and button of a letter stand, whether it is written or read: from the sheet's middle.
struct LetterSheet {
    float width = 0.8f * Stage::current().size().width;
    Size name{width, 67};
    Size text{width, 380};
    Vec2 nameAt{0, 95};
    Vec2 textAt{0, -145};
    Vec2 buttonAt{width / 2 - 80, 93};  // on the right end of the name
};
