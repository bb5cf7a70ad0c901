/*
 * Checks how an account becomes a login request: a plain one sends its name and password, a social
 * one sends 1 in place of the name and its token as the password.
 */
#include <gtest/gtest.h>

#include "network/LoginRequest.h"

namespace {

TEST(LoginRequest, NamesTheAccountInTheServersWords) {
    Account ann{.userName = "ann", .password = "pw", .accessToken = "token"};
    const auto login = loginRequest(ann, 8008, "d1", "0123456789abcdefghijkl", false);
    EXPECT_EQ(login.user, R"({"Userid":1,"Username":"ann","From":"tovrin","gameid":8008,"deviceId":"d1",)"
                          R"("Signid":"0123456789abcdefghijkl"})");
    EXPECT_EQ(login.password, "pw");
    EXPECT_EQ(login.operatorId, 5000);

    ann.social = true;
    const auto social = loginRequest(ann, 8008, "d\"1", "", true);
    // The quote in the device id has to be escaped.
    EXPECT_EQ(social.user,
              R"({"Userid":1,"Username":1,"From":"tovrin","gameid":8008,"deviceId":"d\"1","Signid":"",)"
              R"("Reg":1})");
    EXPECT_EQ(social.password, "token");
}

}  // namespace
