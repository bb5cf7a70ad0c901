#pragma once

#include "gui/shed/SheddingTable.h"

// Ten cards each, and a play falls only to its own suit. The end shows the plays that were paid for.
class CuoiKhun_GameView : public SheddingTable {
public:
    void init();

private:
    void finish(const json::Value& message) override;
    const char* verdict(const ShedResult& result) const override { return winOrLoss(result, laoWins); }
    void resultShown(const Seat& seat, const ShedResult& result) override;
};
