#pragma once

#include <memory>
#include <string>

#include "gui/table/seat/CommonAction.h"
#include "gui/table/seat/SeatView.h"
#include "util/Json.h"
#include "util/Screens.h"

class Label;

// Number and stake of the table, written faintly on the felt, left and right of the middle.
struct Captions {
    const char* font = "fonts/normal_50.fnt";  // none: the game shows them in its own way
    float below = 1.15f;                       // the window's middle, in lines: clear of the ready button
    float scale = 0.6f;
    int opacity = 80;
    bool allDigits = false;  // the stake as 20000; else as 20K
};

struct TableLook {
    Captions captions = {};
    Landing landing = {};
};

// What every table has, whoever sits at it and whatever is played: its number and stake, the banner for
// watchers, invitations, things thrown, hands counted. It is as large as the window.
class BaseGameView : public TableScreen {
public:
    void init(const TableLook& look = {});

    // Takes name, number, stake and options from a snapshot of the table, and shows them. May be repeated.
    void setGameConfig(const json::Value& table);
    void changeBetLabel() override;

    SeatView* seatView(const std::string& name) const override = 0;

    void showMessage(const std::string& text);  // the watcher's banner, and his status
    void showStatus(const std::string& text);   // on the own seat, until it is hidden
    void hideStatus();

    void askWhomToInvite();  // the answer comes to showInviteBox
    void showInviteBox(const json::Value& players) override;
    void showAction(const std::string& from, const std::string& to, const std::string& action) override;

    void checkLevelUp();  // the player has finished a hand
    void leave() override {}

protected:
    // Empty until the table is configured; null without a font. A game may move them.
    std::shared_ptr<Label> tableLabel, stakeLabel;

private:
    void addCaptions(const Captions& captions);
    SeatView* ownSeatView() const;

    std::shared_ptr<CommonAction> actions_;
    bool allDigits_ = false;
};
