/*
 * Registers the benchmarks of the hand chan-crowded during static initialization.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Chan", .game = GameId::Chan, .hand = "chan-crowded"});
}
