/*
 * Decides from two fields of GameManager whether letters or gold have come, and asks the player
 * whether to open them. Either answer clears both fields; until then the notice stands. For gold,
 * the list of letters may have to be fetched first.
 */
#include "gui/lobby/MailPrompt.h"

#include <utility>

#include "gui/Features.h"
#include "gui/mail/Mail.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/SoundManager.h"

namespace {

enum class Come { Nothing, Letters, Gold };

Come whatCame() {
    const GameManager& state = GameManager::getInstance();
    // A noticeMail other than 0 outweighs noticeKind. Its last two digits decide: 305 leaves 5 and
    // means letters, 300 leaves 0 and means gold.
    if (state.noticeMail != 0) return state.noticeMail % 100 != 0 ? Come::Letters : Come::Gold;
    return state.noticeKind == 1 ? Come::Letters : state.noticeKind == 2 ? Come::Gold : Come::Nothing;
}

void forget() {
    GameManager::getInstance().noticeMail = GameManager::getInstance().noticeKind = 0;
}

}  // namespace

void MailPrompt::show(Node* bar) {
    const Come come = whatCame();
    if (come == Come::Nothing) return;
    // The bank shows the list; while there is none, an answer brings us back here, and it may be empty too.
    const int notice = GameManager::getInstance().noticeMail;
    if (come == Come::Gold && notice != 0 && Mail::getInstance().goldMails.empty()) {
        // Stores the notice and asks only if it is a new one, so an empty answer does not set off
        // the same request again and again.
        if (std::exchange(askedFor_, notice) != notice) Mail::askFor(Mail::List::Gold);
        return;
    }
    const auto open = [come] {
        forget();
        if (come == Come::Letters) SoundManager::click();
        openFeature(come == Come::Letters ? Feature::Mailbox : Feature::Bank);
    };
    DialogUtil::showConfirmDialog(CFS(come == Come::Letters ? "has_mail_show_system" : "has_mail_show_gold"),
                                  bar, open, forget);
}
