/*
 * Deals two cards each, posts the blinds and opens a betting round after every deal, until five
 * cards lie on the board.
 */
#include "practice/tables/PokerTable.h"

namespace practice {

void PokerTable::deal() {
    for (Hand& hand : hands) {
        hand.cards = {draw(), draw()};
        hand.player->tell(
            {{"evt", "lc"}, {"Arr", inText(hand.cards)}, {"Dealer", behindDealer(0).player->name()}});
    }
    post(behindDealer(1), terms.stake);
    post(behindDealer(2), 2 * terms.stake);
    openRound(behindDealer(3), 0.2 * static_cast<double>(hands.size()) + 0.8);  // when the cards lie
}

bool PokerTable::dealMore() {
    if (common.size() == 5) return false;
    // Draws at least once and up to three: an empty board gets three cards, later calls add one.
    do common.push_back(draw());
    while (common.size() < 3);
    tellAll(withData("cc", common));
    openRound(behindDealer(1), 0.6);
    return true;
}

}  // namespace practice
