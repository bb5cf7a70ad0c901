#pragma once

#include <string>

#include "Screens.h"
#include "gui/login/LoginForm.h"
#include "network/LoginRequest.h"

// Logs the player in: by the form, by the social network, or, right after the start, as he was logged in
// last. The first login of a screen asks which server serves the game; later ones go out on its connection.
class LoginView : public LoginScreen {
public:
    static std::shared_ptr<LoginView> create() { return make<LoginView>(); }
    void init();

    void checkAutoConnect() override;
    void reConnect() override;
    void reLogin() override;
    void loginWithToken(const std::string& accessToken) override;
    void loginRefused() override;
    bool isRegistering() const override { return form_->isRegistering(); }
    void reconnect();  // to another server, at once

    // --- The buttons.
    void loginAcc();
    void regAcc();
    void clickFace();
    void playNow();

private:
    bool willLogInByItself() const;
    void addLogo(float x);
    void fillFromSettings();
    Account account() const;  // who wants to log in
    void checkConnect();
    void connectServer();
    void connectTo(const std::string& host);
    void loginGame();

    std::shared_ptr<LoginForm> form_;
    std::string accessToken_;
    bool needServerList_ = true;
    bool isFacebook_ = false;       // this login is one of the social network
    bool useSavedAccount_ = false;  // in place of the form
    bool isRelogin_ = false;
};
