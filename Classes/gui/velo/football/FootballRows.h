#pragma once

#include <functional>
#include <memory>

#include "gui/velo/football/Football_Velo_JSONParser.h"
#include "gui/velo/football/StripedList.h"

// How each of the seven lists looks: its columns, and a function for each kind of row.
namespace FootballRows {

using OnBet = std::function<void(const structLive& match, int outcome)>;

std::shared_ptr<StripedList> createList(FootballList kind);
void fill(StripedList& list, FootballList kind, const json::Value& entries, const OnBet& onBet);

}  // namespace FootballRows
