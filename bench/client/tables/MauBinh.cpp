/*
 * Registers the maubinh hand's benchmarks through the initializer of a constant.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "MauBinh", .game = GameId::MauBinh, .hand = "maubinh"});
}
