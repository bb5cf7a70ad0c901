#include "TableBench.h"

namespace {
const bool entered = enterTableBench({.name = "Phom", .game = GameId::Phom, .hand = "phom"});
}
