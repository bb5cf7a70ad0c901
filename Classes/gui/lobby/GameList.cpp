#include "gui/lobby/GameList.h"

#include <string>
#include <utility>

#include "GameViewManager.h"
#include "config/ConfigManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Particles.h"
#include "gui/Features.h"
#include "network/SocketZq.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/LoadingBarUtil.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"

namespace {

constexpr float height = 380;

// The last tile in sight is cut off, which tells that there are more.
float tileWidth() {
    const int window = static_cast<int>(Stage::current().size().width);
    int width = 330;
    if (window > 3.5 * width) width += static_cast<int>(window - 3.5 * width) / 3;
    if (window < 3.18 * width) width += static_cast<int>(3.18 * width - window) / 3;
    return static_cast<float>(width);
}

std::string logo(int game) {
    return "img/logos/" + std::to_string(game) + ".png";
}

}  // namespace

void GameList::init() {
    if (!HostBridge::getInstance().checkDeviceCompatibleForFX()) return;
    const auto stars = Particles::create("spine/star/particle_texture.plist");
    stars->setSource({0, 160});
    add(stars);
}

void GameList::initListGame() {
    if (strip_) return;
    LoadingBarUtil::setPercentageProgress(100);
    strip_ = ListView::create({Stage::current().size().width, height}, Scroll::Horizontal);
    strip_->setPosition(0, 160);
    strip_->setBar(Color::white);
    strip_->onSelect([this](int index) { onTouch(index); });
    add(strip_);

    for (const int game : ConfigManager::getInstance().listGame) {
        if (isSwitchedOff(game)) continue;
        if (!Pictures::exists(logo(game))) {
            logs::warning("no logo for game ", game);
            continue;
        }
        games_.push_back(game);
        const auto cell = Node::create();
        cell->setSize({tileWidth(), height});
        const auto tile = UIButtonUtil::create(logo(game));
        tile->setPosition(cell->size().middle());
        cell->add(tile, 1);
        strip_->addRow(cell);
    }
}

void GameList::onTouch(int index) {
    if (index < 0 || index >= static_cast<int>(games_.size())) return;
    const int game = games_[static_cast<std::size_t>(index)];
    switch (game) {
        case GameManager::Football:
            openFeature(Feature::Football);
            return;
        case GameManager::Lottery:
            openFeature(Feature::Lottery);
            return;
        case GameManager::Roulette:
            openFeature(Feature::Roulette);
            return;
    }
    SoundManager::click();
    choose(game);
    GameViewManager& screens = GameViewManager::getInstance();
    screens.autoPlayNow = true;
    screens.silence = -1;  // nobody counts until the server speaks again
    Analytics::getInstance().sendFBEvents("GameClick");
}

void GameList::choose(int game) {
    GameViewManager& screens = GameViewManager::getInstance();
    SocketZq& socket = SocketZq::getInstance();
    ProgressUtil::show();
    if (std::exchange(screens.currentGameId, game) == game) {
        screens.showLobby();
        return socket.sendSelectGame(game);
    }
    screens.roomList.clear();
    const auto enter = [&] {
        socket.sendSelectGame(game);
        screens.showLobby();
    };
    bool isListed = false;
    for (const ServerIP& server : screens.serverList) {
        if (server.gameId != game) continue;
        isListed = true;
        if (server.address != screens.serverAddress) {
            screens.serverAddress = server.address;
            return socket.sendLogout();  // on with the server's answer
        }
        enter();
    }
    if (!isListed) enter();
}
