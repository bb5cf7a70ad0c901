/*
 * Initializing the constant registers the benchmarks of the hand cuoikhun.
 */
#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "CuoiKhun", .game = GameId::CuoiKhun, .hand = "cuoikhun"});
}
