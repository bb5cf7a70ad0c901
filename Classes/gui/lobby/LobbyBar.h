#pragma once

#include <array>
#include <memory>

#include "gui/lobby/FindTablePopup.h"
#include "gui/lobby/LobbyParts.h"

class RoomButton;

// The lobby's lower bar: chat and free gold, the four rooms, and the ways to a table: a new one, or any.
class XocDiaBotPanel : public BottomBar {
public:
    static std::shared_ptr<XocDiaBotPanel> create() { return make<XocDiaBotPanel>(); }
    void init();

    void onRoom(int number);
    void onPlayNow();
    void onCreatable();  // opens once the stakes to choose from are known
    void updateIndicators();
    void onTimBan() { FindTablePopup::show(); }
    void loadListTable();  // the chosen room, a little later

protected:
    void left() override;

private:
    void createTable();

    std::array<std::shared_ptr<RoomButton>, 4> rooms_;
    Running waiting_;
    std::weak_ptr<Node> creation_;
};
