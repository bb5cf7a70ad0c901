/*
 * Measures the engine on a real GL window: a full table against ByHand drawing the same quads, the
 * allocations of a frame, and the search for a touched node. Hall sets up the stage and window for
 * all three, and its frame() does one step, one draw and a wait for the GPU.
 */
#include <benchmark/benchmark.h>
#include <stdlib.h>

#include <chrono>
#include <optional>

#include "Allocations.h"
#include "ByHand.h"
#include "Table.h"
#include "engine/drawing/GlCanvas.h"
#include "engine/scene/Window.h"
#include "support/TestStage.h"

namespace {

using Seconds = std::chrono::duration<double>;

double secondsOf(const auto& what) {
    const auto start = std::chrono::steady_clock::now();
    what();
    return Seconds(std::chrono::steady_clock::now() - start).count();
}

// The window is given the stage, so it is declared after it and destroyed before it.
struct Hall {
    TestStage stage;
    std::optional<Window> window;

    Hall() {
        // The variable must be set before the window is made, which is why that is optional. The 0
        // keeps a driver already chosen in the environment.
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        window.emplace(stage, "bench");
        stage.show(fullTable());
    }

    void frame() {
        stage.step(1.0 / 60);
        GlCanvas::get().frame({0, 0, 1280, 720}, stage.size(),
                              [this](Canvas& canvas) { stage.draw(canvas); });
        // GL may return before the drawing is done; waiting here brings that work into the
        // measured time.
        glFinish();
    }
};

// Frame by frame in turns, so that whatever else the machine does slows both.
void fullTableAgainstTheSameQuadsByHand(benchmark::State& state) {
    Hall hall;
    startActions(*hall.stage.scene());
    hall.frame();
    ByHand byHand(hall.stage.size());
    // This only collects the quads. ByHand keeps showing this one moment while the engine's table
    // moves on.
    hall.stage.draw(byHand);
    double ours = 0, theirs = 0;
    for (auto _ : state) {
        const double frame = secondsOf([&] { hall.frame(); });
        ours += frame;
        theirs += secondsOf([&] {
            byHand.draw();
            glFinish();
        });
        // Only the engine's frame counts as the iteration's time; the other enters the ratio
        // alone, so 3 ms against 2 ms gives 1.5.
        state.SetIterationTime(frame);
    }
    state.counters["times_by_hand"] = ours / theirs;
    state.counters["draw_calls"] = GlCanvas::get().drawCalls();
}
BENCHMARK(fullTableAgainstTheSameQuadsByHand)->UseManualTime()->Unit(benchmark::kMillisecond);

void allocationsWhenNothingChanges(benchmark::State& state) {
    Hall hall;
    // These frames come before the count is taken, so what they allocate is left out.
    for (int i = 0; i < 3; ++i) hall.frame();
    const long before = allocations();
    long frames = 0;
    for (auto _ : state) {
        hall.frame();
        ++frames;
    }
    state.counters["a_frame"] = static_cast<double>(allocations() - before) / static_cast<double>(frames);
}
BENCHMARK(allocationsWhenNothingChanges)->Unit(benchmark::kMillisecond);

void findingTheTouchedOneOf1000Nodes(benchmark::State& state) {
    Hall hall;
    const auto scene = Scene::create();
    int touched = 0;
    for (int i = 0; i < 1000; ++i) {
        const auto node = Node::create();
        node->setSize({30, 30});
        // 40 columns and 25 rows: the last node, 999, stands at 1248, 672.
        node->setPosition(static_cast<float>(i % 40) * 32, static_cast<float>(i / 40) * 28);
        node->onTouch({.ended = [&](const Touch&) { ++touched; }});
        scene->add(node);
    }
    hall.stage.show(scene);
    for (auto _ : state) {
        hall.stage.input().touchBegan({5, 5});  // the one at the very back
        hall.stage.input().touchEnded({5, 5});
    }
    // Without a hit the time would be that of a search that finds nothing.
    if (touched == 0) state.SkipWithError("nothing was touched");
}
BENCHMARK(findingTheTouchedOneOf1000Nodes)->Unit(benchmark::kMicrosecond);

}  // namespace
