/*
 * Builds the rectangular seat and fills in what the common seat leaves open. init hangs the
 * sprites and labels on the frame and hands them to SeatView::init, which from then on drives
 * name, gold, ring and marks through them. Level, points and the winner's text are handled here,
 * on nodes that this class keeps for itself.
 */
#include "gui/table/seat/PlayerView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/ClipNode.h"
#include "engine/scene/Easing.h"
#include "gui/Vip.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

SeatLook SeatLook::withPoints() {
    return {.frame = "img/xocdia/avtthuongdummy.png",
            .vipFrame = "img/xocdia/avtvipdummy.png",
            .vipBorder = "img/xocdia/avatarborderdummy.png",
            .points = true,
            .ring = {.picture = "img/bound_avt_dummy.png"}};
}

void PlayerView::init(const SeatLook& look) {
    seatLook_ = look;
    frame_ = put(*this, Sprite::create(look.frame), {});
    setSize(frame_->size());
    // Half of the window's growth counts: where across(1) gives 1.5, a look of 0.82 becomes 0.82 +
    // 0.25 = 1.07.
    setScale(look.scale + (across(1) - 1) / 2);
    const float height = size().height;
    const Vec2 middle = size().middle();
    // The line of points takes 20 from the bottom: the gold moves up by all of it, while name,
    // stars and border come down by half.
    const float room = look.points ? 20 : 0;

    constexpr const char* blank = "img/button/2_10.png";
    // The same blank picture cuts the avatar to shape and fills its place until one is loaded. At
    // -1 it lies behind the frame.
    const auto clip = put(*frame_, ClipNode::create(Sprite::create(blank)), middle - Vec2{0, 9}, -1);
    clip->setScale(0.992f);
    const auto avatar = put(*clip, WebPicture::create(blank), {});
    vipBorder_ = put(*frame_, Sprite::create(look.vipBorder), middle + Vec2{0, 10 - room / 2});
    vipBorder_->setVisible(false);
    for (float x = 28; auto& star : stars_) {
        star = put(*frame_, Sprite::create(vipStar(0, 0)), {x, 0.8f * height + 3 - room / 2}, 2);
        x += 23;
    }
    if (look.points) {
        points_ = Label::create("0", "fonts/normal_30.fnt");
        points_->setScale(0.72f);
        put(*frame_, points_, {middle.x, points_->size().height * 0.6f * 0.72f});
    }

    const Parts parts{
        .body = frame_,
        .dimmed = avatar,
        .avatar = avatar,
        .name = put(*frame_, smallLabel(""), {middle.x, height + 6 - room / 2}),
        .gold = put(*frame_, NumberLabelUtil::create(0, "fonts/normal_40.fnt"), {middle.x, 6 + room}),
        .emoticon = put(*frame_, newEmoticon(), middle, 4),
        .ring = put(*frame_, TurnRing::create(look.ring), middle, 1),  // the golden border must not hide it
        .hostMark = look.hostMark ? put(*frame_, Sprite::create(look.hostMark), {86, 72 - room}, 3) : nullptr,
        .readyMark = put(*frame_, Sprite::create("img/button/icon_sansang.png"),
                         middle + avatar->size().middle() - Vec2{0, 10}, 3)};
    parts.name->setAnchor(0.5f, 1);
    parts.gold->setAnchor(0.5f, 0);
    parts.emoticon->setScale(1.5f);
    if (parts.hostMark) {
        parts.hostMark->setAnchor(0, 1);
        parts.hostMark->setScale(1.1f);
    }
    parts.readyMark->setAnchor(1, 1);
    // Comes last, since it hides gold, emoticon and marks and puts the touch on the frame, so
    // these must exist.
    SeatView::init(parts, {});
}

void PlayerView::setStar(int vipLevel) {
    // The gold counts as well as the level, so the player or his money must be set before this.
    const bool golden = hasVipFrame(vipLevel);
    vipBorder_->setVisible(golden);
    frame_->setPicture(golden ? seatLook_.vipFrame : seatLook_.frame);
    for (int i = 0; const auto& star : stars_) star->setPicture(vipStar(std::max(vipLevel, 0), i++));
}

void PlayerView::setPoint(int points) {
    if (points_) points_->setText(std::to_string(points));
}

void PlayerView::showWinnerImage(const std::string& text) {
    if (!winner_) {
        winner_ = put(*this, Label::create(text, "fonts/normal_70.fnt"), size().middle(), 9);
        winner_->setScale(0.67f);
    }
    // The scale goes back to 1 only once the label is hidden, so that the jump is not seen.
    winner_->run(sequence(showSelf(), eased(elasticOut, scaleTo(5, 4)), hideSelf(), scaleTo(0, 1)));
}
