#pragma once

#include <algorithm>
#include <string>

#include "engine/scene/Label.h"
#include "util/Layout.h"

// What the Velo edition's screens are put together with.
namespace VeloParts {

constexpr char font[] = "fonts/tahoma.ttf";
constexpr Size sheetSize{1280, 720};

inline std::shared_ptr<Label> write(Node& parent, const std::string& text, float size, Vec2 place,
                                    Color color = Color::white) {
    auto label = put(parent, Label::create(text, font, size), place);
    label->setColor(color);
    return label;
}

// For what is laid out for one window only: in the middle of any, and smaller in a narrower one.
inline float sheetScale() {
    return std::min(1.f, across(1));
}
inline std::shared_ptr<Node> addSheet(Node& parent) {
    auto sheet = put(parent, Node::create(), Stage::current().size().middle());
    sheet->setSize(sheetSize);
    sheet->setAnchor(0.5f, 0.5f);
    sheet->setScale(sheetScale());
    return sheet;
}

}  // namespace VeloParts
