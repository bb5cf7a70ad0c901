#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_stdinc.h>

#include <exception>
#include <iostream>
#include <memory>

#include "Program.h"
#include "desktop/DesktopHost.h"
#include "engine/scene/Stage.h"

// Where it is deployed stands in a file beside the program; settings are kept where the user's other programs
// have theirs. "fendrix en" shows what there is in English.
int main(int count, char** values) try {
    const auto folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::unique_ptr<char, decltype(&SDL_free)> settings(SDL_GetPrefPath("", "fendrix"), SDL_free);
    Stage stage({.assets = assetFolders(count > 1 ? values[1] : ""), .data = settings ? settings.get() : ""});
    DesktopHost host;
    runProgram(stage, host, folder / "deployment.json");
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
