/*
 * Checks how actions move a node through time: how they follow one another inside one frame, what
 * happens when several run on the same node, and what is left of them when the node goes away. The
 * fixture puts one node into the scene, and the tests start actions on it and step the stage by
 * chosen amounts.
 */
#include "engine/scene/Actions.h"

#include <gtest/gtest.h>

#include "engine/scene/Node.h"
#include "support/TestStage.h"

namespace {

struct Actions : testing::Test {
    TestStage stage;
    std::shared_ptr<Node> node = Node::create();

    void SetUp() override { stage.scene()->add(node); }
};

TEST_F(Actions, StepsOfNoLengthRunInTheSameFrameAndWhatIsLeftGoesOn) {
    std::string log;
    node->run(sequence(moveTo(0.1, {10, 0}), call([&] { log += 'a'; }), delay(0), call([&] { log += 'b'; }),
                       moveTo(0.1, {20, 0})));
    // 0.1 seconds go to the first move and both calls take none, so 0.05 are left for the second
    // move, half its way: 10 + 5.
    stage.step(0.15);
    EXPECT_EQ(log, "ab");
    EXPECT_FLOAT_EQ(node->position().x, 15);
}

TEST_F(Actions, AHundredTenthsAreTenSeconds) {
    const Running running = node->run(moveTo(10, {100, 7}));
    // 0.1 has no exact binary form, so a hundred of them may not add up to 10. The move must
    // nevertheless end with the hundredth step, neither sooner nor later.
    for (int i = 0; i < 99; ++i) stage.step(0.1);
    EXPECT_TRUE(running.running());
    stage.step(0.1);
    EXPECT_FALSE(running.running());
    EXPECT_EQ(node->position(), (Vec2{100, 7}));
}

TEST_F(Actions, ACallbackMayTakeAwayItsNodeItsParentAndTheScene) {
    std::string log;
    const std::weak_ptr<Node> gone = node;
    // The call drops the last owner of the node while its sequence is running. What needs no time
    // still follows, hence "b", but after the delay nobody is there to run "c".
    node->run(sequence(call([&] {
                           node->remove();
                           node = nullptr;
                           stage.show(Scene::create());
                           log += 'a';
                       }),
                       call([&] { log += 'b'; }), delay(0.1), call([&] { log += 'c'; })));
    stage.step(0.1);
    stage.run(1);
    EXPECT_EQ(log, "ab");
    EXPECT_TRUE(gone.expired());
}

TEST_F(Actions, RelativeMovesAddToAbsoluteOnes) {
    node->run(sequence(delay(1), moveTo(1, {100, 0})));
    node->run(moveBy(2, {0, 50}));
    stage.run(2);
    // The way to the target began when its turn came: what was added since stays added.
    EXPECT_FLOAT_EQ(node->position().x, 100);
    EXPECT_NEAR(node->position().y, 25, 0.5);
}

TEST_F(Actions, OfTwoMovesToAPlaceTheLaterHasTheNode) {
    node->run(moveTo(1, {100, 0}));
    stage.run(0.5);
    node->run(moveTo(0.2, {200, 30}));
    node->run(moveBy(0.2, {0, 5}));
    // The first move is ended by the second, while the relative one adds its 5 to the 30.
    stage.run(1);
    EXPECT_FLOAT_EQ(node->position().x, 200);
    EXPECT_FLOAT_EQ(node->position().y, 35);
}

TEST_F(Actions, WhatWasOverBeforeItBeganTakesNoTimeAndGivesNone) {
    int rounds = 0;
    node->run(sequence(delay(-5), moveTo(1, {100, 0})));
    // A round that takes no time runs once per frame; without that limit the endless loop would
    // never leave the step.
    node->run(forever(sequence(repeat(-1, delay(1)), call([&] { ++rounds; }), delay(-1))));
    stage.step(0.5);
    EXPECT_FLOAT_EQ(node->position().x, 50);
    EXPECT_EQ(rounds, 1);
}

TEST_F(Actions, WhatFollowsStepsThatTookTheirNodeAwayTogetherStillRuns) {
    bool told = false;
    node->run(
        sequence(together(fadeOut(0.1), sequence(delay(0.1), removeSelf())), call([&] { told = true; })));
    stage.step(0.1);
    EXPECT_FALSE(node->parent());
    EXPECT_TRUE(told);
}

TEST_F(Actions, TurnsGoTheShorterWayAndSpinsThePlainOne) {
    node->setRotation(285);
    // From 285 to -15, the same as 345, it is 60 forwards. Halfway is 315, or -45, and the end is
    // written as asked.
    node->run(rotateTo(1, -15));
    stage.step(0.5);
    EXPECT_NEAR(std::remainder(node->rotation(), 360.f), -45, 0.01);
    stage.step(0.5);
    EXPECT_EQ(node->rotation(), -15);

    // A spin begins at the angle within one turn, so 720 counts as 0: half of the way to 2520 is
    // 1260.
    node->setRotation(720);
    node->run(spinTo(1, 2520));
    stage.step(0.5);
    EXPECT_FLOAT_EQ(node->rotation(), 1260);
    stage.step(0.5);
    EXPECT_EQ(node->rotation(), 2520);
}

}  // namespace
