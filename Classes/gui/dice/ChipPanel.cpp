/*
 * Lays out a row of chips with captions, the three bet buttons and the bank button, and remembers
 * which chip is chosen. It sends nothing and knows no rules: the owner attaches the handlers of
 * the public buttons and turns chosen() into an amount. choose() and showValues() both end in
 * sizeCaptions(), which settles the size of the captions. What serves betting hangs on betting_,
 * so that showBanker() can hide it in one go and leave the bank button.
 */
#include "gui/dice/ChipPanel.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/dice/Fit.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

template <class Thing>
std::shared_ptr<Thing> putInRow(Node& parent, std::shared_ptr<Thing> thing, const ChipPanel::Row& row,
                                int index) {
    thing->setScale(shrunk(row.scale));
    return put(parent, thing, fitted(row.first + Vec2{row.step * static_cast<float>(index), 0}));
}

std::shared_ptr<Button> addButton(Node& parent, const ChipPanel::Buttons& look, int index) {
    return putInRow(parent, Button::create(look.picture, look.pressed), look.row, index);
}

}  // namespace

void ChipPanel::init(const Look& look) {
    look_ = look;
    betting_ = put(*this, Node::create(), {});
    // Added before the chips, so that it lies behind them.
    if (look.chips.ring) ring_ = putInRow(*betting_, Sprite::create(look.chips.ring), look.chips.row, 0);
    for (int index = 0; index <= allIn; ++index) addChip(index);
    chips_[allIn].caption->setText(CFS(look.captions.allInKey));
    // Needs all five chips, since it goes through their buttons and captions.
    choose(0);

    int index = 0;
    for (const auto& [button, key] :
         {std::pair{&twice, "btn_x2"}, {&again, "btn_re_bet"}, {&cancel, "btn_cancel_bet"}}) {
        *button = addButton(*betting_, look.commands, index++);
        addCaption(**button, CFS(key), look.commands.caption);
    }
    bank = addButton(*this, look.bank, 0);
    bankCaption_ = addCaption(*bank, "");
    showBanker(false);
}

void ChipPanel::addChip(int index) {
    const auto button =
        putInRow(*betting_, Button::create(StringUtil::fill(look_.chips.picture, {index + 1})),
                 look_.chips.row, index);
    button->setQuick();
    // Only the press counts here, not the release, so the picture changes while the finger is
    // still down.
    if (look_.chips.inHand)
        button->onPress([this, index](bool down) {
            if (down) choose(index);
        });
    else
        button->onClick([this, index] { choose(index); });
    const Vec2 at = button->position() - Vec2{0, shrunk(look_.captions.below)};
    // The caption hangs on betting_ and not on the button, so the button's scale doesn't reach it
    // and sizeCaptions() can set its own.
    chips_[index] = {button, addLabel(*betting_, "", at, {.color = Color::yellow})};
}

void ChipPanel::choose(int chip) {
    chosen_ = chip;
    if (ring_) ring_->setPosition(chips_[chip].button->position());
    // Without inHand the loop doesn't run at all, and the chips keep the picture they were made
    // with.
    for (int index = 0; look_.chips.inHand && index <= allIn; ++index)
        chips_[index].button->setPictures(
            StringUtil::fill(index == chip ? look_.chips.inHand : look_.chips.picture, {index + 1}));
    sizeCaptions(look_.captions.grow);
}

void ChipPanel::showValues(const std::vector<std::int64_t>& values) {
    const char* format = look_.captions.formatKey;
    // Leaves out the last chip, which keeps its words. values needs at least four entries, or at()
    // throws.
    for (int index = 0; index < allIn; ++index) {
        const std::string amount = StringUtil::formatMoneyNumber(static_cast<double>(values.at(index)));
        chips_[index].caption->setText(format ? StringUtil::fill(CFS(format), {amount}) : amount);
    }
    sizeCaptions(0);
}

void ChipPanel::sizeCaptions(double seconds) {
    for (int index = 0; const auto& [button, caption] : chips_) {
        const auto& scales = index == allIn ? look_.captions.allIn : look_.captions.amount;
        // A caption 160 wide on a chip 100 wide may grow to 0.625 at most, even if its scale asks
        // for 0.8. The lower limit of 1 avoids a division by zero for an empty caption.
        const float fits = button->boundingBox().width / std::max(1.f, caption->size().width);
        // The comparison picks entry 1 for the chosen chip and 0 for the others.
        const float scale = std::min(shrunk(scales[index++ == chosen_]), fits);
        // A growth still running from an earlier choice would work against the new scale.
        caption->stopActions();
        if (seconds > 0)
            caption->run(scaleTo(seconds, scale));
        else
            caption->setScale(scale);
    }
}

void ChipPanel::showBanker(bool isBanker) {
    constexpr float rims = 20;
    betting_->setVisible(!isBanker);
    const std::string caption = CFS(isBanker ? "huy_cai" : "lam_cai");
    // The table calls this after nearly every message, so the caption is fitted anew only when it
    // changes.
    if (caption == bankCaption_->text()) return;
    bankCaption_->setText(caption);
    scaleToFit(*bankCaption_, look_.bank.caption, bank->size().width - rims);
}
