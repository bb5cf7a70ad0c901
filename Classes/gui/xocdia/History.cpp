#include "gui/xocdia/History.h"

#include <algorithm>

#include "gui/dice/Fit.h"
#include "rules/CoinBowl.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr float columns[]{90, 128, 166, 202, 236, 270, 308, 346, 382, 415};
constexpr float rows[]{156, 112, 68, 24};
// Against their names.
constexpr const char *evenDot = "img/xocdia/le.png", *oddDot = "img/xocdia/chan.png";

void writeCount(Label& label, const char* key, std::ptrdiff_t count) {
    constexpr float room = 68;
    label.setText(StringUtil::fill(CFS(key), {count}));
    scaleToFit(label, 0.67f, room);
}

}  // namespace

void TableResult::init() {
    setScale(shrunk(0.9f));
    const auto board = put(*this, Sprite::create("img/xocdia/ketqua.png"), {});
    board->setAnchor(0, 0);
    setSize(board->size());
    for (std::size_t i = 0; i < dots_.size(); ++i) {
        dots_[i] =
            put(*board, Sprite::create(oddDot), {columns[i / std::size(rows)], rows[i % std::size(rows)]});
        dots_[i]->setScale(0.8f);
    }
    evenCount_ = addLabel(*board, "", {36, 135}, {.color = Color::yellow});
    oddCount_ = addLabel(*board, "", {36, 44});
    for (const auto& count : {evenCount_, oddCount_}) count->setAlign(Align::Center);
    show();
}

void TableResult::setImgResult(const std::string& results) {
    even_.clear();
    for (const char digit : StringUtil::cutStringBy(results)) remember(digit - '0');
    show();
}

void TableResult::addResult(int result) {
    remember(result);
    show();
}

void TableResult::remember(int result) {
    if (even_.size() == dots_.size()) even_.pop_front();
    even_.push_back(rules::winsXocDia(rules::evenArea, result));
}

void TableResult::show() {
    for (std::size_t i = 0; i < dots_.size(); ++i) {
        dots_[i]->setVisible(i < even_.size());
        if (i < even_.size()) dots_[i]->setPicture(even_[i] ? evenDot : oddDot);
    }
    writeCount(*evenCount_, "label_chan", std::ranges::count(even_, true));
    writeCount(*oddCount_, "label_le", std::ranges::count(even_, false));
}
