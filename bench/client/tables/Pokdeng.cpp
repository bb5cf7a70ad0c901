/*
 * Registers the pokdeng hand's benchmarks while the program's statics are initialized.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Pokdeng", .game = GameId::Pokdeng, .hand = "pokdeng"});
}
