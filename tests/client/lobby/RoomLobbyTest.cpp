/*
 * Drives the lobby through a fake client: messages from the server go in, and the tests check the
 * cells of the table grid, the room buttons, the dialogs and the messages sent back. The first
 * tests cover how tables are sorted, placed and drawn, the next how rooms are chosen and filled,
 * and the last the ways to a seat: play now, a new table, a table number and an invitation. Many
 * of them send a late or repeated message on purpose, to see that it does not disturb what the
 * player is doing by then.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/widgets/EditBox.h"
#include "gui/lobby/FindTablePopup.h"
#include "gui/lobby/RoomButton.h"
#include "gui/lobby/TableIcon.h"
#include "support/LobbyClient.h"

namespace {

// The label with the text on one of the tables.
std::shared_ptr<Label> label(const Node& cell, const std::string& text) {
    // The child with tag 10 is the table's icon. Only its direct children are searched, so a label
    // nested deeper would not be found.
    for (const auto& child : cell.child(10)->children())
        if (const auto label = std::dynamic_pointer_cast<Label>(child); label && label->text() == text)
            return label;
    // Callers use the null as a no, as stakes() does for each text it tries.
    return nullptr;
}

// Stakes of the tables in sight, in their order.
Texts stakes(const LobbyClient& client, const Texts& known) {
    // Only texts listed in known are reported, so a stake has to be listed there for its absence
    // to mean anything.
    Texts found;
    for (const auto& [index, cell] : client.grid()->cells())
        for (const std::string& stake : known)
            if (label(*cell, stake)) found.push_back(stake);
    return found;
}

// --- The tables.

TEST(RoomLobby, ShowsFirstWhatThePlayerCanJoin) {
    // Tables that can be joined come first, and both groups are sorted the same way. With 10,000
    // gold the stakes 100 and 1K can be joined, as ten times the stake is needed; 2K and 100K are
    // too dear and 500 is full. Low stakes lead for rank 0, and for rank 1 up to 10,000 gold; one
    // gold more or rank 2 turns both groups round. The table with stake 50 and no players must not
    // turn up in any order.
    struct {
        std::string told;
        std::int64_t gold;
        int vip;
        Texts order;
    } const cases[] = {
        {"newcomers start low", 1'000'000, 0, {"100", "1K", "2K", "100K", "500"}},
        {"so do the poor", 10'000, 1, {"100", "1K", "500", "2K", "100K"}},
        {"others start high", 10'001, 1, {"1K", "100", "100K", "2K", "500"}},
        {"whatever they have", 10'000, 2, {"1K", "100", "100K", "2K", "500"}},
    };
    for (const auto& [told, gold, vip, order] : cases) {
        SCOPED_TRACE(told);
        LobbyClient client;
        client.enterLobby({.gold = gold, .vip = vip});
        client.receiveTables({{1, 1'000}, {2, 100}, {3, 100'000}, {4, 2'000}, {5, 500, 4}, {6, 50, 0}});
        EXPECT_EQ(stakes(client, {"50", "100", "500", "1K", "2K", "100K"}), order);
    }
}

TEST(RoomLobby, FillsColumnsFromTheTop) {
    LobbyClient client;
    client.enterLobby();
    client.receiveTables({{1, 500}, {2, 400}, {3, 300}, {4, 200}, {5, 100}});
    const auto tables = client.grid();
    EXPECT_EQ(tables->position(), (Vec2{0, 140}));
    EXPECT_NEAR(tables->cell(0)->size().width, 371.67, 0.01);
    const float width = tables->cell(0)->size().width;
    // Two cells make a column, the upper one at 220 and the lower at 0. The fifth table, index 4,
    // therefore opens the third column at twice the width. The places are relative to the grid,
    // which itself sits at 140.
    const Vec2 places[]{{0, 220}, {0, 0}, {width, 220}, {width, 0}, {2 * width, 220}};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(tables->cell(i)->position(), places[i]) << i;
}

TEST(RoomLobby, ATableTellsSeatsAndStake) {
    // A player needs ten times the stake: 20,000 gold opens a table of 2,000, and 19,999 does not.
    // From a stake of 2,000 an open table has a different picture, which 1,999 just misses. When a
    // table is both full and too dear, the colour for full wins. A table with no players is told
    // as full, 6/6.
    struct {
        std::string told;
        Table table;
        std::int64_t gold;
        std::string seats, picture;
        Color color;
        int free;
    } const cases[] = {
        {"open", {1, 1'999}, 19'990, "1/4", "img/table_03.png", Color::white, 3},
        {"high stakes", {1, 2'000}, 20'000, "1/4", "img/table_013.png", Color::white, 3},
        {"too dear", {1, 2'000}, 19'999, "1/4", "img/table_113.png", {207, 207, 207}, 3},
        {"beyond 32 bits", {1, 300'000'000}, 1'000'000, "1/4", "img/table_113.png", {207, 207, 207}, 3},
        {"full", {1, 100, 4}, 1'000, "4/4", "img/table_113.png", {136, 169, 188}, 0},
        {"deserted and too dear", {1, 100, 0, 6}, 999, "6/6", "img/table_113.png", {136, 169, 188}, 0},
        {"more seats than can be drawn", {1, 100, 1, 10}, 1'000, "1/10", "img/table_03.png", Color::white, 0},
    };
    LobbyClient client;
    client.enterLobby();
    for (const auto& [told, table, gold, seats, picture, color, free] : cases) {
        SCOPED_TRACE(told);
        // One client serves all rows, so gold and list are both replaced before the cell is looked
        // at.
        client.game.user.gold = gold;
        client.receiveTables({table});
        const auto cell = client.grid()->cell(0);
        const auto icon = cell->child<XocDiaTableIcon>(10);
        EXPECT_EQ(icon->position(), (Vec2{30, 30}));
        EXPECT_EQ(icon->picture()->name, picture);
        ASSERT_TRUE(label(*cell, seats));
        EXPECT_EQ(label(*cell, seats)->color(), color);
        // Counts the free seats by the start of their picture's name. Labels fail the cast and
        // hidden sprites are passed over, so neither adds to the sum.
        int freeSeats = 0;
        for (const auto& child : icon->children())
            if (const auto seat = std::dynamic_pointer_cast<Sprite>(child); seat && seat->visible())
                freeSeats += seat->picture()->name.starts_with("img/ghe-ko");
        EXPECT_EQ(freeSeats, free);
    }
}

TEST(RoomLobby, TwoGamesTellHowTheyArePlayed) {
    LobbyClient client;
    client.enterLobby();
    client.game.currentGameId = 8020;
    client.receiveTables({{1, 100}});
    EXPECT_TRUE(client.shows(CFS("mode_game_pokerquelm_1")));
}

TEST(RoomLobby, ATouchAsksForASeatEvenAtAFullTable) {
    LobbyClient client;
    client.enterLobby();
    // Set beforehand to show that touching a certain table ends the search for just any table;
    // otherwise the refusal below would lead to another try instead of a dialog.
    client.tables.playNow = true;
    client.receiveTables({{33, 500, 4}});
    // Reading the sent messages also empties the list, so what entering the lobby has sent does
    // not count below.
    client.sent();
    client.analyst.events.clear();
    client.stage.touch(client.grid()->cell(0));
    EXPECT_EQ(client.sent(), Texts{"packet 30"});
    EXPECT_EQ(client.game.maxPlayers, 4);
    EXPECT_EQ(client.analyst.events, Texts{"GameTableClick"});
    client.receive(JoinResponsePacket{.tableId = 33, .status = 1});
    EXPECT_EQ(client.dialog(), CFS("login_table_error")) << "no other table will do";
}

// Scrolls through 2,000 tables and counts how many different cells were ever made, which stays low
// only if cells that leave the view are used again.
TEST(RoomLobby, ThousandsOfTablesNeedFewCells) {
    LobbyClient client;
    client.enterLobby();
    std::vector<Table> tables;
    for (int i = 0; i < 2'000; ++i) tables.push_back({i + 1, 100});
    client.receiveTables(tables);
    // Weak pointers keep the test from holding cells alive. One that was destroyed locks to null
    // and matches no living cell, so a new cell counts as new even at an old address.
    std::vector<std::weak_ptr<Node>> made;
    const auto look = [&] {
        for (const auto& [index, cell] : client.grid()->cells()) {
            const auto isKnown = [&](const auto& known) { return known.lock() == cell; };
            if (std::ranges::none_of(made, isKnown)) made.push_back(cell);
        }
    };
    // With two tables to a column there are 1,000 columns, so a thousandth of the way is less than
    // one column and no cell is jumped over. The last step lands exactly on the end, where table
    // 1,999 must have its cell.
    const Vec2 end = client.grid()->lowestOffset();
    for (int step = 0; step <= 1'000; ++step) {
        client.grid()->setOffset(end * (static_cast<float>(step) / 1'000));
        look();
    }
    EXPECT_TRUE(client.grid()->cell(1'999));
    EXPECT_LT(made.size(), 30U);
    // The grid still stands at its end here, so an offset of zero can only come from the new list.
    client.receiveTables(tables);
    EXPECT_EQ(client.grid()->offset(), (Vec2{0, 0})) << "a new list is seen from its start";
}

// --- Rooms.

std::string room(int number, bool chosen = false) {
    // Room 2 gives img/button/ombrel_room2_normal.png, or ombrel_room2_active.png when chosen.
    // Finding a button by this name therefore also tells its state.
    return "img/button/ombrel_room" + std::to_string(number) + (chosen ? "_active.png" : "_normal.png");
}

TEST(RoomLobby, ARoomIsEmptyUntilItsTablesCome) {
    LobbyClient client;
    client.enterLobby();
    client.tables.roomList = {{.id = 2, .players = 4, .maxPlayers = 9},
                              {.id = 3, .players = 5, .maxPlayers = 9}};
    client.receiveTables({{1, 100}});
    client.sent();
    // The old tables vanish with the request, before any answer, so that nobody can touch a table
    // of the room just left.
    client.touch(room(2));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"selectR","gameid":8008,"id":2})"});
    EXPECT_TRUE(client.grid()->cells().empty());
    EXPECT_TRUE(client.button(room(2, true)));
    EXPECT_FALSE(ProgressUtil::isShown());
    // The first choice is still unanswered here. Another one brings up the wait display and gives
    // room 2 its normal picture back.
    client.touch(room(3));
    EXPECT_TRUE(ProgressUtil::isShown());
    EXPECT_TRUE(client.button(room(2)));
}

TEST(RoomLobby, TakesNoListThatTheLobbyBeforeHasAskedFor) {
    LobbyClient client;
    client.enterLobby();
    // This request stays unanswered while the player leaves and comes back for another game, so
    // the list that arrives next belongs to game 8008 and not to 8005.
    client.touch(room(2));
    client.screens.showGameList();
    client.game.currentGameId = 8005;
    client.screens.showLobby();
    client.receive(TableSnapshotListPacket{{{.tableId = 1, .name = "poker"}}});
    EXPECT_TRUE(client.tables.tables.empty());
    EXPECT_TRUE(ProgressUtil::isShown());

    client.sent();
    // The rooms of the new game lead to a request of its own, and from then on a list is taken
    // again.
    client.receiveRooms({{.id = 1, .players = 0, .maxPlayers = 100}});
    EXPECT_EQ(client.sent().at(0), R"({"evt":"selectR","gameid":8005,"id":1})");
    client.receive(TableSnapshotListPacket{{{.tableId = 2, .name = "tienlen"}}});
    EXPECT_EQ(client.tables.tables.size(), 1U);
}

TEST(RoomLobby, RoomsTellHowFullTheyAre) {
    // The bar shows players as a share of the places, kept between 5 and 100: 50 of 200 gives 25,
    // and 250 of 200 gives 125, cut to 100. A room with no places must not lead to a division by
    // zero and shows 5 as well.
    struct {
        RoomInfo room;
        float percent;
    } const cases[] = {{{.id = 1, .players = 0, .maxPlayers = 200}, 5},
                       {{.id = 1, .players = 50, .maxPlayers = 200}, 25},
                       {{.id = 1, .players = 250, .maxPlayers = 200}, 100},
                       {{.id = 1, .players = 3, .maxPlayers = 0}, 5}};
    for (const auto& [info, percent] : cases) {
        LobbyClient client;
        client.enterLobby();
        client.tables.roomList = {info, {.id = 2}, {.id = 3}};
        client.receiveTables({{1, 100}});
        client.stage.run(0.6);
        // The bar is expected to be the button's last child; with anything added after it the cast
        // would give null.
        const auto bar = std::dynamic_pointer_cast<ProgressTimer>(client.button(room(1))->children().back());
        EXPECT_EQ(bar->percentage(), percent);
        // Room 4 is not in the list. Its button is still there, but a touch on it must send
        // nothing.
        ASSERT_TRUE(client.button(room(4)));
        client.sent();
        client.touch(room(4));
        EXPECT_EQ(client.sent(), Texts{});
    }
}

TEST(RoomLobby, TheOnlyRoomIsChosenWhateverItsNumber) {
    LobbyClient client;
    client.enterLobby();
    client.receiveRooms({{.id = 3, .players = 0, .maxPlayers = 100}});
    EXPECT_EQ(client.game.roomNumber, 3);
    // The room is asked for first and the stakes after it, and the comparison fixes this order.
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"selectR","gameid":8008,"id":3})", R"({"evt":"pctable"})"}));
}

// --- Ways to a table.

TEST(RoomLobby, PlayNowTriesOnWhileThePlayerWaits) {
    LobbyClient client;
    client.enterLobby();
    client.touch("img/ombrel_button_playnow.png");
    EXPECT_EQ(client.sent(), Texts{R"({"gameid":501,"evt":"searchT"})"});
    EXPECT_EQ(client.game.maxPlayers, -1);
    // The same refusal that ends in an error dialog after a touch on a certain table leads to
    // another search here, sent after a short delay.
    const JoinResponsePacket refused{.tableId = 7, .status = 1};
    client.receive(refused);
    client.stage.run(1);
    EXPECT_EQ(client.sent(), Texts{R"({"gameid":501,"evt":"searchTRe"})"});
    // With the wait display closed the player no longer waits, so the refusal is met with neither
    // a request nor a dialog.
    ProgressUtil::close();
    client.receive(refused);
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_EQ(client.dialog(), "");
}

TEST(RoomLobby, NewcomersAreSeatedAfterTheyChoseAGame) {
    for (const int vip : {0, 2}) {
        LobbyClient client;
        client.enterHall({.vip = vip});
        client.touch("img/logos/8008.png");
        // Drops what the choice of the game has sent, so that only the answer to the room list is
        // counted.
        client.sent();
        client.receiveRooms({{.id = 1, .maxPlayers = 100}});
        const Texts sent = client.sent();
        // The comparison gives 1 for rank 0 and 0 for rank 2: exactly one search for the newcomer
        // and none for the other.
        EXPECT_EQ(std::ranges::count(sent, R"({"gameid":501,"evt":"searchT"})"), vip == 0);
    }
}

TEST(RoomLobby, ANewTableWaitsForItsStakes) {
    const std::string create = "img/button/2_45.png", stakes = R"({"evt":"pctable","data":"[]"})";
    const auto isOpen = [] { return Stage::current().scene()->child(DialogUtil::shownTag) != nullptr; };
    LobbyClient client;
    client.enterLobby();
    // Touching twice before the stakes are known must not open anything yet; the dialog comes with
    // the answer.
    client.touch(create);
    client.touch(create);
    client.stage.run(1);
    EXPECT_FALSE(isOpen());
    client.receive(stakes);
    client.stage.run(0.25);
    EXPECT_TRUE(isOpen());
    client.screens.showGameList();
    EXPECT_FALSE(isOpen()) << "it goes with the lobby";

    client.screens.showLobby();
    client.settle();
    // Forgets the stakes received earlier, as otherwise the dialog would not have to wait for the
    // answer.
    client.tables.stakeListReceived = false;
    client.touch(create);
    client.touch("img/button/button1-1.png");
    // The answer comes after the player has moved on to the chat, and must not open the dialog
    // over it.
    client.receive(stakes);
    client.stage.run(1);
    EXPECT_FALSE(isOpen()) << "the player is chatting by now";

    const std::string back = "img/button/back_03.png";
    client.touch(back);
    client.tables.stakeListReceived = false;
    client.touch(create);
    DialogUtil::showMessageDialog("!");
    client.receive(stakes);
    client.stage.run(1);
    // With a message on the stage, the dialog is looked for by its back button and not by
    // isOpen().
    EXPECT_FALSE(client.button(back)) << "or reading";
}

TEST(RoomLobby, ATableCanBeFoundByItsNumber) {
    LobbyClient client;
    client.enterLobby();
    for (const std::string number : {"", "000123"}) {
        FindTablePopup::show();
        // The pointer is kept past the end of the popup, so that the field can still be asked
        // whether it is on the stage.
        const auto field =
            client.stage.find([](const Node& node) { return dynamic_cast<const EditBox*>(&node); });
        client.stage.touch(field);
        client.stage.type(number);
        client.tables.playNow = true;
        client.touch("img/button/btn1.png");
        // A number clears the flag, since only that table is wanted. An empty field leaves it set,
        // sends nothing and brings an error. The popup closes in both cases.
        EXPECT_EQ(client.tables.playNow, number.empty());
        EXPECT_FALSE(field->onStage());
        EXPECT_EQ(client.dialog(), number.empty() ? CFS("error_sms") : "");
        client.closeDialog();
        EXPECT_EQ(client.sent(), number.empty() ? Texts{} : Texts{"packet 30"});
    }
}

TEST(RoomLobby, InvitationsComeOneAtATime) {
    LobbyClient client;
    client.enterLobby();
    const auto invite = [&](const std::string& from, int table) {
        client.receive(
            json::Object{{"evt", "ivp"}, {"N", from}, {"AG", 5'000}, {"TID", table}, {"AGU", 50'000}}.text());
        return client.dialog();
    };
    const std::string text = StringUtil::fill(CFS("invite_join_game"), {"bob", "5,000", "50,000"});
    EXPECT_EQ(invite("bob", 7), text);
    // The first invitation is still open, so the second one neither replaces it nor changes its
    // text.
    EXPECT_EQ(invite("cat", 8), text);
    client.tables.playNow = true;
    client.press(0);
    EXPECT_FALSE(client.tables.playNow) << "no other table will do";
    EXPECT_EQ(client.sent(), Texts{"packet 30"});
    EXPECT_EQ(client.game.maxPlayers, -1);
    ProgressUtil::close();

    EXPECT_EQ(invite("bob", 7), text);
    // Button 1 declines only this invitation, as the next one is shown again. Button 2 stops them
    // until the invite setting is turned back on.
    client.press(1);
    EXPECT_EQ(invite("bob", 7), text);
    client.press(2);
    EXPECT_EQ(invite("bob", 7), "");

    client.game.settings.invite = true;
    EXPECT_EQ(invite("bob", 7), text);
    client.screens.showGameList();
    EXPECT_EQ(client.dialog(), "") << "it goes with the lobby";

    client.screens.showLobby();
    client.settle();
    client.touch("img/button/button2.png");
    EXPECT_EQ(client.dialog(), CFS("free_gold"));
    client.screens.showGameList();
    EXPECT_EQ(client.dialog(), "") << "like all that is asked there";
}

}  // namespace
