/*
 * Checks how nodes convert points, order and find their children, and what happens to actions,
 * timers and listeners as nodes enter and leave the stage. The fixture's add puts a node straight
 * onto the scene; nodes made with Node::create alone stay outside until a test adds them. Time
 * moves only through stage.step, so a test can tell what holds within a frame from what holds
 * after it.
 */
#include <gtest/gtest.h>

#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"
#include "support/TestStage.h"

namespace {

struct Nodes : testing::Test {
    TestStage stage;
    std::shared_ptr<Node> add(Size size, Vec2 at, int z = 0) {
        auto node = Node::create();
        node->setSize(size);
        node->setPosition(at);
        stage.scene()->add(node, z);
        return node;
    }
};

TEST_F(Nodes, PointsConvertThroughEveryKindOfPlace) {
    const auto box = add({100, 50}, {300, 200});
    box->setAnchor(0.5f, 0.5f);
    // The inner point lies 50 to the right of the box's middle. Scaling makes that 100, and the
    // turn points it down, from (300, 200) to (300, 100).
    box->setScale(2, 1);
    box->setRotation(90);  // clockwise: what was to the right now points down
    const auto inner = Node::create();
    inner->setPosition(100, 25);
    box->add(inner);

    const Vec2 tip = inner->toScene({0, 0});
    EXPECT_NEAR(tip.x, 300, 0.001);
    EXPECT_NEAR(tip.y, 100, 0.001);
    const Vec2 back = inner->fromScene(tip);
    EXPECT_NEAR(back.x, 0, 0.001);
    EXPECT_NEAR(back.y, 0, 0.001);
    EXPECT_EQ(box->size(), (Size{100, 50}));
    const Rect bounds = box->boundingBox();
    // The box is 200 × 50 after scaling and 50 × 200 after the turn, so it reaches 25 to each side
    // of x = 300. Its own size stays as it was set.
    EXPECT_NEAR(bounds.x, 275, 0.001);
    EXPECT_NEAR(bounds.y, 100, 0.001);
    EXPECT_NEAR(bounds.height, 200, 0.001);
}

TEST_F(Nodes, ALayerIsPlacedByItsCornerAndScaledAboutItsMiddle) {
    const auto layer = Layer::create();
    stage.scene()->add(layer);
    EXPECT_EQ(layer->boundingBox(), (Rect{0, 0, 1280, 720}));
    layer->setScale(0.5f);
    // Half of 1280 × 720 is 640 × 360, and shrinking about the middle leaves 320 and 180 free at
    // the sides, although the position is still the corner.
    EXPECT_EQ(layer->boundingBox(), (Rect{320, 180, 640, 360}));
    layer->setScale(1);
    // From here the position means the anchor, so the layer has to be moved to the middle of the
    // stage to fill it again.
    layer->setAnchorIgnored(false);
    layer->setPosition(640, 360);
    EXPECT_EQ(layer->boundingBox(), (Rect{0, 0, 1280, 720}));
}

TEST_F(Nodes, ATurnAboutTheVerticalAxisNarrowsAndAddsUp) {
    const auto card = add({80, 110}, {0, 0});
    card->setTurn(60);
    // The width shrinks with the cosine: 80 × cos 60° = 40. At 180° the cosine is -1, and the
    // bounds must still be 80 wide, not negative.
    EXPECT_NEAR(card->boundingBox().width, 40, 0.001);
    card->run(turnBy(1, 120));
    stage.step(1);
    EXPECT_EQ(card->turn(), 180);
    EXPECT_NEAR(card->boundingBox().width, 80, 0.001);
}

TEST_F(Nodes, ChildrenStandByZThenByOrderOfAdding) {
    const auto parent = add({}, {});
    const auto child = [&](const char* name, int z) {
        auto node = Node::create();
        node->setName(name);
        parent->add(node, z);
        return node;
    };
    child("b", 0);
    child("d", 5);
    child("c", 0);
    const auto late = child("a", -1);
    const auto order = [&] {
        std::string names;
        for (const auto& node : parent->children()) names += node->name();
        return names;
    };
    EXPECT_EQ(order(), "abcd");
    late->setZ(5);
    // A node that gets a new z goes behind those that already have it in the order, so a comes
    // after d.
    EXPECT_EQ(order(), "bcda");
}

TEST_F(Nodes, TagsAreFoundAmongDirectChildrenAndMayRepeat) {
    const auto parent = add({}, {});
    const auto first = Node::create(), second = Node::create(), deep = Node::create(),
               untagged = Node::create();
    parent->add(untagged);
    parent->add(first, 0, 0);
    parent->add(second, 0, 0);
    untagged->add(deep, 0, 7);
    EXPECT_EQ(parent->child(0), first);
    EXPECT_EQ(parent->child(7), nullptr);
    // The untagged child must not be found by the value that stands for having no tag.
    EXPECT_EQ(parent->child(Node::noTag), nullptr);
    EXPECT_EQ(parent->child<Layer>(0), nullptr);
    parent->removeTagged(0);
    // Both children with tag 0 go, not just the first, and the untagged one stays.
    EXPECT_EQ(parent->children().size(), 1u);
}

TEST_F(Nodes, WhatLeavesTheTreeEndsItsActionsAndTimersButOnlyRestsItsListeners) {
    const auto parent = add({}, {});
    const auto node = Node::create();
    parent->add(node);
    int frames = 0, ticks = 0, touches = 0;
    node->onFrame([&](float) { ++frames; });
    // The node was never given a size, and a touch at (5, 5) still reaches it once it is on the
    // stage.
    node->onTouch({.began = [&](const Touch&) { return ++touches > 0; }});
    node->every(0.1, [&] { ++ticks; });
    const Running move = node->run(moveBy(1, {100, 0}));
    stage.step(0.1);
    EXPECT_EQ(frames, 1);
    EXPECT_EQ(ticks, 1);

    parent->remove();
    EXPECT_FALSE(move.running());
    stage.step(0.1);
    stage.touch({5, 5});
    EXPECT_EQ(frames, 1);
    EXPECT_EQ(touches, 0);

    stage.scene()->add(node);  // elsewhere
    stage.step(0.1);
    stage.touch({5, 5});
    EXPECT_EQ(frames, 2);
    EXPECT_EQ(touches, 1);
    // The frame and touch listeners woke up again on the new place, but the timer ended with the
    // removal and has to be started anew by whoever needs it.
    EXPECT_EQ(ticks, 1);
}

TEST_F(Nodes, HiddenOnesKeepRunningAndThoseNotYetOnTheStageWait) {
    const auto hidden = add({}, {});
    hidden->setVisible(false);
    hidden->run(moveBy(1, {10, 0}));
    const auto waiting = Node::create();
    waiting->run(moveBy(1, {10, 0}));
    stage.step(0.5);
    EXPECT_FLOAT_EQ(hidden->position().x, 5);
    // An action on a node outside the stage spends no time. It starts from its beginning once the
    // node is added, so half a second later it is halfway, at 5.
    EXPECT_EQ(waiting->position().x, 0);
    stage.scene()->add(waiting);
    stage.step(0.5);
    EXPECT_FLOAT_EQ(waiting->position().x, 5);
}

TEST_F(Nodes, AReplyThatFindsItsScreenGoneDoesNothing) {
    auto screen = add({}, {});
    int answered = 0;
    const auto reply = whileAlive(screen.get(), [&](int number) { answered += number; });
    reply(1);
    screen->remove();
    // The test has to let go of its own pointer, or the node would live on and the last reply
    // would still count. A removed node stays until the frame ends, so the sum is 1 + 10, without
    // the 100.
    screen = nullptr;
    reply(10);  // the frame has not ended: still there
    stage.step(0);
    reply(100);
    EXPECT_EQ(answered, 11);
}

}  // namespace
