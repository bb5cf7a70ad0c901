#pragma once

#include <memory>
#include <vector>

#include "gui/capsasusun/Layout.h"
#include "gui/table/HandClock.h"
#include "rules/RowScores.h"

class Label;

// Shows the list of a showdown step by step: cards that turn, names of rows, everybody's points, tanks. All
// that it adds to the table goes with it.
class CapsaSusunShowdown : public Node {
public:
    struct Hand : rules::RowsHand {
        bool own;
        int place;  // of his seat
        Vec2 seat;
        CapsaSusunLayout places;
        std::vector<CardPtr> sprites;
    };

    void init(std::vector<Hand> hands, HandClock& clock);
    double seconds() const { return end_; }  // until the gold may fly

private:
    // The step is taken so long after the present end of the showdown.
    void then(double seconds, HandClock::Step step);
    double plan(const rules::RowScore& score);  // returns how long it lasts
    double planShots(const rules::RowScore& score);

    void showSpecialHand(const Hand& hand);
    void showRow(const Hand& hand, int row, bool unbeaten);
    void showOwnPoints(const Hand& hand, int row, int base, int bonus);
    void addPoints(int hand, int points);
    void explode(int shooter, int target, int points);

    std::vector<Hand> hands_;
    std::weak_ptr<HandClock> clock_;
    std::vector<int> totals_;
    std::vector<std::shared_ptr<Label>> totalLabels_;  // null before his first points
    double end_ = 0;
};
