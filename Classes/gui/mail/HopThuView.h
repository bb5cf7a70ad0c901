#pragma once

#include <memory>

#include "gui/FeatureScreen.h"
#include "gui/mail/Mail.h"
#include "util/Screens.h"

class HopThuList;
class LetterForm;
class TabRow;

// The mailbox: letters of the system, letters of players, and a form to write one.
class HopThuView : public FeatureScreen, public MailboxScreen {
public:
    enum Tab { News, Compose, System, Players, Feedback };  // the first and the last are hidden

    void init();
    void refreshMail() override;
    void close() override;

private:
    void addTabs();
    void showCompose();
    void showFeedback();
    void openLetter(const MailPtr& letter);

    std::shared_ptr<TabRow> tabs_;
    std::shared_ptr<HopThuList> list_;
    std::shared_ptr<LetterForm> form_;
};
