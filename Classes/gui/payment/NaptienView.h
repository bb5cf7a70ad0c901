#pragma once

#include <array>

#include "gui/FeatureScreen.h"
#include "util/Screens.h"

class TabRow;

// The top-up screen: a tab for each way to buy gold that the operator has switched on, and one for the rates.
// A page is built when it is first chosen, and keeps what the player did on it.
class NaptienView : public FeatureScreen, public TopUpScreen {
public:
    enum Tab { Card, Sms, Store, Rates, ReceiveGold, SendGold };  // the last two have neither button nor page

    void init();
    void updateView(int tab);  // as a finger does, without the click
    void updateIAP() override;
    void close() override;

private:
    void addTabs();
    void open(Tab tab, Node& holder);

    std::shared_ptr<TabRow> tabs_;
    std::shared_ptr<Node> body_;
    std::array<std::shared_ptr<Node>, Rates + 1> pages_;  // null until chosen
    bool singleTab_ = false;
};
