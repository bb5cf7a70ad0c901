/*
 * Offers the other games as tiles in a strip that scrolls sideways, and opens the one chosen. init
 * makes the strip and finds out whether the device can show effects, both of which setData needs
 * when it builds the columns. A tap leads to choose, which opens a side game directly or leaves
 * the room to enter another game, and reports through done_.
 */
#include "gui/velo/GameList_Velo.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Particles.h"
#include "gui/lobby/GameChoice.h"
#include "gui/lobby/GameIcon.h"
#include "gui/lobby/ServerSwitch.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "util/Layout.h"

namespace {

constexpr float rowY[]{486, 234};
constexpr float tileScale = 0.8f;

// At least 300, plus a third of what the window has beyond 1190, in whole numbers: 1280 gives 330.
float columnWidth() {
    const int window = static_cast<int>(Stage::current().size().width);
    return static_cast<float>(300 + std::max(0, window - 1190) / 3);
}

// The tables and stakes belong to the room being left, so they go with it.
void leaveRoom() {
    SocketZq::getInstance().unsubcribeRoom();
    TableData::getInstance().tables.clear();
    TableData::getInstance().stakeListReceived = false;
}

}  // namespace

void GameList_Velo::init(Rect board, std::function<void()> done) {
    done_ = std::move(done);
    hasEffects_ = HostBridge::getInstance().checkDeviceCompatibleForFX();
    if (hasEffects_) {
        const auto stars = Particles::create("spine/star/1122.plist");
        stars->setSource({0, 160});
        add(stars);
    }
    strip_ = put(*this, ListView::create(board.size(), Scroll::Horizontal), {board.x, board.y});
    onTouch({.began = [this](const Touch& touch) { return strip_->contains(touch.point); }});

    std::vector<int> games = GameChoice::offered();
    std::erase(games, GameManager::getInstance().currentGameId);
    setData(games);
}

void GameList_Velo::setData(const std::vector<int>& games) {
    std::vector<std::shared_ptr<Node>> columns;
    const int count = static_cast<int>(games.size());
    for (int index = 0; index < count; ++index) {
        // Each even index opens a new column: five games make three, the last with only its upper
        // tile.
        if (index % 2 == 0)
            columns.emplace_back(Node::create())->setSize({columnWidth(), strip_->size().height});
        const int game = games[static_cast<std::size_t>(index)];
        // rowY counts from this node's origin, the tile from the strip's: with the strip at 100,
        // the rows lie at 386 and 134.
        const auto tile = put(*columns.back(), GameIcon::create(game),
                              {columnWidth() / 2, rowY[index % 2] - strip_->position().y});
        tile->setScale(tileScale);
        tile->onClick([this, game] { choose(game); });
        if (hasEffects_) tile->setAnimIcon(index, count);
    }
    strip_->removeRows();
    strip_->addRows(columns);
}

void GameList_Velo::choose(int game) {
    if (GameViewManager::getInstance().currentView) return done_();  // he has been seated meanwhile
    // Keeps a second tile from being chosen while this one opens.
    setTouchEnable(false);
    if (!GameChoice::openSideGame(game, Feature::VeloFootball)) {
        leaveRoom();
        // When enter returns false, nothing is scheduled here; done_ reaches switchServer through
        // the callback.
        if (!GameChoice::enter(game, [this] { switchServer(*this, done_); })) return;
    }
    after(0.1, done_);
}
