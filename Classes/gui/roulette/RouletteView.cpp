/*
 * Runs a round from the first chip to the payment as a small state machine, and passes each step
 * on to the parts on the table. Betting changes RouletteBets first and draws only what it
 * accepted. A spin sends the bets and starts a timer; a result stops it and starts one long action
 * on the table, whose steps announce, pay and open the next round. While the round is Asked or
 * Turning, the gold on show stands still and received gold waits, so neither gives the result away
 * early.
 */
#include "gui/roulette/RouletteView.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/Particles.h"
#include "gui/roulette/ChipBar.h"
#include "gui/roulette/LastNumbers.h"
#include "gui/roulette/RouletteBoard.h"
#include "gui/roulette/RouletteHeader.h"
#include "gui/roulette/RouletteParts.h"
#include "gui/roulette/RouletteWheel.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/Backgrounds.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

namespace {

constexpr float neededWidth = 1280;  // for board and bar
constexpr double answerSeconds = 12;
constexpr double slideSeconds = 0.5;
constexpr double readingSeconds = 3;  // one popup would replace the other

std::int64_t gold() {
    return GameManager::getInstance().user.gold;
}

void refuse(const char* why) {
    GameManager::getInstance().noticeKind = 0;
    SystemPopup::showWithContent(CFS(why));
}

}  // namespace

void RouletteView::init() {
    OnTopObjectUtil::init();
    onBack({.released = [this] {
        if (round_ == Round::Betting) leave();  // as its arrow, which rests while the ball runs
    }});
    put(*this, NodeBackground::create(), size().middle());

    // A narrow window shows everything smaller: no field may be out of reach.
    const auto room =
        putScaled(*this, Node::create(), size().middle(), std::min(1.f, size().width / neededWidth));
    room->setAnchor(0.5f, 0.5f);
    // In a window 960 wide the room keeps 1280 and is scaled by 0.75, so it just fits the width.
    room->setSize({std::max(size().width, neededWidth), size().height});
    layTable(*room);
    // Added to the room after the table, so the table slides below it. It must exist before
    // refreshButtons runs.
    header_ = make<RouletteHeader>(room->size(), [this] { leave(); });
    room->add(header_);

    bar_->suit(gold());
    refreshButtons();
    onFrame([this](float) { refreshGold(); });  // many messages change the gold, and none knows this screen
}

void RouletteView::layTable(Node& room) {
    table_ = NineSlice::create("img/Roulette/bg.png");
    // At rest the table's right edge lies on the room's right edge; SpinWheel moves it until the
    // left edges meet.
    home_ = {room.size().width - table_->size().width / 2, room.size().height / 2};
    put(room, table_, home_);
    wheel_ = put(*table_, make<RouletteWheel>(), {});
    board_ = put(*table_, make<RouletteBoard>([this](int field, Vec2 place) { lay(field, place); }),
                 partsOf(*table_, {2.f / 3, 0.5f}));
    const ChipBar::Calls calls{.undo = [this] { undo(); },
                               .clear = [this] { clear(); },
                               .reBet = [this] { reBet(); },
                               .spin = [this] { spin(); }};
    bar_ = put(*table_, make<ChipBar>(calls), partsOf(*table_, {0.675f, 0.1f}));
    lastNumbers_ = putScaled(*bar_, make<LastNumbers>(), partsOf(*bar_, {0.118f, 0.47f}), 1.09f);
}

void RouletteView::leave() {
    SoundManager::click();
    GameViewManager::getInstance().showGameList();
    remove();
    SocketZq::getInstance().backGameClick();
}

void RouletteView::close() {
    SoundManager::click();
    if (const auto bar = GameViewManager::getInstance().topBar()) bar->refreshData();
    SocketZq::getInstance().sendUAG();
    remove();
}

// --- Betting.

void RouletteView::lay(int field, Vec2 place) {
    if (round_ != Round::Betting) return;
    if (const char* why = bets_.lay(field, bar_->chipType(), place, gold(), bar_->isAllIn()))
        return refuse(why);
    // The board must learn of all-in before it is switched off. All-in serves one accepted chip,
    // and a refused one leaves it on.
    board_->lay(bets_.chips().back(), bar_->isAllIn());
    bar_->setAllIn(false);
    refreshButtons();
}

void RouletteView::undo() {
    bets_.undo();
    board_->takeBack();
    if (bets_.chips().empty()) bar_->setAllIn(false);
    refreshButtons();
}

void RouletteView::clear() {
    bets_.clear();
    nextRound();
}

void RouletteView::reBet() {
    const std::size_t before = bets_.chips().size();
    if (const char* why = bets_.layAgain(gold())) return refuse(why);
    // With two chips on the board and three in the last round, only those at 2 to 4 are drawn.
    board_->layAgain(std::span(bets_.chips()).subspan(before));
    refreshButtons();
}

void RouletteView::spin() {
    if (!Spending::isLineUp()) return;
    // Must come before enter, since the gold is frozen once the round is Asked.
    refreshGold();  // for the last time before the result
    enter(Round::Asked);
    lastNumbers_->makeRoom();
    SocketZq::getInstance().sendService(bets_.send(), Late::Dropped);
    SocketZq::getInstance().sendUAG();
    patience_ = after(answerSeconds, [this] { giveUp(); });
}

// --- What follows a spin.

void RouletteView::betRefused() {
    // Once a number is told, a refusal no longer ends the round. Refused bets stay as the last
    // round, so re-bet can lay them again.
    if (round_ != Round::Asked || drawn_) return;
    patience_.stop();
    nextRound();
}

void RouletteView::giveUp() {
    SystemPopup::showWithContent(CFS("weak_connection"));
    SocketZq::getInstance().sendUAG();
    nextRound();
    // Gold held back during the wait is told once the first popup has had its time. If another
    // spin is out by then, it waits for that result.
    after(readingSeconds, [this] { tellGoldReceived(); });
}

void RouletteView::SpinWheel(std::int64_t won) {
    // A result that comes after giveUp is still played; a second one during a turn is dropped.
    if (round_ == Round::Turning || round_ == Round::Paying) return;
    patience_.stop();
    enter(Round::Turning);
    // Read before the exchange empties drawn_. With 17 told, the wheel turns to 17; with none, it
    // turns to the last number again and the list gets no entry.
    const bool isNewNumber = drawn_.has_value();
    number_ = std::exchange(drawn_, {}).value_or(number_);
    wheel_->turn(number_);
    table_->run(sequence(moveTo(slideSeconds, {table_->size().width / 2, home_.y}),                 // 0 s
                         delay(7.5), call([=, this] { announce(isNewNumber, won > 0); }),           // 8
                         delay(2), call([this] { wheel_->leave(); }), moveTo(slideSeconds, home_),  // 10
                         call([=, this] { showResult(won); }),                                      // 10.5
                         delay(2.5), call([this] { nextRound(); })));                               // 13
}

void RouletteView::announce(bool isNewNumber, bool won) {
    wheel_->announce(number_, won);
    if (isNewNumber) lastNumbers_->append(number_);
    bar_->suit(gold());
}

void RouletteView::showResult(std::int64_t won) {
    enter(Round::Paying);
    // lastSum counts what was really sent: a lost all-in of 10,000 on three numbers shows 9,999.
    // It also outlives the sweep of giveUp.
    const std::string text = won > 0 ? "+ " + std::to_string(won) : "- " + std::to_string(bets_.lastSum());
    const auto amount = put(*table_, rouletteLabel(text), {880, 600});  // above the printed numbers
    amount->setColor(won > 0 ? Color::yellow : Color::grey);
    amount->run(sequence(moveBy(2, {0, 60}), removeSelf()));
    if (won > 0) {
        const auto coins = Particles::create("img/Roulette/money.plist");
        coins->setSource(size().middle());
        coins->removeWhenDone();
        add(coins);
    }
    board_->frameWinners(number_);
    tellGoldReceived();
}

void RouletteView::nextRound() {
    bets_.sweep();
    board_->clear();
    bar_->setAllIn(false);
    // Last, since the buttons are set from the chips that remain.
    enter(Round::Betting);
}

// --- What shows the state.

void RouletteView::enter(Round round) {
    round_ = round;
    refreshButtons();
}

void RouletteView::refreshButtons() {
    const bool betting = round_ == Round::Betting;
    header_->setButtonsEnabled(betting);
    bar_->offer({.clear = betting,
                 .reBet = betting && bets_.mayLayAgain(),
                 .spin = betting && !bets_.chips().empty()});
}

// Once the result is shown, the server has taken what still lies on the board.
void RouletteView::refreshGold() {
    if (keepsSecret()) return;
    // With 5,000 gold and 1,200 on the board, 3,800 is shown. Other messages can bring the gold
    // below the chips, hence the floor of zero.
    header_->setMoney(std::max<std::int64_t>(0, gold() - (round_ == Round::Betting ? bets_.total() : 0)));
}

void RouletteView::goldReceived(std::int64_t gold) {
    if (gold <= 0) return;
    received_ += gold;
    tellGoldReceived();
}

void RouletteView::tellGoldReceived() {
    if (received_ == 0 || keepsSecret()) return;
    // The exchange empties the sum, so gold is told once; several payments that waited come as one
    // amount.
    const std::string amount = StringUtil::formatNumber(std::exchange(received_, 0));
    SystemPopup::showWithContent(StringUtil::fill(CFS("nhan_ag_tu_server"), {amount}));
}
