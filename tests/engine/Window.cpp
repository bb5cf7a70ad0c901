/*
 * Puts made-up SDL events into the queue and checks what a Window makes of them for its stage:
 * touches, the back key, pause and resume, and work posted by other threads. The events are
 * handled when the stage steps or the window runs, so a test can queue them beforehand. A test
 * that calls run() must see to it that SDL_QUIT is pushed at some point, or it doesn't return.
 */
#include "engine/scene/Window.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <future>
#include <thread>

#include "engine/scene/ColorLayer.h"
#include "support/TestStage.h"

namespace {

void push(SDL_Event event) {
    // SDL copies the event into its queue, so the address of a parameter will do.
    SDL_PushEvent(&event);
}

SDL_Event mouse(Uint32 type, int x, int y) {
    SDL_Event event{};
    event.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
    return event;
}

SDL_Event key(Uint32 type, SDL_Keycode code, bool repeat = false) {
    SDL_Event event{};
    event.key = {.type = type, .repeat = repeat, .keysym = {.sym = code}};
    return event;
}

void changeWindow(Uint8 how) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .event = how};
    push(event);
}

struct Windows : testing::Test {
    TestStage stage;
    // SDL reads the variable when its video part starts, so it has to be set before a test makes
    // its Window.
    Windows() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }
};

TEST_F(Windows, BringMouseAndBackKeyToTheStage) {
    Window window(stage, "test");
    // Taller than the stage: 40 black rows above it and below it.
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 640, 440);

    std::vector<Vec2> points;
    int backs = 0;
    stage.scene()->onTouch({.began =
                                [&](const Touch& touch) {
                                    points.push_back(touch.point);
                                    return true;
                                },
                            .ended = [&](const Touch& touch) { points.push_back(touch.point); }});
    stage.scene()->onBack({.pressed = [&] { return ++backs > 0; }});
    // The stage is drawn at half its size, 640 by 360, in the middle of the window. So (0, 40) is
    // its upper left corner, (0, 720) in stage units where y grows upwards, and (320, 220) is its
    // centre.
    push(mouse(SDL_MOUSEBUTTONDOWN, 0, 40));
    push(mouse(SDL_MOUSEBUTTONUP, 320, 220));
    push(key(SDL_KEYDOWN, SDLK_ESCAPE));
    // A held key sends repeats; they must not count as further presses, so backs stays at 1.
    push(key(SDL_KEYDOWN, SDLK_ESCAPE, true));
    push(key(SDL_KEYUP, SDLK_ESCAPE));
    stage.step(0);
    EXPECT_EQ(points, (std::vector<Vec2>{{0, 720}, {640, 360}}));
    EXPECT_EQ(backs, 1);
}

TEST_F(Windows, RestWhileTheyAreMinimised) {
    Window window(stage, "test");
    std::string log;
    std::vector<float> frames;
    stage.onPause([&] {
        log += "paused ";
        // Queued from here because this is the moment the pause is known to have begun.
        changeWindow(SDL_WINDOWEVENT_RESTORED);
    });
    stage.onResume([&] {
        log += "back";
        frames.clear();
    });
    stage.scene()->onFrame([&](float seconds) {
        frames.push_back(seconds);
        // Comparing with exactly 2 asks for this once, even if more frames come before the pause.
        // After the return the frames are counted anew, and the second one ends the run.
        if (log.empty() && frames.size() == 2) changeWindow(SDL_WINDOWEVENT_MINIMIZED);
        if (!log.empty() && frames.size() == 2) push({.type = SDL_QUIT});
    });
    window.run();
    EXPECT_EQ(log, "paused back");
    ASSERT_GE(frames.size(), 2u);
    // The first frame after the rest takes no time, so the pause isn't handed to the scene as one
    // long step.
    EXPECT_EQ(frames[0], 0);
    EXPECT_GT(frames[1], 0);
}

TEST_F(Windows, HearWhatOtherThreadsSayWhileTheyAreMinimised) {
    Window window(stage, "test");
    std::promise<void> heard;
    // Declared after the promise, so it is destroyed first, and a jthread joins then: the thread
    // can't outlive what it refers to.
    std::jthread host;
    stage.onPause([&] {
        host = std::jthread([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));  // by now the window rests
            stage.inbox()->post([&] { heard.set_value(); });
            EXPECT_EQ(heard.get_future().wait_for(std::chrono::seconds(5)), std::future_status::ready);
            push({.type = SDL_QUIT});
        });
    });
    changeWindow(SDL_WINDOWEVENT_MINIMIZED);
    window.run();
}

// As a host does that starts the client anew at each press of a button.
TEST(WindowsTest, OpenOnOneThreadAfterTheOther) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    for (const Color color : {Color::red, Color::blue})
        std::thread([color] {
            TestStage stage;
            const Window window(stage, "test");
            stage.scene()->add(ColorLayer::create(color));
            EXPECT_EQ(stage.colorAt({10, 10}), color);
        }).join();
}

}  // namespace
