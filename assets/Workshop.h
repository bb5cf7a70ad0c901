#pragma once

#include <filesystem>
#include <string>

// Brings the asset folder in line with the catalogue: what is new or changed is drawn, on all cores; files of
// rows that are gone go too. Files in `source/real` are the real art: they take the place of a drawn one of
// the same name. The texts are written in one language, vi or en.
struct Changes {
    int drawn = 0, removed = 0;
};
Changes drawAssets(const std::filesystem::path& source, const std::filesystem::path& target,
                   const std::string& language = "vi");
