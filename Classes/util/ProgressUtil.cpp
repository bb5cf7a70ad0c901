#include "util/ProgressUtil.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Sprite.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LoadingBarUtil.h"
#include "util/Screens.h"
#include "util/SystemPopup.h"

namespace {
constexpr double patience = 12;
}  // namespace

std::weak_ptr<Node> ProgressUtil::show(bool reconnects) {
    close();
    const auto& scene = Stage::current().scene();
    if (!scene) return {};
    const auto overlay = make<ProgressUtil>();
    overlay->wait(reconnects);
    scene->add(overlay, shownZ, shownTag);
    return overlay;
}

void ProgressUtil::close() {
    if (const auto overlay = screen<ProgressUtil>(shownTag)) overlay->remove();
}

bool ProgressUtil::isShown() {
    return screen<ProgressUtil>(shownTag) != nullptr;
}

void ProgressUtil::init() {
    OnTopObjectUtil::init();
    dim(100);

    const Vec2 middle = size().middle();
    const auto logo = Sprite::create("img/ombrel_logo2.png");
    logo->setPosition(middle);
    add(logo);
    const auto spinner = Sprite::create("img/ombrel_logo1.png");
    spinner->setPosition(middle);
    spinner->setVisible(!LoadingBarUtil::isShown());
    spinner->run(forever(rotateBy(1.5, 360)));
    add(spinner);
}

void ProgressUtil::wait(bool reconnects) {
    reconnects_ = reconnects;
    run(sequence(delay(Login::getInstance().patience().value_or(patience)), call([this] { giveUp(); })));
}

void ProgressUtil::giveUp() {
    remove();
    const Login& login = Login::getInstance();
    if (reconnects_ && login.reconnect()) return;
    if (!DialogUtil::isShown()) SystemPopup::showWithContent(CFS("weak_connection"));
    login.unanswered();
}
