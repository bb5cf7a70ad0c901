#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Editions.h"

class Host;
class Stage;

// Where the art and the texts lie; those of a language, if one is named, come first.
std::vector<std::filesystem::path> assetFolders(const std::string& language);

// The client in a window of this computer, until the player has enough. Throws when it can't start.
void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment,
                ScreenMakers edition = plainScreens());
