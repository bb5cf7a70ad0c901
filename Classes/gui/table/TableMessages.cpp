#include "gui/table/TableMessages.h"

#include "gui/table/SeatedTable.h"
#include "network/GeneralHandler.h"

void TableMessages::handle(SeatedTable& table, const std::string& event, const json::Value& message) {
    using enum SeatedTable::Snapshot;
    const auto snapshot = [&](SeatedTable::Snapshot kind) {
        const json::Document data = json::nested(message, "data");
        if (data.IsObject()) table.takeSnapshot(kind, data);
    };
    if (event == "ctable") return snapshot(Created);
    if (event == "stable") return snapshot(Seated);
    if (event == "vtable") return snapshot(Watched);
    if (event == "rjtable") return snapshot(Rejoined);
    if (event == "jtable") return table.addPlayer(json::nested(message, "data"));
    if (event == "ltable") return table.removePlayer(json::text(message, "Name"));
    if (event == "rtable") return table.setReadyForPlayer(json::text(message, "Name"));
    if (event == "cctable") return table.changeHost(json::text(message, "Name"));
    if (event == "chattable") return GeneralHandler::generalHandle(message);
    if (event == "am") return table.addMoneyForPlayer(message);
    if (event == "finish") return table.finishThisGame(message);
}

bool TableMessages::overtakes(const std::string& event) {
    return event == "ctable" || event == "stable" || event == "vtable" || event == "rjtable" ||
           event == "chattable";
}
