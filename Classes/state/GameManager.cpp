/*
 * Keeps the account, the seated players and the chat lines in step with what arrives. addPlayer()
 * looks a name up before newPlayer() makes a record, so it seats nobody twice. The account's own
 * player is one lasting record, thisPlayer, filled in when he takes a seat. user has to be set
 * before that, since its name tells which seat is his.
 */
#include "state/GameManager.h"

#include <algorithm>
#include <utility>

#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"

GameManager::GameManager()
    : deviceId(std::to_string(Random::below(100'000))),
      currentGameId(static_cast<int>(Stage::current().settings().number("id_default", 8008))) {
    Stage::current().settings().set("isError", false);
}

PlayerPtr GameManager::getPlayer(std::string_view name) const {
    for (const PlayerPtr& player : players)
        if (player->name == name) return player;
    return nullptr;
}

int GameManager::getIndexOf(const Player& player) const {
    for (std::size_t i = 0; i < players.size(); ++i)
        if (players[i]->name == player.name) return static_cast<int>(i);
    return 0;
}

PlayerPtr GameManager::newPlayer(const Player& data) {
    // Somebody else gets a record of his own. For the player himself the object is overwritten,
    // not the pointer, so whoever holds thisPlayer sees the new values.
    if (data.name != user.name) return std::make_shared<Player>(data);
    *thisPlayer = data;
    return thisPlayer;
}

PlayerPtr GameManager::addPlayer(const Player& data) {
    const PlayerPtr seated = getPlayer(data.name);
    return seated ? seated : players.emplace_back(newPlayer(data));
}

void GameManager::removePlayer(std::string_view name) {
    const auto seat = std::find_if(players.begin(), players.end(),
                                   [&](const PlayerPtr& player) { return player->name == name; });
    if (seat != players.end()) players.erase(seat);
}

void GameManager::clearTable() {
    players.clear();
    host.clear();
    // This record outlives the table, so its marks would otherwise follow the player to the next
    // one.
    thisPlayer->isReady = thisPlayer->isBanker = false;
}

void GameManager::addChatLine(const MsgChat& line) {
    chatLists[0].push_back(line);
    // With channels {2, 1, 4} a line of type 1 goes to lists 0 and 2, one of type 3 to list 0
    // alone.
    for (std::size_t i = 0; i < MsgChat::channels.size(); ++i)
        if (line.type == MsgChat::channels[i]) chatLists[1 + i].push_back(line);
}

std::string GameManager::getCurrentTime() {
    const std::tm now = Stage::current().localTime();
    const auto two = [](int a, char between, int b) {
        return std::to_string(a) + between + std::to_string(b);
    };
    return std::to_string(now.tm_year + 1900) + '-' + two(now.tm_mon + 1, '-', now.tm_mday) + ' ' +
           two(now.tm_hour, ':', now.tm_min) + ':' + std::to_string(now.tm_sec);
}

void GameManager::accountChanged(const User& another) {
    user = another;
    noticeKind = noticeMail = 0;
    for (auto& lines : chatLists) lines.clear();
}
