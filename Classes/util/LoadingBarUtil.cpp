/*
 * Puts one progress bar over the current scene and finds it again by its tag, so the static
 * functions need no pointer to it. progressTo starts a slow creep, each milestone replaces it with
 * a quick catch-up and a new creep, and 100 fills the bar and removes it. Without a bar,
 * milestones and close do nothing.
 */
#include "util/LoadingBarUtil.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "util/Backgrounds.h"
#include "util/Screens.h"

namespace {

constexpr int shownTag = 32;
constexpr int shownZ = 100002;
constexpr float nearlyDone = 90;

std::shared_ptr<LoadingBarUtil> shownBar() {
    return screen<LoadingBarUtil>(shownTag);
}

}  // namespace

void LoadingBarUtil::init() {
    Sprite::init("img/loading_bar.png");
    setPassesOpacity(true);
    const Vec2 middle = size().middle();

    fill_ = ProgressTimer::create("img/loading_bar1.png");
    fill_->setBar({0, 0.5f}, {1, 0});
    fill_->setPosition(middle);
    add(fill_);

    const auto logo = Sprite::create("img/ombrel_logo.png");
    const float half = logo->size().height / 2;
    logo->setPosition(middle.x, size().height + 30 + half);
    add(logo);

    const Vec2 window = Stage::current().size().middle();
    // The bar sits lower to make room for the logo, and the background is raised by the same
    // amount: with half at 100, both shifts are 115 and cancel out.
    setPosition(window.x, window.y - half - 15);
    const auto background = NodeBackground::create();
    background->setPassesOpacity(true);
    background->setPosition(middle.x, middle.y + half + 15);
    add(background, -1);
}

void LoadingBarUtil::progressTo(float percent, double seconds) {
    const auto& scene = Stage::current().scene();
    if (!scene || isShown()) return;
    const auto bar = make<LoadingBarUtil>();
    bar->creep_ = seconds;
    bar->fill_->run(::progressTo(seconds, percent));
    scene->add(bar, shownZ, shownTag);
}

void LoadingBarUtil::setPercentageProgress(float percent) {
    if (const auto bar = shownBar()) bar->reach(percent);
}

void LoadingBarUtil::reach(float percent) {
    // The old creep must stop first, or two actions would drive the bar at once.
    fill_->stopActions();
    const float reached = std::max(percent, percentage());
    if (percent >= 100) {
        fill_->run(::progressTo(0.2, reached));
        // Runs on the bar itself while the fill finishes: 0.2 seconds of waiting, 0.3 of fading,
        // then it goes.
        run(sequence(delay(0.2), fadeOut(0.3), removeSelf()));
        return;
    }
    // The time shrinks with each milestone: from 10 seconds, 45 percent leaves 5, and 72 percent
    // then leaves 4. Past 90 the bar stays where it is.
    creep_ *= percent / nearlyDone;
    fill_->run(sequence(::progressTo(0.2, reached), ::progressTo(creep_, std::max(reached, nearlyDone))));
}

void LoadingBarUtil::close() {
    if (const auto bar = shownBar()) bar->remove();
}

bool LoadingBarUtil::isShown() {
    return shownBar() != nullptr;
}
