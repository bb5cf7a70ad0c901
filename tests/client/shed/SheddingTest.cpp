// What all shedding games do alike.
#include "gui/sam/GameView.h"
#include "support/SheddingClient.h"

TEST(Shedding, ResultsAreNamed) {
    // The name depends on more than the kind. Kind 10 with a loss is sam_cong for someone who
    // never played a card, but xito_thua once he has. Kind 2 is xito_tuquy in Sam and xito_thang
    // in TienLen.
    const struct {
        int game, kind, amount;
        const char* key;
        bool hasPlayed = false;
        int sam = 0;
    } results[]{
        {GameId::Sam, 0, 300, "xito_thang"},         {GameId::Sam, 0, 300, "sam_batsam", true, 1},
        {GameId::Sam, 10, -200, "sam_cong"},         {GameId::Sam, 10, -200, "xito_thua", true},
        {GameId::Sam, 7, -900, "sam_denlang"},       {GameId::Sam, 2, 900, "xito_tuquy"},
        {GameId::TienLen, 3, 500, "tienlen_tuquy2"}, {GameId::TienLen, 2, 500, "xito_thang"},
        {GameId::TienLen, 6, 0, "xito_thua"},
    };
    for (const auto& result : results) {
        SheddingClient client(result.game);
        client.deal(thirteenCards);
        client.stage.run(2);
        client.hear({{"evt", "sdc"}, {"N", "A"}, {"sam", result.sam}});
        if (result.hasPlayed) client.plays("A", {40}, "B");
        client.finish({{{"N", "A"}, {"M", result.amount}, {"V", result.kind}, {"ArrCard", Codes{41}}}});
        EXPECT_TRUE(client.says(result.key)) << result.key;
        // A minus comes with the number itself, a plus has to be added, and 0 stands without a
        // sign.
        EXPECT_TRUE(client.shows((result.amount > 0 ? "+" : "") + std::to_string(result.amount)));
        EXPECT_TRUE(client.card(41));
    }
}

TEST(Shedding, AHintGoesWithItsTurnButNotWhatHeHasTouched) {
    for (const int game : {GameId::Sam, GameId::TienLen, GameId::CuoiKhun}) {
        SCOPED_TRACE(game);
        SheddingClient client(game);
        client.deal(thirteenCards);
        client.stage.run(2);
        client.plays("A", {40}, "me");
        const Codes hint = client.raised();
        EXPECT_FALSE(hint.empty());
        client.passes("me", "B");  // his time was up
        EXPECT_EQ(client.raised(), Codes{});

        client.plays("B", {41}, "me");
        // Touching a card beside the hint makes the whole selection his own. It then survives both
        // the lost turn and the next card played, where the bare hint above went down.
        client.tap(client.card(3));
        const Codes chosen = client.raised();
        EXPECT_GT(chosen.size(), 1U);
        client.passes("me", "A");
        client.plays("A", {42}, "me");
        EXPECT_EQ(client.raised(), chosen);
    }
}

TEST(Shedding, WhoHasNoCardsWatches) {
    TableClient client(GameId::Sam);
    // Codes(7) is seven cards of code 0, unlike Codes{7}. Two Sam hands make 20 cards; 7 + 4 are
    // still held, so the other 9 must lie in the middle.
    client.snapshot("vtable", {{"A", {{"Arr", Codes(7)}}}, {"B", {{"Arr", Codes(4)}}}});
    EXPECT_EQ(std::ranges::count_if(client.cards(),
                                    [](const CardPtr& card) {
                                        const Vec2 way = card->position() - Vec2{640, 360};
                                        return std::abs(way.x) <= 50 && std::abs(way.y) <= 50;
                                    }),
              9);
    // A deal that reaches a watcher gives him no hand: the count stays 20 and no button appears.
    client.hear({{"evt", "lc"}, {"Arr", Codes{1, 2, 3, 4, 5, 6, 7, 8, 9, 0}}});
    client.stage.run(2);
    EXPECT_EQ(client.table().state(), SeatedTable::Watching);
    EXPECT_EQ(client.cards().size(), 20U);
    EXPECT_FALSE(client.table<Sam_GameView>().samButton->shown());
}

TEST(Shedding, AWatcherSeesWhatIsPlayedInHisPlace) {
    TableClient client(GameId::TienLen);
    client.snapshot("vtable", {{"A", {{"Arr", Codes(7)}}}, {"me", {{"Arr", Codes(5)}}}, "B", "C"});
    // Two hands of thirteen, counting the cards already played.
    EXPECT_EQ(client.cards().size(), 26U);  // B and C only watch
    client.hear({{"evt", "dc"}, {"N", "me"}, {"Arr", Codes{40}}, {"NN", "A"}});
    // He may leave although a player of his name is in the game, because he only watches it.
    EXPECT_TRUE(client.card(40) && client.table().mayLeave());
}
