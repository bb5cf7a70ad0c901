/*
 * Plays hands of Pokdeng at a table that is driven by server messages alone. PokdengClient opens
 * the table with a snapshot of who sits there; a hand then runs from "startdealer" through bets
 * ("bm"), the deal ("lc") and drawn cards ("bc") to the finish. The tests advance the stage's
 * clock between these steps, because cards, points and the board with the sums appear and go at
 * set times, and compare seats, texts, pictures and the packets that the player's taps send.
 */
#include <gtest/gtest.h>

#include "gui/pokdeng/GameView.h"
#include "gui/unopened/BienGioiDetail.h"
#include "support/CardsInSight.h"
#include "support/trials/Replay.h"

namespace {

using Entries = std::vector<json::Object>;

// The result is told from the side of N. With -1, "me" as N loses the amount, while "me" as NN
// wins it: the finish test shows "lose : -500 Gold" for the first and "win : 1M Gold" for the
// second.
json::Object sideBet(const char* first, const char* second, int amount, int result = 0) {
    return {{"N", first}, {"NN", second}, {"M", amount}, {"result", result}};
}

// M is the change over the whole hand, side bets included, and AG the gold afterwards: a loss of
// 300 leaves 100,000 - 300 = 99,700.
json::Object result(const std::string& name, int won, int points, const rules::Codes& cards,
                    const Entries& aside = {}, int rate = 1) {
    return {{"N", name},      {"M", won},         {"AG", 100'000 + won}, {"Rate", rate},
            {"diem", points}, {"ArrCard", cards}, {"arrBg", aside}};
}

// The event of the snapshot decides the part of "me": with "stable" he sits and plays, with
// "vtable" he watches the others.
struct PokdengClient : TableClient {
    explicit PokdengClient(const std::vector<Sitter>& sitters = {"A", "me", "B", "C"},
                           const char* event = "stable")
        : TableClient(GameId::Pokdeng) {
        snapshot(event, sitters);
    }
    Pokdeng_Button& panel() const { return *table<Pokdeng_GameView>().panel; }
    RaisePanel& betArea() const { return *panel().betArea; }
    PokdengSeat& seat(const char* name) const { return *table().seatOf<PokdengSeat>(name); }

    void betsOpen(const char* banker = "B") { hear({{"evt", "startdealer"}, {"data", banker}}); }
    void bets(const char* name, int amount) { hear({{"evt", "bm"}, {"N", name}, {"M", amount}}); }
    // The default cards 5 and 20 make 4 points, which the tests below look for as text.
    void deal(const rules::Codes& codes = {5, 20}, int rate = 1) {
        hear({{"evt", "lc"}, {"Arr", codes}, {"rate", rate}});
    }
    // Touches the slider at that percentage of its width, at half its height, and so goes through
    // the same input as a finger.
    void slide(int percent) {
        const Slider& slider = *betArea().slider;
        stage.touch(slider.toScene({slider.size().width * percent / 100, slider.size().height / 2}));
    }

    // The names of those at whose seat the part shows.
    std::string with(const std::function<const Node&(const PokdengSeatView&)>& part) const {
        // Names are joined in the order of the seats with nothing between them: "AmeC" means A, me
        // and C, and an empty text means nobody.
        std::string names;
        for (const PokdengSeat* seat : table().seats<PokdengSeat>())
            if (part(seat->widget()).shown()) names += seat->name();
        return names;
    }
    std::string rings() const {
        return with([](auto& view) -> const Node& { return *view.parts().ring; });
    }
    std::string markers() const {
        return with([](auto& view) -> const Node& { return *view.marker; });
    }
    std::string bank() const {
        return with([](auto& view) -> const Node& { return *view.bankerMark; });
    }
    bool invites() const { return std::ranges::any_of(table().buttons().invites, &Node::shown); }
};

std::string question(const char* name, const char* amount) {
    return CFS("gameplay_pokdeng_addBg") + " \n" + name + ":  \n" + amount + " Gold";
}

}  // namespace

TEST(Pokdeng, ABetIsChosenBetweenOneAndFiveStakes) {
    PokdengClient client;
    EXPECT_TRUE(client.invites() && client.panel().lamCaiButton->shown());
    EXPECT_EQ(client.markers(), "");
    client.betsOpen();
    EXPECT_FALSE(client.invites() || client.panel().lamCaiButton->shown());
    // A ring marks who still has to bet, so the banker B has none. The markers offer a side bet
    // and leave out both the banker and the player himself.
    EXPECT_EQ(client.rings(), "AmeC");
    EXPECT_EQ(client.markers(), "AC");
    EXPECT_EQ(client.bank(), "B");
    EXPECT_EQ(client.seatView("C").parts().dimmed->color(), Color::white);

    RaisePanel& bet = client.betArea();
    // Amount and slider are compared separately because they can part: the minus button changes
    // the amount to $0 while the slider stays at 2.
    const auto reads = [&](const char* amount, int percent) {
        return client.shows(amount) && bet.slider->value() == percent;
    };
    EXPECT_TRUE(reads("$100", 2));
    client.tap(bet.minus);
    EXPECT_TRUE(reads("$0", 2));
    // The slider spans one to five stakes of 100: 51 percent gives 100 + 0.51 * 400 = 304.
    client.slide(51);
    EXPECT_TRUE(reads("$304", 51));
    // The buttons move by a whole stake: half way is 300, minus makes it 200, and plus twice 400.
    client.slide(50);
    client.tap(bet.minus);
    EXPECT_TRUE(reads("$200", 50));
    client.tap(bet.plus);
    client.tap(bet.plus);
    // Another player's bet arrives while he is choosing and must not disturb his amount.
    client.bets("A", 100);
    EXPECT_TRUE(reads("$400", 69));
    client.tap(bet.confirm);
    EXPECT_EQ(client.sent(), Texts{R"({"M":400,"evt":"bm"})"});
    EXPECT_FALSE(bet.shown());
    // The panel closes on the tap, but his ring stays until the server confirms the bet with a
    // "bm" of its own. A's has come, so A's ring is gone.
    EXPECT_EQ(client.rings(), "meC");

    // A second "startdealer" starts the betting over: A has his ring and the 100 he had put in
    // back.
    client.betsOpen();  // anew
    EXPECT_EQ(client.rings(), "AmeC");
    EXPECT_EQ(client.seatView("A").getMoney(), 100'000);
    client.tap(bet.minus);
    client.tap(bet.confirm);
    EXPECT_EQ(client.sent(), Texts{R"({"M":0,"evt":"bm"})"});

    client.betsOpen("me");
    EXPECT_FALSE(bet.shown());
    EXPECT_EQ(client.markers(), "");
    // A change of banker during the bets doesn't alter who bets in this hand. The banker it began
    // with gets no panel, even when A is named; below, the player keeps his panel although he is
    // named himself.
    for (const char* next : {"A", "me"}) {
        client.hear({{"evt", "dealer"}, {"data", next}});
        EXPECT_FALSE(bet.shown());
        EXPECT_EQ(client.rings(), "ABC");
    }
    client.betsOpen("A");
    client.hear({{"evt", "dealer"}, {"data", "me"}});
    EXPECT_TRUE(bet.shown());
    EXPECT_EQ(client.rings(), "meBC");
}

TEST(Pokdeng, ChipsStayBeforeTheirSeatUntilTheFinish) {
    PokdengClient client({"me", "B", "A", "C", "D"});
    client.betsOpen();
    client.bets("A", 250);
    client.bets("C", 90'000);
    EXPECT_EQ(client.seat("A").heap->children().size(), 3U);
    EXPECT_EQ(client.seat("C").heap->children().size(), 6U);
    EXPECT_TRUE(isAt(*client.seat("A").heap, {844, 422}));
    // One more sitter shifts the seats, and a heap that already lies there has to move along with
    // its seat.
    client.joins("E");
    EXPECT_TRUE(isAt(*client.seat("A").heap, {1055.3f, 347.2f}));
    client.deal();
    // A had put in 250 of his 100,000, so 1,000 more make 100,750. The finish names nobody, yet it
    // clears the chips and gives the 250 back, which makes 101,000.
    client.hear({{"evt", "am"}, {"N", "A"}, {"M", 1000}});
    EXPECT_EQ(client.seatView("A").getMoney(), 100'750);
    EXPECT_EQ(client.cards().size(), 12U);
    client.finish({});
    EXPECT_FALSE(client.sprite(PokdengSeat::chip));
    EXPECT_EQ(client.seatView("A").getMoney(), 101'000);
}

TEST(Pokdeng, HeSeesHisPointsAndDrawsAThirdCard) {
    PokdengClient client;
    client.betsOpen();
    client.deal({5, 20}, 2);
    EXPECT_EQ(client.rings() + client.markers(), "");
    EXPECT_FALSE(client.table().buttons().back->shown());
    EXPECT_TRUE(isAt(*client.sprite("img/pokdeng/x2.png"), {559.9f, 160}));
    // The points wait until the cards have been dealt: nothing after 1.05 seconds, the text by
    // 1.15.
    client.stage.run(1.05);
    EXPECT_FALSE(client.shows("4 điểm"));
    client.stage.run(0.1);
    EXPECT_TRUE(client.shows("4 điểm"));
    client.tap(client.panel().drawButton);
    EXPECT_EQ(client.sent(), Texts{R"({"A":1,"evt":"ac"})"});
    EXPECT_FALSE(client.panel().standButton->shown());

    const Entries drawn{{{"N", "A"}, {"C", 9}, {"rate", 3}}, {{"N", "me"}, {"C", 3}, {"rate", 7}}};
    client.hear("bc", drawn);
    // The same message twice must not give anyone a fourth card: A still has three, and the
    // player's 8 points come from 5, 20 and a single 3.
    client.hear("bc", drawn);
    EXPECT_TRUE(client.shows("8 điểm"));
    client.stage.run(0.4);
    EXPECT_TRUE(isAt(*client.card(3), {693.3f, 301.7f}));
    // Round brackets make three codes of 0, where braces would make one code of 3. A 0 is a card
    // whose face isn't known here.
    EXPECT_EQ(codesOf(client.seat("A").cards), rules::Codes(3));
    EXPECT_FALSE(client.seat("me").rateBadge || client.seat("A").rateBadge);
}

TEST(Pokdeng, APokIsShownAtOnceAndStaysOpen) {
    PokdengClient client;
    client.deal({13, 6});
    client.hear("pokpok", Entries{{{"N", "C"}, {"Arr", rules::Codes{26, 7}}, {"Rate", 2}}});
    // A pok at another seat leaves the player his choice; his own, next, takes the buttons away
    // and shows a picture in place of the "8 điểm" text.
    EXPECT_TRUE(client.panel().drawButton->shown());
    client.hear("pokpok", Entries{{{"N", "me"}, {"Arr", rules::Codes{13, 6}}}});
    client.stage.run(2);
    EXPECT_FALSE(client.panel().drawButton->shown() || client.shows("8 điểm"));
    EXPECT_TRUE(isAt(*client.sprite("img/pokdeng/pok8.png"), {640, 185}));
    EXPECT_TRUE(client.sprite("img/pokdeng/pok9.png"));
    EXPECT_TRUE(isAt(*client.card(7), {844, 502}));
    EXPECT_NEAR(client.card(7)->scale(), 0.54, 1e-3);
    // The finish brings the cards of C again, which already lie open; they must still be there
    // while the others are turned.
    client.finish({result("C", 100, 9, {26, 7})});
    client.stage.run(0.6);
    EXPECT_TRUE(client.card(7));
}

TEST(Pokdeng, TheFinishNamesLosersAndSumsUpOnABoard) {
    PokdengClient client;
    client.deal();
    client.stage.run(2);
    // The main bet isn't sent but worked out: -300 in all, less the -500 lost to A, leaves a win
    // of 200. The side bet with C has result 0 and doesn't count.
    client.finish({result("me", -300, 4, {5, 20}, {sideBet("me", "A", 500, -1), sideBet("me", "C", 70)}),
                   result("A", 0, 5, {1, 15}), result("B", -300, 2, {1, 22}),
                   result("C", -1, 0, {12, 25, 38})});
    EXPECT_TRUE(client.says("xito_thang") && client.says("xito_xam"));
    EXPECT_EQ(client.stage.shown("2 điểm")->parent()->color(), Color::red);
    EXPECT_TRUE(client.stage.heard("sounds/bet.mp3"));
    EXPECT_TRUE(client.table().buttons().back->shown() && client.panel().lamCaiButton->shown());
    EXPECT_EQ(client.game.user.gold, 99'700);
    // Up to here the cards and the sums at the seats are seen. The board follows at about 3
    // seconds, the cards go before 5.1, and the board is gone by 6.1.
    client.stage.run(2.9);
    EXPECT_TRUE(client.shows("+0") && client.shows("-300") && client.card(22));
    EXPECT_FALSE(client.shows("-300 Gold"));
    client.stage.run(0.2);
    EXPECT_TRUE(client.sprite("img/pokdeng/bglose.png") && client.shows("-300 Gold"));
    EXPECT_TRUE(client.shows("lose : -500 Gold") && client.shows("thắng cược chính : 200 Gold"));
    client.stage.run(2);
    EXPECT_TRUE(client.cards().empty() && client.shows("-300 Gold"));
    client.stage.run(1);
    EXPECT_FALSE(client.shows("-300 Gold"));

    client.deal();
    // Here A made the side bet and lost it, so the player gains 1M; a total of -2M then means that
    // the main bet cost 3M.
    client.finish({result("me", -2'000'000, 4, {5, 20}, {sideBet("A", "me", 1'000'000, -1)})});
    EXPECT_EQ(client.table().marks().children().size(), 1U + 22) << "a plate, and chips";
    client.stage.run(3.1);
    EXPECT_TRUE(client.shows("-2M Gold") && client.shows("win : 1M Gold") &&
                client.shows("thua cược chính : -3M Gold"));

    client.deal();
    // There is no entry for the player himself, so there is nothing to sum up and no board
    // appears.
    client.finish({result("A", 0, 5, {1, 15})});
    client.stage.run(3.1);
    EXPECT_FALSE(client.sprite("img/pokdeng/bglose.png") || client.sprite("img/pokdeng/bgwin.png"));
}

TEST(Pokdeng, ASideBetIsOfferedAtTheStakeOfTheMoment) {
    PokdengClient client;
    // The stake changes after the table was opened; 12,000 is six times the new 2,000, not a
    // multiple taken from the old one.
    client.hear("setting", json::Object{{"M", 2000}});
    client.betsOpen("A");
    client.tap(client.seat("B").widget().marker);  // under the bet panel
    client.tap(client.stage.shown("12,000"));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"bg","N":"me","NN":"B","M":12000})"});
    EXPECT_FALSE(client.shows("12,000"));

    client.hear("bgf", sideBet("me", "B", 12'000));
    EXPECT_EQ(client.popup(), "Cược biên với B: 12,000 Gold");
    // A is the banker and the bet with B is settled, so C alone can still be offered one.
    EXPECT_EQ(client.markers(), "C");
    client.tap(client.seat("C").widget().marker);
    client.stage.back();
    EXPECT_FALSE(client.shows("12,000"));
    EXPECT_EQ(client.sent(), Texts{}) << "he has closed the offer, not the table";
    client.tap(client.seat("C").widget().marker);
    EXPECT_TRUE(client.shows("12,000"));
    // A bet between two others brings no popup, so the last text stays, but it closes the offer
    // that was open for C.
    client.hear("bgf", sideBet("B", "C", 4000));
    EXPECT_EQ(client.popup(), "Cược biên với B: 12,000 Gold");
    EXPECT_FALSE(client.shows("12,000"));
}

TEST(Pokdeng, EachWhoOffersASideBetAsksOnce) {
    PokdengClient client;
    client.betsOpen();
    client.hear("bg", sideBet("A", "me", 200));
    // A new offer from the same player replaces his earlier question, so 400 is asked and 200 no
    // longer.
    client.hear("bg", sideBet("A", "me", 400));
    EXPECT_FALSE(client.shows(question("A", "200")));
    // With "me" as N the question names the other one, C.
    client.hear("bg", sideBet("me", "C", 600));
    EXPECT_TRUE(client.shows(question("A", "400")) && client.shows(question("C", "600")));
    // The first tap turns down C and sends nothing; the second accepts A's. In the answer the
    // names change places: "me" is N and A is NN.
    client.tap(client.stage.shown(CFS("gameplay_pokdeng_btn_cancelBg")));
    client.tap(client.stage.shown(CFS("gameplay_pokdeng_btn_acceptBg")));
    EXPECT_EQ(client.sent(),
              Texts{R"({"evt":"bgf","data":{"OK":true,"N":"me","NN":"A","result":0,"M":400}})"});

    client.hear("bg", sideBet("A", "me", 200));
    client.hear("bg", sideBet("B", "me", 200));
    // A question goes with the player who asked it, and the deal ends those still open, in both
    // cases without a packet.
    client.leaves("B");
    EXPECT_FALSE(client.shows(question("B", "200")));
    EXPECT_TRUE(client.shows(question("A", "200")));
    client.deal();
    EXPECT_FALSE(client.shows(question("A", "200")));
    EXPECT_EQ(client.sent(), Texts{});
}

TEST(Pokdeng, NewBetsEndTheLastHandAtOnce) {
    PokdengClient client;
    client.deal();
    client.joins("D");
    client.finish({result("me", 300, 4, {5, 20})});
    // Two seconds are before the board would open and before the cards would be cleared. The new
    // bets must do the clearing and also cancel the board, which is why the test looks again two
    // seconds later.
    client.stage.run(2);
    client.betsOpen();
    EXPECT_TRUE(client.cards().empty());
    EXPECT_EQ(client.rings(), "AmeCD");
    EXPECT_TRUE(client.betArea().shown());
    client.stage.run(2);
    EXPECT_FALSE(client.shows("300 Gold"));
}

TEST(Pokdeng, AWatcherGoesOnWatchingUntilHeIsSeated) {
    // A has 200 in the game, so 99,800 are left. The three cards of B are unknown, the two of A
    // are open.
    PokdengClient client({{"A", {{"AGC", 200}, {"A", true}, {"Arr", rules::Codes{13, 6}}}},
                          {"B", {{"Arr", rules::Codes{0, 0, 0}}}}},
                         "vtable");
    EXPECT_EQ(codesOf(client.cards()), (rules::Codes{0, 0, 0, 13, 6}));
    EXPECT_EQ(client.seatView("A").getMoney(), 99'800);
    client.betsOpen();
    EXPECT_EQ(client.rings() + client.markers(), "A");
    EXPECT_FALSE(client.betArea().shown());
    client.deal();
    // The message carries 5 and 20, but to a watcher all four cards stay unknown.
    EXPECT_EQ(codesOf(client.cards()), rules::Codes(4));
    EXPECT_FALSE(client.panel().drawButton->shown());
    client.finish({result("A", 0, 5, {1, 15})});
    EXPECT_FALSE(client.panel().lamCaiButton->shown());
    // The finish alone doesn't seat him; it takes a new snapshot with "stable".
    client.snapshot("stable", {"A", "B", "me"});
    EXPECT_TRUE(client.panel().lamCaiButton->shown());
}

TEST(Pokdeng, WhoComesWhileOneWatchesSitsDownAfterTheFinish) {
    PokdengClient client({{"A", {{"AGC", 200}}}, "B"}, "vtable");
    client.betsOpen();
    client.joins("C");
    client.deal();
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "me"}));
    EXPECT_EQ(client.cards().size(), 4U);
    // C came during the hand and got neither a seat nor cards: the four cards are those of A and
    // B. He sits down within five seconds after the finish.
    client.finish({result("A", 0, 5, {1, 15})});
    client.stage.run(5);
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "C", "me"}));
}

TEST(Pokdeng, TheBankIsTakenAndGivenBack) {
    PokdengClient client({"me"}, "ctable");
    const auto goesTo = [&](const char* name) { client.hear({{"evt", "dealer"}, {"data", name}}); };
    client.tap(client.panel().lamCaiButton);
    goesTo("me");
    EXPECT_EQ(client.bank(), "me");
    EXPECT_TRUE(client.says("huy_cai"));
    // The same button now gives the bank back, since it asks according to who holds it.
    client.tap(client.panel().lamCaiButton);
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"dealer"})", R"({"evt":"canceldealer"})"}));
    // An empty name means that nobody is banker.
    goesTo("");
    EXPECT_EQ(client.popup(), CFS("huy_cai"));
    EXPECT_EQ(client.bank(), "");
    goesTo("me");
    // Z doesn't sit at this table: the popup names him, and the mark leaves "me" without going to
    // another seat.
    goesTo("Z");
    EXPECT_EQ(client.popup(), "Z đang làm cái.");
    EXPECT_EQ(client.bank(), "");
}

TEST(Pokdeng, NamesAreRedWhileTwoShareAnAddress) {
    PokdengClient client({{"A", {{"sIP", "1.2.3.4"}}}, "me", {"B", {{"sIP", "1.2.3.4"}}}, "C"});
    const auto red = [&](const char* name) {
        return client.seatView(name).parts().name->color() == Color::red;
    };
    EXPECT_TRUE(red("A") && red("B"));
    EXPECT_FALSE(red("me") || red("C"));
    // Once B is gone nobody shares the address, so A's name must lose its red again.
    client.leaves("B");
    EXPECT_FALSE(red("A"));
}

TEST(Pokdeng, AListOfSideBetsScrolls) {
    PokdengClient client;
    const auto list = BienGioiDetail::create();
    list->setPosition(640, 360);
    client.table().add(list, 200);
    for (int i = 0; i < 20; ++i) list->addData(2000 + i, "ann");
    EXPECT_TRUE(client.shows("Cược biên với ann\n : 2,000 Gold"));
    EXPECT_TRUE(isAt(*list->lines, {457, 270}));
    EXPECT_EQ(list->lines->size(), (Size{366, 180}));
    // Taken before the drag: what counts is how far the lines move, not where they start.
    const float before = list->lines->offset().y;
    client.stage.drag({640, 300}, {640, 400});
    EXPECT_GT(list->lines->offset().y, before + 50);
    Gallery gallery(1);
    gallery.add(client.stage.picture());
    EXPECT_TRUE(gallery.savePng("side-bet-list.png"));
}

TEST(Pokdeng, IsReadableInEveryWindow) {
    inEveryWindow("pokdeng", GameId::Pokdeng, {}, [](TableClient& client, const auto& look) {
        const std::vector<Sitter> nine{"A", "B", "C", "me", "D", "E", "F", "G", "H"};
        client.snapshot("stable", nine);
        client.hear({{"evt", "startdealer"}, {"data", "B"}});
        for (const char* name : {"A", "C", "D", "E", "F"})
            client.hear({{"evt", "bm"}, {"N", name}, {"M", 400}});
        // Leaves the offer of a side bet open, so that it is in the first picture together with
        // the bet panel.
        client.tap(client.table().seatOf<PokdengSeat>("H")->widget().marker);
        client.stage.run(9);
        look();
        client.hear("bg", sideBet("A", "me", 400));
        client.stage.run(0.5);
        look();
        client.hear({{"evt", "bm"}, {"N", "me"}, {"M", 400}});
        client.hear({{"evt", "lc"}, {"Arr", rules::Codes{9, 23}}, {"rate", 2}});
        client.stage.run(2.2);
        look();
        Entries drawn, results;
        // The code runs from 6 to 14 over the nine sitters, so the cards are 6 to 14, 20 to 28 and
        // 34 to 42 and none occurs twice. "me" is fourth and gets 9, 23 and 37, just what he was
        // dealt and drew. Odd codes win 1,200 and even ones lose 400, so both kinds are in the
        // picture.
        for (int code = 6; const Sitter& one : nine) {
            drawn.push_back({{"N", one.name}, {"C", 37}});
            results.push_back(result(one.name, code % 2 ? 1200 : -400, code % 10,
                                     {code, code + 14, code + 28},
                                     {sideBet("me", "E", 400, 1), sideBet("me", "A", 200, -1)}, code % 6));
            ++code;
        }
        client.hear("bc", drawn);
        client.stage.run(2);
        look();
        EXPECT_EQ(hiddenCards(client), "");
        client.finish(results);
        client.stage.run(2.9);
        look();
        EXPECT_EQ(hiddenCards(client), "");
        // Now 3.4 seconds after the finish, when the board lies over the table.
        client.stage.run(0.5);
        look();
    });
}

TEST(Pokdeng, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Pokdeng, .hand = "pokdeng", .look = [](TableClient& client) {
                // Puts the state of the seats into one line of text, in seat order: bets of 0 and
                // 400 with the second as banker read " 0 400 bank".
                std::string bets;
                for (const PokdengSeat* seat : client.table().seats<PokdengSeat>())
                    bets += ' ' + std::to_string(seat->bet) + (seat->player->isBanker ? " bank" : "");
                return bets;
            }});
}
