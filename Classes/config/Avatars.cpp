/*
 * Builds picture addresses for players. playerAvatar reads a table message and chooses between the
 * social network's picture and buildAvatar, which in turn chooses by key and number among a
 * built-in picture, the social network and a file named after the key.
 */
#include "config/Avatars.h"

#include "config/ConfigManager.h"
#include "config/Deployment.h"
#include "engine/net/Http.h"
#include "util/StringUtil.h"

namespace Util {

std::string buildAvatar(int number) {
    // Wraps into 1 to 30: 0 gives 1, 29 gives 30 and 30 gives 1 again.
    return StringUtil::replace(ConfigManager::getInstance().avatarBuild, "%avaNO%",
                               std::to_string(number % 30 + 1));
}

std::string buildAvatar(const std::string& key, int number) {
    // For such a key a number from 1000 up means a built-in picture: 1005 becomes 5, which is
    // picture 6.
    if (key.starts_with("fb."))
        return number < 1000 ? buildFBAvatar(key.substr(3)) : buildAvatar(number % 1000);
    if (number >= 0 && number < 1000) return buildAvatar(number);
    return Deployment::getInstance().avatars + "/avatar_files/5/3/f/9/" + Http::encoded(key) + "_160_2.jpg";
}

std::string buildFBAvatar(const std::string& userId) {
    return Deployment::getInstance().socialNetwork + "v2.4/" + Http::encoded(userId) +
           "/picture?width=200&height=200&redirect=true";
}

std::string playerAvatar(const json::Value& player) {
    const std::int64_t socialId = json::number(player, "FId");
    const int number = json::integer(player, "Av");
    // A social id counts only with the numbers 0 and 999; any other number goes by the key.
    if (socialId >= 1 && (number == 0 || number == 999)) return buildFBAvatar(std::to_string(socialId));
    return buildAvatar(json::text(player, "Url"), number);
}

}  // namespace Util
