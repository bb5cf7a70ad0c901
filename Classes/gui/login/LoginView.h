#pragma once

#include <string>

#include "gui/login/BaseLoginView.h"
#include "gui/login/LoginForm.h"

// Logs the player in: by the form, by the social network, or, right after the start, as he was logged in
// last.
class LoginView : public BaseLoginView {
public:
    static std::shared_ptr<LoginView> create() { return make<LoginView>(); }
    void init();

    void checkAutoConnect() override;
    void reConnect() override;
    void loginWithToken(const std::string& accessToken) override;
    bool isRegistering() const override { return form_->isRegistering(); }
    void reconnect();  // to another server, at once

    // --- The buttons.
    void loginAcc();
    void regAcc();
    void clickFace();

private:
    bool willLogInByItself() const;
    void addLogo(float x);
    void fillFromSettings();

    void showLoading();
    void logIn(const Account& account);

    Placeholders placeholders() const override;

    std::shared_ptr<LoginForm> form_;
};
