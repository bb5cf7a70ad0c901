#include "network/ServerChoice.h"

#include "config/Deployment.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Stage.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/Json.h"
#include "util/WebService.h"

std::string ServerChoice::currentServer() const {
    return serverAddress.empty() ? defaultServer() : serverAddress;
}

std::string ServerChoice::defaultServer() {
    const std::string kept = Stage::current().settings().text("ipsv_default");
    return kept.empty() ? Deployment::getInstance().gameServer : kept;
}

void ServerChoice::setDefaultServer(const std::string& address) {
    if (!address.empty()) Stage::current().settings().set("ipsv_default", address);
}

std::string ServerChoice::switchServer(const std::string& host) {
    if (const auto other = pickOtherServer(serverList, GameManager::getInstance().currentGameId, host)) {
        serverAddress = other->address;
        isOfAnotherGame = other->gameId != GameManager::getInstance().currentGameId;
        setDefaultServer(other->address);
    }
    return currentServer();
}

ServerAnswer ServerChoice::takeServerList(const Reply& reply) {
    Settings& settings = Stage::current().settings();
    const json::Document body = answerOf("serverList", reply);
    const bool fresh = json::member(body, "Lip").IsString();
    const std::string text = fresh ? json::text(body, "Lip") : settings.text("Lip", CFS("Lip"));
    const auto list = readServerList(text);
    if (fresh && list) settings.set("Lip", text);
    if (list && !list->empty()) serverList = *list;
    return {reply.ok, fresh, list ? addressOf(GameManager::getInstance().currentGameId, *list) : ""};
}

std::string ServerChoice::chooseServer(const ServerAnswer& answer) {
    std::string address = defaultServer();
    if (serverList.empty()) serverList.push_back({GameManager::getInstance().currentGameId, address});
    if (!answer.ofTheGame.empty()) {
        serverAddress = answer.ofTheGame;
        // A service that is down doesn't know what has changed: then the server that worked last is safer.
        if (answer.arrived) address = answer.ofTheGame;
    }
    if (serverAddress.empty()) serverAddress = address;
    if (answer.arrived) setDefaultServer(hostOf(address));
    return hostOf(address);
}
