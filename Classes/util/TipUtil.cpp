/*
 * Builds the bubble with its hidden tail and starts the sequence that ends in the node's own
 * removal, with the default of 4 seconds after 4.6.
 */
#include "util/TipUtil.h"

#include "engine/scene/Actions.h"

void TipUtil::init(Size size, double seconds) {
    bubble_ = NineSlice::create("img/bubble chat.png", size);
    bubble_->setAnchor(0.5f, 0);
    bubble_->setPassesOpacity(true);
    bubble_->setOpacity(0);
    tail_ = Sprite::create("img/bubble chat1.png");
    tail_->setAnchor(0.5f, 1);
    tail_->setPosition(size.width / 2, 0);
    tail_->setScale(0.5f);
    tail_->setVisible(false);
    bubble_->add(tail_);
    add(bubble_);
    bubble_->run(sequence(fadeIn(0.3), delay(seconds), fadeOut(0.3), call([this] { remove(); })));
}
