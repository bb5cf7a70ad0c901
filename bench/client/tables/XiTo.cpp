/*
 * Registers the xito hand's benchmarks, with default options and no hook.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "XiTo", .game = GameId::XiTo, .hand = "xito"});
}
