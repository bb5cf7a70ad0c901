/*
 * Plays Poker hands against a scripted server and checks what the player sees, hears and sends. A
 * test seats people in a BettingClient, speaks for the server through deal, board, bets and
 * finish, and reads tags, gold, cards and sent messages. Cards, results and a promised leave come
 * with a delay, so the length and order of the stage runs between two checks are part of what is
 * tested. The last two tests look at a full table in several window sizes and replay disturbed
 * traffic.
 */
#include "gui/poker/GameView.h"
#include "support/BettingClient.h"
#include "support/trials/Replay.h"

using namespace betting_test;

TEST(Poker, TheBlindsFollowFromTheDealerAndAreDueAtOnce) {
    BettingClient client(GameId::Poker, {withGold("A", 60), "me", "C", "D"});
    EXPECT_TRUE(isAt(client.seatView("C"), {1177.6f, 187.2f}));
    // The seats run A, me, C, D. With C as dealer the small blind falls to D, the big blind goes
    // round to A, and "me" is the first to be asked.
    client.deal("C");
    EXPECT_EQ(client.tag("D"), "$100 small_chip_l.png");
    EXPECT_EQ(client.tag("A"), "$200 big_chip_l.png");
    EXPECT_EQ(client.tag("me"), "$0 tiencuoc_l.png");
    EXPECT_EQ(client.gold("D"), 99'900);
    // A had only 60 and owes 200: his tag names the full blind while his gold stops at zero.
    EXPECT_EQ(client.gold("A"), 0);
    EXPECT_TRUE(client.onTurn("me") && client.asked() && !client.offersChoices());
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "200 ?"));
    EXPECT_TRUE(isAt(*client.panel().call, {1033.6f, 31}));
    EXPECT_TRUE(isAt(*client.panel().option(Choice::Fold), {789.1f, 56.8f}));

    client.stage.run(1.3);
    // The last own card may not lie there after 1.3 seconds but must after 1.6, which pins the
    // pace of the deal.
    EXPECT_FALSE(client.card(13));
    client.stage.run(0.3);
    ASSERT_TRUE(client.card(13));
    EXPECT_NEAR(client.card(13)->scale(), 0.79, 0.001);
    EXPECT_TRUE(isAt(*client.seat("C").cards[0], {1087.4f, 242.2f}));
    EXPECT_TRUE(isAt(*client.seat("C").tag, {1103.9f, 296.2f}));

    client.tap(client.panel().call);
    EXPECT_EQ(client.sent(), callIt);
    // The tag follows the tap at once, before the server has confirmed the call.
    EXPECT_EQ(client.tag("me"), "$200 tiencuoc_l.png");
    EXPECT_FALSE(client.asked() || client.offersChoices());
    client.bets("me", 200, "C");
    // Choices made in advance are offered only while somebody else is on turn, so they appear now
    // that C has it.
    EXPECT_TRUE(client.offersChoices() && client.onTurn("C"));
    client.hear({{"evt", "am"}, {"N", "D"}, {"M", 5000}});
    EXPECT_EQ(client.gold("D"), 104'900);
}

TEST(Poker, OnlyNewCardsOfTheBoardTurnOver) {
    BettingClient client(GameId::Poker);
    client.deal("A");
    // A code of 0 marks a card that still lies face down, so counting zeros counts the new cards.
    // A repeated board turns nothing. Of the seven codes in the last list only the fifth, 52, is
    // new: 7 and 8 are beyond the five places and are dropped.
    for (const auto& [cards, turning] :
         {std::pair{"[5,18,31]", 3}, {"[5,18,31,44]", 1}, {"[5,18,31,44]", 0}, {"[5,18,31,44,52,7,8]", 1}}) {
        client.board(cards);
        EXPECT_EQ(std::ranges::count(codesOf(client.table<Poker_GameView>().boardCards()), 0), turning);
        client.stage.run(0.5);
    }
    EXPECT_TRUE(isAt(*client.card(5), {350.9f, 360}));
    EXPECT_NEAR(client.card(52)->scale(), 0.95, 0.001);
    EXPECT_FALSE(client.card(7));
}

TEST(Poker, WhoSitsDownInMidHandSeesTheBoard) {
    BettingClient client(GameId::Poker);
    // No deal comes first: the board must appear for a hand whose beginning this client never saw.
    client.board("[5,18,31]");
    client.stage.run(0.6);
    EXPECT_TRUE(client.card(5) && client.card(31));
    client.finish({result("A", 100), result("B", -100)});
    client.stage.run(4.1);
    EXPECT_TRUE(client.cards().empty() && client.table().state() == SeatedTable::Waiting);
}

TEST(Poker, EachWinnerGetsHisOwnChipsAndAPromisedLeaveGoesOutAfterTwoSeconds) {
    BettingClient client(GameId::Poker);
    client.deal("A");
    client.tap(client.table().buttons().back);
    EXPECT_TRUE(client.says("waiting_back"));
    const Codes board{15, 29, 43, 21, 38, 13};  // with one of the own cards once more
    // Codes 13 apart share a rank, so A's 2 and 28 make three of a kind with the 15 on the board.
    client.finish(
        {result("A", 300, {2, 28}, board), result("B", 200, {0, 0}, board), result("me", -500, {}, board)});
    client.stage.run(0.7);
    for (const char* text : {"$300", "$200", "+300", "-500"}) EXPECT_TRUE(client.shows(text)) << text;
    EXPECT_TRUE(client.says("xito_xam") && client.says("xito_mau") && client.card(28));
    EXPECT_EQ(client.game.user.gold, 99'500);
    EXPECT_EQ(client.gold("me"), 99'500);
    EXPECT_TRUE(client.stage.heard("sounds/bet.mp3"));
    // Together with the 0.7 seconds above this is 1.9 after the finish, just too early for the
    // promised leave. The next 0.2 pass the two-second mark.
    client.stage.run(1.2);
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.run(0.2);
    EXPECT_EQ(client.sent(), leaveRequest);
    client.stage.run(2);
    EXPECT_TRUE(client.cards().empty() && client.table().settled());
}

TEST(Poker, AWatcherSeesTheBetsAndIsNeverAsked) {
    BettingClient client(GameId::Poker, {});
    const auto sitter = [](const char* name, int bet, bool in) {
        return Sitter(name, {{"AGC", bet}, {"A", in}, {"Arr", Codes{0, 0}}});
    };
    // Three sitters with two hidden cards each give six zeros. D has an empty hand and adds
    // nothing until the next deal, when the count rises to eight.
    client.snapshot("vtable", {sitter("A", 200, true),
                               sitter("B", 100, false),
                               sitter("C", 100'000, true),
                               {"D", {{"A", true}, {"Arr", Codes{}}}}});  // who waits for the next hand
    EXPECT_EQ(client.tag("A"), "$200 tiencuoc_l.png");
    EXPECT_TRUE(client.says("xito_up") && client.says("tat_tay"));
    EXPECT_EQ(codesOf(client.cards()), Codes(6));
    // The turn goes to a name that has no seat here, which must not open the betting panel.
    client.bets("A", 300, "me");
    EXPECT_FALSE(client.asked() || client.offersChoices());

    client.deal("C", "[0,0]");
    EXPECT_EQ(client.tag("A"), "$200 big_chip_l.png");
    EXPECT_EQ(client.cards().size(), 8u);
    EXPECT_FALSE(client.asked() || client.offersChoices());
}

TEST(Poker, IsReadableInEveryWindow) {
    inEveryWindow("poker", GameId::Poker, {}, [](TableClient& client, const auto& look) {
        const Dealer server{client};
        client.snapshot("stable", {"me", "A"});
        server.deal("me");
        look.after(1.5);
        for (const char* name : {"B", "C", "D", "E", "F", "G", "H"}) client.joins(name);
        server.deal("A");
        server.board("[5,18,31,44,52]");
        server.bets("D", 12'500, "E");
        server.folds("E", "F");
        server.bets("G", 100'000, "me");
        look.after(2.7);
        EXPECT_EQ(hiddenCards(client), "");
        server.bets("G", 20'000, "me");
        client.tap(server.panel().raise);
        look.after(0.5);
        std::vector<json::Object> results;
        // Codes 6+i and 19+i give every sitter a pair that meets neither the board nor a
        // neighbour's cards. Indexes 3 and 7 win, so gains and losses are both on the picture.
        for (int i = 0; const std::string& name : client.seated()) {
            results.push_back(
                result(name.c_str(), i % 4 == 3 ? 42'000 : -12'000, {6 + i, 19 + i}, {5, 18, 31, 44, 52}));
            ++i;
        }
        client.finish(results);
        look.after(0.75);
        EXPECT_EQ(hiddenCards(client), "");
    });
}

TEST(Poker, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Poker, .hand = "poker", .check = raisesWithinHisGold});
}
