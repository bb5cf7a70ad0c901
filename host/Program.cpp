/*
 * Finds the files that the client needs, beside its own binary first and then at paths set when it
 * was built, and runs the client in a window until that closes.
 */
#include "Program.h"

#include <dlfcn.h>
#include <link.h>

#include <stdexcept>

#include "Application.h"
#include "engine/base/Log.h"
#include "engine/scene/Stage.h"
#include "engine/scene/Window.h"

namespace {

// The folder of the program, or of the library, that this is a part of.
std::filesystem::path home() {
    Dl_info place{};
    link_map* file = nullptr;
    // The name of this function lies in the binary that it is linked into, so looking up its
    // address finds that binary, be it program or library.
    const bool known = dladdr1(__func__, &place, reinterpret_cast<void**>(&file), RTLD_DL_LINKMAP) != 0;
    const bool library = known && *file->l_name;  // a program has no name there
    return std::filesystem::canonical(library ? file->l_name : "/proc/self/exe").parent_path();
}

}  // namespace

std::vector<std::filesystem::path> assetFolders(const std::string& language) {
    for (const std::filesystem::path& assets : {home() / "assets", std::filesystem::path(FENDRIX_ASSETS)}) {
        // The texts decide: a folder without them is passed over, even if it is called "assets".
        if (!exists(assets / "config/texts.json")) continue;
        if (language.empty()) return {assets};
        return {assets / language, assets};
    }
    throw std::runtime_error("there is no art, neither in " + (home() / "assets").string() + " nor in " +
                             FENDRIX_ASSETS);
}

void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment, ScreenMakers edition) {
    Window window(stage, "Fendrix");
    for (const std::filesystem::path& painter :
         {home() / "page_painter", std::filesystem::path(FENDRIX_PAGE_PAINTER)})
        if (!stage.pagePainter() && exists(painter)) stage.setPagePainter(painter);
    if (!stage.pagePainter()) logs::warning("no page_painter: web pages are left to the browser");
    // Declared before the application, which is given a reference to it, and so destroyed after
    // it.
    Analytics analytics;
    const Application application(host, analytics, Deployment::read(deployment), std::move(edition));
    window.run();
}
