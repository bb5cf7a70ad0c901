#pragma once

#include "gui/arranging/ArrangingTable.h"
#include "support/portal/PortalClient.h"

// He has his cards arranged until they are not foul, or a few times in vain, and hands them in.
inline bool arranges(PortalClient& client) {
    const auto& table = client.table<ArrangingTable>();
    const auto& controls = table.controls();
    if (table.ownRows() != ArrangingTable::Rows::Open || table.board().moving()) return false;
    const bool content = !rules::mauBinh.isFoul(table.board().order()) || table.clock().seconds() < 80;
    client.tap(content ? controls.handIn : controls.arrange);
    return true;
}
