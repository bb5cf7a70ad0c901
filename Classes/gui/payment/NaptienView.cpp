/*
 * Runs the top-up screen from one table that gives each tab its switch, caption, page and event.
 * init puts the body in place, lets addTabs hang an empty holder in it for each tab, and then
 * presses the first tab that is on. A press leads to open, which builds the page on first use, and
 * refreshes the products each time if it is the store.
 */
#include "gui/payment/NaptienView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "gui/TabRow.h"
#include "gui/payment/CardPage.h"
#include "gui/payment/TopUpPages.h"
#include "network/SocketZq.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "util/ConfigLoader.h"

namespace {

using Page = std::shared_ptr<Node>;

// The switch is a pointer to a member and not a value, so isOn reads the current configuration
// whenever it is asked.
struct Way {
    bool ConfigManager::*switchedOn;
    std::string (*caption)();
    Page (*create)();
    const char* event = nullptr;  // for the operator
};

// In the order of NaptienView::Tab.
constexpr Way ways[]{
    {&ConfigManager::card, []() -> std::string { return CFS("card"); },
     []() -> Page { return make<CardPage>(); }},
    {&ConfigManager::sms, []() -> std::string { return "SMS"; }, createSmsPage, "PurchaseSMSClick"},
    {&ConfigManager::iap, []() -> std::string { return "IAP"; }, []() -> Page { return make<StorePage>(); },
     "PurchaseIAPClick"},
    {&ConfigManager::rate, []() -> std::string { return CFS("rate"); },
     [] {
         return createRatesPage({1000, 390}, 225);
     },
     "PurchaseRateClick"},
};

bool isOn(const Way& way) {
    return ConfigManager::getInstance().*way.switchedOn;
}

// The tabs that are on take the slots in this order: the inner two first. Slots count tabs from the middle.
constexpr NaptienView::Tab precedence[]{NaptienView::Sms, NaptienView::Store, NaptienView::Card,
                                        NaptienView::Rates};
// With a tab 200 wide and the gap of 10, -0.5 lies 105 left of the middle and 1.5 lies 315 right
// of it.
constexpr float slots[]{-0.5f, 0.5f, -1.5f, 1.5f};
constexpr float tabY = 540, tabGap = 10;
constexpr float bodyY = 20, raisedBodyY = 75;

}  // namespace

void NaptienView::init() {
    Analytics::getInstance().sendFBEvents("PurchaseClick");
    FeatureScreen::init(CFS("pay_card"));

    body_ = Node::create();
    body_->setPosition(0, bodyY);
    add(body_, 1);
    addTabs();
    // With everything switched off no tab is pressed, and the body stays empty.
    if (const auto first = std::ranges::find_if(ways, isOn); first != std::end(ways))
        tabs_->press(static_cast<int>(first - ways));
}

void NaptienView::addTabs() {
    // A single way leaves nothing to choose, so its tab is hidden, but init presses it all the
    // same.
    singleTab_ = std::ranges::count_if(ways, isOn) == 1;
    tabs_ = TabRow::create();
    add(tabs_);
    for (const Tab tab : {Card, Sms, Store, Rates}) {
        const auto holder = Node::create();
        body_->add(holder);
        tabs_->add(ways[tab].caption(), holder, [this, tab, &holder = *holder](bool) { open(tab, holder); });
        tabs_->tab(tab)->setVisible(isOn(ways[tab]) && !singleTab_);
    }
    // The slot moves on only for a visible tab. With Sms off, Store gets -0.5, Card 0.5 and Rates
    // -1.5.
    const float* slot = slots;
    for (const Tab tab : precedence)
        if (Button& button = *tabs_->tab(tab); button.visible())
            button.setPosition(size().width / 2 + *slot++ * (button.size().width + tabGap), tabY);
}

void NaptienView::updateView(int tab) {
    // ReceiveGold and SendGold have no tab and become TabRow::none; numbers outside the enum are
    // ignored.
    if (tab >= Card && tab <= SendGold) tabs_->choose(tab <= Rates ? tab : TabRow::none);
}

void NaptienView::open(Tab tab, Node& holder) {
    if (!pages_[tab]) holder.add(pages_[tab] = ways[tab].create());
    if (tab == Store) updateIAP();
    if (ways[tab].event) Analytics::getInstance().sendFBEvents(ways[tab].event);
}

void NaptienView::updateIAP() {
    // The products can come in before the store was first opened; open shows them then.
    if (!pages_[Store]) return;
    static_cast<StorePage&>(*pages_[Store]).showProducts();
    // Without a row of tabs the body can move up, from 20 to 75, once there are products.
    if (singleTab_ && !HostBridge::getInstance().purchases.iapList.empty())
        body_->setPosition(0, raisedBodyY);
}

void NaptienView::close() {
    // Without a parent the screen is not on show, so closing it again sends no further request.
    if (!parent()) return;
    FeatureScreen::close();
    SocketZq::getInstance().sendUAG();  // a text message may have brought gold
}
