/*
 * Runs the lobby's lower bar: choosing one of four rooms, playing at once, or creating a table. A
 * choice of room is stored in GameManager, sent to the server and shown on the buttons, and the
 * table list is emptied until new data comes. Room data is read from TableData, which this bar
 * shares with the rest of the lobby. Creating a table may have to wait for the list of stakes.
 */
#include "gui/lobby/LobbyBar.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "gui/Features.h"
#include "gui/lobby/RoomButton.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"

namespace {

// Looks a room up by its id, not by its place in the list. The result points into roomList, so use
// it at once and do not keep it; null means that the list has no such room.
const RoomInfo* room(int number) {
    const auto& rooms = TableData::getInstance().roomList;
    const auto found = std::ranges::find(rooms, number, &RoomInfo::id);
    return found == rooms.end() ? nullptr : &*found;
}

// A light that runs over the button. Its pictures are only there on devices that can show effects.
void addShine(Node& button) {
    Animation shine{.seconds = 1 / 15.};
    for (int i = 1; i <= 9; ++i) {
        const std::string frame = "play_now/0" + std::to_string(i) + ".png";
        // Leaves before anything is added, so one missing picture means no light at all rather
        // than a broken one.
        if (!Pictures::hasFrame(frame)) return;
        shine.frames.push_back(Pictures::frame(frame));
    }
    const auto light = Sprite::create(shine.frames.front());
    light->setScale(0.93f, 1);
    light->setPosition(button.size().width / 2 + 3, 33);
    light->run(forever(animate(shine)));
    button.add(light);
}

}  // namespace

void XocDiaBotPanel::init() {
    BottomBar::init();
    for (int i = 0; i < 4; ++i) {
        // Rooms are numbered from 1 and the array from 0: rooms_[0] is room 1.
        rooms_[i] = RoomButton::create(i + 1);
        rooms_[i]->onClick([this, i] { onRoom(i + 1); });
        add(rooms_[i]);
    }
    const float roomHeight = 0.46f * box.height;
    // Rooms 2 and 1 are set leftwards from the middle and rooms 3 and 4 rightwards, so they read
    // 1, 2, 3, 4 from left to right.
    lineUpLeft({box.width / 2, roomHeight}, {{5, rooms_[1]}, {10, rooms_[0]}});
    lineUp({box.width / 2, roomHeight}, {{5, rooms_[2]}, {10, rooms_[3]}});

    const auto chat = addBarButton(*this, "img/button/button1-1.png", opens(Feature::LobbyChat));
    const auto freeGold = addBarButton(
        *this, "img/button/button2.png", [this] { offerFreeGold(this); }, 0.6f);
    lineUp({0, box.height / 2 - 3}, {{40, chat}, {10, freeGold}});
    const auto playNow = addBarButton(*this, "img/ombrel_button_playnow.png", [this] { onPlayNow(); });
    addShine(*playNow);
    lineUpLeft({box.width, box.height / 2 - 5},
               {{40, playNow}, {10, addBarButton(*this, "img/button/2_45.png", [this] { onCreatable(); })}});
}

void XocDiaBotPanel::onRoom(int number) {
    SoundManager::click();
    GameManager::getInstance().roomNumber = number;
    SocketZq::getInstance().sendSelecR(number);
    // The tables of a room with people in it take a moment.
    if (const RoomInfo* chosen = room(number); chosen && chosen->players > 4)
        ProgressUtil::show(Wait::Tables);
    for (int i = 0; i < 4; ++i) rooms_[i]->setChosen(i + 1 == number);
    // The old tables must go before the lobby redraws, or those of the previous room would be
    // shown under the new choice. LobbyView::reloadTables also comes back to updateIndicators
    // here.
    TableData::getInstance().tables.clear();
    if (const auto lobby = GameViewManager::getInstance().lobbyView) lobby->reloadTables();
    Analytics::getInstance().sendFBEvents("GameRoomClick");
}

void XocDiaBotPanel::updateIndicators() {
    // Without a room list the buttons stay as they are. Once there is one, a room that it lacks is
    // disabled.
    if (TableData::getInstance().roomList.empty()) return;
    for (int i = 0; i < 4; ++i) {
        const RoomInfo* info = room(i + 1);
        rooms_[i]->setEnabled(info != nullptr);
        if (info) rooms_[i]->showFill(*info);
    }
}

void XocDiaBotPanel::loadListTable() {
    // Going through onRoom makes this the same as a touch, with its sound, its request and its
    // event.
    after(1, [this] { onRoom(GameManager::getInstance().roomNumber == 1 ? 1 : 2); });
}

void XocDiaBotPanel::onPlayNow() {
    Analytics::getInstance().sendFBEvents("GamePlayNowClick");
    GameManager::getInstance().maxPlayers = -1;
    SoundManager::click();
    SocketZq::getInstance().searchTable();
}

void XocDiaBotPanel::onCreatable() {
    if (TableData::getInstance().stakeListReceived) return createTable();
    // Another click while waiting replaces the running check, so at most one is active.
    waiting_.stop();
    waiting_ = every(0.2, [this] {
        if (!TableData::getInstance().stakeListReceived) return;
        // Stops the check before the dialog opens; otherwise it would try to open one again every
        // 0.2 seconds.
        waiting_.stop();
        createTable();
    });
}

void XocDiaBotPanel::createTable() {
    // The player may be doing something else by now.
    if (GameManager::getInstance().screenState == GameManager::Lobby && !DialogUtil::isShown())
        creation_ = openFeature(Feature::CreateTable);
}

void XocDiaBotPanel::left() {
    // The reference is weak, so a dialog that is already gone gives null here and nothing is
    // removed.
    if (const auto dialog = creation_.lock()) dialog->remove();
}
