/*
 * Fills one table of texts by key and looks texts up in it. The client's own file is read first;
 * the operator's, if there is one, then takes its place and has its gaps filled from the first.
 * Loading has to come before a lookup, or CFS() gives its notice instead of the text.
 */
#include "util/ConfigLoader.h"

#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "util/Json.h"

// The operator's table may lack some, such as those that came with a newer client: then ours are shown.
void ConfigLoader::loadLookupData() {
    read(Files::read("config/texts.json").value_or(""));
    const auto operators = Files::read("config/textclient.json");
    if (!operators) return;
    const auto ours = std::exchange(texts_, {});
    read(*operators);
    std::string missing;
    // try_emplace leaves a key alone that the operator has, so his wording wins.
    for (const auto& [key, text] : ours)
        if (texts_.try_emplace(key, text).second) missing += ' ' + key;
    if (!missing.empty()) logs::warning("texts that config/textclient.json lacks:", missing);
}

void ConfigLoader::read(const std::string& json) {
    // Emptied before the parse, so a bad file leaves no texts rather than the old ones.
    texts_.clear();
    const json::Document file = json::parse(json);
    const json::Value& table = json::member(file, "ConfigClient");
    if (!table.IsObject()) return logs::warning("no text table");
    for (const auto& entry : table.GetObject())
        if (entry.value.IsString()) texts_[entry.name.GetString()] = json::text(entry.value);
    logs::info("load text config success!");
}

std::string ConfigLoader::CFS(const std::string& key) const {
    const auto found = texts_.find(key);
    if (found != texts_.end()) return found->second;
    logs::once(LogLevel::Warning, "missing text: " + key);
    return "Config key: " + key + "is Missing";
}
