/*
 * Signs the player in through the host and logs in with what it returns. askHost makes the request
 * and starts a timer that watches the stored flag "checkLogin"; once it is set,
 * checkLoginPerSecond takes the account and logs in. A refusal leads back to askHost when its
 * dialog is closed. The flag autoConnect decides whether account() uses the host's answer or the
 * saved name, so it must be set before a login by loginAcc.
 */
#include "gui/velo/LoginView_Velo.h"

#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Sprite.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/HostBridge.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Layout.h"
#include "util/Screens.h"

namespace {

constexpr double pace = 0.5;  // s

Settings& settings() {
    return Stage::current().settings();
}

}  // namespace

void LoginView_Velo::init() {
    BaseLoginView::init();
    const auto [width, height] = Stage::current().size();
    const auto logo = Sprite::create("img/login/logo.png"),
               model = Sprite::create("img/login/model_dummy.png");
    put(*this, logo, {width / 2, height - 0.7f * logo->size().height});
    put(*this, model, {width - 0.6f * model->size().width, height / 2});

    TableData::getInstance().autoPlayNow = true;
    for (const int tag : {tags::inviteBox, tags::roulette, tags::chatOrFootball})
        Stage::current().scene()->removeTagged(tag);
    settings().set("firstLoginChangeName", false);
    // The flag holds for one opening of the screen: it suppresses the request, then is cleared so
    // that the next opening asks again.
    if (!settings().flag("clickReconnectVelo")) askHost();
    settings().set("clickReconnectVelo", false);
    // He may have closed the host's form, or the host has forgotten.
    onTouch({.began = [this](const Touch&) {
        if (!settings().flag("checkLogin")) askHost();
        return true;
    }});
}

// --- The host signs him in.

void LoginView_Velo::askHost() {
    // Not for a reconnect: that goes to the server of the game he has chosen last.
    GameManager::getInstance().currentGameId =
        static_cast<int>(settings().number("id_default", GameId::Poker));
    // Cleared before asking, or an earlier answer would pass for the new one. Both timers are
    // stopped before they are replaced, so touches in quick succession put the request off instead
    // of doubling it.
    settings().set("checkLogin", false);
    asking_.stop();
    asking_ = after(pace, [] { HostBridge::getInstance().callOut(HostBridge::SignIn); });
    waiting_.stop();
    waiting_ = every(pace, [this] { checkLoginPerSecond(); });
}

void LoginView_Velo::checkLoginPerSecond() {
    if (!settings().flag("checkLogin")) return;
    // The answer is used up and the timer stopped before the login, so one answer leads to one
    // login.
    settings().set("checkLogin", false);
    waiting_.stop();
    logIn(account());
}

// No reconnect follows, whatever he had wished for.
void LoginView_Velo::checkAutoConnect() {
    // With autoConnect off, account() reads the host's answer again. A running timer means that a
    // request or a refusal is still being dealt with, and it is left alone.
    Session::getInstance().autoConnectDone = autoConnect = false;
    if (!waiting_.running()) askHost();
}

void LoginView_Velo::loginRefused() {
    BaseLoginView::loginRefused();
    waiting_.stop();
    // The timer that waits for the host now waits for the dialog to close; askHost then stops it
    // and starts its own.
    waiting_ = every(0, [this] {
        if (!DialogUtil::isShown()) askHost();  // he has read why
    });
}

void LoginView_Velo::reConnect() {
    // Otherwise a late answer from the host could start a second login beside this one.
    asking_.stop();
    waiting_.stop();
    BaseLoginView::reConnect();
}

// --- Logging in.

Account LoginView_Velo::account() const {
    if (!autoConnect) return HostBridge::signedIn();
    Account account = savedAccount();
    account.hostUserId = settings().text("userID");
    return account;
}

BaseLoginView::Placeholders LoginView_Velo::placeholders() const {
    return {{"%username%", ""},
            {"%uid%", Session::getInstance().account.hostUserId.value_or("")},
            {"%logintype%", settings().text("loginType")},
            {"%os%", "Android"}};
}

void LoginView_Velo::serverListCame() {
    settings().set("reconnectVelo", false);
}

void LoginView_Velo::reLogin() {
    saveName(account());
    BaseLoginView::reLogin();
}

void LoginView_Velo::reconnect() {
    ServerChoice& servers = ServerChoice::getInstance();
    const std::vector<ServerIP>& list = servers.serverList;
    // Up to four random draws, and a server of another game uses one up. If half of the list fits,
    // all four miss once in 16 times. Then, as with an empty list, the current server stays.
    for (int draws = list.empty() ? 0 : 4; draws > 0; --draws) {
        const ServerIP& server = list[static_cast<std::size_t>(Random::below(static_cast<int>(list.size())))];
        if (server.gameId != GameManager::getInstance().currentGameId) continue;
        servers.serverAddress = server.address;
        settings().set("id_default", server.gameId);
        ServerChoice::setDefaultServer(hostOf(server.address));
        break;
    }
    SocketZq::getInstance().connect(hostOf(servers.currentServer()));
    // The local variable hides the method of the same name, hence this->.
    Account account = this->account();
    account.nameLast = true;
    SocketZq::getInstance().sendLogin(account);
}

void LoginView_Velo::loginAcc() {
    if (!autoConnect) return DialogUtil::showMessageDialog(CFS("login_empty"));
    logIn(account());
}
