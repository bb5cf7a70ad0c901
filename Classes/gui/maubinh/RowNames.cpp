/*
 * Puts a hand into words from the config, as a label while the player arranges and as keys for the
 * showdown's notes. Both build their keys from the same stems: the label adds a plus and the
 * bonus, the notes add the row's number.
 */
#include "gui/maubinh/RowNames.h"

#include <map>

#include "engine/scene/Stage.h"
#include "gui/arranging/SpecialNames.h"
#include "gui/table/cards/HandNames.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"

namespace {

// How the keys of rows with a bonus begin.
std::string stem(rules::RowType type) {
    using enum rules::RowType;
    static const std::map<rules::RowType, std::string> names{
        {ThreeOfAKind, "xam"}, {FullHouse, "culu"}, {FourOfAKind, "tuquy"}, {StraightFlush, "tps"}};
    // at() throws for a type without an entry, so both callers make sure of a bonus first.
    return "binh_" + names.at(type);
}

std::string rowName(const rules::Codes& hand, int row) {
    const rules::RowType type = rules::rowType(rules::cardsOfRow(hand, row));
    const int bonus = rules::bonus(type, row);
    return std::to_string(row) + '.' +
           CFS(bonus > 0 ? stem(type) + '+' + std::to_string(bonus) : nameKey(type));
}

std::string describe(const rules::Codes& hand) {
    // The first match wins: a special name is shown without asking whether the hand is foul.
    if (const std::string name = specialName(rules::mauBinh, hand); !name.empty()) return name;
    if (rules::mauBinh.isFoul(hand)) return CFS("binh_lung");
    return rowName(hand, 1) + '\n' + rowName(hand, 2) + '\n' + rowName(hand, 3);
}

}  // namespace

std::string bonusNoteKey(rules::RowType type, int row) {
    return rules::bonus(type, row) > 0 ? stem(type) + std::to_string(row) : "";
}

void MauBinhRowNames::init() {
    Label::init("", "fonts/normal_40.fnt");
    setAlign(Align::Left);
}

void MauBinhRowNames::show(const rules::Codes& hand) {
    setText(hand.empty() ? "" : describe(hand));
    // At the table it has the room between the window's edge and the own seat.
    const float width = Stage::current().size().width;
    // Fits the text set above, so it must come after it. A window 1280 wide gives a scale of about
    // 0.71 and a width of 217.6.
    scaleToFit(*this, 0.53f * width / 960, 0.17f * width);
}
