/*
 * Builds the login packet, whose user field is itself a JSON text.
 */
#include "network/LoginRequest.h"

#include "util/Json.h"

LoginRequestPacket loginRequest(const Account& account, int gameId, const std::string& deviceId,
                                const std::string& signature, bool creates) {
    // A number in the place of the name says who else knows him.
    constexpr int socialNetwork = 1, host = 2;
    using Part = json::Object::Part;
    // The social account wins when both are set: the name is then 1, though the host's user id is
    // still added below.
    const Part name = account.social       ? Part(socialNetwork)
                      : account.hostUserId ? Part(host)
                                           : Part(account.userName);

    json::Object message{{"Userid", 1}};
    // The name is added exactly once, here or after the other fields, as nameLast says.
    if (!account.nameLast) message.add("Username", name);
    message.add("From", "tovrin").add("gameid", gameId).add("deviceId", deviceId).add("Signid", signature);
    if (account.hostUserId) message.add("UserIdZing", *account.hostUserId);
    if (account.nameLast) message.add("Username", name);
    if (creates) message.add("Reg", 1);
    // A social account has its access token in the place of the password.
    return {.user = message.text(), .password = account.social ? account.accessToken : account.password};
}
