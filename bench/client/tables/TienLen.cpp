/*
 * Registers the tienlen hand's benchmarks when its namespace constant is initialized.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "TienLen", .game = GameId::TienLen, .hand = "tienlen"});
}
