#include "gui/login/BaseLoginView.h"

#include <algorithm>
#include <iterator>
#include <utility>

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
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/LoadingBarUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

// Seconds for the answer, attempt by attempt: more logins would only make a slow server slower.
constexpr double attempts[]{2, 4, 8, 16, 25};
constexpr double unreachable = 6;     // nobody is there to answer
constexpr std::size_t listIsOld = 3;  // after so many attempts the servers may have moved
constexpr double betweenLogins = 2;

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
    Stage::current().settings().set("user_login", account.social ? socialName : account.userName);
}

void BaseLoginView::reLogin() {
    isRelogin_ = true;
    checkConnect();
}

void BaseLoginView::reConnect() {
    Stage::current().settings().set("last_login_success", false);
    // Not the stored account: a log-out at a table forgets that while its player plays on.
    goOnAs(Session::getInstance().account);
    showBusy();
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
    showBusy();
    LoadingBarUtil::setPercentageProgress(60);
    askForServers([this](const ServerAnswer& answer) {
        if (!answer.fresh) showWarning();
        connectTo(ServerChoice::getInstance().chooseServer(answer));
        if (answer.arrived) serverListCame();
    });
}

void BaseLoginView::askForServers(std::function<void(const ServerAnswer&)> answered) {
    Placeholders values = placeholders();
    values.insert(values.end(), {{"%did%", GameManager::getInstance().deviceId},
                                 {"%ver%", HostBridge::getInstance().device.gameVersion}});
    std::string url = ConfigManager::getInstance().getIpByUser;
    for (const auto& [name, value] : values) url = StringUtil::replace(url, name, Http::encoded(value));
    // The list is of use even when nobody waits for it.
    Http::send({.url = url, .timeout = 5},
               [this, self = weak_from_this(), answered = std::move(answered)](const Reply& reply) {
                   const ServerAnswer answer = ServerChoice::getInstance().takeServerList(reply);
                   if (const auto screen = self.lock(); screen && screen->onStage() && busy_)
                       answered(answer);
               });
}

void BaseLoginView::connectTo(const std::string& host) {
    host_ = host;
    ConnectSequence::getInstance().start(*this, host, {0.5, 0.5, 1}, [this] { loginGame(); });
}

void BaseLoginView::loginGame() {
    const Account account = this->account(), saved = savedAccount();
    Session::getInstance().remember(account);
    Settings& settings = Stage::current().settings();
    settings.set("last_login_success", false);
    saveName(account);
    settings.set("user_pass", account.password);
    if (account.social) settings.set("accestoken", account.accessToken);

    showBusy();
    if (isRelogin_)
        SocketZq::getInstance().sendPacket(LoginRequestPacket{saved.userName, saved.password});
    else
        SocketZq::getInstance().sendLogin(account, isRegistering() && !mayBeRegistered_);
    next_.stop();
    next_ = after(patience(), [this] { tryAgain(); });
}

void BaseLoginView::loginRefused() {
    // There is no such account, or it is somebody else's: that is for the registration's answer to say.
    if (isRegistering() && std::exchange(mayBeRegistered_, false)) {
        next_.stop();
        return ConnectSequence::getInstance().goOn(*this, betweenLogins, [this] { loginGame(); });
    }
    endBusy();
    loginOver();
}

// --- When no answer comes.

double BaseLoginView::patience() const {
    const SocketZq& socket = SocketZq::getInstance();
    if (socket.connected()) return attempts[attempt_];
    return socket.connecting() ? std::max(attempts[attempt_], unreachable) : unreachable;
}

void BaseLoginView::tryAgain() {
    mayBeRegistered_ = isRegistering();
    LoadingBarUtil::close();
    wayOut_->setVisible(true);
    ++attempt_;
    if (attempt_ == listIsOld) return lookForNewServer();
    if (attempt_ == std::size(attempts)) {
        attempt_ = 0;
        host_ = hostOf(ServerChoice::getInstance().switchServer(host_));
    }
    connectTo(host_);
}

void BaseLoginView::lookForNewServer() {
    ServerChoice& servers = ServerChoice::getInstance();
    const int game = GameManager::getInstance().currentGameId;
    askForServers([this, &servers, known = addressOf(game, servers.serverList)](const ServerAnswer& answer) {
        const std::string host = hostOf(answer.ofTheGame);
        if (answer.fresh && answer.ofTheGame != known && !host.empty() && host != host_) {
            servers.serverAddress = answer.ofTheGame;
            host_ = host;
            attempt_ = 0;
        }
        connectTo(host_);
    });
}

// --- The screen while he waits.

void BaseLoginView::showBusy() {
    if (busy_) return;
    busy_ = make<ProgressUtil>();
    busy_->onBack({.released = [this] { stop(); }});
    wayOut_ = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { stop(); });
    addCaption(*wayOut_, CFS("label_cancel"));
    wayOut_->setVisible(false);
    put(*busy_, wayOut_, {Stage::current().size().width / 2, 150});
    add(busy_, 1);
}

void BaseLoginView::endBusy() {
    next_.stop();
    ConnectSequence::getInstance().stop();
    LoadingBarUtil::close();
    if (busy_) busy_->remove();
    busy_ = nullptr;
    attempt_ = 0;
}

void BaseLoginView::stop() {
    endBusy();
    SocketZq::getInstance().leaveServer();
    needServerList_ = true;
    loginOver();
}
