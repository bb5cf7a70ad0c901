/*
 * Works the invitation list and the dialog for creating or changing a table by touch, then
 * compares the exact messages that leave. The same dialog serves both uses: from the lobby it asks
 * for a new table with two packets, while at a table, after `loadViewChange`, it sends a "setting"
 * event. Both take their stakes from the configured list, or from the game when that list offers
 * none. The helpers set game and list before opening, and let 0.3 s pass so that the dialog is
 * ready for touches.
 */
#include "client/table/BareTable.h"
#include "engine/base/Settings.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/Slider.h"
#include "gui/table/dialogs/CreateTableNew.h"
#include "gui/table/dialogs/InvitePlayerView.h"
#include "support/Gallery.h"

namespace {

const std::string okButton = "img/button/btn1.png", cross = "img/button/setting_03.png";
constexpr Vec2 inviteButton{625, 48};  // in its cell
// Fixed places in a window 1280 wide, each pair 268 to either side of the middle. They have to
// follow the dialog's layout when it changes.
constexpr Vec2 stakeMinus{372, 423}, stakePlus{908, 423}, seatMinus{372, 324}, seatPlus{908, 324};
// The second number says whether a stake is allowed. The third makes the entry a point value in a
// game that has points: there this list gives the stakes 10, 200 and a refused 500, and the points
// 51, 101 and 151.
const std::vector<CreateTableStruct> stakesAndPoints{{51, 0, 1},  {10, 1, 0},  {101, 0, 1},
                                                     {200, 1, 0}, {151, 0, 1}, {500, 0, 0}};

// Ids start at 1, so the first row is invited with "OID":1. The values of V go round from 0 to 10.
std::vector<json::Object> idlePlayers(int count) {
    std::vector<json::Object> players;
    for (int i = 1; i <= count; ++i)
        players.push_back(
            {{"N", "player " + std::to_string(i)}, {"Id", i}, {"AG", 12'500 * i}, {"V", i % 11}});
    return players;
}

void openCreation(LobbyClient& client, int gameId, std::vector<CreateTableStruct> stakes = {}) {
    client.game.currentGameId = gameId;
    client.tables.stakeListReceived = true;
    // Replaced on each call, even by an empty list, so that no test case inherits the stakes of
    // the one before.
    client.config.createTables = std::move(stakes);
    client.touch("img/button/2_45.png");
    client.stage.run(0.3);
}

void openChange(BareTable& table, int gameId, std::vector<CreateTableStruct> stakes = {}) {
    table.play(gameId);
    table.config.createTables = std::move(stakes);
    const auto dialog = CreateTableNew::create();
    dialog->loadViewChange();
    table.screens.showAbove(dialog, 10);
    table.stage.run(0.3);
}

// Those that are shown, from left to right.
std::vector<std::shared_ptr<Node>> boxes(LobbyClient& client) {
    std::vector<std::shared_ptr<Node>> found;
    client.stage.find([&](const Node& node) {
        if (dynamic_cast<const CheckBox*>(&node) && node.shown())
            found.push_back(std::const_pointer_cast<Node>(node.shared_from_this()));
        // Goes on searching after a match, so that all the boxes are collected and not just the
        // first.
        return false;
    });
    // Tests name a box by its index, which therefore has to mean its place on the screen and not
    // its place in the tree.
    std::ranges::sort(found, {}, [](const auto& box) { return box->position().x; });
    return found;
}

bool isCreating() {
    return screen<CreateTableNew>(DialogUtil::shownTag) != nullptr;
}

const Texts tableIsAskedFor{"packet 146", "packet 40"};  // the room's list is no longer wanted

}  // namespace

TEST(Invitations, AreAskedForAndSentOnce) {
    BareTable table;
    const Texts asks{R"({"evt":"ivp","T":0,"AG":100})"};
    table.view->askWhomToInvite();
    EXPECT_EQ(table.sent(), asks);
    table.receiveIdlePlayers(idlePlayers(20));
    EXPECT_FALSE(ProgressUtil::isShown());

    const auto list = table.first<TableView>();
    // Kept as a point of the scene, since the cell moves when the list scrolls and is replaced
    // when a new list comes.
    const Vec2 firstButton = list->cell(0)->toScene(inviteButton);
    table.stage.touch(list->cell(0)->toScene({200, 48}));
    EXPECT_EQ(table.sent(), Texts{}) << "beside the button";
    table.stage.touch(firstButton);
    table.stage.touch(firstButton);
    // Two touches send one invitation. T is 1 when inviting and 0 when asking for the list.
    EXPECT_EQ(table.sent(), Texts{R"({"evt":"ivp","T":1,"OID":1,"AG":100})"});
    EXPECT_TRUE(table.shows(CFS("invited")));

    // Scrolled out of view, the mark disappears with its row. It has to be remembered for the
    // player, so that it is there again when the row comes back.
    const Vec2 start = list->offset();
    list->scrollToEnd(0.1);
    table.stage.run(0.3);
    EXPECT_TRUE(table.shows("player 20"));
    EXPECT_FALSE(table.shows(CFS("invited")));
    list->scrollTo(start, 0.1);
    table.stage.run(0.3);
    EXPECT_TRUE(table.shows(CFS("invited")));

    table.touch("img/f5_btn.png");
    EXPECT_EQ(table.sent(), asks);
    // The new list takes the place of the old one instead of lying on top of it, and forgets who
    // was invited: the first player can be asked once more.
    table.receiveIdlePlayers(idlePlayers(2));
    EXPECT_EQ(table.count<InvitePlayerView>(), 1);
    EXPECT_FALSE(table.shows(CFS("invited")) || table.shows("player 3"));
    table.stage.touch(firstButton);
    EXPECT_EQ(table.sent().size(), 1u);
}

TEST(Invitations, AreAwaitedNoLongerThanHeSitsThere) {
    BareTable table;
    table.view->askWhomToInvite();
    // Leaving ends the wait for an answer that hasn't come.
    table.view->leave();
    EXPECT_FALSE(ProgressUtil::awaits(Wait::Guests));
}

TEST(Invitations, ListWhoHasANameAndClose) {
    BareTable table;
    table.receive(R"({"evt":"ivp","data":null})");
    EXPECT_EQ(table.count<InvitePlayerView>(), 0);
    // The entry without a name gets no row, so three entries make two. Gold that isn't a number is
    // shown as 0. A name of 13 characters fits, while one of 14 is cut to 11 and three dots.
    table.receiveIdlePlayers({{{"N", "1234567890123"}, {"AG", 1234567}, {"V", 0}},
                              {{"Id", 5}},
                              {{"N", "abcdefghijklmn"}, {"AG", "much"}, {"V", 3}}});
    EXPECT_EQ(table.first<TableView>()->cells().size(), 2u);
    for (const char* text : {"1234567890123", "1,234,567", "0", "abcdefghijk..."})
        EXPECT_TRUE(table.shows(text)) << text;

    table.touch(cross);
    table.stage.run(0.1);
    // An answer that comes while the dialog closes must not bring it back. The one after it opens
    // a new dialog, even with nobody in the list.
    table.receiveIdlePlayers(idlePlayers(1));  // while it closes
    EXPECT_EQ(table.count<InvitePlayerView>(), 0);
    table.receiveIdlePlayers({});
    EXPECT_EQ(table.count<InvitePlayerView>(), 1);
    table.receive(LeaveResponsePacket{.tableId = table.game.tableId});
    EXPECT_EQ(table.count<InvitePlayerView>(), 0);
}

TEST(TableOffers, FollowTheServerOrElseTheGame) {
    // The third row shows how a server's list is read: 0 is dropped, 999 is kept but refused, and
    // 1050 stays a stake despite its third number, because this game has no points. The list also
    // lowers the seats from 9 to 5. In the last row all entries are points, so the stakes come
    // from the game.
    const struct {
        int game;
        std::vector<CreateTableStruct> list;
        const char* offer;  // refused stakes are marked; then seats and points
    } cases[]{
        {GameId::Sam, {}, "100 200 500 1K 2K 5K 10K 20K 50K | 5"},
        {GameId::CuoiKhun, {}, "100 200 500 2K 10K 20K 100K | 9"},
        {GameId::CuoiKhun,
         {{2500, 1}, {999, 0}, {1050, 1, 1}, {0, 1}, {1'000'000, 1}},
         "2.5K 999! 1.05K 1000K | 5"},
        {GameId::DummyPlus, stakesAndPoints, "10 200 500! | 4 51 101 151"},
        {GameId::DummyPlus, {{1, 0, 1}, {2, 0, 1}, {3, 0, 1}, {4, 0, 1}}, "2 10 50 200 500 1K 5K | 4 1 2 3"},
    };
    for (const auto& each : cases) {
        const TableOffer offer = TableOffer::of(each.game, each.list);
        std::string text;
        for (const auto& stake : offer.stakes) text += stake.text + (stake.allowed ? " " : "! ");
        text += "| " + std::to_string(offer.maxPlayers);
        for (const auto points : offer.pointValues) text += ' ' + std::to_string(points);
        EXPECT_EQ(text, each.offer);
    }
}

TEST(NewTable, HasTheChosenStakeAndSeats) {
    LobbyClient client;
    // Just enough for the stake of 200 chosen below, which needs ten times as much.
    client.enterLobby({.gold = 2000});
    openCreation(client, GameId::Sam);
    EXPECT_TRUE(near(client.stage.shown(CFS("label_number_player"))->position(), {640, 373.5f}));
    EXPECT_TRUE(near(client.button(okButton)->position(), {640, 202.5f}));
    // Already at the lowest stake and the most seats, so neither touch may change anything or wrap
    // round.
    client.stage.touch(stakeMinus);
    client.stage.touch(seatPlus);
    EXPECT_TRUE(client.shows("100") && client.shows("5"));
    client.stage.touch(stakePlus);
    EXPECT_TRUE(client.shows("200"));
    // Five steps down from 5 stop at 2, and one step up gives the 3 expected below.
    for (int i = 0; i < 5; ++i) client.stage.touch(seatMinus);
    client.stage.touch(seatPlus);
    client.touch(okButton);
    EXPECT_EQ(client.sent(), tableIsAskedFor);
    EXPECT_EQ(client.game.maxPlayers, 3);
    EXPECT_TRUE(ProgressUtil::isShown());
    EXPECT_FALSE(isCreating());
    EXPECT_EQ(client.analyst.events, (Texts{"CreateTableClick", "CreateTableConfirm"}));
}

TEST(NewTable, NeedsTenStakesAndAnAllowedOne) {
    // Ten stakes are the limit: 1000 is enough for 100 and 999 isn't, and 2500 would need 25,000.
    // Being refused counts as well: two steps in the last row choose 500, which 9000 would cover,
    // but the list doesn't allow it.
    const struct {
        std::int64_t gold;
        std::vector<CreateTableStruct> list;
        int steps;
        bool created;
    } cases[]{{1000, {{100, 1}}, 1, true},      {999, {{100, 1}}, 0, false},
              {24'999, {{2500, 1}}, 0, false},  {9000, {{100, 0}, {200, 1}}, 0, false},
              {9000, stakesAndPoints, 1, true}, {9000, stakesAndPoints, 2, false}};
    LobbyClient client;
    client.enterLobby();
    for (const auto& each : cases) {
        // The row's index, from its distance to the start of the array, tells which case failed.
        SCOPED_TRACE(&each - cases);
        client.game.user.gold = each.gold;
        openCreation(client, GameId::DummyPlus, each.list);
        for (int i = 0; i < each.steps; ++i) client.stage.touch(stakePlus);
        client.touch(okButton);
        EXPECT_EQ(client.sent(), each.created ? tableIsAskedFor : Texts{});
        EXPECT_EQ(client.dialog(), each.created ? "" : CFS("not_enought_money_create_table_on_room"));
        client.closeDialog();
        client.settle();
    }
}

TEST(NewTable, StoresItsOptionsAndGivesTheLobbyBack) {
    LobbyClient client;
    client.enterLobby();
    openCreation(client, GameId::DummyPlus, stakesAndPoints);
    // Touching the opening button once more must not stack a second dialog, as a single cross has
    // to close everything.
    client.touch("img/button/2_45.png");
    client.touch(cross);
    client.stage.run(0.25);
    EXPECT_FALSE(isCreating());
    EXPECT_EQ(client.sent(), Texts{});

    openCreation(client, GameId::DummyPlus, stakesAndPoints);
    ASSERT_EQ(boxes(client).size(), 5u);
    // The five boxes are two modes and three point values. The last one is touched twice and stays
    // chosen, since a choice can't be undone by repeating it. The mode is stored as an index from
    // 0, the points as their value.
    const Vec2 secondMode{0.57f * 1280, 270}, thirdPoints{0.53f * 1280, 202.5f};
    for (const Vec2 box : {secondMode, thirdPoints, thirdPoints}) client.stage.touch(box);
    client.touch(okButton);
    EXPECT_EQ(client.stage.settings().number("typeGameCreate"), 1);
    EXPECT_EQ(client.stage.settings().number("pointGameCreate"), 151);
}

TEST(ChangedTable, AlwaysTellsTheServer) {
    // AG is ten times the stake. Messages are compared as text, so the order of their fields
    // counts. The boxes for modes are missing here, which leaves three for the points; the first
    // is chosen until another is touched, and MF is 0 without any.
    const struct {
        int game;
        std::vector<CreateTableStruct> list;
        std::size_t boxes;
        std::vector<int> touched;
        const char* setting;
    } cases[]{
        {GameId::Sam, {{5000, 1}}, 0, {}, R"("M":5000,"AG":50000,"Vip":0,"T":0)"},
        {GameId::Sam, {{1000, 1}}, 0, {}, R"("M":1000,"AG":10000,"Vip":0,"T":0)"},  // ten times the table's
        {GameId::Chan, {}, 3, {}, R"("M":100,"AG":1000,"Vip":0,"T":0,"G":0,"F":0,"T":1)"},
        {GameId::Chan, {}, 3, {0, 2}, R"("M":100,"AG":1000,"Vip":0,"T":0,"G":0,"F":1,"T":0)"},
        {GameId::DummyPlus, stakesAndPoints, 3, {1}, R"("M":10,"AG":100,"Vip":0,"T":0,"MF":101)"},
        {GameId::DummyPlus, {{51, 0, 1}}, 1, {}, R"("M":2,"AG":20,"Vip":0,"T":0,"MF":51)"},
        {GameId::DummyPlus, {}, 0, {}, R"("M":2,"AG":20,"Vip":0,"T":0,"MF":0)"},
    };
    BareTable table;
    std::swap(table.game.thisPlayer->gold, table.game.user.gold);  // the account's may lag behind his seat's
    for (const auto& each : cases) {
        openChange(table, each.game, each.list);
        EXPECT_FALSE(table.shows(CFS("label_number_player")));
        ASSERT_EQ(boxes(table).size(), each.boxes);
        // Looked up anew for each touch, so the index always refers to the boxes as they are now.
        for (const int box : each.touched) table.stage.touch(boxes(table)[box]);
        table.touch(okButton);
        EXPECT_EQ(table.sent(), Texts{std::string(R"({"evt":"setting",)") + each.setting + '}'});
        EXPECT_EQ(table.count<CreateTableNew>(), 0);
    }

    openChange(table, GameId::Sam, {{100, 1}, {500'000, 1}});
    // Pulls the slider from the first stake to the last. By the rule of ten, 500,000 needs
    // 5,000,000, so the player gets a message and the server gets nothing.
    table.stage.drag({440, 373}, {900, 373});
    EXPECT_TRUE(table.shows("500K"));
    table.touch(okButton);
    EXPECT_EQ(table.popup(), CFS("not_enought_money_create_table"));
    EXPECT_EQ(table.sent(), Texts{});
}

TEST(TableDialogGallery, AllCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        BareTable table({}, {static_cast<float>(width), 720});
        Gallery gallery(2);
        // Each picture ends by going back and checking that both dialogs are gone, so the next one
        // starts with a clear table.
        const auto picture = [&] {
            table.stage.run(0.3);
            EXPECT_EQ(unreadable(table.stage), "") << width;
            gallery.add(table.stage.picture(0.6f));
            table.stage.back();
            table.stage.run(0.3);
            EXPECT_EQ(table.count<CreateTableNew>() + table.count<InvitePlayerView>(), 0);
        };
        table.receiveIdlePlayers(idlePlayers(8));
        // Draws the list with one player already invited, so that both states of a row can be
        // seen.
        table.stage.touch(table.first<TableView>()->cell(0)->toScene(inviteButton));
        picture();
        openChange(table, GameId::Sam, {{2500, 0}});
        picture();
        // From here the dialog is opened as if from the lobby, without `loadViewChange`, to draw
        // its form for new tables.
        table.game.screenState = GameManager::Lobby;
        for (const int game : {GameId::Sam, GameId::Chan, GameId::Pokerquelm, GameId::DummyPlus}) {
            table.game.currentGameId = game;
            table.config.createTables = stakesAndPoints;
            table.screens.showAbove(CreateTableNew::create());
            picture();
        }
        EXPECT_TRUE(gallery.savePng("table-dialogs-" + std::to_string(width) + ".png"));
    }
}
