#pragma once

#include <memory>
#include <string>

#include "engine/scene/RichText.h"

// The text of buttons, notices and lists.
std::shared_ptr<Label> smallLabel(const std::string& text);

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
