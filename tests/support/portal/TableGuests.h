#pragma once

#include <map>
#include <string>
#include <vector>

#include "practice/tables/PracticeTable.h"

using Lines = std::vector<std::string>;

// A practice table by itself, at a stake of 100, and what its players hear: no lobby, no sockets.
//     TableGuests<SamTable> table;
//     const auto ann = table.sit("ann");
//     table.say(ann, {{"evt", "rtable"}});
//     EXPECT_EQ(table.events("ann"), (Lines{"stable", "cctable", "rtable"}));
template <class Table>
class TableGuests : public Table {
public:
    explicit TableGuests(const auto&... more)
        : Table({.id = 7, .name = "table", .stake = 100, .seats = 9}, more...) {}

    practice::PlayerPtr sit(const std::string& name, bool isHouse = false, std::int64_t gold = 5000) {
        const auto player = std::make_shared<practice::Player>(practice::Player{
            .account = std::make_shared<practice::Account>(practice::Account{.name = name, .gold = gold}),
            .isHouse = isHouse});
        player->hears = [this, name](const json::Object& message) { heard[name].push_back(message.text()); };
        this->players.push_back(player);
        this->joined(player);
        return player;
    }
    void leave(const practice::PlayerPtr& player) {
        std::erase(this->players, player);
        this->left(player);
    }
    void say(const practice::PlayerPtr& player, const json::Object& said) {
        this->message(player, json::parse(said.text()));
    }
    void pass(double seconds) {
        for (; seconds > 0; seconds -= 0.25) this->tick(0.25);
    }

    // The events since the last call.
    Lines events(const std::string& name) {
        Lines events;
        for (const std::string& message : std::exchange(heard[name], {}))
            events.push_back(json::text(json::parse(message), "evt"));
        return events;
    }
    // The latest of them that is this event: its "data" when it has one, else itself. Null without one.
    json::Document last(const std::string& name, const std::string& event) {
        for (auto text = heard[name].rbegin(); text != heard[name].rend(); ++text) {
            json::Document message = json::parse(*text);
            if (json::text(message, "evt") != event) continue;
            json::Document data = json::nested(message, "data");
            return data.IsNull() ? std::move(message) : std::move(data);
        }
        return {};
    }

    std::map<std::string, Lines> heard;
};

// What all have won and lost in a "finish": 0, unless gold came from nowhere.
inline std::int64_t sumOfResults(const json::Value& finish) {
    const json::Document results = json::nested(finish, "data");
    std::int64_t sum = 0;
    for (const json::Value& result : json::array(results)) sum += json::gold(result, "M");
    return sum;
}
