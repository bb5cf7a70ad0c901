#include "gui/lobby/ServerSwitch.h"

#include <utility>

#include "navigator/ConnectSequence.h"
#include "navigator/GameViewManager.h"
#include "network/ServerChoice.h"
#include "network/ServerList.h"
#include "network/SocketZq.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SystemPopup.h"

void ServerSwitch::start(std::function<void()> done) {
    done_ = std::move(done);
    SocketZq& socket = SocketZq::getInstance();
    socket.leaveServer();
    ProgressUtil::show(Wait::Login);
    host_ = hostOf(ServerChoice::getInstance().serverAddress);
    patienceEnds_ = Stage::current().clock().now() + toTime(12);
    ConnectSequence::getInstance().start(screen_, host_, {0, 0.5, 0.5}, [this] { logIn(); });
}

void ServerSwitch::logIn() {
    SocketZq& socket = SocketZq::getInstance();
    GameViewManager& screens = GameViewManager::getInstance();
    if (socket.connected()) {
        socket.sendLogin(Session::getInstance().account);
        screens.showLobby();
        if (done_) done_();
        return;
    }
    if (Stage::current().clock().now() < patienceEnds_) {
        if (!socket.connecting()) socket.connect(host_);
        return ConnectSequence::getInstance().goOn(screen_, 1, [this] { logIn(); });
    }
    socket.closeSocket();  // whatever still came from there, he isn't logged in
    ProgressUtil::close(Wait::Login);
    SystemPopup::remove();  // "please wait", of the overlay that gave up as well
    screens.watch->silence = -1;
    DialogUtil::showReconnectDialog(CFS("connection_error"),
                                    [] { GameViewManager::getInstance().reconnectGame(); });
}
