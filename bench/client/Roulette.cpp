/*
 * Times one step and one draw of the roulette client, after 200 chips are laid and a result of 17
 * has come.
 */
#include <benchmark/benchmark.h>

#include "NoCanvas.h"
#include "support/RouletteClient.h"

namespace {

// A frame while the wheel turns beside 200 chips.
void RouletteTurning(benchmark::State& state) {
    RouletteClient client;
    client.sitDown();
    NoCanvas canvas;
    client.lay("100", std::vector(200, RouletteClient::seven));
    client.spin();
    client.receiveResult(17);
    for (auto _ : state) {
        client.stage.step(1 / 60.);
        client.stage.draw(canvas);
    }
}
// 720 steps of 1/60 second cover twelve seconds of play.
BENCHMARK(RouletteTurning)->Iterations(12 * 60)->Unit(benchmark::kMillisecond);

}  // namespace
