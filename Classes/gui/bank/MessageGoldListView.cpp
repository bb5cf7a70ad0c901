/*
 * Shows the letters that bring gold as a table under a row of column titles. The rows are taken
 * from the shared Mail store at each reload, so a change there appears only after reloadData().
 * Claiming a letter, from its row or from outside, goes through claim(), which reloads by itself.
 */
#include "gui/bank/MessageGoldListView.h"

#include <utility>

#include "engine/scene/NineSlice.h"
#include "engine/scene/Stage.h"
#include "gui/mail/LetterTable.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr LetterTable::Layout layout{
    .height = 400,
    .row = {1200, 100},
    .plate = {1200, 90},
    .sender = {.at = {200, 50}},
    .text = {.at = {650, 45}},
    .date = {.at = {1100, 48}},
    .longestSender = 16,
    .shownText = [](const std::string& text) { return StringUtil::cutString(text, 40); },
    .unreadDate = Color::white,
    .caption = "receive",
    .captionScale = 0.62f,
    .buttonAt = {50, 44},
    .button = {96, 63},
};

constexpr std::pair<const char*, float> columns[]{{"nguoi_gui", 200}, {"noi_dung", 600}, {"ngay_gui", 1090}};

}  // namespace

void MessageGoldListView::init(std::function<void(const MailPtr&)> open) {
    const auto header = NineSlice::create("img/edit_box.png", layout.plate);
    header->setScale(across(1));
    header->setPosition(across(640), 455);
    for (const auto& [title, x] : columns) addLabel(*header, CFS(title), {x, 48});

    table_ = make<LetterTable>(layout, std::move(open), [this](const MailPtr& letter) { claim(letter); });
    // The header must have its scale and position by now, because the table is placed from its
    // box: same left edge, and its own height of 400 further down.
    const Rect above = header->boundingBox();
    table_->setPosition(above.x, above.y - layout.height);
    add(table_);
    add(header);
}

void MessageGoldListView::reloadData() {
    const Mail& store = Mail::getInstance();
    // The safe has no note as large as these, so this is the only way to get them back.
    Mails letters = store.safe5M;
    // The letters from safe5M stay on top and the other gold letters follow. Both are copied, so
    // the store's lists remain as they are.
    letters.insert(letters.end(), store.goldMails.begin(), store.goldMails.end());
    table_->show(std::move(letters));
}

void MessageGoldListView::claim(const MailPtr& letter) {
    Mail::getInstance().take({letter});
    reloadData();
}
