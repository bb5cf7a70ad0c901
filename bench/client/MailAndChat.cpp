/*
 * Times the opening of mail, bank and chat, and how mailbox and chats cope with a great many
 * letters or lines. Each benchmark has a client of its own, so what piles up in one doesn't weigh
 * on the next. Where a screen is opened repeatedly, it is taken away again off the clock.
 */
#include <benchmark/benchmark.h>

#include "navigator/Preload.h"
#include "support/MailClient.h"

namespace {

// The tag must be that of the screen which the feature opens, as it is found and removed by it
// after each round.
void Opening(benchmark::State& state, Feature feature, int tag) {
    MailClient client;
    for (auto _ : state) {
        openFeature(feature);
        state.PauseTiming();
        client.stage.scene()->removeTagged(tag);
        client.settle();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(Opening, mailbox, Feature::Mailbox, tags::mailbox)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Opening, bank, Feature::Bank, tags::bank)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Opening, chat, Feature::LobbyChat, tags::chatOrFootball)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);

void AThousandLetters(benchmark::State& state) {
    MailClient client;
    client.openMailbox();
    // Built before the loop, so the time covers receiving a thousand letters and the step after
    // it.
    const std::string list = client.list("20", std::vector<Post>(1'000));
    for (auto _ : state) {
        client.receive(list);
        client.stage.step(0);
    }
}
BENCHMARK(AThousandLetters)->Unit(benchmark::kMillisecond);

void ALobbyLineAmongMany(benchmark::State& state) {
    MailClient client;
    // The lines come in before the chat is opened, so the loop measures one more line on top of
    // 20,000.
    for (int i = 0; i < 20'000; ++i) client.receiveLine("bob#05", 1, "hello");
    openFeature(Feature::LobbyChat);
    for (auto _ : state) {
        client.receiveLine("bob#05", 1, "hello");
        client.stage.step(0);
    }
}
BENCHMARK(ALobbyLineAmongMany)->Unit(benchmark::kMillisecond);

void FirstOpeningOfTheTableChat(benchmark::State& state) {
    MailClient client;
    // Loaded ahead, so that this isn't counted as part of the opening.
    preloadResources(*client.stage.scene());
    client.sitDown();
    for (auto _ : state) client.screens.showChatView();
}
// Only one round, because a client can open it for the first time only once.
BENCHMARK(FirstOpeningOfTheTableChat)->Iterations(1)->Unit(benchmark::kMillisecond);

void TwoThousandLinesForAClosedTableChat(benchmark::State& state) {
    MailClient client;
    nameAnimations();
    TableChat& chat = client.screens.openedChatView();
    for (auto _ : state) {
        // The chat is fetched but not shown here, and the reset after the 2,000 lines is part of
        // the time.
        for (int i = 0; i < 2'000; ++i) chat.addChat("bob", "hello");
        chat.onReset();
    }
}
BENCHMARK(TwoThousandLinesForAClosedTableChat)->Unit(benchmark::kMillisecond);

}  // namespace
