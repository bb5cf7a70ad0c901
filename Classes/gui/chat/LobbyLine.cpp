/*
 * Sorts a typed line into a LobbyLine; "@bob" alone keeps the whole "@bob" as its text, "@ hi" is
 * ordinary text, and the All tab speaks to World.
 */
#include "gui/chat/LobbyLine.h"

std::optional<LobbyLine> addressed(const std::string& typed, ChatTab tab) {
    if (typed.size() > 1 && typed[0] == '@' && typed[1] != ' ') {
        const std::size_t blank = typed.find(' ');
        if (blank == std::string::npos) return LobbyLine{LobbyLine::Private, typed.substr(1), typed};
        return LobbyLine{LobbyLine::Private, typed.substr(1, blank - 1), typed.substr(blank + 1)};
    }
    if (tab == ChatTab::Private) return std::nullopt;
    return LobbyLine{tab == ChatTab::Game ? LobbyLine::Game : LobbyLine::World, "", typed};
}
