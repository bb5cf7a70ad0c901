/*
 * Builds the top-up pages for text messages, the host's store and the rates. The first two turn
 * each item into an Offer and give the lot to an OfferStrip; touching one ends in a call to the
 * host, through sendSms or buy. The store needs two steps: init asks the host to open it, and
 * showProducts draws what the host has listed by the time it is called.
 */
#include "gui/payment/TopUpPages.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "engine/scene/Sprite.h"
#include "engine/widgets/ListView.h"
#include "gui/payment/CardPage.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/PageView.h"
#include "util/StringUtil.h"

namespace {

constexpr float noteY = 70;
constexpr OfferStrip::Line priceLine{"fonts/normal_40.fnt", 0.8f, 0.5f};
constexpr OfferStrip::Style smsStyle{{300, 265}, 50, priceLine, {"fonts/normal_40.fnt", 0.8f, 0, 32}};
constexpr OfferStrip::Style storeStyle{{250, 260}, 20, priceLine, {"fonts/normal_30.fnt", 0.75f, 0, 50}};
constexpr OfferStrip::Line laoGoldLine{"fonts/orange_yellow_50.fnt", 1, 0.5f},
    laoPriceLine{"fonts/normal_40.fnt", 0.8f, 0.18f};

std::shared_ptr<OfferStrip> addStrip(Node& page) {
    return put(page, OfferStrip::create(), {0, 130});
}

// Any number other than 2 and 3 gets the last picture, so a company that is not known yet has a
// card too.
const char* smsBackground(int company) {
    return company == 2 ? "img/the_vina.png" : company == 3 ? "img/the_mobi.png" : "img/the_viettel.png";
}

void addCoins(Node& card) {
    const auto [width, height] = card.size();
    // Placed by the card's own size, because the Lao offers and the store's products use cards of
    // different sizes.
    put(card, Sprite::create("img/chip_zq.png"), {width / 2, 0.75f * height})->setScale(0.6f);
}

void showLaoOffers(OfferStrip& strip, const std::vector<SmsItemLao>& items) {
    std::vector<Offer> offers;
    for (const SmsItemLao& sms : items)
        offers.push_back({.large = sms.bcoin,
                          .color = Color::white,
                          .small = sms.vnd,
                          .touched = [sms] { sendSms(sms.content, sms.add); },
                          .adorn = addCoins});
    // The cards take the size of the default background picture, so the style has to be put
    // together here and is no constant like the other two.
    strip.show({Pictures::get(Offer{}.background)->size, 0, laoGoldLine, laoPriceLine}, std::move(offers),
               across(640));
}

void buy(std::size_t product) {
    // The touch is noted before the host is called, so that it is on record whatever the host does
    // next.
    HostBridge::getInstance().purchases.receipts.productTouched();
    // The host gets the position in its own list as text: the third product is "2".
    HostBridge::getInstance().callOut(HostBridge::Buy, {std::to_string(product)});
    Analytics::getInstance().sendFBEvents("PurchaseIAPBlock");
}

}  // namespace

std::shared_ptr<Node> createSmsPage() {
    HostBridge::getInstance().callOut(HostBridge::PhoneCompany);
    const int company = GameManager::getInstance().smsProviderType;
    std::vector<Offer> offers;
    for (const SmsProvider& sms : ConfigManager::getInstance().smsProviders.of(company)) {
        // An entry without a number has nowhere to send its message, so it gets no offer.
        if (sms.add.empty()) continue;
        offers.push_back(Offer::priced(smsBackground(company), sms.vnd, sms.bcoin, [sms] {
            sendSms(sms.content, sms.add);
            Analytics::getInstance().sendFBEvents("PurchaseSMSBlock");
        }));
    }
    auto page = Node::create();
    addStrip(*page)->show(smsStyle, std::move(offers));
    addTopUpNote(*page, CFS("note_sms"), noteY);
    return page;
}

void initSmsLao(Node& page) {
    const float width = 1.6f * Pictures::get(CardPage::lao[0].picture)->size.width;
    const auto column = put(page, ListView::create({width, 400}), {across(128), 58});
    // If the column reaches beyond the usual place of the strip, the strip starts at the column's
    // right edge instead.
    const auto strip =
        put(page, OfferStrip::create(), {std::max(across(512), column->boundingBox().right()), 202});
    for (const ListSmsItemLao& offers : ConfigManager::getInstance().laoSmsLists) {
        // The configured name has to equal one of the card page's codes, which also supplies the
        // pictures. A list with another name is left out.
        const auto company = std::ranges::find(CardPage::lao, offers.name, &CardCompany::code);
        if (company == std::end(CardPage::lao)) continue;
        // The button keeps its own copy of the items and a share in the strip; touching another
        // company shows that one's offers on the same strip.
        const auto button = ButtonUtil::createButtonWith2State(
            company->chosenPicture, company->picture,
            [strip, items = offers.items] { showLaoOffers(*strip, items); });
        button->setScale(1.5f);
        column->addRow(button);
    }
}

void sendSms(const std::string& content, const std::string& number) {
    const std::string& name = GameManager::getInstance().user.name;
    HostBridge::getInstance().callOut(HostBridge::SendSms,
                                      {StringUtil::replaceAll(content, "%user%", name), number});
}

void StorePage::init() {
    strip_ = addStrip(*this);
    note_ = addTopUpNote(*this, CFS("note_iap"), noteY);

    ConfigManager& config = ConfigManager::getInstance();
    // Strip and note are made before this return, so showProducts works even with the store
    // switched off.
    if (!config.iap) return;
    // config is a reference, so the replaced key stays in the shared configuration.
    if (config.iapKey.empty()) config.iapKey = "error";
    HostBridge::getInstance().callOut(HostBridge::OpenStore, {config.iapKey});
}

void StorePage::showProducts() {
    std::vector<Offer> offers;
    for (const IAPItem& product : HostBridge::getInstance().purchases.iapList)
        offers.push_back({.large = product.price + CFS("vnd"),
                          .small = product.gold,
                          .touched = [index = offers.size()] { buy(index); },
                          .adorn = addCoins});
    // Has to come before the move below, after which offers no longer tells whether there were
    // products.
    note_->setVisible(!offers.empty());
    strip_->show(storeStyle, std::move(offers));
}

std::shared_ptr<Node> createRatesPage(Size size, float y) {
    auto page = createPageView({across(size.width), size.height});
    // The width goes through across to suit the window, while the height is taken as it is.
    page->setPosition(across(640), y);
    page->load(ConfigManager::getInstance().url_exchange_rate);
    return page;
}

std::shared_ptr<Node> addTopUpNote(Node& page, const std::string& text, float y) {
    constexpr float scale = 0.8f, rim = 20;
    const float width = Stage::current().size().width;
    const auto note = addLabel(page, text, {width / 2, y}, {.scale = scale});
    note->setAlign(Align::Center);
    // The wrap width counts before scaling, hence the division: a window 1280 wide leaves 1240
    // between the rims, and 1240 / 0.8 is 1550.
    note->setWrapWidth((width - 2 * rim) / scale);
    return note;
}
