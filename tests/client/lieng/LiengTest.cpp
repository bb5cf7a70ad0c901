/*
 * Checks a three-card betting table by sending it deals, bets and results and reading cards, tags,
 * gold and messages. A result settles for four seconds; a deal that comes in that time waits, and
 * so do the bets and arrivals behind it, while chat passes at once. A snapshot told as stable
 * keeps the waiting deal, one told as vtable throws it away.
 */
#include "support/BettingClient.h"
#include "support/trials/Replay.h"

using namespace betting_test;

TEST(Lieng, WhoBeginsIsAskedWhileTheCardsFlyAndHisRingWarnsHim) {
    BettingClient client(GameId::Lieng);
    client.deal("me", "[1,14,27]");
    client.opens("A");  // it has no second round
    EXPECT_TRUE(client.asked() && client.panel().raise->shown());
    EXPECT_EQ(client.tag("B"), "$100 tiencuoc_l.png");
    EXPECT_EQ(client.gold("A"), 99'900);
    client.stage.run(1.4);
    EXPECT_FALSE(client.card(1));
    client.stage.run(0.35);
    ASSERT_TRUE(client.card(1));
    EXPECT_TRUE(isAt(*client.card(1), {590.8f, 165}));
    EXPECT_TRUE(isAt(*client.card(27), {689.2f, 165}));
    EXPECT_NEAR(client.card(14)->scale(), 0.96, 0.001);

    // With the 1.75 seconds above, the ring is looked at after 12, 13, 19.5 and 20.5: green, twice
    // orange, red.
    for (const auto& [seconds, color] :
         {std::pair{10.25, Color::green}, {1, Color::orange}, {6.5, Color::orange}, {1, Color::red}}) {
        client.stage.run(seconds);
        EXPECT_EQ(client.seatView("me").parts().ring->color(), color);
    }
    // In a running hand neither waiting nor Back sends a message; after a result Back asks to
    // leave.
    client.stage.run(5);
    client.stage.back();
    EXPECT_EQ(client.sent(), Texts{});
    // He has 100 in already, so to stay with B's 600 he is asked for 500.
    client.bets("B", 600, "me");
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "500 ?"));
}

TEST(Lieng, EveryHandThatIsShownIsNamed) {
    BettingClient client(GameId::Lieng, {"me", "B", "C"});
    client.deal("B", "[13,26,39]");
    // His own row brings no cards, so the name of his hand has to come from the deal.
    client.finish({result("me", 300), result("B", -100, {10, 11, 12}), result("C", 0, {4, 25, 52})});
    client.stage.run(0.6);
    EXPECT_TRUE(client.says("lieng_sap") && client.says("lieng_lieng") && client.shows(points(6)));
    EXPECT_TRUE(client.shows("+300") && client.shows("-100") && client.shows("0"));
    EXPECT_NEAR(client.card(11)->scale(), 0.6, 0.001);
    client.stage.back();
    EXPECT_EQ(client.sent(), leaveRequest);
}

TEST(Lieng, AnEarlyDealWaitsUntilTheLastHandIsSettledAndSoDoesAllBehindIt) {
    for (const double early : {0., 1., 3.9, 5.}) {
        SCOPED_TRACE(early);
        BettingClient client(GameId::Lieng);
        client.deal("A", "[1,2,3]");
        client.finish({result("A", 200), result("me", -100), result("B", -100)});
        client.stage.run(early);
        client.deal("B", "[7,8,9]");
        client.bets("B", 600, "me");
        // D comes behind the deal, so he finds a hand running and gets no seat in it.
        client.joins("D");
        client.hear({{"evt", "chattable"}, {"Name", "A"}, {"Data", "again"}});
        EXPECT_TRUE(client.shows("again"));
        if (early < 4) {
            client.stage.run(3.95 - early);
            EXPECT_FALSE(client.table().handRuns() || client.asked());
            client.stage.run(0.1);
        }
        EXPECT_EQ(client.seat("me").codes, (Codes{7, 8, 9}));
        EXPECT_EQ(client.tag("B"), "$600 tangtiento_l.png");
        EXPECT_TRUE(client.asked());
        EXPECT_EQ(client.seated(), (Texts{"A", "me", "B"}));
    }
}

TEST(Lieng, WholeHandsWaitOneBehindTheOtherUnlessTheTableIsToldAnew) {
    BettingClient client(GameId::Lieng, {"A", "me"});
    for (const int won : {100, 200, 300}) {
        client.deal("A", "[1,2,3]");
        client.folds("A", "");
        client.finish({result("A", -won), result("me", won)});
    }
    client.deal("me", "[7,8,9]");
    // His gold stands 100, 200 and 300 above 100,000, one result every four seconds; the gains are
    // not added up, which would end at 100,600.
    for (const int gold : {100'100, 100'200, 100'300}) {
        EXPECT_EQ(client.gold("me"), gold);
        client.stage.run(4.05);
    }
    EXPECT_TRUE(client.asked());

    client.finish({});
    client.deal("me", "[4,5,6]");
    client.snapshot("stable", {"A", "me", "C"});  // who was dealt nothing
    client.stage.run(4);
    EXPECT_EQ(client.seat("me").codes, (Codes{4, 5, 6}));
    EXPECT_EQ(client.seated(), (Texts{"A", "me"}));

    client.finish({});
    client.deal("me", "[7,8,9]");
    // He is not in this list, so the waiting deal goes and he only watches.
    client.snapshot("vtable", {"A", "C"});
    client.stage.run(5);
    EXPECT_TRUE(client.cards().empty() && client.table().state() == SeatedTable::Watching);
}

TEST(Lieng, IsReadableInEveryWindow) {
    lookAtThreeCards("lieng", GameId::Lieng);
}

TEST(Lieng, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Lieng, .hand = "lieng", .check = raisesWithinHisGold});
}
