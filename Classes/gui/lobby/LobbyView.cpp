/*
 * Puts one game's lobby together from the table list, the room bar and a top bar that it takes
 * over from the hall if there is one. Fresh data arrives through reloadTables and
 * updateUserTopPanel, and reloadView does both. Touches and outside calls for rooms and quick play
 * end in the lower bar, which keeps that logic in one place.
 */
#include "gui/lobby/LobbyView.h"

#include "gui/Games.h"
#include "gui/lobby/LobbyBar.h"
#include "gui/lobby/LobbyParts.h"
#include "gui/lobby/RenamePopup.h"
#include "gui/lobby/TableList.h"
#include "gui/lobby/TopBar.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

void LobbyView::init() {
    addBackdrop(*this);
    tables_ = XocDiaListTableView::create();
    add(tables_, 2);
    bottomBar_ = XocDiaBotPanel::create();
    add(bottomBar_);
    const auto hall = GameViewManager::getInstance().hallView;
    // removeTopPanel takes the bar off the hall before it is added here. With no hall, the lobby
    // makes a bar of its own.
    topBar_ = hall ? hall->removeTopPanel() : XocDiaTopPanel::create();
    topBar_->hideAvatar(true);
    add(topBar_);
    ProgressUtil::show(Wait::Tables);
    readAheadForTable(GameManager::getInstance().currentGameId);
}

// Dialogs may belong to the lobby, like an invitation, or to the lower bar, like its free gold
// offer, so both owners are cleared.
void LobbyView::left() {
    DialogUtil::removeOf(*this);
    DialogUtil::removeOf(*bottomBar_);
}

void LobbyView::reloadView() {
    reloadTables();
    updateUserTopPanel();
}

void LobbyView::reloadTables() {
    tables_->reloadView();
    bottomBar_->updateIndicators();
}

void LobbyView::updateUserTopPanel() {
    topBar_->refreshView();
}

void LobbyView::showInvite(const Invitation& invitation) {
    // The table id is copied because the answer comes later, when the invitation passed by
    // reference may be gone.
    const auto accept = [table = invitation.tableId] {
        GameManager::getInstance().maxPlayers = -1;
        SocketZq::getInstance().sendJoinTable(table);
    };
    DialogUtil::showSelectionDialog(
        StringUtil::fill(CFS("invite_join_game"),
                         {invitation.from, StringUtil::formatNumber(invitation.stake),
                          StringUtil::formatNumber(invitation.requiredGold)}),
        this, {{CFS("ok"), accept}, {CFS("refuse"), {}}, {CFS("refuse_all"), [] {
                                                              // Turns the invite setting off. Neither refusal
                                                              // sends anything to the server from here.
                                                              GameManager::getInstance().settings.invite =
                                                                  false;
                                                          }}});
}

void LobbyView::renameUser() {
    RenamePopup::show(*this);
}

bool LobbyView::isChangingName() const {
    // No flag is kept: the popup's tag among the children is the state, so it cannot disagree with
    // what is shown.
    return child(RenamePopup::shownTag) != nullptr;
}

void LobbyView::closePopChangeName() {
    RenamePopup::closeWithThanks(*this);
}

void LobbyView::onRoom(int number) {
    bottomBar_->onRoom(number);
}

void LobbyView::onPlayNow() {
    bottomBar_->onPlayNow();
}

void LobbyView::onFreeGold() {
    offerFreeGold(this);
}
