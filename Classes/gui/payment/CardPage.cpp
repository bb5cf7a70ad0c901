/*
 * Builds the page on which a scratch card is entered: company buttons, a note and a form that is
 * hidden at first. Touching a button stores the company's code and swaps the note for the form,
 * whose own button hands code, serial and PIN to CardPayment. init has to run before
 * initNapTienLao, which replaces the buttons but relies on the note and the form made there.
 */
#include "gui/payment/CardPage.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "engine/widgets/ListView.h"
#include "gui/FormParts.h"
#include "gui/payment/CardPayment.h"
#include "gui/payment/TopUpPages.h"
#include "platform/Analytics.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

void CardPage::init(std::span<const CardCompany> companies) {
    constexpr float step = 300;
    // Centres the row about the middle: three buttons in a window 1280 wide stand at 340, 640 and
    // 940.
    float x = (Stage::current().size().width - step * static_cast<float>(companies.size() - 1)) / 2;
    for (const CardCompany& company : companies) {
        put(*this, buttonFor(company), {x, 350});
        x += step;
    }
    const bool sale = ConfigManager::getInstance().saleFlag;
    note_ = addTopUpNote(*this, sale ? ConfigManager::getInstance().saleText : CFS("note_thecao"), 160);
    addForm();
}

void CardPage::initNapTienLao() {
    // The exchange leaves choices_ empty, so buttonFor can fill it anew and choose will not touch
    // the removed buttons.
    for (const Choice& choice : std::exchange(choices_, {})) choice.button->remove();
    const std::vector<std::string>& allowed = ConfigManager::getInstance().laoCardList.allow;
    std::vector<std::shared_ptr<Node>> buttons;
    for (const CardCompany& company : lao)
        if (std::ranges::count(allowed, company.code) > 0) buttons.push_back(buttonFor(company));
    if (buttons.empty()) return;

    // Half a company at its end tells that there are more.
    const Size one = buttons.front()->boundingBox().size();
    const float window = Stage::current().size().width;
    // Two buttons 200 wide make a list of 400; five make one of 700, which is three and a half,
    // unless the window is narrower.
    const float width = std::min(window, one.width * std::min(3.5f, static_cast<float>(buttons.size())));
    put(*this, ListView::create({width, 1.1f * one.height}, Scroll::Horizontal), {(window - width) / 2, 300})
        ->addRows(buttons);
}

std::shared_ptr<Button> CardPage::buttonFor(const CardCompany& company) {
    // The company is copied into the handler, so the button does not depend on the caller's span.
    auto button =
        ButtonUtil::createButtonWithImage(company.picture, [this, company] { choose(company.code); });
    button->setScale(1.4f);
    choices_.push_back({company, button});
    return button;
}

void CardPage::addForm() {
    constexpr Size box{342, 65};
    const float middle = Stage::current().size().width / 2;
    form_ = Node::create();
    form_->setVisible(false);
    add(form_);

    const auto addField = [&](const char* caption, const char* placeholder, float y) {
        return FormParts::addField(
            *form_, {.at = {middle, y}, .size = box, .placeholder = CFS(placeholder)},
            {.text = CFS(caption), .at = {middle - 250, y + 30}, .anchor = {0.5f, 0.5f}, .scale = 0.75f});
    };
    serial_ = addField("seri", "seri_eb", 180);
    pin_ = addField("code_card", "code_eb", 100);
    const float aside = ConfigManager::getInstance().velo.url_payment_new_enable ? box.width / 2 : 300;
    FormParts::addButton(*form_, CFS("ok"), {middle + aside, 130}, [this] { onNapThe(); });
}

void CardPage::choose(const std::string& code) {
    type_ = code;
    // Goes through all buttons, so that the one chosen before gets its plain picture back.
    for (const auto& [company, button] : choices_)
        button->setPictures(company.code == code ? company.chosenPicture : company.picture);
    form_->setVisible(true);
    note_->setVisible(false);
}

void CardPage::onNapThe() {
    CardPayment::pay({type_, serial_->text(), pin_->text()});
    // Counts presses, not payments: it is sent even if pay has turned the input down.
    Analytics::getInstance().sendFBEvents("PurchaseCardConfirm");
}
