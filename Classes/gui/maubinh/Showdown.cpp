/*
 * Works out what the showdown tells of each hand: its badge, row names, notes and amounts by row.
 * The own hand is compared with each other one, but the others not among themselves; without an
 * own hand no row is compared. Points are counted from the other hand's side, so what it gains the
 * own hand loses.
 */
#include "gui/maubinh/Showdown.h"

#include <algorithm>

#include "gui/maubinh/RowNames.h"
#include "gui/table/cards/HandNames.h"
#include "util/ConfigLoader.h"

namespace {

using Hand = MauBinhShowdown::Hand;
using Sweep = MauBinhShowdown::Sweep;

void note(Hand& hand, const std::string& text) {
    hand.notes += (hand.notes.empty() ? "" : ", ") + text;
}

std::string badgeOf(const Hand& hand) {
    constexpr const char* keys[]{"binh_3sanh",       "binh_3thung",       "binh_6doi",
                                 "binh_binhdonghoa", "binh_binhsanhrong", "binh_sanhrongdonghoa"};
    if (hand.foul) return CFS("binh_lung");
    // The number picks its key by the distance from firstSpecial, so the keys must stay in the
    // order of the numbers.
    return rules::isSpecialNumber(hand.special) ? CFS(keys[hand.special - rules::firstSpecial]) : "";
}

void nameRow(Hand& hand, int row) {
    const rules::Codes cards = rules::cardsOfRow(hand.cards, row);
    // A row that is skipped here gets no name key, and compareRow() then leaves it out.
    if (!hand.isCommon() || rules::holds(cards, 0)) return;
    const rules::RowType type = rules::rowType(cards);
    hand.rows[row - 1].nameKey = nameKey(type);
    if (const std::string key = bonusNoteKey(type, row); !key.empty()) note(hand, CFS(key));
}

int pointsAgainst(const Hand& own, const Hand& other, int row) {
    return rules::mauBinh.points(rules::cardsOfRow(other.cards, row), rules::cardsOfRow(own.cards, row), row);
}

// A tie before the last row counts as not lost.
void checkSweep(Hand& own, Hand& other) {
    if (!std::ranges::all_of(other.rows, &MauBinhShowdown::Row::nameKey)) return;
    const auto lost = std::ranges::count_if(std::array{1, 2, 3},
                                            [&](int row) { return pointsAgainst(own, other, row) < 0; });
    // Points of -1, 0 and -1 make two lost rows and no sweep; 0, 1 and 2 make none lost, so the
    // other hand sweeps. The six below is noted as text and changes no amount.
    if (lost != 0 && lost != 3) return;
    other.sweep = lost == 3 ? Sweep::Won : Sweep::Lost;
    Hand& winner = lost == 3 ? own : other;
    Hand& loser = lost == 3 ? other : own;
    note(winner, CFS("binh_thang") + ' ' + loser.name + "(+6)");
    note(loser, CFS("binh_thua") + ' ' + winner.name + "(-6)");
}

void compareRow(Hand& own, Hand& other, int row, std::int64_t stake) {
    constexpr const char* tieKeys[]{"binh_hoa1", "binh_hoa2", "binh_hoa3"};
    if (!own.rows[row - 1].nameKey || !other.rows[row - 1].nameKey) return;
    const int points = pointsAgainst(own, other, row);
    other.rows[row - 1].amount = points * stake;
    // The other hand meets one opponent, the own hand several, so its amount adds up. With a stake
    // of 100, points of 2 and -1 give the others 200 and -100, and the own row -100.
    own.rows[row - 1].amount -= points * stake;
    if (points == 0) {
        note(other, CFS(tieKeys[row - 1]) + own.name);
        note(own, CFS(tieKeys[row - 1]) + other.name);
    } else if (row == 3) {
        checkSweep(own, other);
    }
}

}  // namespace

MauBinhShowdown::MauBinhShowdown(const std::vector<RowsResult>& results, const std::string& ownName,
                                 std::int64_t stake) {
    for (const RowsResult& result : results) {
        Hand& hand = hands.emplace_back(Hand{result});
        hand.notes = hand.badge = badgeOf(hand);
    }
    const auto own = std::ranges::find(hands, ownName, &Hand::name);
    plays = own != hands.end();
    // All hands are named in a row before any is compared, since compareRow() needs both names.
    // Going row by row also has all three rows named when checkSweep() asks for them.
    for (const int row : {1, 2, 3}) {
        for (Hand& hand : hands) nameRow(hand, row);
        for (Hand& other : hands)
            if (plays && &other != &*own) compareRow(*own, other, row, stake);
    }
}
