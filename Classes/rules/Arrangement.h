#pragma once

#include <span>

#include "rules/Rows.h"

// Lays thirteen cards out in rows for the player, around one good back row.
namespace rules {

// The back rows to try; the table shuffles them, so that asking again may bring another arrangement.
inline constexpr std::array backRows{RowType::Pair,       RowType::TwoPairs, RowType::ThreeOfAKind,
                                     RowType::Straight,   RowType::Flush,    RowType::FullHouse,
                                     RowType::FourOfAKind};

// The first arrangement that is not foul, row by row; nothing when none of the types gives one.
Codes arrange(const RowGame& game, const Codes& hand, std::span<const RowType> order = backRows);

// The cards on the picked places go to the places from `first` on, the lowest rank first; whoever lay there
// takes the places that are free now.
Codes moved(const Codes& hand, std::vector<int> picked, int first);

// Takes five cards of this type out of the hand, what makes the type first; nothing when it has none.
Codes takeRow(RowType type, Codes& hand);
// Takes the front row out of what is left: the lowest cards of three ranks.
Codes takeFront(Codes& hand);

}  // namespace rules
