/*
 * Shows the dialog for a single bet: init() builds the board around the match and the outcome,
 * showPayout() works out the possible win from the field, and confirm() checks the amount and
 * hands the bet to Spending. The amount is kept nowhere but in the field; amount() reads it afresh
 * each time.
 */
#include "gui/football/FootballLivePopup.h"

#include "gui/FormParts.h"
#include "network/Spending.h"
#include "rules/Gold.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {
constexpr Size boardSize{670, 430};
constexpr float middle = boardSize.width / 2;
}  // namespace

void FootballLivePopup::init(const FootballData& match, int outcome) {
    OnTopObjectUtil::init();
    match_ = match;
    outcome_ = outcome;
    dim(120);
    onBack({.released = [this] { cancel(); }});

    const auto board = NineSlice::create("img/setting_06.png", boardSize);
    addTeams(*board);
    addLabel(*board, StringUtil::fill(CFS("football_popup"), {match.describe(outcome)}), {middle, 300},
             {.width = boardSize.width - 50});
    // Ten digits are also the most that payout() is made for.
    amount_ = FormParts::addField(*board, {.at = {390, 200},
                                           .size = {250, 65},
                                           .kind = EditBox::Kind::Number,
                                           .longest = 10,
                                           .placeholder = CFS("nhap_so_gold")});
    // The win is worked out when the entry ends, not with each digit.
    amount_->onEnd([this] { showPayout(); });
    addLabel(*board, CFS("xito_thang"), {265, 160}, {.anchor = {0, 0.5f}});
    payout_ = addLabel(*board, StringUtil::inGold(0), {470, 160});
    FormParts::addButton(*board, CFS("ok"), {middle, 80}, [this] { confirm(); });

    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { cancel(); });
    put(*board, cross, {boardSize.width - 15, boardSize.height - 15});
    openBoard(board);
}

void FootballLivePopup::addTeams(Node& board) const {
    const auto ball = put(board, Sprite::create("img/ball_zq.png"), {middle, 410});
    ball->setAnchor(0.5f, 1);

    constexpr TextStyle style{.scale = 1, .width = 250};
    // The names are anchored on the sides that face the ball. With a ball 80 wide and the middle
    // at 335, the first name ends at 280 and the second begins at 380.
    const float radius = ball->size().width / 2;
    const auto [first, second] = match_.teams();
    addLabel(board, first, {middle - radius - 15, 380}, style)->setAnchor(1, 0.5f);
    addLabel(board, second, {middle + radius + 5, 380}, style)->setAnchor(0, 0.5f);
}

std::int64_t FootballLivePopup::amount() const {
    return StringUtil::stringtoLong(amount_->text());
}

void FootballLivePopup::showPayout() {
    payout_->setText(StringUtil::inGold(payout(amount(), match_.odds(outcome_))));
}

void FootballLivePopup::confirm() {
    SoundManager::click();
    // The checks run from the smallest amount up, and ask() is reached only with 1 to largestBet.
    // If it returns false, the early return keeps the dialog open with the amount still in it; the
    // other ways end in remove().
    if (amount() < 1)
        DialogUtil::showMessageDialog(CFS("bongda_error1"));
    else if (amount() > rules::largestBet)
        DialogUtil::showMessageDialog(CFS("bet_too_large"));
    else if (!Spending::getInstance().ask(
                 Wait::FootballBet, {{"evt", "fb"}, {"AG", amount()}, {"Bet", outcome_}, {"ID", match_.id}}))
        return;
    remove();
}

void FootballLivePopup::cancel() {
    SoundManager::click();
    closeBoard();
}
