/*
 * Enters the hall with a simulated client, touches pictures by file name and checks the screen
 * state, messages, sounds and logged events that follow. A tile opens a side game above the hall,
 * opens the game's lobby on this server, or logs out first when the game lives on another one; the
 * fixture stops at that logout and its test plays the other server through a local socket. The
 * later tests cover the bar of buttons below: its letter count, the screens it opens, and the
 * offers that only end in a dialog.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/widgets/ListView.h"
#include "gui/lobby/LobbyParts.h"
#include "support/LobbyClient.h"
#include "support/Loopback.h"

namespace {

std::shared_ptr<ListView> strip(const LobbyClient& client) {
    return std::dynamic_pointer_cast<ListView>(
        client.stage.find([](const Node& node) { return dynamic_cast<const ListView*>(&node); }));
}

const std::string poker = "img/logos/8008.png", tienLen = "img/logos/8005.png";

TEST(Hall, HasATileForEachGameThatCanBePlayed) {
    LobbyClient client;
    // Of four entries two get a tile: 8005 is switched off and 7777 has no picture. The order of
    // the list is the order on screen.
    client.config.listGame = {8008, 8005, 1003, 7777};  // the last one has no picture
    client.config.disableGame("8005;");
    client.enterHall();
    EXPECT_EQ(strip(client)->rows().size(), 2U);
    EXPECT_LT(client.button(poker)->toScene({}).x, client.button("img/logos/1003.png")->toScene({}).x);

    // Switching 8005 on again has no effect on a hall that is already built.
    client.config.disabledGames.clear();
    client.receiveProfile();
    EXPECT_EQ(strip(client)->rows().size(), 2U) << "a new profile changes no tiles";
}

TEST(Hall, FillsAnyWindow) {
    // Tile widths do not simply follow the window: 960 still gives 359, where the proportion of
    // 1280 to 371 would give 278.
    for (const auto& [window, tile] : {std::pair{1280, 371}, {960, 359}, {1440, 425}}) {
        LobbyClient client({static_cast<float>(window), 720});
        client.enterHall();
        EXPECT_EQ(strip(client)->rows()[0]->size().width, tile);
        EXPECT_EQ(client.screens.topBar()->boundingBox().top(), 720);
        EXPECT_EQ(client.screens.topBar()->boundingBox().width, window);
    }
}

TEST(Hall, AGameOpensItsLobbyOnce) {
    // An address counts only for another game: the current one opens here even when listed
    // elsewhere, and so does a game with no entry.
    struct {
        std::string told;
        std::string tile;
        std::vector<ServerIP> servers;
    } const cases[] = {
        {"the current game, wherever it is said to be", poker, {{8008, "elsewhere"}}},
        {"another game on this server", tienLen, {{8008, "here;"}, {8005, "here;"}}},
        {"a game that nobody placed", tienLen, {{8008, "here;"}}},
    };
    for (const auto& [told, tile, servers] : cases) {
        SCOPED_TRACE(told);
        LobbyClient client;
        client.enterHall();
        client.servers.serverAddress = "here;";
        client.servers.serverList = servers;
        // One room left from before; it must go when another game opens, and stay for the same
        // one.
        client.tables.roomList.resize(1);
        client.touch(tile);
        EXPECT_EQ(client.tables.roomList.empty(), tile != poker) << "another game has other rooms";
        EXPECT_TRUE(client.screens.lobbyView);
        EXPECT_TRUE(ProgressUtil::isShown());
        EXPECT_LT(client.screens.watch->silence, 0);
        EXPECT_EQ(client.sent(), Texts{tile == poker ? R"({"evt":"selectG","gameid":8008})"
                                                     : R"({"evt":"selectG","gameid":8005})"});
        EXPECT_EQ(client.analyst.events, Texts{"GameClick"});
    }
}

TEST(Hall, SideGamesOpenAboveIt) {
    LobbyClient client;
    client.config.listGame = {9006};
    client.enterHall();
    client.touch("img/logos/9006.png");
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_TRUE(client.stage.scene()->child(tags::roulette));
    EXPECT_EQ(client.game.screenState, GameManager::Roulette);
    // Roulette takes the screen, but 8008 stays the current game and the server hears nothing.
    EXPECT_EQ(client.game.currentGameId, 8008);
    EXPECT_EQ(client.analyst.events, Texts{});
    EXPECT_EQ(client.sent(), Texts{});
}

// --- Games on other servers.

struct ServerSwitchTest : testing::Test {
    LobbyClient client;
    ScriptedServer other;

    void SetUp() override {
        client.enterHall();
        client.session.account.userName = "ann";
        client.session.account.password = "pw";
        client.servers.serverAddress = "here;";
        // 8005 has another address, so the touch may only log out; the move itself waits for the
        // answer.
        client.servers.serverList = {{8008, "here;"}, {8005, other.address() + ";tier2;"}};
        client.touch(tienLen);
        EXPECT_EQ(client.sent(), Texts{R"({"evt":"logout"})"});
        EXPECT_FALSE(client.screens.lobbyView);
    }
};

TEST_F(ServerSwitchTest, LogsInThereAndOpensTheLobby) {
    client.socket.closeSocket();
    client.socket.sendLogout();  // still waits, and must not log out there
    client.receive(R"({"evt":"logout"})");
    client.stage.run(0.52);
    auto connection = other.accept();
    ASSERT_TRUE(client.stage.until([&] { return client.socket.connected(); }));
    EXPECT_FALSE(client.screens.lobbyView);
    client.stage.run(0.5);
    // The lobby opens before the login is even answered; the accepting packet is sent further
    // down.
    EXPECT_TRUE(client.screens.lobbyView);

    // The login is the first packet on the new connection and the next one read is selectG, so the
    // logout that was still waiting has been dropped.
    const auto login = connection.receive<LoginRequestPacket>();
    EXPECT_EQ(login.user, R"({"Userid":1,"Username":"ann","From":"tovrin","gameid":8005,"deviceId":")" +
                              client.game.deviceId + R"(","Signid":"abcdefghijklmnopqrstuv"})");
    EXPECT_EQ(login.password, "pw");
    LoginResponsePacket accepted;
    accepted.playerId = 501;
    connection.send(accepted);
    // First the answer must arrive through the socket, then a short run lets the client handle it.
    ASSERT_TRUE(client.stage.until([&] { return client.socket.waiting() > 0; }));
    client.stage.run(0.1);
    EXPECT_EQ(connection.receive<ServiceTransportPacket>().serviceData.data,
              R"({"evt":"selectG","gameid":8005})");
}

// --- The bar below.

TEST(Hall, CountsUnreadLetters) {
    LobbyClient client;
    client.enterHall({.letters = 12});
    const auto count = client.stage.shown("12");
    ASSERT_TRUE(count);
    // Begun at the opposite ends, so that the first frame sets both. 120 frames are two seconds,
    // long enough to catch the whole bob: 5 units on the button are 4.5 in the scene at scale 0.9.
    float low = 720, high = 0;
    for (int frame = 0; frame < 120; ++frame) {
        client.stage.step(1 / 60.);
        low = std::min(low, count->toScene({}).y);
        high = std::max(high, count->toScene({}).y);
    }
    EXPECT_NEAR(high - low, 4.5, 0.2) << "it bobs, on a button shown at 0.9";
    client.receiveProfile({.letters = 0});
    EXPECT_FALSE(client.shows("12"));
}

TEST(Hall, ItsButtonsOpenScreensAndTheseComeBack) {
    // Feedback is the one button here without a click sound, and img/avtthuong.png the one without
    // an event.
    struct {
        std::string button;
        int state;
        bool clicks;
        Texts events;
    } const cases[] = {
        {"img/button/homthu.png", GameManager::Mailbox, true, {"EmailClick"}},
        {"img/button/doithuong_btn.png", GameManager::Gifts, true, {"CashOutClick"}},
        {"img/button/button4.png", GameManager::Rules, true, {"RuleClick"}},
        {"img/button/button3.png", GameManager::Feedback, false, {"FeedbackClick"}},
        {"img/button/btn_thanbai.png", GameManager::Champions, true, {"ThanBaiClick"}},
        {"img/button/2_12.png", GameManager::TopUp, true, {"PurchaseClick", "PurchaseIAPClick"}},
        {"img/avtthuong.png", GameManager::Personal, true, {}}};
    for (const auto& [button, state, clicks, events] : cases) {
        SCOPED_TRACE(button);
        LobbyClient client;
        client.enterHall();
        client.touch(button);
        EXPECT_EQ(client.game.screenState, state);
        EXPECT_EQ(client.stage.heard("sounds/click.mp3"), clicks);
        EXPECT_EQ(client.analyst.events, events);
        client.settle();
        // Changed while the other screen is open: the hall must show the new gold when it comes
        // back.
        client.game.user.gold = 77;
        client.touch("img/button/back_03.png");
        EXPECT_EQ(client.game.screenState, GameManager::Hall);
        EXPECT_FALSE(client.button("img/button/back_03.png"));
        EXPECT_TRUE(client.shows("77"));
    }
}

TEST(Hall, WithoutPrizesTheLogoTakesTheirPlace) {
    LobbyClient client;
    client.enterHall();
    const std::string prizes = "img/button/doithuong_btn.png";
    EXPECT_TRUE(client.button(prizes));
    // Here a number in the list of disabled games hides a button, and unlike the tiles it follows
    // the next profile.
    client.config.disableGame("1001;");
    client.receiveProfile();
    EXPECT_FALSE(client.button(prizes));
}

TEST(Hall, RestsUnderTheLobby) {
    LobbyClient client;
    client.enterHall();
    // From here on neither the bar below nor the tiles react, so the state stays Hall after both
    // touches.
    client.screens.hallView->setTouchEnable(false);
    client.touch("img/button/button4.png");
    client.touch(poker);
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    client.touch("img/button/2_1_03.png");  // the top bar goes on
    EXPECT_EQ(client.game.screenState, GameManager::Bank);
}

TEST(Hall, SomeButtonsOnlySayWhyNot) {
    LobbyClient client;
    client.enterHall();
    client.config.disableGame("1007;");
    client.touch("img/button/2_1_05.png");
    EXPECT_EQ(client.dialog(), CFS("no_news"));
    client.closeDialog();
    client.touch("img/button/btn_thanbai.png");
    EXPECT_EQ(client.dialog(), "Chức năng đang hoàn thiện!");
    client.closeDialog();
    client.touch("img/button/button2-2.png");
    EXPECT_EQ(client.dialog(), CFS("free_gold"));
    // Button 0 goes on to a second message and opens no screen.
    client.press(0);
    EXPECT_EQ(client.popup(), CFS("only_for_facebook"));
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
}

TEST(Hall, CanOfferAVideoForFreeGold) {
    LobbyClient client;
    client.enterHall();
    offerFreeGold(client.screens.hallView.get(), true);
    EXPECT_EQ(client.dialog(), CFS("free_gold_with_video"));
    client.press(1);
    EXPECT_EQ(client.dialog(), "");
    EXPECT_EQ(client.popup(), "");
}

TEST(Hall, OpensThePortalsPageOutside) {
    LobbyClient client;
    client.config.fanpageURL = "https://page";
    client.enterHall();
    // Emptied so that only what the touch asks of the host is compared.
    client.host.requests.clear();
    client.touch("img/button/btn_fanpage.png");
    EXPECT_EQ(client.host.requests, Texts{R"({"functionName":5,"params":["https://page"]})"});
    EXPECT_EQ(client.analyst.events, Texts{"FanpageClick"});
}

}  // namespace
