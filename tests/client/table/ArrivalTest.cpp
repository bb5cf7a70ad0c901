/*
 * Runs the same arrival trial for many card and betting tables, each with a recorded hand that is
 * named in its row. A Visit pairs a readable test name with the row, the parameterized suite
 * passes it to arrive, and that function does all the checking. To cover another table, add a
 * Visit to the list.
 */
#include "gui/capsasusun/GameView.h"
#include "gui/slave/GameView.h"
#include "gui/unopened/TaLaGameView.h"
#include "support/trials/Arrival.h"

namespace {

struct Visit {
    const char* name;
    HandTrial::Row row;
};

// GoogleTest finds this overload by the argument's type and prints the name in its messages;
// without it a failing row would be shown as raw bytes.
void PrintTo(const Visit& visit, std::ostream* out) {
    *out << visit.name;
}

// Makes a row for a table class that is given directly instead of through a GameId. The create
// function builds the view, and the captureless lambda is safe to keep after this call returns.
template <class Table>
HandTrial::Row unlisted(const char* hand) {
    return {.game = 1, .hand = hand, .options = {.create = [] { return make<Table>(); }}};
}

}  // namespace

struct Arrival : testing::TestWithParam<Visit> {};

TEST_P(Arrival, AtEachMomentOfAHand) {
    arrive(GetParam().row);
}

// The last argument turns the visit's name into the test's name, so names must be unique and made
// of letters and digits.
INSTANTIATE_TEST_SUITE_P(
    Tables, Arrival,
    testing::Values(Visit{"CapsaSusun", unlisted<CapsaSusun_GameView>("maubinh")},
                    Visit{"Chan", {GameId::Chan, "chan"}}, Visit{"CuoiKhun", {GameId::CuoiKhun, "cuoikhun"}},
                    Visit{"Dummy", {GameId::Dummy, "dummy"}}, Visit{"Hilo", {GameId::Hilo, "hilo"}},
                    Visit{"Lieng", {GameId::Lieng, "lieng"}}, Visit{"MauBinh", {GameId::MauBinh, "maubinh"}},
                    Visit{"OlderPhom", unlisted<TaLaGameView>("phom")},
                    Visit{"PayPock", {GameId::PayPock, "paypock"}}, Visit{"Phom", {GameId::Phom, "phom"}},
                    Visit{"Pokdeng", {GameId::Pokdeng, "pokdeng"}}, Visit{"Poker", {GameId::Poker, "poker"}},
                    Visit{"Pokerquelm", {GameId::Pokerquelm, "pokerquelm"}},
                    Visit{"Sam", {GameId::Sam, "sam"}}, Visit{"Slave", unlisted<Slave_GameView>("slave")},
                    Visit{"TienLen", {GameId::TienLen, "tienlen"}}, Visit{"XiTo", {GameId::XiTo, "xito"}},
                    Visit{"XocDia", {GameId::XocDia, "xocdia"}}),
    [](const auto& visit) { return visit.param.name; });
