#pragma once

#include <string>

class Node;

inline constexpr int backdropZ = -2;  // what is added there later lies between background and table

// What lies under everything: the background, a table of two mirrored halves, and the game's name on it.
// The scale is meant for a window 1280 wide. Without a backdrop of its own it has the lobby's.
void addFelt(Node& table, const std::string& leftHalf, float scale, const std::string& title,
             const std::string& backdrop = {});
void addGameName(Node& table, const std::string& title);  // alone, for a game with a table of its own
