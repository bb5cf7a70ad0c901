/*
 * Checks the portal's betting tables directly, without a client, by sending messages as guests and
 * reading what they hear. ThreeBettors seats three players, stacks the deck and starts a hand, so
 * each test knows the cards and can name the exact gold won and lost. A last test lets players of
 * the house play for a long time and checks turn order and sums from the messages alone.
 */
#include <gtest/gtest.h>

#include "practice/tables/PokerTable.h"
#include "practice/tables/ThreeCardTables.h"
#include "practice/tables/XiToTable.h"
#include "support/portal/TableGuests.h"

using namespace practice;
using rules::Codes;

namespace {

// Ann deals, and the first two cards are hers; Ben and Cem have the next.
template <class Game>
struct ThreeBettors : TableGuests<Game> {
    // These initialisers run before the constructor's body, so all three are seated, in this
    // order, before anything is said. Deal and results follow the same order.
    const PlayerPtr ann = this->sit("ann", false, 1000), ben = this->sit("ben", false, 3000),
                    cem = this->sit("cem");

    explicit ThreeBettors(Codes top) {
        // The deck has to be stacked before Ann's sgame starts the hand.
        this->stacked = std::move(top);
        for (const PlayerPtr& player : {ben, cem}) this->say(player, {{"evt", "rtable"}});
        this->say(ann, {{"evt", "sgame"}});
        this->pass(2);
    }
    void does(const PlayerPtr& player, const char* event, int amount = 0) {
        // The number goes out as both M and C, so one helper serves bets as well as messages that
        // name a card.
        this->say(player, {{"M", amount}, {"C", amount}, {"evt", event}});
    }
    Codes results() {
        const json::Document finish = this->last("cem", "finish");
        Codes amounts;
        for (const json::Value& result : json::array(finish)) amounts.push_back(json::integer(result, "M"));
        return amounts;
    }
};

// Aces, kings and queens, and a board that helps nobody.
const Codes pairs{13, 26, 12, 25, 11, 24, 1, 16, 32, 47, 8};

template <class Game>
void expectSumsToAddUp() {
    TableGuests<Game> table;
    for (const char* name : {"a", "b", "c", "d", "e"}) table.sit(name, true, 1500);
    table.pass(4000);
    int hands = 0;
    std::string turn;
    for (const std::string& text : table.heard["a"]) {
        const json::Document message = json::parse(text);
        const std::string event = json::text(message, "evt");
        if (event == "sbm") {
            // turn holds the name that must act next. A hand may begin only when nobody is still
            // due, so the last move before it must have named no successor.
            ASSERT_EQ(std::exchange(turn, json::text(message, "Name")), "") << text;
        }
        if (event == "lc" && std::is_same_v<Game, LiengTable>) turn = json::text(message, "Dealer");
        if (event == "bm" || event == "bd") {
            // The exchange gives back the player who was due and stores the next one in the same
            // step.
            ASSERT_EQ(json::text(message, "N"), std::exchange(turn, json::text(message, "NN"))) << text;
        }
        if (event != "finish") continue;
        ++hands;
        // What some win others must lose, to the last coin.
        ASSERT_EQ(sumOfResults(message), 0) << text;
    }
    EXPECT_GT(hands, 30);
}

}  // namespace

TEST(PokerTable, NobodyWinsMoreFromAnotherThanHeHasBetAndThePoorAreSeenOff) {
    ThreeBettors<PokerTable> table(pairs);
    table.heard.clear();
    table.does(table.ben, "ba");  // out of turn
    table.does(table.ann, "bm", -500);
    table.does(table.ann, "bm", 1'000'000);
    // Neither Ben's early move nor the negative bet counts, and the million is cut to the 1000 Ann
    // owns.
    EXPECT_EQ(json::integer(table.last("cem", "bm"), "AG"), 1000);
    table.does(table.ben, "ba");
    table.does(table.cem, "ba");
    table.pass(7);
    // Ann's aces win 1000 from each of the others, so 2000. Ben's kings win the next 2000 from
    // Cem, which after the 1000 lost to Ann leaves him 1000. Cem loses 3000, as nobody matched
    // more.
    EXPECT_EQ(table.results(), (Codes{2000, 1000, -3000}));
    EXPECT_EQ(table.events("cem"), (Lines{"sbm", "bm", "bm", "bm", "cc", "cc", "cc", "finish"}));
    EXPECT_TRUE(table.dismissed.empty());

    ThreeBettors<PokerTable> other({11, 24, 12, 25, 13, 26, 1, 16, 32, 47, 8});
    other.does(other.ann, "ba");
    other.does(other.ben, "bd");
    other.does(other.cem, "bt");
    other.pass(7);
    // Now Ann has the queens and loses her whole 1000 to Cem's aces, so she cannot stay.
    EXPECT_EQ(other.dismissed, std::vector{other.ann});
}

TEST(PokerTable, TheKickerDecidesAndEqualHandsShare) {
    // Ann holds ace and king, and the board brings an ace. Against Ben's queen (24) her king wins
    // 200 from both; against his king (25) the hands are equal and share Cem's 200.
    for (const auto& [second, results] :
         {std::pair{24, Codes{400, -200, -200}}, {25, Codes{100, 100, -200}}}) {
        ThreeBettors<PokerTable> table({13, 12, 26, second, 2, 17, 39, 1, 32, 47, 9});
        table.does(table.ann, "bt");
        table.does(table.ben, "bt");
        table.pass(212);  // from here on all are late, and check
        EXPECT_EQ(table.results(), results);
    }
}

TEST(PokerTable, WhoLeavesPaysHisBetAndWhoIsLateFolds) {
    ThreeBettors<PokerTable> table(pairs);
    table.does(table.ann, "bm", 300);
    table.leave(table.ann);
    EXPECT_EQ(table.ann->account->gold, 500);
    EXPECT_EQ(json::text(table.last("cem", "bd"), "NN"), "ben");
    table.pass(20);
    // Ann's 500 stays in the pot though she is gone. Ben is late and loses the 100 he already had
    // in, so Cem wins 600.
    EXPECT_EQ(table.results(), (Codes{-500, -100, 600}));
}

TEST(XiToTable, TheBestOpenCardBeginsAndAWatcherSeesNoOther) {
    ThreeBettors<XiToTable> table({1, 8, 16, 2, 7, 15});
    table.does(table.ann, "fc", 16);  // not hers
    table.does(table.ann, "fc", 1);
    // Her first choice stands: the watcher below sees 1, not 8.
    table.does(table.ann, "fc", 8);
    table.does(table.ben, "fc", 16);
    // Cem never chooses, so time runs out and his 15 is opened. Ben's 16 outranks it, as it does
    // Ann's 1.
    table.pass(19);
    EXPECT_EQ(json::text(table.last("cem", "sbm"), "Name"), "ben");

    table.sit("dora");
    const json::Document snapshot = table.last("dora", "vtable");
    Codes seen;
    for (const json::Value& seat : json::array(snapshot, "ArrP"))
        for (const json::Value& code : json::array(seat, "Arr")) seen.push_back(json::integer(code));
    EXPECT_EQ(seen, (Codes{0, 1, 0, 16, 0, 15}));
}

TEST(LiengTable, TheNameDecidesThenThePointsThenTheHighestCardAndItsSuit) {
    // In order: three alike beat a sequence, the higher sequence wins, three pictures beat 9
    // points, 9 points beat 8, then at equal points the king beats the ten, and last the suit
    // decides. Cem's 2, 8 and jack make 10, which counts as 0.
    const struct {
        Codes ann, ben;  // he wins; Cem has no point
    } cases[]{{{11, 12, 13}, {1, 14, 27}}, {{8, 9, 10}, {23, 24, 25}}, {{8, 12, 25}, {10, 23, 11}},
              {{13, 6, 12}, {8, 9, 22}},   {{8, 9, 22}, {21, 35, 12}}, {{8, 9, 12}, {21, 22, 25}}};
    for (const auto& [ann, ben] : cases) {
        Codes top = ann;
        for (const Codes& more : {ben, Codes{40, 46, 49}}) top.insert(top.end(), more.begin(), more.end());
        ThreeBettors<LiengTable> table(top);
        table.heard.clear();
        for (const PlayerPtr& player : {table.ann, table.ben, table.cem}) table.does(player, "bt");
        table.pass(6.5);
        EXPECT_EQ(table.results(), (Codes{-100, 200, -100})) << ann[0] << " and " << ben[0];
        EXPECT_EQ(table.events("cem"), (Lines{"bm", "bm", "bm", "finish"}));
        table.pass(0.5);
        // The winner deals the next hand.
        EXPECT_EQ(json::text(table.last("cem", "lc"), "Dealer"), "ben");
    }
}

TEST(PokerquelmTable, WhoHasFoldedOrWatchesGetsNoThirdCard) {
    ThreeBettors<PokerquelmTable> table({1, 2, 3, 4, 5, 6, 7, 8});
    table.sit("dora");
    table.does(table.ann, "bt");
    table.does(table.ben, "bd");
    table.does(table.cem, "bt");
    table.pass(1);
    Codes third;
    for (const char* name : {"ann", "ben", "cem", "dora"})
        third.push_back(json::integer(table.last(name, "bc"), "C"));
    // Cards 1 to 6 go out in pairs, so 7 is Ann's third and 8 goes to Cem, skipping Ben.
    EXPECT_EQ(third, (Codes{7, 0, 8, 0}));
}

TEST(BettingTable, TheHouseMovesInTurnAndTheSumsAddUp) {
    expectSumsToAddUp<PokerTable>();
    expectSumsToAddUp<XiToTable>();
    expectSumsToAddUp<LiengTable>();
    expectSumsToAddUp<PokerquelmTable>();
}
