// Stand-ins for what is being written right now; each goes when its real file arrives.
#include "engine/Label.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"

struct Pictures::Cache {};
Pictures::Pictures() = default;
Pictures::~Pictures() = default;
