#include "util/LabelUtil.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

std::shared_ptr<Label> smallLabel(const std::string& text) {
    auto label = Label::create(text, "fonts/normal_40.fnt");
    label->setScale(0.67f);
    return label;
}

std::shared_ptr<Label> addCaption(Node& plate, const std::string& text, float scale,
                                  const std::string& font) {
    constexpr float rim = 10;
    auto label = Label::create(text, font);
    const float fits = (plate.size().width - 2 * rim) / std::max(1.f, label->size().width);
    label->setScale(std::min(scale, fits));
    label->setPosition(plate.size().middle() + Vec2{0, 3});
    plate.add(label);
    return label;
}

namespace {

void shorten(Label& label, float width) {
    const std::string whole = label.text();
    std::string text = whole;
    while (width < label.size().width * label.scaleX() && text.size() >= 2) {
        text = StringUtil::wholeLetters(text.substr(0, text.size() - 2));
        label.setText(text);
    }
    if (text != whole) label.setText(text + "..");
}

}  // namespace

void cutLabel(Label& label, float width) {
    shorten(label, width / (Stage::current().size().width / 1280));
}

std::string cutStringNew(const std::string& text, float width, int fontSize, float scale) {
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
