/*
 * Lets the player place a lottery bet and lists his bets in two columns, one for each of the odds.
 * The form on the left feeds confirm, which checks the entry, asks for the spending and then
 * clears the fields. The table on the right is filled separately by reload, so a new bet doesn't
 * show up merely because it was confirmed.
 */
#include "gui/lottery/LotteryBet.h"

#include <algorithm>

#include "gui/FormParts.h"
#include "gui/RowList.h"
#include "gui/lottery/LotteryEntry.h"
#include "gui/lottery/LotteryParts.h"
#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/ProgressUtil.h"
#include "util/Records.h"
#include "util/StringUtil.h"

using namespace LotteryParts;

namespace {

// Horizontal values pass through across() where they are used, vertical ones are taken as they
// are. New parts must follow the same split to stay in line.
constexpr float tableLeft = 640, columnWidth = 310;
constexpr float tableBottom = 50, rowsTop = 400, tableTop = 450;

struct LotteryBetData {
    static LotteryBetData read(const json::Value& entry) {
        return {json::fraction(entry, "T"), json::text(entry, "N"), json::gold(entry, "AG")};
    }

    // Decides the column in reload, where it is compared with 3.5.
    double kind = 0;  // its odds
    std::string number;
    std::int64_t gold = 0;
};

void betRow(Node& row, const LotteryBetData& bet, int) {
    const auto [width, height] = row.size();
    // Each row draws its lower and its upper edge, so the last one is closed as well.
    for (const float y : {0.f, height}) addLine(row, {0, y}, width, {70, 39, 0});
    addWall(row, {across(57), 0}, height);
    addLabel(row, bet.number, {across(30), 25},
             {.scale = 0.73f, .color = Color::yellow, .width = across(50)});
    addLabel(row, StringUtil::inGold(bet.gold), {across(183), 25}, {.scale = 0.73f, .width = across(240)});
}

}  // namespace

void LotteryBet::init() {
    addForm();
    addTable();
}

void LotteryBet::addForm() {
    addLabel(*this, CFS("xoso_title"), {across(205), 400}, {.width = across(88)});
    checkX35_ = addKind("X3.5", 358);
    checkX75_ = addKind("X75", 525);
    // Each box sets the other to its opposite, so a change leaves one of them ticked. The handlers
    // look the boxes up when they run, by which time both exist.
    checkX35_->onChange([this](bool selected) { checkX75_->setSelected(!selected); });
    checkX75_->onChange([this](bool selected) { checkX35_->setSelected(!selected); });
    gold_ = addField("xoso_gold_bet", 330, 20);
    // Two characters at most, so the highest number that fits is 99.
    number_ = addField("xoso_number_bet", 260, 2);
    FormParts::addButton(*this, CFS("dat_cuoc"), {across(640) - 240, 170}, [this] { confirm(); });
}

std::shared_ptr<CheckBox> LotteryBet::addKind(const char* caption, float x) {
    addLabel(*this, caption, {across(x), 400});
    const auto box = tickBox();
    // The scale is capped at 1.3 and gets smaller where across() gives less.
    box->setScale(std::min(1.3f, across(1.3f)));
    return put(*this, box, {across(x - 70), 395});
}

std::shared_ptr<EditBox> LotteryBet::addField(const char* caption, float y, int longest) {
    addLabel(*this, CFS(caption), {across(300), y});
    const auto box = EditBox::create({150, 45}, "img/tip_board.png");
    box->setAnchor(0.5f, 0);
    box->setTextColor({38, 11, 0});
    box->setFontSize(24);
    box->setKind(EditBox::Kind::Number);
    box->setLongest(longest);
    // The anchor is at the bottom, so the box begins 30 below the height of its caption: the gold
    // field at 330 starts at 300.
    return put(*this, box, {across(500), y - 30});
}

void LotteryBet::addTable() {
    betsX35_ = addColumn("X3.5", tableLeft, 780);
    betsX75_ = addColumn("X75", tableLeft + columnWidth, 1110);
    for (const float y : {tableBottom, rowsTop, tableTop})
        addLine(*this, {across(tableLeft), y}, across(2 * columnWidth));
    // Walls stand at 640, 950 and 1260 before across(), each 400 high, from the bottom line at 50
    // to the top one at 450.
    for (const float x : {tableLeft, tableLeft + columnWidth, tableLeft + 2 * columnWidth})
        addWall(*this, {across(x), tableBottom}, tableTop - tableBottom);
}

std::shared_ptr<RowList> LotteryBet::addColumn(const char* caption, float left, float captionX) {
    addLabel(*this, caption, {across(captionX), 430});
    const auto list = RowList::create({across(columnWidth), rowsTop - tableBottom}, 40);
    list->setMargin(10, 40);
    return put(*this, list, {across(left), tableBottom});
}

void LotteryBet::reload(const json::Value& bets) {
    std::vector<LotteryBetData> x35, x75;
    // Exact comparison works because 3.5 has an exact binary form. Bets with any other odds go to
    // the second column.
    for (const LotteryBetData& bet : readRecords<LotteryBetData>(bets))
        (bet.kind == 3.5 ? x35 : x75).push_back(bet);
    betsX35_->show(std::move(x35), betRow);
    betsX75_->show(std::move(x75), betRow);
}

void LotteryBet::confirm() {
    using enum LotteryEntry::Kind;
    // The texts go in as typed, and no ticked box gives None, so it is left to the entry to judge
    // them.
    const LotteryEntry entry{number_->text(), gold_->text(),
                             checkX35_->selected()   ? X35
                             : checkX75_->selected() ? X75
                                                     : None};
    // A null refusal means that the entry may go on; otherwise its text key names the message.
    if (const char* refusal = entry.refusal(GameManager::getInstance().user.gold))
        return DialogUtil::showMessageDialog(CFS(refusal));
    // When the spending is not granted the method ends here, and the fields keep their texts for
    // another try.
    if (!Spending::getInstance().ask(Wait::LotteryBet, entry.message())) return;
    ProgressUtil::show(Wait::LotteryBet);
    // Cleared only after the request has been accepted. The ticked odds stay for the next bet.
    gold_->setText("");
    number_->setText("");
}
