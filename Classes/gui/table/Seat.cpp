/*
 * A change of gold is stored in the player's record, shown on his widget, and floats up from the
 * seat as a signed amount.
 */
#include "gui/table/Seat.h"

#include <cstdlib>
#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

void goldEffec(Node& seat, std::int64_t amount) {
    const bool lost = amount < 0;
    // Made a double before abs(), as the lowest 64-bit integer has no positive counterpart.
    const auto label = amountLabel(
        (lost ? "-" : "+") + StringUtil::formatMoneyNumber(std::abs(static_cast<double>(amount))), lost);
    label->setOpacity(0);
    label->setName("rising gold");
    // Looked up before this label is added, or it would find itself.
    if (seat.child(label->name())) label->setPosition(0, -30);  // behind what he got a moment ago
    seat.add(label, 10);
    const auto rise = eased(easeOut(2), moveBy(3, {0, 50}));
    label->run(sequence(delay(2), fadeIn(0.5), scaleTo(0.15, 1), scaleTo(0.1, 0.8), delay(0.5),
                        together(sequence(delay(2), fadeOut(1.8)), rise), removeSelf()));
}

void updateGoldWithAnimation(const Seat& seat, std::int64_t gold) {
    // From 500 to 300, the old value comes back and -200 rises.
    const std::int64_t before = std::exchange(seat.player->gold, gold);
    seat.view->setMoney(gold);
    goldEffec(*seat.view, gold - before);
}
