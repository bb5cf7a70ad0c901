/*
 * Throws bets onto a heap as single chips and later shares those same chips out. bet records each
 * chip with its value, and payOut uses these records up, so no chip goes to two winners.
 */
#include "gui/pokerquelm/PotChips.h"

#include <utility>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "engine/scene/Sprite.h"
#include "rules/Chips.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr Vec2 heapReach{90, 36}, winnerReach{17, 17};  // to each side
constexpr int largeFrom = 100'000;                      // these lie on top
constexpr double jump = 1.2;

Vec2 somewhereAbout(Vec2 point, Vec2 reach) {
    return point + Vec2{Random::between(-reach.x, reach.x), Random::between(-reach.y, reach.y)};
}

}  // namespace

void PotChips::bet(Vec2 from, std::int64_t amount) {
    for (const int value : rules::potChips(amount)) {
        const bool large = value >= largeFrom;
        const auto chip =
            put(*this, Sprite::create(StringUtil::fill("img/quelmgame/money/%d.png", {value})), from, large);
        chip->setScale(large ? 1 : 1.05f);
        chip->setRotation(Random::between(-50.f, 130.f));
        chip->run(
            eased(cubicOut, jumpTo(jump, somewhereAbout(Stage::current().size().middle(), heapReach), 50)));
        heap_.push_back({chip, value});
    }
}

void PotChips::payOut(const std::vector<Winner>& winners) {
    for (const Winner& winner : winners) {
        std::int64_t left = winner.win;
        // The heap is emptied first, because chips that are passed over go back into it for the
        // next winner.
        for (const Chip& chip : std::exchange(heap_, {})) {
            // A win of 300 from chips of 100, 500 and 100 takes both hundreds and leaves the 500.
            // The last winner takes everything.
            if (chip.value > left && &winner != &winners.back()) {
                heap_.push_back(chip);
                continue;
            }
            left -= chip.value;
            // Waiting for one jump lets chips that were just bet land first.
            chip.sprite->run(sequence(delay(jump), moveTo(0.8, somewhereAbout(winner.at, winnerReach))));
            chip.sprite->run(sequence(delay(jump + 0.7), fadeOut(0.1), removeSelf()));
        }
    }
    for (const Chip& chip : std::exchange(heap_, {})) chip.sprite->run(sequence(delay(3), removeSelf()));
}

void PotChips::clear() {
    heap_.clear();
    removeAll();
}
