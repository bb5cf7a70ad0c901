/*
 * Plays through hands of Phom and checks hand, melds, pile, buttons and outgoing messages.
 * PhomTest is the client as well as the fixture, so each of its tests starts with a fresh table.
 * What counts is what the server has said: a button or a touch sends a request, and the cards move
 * when the answering message is heard. Much of the rest is about time, since a result holds the
 * table for four seconds while joins, leaves, snapshots and new deals keep coming in.
 */
#include "PhomClient.h"
#include "support/trials/Replay.h"

namespace {

struct PhomTest : testing::Test, PhomClient {
    // Drops what was sent before, so that the answer holds just what this tap causes.
    Texts pressed(const std::shared_ptr<Button>& button) {
        sent();
        tap(button);
        return sent();
    }
    Texts touched(Vec2 point) {
        sent();
        stage.touch(point);
        return sent();
    }
    // His draw takes the pile from 4 to 3, which brings up the popup. A tap on the automatic way
    // takes it off, so OK sends nothing and he lays down himself.
    void chooseByHand() {
        drawDownTo(4);
        draws("me");
        tap(phom().popup()->automatic);
        EXPECT_EQ(pressed(phom().popup()->ok), Texts{});
        EXPECT_FALSE(phom().popup());
    }
    bool marked(const char* name) const { return seatView(name).parts().readyMark->visible(); }
};

Sitter holding(const char* name, const Codes& cards, const Codes& discards = {},
               const std::vector<Codes>& melds = {}) {
    return {name, {{"Arr", cards}, {"ArrD", discards}, {"ArrH", melds}}};
}

const Texts automatically{R"({"evt":"autod"})"};

}  // namespace

TEST_F(PhomTest, SitsDownAndIsDealt) {
    snapshot("stable", {"L", "me", "R"});
    EXPECT_TRUE(isAt(seatView("L"), {80, 396}));
    EXPECT_TRUE(isAt(seatView("R"), {1200, 396}));
    EXPECT_TRUE(table().buttons().ready->shown());
    EXPECT_TRUE(marked("L") && !marked("R"));
    EXPECT_EQ(seatView("R").parts().dimmed->color(), Color::white);

    deal(ten);
    stage.run(0.5);
    // The hand is put in order of rank, whatever order the server sent: 2, 15 and 28 come before
    // 3.
    EXPECT_EQ(hand(), (Codes{1, 2, 15, 28, 3, 4, 5, 22, 35, 48}));
    EXPECT_TRUE(isAt(*card(1), {227.6f, 80}));
    EXPECT_TRUE(isAt(*card(48), {879.6f, 80}));
    EXPECT_TRUE(isAt(seatView("me"), {94, 100}));
    // Four cards for each of the three players, less one for the first, who has his already: 3 * 4
    // - 1 = 11. At a table of four it is 15.
    EXPECT_EQ(phom().pile().count(), 11);
    EXPECT_FALSE(table().buttons().back->shown());
    stage.run(0.94);
    EXPECT_EQ(backsAt({1090, 396}), 9);
    EXPECT_EQ(backsAt({190, 396}), 9);
    // The hand is centred on 553.6 and pushed together as it grows: seven cards stand 80 apart,
    // (553.6 - 313.6) / 3, and ten about 72.4 apart, (879.6 - 227.6) / 9.
    EXPECT_NEAR(PhomLayout::inHand(0, 7).x, 313.6, 0.01);
    EXPECT_NEAR(PhomLayout::inHand(0, 1).x, 553.6, 0.01);
}

TEST_F(PhomTest, TheFirstOfTheListIsHostAlsoWhenItIsHeHimself) {
    snapshot("stable", {"me"});
    joins("A");
    isReady("A");
    EXPECT_EQ(pressed(table().buttons().start), Texts{R"({"evt":"sgame"})"});
}

TEST_F(PhomTest, SortsDragsAndDiscards) {
    sitAndDeal(ten);
    tap(moves().sort);
    // The first tap sorts by code, and thus by suit; the second goes back to ranks.
    EXPECT_EQ(hand(), (Codes{1, 2, 3, 4, 5, 15, 22, 28, 35, 48}));
    tap(moves().sort);
    stage.run(0.4);
    raise({3});
    EXPECT_TRUE(isAt(*moves().sort, {1175, 41}));
    EXPECT_TRUE(isAt(*moves().discard, {1175, 118}));
    raise({4});
    EXPECT_FALSE(moves().discard->shown());
    raise({4});

    stage.drag(edgeOf(1), card(28)->position());
    EXPECT_EQ(hand(), (Codes{2, 15, 28, 1, 3, 4, 5, 22, 35, 48}));
    // The drag has also lowered the 3, or raising 1 would make two raised cards and hide the
    // button.
    EXPECT_FALSE(moves().discard->shown());
    stage.run(0.4);
    raise({1});
    EXPECT_EQ(pressed(moves().discard), Texts{R"({"evt":"dc","C":[1]})"});
    EXPECT_EQ(hand().size(), 10U);

    discards("me", 1, "R");
    discards("me", 51, "R");  // he doesn't hold it: his first card goes
    stage.run(0.4);
    EXPECT_TRUE(isAt(*card(1), {890, 250}));
    EXPECT_TRUE(isAt(*card(51), {932, 250}));
    // The drag had put 2 first, so it is the one that goes for the unknown 51.
    EXPECT_FALSE(card(2));
    raise({3});
    EXPECT_FALSE(moves().discard->shown());
}

TEST_F(PhomTest, OnlyTheLatestDiscardCanBeEaten) {
    sitAndDeal(nine, "R");
    discards("R", 6, "me", 1);
    stage.run(0.3);
    EXPECT_TRUE(isAt(*card(6), {890, 470}));
    EXPECT_EQ(touched({890, 470}), Texts{R"({"evt":"ac","C":[6]})"});
    // Until he has drawn or eaten, both ways are open: a touch on the discard and one on the pile.
    // The draw ends the offer and takes the arrow away.
    EXPECT_EQ(touched({640, 360}), Texts{R"({"evt":"bc"})"});
    draws("me", 7);
    EXPECT_EQ(touched({890, 470}), Texts{});
    EXPECT_FALSE(stage.find(
        [](const Node& node) { return dynamic_cast<const BobbingArrow*>(&node) && node.shown(); }));

    // Five cards make T's row long enough to reach over the pile, where a touch must eat rather
    // than draw.
    for (const int code : {8, 9, 10, 11, 12}) discards("T", code, "me", 1);
    stage.run(0.3);
    EXPECT_EQ(card(11)->color(), Color::grey);
    EXPECT_EQ(card(12)->color(), Color::white);
    EXPECT_EQ(touched({590, 420}), Texts{R"({"evt":"ac","C":[12]})"});  // it lies on the pile
}

TEST_F(PhomTest, TheArrowFollowsTheOfferedCardWhenItsRowClosesUp) {
    sitAndDeal(nine, "L");
    discards("L", 6, "R");
    discards("L", 8, "me", 1);
    hear({{"evt", "cc"}, {"C", 6}, {"N", "L"}, {"NN", "T"}});
    stage.run(0.4);
    EXPECT_TRUE(stage.find([x = card(8)->position().x](const Node& node) {
        return dynamic_cast<const BobbingArrow*>(&node) && node.shown() && node.position().x == x;
    }));
}

TEST_F(PhomTest, GoldMovesWithAnEatAndTheCardLiesInOnePlace) {
    sitAndDeal(nine, "L");
    drawDownTo(5);
    for (const int code : {8, 9, 10, 11}) discards("L", code, "me", 1);
    // The card goes over to T's row, but L discarded it and L pays. Of his 400 the eater gets 93
    // percent, 372.
    hear({{"evt", "cc"}, {"C", 11}, {"N", "L"}, {"NN", "T"}});
    eats("me", 11);
    stage.run(0.4);
    EXPECT_TRUE(shows("+372") && shows("-400"));
    EXPECT_EQ(seatView("L").getMoney(), 99'600);
    EXPECT_EQ(std::ranges::count(cards(), 11, &CardSprite::code), 1);
    EXPECT_EQ(hand().back(), 11);
    EXPECT_EQ(card(11)->color(), Color::white);

    discards("me", 2, "R", 1);
    eats("R", 2);
    stage.run(0.3);
    EXPECT_TRUE(isAt(*card(2), {1090, 350}));
    EXPECT_EQ(card(2)->scale(), PhomCards::onTable);
}

TEST_F(PhomTest, ThePopupLaysDownUnlessHeChoosesToDoItByHand) {
    sitAndDeal(nine);
    drawDownTo(5);
    // This draw leaves 4 cards and he isn't asked; the next leaves 3 and he is.
    draws("me", 6);
    EXPECT_FALSE(phom().popup() || moves().layOff->shown());
    draws("me", 7);
    sent();
    // The popup waits more than 9.9 seconds and has answered by itself before 14.9.
    stage.run(9.9);
    EXPECT_TRUE(phom().popup() && moves().layOff->shown());
    stage.run(5);
    EXPECT_EQ(sent(), automatically);

    draws("me", 8);
    ASSERT_TRUE(phom().pile().shown());
    const Vec2 words = phom().popup()->byHand->position() + Vec2{100, 0};
    stage.touch(words);
    EXPECT_TRUE(phom().popup()->byHand->selected());
    stage.touch(phom().pile().position());  // behind the board
    EXPECT_EQ(sent(), Texts{});
    EXPECT_EQ(pressed(phom().popup()->cross), automatically);
    draws("me", 9);
    draws("me", 10);
    EXPECT_FALSE(phom().pile().shown());
    // The popup is still unanswered when the hand ends, so the finish sends the automatic answer,
    // and sends it once though two draws asked for it.
    finish({});
    stage.run(0.5);
    EXPECT_EQ(sent(), automatically);
}

TEST_F(PhomTest, RaisedCardsAreSplitIntoMelds) {
    sitAndDeal(ten);
    raise({2, 15, 28, 3, 4, 5});
    EXPECT_FALSE(moves().layDown->shown());
    chooseByHand();
    EXPECT_EQ(pressed(moves().layDown),
              (Texts{R"({"evt":"hc","Arr":[[2,15,28]]})", R"({"evt":"hc","Arr":[[3,4,5]]})"}));
    // Touching 2, 15 and 28 again lowers them. Raised are now 3, 4, 5, 22 and 35: the run is a
    // meld and goes with hc, the other two are left to be laid off.
    raise({2, 15, 28, 22, 35});
    EXPECT_EQ(pressed(moves().layDown), Texts{R"({"evt":"hc","Arr":[[3,4,5]]})"});
    EXPECT_EQ(pressed(moves().layOff), Texts{R"({"evt":"gc1","Arr":[22,35]})"});

    laysDown("me", {});
    laysDown("me", {3, 4, 5});
    stage.run(0.4);
    EXPECT_TRUE(isAt(*card(3), {615, 250}));
    EXPECT_TRUE(isAt(*card(5), {675, 250}));
    EXPECT_EQ(pressed(moves().layOff), Texts{R"({"evt":"autoa"})"});
    discards("me", 1, "R");
    EXPECT_FALSE(moves().layOff->shown());
}

TEST_F(PhomTest, CardsAreLaidOffOnMeldsThatStillFly) {
    sitAndDeal(ten);
    laysDown("R", {6, 7, 8});
    laysDown("R", {14, 27, 40});
    stage.run(0.1);
    laysOff("T", "R", {9, 10});
    laysOff("me", "R", {4, 1, 5, 48});  // the four fits once the five lies there, and the last one nowhere
    // The codes are tried again after one has fitted: 4 fails at first, 5 goes next to the 6, then
    // 4 next to the 5. The 1 joins 14, 27 and 40, and 48 stays in the hand. In a row the cards lie
    // in order of arrival, 30 apart, so 9 is at 940 and 4 at 1030.
    stage.run(0.4);
    for (float x = 940; const int code : {9, 10, 5, 4})
        EXPECT_TRUE(isAt(*card(code), {std::exchange(x, x + 30), 410}));
    EXPECT_TRUE(isAt(*card(1), {940, 360}));
    EXPECT_EQ(hand(), (Codes{2, 15, 28, 3, 22, 35, 48}));
}

TEST_F(PhomTest, ACardThatFitsTwoMeldsLiesWhereTheNextOneNeedsIt) {
    sitAndDeal({7, 9, 15, 28, 35, 48, 1, 2, 3});
    laysDown("R", {20, 33, 46});
    laysDown("R", {4, 5, 6});
    // 7 fits both the sevens and the run, and goes to the first meld. The 8 then needs it next to
    // the 6, so it moves over; the 12 finds no 11 and lies nowhere.
    laysOff("me", "R", {7});
    EXPECT_EQ(codesOf(table().seatOf<PhomSeat>("R")->melds[0]), (Codes{20, 33, 46, 7}));
    laysOff("T", "R", {12, 8});
    laysOff("me", "R", {9});
    stage.run(0.4);
    EXPECT_EQ(codesOf(table().seatOf<PhomSeat>("R")->melds[0]), (Codes{20, 33, 46}));
    EXPECT_EQ(codesOf(table().seatOf<PhomSeat>("R")->melds[1]), (Codes{4, 5, 6, 7, 8, 9}));
    EXPECT_FALSE(rules::holds(hand(), 7) || rules::holds(hand(), 9));
}

TEST_F(PhomTest, ASecondHandIsSortedAnew) {
    sitAndDeal(ten);
    tap(moves().sort);
    const Codes bySuit = hand();
    laysDown("me", {3, 4, 5});
    tap(moves().sort);
    // With the run gone the tap still sorts by code: by rank 28, a two, would come before 22, a
    // nine.
    EXPECT_EQ(hand(), (Codes{1, 2, 15, 22, 28, 35, 48}));
    finish({});
    deal(ten);
    // A new deal starts with ranks again, so one tap gives the order by code.
    EXPECT_NE(hand(), bySuit);
    tap(moves().sort);
    EXPECT_EQ(hand(), bySuit);
}

TEST_F(PhomTest, AnEatenCardHidesNothingOfTheHandThatIsShownAtTheEnd) {
    sitAndDeal(nine, "T");
    discards("T", 30, "L", 1);
    eats("L", 30);
    finish({result("L", 1, 0, {6, 7})});
    EXPECT_GT(std::min(card(6)->z(), card(7)->z()), card(30)->z());
}

TEST_F(PhomTest, TheResultStaysFourSecondsAndNewcomersWaitForIt) {
    snapshot("stable", {"L", "me", "R"});
    deal(ten);
    joins("T");
    stage.run(0.2);
    finish({result("me", 1, 300), result("R", 2, -100, {6, 7}), result("L", 5, -200)});
    EXPECT_EQ(table().state(), SeatedTable::Waiting);
    EXPECT_TRUE(says("nhat_tala") && says("nhi_tala") && says("mom_tala"));
    EXPECT_TRUE(isAt(*card(7), {1090, 320}));
    EXPECT_TRUE(table().buttons().ready->shown() && !moves().sort->shown());
    EXPECT_EQ(seatView("me").getMoney(), 100'300);
    EXPECT_EQ(game.user.gold, 100'000);
    isReady("R");
    EXPECT_TRUE(marked("R") && !marked("me"));
    // raise takes 0.3 seconds itself, so the touch falls at 4.1 from the deal, with card 1 still
    // there, and the checks come 4.2 after the result, when the table is cleared and T has his
    // seat.
    stage.run(3.9);
    raise({1});
    EXPECT_EQ(seated().size(), 4U);
    EXPECT_TRUE(cards().empty());

    leaves("T");
    leaves("R");
    deal(nine, "L");
    stage.run(1.5);
    EXPECT_EQ(backsAt({750, 576}), 9);
    raise({2});
    EXPECT_FALSE(moves().discard->shown());  // the turn that he had last hand is over
    joins("T");
    finish({result("me", 1), result("L", 6, 0, {6})});
    EXPECT_TRUE(says("u_tala") && says("thua_tala"));
    stage.run(1);
    // The deal comes one second after the result and doesn't wait for the rest of the four: T gets
    // his seat now, so three play and the pile is 3 * 4 - 1.
    deal(nine);
    EXPECT_EQ(phom().pile().count(), 11);
    EXPECT_FALSE(card(6) || says("u_tala"));
}

TEST_F(PhomTest, AWatcherAtAFullTable) {
    sitAndDeal(nine);
    // A watcher's snapshot replaces the hand he was playing. Zeros are backs; the one known code
    // in B's list is a card he has eaten, which lies 46 below the place of his hand.
    snapshot("vtable", {holding("R", Codes(9), {6}), holding("T", Codes(6), {}, {{1, 2, 3}}),
                        holding("L", Codes(9)), holding("B", {0, 0, 0, 0, 0, 0, 0, 0, 30})});
    EXPECT_EQ(seated(), (Texts{"R", "T", "L", "B"}));
    EXPECT_EQ(popup(), CFS("gamescene_msg_vtable"));
    EXPECT_EQ(phom().pile().count(), 15);
    EXPECT_EQ(backsAt({750, 108}), 1);
    EXPECT_FALSE(moves().sort->shown());
    EXPECT_TRUE(isAt(*card(30), {190, 350}));

    eats("R", 7);  // he hasn't seen who discarded it
    // The payer is then the one who sits before R. R is first in the list, so that is B, the last.
    EXPECT_EQ(seatView("B").getMoney(), 99'900);
    leaves("T");
    discards("T", 8, "L");
    EXPECT_TRUE(seatView("L").parts().ring->visible());
    EXPECT_TRUE(table().buttons().back->shown() && table().buttons().chat->shown());

    finish({});
    snapshot("stable", {"R", "L", "B", "me"});
    EXPECT_TRUE(isAt(seatView("R"), {640, 108}));
    stage.run(4);
    EXPECT_EQ(seated(), (Texts{"R", "L", "B", "me"}));
    EXPECT_TRUE(isAt(seatView("me"), {640, 108}));
}

TEST_F(PhomTest, WhoHasLeftIsPlayedForInHisSeatAlsoWhenSomebodyElseHasIt) {
    snapshot("vtable", {holding("A", Codes(9)), "B", "C", holding("R", Codes(9), {6})});
    leaves("R");
    // The new list gives the fourth place to me while the hand goes on; R's draws still take from
    // the pile and his discards land in the row where his 6 lies.
    snapshot("stable", {"C", "A", "B", "me"});
    const int left = phom().pile().count();
    draws("R");
    discards("R", 7, "A");
    stage.run(0.4);
    EXPECT_EQ(phom().pile().count(), left - 1);
    EXPECT_EQ(card(7)->position().y, card(6)->position().y);
    finish({});
    stage.run(4);
    EXPECT_EQ(seated(), (Texts{"C", "A", "B", "me"}));
}

TEST_F(PhomTest, WhoIsDealtInRightAfterTheResultPlays) {
    snapshot("vtable", {holding("A", Codes(9)), "B", "C", "D"});
    leaves("B");
    finish({});
    snapshot("stable", {"A", "C", "D", "me"});
    tap(table().buttons().ready);
    // The deal cuts the result short: the new list takes effect at once, four play and the pile is
    // 15.
    deal(ten);
    EXPECT_TRUE(hand().size() == 10 && moves().sort->shown());
    EXPECT_EQ(phom().pile().count(), 15);

    snapshot("vtable", {holding("A", Codes(9)), "B", "C"});
    joins("D");
    finish({});
    deal(nine);  // though there is one too many
    EXPECT_TRUE(hand().size() == 9 && moves().sort->shown());
}

TEST_F(PhomTest, AWatcherSeesHowTheServerPlaysOnForHim) {
    // His own nine are unseen backs, so hand() has nothing to tell while the server draws,
    // discards and lays down for him.
    snapshot("vtable", {holding("A", Codes(9)), holding("me", Codes(9))});
    draws("me", 5);
    discards("me", 5, "A");
    draws("me", 7);
    laysDown("me", {7, 8, 9});
    EXPECT_EQ(hand(), Codes{});
    EXPECT_EQ(std::ranges::count(cards(), 7, &CardSprite::code), 1);
}

TEST_F(PhomTest, BadCodesAndMovesWithoutAHand) {
    snapshot("stable", {"L", "me"});
    draws("me", 5);
    eats("me", 5);
    // One bad code spoils the whole deal: here 8 comes twice and 53 is no card.
    deal({1, 2, 3, 4, 5, 6, 7, 8, 8, 53});
    EXPECT_EQ(table().state(), SeatedTable::Watching);
    EXPECT_EQ(hand(), Codes{});
    deal(nine);
    // None of these may come into the hand: three aren't cards and the 2 is already there.
    for (const int code : {0, -1, 53, 2}) {
        draws("me", code);
        eats("me", code);
    }
    EXPECT_EQ(hand().size(), 9U);
}

TEST(Phom, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Phom, .hand = "phom", .check = holdsAtAnyTime});
}

TEST(Phom, IsReadableInEveryWindow) {
    for (const int width : {960, 1280, 1600}) {
        PhomClient client({.window = {static_cast<float>(width), 720}});
        Gallery gallery(2);
        const auto look = [&] {
            EXPECT_EQ(unreadable(client.stage), "") << width;
            gallery.add(client.stage.picture());
        };
        client.sitAndDeal(nine, "L");
        client.discards("L", 9, "me", 1);
        client.raise({3});
        look();
        playToLastRound(client);
        look();
        client.tap(client.phom().popup()->byHand);
        client.tap(client.phom().popup()->ok);
        client.laysDown("me", {2, 15, 28});
        client.laysDown("me", {3, 4, 5});
        client.stage.run(0.4);
        client.raise({22, 35, 48});
        look();
        // These codes lie nowhere on the table yet, so no card is shown twice.
        client.finish({result("me", 1, 600), result("R", 2, -100, {1, 12, 37}),
                       result("T", 3, -200, {38, 43, 44}), result("L", 4, -300, {45, 47, 49})});
        client.stage.run(3);
        look();
        client.leaves("T");
        client.leaves("R");
        client.deal(ten);
        client.discards("L", 9, "me");
        client.stage.run(8);
        look();
        client.snapshot("vtable",
                        {holding("R", Codes(9), {6}), holding("T", {0, 0, 0, 0, 0, 0, 0, 0, 20}, {7}),
                         holding("L", Codes(9), {8}), holding("B", {0, 0, 0, 0, 0, 0, 0, 0, 30}, {9})});
        client.stage.run(1);
        look();
        EXPECT_TRUE(gallery.savePng("phom-" + std::to_string(width) + ".png"));
    }
}
