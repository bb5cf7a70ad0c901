#include "gui/login/BaseLoginView.h"

#include "config/ConfigManager.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Actions.h"
#include "navigator/ConnectSequence.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/Backgrounds.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Layout.h"
#include "util/LoadingBarUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

// The service for the list of servers didn't answer; nothing is lost yet.
void showWarning() {
    const auto sign = Sprite::create("img/warning.png");
    const Size window = Stage::current().size();
    sign->setPosition(window.width - 50, window.height - 50);
    sign->run(
        sequence(repeat(25, sequence(scaleTo(0.2, 1.2f), scaleTo(0.2, 1))), fadeOut(0.2), removeSelf()));
    Stage::current().scene()->add(sign, 1000002);
}

}  // namespace

void BaseLoginView::init() {
    GameManager::getInstance().players.clear();
    put(*this, NodeBackground::create(), Stage::current().size().middle());
}

void BaseLoginView::playNow() {
    DialogUtil::showMessageDialog(CFS("login_please"));
}

Account BaseLoginView::savedAccount() {
    const Settings& settings = Stage::current().settings();
    return {settings.text("user_login"), settings.text("user_pass")};
}

void BaseLoginView::saveName(const Account& account) {
    Stage::current().settings().set("user_login", account.social ? "******" : account.userName);
}

void BaseLoginView::reLogin() {
    isRelogin_ = true;
    checkConnect();
}

void BaseLoginView::reConnect() {
    Stage::current().settings().set("last_login_success", false);
    // Not the stored account: a log-out at a table forgets that while its player plays on.
    goOnAs(Session::getInstance().account);
    connectTo(hostOf(ServerChoice::getInstance().currentServer()));
}

void BaseLoginView::checkConnect() {
    if (needServerList_)
        connectServer();
    else
        loginGame();
}

void BaseLoginView::connectServer() {
    needServerList_ = false;
    // Every way back logs in as whom the navigator knows, and one may begin before this login is sent.
    Session::getInstance().remember(account());
    ProgressUtil::show();
    LoadingBarUtil::setPercentageProgress(60);

    Placeholders values = placeholders();
    values.insert(values.end(), {{"%did%", GameManager::getInstance().deviceId},
                                 {"%ver%", HostBridge::getInstance().device.gameVersion}});
    std::string url = ConfigManager::getInstance().getIpByUser;
    for (const auto& [name, value] : values) url = StringUtil::replace(url, name, Http::encoded(value));
    // The answer must come before the overlay gives up. The list is of use even when nobody waits for it.
    Http::send({.url = url, .timeout = 5}, [self = weak_from_this()](const Reply& reply) {
        const ServerAnswer answer = ServerChoice::getInstance().takeServerList(reply);
        const auto screen = std::static_pointer_cast<BaseLoginView>(self.lock());
        if (!screen || !screen->onStage()) return;
        if (!answer.fresh) showWarning();
        ProgressUtil::show();
        screen->connectTo(ServerChoice::getInstance().chooseServer(answer));
        if (reply.ok) screen->serverListCame();
    });
}

void BaseLoginView::connectTo(const std::string& host) {
    ConnectSequence::getInstance().start(*this, host, {0.5, 0.5, 1}, [this] { loginGame(); });
}

void BaseLoginView::loginGame() {
    const Account account = this->account(), saved = savedAccount();
    Session::getInstance().remember(account);
    Settings& settings = Stage::current().settings();
    settings.set("last_login_success", false);
    settings.set("facebook_login", account.social);
    saveName(account);
    settings.set("user_pass", account.password);
    if (account.social) settings.set("accestoken", account.accessToken);

    ProgressUtil::show();
    if (isRelogin_)
        SocketZq::getInstance().sendPacket(LoginRequestPacket{saved.userName, saved.password});
    else
        SocketZq::getInstance().sendLogin(account, isRegistering());
}
