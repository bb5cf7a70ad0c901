/*
 * Draws the lines of tables as thin layers of colour, and takes dates apart.
 */
#include "gui/lottery/LotteryParts.h"

#include "engine/scene/ColorLayer.h"
#include "util/Layout.h"

namespace {
constexpr float thickness = 2;
}

void LotteryParts::addLine(Node& table, Vec2 from, float length, Color color) {
    put(table, ColorLayer::create(color, {length, thickness}), from);
}

void LotteryParts::addWall(Node& table, Vec2 from, float height) {
    put(table, ColorLayer::create(ink, {thickness, height}), from);
}

std::array<std::string, 3> LotteryParts::dayMonthYear(const std::string& date) {
    std::string rest = date;
    const auto next = [&rest] {
        const std::size_t slash = rest.find('/');
        // Without a "/" nothing is cut off, so the whole text ends up as the year.
        if (slash == std::string::npos) return std::string();
        const std::string part = rest.substr(0, slash);
        rest.erase(0, slash + 1);
        return part;
    };
    // Each call cuts the front off rest, so month must be taken first: "3/15/2024 10:20" gives day
    // "15", month "3" and year "2024 10:20".
    const std::string month = next(), day = next();
    return {day, month, rest};
}
