#include "engine/base/Clock.h"

#include <gtest/gtest.h>

#include "engine/scene/Actions.h"
#include "support/TestStage.h"

namespace {

TEST(Clock, AnIntervalFiresOnceAFrameKeepsItsRemainderAndDropsWhatItMissed) {
    TestStage stage;
    int ticks = 0;
    const Timer timer = stage.every(0.1, [&] { ++ticks; });
    stage.step(0.15);  // 0.05 s are left over
    EXPECT_EQ(ticks, 1);
    stage.step(0.05);
    EXPECT_EQ(ticks, 2);
    stage.step(1);
    EXPECT_EQ(ticks, 3);
    stage.step(0.1);
    EXPECT_EQ(ticks, 4);
}

TEST(Clock, ATimerEndsWithItsHandle) {
    TestStage stage;
    int ticks = 0;
    {
        const Timer timer = stage.every(0.1, [&] { ++ticks; });
        stage.step(0.1);
    }
    stage.step(0.1);
    EXPECT_EQ(ticks, 1);
}

TEST(Clock, WhatIsStartedInAFrameCountsFromTheNext) {
    TestStage stage;
    const auto node = Node::create();
    stage.scene()->add(node);
    const Timer timer = stage.after(0.1, [&] { node->run(moveBy(1, {10, 0})); });
    stage.step(0.5);
    EXPECT_EQ(node->position().x, 0);
    stage.step(0.5);
    EXPECT_FLOAT_EQ(node->position().x, 5);
}

TEST(Clock, AFrameGoesFromRepliesOverTimersAndUpdatesToActions) {
    TestStage stage;
    std::string order;
    const auto node = Node::create();
    stage.scene()->add(node);
    node->run(call([&] { order += 'a'; }));
    node->onFrame([&](float) { order += 'u'; });
    node->every(0.1, [&] { order += 't'; });
    stage.inbox()->post([&] { order += 'r'; });
    stage.setEventSource([&] { order += 'i'; });
    stage.step(0.1);
    EXPECT_EQ(order, "irtua");
}

TEST(Clock, AHandlerMayReplaceItself) {
    TestStage stage;
    const auto node = Node::create();
    stage.scene()->add(node);
    std::string order;
    node->onFrame([&, marker = std::string("a long text that lives on the heap")](float) {
        node->onFrame([&](float) { order += 'b'; });
        order += marker.front();
    });
    stage.step(0.1);
    stage.step(0.1);
    EXPECT_EQ(order, "ab");
}

TEST(Clock, StoppingEveryActionFromInsideOneLetsItsInstantStepsFinish) {
    TestStage stage;
    const auto node = Node::create();
    stage.scene()->add(node);
    std::string order;
    node->run(sequence(delay(0.1), call([&] { node->stopActions(); }), call([&] { order += 'a'; }),
                       delay(0.1), call([&] { order += 'b'; })));
    node->run(sequence(delay(0.2), call([&] { order += 'c'; })));
    stage.run(1);
    EXPECT_EQ(order, "a");
}

TEST(Clock, ALoopThatTakesNoTimeRunsOnceAFrame) {
    TestStage stage;
    const auto node = Node::create();
    stage.scene()->add(node);
    int rounds = 0, beats = 0;
    node->run(forever(call([&] { ++rounds; })));
    node->run(forever(sequence(delay(0.1), call([&] { ++beats; }))));
    stage.step(0.35);
    stage.step(0.05);
    EXPECT_EQ(rounds, 2);
    EXPECT_EQ(beats, 4);
}

}  // namespace
