#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "network/LoginRequest.h"
#include "util/Screens.h"

struct ServerAnswer;

// The way from a login screen to the game server, whoever says who the player is. The first login of a screen
// asks which server serves the game; later ones go out on its connection.
//
// Who gets no answer is logged in again: a slow server is given more time with each attempt, then another one
// has its turn. The player may stop that, and has the login screen back.
class BaseLoginView : public LoginScreen {
public:
    void reConnect() override;
    void reLogin() override;
    void loginRefused() override;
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

    void showBusy();             // until the login is over
    virtual void loginOver() {}  // refused, or stopped by the player
    Running next_;               // step of the login

    static constexpr char socialName[] = "******";  // of a saved account that the social network knows
    static Account savedAccount();
    static void saveName(const Account& account);

private:
    void askForServers(std::function<void(const ServerAnswer&)> answered);
    void connectTo(const std::string& host);
    void loginGame();
    double patience() const;
    void tryAgain();
    void lookForNewServer();
    void stop();
    void endBusy();

    bool needServerList_ = true;
    bool isRelogin_ = false;
    bool mayBeRegistered_ = false;  // nobody has said what became of the new account
    std::string host_;
    std::size_t attempt_ = 0;  // there
    std::shared_ptr<Node> busy_, wayOut_;
};
