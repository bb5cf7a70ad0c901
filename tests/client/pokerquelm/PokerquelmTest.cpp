/*
 * Plays hands of the Pokerquelm table against a scripted server and checks cards, ribbons, pot,
 * spotlight and bets. Quelm seats the players for one of two types of table: type 0 deals two
 * cards and a third later, type 1 deals three at once. The tests send server events, move the
 * stage's clock and compare the view before and after. Many expectations hold only inside a short
 * span of time, so a changed run shifts all the checks after it.
 */
#include "gui/pokerquelm/GameView.h"
#include "rules/Chips.h"
#include "support/BettingClient.h"
#include "support/trials/Replay.h"

using namespace betting_test;

namespace {

struct Quelm : BettingClient {
    // The base starts without sitters, because the type has to arrive in the same snapshot as the
    // people.
    explicit Quelm(int type, const std::vector<Sitter>& sitters = {"A", "me", "B", "C"})
        : BettingClient(GameId::Pokerquelm, {}) {
        snapshot("stable", sitters, {{"T", type}});
    }
    const Pokerquelm_GameView& view() const { return table<Pokerquelm_GameView>(); }
    std::string counter() const {
        std::string text;
        for (const auto& digit : view().counter().digits()) text += digit->text();
        return text;
    }
    // Gives the text of a shown ribbon, or "none" both for a missing and for a hidden one. Gold is
    // told from plain only by the name of the picture.
    std::string ribbon(const char* name) const {
        const auto& ribbon = table().seatOf<PokerquelmSeat>(name)->ribbon;
        if (!ribbon || !ribbon->shown()) return "none";
        return ribbon->text() + (ribbon->picture()->name.ends_with("2.png") ? " in gold" : "");
    }
    // Compares the first card's place over a tenth of a second, so each call also moves the clock
    // that later checks rely on.
    bool ownCardsShake() {
        const Vec2 before = seat("me").cards[0]->position();
        stage.run(0.1);
        return seat("me").cards[0]->position() != before;
    }
};

}  // namespace

TEST(Pokerquelm, InvitationsFollowTheSizeOfTheTable) {
    // One seat is the player's own: 4 seats leave 3 invitations, and -1 leads to a table of nine
    // with 8.
    for (const auto& [seats, invitations] : {std::pair{4, 3}, {-1, 8}}) {
        TableClient client(GameId::Pokerquelm, {.seats = seats});
        client.snapshot("ctable", {"me"});
        EXPECT_EQ(std::ranges::count_if(client.table().buttons().invites, &Node::shown), invitations);
        EXPECT_TRUE(isAt(*client.table().buttons().invites[2], {1182, 237.6f}));
    }
}

TEST(Pokerquelm, TheThirdCardComesOnceAndLiesWhereItWouldHaveBeenDealt) {
    Vec2 dealtAtOnce;
    {
        Quelm client(1);
        client.deal("A", "[1,14,27]");
        // This hand already has its three cards, so the extra one is ignored: four sitters times
        // three make 12.
        client.thirdCard(5);
        client.stage.run(2);
        EXPECT_EQ(client.cards().size(), 12u);
        dealtAtOnce = client.card(27)->position();
    }
    Quelm client(0);
    client.deal("A", "[1,14]");
    // Four players have put in 100 each before anybody bets.
    EXPECT_EQ(client.counter(), "0000000400");
    client.stage.run(1.05);
    EXPECT_EQ(client.ribbon("me"), "none");
    client.stage.run(0.1);
    EXPECT_EQ(client.ribbon("me"), points(4));
    client.folds("A", "");
    // A fold chosen in advance belongs to the round in which it was chosen. The third card opens a
    // new round and must clear it, or the player would fold unasked.
    client.tap(client.panel().option(Choice::Fold));
    // Only the first code, 27, becomes his card; the 5 is dropped. A has folded, so three hands of
    // three cards remain.
    for (const int code : {27, 5}) client.thirdCard(code);
    client.stage.run(1);
    EXPECT_EQ(client.ribbon("me"), CFS("xito_xam"));
    EXPECT_TRUE(isAt(*client.card(27), dealtAtOnce));
    EXPECT_EQ(client.cards().size(), 9u);
    EXPECT_EQ(client.view().betting().choice, Choice::None);

    client.deal("A", "[1,14]");
    client.stage.run(2);
    // A hidden third card takes its place in the hand but cannot be counted, so the ribbon keeps
    // the points of the first two.
    client.thirdCard(0);
    EXPECT_EQ(codesOf(client.seat("me").cards), (Codes{1, 14, 0}));
    EXPECT_EQ(client.ribbon("me"), points(4));
}

TEST(Pokerquelm, ABetBecomesChipsAndDigits) {
    // The largest chip that fits is taken each time, and a rest below 10 is dropped: 99 gives 50,
    // 20, 20 and loses 9. Four thousand becomes two chips of 2000. Huge pots stop at 40 chips,
    // however much is left.
    EXPECT_EQ(rules::potChips(99), (Codes{50, 20, 20}));
    EXPECT_EQ(rules::potChips(1'234'567),
              (Codes{1'000'000, 200'000, 20'000, 10'000, 2000, 2000, 500, 50, 10}));
    EXPECT_EQ(rules::potChips(300'000'000), Codes(6, 50'000'000));
    EXPECT_EQ(rules::potChips(1'000'000'000'000'000), Codes(40, 50'000'000));
    EXPECT_EQ(rules::potChips(5), Codes{});

    Quelm client(0);
    client.deal("A", "[1,14]");
    client.bets("A", 170, "B", 1234);
    client.stage.run(1.3);
    EXPECT_EQ(client.view().heap().children().size(), 6u);
    client.bets("B", 170, "C", 1334);
    client.stage.run(0.2);
    std::string pulsing;
    for (const auto& digit : client.view().counter().digits())
        if (digit->scale() > 0.9f) pulsing += digit->text();
    // From 1234 to 1334 only the hundreds change, yet every digit from there down pulses, which
    // gives 3, 3, 4.
    EXPECT_EQ(pulsing, "334");
    // The counter has ten digits. This pot needs eleven, so it shows all nines instead of cutting
    // a digit off.
    client.bets("C", 170, "A", 12'345'678'901);
    EXPECT_EQ(client.counter(), "9999999999");
}

TEST(Pokerquelm, SharesOfThePotAreSentAtOnceAndCountOnTheEcho) {
    // Share 0 is half the pot, 5000 of 10,000. Share 1 is three quarters rounded down, 249 of 333.
    // Share 4 sends "ba", which carries no amount. A share of an empty pot sends nothing.
    const struct {
        int pot, share;
        Texts sent;
    } cases[]{{10'000, 0, {R"({"M":5000,"evt":"bm"})"}},
              {10'000, 4, {R"({"evt":"ba"})"}},
              {333, 1, {R"({"M":249,"evt":"bm"})"}},
              {0, 2, {}}};
    Quelm client(0, {"A", withGold("me", 30'100)});
    const RaisePanel& panel = *client.panel().raisePanel;
    for (const auto& [pot, share, sent] : cases) {
        client.deal("A", "[1,14]");
        client.bets("A", 100, "me", pot);
        client.tap(client.panel().raise);
        client.tap(panel.quick.at(share));
        EXPECT_EQ(client.sent(), sent);
        // After the stake of 100 he has 30,000, and the sent bet takes nothing off until the
        // server repeats it.
        EXPECT_EQ(client.gold("me"), 30'000);
    }
    EXPECT_TRUE(isAt(*client.panel().fold, {861.2f, 32}));
    EXPECT_EQ(panel.allInMark->opacity(), 0);
    // The panel is still open because the last case sent nothing. The far end of the slider stands
    // for all his gold, and confirming there sends "ba" rather than a bet of 30,000.
    client.stage.touch(panel.slider->toScene({panel.slider->size().width - 1, 13}));
    client.stage.run(0.15);
    EXPECT_TRUE(client.shows("30,000"));
    EXPECT_EQ(panel.allInMark->opacity(), 255);
    client.tap(panel.confirm);
    client.opens("me");
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"ba"})"});
}

TEST(Pokerquelm, SpotlightAndShakingBelongToTheTurn) {
    Quelm client(0, {"me", "A"});
    client.deal("me", "[1,14]");
    EXPECT_NEAR(client.view().spotlight().rotation(), 196.5, 0.1);
    client.tap(client.panel().call);
    client.opens("me");  // asks him once more
    EXPECT_TRUE(client.asked());
    client.stage.run(5);
    client.bets("me", 100, "A");
    client.stage.run(0.1);
    // A tenth of a second into the swing the light is about halfway: 149.6 is the middle between
    // 196.5 and 102.7. The wide tolerance allows for the moment of measuring.
    EXPECT_NEAR(client.view().spotlight().rotation(), 149.6, 5);
    client.stage.run(4.9);
    EXPECT_NEAR(client.view().spotlight().rotation(), 102.7, 0.1);
    client.bets("A", 200, "me");
    // The first look covers 12.7 to 12.8 seconds of his turn, the second begins at about 13.1, so
    // the shaking has to start in between.
    client.stage.run(12.7);
    EXPECT_FALSE(client.ownCardsShake());
    client.stage.run(0.3);
    EXPECT_TRUE(client.ownCardsShake());
    client.tap(client.panel().fold);
    // The turn is still his until the server answers, but having decided is enough to calm the
    // cards.
    EXPECT_TRUE(client.onTurn("me") && !client.ownCardsShake());
}

TEST(Pokerquelm, TheShowdownFromRibbonsToAPromisedLeave) {
    Quelm client(1);
    client.deal("A", "[10,11,12]");
    client.stage.run(2);
    client.tap(client.table().buttons().back);
    EXPECT_TRUE(client.says("waiting_back"));
    EXPECT_EQ(client.table().buttons().chat->color(), Color::grey);
    // Both hands are of one suit, but only that of "me" is also a sequence. Gold marks a winner, B
    // loses and gets a plain ribbon, and C, who has no result, gets none.
    client.finish({result("me", 100), result("A", 1300, {23, 24, 25}), result("B", -100, {1, 3, 7})});
    EXPECT_EQ(client.counter(), "0000000000");
    EXPECT_EQ(client.ribbon("me"), CFS("xito_thungphasanh") + " in gold");
    EXPECT_EQ(client.ribbon("B"), CFS("xito_thung"));
    EXPECT_EQ(client.ribbon("C"), "none");
    EXPECT_TRUE(client.stage.heard("sounds/nhat.mp3") && !client.card(1));
    client.stage.run(1.95);
    EXPECT_TRUE(isAt(*client.card(1), {1182 - 36, 237.6f + 49}));
    EXPECT_TRUE(isAt(*client.card(25), {384 + 36, 612 + 49}));
    const auto& chips = client.view().heap().children();
    for (const auto& [name, taken] : {std::pair{"me", 1}, {"A", 3}}) {
        const Vec2 seat = client.seat(name).at;
        // Chips have no owner, so whoever is within 60 points of a seat's middle counts as having
        // got them: one chip for 100, three for 1300.
        const auto isThere = [seat](const auto& chip) { return (chip->position() - seat).length() < 60; };
        EXPECT_EQ(std::ranges::count_if(chips, isThere), taken);
    }
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.run(0.5);
    EXPECT_EQ(client.sent(), leaveRequest);
    EXPECT_TRUE(client.shows("+1300") && !client.shows("-100"));
    client.stage.run(1.6);
    EXPECT_TRUE(client.cards().empty() && client.ribbon("me") == "none");
    EXPECT_EQ(client.analyst.events.size(), 1u);  // the finish, and no start
}

TEST(Pokerquelm, NobodyDealsToAWatcher) {
    BettingClient client(GameId::Pokerquelm, {});
    const auto sitter = [](const char* name, bool in) {
        return Sitter(name, {{"AGC", 200}, {"A", in}, {"Arr", Codes{0, 0}}});
    };
    client.snapshot("vtable", {sitter("A", true), sitter("B", false), sitter("C", true)});
    // In a running hand this code would be the player's third card. A watcher has no hand, so the
    // six hidden cards of the sitters stay as they are.
    client.thirdCard(7);
    client.opens("A");
    client.stage.run(1);
    EXPECT_EQ(codesOf(client.cards()), Codes(6));
    EXPECT_FALSE(client.asked() || client.offersChoices());
}

TEST(Pokerquelm, IsReadableInEveryWindow) {
    lookAtThreeCards("pokerquelm", GameId::Pokerquelm);
}

TEST(Pokerquelm, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Pokerquelm, .hand = "pokerquelm", .check = raisesWithinHisGold});
}
