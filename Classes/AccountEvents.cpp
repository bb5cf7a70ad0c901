/*
 * Turns the server's messages about the player's account into changes of the client's shared state
 * and brings the screens up to date. enterAccountEvents ties event names to handlers, which find
 * the running client through its singletons. A log-in goes through letIn, which opens the hall and
 * gives the profile ten seconds; profile ends that wait by setting hasProfile, otherwise
 * goOnWithoutProfile decides what happens. Gold comes in two kinds: some messages carry a new
 * total that replaces user.gold, others an amount that is added to it.
 */
#include "AccountEvents.h"

#include "Client.h"
#include "config/Avatars.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "state/GameId.h"
#include "util/DialogUtil.h"
#include "util/Lowered.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

void refreshGold() {
    if (const auto bar = GameViewManager::getInstance().topBar()) bar->refreshData();
}

void refreshBankGold() {
    if (const auto bank = screen<BankScreen>(tags::bank)) bank->refreshAgBank();
}

// --- The profile comes after every log-in.

constexpr double profilePatience = 10;

// What was told to the last account is not for another one. Cards are paid to a name: until his profile comes
// he has the one that it told last, else the one that he has typed.
void recognise(Client& client, int userId) {
    // One log-in can come here twice, from letIn and again from readProfile, so an id that is
    // already known must stop here, or the mail would be cleared a second time. An id of 0 names
    // nobody and changes nothing.
    if (userId == 0 || userId == client.game.user.id) return;
    const Account& account = client.session.account;
    client.spending.loggedIn();  // the last one's requests
    client.outcomes.accountChanged(userId);
    client.game.accountChanged({.id = userId, .name = account.isTyped() ? account.userName : ""});
    client.mail.clear();
}

void readProfile(Client& client, const json::Value& data) {
    // The wait begun in letIn looks at this flag when it ends; once it is set, goOnWithoutProfile
    // returns at once.
    client.session.hasProfile = true;
    // This has to come before the fields below: for a new id it hands the game a user with nothing
    // but the id and perhaps a typed name, and the profile then fills in the rest.
    recognise(client, json::integer(data, "Userid"));
    User& user = client.game.user;
    user.name = json::text(data, "Username");
    if (user.name.empty()) user.name = client.session.account.userName;
    // A profile may come without gold. The total is then asked for separately, and goldNow puts it
    // in place when the "uag" message arrives.
    if (json::member(data, "AG").IsNull()) client.socket.sendUAG();
    user.gold = json::gold(data, "AG");
    user.lq = json::integer(data, "LQ");
    user.vipLevel = json::level(data, "VIP");
    user.unreadMails = json::integer(data, "CMsg");
    user.pictureKey = json::text(data, "Tinyurl");
    user.avatar = Util::buildAvatar(user.pictureKey, json::integer(data, "A"));
    client.game.noticeKind = json::integer(data, "MT");
    if (const json::Value& mail = json::member(data, "NM"); !mail.IsNull())
        client.game.noticeMail = json::integer(mail);
    // Accounts made by somebody else's log-in have names that nobody chose.
    const json::Value& origin = json::member(data, "UsernameLQ");
    // Without "UsernameLQ" no name is asked for. With it, one special origin is enough by itself,
    // while any other needs both a social login and a name such as "fb.123"; the same name after a
    // typed login is left alone.
    client.session.needsName =
        !origin.IsNull() &&
        (json::text(origin) == "Velo" || (client.session.account.social && user.name.starts_with("fb.")));
}

// The hall stays underneath an open lobby, so the lobby has to be asked first; the other way
// round, the covered hall would be refreshed instead of the screen in front.
void showProfile(GameViewManager& screens) {
    ProgressUtil::close(Wait::Login);
    if (const auto lobby = screens.lobbyView) {
        lobby->updateUserTopPanel();
    } else if (const auto hall = screens.hallView) {
        hall->refreshNotify();
        hall->checkVisible();
        if (const auto bar = hall->topBar()) {
            bar->refreshView();
            bar->checkBtnHide();
        }
        hall->initListGame();
    }
}

// Runs when the profile's time is up. A name, typed or told before, is enough to go on with, and
// only the gold is asked for again; without a name the player is logged out with a reason.
void goOnWithoutProfile(Client& client) {
    if (client.session.hasProfile) return;
    logs::warning("no profile has come");
    if (client.game.user.name.empty()) return client.screens.forceLogOut(CFS("no_profile"));
    showProfile(client.screens);
    client.socket.sendUAG();
}

void leaveRoom(Client& client) {
    client.tables.tables.clear();
    client.socket.unsubcribeRoom();
}

void profile(const json::Value& message) {
    Client& client = Client::current();
    const json::Document data = json::nested(message, "data");
    if (!data.IsObject()) return logs::warning("a profile without data");
    // Or in the lobby that opens with a login at another server.
    if (client.screens.loginView || (client.screens.lobbyView && client.servers.isChanging()))
        letIn(json::integer(data, "Userid"));
    // Must follow letIn, which sets hasProfile to false when it leaves the login screen; in the
    // opposite order the profile just read would count as missing.
    readProfile(client, data);
    client.analytics.logEvent();
    leaveRoom(client);
    showProfile(client.screens);
    client.socket.sendService({{"evt", "ref"},
                               {"data", client.config.publisher},
                               {"email", ""},
                               {"version", client.bridge.device.gameVersion}});
    client.tables.stakeListReceived = false;
    leaveRoom(client);

    const User& user = client.game.user;
    client.bridge.callOut(
        HostBridge::CountLogin,
        {client.game.deviceId, "2.0", client.config.publisher, lowered(user.name),
         std::to_string(user.vipLevel), std::to_string(user.id), std::to_string(user.gold), "5000"});
    Settings& settings = Stage::current().settings();
    // Application::start sets this flag to false, so the question about notifications is put at
    // the first profile of a run and skipped at later ones.
    if (settings.flag("openApp")) return;
    client.analytics.logEventCheckNoti();
    settings.set("openApp", true);
}

// --- Gold and levels.

void goldNow(const json::Value& message) {
    Client& client = Client::current();
    // These are totals and replace what is stored: with 500 in hand, an "ag" of 700 leaves 700,
    // not 1200.
    client.game.user.gold = json::gold(message, "ag");
    client.game.user.lq = json::integer(message, "lq");
    client.game.user.vipLevel = json::level(message, "vip");
    if (const auto lobby = client.screens.lobbyView)
        lobby->reloadView();
    else if (const auto hall = client.screens.hallView; hall && hall->topBar())
        hall->reloadView();
    refreshBankGold();
    client.socket.sendService({{"evt", "pctable"}});
}

void showFirstVipLevel() {
    const Player& player = *GameManager::getInstance().thisPlayer;
    const auto table = GameViewManager::getInstance().currentView;
    SeatWidget* seat = table ? table->seatView(player.name) : nullptr;
    if (!seat) return;
    seat->setStar(1);
    seat->setMoney(player.gold);
}

void firstVipLevel(const json::Value& message) {
    const int game = GameManager::getInstance().currentGameId;
    // There the end of a hand is still being shown.
    const double wait = game == GameId::Dummy || game == GameId::DummyPlus ? 4.5 : 0;
    // The gold is copied into the action because the message is only borrowed for this call, while
    // the action may run 4.5 seconds later. For the same reason the player is looked up when it
    // runs: he may have left the table by then.
    Stage::current().scene()->run(sequence(delay(wait), call([gold = json::gold(message, "AG")] {
                                               GameManager& state = GameManager::getInstance();
                                               if (const PlayerPtr player = state.getPlayer(state.user.name))
                                                   player->gold += gold;
                                               state.user.vipLevel = 1;
                                               showFirstVipLevel();
                                               DialogUtil::showOutcome(StringUtil::fill(
                                                   CFS("archive_vip1"), {StringUtil::formatNumber(gold)}));
                                           })));
}

// Adds to the stored total before the bar is refreshed: 500 in hand and 200 credited make 700. The
// text is a key whose entry has a place for the formatted amount.
void creditGold(std::int64_t gold, const char* text) {
    GameManager::getInstance().user.gold += gold;
    refreshGold();
    DialogUtil::showOutcome(StringUtil::fill(CFS(text), {StringUtil::formatNumber(gold)}));
}

void goldSupport(const json::Value& message) {
    creditGold(StringUtil::stringToInt(json::text(message, "data")), "gold_support");
}

void goldForVideo(const json::Value& message) {
    const std::int64_t gold = json::gold(message, "AG");
    if (gold > 0) creditGold(gold, "nhan_ag_video");
}

void purchased(const json::Value& message) {
    HostBridge::getInstance().purchases.receipts.answered();
    std::string text = json::text(message, "msg");
    const std::int64_t gold = json::gold(message, "goldPlus");
    // The server's text is shown in either case. Only a positive amount is added to the total and
    // to the end of the text, so "You got " with 500 ends in the formatted 500.
    if (gold > 0) {
        GameManager::getInstance().user.gold += gold;
        text += StringUtil::formatNumber(gold);
    }
    DialogUtil::showOutcome(text);
}

void goldAfterPurchase(const json::Value& message) {
    User& user = GameManager::getInstance().user;
    // Unlike purchased, this message brings the total after the purchase, so it is assigned;
    // adding it would count the old gold twice.
    user.gold = json::gold(message, "gold");
    user.vipLevel = json::level(message, "vip");
    refreshGold();
    refreshBankGold();
}

// --- Answers to what the player changes.

void passwordChanged(const json::Value& message) {
    Session& session = Session::getInstance();
    Spending::getInstance().answered(Wait::Password);
    // Takes the waiting password out and leaves an empty one, whatever the answer was. A refused
    // password therefore cannot be stored by a later answer, and a repeated success finds nothing
    // and stops below.
    const std::string password = std::exchange(session.newPassword, "");
    // Here 1 means success, unlike in avatarChanged, where success is 0.
    if (json::integer(message, "error") != 1) return DialogUtil::showOutcome(CFS("error_change_pass"));
    if (password.empty()) return;  // said twice
    DialogUtil::showOutcome(CFS("change_pass_succes"));
    if (session.account.hostUserId) return;  // he logs in with the host's session, which stands in its place
    session.account.password = password;
    Stage::current().settings().set("user_pass", password);
}

void avatarChanged(const json::Value& message) {
    ProgressUtil::close(Wait::Avatar);
    GameManager& state = GameManager::getInstance();
    switch (json::integer(message, "error")) {
        case 0:
            // The answer is read only for its error code, so the new picture is built from the
            // choice that was kept in pendingAvatar when it was asked for.
            state.user.avatar = Util::buildAvatar(state.pendingAvatar);
            return DialogUtil::showMessageDialog(CFS("success_change_ava"));
        case 1:
            return DialogUtil::showMessageDialog(CFS("not_support_facebook_ava"));
        default:
            return DialogUtil::showMessageDialog(CFS("avatar_used"));
    }
}

void renamed(const json::Value& message) {
    const json::Value& name = json::member(message, "U");
    if (name.IsNull()) return;
    GameViewManager& screens = GameViewManager::getInstance();
    User& user = GameManager::getInstance().user;
    user.name = json::text(name);
    Session::getInstance().needsName = false;

    std::shared_ptr<TopBar> bar;
    // As in showProfile, the lobby goes before the hall that lies under it. With neither on show,
    // the name is still stored and no bar is touched.
    if (const auto lobby = screens.lobbyView) {
        lobby->closePopChangeName();
        lobby->updateUserTopPanel();
        bar = lobby->topBar();
        if (bar) bar->refreshNotify();
    } else if (const auto hall = screens.hallView) {
        hall->closePopChangeName();
        hall->refreshNotify();
        bar = hall->topBar();
    }
    // Only the bar gets the shortened name; user.name keeps its full length, which firstVipLevel
    // needs to find the player at the table.
    if (bar) bar->showName(StringUtil::cutString(user.name, 16));
}

// --- The wheel of the day's first log-in.

// "7;8;9;" The last character is taken for the last ";".
std::vector<int> steps(const std::string& list) {
    std::vector<int> numbers;
    // Subtracting !list.empty() takes off one character, or none from an empty list, where size()
    // - 1 would wrap round to a huge number. "7;8;9;" becomes "7;8;9" and gives 7, 8 and 9;
    // "7;8;9" without its last ";" would lose the 9.
    for (const std::string& number : StringUtil::explode(list.substr(0, list.size() - !list.empty()), ';'))
        numbers.push_back(StringUtil::stringToInt(number));
    return numbers;
}

void firstLogin(const json::Value& message) {
    GameViewManager& screens = GameViewManager::getInstance();
    if (!screens.makers.dailyWheel) return;  // not every program has one
    // A repeated message must not leave two wheels on top of each other. The manager holds the
    // wheel only weakly, so one that is already gone gives null here.
    if (const auto old = screens.dailyWheel.lock()) old->remove();
    const auto wheel = screens.makers.dailyWheel(
        {steps(json::text(message, "ListCF")), steps(json::text(message, "ListF")),
         steps(json::text(message, "ListO")), json::integer(message, "OD"), json::integer(message, "CF")});
    screens.dailyWheel = wheel;
    // It takes every touch, and a dialog may be the only way on.
    screens.showAbove(wheel, DialogUtil::shownZ - 1);
}

void wheelResult(const json::Value& message) {
    const auto wheel = GameViewManager::getInstance().dailyWheel.lock();
    // A wheel can still be held somewhere after it was taken off the screen; without a parent it
    // has nothing to show the result on.
    if (wheel && wheel->parent())
        wheel->showResult({json::gold(message, "M"), json::integer(message, "X"), json::gold(message, "F"),
                           json::gold(message, "D"), json::gold(message, "R")});
}

// Makes a handler that shows one fixed text. It keeps the pointer and not a copy, so the key must
// live as long as the handler, as a string literal does. The text itself is looked up when the
// message comes.
HandlerParseJson::Handler dialog(const char* textKey) {
    return [textKey](const json::Value&) { DialogUtil::showMessageDialog(CFS(textKey)); };
}

}  // namespace

// Everything up to the login screen's block also runs when a player is let in at another server
// from the lobby; the block itself is for a fresh log-in and opens the hall.
void letIn(int userId) {
    Client& client = Client::current();
    recognise(client, userId);
    client.servers.letIn();
    client.bridge.purchases.receipts.loggedIn();
    client.spending.loggedIn();
    if (client.screens.loginView) {
        client.tables.search = {};
        client.session.hasProfile = false;
        Stage::current().settings().set("facebook_login", client.session.account.social);
        client.game.levelUpCount = 0;
        // The hall must exist before the wait is hung on it below. hasProfile is cleared earlier,
        // so that a profile from a former log-in cannot end this wait.
        client.screens.showGameList();
        ProgressUtil::show(Wait::Login);
        client.screens.hallView->after(profilePatience, [&client] { goOnWithoutProfile(client); });
    }
    client.socket.sendSelectGame(client.game.currentGameId);
    client.analytics.loginAnswered();
}

// The names are the server's own and must match its messages exactly. The handlers fetch the
// running client when they are called, so nothing is bound to it here.
void enterAccountEvents(HandlerParseJson& events) {
    events.on({"0"}, profile);
    events.on({"uag"}, goldNow);
    events.on({"uvip"}, firstVipLevel);
    events.on({"7"}, goldSupport);
    events.on({"agvideo"}, goldForVideo);
    events.on({"iapResult"}, purchased);
    events.on({"iap_ios"}, goldAfterPurchase);
    events.on({"GiftCode"},
              [](const json::Value& message) { DialogUtil::showOutcome(json::text(message, "Msg")); });
    events.on({"pf"}, dialog("update_success"));
    events.on({"changepass"}, passwordChanged);
    events.on({"changea"}, avatarChanged);
    events.on({"RUF"}, renamed);
    events.on({"firstlogin"}, firstLogin);
    events.on({"velodaily"}, wheelResult);
}
