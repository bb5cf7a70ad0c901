/*
 * Lists the store's products in pairs and passes a touched one to the host. A flag shared through
 * HostBridge holds back further purchases until a timer here or the host's answer clears it.
 */
#include "gui/unopened/NaptienVelo_IAPList.h"

#include <utility>

#include "config/ConfigManager.h"
#include "engine/drawing/Picture.h"
#include "engine/widgets/ListView.h"
#include "gui/unopened/PriceRow.h"
#include "platform/HostBridge.h"
#include "util/Layout.h"

namespace {

constexpr double guard = 3;  // s; the host's answer ends it sooner

const std::vector<ListIAPItemVelo>& products() {
    return ConfigManager::getInstance().velo.iap_items;
}

}  // namespace

void NaptienVelo_IAPList::init() {
    // A flag left over from an earlier purchase would block this list.
    HostBridge::getInstance().purchases.isBuyingIap = false;
    const Size plate = Pictures::get(PriceRow::product.plate)->size;
    const float width = across(plate.width);
    setSize({2.3f * width, (plate.height + 0.2f) * 3.5f});

    std::vector<std::shared_ptr<Node>> rows;
    // With three products the rows are 0 and 1, then 2 and a bare plate, because offerFor takes an
    // index past the end.
    for (std::size_t left = 0; left < products().size(); left += 2) {
        Node& row = *rows.emplace_back(Node::create());
        row.setSize({2.05f * width, plate.height});
        row.add(offerFor(left));
        put(row, offerFor(left + 1), {1.05f * width, 0});
    }
    put(*this, ListView::create(size()), {})->addRows(rows);
}

std::shared_ptr<Node> NaptienVelo_IAPList::offerFor(std::size_t index) {
    if (index >= products().size()) return make<PriceRow>(PriceRow::product);
    const ListIAPItemVelo& item = products()[index];
    // Without a bonus the old amount is the same as the present one.
    const PriceRow::Texts texts{item.plus.empty() ? item.Chip : item.oldChip, item.Chip, item.plus, item.USD};
    return make<PriceRow>(PriceRow::product, index, texts, [this, index] { buy(index); });
}

void NaptienVelo_IAPList::buy(std::size_t index) {
    bool& buying = HostBridge::getInstance().purchases.isBuyingIap;
    after(guard, [&buying] { buying = false; });
    // The exchange reads the flag and sets it in one step, so a second touch finds it true and
    // stops. The index is checked first, so a bad one leaves the flag alone.
    if (index >= products().size() || std::exchange(buying, true)) return;
    HostBridge::getInstance().purchases.receipts.productTouched();
    HostBridge::getInstance().callOut(HostBridge::BuyAtVelo,
                                      {products()[index].itemid, products()[index].amount});
}
