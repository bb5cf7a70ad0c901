/*
 * Drives the parts that a kind of seat has built: puts a player's data into them, marks host and
 * readiness, runs the turn and shows what is said. init must come first, as the other methods
 * reach into the parts it stores. Gold, ring and the two marks may be null and are checked before
 * use; the other parts must be there. Player, chat bubble and status are held weakly, so they may
 * be gone when they are looked up.
 */
#include "gui/table/seat/SeatView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "gui/Vip.h"
#include "gui/table/parts/KeepInWindow.h"
#include "navigator/GameViewManager.h"
#include "state/GameManager.h"
#include "util/StringUtil.h"
#include "util/TipUtil.h"

namespace {

constexpr std::size_t longestName = 9;

}  // namespace

void SeatView::init(Parts parts, const Style& style) {
    parts_ = std::move(parts);
    style_ = style;
    if (parts_.gold) {
        parts_.gold->setColor(Color::yellow);
        // A hidden label also tells setMoney that no amount has been shown yet.
        parts_.gold->setVisible(false);
    }
    parts_.emoticon->setVisible(false);
    setHost(false);
    if (parts_.readyMark) parts_.readyMark->setVisible(false);
    parts_.body->onTouch(
        {.began = [this](const Touch& touch) { return parts_.body->contains(touch.point) && openMenu(); }});
}

std::shared_ptr<Sprite> SeatView::newEmoticon() {
    return Sprite::fromFrame("emo1/01.png");
}

void SeatView::setPlayer(const PlayerPtr& player) {
    // Comes first, because setStar may ask hasVipFrame, which reads the gold from this player.
    player_ = player;
    setName(player->name);
    setMoney(player->gold);
    setStar(player->vipLevel);
    if (!player->avatar.empty()) loadAvatar(player->avatar);
}

void SeatView::setName(const std::string& name) {
    // The whole name is kept because openMenu compares it with the user's and the menu sends it as
    // its target; the label gets the cut one.
    Node::setName(name);
    parts_.name->setText(StringUtil::cutString(name, longestName));
}

void SeatView::setTrungIp(bool shared) {
    parts_.name->setColor(shared ? Color::red : Color::white);
}

void SeatView::setMoney(std::int64_t amount) {
    money_ = std::max<std::int64_t>(amount, 0);
    if (!parts_.gold) return;
    NumberLabelUtil& label = *parts_.gold;
    label.setEnableAnimation(label.visible());  // the first amount is there at once
    label.setVisible(true);
    label.setNumber(money_);
    label.setCustomScale(goldScale(money_));
}

void SeatView::loadAvatar(const std::string& address) {
    parts_.avatar->load(address);
}

bool SeatView::hasVipFrame(int vipLevel) const {
    const PlayerPtr seated = player();
    return checkVip(seated ? seated->gold : money_, vipLevel);
}

void SeatView::setHost(bool isHost) {
    isHost_ = isHost;
    if (parts_.hostMark) parts_.hostMark->setVisible(isHost);
}

void SeatView::setReady(bool ready) {
    if (parts_.readyMark) parts_.readyMark->setVisible(ready);
}

void SeatView::setDimmed(bool dimmed) {
    parts_.dimmed->setColor(dimmed ? Color::grey : Color::white);
}

void SeatView::updateReadyStatus() {
    const PlayerPtr seated = player();
    if (!seated) return;
    if (!isHost_) setReady(seated->isReady);
    setDimmed(!isHost_ && !seated->isReady);
}

void SeatView::startTurn(double seconds) {
    if (parts_.ring) parts_.ring->start(seconds);
}

void SeatView::stopTurn() {
    if (parts_.ring) parts_.ring->stop();
}

// The bubble hangs in the scene, above the cards, but goes with the seat.
void SeatView::showChat(const std::string& text) {
    if (text.empty() || !onStage()) return;
    removeChat();
    constexpr float rim = 20;
    const auto words = Label::create(text, style_.chatFont);
    words->setScale(style_.chatScale);
    const Size room = words->size() * style_.chatScale;
    const auto tip = TipUtil::create({room.width + rim, room.height + rim});
    words->setPosition(tip->bubble()->size().middle() + Vec2{0, 3});
    tip->bubble()->add(words);
    tip->tail()->setVisible(true);

    const auto layer = Layer::create();
    layer->add(tip);
    layer->run(sequence(delay(5), removeSelf()));  // the bubble has faded by then
    Stage::current().scene()->add(layer);
    placeBubble(*layer, *tip, room.width);
    // Measured only after the layer is in the scene and placed, since the edges in the scene
    // depend on both; then the whole layer is shifted.
    const Node& bubble = *tip->bubble();
    const float left = bubble.toScene({}).x, right = bubble.toScene({bubble.size().width, 0}).x;
    layer->setPosition(layer->position() + wayIntoWindow({.x = left, .width = right - left}));
    chat_ = layer;
}

// The layer shrinks about the window's middle; these offsets bring its corner back to the seat.
void SeatView::placeBubble(Node& layer, TipUtil& bubble, float textWidth) const {
    const float window = Stage::current().size().width, wide = window / 1024;
    // In a window 1280 wide, a seat at scale 0.82 has an excess of 0.17 and wide is 1.25, so the
    // layer moves by 4 * 0.17 - 1.25 = -0.57 of the seat's width and 0.17 * 1.25 - 0.533 = -0.32
    // of its height.
    const float excess = std::max(0.f, scale() - 0.65f);
    Vec2 offset{size().width * (4 * excess - wide), size().height * (excess * wide - 0.65f * scale())};
    // Beyond 960 of 1280 the bubble reaches back to the left, by 60 for a text 200 wide; below 256
    // it moves 20 to the right.
    if (position().x > 0.75f * window) {
        offset.x -= 0.3f * textWidth;
        bubble.tail()->setFlippedX(true);
    } else if (position().x < 0.2f * window) {
        offset.x += 0.1f * textWidth;
    }
    layer.setPosition(position() + offset);
    layer.setScale(scale());
}

void SeatView::removeChat() {
    if (const auto layer = std::exchange(chat_, {}).lock()) layer->remove();
}

void SeatView::showEmo(const std::string& code) {
    const bool isLong = code == "*e1" || code == "*e5" || code == "*e6" || code == "*e10";
    Sprite& emoticon = *parts_.emoticon;
    // Ends the fade and hiding of an emoticon still playing, which would cut the new one short.
    // The opacity is set again because a finished one has faded to 0.
    emoticon.stopActions();
    emoticon.setVisible(true);
    emoticon.setOpacity(255);
    emoticon.run(sequence(repeat(isLong ? 1 : 2, animate(code)), fadeOut(0.2), hideSelf()));
}

void SeatView::showStatus(const std::string& text) {
    hideStatus();
    // Dims even where no label is shown; hideStatus takes away the label but leaves the dimming.
    setDimmed(true);
    if (!style_.statusFont) return;
    constexpr float scale = 0.85f;
    const auto label = Label::create(text, style_.statusFont);
    label->setScale(scale);
    label->setColor(Color::yellow);
    // Held by its left end, so that the words stand still while the dots run.
    label->setAnchor(0, style_.statusAnchor);
    // Half the width without dots, so that the bare text is centred: 200 wide, it starts at -85.
    label->setPosition(-label->size().width / 2 * scale, 0);
    // Runs through one, two, three and no dots. The plain pointer keeps the label from owning
    // itself through its own timer.
    label->every(0.8, [label = label.get(), text, dots = std::size_t{0}]() mutable {
        label->setText(text + std::string(++dots % 4, '.'));
    });
    add(label, 123);
    status_ = label;
}

void SeatView::hideStatus() {
    if (const auto label = std::exchange(status_, {}).lock()) label->remove();
}

bool SeatView::openMenu() {
    if (name() == GameManager::getInstance().user.name) return false;
    if (GameViewManager::getInstance().tableState == TableScreen::Watching) return false;
    ThowItemView::open(*this, style_.menu);
    return true;
}
