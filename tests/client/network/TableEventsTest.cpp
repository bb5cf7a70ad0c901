/*
 * Feeds events to an open table as the server would send them and checks what they change: the
 * players, the player's gold, the popup and the calls made on the screen. The calls are recorded
 * as texts, and taking them empties the record, so each check sees what came after the last one.
 * The last test reads single seats without a table event.
 */
#include <gtest/gtest.h>

#include "gui/table/GeneralHandler.h"
#include "support/TestClient.h"

using Texts = std::vector<std::string>;

TEST(TableEvents, ANewStakeClearsTheReadyMarks) {
    TestClient client;
    client.openTable();
    client.game.addPlayer({.name = "ann", .isReady = true});
    // The data field is a JSON text inside the JSON and has to be parsed a second time. A stake of
    // 0 changes nothing, so the ready mark stays and no popup appears.
    client.receiveAtTable(R"({"evt":"setting","data":"{\"M\":0}"})");
    EXPECT_TRUE(client.game.players[0]->isReady);
    EXPECT_EQ(client.popup(), "");
    client.calls.take();

    client.receiveAtTable(R"({"evt":"setting","data":"{\"M\":5000,\"V\":2,\"AG\":50000}"})");
    EXPECT_FALSE(client.game.players[0]->isReady);
    EXPECT_EQ(client.screens.currentView->requiredGold, 50'000);
    EXPECT_EQ(client.popup(), CFS("change_bet_completed") + '\n' + CFS("xito_cuoc") + "5,000");
    // The label and the ready marks are brought up to date before the buttons, and the table is
    // handed the event itself last.
    EXPECT_EQ(client.calls.take(), (Texts{"table.changeBetLabel 5000", "table.updateReadyStatus",
                                          "table.updateButtonAfterChangeBet", "table.receive setting"}));
}

TEST(TableEvents, WhoeverIsSeatedMaySpeakOrThrow) {
    TestClient client;
    client.openTable();
    client.game.addPlayer({.name = "1234"});
    const auto say = [&](const char* message) {
        GeneralHandler::chattable(*client.screens.currentView, json::parse(message));
        return client.calls.take();
    };
    // The name comes as a number here and must still match the seat called "1234".
    EXPECT_EQ(say(R"({"evt":"chattable","Name":1234,"Data":"hi"})"), Texts{"chat.addChat 1234 hi"});
    EXPECT_EQ(say(R"({"evt":"chattable","Name":"1234","NName":"bob","Data":"","T":"*f1"})"),
              (Texts{"chat.addItemIcon 1234 bob *f1", "table.showAction 1234 bob *f1"}));
    // Nobody called bob is seated, so his words are dropped. The next message comes from a seated
    // player, but its Data is a list and not a text.
    EXPECT_EQ(say(R"({"evt":"chattable","Name":"bob","Data":"hi"})"), Texts{});
    EXPECT_EQ(say(R"({"evt":"chattable","Name":"1234","Data":["hi"]})"), Texts{});
}

TEST(TableEvents, GoldForThePlayerIsAnnounced) {
    TestClient client;
    client.openTable();
    client.game.user.name = "me";
    client.game.addPlayer({.name = "me", .gold = 1'000});
    client.game.addPlayer({.name = "ann"});
    TableScreen& table = *client.screens.currentView;
    GeneralHandler::am(table, json::parse(R"({"evt":"am","N":"ann","M":500})"));
    GeneralHandler::am(table, json::parse(R"({"evt":"am","N":"me","M":-900})"));
    EXPECT_EQ(client.popup(), "");
    GeneralHandler::am(table, json::parse(R"({"evt":"am","N":"me","M":25000})"));
    EXPECT_NE(client.popup().find("25,000"), std::string::npos);
    // The user's gold follows that of the seat: 1,000 less 900 is 100, and 25,000 more make
    // 25,100. Neither the loss nor ann's gain was announced.
    EXPECT_EQ(client.game.user.gold, 25'100);
}

TEST(TableEvents, ASeatAsTheServerDescribesIt) {
    TestClient client({.avatars = "http://a", .socialNetwork = "http://s/"});
    client.config.avatarBuild = "http://b/%avaNO%.png";
    const auto avatar = [](const char* seat) { return Player::read(json::parse(seat)).avatar; };
    // There is no picture 999, so the number 10 is used. An FId of 0 counts as none.
    EXPECT_EQ(avatar(R"({"Url":"ann","FId":0,"Av":999})"), "http://b/10.png");
    // An FId goes before the picture number. This one does not fit into 32 bits and must keep all
    // its digits.
    EXPECT_EQ(avatar(R"({"Url":"ann","FId":100000000000001,"Av":999})"),
              "http://s/v2.4/100000000000001/picture?width=200&height=200&redirect=true");
    // With neither an FId nor a picture number, the picture is looked up by the name in Url.
    EXPECT_EQ(avatar(R"({"Url":"ann","Av":-1})"), "http://a/avatar_files/5/3/f/9/ann_160_2.jpg");
    EXPECT_TRUE(Player::read(json::parse(R"({"isStart":1})")).isReady);
    EXPECT_TRUE(Player::read(json::parse(R"({"isStart":true})")).isReady);
}
