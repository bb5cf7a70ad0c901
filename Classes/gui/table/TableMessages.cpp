/*
 * Passes a server event to the table's method for it, chosen by exact name. Some methods get the
 * nested "data", some just the "Name", and others the whole message. An event with another name
 * falls through without effect.
 */
#include "gui/table/TableMessages.h"

#include "gui/table/GeneralHandler.h"
#include "gui/table/SeatedTable.h"

void TableMessages::handle(SeatedTable& table, const std::string& event, const json::Value& message) {
    // Unlike "stable", this keeps only the first person listed, who becomes host.
    if (event == "ctable") return table.createTable(json::nested(message, "data"));
    if (event == "stable") return table.takeList(json::nested(message, "data"));
    if (event == "vtable") return table.watchHand(json::nested(message, "data"));
    if (event == "jtable") return table.addPlayer(json::nested(message, "data"));
    if (event == "ltable") return table.removePlayer(json::text(message, "Name"));
    if (event == "rtable") return table.setReadyForPlayer(json::text(message, "Name"));
    if (event == "cctable") return table.changeHost(json::text(message, "Name"));
    if (event == "chattable") return GeneralHandler::chattable(table, message);
    if (event == "am") return table.addMoneyForPlayer(message);
    if (event == "finish") return table.finishThisGame(message);
}

bool TableMessages::overtakes(const std::string& event) {
    return event == "vtable" || event == "chattable";
}
