/*
 * Registers the pokerquelm hand's benchmarks, with nothing done before its messages.
 */
#include "TableBench.h"

namespace {
const bool entered =
    enterTableBench({.name = "Pokerquelm", .game = GameId::Pokerquelm, .hand = "pokerquelm"});
}
