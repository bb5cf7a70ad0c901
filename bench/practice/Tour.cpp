#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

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
    void quads(const Quads&, const Texture& texture, Blend) override { take(texture); }
    void take(const Texture& texture) {
        if (texture.place) return;
        texture.place = std::make_unique<Counted>(bytes, static_cast<double>(texture.pixels().rgba.size()));
    }
    double bytes = 0;
};

double residentBytes() {
    malloc_trim(0);
    double all = 0, resident = 0;  // pages
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * static_cast<double>(getpagesize());
}

// In the hall before the tour, after it, and after another, by when fonts and pictures are all known and only
// what leaks still grows. The practice portal is part of the same process.
void memoryAfterTheTour(benchmark::State& state) {
    CountingCanvas canvas;
    Tourist tourist;
    const Timer drawing = tourist.stage.every(0.5, [&] { tourist.stage.draw(canvas); });
    const auto weigh = [&](const std::string& when) -> double {
        tourist.stage.sounds = {};  // what only a test writes down
        tourist.analyst.events = {};
        tourist.host.requests = {};
        state.counters[when + "_textures_MB"] = canvas.bytes / megabyte;
        state.counters[when + "_heap_MB"] = bytesInUse() / megabyte;
        return state.counters[when + "_resident_MB"] = residentBytes() / megabyte;
    };
    tourist.arrive();
    for (const PicturePtr& picture : picturesToReadAhead()) canvas.take(*picture->texture);
    const double before = weigh("before");
    for (auto _ : state) tourist.tour();
    const double times = state.counters["times_resident"] = weigh("after") / before;
    tourist.tour();
    weigh("twice");
    if (!sanitized() && times > mostGrowth)
        state.SetLabel("MORE THAN 1.5 TIMES");  // an error would hide the figures
}
BENCHMARK(memoryAfterTheTour)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
