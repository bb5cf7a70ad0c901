#include "navigator/SystemMessage.h"

#include "config/ConfigManager.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Stage.h"
#include "navigator/GameViewManager.h"
#include "state/GameManager.h"
#include "util/FloatingText.h"

namespace {

std::shared_ptr<SystemMessage> shownBar() {
    if (const auto& scene = Stage::current().scene())
        for (const auto& child : scene->children())
            if (auto bar = std::dynamic_pointer_cast<SystemMessage>(child)) return bar;
    return nullptr;
}

// Where its upper edge stands, above the window's.
Vec2 above(float y) {
    const Size window = Stage::current().size();
    return {window.width / 2, window.height + y};
}

bool isWanted() {
    const int screen = GameManager::getInstance().screenState;
    return screen == GameManager::Hall || screen == GameManager::Lobby ||
           GameViewManager::getInstance().lobbyView;
}

}  // namespace

void SystemMessage::setData(const std::string& text, bool repeat) {
    const auto& scene = Stage::current().scene();
    if (!scene || !ConfigManager::getInstance().gamenotification) return;
    auto bar = shownBar();
    if (!bar) bar = make<SystemMessage>();
    scene->add(bar);  // anew, in front of screens opened meanwhile
    bar->show(text, repeat);
}

void SystemMessage::hide() {
    if (const auto bar = shownBar()) bar->slideOut();
}

void SystemMessage::hide(const std::string& text) {
    if (const auto bar = shownBar(); bar && bar->text_ == text) bar->slideOut();
}

void SystemMessage::init() {
    setSize({Stage::current().size().width - 300, 70});
    setAnchor(0.5f, 1);
    setPosition(above(120));
    const auto plate = [this] {
        auto sprite = Sprite::create("img/bg_noti.png");
        sprite->setSize({size().width, sprite->size().height});
        sprite->setAnchor(0, 0);
        return sprite;
    };
    window_ = ClipNode::create(plate());
    window_->add(plate());
    add(window_, 1);
}

void SystemMessage::show(const std::string& text, bool repeat) {
    text_ = text;
    stopActions();
    run(moveTo(0.5, above(isWanted() ? -120 : 120)));
    const auto once = sequence(call([this] { scroll(); }), delay(FloatingText::calculateTime(text)));
    run(repeat ? forever(once) : sequence(once, call([this] { slideOut(); })));
}

void SystemMessage::scroll() {
    if (line_) line_->remove();
    line_ = FloatingText::create(text_, size().width);
    line_->setAnchor(0.5f, 0.5f);
    line_->setPosition(size().middle() + Vec2{0, 2});
    window_->add(line_, 1);
}

void SystemMessage::slideOut() {
    text_.clear();
    stopActions();
    run(sequence(moveTo(0.2, above(70)), removeSelf()));
}
