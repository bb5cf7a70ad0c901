/*
 * Registers the xocdia hand's benchmarks by initializing a constant with the call.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "XocDia", .game = GameId::XocDia, .hand = "xocdia"});
}
