#pragma once

#include <optional>

#include "Client.h"
#include "Editions.h"

// The program itself: puts the client together with its real screens, starts it, and notices when the player
// goes and comes back. It needs a stage and goes before it.
//     Stage stage({.assets = {…}, .data = …});
//     Application application(host, analytics, Deployment::read("deployment.json"));
//     Window(stage, "Fendrix").run();
class Application {
public:
    Application(Host& host, Analytics& analytics, Deployment deployment,
                ScreenMakers edition = plainScreens());
    explicit Application(Client& client);  // with a client that somebody else keeps
    ~Application();

private:
    void start();
    void goToBackground();
    void comeBack();

    std::optional<Client> own_;
    Client& client_;
};
