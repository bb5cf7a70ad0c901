/*
 * Puts the hall together from backdrop, game strip, lower bar and top bar, and passes the calls of
 * the HallScreen interface on to them. The top bar can move to the lobby: removeTopPanel hands it
 * over and resetTopPanel takes it back, while topBar_ keeps hold of it throughout.
 */
#include "gui/lobby/HallView.h"

#include "gui/lobby/GameList.h"
#include "gui/lobby/HallBar.h"
#include "gui/lobby/LobbyParts.h"
#include "gui/lobby/RenamePopup.h"
#include "gui/lobby/TopBar.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/Screens.h"

void GameListView::init() {
    addBackdrop(*this);
    games_ = GameList::create();
    add(games_);
    bottomBar_ = BottomPanel::create();
    add(bottomBar_);
    topBar_ = XocDiaTopPanel::create();
    // The callback uses this view, but the lobby may hold the bar as well, hence the wrapper
    // around it.
    topBar_->onRename(whileAlive(this, [this] { checkNameFacebook(); }));
    add(topBar_);
    // Drawn only when nothing lies above it, whoever opened that.
    onFrame([this](float) { setVisible(GameManager::getInstance().screenState == GameManager::Hall); });
}

std::shared_ptr<TopBar> GameListView::topBar() {
    // The member stays set while the bar is lent, so its parent tells whether it is here. Callers
    // get null while it is away.
    return topBar_->parent() == this ? topBar_ : nullptr;
}

std::shared_ptr<TopBar> GameListView::removeTopPanel() {
    topBar_->remove();
    return topBar_;
}

void GameListView::resetTopPanel() {
    add(topBar_);
    // Undoes the hideAvatar(true) that LobbyView::init applies when it borrows the bar.
    topBar_->hideAvatar(false);
}

void GameListView::setTouchEnable(bool enabled) {
    games_->setTouchable(enabled);
    bottomBar_->setTouchable(enabled);
}

void GameListView::reloadView() {
    topBar_->refreshView();
}

void GameListView::initListGame() {
    games_->initListGame();
}

void GameListView::checkNameFacebook() {
    // For a social account a name such as "fb.123" counts as given, not chosen. The session can
    // also demand a name by itself, whatever the account.
    const bool isGivenName =
        Session::getInstance().account.social && GameManager::getInstance().user.name.starts_with("fb.");
    if (isGivenName || Session::getInstance().needsName) RenamePopup::show(*this);
}

void GameListView::closePopChangeName() {
    RenamePopup::closeWithThanks(*this);
}

void GameListView::refreshNotify() {
    bottomBar_->refreshNotify();
}

void GameListView::checkVisible() {
    bottomBar_->checkVisible();
}

void GameListView::onFreeGold() {
    offerFreeGold(this);
}

void GameListView::chooseTile(int index) {
    games_->onTouch(index);
}
