/*
 * Times how the client takes in a list of 500 matches, once for each of two football screens. Both
 * open their screen and build the matches before the clock runs, then deliver the same list over
 * and over.
 */
#include <benchmark/benchmark.h>

#include "support/ListClient.h"

namespace {

// The frame in which 500 matches arrive.
void ManyMatches(benchmark::State& state) {
    ListClient client;
    client.open(Feature::Football);
    const std::string list = listOf(std::vector<json::Object>(
        500,
        {{"De", "Alpha - Beta"}, {"W", 1.9}, {"D", 3.1}, {"L", 2.5}, {"T", "/Date(1500000000000+0700)/"}}));
    for (auto _ : state) {
        client.answer("?type=1", list);
        // Emptying the requests and tapping happen while the clock stands, so only the answer is
        // measured.
        state.PauseTiming();
        client.stage.requests.clear();
        client.tap({402, 550});
        state.ResumeTiming();
    }
}
BENCHMARK(ManyMatches)->Unit(benchmark::kMillisecond);

void ManyVeloMatches(benchmark::State& state) {
    ListClient client;
    client.open(Feature::VeloFootball);
    const json::Object match{{"TeamA", "Alpha"}, {"TeamB", "Beta"}, {"Win", 1.9},
                             {"Lost", 1.95},     {"RateA1", 0.5},   {"T", 1'500'000'000'000}};
    const json::Object answer{
        {"evt", "datafootball"}, {"type", 1}, {"data", listOf(std::vector(500, match))}};
    for (auto _ : state) {
        // The message is written out as text in each round, so that counts as well, as does the
        // step after it.
        client.receive(answer.text());
        client.stage.step(0);
    }
}
BENCHMARK(ManyVeloMatches)->Unit(benchmark::kMillisecond);

}  // namespace
