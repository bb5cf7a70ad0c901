// Who sits where, comes and goes: at a Sam table, and at one that is only a row of rules.
#include "support/TableClient.h"

namespace {

// A game without cards: "lc" begins a hand, and it is settled 4 s after "finish", with the way out after 2.
struct BareTable : SeatedTable {
    // The hand is dealt only if beginHand agrees. The event counts as handled either way, and
    // every other event is left to the caller.
    bool play(const std::string& event, const json::Value&) override {
        if (event == "lc" && beginHand()) dealt();
        return event == "lc";
    }
    void finish(const json::Value&) override { settleHand(4, 2); }
};

// The rules are changed each time a table is created, not here. The parameter is a plain function
// pointer, so the lambdas passed in cannot capture anything.
TableClient::Options bare(void (*change)(TableRules&)) {
    return {.create = [change] {
        TableRules rules;
        change(rules);
        return make<BareTable>(rules);
    }};
}

// Deals ten cards to the player himself; a second call while a hand is on stands for a deal that
// came early.
void deal(TableClient& client) {
    client.hear({{"evt", "lc"}, {"Arr", std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}}});
}

// Somebody of whom a watcher's list tells that he holds cards.
Sitter playing(const char* name) {
    return {name, {{"Arr", std::vector{0, 0}}}};
}

// Hidden invitations are counted as well, so the result holds numbers of places and not positions
// among the shown ones.
std::vector<int> invites(TableClient& client) {
    std::vector<int> places;
    for (int place = 0; const auto& invite : client.table().buttons().invites) {
        if (invite->shown()) places.push_back(place);
        ++place;
    }
    return places;
}

}  // namespace

TEST(SeatedTable, ThePlayerSitsAtTheBottomAndFreePlacesInvite) {
    // Places run from the bottom to the right, over the top and down the left. Whoever follows the
    // player in the list sits to his right, and whoever comes before him to his left.
    const Vec2 bottom{640, 108}, right{1152, 360}, top{640, 612}, left{128, 360};
    const struct {
        int seats;
        std::vector<Sitter> sitters;
        std::vector<Vec2> at;
        std::vector<int> invites;
    } tables[]{
        {4, {"A", "me", "C"}, {left, bottom, right}, {2}},
        {2, {"me"}, {bottom}, {2}},
        {3, {"me"}, {bottom}, {1, 2}},
        {2, {"A", "me"}, {top, bottom}, {}},
        {4, {"A", "B", "me", "D"}, {top, left, bottom, right}, {}},
        {9, {"me", "B", "C", "D"}, {bottom, right, {896, 612}, {384, 612}}, {7}},
    };
    for (const auto& table : tables) {
        TableClient client(GameId::Sam, {.seats = table.seats});
        client.snapshot("stable", table.sitters);
        for (std::size_t i = 0; i < table.at.size(); ++i)
            EXPECT_TRUE(isAt(client.seatView(table.sitters[i].name), table.at[i])) << table.sitters[i].name;
        EXPECT_EQ(invites(client), table.invites);
        // Sam takes five players at the most, even at a table with nine seats. That is why the
        // last row, with four seated, has a single invitation.
        EXPECT_EQ(client.game.maxPlayers, std::min(table.seats, 5));
    }
}

TEST(SeatedTable, ClosedRanksLeaveNoGap) {
    TestStage stage;
    // The player is the third of four and gets place 0. The one after him gets place 2, and the
    // two before him 4 and 5.
    EXPECT_EQ(Seating::oval().placesOf(4, 2, 9), (std::vector{4, 5, 0, 2}));
    // With 0, 2 and 4 taken, every other place of the nine is offered.
    EXPECT_EQ(Seating::oval().invitations({0, 2, 4}, 9), (std::vector{1, 3, 5, 6, 7, 8}));
}

TEST(SeatedTable, TheHostMayStartWhenAllOthersAreReady) {
    TableClient client(GameId::Sam);
    const TableButtons& buttons = client.table().buttons();
    client.snapshot("ctable", {"me"});
    // A host who is alone has nobody to start with, and a host is not asked to be ready.
    EXPECT_FALSE(buttons.start->shown() || buttons.ready->shown());

    // A comes in ready, so the host may start at once; B, who is not, takes the button away until
    // he is.
    client.joins({"A", {{"isStart", true}}});
    EXPECT_TRUE(buttons.start->shown());
    client.joins("B");
    EXPECT_FALSE(buttons.start->shown());
    EXPECT_TRUE(isAt(client.seatView("B"), {1280, 720}));  // he slides in from there
    client.isReady("B");
    client.tap(buttons.start);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"sgame"})"});
    // The tap sends a request and hides the button, so it cannot be sent twice. The hand itself
    // begins with the server's deal.
    EXPECT_FALSE(buttons.start->shown());

    client.leaves("B");  // so no hand began
    EXPECT_TRUE(buttons.start->shown());
    // The two buttons change places with the role: the former host is now asked whether he is
    // ready.
    client.hosts("A");
    EXPECT_FALSE(buttons.start->shown() || client.seatView("me").getIsHost());
    EXPECT_TRUE(buttons.ready->shown() && client.seatView("A").getIsHost());
}

TEST(SeatedTable, OnceHeIsHostOnlyTheServersWordMakesItAnother) {
    for (const int game : {GameId::Sam, GameId::Phom, GameId::Chan}) {
        TableClient client(game);
        const TableButtons& buttons = client.table().buttons();
        // The word about the host comes before anybody is seated, so it has to be kept until the
        // list arrives.
        client.hosts("me");  // ahead of the list that names him
        client.snapshot("stable", {"me", "A"});
        client.isReady("A");
        EXPECT_TRUE(buttons.start->shown());

        client.snapshot("stable", {"A", "me"});
        // The second list puts A first. Phom and Chan read that as a new host, while Sam keeps the
        // one the server has named.
        const bool firstIsHost = game != GameId::Sam;
        EXPECT_EQ(client.seatView("A").getIsHost(), firstIsHost);
        EXPECT_EQ(client.seatView("me").getIsHost(), !firstIsHost);
        EXPECT_EQ(buttons.start->shown(), !firstIsHost);
        EXPECT_EQ(buttons.ready->shown(), firstIsHost);
    }
}

TEST(SeatedTable, AListThatSaysHeIsNotReadyAsksHimAgain) {
    TableClient client(GameId::Sam);
    client.snapshot("stable", {"A", "me", "B"});
    client.isReady("me");
    client.isReady("B");
    // This list calls the player ready but says nothing of it for B, whose mark must survive.
    client.snapshot("stable", {"A", {"me", {{"isStart", true}}}, "B"});
    EXPECT_FALSE(client.table().buttons().ready->shown());
    client.snapshot("stable", {"A", "me", "B"});
    // For the player himself the list is believed in both directions, so he can answer again. For
    // B the earlier message still counts.
    EXPECT_TRUE(client.table().buttons().ready->shown());
    EXPECT_TRUE(client.seatView("B").parts().readyMark->shown());
}

TEST(SeatedTable, ANewStakeAsksEverybodyAgain) {
    TableClient client(GameId::Sam);
    client.snapshot("stable", {"A", "me"});
    client.tap(client.table().buttons().ready);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"rtable"})"});
    EXPECT_TRUE(client.table().buttons().ready->shown());  // until the server has heard him
    client.isReady("me");
    EXPECT_FALSE(client.table().buttons().ready->shown());

    // The player agreed to the old stake, so a new one takes back his being ready and shows the
    // button again.
    client.hear("setting", json::Object{{"M", 5000}});
    EXPECT_TRUE(client.shows(CFS("xito_cuoc") + "5K"));
    EXPECT_TRUE(client.table().buttons().ready->shown());

    client.stage.run(1);
    // The finger goes down on the button while the stake is 5K and is lifted after it has become
    // 100K. That must not count as a yes to the higher stake.
    client.stage.press({640, 360});
    client.hear("setting", json::Object{{"M", 100'000}});
    client.stage.release({640, 360});
    EXPECT_EQ(client.sent(), Texts{}) << "he had 5K in mind";
}

TEST(SeatedTable, NobodyComesOrGoesUntilTheHandIsSettled) {
    TableClient client(GameId::Sam);
    client.joins("A");  // ahead of the snapshot, which has him too
    // A is already seated and must not get a second seat from the list.
    client.snapshot("stable", {"A", "me", "B"});
    deal(client);
    client.stage.run(0.5);
    // What follows arrives during the hand and is put off: C waits for a place, D comes and goes
    // without being seen, and B keeps his seat although he has left. C's being ready and his 50
    // gold are kept for him too.
    client.joins("C");
    client.joins("D");
    client.leaves("D");
    client.leaves("B");
    client.isReady("C");
    client.hear({{"evt", "am"}, {"N", "C"}, {"M", 50}});
    client.stage.run(2);
    client.finish({});
    // Sam settles a hand 5 s after the finish, so at 4.9 s the old company still sits there.
    client.stage.run(4.9);
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "B"}));

    client.stage.run(0.1);
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "C"}));
    // C brought 100,000, and the 50 that came before he had a seat are added.
    EXPECT_EQ(client.seatView("C").getMoney(), 100'050);
    EXPECT_TRUE(client.seatView("C").parts().readyMark->shown());
    EXPECT_TRUE(client.table().buttons().ready->shown());
}

TEST(SeatedTable, GoldFromTheServerReachesSeatAndAccount) {
    TableClient client(GameId::Sam);
    client.snapshot("stable", {{"me", {{"AG", 2'000}}}, "A"});
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", -500}});
    // The player's gold is held twice, in his account and at his seat, and one message has to
    // change both.
    EXPECT_EQ(client.game.user.gold, 1'500);
    EXPECT_EQ(client.seatView("me").getMoney(), 1'500);
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", -5'000}});
    EXPECT_EQ(client.seatView("me").getMoney(), 0);  // debts are not shown
}

// The next deal comes long before the 5 s of settling are over, once with a finish and once
// without any.
TEST(SeatedTable, AnEarlyDealSettlesTheLastHandFirst) {
    for (const bool finishCame : {true, false}) {
        TableClient client(GameId::Sam);
        client.snapshot("stable", {"A", "me"});
        deal(client);
        client.stage.run(2);
        client.joins("C");
        if (finishCame) client.finish({{{"N", "A"}, {"M", 300}}});
        client.stage.run(1);

        deal(client);
        // The new deal does first what the timer would have done, so C, who came during the first
        // hand, is seated for the second.
        EXPECT_EQ(client.seated(), (Texts{"A", "me", "C"}));
        // The result of the last hand must be gone from the table by now.
        EXPECT_FALSE(client.shows("+300"));
        client.joins("D");
        // Ten seconds are more than the first hand's timer had left. It must not end the second
        // hand, and D goes on waiting.
        client.stage.run(10);
        EXPECT_EQ(client.seated().size(), 3U);
        EXPECT_EQ(client.screens.tableState, TableScreen::Hand);
    }
}

TEST(SeatedTable, AWatcherTakesThePlaceThatTheServerGivesHim) {
    TableClient client(GameId::Sam);
    // A and B hold cards, so the player has come into a running hand and just watches it.
    client.snapshot("vtable", {playing("A"), playing("B")});
    EXPECT_TRUE(client.says("gamescene_msg_vtable") && client.seatView("A").getIsHost());
    EXPECT_FALSE(client.table().buttons().chat->shown());
    EXPECT_TRUE(invites(client).empty());

    client.joins("C");
    // The list names the player while the hand is still on. He gets his place when it is settled,
    // and until then even a new stake does not ask him to be ready.
    client.snapshot("stable", {"A", "B", "C", "me"});
    client.hear("setting", json::Object{{"M", 500}});
    EXPECT_FALSE(client.table().buttons().ready->shown());
    client.finish({});
    client.stage.run(5);
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "C", "me"}));
    EXPECT_TRUE(client.table().buttons().ready->shown());
    // A hand he merely watched does not count as one he played.
    EXPECT_EQ(client.game.levelUpCount, 0);
}

TEST(SeatedTable, WhomOnlyAListNamesIsSeatedWhenTheHandIsSettled) {
    TableClient client(GameId::Sam);
    client.snapshot("stable", {"A", "B", "me"});
    deal(client);
    client.stage.run(2);
    client.leaves("A");
    client.joins("D");
    // C appears in this list without any message that he had joined, and A is missing from it.
    // During the hand neither changes the seats.
    client.snapshot("stable", {"C", "B", "me"});
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "me"}));
    client.finish({});
    client.snapshot("stable", {"C", "B", "me"});
    // C has no seat yet, so his being ready has to wait with him.
    client.isReady("C");
    client.stage.run(5);
    // The list gives the order, with C where A was. D is in no list but did join, so he is added
    // at the end.
    EXPECT_EQ(client.seated(), (Texts{"C", "B", "me", "D"}));
    EXPECT_TRUE(client.seatView("C").parts().readyMark->shown());
}

TEST(SeatedTable, WhoIsDealtInHasAPlaceWhoeverIsTooMany) {
    TableClient client(GameId::TienLen);
    client.snapshot("vtable", {playing("A"), playing("B"), playing("C")});
    // Four sit at this table. With three playing and the player watching, D is one too many.
    client.joins("D");
    client.finish({});
    client.stage.run(1);
    // The deal names the player before any list does, and before the last hand is settled. Having
    // cards gives him the fourth place, and D has to do without.
    client.hear({{"evt", "lc"}, {"Arr", std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}}});
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "C", "me"}));
    EXPECT_EQ(client.screens.tableState, TableScreen::Hand);
    client.stage.run(2);
    EXPECT_NE(client.card(1), nullptr);
}

TEST(SeatedTable, NobodyWaitsForAHandThatIsNotPlayed) {
    TableClient client(GameId::TienLen);
    const TableButtons& buttons = client.table().buttons();
    const std::vector thirteen{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13};
    // Nobody in this list holds cards, so there is no hand to watch, and the next list can seat
    // the player at once.
    client.snapshot("vtable", {"A", {"B", {{"isStart", true}}}});
    client.snapshot("stable", {"A", "B", "me"});
    EXPECT_TRUE(buttons.ready->shown());
    client.leaves("A");
    client.hosts("me");
    EXPECT_TRUE(buttons.start->shown()) << "B was ready when he came";

    // A hand of which no list has told.
    client.hear({{"evt", "dc"}, {"N", "B"}, {"Arr", std::vector{5}}, {"NN", "C"}});
    client.stage.run(1);
    // A single discard is enough to show that others are playing. The player watches, may not
    // start a hand, and is free to leave.
    EXPECT_EQ(client.table().state(), SeatedTable::Watching);
    EXPECT_TRUE(client.card(5) && !buttons.start->shown() && client.table().mayLeave());
    client.finish({});
    client.stage.run(5);
    // The finish and its 5 s bring the table back to waiting, just as after a hand he played
    // himself.
    EXPECT_EQ(client.table().state(), SeatedTable::Waiting);

    client.joins("C");
    client.hear({{"evt", "lc"}, {"Arr", thirteen}, {"NName", "B"}});
    client.stage.run(3);
    // Both opponents leave during the hand, but that alone does not end a hand in which the player
    // holds cards.
    client.leaves("B");
    client.leaves("C");
    client.joins({"D", {{"isStart", true}}});
    EXPECT_FALSE(buttons.back->shown()) << "the finish may still come";
    // A list in which nobody holds cards proves that the hand is over without a finish. The two
    // who left are taken off, D is seated, and as he is ready the host may start.
    client.snapshot("stable", {"me", {"D", {{"isStart", true}}}});
    EXPECT_TRUE(buttons.back->shown() && buttons.start->shown());
    EXPECT_EQ(client.seated(), (Texts{"me", "D"}));
}

TEST(SeatedTable, AWatchedHandIsOverWhenAllItsPlayersHaveGone) {
    TableClient client(GameId::Sam);
    client.snapshot("vtable", {playing("A"), playing("B")});
    client.leaves("A");
    // A still has his seat because B plays on.
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "me"}));
    client.leaves("B");
    // When the last one with cards leaves, no finish can be expected, so the hand is settled there
    // and then.
    EXPECT_EQ(client.seated(), Texts{"me"});
    client.joins("C");
    // With no hand on, C is seated at once, and ahead of the player, whom no list has placed yet.
    EXPECT_EQ(client.seated(), (Texts{"C", "me"}));
}

TEST(SeatedTable, AWatcherAtAFullTableHasNoPlaceUntilSomebodyGoes) {
    TableClient client(GameId::TienLen);
    client.snapshot("vtable", {playing("A"), playing("B"), playing("C"), playing("D")});
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "C", "D"}));
    // The player has no place here, so the view is not turned towards him and the first in the
    // list sits at the bottom.
    EXPECT_TRUE(isAt(client.seatView("A"), {640, 108}));
    client.leaves("B");
    client.finish({});
    client.stage.run(5.5);
    // B's going makes room. The player now takes the bottom, and A, who follows him when the list
    // starts over, moves to the right.
    EXPECT_TRUE(isAt(client.seatView("me"), {640, 108}));
    EXPECT_TRUE(isAt(client.seatView("A"), {1152, 360}));
}

TEST(SeatedTable, TheBackKeyDoesWhatTheButtonWould) {
    TableClient client(GameId::Sam);
    client.stage.back();  // before any snapshot
    // Without a hand there is nothing to wait for, so the request goes out at once.
    EXPECT_EQ(client.sent(), leaveRequest);
    EXPECT_EQ(client.game.user.gold, 100'000);

    client.snapshot("stable", {"A", "me"});
    deal(client);
    // During the hand the key has no effect and is not remembered either: after the finish there
    // is still no request.
    client.stage.back();
    client.stage.run(2);
    // Here AG is the new total and not a change, so the account goes from 100,000 to 999.
    client.finish({{{"N", "me"}, {"AG", 999}}, {{"N", "A"}, {"AG", 5}}});
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_EQ(client.game.user.gold, 999);

    // After the finish he may ask to leave without waiting for the 5 s of settling.
    client.stage.back();
    EXPECT_EQ(client.sent(), leaveRequest);
    client.letGo();
    EXPECT_FALSE(client.atTable());
    // The dialog gives the reason he was let go, since 999 is too little to stay.
    EXPECT_EQ(client.dialog(), CFS("not_enought_money"));
}

TEST(SeatedTable, AWishToLeaveIsKeptUntilTheWayOutIsFree) {
    for (const bool dealtEarly : {false, true}) {
        // With a text for later in the rules, a tap during the hand is answered and remembered
        // instead of being dropped.
        TableClient client(1, bare([](TableRules& rules) { rules.wayOut.later = "waiting_back"; }));
        client.snapshot("stable", {"A", "me"});
        deal(client);
        client.tap(client.table().buttons().back);
        EXPECT_EQ(client.popup(), CFS("waiting_back"));
        client.finish({});
        client.stage.run(1.9);
        EXPECT_EQ(client.sent(), Texts{});
        // The way out opens 2 s after the finish. A deal that comes before that settles the old
        // hand first, and the wish has to be sent then, or he would be held for another hand.
        dealtEarly ? deal(client) : client.stage.run(0.1);
        EXPECT_EQ(client.sent(), leaveRequest);
    }
}

TEST(SeatedTable, ThePromiseToLeaveDoesNotOutliveTheTable) {
    TableClient client(1, bare([](TableRules& rules) {
                           rules.wayOut.later = "waiting_back";
                           // The promise is shown in a dialog instead of a passing notice, so it
                           // could still be open when the table closes.
                           rules.wayOut.laterInDialog = true;
                       }));
    client.snapshot("stable", {"A", {"me", {{"AG", 5}}}});
    deal(client);
    client.tap(client.table().buttons().back);
    EXPECT_EQ(client.dialog(), CFS("waiting_back"));
    client.letGo();
    // The reason for his going must take the place of the promise, which means nothing once he is
    // out.
    EXPECT_EQ(client.dialog(), CFS("not_enought_money"));
}

TEST(SeatedTable, WhoIsSentAwayStaysForAMomentOrForTheResult) {
    {
        // When the player did not ask to go, the table stays for 3 s so that he can see what
        // happened.
        TableClient client(1, bare([](TableRules& rules) { rules.wayOut.unasked = 3; }));
        client.letGo();
        client.stage.run(2.9);
        EXPECT_TRUE(client.atTable());
        client.stage.run(0.1);
        EXPECT_FALSE(client.atTable());
    }
    // Under this rule a player who is let go after the finish stays to see the result.
    TableClient client(1, bare([](TableRules& rules) { rules.wayOut.staysForResult = true; }));
    client.snapshot("stable", {"A", "me"});
    deal(client);
    client.finish({});
    client.letGo();
    client.stage.run(1);
    EXPECT_TRUE(client.atTable());
    // A new deal ends the result he stayed for, so he leaves at once.
    deal(client);  // of a hand without him
    EXPECT_FALSE(client.atTable());
}
