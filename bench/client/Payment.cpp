#include <benchmark/benchmark.h>

#include "NoCanvas.h"
#include "gui/Features.h"
#include "support/LobbyClient.h"

namespace {

// From the touch that opens it to its first frame, and closed again; all its pictures were drawn before.
void OpeningShop(benchmark::State& state, Feature feature) {
    LobbyClient client;
    client.enterHall();
    client.config.card = client.config.sms = client.config.rate = true;
    NoCanvas canvas;
    const auto visit = [&] {
        const auto screen = openFeature(feature);
        client.stage.step(1 / 60.);
        client.stage.draw(canvas);
        screen->remove();
    };
    visit();
    const std::vector prizes(15, json::Object{{"name", "50000"}, {"type", "VIETTEL"}, {"cost", 250'000}});
    while (client.stage.answer("zq.json", json::Object::Part(prizes).text())) client.stage.step(0);
    visit();
    for (auto _ : state) visit();
}
BENCHMARK_CAPTURE(OpeningShop, TopUp, Feature::TopUp)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningShop, Prizes, Feature::Gifts)->Unit(benchmark::kMillisecond);

}  // namespace
