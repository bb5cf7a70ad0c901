/*
 * Shows a turn of the wheel with its ball, then a panel with the outcome. The ball hangs on a
 * carrier turned about the axle, and the wheel turns only by full circles, so a pocket's angle
 * holds from one turn to the next. RouletteView calls turn, announce and leave in that order; each
 * starts its actions and returns without waiting for them.
 */
#include "gui/roulette/RouletteWheel.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Sprite.h"
#include "gui/roulette/RouletteParts.h"
#include "rules/Roulette.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"

namespace {

constexpr const char* wheelPicture = "img/Roulette/wheel.png";
constexpr const char* ballPicture = "img/Roulette/ball.png";
constexpr Vec2 axle{310, 340};
constexpr Vec2 panelParked{-256, 360}, panelShown{256, 360};
constexpr float panelBallAngle = 97;  // as seen from the middle of the panel's wheel

float pocketAngle(int number) {
    return 360.f / rules::roulette::numbers * static_cast<float>(rules::roulette::pocketOf(number));
}

// Backwards, about twice around and up to once more.
float ballAngle(int number) {
    // 720 and 1080 are whole turns, so either way the ball ends at the same pocket.
    return pocketAngle(number) - (rules::roulette::pocketOf(number) < 11 ? 720.f : 1080.f);
}

}  // namespace

void RouletteWheel::init() {
    setVisible(false);
    // turn and leave fade this node alone, so its opacity must reach the parts; the carrier and
    // the panel hand it on to theirs.
    setPassesOpacity(true);
    wheel_ = put(*this, Sprite::create(wheelPicture), axle);
    carrier_ = put(*this, Node::create(), axle);
    carrier_->setPassesOpacity(true);
    put(*carrier_, Sprite::create(ballPicture), {0, 140});
    addPanel();
    putScaled(*this, Sprite::create("img/Roulette/tengame_f.png"), {94, 648}, 2);
    putScaled(*this, rouletteLabel(CFS("roulette")), {94, 655}, 0.8f);
}

void RouletteWheel::addPanel() {
    panel_ = put(*this, Sprite::create("img/Roulette/winning_number_panel.png"), panelParked);
    panel_->setVisible(false);
    panel_->setPassesOpacity(true);
    panelWheel_ = put(*panel_, Sprite::create(wheelPicture), {0, 310});
    put(*panel_, Sprite::create(ballPicture), {125, panel_->size().height / 2 + 10});
    verdict_ = putScaled(*panel_, rouletteLabel("Win"), partsOf(*panel_, {0.5f, 0.6f}), 2);
}

void RouletteWheel::turn(int number) {
    SoundManager::playSFX("sounds/quay.mp3");
    setVisible(true);
    setOpacity(0);
    run(fadeIn(0.2));
    wheel_->run(sequence(rotateBy(3, 360), rotateBy(4, 360), rotateBy(6, 360)));
    // At 7 seconds the wheel has made two full circles and the ball reaches its pocket; in the
    // last 6 both turn at one pace, so it stays there.
    carrier_->run(sequence(rotateBy(2, -360), spinTo(5, ballAngle(number)), rotateBy(6, 360)));
}

void RouletteWheel::announce(int number, bool won) {
    SoundManager::playSFX(won ? "img/Roulette/sounds/win.mp3" : "img/Roulette/sounds/gameover.mp3");
    verdict_->setText(' ' + std::to_string(number) + (won ? "\n Win" : " \n Lose"));
    // With the pocket at 40 degrees the wheel is set to 57, which brings it to the ball at 97.
    panelWheel_->setRotation(panelBallAngle - pocketAngle(number));
    panel_->setVisible(true);
    panel_->run(sequence(moveTo(1, panelShown), delay(2), moveTo(1, panelParked), hideSelf()));
}

void RouletteWheel::leave() {
    run(sequence(delay(0.25), fadeOut(0.2), hideSelf()));
}
