/*
 * Parses the text as it is and repairs a copy only when that gives null.
 */
#include "network/GameText.h"

#include "engine/base/Log.h"

namespace {

// "Name":bob, -> "Name":"bob",
void quoteValues(std::string& text, const std::string& key) {
    for (std::size_t at = text.find(key); at != std::string::npos; at = text.find(key, at)) {
        at += key.size();
        const std::size_t end = text.find(',', at);
        // Left alone when already quoted or when no comma marks the end of the value.
        if (at >= text.size() || text[at] == '"' || end == std::string::npos) continue;
        // The closing quote goes in first; the opening one would shift `end`.
        text.insert(end, 1, '"');
        text.insert(at, 1, '"');
    }
}

}  // namespace

json::Document parseGameMessage(const std::string& text) {
    json::Document message = json::parse(text);
    if (!message.IsNull()) return message;
    std::string repaired = text;
    quoteValues(repaired, "\"Name\":");
    quoteValues(repaired, "\"NName\":");
    // Takes one space after each comma.
    for (std::size_t at = repaired.find(", "); at != std::string::npos; at = repaired.find(", ", at + 1))
        repaired.erase(at + 1, 1);
    logs::debug("repaired: ", repaired);
    return json::parse(repaired);
}
