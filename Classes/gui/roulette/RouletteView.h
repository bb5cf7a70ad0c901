#pragma once

#include <optional>

#include "gui/roulette/RouletteBets.h"
#include "gui/roulette/RouletteEvents.h"
#include "util/OnTopObjectUtil.h"

class ChipBar;
class LastNumbers;
class RouletteBoard;
class RouletteHeader;
class RouletteWheel;

// One player against the server, on a screen above the hall. The table is wider than the window: it rests
// with its board in sight and slides aside for the wheel. The server draws and pays; this only shows it.
class RouletteView : public OnTopObjectUtil, public RouletteScreen {
public:
    void init();
    void close();  // without a word to the navigator, unlike the way back

    void betRefused() override;
    void numberDrawn(int number) override { drawn_ = number; }
    void SpinWheel(std::int64_t won) override;
    void goldReceived(std::int64_t gold) override;

private:
    enum class Round {
        Betting,
        Asked,    // the bets are sent
        Turning,  // the server has answered
        Paying,   // the end of the turning, when the result is no secret any more
    };

    void layTable(Node& room);
    void leave();

    // --- Betting.
    void lay(int field, Vec2 place);
    void undo();
    void clear();
    void reBet();
    void spin();

    // --- What follows a spin.
    void giveUp();
    void announce(bool isNewNumber, bool won);
    void showResult(std::int64_t won);
    void nextRound();

    bool keepsSecret() const { return round_ == Round::Asked || round_ == Round::Turning; }
    void enter(Round round);
    void refreshButtons();
    void refreshGold();
    void tellGoldReceived();

    Round round_ = Round::Betting;
    RouletteBets bets_;
    std::optional<int> drawn_;   // told, and not yet turned to
    int number_ = 0;             // of this turn, or the last
    std::int64_t received_ = 0;  // not yet told
    Running patience_;

    Vec2 home_;  // of the table
    std::shared_ptr<Node> table_;
    std::shared_ptr<RouletteWheel> wheel_;
    std::shared_ptr<RouletteBoard> board_;
    std::shared_ptr<ChipBar> bar_;
    std::shared_ptr<LastNumbers> lastNumbers_;
    std::shared_ptr<RouletteHeader> header_;
};
