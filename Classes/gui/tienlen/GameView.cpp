/*
 * Sets up the shared shedding table for this game with thirteen cards, whose widths add up to
 * 0.85, and names four kinds of result that have a text of their own.
 */
#include "gui/tienlen/GameView.h"

#include "util/ConfigLoader.h"

void TienLen_GameView::init() {
    SheddingTable::init({.seat = {.ring = {}}}, {.game = &rules::tienLen,
                                                 .cards = 13,
                                                 .title = CFS("tienlen_name"),
                                                 .cardWidth = 0.85f / 13,
                                                 .rowHeight = 1.6f});
}

const char* TienLen_GameView::verdict(const ShedResult& result) const {
    return winOrLoss(
        result, {{3, "tienlen_tuquy2"}, {4, "tienlen_5doithong"}, {5, "binh_6doi"}, {6, "binh_sanhrong"}});
}
