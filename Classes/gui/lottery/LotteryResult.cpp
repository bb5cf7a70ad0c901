/*
 * Draws an empty table of prizes once and afterwards changes only its texts. init walks the prizes
 * from the top down, drawing names and lines, and addCells makes one label for each number. reload
 * fills the labels in the order they were made, so the prizes must be listed in the order in which
 * the numbers arrive.
 */
#include "gui/lottery/LotteryResult.h"

#include "gui/lottery/LotteryParts.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

using namespace LotteryParts;

namespace {

constexpr float leftEdge = 20, numbersFrom = 150, rightEdge = 770, top = 500, rowHeight = 50;
constexpr float textScale = 0.72f, textHeight = 30;  // above the line it stands on

// From the top down.
constexpr struct {
    const char* name;
    int rows, cells;
} prizes[]{{"giai_dacbiet", 1, 1}, {"giai_1", 1, 1}, {"giai_2", 1, 2}, {"giai_3", 2, 3},
           {"giai_4", 1, 4},       {"giai_5", 2, 3}, {"giai_6", 1, 3}, {"giai_7", 1, 4}};

// The last cell of a row takes what is left.
float cellWidth(int cells) {
    return 600 / static_cast<float>(cells);
}

}  // namespace

void LotteryResult::init() {
    setScale(0.9f);
    setPosition(across(640) - 355, 5);
    title_ = addLabel(*this, "", {400, 540}, {.scale = textScale});

    float y = top;
    addLine(*this, {leftEdge, y}, rightEdge - leftEdge);
    for (const auto& [name, rows, cells] : prizes) {
        // A prize of one row has its name level with its numbers, 20 below the upper line; with
        // two rows the name stands at the line between them.
        const float middle = rows == 1 ? y - rowHeight + textHeight : y - rowHeight;
        addLabel(*this, CFS(name), {86, middle}, {.scale = textScale, .width = numbersFrom - leftEdge - 8});
        for (int row = 1; row <= rows; ++row) {
            y -= rowHeight;
            // The line between two rows of a prize starts right of the name, so as not to run
            // through it.
            const float from = row == rows ? leftEdge : numbersFrom;
            addLine(*this, {from, y}, rightEdge - from);
            addCells(y, cells);
        }
    }
    // The ten rows of 50 fill the height of 500 exactly. Another row would need a larger top.
    for (const float x : {leftEdge, numbersFrom, rightEdge}) addWall(*this, {x, 0}, top);
}

void LotteryResult::addCells(float y, int count) {
    for (int cell = 0; cell < count; ++cell) {
        const float from = numbersFrom + static_cast<float>(cell) * cellWidth(count);
        // Four cells are 150 wide each, but the last runs from 600 to 770.
        const float to = cell + 1 == count ? rightEdge : from + cellWidth(count);
        if (cell > 0) addWall(*this, {from, y}, rowHeight);
        cells_.push_back(addLabel(*this, "", {(from + to) / 2, y + textHeight}));
    }
}

void LotteryResult::reload(const std::string& date, const std::string& numbers) {
    // Too short to hold a number and its ";": the table keeps what it shows.
    if (numbers.size() < 2) return;
    const auto [day, month, year] = dayMonthYear(date);
    title_->setText(StringUtil::fill(CFS("title_lottery"), {day, month, year}));
    scaleToFit(*title_, textScale, rightEdge - leftEdge);

    std::vector<std::string> drawn = StringUtil::split(numbers, ';');
    drawn.pop_back();  // what follows the last ";" is no number
    // Missing numbers become empty texts and surplus ones are dropped, so each label has an entry.
    drawn.resize(cells_.size());
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        cells_[i]->setText(drawn[i]);
        scaleToFit(*cells_[i], textScale, cellWidth(4));
    }
}
