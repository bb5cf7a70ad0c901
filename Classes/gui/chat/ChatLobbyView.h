#pragma once

#include <memory>

#include "gui/FeatureScreen.h"
#include "gui/chat/LobbyLine.h"
#include "util/Screens.h"

class EditBox;
class TableView;

// What is said outside the tables, the newest line on top. The lines are GameManager's; the player's own show
// when the server brings them back.
class ChatLobbyView : public FeatureScreen, public LobbyChatScreen {
public:
    void init();
    void refreshChat(int type) override;

private:
    void addList();
    void addField();
    void addTabs();
    void onSend();

    ChatTab tab_ = ChatTab::All;
    std::shared_ptr<TableView> list_;
    std::shared_ptr<EditBox> textBox_;
};
