/*
 * Measures what an incoming message costs: once the handling of a long list of letters by a client
 * in the hall, and once the adding of an entry to the log of received messages. The messages are
 * made before the clock runs.
 */
#include <benchmark/benchmark.h>

#include "support/TestClient.h"

namespace {

// Two hundred letters, about 20 KB.
std::string letters() {
    std::vector<json::Object> list;
    for (int i = 0; i < 200; ++i)
        list.push_back({{"Id", i},
                        {"T", i % 3},
                        {"Vip", 2},
                        {"From", "somebody"},
                        {"AG", 5000},
                        {"Msg", "Thank you for the game"}});
    // The list is turned into text first and goes into the outer message as such.
    return json::Object{{"evt", "20"}, {"data", json::Object::Part(list).text()}}.text();
}

}  // namespace

static void ServiceMessage(benchmark::State& state) {
    TestClient client;
    client.openHall();
    const std::string message = letters();
    for (auto _ : state) client.receive(message);
    // Lets the library report bytes a second: rounds times the size of one message.
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * message.size()));
    state.counters["size"] = static_cast<double>(message.size());
}
BENCHMARK(ServiceMessage)->Unit(benchmark::kMicrosecond);

// The log holds this many messages already.
static void TrafficLogEntry(benchmark::State& state) {
    TestClient client;
    const std::string message(1'000, 'x');
    // Filled outside the loop: the argument is the number of entries already there.
    for (int i = 0; i < state.range(0); ++i) client.game.receivedLog.add(message);
    for (auto _ : state) client.game.receivedLog.add(message);
}
// The rounds are fixed because each adds an entry: the log grows from 0 to 400 or from 1,000 to
// 1,400, however fast the machine is.
BENCHMARK(TrafficLogEntry)->Arg(0)->Arg(1'000)->Iterations(400);
