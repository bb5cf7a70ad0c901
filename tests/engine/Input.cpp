/*
 * Drives touches and keys through a TestStage and compares the string that the listeners append to
 * with the expected order of calls. Nodes made by box write their letter when a touch ends and "-"
 * plus the letter when it is cancelled, so one string shows who heard a touch and who lost it. The
 * later tests replace those listeners or add back-key ones that write to the same string.
 */
#include "engine/scene/Input.h"

#include <gtest/gtest.h>

#include "support/TestStage.h"

namespace {

struct InputTest : testing::Test {
    TestStage stage;
    std::string log;

    // Boxes are 100 × 100 and stay where a new node stands unless a test moves them, so they
    // overlap and (50, 50) lies in each. The letter is captured by value because the listener
    // outlives this call.
    std::shared_ptr<Node> box(Node& in, char name, bool swallows = true, int z = 0) {
        auto node = Node::create();
        node->setSize({100, 100});
        node->onTouch({.ended = [this, name](const Touch&) { log += name; },
                       .cancelled =
                           [this, name](const Touch&) {
                               log += std::string{'-', name};
                           },
                       .swallows = swallows});
        in.add(node, z);
        return node;
    }
};

TEST_F(InputTest, TouchesGoToTheFrontAndStopAtWhoSwallowsThem) {
    const auto back = box(*stage.scene(), 'a');
    const auto parent = box(*stage.scene(), 'b');
    const auto child = box(*parent, 'c', false);
    const auto behind = box(*parent, 'd', true, -1);
    stage.touch({50, 50});
    // The order is c, b, d, a from front to back: d has z -1 and lies behind its own parent. Since
    // b swallows, neither d nor a hears the touch.
    EXPECT_EQ(log, "cb");  // the child lets it through, its parent does not

    log.clear();
    parent->setOpacity(0);  // nobody sees it, but it is there
    child->ignoreTouch();
    stage.touch({50, 50});
    EXPECT_EQ(log, "b");

    log.clear();
    parent->setTouchable(false);  // nor does what it holds
    stage.touch({50, 50});
    EXPECT_EQ(log, "a");

    log.clear();
    parent->setTouchable(true);
    parent->setVisible(false);  // nor is what it holds
    stage.touch({50, 50});
    EXPECT_EQ(log, "a");
    stage.touch({150, 50});
    EXPECT_EQ(log, "a");
}

TEST_F(InputTest, OneFingerAtATime) {
    const auto first = box(*stage.scene(), 'a');
    const auto second = box(*stage.scene(), 'b');
    // The second box now spans x 200 to 300, so the press at 250 does hit it, but the first finger
    // is still down and b gets nothing.
    second->setPosition(200, 0);
    stage.press({50, 50});
    stage.press({250, 50});
    stage.release({50, 50});
    EXPECT_EQ(log, "a");
}

TEST_F(InputTest, WhatComesInFrontEndsWhatWasBegun) {
    const auto screen = box(*stage.scene(), 's');
    screen->onBack({.released = [&] { log += "left"; }});
    const auto cover = Layer::create();
    cover->onTouch({});
    cover->onBack({});
    stage.press({50, 50});
    stage.input().keyPressed(Key::Back);
    // The cover arrives between press and release. Its empty listeners are enough to cancel the
    // touch at once and to keep "left" from being written when the key comes up.
    stage.scene()->add(cover);
    stage.release({50, 50});
    stage.input().keyReleased(Key::Back);
    EXPECT_EQ(log, "-s");
}

TEST_F(InputTest, AListenerMayTakeItsScreenAwayAndFinish) {
    const auto screen = Node::create();
    stage.scene()->add(screen);
    const auto button = box(*screen, 'x');
    // The listener replaces itself while it runs and still uses its captures afterwards, so the
    // running callable has to outlive its own replacement.
    button->onTouch({.ended = [&](const Touch&) {
        screen->remove();
        button->onTouch({});
        log += "closed";
    }});
    stage.touch({50, 50});
    stage.step(0);
    EXPECT_EQ(log, "closed");
}

TEST_F(InputTest, WhoOverhearsATouchMaySeizeIt) {
    const auto list = box(*stage.scene(), 'l');
    const auto row = box(*list, 'r');
    // This replaces the listener from box. The row in front swallows the touch, yet the list hears
    // it too; once the finger is more than 10 to the right, seizing cancels the row ("-r") and
    // leaves the end to the list.
    list->onTouch({.moved =
                       [&](const Touch& touch) {
                           if (touch.point.x - touch.start.x > 10) stage.input().seizeTouch(*list);
                       },
                   .ended = [&](const Touch&) { log += 'l'; },
                   .overhears = true});
    stage.touch({50, 50});
    EXPECT_EQ(log, "rl");
    log.clear();
    stage.drag({50, 50}, {90, 50});
    EXPECT_EQ(log, "-rl");
}

TEST_F(InputTest, TheBackKeyClosesTheFrontScreenAndItsReleaseLeavesNothing) {
    const auto lobby = Node::create(), dialog = Node::create();
    lobby->onBack({.released = [&] { log += "lobby"; }});
    // The dialog is gone before the key comes up. That release must not fall through to the lobby,
    // which acts on releases and would leave as well.
    dialog->onBack({.pressed = [&] {
        log += "dialog";
        dialog->remove();
        return true;
    }});
    stage.scene()->add(lobby);
    stage.scene()->add(dialog, 5);
    stage.back();
    EXPECT_EQ(log, "dialog");
    stage.back();
    EXPECT_EQ(log, "dialoglobby");
}

TEST_F(InputTest, WhoTypesHasEveryKey) {
    struct Target : TextTarget {
        std::string text;
        int keys = 0;
        bool lost = false;
        void typed(const std::string& utf8) override { text += utf8; }
        void pressed(Key) override { ++keys; }
        void focusLost() override { lost = true; }
        std::optional<Rect> place() const override { return Rect{}; }
    };
    const auto target = std::make_shared<Target>();
    stage.scene()->onBack({.released = [&] { log += "left"; }});
    // While the target has the focus, the back key counts as one of its keys and the scene's
    // listener stays silent. Focusing nothing gives the key back.
    stage.input().focus(target);
    stage.type("ệ");
    stage.back();
    EXPECT_EQ(target->text, "ệ");
    EXPECT_EQ(target->keys, 1);
    EXPECT_EQ(log, "");
    stage.input().focus({});
    EXPECT_TRUE(target->lost);
    stage.back();
    EXPECT_EQ(log, "left");
}

}  // namespace
