// Sam and TienLen, played message by message.
#include "Shedder.h"
#include "gui/sam/GameView.h"

namespace {

// K 9 3 4 6 7 | 7 8 2 2
const Codes samHand{11, 20, 1, 2, 4, 5, 18, 19, 13, 26};
const Codes tienLenHand{52, 1, 2, 3, 17, 18, 19, 33, 34, 35, 10, 11, 12};

void begin(Shedder& client, const char* first) {
    client.deal(samHand);
    client.stage.run(2);
    client.hear({{"evt", "sdc"}, {"N", first}, {"sam", 0}});
}

}  // namespace

TEST(Sam, TheDealEndsInTheCall) {
    Shedder client(GameId::Sam);
    const auto& table = client.table<Sam_GameView>();
    client.deal(samHand);
    client.hear({{"evt", "asam"}, {"N", "A"}, {"sam", 1}});
    client.stage.run(1.5);
    client.stage.touch(client.card(11));
    EXPECT_FALSE(table.samButton->shown());
    EXPECT_EQ(client.selected(), Codes{});

    client.stage.run(0.02);
    EXPECT_TRUE(isAt(*client.card(11), {301.6f, 178.7f}));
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
    Shedder client(GameId::Sam);
    begin(client, "me");
    for (const int code : {18, 4, 5, 4}) client.tap(client.card(code));
    EXPECT_TRUE(client.beckons(client.panel().play));
    client.tap(client.panel().play);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","Arr":[18,5]})"});

    client.plays("me", {11}, "B");  // the server has played for him
    EXPECT_EQ(client.selected(), Codes{});
    EXPECT_TRUE(isAt(*client.card(20), {301.6f, 178.7f}));
    EXPECT_TRUE(isAt(*client.card(18), {301.6f + 5 * 92.16f, 178.7f}));
    EXPECT_FALSE(client.panel().play->shown() || client.panel().pass->shown());
}

TEST(Sam, TwosAreNotKeptForLast) {
    Shedder client(GameId::Sam);
    begin(client, "me");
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
    Shedder client(GameId::Sam);
    begin(client, "A");
    client.plays("A", {31}, "me");
    EXPECT_EQ(client.selected(), Codes{11});
    EXPECT_TRUE(isAt(*client.card(11), {301.6f, 198.7f}));
    EXPECT_TRUE(client.beckons(client.panel().play));
    client.tap(client.panel().pass);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"cc"})"});

    client.plays("A", {39, 52}, "me");
    EXPECT_TRUE(client.beckons(client.panel().pass));
    EXPECT_FALSE(client.panel().play->shown());
    client.tap(client.card(1));
    EXPECT_TRUE(client.panel().play->shown());
}

TEST(Sam, ARoundEndsWhenTheTurnComesBack) {
    for (const bool leaderLeft : {false, true}) {
        Shedder client(GameId::Sam);
        begin(client, "A");
        client.plays("A", {31}, "me");
        client.tap(client.panel().pass);
        client.passes("me", "B");
        if (leaderLeft) client.leaves("A");
        client.passes("B", leaderLeft ? "me" : "A");
        EXPECT_EQ(client.selected(), Codes{});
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
    Shedder client(GameId::Sam);
    begin(client, "B");
    client.plays("B", {39}, "A", 2);
    EXPECT_FALSE(client.shows("+200"));
    client.plays("A", {3, 16, 29, 42}, "me", 2000);
    EXPECT_TRUE(client.shows("+200000") && client.shows("-200000"));
    EXPECT_EQ(client.seatView("A").getMoney(), 300'000);
    EXPECT_EQ(client.seatView("B").getMoney(), 0);
    EXPECT_EQ(client.game.getPlayer("B")->gold, 100'000);
}

TEST(Shedding, ResultsAreNamed) {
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
        Shedder client(result.game);
        client.deal(tienLenHand);
        client.stage.run(2);
        client.hear({{"evt", "sdc"}, {"N", "A"}, {"sam", result.sam}});
        if (result.hasPlayed) client.plays("A", {40}, "B");
        client.finish({{{"N", "A"}, {"M", result.amount}, {"V", result.kind}, {"ArrCard", Codes{41}}}});
        EXPECT_TRUE(client.says(result.key)) << result.key;
        EXPECT_TRUE(client.shows((result.amount > 0 ? "+" : "") + std::to_string(result.amount)));
        EXPECT_TRUE(client.card(41));
    }
}

TEST(TienLen, AHandThatWinsByItselfWaitsForTheLastCard) {
    Shedder client(GameId::TienLen);
    client.deal(tienLenHand, "me");
    client.stage.run(0.5);
    client.finish({{{"N", "A"}, {"M", 12'500}, {"V", 6}, {"AG", 7}, {"ArrCard", Codes(20, 40)}}});
    client.stage.run(1.25);
    EXPECT_FALSE(client.says("binh_sanhrong") || client.table().buttons().back->shown());
    client.stage.run(0.01);
    EXPECT_TRUE(client.says("binh_sanhrong") && client.shows("+12,500") && client.card(40));
    EXPECT_FALSE(client.onTurn("me") || client.panel().pass->shown());
    EXPECT_EQ(client.game.user.gold, 100'000);
    client.stage.run(5);
    EXPECT_TRUE(client.table().buttons().ready->shown());
}

TEST(TienLen, TheFirstTurnBeginsWithTheLastCardOrWithAQuickerMove) {
    Shedder client(GameId::TienLen, {"A", "me"});
    client.deal(tienLenHand, "me");
    client.stage.run(1.75);
    EXPECT_FALSE(client.onTurn("me"));
    client.stage.run(0.01);
    EXPECT_TRUE(isAt(*client.cards().front(), {750, 576}));
    client.tap(client.panel().play);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","Arr":[]})"});

    client.finish({});
    client.deal(tienLenHand, "A");
    client.plays("A", {40}, "me");
    EXPECT_EQ(client.selected(), Codes{52});
    client.stage.run(1);
    EXPECT_TRUE(client.onTurn("me"));
    EXPECT_EQ(client.cards().size(), 26U);
}

TEST(Shedding, WhoHasNoCardsWatches) {
    TableClient client(GameId::Sam);
    client.snapshot("vtable", {{"A", {{"Arr", Codes(7)}}}, {"B", {{"Arr", Codes(4)}}}});
    EXPECT_EQ(std::ranges::count_if(client.cards(),
                                    [](const CardPtr& card) {
                                        const Vec2 way = card->position() - Vec2{640, 360};
                                        return std::abs(way.x) <= 50 && std::abs(way.y) <= 50;
                                    }),
              9);
    client.hear({{"evt", "lc"}, {"Arr", Codes{1, 2, 3, 4, 5, 6, 7, 8, 9, 0}}});
    client.stage.run(2);
    EXPECT_EQ(client.table().state(), SeatedTable::Watching);
    EXPECT_EQ(client.cards().size(), 20U);
    EXPECT_FALSE(client.table<Sam_GameView>().samButton->shown());
}

TEST(Shedding, SamIsReadableInEveryWindow) {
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
        std::vector<json::Object> results{{{"N", "me"}, {"M", 4000}, {"AG", 104'000}}};
        for (const char* name : {"Anh", "Bình", "Cường", "Dũng"})
            results.push_back(
                {{"N", name}, {"M", -1000}, {"V", 10}, {"AG", 99'000}, {"ArrCard", tienLenHand}});
        client.finish(results);
        client.stage.run(3);
        look();
    });
}

TEST(Shedding, TienLenIsReadableInEveryWindow) {
    inEveryWindow("tienlen", GameId::TienLen, {}, [](TableClient& client, const auto& look) {
        client.snapshot("stable", {"Anh", "me"});
        look();
        client.joins("Bình");
        client.joins("Cường");
        client.hear({{"evt", "lc"}, {"Arr", tienLenHand}, {"NName", "Anh"}});
        client.stage.run(2);
        client.hear({{"evt", "dc"}, {"N", "Anh"}, {"Arr", Codes{27, 28, 29}}, {"NN", "me"}});
        client.stage.run(3);
        look();
        client.finish({{{"N", "me"}, {"M", 0}, {"AG", 100'000}},
                       {{"N", "Bình"}, {"M", -500}, {"AG", 99'500}, {"ArrCard", tienLenHand}},
                       {{"N", "Cường"}, {"M", 500}, {"V", 4}, {"AG", 100'500}, {"ArrCard", tienLenHand}}});
        client.stage.run(3);
        look();
    });
}
