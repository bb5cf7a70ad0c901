/*
 * Turns touches on the open board into picks and moves of cards. touched() picks a card, carried()
 * moves the picked ones with the finger and works out their targets, and dropped() either ends a
 * tap or rearranges the order. The state is in picked_, targets_ and dragging_, and showPicks()
 * draws frames, tints and ghosts anew from it, so it has to follow a change of these.
 */
#include "gui/capsasusun/PickBoard.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "engine/scene/Skeleton.h"
#include "gui/capsasusun/Effects.h"
#include "gui/table/Seating.h"
#include "rules/Arrangement.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

using rules::holds;

namespace {

// Target frames lie above the resting cards and below the carried ones, which are at 100 to 112;
// the frames of picked cards lie above both.
enum Z {
    Ghosts = -1,
    TargetFrames = 50,
    PickedCards = 100,
    PickedFrames = 200
};  // the others lie at 0 to 12
enum Tag { Pick = 1, Flash };

constexpr std::size_t mostPicked = 5;
constexpr float tremble = 10;  // so far a finger moves before it drags

}  // namespace

CardPlace PickBoard::largePlace(int place) {
    const auto [width, height] = cardStyle.faceSize() * shrinking();
    const Vec2 fromMiddle{width * static_cast<float>(rules::columnOf(place) - 2),
                          height * static_cast<float>(2 - rules::rowOf(place))};
    return {inWindow(.55f, .5f) + fromMiddle, shrinking()};
}

void PickBoard::init() {
    RowsBoard::init(cardStyle);
}

std::optional<int> PickBoard::placeAt(Vec2 point) const {
    const Size card = cardStyle.faceSize() * shrinking();
    for (int i = rules::cardsInRows - 1; i >= 0; --i) {
        const Vec2 corner = largePlace(i).at - card.middle();
        if (Rect{corner.x, corner.y, card.width, card.height}.contains(point)) return i;
    }
    return {};
}

bool PickBoard::touched(Vec2 point) {
    const std::optional<int> hit = placeAt(point);
    if (!hit) return false;
    touched_ = *hit;
    dragging_ = false;
    wasPicked_ = holds(picked_, touched_);
    // Unpicking waits for dropped(), since this touch may still become a drag of the picked cards.
    if (wasPicked_) return true;

    // A sixth pick starts anew with that card alone.
    if (picked_.size() == mostPicked) picked_.clear();
    picked_.push_back(touched_);
    std::ranges::sort(picked_, {}, [](int place) { return std::pair(rules::columnOf(place), place); });
    showPicks();
    return true;
}

void PickBoard::carried(const Touch& touch) {
    if (!dragging_ && (touch.point - touch.start).length() < tremble) return;
    // Measured from the touched card's place, so that card centres on the finger and the others
    // keep their distances to it.
    const Vec2 way = touch.point - largePlace(touched_).at;
    Vec2 sum;
    for (const int picked : picked_) {
        const Vec2 at = largePlace(picked).at + way;
        cards()[picked]->setPosition(at);
        sum += at;
    }
    const std::vector<int> targets = targetsAround(sum / static_cast<float>(picked_.size()));
    if (dragging_ && targets == targets_) return;
    dragging_ = true;
    targets_ = targets;
    showPicks();
}

// The touched card is meant for the place under their middle, as far as the row has room for the others.
std::vector<int> PickBoard::targetsAround(Vec2 middle) const {
    const std::optional<int> under = placeAt(middle);
    if (!under) return {};
    // Two cards leave 3 spare places in a row of five. With the second one touched and column 4
    // under the middle, they start at 4 - 1 = 3 and take columns 3 and 4; over column 0 they start
    // at 0. Four cards find no room in a row of three.
    const int row = rules::rowOf(*under), spare = rules::rowLength(row) - static_cast<int>(picked_.size());
    if (spare < 0) return {};
    const auto before = static_cast<int>(std::ranges::find(picked_, touched_) - picked_.begin());
    std::vector<int> targets(picked_.size());
    std::iota(targets.begin(), targets.end(),
              rules::firstPlace(row) + std::clamp(rules::columnOf(*under) - before, 0, spare));
    return targets;
}

void PickBoard::dropped() {
    if (!dragging_) {
        if (wasPicked_) std::erase(picked_, touched_);
        return showPicks();
    }
    if (targets_.empty()) return lay(order(), 0);

    // A row that cards leave gets others in exchange, so it is judged as well as the target's; the
    // set flashes each row once.
    std::set rows{rules::rowOf(targets_.front())};
    for (const int picked : picked_) rows.insert(rules::rowOf(picked));
    rearrange(rules::moved(order(), picked_, targets_.front()), 0.12, easeIn(2));
    SoundManager::playSFX("sounds/capsasusun/poker_move.mp3");
    for (const int row : rows) flash(row);
}

void PickBoard::letGo() {
    picked_.clear();
    targets_.clear();
    dragging_ = false;
    showPicks();
    removeTagged(Flash);
}

// Grey and framed are the picked cards; in a drag, the places they would take.
void PickBoard::showPicks() {
    removeTagged(Pick);
    const auto mark = [this](const std::shared_ptr<Node>& node, int place, int z) {
        put(*this, node, largePlace(place).at, z)->setScale(shrinking());
        node->setTag(Pick);
    };
    for (int place = 0; const CardPtr& card : cards()) {
        const bool picked = holds(picked_, place), target = holds(targets_, place);
        card->setZ(picked ? PickedCards + place : place);
        card->setColor((dragging_ ? target && !picked : picked) ? Color::grey : Color::white);
        if (dragging_ ? target : picked)
            mark(Sprite::create("img/capsasusun/03.png"), place, dragging_ ? TargetFrames : PickedFrames);
        // The faint copy marks the place while its card is carried away.
        if (picked) {
            const CardPtr ghost = CardSprite::create(cardStyle, order()[place]);
            ghost->setOpacity(50);
            mark(ghost, place, Ghosts);
        }
        ++place;
    }
}

void PickBoard::flash(int row) {
    using enum rules::RowType;
    // By row: the first needs at least a pair, the second three of a kind, the third a straight.
    constexpr rules::RowType strong[]{Pair, ThreeOfAKind, Straight};
    if (rules::rowType(rules::cardsOfRow(order(), row)) < strong[row - 1]) return;
    const Vec2 middle = largePlace(rules::firstPlace(row) + rules::rowLength(row) / 2).at;
    playFigure(*this, row == 1 ? "3la_flash" : "5la_flash", middle)->setTag(Flash);
}
