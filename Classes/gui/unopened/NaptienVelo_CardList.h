#pragma once

#include "config/VeloConfig.h"
#include "gui/unopened/CompanyPrices.h"

// What the scratch cards of one company are worth. Nothing is bought here.
class NaptienVelo_CardList : public CompanyPrices<ListCardItemVelo> {
public:
    static std::shared_ptr<NaptienVelo_CardList> create() { return make<NaptienVelo_CardList>(); }
    void init();

private:
    std::shared_ptr<Node> rowFor(const CardItemVelo& card, std::size_t index) override;
};
