#include "gui/betting/BetTag.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "gui/table/Seating.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

// By rules::Mark; with the chip at the left, and at the right.
constexpr const char* plates[][2]{{"img/xito/tiencuoc_l.png", "img/xito/tiencuoc_r.png"},
                                  {"img/xito/tangtiento_l.png", "img/xito/tangtiento_r.png"},
                                  {"img/xito/tattay_l.png", "img/xito/tattay_r.png"},
                                  {"img/xito/up_l.png", "img/xito/up_r.png"},
                                  {"img/xito/small_chip_l.png", "img/xito/small_chip_r.png"},
                                  {"img/xito/big_chip_l.png", "img/xito/big_chip_r.png"}};

}  // namespace

void BetTag::init(const TagLook& look, int slot) {
    // The window is no higher for being wider: a larger tag would lie on the cards.
    setScale(shrinking());
    chipRight_ = slot >= look.chipRightFrom;
    plate_ = put(*this, Sprite::create(plates[0][chipRight_]), {chipRight_ ? 10.f : -10.f, 0});
    plate_->setScale(1.6f);
    label_ = put(*this, Label::create("", "fonts/arial.ttf", look.fontSize), {});
    label_->setColor(Color::black);
    label_->setOpacity(180);
}

void BetTag::setAmount(std::int64_t amount) {
    setText("$" + StringUtil::formatMoneyNumber(static_cast<double>(amount)));
}

void BetTag::setText(const std::string& text) {
    constexpr float room = 80;  // beside the chip
    label_->setText(text);
    scaleToFit(*label_, 1, room);
}

void BetTag::setMark(rules::Mark mark) {
    plate_->setPicture(plates[static_cast<int>(mark)][chipRight_]);
    if (mark == rules::Mark::Fold) setText(CFS("xito_up"));
}
