/*
 * Plays hands at two kinds of card table and checks what the seats are told. A fixture seats three
 * guests and stacks the deck; moves go in as messages, and their effect is read back from what one
 * guest has heard. A refused move therefore shows as an event that is absent. The last test seats
 * four players of the house and replays the log of their hands against the rules.
 */
#include <gtest/gtest.h>

#include "practice/tables/SamTable.h"
#include "practice/tables/TienLenTable.h"
#include "support/portal/TableGuests.h"

using namespace practice;
using rules::Codes;

namespace {

// Ann deals to herself, Ben and Cem; the first cards are hers.
template <class Game>
struct ThreeGuests : TableGuests<Game> {
    const PlayerPtr ann = this->sit("ann"), ben = this->sit("ben"), cem = this->sit("cem");

    // The deck must be stacked before sgame deals from it. The log is emptied just before that, so
    // the first event a test sees is lc.
    explicit ThreeGuests(Codes top) {
        this->stacked = std::move(top);
        for (const PlayerPtr& player : {ben, cem}) this->say(player, {{"evt", "rtable"}});
        this->heard.clear();
        this->say(ann, {{"evt", "sgame"}});
    }
    void puts(const PlayerPtr& player, const Codes& cards) {
        this->say(player, {{"evt", "dc"}, {"Arr", cards}});
    }
    void passes(const PlayerPtr& player) { this->say(player, {{"evt", "cc"}}); }
    // "2" makes the call and "1" declines it.
    void answers(const PlayerPtr& player, const char* sam) {
        this->say(player, {{"evt", "asam"}, {"sam", sam}});
    }
    // Cem's log is the one to read because he stays to the end in these tests, while Ann and Ben
    // may leave.
    std::string turnAfter(const char* event) { return json::text(this->last("cem", event), "NN"); }
    // One member of the result, for each seat.
    Codes results(const char* key) {
        // With no finish message the list comes out empty, which the test of the deal relies on.
        const json::Document finish = this->last("cem", "finish");
        Codes values;
        for (const json::Value& result : json::array(finish)) values.push_back(json::integer(result, key));
        return values;
    }
};

// Ann: 3 to 10, and two twos. Ben: four queens. Cem: nothing much.
const Codes samDeck{1,  2,  3,  4,  5,  6,  7,  8,  13, 52, 10, 23, 36, 49, 14,
                    15, 16, 17, 18, 19, 27, 28, 29, 30, 31, 32, 20, 21, 11, 12};
// Once these eight are gone she holds just the two twos.
const Codes annsStraight{1, 2, 3, 4, 5, 6, 7, 8};

}  // namespace

TEST(SamTable, TakesOnlyLegalMovesAndCountsTheGold) {
    ThreeGuests<SamTable> table(samDeck);
    table.puts(table.ann, {13});  // the call is still open
    table.answers(table.ann, "1");
    // This second answer is dropped: the log below has three asam events, one for each seat, and
    // Cem's comes from the time limit.
    table.answers(table.ann, "2");
    table.answers(table.ben, "1");
    table.pass(22);  // cem says nothing
    EXPECT_EQ(json::text(table.last("cem", "sdc"), "N"), "ann");
    table.puts(table.ben, {14});
    table.passes(table.ann);  // she leads
    // In turn: no card, one card twice, two different ranks, a card of Ben's and a code outside
    // the deck.
    for (const Codes& cards : {Codes{}, {1, 1}, {1, 2}, {14}, {13, 99}}) table.puts(table.ann, cards);
    EXPECT_EQ(table.events("cem"), (Lines{"lc", "asam", "asam", "asam", "sdc"}));

    table.puts(table.ann, {13});
    table.puts(table.ben, {14});  // too low
    table.puts(table.ben, {10, 23, 36, 49});
    EXPECT_EQ(json::integer(table.last("cem", "dc"), "MC"), 1);
    table.pass(20);  // cem is late again
    table.passes(table.ann);
    EXPECT_EQ(table.turnAfter("cc"), "ben");
    // Four queens and these six make ten, so Ben is out.
    table.puts(table.ben, {14, 15, 16, 17, 18, 19});
    // The sums cancel out, and 5000 plus each of them gives the AG below: 5000 - 1000 = 4000.
    EXPECT_EQ(table.results("M"), (Codes{-1000, 2500, -1500}));
    EXPECT_EQ(table.results("V"), (Codes{10, 0, 10}));
    EXPECT_EQ(table.results("AG"), (Codes{4000, 7500, 3500}));
}

TEST(SamTable, WhoCallsWinsFromAllOrPaysAll) {
    for (const bool caught : {false, true}) {
        ThreeGuests<SamTable> table(samDeck);
        table.answers(table.ann, "2");
        EXPECT_EQ(json::integer(table.last("cem", "sdc"), "sam"), 1);
        table.puts(table.ann, caught ? Codes{1} : annsStraight);
        // Ben's 4 beats her 3, and the caller pays 2000 to each of the others. If nobody beats her
        // she collects as much.
        caught ? table.puts(table.ben, {15}) : table.passes(table.ben);
        table.passes(table.cem);
        table.puts(table.ann, {13, 52});
        EXPECT_EQ(table.results("M"), (caught ? Codes{-4000, 2000, 2000} : Codes{4000, -2000, -2000}));
        EXPECT_EQ(table.results("V"), (caught ? Codes{7, 0, 0} : Codes{0, 10, 10}));
    }
}

TEST(SamTable, WhoLeavesPaysAtOnceAndTheOthersPlayOn) {
    ThreeGuests<SamTable> table(samDeck);
    for (const PlayerPtr& player : table.players) table.answers(player, "1");
    table.puts(table.ann, annsStraight);
    table.leave(table.ann);
    // Two cards are left, which cost her 200 before the hand is over.
    EXPECT_EQ(table.ann->account->gold, 4800);
    table.passes(table.ben);
    table.passes(table.cem);
    // Ann laid the last cards but is gone, so the lead falls to Cem.
    EXPECT_EQ(table.turnAfter("cc"), "cem");
    table.puts(table.cem, {27});
    table.leave(table.ben);
    // Ben still has all ten cards and pays 1500. Cem gets that and Ann's 200.
    EXPECT_EQ(table.results("M"), (Codes{-200, -1500, 1700}));
}

TEST(SamTable, ACallerWhoseLeavingEndsTheHandPaysOnce) {
    ThreeGuests<SamTable> table(samDeck);
    table.answers(table.ann, "2");
    table.leave(table.ben);
    table.leave(table.ann);
    // With Ben gone, Ann's leaving leaves Cem alone and ends the hand. Being charged for both the
    // call and the leaving would take her below -2000.
    EXPECT_EQ(table.results("M"), (Codes{-2000, -2000, 4000}));
}

TEST(SheddingTable, SomeHandsWinDuringTheDeal) {
    // The forwarding reference lets the temporary tables below bind. -1 stands for a hand that is
    // played on.
    const auto verdict = [](auto&& table) {
        table.pass(0.5);
        const Codes verdicts = table.results("V");
        return verdicts.empty() ? -1 : verdicts[0];
    };
    using Sam = ThreeGuests<SamTable>;
    EXPECT_EQ(verdict(Sam({1, 2, 3, 4, 5, 6, 7, 8, 9, 49})), 1);
    EXPECT_EQ(verdict(Sam({13, 26, 39, 52})), 2);
    EXPECT_EQ(verdict(Sam({1, 2, 3, 4, 5, 6, 7, 8, 14, 15})), 3);
    EXPECT_EQ(verdict(Sam({1, 14, 27, 2, 15, 28, 4, 17, 30})), 4);
    // The four 3s count as two pairs, which makes five with the 4s, 6s and 8s.
    EXPECT_EQ(verdict(Sam({1, 14, 27, 40, 2, 15, 4, 17, 6, 19})), 5);
    EXPECT_EQ(verdict(Sam(samDeck)), -1);
    using TienLen = ThreeGuests<TienLenTable>;
    EXPECT_EQ(verdict(TienLen({13, 26, 39, 52})), 3);
    EXPECT_EQ(verdict(TienLen({1, 14, 2, 15, 3, 16, 4, 17, 5, 18})), 4);
    // Six pairs: 3, 4, 5, 6, 8 and 10. Just four of them are in a row, so this is not the case
    // above.
    EXPECT_EQ(verdict(TienLen({1, 14, 2, 15, 3, 16, 4, 17, 6, 19, 8, 21, 10})), 5);
    EXPECT_EQ(verdict(TienLen({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12})), 6);
}

TEST(TienLenTable, TheHousePlaysLegalHandsWhoseSumsAddUp) {
    TableGuests<TienLenTable> table;

    for (const char* name : {"a", "b", "c", "d"}) table.sit(name, true);
    table.pass(3000);

    int hands = 0;
    Codes toBeat;
    std::string by, turn;
    for (const std::string& text : table.heard["a"]) {
        const json::Document message = json::parse(text);
        const std::string event = json::text(message, "evt");
        // Naming the starter as the last who played makes his first cards a lead, which also
        // clears what the hand before left in toBeat.
        if (event == "lc") by = turn = json::text(message, "NName");
        if (event == "dc" || event == "cc") {
            // Whoever acts must be the one the event before named as next, and NN becomes the new
            // expectation.
            ASSERT_EQ(json::text(message, "N"), std::exchange(turn, json::text(message, "NN"))) << text;
        }
        if (event == "dc") {
            Codes cards;
            for (const json::Value& code : json::array(message, "Arr")) cards.push_back(json::integer(code));
            // If he also laid the cards on the table, the others have passed and there is nothing
            // to beat.
            if (std::exchange(by, json::text(message, "N")) == json::text(message, "N")) toBeat.clear();
            ASSERT_TRUE(rules::tienLen.beats(cards, std::exchange(toBeat, cards))) << text;
        }
        if (event != "finish") continue;
        ++hands;
        ASSERT_EQ(sumOfResults(message), 0) << text;
    }
    // If the table stood still, the loop above would check nothing and pass.
    EXPECT_GT(hands, 20);
}
