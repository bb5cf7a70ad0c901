/*
 * Puts four shedding games through replay() with one check: no code twice in the player's own hand
 * and no seat below zero cards. The check sees only the common SheddingTable, so it fits them all.
 */
#include <gtest/gtest.h>

#include <set>

#include "gui/shed/SheddingTable.h"
#include "gui/slave/GameView.h"
#include "support/trials/Replay.h"

namespace {

void cardsAddUp(TableClient& client) {
    const auto& table = client.table<SheddingTable>();
    const rules::Codes held = table.ownHand().codes();
    EXPECT_EQ(std::set(held.begin(), held.end()).size(), held.size());
    for (const ShedSeat* seat : table.seats<ShedSeat>()) EXPECT_GE(seat->held, 0) << seat->name();
}

}  // namespace

TEST(Replay, Sam) {
    replay({.game = GameId::Sam, .hand = "sam", .check = cardsAddUp});
}

TEST(Replay, TienLen) {
    replay({.game = GameId::TienLen, .hand = "tienlen", .check = cardsAddUp});
}

TEST(Replay, CuoiKhun) {
    replay({.game = GameId::CuoiKhun, .hand = "cuoikhun", .check = cardsAddUp});
}

TEST(Replay, Slave) {
    // Slave comes with a bare number and brings its own create function for the table.
    replay(
        {.game = 9999, .hand = "slave", .options = {.create = Slave_GameView::create}, .check = cardsAddUp});
}
