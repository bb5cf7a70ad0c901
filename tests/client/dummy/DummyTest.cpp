/*
 * Feeds server messages to a Dummy table and checks both what the player sees and what his touches
 * send back. The helper struct wraps a client with short calls for dealing, melding, drawing and
 * touching; many of them let stage time run, because moves are shown one after another. A touch
 * only asks: cards change hands when the matching message is heard. Screen and record are
 * therefore both looked at, from the deal through the own moves to coming back and the result
 * board.
 */
#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "gui/dummy/GameView.h"
#include "gui/dummy/Result.h"
#include "support/trials/Replay.h"

using rules::Codes;
using Melds = std::vector<Codes>;

namespace {

// Plays on a client that stands already.
struct Dummy {
    // Each member below is taken from one above it, so the order has to stay. They are references,
    // so the client must outlive this struct.
    TableClient& client;
    TestStage& stage = client.stage;
    Dummy_GameView& table = client.table<Dummy_GameView>();
    const DummyControls& buttons = table.controls();
    HandRow &hand = table.cards().hand(), &discards = table.cards().discards();

    // Only the own cards are named. The others are recorded as holding the same number, which held
    // relies on.
    void deals(const Codes& own, const char* first, const std::vector<Sitter>& sitters = {"A", "me", "B"}) {
        client.snapshot("stable", sitters, {{"T", 20}});
        client.hear({{"evt", "lc"}, {"Arr", own}, {"NName", first}});
    }
    // He holds these, those lie there, and it is his turn.
    void beginsWith(const Codes& own, const Codes& pile) {
        // A discards the whole pile, each time passing the turn to me. Two seconds then let the
        // deal and all discards come to rest.
        deals(own, "me");
        for (const int code : pile) client.hear({{"evt", "dc"}, {"N", "A"}, {"NN", "me"}, {"C", code}});
        stage.run(2);
    }
    void says(const json::Object& move, double seconds = 0.5) {
        client.hear(move);
        stage.run(seconds);
    }
    void melds(const char* who, const Codes& cards) { says({{"evt", "hc"}, {"N", who}, {"Arr", cards}}); }
    // With state 3 the player may knock as well as discard.
    void draws(int code, int state = 0) { says({{"evt", "bc"}, {"N", "me"}, {"C", code}, {"A", state}}); }

    void touch(int code) {  // on the edge that no neighbour covers
        // Cards in a row overlap, so their middle may belong to the next one. Five units inside
        // the left edge hit the card meant.
        const Rect box = client.card(code)->boundingBox();
        stage.touch(Vec2{box.x + 5, box.middle().y});
        stage.run(0.1);
    }
    void press(const std::shared_ptr<Button>& button) {
        client.tap(button);
        stage.run(0.3);
    }

    // Names the shown buttons in a fixed order, so comparing the one text also proves that none of
    // the others is shown.
    std::string offered() const {
        std::string text;
        const std::pair<const char*, const Node*> all[]{
            {"meld", buttons.meld.get()},       {"layOff", buttons.layOff.get()},
            {"draw", buttons.draw.get()},       {"discard", buttons.discard.get()},
            {"confirm", buttons.confirm.get()}, {"cancel", buttons.cancel.get()},
            {"knock", buttons.knock.get()},     {"sort", buttons.sort.get()}};
        for (const auto& [name, button] : all)
            if (button->shown()) text += (text.empty() ? "" : " ") + std::string(name);
        return text;
    }
    std::set<int> grey() const {
        std::set<int> codes;
        for (const CardPtr& card : client.cards())
            if (card->card() && card->color() == Color::grey) codes.insert(card->code());
        return codes;
    }
    // The star is the one thing that hangs on a card as a child node.
    bool hasStar(int code) const { return !client.card(code)->children().empty(); }
    // Asks the record, not the screen, so it also works for hands whose cards are face down.
    std::size_t held(int who) const { return table.record().seats.at(who).cards.size(); }
    std::shared_ptr<Node> board() const {
        return stage.find([](const Node& node) { return dynamic_cast<const DummyResultBoard*>(&node); });
    }
    std::shared_ptr<Node> picture(const std::string& begins) const {
        return stage.find([&](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            return sprite && sprite->shown() && sprite->picture()->name.starts_with(begins);
        });
    }
};

// A base of its own because bases are built in the order they are named: the client must stand
// before Dummy takes its references from it.
struct AtTable {
    TableClient own{GameId::Dummy};
};
struct DummyTest : testing::Test, AtTable, Dummy {
    DummyTest() : Dummy{own} {}
};

// Gives count codes in a row: from(4, 3) is 4, 5, 6.
Codes from(int first, int count) {
    Codes codes(count);
    std::iota(codes.begin(), codes.end(), first);
    return codes;
}

// A sitter as a snapshot describes him. Cards with code 0 are held but not known, so Codes(6)
// stands for six hidden cards.
Sitter playing(const char* name, const Codes& cards, const Melds& melds = {}, int points = 0) {
    return {name, {{"Arr", cards}, {"ArrH", melds}, {"Mark", points}}};
}

}  // namespace

// --- Sitting down, and the deal.

TEST_F(DummyTest, SeatsStandInTheCorners) {
    client.game.maxPlayers = 4;
    client.snapshot("stable", {"A", "me", "B"}, {{"MF", 300}});
    EXPECT_TRUE(isAt(client.seatView("me"), {77, 273.6}));
    EXPECT_TRUE(isAt(client.seatView("B"), {1203, 273.6}));
    EXPECT_TRUE(isAt(client.seatView("A"), {1203, 554.4}));
    EXPECT_TRUE(table.buttons().invites[3]->shown());
    EXPECT_TRUE(isAt(*table.buttons().chat, {1123.2, 669.6}));
    // The points to win are told here too, but only DummyPlus shows them.
    EXPECT_FALSE(client.shows(CFS("point_to_win") + "300"));
    EXPECT_EQ(offered(), "");
}

TEST(DummyPlus, ShowsThePointsToWinBetweenTableAndStake) {
    TableClient client(GameId::DummyPlus, {.seats = 2});
    client.snapshot("ctable", {"me"}, {{"MF", 300}});
    EXPECT_TRUE(isAt(*client.table().buttons().invites[1], {1203, 273.6}));
    // One of the two seats is free, so exactly one invitation may show.
    EXPECT_EQ(std::ranges::count_if(client.table().buttons().invites, &Node::shown), 1);
    ASSERT_TRUE(client.shows(CFS("point_to_win") + "300"));

    client.hear("setting", json::Object{{"M", 2000}, {"MF", 500}});
    const auto points = client.stage.shown(CFS("point_to_win") + "500"),
               stake = client.stage.shown(CFS("xito_cuoc") + "2K");
    ASSERT_TRUE(points && stake);
    // The stake stands 15 to the right of the points, measured from their edge, so it moves along
    // when their text gets wider.
    EXPECT_TRUE(isAt(*stake, {points->boundingBox().right() + 15, points->position().y}));
}

TEST_F(DummyTest, MovesWaitForTheDeal) {
    // Four players with seven cards each leave 52 - 28 = 24 in the stock. The card that is turned
    // up after the deal makes it 23.
    deals({7, 6, 18, 4, 3, 2, 1}, "me", {"A", "me", "B", "C"});
    client.hear({{"evt", "fc"}, {"C", 9}});
    stage.run(0.75);
    EXPECT_TRUE(isAt(*client.card(1), {324.5, 80}));
    EXPECT_TRUE(isAt(*client.card(7), {865.4, 80}));
    EXPECT_TRUE(client.shows("24"));
    // The cards are in their places already, but the turned-up card is still to come, so touches
    // don't count yet.
    touch(1);
    EXPECT_EQ(hand.raised(), Codes{});
    EXPECT_EQ(offered(), "");

    stage.run(0.4);
    EXPECT_TRUE(client.shows("23"));
    EXPECT_TRUE(isAt(*client.card(9), {265.3, 410.4}));
    EXPECT_EQ(offered(), "draw sort");
    EXPECT_TRUE(picture("img/dummy/arrow"));
    // This is the place of the stock: touching it does the same as the draw button.
    stage.touch(Vec2{207.9, 410.4});
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"bc"})"});

    says({{"evt", "lc"}, {"Arr", from(1, 12)}, {"NName", "me"}}, 0.3);
    // Heard while the cards are still being dealt, so the draw has to wait. With thirteen cards
    // the row is drawn smaller to fit.
    says({{"evt", "bc"}, {"N", "me"}, {"C", 13}}, 1.5);
    EXPECT_TRUE(isAt(*client.card(1), {165.9, 80}));
    for (const CardPtr& card : hand.cards()) EXPECT_FLOAT_EQ(card->scale(), 0.785f);
    // The hand is full of runs, yet no meld is offered: the first one needs a card from the
    // discards.
    EXPECT_EQ(offered(), "discard sort");
}

TEST_F(DummyTest, ACardKeepsItsStar) {
    deals({43, 11, 44, 14, 13}, "me");
    client.hear({{"evt", "fc"}, {"C", 45}});
    // This card lies above 45. Whoever melds 45 takes what lies on it too, so 5 goes to the hand.
    says({{"evt", "fc"}, {"C", 5}}, 1);
    melds("me", {43, 44, 45});
    press(buttons.sort);
    // The first order is by rank, where 14 counts as 1; the next press sorts by code, where 14
    // comes after 13.
    EXPECT_EQ(hand.codes(), (Codes{14, 5, 11, 13}));
    press(buttons.sort);
    EXPECT_EQ(hand.codes(), (Codes{5, 11, 13, 14}));
    // Exactly one child: neither moving nor sorting may add a second star.
    for (const int code : {5, 11, 14, 45}) EXPECT_EQ(client.card(code)->children().size(), 1U) << code;
    for (const int code : {13, 43}) EXPECT_FALSE(hasStar(code)) << code;
}

TEST_F(DummyTest, WhoIsDealtNoCardWatches) {
    // None of these codes lies within 1 to 52, so no card is left for him. Only A and B count as
    // playing.
    deals({0, -1, 53, 153}, "A");
    stage.run(2);
    EXPECT_EQ(table.state(), SeatedTable::Watching);
    EXPECT_EQ(table.record().seats.size(), 2U);
    EXPECT_EQ(offered(), "");
}

// --- The others.

TEST_F(DummyTest, DiscardsOfOthersAreShownOneByOne) {
    beginsWith(from(1, 7), {});
    for (const int code : {20, 21, 22}) says({{"evt", "dc"}, {"N", "A"}, {"NN", "B"}, {"C", code}}, 0.05);
    // Counted from the first discard, heard 0.15 seconds before the loop, the looks come at 0.38,
    // 0.42, 0.83, 0.87 and 0.92. So the first card lands at about 0.4 seconds and the second at
    // about 0.85, and the third follows closely.
    const std::pair<double, std::size_t> looks[]{{0.23, 0}, {0.04, 1}, {0.41, 1}, {0.04, 2}, {0.05, 3}};
    for (const auto& [seconds, shown] : looks) {
        stage.run(seconds);
        EXPECT_EQ(discards.cards().size(), shown);
    }
}

TEST_F(DummyTest, AMeldWaitsForTheDiscardThatItTakes) {
    beginsWith({1, 2, 20, 9, 30}, {});
    // Raised before the others move, to show below that their moves leave the own choice alone.
    touch(9);
    EXPECT_FALSE(picture("img/dummy/effect/alert"));
    says({{"evt", "dc"}, {"N", "A"}, {"NN", "B"}, {"C", 44}}, 0.1);
    says({{"evt", "hc"}, {"N", "B"}, {"Arr", Codes{43, 44, 45}}, {"CM", 30}, {"AT", 1}}, 0.2);
    // 44 is still on its way to the pile, so the meld that takes it can't be laid yet.
    EXPECT_FALSE(client.card(43));
    stage.run(0.4);
    EXPECT_EQ(discards.codes(), Codes{});
    // B was dealt five cards and gave two of them; the third came from the pile.
    EXPECT_EQ(held(2), 3U);
    EXPECT_TRUE(isAt(*client.card(43), {676.1, 338.4}));
    EXPECT_TRUE(isAt(*picture("img/dummy/effect/alert"), {1143, 161.6}));
    EXPECT_TRUE(isAt(*picture("img/dummy/effect/happy"), {845, 290.4}));
    EXPECT_EQ(hand.raised(), Codes{9});

    // The message has the meld as it was before, with its owner, and in CM the points that B has
    // afterwards.
    const auto laysOff = [this](int code, const char* owner) {
        const json::Object meld{{"Arr", Codes{43, 44, 45}}, {"N", owner}};
        says({{"evt", "gc"}, {"N", "B"}, {"C", code}, {"Arr", meld}, {"CM", 25}}, 1);
    };
    laysOff(42, "B");
    // The change is worked out from the totals: 25 after 30 gives -5.
    EXPECT_TRUE(client.shows("-5"));
    // 42 comes before 43 in the run, so it takes the place where 43 stood and the meld moves up.
    EXPECT_TRUE(isAt(*client.card(42), {676.1, 338.4}));
    EXPECT_EQ(client.card(42)->color(), (Color{255, 221, 247}));
    // A has no such meld, so the card is laid nowhere. The total stays at 25, and a change of
    // nothing isn't shown.
    laysOff(46, "A");
    EXPECT_FALSE(client.card(46) || client.shows("-5") || client.shows("+0"));
}

TEST_F(DummyTest, LongRowsCloseUp) {
    beginsWith({52}, from(40, 11));
    // Eleven discards still lie 72 apart.
    EXPECT_NEAR(client.card(41)->position().x - client.card(40)->position().x, 72, 0.1);
    for (int i = 0; i < 10; ++i) {
        // Lays 1 to 3, then 4 to 6 and so on up to 30, ten melds in all.
        melds("me", from(1 + 3 * i, 3));
        if (i == 3) {
            EXPECT_TRUE(isAt(*client.card(10), {209.6, 258.7}));
        }
    }
    // Counts the different heights among the thirty cards. They have to share two rows, and all at
    // one size.
    std::set<float> rows;
    for (const int code : from(1, 30)) {
        rows.insert(client.card(code)->position().y);
        EXPECT_FLOAT_EQ(client.card(code)->scale(), 0.7f * 0.3465f);
    }
    EXPECT_EQ(rows.size(), 2U);
}

// --- The own moves.

TEST_F(DummyTest, HeTakesDiscardsForAMeld) {
    beginsWith({45, 1, 20}, {43, 44, 30});
    EXPECT_EQ(offered(), "meld draw sort");
    // The two buttons lie evenly about 640, the middle of the scene: (562 + 718) / 2.
    EXPECT_TRUE(isAt(*buttons.meld, {562, 210.4}) && isAt(*buttons.draw, {718, 210.4}));
    // Discards can be chosen only after the meld button was pressed.
    touch(30);
    EXPECT_EQ(discards.raised(), Codes{});

    press(buttons.meld);
    // What fits no possible meld turns grey. 43, 44 and 45 stay bright and are raised already as
    // the suggested meld.
    EXPECT_EQ(grey(), (std::set{1, 20, 30}));
    touch(44);
    // Lowering 44 leaves no valid meld, so there is nothing to confirm.
    EXPECT_EQ(offered(), "cancel");
    press(buttons.cancel);
    EXPECT_TRUE(grey().empty() && hand.raised().empty() && discards.raised().empty());

    press(buttons.meld);
    // 45 goes down and up again, and the grey 1 doesn't react. 43 and 44 were never touched, so
    // they are sent only because they were suggested.
    touch(45);
    touch(1);
    touch(45);
    press(buttons.confirm);
    EXPECT_EQ(client.sent(), Texts{R"({"Arr":[45,43,44],"evt":"hc"})"});
    melds("me", {45, 43, 44});
    // 30 lay above the two discards he took and had to come along.
    EXPECT_EQ(hand.codes(), (Codes{1, 20, 30}));
    EXPECT_TRUE(discards.codes().empty() && grey().empty());
    EXPECT_EQ(offered(), "discard sort");
}

TEST_F(DummyTest, TheLastThreeCardsAreNoMeld) {
    beginsWith({1, 2, 43, 44, 45}, {3});
    melds("me", {1, 2, 3});
    // A run is left in the hand, but laying it down would leave him nothing to discard. With 46 as
    // a fourth card the meld is offered.
    EXPECT_EQ(offered(), "discard sort");
    draws(46);
    EXPECT_EQ(offered(), "meld discard sort");
}

TEST_F(DummyTest, HeLaysOffOnAnyMeldThatTakesTheCard) {
    beginsWith({1, 2, 45, 9, 4}, {3});
    // 45 fits all three: it follows 44, goes before 46 and has rank 6 like 6, 19 and 32.
    for (const Codes& meld : Melds{{42, 43, 44}, {46, 47, 48}, {6, 19, 32}}) melds("B", meld);
    melds("me", {1, 2, 3});
    touch(45);
    EXPECT_TRUE(client.says("dummy_danhsai"));
    press(buttons.layOff);
    // 9 fits nowhere, and the run 1, 2, 3 doesn't take the chosen 45. The card 4 stays bright
    // because it could be chosen instead.
    EXPECT_EQ(grey(), (std::set{1, 2, 3, 9}));
    touch(45);  // one card is always chosen
    // Confirming sends the card without touching a meld; touching a meld that takes the card sends
    // it too. The first touch on 2 does nothing, since 45 is chosen, but after 4 is chosen the
    // same touch sends it.
    press(buttons.confirm);
    touch(19);
    touch(2);
    touch(4);
    touch(2);
    // T is 1 for a run and 0 for cards of equal rank, so the first two requests differ only in the
    // kind of meld.
    EXPECT_EQ(client.sent(), (Texts{R"({"C":45,"evt":"gc","T":1})", R"({"C":45,"evt":"gc","T":0})",
                                    R"({"C":4,"evt":"gc","T":1})"}));
    says({{"evt", "dc"}, {"N", "me"}, {"NN", "B"}, {"C", 9}});  // his time was up
    EXPECT_EQ(offered(), "sort");
    // The discard ends his turn, so the unfinished choice is given up with it.
    EXPECT_TRUE(grey().empty());
}

TEST_F(DummyTest, HeDiscardsOneCardOrKnocks) {
    beginsWith({1, 20, 9}, {});
    draws(30, 3);
    EXPECT_EQ(offered(), "discard knock sort");
    // No card is raised, so this press sends nothing. The next one sends nothing either, after two
    // cards were touched.
    press(buttons.discard);
    touch(1);
    touch(9);
    press(buttons.discard);
    press(buttons.sort);
    // Ranks 1, 4, 7 and 9: 30 has rank 4 and 20 has rank 7.
    EXPECT_EQ(hand.codes(), (Codes{1, 30, 20, 9}));

    const Vec2 second = client.card(30)->position();
    // Far enough to change places with the next card. After that 20 lies at this point.
    stage.drag(second, second + Vec2{95, 0});
    stage.run(0.5);
    EXPECT_EQ(hand.codes(), (Codes{1, 20, 30, 9}));
    // A short drag of 46.8 leaves 20 as the chosen card, which the discard then sends.
    stage.drag(second, second + Vec2{0.4f * 117, 0});
    press(buttons.discard);
    press(buttons.knock);
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"dc","C":20})", R"({"evt":"finishU"})"}));
}

// --- Coming back, watching.

TEST_F(DummyTest, WhoComesBackOnHisTurnMayDrawOrDiscard) {
    // Round brackets matter here: Codes(6) is six unknown cards, while Codes{6} would be the one
    // card 6.
    const std::vector sitters{playing("A", Codes(6), {{1, 2, 3}}),
                              playing("me", {10, 22, 34, 46, 50, 15, 29}),
                              playing("B", Codes(5), {{4, 17, 30, 43}}, 35)};
    // Discards above 100 carry a star: 107 is card 7 with one. CT gives the seconds of the turn
    // that are already used up.
    client.snapshot("rjtable", sitters, {{"T", 20}, {"ArrD", Codes{107, 40, 26}}, {"CN", "me"}, {"CT", 8}});
    // The ring counts the time used: 8.3 of 20 seconds are 41.5 percent.
    EXPECT_NEAR(client.seatView("me").parts().ring->percentage(), 41.5, 0.2);
    // The snapshot doesn't tell whether he has drawn, so both moves are offered until a draw is
    // heard.
    EXPECT_EQ(offered(), "draw discard sort");
    // The stock is worked out: 52 less 18 cards in hands, 7 in melds and 3 discards leaves 24.
    EXPECT_TRUE(client.shows("24") && client.shows("35") && hasStar(7));
    EXPECT_FALSE(client.shows("+35"));  // it is no news
    draws(52);
    EXPECT_EQ(offered(), "discard sort");
    // The draw starts the ring anew, and the half second since then is 2.5 percent of 20.
    EXPECT_NEAR(client.seatView("me").parts().ring->percentage(), 2.5, 0.2);

    client.snapshot("rjtable", sitters, {{"T", 0}, {"CN", "me"}});
    // A turn without a length can't be measured, so there is no ring.
    EXPECT_FALSE(client.seatView("me").parts().ring->shown());
}

TEST_F(DummyTest, AWatcherSeesAllFourAndNoBoard) {
    client.snapshot("vtable", {playing("A", Codes(6)), playing("B", Codes(7)), playing("C", Codes(7)),
                               playing("D", Codes(7))});
    // With no seat of his own, the corner that is otherwise his goes to A, whose six cards are
    // counted there.
    EXPECT_TRUE(isAt(*stage.shown("6"), {77, 161.6}));
    EXPECT_EQ(offered(), "");
    client.finish({{{"N", "A"}, {"M", 100}, {"AG", 5}}});
    stage.run(5);
    EXPECT_FALSE(board());
    EXPECT_TRUE(stage.heard("sounds/finished.mp3"));
}

// --- The result.

TEST_F(DummyTest, TheBoardComesBeforeTheSeatsAndGoesWithTheNextHand) {
    beginsWith(from(1, 7), {});
    // He comes in mid-hand and takes no part in it, so he has to wait for the next deal.
    client.joins("C");
    client.hear({{"evt", "dc"}, {"N", "A"}, {"C", 20}});
    client.finish({{{"N", "A"}, {"M", 0}, {"AG", 700}, {"ArrBT", Codes{6, 9}}},
                   {{"N", "me"}, {"M", -5000}, {"AG", 120'000}, {"V", 2}, {"MD", 30}, {"MF", -45}}});
    client.isReady("B");
    // The result doesn't wait for the discard heard just before: the card lies on the pile at
    // once.
    EXPECT_EQ(discards.codes(), Codes{20});
    EXPECT_FALSE(stage.heard("sounds/bet.mp3"));
    stage.run(4.4);
    EXPECT_TRUE(isAt(*picture("img/dummy/effect/u2"), {640, 360}));
    // The board isn't open yet, so the seat must not give the new gold away.
    EXPECT_EQ(client.seatView("me").getMoney(), 100'000);
    EXPECT_FALSE(board());

    stage.run(1.6);
    EXPECT_EQ(client.seatView("me").getMoney(), 120'000);
    // The last number is the sum of MD and MF: 30 - 45 = -15.
    EXPECT_TRUE(client.shows("120,000 (-5,000)") && client.shows("700 (+0)") && client.shows("-15"));
    // V 2 brings the second cup. A's row has no V, so no place may be made up for it.
    EXPECT_TRUE(picture("img/dummy/finish/cup_2") && !picture("img/dummy/finish/3rd.png"));
    EXPECT_TRUE(table.seatOf("B")->player->isReady);
    EXPECT_FALSE(table.seatOf("C"));
    // The open board covers the button, so the touch doesn't reach it.
    stage.touch(table.buttons().back);
    EXPECT_EQ(client.sent(), Texts{});

    client.hear({{"evt", "lc"}, {"Arr", from(1, 7)}, {"NName", "C"}});
    // The next deal clears the board by itself, and now C plays too, with seven cards.
    EXPECT_FALSE(board());
    EXPECT_EQ(held(3), 7U);
}

TEST_F(DummyTest, TheBackKeyClosesTheBoardBeforeItLeaves) {
    deals(from(1, 7), "A");
    client.finish({{{"N", "me"}, {"AG", 100'000}}});
    stage.run(5);
    client.sent();
    stage.back();
    // The board goes only with the next step, not while the key is being handled.
    stage.step(0);
    EXPECT_FALSE(board());
    EXPECT_EQ(client.sent(), Texts{});
    // A repeated result brings the gold up to date but doesn't open the closed board again. The
    // back key is free to leave then.
    client.finish({{{"N", "me"}, {"AG", 90'000}}});  // told again
    stage.run(4.6);
    EXPECT_FALSE(board());
    EXPECT_EQ(client.seatView("me").getMoney(), 90'000);
    stage.back();
    EXPECT_EQ(client.sent(), leaveRequest);
}

TEST(Dummy, IsReadableInEveryWindow) {
    inEveryWindow("dummy", GameId::DummyPlus, {}, [](TableClient& client, const std::function<void()>& look) {
        Dummy dummy{client};
        // The crowded case: long melds at every seat. Hands, melds and discards come to 58 cards,
        // more than the pack has, and the count of the stock has to stop at 0.
        client.snapshot(
            "rjtable",
            {playing("A", Codes(2), {from(1, 3), from(4, 3), from(7, 3), from(10, 3)}, 120),
             playing("me", {44, 45, 46}, {from(14, 3), from(17, 3), from(20, 3), from(23, 3)}, 60),
             playing("B", Codes(1), {from(27, 3), from(30, 3), from(33, 3)}, -50),
             playing("C", Codes(4), {from(36, 4), from(40, 3), from(47, 6)})},
            {{"T", 20}, {"MF", 300}, {"ArrD", Codes{113, 43}}, {"CN", "A"}});
        dummy.draws(26, 3);
        client.stage.run(2);
        EXPECT_EQ(dummy.offered(), "meld layOff discard knock sort");
        EXPECT_TRUE(client.stage.find([](const Node& node) {  // the stock is empty, and says so
            const auto* label = dynamic_cast<const Label*>(&node);
            return label && label->text() == "0" && dynamic_cast<const DrawPile*>(label->parent());
        }));
        dummy.touch(26);
        // 26 would continue the run 23, 24, 25, so choosing it for a discard brings the warning.
        client.stage.run(0.4);
        ASSERT_TRUE(client.says("dummy_danhsai"));
        // The warning has to stay centred whatever the width of the window.
        EXPECT_EQ(client.stage.shown(CFS("dummy_danhsai"))->position().x, client.stage.size().width / 2);
        look();
        client.stage.run(2);
        // Lowers 26 again, so that the meld starts without a card chosen before.
        dummy.touch(26);
        dummy.press(dummy.buttons.meld);
        look();
        dummy.press(dummy.buttons.cancel);
        dummy.press(dummy.buttons.layOff);
        look();
        // No time passes here, so that the changes of this move and the next are seen together.
        dummy.says({{"evt", "dc"}, {"N", "me"}, {"NN", "A"}, {"C", 26}, {"CM", 10}}, 0);
        const json::Object meld{{"Arr", from(47, 6)}, {"N", "C"}};
        dummy.says(
            {{"evt", "gc"}, {"N", "A"}, {"C", 46}, {"Arr", meld}, {"CM", 170}, {"NN", "B"}, {"NNCM", 0}},
            0.8);
        // The points go from 60 to 10 for me, from 120 to 170 for A and from -50 to 0 for B, who
        // is named by NN with his total in NNCM.
        EXPECT_TRUE(client.shows("-50") && client.shows("+50"));
        look();

        std::vector<json::Object> results;
        // The fifth row belongs to nobody at the table. The size before each push sets the place,
        // 1 to 5, and the length of the card list: 9, 19, 29 and so on.
        for (const char* name : {"A", "me", "B", "C", "one too many"})
            results.push_back({{"N", name},
                               {"M", -1200},
                               {"AG", 98'000},
                               {"V", results.size() + 1},
                               {"MD", 120},
                               {"MF", -35},
                               {"MB", 50},
                               {"ArrD", from(1, 9 + 10 * static_cast<int>(results.size()))},
                               {"ArrC", from(40, 5)},
                               {"ArrBT", Codes{1, 2, 5}},
                               {"ArrBM", Codes{50, -50}}});
        client.finish(results);
        client.stage.run(5);
        look();
        const auto exit = client.stage.find([](const Node& node) {
            const auto* button = dynamic_cast<const Button*>(&node);
            return button && button->picture().ends_with("button_exit.png");
        });
        ASSERT_TRUE(exit);
        // The right edge of the button must lie inside the window; 0.1 allows for rounding.
        EXPECT_LE(exit->toScene({exit->size().width, 0}).x, client.stage.size().width + 0.1);
        client.tap(exit);
        EXPECT_FALSE(dummy.board());
    });
}

TEST(Dummy, SurvivesAServerThatTalksNonsense) {
    // Checked only while a hand runs, since the pile on screen has to match the record only then.
    const auto screenFollowsRecord = [](TableClient& client) {
        const auto& table = client.table<Dummy_GameView>();
        if (table.handRuns()) {
            EXPECT_EQ(table.cards().discards().codes(), table.record().pile);
        }
    };
    replay({.game = GameId::DummyPlus, .hand = "dummy", .check = screenFollowsRecord});
}
