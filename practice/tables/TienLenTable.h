/*
 * Plays rules::tienLen with thirteen cards each, and adds only which hands win as dealt.
 */
#pragma once

#include "practice/tables/SheddingTable.h"

namespace practice {

class TienLenTable : public SheddingTable {
public:
    explicit TienLenTable(Terms terms) : SheddingTable(std::move(terms), {rules::tienLen, 13}) {}

private:
    int winsAtOnce(const std::vector<rules::Card>& cards) const override;
};

}  // namespace practice
