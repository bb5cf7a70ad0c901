#include "navigator/GameViewManager.h"

#include <algorithm>
#include <map>
#include <utility>

#include "config/ConfigManager.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Stage.h"
#include "navigator/Preload.h"
#include "navigator/SystemMessage.h"
#include "network/ServerChoice.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "platform/HostClasses.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SystemPopup.h"

namespace {

template <class Screen>
void drop(std::shared_ptr<Screen>& screen) {
    if (const auto gone = std::exchange(screen, nullptr)) gone->remove();
}

}  // namespace

GameViewManager::GameViewManager(ScreenMakers screenMakers) : makers(std::move(screenMakers)) {}

// --- From screen to screen.

void GameViewManager::init() {
    Stage::current().show(Scene::create());
    newRoot();
    const auto loading = makers.loading();
    rootNode->add(loading);
    const bool effects = HostBridge::getInstance().checkDeviceCompatibleForFX();
    Stage::current().scene()->run(sequence(call([this] { preloadResources(*watch); }),
                                           delay(effects ? 1.5 : 0.5), call([this, loading] {
                                               loading->onReopen();
                                               Stage::current().scene()->add(watch);
                                           })));
}

void GameViewManager::showLogin() {
    openLogin();
    loginView->checkAutoConnect();
}

void GameViewManager::showLoginAutoConnect() {
    if (loginView) return;
    dropScreens();
    openLogin();
}

void GameViewManager::openLogin() {
    ProgressUtil::close();
    SystemPopup::remove();
    watch->stop();
    loginView = makers.login();
    ServerChoice::getInstance().changeBack();
    rootNode->add(loginView);
    GameManager::getInstance().screenState = GameManager::Login;
    Analytics::getInstance().logEvent();
}

void GameViewManager::showGameList() {
    GameManager::getInstance().screenState = GameManager::Hall;
    dropTable();
    if (loginView) {
        drop(loginView);
        if (hallView) return;
        hallView = makers.hall();
        rootNode->add(hallView);
        Stage::current().settings().set("id_default", GameManager::getInstance().currentGameId);
        Analytics::getInstance().sendFBEvents("HallOpenSuccess");
    } else if (lobbyView) {
        drop(lobbyView);
        hallView->resetTopPanel();
        SystemMessage::hide();
        hallView->setTouchEnable(true);
    }
}

void GameViewManager::showLobby() {
    dropTable();
    if (hallView) hallView->setTouchEnable(false);
    drop(loginView);
    openLobby();
    if (const auto bar = lobbyView->topBar()) bar->checkBtnHide();
    watch->silence = 0;
}

void GameViewManager::openLobby() {
    drop(lobbyView);
    TableData& tables = TableData::getInstance();
    tables.tables.clear();  // of the game before
    tables.roomChosen = false;
    lobbyView = makers.lobby();
    rootNode->add(lobbyView);
    GameManager::getInstance().screenState = GameManager::Lobby;
}

void GameViewManager::showGame() {
    const Game* game = currentGame();
    if (!game || !game->create)
        return logs::warning("no table for game ", GameManager::getInstance().currentGameId);
    SystemMessage::hide();
    drop(lobbyView);
    dropTable();
    dropAbove(dailyWheel.lock());  // he may have opened something while he waited; the wheel's gold is his
    GameManager& state = GameManager::getInstance();
    // A lost connection may have left another table's players and chat there.
    state.clearTable();
    if (chatView) chatView->onReset();
    state.screenState = state.currentGameId;
    tableState = TableScreen::Waiting;
    Analytics::getInstance().logEvent();
    currentView = game->create();
    DialogUtil::remove();
    rootNode->add(currentView);
    if (hallView) hallView->setTouchEnable(false);
}

void GameViewManager::leaveTable() {
    if (!currentView) return;
    Analytics::getInstance().sendFBEvents("PlayBackClick");
    GameManager& state = GameManager::getInstance();
    if (state.thisPlayer->gold < 10 * currentView->stake)
        DialogUtil::showSelectionDialog(
            CFS("not_enought_money"),
            {{CFS("pay_card"), [this] { onNapGold(); }}, {CFS("gold_free"), [this] { onFreeGold(); }}});
    else if (currentView->idleFlag)
        DialogUtil::showMessageDialog(CFS("kick_for_not_action"));
    SystemMessage::hide();
    if (chatView) chatView->onReset();
    state.thisPlayer->isReady = false;
    SystemPopup::remove();
    state.players.clear();
    dropTable();
    openLobby();
    SocketZq::getInstance().sendUAG();
    SocketZq::getInstance().sendSelectGame(GameManager::getInstance().currentGameId);
}

void GameViewManager::onLogOut() {
    dropScreens();
    showLogin();
}

void GameViewManager::logOut() {
    Session& session = Session::getInstance();
    const bool social = session.account.social;
    leaveServer();
    session.remember({});
    onLogOut();
    Stage::current().settings().set("firstLoginChangeName", false);
    if (social) FacebookInterface::logout(5);
    Social::getInstance().forget();
}

void GameViewManager::forceLogOut(const std::string& reason) {
    if (loginView) loginView->stop();
    leaveServer();
    // The reason must be seen, and its button is the only way on.
    DialogUtil::forceMessageDialog(reason, [this] { onLogOut(); });
    Stage::current().settings().set("clickReconnectVelo", false);
}

// What this account had still to say must not be said by the next one.
void GameViewManager::leaveServer() {
    ProgressUtil::close();
    SocketZq::getInstance().leaveServer();
    watch->stop();
}

void GameViewManager::onDisconnect() {
    onLogOut();
}

void GameViewManager::reconnectGame() {
    showLoginAutoConnect();
    loginView->reConnect();
    Analytics::getInstance().stopLogingEvent();
    Analytics::getInstance().startTrackingEvent();
}

void GameViewManager::switchFailed(const std::string& reason) {
    leaveServer();
    reconnectGame();
    DialogUtil::forceMessageDialog(reason, {});
}

void GameViewManager::showNetworkErr() {
    DialogUtil::showMessageDialog(CFS("err_network"), [] { Stage::current().quit(); });
}

void GameViewManager::reLogin() {
    if (loginView) loginView->reLogin();
}

void GameViewManager::close() {
    chatView = nullptr;
    forgetScreens();
    rootNode = nullptr;
    Stage::current().clear();
}

void GameViewManager::showAbove(const std::shared_ptr<Node>& node, int z, int tag) {
    std::erase_if(above_, [](const auto& gone) { return gone.expired(); });
    above_.push_back(node);
    Stage::current().scene()->add(node, z, tag);
}

void GameViewManager::backFromAbove() {
    GameManager::getInstance().screenState = screen<Node>(tags::roulette) ? GameManager::Roulette
                                             : currentView ? GameManager::getInstance().currentGameId
                                             : lobbyView   ? GameManager::Lobby
                                                           : GameManager::Hall;
    Analytics::getInstance().logEvent();
    if (const auto bar = topBar()) bar->refreshData();
}

TableChat& GameViewManager::openedChatView() {
    if (!chatView) chatView = makers.tableChat();
    return *chatView;
}

void GameViewManager::showChatView() {
    TableChat& chat = openedChatView();
    if (chat.parent()) chat.remove();
    showAbove(chatView, 100);
    chat.setPosition(Stage::current().size().width / 2, -500);
    chat.show();
}

void GameViewManager::dropAbove(const std::shared_ptr<Node>& but) {
    for (const auto& screen : std::exchange(above_, {}))
        if (const auto node = screen.lock(); node && node == but)
            above_.push_back(node);
        else if (node)
            node->remove();
}

void GameViewManager::dropTable() {
    if (!currentView) return;
    drop(currentView);
    dropAbove();
    ProgressUtil::close(Wait::Guests);  // nobody is invited to it any more
}

void GameViewManager::dropScreens() {
    dropAbove();
    SystemMessage::hide();
    rootNode->removeAll();
    forgetScreens();
    newRoot();
}

void GameViewManager::forgetScreens() {
    loginView = nullptr;
    lobbyView = nullptr;
    currentView = nullptr;
    hallView = nullptr;
}

void GameViewManager::newRoot() {
    if (rootNode) rootNode->remove();
    rootNode = Node::create();
    Stage::current().scene()->add(rootNode);
}

void GameViewManager::onNapGold() {
    if (const auto bar = topBar()) bar->onNapGoldClick();
}

void GameViewManager::onFreeGold() {
    if (lobbyView)
        lobbyView->onFreeGold();
    else if (hallView)
        hallView->onFreeGold();
}

std::shared_ptr<TopBar> GameViewManager::topBar() const {
    auto bar = hallView ? hallView->topBar() : nullptr;
    if (!bar && lobbyView) bar = lobbyView->topBar();
    return bar;
}

const Game* GameViewManager::currentGame() const {
    const auto game = std::find_if(makers.games.begin(), makers.games.end(), [this](const Game& game) {
        return game.id == GameManager::getInstance().currentGameId;
    });
    return game == makers.games.end() ? nullptr : &*game;
}

std::string GameViewManager::getCurrentSceneName() const {
    static const std::map<int, std::string> names{
        {GameManager::Login, "LOGIN_VIEW"},       {GameManager::Lobby, "LOBBY"},
        {GameManager::TopUp, "PAYMENT"},          {GameManager::Mailbox, "MAIL"},
        {GameManager::Personal, "PERSONAL"},      {GameManager::LobbyChat, "CHAT_LOBBY"},
        {GameManager::Rules, "RULE_VIEW"},        {GameManager::Hall, "GAMELIST_VIEW"},
        {GameManager::Feedback, "FEEDBACK_VIEW"}, {GameManager::News, "NEWS_VIEW"},
        {GameManager::Champions, "THANBAI_VIEW"}, {GameManager::Masters, "CAOTHU_VIEW"},
        {GameManager::Football, "BONGDA"},        {GameManager::Lottery, "XOSO"},
        {GameManager::Bank, "BANK_VIEW"},         {GameManager::Roulette, "ROULETTE"},
    };
    const int state = GameManager::getInstance().screenState;
    if (state == GameManager::getInstance().currentGameId) return "GAME_VIEW";
    const auto name = names.find(state);
    return name == names.end() ? "" : name->second;
}

void GameViewManager::updateIAPList() {
    if (const auto topUp = screen<TopUpScreen>(tags::topUp)) topUp->updateIAP();
}
