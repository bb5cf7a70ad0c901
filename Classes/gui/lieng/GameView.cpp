/*
 * Sets up a table for three-card hands with its felt, oval of seats, dealer and panel, then tells
 * ThreeCardTable where cards and bet tags lie and what a hand is called. Places come from one
 * table by seat and card sizes from another by moment, both adapted to the width of the window.
 */
#include "gui/lieng/GameView.h"

#include <utility>

#include "gui/table/parts/Felt.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

namespace {

// By place, in a window 1280 wide.
constexpr struct Spot {
    Vec2 cards, tag;
    float aside = 0;  // in a narrow window, where a rank would lie under the seat
} spots[]{{{640, 165}, {640, 285}},     {{845, 290}, {845, 344}}, {{1016, 290}, {1016, 344}},
          {{1000, 474}, {1000, 420}},   {{833, 474}, {833, 420}}, {{447, 474}, {447, 420}, 64},
          {{280, 474}, {280, 420}, 90}, {{264, 290}, {264, 344}}, {{435, 290}, {435, 344}}};

// By moment. Four hands lie side by side, and each must be seen as its owner's.
constexpr float ownScales[]{1.2f, 0.96f, 0.96f}, otherScales[]{1, 0.55f, 0.6f};
// Distance from card to card at full size.
constexpr float ownStep = 49.2f, otherStep = 29;
constexpr const char* handKeys[]{"lieng_bodoi", "lieng_lieng", "lieng_sap"};

}  // namespace

void Lieng_GameView::init() {
    addFelt(*this, "img/table2.png", 1, CFS("lieng_name"), "img/bg_new.png");
    Seating oval = Seating::oval().makeRoom(1.2f);
    // The outer seats keep a tenth of the window from its sides, and only their x changes.
    for (const int right : {2, 3}) oval.places[right].x = inWindow(.9f, 0).x;
    for (const int left : {6, 7}) oval.places[left].x = inWindow(.1f, 0).x;

    TableRules table = tableRules(std::move(oval), 0.8f);
    table.invites = TableRules::Invites::Always;
    table.seat.ring = {.fills = false, .reversed = true, .warns = true, .redPart = 0.2f};
    ThreeCardTable::init(std::move(table),
                         {.style = {&rules::decks::lieng, "img/card/card_back_poker.png"},
                          .turn = 25,
                          .panel = PanelLook::inCorner(PanelLook::usualScale())},
                         {.from = addDealer(*this, dealerZ), .turning = 0.5, .antesHeard = 0.4});
}

bool Lieng_GameView::play(const std::string& event, const json::Value& message) {
    // "sbm" is turned down here, before the base class sees it. Any other event is left to the
    // base.
    return event != "sbm" && ThreeCardTable::play(event, message);
}

CardPlace Lieng_GameView::cardPlace(const Seat& seat, int card, Moment moment) const {
    // The place is used as an index unchecked, so it must be from 0 to 8.
    const Spot& spot = spots[seat.place];
    // At full size nothing is added. At 0.8 a spot with an `aside` of 64 moves its cards 12.8 to
    // the right.
    const float middle = across(spot.cards.x) + (1 - shrinking()) * spot.aside;
    const float step = shrinking() * (isOwn(seat) ? ownStep : otherStep);
    // Card 1 is the middle one: at full size, own cards 0 and 2 lie 49.2 to its left and right.
    // The moment's number picks the scale, so the scale lists must follow the order of Moment.
    return {{middle + step * static_cast<float>(card - 1), spot.cards.y},
            shrinking() * (isOwn(seat) ? ownScales : otherScales)[static_cast<int>(moment)]};
}

Vec2 Lieng_GameView::tagPlace(const BetSeat& seat) const {
    const Vec2 at = spots[seat.place].tag;
    return {across(at.x), at.y};
}

std::string Lieng_GameView::nameOf(const rules::Codes& cards) const {
    return nameOrPoints(rules::liengHand(cards), handKeys, cards);
}
