#pragma once

#include <functional>

class Node;

// From one game server to another, for the game that has been chosen. It ends with the screen; `done` is told
// when the login is out and the lobby open.
void switchServer(Node& screen, const std::function<void()>& done = {});
