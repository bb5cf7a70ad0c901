/*
 * Registers the hilo hand's benchmarks as a side effect of initialization.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Hilo", .game = GameId::Hilo, .hand = "hilo"});
}
