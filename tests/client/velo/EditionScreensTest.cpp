// What the Velo and the Lao edition show after the login: menu, games, wheel and prices.
#include <gtest/gtest.h>

#include "Editions.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Particles.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/WebView.h"
#include "gui/lobby/GameIcon.h"
#include "gui/payment/CardPage.h"
#include "gui/payment/TopUpPages.h"
#include "gui/unopened/NaptienVelo_CardList.h"
#include "gui/unopened/NaptienVelo_IAPList.h"
#include "gui/unopened/NaptienVelo_SmsList.h"
#include "gui/unopened/PriceRow.h"
#include "gui/velo/MoreGameView.h"
#include "gui/velo/SettingView_Velo.h"
#include "gui/velo/football/FootballView_Velo.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"
#include "util/Backgrounds.h"
#include "util/Layout.h"

namespace {

constexpr char gear[] = "img/button/2_09.png", buyButton[] = "img/napthe/btn1.png";

// A lobby client whose menu and daily wheel come from the Velo screens. The tests share its
// helpers for finding, touching and counting what is on the stage.
struct VeloClient : LobbyClient {
    explicit VeloClient(float width = 1280)
        : LobbyClient({width, 720}, [](ScreenMakers& makers) {
              makers.menu = veloScreens().menu;
              makers.dailyWheel = veloScreens().dailyWheel;
          }) {
        // Six games, of which 8008 is the current one, so the page of other games has five tiles.
        config.listGame = {8005, 8008, 8012, 9006, 1003, 1004};
        servers.serverAddress = "here";
        // What is remembered here turns up again in the login to another server.
        session.remember({.password = "s", .hostUserId = "501"});
    }

    template <class Kind>
    std::vector<Kind*> all() {
        std::vector<Kind*> found;
        // The predicate answers false for each node, so the search doesn't stop at a match but
        // walks the whole stage. The order of that walk is the order of the result, on which
        // indices in the tests rely.
        stage.find([&](const Node& node) {
            if (const auto* one = dynamic_cast<const Kind*>(&node)) found.push_back(const_cast<Kind*>(one));
            return false;
        });
        return found;
    }
    template <class Kind>
    bool has() {
        return !all<Kind>().empty();
    }
    // The names of the pictures that begin so, without that.
    template <class Kind = Sprite>
    Texts pictures(const std::string& folder) {
        Texts names;
        for (const Kind* one : all<Kind>()) {
            std::string name;
            // A Button gives the name of its picture directly, other kinds give a picture that may
            // be null. The choice has to be made at compile time because neither branch fits both.
            if constexpr (std::is_same_v<Kind, Button>)
                name = one->picture();
            else if (one->picture())
                name = one->picture()->name;
            // Takes off the folder in front and four characters for the ending:
            // "img/wheel/l_51.png" with "img/wheel/l_" gives "51".
            if (name.starts_with(folder))
                names.push_back(name.substr(folder.size(), name.size() - folder.size() - 4));
        }
        return names;
    }
    void tap(Vec2 point) {
        stage.touch(point);
        stage.step(0);
    }
    void choose(const char* entry) {
        touch(gear);
        stage.touch(stage.shown(CFS(entry)));
        stage.step(0);
    }
    void openGames() {
        choose("setting_moregame");
        // Forgets the clicks made on the way here, so that a test counts the sounds that follow.
        stage.sounds.clear();
    }
    template <class Page>
    std::shared_ptr<Page> show(std::shared_ptr<Page> page, Vec2 place = {}) {
        // The old page has to go first: `buy` and `pictures` look at the whole stage and would
        // count its nodes too.
        stage.scene()->removeAll();
        put(*stage.scene(), NodeBackground::create(), stage.size().middle());
        return put(*stage.scene(), page, place);
    }
    // `row` counts the buttons of the whole stage, so the price list should be the one thing on it
    // that has any.
    void buy(std::size_t row) { tap(middleOf(*all<Button>().at(row))); }
    static Vec2 middleOf(const Node& node) { return node.toScene(node.size().middle()); }
    Texts requests(int function) {
        Texts found;
        // The comma after the number keeps function 10 from matching 103. Cutting off this start
        // and the closing brace leaves the bare parameters, such as ["id1","30"].
        const std::string start = R"({"functionName":)" + std::to_string(function) + R"(,"params":)";
        for (const std::string& request : host.requests)
            if (request.starts_with(start))
                found.push_back(request.substr(start.size(), request.size() - start.size() - 1));
        return found;
    }
};

testing::AssertionResult standsAt(const Node& node, Vec2 place) {
    // Compares centres in scene coordinates, so neither the parent nor the anchor of the node
    // matters. The tolerance of 0.2 absorbs rounding in the layout.
    const Vec2 is = VeloClient::middleOf(node);
    if (std::abs(is.x - place.x) < 0.2f && std::abs(is.y - place.y) < 0.2f)
        return testing::AssertionSuccess();
    return testing::AssertionFailure() << "at " << is.x << ", " << is.y;
}

// --- The menu.

TEST(VeloMenu, EachEntryTakesItsOwnTouchesAndAddsNoSecondClick) {
    VeloClient client;
    client.config.groupURL = "http://group";
    client.enterLobby();
    const struct {
        float y;
        std::size_t clicks;  // with that of a screen's first tab, as from any other button
        std::function<bool()> opened;
    } entries[]{
        {504.5f, 1, [&] { return client.stage.tagged(123666) != nullptr; }},
        {428.9f, 2, [&] { return client.game.screenState == GameManager::LobbyChat; }},
        {353.3f, 1, [&] { return client.requests(5) == Texts{R"(["http://group"])"}; }},
        {277.6f, 1, [&] { return client.game.screenState == GameManager::Rules; }},
        {202, 1, [&] { return client.shows(CFS("quit_game")); }},
    };
    for (const auto& entry : entries) {
        client.touch(gear);
        client.stage.run(0.2);
        const std::size_t index = static_cast<std::size_t>(&entry - entries);
        const std::vector<Button*> buttons = client.all<Button>();
        // The five entries of the menu come last among the buttons found, behind those of the
        // lobby, so the index is counted from the end.
        const Button& button = *buttons.at(buttons.size() - 5 + index);
        EXPECT_TRUE(standsAt(button, {640, entry.y}));
        EXPECT_EQ(button.scale() > 1, index == 0);

        client.stage.sounds.clear();
        // Entries are about 75.6 apart, so this point is 34 below one centre and some 42 above the
        // next. The upper entry has to get the touch.
        client.tap({640, entry.y - 34});  // under the rim of the next one
        EXPECT_TRUE(entry.opened()) << index;
        EXPECT_FALSE(client.has<SettingView_Velo>());
        EXPECT_EQ(client.stage.sounds.size(), entry.clicks) << index;
        // Some entries may leave a busy overlay, which would swallow the back key in the next
        // line.
        ProgressUtil::close();
        // The third entry hands the group's address to the host and opens no screen here, so there
        // is nothing to go back from.
        if (index != 2) client.stage.back();
        client.stage.run(0.3);
    }
}

TEST(VeloMenu, ItAndThePopupGoAfterATapBesideThemOrTheBackKey) {
    VeloClient client;
    client.enterLobby();
    // True if the popup is still there after 0.15 s and gone after 0.25 s. Vanishing at once fails
    // as much as staying, since it should be seen closing.
    const auto goes = [&](const std::function<void()>& how) {
        how();
        client.stage.run(0.15);
        if (!client.has<MenuPopup>()) return false;
        client.stage.run(0.1);
        return !client.has<MenuPopup>();
    };
    // The first point is midway between two entries, (504.5 + 428.9) / 2 = 466.7, so a gap within
    // the menu counts as beside it.
    for (const Vec2 point : {Vec2{640, 466.7f}, {415, 360}, {20, 20}}) {
        client.touch(gear);
        EXPECT_TRUE(goes([&] { client.tap(point); })) << point.x;
    }
    client.openGames();
    // The sixth place of the grid, below the lottery, where no tile stands. A tap there still hits
    // the board and must not close it.
    EXPECT_FALSE(goes([&] { client.tap({875, 234}); })) << "on the board";
    EXPECT_TRUE(goes([&] { client.tap({20, 360}); }));
    client.openGames();
    EXPECT_TRUE(goes([&] { client.stage.back(); }));
    client.openGames();
    // Here the popup goes at once, without the time that the ways above take, and the lobby stays.
    client.tap({1200, 650});
    EXPECT_FALSE(client.has<MenuPopup>());
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);

    client.openGames();
    // Logging out must not leave the popup standing over what comes next.
    client.screens.onLogOut();
    EXPECT_FALSE(client.has<MenuPopup>());
}

// --- The other games.

constexpr Vec2 tienLen{215, 486}, sam{215, 234}, roulette{545, 486}, football{545, 234}, lottery{875, 486};

TEST(MoreGames, HasATileForEveryOtherGameAndLightsThemInTurn) {
    VeloClient client;
    // The host's answer decides about the effects: with "1" the page adds particles and the tiles
    // have a ring, with "0" neither appears.
    client.host.answers[10] = {{10, "1"}};
    client.enterLobby();
    // Counted before the page opens, so that particles already on the stage don't matter.
    const std::size_t stars = client.all<Particles>().size();
    client.openGames();
    EXPECT_EQ(client.all<Particles>().size(), stars + 1);
    const std::vector<GameIcon*> tiles = client.all<GameIcon>();
    ASSERT_EQ(tiles.size(), 5U);
    for (std::size_t i = 0; const Vec2 place : {tienLen, sam, roulette, football, lottery})
        EXPECT_TRUE(standsAt(*tiles[i++], place));
    const Node& ring = *tiles[4]->children().at(0);
    // The last tile is dark after 7.95 s and fully lit after 8.35 s. The second round finds it
    // dark again at 18.35 s and lit at 18.75 s, so the lighting goes round.
    for (const double wait : {7.95, 10.0}) {
        client.stage.run(wait);
        EXPECT_EQ(ring.opacity(), 0);
        client.stage.run(0.4);
        EXPECT_EQ(ring.opacity(), 255);
    }

    client.tap({1200, 650});
    // Changed between two openings, so the page has to ask the host anew when it opens.
    client.host.answers[10] = {{10, "0"}};
    client.openGames();
    EXPECT_EQ(client.all<Particles>().size(), stars);
    EXPECT_TRUE(client.all<GameIcon>().at(0)->children().empty());

    client.tap({1200, 650});
    // An empty list must give a page without tiles.
    client.config.listGame.clear();
    client.openGames();
    EXPECT_FALSE(client.has<GameIcon>());
}

TEST(MoreGames, AGameOfThisServerOpensItsLobby) {
    VeloClient client;
    // "here" is also the address the client is connected to, so choosing this game needs no new
    // connection.
    client.servers.serverList = {{8005, "here"}};
    client.enterLobby();
    // The second has no server of its own.
    for (const auto& [tile, game] : {std::pair{tienLen, "8005"}, {sam, "8012"}}) {
        client.openGames();
        // The finger starts on the tile but moves 100 units away. The second that follows would
        // bring out a choice that came late.
        client.stage.drag(tile, tile + Vec2{100, 0});
        client.stage.run(1);
        EXPECT_EQ(client.sent(), Texts{}) << "a drag chooses nothing";

        const auto before = client.screens.lobbyView;
        client.tap(tile);
        const std::string leaves = "packet " + std::to_string(wire::classId(LobbyUnsubscribePacket{}));
        // The order matters: the old lobby is unsubscribed before the new game is selected.
        EXPECT_EQ(client.sent(), (Texts{leaves, std::string(R"({"evt":"selectG","gameid":)") + game + '}'}));
        EXPECT_NE(client.screens.lobbyView, before);
        EXPECT_EQ(client.stage.sounds.size(), 1U);
        EXPECT_EQ(client.analyst.events, Texts{"GameClick"});
        // The page outlives the tap by a moment and is gone 0.12 s later.
        EXPECT_TRUE(client.has<MoreGameView>());
        client.stage.run(0.12);
        EXPECT_FALSE(client.has<MoreGameView>());
        // Brings the new lobby to rest before the next round opens the page on it.
        client.settle();
    }
}

TEST(MoreGames, AGameOfAnotherServerLogsInThere) {
    VeloClient client;
    ScriptedServer other;
    // This address differs from the current one, so the game can't be opened over the existing
    // connection.
    client.servers.serverList = {{8005, other.address() + ";h2"}};
    client.enterHall();
    client.openGames();
    client.tap(tienLen);
    client.stage.run(0.55);
    auto connection = other.accept();
    // Waits for the connection itself and not for a fixed time, because it is made to a separate
    // server.
    ASSERT_TRUE(client.stage.until([&] { return client.socket.connected(); }));
    // While the connection is being made the lobby is already gone and the page still covers the
    // change; once the login is sent it is the other way round.
    EXPECT_TRUE(client.has<MoreGameView>());
    EXPECT_FALSE(client.screens.lobbyView);
    client.stage.run(0.5);
    const auto login = connection.receive<LoginRequestPacket>();
    // The login names the chosen game, 8005, and not the one he came from. Password and user id
    // are those remembered in the constructor of VeloClient.
    EXPECT_TRUE(login.user.starts_with(R"({"Userid":1,"Username":2,"From":"tovrin","gameid":8005,)"))
        << login.user;
    EXPECT_TRUE(login.user.ends_with(R"("UserIdZing":"501"})")) << login.user;
    EXPECT_EQ(login.password, "s");
    EXPECT_TRUE(client.screens.lobbyView);
    EXPECT_FALSE(client.has<MoreGameView>());
}

TEST(MoreGames, AServerThatIsNotThereIsGivenUp) {
    VeloClient client;
    // The temporary server is destroyed at the end of this statement, so its address is well
    // formed but nobody listens there.
    client.servers.serverList = {{8005, ScriptedServer().address()}};
    client.enterLobby();
    client.openGames();
    client.tap(tienLen);
    client.stage.run(0.6);
    ASSERT_TRUE(client.stage.until([&] { return !client.socket.connecting(); }));
    client.stage.run(0.5);
    EXPECT_EQ(client.dialog(), CFS("err_connect_server"));
    // The old connection was given up before the attempt, so he ends at the login and not back in
    // his lobby.
    EXPECT_TRUE(client.screens.loginView) << "he is logged in where he was";
}

TEST(MoreGames, SideGamesOpenAboveTheLobby) {
    for (const auto& [tile, state] : {std::pair{roulette, 9006}, {football, 1003}, {lottery, 1004}}) {
        VeloClient client;
        client.enterLobby();
        // Set by hand to show that a side game leaves it alone; a change of lobby would have to
        // load the stakes again.
        client.tables.stakeListReceived = true;
        client.openGames();
        client.tap(tile);
        EXPECT_EQ(client.game.screenState, state);
        EXPECT_EQ(client.game.currentGameId, 8008);
        // Counted by path, because the view that opens may play sounds of its own.
        EXPECT_EQ(std::ranges::count(client.stage.sounds, "sounds/click.mp3", &TestStage::Played::path), 1);
        EXPECT_EQ(std::ranges::count(client.analyst.events, "GameClick"), 0);
        EXPECT_TRUE(client.tables.stakeListReceived) << "the lobby below goes on";
        client.stage.run(0.12);
        EXPECT_FALSE(client.has<MoreGameView>());
        // Both arguments are truth values, so the check also demands that the other two games do
        // not put up this view.
        const auto bets = screen<FootballView_Velo>(5);
        EXPECT_EQ(bets && bets->name() == "BONGDA", state == 1003);
    }
}

TEST(MoreGames, LeavesHimAtATableWhereHeWasSeatedMeanwhile) {
    VeloClient client;
    client.enterLobby();
    client.openGames();
    // He is seated while the page is still open. The tap that follows must close the page without
    // taking him from the table.
    client.screens.showGame();
    client.tap(tienLen);
    EXPECT_TRUE(client.screens.currentView);
    EXPECT_FALSE(client.has<MoreGameView>());
}

// --- The wheel.

void offerWheel(VeloClient& client, const std::string& friends = "5;10;20;50;100;") {
    // The first three lists are thresholds, separated and ended by semicolons. He stands at 20 on
    // the first ladder and at 9 on the last.
    client.receive(R"({"evt":"firstlogin","ListCF":")" + friends +
                   R"(","ListF":"100;200;500;1000;2000;","ListO":"10;20;30;40;50;","OD":9,"CF":20})");
    client.stage.run(1);
}

void spin(VeloClient& client, int prize) {
    client.touch("img/wheel/spin_click.png");
    // `M` is the sum that is credited, whatever the prize in `R`; the prize decides where the
    // wheel stops and whether sharing is proposed.
    client.receive(
        json::Object{{"evt", "velodaily"}, {"M", 11100}, {"X", 2}, {"F", 500}, {"D", 50}, {"R", prize}}
            .text());
}

TEST(LuckySpin, LightsEveryLampThatHeHasReached) {
    VeloClient client;
    client.enterHall({.vip = 4});
    // The first digit is the step, the second its state: 1 not reached, 2 reached, 3 the highest
    // reached. With 9 days against 10 to 50 the ladder is shown as complete, so the fifth lamp has
    // the 3.
    const Texts days{"53", "42", "32", "22", "12"};
    for (auto [ladder, lamps] :
         {std::pair<const char*, Texts>{"5;10;20;50;100;", {"51", "41", "33", "22", "12"}},
          {"5;10;15;", {"51", "41", "33", "22", "12"}},
          {"1;2;3;4;5;6;7;", days},
          {"21;", {"51", "41", "31", "21", "11"}}}) {
        offerWheel(client, ladder);
        // Friends come first, then days. 20 friends on "5;10;20;50;100;" reach three steps: 12, 22
        // and 33, with 41 and 51 dark. Missing steps stay dark, and of seven steps the first five
        // have lamps.
        lamps.insert(lamps.end(), days.begin(), days.end());
        EXPECT_EQ(client.pictures("img/wheel/l_"), lamps) << ladder;
    }
    EXPECT_EQ(client.sprite("img/wheel/circle2.png")->rotation(), -60);
    // He has 9 days, but the text stops at the five that the wheel can show.
    EXPECT_TRUE(client.shows("5 " + CFS("lucky_days")));
}

TEST(LuckySpin, PaysAndProposesToShareWhatIsWorthIt) {
    const struct {
        int vip, prize;
        float angle;
        bool shares;
    } cases[]{{4, 2000, 2430, true}, {3, 2000, 2430, false}, {4, 250, 2520, false}};
    for (const auto& [vip, prize, angle, shares] : cases) {
        VeloClient client;
        client.config.velo.vipmin_loginsharefb = 4;
        client.config.velo.winings_min_sharefb = 2000;
        client.enterHall({.gold = 1000, .vip = vip});
        offerWheel(client);
        spin(client, prize);
        // A second touch while the wheel turns must not ask for another spin, so one message is
        // expected.
        client.touch("img/wheel/spin_click.png");
        EXPECT_EQ(client.sent(), Texts{R"({"evt":"velodaily"})"});
        client.stage.run(6.4);
        EXPECT_EQ(client.sprite("img/wheel/circle3.png")->rotation(), angle);
        // The wheel already stands, but the gold follows a moment later: 1,000 + 11,100 = 12,100.
        EXPECT_EQ(client.game.user.gold, 1000);
        client.stage.run(0.15);
        EXPECT_EQ(client.game.user.gold, 12'100);
        EXPECT_TRUE(client.shows("11100"));
        EXPECT_EQ(client.all<CheckBox>().at(0)->selected(), shares);

        EXPECT_TRUE(standsAt(*client.button("img/wheel/btn.png"), {1068.1f, 72}));
        client.tap({1068, 72});
        EXPECT_TRUE(client.stage.heard("sounds/buyIAP.mp3"));
        // The host is asked to share when the box is ticked. The box was set by the page itself,
        // so he can just tap the button.
        EXPECT_EQ(client.requests(15).size(), shares ? 1U : 0U);
        // Expired means destroyed, not merely hidden.
        EXPECT_TRUE(client.screens.dailyWheel.expired());
    }
}

// --- Prices.

void fillOffers(VeloClient& client) {
    VeloConfig& velo = client.config.velo;
    // Two lists bear the same company, so a page that chose by name alone would find the wrong
    // one. "first", "ais" and "dtac's" mark which list was taken.
    velo.card_items = {{"truemoney", {{"first"}}},
                       {"12call", {{"ais"}}},
                       {"truemoney", std::vector<CardItemVelo>(7, {"20,000", "unused", "", "100 THB"})}};
    // The one offer with a bonus. The old amount 100 is struck out beside 150; in the other rows
    // the bonus is empty and "unused" must stay hidden.
    velo.card_items[2].items[1] = {"100", "150", "+50%", "5 THB"};
    velo.sms_items = {
        {"truemoney", {{"6,000", "7,000", "+15%", "฿ 35.00", "111"}, {"9,000", "", "", "฿ 50.00", "222"}}},
        {"dtac", {{"dtac's"}}}};
    for (int i = 0; i < 5; ++i)
        velo.iap_items.push_back(
            {"id" + std::to_string(i), "$0.99", "15,000", "30", i % 3 ? "" : "+50%", "10,000"});
    velo.url_payment_sms = "http://sms/%uid%?v=1";
    velo.url_payment_sms_prefix = "GO ";
    velo.url_payment_new = "http://page/%uid%/%channel%/%price%/%for%";
    // The slash has to reach the addresses as %2F, or it would split the path.
    client.session.account.hostUserId = "5/1";
    // Payment has to use the id of the session, not this one from the settings.
    client.stage.settings().set("userID", "6");  // somebody else has signed in meanwhile

    client.config.laoCardList.allow = {"etl", "ais"};
    // A company without offers may still have its button, as etl does; "nobody" gets none.
    client.config.laoSmsLists = {
        {"nobody", {}},
        {"etl", {}},
        {"unitel", std::vector<SmsItemLao>(4, {"5,000", "2,000 KIP", "NAP %user%", "8077"})}};
    client.config.url_payment_card = "http://card?type=%type%";
    client.game.user.name = "ann";
}

TEST(VeloPrices, CardsOfOneCompany) {
    VeloClient client;
    fillOffers(client);
    const auto list = client.show(NaptienVelo_CardList::create());
    Texts heaps = client.pictures("img/napthe/");
    std::erase(heaps, "bg2");
    // The pile of coins grows with the row up to picture 5, which the seventh row repeats.
    EXPECT_EQ(heaps, (Texts{"0", "1", "2", "3", "4", "5", "5"}));
    EXPECT_EQ(client.stage.shown("_")->parent(), client.stage.shown("100").get());
    EXPECT_TRUE(client.shows("150") && client.shows("+50%"));
    EXPECT_FALSE(client.shows("unused"));

    // Types count from one, so 1 is the first list, while 0 and 9 lie outside and leave the page
    // empty.
    list->refreshScrollWithType(1);
    EXPECT_TRUE(client.shows("first"));
    for (const int type : {0, 9}) {
        list->refreshScrollWithType(type);
        EXPECT_FALSE(client.has<PriceRow>());
    }
    // With this switch the page takes the second list. Cut down to one list, as below, it has no
    // rows and must not reach past the end.
    client.config.velo.url_payment_new_enable = true;
    client.show(NaptienVelo_CardList::create());
    EXPECT_TRUE(client.shows("ais"));
    client.config.velo.card_items.resize(1);
    client.show(NaptienVelo_CardList::create());
    EXPECT_FALSE(client.has<PriceRow>());
}

TEST(VeloPrices, OnePurchaseAtATime) {
    VeloClient client;
    fillOffers(client);
    client.show(NaptienVelo_IAPList::create());
    // Five offers stand two to a row, so the last row holds one.
    EXPECT_EQ(client.all<ListView>().at(0)->rows().size(), 3U);
    client.buy(1);
    client.stage.run(1);
    // The first purchase is still open, so this touch sends nothing.
    client.buy(2);
    EXPECT_EQ(client.requests(103), Texts{R"(["id1","30"])"});
    // The host's answer ends the wait, and id4 can go at once. The purchase after it gets no
    // answer and still goes through 2.1 s later, so a silent host doesn't block the shop for good.
    client.bridge.callIn(109, "");
    client.buy(4);
    client.stage.run(2.1);  // the first touch's guard ends
    client.buy(0);
    EXPECT_EQ(client.requests(103), (Texts{R"(["id1","30"])", R"(["id4","30"])", R"(["id0","30"])"}));
}

TEST(VeloPrices, EachTextGoesToItsOwnNumberAndNotIntoTheLog) {
    VeloClient client;
    fillOffers(client);
    // The host's answer picks the company. With "2" the page shows dtac's list, with "7" the two
    // truemoney offers to 111 and 222.
    client.host.answers[2] = {{106, "2"}};
    client.show(NaptienVelo_SmsList::create());
    EXPECT_TRUE(client.shows("dtac's"));
    client.host.answers[2] = {{106, "7"}};
    const auto list = client.show(NaptienVelo_SmsList::create());
    // Four requests are open at the same time, and the list leaves the stage before the first
    // answer. Each answer has to remember the number of its own row.
    for (const std::size_t row : {0, 1, 0, 0}) client.buy(row);
    list->remove();

    std::string log;
    const LogLevel level = logs::level();
    // At the most talkative level, so that nothing stays out of the log merely because it was
    // filtered.
    logs::setLevel(LogLevel::Debug);
    logs::setSink([&log](LogLevel, const std::string& line) { log += line; });
    for (const auto& [text, status] :
         {std::pair{"secret", 200}, {"error", 200}, {"ERROR", 200}, {"down", 500}})
        EXPECT_TRUE(client.stage.answer("http://sms/5%2F1?v=1", text, status));
    client.stage.step(0);
    EXPECT_EQ(client.dialog(), CFS("loi_xay_ra"));
    logs::setSink({});
    logs::setLevel(level);
    EXPECT_EQ(client.requests(13), (Texts{R"(["GO secret","111"])", R"(["GO error","222"])"}));
    // An empty log would make the next check pass without proving anything.
    EXPECT_NE(log, "");
    EXPECT_EQ(log.find("secret"), std::string::npos);
}

TEST(VeloPrices, ThePageStaysWhileItsLinksAreSent) {
    VeloClient client;
    fillOffers(client);
    client.config.velo.url_payment_new_enable_sms = true;
    client.show(NaptienVelo_SmsList::create(), {130, 100});
    client.buy(0);
    WebView& page = *client.all<WebView>().at(0);
    // The page is centred on the stage although its list was put at {130, 100}.
    EXPECT_TRUE(standsAt(page, {640, 325}));

    std::string elevenBlanks;
    // One more than is decoded: ten become blanks and the eleventh stays "%20". The small "%3a"
    // stays as well, while "%3A" in the first link becomes a colon.
    for (int i = 0; i < 11; ++i) elevenBlanks += "%20";
    // The number is the first run of digits before the text. A link without a "=" is sent whole as
    // the text, and one without a number sends nothing.
    const std::pair<std::string, Texts> links[]{
        {"sms:789?body=TOPUP%20ABC%3A1", {R"(["TOPUP ABC:1","789"])"}},
        {"smsto:+66 123", {R"(["smsto:+66 123","66"])"}},
        {"tel:5=%28%29%3a" + elevenBlanks, {R"x(["()%3a          %20","5"])x"}},
        {"sms:?body=A%20B", {}},
    };
    for (const auto& [link, sent] : links) {
        client.host.requests.clear();
        page.load(link);
        EXPECT_EQ(client.requests(13), sent);
        // Filled in from the first offer: the price "฿ 35.00" as 3500 and the new amount "7,000"
        // as 7000. A message link must not replace this address, an ordinary one below does.
        EXPECT_EQ(page.address(), "http://page/5%2F1/psms/3500/7000");
    }
    page.load("http://page/2");
    EXPECT_EQ(page.address(), "http://page/2");
    client.tap({20, 700});
    EXPECT_FALSE(client.has<WebView>());
}

std::shared_ptr<CardPage> laoCards() {
    auto page = make<CardPage>();
    page->initNapTienLao();
    return page;
}

TEST(Companies, ThaiAndLaoCardsArePaidLikeAnyOther) {
    VeloClient client;
    fillOffers(client);
    // Chooses a company, fills the two fields and pays, then returns the address of the last
    // request. The dialog has to be closed, or it would lie over the next payment.
    const auto pay = [&](const std::string& company) {
        client.touch(company);
        for (const float y : {210.f, 130.f}) {
            client.tap({640, y});
            client.stage.type("1");
        }
        client.tap({940, 130});
        client.stage.answer("http://card", "00");
        client.stage.step(0);
        client.closeDialog();
        return client.stage.requests.back().request.url;
    };
    client.show(make<CardPage>(CardPage::thai));
    EXPECT_EQ(pay("img/vina0_zq.png"), "http://card?type=12call");
    client.show(laoCards());
    // Shown in the page's own order, not that of `allow`. The 1 at the end marks a company not
    // chosen: after paying with etl its picture has lost it.
    EXPECT_EQ(client.pictures<Button>("img/napthe/card_"), (Texts{"ais1", "etl1"}));
    EXPECT_FALSE(client.button("img/vina0_zq.png"));
    EXPECT_EQ(pay("img/napthe/card_etl1.png"), "http://card?type=etl");
    EXPECT_EQ(client.pictures<Button>("img/napthe/card_"), (Texts{"ais1", "etl"}));
}

TEST(Companies, LaoMessagesGoOutInThePlayersName) {
    VeloClient client;
    fillOffers(client);
    initSmsLao(*client.show(Node::create()));
    // "nobody" is left out here, and etl appears even though it has nothing to sell.
    EXPECT_EQ(client.pictures<Button>("img/napthe/card_"), (Texts{"etl", "unitel"}));
    client.touch("img/napthe/card_unitel.png");
    client.touch("img/the_bg.png");
    // The player's name has replaced %user% in the offer's text.
    EXPECT_EQ(client.requests(13), Texts{R"(["NAP ann","8077"])"});
}

TEST(Editions, Gallery) {
    // A narrow, the normal and a wide stage at the same height, since what breaks with the width
    // is the layout.
    for (const float width : {960.f, 1280.f, 1600.f}) {
        VeloClient client(width);
        Gallery gallery(3);
        const auto look = [&] {
            // Gives opening motions time to end, so that texts are judged and pictured at their
            // final size.
            client.stage.run(0.4);
            EXPECT_EQ(unreadable(client.stage), "") << width;
            gallery.add(client.stage.picture(0.5f));
        };
        client.host.answers[10] = {{10, "1"}};
        client.enterHall();
        client.touch(gear);
        look();
        // The first menu entry, whose centre is at y = 504.5 in the middle of any width.
        client.tap({width / 2, 504});
        look();
        client.stage.back();
        offerWheel(client);
        look();
        spin(client, 2000);
        client.stage.run(6.5);
        look();
        client.show(veloScreens().login());
        look();

        fillOffers(client);
        const auto showList = [&](const std::shared_ptr<Node>& list) {
            // Centres the list but doesn't let it start left of the stage when it is wider than
            // that.
            client.show(list, {std::max(0.f, width - list->size().width) / 2, 100});
            look();
        };
        showList(NaptienVelo_CardList::create());
        showList(NaptienVelo_IAPList::create());
        showList(NaptienVelo_SmsList::create());
        // Set while the message list is already up, so the touch on its button opens the payment
        // page instead of asking for a text.
        client.config.velo.url_payment_new_enable_sms = true;
        client.touch(buyButton);
        look();
        client.show(make<CardPage>(CardPage::thai));
        client.touch("img/vina0_zq.png");
        look();
        client.config.laoCardList.allow = {"etl", "ais", "unitel", "dtac"};
        client.show(laoCards());
        client.touch("img/napthe/card_etl1.png");
        look();
        initSmsLao(*client.show(Node::create()));
        client.touch("img/napthe/card_unitel.png");
        look();
        // The width is part of the name, so the three galleries don't overwrite one another.
        EXPECT_TRUE(gallery.savePng("editions-" + std::to_string(static_cast<int>(width)) + ".png"));
    }
}

}  // namespace
