/*
 * Judges the three rows of a hand and writes the result on the table. judge() gives one line for
 * each row, which besideBoard() sets next to the large cards and asList() stacks beside the small
 * ones. Both clear the former names first, so either can follow the other.
 */
#include "gui/capsasusun/RowNames.h"

#include <array>

#include "engine/scene/NineSlice.h"
#include "gui/arranging/SpecialNames.h"
#include "gui/capsasusun/PickBoard.h"
#include "gui/table/Seating.h"
#include "gui/table/cards/HandNames.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

struct Line {
    std::string name;
    int bonus = 0;
    bool fits = true;  // it is no stronger than the row behind it
};
using Lines = std::array<Line, 3>;

// A special hand and a foul one have one name, in the middle.
Lines judge(const rules::Codes& hand) {
    Lines lines;
    lines[1].name = specialName(rules::capsaSusun, hand);
    if (!lines[1].name.empty()) return lines;

    // Equal rows still fit. The third row has none behind it, so its fits stays true; a foul hand
    // keeps false for the rows that failed, which gives them their crosses.
    for (const int row : {1, 2})
        lines[row - 1].fits =
            rules::capsaSusun.compare(rules::cardsOfRow(hand, row + 1), rules::cardsOfRow(hand, row)) >= 0;
    if (!lines[0].fits || !lines[1].fits) {
        lines[1].name = CFS("binh_lung");
        return lines;
    }
    for (const int row : {1, 2, 3}) {
        const rules::RowType type = rules::rowType(rules::cardsOfRow(hand, row));
        lines[row - 1] = {CFS(nameKey(type)), rules::bonus(type, row)};
    }
    return lines;
}

std::shared_ptr<RichText> written(const Line& line, const std::string& number = "") {
    const auto text = RichText::create();
    text->setFont("fonts/UVN Van.TTF", 30);
    text->addText(number + line.name + (line.bonus > 0 ? " (" : ""), Color::white);
    if (line.bonus > 0) {
        text->addText('+' + std::to_string(line.bonus), Color::yellow);
        text->addText(")", Color::white);
    }
    return text;
}

}  // namespace

void CapsaSusunRowNames::besideBoard(const rules::Codes& hand) {
    clear();
    const auto mask = put(*this, NineSlice::create("img/capsasusun/mask_black.png", Stage::current().size()),
                          inWindow(.5f, .5f));
    mask->setOpacity(160);
    mask->onTouch({});

    const float card = PickBoard::cardStyle.faceSize().width * shrinking();
    for (int row = 1; const Line& line : judge(hand)) {
        const auto tick = Sprite::create(line.fits ? "img/capsasusun/btn_v.png" : "img/capsasusun/btn_x.png");
        const float width = tick->size().width * shrinking();
        const Vec2 at = PickBoard::largePlace(rules::firstPlace(row++)).at - Vec2{(card + width) / 2 + 5, 0};
        put(*this, tick, at)->setScale(shrinking());
        // The name is centred between the window's edge and the tick. With at.x at 200 and a tick
        // 30 wide it may take 160, from 20 to 180, which leaves 5 before the tick.
        scaleToFit(*put(*this, written(line), {at.x / 2, at.y}), shrinking(), at.x - width - 10);
    }
}

void CapsaSusunRowNames::asList(const rules::Codes& hand) {
    clear();
    const Lines lines = judge(hand);
    for (int row = 1; const Line& line : lines) {
        // A special or foul hand leaves the first name empty, and its single line gets no number.
        const std::string number = lines[0].name.empty() ? "" : std::to_string(row) + ". ";
        // The first row lies 80 above the third.
        const Vec2 at = inWindow(.63f, .18f) + Vec2{0, 40 * static_cast<float>(3 - row++)};
        const auto text = put(*this, written(line, number), at);
        text->setAnchor(0, 0);
        text->setScale(0.8f * shrinking());
    }
}
