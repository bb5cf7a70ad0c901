#pragma once

#include <memory>

#include "gui/lobby/ServerSwitch.h"
#include "util/Screens.h"

class BottomPanel;
class GameList;
class XocDiaTopPanel;

// The hall: a tile for each game between two bars. The upper bar is the lobby's too: it is lent, and comes
// back.
class GameListView : public HallScreen {
public:
    static std::shared_ptr<GameListView> create() { return make<GameListView>(); }
    void init();

    std::shared_ptr<TopBar> topBar() override;
    std::shared_ptr<TopBar> removeTopPanel() override;
    void resetTopPanel() override;
    void setTouchEnable(bool enabled) override;
    void reloadView() override;
    void initListGame() override;
    void connectAfterLogout() override { switchServer(*this); }

    void chooseTile(int index);  // as a touch would
    void checkNameFacebook();    // asks for a name if the player should have one
    void closePopChangeName() override;

    void refreshNotify() override;
    void checkVisible() override;
    void onFreeGold() override;

private:
    std::shared_ptr<GameList> games_;
    std::shared_ptr<BottomPanel> bottomBar_;
    std::shared_ptr<XocDiaTopPanel> topBar_;
};
