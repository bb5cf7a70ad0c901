// The profile, and the settings that lead to it.
#include "config/ConfigManager.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "gui/Features.h"
#include "gui/login/LoginView.h"
#include "gui/profile/PersonalForms.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

// Fixed points of the scene. The gallery at the end uses other window widths and therefore finds
// its buttons by their text.
constexpr Vec2 firstTab{402, 550}, secondTab{640, 550}, thirdTab{878, 550};
constexpr Vec2 phone{620, 440}, fullName{620, 350}, updateDetails{905, 400};
constexpr Vec2 oldPassword{704, 430}, newPassword{704, 365}, repeated{704, 240}, updatePassword{989, 390};
// The fourth button opens the profile from the hall and the roulette, but changes the stake at a
// table.
constexpr Vec2 fourthButton{640, 341}, reconnect{640, 265}, logOut{640, 189};
constexpr Vec2 soundBox{775, 563}, inviteBox{775, 508};

struct ProfileClient : LobbyClient {
    using LobbyClient::LobbyClient;

    void open(Feature feature) {
        openFeature(feature);
        stage.run(0.3);
    }
    void tap(Vec2 point) {
        stage.touch(point);
        stage.step(0);
    }
    // The tap into the corner takes the focus from the box, so the next write starts with a fresh
    // one.
    void write(Vec2 box, const std::string& text) {
        tap(box);
        stage.type(text);
        tap({20, 20});
    }
    std::string takeDialog() {
        const std::string text = dialog();
        closeDialog();
        return text;
    }
    void changePassword(const std::string& old, const std::string& wanted) {
        write(oldPassword, old);
        write(newPassword, wanted);
        write(repeated, wanted);
        tap(updatePassword);
    }
    // Tells whether a request was waiting. The step afterwards lets the reply take effect, such as
    // the request for the next avatar.
    bool sendAvatar() {
        const bool asked = stage.answer("", Files::read("avatars/5.png").value());
        stage.step(0);
        return asked;
    }
};

struct ProfileTest : ProfileClient, testing::Test {
    ProfileTest() {
        config.avatarBuild = "http://a/%avaNO%.png";
        enterHall();
        stage.requests.clear();
    }
};

TEST_F(ProfileTest, DetailsAreSentWhenBothAreThere) {
    open(Feature::Personal);
    EXPECT_EQ(game.screenState, GameManager::Personal);
    // Quotes, a percent sign and an ampersand must reach the server as typed, with only the quotes
    // escaped and the %s not taken for a format.
    write(fullName, R"(A "n" %s&)");
    tap(updateDetails);
    EXPECT_EQ(takeDialog(), CFS("transfer_gold_note"));
    // The box takes digits only, so the x is lost and 0912 is sent.
    write(phone, "09x12");
    tap(updateDetails);
    EXPECT_EQ(sent(), Texts{R"({"evt":"pf","G":1,"N":"A \"n\" %s&","Id":"","M":"0912","J":"","A":"","E":"",)"
                            R"("D":"11/11/1989"})"});
    EXPECT_FALSE(shows("0912"));
}

TEST_F(ProfileTest, APasswordIsCheckedBeforeItIsSent) {
    open(Feature::Personal);
    tap(secondTab);
    // The two new passwords differ and the old one is missing. The missing field is reported
    // first, the difference only once all three are filled.
    write(newPassword, "one");
    write(repeated, "two");
    tap(updatePassword);
    EXPECT_EQ(takeDialog(), CFS("transfer_gold_note"));
    write(oldPassword, "old");
    tap(updatePassword);
    EXPECT_EQ(takeDialog(), CFS("error_pass"));
    EXPECT_EQ(sent(), Texts{});
}

TEST_F(ProfileTest, ThePasswordsOfADoubleClickGoOutOnceAndItsAnswerIsSeen) {
    const std::string longest(50, 'p');  // that a login takes
    open(Feature::Personal);
    tap(secondTab);
    changePassword(longest, "new");
    // changePassword has already tapped the button once, so this is the second half of the double
    // click.
    tap(updatePassword);
    EXPECT_EQ(sent(), Texts{R"({"evt":"changepass","OP":")" + longest + R"(","NP":"new"})"});
    // For this event an error of 1 means success, whereas the avatar's answer below uses 0 for it.
    receive(R"({"evt":"changepass","error":1})");
    EXPECT_EQ(dialog(), CFS("change_pass_succes"));
}

// Else nobody would know which of the two the server has taken.
TEST_F(ProfileTest, APasswordIsNotChangedAgainWhileTheLastChangeMayBeAnswered) {
    // The log is caught at its most talkative level, to prove at the end that no password is
    // written to it. The sink shares ownership of the text, so it stays valid as long as the sink
    // is set.
    const auto log = std::make_shared<std::string>();
    const LogLevel usual = logs::level();
    logs::setLevel(LogLevel::Debug);
    logs::setSink([log](LogLevel, const std::string& line) { *log += line; });
    open(Feature::Personal);
    tap(secondTab);
    changePassword("secret0", "secret1");
    // The first change has no answer yet, so this one is held back with a popup and only the first
    // message goes out.
    changePassword("secret0", "secret2");
    EXPECT_EQ(sent(), Texts{R"({"evt":"changepass","OP":"secret0","NP":"secret1"})"});
    EXPECT_EQ(popup(), CFS("not_answered"));
    receive(R"({"evt":"changepass","error":1})");
    // The stored password changes with the server's answer, not with the sending.
    EXPECT_EQ(stage.settings().text("user_pass"), "secret1");
    EXPECT_EQ(takeDialog(), CFS("change_pass_succes"));
    tap(updatePassword);
    EXPECT_EQ(sent(), Texts{R"({"evt":"changepass","OP":"secret0","NP":"secret2"})"})
        << "what he typed stays";
    // Sink and level are global, so they are put back before the text is examined, or later tests
    // would write into it.
    logs::setSink({});
    logs::setLevel(usual);
    EXPECT_EQ(log->find("secret"), std::string::npos);
}

TEST_F(ProfileTest, WhoComesFromTheSocialNetworkChangesOnlyDetailsAndName) {
    // Has to be set before the profile opens, because it decides which tabs there are. The second
    // place then holds the change of name instead of the password.
    session.account.social = true;
    open(Feature::Personal);
    EXPECT_EQ(stage.sounds.size(), 1U);
    EXPECT_FALSE(shows(CFS("avatar")) || shows(CFS("tai_khoan")));
    tap(secondTab);
    EXPECT_EQ(stage.sounds.size(), 1U) << "this tab is silent";
    write({500, 350}, "Bé");
    tap({785, 350});
    EXPECT_EQ(sent(), Texts{R"({"evt":"RUF","U":"Bé"})"});
    tap(firstTab);
    EXPECT_TRUE(shows(CFS("phone_number")));
}

TEST_F(ProfileTest, OnlyATappedAvatarIsSentAndTheBarShowsIt) {
    open(Feature::Personal);
    tap(thirdTab);
    // Three gestures that must not choose anything: a tap beside the pictures, a short drag that
    // begins on one, and a long drag back. The two seconds let the row come to rest before the
    // real tap.
    tap({770, 280});
    stage.drag({770, 390}, {720, 390});
    stage.drag({300, 390}, {700, 390});
    stage.run(2);
    EXPECT_EQ(sent(), Texts{});
    tap({770, 390});
    EXPECT_EQ(sent(), Texts{R"({"evt":"changea","A":6})"});
    stage.back();
    EXPECT_EQ(game.screenState, GameManager::Personal) << "it waits for the answer";
    receive(R"({"evt":"changea","error":0})");
    EXPECT_EQ(takeDialog(), CFS("success_change_ava"));
    stage.back();
    EXPECT_EQ(game.screenState, GameManager::Hall);
    // The message counts avatars from 0 and the addresses count from 1, so the chosen 6 is fetched
    // as 7.png.
    EXPECT_EQ(stage.requests.back().request.url, "http://a/7.png");
}

TEST_F(ProfileTest, AvatarsComeInTurnUntilTheScreenCloses) {
    open(Feature::Personal);
    // One picture is asked for at a time, and each reply sets off the next request.
    for (const char* next : {"http://a/1.png", "http://a/2.png", "http://a/3.png"}) {
        EXPECT_EQ(stage.requests.back().request.url, next);
        sendAvatar();
    }
    stage.back();
    stage.step(0);
    // The fourth picture arrives after the screen has closed. It must not lead to a request for
    // the fifth.
    sendAvatar();
    EXPECT_FALSE(stage.answer("http://a/5.png", ""));
}

TEST_F(ProfileTest, AGiftCodeIsSentAsTyped) {
    const auto box = EditBox::create({300, 60}, "img/edit_box.png");
    box->setText("AB\"12%");
    sendGiftCode(*box);
    EXPECT_EQ(sent(), Texts{R"({"evt":"GiftCode","C":"AB\"12%"})"});
    EXPECT_EQ(box->text(), "");
}

using SettingsTest = ProfileTest;

TEST_F(SettingsTest, SwitchesOutliveTheDialog) {
    open(Feature::Settings);
    EXPECT_EQ(analyst.events, Texts{"SettingClick"});
    // Drops the sounds of opening, so the check below sees the two taps alone. Switching the sound
    // off is itself silent, and so is everything after it.
    stage.sounds.clear();
    tap(soundBox);
    tap(inviteBox);
    EXPECT_TRUE(stage.sounds.empty());
    EXPECT_FALSE(game.settings.sound || game.settings.invite);
    EXPECT_TRUE(game.settings.vibrate);
    stage.back();
    // The dialog needs a moment to disappear after the back key.
    stage.run(0.22);
    EXPECT_FALSE(shows(CFS("setting")));

    open(Feature::Settings);
    tap(soundBox);
    // With the sound off, reopening made no noise. The one sound is that of switching it on again.
    EXPECT_EQ(stage.sounds.size(), 1U);
    EXPECT_TRUE(game.settings.sound);
}

TEST_F(SettingsTest, TheProfileClosesToWhereHeCameFrom) {
    // The state before the settings were opened is the one to return to, not always the hall.
    for (const int state : {GameManager::Hall, GameManager::Roulette}) {
        if (state == GameManager::Roulette) open(Feature::Roulette);
        settle();
        open(Feature::Settings);
        tap(fourthButton);
        EXPECT_EQ(game.screenState, GameManager::Personal);
        stage.back();
        stage.step(0);
        EXPECT_EQ(game.screenState, state);
    }
}

TEST_F(SettingsTest, OnlyAHostBetweenHandsChangesTheStake) {
    openTable();
    // Plays one attempt at changing the stake and returns the popup it caused, or an empty text if
    // it was allowed. The last popup is removed first, otherwise an old refusal would pass for a
    // new one.
    const auto refusal = [this](bool isHost, TableScreen::State tableState) {
        game.host = isHost ? game.user.name : "A";
        screens.tableState = tableState;
        SystemPopup::remove();
        settle();
        open(Feature::Settings);
        EXPECT_TRUE(shows(CFS("setting_change")));
        tap(fourthButton);
        return popup();
    };
    EXPECT_EQ(refusal(false, TableScreen::Waiting), CFS("host_can_be_change_bet"));
    // Being host is not enough while a hand is played.
    EXPECT_EQ(refusal(true, TableScreen::Hand), CFS("change_bet_requirement"));
    EXPECT_FALSE(shows(CFS("setting_change")));
    EXPECT_EQ(refusal(true, TableScreen::Waiting), "");
    EXPECT_TRUE(shows(CFS("setting_change")));
    // The stake panel is still open at this point, and a message must appear all the same.
    DialogUtil::showMessageDialog("You were idle");
    EXPECT_EQ(dialog(), "You were idle") << "the panel keeps nothing from him";
}

TEST_F(SettingsTest, AtATableHeStaysSeated) {
    openTable();
    settle();
    session.remember({"ann", "pw"});
    stage.settings().set("user_login", "ann");
    // Log out comes first: it has to leave the flag unset, and only the reconnect after it may set
    // it.
    for (const Vec2 button : {logOut, reconnect}) {
        open(Feature::Settings);
        tap(button);
        EXPECT_TRUE(screens.currentView);
        EXPECT_EQ(stage.settings().flag("clickReconnectVelo"), button == reconnect);
    }
    // At a table, logging out clears the stored login name only. The account of the session and
    // the connection stay, so the hand can go on.
    EXPECT_EQ(stage.settings().text("user_login"), "");
    EXPECT_EQ(session.account.userName, "ann");
    EXPECT_TRUE(socket.connected());
}

TEST_F(SettingsTest, ReconnectingLogsInAgain) {
    ConfigManager::getInstance().urlTrackingEvent = "http://track";
    analyst.startTrackingEvent();
    open(Feature::Settings);
    tap(reconnect);
    EXPECT_EQ(calls.take(), Texts{"login.reConnect"});
    // Logging in again reuses the tracking channel: one opening in the record, not two.
    EXPECT_EQ(std::ranges::count(analyst.channel, "open http://track"), 1) << "it stays open";
}

TEST(LogOut, LeavesNothingOfTheAccount) {
    for (const bool social : {false, true}) {
        // Uses the real login screen, since the test searches its edit boxes for remains of the
        // account.
        TestClient client({}, {1280, 720}, [](ScreenMakers& makers) { makers.login = LoginView::create; });
        client.openHall();
        client.sent();
        client.session.remember({"ann", "pw", "token", social});
        // A stored name and password could fill the login form again, so they are set here and
        // must be gone after logging out.
        client.stage.settings().set("user_login", "ann");
        client.stage.settings().set("user_pass", "pw");
        openFeature(Feature::Settings);
        client.stage.run(0.3);
        client.stage.touch(logOut);
        client.stage.step(0);

        EXPECT_EQ(client.game.screenState, GameManager::Login);
        EXPECT_FALSE(client.stage.find([](const Node& node) {
            const auto* box = dynamic_cast<const EditBox*>(&node);
            return box && !box->text().empty();
        }));
        EXPECT_EQ(client.session.account.password + client.session.account.accessToken, "");
        // Only an account from the social network has to be logged out at the host as well.
        EXPECT_EQ(std::ranges::count(client.host.calls, "logout"), social ? 1 : 0);
        // The connection does not close within the same step, so the stage runs until it has.
        EXPECT_TRUE(client.stage.until([&] { return !client.socket.connected(); }));
    }
}

TEST(ProfileGallery, EveryTextCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        ProfileClient client({static_cast<float>(width), 720});
        Gallery sheet(3);
        // Checks that every text is readable before the view is added at half size. Each width
        // gives six pictures: the settings, three tabs, the change of name, and the settings at a
        // table.
        const auto picture = [&] {
            EXPECT_EQ(unreadable(client.stage), "") << width;
            sheet.add(client.stage.picture(0.5f));
        };
        client.config.avatarBuild = "http://a/%avaNO%.png";
        client.enterHall();
        client.open(Feature::Settings);
        picture();
        client.stage.touch(client.stage.shown(CFS("personal")));
        // Six replies, each calling for the next picture, fill the avatar tab before it is looked
        // at.
        for (int i = 0; i < 6; ++i) client.sendAvatar();
        for (const char* tab : {"information", "tai_khoan", "avatar"}) {
            client.stage.touch(client.stage.shown(CFS(tab)));
            picture();
        }
        client.stage.back();
        // The profile is opened anew after this, since the tab for changing the name belongs to
        // social accounts.
        client.session.account.social = true;
        client.open(Feature::Personal);
        client.stage.touch(client.stage.shown(CFS("change_name")));
        picture();
        client.stage.back();
        client.openTable();
        client.settle();
        client.open(Feature::Settings);
        picture();
        EXPECT_TRUE(sheet.savePng("profile-" + std::to_string(width) + ".png"));
    }
}

}  // namespace
