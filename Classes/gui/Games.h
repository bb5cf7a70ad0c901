#pragma once

#include <string>
#include <vector>

#include "util/Screens.h"

// Every game there is, for the navigator. Those without a table are played on a screen above the lobby.
std::vector<Game> games();

// What the lobby writes over a game's tables; empty when there is no such game.
std::string gameTitle(int gameId);

// Begins to read its table's largest picture, which would be most of the first frame there.
void readAheadForTable(int gameId);
