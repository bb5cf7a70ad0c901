#include "gui/table/dialogs/TableOffer.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "state/GameId.h"
#include "util/StringUtil.h"

namespace {

using Amounts = std::vector<std::int64_t>;

struct Row {
    int gameId = 0;
    int seats = 9;
    int seatsWithoutList = 9;
    Amounts stakes = {100, 200, 500, 2000, 10'000, 20'000, 100'000};
    TableOffer::Modes modes = {};
    std::int64_t fullTablesBelow = 0;
    bool playedForPoints = false;
    bool hasSwitches = false;
};

Row rowOf(int gameId) {
    const Amounts betting{100, 200, 500, 2000, 5000, 10'000, 50'000, 100'000};
    const Amounts shedding{100, 200, 500, 1000, 2000, 5000, 10'000, 20'000, 50'000};
    const Amounts rummy{2, 10, 50, 200, 500, 1000, 5000};
    constexpr TableOffer::Modes rummyModes{"mode_game_dummy_1", "mode_game_dummy_2", 0.5f, 0.2f};
    constexpr TableOffer::Modes quelmModes{"mode_game_pokerquelm_1", "mode_game_pokerquelm_2", 0.45f, 0.3f};
    const Row rows[]{
        {GameId::XiTo, 5, 5, betting},
        {GameId::MauBinh, 4, 4, {100, 200, 500, 2000, 10'000, 50'000, 100'000, 200'000, 500'000}},
        {GameId::TienLen, 4, 4, shedding},
        {GameId::Phom, 4, 4},
        {.gameId = GameId::Chan, .seats = 4, .hasSwitches = true},
        {GameId::Poker, 9, 9, {100, 500, 2000, 10'000, 50'000, 100'000, 200'000}},
        {GameId::Lieng, 9, 9, betting},
        {GameId::Sam, 5, 5, shedding},
        {GameId::CuoiKhun, 5},
        {GameId::Pokerquelm, 9, 9, {10, 50, 100, 500, 2000, 10'000}, quelmModes},
        {GameId::Dummy, 4, 4, rummy, rummyModes, 50},
        {GameId::DummyPlus, 4, 4, rummy, rummyModes, 50, true},
    };
    const auto row = std::ranges::find(rows, gameId, &Row::gameId);
    return row == std::end(rows) ? Row{} : *row;
}

// Exactly, and in thousands however many they are: 500, 2.5K, 1000K.
std::string stakeText(std::int64_t amount) {
    if (amount < 1000) return std::to_string(amount);
    const std::string rest = StringUtil::trim_right(std::to_string(1000 + amount % 1000).substr(1), "0");
    return std::to_string(amount / 1000) + (rest.empty() ? "" : '.' + rest) + 'K';
}

}  // namespace

TableOffer TableOffer::of(int gameId, const std::vector<CreateTableStruct>& serverList) {
    constexpr int pointsEntry = 1;
    constexpr std::size_t mostPointValues = 3;
    const Row row = rowOf(gameId);
    TableOffer offer;
    offer.maxPlayers = serverList.empty() ? row.seatsWithoutList : row.seats;
    offer.fullTablesBelow = row.fullTablesBelow;
    offer.modes = row.modes;
    offer.playedForPoints = row.playedForPoints;
    offer.hasSwitches = row.hasSwitches;
    for (const CreateTableStruct& entry : serverList) {
        if (entry.stake <= 0) continue;
        if (!row.playedForPoints || entry.type != pointsEntry)
            offer.stakes.push_back({stakeText(entry.stake), entry.stake, entry.d != 0});
        else if (offer.pointValues.size() < mostPointValues)
            offer.pointValues.push_back(entry.stake);
    }
    if (offer.stakes.empty())
        for (const std::int64_t amount : row.stakes) offer.stakes.push_back({stakeText(amount), amount});
    return offer;
}
