/*
 * Decides which server the next login goes to, from the service's list, the kept default and the
 * recent failures. takeServerList() reads the reply and chooseServer() makes a host of its answer;
 * afterwards failed() marks that host or letIn() clears it. changeTo() remembers game and server
 * until letIn() forgets them or changeBack() restores them.
 */
#include "network/ServerChoice.h"

#include <algorithm>

#include "config/Deployment.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Stage.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/Json.h"
#include "util/WebService.h"

namespace {
constexpr double remembered = 300;  // s; how long a failure counts
}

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

ServerAnswer ServerChoice::takeServerList(const Reply& reply) {
    // While nobody answered at all the device may have been offline: that is no server's failure.
    if (reply.ok && !isOnline_) failures_.clear();
    // Overwritten only after the test above, which needs the state of the previous reply.
    isOnline_ = reply.ok;
    Settings& settings = Stage::current().settings();
    const json::Document body = answerOf("serverList", reply);
    const bool fresh = json::member(body, "Lip").IsString();
    const std::string text = fresh ? json::text(body, "Lip") : settings.text("Lip", CFS("Lip"));
    const auto list = readServerList(text);
    // Only a text that reads as a list is kept, so a malformed answer can't replace a usable one.
    if (fresh && list) settings.set("Lip", text);
    if (list && !list->empty()) serverList = *list;
    return {reply.ok, fresh, list ? addressOf(GameManager::getInstance().currentGameId, *list) : ""};
}

std::string ServerChoice::chooseServer(const ServerAnswer& answer) {
    const int game = GameManager::getInstance().currentGameId;
    // A service that is down doesn't know what has changed: then the server that worked last is safer.
    const bool isPlaced = answer.arrived && !answer.ofTheGame.empty();
    const std::string address = isPlaced ? answer.ofTheGame : defaultServer();
    if (serverList.empty()) serverList.push_back({game, address});
    if (answer.arrived) setDefaultServer(hostOf(address));

    const ServerIP server = firstToAsk({game, address});
    isOfAnotherGame = server.gameId != game;
    serverAddress = server.address;
    return hostOf(serverAddress);
}

// --- Servers that have failed.

bool ServerChoice::failed() {
    failures_[hostOf(currentServer())] = Stage::current().clock().now();
    // The current server has just got a failure time, so only another one can count here.
    return std::ranges::any_of(serverList, [this](const ServerIP& one) { return lastFailure(one) == 0; });
}

Time ServerChoice::lastFailure(const ServerIP& server) const {
    const auto failure = failures_.find(hostOf(server.address));
    // A failure at second 1000 still counts at 1299 and no longer at 1300.
    const Time since = Stage::current().clock().now() - toTime(remembered);
    return failure != failures_.end() && failure->second > since ? failure->second : 0;
}

ServerIP ServerChoice::firstToAsk(const ServerIP& wanted) const {
    std::vector<ServerIP> servers = serverList;
    Random::shuffle(servers);  // not all players come to the same one
    // Servers of the wanted game come first, still in their shuffled order.
    std::ranges::stable_partition(servers, [&](const ServerIP& one) { return one.gameId == wanted.gameId; });
    servers.insert(servers.begin(), wanted);
    // The first of equals wins: the wanted server if it hasn't failed lately, then one of the same
    // game, then any other. When all have failed, the oldest failure has the smallest time.
    return *std::ranges::min_element(servers, {}, [this](const ServerIP& one) { return lastFailure(one); });
}

void ServerChoice::letIn() {
    failures_.erase(hostOf(currentServer()));
    before_.reset();
}

// --- To another game's server and back.

void ServerChoice::changeTo(const ServerIP& server) {
    GameManager& state = GameManager::getInstance();
    // A second change before being let in keeps the first origin, so changeBack() returns to where
    // he really was.
    if (!before_) before_ = {state.currentGameId, serverAddress};
    state.currentGameId = server.gameId;
    serverAddress = server.address;
}

void ServerChoice::changeBack() {
    if (!before_) return;
    GameManager::getInstance().currentGameId = before_->gameId;
    serverAddress = before_->address;
    before_.reset();
}
