#include <benchmark/benchmark.h>

#include "../Heap.h"
#include "../client/NoCanvas.h"
#include "support/portal/Tourist.h"

namespace {

constexpr double megabyte = 1 << 20;
constexpr double mostGrowth = 1.5;

// Reads pixels as the real canvas does, but only counts them: so they are no part of the heap.
struct CountingCanvas : NoCanvas {
    struct Counted : Texture::Place {
        double& sum;
        const double bytes;
        Counted(double& all, double own) : sum(all), bytes(own) { sum += bytes; }
        ~Counted() override { sum -= bytes; }
    };
    void quads(const Quads&, const Texture& texture, Blend) override {
        if (texture.place) return;
        texture.place = std::make_unique<Counted>(bytes, static_cast<double>(texture.pixels().rgba.size()));
    }
    double bytes = 0;
};

// The heap in the hall, before the tour and after it. In it are also the practice portal, and the pixels
// of pictures that were read ahead or have come from the web.
void memoryAfterTheTour(benchmark::State& state) {
    CountingCanvas canvas;
    Tourist tourist;
    const Timer drawing = tourist.stage.every(0.5, [&] { tourist.stage.draw(canvas); });
    const auto weigh = [&](const std::string& when) {
        tourist.stage.sounds = {};  // what only a test writes down
        tourist.analyst.events = {};
        tourist.host.requests = {};
        state.counters["textures_" + when + "_MB"] = canvas.bytes / megabyte;
        return state.counters["heap_" + when + "_MB"] = bytesInUse() / megabyte;
    };
    tourist.arrive();
    const double before = weigh("before");
    for (auto _ : state) tourist.tour();
    const double times = state.counters["times"] = weigh("after") / before;
    if (times > mostGrowth)
        state.SkipWithError(("it holds " + std::to_string(times) + " times as much").c_str());
}
BENCHMARK(memoryAfterTheTour)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
