/*
 * Turns the server's list into the stakes and point values of a new table, and takes the game's
 * own stakes when the list yields none.
 */
#include "gui/table/dialogs/TableOffer.h"

#include "config/ConfigManager.h"
#include "util/StringUtil.h"

namespace {

// Exactly, and in thousands however many they are: 500, 2.5K, 1000K.
std::string stakeText(std::int64_t amount) {
    if (amount < 1000) return std::to_string(amount);
    // The added 1000 keeps zeros in front: 2050 gives 1050, then "050", then "05", and so 2.05K.
    // For 3000 nothing is left, and the point is dropped too.
    const std::string rest = StringUtil::trim_right(std::to_string(1000 + amount % 1000).substr(1), "0");
    return std::to_string(amount / 1000) + (rest.empty() ? "" : '.' + rest) + 'K';
}

}  // namespace

TableOffer TableOffer::of(int gameId, const std::vector<CreateTableStruct>& serverList) {
    constexpr int pointsEntry = 1;
    constexpr std::size_t mostPointValues = 3;
    const TableTerms& terms = TableTerms::of(gameId);
    TableOffer offer{.terms = terms, .maxPlayers = serverList.empty() ? terms.seatsWithoutList : terms.seats};
    for (const CreateTableStruct& entry : serverList) {
        if (entry.stake <= 0) continue;
        if (!terms.playedForPoints || entry.type != pointsEntry)
            offer.stakes.push_back({stakeText(entry.stake), entry.stake, entry.d != 0});
        else if (offer.pointValues.size() < mostPointValues)
            offer.pointValues.push_back(entry.stake);
    }
    // Also reached when the list held nothing but point values or stakes of 0 and less. These
    // stakes keep the default and are allowed.
    if (offer.stakes.empty())
        for (const std::int64_t amount : terms.stakes) offer.stakes.push_back({stakeText(amount), amount});
    return offer;
}
