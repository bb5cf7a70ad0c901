#pragma once

#include <cstdint>
#include <functional>

#include "gui/betting/ThreeCardTable.h"

// Where things stand at a Pokerquelm table, and what its buttons look like.
namespace PokerquelmLayout {

Seating seating();
TableButtons::Look buttons();
PanelLook panel(const std::function<std::int64_t()>& pot);

Vec2 cardsOf(const Seat& seat);  // the middle of his fan
CardPlace cardPlace(const Seat& seat, bool own, int card, ThreeCardTable::Moment moment);

}  // namespace PokerquelmLayout
