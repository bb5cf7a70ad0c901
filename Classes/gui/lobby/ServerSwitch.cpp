/*
 * Leaves the present game server, shows the wait for a login and connects to the chosen address;
 * login and lobby follow in the callback.
 */
#include "gui/lobby/ServerSwitch.h"

#include "navigator/ConnectSequence.h"
#include "navigator/GameViewManager.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/ProgressUtil.h"

void switchServer(Node& screen, const std::function<void()>& done) {
    SocketZq::getInstance().leaveServer();
    ProgressUtil::show(Wait::Login);
    const std::string host = hostOf(ServerChoice::getInstance().serverAddress);
    ConnectSequence::getInstance().start(screen, host, {0, 0.5, 0.5}, [done] {
        SocketZq& socket = SocketZq::getInstance();
        GameViewManager& screens = GameViewManager::getInstance();
        // The sequence can also end with no server heard. Then no login goes out, and `done` isn't
        // called.
        if (!socket.isHeard()) return screens.switchFailed(CFS("err_connect_server"));
        socket.sendLogin(Session::getInstance().account);
        screens.showLobby();
        if (done) done();
    });
}
