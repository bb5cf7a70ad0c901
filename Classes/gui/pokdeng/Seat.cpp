#include "gui/pokdeng/Seat.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "gui/table/parts/KeepInWindow.h"
#include "util/Layout.h"
#include "util/TakeAway.h"

namespace {

// From each place to its second card, in widths and heights of a face; and from there to its bet.
constexpr struct {
    Vec2 toCards, toBet;
} ways[]{{{0, .9685f}, {0, 130}},     {{-.23f, .6f}, {0, 80}},    {{-.85f, .4f}, {30, 80}},
         {{-.85f, .02f}, {-30, -80}}, {{-.55f, -.55f}, {0, -80}}, {{.55f, -.55f}, {0, -80}},
         {{.85f, .02f}, {30, -80}},   {{.85f, .4f}, {-30, 80}},   {{.23f, .6f}, {0, 80}}};
constexpr float ownStep = 53.3f, otherStep = 24;
// Of a back, and of the own faces. Four hands lie side by side, and the own one in their midst.
constexpr float fullScale = 16.f / 15, otherScale = 0.8f;
constexpr int mostChips = 6;

std::string badge(const char* kind, int number) {
    return std::string("img/pokdeng/") + kind + std::to_string(number) + ".png";
}

}  // namespace

CardPlace PokdengSeat::cardPlace(int card) const {
    const Size face = style.faceSize();
    const Vec2 way = ways[place].toCards;
    const float step = place == 0 ? ownStep : otherStep;
    return {at + Vec2{across(way.x * face.width + (card - 1) * step), way.y * face.height},
            place == 0 ? across(fullScale) : shrinking() * otherScale};
}

// A little further apart than the backs, so that every rank shows.
CardPlace PokdengSeat::openPlace(int card) const {
    const CardPlace back = cardPlace(card);
    const float small = 0.55f * back.scale;
    return {back.at + Vec2{(card - 1) * 0.1f * small * style.faceSize().width, 0},
            small + 0.1f * shrinking()};
}

void PokdengSeat::open(const rules::Codes& codes, double seconds) const {
    for (int i = 0; i < std::min(std::ssize(cards), std::ssize(codes)); ++i) {
        CardSprite& card = *cards[i];
        if (!style.deck->card(codes[i]) || card.code() == codes[i]) continue;
        card.setZ(openZ(i));
        if (seconds > 0) {
            openPlace(i).turnUp(card, codes[i], seconds);
        } else {
            openPlace(i).lay(card);
            card.show(codes[i]);
        }
    }
}

Vec2 PokdengSeat::betPlace() const {
    const Vec2 way = ways[place].toBet;
    // The own cards grow with the window.
    return cardPlace(1).at + Vec2{across(way.x), place == 0 ? across(way.y) : way.y};
}

void PokdengSeat::placeBet(std::int64_t amount, std::int64_t stake) {
    takeAway(heap);
    bet = std::max<std::int64_t>(0, amount);
    hasBet = true;
    showGold();
    if (bet == 0 || stake <= 0) return;

    heap = put(*view->parent(), Node::create(), betPlace(), chipsZ);
    for (int i = 0; i < std::min<std::int64_t>(bet / stake + 1, mostChips); ++i) {
        const auto one = put(*heap, Sprite::create(chip), at - betPlace() + Vec2{0, 3.f * i - 90});
        one->setScale(0.3f);
        one->run(sequence(delay(0.05 * i), moveTo(0.1, {0, 0.03f * i * one->size().height})));
    }
}

void PokdengSeat::dropBet() {
    takeAway(heap);
    bet = 0;
    hasBet = hasSideBet = false;
    showGold();
}

// Beside the upper corner that is nearer to the window's edge, clear of name, amount and pok badge.
void PokdengSeat::showRate(Node& marks, int rate) {
    takeAway(rateBadge);
    if (rate < 2 || !Pictures::exists(badge("x", rate))) return;
    const auto picture = Sprite::create(badge("x", rate));
    Vec2 corner = view->size().middle() * scale + Vec2{picture->size().width / 2, 0};
    if (at.x <= Stage::current().size().width / 2) corner.x = -corner.x;
    rateBadge = put(marks, picture, at + corner);
    keepInWindow(*rateBadge);
    rateBadge->run(scaleTo(0.5, 1.05f));
}

void PokdengSeat::showPok(Node& marks, int points) {
    if (points != 8 && points != 9) return;
    takeAway(pokBadge);
    pokBadge = put(marks, Sprite::create(badge("pok", points)), at + Vec2{0, 77}, -1);
}

void PokdengSeat::dropBadges() {
    takeAway(rateBadge);
    takeAway(pokBadge);
}
