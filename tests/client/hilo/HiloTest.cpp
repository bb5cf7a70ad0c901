/*
 * Plays a dice table as its server would: a client helper feeds in starts, bets, results and
 * snapshots, lets scene time pass, and the tests read seats, chips, clock, history and sent
 * messages. A round runs from the start through the bets to a result, which begins a timed show:
 * the table moves away, the dice are seen, the table returns, then the chips are paid. Fields are
 * known by number; total 9 is field 12. The later tests build a seat and a dice cup on their own,
 * without a table.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Skeleton.h"
#include "gui/dice/Fit.h"
#include "gui/hilo/Die.h"
#include "gui/hilo/Felt.h"
#include "gui/hilo/GameView.h"
#include "gui/hilo/History.h"
#include "gui/table/parts/AlarmClock.h"
#include "gui/unopened/DiceCup.h"
#include "gui/unopened/PlayerView_Hilo.h"
#include "support/DiceClient.h"
#include "support/trials/Replay.h"
#include "util/StringUtil.h"

namespace {

const Hilo_GameView& hilo(TableClient& client) {
    return client.table<Hilo_GameView>();
}

}  // namespace

TEST(Hilo, PeopleCloseRanksAndOnlyTheOwnGoldShows) {
    DiceClient client(GameId::Hilo);
    EXPECT_TRUE(isAt(client.seatView("me"), {622, 63.6f}));
    EXPECT_TRUE(isAt(client.seatView("B"), {1220, 268}));
    EXPECT_TRUE(isAt(client.seatView("A"), {1220, 412}));
    client.starts();
    client.bets("B", "12;28;", "100;200;");
    EXPECT_EQ(client.chips().size(), 2U);
    EXPECT_EQ(client.amounts(), (Amounts{{12, "100"}, {28, "200"}}));
    EXPECT_TRUE(client.seatView("me").parts().gold->shown());
    EXPECT_FALSE(client.seatView("B").parts().gold->shown());
}

// sent() hands over only what came since its last call, so the empty list further down also shows
// that the release and the touch that opened the history sent nothing.
TEST(Hilo, FieldsActWhenTheFingerComesDownButNotThroughTheHistory) {
    DiceClient client(GameId::Hilo, 5000);
    client.starts();
    client.stage.press({542, 283});  // the lower edge of total 9
    EXPECT_EQ(client.sent(), Texts{betOf("100", "12")});
    client.stage.release({542, 283});

    client.stage.touch(Vec2{100, 150});
    client.wait(1.1);
    EXPECT_TRUE(hilo(client).history().isOpen());
    // The open history takes this touch and closes; after 1.1 seconds the same spot is field 28
    // again.
    client.stage.touch(Vec2{230, 470});
    EXPECT_FALSE(hilo(client).history().isOpen());
    EXPECT_EQ(client.sent(), Texts{});
    client.wait(1.1);
    client.stage.touch(Vec2{230, 470});
    EXPECT_EQ(client.sent(), Texts{betOf("100", "28")});
}

// Stakes on one field are added up: 1000 and 2000 on field 7 make 3000, and doubling bets these
// sums once more. No bet message answers the press here, so after the cancel the sums, and with
// them the message, are the same.
TEST(Hilo, DoubleIsOneMessageAndWorksOnceUntilAnybodyCancels) {
    DiceClient client(GameId::Hilo);
    client.starts();
    client.bets("me", "7;28;7", "1000;500;2000");
    const Texts doubled{betOf("3000;500;", "7;28;")};
    EXPECT_EQ(client.presses(client.panel().twice), doubled);
    EXPECT_EQ(client.presses(client.panel().twice), Texts{});
    client.cancels("B");
    EXPECT_EQ(client.presses(client.panel().twice), doubled);
}

TEST(Hilo, OwnChipsShowTheirValueAndAllStayInTheirField) {
    DiceClient client(GameId::Hilo);
    client.starts();
    for (const auto& [amount, kind] : {std::pair{"10000", '3'}, {"777", '1'}, {"20001", '5'}}) {
        client.bets("me", "12", amount);
        EXPECT_EQ(static_cast<Sprite&>(*client.chips().back()).picture()->name,
                  std::string("img/Hilo_new/chip/") + kind + ".png");
    }
    for (int chips = 0; chips < 70; ++chips) client.bets("B", "12", "100");
    client.wait(1);
    // Two opposite corners stand for a chip's inner square of 24, which must lie in the field even
    // with 70 more chips on it.
    for (const auto& chip : client.chips())
        for (const float side : {-12.f, 12.f})
            EXPECT_TRUE(HiloFelt::box(12).contains(chip->position() + Vec2{side, side}));
}

TEST(Hilo, TheClockCountsFromTheStartOrFromASnapshot) {
    DiceClient client(GameId::Hilo);
    const AlarmClock& clock = hilo(client).clock();
    // Told 20 or 25, the clock begins five higher; told 28, it begins at 28. 31 and -1 give no
    // clock.
    for (const auto& [told, from] : {std::pair{20, 25}, {25, 30}, {28, 28}, {31, 0}, {-1, 0}}) {
        client.snapshot("stable", {"me"}, {{"S", 1}, {"T", told}, {"H", "1234567"}});
        EXPECT_EQ(clock.visible() ? clock.seconds() + 1 : 0, from) << told;  // its first second has begun
        // H is read in groups of three: 1+2+3 and 4+5+6 give 6 and 15, and the lone 7 is dropped.
        EXPECT_EQ(hilo(client).history().totals(), (std::vector{6, 15}));
    }
    client.starts();
    client.wait(1.5);
    EXPECT_EQ(clock.seconds(), 29);
    client.wait(19);
    EXPECT_FALSE(client.stage.heard("sounds/hilo/clockhurry.mp3"));
    client.wait(12);
    client.stage.sounds.clear();
    client.wait(1);
    EXPECT_TRUE(clock.rings() && client.stage.heard("sounds/hilo/clockhurry.mp3"));
    client.finishes();
    EXPECT_FALSE(clock.visible());
}

TEST(Hilo, TheDiceAreShownAndThenTheChipsArePaid) {
    DiceClient client(GameId::Hilo);
    double now = 0;
    // Takes seconds since the result, not steps: from 7.6 to 8.9 it runs 1.3. The times must
    // therefore rise.
    const auto at = [&](double seconds) { client.stage.run(seconds - std::exchange(now, seconds)); };
    client.starts();
    client.bets("me", "16;17", "100;100");
    client.tap(client.seatView("B").parts().body);
    client.wait(1);
    const auto won = client.chips()[0], lost = client.chips()[1];
    client.finishes({client.row("me", 700, 150'700)});
    // Five more gold arrive during the show. The seat still reads 149,800 until the table is back;
    // then the player has 150,700 plus 5.
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 5}});
    EXPECT_FALSE(client.stage.tagged(ThowItemView::shownTag));

    at(7.6);
    EXPECT_EQ(client.table().position(), Vec2(0, -1008));
    EXPECT_TRUE(client.stage.heard("sounds/shakingHilo.mp3"));
    const auto large = allIn<Sprite>(client.table());
    const auto five = std::ranges::find(large, "img/hilo/dice/5.png",
                                        [](const Sprite* one) { return one->picture()->name; });
    ASSERT_NE(five, large.end());
    EXPECT_TRUE(isAt(**five, {880, 329.1f}));
    // The dice have been seen, but gold and history wait until the table is back, so that they do
    // not run ahead of the show.
    at(8.9);
    EXPECT_EQ(client.gold(), 149'800);
    EXPECT_TRUE(hilo(client).history().totals().empty());
    at(9.7);
    EXPECT_EQ(client.table().position(), Vec2(0, 0));
    EXPECT_EQ(client.game.user.gold, 150'705);
    EXPECT_EQ(hilo(client).history().totals(), std::vector{13});
    // The throw totals 13, which is field 16; the bet on 17 has lost.
    EXPECT_EQ(hilo(client).felt().framed(), (std::vector{4, 5, 16, 29}));
    at(12.55);
    EXPECT_TRUE(!lost->parent() && lost->position() == Vec2(640, 658));
    ASSERT_EQ(client.chips().size(), 2U);
    // The payment travels as a second chip to the winning one; the sound and the 700 are due after
    // it has arrived.
    EXPECT_LT((client.chips()[1]->position() - won->position()).length(), 50) << "it has almost come";
    EXPECT_FALSE(client.stage.heard("sounds/hilo/win.mp3"));
    at(13.2);
    EXPECT_TRUE(client.stage.heard("sounds/hilo/win.mp3") && client.shows("700"));
    at(18);
    EXPECT_TRUE(isAt(client.seatView("me"), won->position()));
    EXPECT_TRUE(client.chips().empty() && allIn<Die>(client.table()).empty() &&
                client.table().marks().children().empty());

    // A second round without a row for him: the text of the last win must not come back.
    client.starts();
    client.finishes();
    client.wait(13.3);
    EXPECT_FALSE(client.shows("700")) << "he has no row in this result";
}

TEST(Hilo, ARoundThatBeginsInMidShowFindsTheTableBackAndSettled) {
    DiceClient client(GameId::Hilo);
    client.starts();
    client.bets("me", "17", "100");
    client.finishes({client.row("me", -100, 149'000)}, 0, {1, 1, 1});
    client.wait(5);
    // The show is under way and would bring the table back later. The new start must jump to its
    // end: table in place, result booked, old chips gone, and no sound from the broken show
    // afterwards.
    client.starts();
    EXPECT_EQ(client.table().position(), Vec2(0, 0));
    EXPECT_EQ(client.gold(), 149'000);
    EXPECT_EQ(hilo(client).history().totals(), std::vector{3});
    EXPECT_TRUE(client.chips().empty());
    EXPECT_EQ(client.presses(client.panel().again), Texts{betOf("100;", "17;")});
    client.wait(10);
    EXPECT_FALSE(client.stage.heard("sounds/buyIAP.mp3") || client.stage.heard("sounds/hilo/brc_lose.mp3"));
}

TEST(Hilo, IsReadableInEveryWindow) {
    inEveryWindow("hilo", GameId::Hilo, {}, [](TableClient& client, const auto& look) {
        DicePlayer player{client};
        std::string history;
        for (int throws = 0; throws < 6; ++throws) history += "111;235;445;664;";
        fullTable(client, history);
        look();
        player.finishes({player.row("me", 7000, 157'000), player.row("tiendat", -500, 99'500)});
        Gallery away(2);
        // Steps, not times: the pictures fall 1.6, 7.5, 8.8 and 9.0 seconds after the result,
        // before the table is back.
        for (const double seconds : {1.6, 5.9, 1.3, 0.2}) {
            player.wait(seconds);
            away.add(client.stage.picture());
        }
        EXPECT_TRUE(away.savePng(
            StringUtil::fill("hilo-away-%d.png", {static_cast<int>(client.stage.size().width)})));
        for (const double seconds : {1.7, 3.0}) {
            player.wait(seconds);
            look();
        }
        player.wait(5);
        client.leaves("tiendat");
        client.stage.touch(Vec2{100, shrunk(150)});
        player.wait(1.1);
        look();
    });
}

TEST(Hilo, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Hilo, .hand = "hilo", .check = betsAreSound, .look = felt});
}

// --- What no table uses.

TEST(HiloSeat, TheOwnOneIsWideAndAloneShowsGold) {
    DiceClient client(GameId::Hilo);
    Node& scene = *put(*client.screens.currentView, ColorLayer::create({31, 79, 107}), {}, 200);
    SystemPopup::remove();
    const auto own = put(scene, PlayerView_Hilo::create("me"), {300, 300});
    const auto other = put(scene, PlayerView_Hilo::create("somebody far away"), {800, 300});
    // Counted before the setters, which repeat values already set: they must change nodes, not add
    // some.
    const auto parts = allIn<Node>(*other).size();
    for (const auto& seat : {own, other}) {
        seat->setMoney(1500);
        seat->setMoney(1500);
        seat->setName(seat->name());
        seat->setHost(true);
    }
    EXPECT_EQ(allIn<Node>(*other).size(), parts);
    EXPECT_EQ(own->parts().name->position(), Vec2(126, 96));
    EXPECT_EQ(own->parts().gold->position(), Vec2(126, 24));
    EXPECT_EQ(own->parts().gold->text(), "1.5K");
    EXPECT_EQ(allIn<Label>(*other).size(), 1U);

    // Turns each star picture into one character: an asterisk for img/star.png, otherwise the
    // character after the word, as 0 for img/star0.png.
    const auto stars = [](const Node& seat) {
        std::string all;
        for (const Sprite* one : allIn<Sprite>(seat))
            if (const std::string& name = one->picture()->name; name.starts_with("img/star"))
                all += name[8] == '.' ? '*' : name[8];
        return all;
    };
    // Two levels fill a star: 7 is three full ones, then a 1 and a 0. 99 and -1 are held to five
    // full stars and to none.
    for (const auto& [level, shown] : {std::pair{99, "*****"}, {-1, "00000"}, {7, "***10"}}) {
        for (const auto& seat : {own, other}) seat->setStar(level);
        EXPECT_EQ(stars(*own), shown);
    }

    client.tap(own->parts().body);
    EXPECT_FALSE(client.stage.tagged(ThowItemView::shownTag));
    client.tap(other->parts().body);
    EXPECT_TRUE(client.stage.tagged(ThowItemView::shownTag));
    other->showChat("Chào bạn!");
    client.wait(0.5);
    EXPECT_TRUE(client.shows("Chào bạn!"));
    Gallery gallery(1);
    gallery.add(client.stage.picture());
    EXPECT_TRUE(gallery.savePng("hilo-seats.png"));
}

TEST(HiloSeat, TheOperatorSaysWhoHasABorder) {
    TestClient client;
    // Before an entry is set even large numbers give no border; with it 1000 and 3 are just
    // enough, and one less in either is not.
    EXPECT_FALSE(PlayerView_Hilo::checkVip(9'000'000, 9));
    ConfigManager::getInstance().velo.avatar_vip_border = {{1000, 3}};
    EXPECT_TRUE(PlayerView_Hilo::checkVip(1000, 3));
    EXPECT_FALSE(PlayerView_Hilo::checkVip(999, 3) || PlayerView_Hilo::checkVip(1000, 2));
}

TEST(DiceCup, ComesToTheMiddleAndGoesHomeAgain) {
    TestClient client;
    const auto cup = DiceCup::create();
    client.stage.scene()->add(cup);
    const auto rests = [&] {
        return isAt(*cup, {120, 583.2f}) && cup->scale() == 0.2f && allIn<Die>(*cup).empty();
    };
    cup->onShakeCup();
    client.stage.run(3.3);
    EXPECT_FALSE(rests());
    client.stage.run(0.11);
    EXPECT_TRUE(rests() && client.stage.heard("sounds/shaking.mp3"));

    cup->onShowCup({1, 4, 7});
    client.stage.run(0.71);
    EXPECT_TRUE(isAt(*cup->children().back(), {640, 490}));
    std::vector<bool> faces;
    for (const Die* die : allIn<Die>(*cup)) faces.push_back(die->children().front()->shown());
    // No die has a 7, so the third one is there but shows no face.
    EXPECT_EQ(faces, (std::vector{true, true, false}));
    Gallery gallery(1);
    gallery.add(client.stage.picture());
    EXPECT_TRUE(gallery.savePng("hilo-cup.png"));
    client.stage.run(4.6);
    EXPECT_TRUE(rests());
}
