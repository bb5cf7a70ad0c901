/*
 * Keeps one overlay on the running scene for as long as some wait is open. show() finds or makes
 * the overlay and begin() enters the wait in waits_ with its own timer; an answer leads to end(),
 * silence to giveUp(), which also passes through end(). The overlay goes with the last entry, or
 * at once by close() without an argument.
 */
#include "util/ProgressUtil.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Sprite.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LoadingBarUtil.h"
#include "util/Screens.h"
#include "util/SystemPopup.h"

namespace {

constexpr double patience = 12;

std::shared_ptr<ProgressUtil> current() {
    return screen<ProgressUtil>(ProgressUtil::shownTag);
}

}  // namespace

void ProgressUtil::show(Wait what) {
    if (const auto overlay = onScene()) overlay->begin(static_cast<int>(what));
}

void ProgressUtil::close(Wait what) {
    if (const auto overlay = current()) overlay->end(static_cast<int>(what));
}

void ProgressUtil::close() {
    if (const auto overlay = current()) overlay->remove();
}

bool ProgressUtil::isShown() {
    return current() != nullptr;
}

bool ProgressUtil::awaits(Wait what) {
    const auto overlay = current();
    return overlay && overlay->waits_.contains(static_cast<int>(what));
}

void ProgressUtil::explain(Wait what, const char* textKey) {
    if (awaits(what)) current()->waits_[static_cast<int>(what)].regret = textKey;
}

std::shared_ptr<void> ProgressUtil::showWhileHeld() {
    const auto overlay = onScene();
    if (!overlay) return nullptr;
    const int request = --overlay->requests_;
    overlay->begin(request);
    // The pointer itself is null and must not be tested; only its deleter matters, which ends the
    // wait when the last copy goes. It holds the overlay weakly, as that may be closed earlier.
    return {nullptr, [self = std::weak_ptr(overlay), request](void*) {
                if (const auto overlay = self.lock()) overlay->end(request);
            }};
}

std::shared_ptr<ProgressUtil> ProgressUtil::onScene() {
    const auto& scene = Stage::current().scene();
    if (!scene || isShown()) return current();
    const auto overlay = make<ProgressUtil>();
    scene->add(overlay, shownZ, shownTag);
    return overlay;
}

void ProgressUtil::init() {
    OnTopObjectUtil::init();
    const auto look = Layer::create();
    add(look);
    // Only the pictures hide behind a dialog; the overlay itself stays and its waits run on.
    onFrame([look](float) { look->setVisible(!screen<DialogUtil>(DialogUtil::shownTag)); });
    const auto shade = ColorLayer::create(Color::black);
    shade->setOpacity(100);
    look->add(shade);

    const Vec2 middle = size().middle();
    const auto logo = Sprite::create("img/ombrel_logo2.png");
    logo->setPosition(middle);
    look->add(logo);
    const auto spinner = Sprite::create("img/ombrel_logo1.png");
    spinner->setPosition(middle);
    spinner->setVisible(!LoadingBarUtil::isShown());
    spinner->run(forever(rotateBy(1.5, 360)));
    look->add(spinner);
}

void ProgressUtil::begin(int wait) {
    Waiting& waiting = waits_[wait];
    // Asking again for the same thing restarts the 12 seconds and resets the text, so explain()
    // has to follow show().
    waiting.patience.stop();
    waiting = {after(patience, [this, wait] { giveUp(wait); }), "weak_connection"};
}

void ProgressUtil::end(int wait) {
    const auto waiting = waits_.extract(wait);
    if (!waiting) return;
    waiting.mapped().patience.stop();
    if (waits_.empty()) remove();
}

void ProgressUtil::giveUp(int wait) {
    // Fetched before end(), which erases the entry that names the text.
    const std::string regret = CFS(waits_[wait].regret);
    end(wait);
    if (!DialogUtil::isShown()) SystemPopup::showWithContent(regret);
    Report::getInstance().unanswered();
}
