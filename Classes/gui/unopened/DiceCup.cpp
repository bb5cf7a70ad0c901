/*
 * Moves a small cup from its corner to the middle, where it is shaken or lifted off the dice, and
 * back again. Both shows begin with close(), so one may interrupt the other.
 */
#include "gui/unopened/DiceCup.h"

#include "gui/dice/Shake.h"
#include "gui/hilo/Die.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr float resting = 0.2f;

}  // namespace

void DiceCup::init() {
    const Size window = Stage::current().size();
    // True for windows less than about 1113 wide, as 1280 / 1.15 is 1113.
    const bool narrow = 1280 / window.width > 1.15f;
    home_ = narrow ? Vec2{108, 522} : Vec2{120, 583.2f};
    bottom_ = put(*this, Sprite::create("img/hilo/cup_bot.png"), window.middle());
    top_ = put(*this, Sprite::create("img/hilo/cup_top.png"), window.middle(), 1);
    setPosition(home_);
    setScale(resting);
}

// Brings the lid back and clears the dice, since a stopped action leaves them as they were.
void DiceCup::close() {
    stopActions();
    top_->stopActions();
    top_->setPosition(bottom_->position());
    bottom_->removeAll();
}

ActionPtr DiceCup::goHome(double seconds) const {
    return together(moveTo(seconds, home_), scaleTo(seconds, resting));
}

void DiceCup::onShakeCup() {
    close();
    SoundManager::playSFX("sounds/shaking.mp3");
    // Both halves lie at the window's middle within this node, so its own position must become
    // zero to show them there.
    run(sequence(together(moveTo(0.2, {}), scaleTo(0.2, 1)), shaken(), goHome(0.2)));
}

void DiceCup::onShowCup(const rules::Dice& dice) {
    close();
    for (float x = -82; const int number : dice) {
        put(*bottom_, make<Die>(number), bottom_->size().middle() + Vec2{x, -42});
        x += 82;
    }
    const Vec2 lift{0, top_->size().height / 2};
    // The lid waits until the cup has arrived at 0.4 s. It is shut again after 0.5 + 0.2 + 4 + 0.2
    // = 4.9 s, just when the cup starts home after 0.4 + 4.5.
    top_->run(sequence(delay(0.5), moveBy(0.2, lift), delay(4), moveBy(0.2, -lift),
                       call([this] { bottom_->removeAll(); })));
    run(sequence(together(moveTo(0.4, {}), scaleTo(0.4, 1)), delay(4.5), goHome(0.4)));
}
