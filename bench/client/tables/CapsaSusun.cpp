/*
 * Registers the benchmarks of the hand capsasusun, with a create option that makes the view for
 * game 9999.
 */
#include "TableBench.h"
#include "gui/capsasusun/GameView.h"

namespace {
const bool entered = enterTableBench(
    {.name = "CapsaSusun", .game = 9999, .hand = "capsasusun", .options = {.create = [] {
                                                                   return make<CapsaSusun_GameView>();
                                                               }}});
}
