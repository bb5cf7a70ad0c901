#pragma once

#include <filesystem>

// Copies a free font of the distribution under the name the client asks for.
void copyTrueType(const std::filesystem::path& file);
