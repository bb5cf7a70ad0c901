#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/Picture.h"

// The frames that a property list names in the picture beside it. None when one of them is wrong.
std::optional<std::vector<PicturePtr>> readSpriteSheet(const std::string& plist);
