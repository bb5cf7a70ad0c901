/*
 * Looks for the slowest frame a player would meet in a room of 2,000 tables: the one in which they
 * arrive, and then those of scrolling to the end. A frame is some work, a step and a draw into a
 * canvas that does nothing, timed by hand.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "NoCanvas.h"
#include "support/LobbyClient.h"

namespace {

std::vector<Table> manyTables() {
    std::vector<Table> tables;
    // The second number doubles from 100 to 25,600 and then starts over; the others run through 1
    // to 5 and 2 to 9.
    for (int i = 0; i < 2'000; ++i) tables.push_back({i + 1, 100 << (i % 9), 1 + i % 5, 2 + i % 8});
    return tables;
}

// The longest frame from the moment the tables of a room arrive until the player has seen the last one.
void RoomOfManyTables(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<double>;
    LobbyClient client;
    client.enterLobby();
    NoCanvas canvas;
    const auto tables = manyTables();
    double opening = 0, scrolling = 0;
    const auto frame = [&](auto work) {
        const auto start = Clock::now();
        work();
        client.stage.step(1 / 60.);
        client.stage.draw(canvas);
        return Seconds(Clock::now() - start).count();
    };
    for (auto _ : state) {
        const double first = frame([&] { client.receiveTables(tables); });
        opening = std::max(opening, first);
        const auto grid = client.grid();
        const Vec2 end = grid->lowestOffset();
        // 600 equal moves, the last exactly at the end: ten seconds of scrolling at 60 frames a
        // second.
        for (int i = 1; i <= 600; ++i)
            scrolling =
                std::max(scrolling, frame([&] { grid->setOffset(end * (static_cast<float>(i) / 600)); }));
        // The benchmark's own time is the opening frame alone; scrolling shows only in the
        // counters.
        state.SetIterationTime(first);
    }
    // The longest over all rounds, not an average, turned from seconds into milliseconds.
    state.counters["opening_ms"] = 1'000 * opening;
    state.counters["scrolling_ms"] = 1'000 * scrolling;
}
BENCHMARK(RoomOfManyTables)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
