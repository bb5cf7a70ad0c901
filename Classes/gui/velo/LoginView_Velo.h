#pragma once

#include "gui/login/BaseLoginView.h"

// The Velo edition's login screen has nothing to type: it asks the host to sign the player in, and finds the
// answers in the stored settings.
class LoginView_Velo : public BaseLoginView {
public:
    static std::shared_ptr<LoginView_Velo> create() { return make<LoginView_Velo>(); }
    void init();

    void checkAutoConnect() override;
    void reConnect() override;
    void reLogin() override;
    void loginWithToken(const std::string&) override {}  // the social network is the host's business
    void loginRefused() override;
    bool isRegistering() const override { return false; }

    void reconnect();  // to any server of the current game, at once
    void loginAcc();
    void callAutoConnect() { loginAcc(); }
    bool autoConnect = false;  // with the saved name and password

private:
    Account account() const;
    Placeholders placeholders() const override;
    void serverListCame() override;

    void askHost();
    void checkLoginPerSecond();

    Running asking_, waiting_;
};
