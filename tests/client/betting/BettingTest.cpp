// Poker and XiTo, played message by message.
#include "Bettor.h"
#include "gui/poker/GameView.h"
#include "gui/xito/GameView.h"

using namespace betting_test;

TEST(Poker, TheBlindsFollowFromTheDealerAndAreDueAtOnce) {
    Bettor client(GameId::Poker, {withGold("A", 60), "me", "C", "D"});
    EXPECT_TRUE(isAt(client.seatView("C"), {1177.6f, 187.2f}));
    client.deal("C");
    EXPECT_EQ(client.tag("D"), "$100 small_chip_l.png");
    EXPECT_EQ(client.tag("A"), "$200 big_chip_l.png");
    EXPECT_EQ(client.tag("me"), "$0 tiencuoc_l.png");
    EXPECT_EQ(client.gold("D"), 99'900);
    EXPECT_EQ(client.gold("A"), 0);
    EXPECT_TRUE(client.onTurn("me") && client.asked() && !client.offersChoices());
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "200 ?"));
    EXPECT_TRUE(isAt(*client.panel().call, {1033.6f, 31}));
    EXPECT_TRUE(isAt(*client.panel().option(Choice::Fold), {789.1f, 56.8f}));

    client.stage.run(1.3);
    EXPECT_FALSE(client.card(13));
    client.stage.run(0.3);
    ASSERT_TRUE(client.card(13));
    EXPECT_NEAR(client.card(13)->scale(), 0.79, 0.001);
    EXPECT_TRUE(isAt(*client.seat("C").cards[0], {1087.4f, 242.2f}));
    EXPECT_TRUE(isAt(*client.seat("C").tag, {1103.9f, 296.2f}));

    client.tap(client.panel().call);
    EXPECT_EQ(client.sent(), callIt);
    EXPECT_EQ(client.tag("me"), "$200 tiencuoc_l.png");
    EXPECT_FALSE(client.asked() || client.offersChoices());
    client.bets("me", 200, "C");
    EXPECT_TRUE(client.offersChoices() && client.onTurn("C"));
    client.hear({{"evt", "am"}, {"N", "D"}, {"M", 5000}});
    EXPECT_EQ(client.gold("D"), 104'900);
}

TEST(Betting, ARaiseIsChosenWithSliderAndSteps) {
    rules::Raise raise{.range = 1000, .step = 200};
    for (const auto& [percent, amount] : {std::pair{3, 10}, {50, 500}, {97, 989}, {99, 1000}, {0, 0}}) {
        raise.slide(percent);
        EXPECT_EQ(raise.amount, amount);
    }
    raise.amount = 900;
    raise.plus();
    EXPECT_EQ(std::pair(raise.amount, raise.percent), std::pair(std::int64_t{1000}, 98));

    Bettor client(GameId::Poker, {"A", withGold("me", 1200), "B"});
    const RaisePanel& panel = *client.panel().raisePanel;
    const auto& chat = client.table().buttons().chat;
    client.deal("me");
    client.tap(client.panel().raise);
    for (const auto& button : {panel.minus, panel.confirm}) client.tap(button);
    client.opens("me");
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_FALSE(chat->enabled());
    client.tap(panel.slider);
    for (const auto& button : {panel.plus, panel.plus, panel.minus, panel.confirm}) client.tap(button);
    EXPECT_EQ(client.sent(), Texts{R"({"M":600,"evt":"bm"})"});
    client.bets("me", 800, "B");
    EXPECT_EQ(client.tag("me"), "$800 tangtiento_l.png");
    EXPECT_TRUE(chat->enabled());

    client.bets("B", 900, "me");
    client.tap(client.panel().raise);
    client.bets("me", 900, "A");  // the server has moved for him
    EXPECT_TRUE(chat->enabled() && !panel.shown() && !client.asked());
    client.opens("me");
    for (const auto& button : {client.panel().raise, panel.quick.at(0), panel.confirm}) client.tap(button);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"ba"})"});
    client.bets("me", 1200, "A");
    EXPECT_TRUE(client.says("tat_tay") && !client.offersChoices());
}

TEST(Betting, ACallThatTakesEverythingIsStillACall) {
    Bettor client(GameId::Poker, {"A", withGold("me", 450), "B"});
    client.deal("A");
    client.bets("A", 12'500, "me");
    EXPECT_EQ(client.tag("A"), "$12.5K tangtiento_l.png");
    EXPECT_TRUE(client.says("xito_tattay") && !client.panel().raise->shown());
    client.tap(client.panel().call);
    EXPECT_EQ(client.sent(), callIt);
    EXPECT_EQ(client.tag("me"), "$450 tattay_l.png");
    EXPECT_EQ(client.gold("me"), 0);
}

TEST(Betting, AChoiceActsWhenTheTurnComesUnlessThePriceHasRisen) {
    const struct {
        int before;  // B's bet when the choice is made; the own one is 200
        Choice choice;
        int after;
        Texts sent;
    } cases[]{{200, Choice::CheckOrFold, 200, callIt}, {200, Choice::CheckOrFold, 500, fold},
              {200, Choice::Call, 200, callIt},        {200, Choice::Call, 300, {}},
              {300, Choice::Call, 300, callIt},        {300, Choice::Call, 500, {}},
              {200, Choice::CallAny, 9000, callIt},    {200, Choice::Fold, 200, fold}};
    Bettor client(GameId::Poker);
    for (const auto& [before, choice, after, sent] : cases) {
        client.deal("B");
        client.bets("B", before, "A");
        EXPECT_EQ(client.panel().option(Choice::CheckOrFold)->shown(), before == 200);
        client.tap(client.panel().option(choice));
        client.bets("A", after, "me");
        EXPECT_EQ(client.sent(), sent) << before << " then " << after;
        EXPECT_EQ(client.asked(), sent.empty());
    }

    // None outlives the board, nor a round that opens with him.
    for (const bool board : {true, false}) {
        client.deal("B");
        client.tap(client.panel().option(Choice::Fold));
        board ? client.board("[5,18,31]") : client.opens("me");
        client.bets("A", 500, "me");
        EXPECT_EQ(client.sent(), Texts{});
    }
}

TEST(Betting, WhoHasFoldedOrIsUnknownChangesNoSeatButPassesTheTurn) {
    Bettor client(GameId::Poker, {"A", "me", "B", "C"});
    client.deal("B");
    client.folds("B", "me");
    client.bets("B", 900, "A");
    client.bets("nobody", 900, "me");
    EXPECT_EQ(client.tag("B"), CFS("xito_up") + " up_l.png");
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "200 ?"));
    client.tap(client.panel().fold);
    EXPECT_TRUE(client.onTurn("C"));
    client.opens("me");
    EXPECT_FALSE(client.asked() || client.offersChoices());
}

TEST(Poker, OnlyNewCardsOfTheBoardTurnOver) {
    Bettor client(GameId::Poker);
    client.deal("A");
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

TEST(Poker, EachWinnerGetsHisOwnChipsAndAPromisedLeaveGoesOutAfterTwoSeconds) {
    Bettor client(GameId::Poker);
    client.deal("A");
    client.tap(client.table().buttons().back);
    EXPECT_TRUE(client.says("waiting_back"));
    const Codes board{15, 29, 43, 21, 38, 13};  // with one of the own cards once more
    client.finish(
        {result("A", 300, {2, 28}, board), result("B", 200, {0, 0}, board), result("me", -500, {}, board)});
    client.stage.run(0.7);
    for (const char* text : {"$300", "$200", "+300", "-500"}) EXPECT_TRUE(client.shows(text)) << text;
    EXPECT_TRUE(client.says("xito_xam") && client.says("xito_mau") && client.card(28));
    EXPECT_EQ(client.game.user.gold, 99'500);
    EXPECT_EQ(client.gold("me"), 99'500);
    EXPECT_TRUE(client.stage.heard("sounds/bet.mp3"));
    client.stage.run(1.2);
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.run(0.2);
    EXPECT_EQ(client.sent(), leaveRequest);
    client.stage.run(2);
    EXPECT_TRUE(client.cards().empty() && client.table().settled());
}

TEST(Poker, AWatcherSeesTheBetsAndIsNeverAsked) {
    Bettor client(GameId::Poker, {});
    const auto sitter = [](const char* name, int bet, bool in) {
        return Sitter(name, {{"AGC", bet}, {"A", in}, {"Arr", Codes{0, 0}}});
    };
    client.snapshot("vtable", {sitter("A", 200, true), sitter("B", 100, false), sitter("C", 100'000, true)});
    EXPECT_EQ(client.tag("A"), "$200 tiencuoc_l.png");
    EXPECT_TRUE(client.says("xito_up") && client.says("tat_tay"));
    EXPECT_EQ(codesOf(client.cards()), Codes(6));
    client.bets("A", 300, "me");
    EXPECT_FALSE(client.asked() || client.offersChoices());

    client.deal("B", "[0,0]");
    EXPECT_EQ(client.tag("A"), "$200 big_chip_l.png");
    EXPECT_EQ(client.cards().size(), 6u);
    EXPECT_FALSE(client.asked() || client.offersChoices());
}

TEST(Betting, OnlyXiToCountsItsSeatsForInvitations) {
    for (const auto& [game, seats, invitations] : {std::tuple<int, int, int>{GameId::Poker, 2, 8},
                                                   {GameId::XiTo, 2, 1},
                                                   {GameId::XiTo, 7, 4},
                                                   {GameId::XiTo, 0, 0}}) {
        TableClient client(game, {.seats = seats});
        client.snapshot("ctable", {"me"});
        EXPECT_EQ(std::ranges::count_if(client.table().buttons().invites, &Node::shown), invitations)
            << seats;
    }
}

TEST(XiTo, TheCardToShowIsChosenOnceAndRowsFollowFromTheNumberOfCards) {
    Bettor client(GameId::XiTo);
    client.dealXiTo();
    client.stage.run(0.45);
    EXPECT_EQ(client.tag("A"), "$100 tiencuoc_l.png");
    EXPECT_TRUE(isAt(*client.card(5), {508.3f, 360}));
    EXPECT_TRUE(client.says("xito_chonbai") && !client.offersChoices());
    client.tap(client.card(5));
    EXPECT_EQ(client.sent(), Texts{R"({"C":5,"evt":"fc"})"});

    for (const int code : {5, 12}) client.showsCard("me", code);
    client.showsCard("B", 20);
    client.stage.run(0.6);
    EXPECT_TRUE(isAt(*client.card(5), {658.6f, 230.4f}));
    EXPECT_TRUE(isAt(*client.card(12), {602.8f, 230.4f}));
    EXPECT_EQ(client.card(12)->color(), Color::grey);
    for (const int code : {5, 20}) EXPECT_NEAR(client.card(code)->scale(), 0.9533, 0.001);
    client.tap(client.card(5));
    EXPECT_EQ(client.sent(), Texts{});

    client.opens("A");
    client.tap(client.panel().option(Choice::Fold));
    client.opens("A");
    client.folds("A", "me");
    EXPECT_TRUE(client.asked());
    for (const int code : {1, 2, 3, 4}) client.openCards({{"A", 30}, {"B", 20 + code}, {"me", code}});
    client.showsCard("B", 9);
    client.stage.run(0.5);
    EXPECT_EQ(codesOf(client.seat("A").cards), (Codes{0, 0}));
    EXPECT_EQ(codesOf(client.seat("B").cards), (Codes{0, 20, 21, 22, 23}));
    EXPECT_TRUE(isAt(*client.card(23), {1152 - 3.9f * 82 - 74.5f + 45.1f + 167.6f, 177.2f}));
    EXPECT_TRUE(isAt(*client.card(12), {546.9f, 230.4f}));

    client.finish({result("A", 0), result("B", 100, {19, 20, 21, 22, 23}), result("me", -100)});
    client.stage.run(0.6);
    EXPECT_TRUE(client.says("xito_thungphasanh") && client.says("xito_thua") && client.shows("0"));
    EXPECT_NEAR(client.card(19)->scale(), 0.9533, 0.001);
    client.stage.run(4.5);
    EXPECT_TRUE(client.cards().empty() && client.table().buttons().ready->shown());
}

TEST(XiTo, WhenAllOthersFoldNoCardTurnsAndNoHandIsNamed) {
    Bettor client(GameId::XiTo, {"A", "me"});
    client.dealXiTo();
    client.opens("me");  // his own choice never came
    client.stage.run(0.5);
    EXPECT_TRUE(isAt(*client.card(5), {602.8f, 230.4f}));
    client.stage.back();
    client.tap(client.panel().fold);
    EXPECT_EQ(client.sent(), fold);
    client.finish({result("A", 100, {1, 9}), result("me", -100)});
    client.stage.run(0.6);
    EXPECT_EQ(codesOf(client.cards()), Codes(4));
    EXPECT_TRUE(client.says("xito_thang"));
}

TEST(Poker, Pictures) {
    inEveryWindow("poker", GameId::Poker, {}, [](TableClient& client, const auto& look) {
        const Dealer server{client};
        const auto lookAfter = [&](double seconds) {
            client.stage.run(seconds);
            look();
        };
        client.snapshot("stable", {"me", "A"});
        server.deal("me");
        lookAfter(1.5);
        for (const char* name : {"B", "C", "D", "E", "F", "G", "H"}) client.joins(name);
        server.deal("A");
        server.board("[5,18,31,44,52]");
        server.bets("D", 12'500, "E");
        server.folds("E", "F");
        server.bets("G", 100'000, "me");
        lookAfter(2.7);
        server.bets("G", 20'000, "me");
        client.tap(server.panel().raise);
        lookAfter(0.5);
        std::vector<json::Object> results;
        for (int i = 0; const std::string& name : client.seated()) {
            results.push_back(
                result(name.c_str(), i % 4 == 3 ? 42'000 : -12'000, {6 + i, 19 + i}, {5, 18, 31, 44, 52}));
            ++i;
        }
        client.finish(results);
        lookAfter(0.75);
    });
}

TEST(XiTo, Pictures) {
    inEveryWindow("xito", GameId::XiTo, {}, [](TableClient& client, const auto& look) {
        const Dealer server{client};
        const auto lookAfter = [&](double seconds) {
            client.stage.run(seconds);
            look();
        };
        client.snapshot("stable", {"me", "A"});
        server.dealXiTo();
        lookAfter(0.5);
        server.showsCard("A", 3);
        server.opens("A");
        lookAfter(0.6);
        for (const char* name : {"B", "C", "D"}) client.joins(name);
        server.dealXiTo();
        for (int code = 1; const std::string& name : client.seated()) server.showsCard(name, code++);
        for (const int i : {6, 13, 20})
            server.openCards({{"me", i}, {"A", i + 1}, {"B", i + 2}, {"C", i + 3}, {"D", i + 4}});
        server.bets("A", 12'500, "me");
        lookAfter(0.6);
        client.finish({result("me", -100), result("A", 400, {28}), result("B", -100, {29}),
                       result("C", -100, {30}), result("D", -100, {31})});
        lookAfter(0.75);
    });
}
