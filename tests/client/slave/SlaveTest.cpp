/*
 * Plays Slave, a game of two halves: the places won in the first decide who swaps cards with whom
 * before the second. Most tests set up one moment with endHalf() or toTheExchange() and look at
 * which cards are white, raised or sent. Referee instead keeps all four hands itself, announces
 * every move as the server would, and compares the screen with its own record before each move of
 * the player. Its random numbers start from a fixed seed, so a failing game can be repeated.
 */
#include <numeric>
#include <random>

#include "gui/slave/GameView.h"
#include "gui/unopened/Slave_FinishView.h"
#include "support/SheddingClient.h"
#include "support/trials/Census.h"
#include "support/trials/Replay.h"

namespace {

constexpr int noGame = 9999;
const TableClient::Options slave{.create = Slave_GameView::create};
// Thirteen codes to a suit, running from 3 to 2: 1, 14 and 27 are threes, 13, 26 and 39 twos. The
// order is that of the deal, not sorted, which the positions below rely on.
const Codes hand{39, 1, 14, 5, 18, 27, 9, 22, 35, 12, 25, 13, 26};

// The player's points choose his title in the exchange: 2 makes him King, -2 the Slave. B is left
// out of the list.
void endHalf(TableClient& client, int ownPoints) {
    client.hear("fround1", std::vector<json::Object>{{{"N", "me"}, {"S", ownPoints}, {"I", 1}},
                                                     {{"N", "C"}, {"S", -1}, {"I", 3}},
                                                     {{"N", "D"}, {"S", -2}, {"I", 4}}});
}

// The first half has to be closed before lc2, since its result decides what the exchange asks of
// him.
void toTheExchange(TableClient& client, int ownPoints) {
    client.hear({{"evt", "lc"}, {"Arr", hand}, {"NName", "B"}});
    endHalf(client, ownPoints);
    client.hear({{"evt", "lc2"}, {"Arr", hand}, {"NName", "C"}});
    client.stage.run(2);
}

struct Slave : SheddingClient {
    Slave() : SheddingClient(noGame, {"me", "B", "C", "D"}, slave) {}

    const OwnHand& own() const { return table<SheddingTable>().ownHand(); }
    // White marks the cards that can be used now; grey ones are taken out and the order of the
    // hand is kept.
    Codes white() const {
        Codes codes = own().codes();
        std::erase_if(codes, [this](int code) { return card(code)->color() != Color::white; });
        return codes;
    }
    void pick(int code) {  // by its left edge, which no neighbour covers
        stage.touch(card(code)->toScene({10, 100}));
        stage.step(0);
    }
    // The server's word that the swap is done: 13 and 26 go to D, 2 and 40 come in.
    void exchanges() {
        hear({{"evt", "changec"},
              {"Name", "me"},
              {"NName", "D"},
              {"AddC", Codes{2, 40}},
              {"RemoveC", Codes{13, 26}}});
        stage.run(1);
    }
};

// Deals, judges and plays for the others. The player moves by touch, unless he is late.
class Referee {
public:
    explicit Referee(Slave& client) : client_(client) {}

    // The order in which players went out is handed to the second half, and having one at all is
    // what makes playHalf() exchange cards.
    void playGame() {
        const std::vector<int> first = playHalf("lc", "fround1", {});
        playHalf("lc2", "fround2", first);
        client_.finish({});
        client_.stage.step(6);
    }

private:
    static constexpr const char* names[]{"me", "B", "C", "D"};

    std::vector<int> playHalf(const char* deal, const char* end, const std::vector<int>& before) {
        Codes deck(52);
        std::iota(deck.begin(), deck.end(), 1);
        std::ranges::shuffle(deck, random_);
        for (int i = 0; i < 4; ++i) hands_[i] = {deck.begin() + 13 * i, deck.begin() + 13 * (i + 1)};
        int turn = static_cast<int>(random_() % 4);
        // Only the very first move of the first half is bound to the opening rule; the loop below
        // drops the flag after one move.
        opens_ = before.empty();
        client_.hear({{"evt", deal}, {"Arr", hands_[0]}, {"NName", names[turn]}});
        client_.stage.step(2);
        if (!before.empty()) exchange(before);
        // A guest who comes and goes in the middle of a hand must not disturb the seats or the
        // turn.
        client_.joins("E");
        client_.leaves("E");

        std::vector<int> order;
        Codes toBeat;
        bool roundRuns = false;
        for (int passes = 0; order.size() < 3; opens_ = false) {
            const Codes cards = turn == 0 ? ownMove(toBeat, roundRuns) : lowest(hands_[turn], toBeat);
            const int who = turn;
            // Cards leave the hand before the next turn is sought, so a player who has just
            // finished is passed over. The search ends because at least one hand still holds
            // cards.
            for (const int code : cards) std::erase(hands_[who], code);
            do turn = (turn + 1) % 4;
            while (hands_[turn].empty());
            client_.hear({{"evt", cards.empty() ? "cc" : "dc"},
                          {"N", names[who]},
                          {"Arr", cards},
                          {"NN", names[turn]}});
            client_.stage.step(1.5);
            if (!cards.empty()) toBeat = cards;
            passes = cards.empty() ? passes + 1 : 0;
            // A round is over when everyone else still in it has passed: three passes with nobody
            // out, two with one out. Going out clears toBeat but leaves roundRuns true, so the
            // next player leads freely with the pass button still shown.
            roundRuns = passes + order.size() < 3;
            if (!roundRuns || hands_[who].empty()) toBeat.clear();
            if (!hands_[who].empty()) continue;
            order.push_back(who);
            EXPECT_EQ(client_.table().seatOf<SlaveSeat>(names[who])->title, std::ssize(order));
        }
        // The third to finish has just handed the turn to the only one with cards left, who takes
        // the last place.
        order.push_back(turn);
        std::vector<json::Object> lines;
        for (int i = 0; const int points : {2, 1, -1, -2}) {
            lines.push_back({{"N", names[order[i]]}, {"S", points}, {"I", i + 1}});
            ++i;
        }
        client_.hear(end, lines);
        return order;
    }

    void exchange(const std::vector<int>& order) {
        const auto title = std::ranges::find(order, 0) - order.begin();
        // First swaps two cards with fourth, second swaps one with third. Coming second, title is
        // 1, so the partner is order[2] and one card moves.
        const int partner = order[3 - title], cards = title == 0 || title == 3 ? 2 : 1;
        std::swap_ranges(hands_[0].end() - cards, hands_[0].end(), hands_[partner].end() - cards);
        // Written after the swap, so the end of his own hand is now what he receives and the end
        // of the partner's is what he gave.
        client_.hear({{"evt", "changec"},
                      {"Name", "me"},
                      {"NName", names[partner]},
                      {"AddC", Codes(hands_[0].end() - cards, hands_[0].end())},
                      {"RemoveC", Codes(hands_[partner].end() - cards, hands_[partner].end())}});
        client_.stage.step(5);
    }

    // An empty result stands for a pass. The hand comes as a copy, so nothing is taken from it
    // here.
    static Codes lowest(Codes cards, const Codes& toBeat) {
        return toBeat.empty() ? rules::slaveTouch(cards.front(), cards, 0)
                              : rules::slave.answer(toBeat, cards);
    }

    Codes ownMove(const Codes& toBeat, bool roundRuns) {
        const Codes white = client_.white();
        EXPECT_TRUE(std::ranges::is_permutation(client_.own().codes(), hands_[0]));
        EXPECT_EQ(client_.panel().pass->shown(), roundRuns);
        // Grey cards are allowed only when there is something to beat or the game is being opened.
        EXPECT_TRUE(!toBeat.empty() || opens_ || white.size() == hands_[0].size());
        EXPECT_EQ(white.empty(), lowest(hands_[0], toBeat).empty());
        // Without a usable card he passes. About once in eight turns he is late: the move is
        // announced although he touched nothing, and the table has to cope with that.
        if (white.empty() || random_() % 8 == 0) return lowest(hands_[0], toBeat);
        client_.pick(white.front());
        const Codes raised = client_.raised();
        EXPECT_TRUE(client_.panel().play->shown());
        // One touch may raise cards that do not beat the table; then the referee's own choice is
        // played, so the game always moves on.
        return rules::slave.beats(raised, toBeat) ? raised : lowest(hands_[0], toBeat);
    }

    Slave& client_;
    std::array<Codes, 4> hands_;
    std::minstd_rand random_{7};
    bool opens_ = false;
};

}  // namespace

TEST(Slave, TheFirstHalfOpensWithThrees) {
    Slave client;
    client.deal(hand, "me");
    client.stage.run(1.76);
    // The fourth place, as dealt: the hand has not been sorted yet.
    EXPECT_TRUE(isAt(*client.card(5), {276 + 3 * 73.728f, 178.7f}));
    EXPECT_EQ(client.white(), (Codes{1, 14, 27}));
    // A grey seven cannot be raised, while one touched three brings the other two with it.
    client.pick(5);
    client.pick(14);
    client.tap(client.panel().play);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","Arr":[1,14,27]})"});

    client.hear({{"evt", "dc"}, {"N", "me"}, {"Arr", Codes{1, 14, 27}}, {"NN", "B"}, {"heso", 2}});
    client.stage.run(0.5);
    EXPECT_TRUE(client.shows("+1") && client.shows("Factor: 2"));
    EXPECT_EQ(client.card(27)->rotation(), 30);
    EXPECT_EQ(client.white().size(), 10U);
}

TEST(Slave, WhatCannotBeUsedIsGreyButCanBePutDown) {
    Slave client;
    client.deal(hand, "D");
    client.stage.run(2);
    // Raised while D still has the turn. D's queens then turn the sevens grey, but they stay up
    // until he puts them down.
    client.pick(5);
    client.plays("D", {10, 23}, "me");
    EXPECT_EQ(client.white(), (Codes{12, 25, 13, 26, 39}));
    EXPECT_TRUE(client.panel().pass->shown() && !client.panel().play->shown());
    // The first two touches lower the sevens, the third cannot raise one again, and 26 brings a
    // second two along to match the pair.
    for (const int code : {5, 18, 5, 26}) client.pick(code);
    EXPECT_EQ(client.raised(), (Codes{26, 13}));
    EXPECT_TRUE(client.panel().play->shown());
}

TEST(Slave, TheKingChoosesAndTheExchangeEndsOnce) {
    Slave client;
    toTheExchange(client, 2);
    EXPECT_TRUE(client.shows("King") && client.shows("Round: 2/2"));
    // One card is not enough for the King, so nothing is sent until the second is chosen.
    client.pick(13);
    client.tap(client.stage.shown("Gui Bai"));
    EXPECT_EQ(client.popup(), "ban chi duoc phep gui 2 quan bai");
    client.pick(26);
    client.tap(client.stage.shown("Gui Bai"));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"changec","ArrC":[13,26]})"});
    EXPECT_FALSE(client.onTurn("C") || client.shows("Gui Bai"));

    client.exchanges();
    EXPECT_EQ(client.own().codes(), (Codes{1, 14, 27, 40, 2, 5, 18, 9, 22, 35, 12, 25, 39}));
    EXPECT_TRUE(client.onTurn("C"));
    client.plays("C", {3}, "D");
    // The same message once more, after play has begun, must not move cards again; nor may the
    // exchange clock strike within the next 15 seconds.
    client.exchanges();
    client.stage.run(15);
    EXPECT_TRUE(client.onTurn("D"));
    EXPECT_EQ(client.white().size(), 13U);
}

TEST(Slave, WithoutAnAnswerTheSlaveKeepsHisCards) {
    Slave client;
    toTheExchange(client, -2);
    client.pick(26);
    // The two cards he has to give are chosen for him. They stand raised and his touch changes
    // nothing.
    EXPECT_EQ(client.white().size(), 11U);
    EXPECT_EQ(client.raised(), Codes{});
    EXPECT_TRUE(isAt(*client.card(26), {276 + 12 * 73.728f, 198.7f}));

    client.stage.run(13.5);
    EXPECT_EQ(std::ranges::count(client.stage.sounds, "sounds/clockhurry.mp3", &TestStage::Played::path), 5);
    EXPECT_EQ(client.white().size(), 13U);
    // When the time runs out the hand is whole again and sorted by rank, so 26 moves from the last
    // place to the one before it.
    EXPECT_TRUE(isAt(*client.card(26), {276 + 11 * 73.728f, 178.7f}));
    EXPECT_TRUE(client.onTurn("C"));
}

TEST(Slave, NobodySitsDownBetweenTheHalves) {
    Slave client;
    client.deal(hand, "me");
    client.leaves("B");
    client.joins("E");
    endHalf(client, 0);
    EXPECT_TRUE(client.shows("0") && client.shows("Slave") && !client.panel().play->shown());
    client.stage.run(10);
    client.hear({{"evt", "lc2"}, {"Arr", hand}, {"NName", "C"}});
    // B left during the first half, yet his seat is still dealt to in the second. It goes to E
    // only after the end of the game, some time between 3.9 and 5 seconds later.
    EXPECT_EQ(client.table().seatOf<ShedSeat>("B")->cards.size(), 13U);
    client.stage.run(2);
    endHalf(client, 2);
    client.finish({});
    client.stage.run(3.9);
    EXPECT_TRUE(client.shows("+2") && client.shows("-2"));
    client.stage.run(1.1);
    EXPECT_EQ(client.seated(), (Texts{"me", "C", "D", "E"}));
    EXPECT_FALSE(client.shows("People") || client.shows("Round: 2/2") || client.shows("+2"));
}

TEST(Slave, AWatcherSeesTheSecondHalfThoughNobodyDealsToHim) {
    TableClient client(noGame, slave);
    client.snapshot("vtable", {{"B", {{"Arr", Codes(9)}}}, {"C", {{"Arr", Codes(4)}}}, {"D", {}}});
    endHalf(client, 0);
    client.stage.run(2);
    client.hear({{"evt", "dc"}, {"N", "C"}, {"Arr", Codes{40}}, {"NN", "D"}});
    client.stage.run(1);
    EXPECT_TRUE(client.card(40) && client.table().mayLeave());
    const Node& back = *client.table().buttons().back;
    EXPECT_LT(client.stage.shown("Round: 2/2")->boundingBox().top(), back.boundingBox().y);
    // Three hands of thirteen, all of the second half.
    EXPECT_EQ(client.cards().size(), 39U);  // what is left of the first half has gone
}

TEST(Slave, OfFiveTheFourWhoPlayHaveThePlaces) {
    const Sitter ready[]{{"A", {{"isStart", true}}}, {"C", {{"isStart", true}}}, {"D", {{"isStart", true}}}};
    for (const bool plays : {true, false}) {
        TableClient client(noGame, slave);
        client.snapshot("stable", {ready[0], plays ? Sitter("B") : Sitter("B", {{"isStart", true}}), ready[1],
                                   "me", ready[2]});
        // Empty cards tell him that he sits this game out, and his place goes to B. Otherwise B,
        // who was not ready, has none.
        client.hear({{"evt", "lc"}, {"Arr", plays ? hand : Codes{}}, {"NName", "D"}});
        EXPECT_EQ(client.seated(), plays ? (Texts{"A", "C", "me", "D"}) : (Texts{"A", "B", "C", "D"}));
        client.stage.run(2);
        client.hear({{"evt", "cc"}, {"N", "D"}, {"NN", "A"}});
        EXPECT_TRUE(client.says("tienlen_boluot"));
        client.finish({});
        client.stage.run(5);
        EXPECT_TRUE(client.table().own());
    }

    TableClient client(noGame, slave);
    const auto playing = [](const char* name) { return Sitter(name, {{"Arr", Codes(13)}}); };
    client.snapshot("vtable", {playing("A"), "B", playing("C"), playing("D"), playing("E")});
    EXPECT_EQ(client.seated(), (Texts{"A", "C", "D", "E"}));
}

TEST(Slave, ItsHiddenSortButtonWorks) {
    Slave client;
    const auto& sort = client.table<SheddingTable>().sortButton();
    client.deal(hand, "B");
    client.stage.run(2);
    EXPECT_TRUE(!sort->shown() && isAt(*sort, {1239.2f, 62.5f}));
    sort->click();
    // Sorted by code, which means suit by suit and not by rank as the table does it.
    EXPECT_TRUE(std::ranges::is_sorted(client.own().codes()));
}

TEST(Evening, Slave) {
    Slave client;
    Referee referee(client);
    referee.playGame();
    // Counted after one full game, so that what is made once and kept is already there. Forty more
    // games may not leave a single kind of node in greater number.
    const Census first(*client.stage.scene());
    for (int game = 0; game < 40 && !HasFailure(); ++game) referee.playGame();
    EXPECT_EQ(Census(*client.stage.scene()).kinds, first.kinds);
    EXPECT_EQ(client.cards().size(), 52U);
}

TEST(Slave, IsReadableInEveryWindow) {
    inEveryWindow("slave", noGame, slave, [](TableClient& client, const auto& look) {
        client.snapshot("vtable", {{"B", {{"Arr", Codes(9)}}},
                                   {"C", {{"Arr", Codes(4)}}},
                                   {"D", {{"Arr", Codes(7)}}},
                                   {"E", {{"Arr", Codes(13)}}}});
        client.stage.run(5);
        endHalf(client, 0);
        client.hear({{"evt", "dc"}, {"N", "C"}, {"Arr", Codes{40}}, {"NN", "D"}});
        client.stage.run(1);
        look();
        client.leaves("E");
        toTheExchange(client, 2);
        look();
        // Thirteen copies of code 2, the widest play there can be; the turn comes back to the one
        // who played.
        client.hear({{"evt", "dc"}, {"N", "C"}, {"Arr", Codes(13, 2)}, {"NN", "C"}});
        client.hear({{"evt", "cc"}, {"N", "B"}, {"NN", "B"}});
        client.stage.run(2);
        client.hear({{"evt", "dc"}, {"N", "D"}, {"Arr", Codes{10, 23}}, {"NN", "me"}, {"heso", 2}});
        client.stage.run(2);
        look();
        endHalf(client, 1);
        client.finish({{{"N", "me"}, {"M", 12'500}, {"AG", 112'500}},
                       {{"N", "C"}, {"M", -2500}, {"AG", 97'500}},
                       {{"N", "D"}, {"M", -10'000}, {"AG", 90'000}}});
        client.stage.run(1);
        look();
        toTheExchange(client, -2);
        look();

        const auto board = Slave_FinishView::create();
        client.stage.scene()->add(board);
        // Each slot gets other places and another amount of gold: very large, middling, none and
        // below zero. The name of eleven letters has to be cut to seven and dots.
        for (int slot = 1; const std::int64_t gold : {1'500'000'000, 150'000, 0, -5000}) {
            board->initPlayerViewFinish(slot, {"abcdefghijk", {slot, 5 - slot}, {3, -1}, gold});
            ++slot;
        }
        client.stage.run(1);
        EXPECT_TRUE(client.shows("+1500000000") && client.shows("abcdefg...") && client.shows("2"));
        look();
        client.tap(client.stage.shown(CFS("ok")));
        EXPECT_FALSE(board->onStage());
    });
}

TEST(Slave, SurvivesAServerThatTalksNonsense) {
    replay({.game = noGame, .hand = "slave", .options = slave, .check = cardsAddUp});
}
