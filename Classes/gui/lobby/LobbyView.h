#pragma once

#include <memory>

#include "util/Screens.h"

class XocDiaBotPanel;
class XocDiaListTableView;

// The lobby of one game: its tables between the bar on top, which is the hall's, and the one with the rooms.
// Whoever waits here may be invited to a table.
class LobbyView : public LobbyScreen {
public:
    static std::shared_ptr<LobbyView> create() { return make<LobbyView>(); }
    void init();

    std::shared_ptr<TopBar> topBar() override { return topBar_; }
    void reloadView() override;
    void reloadTables() override;
    void updateUserTopPanel() override;

    void showInvite(const Invitation& invitation) override;

    void renameUser();
    bool isChangingName() const override;
    void closePopChangeName() override;

    void onRoom(int number) override;
    void onPlayNow() override;
    void onFreeGold() override;

protected:
    void left() override;

private:
    std::shared_ptr<XocDiaListTableView> tables_;
    std::shared_ptr<XocDiaBotPanel> bottomBar_;
    std::shared_ptr<TopBar> topBar_;
};
