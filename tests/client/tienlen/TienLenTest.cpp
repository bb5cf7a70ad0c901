/*
 * Plays hands of one card game against a simulated client and checks what the table shows at
 * chosen moments. deal, plays, finish and hear stand for the server's messages, and stage.run()
 * moves the clock, so the order of messages and runs is what each timing check rests on. The last
 * two cases draw a full table in several windows and replay a hand with a check on its cards.
 */
#include "support/SheddingClient.h"
#include "support/trials/Replay.h"

TEST(TienLen, AHandThatWinsByItselfWaitsForTheLastCard) {
    SheddingClient client(GameId::TienLen);
    client.deal(thirteenCards, "me");
    client.stage.run(0.5);
    client.finish({{{"N", "A"}, {"M", 12'500}, {"V", 6}, {"AG", 7}, {"ArrCard", Codes(20, 40)}}});
    client.stage.run(1.25);
    EXPECT_FALSE(client.says("binh_sanhrong") || client.table().buttons().back->shown());
    // The wait counts from the deal: 0.5 + 1.25 = 1.75 s is still too early, and 0.01 s more is
    // enough.
    client.stage.run(0.01);
    EXPECT_TRUE(client.says("binh_sanhrong") && client.shows("+12,500") && client.card(40));
    EXPECT_FALSE(client.onTurn("me") || client.panel().pass->shown());
    // The result names A alone, so its AG of 7 must not become the user's gold.
    EXPECT_EQ(client.game.user.gold, 100'000);
    client.stage.run(5);
    EXPECT_TRUE(client.table().buttons().ready->shown());
}

TEST(TienLen, TheFirstTurnBeginsWithTheLastCardOrWithAQuickerMove) {
    SheddingClient client(GameId::TienLen, {"A", "me"});
    client.deal(thirteenCards, "me");
    client.stage.run(1.75);
    EXPECT_FALSE(client.onTurn("me"));
    client.stage.run(0.01);
    EXPECT_TRUE(isAt(*client.cards().front(), {750, 576}));
    client.tap(client.panel().play);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","Arr":[]})"});

    client.finish({});
    client.deal(thirteenCards, "A");
    // No time has run since the deal, so this move cuts the dealing short: after 1 s, less than
    // the 1.75 s above, the turn is already the user's.
    client.plays("A", {40}, "me");
    EXPECT_EQ(client.raised(), Codes{52});
    client.stage.run(1);
    EXPECT_TRUE(client.onTurn("me"));
    EXPECT_EQ(client.cards().size(), 26U);
}

TEST(TienLen, IsReadableInEveryWindow) {
    inEveryWindow("tienlen", GameId::TienLen, {}, [](TableClient& client, const auto& look) {
        client.snapshot("stable", {"Anh", "me"});
        look();
        client.joins("Bình");
        client.joins("Cường");
        client.hear({{"evt", "lc"}, {"Arr", thirteenCards}, {"NName", "Anh"}});
        client.stage.run(2);
        client.hear({{"evt", "dc"}, {"N", "Anh"}, {"Arr", Codes{27, 28, 29}}, {"NN", "me"}});
        client.stage.run(3);
        look();
        client.finish({{{"N", "me"}, {"M", 0}, {"AG", 100'000}},
                       {{"N", "Anh"}, {"M", -500}, {"AG", 99'500}, {"ArrCard", thirteenCards}},
                       {{"N", "Bình"}, {"M", -500}, {"AG", 99'500}, {"ArrCard", thirteenCards}},
                       {{"N", "Cường"}, {"M", 500}, {"V", 4}, {"AG", 100'500}, {"ArrCard", thirteenCards}}});
        client.stage.run(3);
        look();
    });
}

TEST(TienLen, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::TienLen, .hand = "tienlen", .check = cardsAddUp});
}
