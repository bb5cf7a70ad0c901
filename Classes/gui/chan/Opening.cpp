/*
 * Plays the start of a hand with sprites of its own and then removes itself. The flights and the
 * turn run side by side and fit together by their delays alone.
 */
#include "gui/chan/Opening.h"

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/chan/Seat.h"
#include "util/Layout.h"

namespace {

constexpr Vec2 piles[]{{0, -120}, {120, 0}, {0, 120}, {-120, 0}};
constexpr int backs = 40;
constexpr int backsInASecond = 20;  // two fly at a time
constexpr int scatter = 25;
constexpr double flight = 0.2;  // s

float astray() {
    // A whole number from -25 to 25.
    return static_cast<float>(Random::below(2 * scatter + 1) - scatter);
}

}  // namespace

void ChanOpening::init(int shownCard, int shownAt, int beginsAt) {
    // Only pictures: the shown card may be in the player's own hand as well.
    const auto addCard = [this](int code) {
        const auto card = put(*this, Sprite::create(chanCards.picture(code)), {});
        card->setScale(0.5f);
        return card;
    };
    Vec2 topOfPile;
    for (int i = 0; i < backs; ++i) {
        const Vec2 off{astray(), astray()};
        const int place = i % static_cast<int>(std::size(piles));
        const Vec2 to = piles[place] + off;
        // Later backs overwrite this, so it ends as the spot of the pile's last one.
        if (place == shownAt) topOfPile = to;
        // Backs 0 and 20 start together; the last lands after 0.95 + 0.2 seconds.
        addCard(CardSprite::faceDown)
            ->run(sequence(delay(double(i % backsInASecond) / backsInASecond),
                           together(moveTo(flight, to), rotateTo(flight, off.x))));
    }
    addCard(shownCard)->run(sequence(delay(1), moveTo(flight, topOfPile)));
    // Shown at 2 and beginning at 1 gives 90 degrees.
    const auto degrees = static_cast<float>(90 * (shownAt - beginsAt));
    // Ends after 1.2 + 1 + 0.2 = 2.4 seconds, within the promised 2.5.
    run(sequence(delay(1 + flight), rotateTo(1, degrees), delay(0.2), removeSelf()));
}
