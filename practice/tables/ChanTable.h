#pragma once

#include <vector>

#include "practice/tables/ChanPlay.h"
#include "practice/tables/SharedTable.h"

namespace practice {

// Chan. A discard lies before the next player, who eats it or draws; what he draws he eats or passes on.
// Whoever holds the three fellows of a card is asked first. A hand is won at the deal or with a drawn card,
// and the winner gets what he declares.
//
// The table plays for a guest who is late, and for the cards of who has left: clients keep his seat.
class ChanTable : public SharedTable {
public:
    using Codes = rules::Codes;

    explicit ChanTable(Terms terms);
    void cameBack(const PlayerPtr& player) override;

    // --- Who is asked for what, while a hand runs.
    enum class Asked { Nothing, Discard, EatOrDraw, EatOrPass, Chiu, Declare };
    Asked askedOf(const Player& player) const;

private:
    struct Hand : chan::Cards {
        PlayerPtr player;
        Codes row;  // what lies before him
        bool hasChiu = false;
        bool gone = false;
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void describe(json::Object& table, const Player& viewer) const override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;
    int valueOfT() const override { return pot_; }
    void changeOptions(const json::Value& asked, json::Object& told) override;

    Hand& next(const Hand& hand);
    void ask(Hand& hand, Asked what);
    void askTurn() { ask(*turn_, drawn_ ? Asked::EatOrPass : Asked::EatOrDraw); }
    void awaitAnswer();
    json::Object withHint(json::Object message, const Player& listener) const;
    void announce(const json::Object& message) const;
    void moveFor();

    void discard(int code);
    void draw();
    void pass();
    void eat(int own);
    void layPairs(Hand& hand, const Codes& pairs);
    bool offerChiu(Hand& from, bool isDraw);
    json::Object aboutChiu(const char* event) const;
    void takeChiu();
    void lapse();

    void win(Hand& winner, int drawn);
    void declare(const chan::Declared& declared);
    void finish(const Hand& winner, const std::string& verdict, const std::string& declared, int points,
                bool pot);

    bool pot_, hints_, penalty_;
    std::string lastWinner_;
    std::int64_t forfeit_ = 0;  // paid by those who left; the next winner's

    std::vector<Hand> hands_;  // in the order of the seats
    Stock stock_;
    int lying_ = 0;         // the card that may be eaten
    Hand* turn_ = nullptr;  // a chiu leaves it where it is
    bool drawn_ = false;    // he has had his draw

    Hand* asked_ = nullptr;
    Asked question_ = Asked::Nothing;
    int advice_ = 0;  // the card that the house would play in his place
    double due_ = 0;
    Hand* chiuFrom_ = nullptr;
    int chiuPhase_ = 0;
    chan::Win win_;
};

}  // namespace practice
