/*
 * Puts a list of lines over a plate and writes each bet into it as one line of name and amount.
 */
#include "gui/unopened/BienGioiDetail.h"

#include "engine/scene/Sprite.h"
#include "gui/pokdeng/SideBet.h"

void BienGioiDetail::init() {
    add(Sprite::create("img/setting_10.png"), 2);
    add(lines = make<LineList>(Size{366, 180}, 0.7f), 4);
}

void BienGioiDetail::addData(std::int64_t amount, const std::string& name) {
    lines->addLine(sideBetText(name, "\n : ", static_cast<double>(amount)));
}
