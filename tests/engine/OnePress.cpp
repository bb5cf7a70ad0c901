/*
 * Checks which presses are taken as meant and which are dropped as the second half of a double
 * click or as aimed at something that has just changed. Buttons write their caption to a log at
 * the moment of the click, and heard returns that log and empties it, so each check covers what
 * happened since the last one. Most buttons are stacked on one point, where the one added later
 * lies in front. The gaps between presses are the substance of these tests: small changes to them
 * move a press across a limit.
 */
#include <gtest/gtest.h>

#include "engine/scene/Label.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ListView.h"
#include "support/TestStage.h"

namespace {

constexpr Vec2 place{600, 300};

// One press, one thing: what a player does in haste hits nothing that he didn't mean.
struct OnePressTest : testing::Test {
    TestStage stage;
    std::string log;

    std::shared_ptr<Button> button(const std::string& name, Vec2 at = place) {
        auto button = Button::create("img/button/btn1.png");
        button->setPosition(at);
        const auto caption = Label::create(name, "fonts/normal_40.fnt");
        // The caption has to be the first child, since write looks for it there.
        button->add(caption);
        // The text is read at the click, not when the button is made, so a changed caption shows
        // in the log. The plain pointer holds as long as the button keeps its caption.
        button->onClick([this, caption = caption.get()] { log += caption->text() + " "; });
        stage.scene()->add(button);
        return button;
    }
    static void write(const Button& button, const std::string& text) {
        // The cast gives null if the first child is not a label, so this works on buttons made by
        // the fixture's helper.
        std::dynamic_pointer_cast<Label>(button.children().front())->setText(text);
    }
    std::string heard() { return std::exchange(log, {}); }
};

TEST_F(OnePressTest, ADoubleClickClicksOnce) {
    const auto send = button("send"), beside = button("beside", place + Vec2{200, 0});
    for (const double gap : {0.1, 0.25, 0.4}) {
        stage.touch(place);
        stage.run(gap);
        // A few units away is still the same press. The window has to last at least 0.4 seconds,
        // the longest gap tried here.
        stage.touchInHaste(place + Vec2{10, 5});
        EXPECT_EQ(heard(), "send ") << gap;
    }
    stage.touchInHaste(beside->position());
    EXPECT_EQ(heard(), "beside ") << "elsewhere it is another press";

    for (int i = 0; i < 10; ++i) {  // he keeps tapping
        stage.touchInHaste(place);
        stage.run(0.2);
    }
    // Taps come every 0.2 seconds and the first, fourth, seventh and tenth count. Dropped taps
    // must not start the wait again, or steady tapping would give a single click.
    EXPECT_EQ(heard(), "send send send send ");
}

TEST_F(OnePressTest, ADoubleClickHitsNothingThatTheFirstHalfBroughtUp) {
    // Both stand on the same point with the dialog in front, so once it has gone the next tap
    // would land on the button under it.
    const auto under = button("under"), dialog = button("dialog");
    dialog->onClick([&] {
        log += "closed ";
        dialog->remove();
    });
    stage.touch(place);
    stage.run(0.4);
    stage.touchInHaste(place);
    EXPECT_EQ(heard(), "closed ");
    stage.run(0.2);
    stage.touchInHaste(place);
    // Now 0.6 seconds have passed since the click that closed the dialog, and the same point is
    // free again.
    EXPECT_EQ(heard(), "under ");
}

TEST_F(OnePressTest, WhatIsPressedFastOnPurposeHearsEachPressButNotTheRestOfAnother) {
    const auto plus = button("+");
    // A quick button hears its own repeated presses. It is not exempt from the rest of a click
    // that went to another button, as the dialog shows below.
    plus->setQuick();
    for (int i = 0; i < 5; ++i) {
        stage.touchInHaste(place);
        stage.run(0.1);
    }
    EXPECT_EQ(heard(), "+ + + + + ");

    const auto dialog = button("dialog");
    dialog->onClick([&] { dialog->remove(); });
    stage.touch(place);
    stage.run(0.3);
    stage.touchInHaste(place);
    EXPECT_EQ(heard(), "");
}

TEST_F(OnePressTest, AMissIsNoHalfOfADoubleClick) {
    const auto shade = Layer::create();
    shade->onTouch({});
    stage.scene()->add(shade);
    const auto small = button("ok");
    // This is 5 beyond the button's right edge, so the layer behind takes the touch. The second
    // tap is 10 inside the edge and only 0.1 seconds later, but it counts because the first
    // clicked nothing.
    const Vec2 beside = place + Vec2{small->size().width / 2 + 5, 0};
    stage.touch(beside);
    stage.run(0.1);
    stage.touchInHaste(beside - Vec2{15, 0});
    EXPECT_EQ(heard(), "ok ");
}

TEST_F(OnePressTest, NorIsWhatNobodyHasHeard) {
    const auto play = button("play");
    // The first tap meets a button that is hidden and off, then one that is in sight but off. In
    // neither case may it use up the click: of the three taps that follow, the first counts and
    // the others are its repeats.
    for (const bool wasShown : {false, true}) {
        play->setVisible(wasShown);
        play->setEnabled(false);
        stage.run(1);
        stage.touchInHaste(place);
        stage.run(0.1);
        play->setVisible(true);
        play->setEnabled(true);
        for (int i = 0; i < 3; ++i) stage.touchInHaste(place);
        EXPECT_EQ(heard(), "play ") << wasShown;
    }
}

TEST_F(OnePressTest, NeighboursAreFree) {
    for (const float x : {-20.f, 20.f})
        button(x < 0 ? "left" : "right", place + Vec2{x, 0})->setStretched({38, 38});
    stage.touch(place - Vec2{15, 0});
    stage.run(0.1);
    stage.touchInHaste(place + Vec2{15, 0});
    EXPECT_EQ(heard(), "left right ");
}

TEST_F(OnePressTest, APressIsForWhatLayThereAMomentAgo) {
    const auto check = button("check"), call = button("call"), board = button("board", place + Vec2{0, 300});
    const auto shade = Layer::create();
    shade->onTouch({});
    const struct {
        const char* what;
        std::function<void()> change;
        std::string pressed;  // later
    } cases[]{
        {"covered", [&] { call->setVisible(true); }, "call "},
        {"uncovered", [&] { call->setVisible(false); }, "check "},
        {"moved there", [&] { board->setPosition(place); }, "board "},
        {"taken away", [&] { board->remove(); }, "check "},
        {"means something else", [&] { write(*check, "call any"); }, "call any "},
        {"in the shade", [&] { stage.scene()->add(shade); }, ""},
        {"no longer in the shade", [&] { shade->remove(); }, "call any "},
    };
    call->setVisible(false);
    for (const auto& [what, change, pressed] : cases) {
        stage.run(1);
        change();
        // At 0.19 seconds after the change a tap is still dropped, and at 0.22 it counts. The
        // dropped one must not pass for the first half of a double click, or the tap 0.03 later
        // would be lost too.
        stage.run(0.19);
        stage.touchInHaste(place);
        EXPECT_EQ(heard(), "") << what;
        stage.run(0.03);
        stage.touchInHaste(place);
        EXPECT_EQ(heard(), pressed) << what;
    }
}

TEST_F(OnePressTest, NobodyAimsAtNothing) {
    const auto panel = Layer::create();
    panel->onTouch({});
    const auto off = button("off"), on = button("on");
    // The opposite of the waiting time above: where nothing could be pressed before, a button that
    // turns up can be pressed at once. A bare panel and a button that is off count as nothing.
    const struct {
        const char* what;
        std::function<void()> before, change;
    } cases[]{
        {"on the felt", [] {}, [&] { on->setVisible(true); }},
        {"on a panel", [&] { stage.scene()->add(panel, -1); }, [&] { on->setVisible(true); }},
        {"switched on", [&] { on->setVisible(true), on->setEnabled(false); }, [&] { on->setEnabled(true); }},
        {"for one that was off", [&] { off->setVisible(true); }, [&] { on->setVisible(true); }},
    };
    off->setEnabled(false);
    for (const auto& [what, before, change] : cases) {
        on->setVisible(false);
        off->setVisible(false);
        before();
        // The state set up by before has to be old enough that only the change itself is recent
        // when the tap comes.
        stage.run(1);
        change();
        stage.touchInHaste(place);
        EXPECT_EQ(heard(), "on ") << what;
    }
}

TEST_F(OnePressTest, WhatHeLetsGoMeansWhatItMeantWhenHeTookIt) {
    const auto call = button("check");
    stage.press(place);
    stage.run(1);
    // The finger went down on "check", so letting go must not click "call". The click is dropped
    // rather than given its old meaning.
    write(*call, "call");
    stage.release(place);
    EXPECT_EQ(heard(), "");
}

TEST_F(OnePressTest, EscapeAndEnterPressedTwiceAreHeardOnce) {
    // "chat" is added last and lies in front, so it leaves first. A second Back 0.3 seconds later
    // would take the table away too; the third, at 0.6, is meant for it.
    for (const char* name : {"table ", "chat "}) {
        const auto screen = Node::create();
        screen->onBack({.released = [this, name, screen = screen.get()] {
            log += name;
            screen->remove();
        }});
        stage.scene()->add(screen);
    }
    const auto strike = [this](Key key, double later = 0.3) {
        stage.input().keyPressed(key);
        stage.input().keyReleased(key);
        stage.run(later);
    };
    strike(Key::Back);
    strike(Key::Back);
    EXPECT_EQ(heard(), "chat ");
    strike(Key::Back);
    EXPECT_EQ(heard(), "table ");

    const auto box = EditBox::create({300, 60}, "img/button/btn1.png");
    stage.scene()->add(box);
    box->setGoesOn(true);
    // The box is emptied on each Return, so a repeat that got through would add a lone ". " to the
    // log.
    box->onReturn([&] { log += box->text() + ". ", box->setText(""); });
    box->edit();
    for (const char* line : {"a", "b"}) {
        stage.type(line);
        // The Return after "b" comes only 0.4 seconds after the one heard for "a", but there was
        // typing in between, so it is a new one.
        strike(Key::Return);
        strike(Key::Return, 0.1);
    }
    EXPECT_EQ(heard(), "a. b. ");

    stage.run(1);
    box->setKind(EditBox::Kind::Lines);
    // In a box of several lines the keys edit the text and repeats are wanted: three line breaks
    // less two erased leave one, though the strikes are 0.05 seconds apart.
    for (const Key key : {Key::Return, Key::Return, Key::Return, Key::Erase, Key::Erase}) strike(key, 0.05);
    EXPECT_EQ(box->text(), "\n");
}

TEST_F(OnePressTest, RowsAreToldApartByWhatTheySay) {
    const auto list = ListView::create({400, 300});
    stage.scene()->add(list);
    // Every row is made anew, so rows can't be recognised by their objects. Filling with the same
    // letters has to count as no change, and other letters under the finger as one.
    const auto fill = [&](const std::vector<std::string>& letters) {
        list->removeRows();
        for (const std::string& letter : letters) {
            const auto row = Node::create();
            row->setSize({400, 100});
            row->add(Label::create(letter, "fonts/normal_40.fnt"));
            const auto take = Button::create("img/button/btn1.png");
            take->setPosition(300, 50);
            take->onClick([this, letter] { log += letter + " "; });
            row->add(take);
            list->addRow(row);
        }
    };
    list->onSelect([&](int index) { log += std::to_string(index) + " "; });
    // The top row lies between y 200 and 300. The first point is the middle of its button, the
    // second is on the row away from the button.
    const Vec2 first{300, 250}, rowOnly{50, 250};
    const auto touchAfter = [&](const std::vector<std::string>& letters, Vec2 point) {
        stage.run(1);
        fill(letters);
        stage.run(0.1);
        stage.touchInHaste(point);
        return heard();
    };
    fill({"a", "b", "c"});
    EXPECT_EQ(touchAfter({"a", "b", "c"}, first), "a 0 ") << "filled again with the same";
    // "b" now stands where "a" was 0.1 seconds ago, so neither the button nor the row takes the
    // tap. In the next call the letters are the same as before, and the tap selects row 0.
    EXPECT_EQ(touchAfter({"b", "c"}, first), "") << "the next one has moved up";
    EXPECT_EQ(touchAfter({"b", "c"}, rowOnly), "0 ");
    EXPECT_EQ(touchAfter({"c"}, rowOnly), "");
}

TEST_F(OnePressTest, WhatClicksNothingMayStillDragAList) {
    const auto list = ListView::create({400, 300});
    stage.scene()->add(list);
    for (int i = 0; i < 10; ++i) {
        const auto row = Button::create("img/button/btn1.png");
        row->onClick([this] { log += "row "; });
        list->addRow(row);
    }
    const float before = list->offset().y;
    // Taken before the list moves, so that the second press starts on the very spot of the first
    // and is a repeat.
    const Vec2 from = list->rows().at(3)->toScene({50, 20});
    stage.touch(from);
    stage.run(0.1);
    stage.input().touchBegan(from);
    for (float y = 0; y < 100; y += 20) stage.drag(from + Vec2{0, y}), stage.step(0.02);
    stage.release(from + Vec2{0, 80});
    // The second press comes 0.1 seconds after the click and adds no "row ", yet the list follows
    // the finger up by more than 50.
    EXPECT_EQ(heard(), "row ");
    EXPECT_GT(list->offset().y, before + 50);
}

}  // namespace
