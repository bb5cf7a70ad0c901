/*
 * Drives a Sam table with server messages and touches, then looks at the raised cards, the buttons
 * and the text sent back. A game goes from the deal through the call, in which a player may
 * announce sam, to the turns; begin() skips to the first turn. Times and positions are exact
 * because dealing, closing up and clearing run on the stage's clock. The last tests draw the table
 * in every window and replay nonsense.
 */
#include "engine/base/Files.h"
#include "gui/sam/GameView.h"
#include "support/SheddingClient.h"
#include "support/trials/Replay.h"

namespace {

// K 9 3 4 6 7 | 7 8 2 2
const Codes samHand{11, 20, 1, 2, 4, 5, 18, 19, 13, 26};

// Two seconds outlast the deal; the message then ends the call and names who starts. Codes run
// from 3 to 2 in each suit, 13 to a suit, so 20 is 13 + 7, a nine.
void begin(SheddingClient& client, const char* first) {
    client.deal(samHand);
    client.stage.run(2);
    client.hear({{"evt", "sdc"}, {"N", first}, {"sam", 0}});
}

}  // namespace

TEST(Sam, TheDealEndsInTheCall) {
    SheddingClient client(GameId::Sam);
    const auto& table = client.table<Sam_GameView>();
    client.deal(samHand);
    // A calls while cards are still flying. The button and the touch on a card must wait for the
    // end of the deal, but the call itself is remembered: A is the one no longer on turn
    // afterwards.
    client.hear({{"evt", "asam"}, {"N", "A"}, {"sam", 1}});
    client.stage.run(1.5);
    client.stage.touch(client.card(11));
    EXPECT_FALSE(table.samButton->shown());
    EXPECT_EQ(client.raised(), Codes{});

    client.stage.run(0.02);
    EXPECT_TRUE(isAt(*client.card(11), {301.6f, 178.7f}));
    // Ten cards lie 92.16 apart, so the last is nine steps from the first.
    EXPECT_TRUE(isAt(*client.card(26), {301.6f + 9 * 92.16f, 178.7f}));
    EXPECT_TRUE(isAt(client.seatView("me"), {118.4f, 136.8f}));
    EXPECT_TRUE(client.onTurn("me") && client.onTurn("B") && !client.onTurn("A"));
    client.tap(table.samButton);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"asam","N":"me","sam":"2"})"});

    client.hear({{"evt", "sdc"}, {"N", "A"}, {"sam", 0}});
    EXPECT_FALSE(table.samButton->shown() || table.noSamButton->shown());
    EXPECT_TRUE(client.onTurn("A") && !client.onTurn("me") && !client.onTurn("B"));
}

TEST(Sam, CardsGoOutInTheOrderTheyWereTouchedAndTheHandClosesUp) {
    SheddingClient client(GameId::Sam);
    begin(client, "me");
    // The second touch on 4 puts it down again, which leaves 18 and 5 in the order they were
    // touched.
    for (const int code : {18, 4, 5, 4}) client.tap(client.card(code));
    EXPECT_TRUE(client.beckons(client.panel().play));
    client.tap(client.panel().play);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","Arr":[18,5]})"});

    client.plays("me", {11}, "B");  // the server has played for him
    EXPECT_EQ(client.raised(), Codes{});
    EXPECT_TRUE(isAt(*client.card(20), {301.6f, 178.7f}));
    // Without 11 the hand starts at 20, and 18 moves up to the sixth place, five steps along.
    EXPECT_TRUE(isAt(*client.card(18), {301.6f + 5 * 92.16f, 178.7f}));
    EXPECT_FALSE(client.panel().play->shown() || client.panel().pass->shown());
}

TEST(Sam, TwosAreNotKeptForLast) {
    SheddingClient client(GameId::Sam);
    begin(client, "me");
    // Left are 5, 13 and 26. Playing the seven would leave nothing but twos, so it is stopped with
    // a dialog and nothing is sent.
    client.plays("me", {11, 20, 1, 2, 4, 18, 19}, "me");
    client.tap(client.card(5));
    client.tap(client.panel().play);
    EXPECT_EQ(client.dialog(), CFS("sam_khongdanh2"));
    EXPECT_EQ(client.sent(), Texts{});

    client.closeDialog();
    client.plays("me", {13, 26}, "B");
    EXPECT_TRUE(client.shows("Báo 1") && client.stage.heard("sounds/thuadicung.mp3"));
}

TEST(Sam, TheHintProposesAndBindsNobody) {
    SheddingClient client(GameId::Sam);
    begin(client, "A");
    // 31 is a seven. The king is proposed and stands 20 higher than the other cards, but passing
    // stays possible.
    client.plays("A", {31}, "me");
    EXPECT_EQ(client.raised(), Codes{11});
    EXPECT_TRUE(isAt(*client.card(11), {301.6f, 198.7f}));
    EXPECT_TRUE(client.beckons(client.panel().play));
    client.tap(client.panel().pass);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"cc"})"});

    // A pair of twos that this hand cannot beat: now the pass button beckons, and play appears
    // only once he touches a card.
    client.plays("A", {39, 52}, "me");
    EXPECT_TRUE(client.beckons(client.panel().pass));
    EXPECT_FALSE(client.panel().play->shown());
    client.tap(client.card(1));
    EXPECT_TRUE(client.panel().play->shown());
}

TEST(Sam, ARoundEndsWhenTheTurnComesBack) {
    for (const bool leaderLeft : {false, true}) {
        SheddingClient client(GameId::Sam);
        begin(client, "A");
        client.plays("A", {31}, "me");
        client.tap(client.panel().pass);
        client.passes("me", "B");
        // When the leader has gone, the round must end at the next player instead, or it would
        // wait for a turn that never comes.
        if (leaderLeft) client.leaves("A");
        client.passes("B", leaderLeft ? "me" : "A");
        EXPECT_EQ(client.raised(), Codes{});
        // The passed seat is still grey after 0.49 seconds and white by 0.99. The played card
        // outlives that and is gone by 1.29.
        client.stage.run(0.49);
        EXPECT_EQ(client.seatView("B").parts().dimmed->color(), Color::grey);
        client.stage.run(0.5);
        EXPECT_EQ(client.seatView("B").parts().dimmed->color(), Color::white);
        EXPECT_TRUE(client.card(31));
        client.stage.run(0.3);
        EXPECT_FALSE(client.card(31));
    }
}

TEST(Sam, GoldForACutIsOnlyShown) {
    SheddingClient client(GameId::Sam);
    begin(client, "B");
    client.plays("B", {39}, "A", 2);
    EXPECT_FALSE(client.shows("+200"));
    // The stake counts a hundredfold: 2,000 makes 200,000. A shows 100,000 more than that, while
    // B, who has only 100,000, stops at 0. The gold kept in the game does not change.
    client.plays("A", {3, 16, 29, 42}, "me", 2000);
    EXPECT_TRUE(client.shows("+200000") && client.shows("-200000"));
    EXPECT_EQ(client.seatView("A").getMoney(), 300'000);
    EXPECT_EQ(client.seatView("B").getMoney(), 0);
    EXPECT_EQ(client.game.getPlayer("B")->gold, 100'000);

    client.plays("B", {4, 17, 30, 43}, "me", 1500);  // on top of the first
    // 300,000 - 150,000, as the second cut runs the other way.
    EXPECT_EQ(client.seatView("A").getMoney(), 150'000);
    client.hear({{"evt", "am"}, {"N", "B"}, {"M", 150'000}});
    // 100,000 of real gold plus the payment of 150,000. What was only shown is dropped at this
    // point, or the cut would count again.
    EXPECT_EQ(client.seatView("B").getMoney(), 250'000) << "paid, it counts once";
    client.finish({{{"N", "A"}, {"M", 100}, {"AG", 150'100}}, {{"N", "B"}, {"M", -100}, {"AG", 50'400}}});
    EXPECT_EQ(client.seatView("A").getMoney(), 150'100);
}

TEST(Sam, IsReadableInEveryWindow) {
    inEveryWindow("sam", GameId::Sam, {}, [](TableClient& client, const auto& look) {
        client.snapshot("stable", {"Anh", "me", "Bình", "Cường", "Dũng"});
        client.hear({{"evt", "lc"}, {"Arr", samHand}});
        client.stage.run(1.1);
        look();
        client.hear({{"evt", "asam"}, {"N", "Anh"}, {"sam", 1}});
        client.stage.run(3);
        look();
        client.hear({{"evt", "dc"}, {"N", "Cường"}, {"Arr", Codes{27, 28, 29}}, {"NN", "Dũng"}});
        client.hear({{"evt", "cc"}, {"N", "Dũng"}, {"NN", "me"}});
        client.stage.run(3);
        look();
        // One window width changes to English midway, so texts from here on are measured in both
        // languages.
        if (client.stage.size().width == 1600) client.texts.read(Files::read("en/config/texts.json").value());
        client.hear({{"evt", "dc"}, {"N", "Bình"}, {"Arr", Codes{1, 2, 3, 4, 5, 6, 7, 8, 9}}, {"NN", "me"}});
        client.stage.run(1);
        look();
        client.hear({{"evt", "cc"}, {"N", "me"}, {"NN", "Bình"}});
        client.stage.run(1);
        std::vector<json::Object> results{{{"N", "me"}, {"M", 4000}, {"AG", 104'000}}};
        for (const char* name : {"Anh", "Bình", "Cường", "Dũng"})
            results.push_back(
                {{"N", name}, {"M", -1000}, {"V", 10}, {"AG", 99'000}, {"ArrCard", thirteenCards}});
        client.finish(results);
        client.stage.run(3);
        look();
    });
}

TEST(Sam, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Sam, .hand = "sam", .check = cardsAddUp});
}
