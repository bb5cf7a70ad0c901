/*
 * Holds the operator's settings, starting from the addresses of the deployment, and answers which
 * games are switched off. Lists of ids arrive as text, go through readGameIds and are added to one
 * of two lists: games off for everybody, and games off for players below a minimum.
 */
#include "config/ConfigManager.h"

#include <algorithm>

#include "config/Deployment.h"
#include "util/StringUtil.h"

std::vector<int> readGameIds(const std::string& list) {
    auto entries = StringUtil::split(list, ';');
    // "8005;8012" therefore yields 8005 alone.
    entries.pop_back();  // what no ";" follows is cut off or empty
    std::vector<int> ids;
    for (const std::string& entry : entries) ids.push_back(StringUtil::stringToInt(entry));
    return ids;
}

ConfigManager::ConfigManager(const Deployment& deployment)
    : hotline(deployment.hotline),
      url_payment_card(deployment.cardPayment),
      url_exchange_rate(deployment.exchangeRates),
      configURL(deployment.configuration),
      getIpByUser(deployment.serverList),
      notiservice(deployment.notifications),
      installtrackinglink(deployment.installtrackinglink) {}

void ConfigManager::disableGame(const std::string& ids) {
    constexpr int roulette = 9006;  // is never switched off
    for (const int id : readGameIds(ids))
        if (id != roulette) disabledGames.push_back(id);
}

bool ConfigManager::checDisable(int gameId) const {
    return std::find(disabledGames.begin(), disabledGames.end(), gameId) != disabledGames.end();
}

void ConfigManager::disableGameFromUser(const std::string& ids) {
    for (const int id : readGameIds(ids)) disabledForUser.push_back(id);
}

bool ConfigManager::checkDisableGameForUser(int gameId, int vipLevel, std::int64_t gold) const {
    // Falling short in one of the two is enough: with minimums of level 2 and 1000 gold, a player
    // of level 3 with 500 gold is still barred from the listed games.
    return (vipLevel < minVip || gold < minGold) &&
           std::find(disabledForUser.begin(), disabledForUser.end(), gameId) != disabledForUser.end();
}

void ConfigManager::parseDefaultListGame() {
    // Appended to what is there, so a second call would list these games twice.
    listGame.insert(listGame.end(), {8005, 8012, 8013, 8003, 8010, 8004, 8008, 1003, 1004});
}
