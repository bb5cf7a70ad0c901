/*
 * Checks what appears above the screens: the popup, the notice bar, the loading bar, the busy
 * overlay and the web requests that raise it. These helpers are called statically and keep their
 * state between calls, so a test looks up the visible node on the stage or asks the client for the
 * text shown. Much depends on time: a test runs the stage to just before a limit, then just past
 * it, and checks both sides.
 */
#include <gtest/gtest.h>

#include "support/TestClient.h"
#include "util/FloatingText.h"
#include "util/LoadingBarUtil.h"
#include "util/WebService.h"

namespace {

struct NoticesTest : testing::Test {
    TestClient client;
    // Refers into `client` and so has to be declared after it, since members are built in the
    // order of their declaration.
    TestStage& stage = client.stage;
    const std::string weak = CFS("weak_connection");

    template <class T>
    std::shared_ptr<T> find() {
        return std::static_pointer_cast<T>(
            stage.find([](const Node& node) { return dynamic_cast<const T*>(&node); }));
    }
};

// --- Popup

TEST_F(NoticesTest, APopupGoesByItselfAndLeavesScreensAlone) {
    const auto screen = Node::create();
    stage.scene()->add(screen, 0, 0);
    // No popup is up yet; removing must cope with that.
    SystemPopup::remove();
    SystemPopup::showWithContent("one");
    SystemPopup::showWithContent("two");
    EXPECT_EQ(client.popup(), "two");
    EXPECT_FALSE(stage.shown("one"));
    stage.step(0);
    // The popup lives for more than 4.5 s and at most 4.6 s, counted from the second text, which
    // has replaced the first.
    stage.run(4.5);
    EXPECT_EQ(client.popup(), "two");
    stage.run(0.1);
    EXPECT_EQ(client.popup(), "");
    EXPECT_TRUE(screen->parent());
}

// --- Notice bar

TEST_F(NoticesTest, ANoticeRunsThroughTheBarAndTakesItAlong) {
    EXPECT_FLOAT_EQ(FloatingText::calculateTime(1000.f), 16.5);
    client.openHall();
    SystemMessage::setData("closed", false);
    EXPECT_EQ(client.notice(), "");  // the operator has not switched notices on

    client.config.gamenotification = true;
    // Runs for 5 s and is then replaced: the new text takes over the bar and starts its crossing
    // afresh.
    SystemMessage::setData("old", false);
    stage.run(5);
    const std::string text = "The server rests on Monday.";
    SystemMessage::setData(text, false);
    EXPECT_EQ(client.notice(), text);
    stage.step(0);
    stage.run(0.5);
    const auto bar = find<SystemMessage>();
    EXPECT_EQ(bar->position(), (Vec2{640, 600}));
    EXPECT_FALSE(stage.shown("old"));

    const double crossing = FloatingText::calculateTime(text);
    // With the 0.5 s above, this is 0.1 s short of the crossing time. The right end of the text is
    // still beyond x = 150, and the next 0.1 s bring it there.
    stage.run(crossing - 0.6);
    const auto line = stage.shown(text);
    EXPECT_GT(line->toScene({line->size().width, 0}).x, 150);  // its end is still in the bar
    stage.run(0.1);
    EXPECT_LE(line->toScene({line->size().width, 0}).x, 150);
    EXPECT_TRUE(bar->parent());
    // The bar needs a moment to leave after its text, and then removes itself.
    stage.run(0.3);
    EXPECT_FALSE(bar->parent());
}

TEST_F(NoticesTest, OverATableItKeepsOutOfSightAndARepeatedOneStays) {
    client.config.gamenotification = true;
    client.openHall();
    client.screens.showGame();
    SystemMessage::setData("again", true);
    stage.run(0.6);
    // y = 840 is above the upper edge of a stage 720 high, so the bar exists but can't be seen.
    EXPECT_EQ(find<SystemMessage>()->position(), (Vec2{640, 840}));
    client.screens.leaveTable();
    stage.run(0.3);
    EXPECT_EQ(client.notice(), "");

    SystemMessage::setData("again", true);
    // Without repetition the bar would have gone shortly after one crossing. With `true` it is
    // still there after three, until hide() is called.
    stage.run(3 * FloatingText::calculateTime("again") + 1);
    EXPECT_EQ(find<SystemMessage>()->position(), (Vec2{640, 600}));
    EXPECT_TRUE(stage.shown("again"));
    SystemMessage::hide();
    stage.run(0.3);
    EXPECT_EQ(client.notice(), "");
}

// --- Loading bar

TEST_F(NoticesTest, TheLoadingBarCreepsBetweenMilestonesAndNeverGoesBack) {
    LoadingBarUtil::setPercentageProgress(100);  // of no bar
    LoadingBarUtil::progressTo(50, 4);
    stage.step(0);
    // Half of the 4 s give half of the 50 percent. Asking for the same progress again must keep
    // this bar and not put up a second one.
    stage.run(2);
    const auto bar = find<LoadingBarUtil>();
    EXPECT_NEAR(bar->percentage(), 25, 0.1);
    LoadingBarUtil::progressTo(50, 4);
    EXPECT_EQ(find<LoadingBarUtil>(), bar);

    const auto report = [](float percent) { LoadingBarUtil::setPercentageProgress(percent); };
    report(60);
    stage.step(0);
    stage.run(0.2);
    EXPECT_FLOAT_EQ(bar->percentage(), 60);
    // After a report the bar jumps to it within 0.2 s and then creeps towards 90. The 30 points
    // from 60 take 4 × 60 / 90 = 2.67 s, so half of that time ends at 75.
    stage.run(4 * 60 / 90.0 / 2);
    EXPECT_NEAR(bar->percentage(), 75, 0.1);
    // A lower report doesn't pull the bar back, and it ends the creeping too: 0.2 s later it still
    // stands at 75.
    report(40);
    stage.step(0);
    stage.run(0.2);
    EXPECT_NEAR(bar->percentage(), 75, 0.1);
    // Beyond 90 there is no creeping, so the bar stays on the reported 95 even after 3 s.
    report(95);
    stage.run(3);
    EXPECT_FLOAT_EQ(bar->percentage(), 95);
    report(100);
    // At 100 the full bar is still visible after 0.4 s and gone by 0.6 s.
    stage.run(0.4);
    EXPECT_FLOAT_EQ(bar->percentage(), 100);
    EXPECT_TRUE(LoadingBarUtil::isShown());
    stage.run(0.2);
    EXPECT_FALSE(LoadingBarUtil::isShown());
}

// --- Busy overlay

TEST_F(NoticesTest, TheOverlayKeepsTouchesAndTheBackKeyAndGivesUp) {
    int heard = 0;
    const auto screen = Layer::create();
    // The handlers count and also claim the event, because the incremented number is above zero.
    screen->onTouch({.began = [&](const Touch&) { return ++heard > 0; }});
    screen->onBack({[&] { return ++heard > 0; }});
    stage.scene()->add(screen);

    // -1 means that nobody counts the silence yet. When the overlay gives up it sets 13 here, but
    // leaves a count that is already running, such as the 5 below.
    client.screens.watch->silence = -1;
    ProgressUtil::show(Wait::Tables);
    stage.run(10);
    // Showing the same wait again restarts its 12 s: the overlay is still up 21.9 s after the
    // first call and goes at 22 s.
    ProgressUtil::show(Wait::Tables);
    stage.step(0);
    stage.run(11.9);
    EXPECT_TRUE(ProgressUtil::isShown());
    stage.touch({640, 360});
    stage.back();
    EXPECT_EQ(heard, 0);
    stage.run(0.1);
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_EQ(client.popup(), weak);
    EXPECT_EQ(client.screens.watch->silence, 13);
    stage.touch({640, 360});
    EXPECT_EQ(heard, 1);

    // Somebody counts already, and a dialog says enough.
    SystemPopup::remove();
    client.screens.watch->silence = 5;
    DialogUtil::showMessageDialog("!");
    ProgressUtil::show(Wait::Tables);
    stage.run(12.1);
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_EQ(client.popup(), "");
    EXPECT_EQ(client.screens.watch->silence, 5);
}

TEST_F(NoticesTest, EachWaitEndsWithItsOwnAnswer) {
    ProgressUtil::show(Wait::Transfer);
    stage.run(5);
    ProgressUtil::show(Wait::Tables);
    // Nobody waits for this one, so closing it must leave the other waits alone.
    ProgressUtil::close(Wait::Letters);
    ProgressUtil::close(Wait::Tables);
    EXPECT_TRUE(ProgressUtil::isShown());
    EXPECT_FALSE(ProgressUtil::awaits(Wait::Tables));
    ProgressUtil::show(Wait::Tables);
    // The transfer has now waited 12.1 s and gives up, while the second wait for tables is 7.1 s
    // old and keeps the overlay up.
    stage.run(7.1);
    EXPECT_EQ(client.popup(), weak) << "the transfer's time is up";
    EXPECT_TRUE(ProgressUtil::isShown());
    ProgressUtil::close(Wait::Tables);
    EXPECT_FALSE(ProgressUtil::isShown());
}

TEST_F(NoticesTest, ADialogIsInFrontOfTheOverlayWhichWaitsOn) {
    int pressed = 0;
    ProgressUtil::show(Wait::Transfer);
    DialogUtil::showMessageDialog("!", [&] { ++pressed; });
    stage.run(0.5);
    // The logo belongs to the overlay and tells whether that is visible: hidden behind a dialog,
    // back once the dialog is answered.
    const auto logo = stage.find([](const Node& node) {
        const auto* sprite = dynamic_cast<const Sprite*>(&node);
        return sprite && sprite->picture() && sprite->picture()->name == "img/ombrel_logo2.png";
    });
    EXPECT_FALSE(logo->shown());
    stage.touch(stage.shown(CFS("ok")));
    stage.step(0);
    EXPECT_EQ(pressed, 1);
    EXPECT_TRUE(logo->shown());
}

// --- Web services

TEST_F(NoticesTest, AnAnswerTakesItsOwnOverlayAway) {
    std::string log;
    auto owner = Node::create();
    const auto ask = [&](const std::string& url) {
        getJson(
            owner.get(), url, [&](const json::Value& list) { log += std::to_string(list.Size()) + ' '; },
            [&] { log += "failed "; });
    };
    const auto answer = [&](const std::string& url, const std::string& body, int status = 200) {
        ASSERT_TRUE(stage.answer(url, body, status));
        stage.step(0);
    };
    ask("http://x/news");
    EXPECT_TRUE(ProgressUtil::isShown());
    // The three bytes of a UTF-8 byte order mark stand before the list and must be skipped before
    // parsing.
    answer("news", "\xEF\xBB\xBF[1,2,3]");
    EXPECT_FALSE(ProgressUtil::isShown());
    ask("http://x/news");
    answer("news", "<html>");
    ask("http://x/news");
    // The body would be a valid empty list; the status alone makes this a failure.
    answer("news", "[]", 404);
    EXPECT_EQ(log, "3 failed failed ");

    log.clear();
    ask("http://x/slow");
    ask("http://x/next");
    answer("slow", "[1]");
    EXPECT_TRUE(ProgressUtil::isShown());  // the other request's
    // The request goes on without its owner. Its answer calls neither callback, yet it still has
    // to take the overlay away.
    owner = nullptr;
    answer("next", "[1]");
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_EQ(log, "1 ");
}

}  // namespace
