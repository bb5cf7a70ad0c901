/*
 * Holds one constant table with a row per game and answers from it which games exist, what a game
 * is called and which picture to read early. The navigator's list is copied from the rows, along
 * with the function that builds each table screen. The other two calls search the rows by id and
 * do nothing, or return an empty text, when the id is not there. A new game therefore needs a row
 * here and no change to the functions.
 */
#include "gui/Games.h"

#include <algorithm>
#include <functional>
#include <memory>

#include "engine/drawing/Picture.h"
#include "gui/chan/GameView.h"
#include "gui/cuoikhun/GameView.h"
#include "gui/dummy/GameView.h"
#include "gui/hilo/GameView.h"
#include "gui/lieng/GameView.h"
#include "gui/maubinh/GameView.h"
#include "gui/paypock/GameView.h"
#include "gui/phom/GameView.h"
#include "gui/pokdeng/GameView.h"
#include "gui/poker/GameView.h"
#include "gui/pokerquelm/GameView.h"
#include "gui/sam/GameView.h"
#include "gui/tienlen/GameView.h"
#include "gui/xito/GameView.h"
#include "gui/xocdia/GameView.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"

namespace {

// A row's `create`: the table, and the values for its init().
template <class Table, auto... values>
std::shared_ptr<TableScreen> made() {
    // The values are template arguments, not captures, so each use is a plain function whose
    // address fits the `create` pointer. That is how the two Dummy rows share one class, one with
    // Plain and the other with Plus.
    return make<Table>(values...);
}
constexpr auto noTable = nullptr;
constexpr auto betting = "img/bg_new.png";

// An empty text stands for a value that a game doesn't have. The texts must not be null, since the
// lookups read their first character. A row without a table has a null `create`.
constexpr struct Row {
    int id;
    std::shared_ptr<TableScreen> (*create)();
    const char* codeName;
    const char* titleKey;      // in the text table
    const char* title = "";    // of games that are called the same everywhere
    const char* picture = "";  // the largest that no screen before the table shows
} rows[]{
    {GameManager::Football, noTable, "BONG_DA", "bong_da"},
    {GameManager::Lottery, noTable, "XO_SO", "xo_so"},
    {GameId::XiTo, made<XiTo_GameView>, "XI_TO", "xi_to", "", betting},
    {GameId::MauBinh, made<MauBinh_GameView>, "BINH", "mau_binh"},
    {GameId::TienLen, made<TienLen_GameView>, "TIEN_LEN", "tien_len", "", "fonts/orange_yellow_50.png"},
    {GameId::Phom, made<PhomGameView>, "TA_LA", "ta_la"},
    {GameId::Chan, made<ChanGameView>, "CHAN", "chan", "", "img/btnChan/bg_chan2.jpg"},
    {GameId::Poker, made<Poker_GameView>, "POKER", "", "Poker", betting},
    {GameId::Lieng, made<Lieng_GameView>, "LIENG", "lieng", "", betting},
    {GameId::Sam, made<Sam_GameView>, "SAM", "sam_loc"},
    {GameId::XocDia, made<XocDiaGameView>, "XOC_DIA", "xoc_dia", "", "img/xocdia/ombrel_bg_xocdia_table.jpg"},
    {GameId::PayPock, made<PayPock_GameView>, "", "pay_pock", "", betting},
    {GameId::CuoiKhun, made<CuoiKhun_GameView>, "", "cuoi_khun"},
    {GameId::Pokerquelm, made<Pokerquelm_GameView>, "POKER_QUELM", "", "quelmไทย", "img/quelmgame/bg.png"},
    {GameId::Dummy, made<Dummy_GameView, Dummy_GameView::Plain>, "DUMMY", "", "ดัมมี่"},
    {GameId::Hilo, made<Hilo_GameView>, "HILO", "", "ไฮโล", "img/Hilo_new/bg_cuoc.png"},
    {GameId::Pokdeng, made<Pokdeng_GameView>, "POKDENG", "", "ป๊อกเด้ง"},
    {GameId::DummyPlus, made<Dummy_GameView, Dummy_GameView::Plus>, "DUMMY+", "", "ดัมมี่สปิด"},
    {GameManager::Roulette, noTable, "", "roulette"},
};

}  // namespace

std::vector<Game> games() {
    std::vector<Game> games;
    for (const Row& row : rows) games.push_back({row.id, row.codeName, row.create});
    return games;
}

std::string gameTitle(int gameId) {
    const auto row = std::ranges::find(rows, gameId, &Row::id);
    if (row == std::end(rows)) return {};
    // The key wins over the fixed title: Phom is looked up as "ta_la", while Poker has an empty
    // key and gives "Poker".
    return *row->titleKey ? CFS(row->titleKey) : row->title;
}

void readAheadForTable(int gameId) {
    const auto row = std::ranges::find(rows, gameId, &Row::id);
    // Many rows name no picture, and then nothing is read ahead.
    if (row != std::end(rows) && *row->picture) Pictures::preload(row->picture);
}
