#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Editions.h"

class Host;
class Stage;

// Where the art and the texts lie; those of a language, if one is named, come first. They are looked for in
// "assets" beside this program, or beside the library that this is a part of, then where they were drawn.
// Throws when there are none.
std::vector<std::filesystem::path> assetFolders(const std::string& language = "");

// The client in a window of this computer, until the player has enough. Throws when it can't start. Web pages
// are painted by "page_painter", which is looked for in the same places, unless the stage knows another.
void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment,
                ScreenMakers edition = plainScreens());
