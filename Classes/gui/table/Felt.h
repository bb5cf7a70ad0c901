#pragma once

#include <string>

class Node;

// What lies under everything: the background, a table of two mirrored halves, and the game's name on it.
// The scale is meant for a window 1280 wide.
void addFelt(Node& table, const std::string& leftHalf, float scale, const std::string& title);
