/*
 * Plays hands of Pay Pock against a client that is fed the server's messages, and checks what the
 * table then shows and sends. PayPockClient seats the players as it is built, so a test goes on
 * with a deal, perhaps opened cards, and a finish. The clock moves as a test runs the stage, which
 * makes the waits between messages part of the case: a finish right after a deal falls into the
 * flight of the cards.
 */
#include <gtest/gtest.h>

#include "gui/paypock/GameView.h"
#include "gui/paypock/Seat.h"
#include "support/CardsInSight.h"
#include "support/trials/Replay.h"

namespace {

using Against = std::vector<std::pair<const char*, int>>;

// The amount in against is what name won from the other, so a loss is negative; gold is his total
// after the hand. AG carries both, on two levels of the message.
json::Object result(const char* name, int gold, const rules::Codes& cards, const Against& against = {}) {
    std::vector<json::Object> duels;
    for (const auto& [other, won] : against) duels.push_back({{"N", other}, {"AG", won}});
    return {{"N", name}, {"AG", gold}, {"ArrCard", cards}, {"ArrF", duels}};
}

const std::vector<Sitter> nine{"A", "B", "C", "me", "D", "E", "F", "G", "H"};

struct PayPockClient : TableClient {
    explicit PayPockClient(const std::vector<Sitter>& sitters = {"A", {"me", {{"AG", 5000}}}, "C"},
                           const char* event = "stable")
        : TableClient(GameId::PayPock) {
        snapshot(event, sitters);
    }
    PayPock_GameView& view() const { return table<PayPock_GameView>(); }
    const std::vector<CardPtr>& cardsOf(const char* name) const {
        return table().seatOf<PayPockSeat>(name)->cards;
    }
    // The codes travel as text inside the message, not as an array, so a test can also send half a
    // list.
    void deal(const char* codes = "[5,18]") { hear({{"evt", "lc"}, {"data", codes}}); }
    void opens(const char* name, const char* codes) {
        hear("opencard", json::Object{{"N", name}, {"Arr", codes}});
    }
    // Seen by me: 100 lost to A and 200 won from C, so 5000 ends at 5100. Both sides of a duel
    // tell it, with opposite signs.
    void finishAgainstBoth() {
        finish({result("A", 7000, {11, 12}, {{"me", 100}}),
                result("me", 5100, {5, 18}, {{"C", 200}, {"A", -100}}),
                result("C", 3000, {9, 26}, {{"me", -200}})});
    }
};

}  // namespace

TEST(PayPock, DealsTwoBacksToEachAndThenOffersALook) {
    PayPockClient client;
    EXPECT_TRUE(isAt(client.seatView("C"), {1177.6f, 187.2f}));
    EXPECT_TRUE(isAt(client.seatView("A"), {928, 612}));
    client.deal();
    EXPECT_EQ(client.seatView("me").getMoney(), 4900);
    EXPECT_FALSE(client.view().buttons().back->shown());
    client.stage.run(1.15);
    EXPECT_TRUE(isAt(*client.cardsOf("C")[0], {1031.4f, 297.2f}));
    EXPECT_TRUE(isAt(*client.cardsOf("C")[1], {1064.4f, 297.2f}));
    EXPECT_EQ(codesOf(client.cards()), rules::Codes(6));
    EXPECT_FALSE(client.view().peekButton->shown());
    client.stage.run(0.05);

    client.tap(client.view().peekButton);
    client.stage.run(0.5);
    EXPECT_EQ(codesOf(client.cardsOf("me")), (rules::Codes{5, 18}));
    EXPECT_NEAR(client.card(5)->scale(), 0.96, 1e-4);
    // Peeking stays on the client; the server hears of the cards when the other button turns them
    // over.
    EXPECT_EQ(client.sent(), Texts{});
    client.tap(client.view().turnOverButton);
    EXPECT_TRUE(client.card(5)) << "they turn only once";
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"opcard"})"});
    EXPECT_FALSE(client.view().peekButton->shown() || client.view().turnOverButton->shown());
}

TEST(PayPock, AnothersCardsOpenOnce) {
    PayPockClient client;
    client.deal();
    // Of these four messages one counts: A's second pair comes too late, his own cards are not
    // opened this way, and C's list has a single code. Two of six cards are open, four stay backs.
    client.opens("A", "[1,13]");  // while they still fly
    client.opens("A", "[2,3]");
    client.opens("me", "[5,18]");
    client.opens("C", "[7]");
    client.stage.run(1);
    EXPECT_TRUE(client.sprite("img/card/a_1bich.png"));
    EXPECT_TRUE(isAt(*client.sprite("img/card/a_13bich.png"), {816.3f, 542}));
    EXPECT_EQ(std::ranges::count(codesOf(client.cards()), 0), 4);
}

TEST(PayPock, WithoutTwoCardsHeWatches) {
    PayPockClient client;
    // A hand needs two different codes from the deck, so 53 leaves him watching just as the same
    // code twice does; a third code does no harm. Without a hand there are 4 cards, two each for A
    // and C, and with his own there are 6. No finish comes between the deals, so each must also
    // clear away the one before.
    for (const char* codes : {"", "[", "[5]", "[5,5]", "[5,53]", "[5,18,31]"}) {
        client.deal(codes);
        client.stage.run(1.2);
        const bool plays = codes == std::string("[5,18,31]");
        EXPECT_EQ(client.table().state(), plays ? SeatedTable::Hand : SeatedTable::Watching) << codes;
        EXPECT_EQ(client.view().peekButton->shown(), plays) << codes;
        EXPECT_EQ(client.cards().size(), plays ? 6U : 4U) << codes;
    }
}

TEST(PayPock, OpponentsComeOneAfterTheOtherAndGoldFollowsTheDuels) {
    PayPockClient client;
    client.deal();
    client.finishAgainstBoth();  // in mid-deal
    EXPECT_TRUE(isAt(*client.card(26), {1064.4f, 297.2f}));
    // The account has the final sum right away. The seat first gets its stake of 100 back, 4900 to
    // 5000, and then follows the duels: 4900 after A, 5100 after C.
    EXPECT_EQ(client.game.user.gold, 5100);
    EXPECT_EQ(client.seatView("me").getMoney(), 5000);

    client.stage.run(2.85);
    EXPECT_FALSE(client.view().peekButton->shown());
    EXPECT_TRUE(isAt(client.seatView("A"), {384, 360}));
    EXPECT_TRUE(isAt(client.seatView("me"), {768, 360}));
    EXPECT_TRUE(isAt(*client.card(12), {552, 360}));
    EXPECT_EQ(client.card(9)->color(), Color::grey);
    EXPECT_TRUE(client.says("paypock_dongchat2") && client.says("paypock_bodoi"));
    EXPECT_EQ(client.stage.shown("+100")->position().x, 384);
    EXPECT_EQ(client.stage.shown("-100")->position().x, 768);
    EXPECT_EQ(client.seatView("me").getMoney(), 4900);
    client.stage.run(1);
    EXPECT_TRUE(isAt(*client.sprite("img/coin.png"), {384, 360}));

    // A repeated finish must not start the duels again: A goes home and C's turn comes as planned.
    client.finishAgainstBoth();  // told twice
    client.stage.run(1);
    EXPECT_TRUE(isAt(client.seatView("A"), {928, 612}));
    EXPECT_TRUE(client.shows("9 " + CFS("paypock_diem")) && client.shows("+200"));
    EXPECT_EQ(client.seatView("me").getMoney(), 5100);
    // Counted from the first finish, the back button comes between 7.05 and 7.15 seconds and ready
    // by 8.05, with the cards cleared away.
    client.stage.run(2.2);
    EXPECT_FALSE(client.view().buttons().back->shown());
    client.stage.run(0.1);
    EXPECT_TRUE(client.view().buttons().back->shown());
    EXPECT_FALSE(client.view().buttons().ready->shown());
    client.stage.run(0.9);
    EXPECT_TRUE(client.view().buttons().ready->shown());
    EXPECT_TRUE(client.cards().empty());

    client.deal();
    EXPECT_EQ(client.seatView("A").getMoney(), 6900);
}

TEST(PayPock, OneSideOfADuelTellsTheOtherAndWithoutBothHeStaysAtHome) {
    PayPockClient client;
    client.deal();
    // C alone tells of his 300, which from the other side is -300. Nobody names a duel with A, so
    // he isn't moved.
    client.finish(
        {result("A", 1, {11, 12}), result("me", 4700, {5, 18}), result("C", 1, {9, 26}, {{"me", 300}})});
    client.stage.run(2.85);
    EXPECT_TRUE(isAt(client.seatView("C"), {384, 360}));
    EXPECT_TRUE(client.shows("-300"));
    client.stage.run(2);
    EXPECT_TRUE(isAt(client.seatView("A"), {928, 612}));
}

TEST(PayPock, ADealInMidDuelBringsEverybodyHome) {
    PayPockClient client;
    client.deal();
    client.finishAgainstBoth();
    client.stage.run(2.9);
    client.deal();
    client.stage.run(3);
    EXPECT_TRUE(isAt(client.seatView("A"), {928, 612}));
    EXPECT_TRUE(isAt(client.seatView("me"), {640, 108}));
    EXPECT_TRUE(isAt(client.seatView("C"), {1177.6f, 187.2f}));
    // The duels that were cut off count in full: 5100 from the result less the new stake of 100.
    EXPECT_EQ(client.seatView("me").getMoney(), 5000);
    EXPECT_FALSE(client.says("paypock_bodoi"));
    EXPECT_EQ(codesOf(client.cards()), rules::Codes(6));
}

TEST(PayPock, AWatcherSeesTheHandsButNoDuel) {
    PayPockClient client(
        {{"A", {{"AGC", 100}, {"Arr", rules::Codes{11, 12}}}}, {"C", {{"Arr", rules::Codes{0, 0}}}}},
        "vtable");
    EXPECT_EQ(codesOf(client.cards()), (rules::Codes{0, 0, 11, 12}));
    EXPECT_EQ(client.seatView("A").getMoney(), 99'900);
    client.finish({result("A", 7000, {11, 12}, {{"C", 100}}), result("C", 3000, {9, 26})});
    // He is seated while the result is still shown: at 2.6 seconds he goes on watching and C's
    // cards are there, at 2.75 he can get ready.
    client.snapshot("stable", {"A", "C", "me"});
    client.stage.run(2.6);
    EXPECT_TRUE(client.card(26));
    EXPECT_TRUE(isAt(client.seatView("A"), {1177.6f, 187.2f}));
    EXPECT_EQ(client.table().state(), SeatedTable::Watching);
    client.stage.run(0.15);
    EXPECT_TRUE(client.view().buttons().ready->shown());
}

TEST(PayPock, WhoOpensATableSitsThereAlone) {
    PayPockClient client({"me", "A"}, "ctable");
    EXPECT_EQ(client.seated(), Texts{"me"});
    EXPECT_TRUE(client.table().isHost());
}

TEST(PayPock, IsReadableInEveryWindow) {
    inEveryWindow("paypock", GameId::PayPock, {}, [](TableClient& client, const auto& look) {
        client.snapshot("stable", nine);
        // These are the codes that the loop below gives him: he is fourth, so code is 4 and the
        // pair is 10 and 23. The nine pairs run over 7 to 15 and 20 to 28, so no card comes up
        // twice.
        client.hear({{"evt", "lc"}, {"data", "[10,23]"}});
        client.stage.run(3);
        look();
        std::vector<json::Object> results;
        for (int code = 1; const Sitter& one : nine) {
            const rules::Codes cards{code + 6, code + 19};
            client.hear("opencard", json::Object{{"N", one.name}, {"Arr", json::Object::Part(cards).text()}});
            results.push_back(result(one.name.c_str(), 98'500, cards, {{"me", 1500}}));
            ++code;
        }
        client.tap(client.table<PayPock_GameView>().peekButton);
        client.stage.run(0.6);
        look();
        EXPECT_EQ(hiddenCards(client), "");
        client.finish(results);
        client.stage.run(1);
        look();
        EXPECT_EQ(hiddenCards(client), "");
        client.stage.run(2.5);
        look();
    });
}

TEST(PayPock, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::PayPock, .hand = "paypock"});
}
