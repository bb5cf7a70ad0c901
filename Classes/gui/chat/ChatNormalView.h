#pragma once

#include <memory>
#include <string>

#include "util/Screens.h"

class Button;
class ChatHistory;
class ChatItemEmoTable;
class EditBox;
class QuickChatTextTable;

// The chat that slides up over a table: below a bar with a field and phrases or emoticons to pick from, above
// it what was said. It shows no line of its own accord; the server brings back the player's too. It stands on
// the middle of its lower edge.
class ChatNormalView : public TableChat {
public:
    static std::shared_ptr<ChatNormalView> create() { return make<ChatNormalView>(); }
    void init();

    void addChat(const std::string& name, const std::string& text) override;
    void addItemIcon(const std::string& name, const std::string& target, const std::string& icon) override;
    void show() override;  // slides up from where it was put, below the window
    void onReset() override;

    void setLearnChat(bool learning);  // then it has no cross

protected:
    void left() override;

private:
    void addHistory();
    void addField();
    void addPickers();
    void showEmoticons(bool shown);  // else the phrases

    void sendMessageChat(const std::string& text);
    void sendEmoticon(const std::string& code);
    void slideAway();

    std::shared_ptr<Node> bar_, historyBoard_;
    std::shared_ptr<ChatHistory> history_;
    std::shared_ptr<EditBox> textBox_;
    std::shared_ptr<Button> textButton_, emoButton_, hideButton_;
    std::shared_ptr<QuickChatTextTable> phrases_;
    std::shared_ptr<ChatItemEmoTable> emoticons_;
    bool leaving_ = false;
};
