#pragma once

#include <filesystem>

// Where this checkout and its drawn art lie.
namespace places {
std::filesystem::path assets();
std::filesystem::path source();
std::filesystem::path pagePainter();
}  // namespace places
