/*
 * Reads a text atlas line by line: a name that opens a block is a picture file, later names in the
 * block are regions, and lines with a colon describe the region before them. Each region is
 * collected in one Region and cut from its page when the next name, a blank line or the end of the
 * file closes it. A region that doesn't fit makes the whole result empty.
 */
#include "engine/drawing/Atlas.h"

#include <array>
#include <filesystem>
#include <sstream>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

// "xy: 2, 4": what stands behind the colon.
std::array<float, 2> numbers(const std::string& text) {
    std::array<float, 2> found{};
    char comma;
    // The stream skips the blanks around the comma; a number that isn't there stays 0.
    std::istringstream(text) >> found[0] >> comma >> found[1];
    return found;
}

struct Region {
    std::string name;
    std::array<float, 2> at{}, size{}, whole{}, offset{};
    bool turned = false;

    void take(const std::string& key, const std::string& value) {
        if (key == "xy") at = numbers(value);
        // The whole size equals the packed size until an "orig" line, which has to come after this
        // one, says otherwise.
        if (key == "size") size = whole = numbers(value);
        if (key == "orig") whole = numbers(value);
        if (key == "offset") offset = numbers(value);
        if (key == "rotate") turned = value.find("true") != std::string::npos;
    }
    // Null when it reaches out of the page.
    PicturePtr cut(const PicturePtr& page) const {
        const auto [width, height] = size;
        // Starts as a copy of the page, so whatever isn't set below is the page's own.
        auto picture = std::make_shared<Picture>(*page);
        picture->name = name;
        picture->turned = turned;
        // A turned region lies on its side in the page: one of 30 by 10 covers 10 by 30 there.
        picture->part = {at[0], at[1], turned ? height : width, turned ? width : height};
        picture->size = {whole[0], whole[1]};
        picture->offset = {offset[0], offset[1]};
        const bool inside = at[0] >= 0 && at[1] >= 0 && width > 0 && height > 0 &&
                            picture->part.right() <= page->part.width &&
                            picture->part.top() <= page->part.height;
        return inside ? picture : nullptr;
    }
};

}  // namespace

std::unordered_map<std::string, PicturePtr> readAtlas(const std::string& path) {
    const auto bytes = Files::read(path);
    if (!bytes) logs::warning("missing atlas: ", path);
    std::unordered_map<std::string, PicturePtr> regions;
    PicturePtr page;
    Region region;
    const auto finish = [&] {
        // A region that doesn't fit is stored as null, for the check at the end to find. Lines
        // about the page itself land in a region without a name, which is dropped here.
        if (page && !region.name.empty()) regions[region.name] = region.cut(page);
        region = {};
    };
    std::istringstream lines(bytes.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        const auto begin = line.find_first_not_of(" \t\r"), colon = line.find(':');
        if (begin == std::string::npos) {
            finish();
            page = nullptr;
        } else if (colon != std::string::npos) {
            region.take(line.substr(begin, colon - begin), line.substr(colon + 1));
        } else {
            finish();
            const std::string name = line.substr(begin, line.find_last_not_of(" \t\r") + 1 - begin);
            if (page)
                region.name = name;
            else
                page = Pictures::get((std::filesystem::path(path).parent_path() / name).string());
        }
    }
    // No further line closes the last region.
    finish();
    for (const auto& [name, picture] : regions) {
        if (picture) continue;
        logs::warning("atlas with a region outside its picture: ", path, ", ", name);
        return {};
    }
    return regions;
}
