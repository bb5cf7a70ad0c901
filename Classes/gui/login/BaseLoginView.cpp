/*
 * Leads a login from the account to the server's answer. begin uses a line that is open, or else
 * asks for the list of servers and connects; loginGame sends the account and waits, and tryAgain
 * goes round again when no answer comes. The steps follow each other through callbacks of
 * ConnectSequence, and busy_ is set for as long as somebody waits. patience_, refused_ and
 * mayBeRegistered_ carry over from one attempt to the next.
 */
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

// Seconds.
constexpr double shortest = 2, longest = 60;  // patience; more logins would only make a slow server slower
constexpr double rest = 4;                    // when nobody is there, everybody asks again
constexpr double handLasts = 30;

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
    auto& seated = GameManager::getInstance().players;
    // Must be read before the list is cleared. Players in it mean that he comes from a table, so
    // for 30 seconds askForServers skips the list and goes to the current server.
    if (!seated.empty()) cardsWait_ = Stage::current().clock().now() + toTime(handLasts);
    seated.clear();
    patience_ = shortest;
    put(*this, NodeBackground::create(), Stage::current().size().middle());
}

void BaseLoginView::playNow() {
    DialogUtil::showMessageDialog(CFS("login_please"));
}

Account BaseLoginView::savedAccount() {
    const Settings& settings = Stage::current().settings();
    const bool social = settings.flag("facebook_login");
    return {settings.text("user_login"), settings.text("user_pass"),
            social ? settings.text("accestoken") : "", social};
}

void BaseLoginView::saveName(const Account& account) {
    Stage::current().settings().set("user_login", account.social ? socialName : account.userName);
}

// --- Who logs in.

void BaseLoginView::logIn(const Account& account) {
    // Nobody mistypes the same twice, and who hasn't typed can't mistype: then it is the server's failure.
    const auto refused = std::exchange(refused_, std::nullopt);
    // The same account counts only if the kind of request is the same, too: refused as a login and
    // now sent as a registration, it is a new try. An account that wasn't typed counts whatever
    // comes next.
    const bool isMeant =
        refused && (*refused == std::pair(account, isRegistering()) || !refused->first.isTyped());
    if (isMeant) {
        ServerChoice::getInstance().failed();
        // Otherwise begin could find the line still open and ask the same server again.
        SocketZq::getInstance().leaveServer();
    }
    Session::getInstance().remember(account);
    saveName(account);
    Settings& settings = Stage::current().settings();
    settings.set("user_pass", account.password);
    if (account.social) settings.set("accestoken", account.accessToken);
    begin();
}

void BaseLoginView::reLogin() {
    // Makes loginGame send the saved name and password instead of the session's account.
    isRelogin_ = true;
    begin();
}

// Nothing is stored: a log-out at a table has forgotten him, though he plays on.
void BaseLoginView::reConnect() {
    Stage::current().settings().set("last_login_success", false);
    Session::getInstance().newPassword.clear();  // its answer went with the last connection
    showBusy();
    // Goes straight to the current server, without asking for the list.
    connect();
}

// --- The way there.

void BaseLoginView::begin() {
    Stage::current().settings().set("last_login_success", false);
    showBusy();
    SocketZq::getInstance().isHeard() ? loginGame() : askForServers();
}

void BaseLoginView::askForServers() {
    if (Stage::current().clock().now() < cardsWait_) return connect();
    LoadingBarUtil::setPercentageProgress(60);
    Placeholders values = placeholders();
    values.insert(values.end(), {{"%did%", GameManager::getInstance().deviceId},
                                 {"%ver%", HostBridge::getInstance().device.gameVersion}});
    std::string url = ConfigManager::getInstance().getIpByUser;
    // Values are encoded before they go in, so that a character such as & in a name can't break up
    // the address.
    for (const auto& [name, value] : values) url = StringUtil::replace(url, name, Http::encoded(value));
    // The list is of use even when nobody waits for it.
    Http::send({.url = url, .timeout = 5}, [this, self = weak_from_this()](const Reply& reply) {
        const ServerAnswer answer = ServerChoice::getInstance().takeServerList(reply);
        // The reply may come when the screen has gone or the player has stopped the wait. What
        // follows uses the screen, so it needs all three: alive, on the stage, and busy.
        const auto screen = self.lock();
        if (!screen || !screen->onStage() || !busy_) return;
        // tryAgain shows the way out after the first failure, so the warning appears only before
        // that.
        if (!answer.fresh && !wayOut_->visible()) showWarning();
        ServerChoice::getInstance().chooseServer(answer);
        connect();
        if (answer.arrived) serverListCame();
    });
}

void BaseLoginView::connect() {
    const std::string host = hostOf(ServerChoice::getInstance().currentServer());
    ConnectSequence::getInstance().start(*this, host, {0.5, 0.5, 1}, [this] { loginGame(); });
}

void BaseLoginView::loginGame() {
    SocketZq& socket = SocketZq::getInstance();
    if (!socket.isHeard()) return tryAgain();
    Account account = Session::getInstance().account;
    account.nameLast = account.hostUserId.has_value();
    if (isRelogin_)
        socket.sendPacket(LoginRequestPacket{savedAccount().userName, savedAccount().password});
    else
        socket.sendLogin(account, isRegistering() && !mayBeRegistered_);
    ConnectSequence::getInstance().goOn(*this, patience_, [this] {
        // No answer doesn't mean no account: the registration may have been carried out. So the
        // next attempt is a plain login, and if that is refused, loginRefused clears the mark and
        // begins again with a registration.
        mayBeRegistered_ = isRegistering();
        tryAgain();
    });
}

void BaseLoginView::tryAgain() {
    LoadingBarUtil::close();
    wayOut_->setVisible(true);
    const bool isLast = !ServerChoice::getInstance().failed();
    if (SocketZq::getInstance().isHeard()) {
        // On a line that holds, the waits are 2, 4, 8, 16 and 32 seconds, each followed by a new
        // connection. After the fifth, patience_ reaches 60 and the list of servers is asked for
        // instead.
        patience_ = std::min(2 * patience_, longest);
        if (patience_ < longest) return connect();
    }
    // With another server left there is no pause; after the last one there are 4 seconds.
    ConnectSequence::getInstance().goOn(*this, isLast ? rest : 0, [this] { askForServers(); });
}

void BaseLoginView::loginRefused() {
    // There is no such account, or it is somebody else's: that is for the registration's answer to say.
    if (isRegistering() && std::exchange(mayBeRegistered_, false))
        return ConnectSequence::getInstance().goOn(*this, shortest, [this] { begin(); });
    endBusy();
    // Kept for logIn, which compares it with the next account.
    refused_ = {Session::getInstance().account, isRegistering()};
}

// --- The screen while he waits.

void BaseLoginView::showBusy() {
    // Further attempts keep the same wait, and with it a way out that is already visible.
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
    // Stopped first, so that no step still pending carries on with the login. Clearing busy_ does
    // the same for a list of servers that comes late.
    ConnectSequence::getInstance().stop();
    LoadingBarUtil::close();
    if (busy_) busy_->remove();
    busy_ = nullptr;
}

void BaseLoginView::stop() {
    endBusy();
    SocketZq::getInstance().leaveServer();
}
