#pragma once

#include <string>

#include "rules/Names.h"
#include "rules/Rows.h"
#include "util/ConfigLoader.h"

// The keys of the texts that name five cards.
inline const char* nameKey(rules::PokerHand hand) {
    constexpr const char* keys[]{"xito_mau",   "xito_doi",  "xito_thu",   "xito_xam",         "xito_sanh",
                                 "xito_thung", "xito_culu", "xito_tuquy", "xito_thungphasanh"};
    return keys[static_cast<int>(hand)];
}

inline const char* nameKey(rules::RowType row) {
    return nameKey(static_cast<rules::PokerHand>(static_cast<int>(row) - 1));
}

// Three cards, as Pokdeng and Pokerquelm name them: in the order of rules::ThreeHand, behind Points.
inline constexpr const char* threeCardKeys[]{"lieng_bodoi", "xito_sanh", "xito_xam", "xito_thung",
                                             "xito_thungphasanh"};

// The English word is a plural.
inline std::string pointsText(int points, const char* key = "lieng_diem") {
    std::string word = CFS(key);
    if (points == 1 && word.ends_with('s')) word.pop_back();
    return std::to_string(points) + ' ' + word;
}
