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
        state.PauseTiming();
        client.stage.requests.clear();
        client.tap({402, 550});
        state.ResumeTiming();
    }
}
BENCHMARK(ManyMatches)->Unit(benchmark::kMillisecond);

}  // namespace
