// What all betting games do alike.
#include "gui/table/cards/HandNames.h"
#include "support/BettingClient.h"

using namespace betting_test;

namespace {

constexpr int everyGame[]{GameId::Poker, GameId::XiTo, GameId::Lieng, GameId::Pokerquelm};

}  // namespace

// The first half tests the arithmetic alone, the second the same arithmetic behind the buttons of
// a Poker table.
TEST(Betting, ARaiseIsChosenWithSliderAndSteps) {
    rules::Raise raise{.range = 1000, .step = 200};
    // The numbers fit a slider whose ends lie at 2 and 98 percent: 3 gives 1/96 of 1000, cut to
    // 10, and 97 gives 95/96, cut to 989. Beyond the ends the amount stays at 0 or 1000.
    for (const auto& [percent, amount] : {std::pair{3, 10}, {50, 500}, {97, 989}, {99, 1000}, {0, 0}}) {
        raise.slide(percent);
        EXPECT_EQ(raise.amount, amount);
    }
    // A step of 200 would lead to 1100. The amount stops at the range of 1000 and the percentage
    // at 98, the slider's full end.
    raise.amount = 900;
    raise.plus();
    EXPECT_EQ(std::pair(raise.amount, raise.percent), std::pair(std::int64_t{1000}, 98));

    BettingClient client(GameId::Poker, {"A", withGold("me", 1200), "B"});
    const RaisePanel& panel = *client.panel().raisePanel;
    const auto& chat = client.table().buttons().chat;
    client.deal("me");
    client.tap(client.panel().raise);
    for (const auto& button : {panel.minus, panel.confirm}) client.tap(button);
    client.opens("me");
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_FALSE(chat->enabled());
    // The panel is still open, so raise is not tapped again. Of his 1200 gold 200 go into the
    // call, which leaves 1000. The middle of the slider is 500, and two steps up and one down add
    // 100. The message names these 600 on top of the call, while the server reports the total of
    // 800.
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
    // He has put in 900 of 1200. The first quick button takes the remaining 300, and since that is
    // everything, the message carries no amount.
    for (const auto& button : {client.panel().raise, panel.quick.at(0), panel.confirm}) client.tap(button);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"ba"})"});
    client.bets("me", 1200, "A");
    EXPECT_TRUE(client.says("tat_tay") && !client.offersChoices());
}

// The server would read a larger amount as another one. "All" names none.
TEST(Betting, NoRaiseIsAboveTheLargestBet) {
    const std::string limit = R"({"M":2147483647,"evt":"bm"})", all = R"({"evt":"ba"})";
    // More than 2'147'483'647, so the limit of the message is reached long before his gold runs
    // out.
    const std::int64_t rich = 9'000'000'000;
    for (const int game : {GameId::Poker, GameId::Lieng, GameId::Pokerquelm}) {
        SCOPED_TRACE(game);
        BettingClient client(game, {{"A", {{"AG", rich}}}, {"me", {{"AG", rich}}}, "B"});
        const RaisePanel& panel = *client.panel().raisePanel;
        const auto raise = [&](const std::vector<std::shared_ptr<Button>>& buttons, int percent) {
            // Each use starts a new turn, and the pot of 2'000'000'000 makes the quick amounts
            // large as well.
            client.bets("A", 100, "me", 2'000'000'000);
            client.tap(client.panel().raise);
            client.stage.touch(panel.slider->toScene({panel.slider->size().width * percent / 100, 10}));
            for (const auto& button : buttons) client.tap(button);
            return client.sent();
        };
        client.deal("me", game == GameId::Poker ? "[13,1]" : "[5,12,1]");
        EXPECT_EQ(raise({panel.confirm}, 99), Texts{limit});
        EXPECT_EQ(raise({panel.plus, panel.confirm}, 99), Texts{limit});
        if (game == GameId::Pokerquelm) {
            // Here the quick button sends without confirm. Twice the pot is about 4'000'000'000,
            // which is cut to the limit.
            EXPECT_EQ(raise({panel.quick.at(3)}, 50), Texts{limit}) << "of twice the pot";
        } else {
            // The first quick button stands for everything. One step down turns it into a plain
            // amount again, still far above the limit and therefore cut; left as it is, it goes
            // out as "ba".
            EXPECT_EQ(raise({panel.quick.at(0), panel.minus, panel.confirm}, 50), Texts{limit});
            EXPECT_EQ(raise({panel.quick.at(0), panel.confirm}, 50), Texts{all});
        }
    }
}

// The price of 12'500 is far above his 450. He may still call, the message is the ordinary one,
// and his tag shows the 450 he really puts in.
TEST(Betting, ACallThatTakesEverythingIsStillACall) {
    BettingClient client(GameId::Poker, {"A", withGold("me", 450), "B"});
    client.deal("A");
    client.bets("A", 12'500, "me");
    EXPECT_EQ(client.tag("A"), "$12.5K tangtiento_l.png");
    EXPECT_TRUE(client.says("xito_tattay") && !client.panel().raise->shown());
    client.tap(client.panel().call);
    EXPECT_EQ(client.sent(), callIt);
    EXPECT_EQ(client.tag("me"), "$450 tattay_l.png");
    EXPECT_EQ(client.gold("me"), 0);

    client.bets("me", 450, "B");
    // New gold is booked on his seat but does not bring him back into the betting of this hand.
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 5000}});
    EXPECT_EQ(client.gold("me"), 5000);
    EXPECT_FALSE(client.offersChoices()) << "he is all in, whatever comes later";
}

TEST(Betting, GoldThatComesInMidHandCanBeBet) {
    BettingClient client(GameId::Poker, {"A", withGold("me", 450), "B"});
    client.deal("A");
    client.bets("A", 12'500, "me");
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 50'000}});
    // He has already put in 100, so 12'500 costs him 12'400. With 50'000 he can pay that and has
    // gold left to raise with.
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "12400 ?") && client.panel().raise->shown());
    client.tap(client.panel().call);
    client.bets("me", 12'500, "B");
    EXPECT_TRUE(client.offersChoices());
}

TEST(Betting, WhoHasPutInAllAsAnAnteIsStillAskedIfTheServerDoes) {
    for (const int game : {GameId::Lieng, GameId::Pokerquelm}) {
        SCOPED_TRACE(game);
        BettingClient client(game, {"A", withGold("me", 100), "B"});
        client.deal("A", "[5,12,1]");
        EXPECT_TRUE(client.says("tat_tay") && !client.offersChoices());
        // The deal has taken his whole 100 and he is offered no choices. A turn that names him is
        // still his to answer, with fold and call but without raise.
        client.bets("A", 100, "me");
        EXPECT_TRUE(client.asked() && !client.panel().raise->shown());
        client.tap(client.panel().call);
        EXPECT_EQ(client.sent(), callIt);
        client.bets("me", 100, "B");
        EXPECT_FALSE(client.asked() || client.offersChoices());
    }
}

// A choice made ahead is sent by itself when the turn arrives. Check-or-fold turns into a fold if
// there is something to pay, and a plain call is dropped if the price has gone up since it was
// chosen. Call-any and fold hold at whatever price comes.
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
    BettingClient client(GameId::Poker);
    for (const auto& [before, choice, after, sent] : cases) {
        // All cases share one client, so each deal must also clear what the case before has left.
        client.deal("B");
        client.bets("B", before, "A");
        // Check-or-fold is offered while nothing is to be paid: his own 200 match B's 200, but not
        // 300.
        EXPECT_EQ(client.panel().option(Choice::CheckOrFold)->shown(), before == 200);
        client.tap(client.panel().option(choice));
        client.bets("A", after, "me");
        EXPECT_EQ(client.sent(), sent) << before << " then " << after;
        // Where nothing was sent by itself, he has to be asked.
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
    BettingClient client(GameId::Poker, {"A", "me", "B", "C"});
    client.deal("B");
    // From here on B's bet of 900 and that of an unknown name must not raise the price, which
    // stays at 200 below. Their "NN" still moves the turn on.
    client.folds("B", "me");
    client.bets("B", 900, "A");
    client.bets("nobody", 900, "me");
    EXPECT_EQ(client.tag("B"), CFS("xito_up") + " up_l.png");
    EXPECT_TRUE(client.shows(CFS("xito_theo$") + "200 ?"));
    client.tap(client.panel().fold);
    // The turn moves before the server has answered his fold, and it passes over B, who sits next
    // but is out.
    EXPECT_TRUE(client.onTurn("C"));
    client.folds("me", "C");
    client.opens("me");
    EXPECT_FALSE(client.asked() || client.offersChoices());
}

TEST(Betting, WhatTheServerHasDoneForHimCountsAndNotHisLateMove) {
    for (const int game : everyGame) {
        SCOPED_TRACE(game);
        BettingClient client(game);
        // Carries both "Arr" and "data", so that the same message deals a hand in each of the four
        // games.
        client.hear({{"evt", "lc"}, {"Arr", "[5,12,1]"}, {"data", "[5,12]"}, {"Dealer", "A"}});
        client.stage.run(2);
        client.bets("A", 300, "me");
        const std::int64_t gold = client.gold("me");
        client.tap(client.panel().fold);
        EXPECT_FALSE(client.offersChoices());
        // 100'000 less the gold he has left is what he had already put in, so the server reports
        // the same total as before. That overrules the fold he has just tapped: his choices, his
        // cards and his bright seat come back.
        client.bets("me", 100'000 - gold, "B");
        EXPECT_TRUE(client.offersChoices() && client.card(5) && client.card(12));
        EXPECT_EQ(client.seatView("me").parts().dimmed->color(), Color::white);

        client.bets("B", 600, "me");
        const RaisePanel& panel = *client.panel().raisePanel;
        for (const auto& button : {client.panel().raise, panel.plus, panel.confirm}) client.tap(button);
        // The late fold and the raise, since nothing has been taken from the list in between.
        EXPECT_EQ(client.sent().size(), 2U);
        client.folds("me", "A");
        // The raise had been booked ahead. As the server folds him instead, his gold returns to
        // what it was before.
        EXPECT_EQ(client.gold("me"), gold);
        EXPECT_FALSE(client.offersChoices());
    }
}

TEST(Betting, WhoSitsDownInMidHandSeesItAndPlaysTheNextOne) {
    for (const int game : everyGame) {
        SCOPED_TRACE(game);
        BettingClient client(game);
        client.bets("A", 300, "B", 600);
        // A seat starts with 100'000, so a total of 300 leaves 99'700 even though this client saw
        // no deal.
        EXPECT_EQ(client.gold("A"), 99'700);
        EXPECT_TRUE(client.onTurn("B"));
        client.bets("B", 300, "me");
        // The turn names him, but he has no part in this hand, so he is asked nothing and is free
        // to leave.
        EXPECT_FALSE(client.asked() || client.offersChoices());
        EXPECT_TRUE(client.table().mayLeave());
        client.joins("C");
        client.finish({result("A", 300), result("B", -300)});
        client.stage.run(5.1);
        EXPECT_EQ(client.seated(), (Texts{"A", "me", "B", "C"}));

        client.hear({{"evt", "lc"}, {"Arr", "[5,12,1]"}, {"data", "[5,12]"}, {"Dealer", "A"}});
        client.bets("A", 200, "me");
        EXPECT_TRUE(client.asked());
    }
}

// The snapshot restores bets and cards but does not say whose turn it is. The client therefore
// offers the moves at once and lets the server's next message settle the matter.
TEST(Betting, WhoComesBackInMidHandHasHisCardsHisBetAndHisMoves) {
    const auto sitter = [](const char* name, int bet, const Codes& cards) {
        return Sitter(name, {{"AGC", bet}, {"A", true}, {"Arr", cards}});
    };
    for (const int game : everyGame) {
        SCOPED_TRACE(game);
        // No opening snapshot here: the one below must be the first that the client gets.
        BettingClient client(game, {});
        client.snapshot("vtable", {sitter("A", 200, {0, 0, 0}), sitter("me", 100, {5, 12, 1}),
                                   sitter("B", 200, {0, 0, 0})});
        EXPECT_EQ(client.seated(), (Texts{"A", "me", "B"}));
        EXPECT_EQ(client.table().state(), SeatedTable::Hand);
        EXPECT_TRUE(client.card(5) && client.card(12));
        EXPECT_EQ(client.gold("me"), 99'900);
        EXPECT_TRUE(client.asked()) << "it may be his turn";
        client.tap(client.panel().fold);
        EXPECT_EQ(client.sent(), fold);
        EXPECT_FALSE(client.says("xito_up") || client.asked()) << "only the server knows whether it was";
        // A's bet passes the turn to B and says nothing of a fold, so he is still in and may
        // choose ahead.
        client.bets("A", 300, "B");
        EXPECT_TRUE(client.offersChoices());
        client.bets("B", 300, "me");
        // The price is 300 and the snapshot gave him 100.
        EXPECT_TRUE(client.shows(CFS("xito_theo$") + "200 ?"));
        client.tap(client.panel().call);
        EXPECT_EQ(client.sent(), callIt);
        client.stage.back();
        EXPECT_EQ(client.sent(), Texts{}) << "he stays for the hand, like everybody";
    }
}

TEST(Betting, OnePointIsNoPluralInEnglish) {
    const BettingClient client(GameId::Lieng);
    ConfigLoader::getInstance().read(R"({"ConfigClient":{"lieng_diem":"points"}})");
    EXPECT_EQ(pointsText(1), "1 point");
    EXPECT_EQ(pointsText(9), "9 points");
}

// In Xi To two seats leave one place beside his own, hence one invitation, and seven seats show
// four. Poker shows eight even at a table for two. With no seats the count must be 0 and not fall
// below it.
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
