/*
 * Plays hands of Xi To with a client that is fed the server's messages and tapped like a player's.
 * A hand goes from the deal through the choice of the card to show, betting and further cards to
 * the result, and the tests check where cards lie, which codes they bear and what is sent. Code 0
 * stands for a card whose face is not known. Stage time has to run between message and check,
 * because the cards travel to their places.
 */
#include "gui/xito/GameView.h"
#include "support/BettingClient.h"
#include "support/trials/Replay.h"

using namespace betting_test;

TEST(XiTo, TheCardToShowIsChosenOnceAndRowsFollowFromTheNumberOfCards) {
    BettingClient client(GameId::XiTo);
    client.dealXiTo();
    client.stage.run(0.45);
    EXPECT_EQ(client.tag("A"), "$100 tiencuoc_l.png");
    EXPECT_TRUE(isAt(*client.card(5), {508.3f, 360}));
    EXPECT_TRUE(client.says("xito_chonbai") && !client.offersChoices());
    client.tap(client.card(5));
    EXPECT_EQ(client.sent(), Texts{R"({"C":5,"evt":"fc"})"});

    // Two answers for the same player: the first one counts. Card 5 stays the shown one, on the
    // right, and 12 stays grey on the left.
    for (const int code : {5, 12}) client.showsCard("me", code);
    client.showsCard("B", 20);
    client.stage.run(0.6);
    EXPECT_TRUE(isAt(*client.card(5), {658.6f, 230.4f}));
    EXPECT_TRUE(isAt(*client.card(12), {602.8f, 230.4f}));
    EXPECT_EQ(client.card(12)->color(), Color::grey);
    EXPECT_NEAR(client.card(5)->scale(), 0.9533, 0.001);
    EXPECT_NEAR(client.card(20)->scale(), 0.5529, 0.001);
    // The choice is made, so touching the card again sends nothing.
    client.tap(client.card(5));
    EXPECT_EQ(client.sent(), Texts{});

    client.opens("A");
    // Folding is ticked in advance, but the next opening drops it. Had it lasted, he would have
    // folded unasked when his turn came.
    client.tap(client.panel().option(Choice::Fold));
    client.opens("A");
    client.folds("A", "me");
    EXPECT_TRUE(client.asked());
    // A has folded and gets no more cards, though the messages name him. B has two and takes 21,
    // 22 and 23; the fourth round finds five cards in his hand and adds nothing.
    for (const int code : {1, 2, 3, 4}) client.openCards({{"A", 30}, {"B", 20 + code}, {"me", code}});
    // Too late for B to show a card: his first one keeps the code 0 until the result names it as
    // 19.
    client.showsCard("B", 9);
    client.stage.run(0.5);
    EXPECT_EQ(codesOf(client.seat("A").cards), (Codes{0, 0}));
    EXPECT_EQ(codesOf(client.seat("B").cards), (Codes{0, 20, 21, 22, 23}));
    EXPECT_TRUE(isAt(*client.card(23), {1023.9f, 177.2f}));
    // The row spreads as it grows: its left end was at 602.8 with two cards and is at 546.9 with
    // five.
    EXPECT_TRUE(isAt(*client.card(12), {546.9f, 230.4f}));

    client.finish({result("A", 0), result("B", 100, {19, 20, 21, 22, 23}), result("me", -100)});
    client.stage.run(0.6);
    EXPECT_TRUE(client.says("xito_thungphasanh") && client.says("xito_thua") && client.shows("0"));
    EXPECT_NEAR(client.card(19)->scale(), 0.5529, 0.001);
    client.stage.run(4.5);
    EXPECT_TRUE(client.cards().empty() && client.table().buttons().ready->shown());
}

TEST(XiTo, WhenAllOthersFoldNoCardTurnsAndNoHandIsNamed) {
    BettingClient client(GameId::XiTo, {"A", "me"});
    client.dealXiTo();
    // Betting ends the choice. The cards go into the row as they were dealt, with 5 on the left,
    // where a chosen 5 would lie on the right.
    client.opens("me");  // his own choice never came
    client.stage.run(0.5);
    EXPECT_TRUE(isAt(*client.card(5), {602.8f, 230.4f}));
    // Going back during his turn adds nothing to what is sent: the fold below goes out alone.
    client.stage.back();
    client.tap(client.panel().fold);
    EXPECT_EQ(client.sent(), fold);
    client.finish({result("A", 100, {1, 9}), result("me", -100)});
    client.stage.run(0.6);
    // All four cards are face down, also those of A, although the result names them as 1 and 9.
    EXPECT_EQ(codesOf(client.cards()), Codes(4));
    EXPECT_TRUE(client.says("xito_thang"));
}

// The snapshot "vtable" is for one who watches and "stable" for one who sits; the button must
// appear on the change between them, without a hand in between.
TEST(XiTo, WhoCameToWatchBetweenTwoHandsIsAskedForTheNext) {
    BettingClient client(GameId::XiTo, {});
    client.snapshot("vtable", {"A", "B"});
    EXPECT_FALSE(client.table().buttons().ready->shown());
    client.snapshot("stable", {"A", "B", "me"});
    EXPECT_TRUE(client.table().buttons().ready->shown());
}

TEST(XiTo, WhoComesBackWithTwoCardsMayChooseOneAsWellAsBet) {
    const auto sitter = [](const char* name, const Codes& cards) {
        return Sitter(name, {{"AGC", 100}, {"A", true}, {"Arr", cards}});
    };
    // Each of these messages alone must end both the choice and the question about the bet, so
    // each gets a fresh client.
    for (const char* news : {"fc", "sbm", "bm", "dc"}) {
        SCOPED_TRACE(news);
        BettingClient client(GameId::XiTo, {});
        client.snapshot("vtable", {sitter("A", {0, 0}), sitter("me", {5, 12}), sitter("B", {0, 0})});
        EXPECT_TRUE(client.says("xito_chonbai") && client.asked());
        client.tap(client.card(12));
        EXPECT_EQ(client.sent(), Texts{R"({"C":12,"evt":"fc"})"});
        // Another player's choice must not end his own.
        client.showsCard("A", 20);
        EXPECT_TRUE(client.says("xito_chonbai") && client.asked());

        if (news == std::string("fc")) client.showsCard("me", 12);
        if (news == std::string("sbm")) client.opens("A");
        if (news == std::string("bm")) client.bets("A", 200, "B");
        if (news == std::string("dc")) client.openCards({{"A", 3}, {"me", 17}, {"B", 4}});
        EXPECT_FALSE(client.says("xito_chonbai") || client.asked());
        client.opens("me");
        EXPECT_TRUE(client.asked());
    }
}

TEST(XiTo, IsReadableInEveryWindow) {
    inEveryWindow("xito", GameId::XiTo, {}, [](TableClient& client, const auto& look) {
        const Dealer server{client};
        client.snapshot("stable", {"me", "A"});
        server.dealXiTo();
        look.after(0.5);
        server.showsCard("A", 3);
        server.opens("A");
        look.after(0.6);
        for (const char* name : {"B", "C", "D"}) client.joins(name);
        server.dealXiTo();
        look.after(0.9);
        for (int code = 1; const std::string& name : client.seated()) server.showsCard(name, code++);
        // Steps of seven with five seats keep the codes apart: 6 to 10, 13 to 17, 20 to 24,
        // besides 1 to 5 from the loop above.
        for (const int i : {6, 13, 20})
            server.openCards({{"me", i}, {"A", i + 1}, {"B", i + 2}, {"C", i + 3}, {"D", i + 4}});
        server.bets("A", 12'500, "me");
        look.after(0.6);
        EXPECT_EQ(hiddenCards(client), "");
        client.finish({result("me", -100), result("A", 400, {28}), result("B", -100, {29}),
                       result("C", -100, {30}), result("D", -100, {31})});
        look.after(0.75);
        EXPECT_EQ(hiddenCards(client), "");

        std::vector<Sitter> watched;
        // Five hands seen by a watcher, with no code twice: A has 6, 11, 16 and 21, E has 10, 15,
        // 20 and 25, and the 0 in front is the covered card.
        for (int code = 6; const char* name : {"A", "B", "C", "D", "E"}) {
            watched.push_back(
                {name, {{"AGC", 300}, {"A", true}, {"Arr", Codes{0, code, code + 5, code + 10, code + 15}}}});
            ++code;
        }
        client.snapshot("vtable", watched);
        look.after(0.5);
        EXPECT_EQ(hiddenCards(client), "");
    });
}

TEST(XiTo, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::XiTo, .hand = "xito", .check = raisesWithinHisGold});
}
