/*
 * Registers the paypock hand's benchmarks, leaving the table options at their defaults.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "PayPock", .game = GameId::PayPock, .hand = "paypock"});
}
