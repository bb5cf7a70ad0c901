#include "Program.h"

#include "Application.h"
#include "engine/scene/Stage.h"
#include "engine/scene/Window.h"

void runProgram(Stage& stage, Host& host, const std::filesystem::path& deployment) {
    Window window(stage, "Fendrix");
    Analytics analytics;
    const Application application(host, analytics, Deployment::read(deployment));
    window.run();
}
