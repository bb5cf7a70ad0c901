/*
 * Settles hands of three rows against each other and returns a list of scores. The method all()
 * sets their order: special hands, the rows one by one, sweeps, then shots; steps that don't apply
 * are left out. Each step starts a score with begin and books amounts through pay, which takes
 * from one hand what it gives to another, so the points of a score add up to zero.
 */
#include "rules/RowScores.h"

#include <algorithm>

namespace rules {

namespace {

int specialOf(const RowsHand& hand) {
    return hand.foul ? 0 : hand.special;
}

class Scorer {
public:
    explicit Scorer(std::span<const RowsHand> hands)
        : hands_(hands), count_(static_cast<int>(hands.size())) {}

    std::vector<RowScore> all() {
        const auto common = std::ranges::count_if(hands_, &RowsHand::isCommon);
        if (common < count_) specials();
        if (common > 1)
            for (const int number : {1, 2, 3}) row(number);
        // Between two hands, winning all rows would always be a sweep, so these need a third.
        if (count_ > 2)
            for (const RowScore::Kind kind : {RowScore::Sweep, RowScore::Shot})
                for (int winner = 0; winner < count_; ++winner) allRows(kind, winner);
        return scores_;
    }

private:
    // The reference lasts until the next begin, which may move the list.
    RowScore& begin(RowScore::Kind kind) {
        const std::vector<int> nothing(hands_.size());
        return scores_.emplace_back(RowScore{.kind = kind, .points = nothing, .base = nothing});
    }

    static void pay(std::vector<int>& points, int from, int to, int amount) {
        points[from] -= amount;
        points[to] += amount;
    }

    int rowPoints(int one, int other, int row) const {
        if (!hands_[one].isCommon() || !hands_[other].isCommon()) return 0;
        return capsaSusun.points(cardsOfRow(hands_[one].cards, row), cardsOfRow(hands_[other].cards, row),
                                 row);
    }

    bool collects(const RowsHand& one, const RowsHand& other) const {
        const int mine = specialOf(one), his = specialOf(other);
        return mine == his ? compareHighCards(one.cards, other.cards) > 0 : mine > his;
    }

    bool winsAllRows(int one, int other) const {
        // Against a foul hand no rows are compared: being common is enough.
        if (hands_[other].foul) return hands_[one].isCommon();
        return std::ranges::all_of(std::array{1, 2, 3},
                                   [&](int row) { return rowPoints(one, other, row) > 0; });
    }

    void specials() {
        RowScore& score = begin(RowScore::Specials);
        for (int one = 0; one < count_; ++one)
            for (int other = 0; other < count_; ++other)
                if (collects(hands_[one], hands_[other]))
                    pay(score.points, other, one, specialPoints(specialOf(hands_[one])));
    }

    void row(int number) {
        RowScore& score = begin(RowScore::Row);
        score.row = number;
        for (int loser = 0; loser < count_; ++loser) {
            // A loser pays each winner but is listed once. If A beats B and C, and B beats C, for
            // one point each, the points are 2, 0 and -2, and the losers are B and C.
            bool lost = false;
            for (int winner = 0; winner < count_; ++winner) {
                const int points = rowPoints(winner, loser, number);
                if (points <= 0) continue;
                pay(score.points, loser, winner, points);
                pay(score.base, loser, winner, 1);
                lost = true;
            }
            if (lost) score.losers.push_back(loser);
        }
    }

    void allRows(RowScore::Kind kind, int winner) {
        std::vector<int> losers;
        for (int other = 0; other < count_; ++other)
            if (winsAllRows(winner, other)) losers.push_back(other);
        const bool sweeps = std::ssize(losers) == count_ - 1;
        // Each winner is tried for both kinds and fits one at most: beating all the others is a
        // sweep, beating only some is a shot.
        if (losers.empty() || sweeps != (kind == RowScore::Sweep)) return;

        RowScore& score = begin(kind);
        score.winner = winner;
        score.losers = losers;
        // A sweep among four costs each loser 6 and so brings 18; a foul hand pays more than
        // others only in a shot.
        for (const int loser : losers)
            pay(score.points, loser, winner, sweeps ? (count_ == 4 ? 6 : 3) : hands_[loser].foul ? 5 : 3);
    }

    std::span<const RowsHand> hands_;
    int count_;
    std::vector<RowScore> scores_;
};

}  // namespace

std::vector<RowScore> rowScores(std::span<const RowsHand> hands) {
    return Scorer(hands).all();
}

int specialPoints(int special) {
    constexpr int points[]{8, 10, 12, 20, 25, 50};
    // Other numbers have no entry in the table, so the check comes before the index.
    return isSpecialNumber(special) ? points[special - firstSpecial] : 0;
}

}  // namespace rules
