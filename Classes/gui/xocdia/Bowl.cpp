/*
 * Takes the bowl, the dish with its coins and the clock through a round: closed, shaken, counting,
 * lifted. The steps that move or close the bowl call rest first, which ends running movements and
 * the countdown, so that one step may interrupt another. The clock hangs on the bowl and leaves
 * with it; the coins hang on the dish and shake with it.
 */
#include "gui/xocdia/Bowl.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "gui/dice/Fit.h"
#include "gui/dice/Shake.h"
#include "gui/table/parts/TimeLeft.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"

namespace {

constexpr int timeToBet = 22;
constexpr double shaking = 3.5;

}  // namespace

void XocDia::init() {
    setScale(shrunk(0.8f));
    dish_ = put(*this, Sprite::create("img/xocdia/dia_xocdia.png"), {});
    for (auto& coin : coins_) coin = put(*dish_, Sprite::create("img/xocdia/ombrel_le_xocdia.png"), {});
    bowl_ = put(*this, Sprite::create("img/xocdia/bat_xocdia.png"), {});
    clock_ = put(*bowl_, Sprite::create("img/xocdia/demgio_xocdia_arvenna.png"),
                 bowl_->size().middle() + Vec2{1, 1});
    number_ = addLabel(*clock_, "0", clock_->size().middle() + Vec2{0, 3}, {.color = Color::black});
    cover();
}

void XocDia::rest() {
    for (const auto& part : {dish_, bowl_}) part->stopActions();
    dish_->setPosition({});
    // Otherwise an old countdown would bring the clock back in a later frame.
    onFrame({});
    show(0);
}

void XocDia::cover() {
    rest();
    bowl_->setPosition({});
    for (const auto& coin : coins_) coin->setVisible(false);
}

void XocDia::xocdia() {
    rest();
    const auto shake = [this] {
        for (const auto& coin : coins_) coin->setVisible(false);
        SoundManager::playSFX("sounds/shaking.mp3");
    };
    // Coins still lying open vanish only after the 0.3 seconds in which the bowl comes down over
    // them; the dish waits as long before it shakes.
    bowl_->run(sequence(moveTo(0.3, {}), call(shake), shaken(0.5f)));
    dish_->run(sequence(delay(0.3), shaken()));
    startClock(timeToBet, timeToBet, shaking);
}

void XocDia::countDown(int seconds) {
    if (seconds > 0) startClock(seconds, seconds + 1);
}

void XocDia::startClock(int first, double seconds, double wait) {
    if (wait == 0) show(first);
    onFrame([=, this, time = TimeLeft(wait + seconds)](float frame) mutable {
        const double left = toSeconds(time.inFrame(frame));
        // With first = 10 and seconds = 11, a rest of 10.4 rounds up to 11 and is clamped to 10,
        // so 10 stays for two seconds. During the wait, left is above seconds and nothing shows.
        if (left <= seconds) show(std::clamp(static_cast<int>(std::ceil(left)), 0, first));
    });
}

void XocDia::show(int reading) {
    if (reading > 0 && !clock_->visible()) {
        clock_->setScale(0);
        clock_->run(scaleTo(0.1, 1));
    }
    reading_ = reading;
    number_->setText(std::to_string(reading));
    clock_->setVisible(reading > 0);
}

void XocDia::mobat(int redCoins) {
    rest();
    const Vec2 middle = dish_->size().middle();
    const int range = std::max(1, static_cast<int>(middle.y) - 20);
    for (int i = 0; const auto& coin : coins_) {
        // The coins go from right to left, 26 apart with a jitter below 10, so they keep their
        // order and the red ones lie furthest right.
        const int x = 42 - 26 * i + 5 - Random::below(10), y = range / 2 - Random::below(range);
        coin->setPosition(middle + Vec2{static_cast<float>(x), static_cast<float>(y)});
        coin->setColor(i++ < redCoins ? Color::red : Color::white);
        coin->setVisible(true);
    }
    bowl_->run(moveTo(0.5, {bowl_->position().x, Stage::current().size().height + 300}));
}

// Hidden coins keep their last colour, so visibility has to be checked too.
int XocDia::redCoins() const {
    return static_cast<int>(std::ranges::count_if(
        coins_, [](const auto& coin) { return coin->visible() && coin->color() == Color::red; }));
}
