// The guide, the earlier top bar and the earlier table dialog, which only tests open.
#include "engine/base/Settings.h"
#include "gui/unopened/CreateTableView.h"
#include "gui/unopened/GuideView.h"
#include "gui/unopened/TopPanel.h"
#include "support/TableClient.h"

namespace {

// The page is built before the guide goes on the stage.
std::shared_ptr<GuideView> openGuide(LobbyClient& client, int page) {
    const auto guide = GuideView::create();
    guide->initMenu(page);
    client.screens.showAbove(guide, 100);
    return guide;
}

// create() takes no argument, so the game has to be set before it. The dialog gets 0.3 s on the
// stage before a test touches it.
std::shared_ptr<CreateTableView> openDialog(LobbyClient& client, int game) {
    client.game.currentGameId = game;
    const auto dialog = CreateTableView::create();
    client.screens.showAbove(dialog, 10, DialogUtil::shownTag);
    client.stage.run(0.3);
    return dialog;
}

void choose(LobbyClient& client, const NumberStrip& strip, int index) {
    client.stage.touch(strip.cell(index));
}

}  // namespace

TEST(Guide, LeadsFromTheFirstTileToPlayNow) {
    LobbyClient client;
    client.enterHall();
    const auto dismissed = openGuide(client, 1);
    // A touch here closes the guide without opening the lobby; the tile touched on the next guide
    // does choose a game.
    client.stage.touch(Vec2{900, 200});
    EXPECT_FALSE(dismissed->onStage() || client.screens.lobbyView);

    openGuide(client, 1);
    client.stage.touch(Vec2{208, 345});
    EXPECT_EQ(client.game.currentGameId, 8005);
    client.settle();

    const auto second = openGuide(client, 2);
    // On the second page this place sends nothing and only the next one starts a search, which
    // also closes the guide.
    client.stage.touch(Vec2{100, 60});
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.touch(Vec2{1154, 58});
    EXPECT_FALSE(second->onStage());
    EXPECT_NE(client.sent().at(0).find("searchT"), std::string::npos);
    // A page number of 3 gives a guide with nothing in it.
    EXPECT_TRUE(openGuide(client, 3)->children().empty());
}

TEST(OlderTableDialog, OneStakeIsGoldEnough) {
    // One gold piece on either side of the limit: 199 brings the message and sends nothing, 200
    // sends the request.
    for (const int gold : {199, 200}) {
        LobbyClient client;
        client.enterLobby({.gold = gold});
        const auto dialog = openDialog(client, GameId::Sam);
        EXPECT_EQ(dialog->getNum(), 5);
        client.stage.touch(Vec2{505, 430});
        choose(client, *dialog->playerList, 1);
        client.stage.touch(client.stage.shown(CFS("ok")));
        EXPECT_EQ(client.dialog(), gold < 200 ? CFS("not_enought_money_create_table_on_room") : "");
        EXPECT_EQ(client.sent().empty(), gold < 200);
        // Comparing the two conditions covers both rounds: the three seats chosen above reach the
        // game with 200 gold and must not with 199.
        EXPECT_EQ(client.game.maxPlayers == 3, gold == 200);
    }
}

TEST(OlderTableDialog, SmallStakesOfDummyAreForFullTables) {
    LobbyClient client;
    client.enterLobby();
    const auto dialog = openDialog(client, GameId::DummyPlus);
    // The first choice of seats stands for two. The stake at index 1 turns it into 4, while the
    // one at index 2 leaves it at 2.
    for (const auto& [stake, seats] : {std::pair{1, 4}, {2, 2}}) {
        choose(client, *dialog->betList, stake);
        choose(client, *dialog->playerList, 0);
        EXPECT_EQ(dialog->getNum(), seats);
    }
    // Going back to the small stake raises the seats from 2 to 4 again, though the seat strip is
    // not touched.
    choose(client, *dialog->betList, 1);
    EXPECT_EQ(dialog->getNum(), 4);
}

TEST(OlderTableDialog, AtATableItAlwaysSendsTheStakeAlone) {
    TableClient client(GameId::Sam);
    client.snapshot("ctable", {"me"}, {{"M", 200}});
    const auto dialog = openDialog(client, GameId::Chan);
    dialog->loadViewChange();
    choose(client, *dialog->betList, 3);
    // Has no effect at a table: the number stays at 9, and the request below carries no seats. Its
    // AG is ten times the stake, 20000 for 2000.
    choose(client, *dialog->playerList, 0);
    EXPECT_EQ(dialog->getNum(), 9);
    client.stage.touch(client.stage.shown(CFS("ok")));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"setting","M":2000,"AG":20000,"Vip":0,"T":0})"});
}

TEST(OlderScreens, AreReadableInEveryWindow) {
    for (const int width : {960, 1280, 1600}) {
        LobbyClient client({static_cast<float>(width), 720});
        Gallery gallery(2);
        // Takes each screen away after its picture, so that the next one is drawn without it.
        const auto look = [&](const std::shared_ptr<Node>& screen) {
            EXPECT_EQ(unreadable(client.stage), "") << width;
            gallery.add(client.stage.picture());
            screen->remove();
        };
        client.enterHall();
        look(openGuide(client, 1));
        const auto bar = TopPanel::create();
        bar->setPosition(0, 300);
        client.screens.showAbove(bar);
        look(bar);
        // The first guide page and the bar are drawn over the hall; the second page and the
        // dialogs need the lobby beneath them.
        client.screens.showLobby();
        client.settle();
        look(openGuide(client, 2));
        for (const int game : {GameId::Sam, GameId::Dummy}) look(openDialog(client, game));
        EXPECT_TRUE(gallery.savePng("older-screens-" + std::to_string(width) + ".png"));
    }
}
