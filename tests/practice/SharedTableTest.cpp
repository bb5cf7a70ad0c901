/*
 * Drives the table that the practice games share through a tiny game, without portal or sockets.
 * Whatever the table sends to a player lands as text in heard, and events() takes it out as a list
 * of event names to compare. Time passes only through tick(), so the tests decide when a delayed
 * step is due.
 */
#include <gtest/gtest.h>

#include "practice/tables/SharedTable.h"

using namespace practice;

namespace {

using Lines = std::vector<std::string>;

// The smallest game: whoever says "win" takes the hand.
class Race : public SharedTable {
public:
    Race() : SharedTable({.id = 7, .name = "race", .stake = 100, .seats = 4}) {}

    PlayerPtr sit(const std::string& name, bool isHouse = false) {
        const auto player = std::make_shared<Player>(Player{
            .account = std::make_shared<Account>(Account{.name = name, .gold = 5000}), .isHouse = isHouse});
        // Must be set before joined(), which already sends the newcomer his first messages. The
        // handler holds a pointer to this table, so a player may not hear anything after the table
        // is gone.
        player->hears = [this, name](const json::Object& message) { heard[name].push_back(message.text()); };
        players.push_back(player);
        joined(player);
        return player;
    }
    // The events since the last look.
    Lines events(const std::string& name) {
        Lines events;
        // The exchange leaves an empty list behind, so each message is compared in one check only.
        // A name that nobody has gives an empty list.
        for (const std::string& message : std::exchange(heard[name], {}))
            events.push_back(json::text(json::parse(message), "evt"));
        return events;
    }
    void say(const PlayerPtr& player, const char* event) {
        message(player, json::parse(json::Object{{"evt", event}}.text()));
    }

    std::map<std::string, Lines> heard;

private:
    void start() override {
        handRuns = true;
        tellAll({{"evt", "lc"}});
        after(5, [this] { play(players.front(), {}); });  // nobody has all day
    }
    void play(const PlayerPtr& from, const json::Value&) override {
        // A "win" that comes while no hand runs changes nothing.
        if (!handRuns) return;
        tellAll({{"evt", "finish"}, {"N", from->name()}});
        handEnds();
    }
    void describe(const Player&, json::Object& seat) const override { seat.add("Arr", std::vector{0, 0}); }
};

}  // namespace

TEST(PracticeTable, WhoComesDuringAHandWatchesIt) {
    Race table;
    const auto ann = table.sit("ann");
    const auto ben = table.sit("ben");
    EXPECT_EQ(table.events("ann"), (Lines{"stable", "cctable", "jtable"}));
    table.say(ann, "sgame");  // ben isn't ready
    table.say(ben, "rtable");
    table.say(ben, "sgame");  // not the host
    EXPECT_EQ(table.events("ann"), Lines{"rtable"});
    table.say(ann, "sgame");

    const auto cem = table.sit("cem");
    // front() leaves the message where it is, so events("cem") still finds this vtable below.
    const auto seen = json::nested(json::parse(table.heard["cem"].front()), "data");
    ASSERT_EQ(json::array(seen, "ArrP").Size(), 2U);  // without himself
    EXPECT_EQ(json::array(seen["ArrP"][0], "Arr").Size(), 2U);
    table.say(cem, "win");  // he only watches
    EXPECT_EQ(table.events("cem"), Lines{"vtable"});
    table.say(ben, "win");
    EXPECT_EQ(table.events("cem"), (Lines{"finish", "stable"}));
    EXPECT_EQ(table.events("ben"), (Lines{"stable", "rtable", "lc", "jtable", "finish"}));

    table.tick(60);  // what waited for the hand is dropped with it
    // A single "finish" shows that the delayed play() of start(), due after 5, did not run once
    // ben had won.
    EXPECT_EQ(table.events("ann"), (Lines{"lc", "jtable", "finish"}));
}

TEST(PracticeTable, TheHouseStartsWhenTheGuestIsReady) {
    Race table;
    table.sit("house", true);
    const auto ann = table.sit("ann");
    table.tick(10);
    EXPECT_EQ(table.events("ann"), (Lines{"stable", "chattable"}));
    table.say(ann, "rtable");
    table.tick(1);
    EXPECT_EQ(table.events("ann"), Lines{"rtable"});
    // The house lets one tick of 1 go by after the guest is ready and deals on the second. The 5
    // that follow are the delay in start().
    table.tick(1);
    table.tick(5);
    EXPECT_EQ(table.events("ann"), (Lines{"lc", "finish"}));
}
