#pragma once

#include <string>
#include <utility>
#include <vector>

#include "util/Screens.h"
#include "network/LoginRequest.h"

// The way from a login screen to the game server, whoever says who the player is. The first login of a screen
// asks which server serves the game; later ones go out on its connection.
class BaseLoginView : public LoginScreen {
public:
    void reConnect() override;
    void reLogin() override;
    void playNow();

protected:
    void init();

    using Placeholders = std::vector<std::pair<const char*, std::string>>;
    virtual Account account() const = 0;  // who wants to log in
    // In the address of the list of servers, beside device and version.
    virtual Placeholders placeholders() const = 0;
    virtual void goOnAs(const Account& playing) = 0;  // his connection was lost

    virtual void checkConnect();
    void connectServer();
    virtual void serverListCame() {}  // the service has answered, whatever it said

    static Account savedAccount();
    static void saveName(const Account& account);

private:
    void connectTo(const std::string& host);
    void loginGame();

    bool needServerList_ = true;
    bool isRelogin_ = false;
};
