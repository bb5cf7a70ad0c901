/*
 * Runs a table on which nine seats bet on fields. What the server says comes in through play(),
 * changes the bets and gold of the seats, and ends in updateControls(). What the player taps only
 * goes out as a request: his bets and gold change when the answer arrives as "bet", "unbet" or
 * "am". Each seat holds its own bets and chips, while finished_, doubled_, repeated_ and doubling_
 * describe the round and are reset by clearRound(). finish() closes the round and keeps the
 * player's bets in lastBets_ for the repeat button.
 */
#include "gui/dice/DiceTable.h"

#include <algorithm>
#include <utility>

#include "gui/table/TableMessages.h"
#include "network/SocketZq.h"
#include "rules/Chips.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Layout.h"
#include "util/SystemPopup.h"

namespace {

constexpr int fieldsZ = 5, panelZ = 10;
constexpr int seatCount = 9;

GameManager& game() {
    return GameManager::getInstance();
}

std::int64_t ownGold() {
    return game().thisPlayer->gold;
}

void popup(const char* key) {
    SystemPopup::showWithContent(CFS(key));
}

bool areTooLarge(const rules::Bets& bets) {
    // There is no largest element in an empty list, so both callers turn that case away first.
    return std::ranges::max(bets, {}, &rules::Bet::amount).amount > rules::largestBet;
}

}  // namespace

void DiceTable::init(TableRules table, const DiceRules& dice) {
    // From here on the caller's settings are overwritten with what this kind of table needs; the
    // rest reaches SeatedTable as it came.
    table.seating.layouts = {{.places = {0, 1, 2, 3, 4, 5, 6, 7, 8}, .invites = {1, 2, 3, 4, 5, 6, 7, 8}}};
    table.fewestSeats = table.mostSeats = seatCount;
    table.mostOpponents = 0;
    table.host = TableRules::Host::Nobody;
    table.waitsFromResult = table.joinsAtOnce = true;
    table.invites = TableRules::Invites::Always;
    table.table.captions.font = nullptr;
    table.buttons.backPlate = false;
    table.buttons.clicks = true;
    SeatedTable::init(std::move(table));

    dice_ = dice;
    fields_ = put(*this, make<BetFields>(dice.fields), {}, fieldsZ);
    fields_->touched = [this](int field) { sendBet(field); };
    panel_ = put(*this, make<ChipPanel>(dice.panel), {}, panelZ);
    panel_->twice->onClick([this] { onX2Click(); });
    panel_->again->onClick([this] { onReBetclick(); });
    panel_->cancel->onClick([] { SocketZq::getInstance().sendCancelBet(); });
    panel_->bank->onClick([this] { banker_.ask(); });
    updateMoneyBtn();
    updateControls();
}

// --- What the server says.

bool DiceTable::play(const std::string& event, const json::Value& message) {
    // Taken as handled without any effect, not even on the controls.
    if (event == "vtable" || event == "rtable" || event == "cctable") return true;
    // The first match wins. The first "finish" of a round passes on to banker_ and TableMessages;
    // once finished_ is set, another one only corrects the gold through finishAgain().
    if (event == "stable")
        sitDown(json::nested(message, "data"));
    else if (event == "startgame")
        startGame();
    else if (event == "bet")
        betsCome(message);
    else if (event == "unbet")
        unBet(json::text(message, "N"));
    else if (event == "am")
        goldComes(message);
    else if (event == "finish" && finished_)
        finishAgain(message);
    else if (event == "ltable" && json::text(message, "Name") == ownName())
        game().thisPlayer->isBanker = false;
    else if (!banker_.receive(event, message))
        TableMessages::handle(*this, event, message);
    updateControls();
    return true;
}

// A snapshot replaces all that was: people, gold and bets.
void DiceTable::sitDown(const json::Value& table) {
    if (!table.IsObject()) return;
    const int status = json::integer(table, "S");
    // With openStates at 2, states 1 and 2 rejoin the running hand, while 0 and 3 start afresh
    // from the list of people.
    if (status >= 1 && status <= dice_.openStates) {
        rejoinHand(table);
    } else {
        startOver();
        takeList(table);
    }
    // Called directly, because updateMoneyBtn() would leave the smaller chips at their old worth
    // while bets are open.
    setChips();

    // Has to come before the bets are laid, or those of the snapshot would be added to the old
    // ones.
    clearRound();
    for (const json::Value& entry : json::array(table, "ArrP"))
        if (DiceSeat* seat = seatOf<DiceSeat>(json::text(entry, "N")))
            for (const json::Value& bet : json::array(entry, "Arr"))
                lay(*seat,
                    {json::integer(bet, "N"), json::gold(bet, "M")});  // his gold is without it already
    showBets();
    takeUp(table);
    if (status == 0) popup("xocdia_status0");
    if (status == 1) popup("xocdia_status1");
}

void DiceTable::startGame() {
    if (!beginHand()) return;
    dealt();
    clearRound();
    popup("xocdia_status");
    roundBegins();
}

void DiceTable::clearRound() {
    // lastBets_ is not reset, as the repeat button needs it in the new round.
    finished_ = doubled_ = repeated_ = false;
    doubling_.clear();
    for (DiceSeat* seat : seats<DiceSeat>()) seat->chips.clear();
    fields_->chips().removeAll();  // and those that are still on their way
    endBets();
}

void DiceTable::betsCome(const json::Value& message) {
    DiceSeat* seat = seatOf<DiceSeat>(json::text(message, "N"));
    // Bets that arrive after the result are dropped, as are those of somebody who has no seat.
    if (!seat || finished_) return;
    // Gold is taken only for a bet that lay() accepts, so purse and bets stay in step.
    for (const rules::Bet bet :
         rules::readBets(json::textOrNumber(message, "Num"), json::textOrNumber(message, "M")))
        if (lay(*seat, bet)) moveGold(*seat, -bet.amount);
    showBets();
}

bool DiceTable::lay(DiceSeat& seat, rules::Bet bet) {
    if (!fields_->has(bet.field) || bet.amount < 1 || rules::sum(seat.bets) + bet.amount > rules::mostGold)
        return false;
    throwChips(seat, bet);
    seat.bets.push_back(bet);
    seat.bets = rules::merged(seat.bets);
    if (isOwn(seat)) {
        idleFlag = false;
        // Ticks off the doubled bets as the server confirms them. With 100 on field 1 and 200 on
        // field 3 sent, doubling_ is empty once both have come, and onX2Click() may go on without
        // waiting for patience_.
        std::erase(doubling_, bet);
    }
    return true;
}

void DiceTable::unBet(const std::string& name) {
    DiceSeat* seat = seatOf<DiceSeat>(name);
    if (!seat || finished_) return;
    doubled_ = false;
    if (isOwn(*seat) || dice_.doublesOnce) doubling_.clear();
    // Asks for the bets before the next line empties them: cancelling makes the repeat button
    // usable again only if something had been laid.
    if (isOwn(*seat) && !seat->bets.empty()) repeated_ = false;
    // Empties the bets and pays back their sum in one step: 100 and 200 return 300, and a second
    // "unbet" returns 0.
    moveGold(*seat, rules::sum(std::exchange(seat->bets, {})));
    seat->chips.takeBack(seat->at, dice_.takeBack);
    showBets();
}

void DiceTable::moveGold(DiceSeat& seat, std::int64_t amount) {
    setGold(seat, seat.player->gold + amount);
    showGold(seat);
    updateMoneyBtn();
}

void DiceTable::whenGoldMoves(std::function<void()> step) {
    // With goldLate at 0 the step runs at once, within this call; otherwise it is left to the hand
    // with that delay.
    dice_.goldLate > 0 ? hand().settle(dice_.goldLate, std::move(step)) : step();
}

void DiceTable::goldComes(const json::Value& message) {
    // The step may run when message is gone, so the needed fields are kept as text and parsed
    // again then.
    const json::Object copy{{"evt", "am"}, {"N", json::text(message, "N")}, {"M", json::gold(message, "M")}};
    whenGoldMoves([this, text = copy.text()] { addMoneyForPlayer(json::parse(text)); });
}

// --- The result.

DiceTable::Results DiceTable::resultsOf(const json::Value& message) {
    Results results;
    const json::Document rows = json::nested(message, "data");
    for (const json::Value& row : json::array(rows))
        results.push_back({json::text(row, "N"), json::gold(row, "M"), json::gold(row, "AG")});
    return results;
}

void DiceTable::finish(const json::Value& message) {
    // From now on betsCome() and unBet() change nothing, and a further "finish" is taken as a
    // correction.
    finished_ = true;
    // With againLasts, a round that the player sat out keeps his earlier bets for repeating;
    // without it, such a round leaves nothing to repeat.
    if (!dice_.againLasts || !ownBets().empty()) lastBets_ = ownBets();
    reveal(message, resultsOf(message));
}

void DiceTable::finishAgain(const json::Value& message) {
    whenGoldMoves([this, results = resultsOf(message)] {
        book(results);
        showPurses();
    });
}

void DiceTable::book(const Results& results) {
    // Changes only the numbers; the seats show them when showPurses() runs. People who have left
    // are skipped.
    for (const Result& result : results)
        if (Seat* seat = seatOf(result.name)) setGold(*seat, result.gold);
}

void DiceTable::showPurses() {
    for (Seat* seat : seats()) showGold(*seat);
    updateMoneyBtn();
}

void DiceTable::endBets() {
    // The chips stay on the fields; clearRound() removes those.
    for (DiceSeat* seat : seats<DiceSeat>()) seat->bets.clear();
    showBets();
}

void DiceTable::handSettled() {
    showPurses();
}

// --- What the player does.

rules::Bets DiceTable::ownBets() const {
    const DiceSeat* seat = own<DiceSeat>();
    return seat ? seat->bets : rules::Bets{};
}

void DiceTable::send(const std::string& fields, const std::string& amounts) {
    SocketZq::getInstance().sendDataGame({{"evt", "bet"}, {"M", amounts}, {"N", fields}});
}

// A chip above the gold that is left goes out too, and so does the banker's: the server refuses them.
void DiceTable::sendBet(int field) {
    // Told of every tap, even when the bet is turned down below.
    fieldTouched(field);
    // The last chip stands for all his gold, so it too has to be cut to the largest single bet.
    const std::int64_t amount = std::min(chipValues_[panel_->chosen()], rules::largestBet);
    if (amount <= 0 || ownGold() <= 0) return popup("not_gold_to_bet");
    if (!betsOpen()) return popup("xocdia_status0");
    send(std::to_string(field), std::to_string(amount));
}

void DiceTable::onX2Click() {
    const rules::Bets bets = ownBets();
    // Until the server has answered, a second click would send the same bets, not twice as many.
    const bool waits = !doubling_.empty() && patience_.running();
    if (!betsOpen() || bets.empty() || waits || doubled_) return;
    if (areTooLarge(bets)) return popup("bet_too_large");
    // The same sum is needed once more: with 300 laid, 300 must still be in the purse.
    if (ownGold() < rules::sum(bets)) return DialogUtil::showMessageDialog(CFS("not_enought_gold"));
    sendBets(bets);
    // Where it is set, the button stays off until the next round or until an "unbet" arrives.
    doubled_ = dice_.doublesOnce;
    doubling_ = bets;
    patience_.stop();
    // The timer does nothing when it ends; onX2Click() only asks whether it still runs. After 3 s
    // another click counts even if doubling_ was never ticked off.
    patience_ = after(3, [] {});  // it may have refused them
    updateControls();
}

void DiceTable::onReBetclick() {
    if (!betsOpen() || repeated_ || lastBets_.empty()) return;
    if (areTooLarge(lastBets_)) return popup("bet_too_large");
    if (ownGold() < rules::sum(lastBets_))
        return dice_.againInPopup ? popup("not_gold_to_bet")
                                  : DialogUtil::showMessageDialog(CFS("not_enought_gold"));
    sendBets(lastBets_);
    // Allows one repeat per round, unless he cancels bets that were laid.
    repeated_ = true;
}

// --- What follows from all that.

void DiceTable::seatsMoved() {
    // The bank is offered back only at the moment he becomes alone, not at each later call while
    // he still is.
    const bool wasAlone = std::exchange(alone_, seats().size() == 1);
    if (alone_ && !wasAlone && hasBank()) banker_.ask();  // there is nobody to hold it against
    showBets();
    updateMoneyBtn();
}

void DiceTable::showBets() {
    rules::Bets all;
    for (const DiceSeat* seat : seats<DiceSeat>())
        all.insert(all.end(), seat->bets.begin(), seat->bets.end());
    fields_->show(all, ownBets());
    ownBetsAre(ownBets());
}

std::vector<std::int64_t> DiceTable::getValue(std::int64_t gold) {
    // In the order of the chips; the last entry has to be the gold itself, at index
    // ChipPanel::allIn.
    return {rules::chip(gold, 1), rules::chip(gold, 2), rules::chip(gold, 5), rules::chip(gold, 10), gold};
}

// He may be about to lay a chip: until the result, only the last one, all his gold, changes its worth.
void DiceTable::updateMoneyBtn() {
    if (!betsOpen() || finished_) return setChips();
    // Needs no new caption, since that chip shows words. setChips() must have filled the values
    // before.
    chipValues_[ChipPanel::allIn] = ownGold();
}

void DiceTable::setChips() {
    chipValues_ = getValue(ownGold());
    panel_->showValues(chipValues_);
}

void DiceTable::updateReadyStatus() {
    // The base class goes first, so that updateControls() has the last word on the ready marks.
    SeatedTable::updateReadyStatus();
    updateControls();
}

// Nobody is asked whether he is ready, and the host's mark is the banker's.
void DiceTable::updateControls() {
    for (const Seat* seat : seats()) {
        seat->view->setHost(seat->player->isBanker);
        seat->view->setReady(false);
        seat->view->setDimmed(false);
    }
    if (hasBank()) idleFlag = false;  // he can't bet
    panel_->showBanker(hasBank());
    // Hidden while he may not leave, and when there is nobody else at the table.
    panel_->bank->setVisible(mayLeave() && seats().size() > 1);
    panel_->twice->setEnabled(!doubled_);
}
