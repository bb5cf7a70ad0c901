/*
 * Shows a number and, when counting is on, moves the shown value to a new one in small steps.
 * setNumber() stores the target, works out the step and starts a pulse; when the pulse ends,
 * runIncrease() starts a timer that calls increase() until the target is reached. pulse_ and
 * count_ hold the running parts, so a new number can stop both and go on from the value on show.
 */
#include "util/NumberLabelUtil.h"

#include <cmath>

#include "engine/scene/Actions.h"
#include "util/StringUtil.h"

namespace {
constexpr float tick = 0.03f;
}

std::shared_ptr<NumberLabelUtil> NumberLabelUtil::create(std::int64_t number, const std::string& font) {
    auto label = make<NumberLabelUtil>("", font);
    label->target_ = number;
    label->shown_ = static_cast<double>(number);
    label->setNewNum(label->shown_);
    return label;
}

void NumberLabelUtil::setNumber(std::int64_t number) {
    if (number == target_) return;
    target_ = number;
    const auto to = static_cast<double>(number);
    if (!counts_) {
        shown_ = to;
        setNewNum(to);
        return;
    }
    // From 1000 to 2000 in 1 second: about 33.3 ticks of 0.03 s, so 30 a tick.
    step_ = (to - shown_) / (seconds_ / tick);
    // In mid-pulse scale() is not the resting size, and taking it would let the label grow with
    // each interruption.
    if (!pulse_.running() && !count_.running()) rest_ = scale();
    pulse_.stop();
    count_.stop();
    pulse_ = run(sequence(scaleTo(0.1, rest_ + 0.08f), delay(0.05), call([this] { runIncrease(); })));
}

void NumberLabelUtil::setNewNum(double value) {
    setText(shortForm_ ? StringUtil::formatMoneyNumber(value) : StringUtil::formatNumber(value));
}

void NumberLabelUtil::onReset() {
    shown_ = step_ = 0;
    target_ = 0;
}

void NumberLabelUtil::setCustomScale(float scale) {
    rest_ = scale;
    setScale(scale);
}

void NumberLabelUtil::runIncrease() {
    count_ = every(tick, [this] { increase(); });
}

void NumberLabelUtil::increase() {
    const auto target = static_cast<double>(target_);
    // In single precision: what rounding leaves over is no step of its own.
    if (std::abs(static_cast<float>(shown_ - target)) > std::abs(static_cast<float>(step_))) {
        shown_ += step_;
        setNewNum(shown_);
        return;
    }
    shown_ = target;
    setNewNum(target);
    count_.stop();
    pulse_ = run(scaleTo(0.1, rest_));
}
