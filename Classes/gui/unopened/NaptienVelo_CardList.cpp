/*
 * Lets a switch in the configuration decide whose cards are listed, and makes a price row of four
 * texts from each, with three rows in sight.
 */
#include "gui/unopened/NaptienVelo_CardList.h"

#include "config/ConfigManager.h"
#include "gui/unopened/PriceRow.h"

void NaptienVelo_CardList::init() {
    const VeloConfig& velo = ConfigManager::getInstance().velo;
    CompanyPrices::init(velo.card_items, velo.url_payment_new_enable ? "12call" : "truemoney", 3);
}

std::shared_ptr<Node> NaptienVelo_CardList::rowFor(const CardItemVelo& card, std::size_t index) {
    return make<PriceRow>(PriceRow::card, index, PriceRow::Texts{card.old, card.now, card.p, card.cost});
}
