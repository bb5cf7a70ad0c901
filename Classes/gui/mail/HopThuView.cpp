/*
 * Joins the mailbox's lists, its letter form and a news panel under five tabs. System and player
 * letters share one list node, and composing and feedback share one form, so each tab's call sets
 * up the shared node for its use. init shows the system letters and asks the service for the
 * current ones; refreshMail brings the new letters into sight. Opening a letter marks it as read,
 * and its reply button leads back to the form.
 */
#include "gui/mail/HopThuView.h"

#include <algorithm>

#include "engine/scene/ClipNode.h"
#include "engine/widgets/EditBox.h"
#include "gui/NewsPanel.h"
#include "gui/TabRow.h"
#include "gui/mail/HopThuList.h"
#include "gui/mail/LetterForm.h"
#include "gui/mail/ThuPopup.h"
#include "navigator/GameViewManager.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/FloatingText.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr int hintTag = 1;  // in the form

NewsPanel::Style newsStyle(float window) {
    const float pageWidth = 820 * window / 1280;
    // The page is 820 wide in a window of 1280 and grows with it; the rest is split evenly left
    // and right.
    return {.listHeight = 500,
            .page = {(window - pageWidth) / 2, 0, pageWidth, 500},
            .back = {window / 2 - 410, 250},
            .zoom = 0.01f,
            .shownTitle = [](const std::string& title) { return StringUtil::cutString(title, 64); },
            // Links end in a "/" that doesn't belong to the address.
            .address = [](const std::string& link) { return "http://" + link.substr(0, link.size() - 1); }};
}

// Words of encouragement that drift through the empty form.
std::shared_ptr<Node> feedbackHint() {
    constexpr Size box{596, 200};
    const auto pane = [box] {
        auto plate = NineSlice::create("img/edit_box.png", box);
        plate->setAnchor(0, 0);
        return plate;
    };
    // One plate gives the shape to which the drifting words are clipped, the other is drawn
    // faintly behind them.
    const auto window = ClipNode::create(pane());
    window->setPosition(-box.width / 2, -190);
    const auto faint = pane();
    faint->setOpacity(50);
    window->add(faint);
    const auto words = FloatingText::createTextGopY(CFS("text_gopy"), box.width - 60);
    words->setAnchor(0.5f, 0.5f);
    words->setPosition(0, 110);
    window->add(words);
    return window;
}

}  // namespace

void HopThuView::init() {
    FeatureScreen::init(CFS("hom_thu"));
    list_ = make<HopThuList>([this](const MailPtr& letter) { openLetter(letter); });
    add(list_);
    form_ = make<LetterForm>();
    form_->setPosition(size().middle());
    // The hint lies over the text field, so it goes as soon as the player begins to write.
    form_->textBox()->onBegin([this] { form_->removeTagged(hintTag); });
    add(form_);
    addTabs();
    // Pressed before the letters are asked for, so that list_ already points at a list when
    // refreshMail comes.
    tabs_->press(System);
    ProgressUtil::show(Wait::Letters);
    Mail::askFor(Mail::List::Letters);
}

void HopThuView::addTabs() {
    const auto news = make<NewsPanel>(newsStyle(size().width));
    add(news);
    Mail& store = Mail::getInstance();
    tabs_ = TabRow::create();
    // The tabs must be added in the order of the enum Tab, whose values serve as their indexes.
    tabs_->add("", news, [news](bool) { news->load(); });
    tabs_->add(CFS("soan_thu"), form_, [this](bool) { showCompose(); });
    tabs_->add(CFS("system"), list_, [this, &store](bool) { list_->show(store.systemMails); });
    tabs_->add(CFS("player"), list_, [this, &store](bool) { list_->show(store.playerMails); });
    tabs_->add("", form_, [this](bool) { showFeedback(); });
    tabs_->spread(550, 5);
    for (const Tab hidden : {News, Feedback}) tabs_->tab(hidden)->setVisible(false);
    add(tabs_);
}

// What was begun here stays until it is sent.
void HopThuView::showCompose() {
    form_->removeTagged(hintTag);
    // Only a form locked to the operator is emptied and unlocked; a draft to a player stays.
    if (form_->isFeedback()) form_->begin();
}

void HopThuView::showFeedback() {
    form_->beginFeedback();
    // beginFeedback has just set the usual placeholder, which would show through the hint, so it
    // is cleared afterwards.
    form_->textBox()->setPlaceholder("");
    // Without this, choosing feedback twice would put two hints on top of each other.
    form_->removeTagged(hintTag);
    form_->add(feedbackHint(), 0, hintTag);
}

void HopThuView::refreshMail() {
    // Moves to the players' tab only if an unread letter waits there and no draft would be left
    // behind. all_of is true for an empty list, so having no player letters keeps the tab as well.
    const bool writing = tabs_->chosen() == Compose && form_->isWrittenIn();
    if (writing || std::ranges::all_of(Mail::getInstance().playerMails, &MailData::isRead))
        list_->refresh();
    else
        tabs_->press(Players);
}

void HopThuView::openLetter(const MailPtr& letter) {
    add(make<ThuPopup>(*letter, CFS("reply"), [this, letter] {
        tabs_->press(Compose);
        // A reply replaces whatever was in the form. The call shares ownership of the letter, so
        // the sender's name is still there if the store has been refilled meanwhile.
        form_->begin(letter->from);
    }));
    if (letter->isRead) return;
    Mail::read(*letter, Mail::List::Letters);
    // Marked here at once, without waiting for the service, so opening the letter again sends no
    // second request.
    Mail::countAsRead(*letter);
}

void HopThuView::close() {
    // A second call finds no parent and stops, so the steps below run once for each closing.
    if (!parent()) return;
    FeatureScreen::close();
    if (const auto& hall = GameViewManager::getInstance().hallView) hall->refreshNotify();
    // Empties only system and player letters; those with gold belong to other lists and stay.
    Mail::getInstance().clearLetters();
    Social::getInstance().checkShowInviteFB();
}
