/*
 * Holds the choices for a new table of each game as constant rows, and looks them up by the game's
 * number. The stakes are spans over the arrays at the top, several of which serve more than one
 * game.
 */
#include "state/GameId.h"

#include <algorithm>

namespace {

constexpr std::int64_t usual[]{100, 200, 500, 2000, 10'000, 20'000, 100'000};
constexpr std::int64_t betting[]{100, 200, 500, 2000, 5000, 10'000, 50'000, 100'000};
constexpr std::int64_t shedding[]{100, 200, 500, 1000, 2000, 5000, 10'000, 20'000, 50'000};
constexpr std::int64_t rummy[]{2, 10, 50, 200, 500, 1000, 5000};
constexpr std::int64_t mauBinh[]{100, 200, 500, 2000, 10'000, 50'000, 100'000, 200'000, 500'000};
constexpr std::int64_t poker[]{100, 500, 2000, 10'000, 50'000, 100'000, 200'000};
constexpr std::int64_t pokerquelm[]{10, 50, 100, 500, 2000, 10'000};

// Fields left out keep their defaults, so Chan has 4 seats but 9 when the server lists no stakes.
constexpr TableTerms rows[]{
    {GameId::XiTo, 5, 5, betting},
    {GameId::MauBinh, 4, 4, mauBinh},
    {GameId::TienLen, 4, 4, shedding},
    {GameId::Phom, 4, 4, usual},
    {.gameId = GameId::Chan, .seats = 4, .stakes = usual, .hasSwitches = true},
    {GameId::Poker, 9, 9, poker},
    {GameId::Lieng, 9, 9, betting},
    {GameId::Sam, 5, 5, shedding},
    {GameId::CuoiKhun, 5, 9, usual},
    {GameId::Pokerquelm, 9, 9, pokerquelm, TableTerms::Deal},
    {GameId::Dummy, 4, 4, rummy, TableTerms::Pace, 50},
    {GameId::DummyPlus, 4, 4, rummy, TableTerms::Pace, 50, true},
};
constexpr TableTerms others{.stakes = usual};

}  // namespace

const TableTerms& TableTerms::of(int gameId) {
    const auto row = std::ranges::find(rows, gameId, &TableTerms::gameId);
    // An unlisted game gets `others`, whose `gameId` is 0 and not the number asked for. Both
    // results are constants, so the reference stays valid.
    return row == std::end(rows) ? others : *row;
}
