/*
 * Builds a form with a field for the recipient, amounts to tick and a button, and hands the chosen
 * transfer to Mail. init fills choices_ through addChoice, and onClickOk later looks there for the
 * ticked box and reads the name from the field. The choices share their boxes with the handlers,
 * so that a change on one box clears the others.
 */
#include "gui/bank/NodeTransferMoney.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Stage.h"
#include "gui/FormParts.h"
#include "gui/mail/Mail.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr Size fieldSize{310, 56};
constexpr float fieldY = 440;
// x from the window's middle.
constexpr Vec2 boxPlaces[]{{-202.5f, 352}, {77.5f, 352},   {-202.5f, 280},
                           {77.5f, 280},   {-202.5f, 210}, {77.5f, 210}};

// A level beyond the list takes its last entry and a negative one the first: with five fees, level
// 9 reads index 4. The list must not be empty, since its last index is the upper bound.
int feePercent(const BankConfig& bank) {
    const int highest = static_cast<int>(bank.fees.size()) - 1;
    return bank.fees[std::clamp(GameManager::getInstance().user.vipLevel, 0, highest)];
}

}  // namespace

void NodeTransferMoney::init() {
    const BankConfig& bank = ConfigManager::getInstance().bank;
    const float middle = Stage::current().size().width / 2;
    add(ColorLayer::create({70, 39, 0}, {800, 2}));
    recipient_ = FormParts::addField(
        *this, {.at = {middle, fieldY}, .size = fieldSize, .placeholder = CFS("tai_khoan")},
        {.text = CFS("tai_khoan"),
         .at = {middle - fieldSize.width / 2 - 10, fieldY + fieldSize.height / 2 + 4},
         .anchor = {1, 0.5f},
         .scale = 0.8f});
    addLabel(*this, StringUtil::fill(CFS("tranfer_ag_title"), {feePercent(bank)}) + '%',
             {middle, fieldY - fieldSize.height / 2}, {.scale = 0.8f});
    // Values and places are paired by index, so the config needs a value for each place.
    for (std::size_t i = 0; i < std::size(boxPlaces); ++i)
        addChoice(bank.values[i], boxPlaces[i] + Vec2{middle, 0});
    FormParts::addButton(*this, CFS("ok"), {middle, 120}, [this] { onClickOk(); });
}

void NodeTransferMoney::addChoice(int amount, Vec2 at) {
    const auto box = tickBox();
    // The raw pointer keeps the box from owning itself through its own handler.
    box->onChange([this, touched = box.get()](bool) {
        for (const Choice& other : choices_)
            if (other.box.get() != touched) other.box->setSelected(false);
    });
    put(*this, box, at);
    addLabel(*this, StringUtil::formatNumber(amount), at + Vec2{40, 4},
             {.anchor = {0, 0.5f}, .font = "fonts/normal_50.fnt"});
    choices_.push_back({box, amount});
}

void NodeTransferMoney::onClickOk() {
    const std::string name = recipient_->text();
    const auto chosen =
        std::ranges::find_if(choices_, [](const Choice& choice) { return choice.box->selected(); });
    if (chosen == choices_.end() || name.empty())
        return DialogUtil::showMessageDialog(CFS("transfer_gold_note"));
    // In the safe, the same call with the own name is a deposit.
    if (name == GameManager::getInstance().user.name)
        return DialogUtil::showMessageDialog(CFS("not_allow_self_gold_trans"));
    Mail::sendGold(name, chosen->amount);
}
