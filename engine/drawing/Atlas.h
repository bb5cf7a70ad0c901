#pragma once

#include <string>
#include <unordered_map>

#include "engine/drawing/Picture.h"

// The regions that an atlas file names in the pictures beside it. Empty, with a line in the log, when it is
// missing or one of its regions is wrong.
std::unordered_map<std::string, PicturePtr> readAtlas(const std::string& path);
