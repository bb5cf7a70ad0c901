/*
 * Finds the games that get a tile and opens the one chosen. Side games open as features, while the
 * others go through enter(), where openLobby() either selects the game on the present connection
 * or changes the server and leaves the rest to the callback.
 */
#include "gui/lobby/GameChoice.h"

#include <utility>

#include "config/ConfigManager.h"
#include "engine/base/Log.h"
#include "engine/drawing/Picture.h"
#include "navigator/GameViewManager.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"

namespace {

bool openLobby(int game, const std::function<void()>& changeServer) {
    ServerChoice& servers = ServerChoice::getInstance();
    GameViewManager& screens = GameViewManager::getInstance();
    SocketZq& socket = SocketZq::getInstance();
    // For the game already being played the room list is kept, and no server is looked up.
    if (game == GameManager::getInstance().currentGameId && !servers.isOfAnotherGame) {
        screens.showLobby();
        socket.sendSelectGame(game);
        return true;
    }
    // The rooms belong to the game being left and would otherwise still be listed in the new
    // lobby.
    TableData::getInstance().roomList.clear();
    const auto enter = [&] {
        socket.sendSelectGame(game);
        screens.showLobby();
    };
    bool isListed = false;
    for (const ServerIP& server : servers.serverList) {
        if (server.gameId != game) continue;
        isListed = true;
        // Only the hosts are compared, so a difference elsewhere in the address does not cause a
        // change of server.
        if (hostOf(server.address) != hostOf(servers.serverAddress)) {
            servers.changeTo(server);
            ProgressUtil::show(Wait::Login);
            changeServer();
            // Neither the lobby nor the selection has happened yet at this point, which is what
            // false tells the caller.
            return false;
        }
        enter();
    }
    // A game that the server list does not name is entered on the present server.
    if (!isListed) enter();
    return true;
}

}  // namespace

std::vector<int> GameChoice::offered() {
    std::vector<int> games;
    for (const int game : ConfigManager::getInstance().listGame) {
        if (isSwitchedOff(game)) continue;
        // The logo is the tile's picture, so a game without one is logged and left out.
        if (Pictures::exists(logo(game)))
            games.push_back(game);
        else
            logs::warning("no logo for game ", game);
    }
    return games;
}

std::string GameChoice::logo(int game) {
    return "img/logos/" + std::to_string(game) + ".png";
}

bool GameChoice::openSideGame(int game, Feature football) {
    // The caller picks the feature for football, while the other two are fixed.
    for (const auto& [id, feature] : {std::pair{GameManager::Football, football},
                                      {GameManager::Lottery, Feature::Lottery},
                                      {GameManager::Roulette, Feature::Roulette}}) {
        if (id != game) continue;
        openFeature(feature);
        return true;
    }
    return false;
}

bool GameChoice::enter(int game, const std::function<void()>& changeServer) {
    SoundManager::click();
    const bool isOpen = openLobby(game, changeServer);
    TableData::getInstance().autoPlayNow = true;
    GameViewManager::getInstance().watch->silence = -1;  // nobody counts until the server speaks again
    Analytics::getInstance().sendFBEvents("GameClick");
    return isOpen;
}
