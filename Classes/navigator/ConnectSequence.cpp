#include "navigator/ConnectSequence.h"

#include <utility>

#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "navigator/GameViewManager.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "state/Session.h"
#include "util/ProgressUtil.h"

void ConnectSequence::start(Node& screen, const std::string& host, Waits waits, std::function<void()> login) {
    running_.stop();
    running_ = screen.run(sequence(delay(waits.before), call([] { SocketZq::getInstance().closeSocket(); }),
                                   delay(waits.mid), call([host] { SocketZq::getInstance().connect(host); }),
                                   delay(waits.after), call(std::move(login))));
}

void ConnectSequence::goOn(Node& screen, double seconds, std::function<void()> step) {
    running_.stop();
    running_ = screen.run(sequence(delay(seconds), call(std::move(step))));
}

double ConnectSequence::patience() {
    // Once the server is there, an answer is a matter of moments.
    return SocketZq::getInstance().connected() ? 2 : 6;
}

void ConnectSequence::retry() {
    GameViewManager& screens = GameViewManager::getInstance();
    const Account& account = Session::getInstance().account;
    const bool knowsNobody = account.userName.empty() && account.accessToken.empty() && !account.hostUserId;
    if (!screens.loginView || knowsNobody) return;
    SocketZq::getInstance().closeSocket();
    ProgressUtil::show();

    ServerChoice& servers = ServerChoice::getInstance();
    const std::string address =
        screens.reconnectCount++ == 0 ? servers.currentServer() : servers.switchServer();
    Stage::current().settings().set("last_login_success", false);
    start(*screens.loginView, hostOf(address), {0, 0.5, 1.5}, [] {
        const GameViewManager& screens = GameViewManager::getInstance();
        SocketZq::getInstance().sendLogin(Session::getInstance().account, screens.loginView->isRegistering());
    });
}
