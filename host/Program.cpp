#include "Program.h"

#include "Application.h"
#include "engine/scene/Stage.h"
#include "engine/scene/Window.h"

std::vector<std::filesystem::path> assetFolders(const std::string& language) {
    const std::filesystem::path assets = FENDRIX_ASSETS;
    if (language.empty()) return {assets};
    return {assets / language, assets};
}

void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment, ScreenMakers edition) {
    Window window(stage, "Fendrix");
    stage.setPagePainter(FENDRIX_PAGE_PAINTER);
    Analytics analytics;
    const Application application(host, analytics, Deployment::read(deployment), std::move(edition));
    window.run();
}
