/*
 * Plays the whole program through its screens: logging in, entering lobbies, playing hands,
 * chatting, betting and opening the screens listed as doors. The steps touch something and then go
 * through await(), which runs client and portal until a condition holds and throws when it doesn't
 * come. sitDown() chooses the game's move and keeps it in move_, which playHand() and
 * returnToHall() need. look() and sitDown() start in the hall, so tour() has him back there after
 * each visit.
 */
#include "support/portal/Tourist.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "engine/widgets/ListView.h"
#include "engine/widgets/WebView.h"
#include "gui/Features.h"
#include "gui/SettingView.h"
#include "gui/dice/DiceTable.h"
#include "practice/Games.h"
#include "support/LoginPlaces.h"
#include "support/RouletteClient.h"
#include "support/portal/Evening.h"
#include "support/portal/moves/ArrangingMoves.h"
#include "support/portal/moves/BetMoves.h"
#include "support/portal/moves/ChanMoves.h"
#include "support/portal/moves/DummyMoves.h"
#include "support/portal/moves/PayPockMoves.h"
#include "support/portal/moves/PhomMoves.h"
#include "support/portal/moves/PokdengMoves.h"
#include "support/portal/moves/ShedMoves.h"
#include "support/trials/Census.h"
#include "util/LoadingBarUtil.h"

namespace {

// One chip a round.
bool betsOnDice(PortalClient& client) {
    const auto& table = client.table<DiceTable>();
    // His own chips on box 1 tell that he has bet already, so he waits until they are cleared
    // away.
    if (!table.betsOpen() || !table.fields().own(1).empty()) return false;
    client.stage.touch(table.fields().box(1).middle());
    return true;
}

PortalClient::Move moveAt(int game) {
    // Built anew at each call, so each sitting begins with a fresh Gambler, and a move may keep
    // state of its own.
    const std::map<int, PortalClient::Move> moves{{GameId::Sam, playsSam},
                                                  {GameId::TienLen, sheds},
                                                  {GameId::CuoiKhun, sheds},
                                                  {GameId::Poker, betsAtRandom},
                                                  {GameId::XiTo, playsXiTo},
                                                  {GameId::Lieng, betsAtRandom},
                                                  {GameId::Pokerquelm, betsAtRandom},
                                                  {GameId::MauBinh, arranges},
                                                  {GameId::Phom, playsPhom},
                                                  {GameId::Dummy, playsDummy},
                                                  {GameId::DummyPlus, playsDummy},
                                                  {GameId::Chan, playsChan},
                                                  {GameId::PayPock, peeksAndShows},
                                                  {GameId::Pokdeng, Gambler()},
                                                  {GameId::XocDia, betsOnDice},
                                                  {GameId::Hilo, betsOnDice}};
    if (!moves.contains(game)) throw std::runtime_error("he hasn't learnt game " + std::to_string(game));
    return moves.at(game);
}

bool isIdle() {
    return !ProgressUtil::isShown() && !LoadingBarUtil::isShown();
}

auto byButton(const char* picture) {
    // The lambda keeps only the pointer, so the picture's name must outlive it, as a literal does.
    return [picture](Tourist& tourist) { tourist.touch(picture); };
}
auto byTile(int game) {
    return [game](Tourist& tourist) { tourist.touchTile(game); };
}
auto withoutButton(Feature feature) {
    return [feature](Tourist&) { openFeature(feature); };
}

constexpr bool inHall = false, inLobby = true;

}  // namespace

// look() compares each state with the program's screenState, so the settings and a new table are
// expected to leave it at Lobby.
const std::vector<Tourist::Door> Tourist::doors{
    {GameManager::TopUp, inLobby, byButton("img/button/2_12.png")},
    {GameManager::Bank, inLobby, byButton("img/button/2_1_03.png")},
    {GameManager::News, inLobby, byButton("img/button/2_1_05.png")},
    {GameManager::LobbyChat, inLobby, byButton("img/button/button1-1.png")},
    {GameManager::Lobby, inLobby, byButton("img/button/2_09.png")},  // the settings
    {GameManager::Lobby, inLobby, byButton("img/button/2_45.png")},  // a new table
    {GameManager::Masters, inLobby, withoutButton(Feature::Masters)},
    {GameManager::Mailbox, inHall, byButton("img/button/homthu.png")},
    {GameManager::Gifts, inHall, byButton("img/button/doithuong_btn.png")},
    {GameManager::Champions, inHall, byButton("img/button/btn_thanbai.png")},
    {GameManager::Rules, inHall, byButton("img/button/button4.png")},
    {GameManager::Feedback, inHall, byButton("img/button/button3.png")},
    {GameManager::Personal, inHall,
     [](Tourist& tourist) {
         tourist.stage.touch({85, 640});
     }},  // his picture
    {GameManager::Football, inHall, byTile(GameManager::Football)},
    {GameManager::Football, inHall, withoutButton(Feature::VeloFootball)},
    {GameManager::Lottery, inHall, byTile(GameManager::Lottery)},
    {GameManager::Roulette, inHall, byTile(GameManager::Roulette)},
};

Tourist::Tourist() : Tourist(plainScreens(), "/config_links.json") {
    lobby().accounts.of(name, false)->wheel = practice::Account::Wheel::Spun;
}

Tourist::Tourist(const ScreenMakers& edition, const std::string& links, const std::string& account)
    : PortalClient(std::make_unique<TestPortal>(links), edition, account) {
    // A fixed seed lets the moves that are drawn by lot, as in betsAtRandom(), come out alike in
    // each run.
    Random::seed(1);
    host.answers[9] = {{5, "1"}};  // it is online
    stage.setPagePainter(places::pagePainter());
}

void Tourist::await(const std::string& what, const std::function<bool()>& isSo, const Move& move) {
    // until() only returns a failure, which is easily passed over; an exception ends the way at
    // the step that failed and names the game and the dialog it was stuck at.
    if (!until(isSo, move))
        throw std::runtime_error("waited in vain for " + what + "; the game is " +
                                 std::to_string(game.currentGameId) + ", the dialog \"" + dialog() + '"');
}

void Tourist::rest() {
    await("the overlay to go", isIdle);
    pass(1);
}

std::map<std::string, int> Tourist::nodes() {
    pass(15);
    return Census(*stage.scene()).kinds;
}

void Tourist::pressWhenShown(const std::string& picture) {
    await(picture, [&] { return button(picture) && isIdle(); });
    touch(picture);
}

void Tourist::awaitPage() {
    // The limit in until() counts stepped seconds, which can fly by faster than real ones. Without
    // the short sleep it could run out while the painter is still at work.
    await("the page", [this] {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the painter takes real time
        return stage.find([](const Node& node) {
            const auto* view = dynamic_cast<const WebView*>(&node);
            return view && view->shown() && !view->loading();
        }) != nullptr;
    });
    stage.run(0.3);  // it comes to the screen strip by strip
}

void Tourist::write(Vec2 field, const std::string& text) {
    stage.touch(field);
    stage.type(text);
}

// --- Ways.

void Tourist::fillInLogin() {
    await("the login", [this] { return screens.loginView != nullptr; });
    write(login_places::userName, name);
    write(login_places::password, "secret");
    touch("img/button/1_10.png");
}

void Tourist::arrive() {
    fillInLogin();
    await("the hall", [this] { return screens.hallView && tables.stakeListReceived; });
    rest();
    closeDialog();  // he has letters
    game.settings.invite = false;
}

void Tourist::touchTile(int id) {
    const auto tile = button("img/logos/" + std::to_string(id) + ".png");
    if (!tile) throw std::runtime_error("the hall has no tile for " + std::to_string(id));
    // The tile lies in a cell, the cell in a container and that in the list; with another nesting
    // the cast throws.
    const Node& cell = *tile->parent();
    auto& strip = dynamic_cast<ListView&>(*cell.parent()->parent());
    // Brings the tile's cell to the left edge, but no further than the strip can go: with a cell
    // at x 900 and a lowest offset of -600, it stops at -600 and the cell stands at 300.
    strip.setOffset({std::max(-cell.boundingBox().x, strip.lowestOffset().x), strip.offset().y});
    tap(tile);
}

void Tourist::enterLobby(int id) {
    touchTile(id);
    await("the lobby's tables", [this] { return grid() && grid()->cell(0) && isIdle(); });
    EXPECT_EQ(dialog(), "");
}

void Tourist::sitDown(int id) {
    // Chosen first, so an unknown game throws before he leaves the hall.
    move_ = moveAt(id);
    enterLobby(id);
    touch("img/ombrel_button_playnow.png");
    await("a seat", [this] { return atTable() && table().own(); });
}

void Tourist::returnToHall() {
    if (atTable()) {
        stage.back();
        stage.step(0);  // what it asks opens now
        await(
            "the way out", [this] { return !atTable(); },
            [this](PortalClient&) {
                // While he may not leave he plays on, since the hand may not end without him. Once
                // the portal has no table for him there is nothing to play, and he waits for the
                // client to catch up.
                if (!table().mayLeave()) return guest()->player->table && move_(*this);
                closeDialog();
                stage.back();
                return true;
            });
        rest();
    }
    closeDialog();
    if (screens.lobbyView) stage.back();
    await("the hall", [this] { return game.screenState == GameManager::Hall && !screens.lobbyView; });
    rest();
}

std::shared_ptr<Node> Tourist::look(const Door& door) {
    if (door.inLobby) enterLobby(GameId::TienLen);
    // Taken after the lobby is entered, so that only what the door itself adds counts as new.
    const auto before = stage.scene()->children();
    door.open(*this);
    rest();
    EXPECT_EQ(dialog(), "");
    EXPECT_EQ(game.screenState, door.state);
    for (const auto& node : stage.scene()->children())
        if (std::ranges::count(before, node) == 0) return node;
    throw std::runtime_error("a door opens nothing");
}

void Tourist::close(const std::shared_ptr<Node>& opened) {
    opened->tag() == tags::roulette ? stage.touch(RouletteClient::back) : stage.back();
    const Node& shown = *opened;
    // The caller's pointer keeps the node alive once it is off the stage, so it can still be
    // asked.
    await(std::string(typeid(shown).name()) + " to close", [&] { return !shown.onStage(); });
    rest();
}

// --- At a table.

void Tourist::playUntilHeHasMoved() {
    bool moved = false;
    await(
        "his move", [&] { return moved || !atTable(); },
        [&](PortalClient&) {
            const practice::PracticeTable* his = guest()->player->table;
            if (!his) return false;
            // Getting ready doesn't count as a move: moved is only set while a hand runs, so he
            // waits through the pause for the next deal.
            return his->handRuns ? (moved = move_(*this)) : getsReady(*this);
        });
    if (!atTable()) throw std::runtime_error("he was seen off at " + std::to_string(game.currentGameId));
}

void Tourist::playHand() {
    const practice::PracticeTable& his = *guest()->player->table;
    playUntilHeHasMoved();
    const int before = his.handsPlayed;
    // handRuns alone could miss the end when the next hand follows at once; the count, say 4 after
    // 3, still shows it.
    await(
        "the result", [&] { return !his.handRuns || his.handsPlayed > before; }, move_);
}

void Tourist::chat() {
    // The game's number makes the word differ from game to game, so one said at another game's
    // table can't pass for it.
    const std::string word = "hello " + std::to_string(game.currentGameId);
    tap(table().buttons().chat);
    pass(0.5);
    write({640, 214}, word);
    tap(stage.shown(CFS("send")));
    // The chat must be gone first, or the word could be found in it instead of at his seat.
    await("his word at his seat", [&] { return !screens.chatView->onStage() && shows(word); });
}

// --- The tour.

void Tourist::visitTable(int id) {
    sitDown(id);
    playHand();
    closeDialog();
    if (table().rules().chat != TableRules::Chat::Nobody) chat();
    tap(table().buttons().settings);
    pass(0.5);
    const auto settings =
        stage.find([](const Node& node) { return dynamic_cast<const SettingView*>(&node); });
    if (!settings) throw std::runtime_error("no settings at " + std::to_string(id));
    close(settings);
    returnToHall();
}

void Tourist::visitBets(int id) {
    // Each touch gets time to take effect before the next, as a bet may wait for the portal's
    // answer.
    const auto press = [this](Vec2 point) {
        stage.touch(point);
        pass(0.5);
        rest();
    };
    const std::int64_t before = account().gold;
    portalWaits = true;  // no match begins while he bets on it
    // For these games the tile's number is also the state they open, so one id serves for both.
    const auto opened = look({id, inHall, byTile(id)});
    if (id == GameManager::Roulette) {
        press(RouletteClient::red);
        touch(RouletteClient::art("button_spin"));
        pass(20);
    } else if (id == GameManager::Lottery) {
        press({520, 550});
        press({455, 395});
        write({500, 250}, "7");
        write({500, 320}, "100");
        press({400, 170});
    } else {
        press({940, 100});
        write({695, 377}, "1000");
        press({640, 225});
    }
    // The portal's own account is read, so a bet that only the client shows doesn't pass.
    EXPECT_NE(account().gold, before) << "he has not played at " << id;
    portalWaits = false;
    closeDialog();
    close(opened);
}

void Tourist::readRules() {
    const auto rules = look({GameManager::Rules, inHall, byButton("img/button/button4.png")});
    tap(stage.shown(CFS("game_binh")));
    awaitPage();
    close(rules);
}

void Tourist::tour() {
    for (const int id : config.listGame) {
        SCOPED_TRACE("tile " + std::to_string(id));
        // A tile that the portal knows as a game leads to a table; the others are for bets.
        practice::game(id) ? visitTable(id) : visitBets(id);
    }
    for (const Door& door : doors) {
        SCOPED_TRACE("door " + std::to_string(&door - doors.data()));
        close(look(door));
        // A door in the lobby leaves him there, while the next look() starts from the hall.
        returnToHall();
    }
    readRules();
}
