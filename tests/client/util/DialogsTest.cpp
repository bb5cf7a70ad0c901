/*
 * Checks when a dialog opens, which request wins when several compete, and what its buttons and
 * the Back key do. A request made through DialogUtil opens in a later frame, so the cases ask,
 * step the stage by a frame of no length, and only then look or press. Plain messages give way to
 * outcomes of gold, while a reconnect offer or the reason of a log out goes first and the outcome
 * waits for its turn.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "support/TestClient.h"
#include "util/ButtonUtil.h"
#include "util/LoadingBarUtil.h"

namespace {

struct DialogsTest : testing::Test {
    TestClient client;
    // Refers into client, which must therefore stay declared above it.
    TestStage& stage = client.stage;

    // Gives an empty text when no dialog is open, so a dialog without words would look the same.
    std::string open() {
        const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
        return dialog ? dialog->text() : "";
    }
    // Finds a button by its caption: the label is a child of the button, so its parent is what
    // gets touched. Null if the caption is not on the stage.
    std::shared_ptr<Node> button(const std::string& caption) {
        const auto label = stage.shown(caption);
        return label ? label->parent()->shared_from_this() : nullptr;
    }
    // The closing cross is told from other buttons by having no children, that is no caption.
    // Another bare button on the stage could be taken for it.
    std::shared_ptr<Node> cross() {
        return stage.find(
            [](const Node& node) { return dynamic_cast<const Button*>(&node) && node.children().empty(); });
    }
};

TEST_F(DialogsTest, ThereIsOneAtATime) {
    // Of four requests two open. "second" comes while "first" is waiting and "from a button" while
    // its dialog is closing, so both are lost. The posted one is made in the next frame and opens
    // in the frame after that, hence two steps below.
    DialogUtil::showMessageDialog("first", [this] {
        DialogUtil::showMessageDialog("from a button");
        stage.inbox()->post([] { DialogUtil::showMessageDialog("a frame later"); });
    });
    DialogUtil::showMessageDialog("second");
    EXPECT_EQ(open(), "");
    stage.step(0);
    EXPECT_EQ(open(), "first");
    stage.touch(button("Đồng ý"));
    stage.step(0);
    EXPECT_EQ(open(), "");
    stage.step(0);
    EXPECT_EQ(open(), "a frame later");
}

TEST_F(DialogsTest, NothingUnderItTakesAPressFromTheMomentItIsAskedFor) {
    constexpr Vec2 place{100, 100};
    std::string log;
    const auto pay = ButtonUtil::createButtonWithImage("img/button/btn1.png", [&] { log += "paid "; });
    pay->setPosition(place);
    stage.scene()->add(pay);
    stage.scene()->onBack({.released = [&] { log += "left "; }});
    const auto ask = [] { DialogUtil::showMessageDialog("!"); };
    // Opens the dialog and then lets go of the button and the key, so a press that began before
    // the dialog ends over it.
    const auto nextFrame = [&] {
        stage.step(0);
        stage.release(place);
        stage.input().keyReleased(Key::Back);
        EXPECT_EQ(client.dialog(), "!");
        client.closeDialog();
    };
    // The press goes down either before the dialog is asked for or between the request and its
    // frame. In neither round may the release pay or leave.
    for (const bool underWay : {true, false}) {
        if (!underWay) ask();
        stage.press(place);
        stage.input().keyPressed(Key::Back);
        if (underWay) ask();
        nextFrame();
    }
    EXPECT_EQ(log, "");

    ask();
    ask();  // never opens
    nextFrame();
    // The first dialog is closed and the second request was dropped, so the button beneath works
    // again and pays once.
    stage.touch(place);
    EXPECT_EQ(log, "paid ");

    // While the picture is still loading nothing is blocked: one touch before the frame and one
    // after it both pay, which makes three with the earlier one.
    DialogUtil::showImageDialog("http://x/event.png", {"Xem"});
    stage.touch(place);
    stage.step(0);
    stage.touch(place);
    EXPECT_EQ(log, "paid paid paid ") << "a picture may never come";
    // This press begins before the picture arrives and ends after the dialog has opened, so the
    // count stays at three.
    stage.press(place);
    ASSERT_TRUE(stage.answer("event", Files::read("img/coin.png").value()));
    stage.step(0);
    stage.release(place);
    EXPECT_EQ(log, "paid paid paid ");
}

// Else he would take the old question for an answer, and try again.
TEST_F(DialogsTest, WhatBecameOfGoldIsSeenUnlessItHidesTheOnlyWayOn) {
    DialogUtil::showMessageDialog("news");
    stage.step(0);
    // An outcome takes the place of an ordinary message. The reconnect offer below keeps its
    // place, and the outcome follows once it is answered.
    DialogUtil::showOutcome("sent");
    EXPECT_EQ(client.dialog(), "sent");
    client.closeDialog();
    DialogUtil::showReconnectDialog("lost", {});
    stage.step(0);
    DialogUtil::showOutcome("sent");
    EXPECT_EQ(client.dialog(), "lost");
    client.press(0);
    EXPECT_EQ(client.dialog(), "sent") << "later, but he reads it";
}

TEST_F(DialogsTest, EachOutcomeIsReadOnceAndInOrder) {
    // The repeated "b" is dropped, so two outcomes are left to read. An outcome counts as read
    // only when its button is pressed: "b" returns after the table has opened and again after the
    // log out, and nothing follows it.
    for (const char* outcome : {"a", "b", "b"}) DialogUtil::showOutcome(outcome);
    EXPECT_EQ(client.dialog(), "a");
    client.press(0);
    EXPECT_EQ(client.dialog(), "b");
    client.openTable();  // which takes dialogs away
    stage.step(0);
    ASSERT_EQ(client.dialog(), "b");
    client.press(0);
    client.screens.forceLogOut("bye");
    ASSERT_EQ(client.dialog(), "bye");
    client.press(0);
    stage.step(0);
    ASSERT_EQ(client.dialog(), "b");
    client.press(0);
    EXPECT_EQ(client.dialog(), "");
}

TEST_F(DialogsTest, ButtonsComeNearerToAShortText) {
    // Positions are measured inside the box, whose width of 630 has its middle at 315. Two buttons
    // stand 100 to either side of it and three stand 185 apart. The tall text pushes the buttons
    // down by 35: from 75 to 40, and from 95 to 60.
    const auto place = [&](const std::string& caption) { return button(caption)->position(); };
    const std::string tall = "1\n2\n3\n4\n5\n6\n7\n8\n9";

    DialogUtil::showMessageDialog("short");
    stage.step(0);
    EXPECT_EQ(place("Đồng ý"), (Vec2{315, 75}));
    const auto box = button("Đồng ý")->parent();
    EXPECT_EQ(box->position(), (Vec2{640, 360}));
    EXPECT_EQ(box->size(), (Size{630, 320}));
    client.press(0);
    DialogUtil::showMessageDialog(tall);
    stage.step(0);
    EXPECT_EQ(place("Đồng ý"), (Vec2{315, 40}));
    client.press(0);

    DialogUtil::showConfirmDialog("short", nullptr, {});
    stage.step(0);
    EXPECT_EQ(place("Đồng ý"), (Vec2{215, 95}));
    EXPECT_EQ(place("Hủy"), (Vec2{415, 95}));
    client.press(0);
    DialogUtil::showConfirmDialog(tall, nullptr, {});
    stage.step(0);
    EXPECT_EQ(place("Hủy"), (Vec2{415, 60}));
    client.press(0);

    DialogUtil::showSelectionDialog("short", {{"a"}, {"b"}, {"c"}});
    stage.step(0);
    EXPECT_EQ(place("a"), (Vec2{130, 60}));
    EXPECT_EQ(place("b"), (Vec2{315, 60}));
    EXPECT_EQ(place("c"), (Vec2{500, 60}));
    EXPECT_FALSE(cross());
}

TEST_F(DialogsTest, AButtonOfAScreenThatHasGoneOnlyCloses) {
    std::string log;
    auto owner = Node::create();
    const auto ask = [&] {
        DialogUtil::showConfirmDialog(
            "?", owner.get(), [&] { log += "ok "; }, [&] { log += "cancel "; });
        stage.step(0);
    };
    ask();
    client.press(1);
    ask();
    // Destroys the owner while its dialog is open. The button must still close the dialog, but
    // "ok" may not be logged, as a handler could reach into the owner that has gone.
    owner = nullptr;
    client.press(0);
    EXPECT_EQ(client.dialog(), "");
    EXPECT_EQ(log, "cancel ");

    // A handler may take everything away, its dialog too.
    DialogUtil::showMessageDialog("!", [&, text = std::string("done")] {
        stage.scene()->removeAll();
        // The text is kept inside the handler itself, so reading it here needs the handler to
        // outlive the dialog that was just removed.
        log = text;
    });
    stage.step(0);
    stage.touch(button("Đồng ý"));
    EXPECT_EQ(log, "done");
}

TEST_F(DialogsTest, TheBackKeyTakesTheWayOut) {
    std::string log;
    const auto screen = Layer::create();
    // Would log if Back got past a dialog to the screen beneath; the expected logs contain no such
    // entry.
    screen->onBack({[&] {
        log += "screen ";
        return true;
    }});
    stage.scene()->add(screen);
    // The first frame opens the dialog that was asked for, the second lets the key press take
    // effect.
    const auto back = [&] {
        stage.step(0);
        stage.back();
        stage.step(0);
    };
    DialogUtil::showMessageDialog("!", [&] { log += "ok "; });
    back();
    DialogUtil::showConfirmDialog(
        "?", screen.get(), [&] { log += "yes "; }, [&] { log += "no "; });
    back();
    // With two options Back takes the last one. It has no handler here, so the dialog closes and
    // neither "a" nor anything else is logged.
    DialogUtil::showSelectionDialog("which?", {{"a", [&] { log += "a "; }}, {"b"}});
    back();
    EXPECT_EQ(log, "ok no ");
    EXPECT_EQ(client.dialog(), "");
    // Three options offer no clear way out, so Back leaves the dialog open.
    DialogUtil::showSelectionDialog("which?", {{"a"}, {"b"}, {"c"}});
    back();
    EXPECT_EQ(client.dialog(), "which?");
    EXPECT_EQ(log, "ok no ");
}

TEST_F(DialogsTest, AnOfferToReconnectIsRememberedBeforeItIsTaken) {
    DialogUtil::showReconnectDialog("lost", {});
    stage.step(0);
    EXPECT_TRUE(button("Kết nối lại"));
    // The flag is set although the button has only been shown, not pressed.
    EXPECT_TRUE(stage.settings().flag("clickReconnectVelo"));
}

TEST_F(DialogsTest, TheReasonOfALogOutComesBeforeAllElse) {
    client.openHall();
    // The other message is still waiting in the first round and already open in the second; it
    // must not come back after the log out in either.
    for (const bool open : {false, true}) {
        DialogUtil::showMessageDialog("other");
        if (open) stage.step(0);
        client.screens.forceLogOut("your account is used elsewhere");
        stage.step(0);
        EXPECT_EQ(client.dialog(), "your account is used elsewhere");
        client.press(0);
        EXPECT_TRUE(client.screens.loginView);
        EXPECT_EQ(client.dialog(), "");
    }
}

// A login that came to nothing has left its bar, which would cover them for good.
TEST_F(DialogsTest, TheOnlyWayOnIsSeenOverALogin) {
    // The first dialog is not closed between the rounds, so in the second the reason of the log
    // out also has to replace the reconnect offer.
    for (const bool forced : {false, true}) {
        LoadingBarUtil::progressTo(50, 4);
        if (forced)
            client.screens.forceLogOut("closed");
        else
            DialogUtil::showReconnectDialog("lost", {});
        stage.step(0);
        EXPECT_EQ(open(), forced ? "closed" : "lost");
        EXPECT_FALSE(LoadingBarUtil::isShown());
    }
}

TEST_F(DialogsTest, APictureOpensItsDialogWhenItHasCome) {
    std::string log;
    const auto ask = [&] {
        DialogUtil::showImageDialog("http://x/event.png", {"Xem", [&] { log += "look "; }},
                                    [&] { log += "no "; });
        stage.step(0);
    };
    ask();
    EXPECT_FALSE(DialogUtil::isShown());
    ASSERT_TRUE(stage.answer("event", Files::read("img/coin.png").value()));
    stage.step(0);
    stage.touch(button("Xem"));
    ask();
    stage.answer("event", Files::read("img/coin.png").value());
    stage.step(0);
    stage.touch(cross());
    EXPECT_EQ(log, "look no ");

    ask();
    // Bytes that are not an image end the request without a dialog.
    stage.answer("event", "no picture");
    stage.step(0);
    EXPECT_FALSE(DialogUtil::isShown());
}

TEST_F(DialogsTest, TheTextsShownLastAreKept) {
    DialogUtil::Texts texts;
    // Held weakly, so that only the store keeps this label alive and expired() shows when it is
    // dropped.
    const std::weak_ptr<Label> first = texts.label("first");
    const auto second = texts.label("second");
    texts.label("first");
    // Asking for "first" again made it newer than "second". With these 31 there are 33 texts, one
    // more than are kept, so "second" goes. Asking for it anew makes another label and pushes out
    // "first", by then the oldest.
    for (int i = 0; i < 31; ++i) texts.label(std::to_string(i));
    EXPECT_FALSE(first.expired());
    EXPECT_NE(texts.label("second"), second);
    EXPECT_TRUE(first.expired());
}

}  // namespace
