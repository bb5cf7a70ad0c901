/*
 * Registers the poker hand's benchmarks; the constant only holds the result.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Poker", .game = GameId::Poker, .hand = "poker"});
}
