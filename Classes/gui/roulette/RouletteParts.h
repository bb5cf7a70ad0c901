#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "util/Layout.h"

// The roulette is laid out by hand: nearly everything is a node at a place, in a size.
template <class Part>
std::shared_ptr<Part> putScaled(Node& parent, std::shared_ptr<Part> part, Vec2 place, float scale) {
    part->setScale(scale);
    return put(parent, std::move(part), place);
}

inline Vec2 partsOf(const Node& node, Vec2 parts) {
    return {parts.x * node.size().width, parts.y * node.size().height};
}

inline constexpr const char* rouletteFont = "fonts/normal_40.fnt";

inline std::shared_ptr<Label> rouletteLabel(const std::string& text) {
    return Label::create(text, rouletteFont);
}
