/*
 * Registers the lieng hand's benchmarks, with default options and no before hook.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Lieng", .game = GameId::Lieng, .hand = "lieng"});
}
