/*
 * Plays whole hands of a card arranging game against the client, with server messages, touches and
 * a clock that the tests move on themselves. A hand runs from the deal to the board, where cards
 * are picked, dragged and handed in, then through the comparison of rows to the payment in chips.
 * The fixture deals, picks and counts what is on screen; the tests check it at exact moments
 * between two animations. Changing the length of one step therefore shifts the times in several
 * tests.
 */
#include <gtest/gtest.h>

#include "gui/capsasusun/GameView.h"
#include "gui/capsasusun/PickBoard.h"
#include "gui/capsasusun/SeatView.h"
#include "support/ArrangingClient.h"
#include "support/Folder.h"
#include "support/trials/Replay.h"

namespace {

using rules::Codes;
using Places = std::vector<int>;

// The view under test is made by the options below and is not looked up by this id.
constexpr int noGamesId = 9999;
// Places 0 to 2 are the first row, 3 to 7 the second and 8 to 12 the third.
const Codes dealt{1, 14, 27, 2, 3, 4, 5, 6, 50, 45, 47, 9, 10};
// Together the four hands hold each code from 1 to 52 once. An exchange of cards must keep that,
// and it changes the totals expected below.
const Codes mine{49, 41, 44, 31, 20, 28, 15, 51, 22, 48, 9, 35, 23},
    b{32, 36, 11, 5, 26, 50, 46, 18, 3, 12, 29, 16, 25}, c{45, 37, 38, 8, 14, 34, 2, 21, 52, 4, 30, 17, 39},
    d{42, 43, 19, 47, 6, 10, 7, 33, 24, 27, 1, 13, 40};
const std::string allThree = "in swap arrange ";
const std::string done = "img/capsasusun/text/siap.png", mask = "img/capsasusun/mask_black.png";

TableClient::Options options(float width = 1280) {
    return {.window = {width, 720}, .create = [] { return make<CapsaSusun_GameView>(); }};
}

Vec2 at(int place) {
    return PickBoard::largePlace(place).at;
}

struct AtCapsa : ArrangingClient {
    // Whoever passes false sends the first snapshot himself.
    explicit AtCapsa(bool sits = true, float width = 1280) : ArrangingClient(noGamesId, options(width)) {
        if (sits) sit({"me", "B", "C", "D"});
    }
    void arrange(const Codes& cards = dealt) {
        deal(cards);
        // The whole way from the deal to the board, the same 1 + 1.95 + 0.4 + 0.2 + 1.2 seconds
        // that the first test walks through in parts.
        stage.run(4.75);
    }
    void pick(const Places& places) {
        for (const int place : places) stage.touch(at(place));
    }
    const Places& picked() const { return static_cast<PickBoard&>(rows().board()).picked(); }
    Texts totals() const {  // in the order in which they first came
        Texts texts;
        // Totals are told from the other labels by their centred anchor. At least one mark must
        // exist, or at(0) throws.
        for (const auto& node : table().marks().children().at(0)->children())
            if (const auto* label = dynamic_cast<const Label*>(node.get());
                label && label->anchor() == Vec2{.5f, .5f})
                texts.push_back(label->text());
        return texts;
    }
    int count(const std::string& picture) const {
        int found = 0;
        stage.find([&](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            found += sprite && sprite->shown() && sprite->picture() && sprite->picture()->name == picture;
            return false;
        });
        return found;
    }
};

}  // namespace

TEST(CapsaSusun, TheCardsFanOutComeUpOnTheBoardAndGoBackWhenHandedIn) {
    AtCapsa client;
    client.deal(dealt);
    client.stage.run(1);
    // This comes while the cards are still being dealt. B's mark has to wait until they are out,
    // which the two counts below pin between 3.35 and 3.55 seconds.
    client.handsIn("B");
    client.stage.run(1.95);
    EXPECT_TRUE(client.cards().empty());
    client.stage.run(0.4);
    EXPECT_TRUE(isAt(*client.card(50), {575.04f, 131.28f}));
    EXPECT_TRUE(isAt(*client.cardsOf("B")[12], {1182.4f, 426}));
    EXPECT_EQ(client.count(done), 0);
    client.stage.run(0.2);
    EXPECT_EQ(client.count(done), 1);
    EXPECT_TRUE(client.shows("89"));
    client.stage.run(1.2);
    EXPECT_TRUE(isAt(*client.card(50), {406, 160}));
    EXPECT_TRUE(isAt(*client.controls().handIn, {1166.5, 280}));
    EXPECT_TRUE(isAt(*client.sprite("img/capsasusun/btn_x.png"), {298.5, 360}));
    EXPECT_TRUE(client.says("binh_lung"));

    client.stage.touch(at(8));
    // A movement this small counts as a touch, so card 9 is picked and not moved.
    client.stage.drag(at(9), at(9) + Vec2{3, 0});  // a finger that trembles
    EXPECT_EQ(client.rows().board().cards()[9]->color(), Color::grey);
    EXPECT_EQ(client.count("img/capsasusun/03.png"), 2);
    // Place 10 was not picked but joins 8 and 9 as the drag starts there. The cards 50, 45 and 47
    // land as 45, 47, 50, and each changes places with the card it falls on: 27, 1 and 14 go to
    // places 8, 9 and 10.
    client.stage.drag(at(10), at(2));
    EXPECT_EQ(client.order(), (Codes{45, 47, 50, 2, 3, 4, 5, 6, 27, 1, 14, 9, 10}));
    client.stage.run(0.15);
    // Exchanges the second and the third row. The straight flush 2 to 6 then lies in the last row
    // and the order is no longer marked as wrong.
    client.tap(client.controls().swap);
    client.stage.run(0.2);
    EXPECT_TRUE(client.shows("Thùng phá sảnh (") && client.shows("+4"));
    EXPECT_FALSE(client.sprite("img/capsasusun/btn_x.png"));

    client.tap(client.controls().handIn);
    EXPECT_EQ(client.buttons(), "back ");
    EXPECT_TRUE(client.shows("2. Sám"));
    client.handsIn("me");
    client.tap(client.controls().takeBack);
    EXPECT_EQ(client.sent(),
              (Texts{handedIn({45, 47, 50, 27, 1, 14, 9, 10, 2, 3, 4, 5, 6})[0], R"({"evt":"ufsc"})"}));
    // The tap alone does not reopen the board. That happens when the server confirms, and 0.25
    // seconds later the three buttons are back.
    client.stage.run(1);
    EXPECT_FALSE(client.sprite(mask));
    client.takesBack("me");
    client.stage.run(0.25);
    EXPECT_EQ(client.buttons(), allThree);
    EXPECT_TRUE(client.sprite(mask));
}

TEST(CapsaSusun, UpToFiveCardsLandWhereTheirMiddleIs) {
    AtCapsa client;
    client.arrange();
    client.pick({8, 3, 9, 4, 0});
    // Not the order of the touches: the first places of the rows, 0, 3 and 8, come before the
    // second ones, 4 and 9. Another touch on a picked card lets it go.
    EXPECT_EQ(client.picked(), (Places{0, 3, 8, 4, 9}));
    client.pick({3});
    EXPECT_EQ(client.picked(), (Places{0, 8, 4, 9}));
    // The first row has room for three, so the drop is refused, all four cards return and the pick
    // is cleared.
    client.stage.drag(at(9), at(1) - Vec2{0, 100});  // four over the first row
    EXPECT_EQ(client.order(), dealt);
    EXPECT_TRUE(isAt(*client.card(45), at(9)));

    // Five is the most. A sixth card starts a new pick with itself.
    client.pick({0, 1, 2, 8, 9, 3});
    EXPECT_EQ(client.picked(), Places{3});
    client.stage.drag({100, 100}, at(12));  // only cards are dragged
    EXPECT_TRUE(isAt(*client.card(2), at(3)));
    // Place 4 joins the picked 3. The cards 2 and 3 go to places 11 and 12 although the finger
    // ends to the right of them, and 9 and 10 come back in exchange.
    client.stage.drag(at(4), at(12) + Vec2{70, 0});
    EXPECT_EQ(client.order(), (Codes{1, 14, 27, 9, 10, 4, 5, 6, 50, 45, 47, 2, 3}));
}

TEST(CapsaSusun, WhenTheTimeIsUpTheLastCompleteOrderGoesOut) {
    AtCapsa client;
    client.arrange();
    client.pick({8, 9});
    // The drag is still in the air when the 90 seconds end. The order from before it is sent, and
    // letting go afterwards changes nothing.
    client.stage.press(at(10));
    client.stage.drag(at(2));
    client.stage.run(90);
    client.stage.release(at(2));
    EXPECT_EQ(client.sent(), handedIn(dealt));
    EXPECT_EQ(client.timesHeard("sounds/clockhurry.mp3"), 10);
    EXPECT_EQ(client.buttons(), "");
    EXPECT_FALSE(client.sprite(mask));
    EXPECT_TRUE(isAt(*client.card(47), {640, 131.28f}));
    EXPECT_EQ(client.cards().size(), 52U);
}

TEST(CapsaSusun, WhoComesBackFindsTheBoardAsHeLeftIt) {
    for (const bool arranges : {true, false}) {
        AtCapsa client(false);
        // "T" is the time already gone: 75 and the 15 seconds run below make up the 90 of a round.
        // "A" tells whether he is still arranging.
        client.snapshot("rjtable", {{"B", {{"A", false}}}, {"me", {{"A", arranges}, {"Arr", dealt}}}},
                        {{"T", 75}});
        EXPECT_EQ(client.buttons(), arranges ? allThree : "back ");
        EXPECT_TRUE(isAt(*client.card(47), arranges ? at(10) : Vec2{640, 131.28f}));
        // This is B's mark. His own seat shows none, even when he has handed in.
        EXPECT_EQ(client.count(done), 1);
        client.stage.run(15);
        EXPECT_EQ(client.buttons(), "");
        // Who had already handed in sends nothing a second time.
        EXPECT_EQ(client.sent(), arranges ? handedIn(dealt) : Texts{});
    }
}

TEST(CapsaSusun, RowsThenATankThenTheGold) {
    AtCapsa client;
    client.arrange(mine);
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 50'000}});
    client.end({{"me", mine, false, 0, 0, 158'000}, {"B", b}, {"C", c}, {"D", d}});
    double now = 0;
    // Takes moments counted from the end message: exchange stores the new moment and returns the
    // last one, so the stage runs just the difference.
    const auto until = [&](double then) { client.stage.run(then - std::exchange(now, then)); };
    until(5.05);
    // What one player wins others lose, so each list of totals adds up to 0.
    EXPECT_EQ(client.totals(), (Texts{"-1", "+1", "+3", "-3"}));
    EXPECT_EQ(client.count("img/capsasusun/text/highcard_3.png"), 1);
    EXPECT_FALSE(client.card(23));
    until(12.05);
    EXPECT_EQ(client.totals(), (Texts{"+8", "-4", "+4", "-8"}));
    EXPECT_TRUE(client.shows("+3 (+9)"));
    until(14.25);
    // A payment of 3 takes the second total from -4 to -7 and the third from +4 to +7. The next
    // one goes from the fourth to the third.
    EXPECT_EQ(client.totals(), (Texts{"+8", "-7", "+7", "-8"}));
    until(17.75);
    EXPECT_EQ(client.totals(), (Texts{"+8", "-7", "+10", "-11"}));

    const Label& gold = *client.seatView("me").parts().gold;
    until(20);
    EXPECT_TRUE(client.cards().empty());
    EXPECT_EQ(client.count("img/capsasusun/money/2k.png"), 4);
    EXPECT_EQ(gold.text(), "100K");
    until(21.75);
    EXPECT_TRUE(client.shows("+8K"));
    // This is 100K, the 50K that came in during the hand and the 8K won. Until the chips have
    // moved the seat still reads 100K.
    EXPECT_EQ(gold.text(), "158K");
    EXPECT_FALSE(client.table().settled());
    until(21.85);
    EXPECT_TRUE(client.table().settled());
}

TEST(CapsaSusun, AWatcherOfAFullTableSeesTheSameAndWhoShowsNoCardsIsLeftOut) {
    AtCapsa client(false);
    client.snapshot("vtable", {{"A", {{"A", true}}}, "B", "C", "D"}, {{"M", 1000}});
    EXPECT_EQ(client.count(PickBoard::cardStyle.back), 52);
    // Two cards are no hand, so A gets no total and the other three are compared among themselves.
    // His change of gold, 10K down to 90'000, is shown all the same.
    client.end({{"A", {1, 2}, false, 0, 0, 90'000}, {"B", b}, {"C", c}, {"D", d}});
    client.stage.run(16.1);
    EXPECT_EQ(client.totals(), (Texts{"-5", "+12", "-7"}));
    client.stage.run(2);
    EXPECT_TRUE(client.shows("-10K"));
}

TEST(CapsaSusun, AHandThatEndsOrBeginsEarlyLeavesNothingBehind) {
    AtCapsa client;
    client.deal(mine);
    client.stage.run(1);
    // The result overtakes the deal. The missing cards must be there at once, and the board that
    // was about to open must not appear later.
    client.end({{"me", mine}, {"B", b}, {"C", c}, {"D", d}});
    EXPECT_EQ(client.cards().size(), 52U);
    client.stage.run(13.5);
    EXPECT_FALSE(client.sprite(mask) || client.rows().clock().shown());
    client.leaves("D");
    client.arrange();
    // Three players with 13 cards each; nothing of D or of the last hand remains.
    EXPECT_EQ(client.cards().size(), 39U);
    EXPECT_TRUE(client.table().marks().children().empty());
    EXPECT_FALSE(client.stage.heard("sounds/capsasusun/shoot_main.mp3"));
}

TEST(CapsaSusun, AHeapIsMadeOfChipsThatSuitTheStake) {
    using Seat = CapsaSusunPlayerView;
    using Chips = std::vector<std::int64_t>;
    // The sign does not matter. Large chips come first: four of 200 and one of 100 make 900.
    EXPECT_EQ(Seat::heapOf(-900, 100), (Chips{200, 200, 200, 200, 100}));
    EXPECT_EQ(Seat::heapOf(5000, 100), Chips(10, 500));
    // Less than the smallest chip for this stake gives no heap.
    EXPECT_EQ(Seat::heapOf(5, 100), Chips{});
    // A heap stops at 40 chips, here worth 40'000, however large the amount is.
    EXPECT_EQ(Seat::heapOf(100'000'000, 100), Chips(40, 1000));
    EXPECT_EQ(Seat::chipPicture(500'000), "img/capsasusun/money/500k.png");
    // Above the largest chip that has a picture, that picture is used.
    EXPECT_EQ(Seat::chipPicture(1'000'000'000), "img/capsasusun/money/1m.png");
}

TEST(CapsaSusun, WithoutItsSceneTheCardsLieInOneHeap) {
    const Folder empty;
    // The stage reads from an empty folder and must exist before the layout is read. Without a
    // scene the last card gets the fallback place at full size.
    TestStage stage({1280, 720}, {}, empty.path);
    const CardPlace place = CapsaSusunLayout::read()[0].cards[12];
    EXPECT_EQ(place.at, (Vec2{640, 180}));
    EXPECT_EQ(place.scale, 1);
}

TEST(CapsaSusun, SurvivesAServerThatTalksNonsense) {
    replay({.game = noGamesId, .hand = "maubinh", .options = options(), .check = expectNoCardTwice});
}

using CapsaSusunInAWindow = testing::TestWithParam<int>;
INSTANTIATE_TEST_SUITE_P(, CapsaSusunInAWindow, testing::Values(960, 1280, 1600));

TEST_P(CapsaSusunInAWindow, CanBeRead) {
    const int width = GetParam();
    AtCapsa client(true, static_cast<float>(width));
    Gallery gallery(2);
    // Runs on for the given time, counted from the look before, then checks the texts and keeps a
    // picture.
    const auto look = [&](double after) {
        client.stage.run(after);
        EXPECT_EQ(unreadable(client.stage), "") << width;
        gallery.add(client.stage.picture());
    };
    client.hosts("B");
    client.arrange(mine);
    client.pick({3, 9});
    look(0.1);
    client.tap(client.controls().handIn);
    for (const char* name : {"B", "C"}) client.handsIn(name);
    look(1.5);
    client.end({{"me", mine, false, 0, 0, 108'000}, {"B", b, false, 0, 0, 93'000}, {"C", c}, {"D", d}});
    // The next looks come 4.2, 11.2, 14.4 and 20.1 seconds after the end message, spread from the
    // comparison of rows to the chips.
    look(4.2);
    look(7);
    look(3.2);
    look(5.7);
    // A new snapshot puts the same client into a hand under way, so the next ending needs no deal.
    client.snapshot("rjtable", {{"me", {{"A", false}, {"Arr", mine}}}, "B", "C", "D"},
                    {{"T", 30}, {"M", 1000}});
    client.end({{"me", mine, true}, {"B", b, true}, {"C", c, true}, {"D", d, true}});
    look(5);
    client.arrange(mine);
    client.end({{"me", mine, false, 12}, {"B", b, false, 10}, {"C", c}, {"D", d}});
    look(5);
    EXPECT_TRUE(gallery.savePng("capsasusun-" + std::to_string(width) + ".png"));
}
