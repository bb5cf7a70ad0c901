/*
 * Shows the outcome of a four-player game as columns on one board. The view lays out the board and
 * its two closing buttons, and initPlayerViewFinish then adds a column for a slot and hands it
 * back, so that the caller can load the picture into it by loadAvatar. Everything is placed in
 * fractions of its parent's size, and the columns are children of the board, so they scale with
 * it.
 */
#include "gui/unopened/Slave_FinishView.h"

#include "engine/scene/ClipNode.h"
#include "engine/widgets/Button.h"
#include "gui/Vip.h"
#include "util/ConfigLoader.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Motion.h"
#include "util/StringUtil.h"

namespace {

Vec2 within(const Node& node, float x, float y) {
    return {x * node.size().width, y * node.size().height};
}

}  // namespace

void PlayerViewFinish::init(int slot, const Result& result) {
    // The picture is only measured here and not added; the column takes its size from it, and the
    // fractions below count from that size.
    setSize(Sprite::create("img/slave/slave_finish/bgPlayerViewFinish.png")->size());
    setAnchor(0.5f, 0.5f);
    const auto write = [this](const std::string& text, float x, float y, float scale, Color color) {
        const auto label = put(*this, smallLabel(text), within(*this, x, y));
        label->setScale(scale);
        label->setColor(color);
    };

    constexpr const char* round = "img/slave/avatar.png";
    // The round sprite is the stencil of the clip, so whatever picture is loaded later is cut to a
    // circle. avatar_ keeps the picture inside the clip, not the clip.
    avatar_ = put(*put(*this, ClipNode::create(Sprite::create(round)), within(*this, .5f, .83f)),
                  WebPicture::create(round), {});
    put(*this, Sprite::create(StringUtil::fill("img/slave/slave_finish/s%d.png", {slot})),
        within(*this, .2f, .93f));
    write(StringUtil::cutString(result.name, 9), .5f, .65f, .72f, Color::white);
    for (const int half : {0, 1}) {
        const float y = half == 0 ? .5f : .35f;
        const auto title =
            Sprite::create(StringUtil::fill("img/slave/icons/slave%d.png", {result.titles[half]}));
        put(*this, title, within(*this, .3f, y))->setScale(.72f);
        write(std::to_string(result.points[half]), .6f, y, .72f, Color::yellow);
    }
    write("Total:", .3f, .22f, .67f, Color::white);
    // Widened before the addition: 2000000000 + 500000000 would not fit an int.
    write(std::to_string(std::int64_t{result.points[0]} + result.points[1]), .8f, .22f, .67f, Color::yellow);
    // Only a gain needs its sign added; a loss brings its own minus, and 0 stands bare.
    write((result.gold > 0 ? "+" : "") + std::to_string(result.gold), .5f, .08f, goldScale(result.gold),
          Color::yellow);
}

void PlayerViewFinish::loadAvatar(const std::string& address) {
    avatar_->load(address);
}

void Slave_FinishView::init() {
    Layer::init();
    onTouch({.began = [](const Touch&) { return true; }});
    popIn(*this, 0.3f);
    board_ = put(*this, Sprite::create("img/slave/slave_finish/broadfinish.png"), size().middle());
    scaleToFit(*board_, 1, size().width);

    const auto ok = Button::create("img/slave/btn_6.png", "img/slave/btn_6.png", "img/button/btn_7.png");
    addCaption(*ok, CFS("ok"));
    const auto cross = Button::create("img/slave/slave_finish/p_0004_close.png");
    put(*board_, ok, within(*board_, .5f, .1f), 1)->onClick([this] { remove(); });
    put(*board_, cross, within(*board_, .9f, .9f), 1)->onClick([this] { remove(); });
}

std::shared_ptr<PlayerViewFinish> Slave_FinishView::initPlayerViewFinish(
    int slot, const PlayerViewFinish::Result& result) {
    // Checked before the column is made, since the slot also picks its s%d.png.
    if (slot < 1 || slot > 4) return nullptr;
    // Gives 0.155, 0.385, 0.615 and 0.845, which lie evenly about the middle of the board.
    const float x = 0.155f + 0.23f * static_cast<float>(slot - 1);
    return put(*board_, make<PlayerViewFinish>(slot, result), within(*board_, x, .485f));
}
