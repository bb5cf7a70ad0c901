/*
 * Describes one card game to SheddingTable through its options, and adds two things to the end of
 * a hand. finish() lets the base class work first and then lays out the paid plays from "ArrC" and
 * "ArrM"; resultShown() throws gold at a seat that has won.
 */
#include "gui/cuoikhun/GameView.h"

#include "engine/scene/Particles.h"
#include "gui/cuoikhun/Result.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

void CuoiKhun_GameView::init() {
    Seating seating = upToFive();
    // Its heaps lie at one height, however many sit at the top.
    seating.layouts.back() = {.players = 4, .seats = 5, .places = {0, 1, 4, 5, 3}, .invites = {1, 4, 5, 3}};
    SheddingTable::init({.seating = seating,
                         .mostSeats = 5,
                         .socialPictures = true,
                         .mostOpponents = 4,
                         .reports = {.creation = false},
                         .seat = countingDown()},
                        {.game = &rules::cuoiKhun,
                         .cards = 10,
                         .title = CFS("cuoi_khun"),
                         .sortButton = ShedRules::SortButton::Shown,
                         .turn = 23,
                         .countsCards = true,
                         .passesLead = false,
                         .showsHands = false,
                         .commas = ShedRules::Commas::Always});
}

void CuoiKhun_GameView::finish(const json::Value& message) {
    SheddingTable::finish(message);
    // Depth -1 keeps the board behind the marks that lie at 0 or above.
    marks().add(make<CuoiKhunResultBoard>(json::text(message, "ArrC"), json::text(message, "ArrM")), -1);
}

void CuoiKhun_GameView::resultShown(const Seat& seat, const ShedResult& result) {
    // Losers and seats that come out even get no gold.
    if (result.amount <= 0) return;
    put(marks(), Particles::create("img/cuoikhun/throwgold.plist"), seat.at + Vec2{0, 10})->removeWhenDone();
}
