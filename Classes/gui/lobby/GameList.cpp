/*
 * Shows the games on offer as a strip that scrolls sideways, and turns a chosen row into entering
 * that game. Rows are added in the order of games_, so the row index from the strip is also the
 * index into games_. The strip is not built by init but by initListGame; until then games_ is
 * empty and a choice does nothing.
 */
#include "gui/lobby/GameList.h"

#include "engine/base/Log.h"
#include "engine/scene/Particles.h"
#include "engine/scene/Stage.h"
#include "gui/lobby/GameChoice.h"
#include "network/SocketZq.h"
#include "platform/HostBridge.h"
#include "util/ButtonUtil.h"
#include "util/LoadingBarUtil.h"

namespace {

constexpr float height = 380;

// The last tile in sight is cut off, which tells that there are more.
float tileWidth() {
    const int window = static_cast<int>(Stage::current().size().width);
    int width = 330;
    // A window 1280 wide exceeds 3.5 * 330 = 1155 by 125, so the tile grows by 125 / 3 = 41 to
    // 371, and about 3.45 tiles fit.
    if (window > 3.5 * width) width += static_cast<int>(window - 3.5 * width) / 3;
    // A window 960 wide is below 3.18 * 330 = 1049.4, so the tile grows by 89 / 3 = 29 to 359, and
    // about 2.7 tiles fit.
    if (window < 3.18 * width) width += static_cast<int>(3.18 * width - window) / 3;
    return static_cast<float>(width);
}

}  // namespace

void GameList::init() {
    if (!HostBridge::getInstance().checkDeviceCompatibleForFX()) return;
    const auto stars = Particles::create("spine/star/particle_texture.plist");
    stars->setSource({0, 160});
    add(stars);
}

void GameList::initListGame() {
    // The strip itself marks that the work is done, so a second call adds no second set of tiles.
    if (strip_) return;
    LoadingBarUtil::setPercentageProgress(100);
    strip_ = ListView::create({Stage::current().size().width, height}, Scroll::Horizontal);
    strip_->setPosition(0, 160);
    strip_->setBar(Color::white);
    strip_->onSelect([this](int index) { onTouch(index); });
    add(strip_);

    games_ = GameChoice::offered();
    for (const int game : games_) {
        const auto cell = Node::create();
        cell->setSize({tileWidth(), height});
        const auto tile = UIButtonUtil::create(GameChoice::logo(game));
        tile->setPosition(cell->size().middle());
        cell->add(tile, 1);
        strip_->addRow(cell);
    }
    logs::info("games in the hall: ", games_.size());
}

void GameList::onTouch(int index) {
    // chooseTile passes its index on unchecked, so the bounds are tested here before the cast to
    // an unsigned type.
    if (index < 0 || index >= static_cast<int>(games_.size())) return;
    const int game = games_[static_cast<std::size_t>(index)];
    if (GameChoice::openSideGame(game, Feature::Football)) return;
    GameChoice::enter(game, [] { SocketZq::getInstance().sendLogout(); });  // on with the server's answer
}
