#pragma once

#include <memory>

#include "gui/FeatureScreen.h"
#include "gui/mail/Mail.h"
#include "util/Screens.h"

class MessageGoldListView;
class NumberLabelUtil;
class Safe;

// The bank: gold that others sent, a form to send some, and the safe. In its header the player's gold and the
// way to buy more.
class BankView : public FeatureScreen, public BankScreen {
public:
    enum Tab { Received, Transfer, InSafe };

    void init();
    void refreshBank() override;
    void refreshAgBank() override;

private:
    void addTabs();
    void addGold();
    void showSafe(Node& page);
    void openLetter(const MailPtr& letter);
    void onNapClick();

    std::shared_ptr<MessageGoldListView> received_;
    std::shared_ptr<Safe> safe_;  // null until he has looked there, and when he may not use it
    std::shared_ptr<NumberLabelUtil> gold_;
};
