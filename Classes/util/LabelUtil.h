#pragma once

#include <memory>
#include <string>

#include "engine/scene/RichText.h"

// The text of buttons, notices and lists.
std::shared_ptr<Label> smallLabel(const std::string& text);

// Gold that somebody has won or lost.
std::shared_ptr<Label> amountLabel(const std::string& text, bool lost);

// One line of a table or a board, with its anchor at a place.
//     addLabel(row, name, {600, 50}, {.color = Color::yellow, .width = 500});
struct TextStyle {
    float scale = 0.67f;
    Color color = Color::white;
    float width = 0;  // a text that would be wider gets smaller; 0: any
    Vec2 anchor{0.5f, 0.5f};
    const char* font = "fonts/normal_40.fnt";
};
std::shared_ptr<Label> addLabel(Node& parent, const std::string& text, Vec2 at, const TextStyle& style = {});
void scaleToFit(Node& node, float scale, float width);  // that scale, or less

// A caption in the middle of a button or a plate: a little higher, where letters look centred, and smaller
// when it would not fit.
std::shared_ptr<Label> addCaption(Node& plate, const std::string& text, float scale = 0.67f,
                                  const std::string& font = "fonts/normal_40.fnt");

// Shortens a label's text until it is no wider; then it ends in "..". The width is meant for a window 1280
// wide.
void cutLabel(Label& label, float width);
// The same for a text that is yet to be shown.
std::string cutStringNew(const std::string& text, float width, int fontSize, float scale);

namespace LabelUtil {
// In a TrueType font; in a box, lines are centred and begin at its top.
std::shared_ptr<Label> createLabelUtil(const std::string& text, int fontSize, Color color,
                                       const std::string& font, Size box = {});
}  // namespace LabelUtil

using QvRichText = RichText;  // one line in several colours
