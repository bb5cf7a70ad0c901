#pragma once

#include "config/VeloConfig.h"
#include "gui/unopened/CompanyPrices.h"

// Gold for a paid text message, at the prices of the player's telephone company, as far as the host has
// named it by now. The operator says whether his page or his service writes the message.
class NaptienVelo_SmsList : public CompanyPrices<ListSmsItemVelo> {
public:
    static std::shared_ptr<NaptienVelo_SmsList> create() { return make<NaptienVelo_SmsList>(); }
    void init();

private:
    std::shared_ptr<Node> rowFor(const SmsItemVelo& sms, std::size_t index) override;
    void buy(const SmsItemVelo& sms);
};
