/*
 * Holds the table of games from which the rest of the portal learns how many seats and which
 * stakes a game has, on which server it lives and how its tables are made. games() builds the list
 * once, and game() searches it by id. Both give out references into that one list, which stay good
 * until the program ends.
 */
#include "practice/Games.h"

#include <algorithm>

#include "practice/tables/ChanTable.h"
#include "practice/tables/CuoiKhunTable.h"
#include "practice/tables/DiceTable.h"
#include "practice/tables/DummyTable.h"
#include "practice/tables/MauBinhTable.h"
#include "practice/tables/PayPockTable.h"
#include "practice/tables/PhomTable.h"
#include "practice/tables/PokdengTable.h"
#include "practice/tables/PokerTable.h"
#include "practice/tables/SamTable.h"
#include "practice/tables/SharedTable.h"
#include "practice/tables/ThreeCardTables.h"
#include "practice/tables/TienLenTable.h"
#include "practice/tables/XiToTable.h"
#include "state/GameId.h"

namespace practice {

namespace {

// Gives the table classes one common signature, so that a row can keep a plain function in its
// open field and make a table without knowing its class.
template <class Table>
std::unique_ptr<PracticeTable> open(Terms terms) {
    return std::make_unique<Table>(std::move(terms));
}

using Stakes = std::vector<std::int64_t>;
const Stakes shedding{100, 200, 500, 1000, 2000, 5000, 10'000, 20'000, 50'000};
const Stakes betting{100, 200, 500, 2000, 5000, 10'000, 50'000, 100'000};
const Stakes arranging{100, 200, 500, 2000, 10'000, 50'000, 100'000, 200'000, 500'000};
// A seat takes ten times the stake. A newcomer's 20'000 therefore reach up to 2000 here, while the
// 2'000'000 of a regular suffice for all of these.
const Stakes common{100, 200, 500, 2000, 10'000, 20'000, 100'000};
const Stakes thai{2, 10, 50, 200, 500, 1000, 5000};

// Names for the bool in the rows below.
constexpr bool here = false;
constexpr bool elsewhere = true;

}  // namespace

// Built at the first call, copying the stakes above. So it must not be called while another file's
// globals are still being set up, when those lists may be empty. Two rows can share a table class:
// DummyPlus differs from Dummy by its id and its points.
const std::vector<Game>& games() {
    static const std::vector<Game> list{
        {GameId::Poker, here, 9, {100, 500, 2000, 10'000, 50'000, 100'000, 200'000}, open<PokerTable>},
        {GameId::TienLen, here, 4, shedding, open<TienLenTable>},
        {GameId::Sam, here, 5, shedding, open<SamTable>},
        {GameId::Phom, here, 4, common, open<PhomTable>},
        {GameId::Chan, here, 4, common, open<ChanTable>},
        {GameId::MauBinh, here, 4, arranging, open<MauBinhTable>},
        {GameId::XiTo, here, 5, betting, open<XiToTable>},
        {GameId::Lieng, here, 9, betting, open<LiengTable>},
        {GameId::XocDia, here, 9, common, open<XocDiaTable>},
        {GameId::CuoiKhun, here, 5, common, open<CuoiKhunTable>},
        {GameId::PayPock, elsewhere, 9, common, open<PayPockTable>},
        {GameId::Pokdeng, elsewhere, 9, common, open<PokdengTable>},
        {GameId::Pokerquelm, elsewhere, 9, {10, 50, 100, 500, 2000, 10'000}, open<PokerquelmTable>},
        {GameId::Hilo, elsewhere, 9, common, open<HiloTable>},
        {GameId::Dummy, elsewhere, 4, thai, open<DummyTable>},
        {GameId::DummyPlus, elsewhere, 4, thai, open<DummyTable>, {200, 300, 500}},
    };
    return list;
}

const Game* game(int id) {
    // The list is short enough to be searched from the front. An id that isn't in it gives null,
    // which callers have to check.
    const auto found =
        std::find_if(games().begin(), games().end(), [id](const Game& one) { return one.id == id; });
    return found == games().end() ? nullptr : &*found;
}

}  // namespace practice
