/*
 * Plays hands of a shedding game through server messages and checks buttons, card places, the time
 * ring and the result board. A hand begins with a deal, which needs about 1.5 seconds of stage
 * time before the player can act, and ends with finish. The result may also arrive in mid-deal,
 * and the table has to cope with both.
 */
#include "support/SheddingClient.h"
#include "support/trials/Replay.h"

namespace {

const Codes hand{46, 1, 7, 26, 29, 33, 32, 16, 2, 3};

// In plays, # parts the winning plays and ; the cards within one; stakes gives their numbers in
// the same order. A wins 12,500 whatever the own result is.
void finish(TableClient& client, const std::string& plays, const std::string& stakes, int own = -500) {
    const std::vector<json::Object> results{{{"N", "A"}, {"M", 12'500}, {"V", 12}, {"AG", 112'500}},
                                            {{"N", "me"}, {"M", own}, {"V", 12}, {"AG", 99'500}}};
    client.hear(
        {{"evt", "finish"}, {"data", json::Object::Part(results).text()}, {"ArrC", plays}, {"ArrM", stakes}});
}

}  // namespace

TEST(CuoiKhun, WhoLeadsCannotPassAndSortsBothWays) {
    SheddingClient client(GameId::CuoiKhun);
    const auto& table = client.table<SheddingTable>();
    client.deal(hand, "me");
    client.stage.run(1.52);
    EXPECT_TRUE(client.panel().play->shown() && !client.panel().pass->shown() && client.shows("10"));

    client.tap(client.card(7));
    client.tap(table.sortButton());
    // This tap has to be ignored, or the row would already go on to its second order.
    client.tap(table.sortButton());  // while the cards move
    client.stage.run(0.2);
    EXPECT_EQ(table.ownHand().codes(), (Codes{1, 2, 3, 7, 16, 26, 29, 32, 33, 46}));
    EXPECT_TRUE(isAt(*client.card(7), {276 + 3 * 92.16f, 198.7f}));
    client.tap(table.sortButton());
    // The second order goes by rank, (code - 1) % 13 + 1, and then by code: 7, 33 and 46 all have
    // rank 7, while 26 has rank 13 and comes last.
    EXPECT_EQ(table.ownHand().codes(), (Codes{1, 2, 3, 16, 29, 32, 7, 33, 46, 26}));

    client.plays("me", {7}, "B");
    client.plays("B", {9}, "me");
    EXPECT_TRUE(client.panel().pass->shown() && client.shows("9"));
    // Nothing was tapped since 7 left the hand, so the client raised these three by itself.
    EXPECT_EQ(client.raised(), (Codes{1, 2, 3}));
}

TEST(CuoiKhun, TheRingWarns) {
    SheddingClient client(GameId::CuoiKhun);
    client.deal(hand, "A");
    client.stage.run(1.52 + 11.4);
    // The looks come 11.4, 11.6 and 17.4 seconds after the deal, so the ring turns orange between
    // the first two and red before the third.
    for (const auto& [color, lasts] : {std::pair{Color::green, 0.2}, {Color::orange, 5.8}, {Color::red, 0}}) {
        EXPECT_EQ(client.seatView("A").parts().ring->color(), color);
        client.stage.run(lasts);
    }
}

TEST(CuoiKhun, EachWinningPlayHasItsOwnNumber) {
    // The numbers differ, so each text finds one label. In "3##4" the third stake still belongs to
    // card 4 although the second play is empty. A play of ten cards has the board to itself: card
    // 11 isn't shown.
    const struct {
        const char *plays, *stakes;
        int code;
        Vec2 card;
        const char* number;
        Vec2 at;
    } boards[]{
        {"3;16;29", "2", 29, {504, 360}, "+2", {556.5f, 360}},
        {"3##4", "1#2#3", 4, {384, 300}, "+3", {444, 300}},
        {"1#2#3#4#5#6#7", "1#1#1#4", 7, {832, 312}, "+4", {444, 252}},
        {"1;2;3;4;5;6;7;8;9;10#11", "6#1", 10, {976, 360}, "+6", {1062.4f, 360}},
    };
    SheddingClient client(GameId::CuoiKhun);
    for (const auto& board : boards) {
        finish(client, board.plays, board.stakes);
        EXPECT_TRUE(isAt(*client.card(board.code), board.card)) << board.plays;
        EXPECT_TRUE(isAt(*client.stage.shown(board.number), board.at)) << board.plays;
        EXPECT_FALSE(client.card(11));
        client.stage.run(8);
        EXPECT_FALSE(client.card(board.code));
    }
}

TEST(CuoiKhun, WhoLosesInMidDealKeepsHisCards) {
    for (const int own : {-500, 500}) {
        SheddingClient client(GameId::CuoiKhun);
        client.deal(hand, "me");
        client.stage.run(0.5);
        finish(client, "40;41;42;43;44", "5", own);
        // The winning cards lie there at once, but the gold is told later.
        EXPECT_TRUE(client.card(40) && !client.shows("+12,500"));
        client.stage.run(1.5);
        EXPECT_TRUE(client.card(40) && client.shows("+12,500") && client.says("cuoikhun_sanh5_cungchat"));
        // Card 46 is in the own hand and not on the board, so finding it means that the hand still
        // lies there. A winner's hand is gone by then.
        EXPECT_EQ(client.card(46) != nullptr, own < 0);
    }
}

TEST(CuoiKhun, IsReadableInEveryWindow) {
    inEveryWindow("cuoikhun", GameId::CuoiKhun, {}, [](TableClient& client, const auto& look) {
        client.snapshot("stable", {"A", "me", "Bình", "Cường", "Dũng"});
        client.hear({{"evt", "lc"}, {"Arr", hand}, {"NName", "A"}});
        client.hear({{"evt", "dc"}, {"N", "A"}, {"Arr", Codes{31}}, {"NN", "me"}});
        client.stage.run(13);
        look();
        finish(client, "1;2;3#4;17;30#5;6;7#8;9;10#14;15;16#21;22;23#40;41;42", "1#1#2#1#1#3#1");
        client.stage.run(3);
        look();
        client.hear({{"evt", "lc"}, {"Arr", hand}, {"NName", "A"}});
        // Comes straight after the deal, so the long play is laid out while the hand is still on
        // its way.
        finish(client, "40;41;42;43;44;5;18;9;24;13", "5");
        client.stage.run(4.5);
        look();
    });
}

TEST(CuoiKhun, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::CuoiKhun, .hand = "cuoikhun", .check = cardsAddUp});
}
