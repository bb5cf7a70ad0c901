/*
 * Builds the player's plate once from the user's state, and afterwards changes only the gold and
 * whether the two buttons answer. Name and picture are read at the start alone. Later amounts come
 * from the caller, which may show less than the user has while chips lie on the board.
 */
#include "gui/roulette/RouletteHeader.h"

#include "engine/scene/ClipNode.h"
#include "gui/Features.h"
#include "gui/Vip.h"
#include "gui/roulette/RouletteParts.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/NumberLabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr const char* noAvatar = "img/Roulette/avatar.png";

}  // namespace

void RouletteHeader::init(Size room, std::function<void()> leave) {
    using ButtonUtil::createButtonWithImage;
    setSize(room);
    const auto plate =
        putScaled(*this, Sprite::create("img/Roulette/controls_up.png"), partsOf(*this, {0.72f, 0.9f}), 1.5f);
    settings_ = putScaled(*plate,
                          createButtonWithImage("img/Roulette/main_menu_button_settings.png",
                                                [] { openFeature(Feature::Settings); }),
                          partsOf(*plate, {0.68f, 0.55f}), 0.38f);
    back_ = putScaled(*plate, createButtonWithImage("img/Roulette/table_03.png", std::move(leave)),
                      partsOf(*plate, {0.85f, 0.55f}), 0.6f);

    const User& user = GameManager::getInstance().user;
    const auto frame =
        put(*this, Sprite::create("img/Roulette/boder_ava.png"), partsOf(*this, {0.56f, 0.92f}));
    // The clip is not a child of the frame, so it takes over the frame's position; its shape comes
    // from the picture for a missing avatar.
    const auto opening =
        putScaled(*this, ClipNode::create(Sprite::create(noAvatar)), frame->position(), 0.95f);
    put(*opening, WebPicture::create(noAvatar), {})->load(user.avatar);

    putScaled(*this, rouletteLabel(StringUtil::cutString(user.name, 14)), partsOf(*this, {0.67f, 0.95f}),
              0.67f);
    put(*this, Sprite::create("img/Roulette/tien xu.png"), partsOf(*this, {0.62f, 0.88f}));
    gold_ = putScaled(*this, NumberLabelUtil::create(user.gold, rouletteFont), partsOf(*this, {0.7f, 0.88f}),
                      goldScale(user.gold));
    gold_->setColor(Color::yellow);
    // Turned on only now that the label holds its first amount, so it concerns later changes.
    gold_->setEnableAnimation(true);
}

void RouletteHeader::setMoney(std::int64_t gold) {
    // RouletteView calls this on each frame while the gold may be shown, so an unchanged amount
    // must not set the label again.
    if (gold == gold_->getNumber()) return;
    gold_->setCustomScale(goldScale(gold));
    gold_->setNumber(gold);
}

void RouletteHeader::setButtonsEnabled(bool enabled) {
    settings_->setEnabled(enabled);
    back_->setEnabled(enabled);
}
