/*
 * Offers cards and items for gold on two tabs that share one strip. init draws what Prizes already
 * holds, then fetches; answered chooses a tab again, and that runs show, which builds the offers
 * anew. Touching a card leads through a question to a cashout request, while touching an item only
 * brings up a notice.
 */
#include "gui/prizes/GiftTransfer.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "gui/TabRow.h"
#include "network/Spending.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Layout.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr OfferStrip::Style styleWith(float nameLevel, float nameAbove) {
    return {.cell = {290, 265},
            .margin = 20,
            .large = {"fonts/normal_40.fnt", 0.75f, nameLevel, nameAbove, 1},
            .small = {"fonts/normal_30.fnt", 0.85f, 0, 30, 0},
            .greyWhenPressed = true};
}
constexpr OfferStrip::Style cardStyle = styleWith(0.5f, 30), itemStyle = styleWith(1, -10);

// Any name but the first two gets the third picture.
const char* backgroundOf(const std::string& company) {
    if (company == "MOBIFONE") return "img/the_mobi.png";
    return company == "VINAPHONE" ? "img/the_vina.png" : "img/the_viettel.png";
}

void addPicture(Node& card, int item) {
    constexpr Size room{200, 110};  // between name and cost
    const PicturePtr picture = Prizes::getInstance().picture(item);
    // A picture that hasn't come yet is simply left out; pictureCame reloads the cell later.
    if (!picture) return;
    put(card, Sprite::create(picture), card.size().middle() + Vec2{0, 10})
        ->setScale(std::min(room.width / picture->size.width, room.height / picture->size.height));
}

Offer itemOffer(const GiftTransferData& item, int index) {
    return {.large = item.name,
            .small = StringUtil::inGold(item.cost),
            .touched =
                [item] {
                    DialogUtil::showMessageDialog(itemNotice(item, GameManager::getInstance().user,
                                                             ConfigManager::getInstance().hotline));
                    Analytics::getInstance().sendFBEvents("CashOutBlock");
                },
            .adorn = [index](Node& card) { addPicture(card, index); }};
}

void cashOut(const GiftTransferData& card) {
    // The event is sent only if the request went through ask.
    if (!Spending::ask({{"evt", "cashout"}, {"M", card.name}, {"T", card.type}})) return;
    Analytics::getInstance().sendFBEvents("CashOutConfirm", StringUtil::stringToInt(card.name));
}

}  // namespace

void GiftTransfer::init() {
    FeatureScreen::init(CFS("transfer_gift"));
    strip_ = put(*this, OfferStrip::create(), {0, 150});

    tabs_ = TabRow::create();
    tabs_->setClicks(false);
    // The tabs must be added in the order of Prizes::Kind, since choose and chosen use its values
    // as tab numbers.
    tabs_->add(CFS("card"), nullptr, [this](bool) { show(Prizes::Cards); });
    tabs_->add(CFS("gift_item"), nullptr, [this](bool) { show(Prizes::Items); });
    tabs_->spread(550, 10);
    tabs_->choose(Prizes::Cards);
    add(tabs_);

    // Answers can come after the screen has closed; whileAlive ties each callback to its life.
    Prizes::getInstance().fetch(
        {.asking = whileAlive(this, [this] { busy_ = ProgressUtil::showWhileHeld(); }),
         .answered = whileAlive(this, [this](Prizes::Kind kind, bool came) { answered(kind, came); }),
         .pictureCame = whileAlive(this, [this](int item) {
             // The number is that of an item, so with the cards on show it would reload the wrong
             // cell.
             if (tabs_->chosen() == Prizes::Items) strip_->reloadCell(item);
         })});
}

void GiftTransfer::show(Prizes::Kind kind) {
    std::vector<Offer> offers;
    // The size before the push is the item's place in the list, starting at 0. Its picture and its
    // cell are both found by this number.
    for (const GiftTransferData& prize : Prizes::getInstance().list(kind))
        offers.push_back(kind == Prizes::Cards ? cardOffer(prize)
                                               : itemOffer(prize, static_cast<int>(offers.size())));
    strip_->show(kind == Prizes::Cards ? cardStyle : itemStyle, std::move(offers));
}

Offer GiftTransfer::cardOffer(const GiftTransferData& card) {
    Offer offer = Offer::priced(backgroundOf(card.type), StringUtil::stringToInt(card.name), card.cost);
    offer.touched = [this, card, question = CFS("you_sure") + "\n " + card.type + ' ' + offer.large] {
        DialogUtil::showConfirmDialog(question, this, [card] { cashOut(card); });
        Analytics::getInstance().sendFBEvents("CashOutBlock");
    };
    return offer;
}

void GiftTransfer::answered(Prizes::Kind kind, bool came) {
    // The busy sign goes first, whether the answer came or not.
    busy_.reset();
    if (!came) return DialogUtil::showMessageDialog(CFS("err_connect_server"));
    // Cards come to the front even if the other tab is open; items are redrawn only while their
    // own tab is chosen.
    if (kind == Prizes::Cards || kind == tabs_->chosen()) tabs_->choose(kind);
}
