/*
 * Lists the winners in a scrolling table under fixed headings. init draws the frame, headings and
 * column walls once. reload turns the service's list into records and hands them to the list
 * together with winnerRow, which writes one record into one row.
 */
#include "gui/lottery/LotteryTop.h"

#include "gui/RowList.h"
#include "gui/lottery/LotteryParts.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Records.h"
#include "util/StringUtil.h"

using namespace LotteryParts;

namespace {

constexpr const char* font = "fonts/normal_50.fnt";
constexpr Rect table{200, 15, 1024, 400};

constexpr struct {
    const char* text;
    float x;
} headings[]{{"xoso_top_view1", 384}, {"xoso_top_view2", 794}, {"xoso_top_view3", 1088}};

struct LotteryTopData {
    static LotteryTopData read(const json::Value& entry) {
        return {json::text(entry, "N"), json::gold(entry, "AG"), json::text(entry, "T")};
    }

    std::string name;
    std::int64_t gold = 0;
    std::string time;
};

// Places count from the row's left end, which lies at 200 on the page. So the gold at 580 stands
// at 780, midway between the walls at 600 and 960. Each width is a little less than its column,
// which keeps long texts off the walls.
void winnerRow(Node& row, const LotteryTopData& win, int) {
    const auto write = [&row](const std::string& text, float x, float width) {
        addLabel(row, text, {x, 33}, {.scale = 0.65f, .width = across(width), .font = font});
    };
    const auto [day, month, year] = dayMonthYear(win.time);
    addLine(row, {0, 0}, row.size().width);
    write(StringUtil::cutString(win.name, 16), across(140) + 50, 360);
    write(StringUtil::inGold(win.gold), across(580), 340);
    // Written with the day first: "3/15/2024" is shown as "15/3/2024".
    write(day + '/' + month + '/' + year, across(895), 240);
}

}  // namespace

void LotteryTop::init() {
    setPosition(-50, 0);
    for (const auto& [text, x] : headings)
        addLabel(*this, CFS(text), {across(x), 460}, {.scale = 0.8f, .color = headingColor, .font = font});
    list_ = RowList::create({across(table.width), table.height}, 60);
    list_->setMargin(0, 80);
    put(*this, list_, {across(table.x), table.y});
    // The last wall is moved in by 2, the thickness of a line, so that it ends flush with the
    // table.
    for (const float x : {table.x, 600.f, 960.f, table.right() - 2})
        addWall(*this, {across(x), table.y}, table.height);
    for (const float y : {table.y, table.top()}) addLine(*this, {across(table.x), y}, across(table.width));
}

void LotteryTop::reload(const json::Value& winners) {
    list_->show(readRecords<LotteryTopData>(winners), winnerRow);
}
