/*
 * Declares a hall with a single label, which reloadView fills. There is no top bar, so topBar
 * returns null and callers must allow for that; the hall's other hooks are mostly empty here.
 */
#pragma once

#include "Screens.h"

class Label;

// The hall, as far as it goes: who is logged in.
class GameListView : public HallScreen {
public:
    static std::shared_ptr<GameListView> create() { return make<GameListView>(); }
    void init();

    std::shared_ptr<TopBar> topBar() override { return nullptr; }
    void resetTopPanel() override {}
    void setTouchEnable(bool enabled) override { setTouchable(enabled); }
    void reloadView() override;
    void initListGame() override;
    void connectAfterLogout() override {}
    void closePopChangeName() override {}
    void refreshNotify() override {}
    void checkVisible() override {}
    void onFreeGold() override {}

private:
    std::shared_ptr<Label> account_;
};
