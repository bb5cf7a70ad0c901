#pragma once

#include <filesystem>

// Brings the asset folder in line with the catalogue: what is new or changed is drawn, on all cores; files of
// rows that are gone go too. Files in `source/real` are the real art: they take the place of a drawn one of
// the same name, in its size. The texts are Vietnamese; those in the folder "en" are English, for a client
// that looks there first.
struct Changes {
    int drawn = 0, removed = 0;
};
Changes drawAssets(const std::filesystem::path& source, const std::filesystem::path& target);
