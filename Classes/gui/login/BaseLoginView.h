#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "network/LoginRequest.h"
#include "util/Screens.h"

// The way from a login screen to the game server, whoever says who the player is.
//
// Patience is for a server that keeps the line: it is given more time with each attempt. In the place of one
// that doesn't, another is asked at once. The player may stop that, and has the login screen back.
class BaseLoginView : public LoginScreen {
public:
    void reConnect() override;
    void reLogin() override;
    void loginRefused() override;
    void stop() override;
    void playNow();

protected:
    void init();

    using Placeholders = std::vector<std::pair<const char*, std::string>>;
    // In the address of the list of servers, beside device and version.
    virtual Placeholders placeholders() const = 0;
    virtual void serverListCame() {}  // the service has answered, whatever it said

    void logIn(const Account& account);  // he is logged in by himself at the next start, too
    void showBusy();                     // until the login is over

    static constexpr char socialName[] = "******";  // of a saved account that the social network knows
    static Account savedAccount();
    static void saveName(const Account& account);

private:
    void begin();
    void askForServers();
    void connect();
    void loginGame();
    void tryAgain();
    void endBusy();

    bool isRelogin_ = false;
    bool mayBeRegistered_ = false;                     // nobody has said what became of the new account
    std::optional<std::pair<Account, bool>> refused_;  // true: it was to be a new one
    double patience_ = 0;                              // seconds for an answer; a new press goes on with it
    Time cardsWait_ = 0;                               // at his table: until then no other server will do
    std::shared_ptr<Node> busy_, wayOut_;
};
