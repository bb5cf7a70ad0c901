#include "TableBench.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <numeric>
#include <thread>

#include "../../Heap.h"
#include "../NoCanvas.h"
#include "engine/drawing/GlCanvas.h"
#include "support/trials/Census.h"
#include "support/trials/RecordedHand.h"

namespace {

constexpr int framesASecond = 60;
constexpr double frameBudget = 2;  // ms
constexpr int drawCallBudget = 12;
constexpr double firstFrameBudget = 50;  // ms

using Watch = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

// With the real canvas, but so small that filling the pixels takes no time.
int drawCalls(TestStage& stage) {
    stage.picture(0.025f);
    return GlCanvas::get().drawCalls();
}

// A table at which the recorded hand is played again and again.
class Playback {
public:
    explicit Playback(const TableBench& row)
        : client(row.game, row.options), recorded_(row.hand), before_(row.before) {
        for (auto* lines : {&recorded_.seating, &recorded_.hand})
            for (RecordedHand::Line& line : *lines)
                if (!line.message.empty()) line.message = RecordedHand::asSent(line.message);
        play(recorded_.seating, 1. / framesASecond);
    }

    // The milliseconds of each frame. A message counts to the frame that follows it.
    std::vector<double> playHand(double frame) {
        std::vector<double> frames = play(recorded_.hand, frame);
        // What only a test writes down.
        client.stage.sounds = {};
        client.stage.requests = {};
        client.analyst.events = {};
        client.calls.take();
        return frames;
    }

    TableClient client;
    std::size_t busiest = 0;  // the frame with which that second begins
    std::function<void(std::size_t frame)> afterFrame;

private:
    std::vector<double> play(const RecordedHand::Lines& lines, double frame) {
        std::vector<double> frames;
        auto start = Watch::now();
        for (const RecordedHand::Line& line : lines) {
            for (double left = line.wait; left > 1e-6; left -= frame) {
                client.stage.step(std::min(left, frame));
                client.stage.draw(canvas_);
                const auto end = Watch::now();
                if (afterFrame) afterFrame(frames.size());
                frames.push_back(Milliseconds(end - std::exchange(start, end)).count());
            }
            if (line.busiest) busiest = frames.size();
            if (before_) before_(client, line.message);
            if (!line.message.empty()) client.receiveAtTable(line.message);
        }
        return frames;
    }

    RecordedHand recorded_;
    const decltype(TableBench::before) before_;
    NoCanvas canvas_;
};

// Of each frame the quickest run counts: the others were interrupted, or had pictures to load.
void frames(benchmark::State& state, const TableBench& row) {
    Playback table(row);
    std::vector<double> best = table.playHand(1. / framesASecond);
    if (table.busiest == 0 || table.busiest + framesASecond > best.size())
        return state.SkipWithError("the hand has no busiest second");
    for (auto _ : state)
        std::ranges::transform(table.playHand(1. / framesASecond), best, best.begin(),
                               [](double one, double other) { return std::min(one, other); });

    const auto second = std::span(best).subspan(table.busiest, framesASecond);
    state.counters["busiest_mean_ms"] = std::accumulate(second.begin(), second.end(), 0.) / framesASecond;
    state.counters["busiest_ms"] = std::ranges::max(second);
    state.counters["longest_ms"] = std::ranges::max(best);

    int calls = 0;
    table.afterFrame = [&](std::size_t frame) {
        if (frame >= table.busiest && frame < table.busiest + framesASecond)
            calls = std::max(calls, drawCalls(table.client.stage));
    };
    table.playHand(1. / framesASecond);
    state.counters["draw_calls"] = calls;

    if (calls > drawCallBudget)
        state.SkipWithError(("a frame takes " + std::to_string(calls) + " draw calls").c_str());
    else if (!sanitized() && std::ranges::max(second) >= frameBudget)
        state.SkipWithError("a frame takes 2 ms or more");
}

// Each time with a new client, which has read ahead what the program does, and drawn nothing but its lobby.
void firstFrame(benchmark::State& state, const TableBench& row) {
    const RecordedHand recorded(row.hand);
    double best = HUGE_VAL;
    for (auto _ : state) {
        LobbyClient client(row.options.window, [&row](ScreenMakers& makers) {
            makers.games = TableClient::gamesOf(row.game, row.options);
        });
        preloadResources(*client.stage.scene());
        client.game.currentGameId = row.game;
        client.enterLobby({.name = "me"});
        client.game.maxPlayers = row.options.seats;
        drawCalls(client.stage);
        std::this_thread::sleep_for(std::chrono::milliseconds(200));  // nobody chooses a table sooner

        const auto start = Watch::now();
        client.receive(JoinResponsePacket{.tableId = 7});
        client.receiveAtTable(RecordedHand::asSent(recorded.seating.front().message));
        client.stage.step(1. / framesASecond);
        drawCalls(client.stage);
        const double took = Milliseconds(Watch::now() - start).count();
        if (!client.screens.currentView) return state.SkipWithError("no table has opened");
        state.SetIterationTime(took / 1000);
        best = std::min(best, took);
    }
    state.counters["best_ms"] = best;
    if (!sanitized() && best >= firstFrameBudget)
        state.SkipWithError(("the first frame takes " + std::to_string(std::lround(best)) + " ms").c_str());
}

// The heap breathes: pictures are still being read, buffers come and go. What it never falls below is what
// lies there, so the least of the second half of the hands is held against the least of the first.
void thousandHands(benchmark::State& state, const TableBench& row) {
    constexpr double frame = 0.5;
    constexpr int untilLogsAreFull = 120;
    constexpr std::size_t handsAWeighing = 25;
    constexpr int smallestLeak = 16;  // bytes a hand
    Playback table(row);
    for (int hand = 0; hand < untilLogsAreFull; ++hand) table.playHand(frame);
    const Census before(*table.client.stage.scene());
    std::vector<double> weights;
    for (std::size_t hand = 0; auto _ : state) {
        table.playHand(frame);
        if (++hand % handsAWeighing == 0) weights.push_back(bytesInUse());
    }
    const auto half = weights.begin() + std::ssize(weights) / 2;
    const double bytes = *std::min_element(half, weights.end()) - *std::min_element(weights.begin(), half);
    const Census after(*table.client.stage.scene());
    const int nodes = after.nodes + after.cards - before.nodes - before.cards;
    state.counters["nodes_left"] = nodes;
    state.counters["listeners_left"] = after.listeners - before.listeners;
    state.counters["bytes_left"] = bytes;
    if (nodes > 0 || after.listeners > before.listeners ||
        bytes >= smallestLeak * static_cast<double>(state.iterations()) / 2)
        state.SkipWithError(("hands leave " + std::to_string(nodes) + " nodes and " +
                             std::to_string(std::lround(bytes)) + " bytes behind")
                                .c_str());
}

}  // namespace

bool enterTableBench(const TableBench& row) {
    benchmark::RegisterBenchmark(("Frames/" + row.name).c_str(), frames, row)
        ->Iterations(10)
        ->Unit(benchmark::kMillisecond);
    benchmark::RegisterBenchmark(("FirstFrame/" + row.name).c_str(), firstFrame, row)
        ->Iterations(5)
        ->UseManualTime()
        ->Unit(benchmark::kMillisecond);
    benchmark::RegisterBenchmark(("ThousandHands/" + row.name).c_str(), thousandHands, row)
        ->Iterations(1000)
        ->Unit(benchmark::kMillisecond);
    return true;
}
