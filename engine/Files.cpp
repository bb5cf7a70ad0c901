/*
 * Turns asset names into files by trying the stage's asset folders in order, and reads them whole;
 * a name that could lead out of those folders finds nothing.
 */
#include "engine/Files.h"

#include <fstream>
#include <iterator>

#include "engine/Stage.h"

namespace Files {

std::filesystem::path find(const std::string& asset) {
    const std::filesystem::path name(asset);
    // Joined to a folder, an absolute name would replace it.
    if (asset.empty() || name.is_absolute()) return {};
    for (const auto& step : name)
        if (step == "..") return {};
    std::error_code none;
    for (const auto& folder : Stage::current().options().assets)
        if (std::filesystem::is_regular_file(folder / name, none)) return folder / name;
    return {};
}

std::optional<std::string> read(const std::string& asset) {
    const auto path = find(asset);
    if (path.empty()) return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

}  // namespace Files
