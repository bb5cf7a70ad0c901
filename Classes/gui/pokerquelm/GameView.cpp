/*
 * Plays a three-card hand whose bets lie in one heap. Messages enter through play, which deals the
 * third card itself and leaves the other moves to ThreeCardTable; the overrides here then add
 * chips, ribbons, light and sounds. The counter is written afresh from pot() as a hand is dealt
 * and as moves come in. A hand ends in showResults and handSettled, which both go through
 * clearTurn. init has to run first, since later calls use the parts it makes.
 */
#include "gui/pokerquelm/GameView.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "engine/scene/Skeleton.h"
#include "gui/pokerquelm/Layout.h"
#include "gui/table/cards/HandNames.h"
#include "gui/table/parts/Felt.h"
#include "gui/table/parts/WinShow.h"
#include "gui/table/seat/CirclePlayerView.h"
#include "util/ConfigLoader.h"
#include "util/FShake.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/TakeAway.h"

namespace {

constexpr CardStyle style{&rules::decks::pokerquelm, "img/card/card_back_poker.png"};
constexpr float feltHeight = 440;
constexpr Color foldedGrey{123, 123, 123};
// Cards that come up get shownZ + i, so three of them take 13 to 15 and stay just under heapZ.
constexpr int onFelt = -1, shownZ = 13, heapZ = 16, counterZ = 20, figureZ = 21, ribbonZ = 25;
constexpr double cardsApart = 0.1;  // s, in a deal
constexpr double slowAfter = 13;    // s of the own turn; then his cards shake

}  // namespace

void Pokerquelm_GameView::init() {
    addFelt(*this, "img/quelmgame/table.png", 1, CFS("name_pokerquelm"), "img/quelmgame/bg.png");
    const auto aboveMiddle = [](float part) {
        return inWindow(.5f, .5f) + Vec2{0, part * across(feltHeight)};
    };
    // Wider windows lift this point. With across(1280) at 1280 the factor is (1.333 + 1) / 2 =
    // 1.167 and the part about 0.181; at 960 or less it stays 0.155.
    const Vec2 hands = aboveMiddle(0.155f * std::max(1.f, (across(1280) / 960 + 1) / 2));
    spotlight_ = put(*this, make<Spotlight>(), inWindow(.5f, .5f), onFelt);
    heap_ = put(*this, make<PotChips>(), {}, heapZ);
    counter_ = put(*this, make<PotCounter>(), hands, counterZ);
    dealer_ = put(*this, make<DealerFigure>(), hands, figureZ);

    TableRules table = tableRules(PokerquelmLayout::seating(), 1);
    table.fewestSeats = 0;
    table.reports.creation = table.reports.start = false;
    table.wayOut.later = "waiting_back";
    table.wayOut.laterInDialog = true;
    table.table = {{.font = "fonts/normal_30.fnt", .below = 0.63f, .allDigits = true},
                   {{0, -1.15f}, {0, -.75f}, {0, -.85f}, {0, -1.05f}, {.2f, -.65f}, {0, -.75f}}};
    table.buttons = PokerquelmLayout::buttons();
    ThreeCardTable::init(std::move(table),
                         {.style = style,
                          .movesAtOnce = false,
                          .wayOut = 2,
                          .anyWinIsHeard = true,
                          .tags = std::nullopt,
                          .panel = PokerquelmLayout::panel([this] { return pot(); })},
                         {.from = aboveMiddle(0.25f), .turning = 0.25, .antesHeard = std::nullopt});
}

std::shared_ptr<SeatView> Pokerquelm_GameView::newSeatView() {
    return CirclePlayerView::create();
}

CardPlace Pokerquelm_GameView::cardPlace(const Seat& seat, int card, Moment moment) const {
    return PokerquelmLayout::cardPlace(seat, isOwn(seat), card, moment);
}

std::string Pokerquelm_GameView::nameOf(const rules::Codes& cards) const {
    return nameOrPoints(rules::pokdengHand(cards), threeCardKeys, cards);
}

bool Pokerquelm_GameView::play(const std::string& event, const json::Value& message) {
    const bool isMove = event == "bm" || event == "bd";
    // Other events, and these four while the hand isn't followed, go to the base class untouched.
    if (!(isMove || event == "sbm" || event == "bc") || !followsHand())
        return ThreeCardTable::play(event, message);

    if (event == "bc") {
        dealThirdCard(json::integer(message, "C"));
        return true;
    }
    if (event == "sbm") spotlight_->newRound();
    if (event == "bd") SoundManager::playSFX("sounds/upbai.mp3");
    // This goes before the base class's play: a turn passed on in there puts a new wait into
    // shaking_, which calming afterwards would stop as well.
    calmOwnCards();
    ThreeCardTable::play(event, message);
    counter_->show(pot());
    return true;
}

// --- Cards.

void Pokerquelm_GameView::dealHand(const json::Value& message) {
    for (BetSeat* seat : bettors()) chipsIn(*seat, stake);
    counter_->show(pot());
    // The figure deals for as long as the cards take: five bettors with two cards each make 0.1 *
    // 10 = 1 s.
    dealer_->deal(cardsApart * static_cast<double>(bettors().size() * cardsDealt()));
    ThreeCardTable::dealHand(message);
}

void Pokerquelm_GameView::watch(const json::Value& table) {
    ThreeCardTable::watch(table);
    counter_->show(pot());
}

void Pokerquelm_GameView::dealThirdCard(int ownCode) {
    std::vector<BetSeat*> waiting = bettors();
    // Only who still plays and holds exactly two cards gets a third, so nothing happens when
    // nobody is left waiting.
    std::erase_if(waiting,
                  [this](const BetSeat* seat) { return hasFolded(*seat) || seat->cards.size() != 2; });
    if (waiting.empty()) return;
    dropChoice();
    dealer_->deal(cardsApart * static_cast<double>(bettors().size()));
    for (BetSeat* seat : waiting) {
        const bool known = isOwn(*seat) && !rules::holds(seat->codes, ownCode);
        // The delay goes by the bettor's number, not by his place in waiting: number 3 gets his
        // card after 0.1 * 4 = 0.4 s, and a folded bettor leaves a gap. A code that is already in
        // the own hand is not shown a second time; that card comes face down.
        dealOneMore(*seat, known ? ownCode : CardSprite::faceDown, cardsApart * (seat->bettor + 1));
    }
    // Two cards may already have a name on the ribbon, which the third can change. Without a
    // ribbon the own cards haven't been named yet, and it is left at that.
    if (PokerquelmSeat* seat = own<PokerquelmSeat>(); seat && seat->ribbon) nameHand(*seat, 0);
}

void Pokerquelm_GameView::ownCardsShow() {
    if (handRuns()) nameHand(*own<PokerquelmSeat>(), 0.3);
}

// The first call with a name makes the ribbon, and only then does fadesInAfter count. Later calls
// just change the text. Without a name, a ribbon that is already there keeps its old one.
bool Pokerquelm_GameView::nameHand(PokerquelmSeat& seat, double fadesInAfter) {
    const std::string name = handName(seat);
    if (name.empty()) return false;
    if (!seat.ribbon) {
        const Vec2 at =
            isOwn(seat) ? PokerquelmLayout::cardsOf(seat) - Vec2{0, 62.5f} : seat.at + Vec2{0, 20};
        seat.ribbon = put(*this, make<HandRibbon>(), at, ribbonZ);
        seat.ribbon->setScale(isOwn(seat) ? 0.9f * shrinking() : 0.7f);
        seat.ribbon->run(sequence(delay(fadesInAfter), fadeIn(0.5)));
    }
    seat.ribbon->setText(name);
    return true;
}

// --- Turns.

void Pokerquelm_GameView::turnPasses(const BetSeat& to) {
    spotlight_->pointAt(to.at);
    if (!isOwn(to) || hasFolded(to)) return;
    // The cards are looked up when the wait is over, not when the turn begins. Each shake joins
    // the wait in shaking_, so that calmOwnCards can stop either, whichever stage has been
    // reached.
    const auto shake = [this] {
        for (const CardPtr& card : own<BetSeat>()->cards)
            shaking_.push_back(card->run(FShake::actionWithDuration(20, 1.5f)));
    };
    shaking_.push_back(run(sequence(delay(slowAfter), call(shake))));
}

void Pokerquelm_GameView::calmOwnCards() {
    // The list is emptied as it is read, so a second call finds nothing to stop.
    for (Running& running : std::exchange(shaking_, {})) running.stop();
}

void Pokerquelm_GameView::marked(BetSeat& seat, rules::Mark mark) {
    // Any mark but Fold sets the colour back to white, so this also undoes the grey.
    const Color color = mark == rules::Mark::Fold ? foldedGrey : Color::white;
    seat.view->parts().dimmed->setColor(color);
    // The cast holds because newSeat makes nothing but PokerquelmSeat.
    if (const auto& ribbon = static_cast<PokerquelmSeat&>(seat).ribbon) ribbon->setColor(color);
    if (mark == rules::Mark::Fold) takeCards(seat);
    // A caption that is already there keeps a repeated mark from laying a second one over it.
    if (mark == rules::Mark::AllIn && !seat.caption) showAllIn(seat);
}

// Others' cards go back to the dealer.
void Pokerquelm_GameView::takeCards(BetSeat& seat) {
    // The own cards stay where they are after a fold; they only stop shaking.
    if (isOwn(seat)) return calmOwnCards();
    // All cards set off together, but each arrives 0.2 s after the one before and fades in its
    // last 0.1 s. The third moves for 0.5 s and fades from 0.4 to 0.5. They are hidden, not
    // removed, and remain in seat.cards.
    for (double wait = 0; const CardPtr& card : seat.cards) {
        card->halt();
        card->run(moveTo(wait + 0.1, dealer_->position() + Vec2{0, 40}));
        card->run(sequence(delay(wait), fadeOut(0.1), hideSelf()));
        wait += 0.2;
    }
}

void Pokerquelm_GameView::showAllIn(BetSeat& seat) {
    const auto word = Label::create(CFS("tat_tay"), "fonts/addcoins2.fnt");
    seat.caption = put(marks(), word, seat.at + Vec2{0, word->size().height / 2});
    word->setScale(0.6f);
    const auto flames =
        put(*word, Skeleton::create("spine/allin/skeleton.json", "spine/allin/skeleton.atlas"),
            word->size().middle(), -1);
    // The flames are a child of the word and would shrink with it; 1 / 0.6 = 1.67 brings them back
    // to full size. The word's scale must be set before this.
    flames->setScale(1 / word->scale());
    flames->play("animation", true);
    SoundManager::playSFX("sounds/bet_game/allin.mp3");
}

// --- The end.

void Pokerquelm_GameView::showResults(const Showdown& showdown) {
    clearTurn();
    for (const Showdown::Result& result : showdown.results) {
        auto& seat = static_cast<PokerquelmSeat&>(*result.seat);
        if (result.won()) showWin(result);
        // When all others have folded, no hand is shown or named, and ribbons from earlier in the
        // hand are hidden.
        if (showdown.foldedOut) {
            if (seat.ribbon) seat.ribbon->setVisible(false);
            continue;
        }
        // reveal reads seat.codes, so learnCards has to come before it.
        if (seat.cards.size() == 3 && learnCards(result)) reveal(seat);
        // An amount of 0 gilds the ribbon too; only a loss leaves it plain.
        if (nameHand(seat, 0) && result.amount >= 0) seat.ribbon->gild();
    }
}

// They come up over the seat in one pile, which then opens.
void Pokerquelm_GameView::reveal(BetSeat& seat) {
    const CardPlace pile = cardPlace(seat, 0, Moment::Shown);
    for (int i = 0; i < std::ssize(seat.cards); ++i) {
        CardSprite& card = *seat.cards[i];
        const int code = seat.codes[i];
        if (!style.deck->card(code)) continue;
        // This runs after reveal has returned, so the code and the pile are copied. The card can
        // be held by reference because the action runs on that very card.
        const auto comeUp = [&card, code, pile, i] {
            card.show(code);
            card.setZ(shownZ + i);
            card.setPosition(pile.at);
            card.setScale(pile.scale);
            card.setRotation(pile.rotation);
        };
        const CardPlace open = cardPlace(seat, i, Moment::Shown);
        cardPlace(seat, i, card.card() ? Moment::Face : Moment::Back).lay(card);
        card.run(sequence(
            delay(0.5), call(comeUp), delay(0.2),
            together(eased(cubicOut, moveTo(0.3, open.at)), eased(cubicOut, rotateTo(0.3, open.rotation)))));
    }
}

void Pokerquelm_GameView::showWin(const Showdown::Result& result) {
    // Over the own picture; at the others', where their cards have come up, below all that they show.
    const Vec2 from = result.seat->at + Vec2{0, isOwn(*result.seat) ? 15.f : -130.f};
    const auto gain =
        put(marks(), Label::create('+' + std::to_string(result.amount), "fonts/addcoins.fnt"), from, 1);
    gain->setScale(0.8f);
    gain->setOpacity(0);
    // Both sequences last 3 s: the 1 s climb matches 0.1 s of fading in, 0.7 s of standing and 0.2
    // s of fading out, after which the label removes itself.
    gain->run(sequence(delay(2), moveTo(1, from + Vec2{0, 25})));
    gain->run(sequence(delay(2), fadeIn(0.1), delay(0.7), fadeOut(0.2), removeSelf()));

    if (!isOwn(*result.seat)) {
        const auto figure = WinShow::overSeat(*result.seat->view);
        figure->setPosition(0, -78);  // under his gold, for his cards come up over his picture
        return figure->setScale(0.55f);
    }
    WinShow::rainOfCoins(marks(), 2);
    // What WinShow::won adds hangs on this node and goes with it after 5 s.
    const auto clearOfCards = put(marks(), Node::create(), {0, 120}, 3);
    clearOfCards->run(sequence(delay(5), removeSelf()));
    WinShow::won(*clearOfCards);
}

void Pokerquelm_GameView::chipsOut(const Showdown& showdown) {
    std::vector<PotChips::Winner> winners;
    // The order of the results matters, for payOut gives the last winner whatever remains.
    for (const Showdown::Result& result : showdown.results)
        if (result.won()) winners.push_back({result.seat->at, result.amount});
    heap_->payOut(winners);
}

void Pokerquelm_GameView::clearTurn() {
    calmOwnCards();
    spotlight_->goOut();
    counter_->show(0);
}

void Pokerquelm_GameView::seatGoes(Seat& seat) {
    // The ribbon is a child of the table, not of the seat's view, so it has to be taken away
    // separately, and while the seat is still there to name it.
    takeAway(static_cast<PokerquelmSeat&>(seat).ribbon);
    ThreeCardTable::seatGoes(seat);
}

void Pokerquelm_GameView::handSettled() {
    clearTurn();
    heap_->clear();
    ThreeCardTable::handSettled();
}
