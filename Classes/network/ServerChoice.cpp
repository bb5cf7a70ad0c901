#include "network/ServerChoice.h"

#include "GameViewManager.h"
#include "config/Deployment.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "util/ConfigLoader.h"
#include "util/Json.h"

std::string currentServer() {
    const std::string& address = GameViewManager::getInstance().serverAddress;
    return address.empty() ? defaultServer() : address;
}

std::string defaultServer() {
    const std::string kept = Stage::current().settings().text("ipsv_default");
    return kept.empty() ? Deployment::getInstance().gameServer : kept;
}

void setDefaultServer(const std::string& address) {
    if (!address.empty()) Stage::current().settings().set("ipsv_default", address);
}

std::string switchServer() {
    GameViewManager& screens = GameViewManager::getInstance();
    if (const auto other = pickOtherServer(screens.serverList, currentServer())) {
        screens.serverAddress = other->address;
        screens.currentGameId = other->gameId;
        Stage::current().settings().set("id_default", other->gameId);
        setDefaultServer(other->address);
    }
    return currentServer();
}

ServerAnswer takeServerList(const Reply& reply) {
    GameViewManager& screens = GameViewManager::getInstance();
    Settings& settings = Stage::current().settings();
    const json::Document body = json::parse(reply.ok ? reply.body : "");
    const bool fresh = json::member(body, "Lip").IsString();
    const std::string text = fresh ? json::text(body, "Lip") : settings.text("Lip", CFS("Lip"));
    const auto list = readServerList(text);
    if (fresh && list) settings.set("Lip", text);
    if (list && !list->empty()) screens.serverList = *list;
    return {reply.ok, fresh, list ? addressOf(screens.currentGameId, *list) : ""};
}

std::string chooseServer(const ServerAnswer& answer) {
    GameViewManager& screens = GameViewManager::getInstance();
    std::string address = defaultServer();
    if (screens.serverList.empty()) screens.serverList.push_back({screens.currentGameId, address});
    if (!answer.ofTheGame.empty()) {
        screens.serverAddress = answer.ofTheGame;
        // A service that is down doesn't know what has changed: then the server that worked last is safer.
        if (answer.arrived) address = answer.ofTheGame;
    }
    if (screens.serverAddress.empty()) screens.serverAddress = address;
    if (answer.arrived) setDefaultServer(hostOf(address));
    return hostOf(address);
}
