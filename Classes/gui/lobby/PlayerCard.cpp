/*
 * Draws the player's picture, name, rank, stars and progress, and opens the profile on a touch.
 * init creates the parts with placeholders, and showName, showRank and loadAvatar fill them in
 * later, so it must run first.
 */
#include "gui/lobby/PlayerCard.h"

#include <algorithm>

#include "engine/scene/ClipNode.h"
#include "gui/Features.h"
#include "gui/Vip.h"
#include "gui/lobby/LobbyParts.h"
#include "state/GameManager.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {
constexpr int highestLevel = 10;
}

void PlayerCard::init() {
    const auto stencil = Sprite::create("img/default_avatar.png");
    // The picture is loaded into a clipping node, so whatever its shape, only the part within the
    // default avatar's outline is seen.
    const auto opening = ClipNode::create(stencil);
    opening->setScale(0.74f);
    opening->setPosition(85, 60);
    add(opening);
    avatar_ = WebPicture::create("img/default_avatar.png");
    opening->add(avatar_);

    frame_ = Sprite::create("img/avtthuong.png");
    frame_->setPosition(opening->position());
    frame_->onTouch({.began =
                         [this](const Touch& touch) {
                             // Returning false declines a touch that begins outside the frame, so
                             // it neither greys the frame nor opens the profile.
                             if (!frame_->contains(touch.point)) return false;
                             frame_->setColor(Color::grey);
                             return true;
                         },
                     .ended =
                         [this](const Touch&) {
                             frame_->setColor(Color::white);
                             openFeature(Feature::Personal);
                         },
                     .cancelled = [this](const Touch&) { frame_->setColor(Color::white); }});
    add(frame_, 2);

    const auto label = [this](float scale, Vec2 at) {
        return addLabel(*this, "", at, {.scale = scale, .anchor = {0, 0.5f}, .font = "fonts/normal_30.fnt"});
    };
    name_ = label(0.9f, {165, 109});
    rank_ = label(0.8f, {306, 80});
    for (int i = 0; i < 5; ++i) {
        stars_[i] = Sprite::create(vipStar(0, i));
        // The stars stand 23 apart, at x = 190, 213, 236, 259 and 282.
        stars_[i]->setPosition(190 + 23 * static_cast<float>(i), 75);
        add(stars_[i]);
    }

    progress_ = put(*this, fillBar(), {266, 49});
}

void PlayerCard::showRank(int vipLevel) {
    rank_->setText("Vip " + std::to_string(vipLevel));
    // The text shows the level as given, while stars and bar stop at 10: level 12 reads "Vip 12"
    // with a full bar.
    const int level = std::min(vipLevel, highestLevel);
    for (int i = 0; i < 5; ++i) stars_[i]->setPicture(vipStar(level, i));
    if (level > 0 && checkVip(GameManager::getInstance().user.gold, level))
        frame_->setPicture("img/avt_vip.png");
    // Level 3 gives 30 percent. A level below 0 counts as 0, so the bar never gets a negative
    // value.
    const float percent = 100.f * static_cast<float>(std::max(level, 0)) / highestLevel;
    // The bar starts moving only if its value differs, so a refresh with the same rank leaves a
    // settled bar alone.
    if (progress_->percentage() != percent) progress_->run(progressTo(1, percent));
}
