/*
 * Covers Phom from the search for melds up to a client that plays over sockets. The message tests
 * stack a deal, play it turn by turn and check what each guest hears and pays. One test lets four
 * house players go on by themselves and watches the order of their moves. The last ones act
 * through the client's view, where the hand must be stacked before he gets ready.
 */
#include <gtest/gtest.h>

#include <set>

#include "gui/phom/GameView.h"
#include "gui/phom/PopupHaBai.h"
#include "practice/tables/PhomTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/PhomMoves.h"

using namespace practice;
using rules::Codes;

namespace {

struct PhomAtThePortal : testing::Test {
    // The hands are laid end to end in seat order: ten cards for the first player, nine for each
    // of the others, and what follows is the pile to draw from. The fixture's guests are all ready
    // before Ann starts, and what they heard so far is forgotten.
    void deal(const std::vector<Codes>& hands) {
        table.stacked = joined(hands);
        for (const auto& player : table.players) table.say(player, {{"evt", "rtable"}});
        table.say(ann, {{"evt", "sgame"}});
        table.heard.clear();
    }
    // A card travels as a list of one, and moves that need no card send a 0 in it.
    void ask(const practice::PlayerPtr& who, const char* event, int code = 0) {
        table.say(who, {{"evt", event}, {"C", Codes{code}}});
    }
    Codes results(const char* key) {
        const json::Document lines = table.last("ann", "finish");
        Codes values;
        for (const json::Value& line : json::array(lines)) values.push_back(json::integer(line, key));
        return values;
    }

    // Must stay above the players, since they are made by sitting down at it.
    TableGuests<PhomTable> table;
    const practice::PlayerPtr ann = table.sit("ann"), bob = table.sit("bob");
};

}  // namespace

TEST(PhomSearch, FindsTheMeldsThatLeaveTheFewestPoints) {
    // In the first case 7, 20 and 33 are the sevens. Melding them leaves 6 + 5 = 11 points, while
    // the run 5, 6, 7 would leave 14. With a fourth seven, 46, both melds fit and nothing is left.
    // The rest is compared in falling order of the codes.
    const struct {
        Codes cards, eaten, rest;
    } cases[]{
        {{5, 6, 7, 20, 33}, {}, {6, 5}},        // the sevens are worth more than the run
        {{5, 6, 7, 20, 33}, {5}, {33, 20}},     // but an eaten card must be in a meld
        {{5, 6, 7, 20, 33, 46}, {}, {}},        // four sevens can spare one
        {{12, 13, 14, 1}, {}, {14, 13, 12, 1}}  // no run passes the king
    };
    for (const auto& [cards, eaten, rest] : cases) EXPECT_EQ(phom::bestSplit(cards, eaten).rest, rest);
}

TEST_F(PhomAtThePortal, WhoFeedsThreeCardsPaysForAll) {
    const auto cyd = table.sit("cyd");
    // Bob holds two aces, two fives and two nines, and Ann has the third of each to feed him. The
    // last row is the pile: Cyd draws 41 and 45, Ann 43 and 47.
    deal({{1, 5, 9, 11, 13, 16, 20, 25, 30, 38},
          {14, 27, 18, 31, 22, 35, 2, 4, 7},
          {3, 6, 8, 10, 15, 17, 19, 21, 23},
          {41, 43, 45, 47}});
    ask(bob, "bc");
    ask(ann, "bc");  // she has ten
    EXPECT_EQ(table.events("bob"), Lines{});

    // In each round Ann feeds Bob, he throws a spare card, and Cyd draws and discards the same
    // card. If Bob's attempt to discard what he ate had worked, his turn would be over and the
    // spare refused.
    for (const auto& [fed, spare, drawn] : {std::tuple{1, 2, 41}, {5, 4, 45}}) {
        ask(ann, "dc", fed);
        EXPECT_EQ(json::integer(table.last("bob", "dc"), "A"), 1);
        ask(bob, "ac", fed);
        ask(bob, "dc", fed);  // an eaten card stays
        ask(bob, "dc", spare);
        ask(cyd, "bc");
        EXPECT_EQ(json::integer(table.last("cyd", "bc"), "C"), drawn);
        // Ann hears that Cyd has drawn, but not which card.
        EXPECT_EQ(json::integer(table.last("ann", "bc"), "C"), 0);
        ask(cyd, "dc", drawn);
        ask(ann, "bc");
    }
    EXPECT_EQ(json::text(table.last("ann", "cc"), "NN"), "ann");
    ask(ann, "dc", 9);
    ask(bob, "ac", 9);
    // With the third card eaten, all his other nine are in three melds, so this discard ends the
    // hand.
    ask(bob, "dc", 7);
    EXPECT_EQ(results("V"), (Codes{7, 1, 6}));
    EXPECT_EQ(results("M"), (Codes{-1000, 1000, 0}));
    // Besides the 1000 of the finish, Ann has lost 700 during the hand, of which 651 reached Bob:
    // 49, or 7 percent, was kept back. Cyd pays nothing, although he lost too.
    EXPECT_EQ(results("AG"), (Codes{5000 - 700 - 1000, 5000 + 651 + 1000, 5000}));
}

TEST_F(PhomAtThePortal, WhoIsLateOrHasLeftIsPlayedFor) {
    deal({{1, 2, 3, 18, 20, 22, 24, 26, 43, 45},
          {5, 7, 9, 11, 13, 14, 16, 28, 30},
          {32, 34, 36, 38, 47, 49, 51}});
    // Ann has more than 21 seconds for her turn, and by 22 a card has been discarded for her.
    table.pass(21);
    EXPECT_EQ(table.events("ann"), Lines{});
    table.pass(1);
    EXPECT_EQ(table.events("ann"), Lines{"dc"});

    table.sit("cyd");
    const json::Document watched = table.last("cyd", "vtable");
    // Nine zeros: Ann's ten cards less the discard, hidden from the watcher.
    EXPECT_EQ(readCodes(json::array(watched, "ArrP")[0], "Arr"), Codes(9));
    EXPECT_EQ(readCodes(json::array(watched, "ArrP")[0], "ArrD").size(), 1U);
    table.leave(bob);
    // Nobody waits the full time for a player who has gone: six seconds are enough here.
    table.pass(6);
    EXPECT_EQ(json::text(table.last("ann", "dc"), "N"), "bob");
    // With both players gone the hand ends at once, and the watcher still gets the result.
    table.leave(ann);
    EXPECT_TRUE(table.last("cyd", "finish").IsArray());
}

TEST_F(PhomAtThePortal, OnlySingleCardsAreLaidOffByThemselves) {
    const Codes drawn{22, 35, 36, 37, 38, 39, 40};
    deal({{4, 5, 6, 14, 21, 24, 26, 28, 30, 33}, {7, 8, 9, 3, 41, 43, 46, 49, 52}, drawn});
    ask(ann, "dc", 14);
    // Bob and Ann take turns, Bob on the even steps. After the last draw he keeps his turn, since
    // he must still be able to lay off. By then Ann has laid down 4, 5, 6.
    for (std::size_t i = 0; i < drawn.size(); ++i) {
        const auto& who = i % 2 ? ann : bob;
        ask(who, "bc");
        if (who == ann) ask(ann, "autod");
        if (i + 1 < drawn.size()) ask(who, "dc", drawn[i]);
    }
    ask(bob, "autoa");
    const json::Document sent = table.last("ann", "gc");
    // Both 3 and the run 7, 8, 9 would fit on Ann's 4, 5, 6, but the run is a meld of Bob's own,
    // so only the 3 goes.
    ASSERT_EQ(json::array(sent, "Arr").Size(), 1U);
    EXPECT_EQ(readCodes(json::array(sent, "Arr")[0], "Arr"), Codes{3});
}

TEST(PhomTable, TheHouseLaysOffOnlyOnceItHasLaidDown) {
    TableGuests<PhomTable> table;
    // All four belong to the house, and have enough gold to last for thirty hands.
    for (const char* name : {"ann", "bob", "cyd", "dan"}) table.sit(name, true, 1'000'000);
    std::set<std::string> haveLaidDown;
    int laidOff = 0;
    while (table.handsPlayed < 30) {
        table.pass(1);
        // Takes the messages out, so that each is looked at once. What Ann hears is enough, as
        // laying down and laying off are told to the whole table. A new deal empties the set.
        for (const std::string& text : std::exchange(table.heard["ann"], {})) {
            const json::Document message = json::parse(text);
            const std::string event = json::text(message, "evt"), name = json::text(message, "N");
            if (event == "lc") haveLaidDown.clear();
            if (event == "hc") haveLaidDown.insert(name);
            if (event != "gc") continue;
            ++laidOff;
            EXPECT_TRUE(haveLaidDown.contains(name));
        }
    }
    // Without this the test would also pass if nobody ever laid off a card.
    EXPECT_GT(laidOff, 0);
}

TEST(PhomOverSockets, HeEatsDragsLaysDownByHandAndLaysOff) {
    PortalClient client(GameId::Phom);
    client.logIn();
    practice::PracticeTable& table = client.lobby().open({.game = GameId::Phom, .stake = 100, .seats = 4});
    for (int person = 0; person < 3; ++person) client.lobby().seatHouse(person, table);
    // He is the fourth. The third discards the king that he waits for, and lays down three sevens.
    table.stacked = joined({{40, 41, 42, 1, 6, 8, 10, 12, 25, 36},
                            {16, 17, 18, 14, 21, 23, 29, 31, 38},
                            {7, 20, 33, 43, 44, 45, 27, 28, 52},
                            {13, 26, 3, 4, 5, 19, 9, 11, 24},
                            {34, 2, 30, 32, 46, 37, 15, 22, 47, 48, 49, 50, 51, 35, 39}});
    client.game.currentGameId = GameId::Phom;
    // He joins by the table's number, so that he gets the stacked deal and the fourth seat.
    client.socket.sendSelectGame(GameId::Phom);
    client.pass(1);
    client.socket.sendJoinTable(table.terms.id);
    ASSERT_TRUE(client.until([&] { return client.atTable() && client.table().handRuns(); },
                             [](PortalClient& client) { return client.atTable() && getsReady(client); }));
    const auto& view = client.table<PhomGameView>();
    const HandRow& row = view.ownHand();
    client.pass(1);
    // Drops the 3 where the 19 stands; it must end up fourth in the row.
    client.stage.drag(edgeOf(*row.find(3)), row.find(19)->position());
    EXPECT_EQ(row.codes()[3], 3);

    // Also stops when the hand is over, so that a popup that never comes fails at the next line
    // instead of using up the wait.
    ASSERT_TRUE(client.until([&] { return view.popup() || !table.handRuns; },
                             [](PortalClient& client) {
                                 return playsKeeping(client, {46, 9, 11});
                             }));
    ASSERT_TRUE(view.popup());
    EXPECT_EQ(view.own<PhomSeat>()->eats, 1);
    client.tap(view.popup()->byHand);
    client.tap(view.popup()->ok);
    // The second meld is his two kings and the 52 that he ate. Both must be down before he can lay
    // off.
    for (const Codes& meld : {Codes{3, 4, 5}, {13, 26, 52}}) {
        client.pass(1);
        raise(client, meld);
        client.tap(view.moves().layDown);
    }
    client.pass(1);
    EXPECT_EQ(view.own<PhomSeat>()->melds.size(), 2U);
    raise(client, {46});
    client.tap(view.moves().layOff);
    client.pass(1);
    // Seat 2 is the third player, and his sevens now include the 46.
    EXPECT_EQ(codesOf(view.seats<PhomSeat>()[2]->melds.at(0)), (Codes{7, 20, 33, 46}));

    ASSERT_TRUE(client.until([&] { return !view.handRuns(); }, playsPhom));
    EXPECT_EQ(client.seatView("me").getMoney(), client.account().gold);
    client.tap(view.buttons().back);
    // Leaving the view and getting the purse may not happen together, so it waits for both.
    ASSERT_TRUE(
        client.until([&] { return !client.atTable() && client.game.user.gold == client.account().gold; }));
}

TEST(PhomOverSockets, ALongEvening) {
    playEvening({.game = GameId::Phom, .move = playsPhom, .mostCards = 0});
}
