#pragma once

#include <string>

#include "rules/Rows.h"

// What the player is told while the cards he arranges are a special hand; empty for a common one.
std::string specialName(const rules::RowGame& game, rules::Codes hand);
