/*
 * Plays roulette by touch against a scripted server. A test sits down with some gold, lays chips
 * with lay() or tap(), and compares the text that spin() returns with the numbers and amounts
 * expected; finish() or receiveResult() then brings the answer. A round runs on the stage's clock:
 * the ball has settled by 7 seconds, the outcome shows by 10.6, and the table is free again by 13.
 * Without an answer the wait ends at about 12. Chips, last numbers and the bet to repeat carry
 * over between rounds, so the order of steps inside a test matters.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Files.h"
#include "gui/roulette/RouletteHeader.h"
#include "support/Gallery.h"
#include "support/RouletteClient.h"
#include "util/NumberLabelUtil.h"

namespace {

struct Roulette : testing::Test, RouletteClient {
    std::size_t chips() { return all("chip").size(); }
    // Asking also removes the popup, whatever it says, so that the next touch reaches the table. A
    // second call without a new refusal therefore gives false.
    bool refused() {
        const bool said = popup() == CFS("not_gold_to_bet");
        SystemPopup::remove();
        stage.step(0);
        return said;
    }
    std::int64_t goldShown() {
        // The step comes first so that the label has taken in the latest change before it is read.
        stage.step(0);
        const auto label = stage.find([](const Node& node) {
            return dynamic_cast<const NumberLabelUtil*>(&node) &&
                   dynamic_cast<const RouletteHeader*>(node.parent());
        });
        return std::static_pointer_cast<NumberLabelUtil>(label)->getNumber();
    }
    bool mayLeave() {
        // Both ways out have to be locked and unlocked together.
        EXPECT_EQ(works("table_03"), works("main_menu_button_settings"));
        return works("table_03");
    }
    std::string lastNumbers() {
        std::string text;
        // Children are cast without a check, so this holds only while the history contains nothing
        // but labels. Each text brings its own leading space.
        for (const auto& label : all("bang_history").at(0)->children())
            text += static_cast<Label&>(*label).text();
        return text;
    }
    // The pocket that a ball lies in, as the wheel is painted: clockwise from the zero on top.
    long pocket(std::size_t which = 0) {
        const Sprite &wheel = *all("wheel").at(which), &ball = *all("ball").at(which);
        // Measured in the wheel's own coordinates, so the turn of the wheel drops out and only the
        // pocket counts.
        const Vec2 way = wheel.fromScene(ball.toScene(ball.size().middle())) - wheel.size().middle();
        // With x before y the angle starts at the top and grows clockwise. A ball exactly on the
        // left gives -90 degrees, that is -9.25 pockets, rounded to -9; adding 37 makes it 28.
        return (std::lround(std::atan2(way.x, way.y) / (2 * M_PI) * 37) + 37) % 37;
    }
};

TEST_F(Roulette, SendsWhatLiesOnTheBoard) {
    sitDown();
    EXPECT_EQ(spin(), "");
    // Chips on one number are added up, and numbers go out in the order they were first laid: 2 *
    // 200 on seven, then 100 on zero, leaving 99,500 of 100,000.
    lay("200", {seven, seven});
    lay("100", {zero});
    EXPECT_EQ(goldShown(), 99'500);
    EXPECT_EQ(spin(), "7;0; 400;100;");
    finish();

    // A chip on a column puts its full value on each of the twelve numbers, so it costs 1,200
    // here. The extra chip on four raises that number alone to 200.
    lay("100", {firstColumn, four});
    EXPECT_EQ(spin(), "1;4;7;10;13;16;19;22;25;28;31;34; 100;200;100;100;100;100;100;100;100;100;100;100;");
    finish();

    tap({seven, eight, undo, nine});
    EXPECT_EQ(spin(), "7;9; 100;100;");
    finish();

    stage.sounds.clear();
    tap({red});
    EXPECT_TRUE(stage.sounds.empty());
    EXPECT_TRUE(spin().starts_with("1;3;5;7;9;12;14;16;18;19;21;23;25;27;30;32;34;36; 100;"));
}

TEST_F(Roulette, LaysTheLastRoundAgain) {
    sitDown();
    EXPECT_FALSE(works("button_rebet"));
    lay("200", {seven, eight});
    spin();
    finish();

    // Laying and undoing a chip does not use up the repeat, and two taps in a row lay the old bet
    // only once.
    tap({nine, undo, reBet, reBet});
    stage.run(0.6);
    EXPECT_EQ(chips(), 2U);
    lay("500", {thirtySix});
    EXPECT_EQ(spin(), "7;8;36; 200;200;500;");
    finish();

    // The repeated bet goes to the front although zero was touched first. What is sent then
    // becomes the bet that the next reBet lays.
    tap({zero, reBet});
    EXPECT_EQ(spin(), "7;8;36;0; 200;200;500;500;");
    finish();
    tap({reBet});
    EXPECT_EQ(spin(), "7;8;36;0; 200;200;500;500;");
    finish();

    // Clearing also takes the repeat away, as the three dead buttons show.
    tap({seven, clear});
    EXPECT_EQ(chips(), 0U);
    EXPECT_EQ(goldShown(), 100'000);
    for (const char* name : {"button_rebet", "button_undo", "button_spin"}) EXPECT_FALSE(works(name)) << name;
}

TEST_F(Roulette, NothingIsLaidWithoutTheGoldForIt) {
    sitDown(1'000);
    // Twelve numbers at 500 cost 6,000, far above the 1,000 he has.
    lay("500", {firstColumn});
    EXPECT_TRUE(refused());
    EXPECT_EQ(chips(), 0U);

    lay("200", {seven, seven, seven, seven});
    spin();
    finish();
    // The repeat costs 800 and leaves 200: too little for 300, enough for 100. With 100 left
    // another repeat is refused as a whole, so four old chips and one new one remain.
    tap({reBet});
    lay("300", {four});
    EXPECT_TRUE(refused());
    lay("100", {four, reBet});
    EXPECT_TRUE(refused());
    EXPECT_EQ(chips(), 5U);
    EXPECT_EQ(goldShown(), 100);

    tap({clear});
    // Exactly the price of the column: the last coin may be spent.
    receiveGold(6'000);
    lay("500", {firstColumn});
    EXPECT_FALSE(refused());
    EXPECT_EQ(goldShown(), 0);
    tap({allIn, seven});
    EXPECT_TRUE(refused());

    tap({clear});
    receiveGold(99);
    lay("100", {seven});
    EXPECT_TRUE(refused());
    EXPECT_EQ(chips(), 0U);
}

TEST_F(Roulette, AllInTakesTheRestOnce) {
    sitDown(10'000);
    tap({allIn, firstDozen});
    EXPECT_TRUE(shows("10K"));
    EXPECT_EQ(goldShown(), 0);
    // 10,000 / 12 is rounded down to 833. The 4 left over are not sent, yet the chip shows 10K and
    // the gold shown is 0.
    EXPECT_EQ(spin(), "1;2;3;4;5;6;7;8;9;10;11;12; 833;833;833;833;833;833;833;833;833;833;833;833;");
    finish();

    // All-in holds for one chip only. Undo takes it off seven, so eight gets an ordinary 200.
    // Choosing the 100 chip cancels the all-in tapped before it; the last one takes what remains,
    // 10,000 - 500 = 9,500.
    tap({zero, allIn, seven, undo, eight, allIn});
    lay("100", {nine, allIn, four});
    EXPECT_EQ(spin(), "0;8;9;4; 200;200;100;9500;");
}

TEST_F(Roulette, NoNumberGetsMoreThanTheServerCanRead) {
    sitDown(9'000'000'000);
    // 2,147,483,647 is the largest signed 32-bit number. All-in stops there and leaves the rest as
    // gold, which the second all-in can use.
    tap({allIn, seven, allIn, eight});
    EXPECT_EQ(goldShown(), 9'000'000'000 - 2 * 2'147'483'647L);
    lay("2K", {seven});
    EXPECT_EQ(popup(), CFS("bet_too_large"));
    EXPECT_EQ(chips(), 2U);
    EXPECT_EQ(spin(), "7;8; 2147483647;2147483647;");
    finish();

    // Eight already has 2,000, so repeating the full amount on it would pass the limit. The whole
    // repeat is dropped, seven included.
    lay("2K", {eight, reBet});
    EXPECT_EQ(popup(), CFS("bet_too_large"));
    EXPECT_EQ(spin(), "8; 2000;");
}

TEST_F(Roulette, ChipsSuitTheGold) {
    sitDown(999'999);
    EXPECT_TRUE(button(art("chip200")));
    // With no field to touch, this only chooses the chip.
    lay("300", {});
    touch(art("button next back"));
    EXPECT_TRUE(button(art("chip300")));
    touch(art("next"));
    lay("20K", {seven});
    touch(art("button next back"));
    EXPECT_EQ(spin(), "7; 20000;");
    receiveGold(1'000'000);
    finish();
    EXPECT_TRUE(button(art("chip5K")));
}

TEST_F(Roulette, TheBallStaysInThePocketOfTheNumber) {
    sitDown();
    // Each pair is a number and its pocket counted clockwise from zero. 17 comes twice, so the
    // ball has to find the same pocket from wherever the wheel then stands.
    for (const auto& [number, expected] : {std::pair{17, 8}, {17, 8}, {0, 0}, {6, 10}, {27, 11}, {26, 36}}) {
        tap({seven});
        spin();
        receiveResult(number);
        stage.run(7);
        EXPECT_EQ(pocket(), expected);
        stage.run(2.9);
        EXPECT_EQ(pocket(), expected);
        EXPECT_EQ(pocket(1), expected);  // on the panel
        stage.run(3.1);
        if (number == 27) {
            EXPECT_EQ(lastNumbers(), " 17 17 0 6 27");
        }
    }
    // Five numbers fill the history. The sixth starts it anew, keeping just the one before it.
    EXPECT_EQ(lastNumbers(), " 27 26");
}

TEST_F(Roulette, AWinIsKeptSecretUntilTheTableIsBack) {
    sitDown();
    tap({seven, seven, seven, seven});
    spin();
    EXPECT_FALSE(mayLeave());
    receiveResult(17, 3'500);
    // 99,200 left after the bet plus 3,500 won. This message and the two after it come while the
    // ball runs; they must change nothing on screen until the outcome is shown, and the two
    // amounts then appear as one sum.
    receiveGold(102'700);
    receive(R"({"evt":"am","M":1234000})");
    receive(R"({"evt":"am","M":567})");
    // Touches during the spin are ignored, so the four chips stay.
    tap({nine, undo, clear});
    stage.run(10.4);
    EXPECT_TRUE(stage.heard("img/Roulette/sounds/win.mp3"));
    EXPECT_EQ(chips(), 4U);
    EXPECT_EQ(goldShown(), 99'200);
    EXPECT_EQ(popup(), "");

    stage.run(0.2);
    ASSERT_TRUE(shows("+ 3500"));
    EXPECT_EQ(stage.shown("+ 3500")->color(), Color::yellow);
    EXPECT_EQ(goldShown(), 102'700);
    EXPECT_NE(popup().find("1,234,567"), std::string::npos);
    std::vector<long> across;  // 17, second column, second dozen, low, black, odd
    for (const Sprite* frame : all("RectWin")) across.push_back(std::lround(frame->position().x));
    EXPECT_EQ(across, (std::vector<long>{469, 984, 505, 133, 576, 724}));

    stage.run(2.3);
    EXPECT_FALSE(mayLeave());
    stage.run(0.1);
    EXPECT_TRUE(mayLeave());
    EXPECT_EQ(chips(), 0U);
    receive(R"({"evt":"am","M":70})");
    EXPECT_NE(popup().find(" 70 "), std::string::npos);
}

TEST_F(Roulette, ALossShowsWhatWasBet) {
    sitDown();
    tap({seven, seven, seven, seven});
    spin();
    receiveResult(0);
    stage.run(10.6);
    ASSERT_TRUE(shows("- 800"));
    EXPECT_EQ(stage.shown("- 800")->color(), Color::grey);
    EXPECT_EQ(stage.shown(" 0")->color(), Color::yellow);
    // Zero belongs to no column, dozen, colour or half, so only its own field is framed.
    EXPECT_EQ(all("RectWin").size(), 1U);
}

TEST_F(Roulette, WithoutAnAnswerThePlayerIsFreeAgain) {
    sitDown();
    tap({seven});
    spin();
    stage.run(11.9);
    EXPECT_FALSE(mayLeave());
    stage.run(0.2);
    EXPECT_TRUE(mayLeave());
    EXPECT_EQ(popup(), CFS("weak_connection"));
    EXPECT_EQ(sent(), Texts{R"({"evt":"uag"})"});
    EXPECT_EQ(chips(), 0U);

    // The late number still enters the history, and the bet that went unanswered can be repeated.
    finish(5);  // late
    EXPECT_EQ(lastNumbers(), " 5");
    tap({reBet});
    EXPECT_EQ(spin(), "7; 200;");
}

TEST_F(Roulette, StrangeAnswersDoNotSpoilTheNextRound) {
    sitDown();
    receive(R"({"evt":"frl","AG":-5})");  // before any number
    stage.run(13);
    for (const std::string number : {"99", "-1", R"("x")"}) {
        tap({seven});
        EXPECT_EQ(spin(), "7; 200;");
        // The number is pasted in bare, so the third case is a JSON string. The result that
        // follows closes the round as a loss; the valid one after 5 seconds comes second, and its
        // win of 900 must not replace the loss of 200. 5 + 5.6 + 2.4 = 13 seconds complete the
        // round.
        receive(R"({"evt":"rl","id":1,"N":)" + number + '}');
        receive(R"({"evt":"frl","AG":0})");
        stage.run(5);
        receiveResult(3, 900);
        stage.run(5.6);
        EXPECT_TRUE(shows("- 200"));
        stage.run(2.4);
    }
    tap({seven});
    spin();
    receiveResult(17);
    stage.run(7);
    EXPECT_EQ(pocket(), 8);
}

TEST_F(Roulette, TheWayBackEndsItUnlessTheBallRuns) {
    sitDown();
    tap({seven});
    spin();
    // The result is not there yet, and the back key must leave the table standing.
    stage.back();
    EXPECT_TRUE(stage.scene()->child(tags::roulette));
    receiveResult(17);
    stage.run(13.1);
    stage.back();
    EXPECT_FALSE(stage.scene()->child(tags::roulette));
    EXPECT_EQ(game.screenState, GameManager::Hall);
}

TEST_F(Roulette, OnlyItsWaysBackOrALostConnectionEndIt) {
    sitDown();
    touch(art("main_menu_button_settings"));
    stage.run(0.5);
    tap({zero});
    EXPECT_EQ(chips(), 0U);  // the settings lie above it
    stage.back();
    stage.run(0.5);
    EXPECT_EQ(game.screenState, GameManager::Roulette);
    tap({back});
    EXPECT_FALSE(stage.scene()->child(tags::roulette));
    EXPECT_EQ(game.screenState, GameManager::Hall);
    EXPECT_EQ(sent(), Texts{"packet " + std::to_string(wire::classId(LeaveRequestPacket{}))});

    openFeature(Feature::Roulette);
    receiveResult(17);
    stage.run(3);
    // The connection goes while the ball is running. Eleven seconds later its sound would be due,
    // so silence shows that the round ended with the table.
    screens.reconnectGame();
    stage.run(11);
    EXPECT_TRUE(screens.loginView);
    EXPECT_FALSE(stage.scene()->child(tags::roulette));
    EXPECT_FALSE(stage.heard("img/Roulette/sounds/gameover.mp3"));

    sitDown();
    tap({seven});
    EXPECT_EQ(spin(), "7; 200;");
}

// A round as players see it, on one sheet for each size of window.
TEST(RouletteGallery, EveryTextCanBeRead) {
    for (const auto& [width, english] : {std::pair{1280, false}, {1600, true}, {960, false}}) {
        RouletteClient client({static_cast<float>(width), 720});
        if (english) client.texts.read(Files::read("en/config/texts.json").value());
        Gallery sheet(2);
        const auto picture = [&](double after, bool rests) {
            client.stage.run(after);
            // Readability is checked only when things are at rest; a picture taken in motion is
            // just added to the sheet.
            if (rests) {
                EXPECT_EQ(unreadable(client.stage), "") << width;
            }
            sheet.add(client.stage.picture(0.6f));
        };
        client.sitDown(english ? 1'234'567'890 : 45'300, "Nguyen Thi Bich Ngoc");
        for (const int number : {0, 32, 26, 10}) client.finish(number);
        const Sprite& board = *client.all("khung").at(0);
        // Points on the board's own picture, so they fit every window width. The one given twice
        // is the field of 17, which wins below.
        for (const Vec2 field : {Vec2{33, 301}, {469, 301}, {469, 301}, {979, 215}, {428, 47}})
            client.stage.touch(board.toScene(field));
        picture(0.8, true);
        client.spin();
        client.receiveResult(17, 14'400);
        picture(7.5, false);
        picture(2, false);
        picture(1.45, true);
        EXPECT_TRUE(sheet.savePng("roulette-" + std::to_string(width) + ".png"));
    }
}

}  // namespace
