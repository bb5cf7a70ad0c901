/*
 * Reads from a scene file where each seat's thirteen cards and two signs lie: read() finds the
 * four groups by name, and readGroup() turns a group's children into places around a fixed point
 * of the window.
 */
#include "gui/capsasusun/Layout.h"

#include "engine/base/Files.h"
#include "gui/table/Seating.h"

namespace {

constexpr Vec2 middles[]{{.5f, .25f}, {.88f, .65f}, {.5f, .77f}, {.12f, .65f}};

// A missing child yields a static empty value, which outlives the call, so the returned reference
// stays valid.
const json::Value& childOf(const json::Value& node, const std::string& name) {
    static const json::Value none;
    for (const json::Value& child : json::array(node, "children"))
        if (json::text(child, "name") == name) return child;
    return none;
}

float number(const json::Value& node, const char* key) {
    return static_cast<float>(json::fraction(node, key));
}

CapsaSusunLayout readGroup(const json::Value& group, Vec2 middle) {
    const float scale = (number(group, "scale") > 0 ? number(group, "scale") : 1) * shrinking();
    const auto placeOf = [&](const std::string& name) {
        const json::Value& node = childOf(group, name);
        // The offsets shrink with the cards: at a scale of 0.5, a card drawn 100 from the middle
        // lies 50 from it.
        return CardPlace{middle + Vec2{number(node, "x"), number(node, "y")} * scale, scale,
                         number(node, "rotation")};
    };
    CapsaSusunLayout places{middle, scale, {}, placeOf("siap").at, placeOf("notSiap").at};
    for (int i = 0; i < rules::cardsInRows; ++i) places.cards[i] = placeOf(std::to_string(i + 1));
    return places;
}

}  // namespace

std::array<CapsaSusunLayout, 4> CapsaSusunLayout::read() {
    const json::Document scene = json::parse(Files::read("Scenes/CapsaSusunLayer.csb").value_or(""));
    std::array<CapsaSusunLayout, 4> all;
    for (int seat = 0; seat < 4; ++seat)
        all[seat] = readGroup(childOf(scene, "Position" + std::to_string(seat)),
                              inWindow(middles[seat].x, middles[seat].y));
    return all;
}
