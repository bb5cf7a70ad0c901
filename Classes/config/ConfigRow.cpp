/*
 * Moves settings between a JSON document, the program's variables and the stored settings, driven
 * by a table of rows. readConfig finds each row's value by its path, writes it to the row's target
 * if the type fits, and stores it if the row has a key. loadConfig goes the other way and fills
 * the targets from what was stored. Overloads of take, keep and load do the work for each type of
 * target.
 */
#include "config/ConfigRow.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

namespace {

// Goes one level down for each name between the dots, so "a.b" is the member b of the member a.
const json::Value& find(const json::Value& document, const std::string& path) {
    const json::Value* value = &document;
    for (const std::string& name : StringUtil::split(path, '.')) value = &json::member(*value, name);
    return *value;
}

// The take functions write only a value of the right type and return whether they did; otherwise
// the target keeps what it had. The text "5" is not accepted for a number.
bool take(const json::Value& value, bool& to) {
    if (value.IsBool()) to = value.GetBool();
    return value.IsBool();
}
bool take(const json::Value& value, int& to) {
    if (value.IsInt()) to = value.GetInt();
    return value.IsInt();
}
bool take(const json::Value& value, std::string& to) {
    if (value.IsString()) to = json::text(value);
    return value.IsString();
}
template <class Item>
bool take(const json::Value& value, std::vector<Item>& to) {
    // Gathered aside, so that a value that is no array leaves the target alone. Entries of the
    // wrong type are skipped: [1, "x", 3] gives 1 and 3. An empty array empties the target.
    std::vector<Item> items;
    for (const json::Value& entry : json::array(value))
        if (Item item{}; take(entry, item)) items.push_back(std::move(item));
    if (value.IsArray()) to = std::move(items);
    return value.IsArray();
}

std::string numbered(const std::string& key, std::size_t index) {
    return StringUtil::fill(key, {index});
}

// Places that the document does not fill keep their numbers.
bool takeInPlace(const json::Value& value, std::vector<int>& to) {
    // With 10, 9, 8 in the target, the document's [7, "x"] gives 7, 9, 8. Entries beyond the
    // target's length are ignored, so the length never changes.
    const auto list = json::array(value);
    for (std::size_t i = 0; i < std::min<std::size_t>(list.Size(), to.size()); ++i)
        take(list[static_cast<rapidjson::SizeType>(i)], to[i]);
    return value.IsArray();
}

void keep(const std::string& key, const auto& value) {
    Stage::current().settings().set(key, value);
}
void keep(const std::string& key, const std::vector<int>& list) {
    // Each number is stored under a key of its own, made from the key and its index.
    for (std::size_t i = 0; i < list.size(); ++i) keep(numbered(key, i), list[i]);
}
void keep(const std::string&, const std::vector<std::string>&) {}  // no document has one to be kept

void load(const std::string& key, bool& to) {
    // The present value is passed as the default, so a setting that was never stored changes
    // nothing.
    to = Stage::current().settings().flag(key, to);
}
void load(const std::string& key, int& to) {
    to = static_cast<int>(Stage::current().settings().number(key, to));
}
void load(const std::string& key, std::string& to) {
    to = Stage::current().settings().text(key, to);
}
void load(const std::string& key, std::vector<int>& to) {
    // Reads as many numbers as the list has now, since no length is stored.
    for (std::size_t i = 0; i < to.size(); ++i) load(numbered(key, i), to[i]);
}
void load(const std::string&, std::vector<std::string>&) {}

}  // namespace

std::vector<std::string> readConfig(const ConfigRows& rows, const json::Value& document) {
    std::vector<std::string> missing;
    for (const ConfigRow& row : rows) {
        const json::Value& value = find(document, row.path);
        const bool taken = std::visit(
            [&](auto* target) {
                // Number lists with a key must keep their length, because load goes by it; they
                // are filled in place, like those marked as fixed. Other lists are replaced whole.
                if constexpr (std::is_same_v<decltype(target), std::vector<int>*>)
                    if (row.fixedLength || !row.key.empty()) return takeInPlace(value, *target);
                return take(value, *target);
            },
            row.target);
        // Stores the whole target, including places of a list that the document left as they were.
        if (taken && !row.key.empty()) std::visit([&](auto* target) { keep(row.key, *target); }, row.target);
        // A required value of the wrong type is reported just like an absent one.
        if (!taken && row.required) missing.push_back(row.path);
    }
    return missing;
}

void loadConfig(const ConfigRows& rows) {
    for (const ConfigRow& row : rows)
        if (!row.key.empty()) std::visit([&](auto* target) { load(row.key, *target); }, row.target);
}
