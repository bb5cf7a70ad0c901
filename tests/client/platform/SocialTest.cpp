/*
 * Checks when the player is invited to the page and the group, and what is passed on to the host.
 * The fixture fills the config with addresses; checkShowInviteFB() asks both services over the
 * web, answer() plays their replies, and the dialog depends on the two together.
 */
#include <gtest/gtest.h>

#include "support/TestClient.h"

namespace {

struct SocialTest : testing::Test {
    TestClient client;
    Social& social = client.social;

    SocialTest() {
        ConfigManager& config = client.config;
        config.fanpageID = "p1";
        config.groupID = "g1";
        config.likedfbcheck = "http://likes";
        config.groupfbcheck = "http://members";
        config.fanpageURL = "http://page";
        config.groupURL = "http://group";
        config.inviteJoinFBMsg = "Join us";
    }
    // Returns whether a request to that service was waiting. The step of no length lets the
    // effects of the reply run before the test looks.
    bool answer(const std::string& service, const std::string& reply) {
        const bool asked = client.stage.answer(service, reply);
        client.stage.step(0);
        return asked;
    }
};

TEST_F(SocialTest, InvitesUntilThePlayerHasJoinedBoth) {
    social.checkShowInviteFB();
    EXPECT_TRUE(client.stage.requests.empty()) << "not logged in through the social network";
    // The quote in the token shows that the bodies below are escaped.
    client.session.account.accessToken = "t\"1";

    social.checkShowInviteFB();
    ASSERT_EQ(client.stage.requests.size(), 2u);
    EXPECT_EQ(client.stage.requests[0].request.body, R"({"gid":"g1","ac":"t\"1"})");
    EXPECT_EQ(client.stage.requests[1].request.body, R"({"pid":"p1","ac":"t\"1"})");
    EXPECT_TRUE(answer("likes", R"({"result":true})"));
    EXPECT_EQ(client.dialog(), "");
    EXPECT_TRUE(answer("members", R"({"result":false})"));
    EXPECT_EQ(client.dialog(), "Join us");
    client.closeDialog();

    // The answers are remembered: the dialog returns without a new request. Its button opens the
    // group, the one he hasn't joined.
    social.checkShowInviteFB();
    EXPECT_EQ(client.dialog(), "Join us");
    EXPECT_EQ(client.stage.requests.size(), 2u);
    client.press(0);
    EXPECT_EQ(client.host.requests.back(), R"({"functionName":5,"params":["http://group"]})");

    // Having opened the group, he may have joined meanwhile, so that service is asked again.
    social.checkShowInviteFB();
    EXPECT_EQ(client.stage.requests.size(), 3u) << "the page is not asked about again";
    EXPECT_TRUE(answer("members", R"({"result":true})"));
    social.checkShowInviteFB();
    EXPECT_EQ(client.stage.requests.size(), 3u);
    EXPECT_EQ(client.dialog(), "");
}

TEST_F(SocialTest, AddressesAndFriendsAreTheHosts) {
    social.openURL(R"(http://x/?a="b")");
    EXPECT_EQ(client.host.requests.back(), R"({"functionName":5,"params":["http://x/?a=\"b\""]})");
    EXPECT_TRUE(client.analyst.events.empty());
    // Equal to fanpageURL, which is what makes it count as a click; the address before it left no
    // event.
    social.openURL("http://page");
    EXPECT_EQ(client.analyst.events, std::vector<std::string>{"FanpageClick"});

    client.host.results["getStatus"] = "OPENED";
    social.openFBShareView();
    EXPECT_EQ(client.popup(), CFS("only_for_facebook"));
    EXPECT_TRUE(client.host.calls.empty());
    // Until this is set the popup comes first and the host isn't even asked for its status,
    // although it would say "OPENED".
    client.session.account.social = true;
    social.openFBShareView();
    EXPECT_EQ(client.host.calls, (std::vector<std::string>{"getStatus", "getFriendList"}));
}

}  // namespace
