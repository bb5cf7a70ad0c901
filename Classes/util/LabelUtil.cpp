/*
 * Creates labels in the usual fonts and makes them fit a width, either by scaling them down or by
 * cutting their text. Scaling compares the width with the node's unscaled size, cutting with the
 * size times the current scale, so a label's scale must be set before it is cut.
 */
#include "util/LabelUtil.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

std::shared_ptr<Label> smallLabel(const std::string& text) {
    auto label = Label::create(text, "fonts/normal_40.fnt");
    label->setScale(0.67f);
    return label;
}

std::shared_ptr<Label> amountLabel(const std::string& text, bool lost) {
    return Label::create(text, lost ? "fonts/white_gray_50.fnt" : "fonts/orange_yellow_50.fnt");
}

std::shared_ptr<Label> addLabel(Node& parent, const std::string& text, Vec2 at, const TextStyle& style) {
    auto label = Label::create(text, style.font);
    label->setScale(style.scale);
    // Replaces the scale just set; with a width of 0 that scale stands.
    if (style.width > 0) scaleToFit(*label, style.scale, style.width);
    label->setColor(style.color);
    label->setAnchor(style.anchor);
    label->setPosition(at);
    parent.add(label);
    return label;
}

void scaleToFit(Node& node, float scale, float width) {
    // The quotient is the scale at which the node just fits: 1000 wide for a width of 500 gives
    // 0.5, while 400 wide gives 1.25 and keeps a scale of 0.67. An empty text counts as 1 wide,
    // which avoids dividing by zero.
    node.setScale(std::min(scale, width / std::max(1.f, node.size().width)));
}

std::shared_ptr<Label> addCaption(Node& plate, const std::string& text, float scale,
                                  const std::string& font) {
    constexpr float rim = 10;
    return addLabel(plate, text, plate.size().middle() + Vec2{0, 3},
                    {.scale = scale, .width = plate.size().width - 2 * rim, .font = font.c_str()});
}

namespace {

void shorten(Label& label, float width) {
    const std::string whole = label.text();
    std::string text = whole;
    while (width < label.size().width * label.scaleX() && text.size() >= 2) {
        // Two bytes go at a time, which may split a letter of several bytes, so wholeLetters
        // tidies the rest before it is measured again. The dots come after the last measurement
        // and aren't counted in the width.
        text = StringUtil::wholeLetters(text.substr(0, text.size() - 2));
        label.setText(text);
    }
    if (text != whole) label.setText(text + "..");
}

}  // namespace

void cutLabel(Label& label, float width) {
    // In a window 1600 wide the factor is 1.25, so a width of 250 becomes 200.
    shorten(label, width / (Stage::current().size().width / 1280));
}

std::string cutStringNew(const std::string& text, float width, int fontSize, float scale) {
    // This label is never added to a parent; it only measures. The width is taken as it is,
    // without regard to the window.
    const auto label = Label::create(text, "fonts/normal_" + std::to_string(fontSize) + ".fnt");
    label->setScale(scale);
    shorten(*label, width);
    return label->text();
}

std::shared_ptr<Label> LabelUtil::createLabelUtil(const std::string& text, int fontSize, Color color,
                                                  const std::string& font, Size box) {
    auto label = Label::create(text, font, static_cast<float>(fontSize));
    label->setColor(color);
    label->setAlign(Align::Center);
    if (box != Size{}) label->setBox(box);
    return label;
}
