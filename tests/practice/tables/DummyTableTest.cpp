/*
 * Plays Dummy in two ways: by bare messages at a table with a stacked deck, and through a whole
 * client at the portal. The message tests move as Ann or Ben and read what the guests were told,
 * so a refused move shows as silence. Each walks through one hand in order, and later checks build
 * on the cards and points that earlier moves left. The client tests play hand after hand and
 * compare the purses.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "gui/dummy/GameView.h"
#include "practice/tables/DummyTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/DummyMoves.h"

using practice::DummyTable;
using rules::Codes;

namespace {

// Ann begins. She holds 1 to 3, 27 to 31, 6, 7 and 11; 5 is turned up, and then 8, 52 and 26 are drawn.
struct TwoGuests : TableGuests<DummyTable> {
    const practice::PlayerPtr ann = sit("ann"), ben = sit("ben");

    // Ann and Ben sit down, in that order, before this body runs, so it is Ann who can start the
    // hand. The points and the cards must be in place before sgame, which deals. What was heard
    // until then is dropped, so that the tests see only what their own moves bring.
    explicit TwoGuests(int pointsToWin = 0) {
        terms.points = pointsToWin;
        // Eleven cards for Ann, eleven for Ben, the one turned up and three to draw make 26.
        stacked = {1,  2,  3,  27, 28, 29, 30, 31, 6,  7, 11, 9,  10,
                   14, 16, 18, 20, 22, 40, 42, 44, 46, 5, 8,  52, 26};
        say(ben, {{"evt", "rtable"}});
        say(ann, {{"evt", "sgame"}});
        heard.clear();
    }
    void melds(const practice::PlayerPtr& who, const Codes& cards) {
        say(who, {{"Arr", cards}, {"evt", "hc"}});
    }
    void does(const practice::PlayerPtr& who, const char* event, int card = 0, int kind = 0) {
        say(who, {{"evt", event}, {"C", card}, {"T", kind}});
    }
    int told(const char* event, const char* key) { return json::integer(last("ben", event), key); }
    // Flattens one key over the lines of the finish: a number gives one value, a list gives its
    // items, and an empty list gives nothing. So the lone 7 for ArrBT below means that the other
    // player's list is empty.
    Codes results(const char* key) {
        const json::Document finish = last("ben", "finish");
        Codes values;
        for (const json::Value& result : json::array(finish)) {
            const json::Value& value = json::member(result, key);
            if (!value.IsArray()) values.push_back(json::integer(value));
            for (const json::Value& item : json::array(value)) values.push_back(json::integer(item));
        }
        return values;
    }
};

}  // namespace

TEST(DummyTable, TakesOnlyLegalMovesAndPaysTwiceForAKnock) {
    TwoGuests table;
    // Ben isn't on turn, and Ann can neither discard nor finish before she has taken a card.
    table.does(table.ben, "bc");
    table.does(table.ann, "dc", 1);
    table.does(table.ann, "finishU");
    // 1, 2, 3 leaves out the card turned up while she hasn't drawn, 4 isn't hers, and 0 is no
    // card.
    for (const Codes& cards : {Codes{1, 2, 3}, {4, 5, 6}, {5, 6, 7, 0}}) table.melds(table.ann, cards);
    EXPECT_EQ(table.events("ben"), Lines{});

    table.melds(table.ann, {6, 7, 5});
    EXPECT_EQ(table.told("hc", "AT"), 1);
    EXPECT_EQ(table.told("hc", "CM"), 60);
    // Melding the 5 was her draw, so this one is refused. So is 31 on meld 0, which is 5, 6, 7; it
    // belongs on meld 1, after 27 to 30.
    table.does(table.ann, "bc");
    table.melds(table.ann, {1, 2, 3});
    table.melds(table.ann, {27, 28, 29, 30});
    table.does(table.ann, "gc", 31, 0);
    EXPECT_EQ(table.events("ben"), (Lines{"hc", "hc", "hc"}));
    table.does(table.ann, "gc", 31, 1);
    EXPECT_EQ(table.told("gc", "A"), 3);

    // She has only 11 left and knocks with it. Ben still holds all his cards and pays 200, where
    // the hand won on points in the last of these tests costs him 100.
    table.does(table.ann, "finishU");
    EXPECT_EQ(table.results("ArrBT"), Codes{7});
    EXPECT_EQ(table.results("MD"), (Codes{100, 0}));
    EXPECT_EQ(table.results("MF"), (Codes{0, -115}));
    EXPECT_EQ(table.results("M"), (Codes{200, -200}));
}

TEST(DummyTable, CarelessDiscardsCostPoints) {
    TwoGuests table;
    table.does(table.ann, "bc");
    // Only she learns which card she drew; Ben is told 0.
    EXPECT_EQ(json::integer(table.last("ann", "bc"), "C"), 8);
    EXPECT_EQ(table.told("bc", "C"), 0);
    table.does(table.ann, "dc", 11);
    // Ben melds her discard with his 9 and 10, and that costs her 50.
    table.melds(table.ben, {9, 10, 11});
    EXPECT_EQ(json::text(table.last("ben", "hc"), "NN"), "ann");
    EXPECT_EQ(table.told("hc", "NNCM"), -50);

    table.does(table.ben, "dc", 40);
    table.does(table.ann, "bc");
    // 8 would fit on Ben's 9, 10, 11, so throwing it away costs 50 more, -100 in all.
    table.does(table.ann, "dc", 8);
    EXPECT_EQ(table.told("dc", "M"), -50);
    EXPECT_EQ(table.told("dc", "CM"), -100);

    table.pass(19);
    table.sit("cem");
    const json::Document seen = table.last("cem", "vtable");
    // The card turned up at the start is sent as 100 + 5, and 11 is gone because Ben took it.
    // Codes(11) below is eleven zeros: a watcher sees how many cards Ann holds, not which.
    EXPECT_EQ(readCodes(seen, "ArrD"), (Codes{105, 40, 8}));
    EXPECT_EQ(readCodes(json::array(seen, "ArrP")[0], "Arr"), Codes(11));
    table.pass(1.5);  // Ben is played for
    EXPECT_EQ(json::text(table.last("ben", "dc"), "N"), "ben");

    // Going in mid-hand costs him 100 of his 5000, and ends the hand, as only Ann is left to play.
    table.leave(table.ben);
    EXPECT_EQ(table.ben->account->gold, 4900);
    EXPECT_FALSE(table.handRuns);
}

TEST(DummyTable, ThePointsToWinEndTheHand) {
    TwoGuests table(75);
    // This brings 60 points, as in the first test, which is short of 75. The next three cards
    // reach it, and the hand ends without a knock.
    table.melds(table.ann, {5, 6, 7});
    EXPECT_TRUE(table.handRuns);
    table.melds(table.ann, {1, 2, 3});
    EXPECT_EQ(table.results("M"), (Codes{100, -100}));
}

// --- With the real client.

TEST(DummyAtThePortal, FromTheHallToTheBoard) {
    PortalClient client(GameId::Dummy);
    client.logIn(true);
    client.touch("img/logos/8021.png");
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
    const auto& table = client.table<Dummy_GameView>();
    const auto purses = [&] {
        std::int64_t sum = 0;
        for (const practice::PlayerPtr& one : portalsTable(client).players) sum += one->account->gold;
        return sum;
    };

    std::set<const Button*> pressed;
    // Notes which of the three buttons are on show before he makes his move. The view is held by
    // reference, so he has to stay at this table for all the hands.
    const auto plays = [&](PortalClient&) {
        for (const auto& button : {table.controls().meld, table.controls().layOff, table.controls().knock})
            if (button->shown()) pressed.insert(button.get());
        return playsDummy(client);
    };
    for (int hand = 0; hand < 60 && pressed.size() < 3; ++hand) {
        ASSERT_TRUE(client.until([&] { return portalsTable(client).handRuns; }, getsReady));
        const std::int64_t before = purses();
        ASSERT_TRUE(client.until([&] { return !portalsTable(client).handRuns; }, plays));
        EXPECT_EQ(purses(), before);
        client.pass(5);
        EXPECT_TRUE(client.says("text_finish1"));
        EXPECT_EQ(client.game.user.gold, client.account().gold);
    }
    EXPECT_EQ(pressed.size(), 3U) << "he has melded, laid off and knocked";
}

TEST(Evening, Dummy) {
    playEvening({.game = GameId::Dummy, .move = playsDummy, .afterHand = accountFollows});
}

TEST(Evening, DummyPlus) {
    playEvening({.game = GameId::DummyPlus, .move = playsDummy, .afterHand = accountFollows});
}
