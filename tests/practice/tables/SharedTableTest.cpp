/*
 * Tests what all tables have in common: sitting down, watching, hosts, getting ready, starting,
 * and leaving in mid-hand. A tiny game stands in for the rules, so the order of messages is easy
 * to foresee: lc starts a hand, finish ends it. Most tests drive the table directly and read what
 * each guest heard since the last look, while two go through a portal or a lobby to see what a
 * broken line does.
 */
#include <gtest/gtest.h>

#include "practice/tables/SharedTable.h"
#include "state/GameId.h"
#include "support/portal/TableGuests.h"
#include "support/portal/TestPortal.h"

using namespace practice;

namespace {

// The smallest game: whoever says "win" takes the hand, and all that the last one has.
class Race : public SharedTable {
public:
    using SharedTable::SharedTable;

private:
    // Announces the hand and sets its limit: if nobody moves for five seconds, the first player
    // wins. The times in the tests below are counted from here.
    void start() override {
        handRuns = true;
        tellAll({{"evt", "lc"}});
        after(5, [this] { play(players.front(), {}); });  // nobody has all day
    }
    // Doesn't look at the message, so whatever reaches it during a hand wins. 5000 is a whole
    // purse at the start, which leaves the last player with nothing. The purses change before the
    // finish is told, and handEnds comes last.
    void play(const PlayerPtr& from, const json::Value&) override {
        if (!handRuns) return;
        pay(players.back(), from, 5000);
        tellAll({{"evt", "finish"}, {"N", from->name()}});
        handEnds();
    }
    // Two hidden cards for each seat, but only while a hand runs, so that a watcher's view can be
    // told from an idle one.
    void describe(const Player&, json::Object& seat, const Player&) const override {
        if (handRuns) seat.add("Arr", std::vector{0, 0});
    }
};

}  // namespace

TEST(PracticeTable, WhoComesDuringAHandWatchesIt) {
    TableGuests<Race> table;
    const auto ann = table.sit("ann");
    const auto ben = table.sit("ben");
    // Ann is told that she is the host before anyone else comes. Reading the events empties the
    // list, so each check starts where the last one ended.
    EXPECT_EQ(table.events("ann"), (Lines{"stable", "cctable", "jtable"}));
    table.say(ann, {{"evt", "sgame"}});  // ben isn't ready
    table.say(ben, {{"evt", "rtable"}});
    table.say(ben, {{"evt", "sgame"}});  // not the host
    EXPECT_EQ(table.events("ann"), Lines{"rtable"});
    table.say(ann, {{"evt", "sgame"}});

    const auto cem = table.sit("cem");
    const auto seen = table.last("cem", "vtable");
    ASSERT_EQ(json::array(seen, "ArrP").Size(), 2U);  // without himself
    EXPECT_EQ(json::array(seen["ArrP"][0], "Arr").Size(), 2U);
    // A watcher's message must not reach the game, or it would win the hand for him.
    table.say(cem, {{"evt", "win"}});  // he only watches
    EXPECT_EQ(table.events("cem"), Lines{"vtable"});
    table.sit("dan");
    EXPECT_EQ(table.events("dan"), Lines{"vtable"});  // without cem
    table.say(ben, {{"evt", "win"}});
    // Both watchers get a seat when the hand is over, so there are four. They are sent the whole
    // table again, while Ben, who has played, is not.
    EXPECT_EQ(json::array(table.last("dan", "stable"), "ArrP").Size(), 4U);
    EXPECT_EQ(table.events("cem"), (Lines{"jtable", "finish", "stable"}));
    EXPECT_EQ(table.events("ben"), (Lines{"stable", "rtable", "lc", "jtable", "jtable", "finish"}));

    // Longer than the five seconds set at the start. That timer must not bring Ann a second
    // finish.
    table.tick(60);  // what waited for the hand is dropped with it
    EXPECT_EQ(table.events("ann"), (Lines{"lc", "jtable", "jtable", "finish"}));
}

TEST(PracticeTable, WhoIsHostIsSaidOnce) {
    // Where the first in the list is the host, a newcomer can see it for himself and needs no
    // cctable. When the host leaves, it is told in both cases.
    for (const bool byList : {true, false}) {
        TableGuests<Race> table(Customs{.firstIsHost = byList});
        const auto ann = table.sit("ann");
        table.sit("ben");
        EXPECT_EQ(table.events("ann"),
                  byList ? (Lines{"stable", "jtable"}) : (Lines{"stable", "cctable", "jtable"}));
        table.leave(ann);
        EXPECT_EQ(table.events("ben"), (Lines{"stable", "ltable", "cctable"}));
    }
}

TEST(PracticeTable, TheHouseStartsWhenTheGuestIsReady) {
    TableGuests<Race> table;
    table.sit("house", true);
    const auto ann = table.sit("ann");
    // The house is the host here, and however long it waits, it doesn't start before Ann is ready.
    // Then it takes two seconds, and five more end the hand.
    table.tick(10);
    EXPECT_EQ(table.events("ann"), (Lines{"stable", "chattable"}));
    table.say(ann, {{"evt", "rtable"}});
    table.tick(1);
    EXPECT_EQ(table.events("ann"), Lines{"rtable"});
    table.tick(1);
    table.tick(5);
    EXPECT_EQ(table.events("ann"), (Lines{"lc", "finish"}));

    table.say(ann, {{"evt", "rtable"}});
    // The pause after a hand comes on top: 5.5 seconds aren't enough, 8.5 are.
    table.pass(5.5);  // the result is still shown
    EXPECT_EQ(table.events("ann"), Lines{"rtable"});
    table.pass(3);
    EXPECT_EQ(table.events("ann"), (Lines{"rtable", "lc"}));
}

// Clients clear all marks then, and a host gets his start button only when they are back.
TEST(PracticeTable, TheHouseSaysThatItIsReadyAfterAHandAndAfterANewStake) {
    TableGuests<Race> table(Customs{.pause = 14});
    const auto ann = table.sit("ann");
    table.sit("house", true);
    table.events("ann");
    // A new stake takes back the readiness of the house, so the sgame right after it does nothing.
    // Within three seconds the house is ready again.
    table.say(ann, {{"evt", "setting"}, {"M", 200}});
    table.say(ann, {{"evt", "sgame"}});
    table.pass(3);
    EXPECT_EQ(table.events("ann"), (Lines{"setting", "rtable"}));

    table.say(ann, {{"evt", "sgame"}});
    // Ann wins all that the house has, as it is the last in the list.
    table.say(ann, {{"evt", "win"}});
    // 13 seconds are less than the pause of 14, so this start is refused. Two more and the house
    // is ready.
    table.pass(13);
    table.say(ann, {{"evt", "sgame"}});
    EXPECT_EQ(table.events("ann"), (Lines{"lc", "finish", "am"}));  // it had lost all
    table.pass(2);
    EXPECT_EQ(json::text(table.last("ann", "rtable"), "Name"), "house");
}

TEST(PracticeTable, SomeTablesStartByThemselvesAndSeeOffThePoor) {
    TableGuests<Race> table(Customs{.startsByItself = true, .seatsAtOnce = true, .seesOffThePoor = true});
    const auto ann = table.sit("ann");
    // Ann alone starts nothing, however long she waits. Once Ben is there, both are made ready and
    // the cards are dealt.
    table.pass(10);
    table.sit("ben");
    table.pass(3);
    EXPECT_EQ(table.events("ben"), (Lines{"stable", "rtable", "rtable", "lc"}));
    // At this table a newcomer is seated even during a hand, so Cem is the last in the list, pays
    // for Ann's win and has nothing left.
    const auto cem = table.sit("cem");
    table.say(ann, {{"evt", "win"}});
    EXPECT_EQ(table.events("cem"), (Lines{"stable", "finish"}));
    EXPECT_EQ(table.dismissed, std::vector{cem});
    // The table has only named him as dismissed; the test has to take him away itself.
    table.leave(cem);
    table.pass(5.5);
    EXPECT_EQ(table.events("ben"), (Lines{"jtable", "finish", "ltable"}));
    table.pass(1);
    EXPECT_EQ(table.events("ben"), (Lines{"rtable", "rtable", "lc"}));
}

TEST(PracticeTable, AKeptSeatWaitsUntilTheHandIsOver) {
    TestPortal portal;
    Lobby& lobby = portal.portal.lobby();
    // Logs a guest in and waits for the answer to his choice of game, since he can join a table
    // only after that.
    const auto comes = [&portal](const char* name) {
        auto guest = std::make_unique<TestPlayer>(portal, name);
        guest->ask({{"evt", "selectG"}, {"gameid", int{GameId::MauBinh}}});
        guest->hears("2");
        return guest;
    };
    // The portal takes it for a table of the chosen game, but the factory puts the tiny game
    // there, with seats that are kept.
    PracticeTable& table = lobby.open({.game = GameId::MauBinh, .stake = 100, .seats = 4},
                                      [](Terms terms) -> std::unique_ptr<PracticeTable> {
                                          return std::make_unique<Race>(terms, Customs{.keepsSeats = true});
                                      });
    const int id = table.terms.id;
    auto ann = comes("ann");
    const auto ben = comes("ben");
    ann->join(id);
    ben->join(id);
    ben->play({{"evt", "rtable"}});
    ann->hears("rtable");
    ann->play({{"evt", "sgame"}});
    ann->hears("lc");

    // The first time her old line is closed before she returns. The second time it is still open,
    // because the new guest is made before the assignment lets go of the old one. Either way she
    // is led back to her table without asking, and sees both seats, her own included.
    for (const bool noticed : {true, false}) {
        if (noticed) ann.reset();
        ann = comes("ann");
        EXPECT_EQ(ann->receive<JoinResponsePacket>().tableId, id);
        EXPECT_EQ(json::array(ann->hears("rjtable"), "ArrP").Size(), 2U);
    }
    ann.reset();
    portal.portal.serve(1000);
    // After four seconds the hand still runs and her seat is kept. After six the limit of five has
    // passed, and Ben hears the finish before he hears that she has left.
    portal.pass(4);
    EXPECT_TRUE(table.seated("ann"));
    portal.pass(2);
    ben->hears("finish");
    EXPECT_EQ(json::text(ben->hears("ltable"), "Name"), "ann");
}

TEST(PracticeTable, AHandGoesOnWhenTheLastGuestsLineBreaks) {
    Lobby lobby(1);
    PracticeTable& table = lobby.open({.stake = 100, .seats = 4}, [](Terms terms) {
        return std::unique_ptr<PracticeTable>(std::make_unique<Race>(std::move(terms)));
    });
    for (const int person : {0, 1}) lobby.seatHouse(person, table);
    // Ann is the only one not of the house, and her line is lost without a word of leaving.
    const auto ann = std::make_shared<Player>(Player{lobby.accounts.of("ann", false), {}, false});
    lobby.seat(ann, table);
    lobby.message(ann, R"({"evt":"rtable"})");
    table.tick(2);
    ASSERT_TRUE(table.handRuns);
    lobby.lose(ann);
    for (int second = 0; second < 20; ++second) lobby.pass(1);
    // Exactly one: the hand is played to its end, but in the rest of the twenty seconds the house
    // doesn't begin another by itself.
    EXPECT_EQ(table.handsPlayed, 1);
}
