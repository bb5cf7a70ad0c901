/*
 * Turns the three ways of logging in into one Account and hands it to the base class through
 * logIn. The form's buttons call loginAcc, regAcc and clickFace, while checkAutoConnect may log in
 * from the saved account without a press. Session's autoConnectDone is shared by these paths and
 * lets the automatic login happen only once in a session. The settings tell whether the last login
 * succeeded and who it was.
 */
#include "gui/login/LoginView.h"

#include "config/ConfigManager.h"
#include "engine/base/Settings.h"
#include "engine/scene/Skeleton.h"
#include "navigator/ConnectSequence.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "platform/HostClasses.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LoadingBarUtil.h"

namespace {

Settings& settings() {
    return Stage::current().settings();
}

}  // namespace

// --- The screen.

void LoginView::init() {
    BaseLoginView::init();
    TableData::getInstance().autoPlayNow = false;

    const auto [width, height] = Stage::current().size();
    const Size panel{0.4f * width, 700};
    form_ = make<LoginForm>(
        panel, LoginForm::Commands{[this] { loginAcc(); }, [this] { regAcc(); }, [this] { clickFace(); }});
    form_->setPosition(0.77f * width, 0.5f * height);
    add(form_);
    // Half of the panel's left edge, the middle of the free space: on a width of 1280 the edge is
    // at 729.6 and the logo at 364.8.
    addLogo((form_->position().x - panel.width / 2) / 2);

    const auto hotline =
        Label::create("Hotline: " + ConfigManager::getInstance().hotline, "fonts/normal_50.fnt");
    hotline->setScale(0.8f);
    hotline->setColor(Color::yellow);
    hotline->setAnchor(0, 0);
    hotline->setPosition(30, 30);
    add(hotline);
}

// The answer changes to false once checkAutoConnect has set autoConnectDone, so whoever needs it
// must ask before that.
bool LoginView::willLogInByItself() const {
    return !Session::getInstance().autoConnectDone && settings().flag("last_login_success") &&
           !settings().text("user_login").empty();
}

void LoginView::addLogo(float x) {
    std::shared_ptr<Node> logo;
    if (HostBridge::getInstance().checkDeviceCompatibleForFX()) {
        const auto figure = Skeleton::create("spine/logozq/skeleton.json", "spine/logozq/skeleton.atlas");
        // Only greets who is there to see it.
        if (!Session::getInstance().autoConnectDone && !willLogInByItself()) figure->play("standing");
        logo = figure;
    } else {
        logo = Sprite::create("img/ombrel_logo.png");
    }
    logo->setPosition(x, Stage::current().size().height / 2);
    add(logo);
}

// --- The buttons.

void LoginView::loginAcc() {
    // In the register view this button only leads back; a second press logs in. An empty password
    // is let through here, unlike in regAcc.
    if (isRegistering()) return form_->showLoginView();
    if (form_->userName().empty()) return DialogUtil::showMessageDialog(CFS("login_empty"));
    logIn({form_->userName(), form_->password()});
    Analytics::getInstance().sendFBEvents("SigninClick");
}

void LoginView::regAcc() {
    // Set on each press, even on the one that merely opens the register view.
    settings().set("facebook_login", false);
    if (!isRegistering()) return form_->showRegisterView();
    const std::string name = form_->userName(), password = form_->password(), again = form_->rePassword();
    // The first fault found is the one shown, so empty fields come before differing passwords, and
    // the length comes last. The size counts bytes: a name of 5 is refused, one of 6 passes.
    const char* fault = name.empty() || password.empty() || again.empty() ? "login_empty"
                        : password != again                               ? "reg_not_pass"
                        : name.size() <= 5                                ? "reg_name_too_short"
                                                                          : nullptr;
    if (fault) return DialogUtil::showMessageDialog(CFS(fault));
    logIn({name, password});
    Analytics::getInstance().sendFBEvents("RegLoginClick");
}

void LoginView::clickFace() {
    Analytics::getInstance().sendFBEvents("FaLoginClick");
    const ConfigManager& config = ConfigManager::getInstance();
    // With a private id configured, the host is given the general one before the status is asked
    // or a login begins.
    if (!config.fbprivateappid.empty())
        HostBridge::getInstance().callOut(HostBridge::SocialApplication, {config.fbappid});
    // An open session already has a token and logs in at once. Otherwise this method ends without
    // a login, and loginWithToken is the way in once there is a token.
    if (FacebookInterface::isOpen(FacebookInterface::getStatus()))
        loginWithToken(FacebookInterface::getFacebookAccessToken());
    else
        FacebookInterface::login(0);  // the host tells when the player has done so
}

// --- Logging in.

void LoginView::fillFromSettings() {
    const Account saved = savedAccount();
    if (saved.userName.empty()) return;  // he has logged out: his password is not for the next one
    // A social account has no name and password that the player could use in the form.
    if (saved.social || saved.userName == socialName) return;
    form_->fill(saved.userName, saved.password);
}

void LoginView::checkAutoConnect() {
    // Kept in a variable because the flag set two lines below would turn the answer to false.
    const bool byItself = willLogInByItself();
    // The form is filled for an automatic login and after one that failed. After a success with no
    // automatic login it stays empty.
    if (byItself || !settings().flag("last_login_success")) fillFromSettings();
    Session::getInstance().autoConnectDone = true;
    if (!byItself) return;
    showLoading();
    // The login waits in the callback until the connect sequence calls it, and the saved account
    // is read only then.
    ConnectSequence::getInstance().goOn(*this, 1, [this] {
        logIn(savedAccount());
        Analytics::getInstance().sendFBEvents("SigninClick");
    });
}

void LoginView::loginWithToken(const std::string& accessToken) {
    // The form's texts go along, but the last value marks the account as social.
    logIn({form_->userName(), form_->password(), accessToken, true});
}

void LoginView::reConnect() {
    const Account& playing = Session::getInstance().account;
    // The form gets the account of this session, not the saved one, before the base class goes on.
    if (!playing.social) form_->fill(playing.userName, playing.password);
    BaseLoginView::reConnect();
}

void LoginView::reconnect() {
    ServerChoice& servers = ServerChoice::getInstance();
    // The failure is reported before a server is chosen, so that the choice can take it into
    // account. The login is then sent with the session's account, without the form. The name
    // differs from reConnect by one capital only.
    servers.failed();
    SocketZq::getInstance().connect(servers.chooseServer({}));
    SocketZq::getInstance().sendLogin(Session::getInstance().account);
}

BaseLoginView::Placeholders LoginView::placeholders() const {
    return {{"%username%", form_->userName()}, {"%os%", ""}};
}

void LoginView::logIn(const Account& account) {
    // The form and the token both come through here. For an automatic login the overlay is already
    // up since checkAutoConnect, and it is asked for once more.
    showLoading();
    BaseLoginView::logIn(account);
}

void LoginView::showLoading() {
    showBusy();
    LoadingBarUtil::progressTo(50, 4);
}
