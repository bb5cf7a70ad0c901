/*
 * Sets up the shared shedding table for this game and picks the text key that goes with a result.
 */
#include "gui/tienlen/TienLen_GameView.h"

#include <map>

void TienLen_GameView::init() {
    SheddingTable::init({.seat = {.ring = {}}}, {.game = &rules::tienLen,
                                                 .cards = 13,
                                                 .titleKey = "tienlen_name",
                                                 .rowWidth = 0.85f,
                                                 .rowHeight = 1.6f});
}

const char* TienLen_GameView::verdict(const ShedResult& result) const {
    static const std::map<int, const char*> winsByItself{
        {3, "tienlen_tuquy2"}, {4, "tienlen_5doithong"}, {5, "binh_6doi"}, {6, "binh_sanhrong"}};
    // Losing is settled first, so a kind from the map is named only for a positive amount: kind 3
    // with 500 gives "tienlen_tuquy2", kind 1 with 500 "xito_thang", and zero counts as lost.
    if (result.amount <= 0) return "xito_thua";
    const auto named = winsByItself.find(result.kind);
    return named == winsByItself.end() ? "xito_thang" : named->second;
}
