#pragma once

#include <array>
#include <memory>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "network/TableData.h"

// Whether the player's gold is enough for the table.
bool isAffordable(const TableSnapshotPacketUtil& table);

// One table of the lobby's list: its seats, how many are taken, and the stake. Grey when the player can't
// join.
class XocDiaTableIcon : public Sprite {
public:
    static std::shared_ptr<XocDiaTableIcon> create() { return make<XocDiaTableIcon>(); }
    void init();

    void setData(const TableSnapshotPacketUtil& table);  // also of another table than before
    void onHighlight() { setColor(Color::grey); }
    void unHighlight() { setColor(Color::white); }

private:
    void showSeats(int capacity, int taken, bool grey);
    void showRule(const TableSnapshotPacketUtil& table, bool grey);

    std::shared_ptr<Label> seated_, stake_, rule_;
    std::array<std::shared_ptr<Sprite>, 9> seats_;
};
