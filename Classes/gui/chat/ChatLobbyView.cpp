/*
 * Shows the lobby's chat in four tabs and sends what is typed. The lines belong to GameManager;
 * the screen holds just the current tab and reads the list anew at each reload. Typed text goes
 * through addressed(), which settles channel and recipient, and then to the server; it isn't added
 * to the list here.
 */
#include "gui/chat/ChatLobbyView.h"

#include "engine/base/Utf8.h"
#include "gui/FormParts.h"
#include "gui/TabRow.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/Cells.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr struct {
    ChatTab tab;
    const char* caption;
    float fromMiddle;
} tabPlaces[]{{ChatTab::All, "chat_all", -352},
              {ChatTab::Game, "chat_game", -119},
              {ChatTab::World, "chat_world", 119},
              {ChatTab::Private, "chat_private", 352}};

constexpr Size rowSize{660, 100};

const std::vector<MsgChat>& linesOf(ChatTab tab) {
    // The tab's number is the index, so the enum and the lists must keep the same order.
    return GameManager::getInstance().chatLists[static_cast<std::size_t>(tab)];
}

// As long in Thai as in English: counts letters, and not bytes.
std::string cutLetters(const std::string& text, std::size_t limit) {
    const std::u32string codes = utf8::decode(text);
    std::size_t letters = 0, end = 0;  // of those that stay if it is cut
    for (std::size_t at = 0; at < codes.size(); at += utf8::letterLength(codes, at)) {
        // With a limit of 80, end is set where the 79th letter begins. A text of 81 letters keeps
        // 78 and gets the dots; one of 80 stays whole.
        if (letters++ + 2 == limit) end = at;
    }
    return letters > limit ? utf8::encode({codes.data(), end}) + "..." : text;
}

class ChatItem : public TableCell {
public:
    void init() {
        label_ = addLabel(*this, "", {0, rowSize.height / 2}, {.anchor = {0, 0.5f}});
        label_->setWrapWidth(800);
    }

    void setData(const MsgChat& line) {
        const std::string whole = StringUtil::fill(CFS("chat_format"), {line.vipLevel, line.name, line.text});
        // Cut after filling in, so level and name count towards the 80 letters.
        label_->setText(StringUtil::oneLine(cutLetters(whole, 80)));
        label_->setColor(line.name == GameManager::getInstance().user.name ? Color::yellow : Color::white);
    }

private:
    std::shared_ptr<Label> label_;
};

void sendChat(const LobbyLine& line) {
    const User& user = GameManager::getInstance().user;
    json::Object message;
    // The game is named for its own channel alone, and the recipient for a private line.
    if (line.channel == LobbyLine::Game) message.add("G", GameManager::getInstance().currentGameId);
    if (line.channel == LobbyLine::Private) message.add("NN", line.recipient);
    message.add("evt", "16")
        .add("T", static_cast<int>(line.channel))
        .add("N", user.name + (user.vipLevel < 10 ? "#0" : "#") + std::to_string(user.vipLevel))
        .add("D", line.text);
    SocketZq::getInstance().sendService(message);
}

}  // namespace

void ChatLobbyView::init() {
    FeatureScreen::init(CFS("chat_lobby"));
    addList();
    addField();
    // Last, because pressing the first tab reloads list_, which has to exist by then.
    addTabs();
}

void ChatLobbyView::addList() {
    const auto [w, h] = size();
    const auto board = NineSlice::create("img/chat/board_chat.png", {0.9f * w, 0.6f * h});
    board->setPosition(w / 2, 0.4f * h);
    add(board);

    // Written before list_ is set, but it reads the member when a row is wanted.
    const auto cell = [this](int index) -> std::shared_ptr<TableCell> {
        const auto& lines = linesOf(tab_);
        if (index >= std::ssize(lines)) return nullptr;  // another account's profile has emptied them
        const auto item = spareOrNew<ChatItem>(*list_);
        item->setData(lines[index]);
        return item;
    };
    list_ = TableView::create({0.9f * w, 400});
    list_->setSource({.cellSize = [] { return rowSize; },
                      .count = [this] { return static_cast<int>(linesOf(tab_).size()); },
                      .cell = cell});
    list_->setPosition(0.1f * w, 80);
    add(list_);
}

void ChatLobbyView::addField() {
    // Sizes are meant for a width of 1280; at 1920 the field grows from 650 to 975.
    const float w = size().width, growth = w / 1280;
    textBox_ = FormParts::addField(*this, {.at = {w / 2, 10}, .size = {650 * growth, 60}, .longest = 200});
    textBox_->setGoesOn(true);
    textBox_->onReturn([this] { onSend(); });
    FormParts::addButton(*this, CFS("send"), {w - 170 * growth, 40}, [this] { onSend(); })->setScale(0.8f);
}

void ChatLobbyView::addTabs() {
    const auto tabs = TabRow::create();
    for (const auto& place : tabPlaces)
        tabs->add(CFS(place.caption), {size().width / 2 + place.fromMiddle, 550}, nullptr,
                  [this, tab = place.tab](bool again) {
                      tab_ = tab;
                      // The lowest offset depends on the number of rows, so reload first. A second
                      // press on the same tab keeps the place where one was reading.
                      list_->reload();
                      if (!again) list_->setOffset(list_->lowestOffset());
                  });
    add(tabs);
    tabs->press(0);
}

void ChatLobbyView::refreshChat(int type) {
    // channels has no entry for All, so the others are shifted by one, and All is tested before
    // the index is formed.
    if (tab_ == ChatTab::All || type == MsgChat::channels[static_cast<std::size_t>(tab_) - 1])
        list_->reload();
}

void ChatLobbyView::onSend() {
    const std::string typed = textBox_->text();
    // The field is emptied before the check, so a line that can't be addressed is gone as well and
    // has to be typed again.
    textBox_->setText("");
    const auto line = addressed(typed, tab_);
    if (!line) return DialogUtil::showMessageDialog(CFS("notice_chat"));
    // Sending nothing is passed over without a notice.
    if (!typed.empty()) sendChat(*line);
}
