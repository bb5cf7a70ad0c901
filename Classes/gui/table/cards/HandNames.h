#pragma once

#include "rules/Names.h"
#include "rules/Rows.h"

// The keys of the texts that name five cards.
inline const char* nameKey(rules::PokerHand hand) {
    constexpr const char* keys[]{"xito_mau",   "xito_doi",  "xito_thu",   "xito_xam",         "xito_sanh",
                                 "xito_thung", "xito_culu", "xito_tuquy", "xito_thungphasanh"};
    return keys[static_cast<int>(hand)];
}

inline const char* nameKey(rules::RowType row) {
    return nameKey(static_cast<rules::PokerHand>(static_cast<int>(row) - 1));
}
