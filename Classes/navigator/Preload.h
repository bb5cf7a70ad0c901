#pragma once

#include <vector>

#include "engine/drawing/Picture.h"

// What later screens take by name: the animations "*e1" to "*e12" (emoticons), "xocdia_win" and "light", and
// the frames of the network sign. No picture is decoded yet.
void nameAnimations();

// That, and their pictures, while the first screen is shown. The pages of the skeletons come in batches,
// timed by the node.
void preloadResources(Node& timer);
std::vector<PicturePtr> picturesToReadAhead();  // on every device; once the animations are named
