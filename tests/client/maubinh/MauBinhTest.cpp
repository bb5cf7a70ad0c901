/*
 * Plays hands of Mau Binh at a table and checks cards, buttons, requests and money at given
 * moments of stage time. AtMauBinh seats the players; deal, handsIn, takesBack and end bring the
 * server's messages, while taps and drags are the user's part. A hand goes from the deal through
 * arranging and handing in to the comparison of rows and a dialog with the result. Times add up
 * from step to step, so changing one run shifts the later checks. MauBinhShowdown is also tested
 * alone, and the last test saves pictures.
 */
#include <gtest/gtest.h>

#include "gui/maubinh/GameView.h"
#include "gui/maubinh/Result.h"
#include "support/ArrangingClient.h"
#include "support/trials/Replay.h"

namespace {

using rules::Codes;

// Thirteen codes in table order: three for the front row, then five and five. As dealt the hand is
// foul, and the table says so.
const Codes dealt{12, 40, 3, 4, 5, 19, 20, 21, 30, 31, 32, 44, 13};
// The same cards with the two rows of five exchanged, which is what the swap button does and which
// makes the hand valid.
const Codes swapped{12, 40, 3, 30, 31, 32, 44, 13, 4, 5, 19, 20, 21};
// Beats swapped in all three rows and shares no card with it, so both can lie on one table.
const Codes stronger{7, 33, 46, 9, 23, 50, 38, 26, 41, 43, 47, 48, 49};
// The button names as buttons() lists them, with those that cannot be pressed in brackets.
const std::string allThree = "in swap arrange ", allDead = "(in) (swap) (arrange) ";

// With no sitters the table stays empty, for tests where a snapshot brings the players.
struct AtMauBinh : ArrangingClient {
    explicit AtMauBinh(const std::vector<Sitter>& sitters = {"B", "me"}, Size window = {1280, 720})
        : ArrangingClient(GameId::MauBinh, {.window = window}) {
        if (!sitters.empty()) sit(sitters);
    }
    // The buttons are not there after 1.5 seconds and are there after 1.6, so this is just long
    // enough to start arranging.
    void arrange(const Codes& cards = dealt) {
        deal(cards);
        stage.run(1.6);
    }
    const MauBinhResultBoard& results() const { return table<MauBinh_GameView>().resultBoard(); }
    // The amount that rises over a seat; empty without one.
    std::string over(const std::string& name) const {
        // The player must be seated, since the result is used unchecked. An amount belongs to him
        // if it has the x of his seat and is less than 30 away in height.
        const Vec2 seat = table().seatOf(name)->at;
        for (const auto& mark : table().marks().children())
            if (const auto* label = dynamic_cast<const Label*>(mark.get());
                label && label->position().x == seat.x && std::abs(label->position().y - seat.y) < 30)
                return label->text();
        return "";
    }
};

// Columns count from 0 and rows from 1: placeAt(0, 1) is {460.8, 422} and placeAt(4, 3) is {968.8,
// 92}.
Vec2 placeAt(int column, int row) {
    return {460.8f + 127.f * static_cast<float>(column), 422 - 165.f * static_cast<float>(row - 1)};
}

}  // namespace

TEST(MauBinh, AHandIsArrangedHandedInAndTakenBack) {
    AtMauBinh client;
    client.deal(dealt);
    client.stage.run(1.5);
    EXPECT_TRUE(client.shows("88"));
    EXPECT_EQ(client.buttons(), "");
    client.stage.run(0.1);
    EXPECT_EQ(client.buttons(), allThree);
    EXPECT_TRUE(client.says("binh_lung"));
    EXPECT_TRUE(isAt(*client.card(12), placeAt(0, 1)));
    EXPECT_TRUE(isAt(*client.card(13), placeAt(4, 3)));
    EXPECT_TRUE(isAt(*client.controls().handIn, {1186.5, 216}));
    EXPECT_TRUE(isAt(client.seatView("me"), {297.4f, 108}));

    client.tap(client.controls().swap);
    // All three buttons are dead while the cards change rows.
    EXPECT_EQ(client.buttons(), allDead);
    client.stage.drag(placeAt(0, 1), placeAt(1, 1));  // moving cards take no touch
    client.stage.run(0.2);
    EXPECT_TRUE(client.shows("1.Mậu thầu\n2.Đôi\n3.Sảnh"));

    client.tap(client.controls().handIn);
    // After handing in the cards are locked, though the server has not answered yet; the order
    // must stay as it was sent.
    client.stage.drag(placeAt(0, 1), placeAt(1, 1));
    EXPECT_EQ(client.sent(), handedIn(swapped));
    EXPECT_EQ(client.order(), swapped);
    EXPECT_EQ(client.buttons(), allDead);
    client.handsIn("me");
    client.stage.run(0.6);
    EXPECT_EQ(client.buttons(), "");
    client.stage.run(0.05);
    // Once the hand is confirmed the rows move together, and the first card ends up one column
    // further in.
    EXPECT_TRUE(isAt(*client.card(12), placeAt(1, 1)));

    client.tap(client.controls().takeBack);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"ufsc"})"});
    // The message comes twice, and the second one must leave cards and buttons as they are.
    for (int twice = 0; twice < 2; ++twice) {
        client.takesBack("me");
        client.stage.run(0.85);
        EXPECT_TRUE(isAt(*client.card(12), placeAt(0, 1)));
        EXPECT_EQ(client.buttons(), allThree);
    }

    client.tap(client.controls().arrange);
    EXPECT_FALSE(rules::mauBinh.isFoul(client.order()));
    // Arranging may only reorder: the result is no longer foul and still has the thirteen dealt
    // cards.
    EXPECT_TRUE(std::ranges::is_permutation(client.order(), dealt));
    EXPECT_TRUE(client.stage.heard("sounds/xepbai.mp3"));
}

TEST(MauBinh, ACardChangesPlacesWithTheOneItIsDroppedOn) {
    AtMauBinh client;
    client.arrange();
    client.stage.press(placeAt(0, 1));
    // The point is 82 to the right of card 30 and, with columns 127 apart, 45 from card 31. The
    // nearer card is the target and turns grey.
    client.stage.drag(placeAt(0, 3) + Vec2{82, 0});  // where two overlap
    EXPECT_EQ(client.card(30)->color(), Color::white);
    EXPECT_EQ(client.card(31)->color(), Color::grey);
    EXPECT_EQ(client.cards().back()->code(), 12);
    client.stage.drag(placeAt(0, 3));
    client.stage.release(placeAt(0, 3));
    client.stage.run(0.1);
    EXPECT_TRUE(isAt(*client.card(12), placeAt(0, 3)));
    EXPECT_TRUE(isAt(*client.card(30), placeAt(0, 1)));
    EXPECT_EQ(client.card(30)->color(), Color::white);

    const Codes before = client.order();
    // Dropped on no card, it goes back to its place. The touch must not pass through to the seat
    // either, where it would open the item view.
    client.stage.drag(placeAt(1, 1), {100, 400});  // B's seat lies behind this one
    EXPECT_EQ(client.order(), before);
    EXPECT_TRUE(isAt(*client.card(40), placeAt(1, 1)));
    EXPECT_FALSE(client.stage.tagged(ThowItemView::shownTag));
}

TEST(MauBinh, ThreeStraightsGoOutWithTheFrontRowInOrderWhileTheCardsStay) {
    AtMauBinh client;
    const Codes hand{12, 42, 21, 1, 2, 3, 4, 18, 8, 9, 10, 11, 25};
    client.arrange(hand);
    client.tap(client.controls().handIn);
    // The front row leaves as 42, 21, 12 although 12, 42, 21 lies on the table; only the message
    // is reordered.
    EXPECT_EQ(client.sent(), handedIn({42, 21, 12, 1, 2, 3, 4, 18, 8, 9, 10, 11, 25}));
    EXPECT_EQ(client.order(), hand);
}

TEST(MauBinh, TheClockRingsTicksAndHandsInEvenInMidDrag) {
    AtMauBinh client;
    client.deal(dealt);
    client.stage.run(49);
    client.stage.passWallTime(20);  // out of sight
    client.stage.step(0);
    // The clock starts at 90: 49 seconds of frames and 20 without any leave 21. Time that passes
    // while no frame is drawn has to count too.
    EXPECT_TRUE(client.shows("21"));
    EXPECT_FALSE(client.rows().clock().rings());
    client.stage.run(0.5);
    EXPECT_TRUE(client.rows().clock().rings());
    EXPECT_EQ(client.timesHeard("sounds/clockhurry.mp3"), 0);

    client.stage.press(placeAt(0, 1));
    client.stage.drag(placeAt(0, 3));
    // About 20.5 seconds are left, so time runs out with the card still held. The hand goes out in
    // its old order, and the late release changes nothing.
    client.stage.run(22);
    client.stage.release(placeAt(0, 3));
    EXPECT_EQ(client.timesHeard("sounds/clockhurry.mp3"), 20);
    EXPECT_EQ(client.sent(), handedIn(dealt));
    EXPECT_TRUE(isAt(*client.card(12), placeAt(0, 1)));
    client.handsIn("me");
    client.stage.run(1);
    EXPECT_EQ(client.buttons(), "");
    EXPECT_FALSE(client.rows().clock().shown());
}

TEST(MauBinh, AtZeroAnUnansweredHandGoesOutAgainAndOneHandedInOnlyIfItOpens) {
    for (const bool answered : {false, true}) {
        AtMauBinh client;
        client.arrange();
        client.tap(client.controls().handIn);
        // Empties the record, so that the next check sees only what zero itself sends.
        client.sent();
        if (answered) client.handsIn("me");
        // One step beyond the end. Without an answer the hand is sent again; a confirmed one is
        // left alone and the clock stands at 0.
        client.stage.step(90);
        EXPECT_EQ(client.sent(), answered ? Texts{} : handedIn(dealt));
        EXPECT_EQ(client.shows("0"), answered);
        // Time is already up, so a hand that opens now goes straight out again and no buttons
        // return.
        client.takesBack("me");
        EXPECT_EQ(client.sent(), handedIn(dealt));
        EXPECT_EQ(client.buttons(), "");
    }
}

TEST(MauBinh, OthersFanOutWhenTheyAreDoneEvenIfThatIsDuringTheDeal) {
    AtMauBinh client({"me", "B", "C", "D"});
    client.deal(dealt);
    // B is done before his cards are dealt; the fan must wait for them and still come.
    client.handsIn("B");
    client.stage.run(2);
    EXPECT_EQ(client.timesHeard("sounds/chiabai.mp3"), 1);
    EXPECT_TRUE(isAt(*client.cardsOf("B")[0], {1051.8f, 432}));
    EXPECT_TRUE(isAt(*client.cardsOf("B")[12], {1091.8f, 412}));
    EXPECT_TRUE(isAt(*client.cardsOf("C")[12], {751.4f, 612}));
    EXPECT_TRUE(isAt(*client.cardsOf("D")[12], {188.2f, 360}));
    client.takesBack("B");
    client.stage.run(0.5);
    // Taking back closes the fan: his first card returns 40 to the right, to the x of his last
    // one.
    EXPECT_TRUE(isAt(*client.cardsOf("B")[0], {1091.8f, 432}));
}

TEST(MauBinh, WhoComesBackFindsHisHandAndAWatcherSeesWhoIsDone) {
    for (const bool arranges : {true, false}) {
        AtMauBinh client(std::vector<Sitter>{});
        // T counts the seconds gone by, so 75 leaves 14 on the clock and, further down, 30 leaves
        // 59. A is true while somebody is still arranging; with false his own hand comes back
        // closed up and with only the back button.
        client.snapshot("rjtable", {{"B", {{"A", false}}}, {"me", {{"A", arranges}, {"Arr", dealt}}}},
                        {{"T", 75}});
        EXPECT_TRUE(client.shows("14"));
        EXPECT_EQ(client.buttons(), arranges ? allThree : "back ");
        EXPECT_TRUE(isAt(*client.card(12), placeAt(arranges ? 0 : 1, 1)));
        EXPECT_TRUE(isAt(client.seatView("me"), {297.4f, 108}));
        EXPECT_EQ(client.popup(), CFS("reconnected_to_last_game"));
    }
    AtMauBinh client(std::vector<Sitter>{});
    client.snapshot("vtable", {{"B", {{"A", false}}}, {"C", {{"A", true}}}}, {{"T", 30}, {"M", 1000}});
    EXPECT_TRUE(client.shows("59"));
    // Two hands of thirteen. B is done and his cards are spread, while those of C lie on one spot.
    EXPECT_EQ(client.cards().size(), 26U);
    EXPECT_NE(client.cardsOf("B")[0]->position(), client.cardsOf("B")[1]->position());
    EXPECT_EQ(client.cardsOf("C")[0]->position(), client.cardsOf("C")[1]->position());

    client.end({{"B", stronger, false, 0, 5000}, {"C", swapped}});
    EXPECT_TRUE(client.card(7));
    EXPECT_EQ(client.over("B"), "");
    client.stage.run(12);
    // Three rows at a stake of 1000 bring 3, 1 and 1 stakes, hence 5K. The watcher sees the
    // amounts but gets no result dialog.
    EXPECT_EQ(client.over("B"), "+5K");
    EXPECT_EQ(client.over("C"), "-0");
    EXPECT_FALSE(client.results().shown());
}

TEST(MauBinh, RowsAreComparedOneByOneAndADialogSumsUp) {
    AtMauBinh client;
    client.arrange();
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 5000}});
    EXPECT_EQ(client.game.user.gold, 105'000);
    // C arrives while the hand is running; he is expected among the seated once it is over.
    client.joins("C");
    // The server has counted other rows than those on the board.
    client.end({{"B", stronger, false, 0, 8000, 108'000}, {"me", swapped, false, 0, -8000, 97'000}});
    EXPECT_TRUE(isAt(*client.card(7), {751.4f, 531.4f}));
    EXPECT_TRUE(isAt(*client.card(12), {512, 108}));
    // The front row counts three stakes and the others one each, and each step lasts 4 seconds.
    // Until all three are through, the seat keeps its old money and the back button stays away.
    for (const std::string amount : {"3K", "1K", "1K"}) {
        EXPECT_EQ(client.over("B"), '+' + amount);
        EXPECT_EQ(client.over("me"), '-' + amount);
        EXPECT_EQ(client.says("binh_you_lost"), client.card(21) != nullptr);
        EXPECT_EQ(client.seatView("me").getMoney(), 100'000);
        EXPECT_FALSE(client.table().buttons().back->shown());
        client.stage.run(4);
    }
    // Only now does the seat take the sum from the server, 97,000, and not 100,000 less the 5,000
    // shown on the rows.
    EXPECT_EQ(client.seatView("me").getMoney(), 97'000);
    EXPECT_TRUE(client.table().buttons().back->shown());
    EXPECT_TRUE(client.shows("Sám chi cuối, Thắng cả 3 chi me(+6)"));
    EXPECT_EQ(client.results().size(), (Size{1152, 300}));
    EXPECT_TRUE(client.cards().empty());

    client.stage.run(1);
    EXPECT_EQ(client.seated(), (Texts{"B", "me", "C"}));
    // Clears earlier requests, so the next check speaks only of the tap on ready.
    client.sent();
    client.tap(client.table().buttons().ready);  // under the dialog
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.run(3.5);
    EXPECT_FALSE(client.results().shown());
}

TEST(MauBinhShowdown, TiesFoulsAndClosedCards) {
    TestClient client;
    const auto showdown = [](const rules::RowsHand& mine, const rules::RowsHand& his) {
        return MauBinhShowdown({{mine, "me"}, {his, "B"}}, "me", 1000).hands;
    };
    const auto amounts = [](const MauBinhShowdown::Hand& hand) {
        return std::vector{hand.rows[0].amount, hand.rows[1].amount, hand.rows[2].amount};
    };
    using Amounts = std::vector<std::int64_t>;
    // tying gets another front row, equal in worth to the one in swapped, and closed has an
    // unknown card, code 0, in its middle row.
    Codes tying = stronger, closed = stronger;
    std::ranges::copy(Codes{25, 27, 16}, tying.begin());
    closed[4] = 0;

    auto hands = showdown({swapped}, {tying});
    // The tied front row pays nothing, the two others a stake each.
    EXPECT_EQ(amounts(hands[1]), (Amounts{0, 1000, 1000}));
    EXPECT_EQ(hands[0].notes, "Hòa chi cuối với B, Thua cả 3 chi B(-6)");
    EXPECT_EQ(showdown({tying}, {swapped})[1].sweep, MauBinhShowdown::Sweep::None);
    // The sweep stored with another's hand is told from the side of "me": swapped lost all rows,
    // and its entry says Won because mine won them.
    EXPECT_EQ(showdown({stronger}, {swapped})[1].sweep, MauBinhShowdown::Sweep::Won);

    hands = showdown({swapped}, {closed});
    // A row with a closed card is left at 0, the others count as usual at three stakes and one.
    // Without all rows known there is no sweep.
    EXPECT_EQ(amounts(hands[0]), (Amounts{-3000, 0, -1000}));
    EXPECT_EQ(hands[1].sweep, MauBinhShowdown::Sweep::None);

    hands = showdown({dealt, true, 12}, {stronger});
    EXPECT_EQ(hands[0].badge, "Binh Lủng");
    // Against a foul hand no rows are paid, but the other hand's rows still get their names.
    EXPECT_EQ(amounts(hands[1]), (Amounts{0, 0, 0}));
    EXPECT_STREQ(hands[1].rows[0].nameKey, "xito_xam");
    EXPECT_EQ(showdown({swapped}, {stronger, false, 15})[1].notes, CFS("binh_sanhrongdonghoa"));
}

TEST(MauBinh, WithLessThanTenStakesHeIsSentOffOnceHeHasSeenTheResult) {
    enum { Stays, Asks, WasLetGo };
    // 10,000 is exactly ten stakes and lets him stay, while 9,999 is one too few. In that case he
    // asks to leave by himself, unless the server has already let him go.
    for (const int way : {Stays, Asks, WasLetGo}) {
        AtMauBinh client;
        client.arrange();
        client.end({{"B", stronger}, {"me", swapped, false, 0, 0, way == Stays ? 10'000 : 9999}});
        if (way == WasLetGo) client.letGo();
        client.stage.run(12);
        EXPECT_EQ(client.results().shown(), way == Stays);
        EXPECT_EQ(client.sent(), way == Asks ? leaveRequest : Texts{});
        if (way == Asks) client.letGo();
        // Even after the server's consent he remains at the table for another 3.4 seconds and goes
        // within the next 0.1, with the dialog giving the reason.
        client.stage.run(3.4);
        EXPECT_TRUE(client.atTable());
        client.stage.run(0.1);
        EXPECT_EQ(client.dialog(), way == Stays ? "" : CFS("not_enought_money"));
    }
}

TEST(MauBinh, AWatcherWithTooLittleGoesAsSoonAsHeAsks) {
    AtMauBinh client(std::vector<Sitter>{});
    // The table costs 20,000, and his 100,000 is only five stakes. Having no result of his own to
    // look at, he leaves as soon as the server agrees.
    client.snapshot("vtable", {{"B", {{"A", true}}}, "C"}, {{"M", 20'000}});
    client.end({{"B", stronger}, {"C", swapped}});
    client.stage.run(1);
    client.tap(client.table().buttons().back);
    client.letGo();
    EXPECT_FALSE(client.atTable());
}

TEST(MauBinh, AHandThatEndsOrBeginsEarlyLeavesNothingBehind) {
    AtMauBinh client({"me", "B"});
    client.hosts("me");
    client.deal(dealt);
    client.stage.run(0.5);
    // The hand ends half a second into the deal, before the buttons have come; they must not turn
    // up afterwards.
    client.end({{"B", stronger, true}, {"me", swapped}});
    client.stage.run(9);
    EXPECT_EQ(client.buttons(), "");
    EXPECT_TRUE(isAt(*client.card(7), {750, 641}));
    client.joins("C");
    client.arrange();
    // Time for anything left over from the first hand to show itself. Three players make 39 cards,
    // and no amounts or dialog may appear among them.
    client.stage.run(5);
    EXPECT_EQ(client.cards().size(), 39U);
    EXPECT_TRUE(client.table().marks().children().empty());
    EXPECT_FALSE(client.results().shown());

    client.letGo();
    EXPECT_FALSE(client.atTable());
}

TEST(MauBinh, SurvivesAServerThatTalksNonsense) {
    // The demand made here is that no card lies on the table twice.
    replay({.game = GameId::MauBinh, .hand = "maubinh", .check = expectNoCardTwice});
}

TEST(MauBinh, IsReadableInEveryWindow) {
    // The four hands together use each code from 1 to 52 once, a whole pack.
    const Codes mine{49, 41, 44, 31, 20, 28, 15, 51, 22, 48, 9, 35, 23};
    const Codes b{32, 36, 11, 5, 26, 50, 46, 18, 3, 12, 29, 16, 25},
        c{45, 37, 38, 8, 14, 34, 2, 21, 52, 4, 30, 17, 39},
        d{42, 43, 19, 47, 6, 10, 7, 33, 24, 27, 1, 13, 40};
    for (const int width : {960, 1280, 1600}) {
        AtMauBinh client({"me", "Bartholomew", "C", "D"}, {static_cast<float>(width), 720});
        Gallery gallery(2);
        // Lets time pass, then checks and pictures the table. Since it continues from the previous
        // look, the numbers are waits and not moments.
        const auto look = [&](double after) {
            client.stage.run(after);
            EXPECT_EQ(unreadable(client.stage), "") << width;
            gallery.add(client.stage.picture());
        };
        client.arrange(mine);
        // In a narrow window the cards come closest to the button, and none may cover it.
        for (const int code : mine)
            EXPECT_FALSE(client.card(code)->boundingBox().meets(client.controls().handIn->boundingBox()))
                << width;
        for (const char* name : {"Bartholomew", "C"}) client.handsIn(name);
        look(1);
        client.handsIn("me");
        look(1);
        client.end({{"me", mine, false, 0, 8000},
                    {"Bartholomew", b},
                    {"C", c, false, 0, 1'250'000},
                    {"D", d, false, 0, -8000}});
        look(5);
        look(4.5);
        client.arrange(mine);
        // Two others hold the same cards as he does, so the many ties make the notes long.
        client.end({{"me", mine, false, 0, -1'250'000},
                    {"Bartholomew", mine},
                    {"C", mine},
                    {"D", d}});  // long notes
        look(12.5);
        // First he holds the weaker hand and loses every row to all three, then the hands change
        // sides.
        for (const auto& [own, others] : {std::pair{swapped, stronger}, {stronger, swapped}}) {
            client.arrange(own);
            client.end({{"me", own}, {"Bartholomew", others}, {"C", others}, {"D", others}});
            look(9.5);  // three rows lost, or won, against everybody
        }
        client.arrange(mine);
        // One foul hand and one with the special value 15, looked at after a second, when the
        // cards have only just been laid open.
        client.end({{"me", mine}, {"Bartholomew", b, true}, {"C", c}, {"D", d, false, 15}});
        look(1);
        EXPECT_TRUE(gallery.savePng("maubinh-" + std::to_string(width) + ".png"));
    }
}
