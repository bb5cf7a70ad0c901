/*
 * Walks one client through the hall, the request for a name, the lobby, an invitation, the mailbox
 * and a hall with some games disabled, and takes a picture at each stop. A stop also fails the
 * test if it shows text that cannot be read. The stops build on each other: what one has opened is
 * closed before the next begins, so the order of the steps matters. Each window width gets a
 * client of its own and saves its own sheet, such as lobby-1280.png.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

// Hall and lobby as players see them, on one sheet for each size of window.
struct LobbyGallery : testing::TestWithParam<int> {
    LobbyClient client{{static_cast<float>(GetParam()), 720}};
    Gallery sheet{2};

    void picture() {
        client.stage.run(1.5);
        // An unreadable text fails the test but does not end it, so the sheet still gets the
        // picture that shows the trouble.
        EXPECT_EQ(unreadable(client.stage), "");
        sheet.add(client.stage.picture());
    }
    void enterLobby() {
        client.screens.showLobby();
        client.receiveRooms({{.id = 1, .players = 20, .maxPlayers = 200},
                             {.id = 2, .players = 90, .maxPlayers = 200},
                             {.id = 3, .players = 150, .maxPlayers = 200},
                             {.id = 4, .players = 199, .maxPlayers = 200}});
        std::vector<Table> tables;
        // Spreads seats over 2 to 9, stakes over 100 to 25600 and players from one up to a full
        // table. For i = 17 that is 3 seats, 1 + 17 % 3 = 3 players and a stake of 100 << 8 =
        // 25600.
        for (int i = 0; i < 40; ++i) {
            const int seats = 2 + i % 8;
            tables.push_back({i + 1, 100 << (i % 9), 1 + i % seats, seats});
        }
        client.receiveTables(tables);
    }
};

TEST_P(LobbyGallery, EveryTextCanBeRead) {
    Pictures::loadSheet("spine/play_now/play_now.plist");
    client.host.answers[10] = {{10, "1"}};
    client.config.listGame = {8005, 8008, 8012, 8013, 8004, 9006};
    client.config.bonus_gold_change_name = 5000;
    client.enterHall({.gold = 45'300, .vip = 3, .letters = 12, .name = "Bích Ngọc"});
    client.stage.answer("", Files::read("avatars/5.png").value());
    picture();

    client.session.needsName = true;
    std::static_pointer_cast<GameListView>(client.screens.hallView)->checkNameFacebook();
    picture();
    client.stage.back();

    enterLobby();
    picture();
    client.receive(R"({"evt":"ivp","N":"Minh Anh","AG":5000,"TID":7,"AGU":50000})");
    picture();
    client.closeDialog();
    client.grid()->scrollToEnd(0.3);  // to those that are full or too dear
    picture();

    client.screens.showGameList();
    client.stage.step(0);
    client.touch("img/button/homthu.png");
    client.receive(R"({"evt":"20","data":"[]"})");
    picture();
    client.stage.back();
    client.stage.step(0);
    client.touch("img/button/button2-2.png");
    picture();
    client.closeDialog();
    client.config.disableGame("1001;1112;1009;");
    client.receiveProfile({.gold = 45'300, .vip = 3, .name = "Bích Ngọc"});
    picture();
    EXPECT_TRUE(sheet.savePng("lobby-" + std::to_string(GetParam()) + ".png"));
}

INSTANTIATE_TEST_SUITE_P(Windows, LobbyGallery, testing::Values(1280, 1600),
                         [](const auto& info) { return std::to_string(info.param); });

}  // namespace
