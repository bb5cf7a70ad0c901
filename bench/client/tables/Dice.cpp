/*
 * Registers xocdia, then hilo; && goes on because enterTableBench returns true.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "XocDia", .game = GameId::XocDia, .hand = "xocdia"}) &&
                     enterTableBench({.name = "Hilo", .game = GameId::Hilo, .hand = "hilo"});
}
