/*
 * Loads a recorded table session from a text file into two lists of timed messages, and turns JSON
 * values back into text. The constructor parses every message just to reject a broken recording at
 * once, and keeps the text; asSent and textOf need no loaded hand.
 */
#include "support/trials/RecordedHand.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <fstream>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "places/Places.h"

RecordedHand::RecordedHand(const std::string& name) {
    std::ifstream file(places::source() / "tests/hands" / (name + ".txt"));
    Lines* part = &seating;
    bool busiest = false;
    for (std::string text; std::getline(file, text);) {
        if (text == "hand") {
            part = &hand;
        } else if (text == "busiest") {
            busiest = true;
        } else if (!text.empty() && !text.starts_with('#')) {
            // The mark goes to one line only: exchange hands it over and clears it, and remarks or
            // blank lines between don't use it up.
            Line& line = part->emplace_back(Line{.busiest = std::exchange(busiest, false)});
            std::istringstream words(text);
            const bool timed = static_cast<bool>(words >> line.wait);
            std::getline(words >> std::ws, line.message);
            if (!timed || (!line.message.empty() && !json::parse(line.message).IsObject()))
                throw std::runtime_error(name + " has a line that can't be read: " + text);
        }
    }
    if (hand.empty()) throw std::runtime_error("no hand is recorded as " + name);
}

std::string RecordedHand::asSent(const std::string& message) {
    json::Document document = json::parse(message);
    // {"data":{"M":100}} becomes {"data":"{\"M\":100}"}; data that is missing or already text
    // stays as it is.
    if (const json::Value& data = json::member(document, "data"); data.IsObject() || data.IsArray())
        document["data"].SetString(textOf(data).c_str(), document.GetAllocator());
    return textOf(document);
}

std::string textOf(const json::Value& value) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    value.Accept(writer);
    return text.GetString();
}
