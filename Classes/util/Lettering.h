#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"

// Where and how a text stands in its parent, as a value for tables of layout.
//     addLabel(*plate, CFS("nguoi_gui"), {.at = {200, 48}});
struct Lettering {
    Vec2 at;
    float scale = 0.67f;
    Vec2 anchor{0.5f, 0.5f};
    const char* font = "fonts/normal_40.fnt";
};

inline std::shared_ptr<Label> addLabel(Node& parent, const std::string& text, const Lettering& lettering) {
    auto label = Label::create(text, lettering.font);
    label->setScale(lettering.scale);
    label->setAnchor(lettering.anchor);
    label->setPosition(lettering.at);
    parent.add(label);
    return label;
}
