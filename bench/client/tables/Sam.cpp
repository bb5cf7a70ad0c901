/*
 * Registers the sam hand's benchmarks during initialization, using default table options.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Sam", .game = GameId::Sam, .hand = "sam"});
}
