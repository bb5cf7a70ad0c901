/*
 * Tests Chan in three layers: the rule for a winning hand, the portal's table driven by messages,
 * and the real client playing at the portal. TwoAtChan stacks the deck for two guests, so the
 * tests can predict wins, draws and payments. The client tests then check that cards survive a
 * lost connection and that the gold shown agrees with the account.
 */
#include <gtest/gtest.h>

#include "gui/chan/GameView.h"
#include "practice/tables/ChanTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/ChanMoves.h"

namespace {

using practice::ChanTable;
using rules::Codes;

Codes operator+(Codes some, const Codes& more) {
    some.insert(some.end(), more.begin(), more.end());
    return some;
}

// Nine identical pairs, with which 3 vạn, 3 sách and 7 văn are there twice.
const Codes ninePairs{1, 2, 9, 10, 13, 14, 17, 18, 21, 22, 25, 26, 29, 30, 37, 38, 69, 70};
// Nineteen cards that are far from any win.
const Codes scattered{3, 33, 65, 5, 39, 71, 11, 41, 73, 15, 45, 77, 19, 49, 81, 23, 53, 85, 27};

// Two guests; ann begins with the last of her cards.
struct TwoAtChan : TableGuests<ChanTable> {
    TwoAtChan(const Codes& anns, const Codes& bobs, const Codes& pile = {}, json::Object options = {}) {
        // Stake and options must be set before the hand starts, since the hand is played under
        // them.
        say(ann, options.add("evt", "setting").add("M", 100));
        pass(3);
        // Ann's nineteen cards come first, then Bob's nineteen, and only then her twentieth, with
        // the pile below it. Her list must therefore never be empty.
        stacked = Codes(anns.begin(), anns.end() - 1) + bobs + Codes{anns.back()} + pile;
        say(bob, {{"evt", "rtable"}});
        say(ann, {{"evt", "sgame"}});
    }
    void does(const practice::PlayerPtr& player, const char* event, int code = 0) {
        // Forgetting earlier messages first means that events() and last() afterwards show only
        // what this message caused.
        heard.clear();
        say(player, {{"evt", event}, {"C", code}});
    }
    const practice::PlayerPtr ann = sit("ann"), bob = sit("bob");
};

// --- The real client.

void switchHintsOn(practice::PracticeTable& table) {
    // The present stake is sent along unchanged, so that only G differs. The message goes out in
    // the name of the first player at the table.
    const json::Object setting{{"evt", "setting"}, {"M", table.terms.stake}, {"G", 1}};
    table.message(table.players.front(), json::parse(setting.text()));
}

}  // namespace

TEST(ChanPlay, AHandWinsWithTenPairsOfWhichSixAreIdentical) {
    using practice::chan::Cards;
    const Codes five{1, 2, 5, 6, 9, 10, 13, 14, 17, 18}, mixed{21, 53, 25, 57, 29, 61, 33, 65};
    const Codes won = Cards{five + mixed + Codes{97}, {}}.winning(98);
    // Five pairs are identical and four are mixed; 97 and 98 make the sixth identical one. All
    // twenty cards come back, with the pair just completed at the end.
    ASSERT_EQ(won.size(), 20U);
    EXPECT_EQ(Codes(won.end() - 2, won.end()), (Codes{97, 98}));
    // 37 and 69 do pair, but only as a mixed pair, so no win results.
    EXPECT_EQ((Cards{five + mixed + Codes{37}, {}}.winning(69)), Codes{}) << "only five are identical";
    // Here 33 finds no partner in 97, and nine pairs are not enough.
    EXPECT_EQ((Cards{ninePairs + Codes{97}, {}}.winning(33)), Codes{});
    EXPECT_EQ((Cards{five + Codes{21}, mixed}.winning(85)), Codes{}) << "laid pairs stay as they are";
}

TEST(ChanTable, TheResultIsToldInThePlayersLanguage) {
    for (const bool english : {false, true}) {
        TwoAtChan table(ninePairs + Codes{97, 98}, scattered);
        table.terms.say = {english};
        // Ann's twenty cards already win as dealt, so after this time only her declaration is
        // awaited.
        table.pass(3);
        table.say(table.ann, {{"evt", "fg"}, {"S", Codes{1}}});
        EXPECT_EQ(json::text(table.last("bob", "kg"), "CE"), english ? "Plain" : "Xuông");
    }
}

TEST(ChanTable, AWinIsWorthWhatIsTrulyDeclared) {
    const struct {
        const char* event;
        Codes declared;
        int pot, penalty;
        int wins;
    } cases[]{
        {"autoX", {}, 0, 0, 2000},  // ten identical pairs, and tôm twice
        {"silence", {}, 1, 0, 2100}, {"fg", {19, 2, 19, 99}, 0, 0, 400}, {"fg", {19, 20}, 0, 0, 800},
        {"fg", {}, 1, 1, 0},         {"fg", {13, 17}, 0, 0, 0},          {"fg", {13, 17}, 1, 1, -1700},
    };
    for (const auto& [event, declared, pot, penalty, wins] : cases) {
        TwoAtChan table(ninePairs + Codes{97, 98}, scattered, {}, {{"T", 0}, {"F", penalty}, {"T", pot}});
        table.pass(3);
        ASSERT_EQ(json::text(table.last("bob", "finish"), "N"), "ann");
        // Bob has not won, so his declaration must change nothing in the sums below.
        table.say(table.bob, {{"evt", "autoX"}});
        table.say(table.ann, {{"evt", event}, {"S", declared}});
        // Long enough for the time to declare to run out, which is how the silent case gets its
        // result: 2000, and 100 more from the pot.
        table.pass(21);
        EXPECT_EQ(table.ann->account->gold, 5000 + wins) << event;
        // What Ann gains Bob loses. Declaring 13 and 17 wins nothing without a penalty; with pot
        // and penalty it costs her 1700, so she keeps 3300 and he has 6700.
        EXPECT_EQ(json::gold(json::array(table.last("bob", "kg"), "ArrMark")[1], "A"), 5000 - wins);
    }
}

TEST(ChanTable, AChiuLeavesTheTurnWhereItWas) {
    using enum ChanTable::Asked;
    Codes anns = scattered + Codes{31};
    // With these three Ann needs only the 100 on top of the pile, which Bob will draw.
    anns[0] = 97, anns[1] = 98, anns[2] = 99;
    for (const bool takes : {true, false}) {
        TwoAtChan table(anns, ninePairs + Codes{57}, {100});
        table.does(table.ann, "dc", 57);
        table.does(table.bob, "bc");
        EXPECT_EQ(table.events("ann"), Lines{}) << "not her card, and not his turn";
        table.does(table.ann, "dc", 31);
        table.does(table.bob, "ac", 57);
        // 57 cannot take the 31 she has just laid, and the refused attempt leaves him free to
        // draw.
        EXPECT_EQ(table.events("bob"), Lines{"Error"});
        table.does(table.bob, "bc");
        EXPECT_EQ(json::integer(table.last("ann", "cc"), "T"), 25);
        if (takes) {
            table.does(table.ann, "cc");
            table.does(table.ann, "dc", 5);
            // Ann laid the last card, yet the turn goes to Bob, just as it does when she lets the
            // chance pass.
            EXPECT_EQ(json::text(table.last("bob", "dc"), "ND"), "bob");
        } else {
            table.pass(5);
            EXPECT_EQ(json::integer(table.last("bob", "nt"), "T"), 24);
        }
        EXPECT_EQ(table.askedOf(*table.bob), EatOrPass);
    }
}

TEST(ChanTable, ThePileRunsOutAfterTwentyThreeDraws) {
    const Codes bobs{4, 34, 66, 6, 40, 72, 12, 42, 74, 16, 46, 78, 20, 50, 82, 24, 54, 86, 28};
    TwoAtChan table(scattered + Codes{97}, bobs);
    table.does(table.ann, "dc", 97);
    int draws = 0;
    // Bob draws first, as Ann has just laid a card; each draws and passes in turn. The limit of 30
    // ends the loop should the hand never finish.
    for (; table.handRuns && draws < 30; ++draws)
        for (const char* event : {"bc", "np"}) table.say(draws % 2 ? table.ann : table.bob, {{"evt", event}});
    EXPECT_EQ(draws, 23);
    EXPECT_EQ(table.events("ann").back(), "fbc");
}

TEST(ChanTable, WhoIsLeftAloneGetsAPlainHand) {
    TwoAtChan table(scattered + Codes{97}, ninePairs + Codes{57});
    table.leave(table.ann);
    EXPECT_FALSE(table.handRuns);
    EXPECT_EQ(table.ann->account->gold, 4800);
    // Ann's seat is gone, so Bob is now first in the list. The 200 she lost are his.
    EXPECT_EQ(json::gold(json::array(table.last("bob", "kg"), "ArrMark")[0], "A"), 5200);
}

TEST(ChanAtThePortal, HeLosesHisConnectionAndComesBackToHisCards) {
    PortalClient client(GameId::Chan);
    client.logIn(true);
    client.touch("img/logos/8007.png");
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
    ASSERT_TRUE(client.until([&] { return client.table().state() == SeatedTable::Hand; }, getsReady));
    const Codes held = client.table<ChanGameView>().fan().codes();
    ASSERT_EQ(held.size(), 19U);

    client.portalWaits = true;
    client.loseConnection();
    client.logIn();
    ASSERT_TRUE(client.until([&] { return client.atTable() && client.table().handRuns(); }));
    EXPECT_EQ(client.table<ChanGameView>().fan().codes(), held);
    client.portalWaits = false;
    // Waiting for the settlement, not just the end of play, gives his seat time to show the final
    // gold.
    ASSERT_TRUE(client.until([&] { return client.table().settled(); }, playsChan));
    EXPECT_EQ(client.seatView("me").getMoney(), client.account().gold);
}

TEST(ChanAtThePortal, ALongEvening) {
    playEvening({.game = GameId::Chan,
                 .move = playsChan,
                 .beforeHand =
                     [](PortalClient&, practice::PracticeTable& table) {
                         // Once is enough: the setting is sent before the first hand only.
                         if (table.handsPlayed == 0) switchHintsOn(table);
                     },
                 .mostCards = 0});
}
