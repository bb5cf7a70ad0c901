#pragma once

#include "gui/shed/SheddingTable.h"

// Thirteen cards each, four seats; suits decide between equal ranks.
class TienLen_GameView : public SheddingTable {
public:
    void init();

private:
    const char* verdict(const ShedResult& result) const override;
};
