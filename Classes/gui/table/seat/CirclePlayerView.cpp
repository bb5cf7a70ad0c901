/*
 * Draws a seat as a round picture with a ring that runs down, and hands the common parts to
 * SeatView. The frame, the gold plate and the level's icon are created hidden and appear through
 * setStar and setMoney. During a turn the ring and a spark on its edge run side by side for the
 * same time, and stopTurn ends both.
 */
#include "gui/table/seat/CirclePlayerView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/ClipNode.h"
#include "state/GameManager.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr Vec2 centre{0, 30};  // of picture and ring
constexpr float pictureRadius = 43, ringRadius = 50;
// The first is about a quarter turn, which is straight up. The second is a little less than a full
// turn of 6.283, so the spark stops just short of where it began.
constexpr float top = 1.57f, almostOnceRound = 6.25f;  // radians
constexpr int highestLevel = 10;
constexpr const char* plate = "img/hilo/bg_name.png";
constexpr const char* sparkPicture = "img/circle_avatar/star_1.png";
constexpr RingLook ringLook{.picture = "img/circle_avatar/circle2.png",
                            .first = {25, 255, 0},
                            .halfway = {239, 255, 0},
                            .last = {245, 55, 18}};

ActionPtr twinkle() {
    return forever(animate(
        Animation{{Pictures::get(sparkPicture), Pictures::get("img/circle_avatar/star_2.png")}, 0.2}));
}

// Pictures exist for 1 to 10 here, so level 0 takes the first and level 14 the tenth.
std::string levelPicture(int vipLevel) {
    return StringUtil::fill("img/circle_avatar/vip/%d.png", {std::clamp(vipLevel, 1, highestLevel)});
}

}  // namespace

void CirclePlayerView::init(const RoundLook& look) {
    showsAllGold_ = look.showsAllGold;
    showsRank_ = look.showsRank;
    vipFrame_ = put(*this, Sprite::create("img/circle_avatar/avatar_vip.png"), centre, -1);
    vipFrame_->setScale(1.1f);
    goldPlate_ = put(*this, Sprite::create(plate), centre - Vec2{0, 70});
    // The picture is a child of the clip, so nothing of it shows outside the disc.
    const auto clip = put(*this, ClipNode::create(Sprite::create(Pictures::disc(pictureRadius))), centre);
    const auto avatar = put(*clip, WebPicture::create("img/circle_avatar/avatar_test.png"), {});
    if (look.ringBed) put(*this, Sprite::create("img/circle_avatar/circle1.png"), centre, 2);
    const auto namePlate = put(*this, Sprite::create(plate), centre - Vec2{0, 40}, 4);
    spark_ = put(*this, Sprite::create(sparkPicture), {}, 99999);

    const auto coin = Sprite::create("img/circle_avatar/coin.png");
    // Half the plate and 0.6 of the coin leave a gap of a tenth of the coin: with widths 100 and
    // 20 the coin's middle is 62 from the plate's, and 2 remain between them.
    const float toCoin = goldPlate_->size().width / 2 + 0.6f * coin->size().width;
    put(*this, coin, goldPlate_->position() - Vec2{toCoin, 0})->setVisible(look.showsAllGold);
    vipIcon_ = Sprite::create(levelPicture(1));
    const float toLevel = coin->size().height / 2 + 0.6f * vipIcon_->size().height;
    put(*this, vipIcon_, coin->position() + Vec2{0, toLevel});
    for (const auto& later : {vipFrame_, goldPlate_, vipIcon_}) later->setVisible(false);

    const Parts parts{
        .body = avatar,
        .dimmed = avatar,
        .avatar = avatar,
        .name = put(*this, smallLabel(""), namePlate->position(), 5),
        .gold = put(*this, NumberLabelUtil::create(0, "fonts/normal_30.fnt"), goldPlate_->position()),
        .emoticon = put(*this, newEmoticon(), centre, 6),
        .ring = put(*this, TurnRing::create(ringLook), centre, 3),
        .hostMark = nullptr,
        .readyMark = put(*this, Sprite::create("img/button/icon_sansang.png"),
                         centre + Vec2{ringRadius, ringRadius} * 0.8f, 5)};
    parts.name->setScale(0.5f);
    // SeatView must have the parts before stopTurn runs, which goes on to its base and also needs
    // spark_.
    SeatView::init(parts, {.menu = look.menu, .statusFont = "fonts/addcoins2.fnt", .statusAnchor = 0});
    stopTurn();
}

void CirclePlayerView::setName(const std::string& name) {
    Node::setName(name);
    parts().name->setText(name);
    cutLabel(*parts().name, 0.08f * Stage::current().size().width);
}

void CirclePlayerView::setMoney(std::int64_t amount) {
    const PlayerPtr seated = player();
    // The gold of others is withheld entirely: the amount doesn't even reach SeatView. A seat
    // without a player counts as another's.
    if (!showsAllGold_ && !(seated && GameManager::getInstance().isThisPlayer(*seated))) return;
    goldPlate_->setVisible(true);
    SeatView::setMoney(amount);
}

void CirclePlayerView::setStar(int vipLevel) {
    if (!showsRank_) return;
    if (hasVipFrame(vipLevel)) vipFrame_->setVisible(true);
    // Level 0 hides the icon, though a picture is still set.
    vipIcon_->setVisible(vipLevel >= 1);
    vipIcon_->setPicture(levelPicture(vipLevel));
}

void CirclePlayerView::startTurn(double seconds) {
    // Comes before the check, so a call with 0 seconds simply ends the running turn.
    stopTurn();
    if (seconds <= 0) return;
    turnSeconds_ = static_cast<float>(seconds);
    parts().ring->start(seconds, [this] { stopTurn(); });
    spark_->setVisible(true);
    spark_->run(sequence(scaleTo(0.2, 1.5f), scaleTo(0.2, 1)));
    spark_->run(twinkle());
    // A falling angle goes clockwise: from 1.57 at the top through 0 at the right to -4.68, almost
    // at the top again.
    spark_->run(change(seconds, top, top - almostOnceRound, [this](float angle) { placeSpark(angle); }));
}

void CirclePlayerView::stopTurn() {
    SeatView::stopTurn();
    spark_->stopActions();
    spark_->setVisible(false);
    // Back at the start, so the next turn doesn't first show the spark where the last one ended.
    placeSpark(top);
}

// Angle 0 gives (50, 30), the ring's rightmost point.
void CirclePlayerView::placeSpark(float angle) {
    spark_->setPosition(centre + Vec2{std::cos(angle), std::sin(angle)} * ringRadius);
}

// The result rises by 30 and is gone after two seconds. The new gold goes straight into money_,
// not through setMoney, so this call doesn't make the gold plate appear; a negative sum is kept as
// 0.
void CirclePlayerView::showPlusMoneyHilo(std::int64_t result, std::int64_t gold) {
    const auto label = put(*this, NumberLabelUtil::create(result, "fonts/normal_30.fnt"), centre, 9999);
    label->setColor(result > 0 ? Color::yellow : Color::white);
    label->run(sequence(moveBy(1.5, {0, 30}), fadeOut(0.5), removeSelf()));
    money_ = std::max<std::int64_t>(gold, 0);
}

// The star's life depends on the length of the last turn started: for 20 seconds it waits 0.5 to 1
// second and then fades within 1 to 1.33.
void CirclePlayerView::createSmallStar(Vec2 point) {
    const auto star = put(*this, Sprite::create(sparkPicture), point, 9999);
    star->setScale(Random::between(0.3f, 0.7f));
    star->run(twinkle());
    star->run(sequence(delay(Random::between(turnSeconds_ / 40, turnSeconds_ / 20)),
                       fadeOut(Random::between(turnSeconds_ / 20, turnSeconds_ / 15)), removeSelf()));
}

// Anchored at its left edge, the bubble begins at the seat's position and extends to the right.
void CirclePlayerView::placeBubble(Node& layer, TipUtil&, float) const {
    layer.setAnchor(0, 0.2f);
    layer.setScale(across(0.7f));
    layer.setPosition(position());
}
