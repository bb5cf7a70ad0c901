/*
 * Moves cards between the fan, the rows and the pairs of the seats. Every move takes its cards out
 * of their old place with take, appends them to a list of a seat or removes them, and then calls
 * layOut, which works out all positions anew from those lists. The lists decide where a card
 * belongs, and this node shows it, so both have to change together.
 */
#include "gui/chan/Cards.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/SeatedTable.h"
#include "rules/Chan.h"
#include "util/Layout.h"

namespace {

// Where cards begin, in parts of the window, and which way they grow.
struct Line {
    float x, y, way;
    // A negative up leads downwards, which the further lines of a row use.
    Vec2 at(int column, int up) const {
        constexpr Vec2 apart{40, 50};
        return inWindow(x, y) + Vec2{way * apart.x * float(column), apart.y * float(up)} * shrinking();
    }
};
constexpr float right = 1, left = -1;
constexpr struct {
    Line row, pairs;
} places[]{
    {{.70f, .20f, right}, {.14f, .14f, right}},
    {{.86f, .47f, left}, {.98f, .68f, left}},
    {{.43f, .83f, left}, {.57f, .80f, right}},
    {{.14f, .47f, right}, {.02f, .68f, right}},
};
// Used for the own seat alone, and also when fewer than two are seated.
constexpr Line bottomRowOfTwo{.70f, .24f, right};  // at a table of two the rows get longer
constexpr int rowLength = 6;

constexpr int rowsZ = 1, pairsZ = 200;  // above the fan; a row has at most a hundred cards
constexpr float lastScale = 1.15f;
constexpr double glide = 0.2, straightening = 0.3;  // s

constexpr float winnerScale = 0.8f;
constexpr Vec2 winnerApart{32, 96};
constexpr double winnerGlide = 0.3;

bool isCard(int code) {
    return static_cast<bool>(chanCards.deck->card(code));
}

// Height in the stack and size change at once; only the position glides.
void glideTo(CardSprite& card, Vec2 point, int z, float scale) {
    card.setZ(z);
    card.setScale(scale * shrinking());
    card.run(moveTo(glide, point));
}

}  // namespace

void ChanCards::init(const SeatedTable& table) {
    table_ = &table;
    fan_ = put(*this, make<ChanHand>(), {});
}

Vec2 ChanCards::pile() {
    return inWindow(.5f, .55f);
}

void ChanCards::clear() {
    for (ChanSeat* seat : table_->seats<ChanSeat>()) dropCardsOf(*seat);
    // This takes the fan off as well. The member fan_ keeps it alive until it is added again.
    removeAll();
    add(fan_);
    fan_->show({});
    laidLast_ = 0;
}

void ChanCards::dropCardsOf(ChanSeat& seat) {
    // The list is emptied before its cards are removed, so the seat keeps none that have left the
    // table.
    for (auto* cards : {&seat.row, &seat.pairs})
        for (const CardPtr& card : std::exchange(*cards, {})) card->remove();
}

// Looks in the fan, then among the cards lying here, and makes a new one last. The result is in no
// seat's list any more: the caller has to put it into one or remove it.
CardPtr ChanCards::take(int code, Vec2 from) {
    if (const CardPtr card = fan_->give(code)) {
        add(card);
        // Cards in the fan are tilted; on the table they lie straight.
        card->run(rotateTo(straightening, 0));
        return card;
    }
    for (const auto& child : children()) {
        CardPtr card = std::dynamic_pointer_cast<CardSprite>(child);
        if (!card || card->code() != code) continue;
        // The card does not know whose it is, so it is erased from every seat. It stays a child of
        // this node and later glides from where it lay.
        for (ChanSeat* seat : table_->seats<ChanSeat>()) {
            std::erase(seat->row, card);
            std::erase(seat->pairs, card);
        }
        return card;
    }
    return put(*this, CardSprite::create(chanCards, code), from);
}

CardPtr ChanCards::takeFromHand(const ChanSeat& seat, int code) {
    CardPtr card = take(code, seat.at);
    card->setColor(table_->isOwn(seat) ? Color::white : Color::grey);
    return card;
}

// --- Moves.

void ChanCards::layLast(const CardPtr& card, ChanSeat& before, Color color) {
    card->setColor(color);
    before.row.push_back(card);
    // Has to be set before layOut, which enlarges the card with this code.
    laidLast_ = card->code();
    layOut();
}

void ChanCards::drawCard(ChanSeat& seat, int code) {
    if (isCard(code)) layLast(take(code, pile()), seat, Color::grey);
}

void ChanCards::discard(const ChanSeat& seat, int code, ChanSeat* before) {
    if (!isCard(code)) return;
    const CardPtr card = take(code, seat.at);
    if (before) return layLast(card, *before, Color::white);
    card->remove();
    // Needed even though the card is gone: it may have left a gap in a row.
    layOut();
}

void ChanCards::eat(ChanSeat& seat, int ownCard, int tableCard) {
    // The same code twice would be one card, and it would be listed twice in the pairs.
    if (!isCard(ownCard) || !isCard(tableCard) || ownCard == tableCard) return;
    const CardPtr pair[]{takeFromHand(seat, ownCard), take(tableCard, seat.at)};
    seat.pairs.insert(seat.pairs.end(), std::begin(pair), std::end(pair));
    layOut();
}

void ChanCards::takeFour(ChanSeat& seat, int tableCard) {
    if (!isCard(tableCard)) return;
    const auto [first, second, third] = rules::chan::fellows(tableCard);
    // layOut fills columns of two from below, so the order matters: first lies under the table
    // card, and third under second.
    const CardPtr four[]{takeFromHand(seat, first), take(tableCard, seat.at), takeFromHand(seat, third),
                         takeFromHand(seat, second)};
    seat.pairs.insert(seat.pairs.end(), std::begin(four), std::end(four));
    layOut();
}

// --- Places.

void ChanCards::restore(ChanSeat& seat, const rules::Codes& row, const rules::Codes& pairs) {
    // Adds to what the seat has. As the pairs come second, a code in both lists ends up in the
    // pairs.
    const auto lay = [&](std::vector<CardPtr>& cards, const rules::Codes& codes) {
        for (const int code : differentCards(*chanCards.deck, codes)) cards.push_back(take(code, seat.at));
    };
    lay(seat.row, row);
    lay(seat.pairs, pairs);
    layOut();
}

void ChanCards::layOut() {
    const auto seats = table_->seats<ChanSeat>();
    for (const ChanSeat* seat : seats) {
        const Line& row = seat->place == 0 && seats.size() <= 2 ? bottomRowOfTwo : places[seat->place].row;
        for (int i = 0; const CardPtr& card : seat->row) {
            const float scale = card->code() == laidLast_ ? lastScale : 1;
            // A larger one grows downwards: above it stands the name of another.
            const float lower = i < rowLength ? 0 : (scale - 1) / 2 * card->size().height * shrinking();
            // Six cards fill a line: card 7 gets column 1 and -7 / 6 = -1, one line down. From the
            // second line on, an enlarged card 100 high is lowered by 7.5, so its upper edge stays
            // where it was.
            glideTo(*card, row.at(i % rowLength, -i / rowLength) - Vec2{0, lower}, rowsZ + i, scale);
            ++i;
        }
        for (int i = 0; const CardPtr& card : seat->pairs) {
            // Card 5 is the upper one of column 2. The lower card of a pair lies in front.
            glideTo(*card, places[seat->place].pairs.at(i / 2, i % 2), pairsZ - i % 2, 1);
            ++i;
        }
    }
}

void ChanCards::showWinner(Vec2 from, const rules::Codes& cards) {
    // The winner's cards go into no seat's list, so layOut leaves them alone until the next clear
    // removes them.
    clear();
    Vec2 middle = inWindow(.5f, .5f) + Vec2{0, winnerApart.y};
    for (const rules::Codes& row : rules::chan::winningRows(differentCards(*chanCards.deck, cards))) {
        // Four cards begin at 0.5 - 2 = -1.5 and end at 1.5, evenly around the middle.
        float column = 0.5f - static_cast<float>(std::ssize(row) / 2);
        for (const int code : row) {
            const CardPtr card = put(*this, CardSprite::create(chanCards, code), from);
            card->setScale(winnerScale * shrinking());
            card->run(moveTo(winnerGlide, middle + Vec2{column++ * winnerApart.x * shrinking(), 0}));
        }
        middle.y -= winnerApart.y;
    }
}
