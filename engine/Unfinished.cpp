// Stand-ins for what is being written right now; each goes when its real file arrives.
#include "engine/Label.h"
#include "engine/NineSlice.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"

struct Settings::Store {};
Settings::Settings(std::filesystem::path) {}
Settings::~Settings() = default;
void Settings::write() {}

struct Pictures::Cache {};
Pictures::Pictures() = default;
Pictures::~Pictures() = default;
