/*
 * Measures screens of the lobby with a canvas that draws nothing, so the figures hold the client's
 * own work. One benchmark times only the frame after a long list has arrived; the others time a
 * whole visit, from opening the screen to leaving it. Both go through frame and leave, so each
 * round starts without the requests of the last.
 */
#include <benchmark/benchmark.h>

#include "NoCanvas.h"
#include "gui/Features.h"
#include "support/LobbyClient.h"

namespace {

struct DrawnClient : LobbyClient {
    NoCanvas canvas;

    DrawnClient() { enterHall(); }
    void frame() {
        stage.step(1 / 60.);
        stage.draw(canvas);
    }
    // Requests are emptied after the screen is gone, so that they don't pile up from round to
    // round; the step of no time then lets the stage run once without it.
    void leave(Node& screen) {
        screen.remove();
        ProgressUtil::close();
        stage.requests.clear();
        stage.step(0);
    }
};

// The frame in which the list arrives.
void LeaderboardOfManyRows(benchmark::State& state) {
    DrawnClient client;
    std::vector<json::Object> lines;
    // The amounts fall from 9,000,000 to 7,767,234, so the rows arrive already in descending
    // order.
    for (int i = 0; i < 1'000; ++i)
        lines.push_back({{"N", "player" + std::to_string(i)}, {"A", 9'000'000 - 1'234 * i}, {"Av", i}});
    const std::string list = json::Object::Part(lines).text();
    // The same address has to be given to answer below, which names the request it replies to.
    client.config.url_dungsi_homqua = "http://list";
    for (auto _ : state) {
        // Opening the screen, its first frame and the handing over of the answer are not timed;
        // the one frame after them is.
        state.PauseTiming();
        const auto screen = openFeature(Feature::Champions);
        client.frame();
        client.stage.answer("http://list", list);
        state.ResumeTiming();
        client.frame();
        state.PauseTiming();
        client.leave(*screen);
        state.ResumeTiming();
    }
}
BENCHMARK(LeaderboardOfManyRows)->Unit(benchmark::kMillisecond);

// From the touch that opens it to its first frame, and closed again; all its pictures were drawn before.
void OpeningScreen(benchmark::State& state, Feature feature) {
    DrawnClient client;
    const auto visit = [&] {
        const auto screen = openFeature(feature);
        client.frame();
        client.leave(*screen);
    };
    // A first visit outside the loop does the work that is needed only once.
    visit();
    for (auto _ : state) visit();
}
BENCHMARK_CAPTURE(OpeningScreen, Profile, Feature::Personal)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningScreen, Settings, Feature::Settings)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningScreen, Champions, Feature::Champions)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningScreen, Rules, Feature::Rules)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningScreen, News, Feature::News)->Unit(benchmark::kMillisecond);

}  // namespace
