#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "places/Places.h"

// Each folder of the client includes only what lies under it, so that a reader can stop where his question
// ends.

namespace {

using Texts = std::vector<std::string>;

// From the ground up. A folder stands on the last floor that its path begins with.
const std::vector<Texts> floors{
    {"rules/"},
    {"util/"},
    {"config/"},
    {"state/"},
    {"network/"},
    {"platform/"},
    {"navigator/"},
    {"gui/"},  // the features
    {"gui/table/"},
    {"gui/shed/", "gui/betting/", "gui/arranging/", "gui/dice/"},
    {"gui/capsasusun/", "gui/chan/", "gui/cuoikhun/", "gui/dummy/", "gui/hilo/", "gui/lieng/", "gui/maubinh/",
     "gui/paypock/", "gui/phom/", "gui/pokdeng/", "gui/poker/", "gui/pokerquelm/", "gui/sam/", "gui/slave/",
     "gui/tienlen/", "gui/xito/", "gui/xocdia/"},
    {"gui/unopened/"},
};
// These two put the rest together, as all does that lies beside the folders.
const Texts onTop{"gui/Features.cpp", "gui/Games.cpp"};

struct Place {
    std::size_t floor;
    std::string room;  // games know no other game, and families no other family
};

Place placeOf(const std::string& file) {
    if (std::ranges::count(onTop, file)) return {floors.size(), ""};
    for (std::size_t floor = floors.size(); floor-- > 0;)
        for (const std::string& folder : floors[floor])
            if (file.starts_with(folder)) return {floor, folder};
    return {floors.size(), ""};
}

TEST(Staircase, IncludesOnlyGoDown) {
    const auto root = places::source() / "Classes";
    const std::regex include(R"re(^#include "([^"]+)")re");
    Texts upwards;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        if (!entry.is_regular_file() || entry.path().extension() == ".txt") continue;
        const std::string file = std::filesystem::relative(entry.path(), root).generic_string();
        const Place here = placeOf(file);
        std::ifstream source(entry.path());
        std::smatch name;
        for (std::string line; std::getline(source, line);) {
            if (!std::regex_search(line, name, include) || name[1].str().starts_with("engine/")) continue;
            const Place there = placeOf(name[1]);
            if (there.floor > here.floor || (there.floor == here.floor && there.room != here.room))
                upwards.push_back(file + " includes " + name[1].str());
        }
    }
    EXPECT_EQ(upwards, Texts{});
}

}  // namespace
