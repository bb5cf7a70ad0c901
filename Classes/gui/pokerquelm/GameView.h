#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/betting/ThreeCardTable.h"
#include "gui/pokerquelm/HandRibbon.h"
#include "gui/pokerquelm/PotChips.h"
#include "gui/pokerquelm/PotCounter.h"
#include "gui/pokerquelm/Spotlight.h"
#include "gui/table/parts/DealerFigure.h"

struct PokerquelmSeat : BetSeat {
    std::shared_ptr<HandRibbon> ribbon;  // once his hand has a name
};

// Three cards at round seats, with the bets in one heap. Where the table's type is 0, the third card ("bc")
// comes after a first round.
class Pokerquelm_GameView : public ThreeCardTable {
public:
    void init();

    const PotCounter& counter() const { return *counter_; }
    const PotChips& heap() const { return *heap_; }
    const Spotlight& spotlight() const { return *spotlight_; }

private:
    bool play(const std::string& event, const json::Value& message) override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<PokerquelmSeat>(); }
    std::shared_ptr<SeatView> newSeatView() override;
    CardPlace cardPlace(const Seat& seat, int card, Moment moment) const override;
    std::string nameOf(const rules::Codes& cards) const override;

    int cardsDealt() const override { return tableType == 0 ? 2 : 3; }
    void dealHand(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void dealThirdCard(int ownCode);
    void ownCardsShow() override;
    bool nameHand(PokerquelmSeat& seat, double fadesInAfter);  // false: it has no name

    void turnPasses(const BetSeat& to) override;
    void calmOwnCards();
    void chipsIn(BetSeat& seat, std::int64_t amount) override { heap_->bet(seat.at, amount); }
    void marked(BetSeat& seat, rules::Mark mark) override;
    void takeCards(BetSeat& seat);  // of who has folded
    void showAllIn(BetSeat& seat);

    void showResults(const Showdown& showdown) override;
    void reveal(BetSeat& seat) override;
    void showWin(const Showdown::Result& result);
    void chipsOut(const Showdown& showdown) override;
    void clearTurn();
    void seatGoes(Seat& seat) override;
    void handSettled() override;

    std::shared_ptr<DealerFigure> dealer_;
    std::shared_ptr<Spotlight> spotlight_;
    std::shared_ptr<PotCounter> counter_;
    std::shared_ptr<PotChips> heap_;
    std::vector<Running> shaking_;  // the wait for it, and the own cards' shakes
};
