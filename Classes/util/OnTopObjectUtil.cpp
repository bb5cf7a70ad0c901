/*
 * A layer that takes touches and keys away from what it covers, and the boards that stand on it.
 * init() has to run first; then either plainBoard() puts up a fixed board, or openBoard() springs
 * one open and remembers it for closeBoard().
 */
#include "util/OnTopObjectUtil.h"

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Stage.h"
#include "util/Motion.h"

void OnTopObjectUtil::init() {
    Layer::init();
    onTouch({});
    onBack({});
    Stage::current().input().focus({});  // nor does what it covers hear the other keys
}

void OnTopObjectUtil::dim(int opacity, double seconds) {
    const auto shade = ColorLayer::create(Color::black);
    shade->setOpacity(seconds > 0 ? 0 : opacity);
    if (seconds > 0) shade->run(fadeTo(seconds, opacity));
    add(shade, -1);
}

std::shared_ptr<NineSlice> OnTopObjectUtil::plainBoard(Size size) {
    onBack({.released = [this] { remove(); }});
    dim(120);
    const auto board = NineSlice::create("img/dialog.png", size);
    board->setPosition(this->size().middle());
    add(board, 1);
    return board;
}

void OnTopObjectUtil::openBoard(const std::shared_ptr<Node>& board, float from, float top) {
    board_ = board;
    board->setPosition(size().middle());
    add(board);
    popIn(*board, from, top);
}

void OnTopObjectUtil::closeBoard() {
    // The board is held weakly and may be gone or never opened; the layer is removed after 0.21 s
    // all the same.
    if (const auto board = board_.lock()) {
        board->setTouchable(false);
        popOut(*board);
    }
    run(sequence(delay(0.21), removeSelf()));
}
