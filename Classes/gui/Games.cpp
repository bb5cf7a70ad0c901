#include "gui/Games.h"

#include <algorithm>
#include <functional>
#include <memory>

#include "config/ConfigLoader.h"
#include "state/GameId.h"
#include "state/GameManager.h"

namespace {

constexpr struct Row {
    int id;
    const char* codeName;
    const char* titleKey;    // in the text table
    const char* title = "";  // of games that are called the same everywhere
    std::shared_ptr<TableScreen> (*create)() = nullptr;
} rows[]{
    {GameManager::Football, "BONG_DA", "bong_da"},
    {GameManager::Lottery, "XO_SO", "xo_so"},
    {GameId::XiTo, "XI_TO", "xi_to"},
    {GameId::MauBinh, "BINH", "mau_binh"},
    {GameId::TienLen, "TIEN_LEN", "tien_len"},
    {GameId::Phom, "TA_LA", "ta_la"},
    {GameId::Chan, "CHAN", "chan"},
    {GameId::Poker, "POKER", "", "Poker"},
    {GameId::Lieng, "LIENG", "lieng"},
    {GameId::Sam, "SAM", "sam_loc"},
    {GameId::XocDia, "XOC_DIA", "xoc_dia"},
    {GameId::PayPock, "", "pay_pock"},
    {GameId::CuoiKhun, "", "cuoi_khun"},
    {GameId::Pokerquelm, "POKER_QUELM", "", "quelmไทย"},
    {GameId::Dummy, "DUMMY", "", "ดัมมี่"},
    {GameId::Hilo, "HILO", "", "ไฮโล"},
    {GameId::Pokdeng, "POKDENG", "", "ป๊อกเด้ง"},
    {GameId::DummyPlus, "DUMMY+", "", "ดัมมี่สปิด"},
    {GameManager::Roulette, "", "roulette"},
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
    return *row->titleKey ? CFS(row->titleKey) : row->title;
}
