#pragma once

#include <filesystem>

class Host;
class Stage;

// The client in a window of this computer, until the player has enough. Throws when it can't start.
void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment);
