/*
 * Places lottery and football bets through the real screens and settles them by letting time pass
 * at the portal. No result is known beforehand, so the tests bet on every outcome and check sums
 * that hold whichever one comes. The helpers share one pattern: soon() turns portal and stage by
 * turns, rest() waits for the progress display to go and closes dialogs, and goTo() and confirm()
 * end with rest().
 */
#include <gtest/gtest.h>

#include <chrono>

#include "TestPortal.h"
#include "support/ListClient.h"

namespace {

// Somebody at the practice portal, over real sockets, with the real screens.
struct Bets : testing::Test, ListClient {
    TestPortal portal;

    void SetUp() override {
        screens.showLogin();
        socket.connect(portal.address);
        socket.sendLogin({.userName = "ann", .password = "secret"});
        ASSERT_TRUE(soon([&] { return game.user.gold > 0; }));
        rest();
    }

    // Portal and client take turns until it is so, at most 5 s. The stage's web requests are carried over.
    bool soon(const std::function<bool()>& isSo) {
        using namespace std::chrono;
        const std::string host = practice::Places::read(portal.deployment).pagesHost;
        // The condition is asked before the clock and before any turn, so one that holds already
        // returns at once without serving the portal.
        for (const auto start = steady_clock::now(); !isSo();) {
            if (steady_clock::now() - start > seconds(5)) return false;
            for (std::size_t i = 0; i < stage.requests.size(); ++i)
                if (const std::string url = stage.requests[i].request.url;
                    stage.requests[i].onReply && url.find(".html") != std::string::npos)
                    stage.answer(url, portal.get(host + url));
            portal.portal.serve(5);
            stage.step(0.1);
        }
        return true;
    }
    void rest() {
        EXPECT_TRUE(soon([] { return !ProgressUtil::isShown(); }));
        stage.run(0.3);
        closeDialog();
    }
    void goTo(Vec2 tab) {
        tap(tab);
        rest();
    }
    // At the portal. Who is silent for long is thrown out, so the players speak up in between.
    void pass(double seconds, TestPlayer* other = nullptr) {
        // Time goes in steps of 10, so a length in between is rounded up: 25 lasts 30.
        for (double passed = 0; passed < seconds; passed += 10) {
            portal.portal.pass(10);
            if (other) other->send(PingPacket{1});
            int turns = 10;
            // The counter makes soon() take exactly ten turns: it is false for 10 down to 1 and
            // true at 0. Both sides can exchange what is waiting before more time passes.
            soon([&turns] { return turns-- == 0; });
        }
    }
    // Only for bets that are accepted: it waits until the gold differs from before the tap. A
    // refused bet would run into the time limit, so those are tapped directly.
    void confirm(Vec2 button) {
        const std::int64_t before = game.user.gold;
        tap(button);
        ASSERT_TRUE(soon([&] { return game.user.gold != before; }));
        rest();
    }
};

TEST_F(Bets, WhoTakesEveryNumberWinsTheLottery) {
    opened = openFeature(Feature::Lottery);
    rest();
    EXPECT_EQ(line(0, 460).size(), 8U + 27);
    goTo({520, 550});
    tap({455, 395});
    type({500, 250}, "0");
    type({500, 320}, "100");
    confirm({400, 170});
    EXPECT_EQ(line(360, 390), (Texts{"00", "100 Gold"}));

    TestPlayer bob(portal, "bob");
    // One more than the 2,000,000 he has, so it is refused and costs nothing.
    bob.ask({{"evt", "xs"}, {"T", "35"}, {"AG", 2'000'001}, {"N", "07"}});
    bob.hears("13");
    for (int number = 0; number < 100; ++number) {
        // Adding 100 and dropping the first digit keeps the leading zero: 7 becomes 107 and then
        // "07".
        bob.ask({{"evt", "xs"}, {"T", "75"}, {"AG", 100}, {"N", std::to_string(100 + number).substr(1)}});
        bob.hears("xs");
    }
    goTo({520, 550});
    EXPECT_EQ(line(320, 390), (Texts{CFS("xoso_gold_bet"), "00", "100 Gold"}));  // not bob's

    pass(practice::Lottery::period, &bob);
    // He pays 100 * 100 = 10,000, and whichever number is drawn, one bet brings 75 * 100 = 7,500.
    // That leaves 1,997,500.
    EXPECT_EQ(json::gold(bob.hears("uag"), "ag"), 2'000'000 - 10'000 + 7'500);
    goTo({996, 550});
    EXPECT_EQ(line(355, 415).at(0), "bob");
    EXPECT_EQ(line(355, 415).at(1), "7,500 Gold");
}

TEST_F(Bets, WhoTakesEveryOutcomeOfAMatchIsPaidForOne) {
    opened = openFeature(Feature::Football);
    rest();
    const std::string teams = line(50, 150).at(1);  // below two that are over
    // Three stakes of 600,000 take 1,800,000 of 2,000,000. The 200,000 left make 200,001 the
    // smallest stake that must fail below.
    for (const float odds : {940.f, 1040.f, 1140.f}) {
        goTo({odds, 100});
        type({695, 377}, "600000");
        confirm({640, 225});
    }
    EXPECT_EQ(game.user.gold, 200'000);
    goTo({940, 100});
    type({695, 377}, "200001");
    tap({640, 225});
    ASSERT_TRUE(soon([&] { return dialog() == CFS("bongda_error2"); }));
    closeDialog();
    goTo({640, 550});
    EXPECT_EQ(line(50, 350).size(), 9U);
    EXPECT_EQ(line(250, 350).at(1), teams);

    pass(2 * practice::Bookmaker::period);
    ASSERT_TRUE(soon([&] { return game.user.gold > 200'000; }));
    goTo({878, 550});
    EXPECT_EQ(line(310, 330), Texts{"ann"});
    // The stakes are long paid, so whatever the gold has risen above 200,000 must be the one
    // payout listed.
    EXPECT_EQ(line(270, 290), Texts{StringUtil::inGold(game.user.gold - 200'000)});
}

TEST_F(Bets, AHandicapIsSettledWhenTheMatchIsOver) {
    constexpr Vec2 ownBets{720, 667};
    constexpr float firstOpenMatch = 240;  // below two that are over and one that is being played
    opened = openFeature(Feature::VeloFootball);
    rest();
    for (const float side : {890.f, 1158.f}) {
        tap({side, firstOpenMatch});
        type({620, 338}, "1000");
        confirm({640, 202});
    }
    EXPECT_EQ(game.user.gold, 1'998'000);
    goTo(ownBets);
    EXPECT_EQ(line(500, 530), Texts{"1,000"});

    // Two periods, so that the match is certain to have been played to its end.
    pass(2 * practice::Bookmaker::period);
    ASSERT_TRUE(soon([&] { return game.user.gold > 1'998'000; }));
    goTo(ownBets);
    const Texts onB = line(500, 530), onA = line(416, 446);
    // Stops here unless the four texts are there; the lines below read the first two of each
    // result without looking.
    ASSERT_EQ(onA.size() + onB.size(), 4U);
    // The comma has to go first, as stoi stops at it and would read "1,950" as 1.
    const auto paid = [](const Texts& result) { return std::stoi(StringUtil::replace(result[1], ",", "")); };
    EXPECT_EQ(game.user.gold, 1'998'000 + paid(onA) + paid(onB));
    // Either both bets are drawn or exactly one is won; comparing the two answers with != rules
    // out two winners and two losers.
    EXPECT_TRUE((onA[0] == CFS("hoa") && onB[0] == onA[0]) ||
                (onA[0] == CFS("win")) != (onB[0] == CFS("win")));

    goTo({940, 667});
    EXPECT_EQ(line(450, 533).at(0), "1");
    goTo({1160, 667});
    goTo({344, 570});
    EXPECT_EQ(line(356, 440).back(), "1,000,000");
    stage.back();
    stage.run(3);
    // Back outside, the gold has to include the winnings without a new login.
    EXPECT_TRUE(shows(StringUtil::formatNumber(game.user.gold)));
}

TEST(Bookmaker, TheHandicapIsAddedToTheGoals) {
    using practice::Bookmaker;
    const auto match = std::make_shared<Bookmaker::Match>(Bookmaker::Match{
        .evenedA = 190, .evenedB = 195, .goalsA = 2, .goalsB = 1, .phase = Bookmaker::Phase::Over});
    const Bookmaker::Bet onB{nullptr, match, Bookmaker::TeamB, true, 1'000};
    // The match ends 2 to 1 for A. With 0.75, B has 1.75 and loses; with 1 it is 2 to 2 and the
    // stake of 1,000 comes back; with 1.25, B has 2.25 and wins 1,000 * 195 / 100 = 1,950. The bet
    // shares the match, so it sees each new handicap.
    for (const auto& [handicap, paid] : {std::pair{0.75, 0}, {1., 1'000}, {1.25, 1'950}}) {
        match->handicapB = handicap;
        EXPECT_EQ(onB.paid(), paid) << handicap;
    }
}

}  // namespace
