/*
 * Builds a strip of fixed height whose labels start at its right edge and are moved left by
 * actions, either once or in an endless round. The anchor at a label's left end makes x the place
 * where its text begins.
 */
#include "util/FloatingText.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Stage.h"
#include "util/LabelUtil.h"

namespace {

constexpr float height = 70;

std::shared_ptr<FloatingText> strip(float width) {
    auto strip = make<FloatingText>();
    strip->setSize({width, height});
    return strip;
}

void put(FloatingText& strip, const std::shared_ptr<Label>& label, float x) {
    label->setAnchor(0, 0.5f);
    label->setPosition(x, height / 2);
    strip.add(label);
}

}  // namespace

std::shared_ptr<FloatingText> FloatingText::create(const std::string& text, float width) {
    auto line = strip(width);
    const auto label = smallLabel(text);
    put(*line, label, width);
    // The way is the strip's width plus the label's scaled width, so the text begins and ends just
    // outside.
    label->run(moveBy(calculateTime(text), {-(label->boundingBox().width + width), 0}));
    return line;
}

std::shared_ptr<FloatingText> FloatingText::createTextGopY(const std::string& text, float width) {
    constexpr float gap = 100;
    auto line = strip(width);
    for (int copy = 0; copy < 2; ++copy) {
        const auto label = Label::create(text, "fonts/normal_30.fnt");
        label->setScale(0.8f);
        label->setOpacity(100);
        const float length = label->size().width;
        put(*line, label, width + static_cast<float>(copy) * (length + gap));
        // Both copies go equally far in the same time, so their distance holds. With length 500
        // and width 800 they start at 800 and 1400 and go 1900, to -1100 and -500: out of sight
        // before place() puts them back.
        label->run(forever(sequence(place(label->position()),
                                    moveBy(calculateTime(text), {-(2 * length + gap + width), 0}))));
    }
    return line;
}

double FloatingText::calculateTime(const std::string& text) {
    return calculateTime(smallLabel(text)->size().width);
}

double FloatingText::calculateTime(float labelWidth) {
    // With a stage 1280 wide and a label of 600: (980 + 402) / 100 = 13.82 seconds.
    return (Stage::current().size().width - 300 + labelWidth * 0.67f) / 100;
}
