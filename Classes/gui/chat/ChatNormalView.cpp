/*
 * Builds a chat panel once in init(), with the history above and the bar below, and then moves it
 * in and out. show() slides it up and refreshes phrases, emoticons and history; slideAway() slides
 * it down and takes it out of the scene. Typed text and picked phrases both end in
 * sendMessageChat(), emoticons in sendEmoticon(), and both of these go out through SocketZq. Lines
 * for the history come in by addChat() and addItemIcon(). leaving_ ties the movements together:
 * slideAway() sets it, show() clears it.
 */
#include "gui/chat/ChatNormalView.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/EditBox.h"
#include "gui/chat/ChatHistory.h"
#include "gui/chat/ChatItemEmoTable.h"
#include "gui/chat/Emoticons.h"
#include "gui/chat/QuickChatTextTable.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"

namespace {

constexpr float barHeight = 252;
constexpr Size fieldSize{516, 60};
constexpr Vec2 slideUp{0, 500};
constexpr double slideTime = 0.2;

// "*f0" to "*f5" fly from seat to seat.
bool isThrown(const std::string& code) {
    // The length is tested first, so that code[2] exists when it is read; "*f12" is too long and
    // is not thrown.
    return code.size() == 3 && code.starts_with("*f") && code[2] >= '0' && code[2] <= '5';
}

}  // namespace

void ChatNormalView::init() {
    setSize(Stage::current().size());
    setAnchor(0.5f, 0);
    onTouch({.began = [](const Touch&) { return true; }});  // also beyond its box, while it slides
    onBack({.released = [this] { slideAway(); }});

    addHistory();
    bar_ = NineSlice::create("img/chat/board.png", {size().width, barHeight});
    bar_->setAnchor(0, 0);
    add(bar_);
    addField();
    // Comes after addField(), because the picker buttons are placed from the position of textBox_.
    addPickers();

    hideButton_ = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { slideAway(); });
    hideButton_->setScale(size().width / 1280);
    hideButton_->setPosition(Vec2{size().width - 10, barHeight} - hideButton_->size().middle());
    bar_->add(hideButton_);
}

void ChatNormalView::addHistory() {
    // The board is as high as the window but starts 252 up, so its top sticks out; the list in it
    // gets only the rest, 468 of a height of 720.
    historyBoard_ = NineSlice::create("img/chat/board_history.png", size());
    historyBoard_->setAnchor(0, 0);
    historyBoard_->setPosition(0, barHeight);
    add(historyBoard_);
    history_ = make<ChatHistory>(Size{size().width, size().height - barHeight});
    historyBoard_->add(history_);
}

void ChatNormalView::addField() {
    // Shared by the return key and the button; the text is read when either is used, not here.
    const auto sendTyped = [this] { sendMessageChat(textBox_->text()); };
    textBox_ = EditBox::create(fieldSize, "img/chat/board_chat.png");
    textBox_->setAnchor(0.5f, 1);
    textBox_->setPosition(size().width / 2, barHeight - 8);
    textBox_->setFontSize(35);
    textBox_->setPlaceholder(CFS("chat_holder"));
    textBox_->setLongest(45);
    textBox_->onReturn(sendTyped);
    bar_->add(textBox_);

    const auto send = ButtonUtil::createButtonWithImage("img/button/btn1.png", sendTyped);
    send->setScale(0.5f, 0.8f);
    send->setPosition(size().width / 2 + 330, barHeight - 4 - send->size().height / 2);
    bar_->add(send);
    // Not in the button, which would squeeze it.
    addLabel(*bar_, CFS("send"), send->position() + Vec2{0, 3}, {.scale = 0.75f});
}

void ChatNormalView::addPickers() {
    phrases_ = make<QuickChatTextTable>([this](const std::string& phrase) { sendMessageChat(phrase); });
    phrases_->setPosition(12, 5);
    bar_->add(phrases_);
    emoticons_ = make<ChatItemEmoTable>([this](const std::string& code) { sendEmoticon(code); });
    emoticons_->setPosition(0, 20);
    bar_->add(emoticons_);

    textButton_ = ButtonUtil::createButtonWithImage("", [this] { showEmoticons(false); });
    emoButton_ = ButtonUtil::createButtonWithImage("", [this] { showEmoticons(true); });
    // Sets the first pictures, and has to run before the placing below, which uses the width of
    // textButton_.
    showEmoticons(false);
    // The field hangs from the middle of its upper edge, so taking off half its size gives the
    // middle of its left edge. In a window 1280 wide that is (640, 244) - (258, 30) = (382, 214),
    // and the button stands 50 further left.
    textButton_->setPosition(textBox_->position() - fieldSize.middle() - Vec2{50, 0});
    emoButton_->setPosition(textButton_->position() - Vec2{textButton_->size().width + 10, 0});
    bar_->add(textButton_);
    bar_->add(emoButton_);
}

void ChatNormalView::showEmoticons(bool shown) {
    textButton_->setPictures(shown ? "img/chat/bt_txt_form.png" : "img/chat/bt_txt_form_select.png");
    emoButton_->setPictures(shown ? "img/chat/bt_emo_select.png" : "img/chat/bt_emo.png");
    phrases_->setVisible(!shown);
    emoticons_->setVisible(shown);
}

void ChatNormalView::setLearnChat(bool learning) {
    // Only the cross goes; the back handler from init() still slides the panel away.
    hideButton_->setVisible(!learning);
}

// --- What is said.

void ChatNormalView::addChat(const std::string& name, const std::string& text) {
    history_->append(name, text);
}

void ChatNormalView::addItemIcon(const std::string& name, const std::string&, const std::string& icon) {
    // "*e3" is appended as 3. A code that is neither thrown nor an emoticon gives 0 and still gets
    // a line.
    if (!isThrown(icon)) history_->append(name, "", emoticons::number(icon));
}

void ChatNormalView::onReset() {
    history_->clear();
}

void ChatNormalView::sendMessageChat(const std::string& text) {
    // An empty line leaves the panel open. leaving_ stops a second return or tap during the slide
    // from sending the text again.
    if (text.empty() || leaving_) return;
    SocketZq::getInstance().sendChat(GameManager::getInstance().thisPlayer->name, text);
    slideAway();
}

void ChatNormalView::sendEmoticon(const std::string& code) {
    const std::string& name = GameManager::getInstance().user.name;
    SocketZq::getInstance().sendDataGame(
        {{"evt", "chattable"}, {"Name", name}, {"NName", ""}, {"Data", ""}, {"T", code}});
    remove();  // at once: it is to be seen at the seat
}

// --- Coming and going.

void ChatNormalView::show() {
    // The same panel can be shown again, so this undoes what slideAway() left behind: the flag,
    // the deaf bar and the hidden history.
    leaving_ = false;
    bar_->setTouchable(true);
    historyBoard_->setVisible(true);
    // The move is relative and ends 500 above wherever the panel stands, so it has to be put in
    // its place first. sendEmoticon() removes it without moving it back down.
    run(moveBy(slideTime, slideUp));
    phrases_->reload();
    emoticons_->runEmoActions();
    history_->showNewest();
}

void ChatNormalView::slideAway() {
    // Only the first call gets past this; another one would add a second move of 500 downwards.
    if (std::exchange(leaving_, true)) return;
    bar_->setTouchable(false);
    historyBoard_->setVisible(false);
    run(sequence(moveBy(slideTime, -slideUp), removeSelf()));
}

// Also when the table has gone from under it.
void ChatNormalView::left() {
    textBox_->setText("");
}
