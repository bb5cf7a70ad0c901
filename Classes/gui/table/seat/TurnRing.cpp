/*
 * Runs a countdown as actions on a progress ring. start resets through stop, then runs colour and
 * sweep side by side; resume starts a shorter turn and corrects the share shown. stop drops the
 * actions, so a turn that is cut short does not call timeIsUp.
 */
#include "gui/table/seat/TurnRing.h"

#include <algorithm>

#include "engine/scene/Actions.h"

void TurnRing::init(const RingLook& look) {
    ProgressTimer::init(look.picture);
    setLook(look);
}

void TurnRing::setLook(const RingLook& look) {
    // Must come before stop, which takes the first colour from it.
    style_ = look;
    setPicture(look.picture);
    setReversed(look.reversed);
    setScale(look.scale);
    stop();
}

void TurnRing::start(double seconds, std::function<void()> timeIsUp) {
    stop();
    if (seconds <= 0) return;
    setVisible(true);
    setPercentage(style_.fills ? 0 : 100);
    // With 20 seconds and a redPart of 0.25, orange comes at 10 and red at 15.
    run(style_.warns ? sequence(delay(seconds / 2), tintTo(0, Color::orange),
                                delay(seconds * (0.5 - style_.redPart)), tintTo(0, Color::red))
                     : sequence(tintTo(seconds / 2, style_.halfway), tintTo(seconds / 2, style_.last)));
    const ActionPtr sweep = progressTo(seconds, style_.fills ? 100 : 0);
    run(timeIsUp ? sequence(sweep, call(std::move(timeIsUp))) : sweep);
}

void TurnRing::resume(double seconds, double gone) {
    if (seconds <= 0) return stop();
    constexpr double moment = 0.001;  // a turn that is overdue still shows whose it is
    const double left = std::clamp(seconds - gone, moment, std::max(seconds, moment));
    start(left);
    // Corrects start, which shows a whole turn: with 15 of 20 seconds gone the ring stands at 25,
    // or at 75 if it fills.
    const auto toGo = static_cast<float>(100 * left / seconds);
    setPercentage(style_.fills ? 100 - toGo : toGo);
}

void TurnRing::stop() {
    stopActions();
    setVisible(false);
    setPercentage(0);
    setColor(style_.first);
}
