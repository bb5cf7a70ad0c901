/*
 * Builds the bank's three pages and the gold display in its header, and keeps them up to date.
 * Pressing a tab reloads the list of letters or the safe, while the two refresh methods let others
 * do the same from outside. The safe is built only when its tab is first pressed, so whatever
 * touches it has to allow for null.
 */
#include "gui/bank/BankView.h"

#include "config/ConfigManager.h"
#include "gui/Features.h"
#include "gui/TabRow.h"
#include "gui/bank/MessageGoldListView.h"
#include "gui/bank/NodeTransferMoney.h"
#include "gui/bank/Safe.h"
#include "gui/mail/ThuPopup.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/NumberLabelUtil.h"
#include "util/ProgressUtil.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

// When the player's rank is lower, the page says so.
bool admits(Node& page, int vipLevel) {
    // A rank equal to the one required is enough: with 3 required, 3 passes, while 2 gets the
    // notice and false.
    if (GameManager::getInstance().user.vipLevel >= vipLevel) return true;
    addLabel(page, StringUtil::fill(CFS("need_vip"), {vipLevel}), page.size().middle(), {.scale = 0.8f});
    return false;
}

}  // namespace

void BankView::init() {
    FeatureScreen::init(CFS("bank"));
    addGold();
    addTabs();
    ProgressUtil::show(Wait::GoldLetters);  // its first tab has asked for them
}

void BankView::addTabs() {
    const ConfigManager& config = ConfigManager::getInstance();
    received_ = make<MessageGoldListView>([this](const MailPtr& letter) { openLetter(letter); });
    add(received_);
    const auto transfer = Layer::create();
    if (admits(*transfer, config.bank.vipmin)) transfer->add(make<NodeTransferMoney>());
    add(transfer);
    const auto safe = Layer::create();
    add(safe);

    // The tabs are added in the order of the enum Tab, whose values then serve as their indices.
    const auto tabs = TabRow::create();
    tabs->add(CFS("recei_gold"), received_, [this](bool) {
        received_->reloadData();
        Mail::askFor(Mail::List::Gold);
    });
    tabs->add(CFS("send_gold"), transfer, {});
    tabs->add(CFS("ket_bac"), safe, [this, safe](bool) { showSafe(*safe); });
    tabs->tab(Transfer)->setVisible(config.ingametransfer);
    tabs->spread(550, config.ingametransfer ? 5 : 10);
    add(tabs);
    // The first tab is pressed last, since its step uses received_ and asks for the letters.
    tabs->press(Received);
}

void BankView::addGold() {
    const auto topUp = ButtonUtil::createButtonWithImage("img/button/2_12.png", [this] { onNapClick(); });
    topUp->setScale(0.9f);
    topUp->setVisible(!isSwitchedOff(FeatureId::topUp));
    put(*this, topUp, Vec2{size().width - 10, size().height - 19} - topUp->size().middle());

    const auto plate = NineSlice::create("img/gold_03.png");
    const Vec2 middle = plate->size().middle();
    put(*this, plate, topUp->position() - Vec2{middle.x + topUp->size().width / 2, 0})->setScale(0.9f);
    const auto coin = Sprite::create("img/coin.png");
    put(*plate, coin, {coin->size().width / 2 + 15, middle.y});
    gold_ = NumberLabelUtil::create(GameManager::getInstance().user.gold, "fonts/normal_40.fnt");
    gold_->setEnableAnimation(true);
    gold_->setCustomScale(0.8f);
    gold_->setAnchor(0, 0.5f);
    put(*plate, gold_, middle + Vec2{-62, 3});
}

// His first look decides, for as long as the bank is open. Whoever has something in there may get at it.
void BankView::showSafe(Node& page) {
    // Either outcome leaves a child on the page, the safe or the notice, so this holds only once.
    const bool firstLook = page.children().empty();
    // The letters are checked first, because admits() would already put its notice on the page.
    if (firstLook && (Mail::getInstance().checkHasMailKetSatGold() ||
                      admits(page, ConfigManager::getInstance().bank.vipminsafe))) {
        // Popups of the safe are hung in the bank itself, not on the page of the tab.
        safe_ = make<Safe>([this](const std::shared_ptr<Node>& popup) { add(popup); });
        page.add(safe_);
    }
    if (safe_) safe_->reloadSaveGold();
}

void BankView::refreshBank() {
    received_->reloadData();
    if (safe_) safe_->reloadSaveGold();
}

void BankView::refreshAgBank() {
    gold_->setNumber(GameManager::getInstance().user.gold);
}

void BankView::openLetter(const MailPtr& letter) {
    // The step holds its own copy of the pointer, so it can still claim the letter when the button
    // is pressed later. The list is then asked for again.
    add(make<ThuPopup>(*letter, CFS("receive"), [this, letter] {
        received_->claim(letter);
        Mail::askFor(Mail::List::Gold);
    }));
    Mail::read(*letter, Mail::List::Gold);
}

void BankView::onNapClick() {
    SoundManager::click();
    // The bank is taken down before the next screen opens. The step handed on captures nothing, so
    // it does not depend on this bank still existing.
    remove();
    openFeature(Feature::TopUp, [] { openFeature(Feature::Bank); });
}
