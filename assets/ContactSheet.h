#pragma once

#include <filesystem>

// For people to look through: writes pictures of all pictures that lie in the asset folder, folder by folder,
// to `pages`. What code will stretch or mirror is also shown that way.
void writeContactSheets(const std::filesystem::path& assets, const std::filesystem::path& pages);
