#pragma once

#include "practice/tables/SheddingTable.h"

namespace practice {

// Who beats a single card with a straight or with three of a kind gets a stake for it; "finish" lists these
// plays, or the hand that has won by itself.
class CuoiKhunTable : public SheddingTable {
public:
    explicit CuoiKhunTable(Terms terms) : SheddingTable(std::move(terms), {rules::cuoiKhun, 10, 23}) {}

private:
    int winsAtOnce(const std::vector<rules::Card>& cards) const override;
    bool isCut(const Codes& cards, const Codes& beaten) const override;
    void describeFinish(const Hand& winner, json::Object& message) const override;
};

}  // namespace practice
