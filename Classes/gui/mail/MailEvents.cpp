/*
 * Turns the server's messages about letters into the lists of Mail and redraws what shows them. A
 * message with a list clears the old one, sorts the new letters in and then refreshes the screens,
 * so these read Mail when it is complete. A notice of new mail puts nothing into the store: it may
 * show a popup or ask for the list, which then comes in through mails().
 */
#include "gui/mail/MailEvents.h"

#include "gui/mail/Mail.h"
#include "navigator/GameViewManager.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/ProgressUtil.h"
#include "util/SystemPopup.h"

namespace {

Mails letters(const json::Value& message) {
    Mails letters;
    const json::Document data = json::nested(message, "data");
    for (const json::Value& letter : json::array(data))
        letters.push_back(std::make_shared<MailData>(
            MailData{json::integer(letter, "Id"), json::integer(letter, "T"), json::level(letter, "Vip"),
                     json::text(letter, "From"), json::text(letter, "To"), json::gold(letter, "AG"),
                     json::integer(letter, "I"), json::text(letter, "Msg"), json::number(letter, "Time"),
                     json::flag(letter, "S"), json::flag(letter, "D")}));
    return letters;
}

// Both screens are looked up first, since the prompt is left alone when either is open.
void refreshScreens() {
    const auto mailbox = screen<MailboxScreen>(tags::mailbox);
    const auto bank = screen<BankScreen>(tags::bank);
    if (mailbox) mailbox->refreshMail();
    if (bank) bank->refreshBank();
    if (mailbox || bank) return;
    const GameViewManager& screens = GameViewManager::getInstance();
    // The prompt about new letters belongs to the hall, while there is one.
    const auto bar = screens.hallView    ? screens.hallView->topBar()
                     : screens.lobbyView ? screens.lobbyView->topBar()
                                         : nullptr;
    if (bar) bar->refreshDialog();
}

void mails(const json::Value& message) {
    constexpr int fromPlayers = 2;
    Mail& mail = Mail::getInstance();
    ProgressUtil::close(Wait::Letters);
    mail.clearLetters();
    for (const MailPtr& letter : letters(message)) {
        // The sender outweighs the type: a letter of type 2 from the admin still lands in
        // systemMails.
        const bool official = letter->from == "Ruvuveriviri" || letter->from == Mail::admin;
        (letter->type == fromPlayers && !official ? mail.playerMails : mail.systemMails).push_back(letter);
    }
    refreshScreens();
}

void goldMails(const json::Value& message) {
    Mail& mail = Mail::getInstance();
    ProgressUtil::close(Wait::GoldLetters);
    mail.clearGodlMailData();
    for (const MailPtr& letter : letters(message)) mail.addMailGold(letter);
    refreshScreens();
}

void newMail(const json::Value& message) {
    if (json::integer(message, "T") != 10) return;
    if (!screen<BankScreen>(tags::bank)) SystemPopup::showWithContent(CFS("has_mail"));
    // While the mailbox is up its list is out of date now, so it is asked for again.
    if (GameManager::getInstance().screenState == GameManager::Mailbox) Mail::askFor(Mail::List::Letters);
}

}  // namespace

void enterMailEvents(HandlerParseJson& events) {
    // Both kinds fill the same lists after clearing them, so the later one replaces the earlier.
    events.on({"20", "21"}, mails);
    events.on({"22"}, goldMails);
    events.on({"15"}, newMail);
}
