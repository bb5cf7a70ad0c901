#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gui/lobby/MailPrompt.h"
#include "util/Screens.h"

class Button;
class Label;
class PlayerCard;

// The top bar of hall and lobby: who plays, or the way back and the game's name; his gold, and the buttons
// for more of it, bank, news and settings. There is one for both screens; the lobby borrows it.
class XocDiaTopPanel : public TopBar {
public:
    static constexpr Size box{1280, 141};

    static std::shared_ptr<XocDiaTopPanel> create() { return make<XocDiaTopPanel>(); }
    void init();

    void hideAvatar(bool hidden) override;
    void refreshView() override;
    void refreshData() override;
    void refreshNotify() override {}  // the hall's lower bar counts the letters
    void refreshDialog() override { mailPrompt_.show(this); }
    void refreshSale() override;
    void checkBtnHide() override;
    void showName(const std::string& name) override;
    void onNapGoldClick() override;

    void onRename(std::function<void()> call) { rename_ = std::move(call); }
    void onBackClick();  // from the lobby to the hall

private:
    void addButtons();
    void addGold();
    void addTitle();
    void showVersion();

    std::shared_ptr<PlayerCard> player_;
    std::shared_ptr<Node> title_;
    std::shared_ptr<Label> titleLabel_;
    std::shared_ptr<Button> back_, renameButton_;

    std::shared_ptr<Node> goldBox_;
    std::shared_ptr<Label> gold_;
    std::shared_ptr<Button> settings_, news_, bank_, insteadOfBank_, topUp_;
    std::shared_ptr<Node> glow_, sale_;

    std::function<void()> rename_;
    MailPrompt mailPrompt_;
    Running holding_;
};
