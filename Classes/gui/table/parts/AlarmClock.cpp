/*
 * Counts down on a per-frame callback that holds its own TimeLeft, and changes the face just when
 * the whole second changes. Both init and start go through stop, so a clock started again keeps no
 * shaking number or callback from its last run.
 */
#include "gui/table/parts/AlarmClock.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/Label.h"
#include "engine/scene/Skeleton.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

void AlarmClock::init(const Style& style) {
    style_ = style;
    figure_ = put(*this, Skeleton::create(style.figure, style.atlas), {});
    number_ = put(*this, Label::create("", style.font, style.fontSize), style.face);
    number_->setScale(0.65f);
    stop();
}

void AlarmClock::start(double seconds) {
    stop();
    shown_ = static_cast<int>(seconds);
    number_->setText(std::to_string(shown_));
    setVisible(true);
    onFrame([this, time = TimeLeft(seconds)](float frame) mutable { update(time.inFrame(frame)); });
}

void AlarmClock::stop() {
    onFrame({});
    up_ = false;
    setVisible(false);
    figure_->clear();
    figure_->setUp();
    number_->stopActions();
    number_->setPosition(style_.face);
}

bool AlarmClock::rings() const {
    return figure_->playing();
}

void AlarmClock::update(Time left) {
    // Fractions are cut off, so 0 stands on the face during the whole last second.
    show(static_cast<int>(toSeconds(std::max<Time>(left, 0))));
    if (left >= 0) return;
    // Removed before ranOut is called, so a handler that starts the clock again keeps its new
    // callback.
    onFrame({});
    up_ = true;
    if (ranOut) ranOut();
}

void AlarmClock::show(int seconds) {
    const int before = std::exchange(shown_, seconds);
    if (seconds == before) return;
    number_->setText(std::to_string(seconds));
    if (style_.ticks && seconds < style_.ringsAt) SoundManager::playSFX("sounds/clockhurry.mp3");
    // Rings on crossing the limit, even if a slow frame skips numbers: 23 to 18 counts as well as
    // 21 to 20.
    if (before > style_.ringsAt && seconds <= style_.ringsAt) {
        const Vec2 shake{0, 2};
        figure_->play("animation", true);
        number_->run(forever(sequence(moveTo(0.01, style_.face + shake), moveTo(0.01, style_.face - shake))));
    }
}
