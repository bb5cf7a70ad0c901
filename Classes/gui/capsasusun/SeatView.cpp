/*
 * Draws a player's picture, name, gold and marks, and lets a result fly as a heap of chips between
 * him and the middle of the table. init() builds the parts and hands them to SeatView. While a
 * heap is awaited, setMoney() only stores the amount in money_; updateMoney() ends the wait, shows
 * that amount and lets the change rise as a label.
 */
#include "gui/capsasusun/SeatView.h"

#include <algorithm>
#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "engine/scene/ClipNode.h"
#include "engine/scene/Easing.h"
#include "engine/scene/Skeleton.h"
#include "gui/capsasusun/Effects.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/TipUtil.h"

namespace {

constexpr float pictureRadius = 43;
constexpr int highestLevel = 10;
constexpr std::size_t mostChips = 40;  // the result of a hand needs 31

std::string levelPicture(int vipLevel) {
    return StringUtil::fill("img/capsasusun/vip/lobby_secondary_vip%d.png",
                            {std::clamp(vipLevel, 1, highestLevel)});
}

}  // namespace

void CapsaSusunPlayerView::init() {
    // Made first, because its size becomes that of the view and fixes the middle used below.
    vipFrame_ = Sprite::create("img/capsasusun/avatar_vip.png");
    setSize(vipFrame_->size());
    const Vec2 middle = size().middle();

    // What lies in the group is dimmed as one, through the opacity it passes on. The emoticon and
    // the host's mark are put on the view itself and stay out of that.
    const auto group = put(*this, Node::create(), {});
    group->setSize(size());
    group->setAnchor(0.5f, 0.5f);
    group->setPassesColor(true);
    group->setPassesOpacity(true);
    put(*group, vipFrame_, middle);
    const auto clip = put(*group, ClipNode::create(Sprite::create(Pictures::disc(pictureRadius))), middle);
    clip->setPassesColor(true);
    clip->setPassesOpacity(true);
    vipBadge_ = put(*group, Sprite::create(levelPicture(1)), {});
    coin_ = put(*group, Sprite::create("img/capsasusun/icon_coin.png"), {});

    const Parts parts{
        .body = group,
        .dimmed = group,
        .avatar = put(*clip, WebPicture::create("img/circle_avatar/avatar_test.png"), {}),
        .name = addLabel(*group, "", {middle.x, -20}, {.scale = 0.8f, .font = "fonts/normal_30.fnt"}),
        .gold = put(*group, NumberLabelUtil::create(0, "fonts/normal_30.fnt"), {middle.x, -50}),
        .emoticon = put(*this, newEmoticon(), {}, 2),
        .ring = put(*group, TurnRing::create({.fills = false, .reversed = true, .scale = 1.05f}), middle, -1),
        .hostMark = put(*this, Sprite::create("img/capsasusun/nha_cai.png"), {0, -middle.y - 4}, 1),
        .readyMark = nullptr};
    parts.gold->setShortForm(true);
    parts.gold->setNewNum(0);
    parts.emoticon->setScale(1.5f);
    parts.hostMark->setAnchor(0.5f, 0);
    SeatView::init(parts, {.menu = MenuLook::round(), .statusFont = nullptr});
}

void CapsaSusunPlayerView::setMoney(std::int64_t amount) {
    money_ = std::max<std::int64_t>(amount, 0);
    if (awaitsHeap_) return;
    SeatView::setMoney(amount);
    // The label may still be counting: the coin makes room for where it ends.
    const auto whole =
        Label::create(StringUtil::formatMoneyNumber(static_cast<double>(money_)), "fonts/normal_30.fnt");
    // The coin ends 2 before the centred text: in a view 100 wide, a text of 60 begins at 20, and
    // a coin of 20 has its middle at 8 and ends at 18.
    const float width = whole->size().width * parts().gold->scale();
    coin_->setPosition((size().width - width - coin_->size().width) / 2 - 2, -55);
}

void CapsaSusunPlayerView::setStar(int vipLevel) {
    vipFrame_->setVisible(hasVipFrame(vipLevel));
    vipBadge_->setVisible(vipLevel >= 1);
    // Levels below 1 get the first picture, but the badge is hidden then.
    vipBadge_->setPicture(levelPicture(vipLevel));
    vipBadge_->setPosition(parts().name->boundingBox().x - vipBadge_->size().width / 2 - 2, -24);
}

void CapsaSusunPlayerView::setDimmed(bool dimmed) {
    SeatView::setDimmed(dimmed);
    parts().dimmed->setOpacity(dimmed ? 100 : 255);
}

void CapsaSusunPlayerView::placeBubble(Node& layer, TipUtil& bubble, float textWidth) const {
    // Near a side the bubble is shifted inwards: with a text 200 wide, 60 to the left beyond 0.75
    // of the window and 20 to the right before 0.2.
    const float across = position().x / Stage::current().size().width;
    bubble.tail()->setFlippedX(across > 0.75f);
    layer.setPosition(position() + Vec2{(across > 0.75f ? -0.3f : across < 0.2f ? 0.1f : 0) * textWidth, 0});
}

// --- The heap.

std::vector<std::int64_t> CapsaSusunPlayerView::heapOf(std::int64_t amount, std::int64_t stake) {
    if (stake <= 0) return {};
    std::int64_t rest = std::abs(amount);
    // The largest chip follows from the number of stakes. 1300 at a stake of 100 is 13 stakes, so
    // chips may go up to 300: that makes six of 200 and one of 100. A rest below 10, or beyond 40
    // chips, is not shown.
    const std::int64_t stakes = rest / stake, largest = stake * (stakes > 100 ? 10 : stakes > 40 ? 5 : 3);
    std::vector<std::int64_t> values, heap;
    for (std::int64_t power = 10; power <= largest; power *= 10)
        for (const int times : {1, 2, 5})
            if (times * power <= largest) values.insert(values.begin(), times * power);
    for (const std::int64_t value : values)
        for (; rest >= value && heap.size() < mostChips; rest -= value) heap.push_back(value);
    return heap;
}

std::string CapsaSusunPlayerView::chipPicture(std::int64_t value) {
    // The unit is chosen before the value is cut down: 20000 becomes 20k.
    const char* unit = value < 1000 ? "" : value < 1'000'000 ? "k" : "m";
    while (value > 999) value /= 1000;
    return "img/capsasusun/money/" + std::to_string(value) + unit + ".png";
}

void CapsaSusunPlayerView::createMoneyEffect(std::int64_t change, std::int64_t stake) {
    if (change == 0) return;
    const Vec2 table = fromScene(Stage::current().size().middle());
    const bool won = change > 0;
    const auto heap = put(*this, Node::create(), won ? table : Vec2{}, 3);
    heap->setPassesOpacity(true);
    heap->setOpacity(0);
    for (int z = 0; const std::int64_t value : heapOf(change, stake)) {
        const Vec2 at{Random::between(-30, 30), Random::between(-30, 30)};
        // The larger chips come first and z falls, so they lie on top.
        put(*heap, Sprite::create(chipPicture(value)), at, z--)->setRotation(Random::between(-60, 60));
    }

    const auto show = call([this, change] { updateMoney(change); });
    const auto fly = sequence(fadeIn(0.5), eased(easeIn(1.5f), moveTo(0.5, won ? Vec2{} : table)));
    // A gain arrives before it is counted: 1.6 seconds of waiting, 0.5 of fading in and 0.5 of
    // flight make 2.6. A loss is shown at once, and then its chips leave.
    heap->run(
        sequence(won ? sequence(delay(1.6), fly, show) : sequence(show, fly), fadeOut(0.5), removeSelf()));
    awaitsHeap_ = true;
}

void CapsaSusunPlayerView::updateMoney(std::int64_t change) {
    SoundManager::playSFX("sounds/capsasusun/action_handlepool.mp3");
    // Cleared first, or setMoney() would return before it reached the gold label.
    awaitsHeap_ = false;
    setMoney(money_);

    const std::string amount = StringUtil::formatMoneyNumber(static_cast<double>(std::abs(change)));
    const auto label = put(*this, amountLabel((change < 0 ? '-' : '+') + amount, change < 0), {});
    label->setScale(0.8f);
    label->setOpacity(0);
    label->run(sequence(together(fadeIn(1), moveTo(2, {0, 60})), fadeOut(1), removeSelf()));
    label->setZ(
        playFigure(*this, "light_avatar", {-5, -1.5f * size().height - 13}, {.stays = 2, .scale = 1})->z());
}
