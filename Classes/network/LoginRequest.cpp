#include "network/LoginRequest.h"

#include "util/Json.h"

LoginRequestPacket loginRequest(const Account& account, int gameId, const std::string& deviceId,
                                const std::string& signature, bool creates) {
    json::Object message{{"Userid", 1}};
    if (account.social)
        message.add("Username", 1);
    else
        message.add("Username", account.userName);
    message.add("From", "tovrin").add("gameid", gameId).add("deviceId", deviceId).add("Signid", signature);
    if (creates) message.add("Reg", 1);
    return {.user = message.text(), .password = account.social ? account.accessToken : account.password};
}
