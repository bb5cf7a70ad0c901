/*
 * Reads the operator's lists of game ids and decides which games are closed to the present player.
 */
#include "ConfigManager.h"

#include <algorithm>

#include "GameManager.h"
#include "util/StringUtil.h"

std::vector<int> readGameIds(const std::string& list) {
    auto entries = StringUtil::split(list, ';');
    entries.pop_back();  // what no ";" follows is cut off or empty
    std::vector<int> ids;
    for (const std::string& entry : entries) ids.push_back(StringUtil::stringToInt(entry));
    return ids;
}

void ConfigManager::disableGameFromUser(const std::string& ids) {
    // Adds to the earlier ids and does not replace them.
    for (const int id : readGameIds(ids)) disabledForUser.push_back(id);
}

bool ConfigManager::checkDisableGameForUser(int gameId) const {
    const User& user = GameManager::getInstance().user;
    // Falling short of one limit is enough: with minVip 2, a player at level 1 is shut out of
    // listed games however much gold he has.
    return (user.vipLevel < minVip || user.gold < minGold) &&
           std::find(disabledForUser.begin(), disabledForUser.end(), gameId) != disabledForUser.end();
}
