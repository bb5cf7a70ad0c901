/*
 * Writes a hand's name on a ribbon with 10 left free at each end; one fade carries picture and
 * text.
 */
#include "gui/pokerquelm/HandRibbon.h"

#include "util/LabelUtil.h"

void HandRibbon::init() {
    setPicture("img/quelmgame/ribbon1.png");
    label_ = addCaption(*this, "");
    setPassesOpacity(true);
    setOpacity(0);
}

void HandRibbon::setText(const std::string& text) {
    constexpr float rim = 10;
    label_->setText(text);
    scaleToFit(*label_, 0.8f, size().width - 2 * rim);
}
