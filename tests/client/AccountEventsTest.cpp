/*
 * Hands server messages to a TestClient and checks what they set off: changed account data, calls
 * to the screens that are open, packets to the server, requests to the host and dialogs. A test
 * first opens the screens it needs and sets the fields the message builds on, then receives one
 * message after another; the later ones meet the state that the earlier ones left. Expected calls
 * and packets are compared as whole lists, so an extra one or another order fails.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "support/TestClient.h"

namespace {

using Texts = std::vector<std::string>;

// The second address ends in a slash because the path of a picture follows it directly.
const Deployment deployment{.avatars = "http://a", .socialNetwork = "http://s/"};

// Members come in as JSON; the server wraps them in a text.
std::string profile(const std::string& members) {
    // A test gives the members without braces. As data is a text and not an object, text() escapes
    // the quotes in it.
    return json::Object{{"evt", "0"}, {"data", '{' + members + '}'}}.text();
}

bool holds(const std::string& text, const std::string& part) {
    return text.find(part) != std::string::npos;
}

}  // namespace

TEST(AccountEvents, AProfileFillsAccountHallAndHost) {
    TestClient client(deployment);
    client.openHall();
    client.config.publisher = "p";
    client.bridge.device.gameVersion = "1.0";
    client.game.deviceId = "d1";
    client.receive(profile(
        R"("Userid":501,"Username":"Ann","AG":150000,"LQ":3,"VIP":2,"Tinyurl":"ann","CMsg":1,"A":5,"MT":1)"));
    EXPECT_EQ(client.game.user.name, "Ann");
    EXPECT_EQ(client.game.user.gold, 150'000);
    EXPECT_EQ(client.game.noticeKind, 1);
    EXPECT_EQ(client.calls.take(), (Texts{"hall.refreshNotify", "hall.checkVisible", "bar.refreshView",
                                          "bar.checkBtnHide", "hall.initListGame"}));
    EXPECT_EQ(client.sent(),
              (Texts{"packet 146", R"({"evt":"ref","data":"p","email":"","version":"1.0"})", "packet 146"}));
    // The host gets everything as texts, partly from the profile and partly from what the test set
    // before: d1 is the device, p the publisher. The small ann is Tinyurl, not the Username.
    EXPECT_EQ(client.host.requests,
              (Texts{R"({"functionName":105,"params":["d1","2.0","p","ann","2","501","150000","5000"]})",
                     R"({"functionName":107,"params":[""]})"}));
    EXPECT_TRUE(client.stage.settings().flag("openApp"));

    // An array where an object belongs must leave the account as it was.
    client.receive(R"({"evt":"0","data":"[]"})");
    EXPECT_EQ(client.game.user.name, "Ann");
}

TEST(AccountEvents, PicturesComeFromTheSocialNetworkOrFromUs) {
    TestClient client(deployment);
    // The number of the picture takes the place of %avaNO%. It is one more than A: 7 gives 8.png.
    client.config.avatarBuild = "http://b/%avaNO%.png";
    const std::string social = "http://s/v2.4/123/picture?width=200&height=200&redirect=true";
    client.receive(profile(R"("Tinyurl":"fb.123","A":5)"));
    EXPECT_EQ(client.game.user.avatar, social);
    // The same social account, but 1005 picks one of our own pictures: it counts as 5 and gives
    // 6.png.
    client.receive(profile(R"("Tinyurl":"fb.123","A":1005)"));
    EXPECT_EQ(client.game.user.avatar, "http://b/6.png");
    client.receive(profile(R"("Tinyurl":"ann","A":7)"));
    EXPECT_EQ(client.game.user.avatar, "http://b/8.png");
}

TEST(AccountEvents, WhoHasNoNameOfHisOwnIsAskedForOne) {
    TestClient client;
    client.session.account.social = true;
    // Sends a profile and tells whether the player now has to choose a name.
    const auto asks = [&](const char* members) {
        client.receive(profile(members));
        return client.session.needsName;
    };
    // A name that begins with fb. is asked about only when UsernameLQ comes along; the name ann
    // only when UsernameLQ is Velo.
    EXPECT_FALSE(asks(R"("Username":"fb.1")"));
    EXPECT_TRUE(asks(R"("Username":"fb.1","UsernameLQ":"x")"));
    EXPECT_FALSE(asks(R"("Username":"ann","UsernameLQ":"x")"));
    EXPECT_TRUE(asks(R"("Username":"ann","UsernameLQ":"Velo")"));
    client.openLobby();
    // The new name has 18 characters; the bar shows the first 14 and three dots.
    client.receive(R"({"evt":"RUF","U":"a name of eighteen"})");
    EXPECT_FALSE(client.session.needsName);
    EXPECT_EQ(client.calls.take(), (Texts{"lobby.closePopChangeName", "lobby.updateUserTopPanel",
                                          "bar.refreshNotify", "bar.showName a name of eigh..."}));
}

TEST(AccountEvents, TheNextAccountFindsNothingOfTheLastOne) {
    TestClient client;
    client.receive(profile(R"("Userid":1)"));
    client.receive(R"({"evt":"16","N":"bob","T":1,"D":"psst"})");
    client.receive(R"({"evt":"20","data":"[{\"T\":2,\"From\":\"bob\"}]"})");
    // A second profile of the same account must keep its chats and mail.
    client.receive(profile(R"("Userid":1)"));
    EXPECT_EQ(client.game.chatLists[0].size(), 1U);
    EXPECT_EQ(client.mail.playerMails.size(), 1U);
    client.game.noticeMail = 1;
    DialogUtil::showOutcome("of the last one");
    // Signing in again as the same player leaves the dialog open; for player 2 it has to go, and
    // the mail notice with it.
    client.receive(LoginResponsePacket{.playerId = 1});
    EXPECT_EQ(client.dialog(), "of the last one");
    client.receive(LoginResponsePacket{.playerId = 2});
    EXPECT_EQ(client.dialog(), "");
    EXPECT_EQ(client.game.noticeMail, 0);
    // The dialog was put away for player 1, not thrown away, and returns with him.
    client.receive(LoginResponsePacket{.playerId = 1});
    EXPECT_EQ(client.dialog(), "of the last one") << "it was for him";
    client.receive(LoginResponsePacket{.playerId = 2});
    // Chats and mail are looked at after the new profile has come, not after the login alone.
    client.receive(profile(R"("Userid":2)"));
    for (const auto& lines : client.game.chatLists) EXPECT_TRUE(lines.empty());
    EXPECT_TRUE(client.mail.playerMails.empty());
}

TEST(AccountEvents, GoldNowRefreshesWhatShowsIt) {
    TestClient client;
    client.openLobby();
    client.open<TestBank>(tags::bank);
    // Five thousand million doesn't fit into 32 bits, so the gold must stay a 64-bit number all
    // the way from the message to the account.
    client.receive(R"({"evt":"uag","ag":5000000000,"lq":1,"vip":3})");
    EXPECT_EQ(client.game.user.gold, 5'000'000'000);
    EXPECT_EQ(client.game.user.vipLevel, 3);
    EXPECT_EQ(client.calls.take(), (Texts{"lobby.reloadView", "bank.refreshAgBank"}));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"pctable"})"});
}

TEST(AccountEvents, GiftsOfGoldAreAddedAndAnnounced) {
    TestClient client;
    client.openHall();
    client.game.user.gold = 1'000;
    // The gold is the total after the row, and the rows build on one another: 1000 + 2000 = 3000,
    // + 500 = 3500, + 1500 = 5000. Their order therefore matters. An empty announcement means that
    // no dialog may open.
    struct {
        const char* message;
        const char* announced;
        std::int64_t gold;
    } const gifts[] = {
        {R"({"evt":"7","data":"2000"})", "2,000", 3'000},
        {R"({"evt":"agvideo","AG":500})", "500", 3'500},
        {R"({"evt":"agvideo","AG":0})", "", 3'500},
        {R"({"evt":"iapResult","goldPlus":1500,"msg":"Thanks: "})", "Thanks: 1,500", 5'000},
        {R"({"evt":"iapResult","msg":"Sorry"})", "Sorry", 5'000},
        {R"({"evt":"GiftCode","Msg":"No such code"})", "No such code", 5'000},
    };
    for (const auto& gift : gifts) {
        client.receive(gift.message);
        const std::string dialog = client.dialog();
        EXPECT_TRUE(*gift.announced ? holds(dialog, gift.announced) : dialog.empty()) << dialog;
        EXPECT_EQ(client.game.user.gold, gift.gold);
        // A dialog left open would be found by the next row, which may expect none.
        client.closeDialog();
    }
}

TEST(AccountEvents, TheFirstVipLevelWaitsForTheEndOfAHand) {
    // One game of each kind: in 8008 the gold is there at once, in 8021 only later.
    for (const int game : {8008, 8021}) {
        TestClient client;
        client.openTable(game);
        client.game.user.name = "me";
        client.seat(client.game.addPlayer({.name = "me", .gold = 100}));
        client.receive(R"({"evt":"uvip","AG":5000})");
        client.stage.run(0.1);
        // 100 + 5000 = 5100 in the game that doesn't wait; the other still shows the old 100.
        EXPECT_EQ(client.game.thisPlayer->gold, game == 8008 ? 5'100 : 100);
        client.stage.run(4.5);
        EXPECT_EQ(client.game.user.vipLevel, 1);
        // By now both games have come to the same end, with each call made once.
        EXPECT_EQ(client.calls.take(), (Texts{"seat.setStar 1", "seat.setMoney 5100"}));
        EXPECT_TRUE(holds(client.dialog(), "5,000"));
    }
}

TEST(AccountEvents, APasswordChangesWhenTheServerSaysSo) {
    TestClient client;
    client.session.account.password = "old";
    client.session.newPassword = "new";
    // Mind the meaning of the number: error 0 leaves the password alone, and error 1 is the answer
    // that changes it.
    client.receive(R"({"evt":"changepass","error":0})");
    EXPECT_EQ(client.session.account.password, "old");
    client.session.newPassword = "newer";
    client.receive(R"({"evt":"changepass","error":1})");
    // The same answer a second time must not change the password again.
    client.receive(R"({"evt":"changepass","error":1})");
    EXPECT_EQ(client.session.account.password, "newer");
    EXPECT_EQ(client.stage.settings().text("user_pass"), "newer");

    // With a hostUserId the password belongs to the host's session. A change touches neither it
    // nor the stored user_pass, which keeps the value from above.
    client.session.remember({.password = "session", .hostUserId = "501"});
    client.session.newPassword = "newest";
    client.receive(R"({"evt":"changepass","error":1})");
    EXPECT_EQ(client.session.account.password, "session") << "the host signs him in, not his password";
    EXPECT_EQ(client.stage.settings().text("user_pass"), "newer");
}

TEST(AccountEvents, TheWheelOfTheDay) {
    TestClient client;
    client.openHall();
    client.receive(R"({"evt":"velodaily","M":1})");  // no wheel
    // The lists come as texts with semicolons. The loss of a last character accounts for both
    // results: "7;8;9;" gives 7, 8, 9 and "1;2;30" gives 1, 2, 3. An empty text gives an empty
    // list.
    client.receive(R"({"evt":"firstlogin","ListCF":"7;8;9;","ListF":"1;2;30","ListO":"","OD":4,"CF":2})");
    // Holding the wheel here keeps it alive, so that it can still be asked for its parent after a
    // second one has replaced it.
    const auto first = std::static_pointer_cast<TestWheel>(client.screens.dailyWheel.lock());
    EXPECT_EQ(first->bonus.friendCounts, (std::vector{7, 8, 9}));
    EXPECT_EQ(first->bonus.friendGold, (std::vector{1, 2, 3}));
    EXPECT_TRUE(first->bonus.dayGold.empty());
    client.receive(R"({"evt":"firstlogin"})");
    EXPECT_FALSE(first->parent());
    client.receive(R"({"evt":"velodaily","M":8000})");
    client.screens.dailyWheel.lock()->remove();
    // The wheel is gone, so this result reaches nobody; only the 8000 may show up in the calls.
    client.receive(R"({"evt":"velodaily","M":9000})");
    EXPECT_EQ(client.calls.take(), Texts{"wheel.showResult 8000"});
}
