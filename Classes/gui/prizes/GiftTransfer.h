#pragma once

#include "gui/FeatureScreen.h"
#include "gui/OfferStrip.h"
#include "gui/prizes/Prizes.h"

class TabRow;

// The screen where gold is traded for prizes. Telephone cards are asked of the server, which decides; items
// are only had by calling the operator.
class GiftTransfer : public FeatureScreen {
public:
    void init();

private:
    void show(Prizes::Kind kind);
    Offer cardOffer(const GiftTransferData& card);
    void answered(Prizes::Kind kind, bool came);

    std::shared_ptr<TabRow> tabs_;  // numbered as the kinds are
    std::shared_ptr<OfferStrip> strip_;
    std::shared_ptr<void> busy_;
};
