/*
 * Checks the bar above hall and lobby: rank, name, gold, mail, sales and the back key. Each test
 * enters a view with a chosen profile, feeds in server messages or touches, and looks at what is
 * shown, what was sent and which screen is active. Hall and lobby share one bar object, so several
 * tests go back and forth between the two to see that it changes its content and place with the
 * view.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "config/ConfigManager.h"
#include "engine/scene/ProgressTimer.h"
#include "support/LobbyClient.h"

namespace {

const std::string chat = "img/button/button1-1.png", mailbox = "img/button/homthu.png";

int starsLike(const LobbyClient& client, const std::string& picture) {
    int count = 0;
    // The search serves as a walk over the whole stage: the callback says no to every node, so it
    // never stops early and each sprite is counted. The picture is checked for null before its
    // name is read.
    client.stage.find([&](const Node& node) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        count += sprite && sprite->picture() && sprite->picture()->name == picture;
        return false;
    });
    return count;
}

TEST(TopBar, ShowsARankBelowAllRanksAsNone) {
    LobbyClient client;
    client.enterHall();
    // The rank is the lowest 32-bit number and must be shown as 0. The gold is beyond 32 bits and
    // must come through whole.
    client.receive(R"({"evt":"uag","ag":5000000000,"lq":1,"vip":-2147483648})");
    client.stage.run(3);
    EXPECT_TRUE(client.shows("Vip 0"));
    EXPECT_TRUE(client.shows("5,000,000,000"));
}

TEST(TopBar, ShowsTheRank) {
    // Two levels make a star and an odd one adds a half: level 7 gives 3 stars, 1 half and 70
    // percent. Level 12 would give 6 stars and 120 percent, but both stop at 5 and 100.
    struct {
        int level, full, half;
        float percent;
    } const cases[] = {{0, 0, 0, 0}, {7, 3, 1, 70}, {12, 5, 0, 100}};
    for (const auto& [level, full, half, percent] : cases) {
        LobbyClient client;
        client.enterHall({.vip = level});
        client.stage.run(1);
        EXPECT_TRUE(client.shows("Vip " + std::to_string(level)));
        EXPECT_EQ(starsLike(client, "img/star.png"), full);
        EXPECT_EQ(starsLike(client, "img/star1.png"), half);
        const auto bar = std::dynamic_pointer_cast<ProgressTimer>(
            client.stage.find([](const Node& node) { return dynamic_cast<const ProgressTimer*>(&node); }));
        EXPECT_EQ(bar->percentage(), percent);
        EXPECT_EQ(client.sprite("img/avt_vip.png") != nullptr, level >= 7) << "the frame";
    }
}

TEST(TopBar, ShowsNameAndGold) {
    LobbyClient client;
    client.enterHall({.gold = 1'234'567, .name = "Đặng Thị Bích Ngọc"});
    EXPECT_TRUE(client.shows("1,234,567"));
    // The name has 18 letters and is cut to its first 7 and three dots. Letters count here and not
    // bytes, as several of them take more than one byte in UTF-8. The name of 16 letters below is
    // shown whole.
    EXPECT_TRUE(client.shows("Đặng Th..."));
    client.receive(R"({"evt":"RUF","U":"sixteen letters!"})");
    EXPECT_TRUE(client.shows("sixteen letters!"));
}

TEST(TopBar, AsksWhetherToReadWhatHasCome) {
    LobbyClient client;
    const std::string request = R"({"evt":"15","T":12,"P":0})";
    client.enterHall();
    client.receiveProfile({.notice = -300});
    // Even a negative notice asks for the mail once; whether the player is bothered depends on the
    // list that comes back.
    EXPECT_EQ(std::ranges::count(client.sent(), request), 1);
    client.receive(R"({"evt":"22","data":"[]"})");
    EXPECT_EQ(client.sent(), Texts{}) << "there are none, whatever the notice says";
    EXPECT_EQ(client.dialog(), "");
    // The list is a string that holds JSON of its own, hence the escaped quotes.
    client.receive(R"({"evt":"22","data":"[{\"Id\":1,\"From\":\"bob\",\"AG\":5000}]"})");
    EXPECT_EQ(client.dialog(), CFS("has_mail_show_gold"));
    client.press(1);
    // After a no, refreshing must not bring the same question up again.
    client.screens.topBar()->refreshDialog();
    EXPECT_EQ(client.dialog(), "");

    client.receiveProfile({.notice = 205});
    EXPECT_EQ(client.dialog(), CFS("has_mail_show_system"));
    client.press(0);
    EXPECT_EQ(client.game.screenState, GameManager::Mailbox);
}

TEST(TopBar, WithoutABankOffersWhatTheLowerBarLacks) {
    LobbyClient client;
    client.config.disableGame("1112;");
    client.enterHall();
    EXPECT_FALSE(client.button("img/button/2_1_03.png"));
    // Taken in the hall, where the chat button has this place. In the lobby the mailbox takes the
    // same place, and on the way back the chat returns to it.
    const Vec2 place = client.button(chat)->position();
    client.screens.showLobby();
    client.settle();
    EXPECT_EQ(client.button(mailbox)->position(), place);
    client.touch("img/button/ombrel_button_back.png");
    EXPECT_EQ(client.button(chat)->position(), place);
}

TEST(TopBar, GoesToTheLobbyAndBack) {
    LobbyClient client;
    client.enterHall();
    const auto bar = client.screens.topBar();
    client.screens.showLobby();
    client.settle();
    EXPECT_EQ(client.screens.topBar(), bar);
    EXPECT_TRUE(client.shows("Poker"));
    EXPECT_FALSE(client.shows("ann"));

    // Gives both a value first, so that the checks below prove that leaving the lobby clears them.
    client.tables.playNow = true;
    client.tables.roomList.resize(1);
    client.stage.back();
    EXPECT_FALSE(client.screens.lobbyView);
    // The view is gone at once, but the rooms are looked at only after one more step of the stage.
    client.stage.step(0);
    EXPECT_TRUE(client.tables.roomList.empty());
    EXPECT_EQ(client.sent(), Texts{"packet 146"}) << "no more tables, please";
    EXPECT_FALSE(client.tables.playNow);
    EXPECT_EQ(client.screens.topBar(), bar);
    EXPECT_TRUE(client.shows("ann"));
    EXPECT_EQ(client.analyst.events, Texts{"GameBackClick"});
    client.touch("img/logos/8005.png");
    EXPECT_TRUE(client.screens.lobbyView);
}

TEST(TopBar, TheBackKeyIsForWhatIsInFront) {
    LobbyClient client;
    client.enterLobby();
    client.touch("img/button/2_1_03.png");
    EXPECT_EQ(client.game.screenState, GameManager::Bank);
    client.receive(R"({"evt":"22","data":"[]"})");
    // The bank lies over the lobby, so the first back closes only the bank, even though a mail
    // list has come in meanwhile.
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
    EXPECT_FALSE(client.stage.scene()->child(tags::bank));

    client.stage.input().keyPressed(Key::Back);
    // The wait begins between pressing and releasing the key, and the release must then not leave
    // the lobby.
    ProgressUtil::show(Wait::Tables);  // something is on its way
    client.stage.input().keyReleased(Key::Back);
    EXPECT_TRUE(client.screens.lobbyView);
}

TEST(TopBar, ASaleIsABadgeOnTheTopUpButton) {
    LobbyClient client;
    // Both are set before the hall is entered, as the top-up button is looked at there.
    client.config.sms = client.config.card = true;
    client.enterHall();
    const auto sale = [&](const std::string& text) {
        client.receive(json::Object{{"evt", "SAON"}, {"Cmd", text}}.text());
        return client.shows("100%");
    };
    EXPECT_FALSE(sale("20%"));
    // The first sale to arrive stays hidden, even at 50%. Only after SAOFF has ended it does the
    // same message bring the badge.
    EXPECT_FALSE(sale("50%")) << "one that starts hidden stays so";
    client.receive(R"({"evt":"SAOFF"})");
    EXPECT_TRUE(sale("50%"));
}

TEST(TopBar, HoldingTheTopUpButtonTellsTheVersion) {
    LobbyClient client;
    client.bridge.device.gameVersion = "1.0";
    client.enterHall();
    // Drops the requests made on entering the hall, so that the comparison below sees only the one
    // from holding the button.
    client.host.requests.clear();
    const auto button = client.button("img/button/2_12.png");
    client.stage.press(button->toScene(button->size().middle()));
    // 2.9 is just short of the time the button must be held and 2.9 + 0.2 = 3.1 just past it, so
    // the limit lies between them. The player's name gives way at that moment.
    client.stage.run(2.9);
    EXPECT_TRUE(client.shows("ann"));
    client.stage.run(0.2);
    EXPECT_FALSE(client.shows("ann"));
    client.stage.run(1);
    const std::string version =
        "Ver:1.0||Ref:" + ConfigManager::getInstance().publisher + "||Dis_id:||Bundle:";
    EXPECT_EQ(client.host.requests, Texts{R"({"functionName":12,"params":[")" + version + R"("]})"});
    // Letting go brings the name back.
    client.stage.release({});
    EXPECT_TRUE(client.shows("ann"));
}

}  // namespace
