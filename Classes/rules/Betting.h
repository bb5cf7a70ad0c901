#pragma once

#include <cstdint>
#include <optional>
#include <vector>

namespace rules {

struct Bettor {
    std::int64_t gold = 0;  // bets don't lower it
    std::int64_t bet = 0;   // all of this hand
    bool folded = false;

    bool allIn() const { return bet >= gold; }
    bool acts() const { return !folded && !allIn(); }
    bool operator==(const Bettor&) const = default;
};

// What a seat did last.
enum class Mark { Bet, Raise, AllIn, Fold, SmallBlind, BigBlind };

// Made before the turn comes. A call stands for what was due then; with nothing due it is a check.
enum class Choice { None, Fold, CheckOrFold, Call, CallAny };

// Who has put in what in one hand, and what that leaves the own player.
struct Betting {
    static constexpr int nobody = -1, untold = -2;
    enum class Offer { Nothing, Choices, Moves };
    enum class Answer { Wait, Call, Fold };

    std::vector<Bettor> seats;  // who was dealt cards, in the order of the table
    int own = nobody;           // nobody while he watches
    int leader = nobody;        // who opened the round, or raised last
    int turn = nobody;          // untold: he has come back, and no message has named it yet
    Choice choice = Choice::None;
    std::int64_t chosenFor = 0;
    bool listening = false;  // betting has begun, and no move of his is on its way

    std::int64_t highest() const;
    // --- Of the own player, who must have been dealt in.
    std::int64_t due() const { return highest() - seats[own].bet; }
    std::int64_t range() const { return seats[own].gold - highest(); }  // what he can add above the call

    Offer offer() const;
    void choose(Choice wanted);  // or takes it back
    void moveSent();
    void comeBack();
    void noMoveIsDue();  // to who has come back: it is nobody's turn

    // --- What the server says. Nobody and who has folded can't move.
    void round(int first);
    std::optional<Mark> bet(int who, std::int64_t total);  // none: his mark stays
    bool fold(int who);
    void give(int who, std::int64_t gold);  // who was all in before stays so
    Answer next(int who);                   // on the own turn: what he chose before

    int after(int who) const;  // who acts next; nobody when the round is over

private:
    bool plays(int who) const { return who != nobody && !seats[who].folded; }
};

}  // namespace rules
