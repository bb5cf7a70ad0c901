/*
 * Follows one hand of betting from what the server says and tells what the own player may do:
 * nothing, choose ahead, or move. round() and next() set the turn, bet() and fold() change the
 * seats, and offer() works out the answer anew from both. A choice made ahead waits in choice,
 * where bet() may alter it, until next() hands it out.
 */
#include "rules/Betting.h"

#include <algorithm>
#include <utility>

namespace rules {

std::int64_t Betting::highest() const {
    return seats.empty() ? 0 : std::ranges::max(seats, {}, &Bettor::bet).bet;
}

Betting::Offer Betting::offer() const {
    if (!listening || own == nobody || seats[own].folded) return Offer::Nothing;
    if (turn == own) return Offer::Moves;  // the server asks, even if he has nothing left
    if (!seats[own].acts()) return Offer::Nothing;
    return turn == untold ? Offer::Moves : Offer::Choices;
}

void Betting::choose(Choice wanted) {
    if (offer() != Offer::Choices) return;
    choice = choice == wanted ? Choice::None : wanted;
    chosenFor = due();
}

void Betting::moveSent() {
    listening = false;
    turn = nobody;
}

// The turn may be his, and would be lost if he had to wait for a message.
void Betting::comeBack() {
    listening = true;
    turn = untold;
}

void Betting::noMoveIsDue() {
    if (turn == untold) moveSent();
}

void Betting::round(int first) {
    leader = first;
    next(first);  // who opens a round is asked, whatever he chose
}

std::optional<Mark> Betting::bet(int who, std::int64_t total) {
    if (!plays(who)) return {};
    // Compared before the seat changes, since highest() counts this seat too.
    const bool raises = total > highest();
    seats[who].bet = std::max<std::int64_t>(0, total);
    if (raises) leader = who;

    if (choice == Choice::CheckOrFold && due() > 0) choice = Choice::Fold;
    // With 100 in and 300 highest, Call was chosen for 200; a raise to 500 makes 400 due and drops
    // it, while CallAny stays.
    if (choice == Choice::Call && due() > chosenFor) choice = Choice::None;

    if (seats[who].allIn()) return Mark::AllIn;
    if (raises) return Mark::Raise;
    return who == leader ? std::nullopt : std::optional(Mark::Bet);
}

bool Betting::fold(int who) {
    return plays(who) && (seats[who].folded = true);
}

void Betting::give(int who, std::int64_t gold) {
    if (who != nobody && !seats[who].allIn()) seats[who].gold += gold;
}

Betting::Answer Betting::next(int who) {
    listening = true;
    turn = who;
    if (offer() != Offer::Moves) return Answer::Wait;
    const Choice chosen = std::exchange(choice, Choice::None);
    if (chosen == Choice::None) return Answer::Wait;
    return chosen == Choice::Fold ? Answer::Fold : Answer::Call;
}

int Betting::after(int who) const {
    const int count = static_cast<int>(seats.size());
    // Stops at the leader, where the round closes: with four seats and leader 1, after seat 3 only
    // seat 0 is tried.
    for (int i = (who + 1) % count; i != who && i != leader; i = (i + 1) % count)
        if (seats[i].acts()) return i;
    return nobody;
}

}  // namespace rules
