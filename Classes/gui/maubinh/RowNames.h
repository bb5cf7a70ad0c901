#pragma once

#include <string>

#include "engine/scene/Label.h"
#include "rules/Rows.h"

// The key of what is noted of a row that wins more than one stake; empty for any other.
std::string bonusNoteKey(rules::RowType type, int row);

// Says what thirteen cards are as they lie: a line for each row, or that they are foul, or a special hand.
class MauBinhRowNames : public Label {
public:
    void init();
    void show(const rules::Codes& hand);  // none: nothing
};
