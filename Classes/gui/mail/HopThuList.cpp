/*
 * Shows one of the store's letter lists and lets the player delete from it. The node only points
 * at the list, while the table gets a copy, so refresh must follow each change in the store. show
 * has to come before the first refresh, as letters_ starts out null.
 */
#include "gui/mail/HopThuList.h"

#include <utility>

#include "engine/scene/Stage.h"
#include "gui/mail/LetterTable.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr LetterTable::Layout layout{
    .height = 500,
    .row = {1200, 190},
    .plate = {1000, 170},
    .sender = {.at = {20, 147}, .anchor = {0, 0.5f}},
    .text = {.at = {80, 120}, .anchor = {0, 1}},
    .date = {.at = {550, 147}, .anchor = {0, 0.5f}},
    .longestSender = 40,
    .shownText = [](const std::string& text) { return StringUtil::cutStringSpace(text, 180); },
    .unreadDate = Color::grey,
    .caption = "xoa",
    .captionScale = 0.67f,
    .buttonAt = {940, 130.5f},
    .button = {108, 55},
};

}  // namespace

void HopThuList::init(std::function<void(const MailPtr&)> open) {
    const Size window = Stage::current().size();
    table_ = make<LetterTable>(layout, std::move(open),
                               [this](const MailPtr& letter) { askToDelete(letter->id); });
    table_->setTopDown(true);
    table_->setPosition((window.width - table_->size().width) / 2, 0);
    add(table_);
    emptyLabel_ = addLabel(*this, CFS("k_co_thu"), window.middle(), {.scale = 0.75f});
}

void HopThuList::show(const Mails& letters) {
    // Compares addresses, not contents: the same list with new letters keeps its place, while
    // changing from system to player letters goes to the top.
    const bool another = std::exchange(letters_, &letters) != &letters;
    refresh();
    if (another) table_->setOffset(table_->lowestOffset());
}

void HopThuList::refresh() {
    table_->show(*letters_);
    emptyLabel_->setVisible(letters_->empty());
}

// By its number: a new list may come while the question is open.
void HopThuList::askToDelete(int id) {
    DialogUtil::showConfirmDialog(CFS("do_u_want_delete"), this, [this, id] { xoathu(id); });
}

void HopThuList::xoathu(int id) {
    Mail& store = Mail::getInstance();
    // Collected afresh from both lists, since the letter that was touched may have been replaced
    // by a newer object with the same number. If neither list has it any more, take gets an empty
    // list and does nothing.
    Mails meant;
    for (const Mails* letters : {&store.systemMails, &store.playerMails})
        for (const MailPtr& letter : *letters)
            if (letter->id == id) meant.push_back(letter);
    // take leaves the unread count alone, so a letter deleted unread is counted off here.
    for (const MailPtr& letter : meant) Mail::countAsRead(*letter);
    store.take(meant);
    refresh();
}
