/*
 * Registers the benchmarks of the hand dummy-full before they are run.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Dummy", .game = GameId::Dummy, .hand = "dummy-full"});
}
