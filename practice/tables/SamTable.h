#pragma once

#include <set>

#include "practice/tables/SheddingTable.h"

namespace practice {

// Between deal and first turn everybody says whether he calls sam ("asam"); "sdc" ends that. The first who
// does begins, and has to play off his cards without being beaten once: for twenty stakes from each, or to
// each.
class SamTable : public SheddingTable {
public:
    explicit SamTable(Terms terms) : SheddingTable(std::move(terms), {rules::sam, cardsEach}) {}

private:
    static constexpr int cardsEach = 10;

    int winsAtOnce(const std::vector<rules::Card>& cards) const override;
    void dealt(Hand& lowest) override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    bool endsHand(const Move& move) const override;
    int stakesLost(const Hand& hand) const override;
    void settle(Hand& winner) override;

    void answer(Hand& hand, bool calls);

    std::set<const Hand*> asked_;  // who has still to answer
    Hand* lowest_ = nullptr;
    Hand* caller_ = nullptr;
};

}  // namespace practice
