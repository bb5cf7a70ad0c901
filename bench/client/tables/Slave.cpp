/*
 * Registers the slave hand's benchmarks, with Slave_GameView::create making the view.
 */
#include "TableBench.h"
#include "gui/slave/GameView.h"

namespace {
const bool entered = enterTableBench(
    {.name = "Slave", .game = 9999, .hand = "slave", .options = {.create = Slave_GameView::create}});
}
