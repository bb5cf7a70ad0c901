/*
 * Builds a player's seat in one of two forms: the user's own plate with name, stars and gold in a
 * column, or a smaller layout for others with the name below and no gold. The choice is made once
 * by name in init and kept in own_, which the helpers read. The finished parts go to SeatView,
 * which runs the seat from then on.
 */
#include "gui/unopened/PlayerView_Hilo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "engine/scene/ClipNode.h"
#include "gui/Vip.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr const char *blank = "img/hilo/avt_df.png", *otherPlate = "img/hilo/avt_other.png";
constexpr float column = 0.45f;  // of the own plate: where name, stars and gold begin

}  // namespace

void PlayerView_Hilo::init(const std::string& name) {
    // Must be set before addName, addStars and setName, which all depend on it.
    own_ = name == GameManager::getInstance().user.name;
    const auto frame = put(*this, Sprite::create(own_ ? "img/hilo/avt_this.png" : otherPlate), {});
    setSize(frame->size());
    const bool atBowl = GameManager::getInstance().currentGameId == GameId::XocDia;
    // Follows the window by half: if across(1) is 0.8, the scale is 0.82 - 0.1 = 0.72, or 0.65 at
    // the bowl.
    setScale((across(1) - 1) / 2 + (atBowl ? 0.75f : 0.82f));

    const Size round = Pictures::get(blank)->size;
    // The blank picture serves as the stencil that cuts the avatar to its shape.
    const auto clip =
        put(*frame, ClipNode::create(Sprite::create(blank)), {0.55f * round.width, size().height / 2});
    clip->setScale(0.992f);
    const auto avatar = put(*clip, WebPicture::create(blank), {});
    Parts parts{.body = frame,
                .dimmed = avatar,
                .avatar = avatar,
                .name = addName(*frame),
                .gold = nullptr,
                .emoticon = put(*frame, newEmoticon(), size().middle(), 4),
                .ring = nullptr,
                .hostMark = put(*frame, Sprite::create("img/button/4_06.png"),
                                {1.05f * round.width, 0.1f * round.height}, 1),
                .readyMark = put(*frame, Sprite::create("img/button/icon_sansang.png"),
                                 size().middle() + round.middle() - Vec2{0, 10}, 3)};
    if (own_) {
        parts.gold = put(*frame, NumberLabelUtil::create(0, "fonts/normal_40.fnt"),
                         {column * size().width, 0.2f * size().height});
        parts.gold->setAnchor(0, 0.5f);
        parts.gold->setShortForm(true);
    }
    parts.emoticon->setScale(1.2f);
    parts.hostMark->setAnchor(1, 0);
    parts.hostMark->setScale(1.1f);
    parts.readyMark->setAnchor(1, 1);
    // Comes after addName, because the stars of others are placed by the height of the name.
    addStars(*frame, *parts.name);
    SeatView::init(parts,
                   {.menu = {.seat = otherPlate}, .chatFont = "fonts/normal_30.fnt", .chatScale = 0.85f});
    // Needs the parts handed over by SeatView::init, so it comes last.
    setName(name);
}

std::shared_ptr<Label> PlayerView_Hilo::addName(Sprite& frame) const {
    const auto name = put(frame, smallLabel("vip"), {column * size().width, 0.8f * size().height}, 3);
    if (own_) {
        name->setAnchor(0, 0.5f);
        return name;
    }
    name->setScale(0.9f * name->scale());
    // Measured after scaling, since the position depends on the height as drawn.
    name->setPosition(size().width / 2, 0.4f * name->boundingBox().height);
    put(frame, Sprite::create("img/hilo/bg_name.png"), name->position(), 2);
    return name;
}

void PlayerView_Hilo::addStars(Sprite& frame, const Label& name) {
    // Stars stand 23 apart: on another's plate at 11, 34, 57 and so on.
    Vec2 at =
        own_ ? Vec2{column * size().width + 11, size().height / 2} : Vec2{11, name.boundingBox().height};
    for (auto& star : stars_) {
        star = put(frame, Sprite::create(vipStar(0, 0)), at, 3);
        star->setScale(own_ ? 1 : 0.8f);
        at.x += 23;
    }
}

void PlayerView_Hilo::setName(const std::string& name) {
    Node::setName(name);
    parts().name->setText(name);
    // Cuts only what the label shows, so the text must be set first; the node keeps the full name.
    cutLabel(*parts().name, across(own_ ? 128 : 115.2f));
}

void PlayerView_Hilo::setStar(int vipLevel) {
    // A negative level counts as 0, and every star gets the picture for its own place in the row.
    for (int i = 0; const auto& star : stars_) star->setPicture(vipStar(std::max(vipLevel, 0), i++));
}

bool PlayerView_Hilo::checkVip(std::int64_t gold, int vipLevel) {
    // One border must be met in both gold and level: for a border of 1000 and level 2, gold of
    // 5000 at level 1 is not enough. An empty list gives false.
    return std::ranges::any_of(
        ConfigManager::getInstance().velo.avatar_vip_border,
        [&](const VipBorder& border) { return gold >= border.ag && vipLevel >= border.vip; });
}
