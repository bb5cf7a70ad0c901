/*
 * Builds all the long-lived parts of the program as members of one object and connects them. The
 * constructor registers the event handlers and hands callbacks to the lower parts, so that these
 * can report without knowing the screens. Each getInstance() below leads through current() to a
 * member of the one running client, which makes construction and destruction the limits within
 * which singletons can be used.
 */
#include "Client.h"

#include <stdexcept>
#include <utility>

#include "AccountEvents.h"
#include "LobbyEvents.h"
#include "MyPacketHandler.h"
#include "config/RemoteConfig.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "gui/bank/BankEvents.h"
#include "gui/football/FootballEvents.h"
#include "gui/lottery/LotteryEvents.h"
#include "gui/mail/MailEvents.h"
#include "gui/roulette/RouletteEvents.h"
#include "gui/velo/football/Football_Velo_JSONParser.h"
#include "platform/HostClasses.h"

namespace {
Client* theClient = nullptr;
}

// Members are built in the order of the header, not of this list; deployment stands first there
// because config and prizes read it. theClient is set only in the body, so a member's constructor
// that called getInstance() would get an exception.
Client::Client(Host& host, Analytics& analyst, ScreenMakers makers, Deployment values)
    : deployment(std::move(values)),
      analytics(analyst),
      bridge(host),
      config(deployment),
      prizes(deployment.pagesHost),
      screens(std::move(makers)),
      socket(MyPacketHandler::handlePacket) {
    if (theClient) throw std::logic_error("there is one client at a time");
    theClient = this;
    // Named before anything below reads or writes settings, as these keys hold the player's
    // credentials and receipts.
    Stage::current().settings().protect({"user_pass", "accestoken", "sesstionID", "receipts"});
    forgetOtherPortal(deployment);
    socket.hostNames = deployment.hostNames;
    reportUpwards();
    Stage::current().setBrowser([this](const std::string& address) {
        bridge.callOut(HostBridge::OpenAddress, {address});
        return true;
    });
    texts.loadLookupData();
    enterAccountEvents(events);
    enterLobbyEvents(events);
    enterMailEvents(events);
    enterBankEvents(events);
    enterFootballEvents(events);
    Football_Velo_JSONParser::enterEvents(events);
    enterLotteryEvents(events);
    enterRouletteEvents(events);
}

// What lies below the navigator knows neither screens nor who counts.
void Client::reportUpwards() {
    // While the player changes servers, a missing answer means that the change has failed; at
    // other times the connection's watch deals with it. These callbacks hold this, which stays
    // valid because a Client cannot be copied.
    busy.unanswered = [this] {
        servers.isChanging() ? screens.switchFailed(CFS("err_connect_server"))
                             : screens.watch->answerMissing();
    };
    // The result tells whether the login screen is up, even when no session is open; the token is
    // used only when both are true.
    bridge.onSocialLogin = [this](bool open) {
        if (screens.loginView && open)
            screens.loginView->loginWithToken(FacebookInterface::getFacebookAccessToken());
        return screens.loginView != nullptr;
    };
    bridge.purchases.onProducts = [this] { screens.updateIAPList(); };
    config.onArrived = [this] { analytics.configArrived(); };
    socket.onLogin = [this] { analytics.loginSent(); };
    socket.onReady = [this] { analytics.sendFBEvents("PlayReadyClick"); };
    // An open lobby is reported as "hall" whatever game is chosen; otherwise the game's code name
    // is given, or an empty text when the current id is not in the list.
    analytics.place = [this] {
        const Game* game = screens.currentGame();
        return Analytics::Place{screens.getCurrentSceneName(), screens.lobbyView ? "hall"
                                                               : game            ? game->codeName
                                                                                 : ""};
    };
}

Client::~Client() {
    // While they go, screens may still use all the rest.
    screens.close();
    // The stage and the analytics are not owned here and may live on, so the callbacks that point
    // to this client must be taken back.
    Stage::current().setBrowser({});
    analytics.place = {};
    // The members are destroyed after this line, so their destructors can no longer use
    // getInstance().
    theClient = nullptr;
}

Client& Client::current() {
    if (!theClient) throw std::logic_error("no client yet");
    return *theClient;
}

// Like all the accessors below, this throws when no client is running, and its reference is good
// only as long as that client.
const Deployment& Deployment::getInstance() {
    return Client::current().deployment;
}
DialogUtil::Texts& DialogUtil::Texts::getInstance() {
    return Client::current().dialogTexts;
}
DialogUtil::Outcomes& DialogUtil::Outcomes::getInstance() {
    return Client::current().outcomes;
}
ProgressUtil::Report& ProgressUtil::Report::getInstance() {
    return Client::current().busy;
}
Analytics& Analytics::getInstance() {
    return Client::current().analytics;
}
HostBridge& HostBridge::getInstance() {
    return Client::current().bridge;
}
ConfigLoader& ConfigLoader::getInstance() {
    return Client::current().texts;
}
ConfigManager& ConfigManager::getInstance() {
    return Client::current().config;
}
SoundManager& SoundManager::getInstance() {
    return Client::current().sound;
}
GameManager& GameManager::getInstance() {
    return Client::current().game;
}
Session& Session::getInstance() {
    return Client::current().session;
}
ServerChoice& ServerChoice::getInstance() {
    return Client::current().servers;
}
TableData& TableData::getInstance() {
    return Client::current().tables;
}
Mail& Mail::getInstance() {
    return Client::current().mail;
}
Prizes& Prizes::getInstance() {
    return Client::current().prizes;
}
Social& Social::getInstance() {
    return Client::current().social;
}
ConnectSequence& ConnectSequence::getInstance() {
    return Client::current().connecting;
}
GameViewManager& GameViewManager::getInstance() {
    return Client::current().screens;
}
SocketZq& SocketZq::getInstance() {
    return Client::current().socket;
}
Spending& Spending::getInstance() {
    return Client::current().spending;
}
