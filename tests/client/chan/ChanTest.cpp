// Chan, played message by message.
#include <numeric>
#include <set>

#include "gui/chan/GameView.h"
#include "support/TableClient.h"
#include "support/trials/Replay.h"

namespace {

using rules::Codes;

// The order is deliberately jumbled, because the fan sorts what it is dealt and the discard test
// compares against the sorted order. Neither this hand nor the next holds 6, so a 6 that turns up
// must have come from a message.
const Codes nine{81, 9, 77, 1, 45, 37, 5, 13, 2};
// Tests cut prefixes from this, so the order matters: the first 15 or 16 make the hands of a
// returning player, and dropping the last gives a hand of 19. The 5, 7 and 8 are needed by the
// chiu on 6, and 81 serves as the hint.
const Codes twenty{1, 2, 5, 7, 8, 9, 10, 13, 14, 17, 18, 21, 22, 25, 57, 29, 61, 97, 81, 45};
const Codes winning{1, 2, 5, 6, 9, 10, 13, 14, 17, 18, 21, 22, 33, 34, 65, 66, 25, 57, 97, 98};

// B sits at the right, C at the top, A at the left.
const std::vector<Sitter> four{"C", "A", "me", "B"};

// The 0.6 seconds let the table come to rest before a test measures a position or sends the next
// message.
void sit(TableClient& client, const std::vector<Sitter>& sitters, const json::Object& options = {}) {
    client.snapshot("stable", sitters, options);
    client.stage.run(0.6);
}
// Sends the deal and lets no time pass, so a caller can stop in the middle of the opening. A hint
// of 0 means that no card is suggested.
void deal(TableClient& client, const Codes& codes, const char* first = "A", int hint = 0) {
    client.hear({{"evt", "lc"}, {"Arr", codes}, {"C", 40}, {"N", "B"}, {"NN", first}, {"CA", hint}});
}
void declares(TableClient& client, const char* winner) {
    client.hear("finish", json::Object{{"N", winner}, {"Arr", winning}});
    client.stage.run(0.9);
}
// The third entry names someone who has no seat, so each result also checks that an unknown name
// does no harm.
void result(TableClient& client, int pots = 3, const std::string& title = "x") {
    const std::vector<json::Object> gold{
        {{"N", "A"}, {"A", 900}}, {{"N", "me"}, {"A", 5}}, {{"N", "nobody"}, {"A", 1}}};
    client.hear("kg", json::Object{{"ArrMark", gold}, {"C", title}, {"CE", "y"}, {"M", 4}, {"G", pots}});
}

// With no sitters the constructor sends no snapshot, which leaves a test free to open the table
// with a message of its own, such as vtable or rjtable.
struct Eater : TableClient {
    explicit Eater(const std::vector<Sitter>& sitters = four, const json::Object& options = {})
        : TableClient(GameId::Chan) {
        if (!sitters.empty()) sit(*this, sitters, options);
    }
    // The opening has given way to the fan after 2.95 seconds, so 3 are enough for the hand to be
    // ready to touch.
    void begin(const Codes& codes, const char* first = "A") {
        deal(*this, codes, first);
        stage.run(3);
    }
    void moves(const json::Object& message) {
        hear(message);
        stage.run(0.5);
    }
    // ND names the player in whose row the card lands and NN the one whose turn comes. Here both
    // are the same: a discard by A with next "me" lies in the row of "me".
    void discards(const char* who, int code, const char* next) {
        moves({{"evt", "dc"}, {"N", who}, {"C", code}, {"ND", next}, {"NN", next}});
    }
    // NN is the player who makes the chiu and N the one he makes it against. With "cc" he has only
    // announced it and the table waits; with "kc" the cards move.
    void chiu(const char* event, const char* by, const char* from, int phase, int code) {
        moves({{"evt", event}, {"NN", by}, {"N", from}, {"T", phase}, {"CI", code}});
    }
    // The point is given in the card's own frame and turned into scene coordinates, so it follows
    // the card's rotation in the fan.
    void pick(int code) { stage.touch(card(code)->toScene({20, 110})); }
    void choose(const char* key) { tap(stage.shown(CFS(key))); }

    const ChanHand& fan() const { return table<ChanGameView>().fan(); }
    const ChanGameBtn& buttons() const { return table<ChanGameView>().gameButtons(); }
    // Joins the names of the visible buttons with single spaces, in the order of the list below
    // and not in screen order. Expected strings must keep that order: "eat draw", never "draw
    // eat".
    std::string offered() const {
        const ChanGameBtn& all = buttons();
        std::string names;
        for (const auto& [button, name] : {std::pair{all.discard, "discard"},
                                           {all.eat, "eat"},
                                           {all.draw, "draw"},
                                           {all.pass, "pass"},
                                           {all.chiu, "chiu"},
                                           {all.declare, "declare"},
                                           {all.autoDeclare, "auto"}})
            if (button->shown()) (names += names.empty() ? "" : " ") += name;
        return names;
    }
    // Starts from everyone seated and drops those whose ring is hidden, so what is left is who is
    // on turn. An empty result means that nobody is.
    Texts rings() const {
        Texts names = seated();
        std::erase_if(names,
                      [this](const std::string& name) { return !seatView(name).parts().ring->shown(); });
        return names;
    }
    bool marked(const char* name) const { return seatView(name).parts().readyMark->shown(); }
    bool opens() { return sprite("img/cards_chan/ccard_body_back.png") != nullptr; }
};

}  // namespace

// --- The table.

TEST(Chan, SeatsAndMarks) {
    // Only A has isStart, yet "me" is marked too, as the host. Once B becomes host below, both
    // marks go and "me" gets the ready button in place of start.
    Eater client({"me", {"A", {{"isStart", true}}}});
    EXPECT_TRUE(isAt(client.seatView("A"), {640, 612}));
    EXPECT_TRUE(client.table().isHost());
    EXPECT_TRUE(client.marked("me") && client.marked("A") && client.table().buttons().start->shown());

    client.joins("B");
    EXPECT_TRUE(client.stage.heard("sounds/chan_sounds/Chuong.mp3"));
    // With two players A sits opposite. B's arrival moves him to the right, but not at once: he is
    // still in the old place after 0.45 seconds and in the new one by 0.85.
    client.stage.run(0.45);
    EXPECT_TRUE(isAt(client.seatView("A"), {640, 612}));
    client.stage.run(0.4);
    EXPECT_TRUE(isAt(client.seatView("A"), {1200, 324}));

    client.hosts("B");
    EXPECT_TRUE(client.marked("B") && !client.marked("A") && !client.marked("me"));
    EXPECT_TRUE(client.table().buttons().ready->shown());

    EXPECT_FALSE(client.says("chan_ctable_co_ga"));
    client.hear("setting", json::Object{{"M", 200}, {"T", 1}, {"F", 1}});
    EXPECT_TRUE(client.says("chan_ctable_co_ga") && client.says("chan_ctable_u_den"));
}

TEST(Chan, AWatcherSeesRowsAndPairsAndHasNoSeatAtAFullTable) {
    Eater client(std::vector<Sitter>{});
    client.snapshot(
        "vtable", {{"A", {{"ArrD", Codes{1, 5}}}}, "B", "C", {"D", {{"ArrH", Codes{9, 10}}, {"Arr", nine}}}});
    EXPECT_EQ(client.seated(), (Texts{"A", "B", "C", "D"}));
    EXPECT_TRUE(isAt(client.seatView("A"), {640, 108}));
    EXPECT_TRUE(isAt(*client.card(5), {936, 144}));
    EXPECT_TRUE(isAt(*client.card(10), {25.6f, 539.6f}));
    // Two cards in A's row and two in D's pair. The nine in D's hand add nothing, since a watcher
    // doesn't get to see them.
    EXPECT_EQ(client.cards().size(), 4U);
    EXPECT_EQ(client.popup(), "");
    EXPECT_TRUE(client.table().buttons().back->shown() && client.table().buttons().chat->shown());

    // The deal names "me" as first to move although he has no seat. He must stay a watcher without
    // buttons, and the cards of the snapshot must be cleared.
    client.begin({}, "me");
    EXPECT_EQ(client.table().state(), SeatedTable::Watching);
    EXPECT_EQ(client.offered(), "");
    EXPECT_TRUE(client.cards().empty());
}

// --- The deal.

TEST(Chan, TheOpeningEndsInTheFan) {
    Eater client;
    EXPECT_TRUE(isAt(client.seatView("A"), {80, 324}));
    deal(client, Codes(twenty.begin(), twenty.end() - 1));
    client.stage.run(0.2);
    // During a hand the own seat moves to the corner, its lower left at (2, 20). The expected
    // middle is worked out from the seat's size, so it holds if that size changes.
    const Size seat = client.seatView("me").size();
    EXPECT_TRUE(isAt(client.seatView("me"), seat.middle() + Vec2{2, 20}));
    client.stage.run(2.1);
    const auto shown = client.sprite("img/cards_chan/van3.png");
    ASSERT_TRUE(shown);
    EXPECT_LT(shown->toScene({}).x, 640 - 60) << "from B's pile it has come round to A";
    // The opening is still running at 2.3 seconds; the fan may not appear beneath it.
    EXPECT_TRUE(client.cards().empty());
    client.stage.run(0.65);
    EXPECT_FALSE(client.opens());
    ASSERT_EQ(client.cards().size(), 19U);
    // Nineteen cards at steps of 13 degrees run from -117 to -117 + 18 * 13 = 117, so the fan is
    // symmetric. exchange hands out the old angle and stores the next; whole numbers this small
    // are exact in a float, which allows EXPECT_EQ.
    for (float angle = -117; const CardPtr& card : client.cards())
        EXPECT_EQ(card->rotation(), std::exchange(angle, angle + 13));
    EXPECT_EQ(client.rings(), Texts{"A"});
    EXPECT_EQ(client.offered(), "");
}

TEST(Chan, HeDiscardsTheCardThatHeSeesUnderHisFinger) {
    Eater client;
    client.begin(nine, "me");
    EXPECT_EQ(client.fan().codes(), (Codes{1, 2, 5, 37, 13, 45, 77, 9, 81}));
    EXPECT_EQ(client.offered(), "discard");
    EXPECT_TRUE(isAt(*client.buttons().discard, {1203.2f, 38}));
    client.stage.touch({655, 250});
    EXPECT_EQ(client.fan().picked(), 45);
    // A touch away from the cards takes the choice back, so the discard button has nothing to
    // send.
    client.stage.touch({500, 150});
    client.tap(client.buttons().discard);
    EXPECT_EQ(client.sent(), Texts{});

    client.stage.touch({655, 250});
    client.tap(client.buttons().discard);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"dc","C":45})"});
    // The button stays until the server confirms the discard; sending alone changes nothing on the
    // table.
    EXPECT_EQ(client.offered(), "discard");

    // The pointer is kept from before the answer, because the same sprite must travel from the fan
    // to the row. It starts exactly where it was, without a jump, and loses its rotation on the
    // way.
    const CardPtr card = client.card(45);
    const Vec2 middle = card->toScene(card->size().middle());
    client.hear({{"evt", "dc"}, {"N", "me"}, {"C", 45}, {"ND", "B"}, {"NN", "B"}});
    EXPECT_TRUE(isAt(*card, middle));
    client.stage.run(0.5);
    EXPECT_TRUE(isAt(*card, {1100.8f, 338.4f}));
    EXPECT_EQ(card->rotation(), 0);
    EXPECT_EQ(client.offered(), "");
}

TEST(Chan, FromTheThirdDealOnAPlayerWithoutALevelAsksForOne) {
    Eater client;
    client.game.user.vipLevel = 0;
    const Texts asks{R"({"evt":"uvip","vip":1})"};
    // Each round is one deal, and sent() hands over just what is new since the last call. The
    // first two deals stay silent; the third and the fourth both ask.
    for (const Texts& expected : {Texts{}, Texts{}, asks, asks}) {
        deal(client, nine);
        EXPECT_EQ(client.sent(), expected);
    }
    client.game.user.vipLevel = 1;
    deal(client, nine);
    EXPECT_EQ(client.sent(), Texts{});
}

// --- Moves.

TEST(Chan, ADiscardIsNamedAndEaten) {
    Eater client;
    client.begin(nine);
    client.discards("A", 6, "me");
    EXPECT_TRUE(client.stage.heard("sounds/chan_sounds/Danh/3ven.mp3"));
    EXPECT_TRUE(isAt(*client.card(6), {896, 144}));
    EXPECT_EQ(client.card(6)->scale(), 1.15f);
    EXPECT_EQ(client.offered(), "eat draw");
    EXPECT_TRUE(isAt(*client.buttons().draw, {1203.2f, 111}));
    // Eating sends the card picked from the hand, 5, not the 6 that lies on the table.
    client.pick(5);
    client.tap(client.buttons().eat);
    client.tap(client.buttons().draw);
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"ac","C":5})", R"({"evt":"bc"})"}));

    // The pair is laid out with the hand card below and the eaten one 50 higher. The 6 was
    // enlarged to 1.15 as the latest discard and has to shrink back to 1.
    client.moves({{"evt", "ac"}, {"N", "me"}, {"Arr", Codes{5, 6}}});
    EXPECT_TRUE(isAt(*client.card(5), {179.2f, 100.8f}));
    EXPECT_TRUE(isAt(*client.card(6), {179.2f, 150.8f}));
    EXPECT_EQ(client.card(6)->scale(), 1);
    EXPECT_EQ(client.offered(), "discard");
}

TEST(Chan, WhoEatsGetsTheCardThatIsNamed) {
    Eater client;
    client.begin(nine);
    // A row holds six cards at steps of 40, from x 896 to 1096. Codes 50 to 55 fill the first, so
    // 56, the seventh, begins a second row at y 85.
    for (int code = 50; code < 57; ++code) client.moves({{"evt", "bc"}, {"N", "me"}, {"C", code}});
    EXPECT_TRUE(isAt(*client.card(56), {896, 85}));
    EXPECT_EQ(client.card(56)->color(), Color::grey);
    client.tap(client.buttons().pass);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"np"})"});

    // B takes 50, the oldest card of the row, although 56 came last: the message decides, not the
    // position. The others close up, which brings 56 to the sixth place at (1096, 144).
    client.moves({{"evt", "ac"}, {"N", "B"}, {"Arr", Codes{49, 50}}});
    EXPECT_TRUE(isAt(*client.card(50), {1254.4f, 539.6f}));
    EXPECT_TRUE(isAt(*client.card(56), {1096, 144}));
    // Seven draws and 49 make the 8. Nobody had shown 49 before, so its sprite is created when the
    // pair is laid down.
    EXPECT_EQ(client.cards().size(), nine.size() + 8);
}

TEST(Chan, AChiuIsOfferedAndTakenOrNot) {
    Eater client;
    client.begin(twenty);
    // The answer is the offer itself, sent back word for word. The field "more" stands for
    // anything the client doesn't know and must not lose.
    const std::string offer = R"({"evt":"cc","NN":"me","N":"A","T":25,"CI":6,"more":[1]})";
    client.receiveAtTable(offer);
    EXPECT_EQ(client.offered(), "chiu");
    client.tap(client.buttons().chiu);
    EXPECT_EQ(client.sent(), Texts{offer});
    EXPECT_EQ(client.offered(), "");

    client.receiveAtTable(offer);
    // An nt withdraws an offer that was left unanswered and gives the turn to A.
    client.moves({{"evt", "nt"}, {"N", "A"}, {"T", 24}});
    EXPECT_EQ(client.offered(), "");
    EXPECT_EQ(client.rings(), Texts{"A"});

    client.chiu("kc", "me", "A", 25, 6);
    // The 5, 8 and 7 leave the hand and join the 6 that was taken. They lie in two columns 40
    // apart, 5 below 6 and 8 below 7.
    for (const auto& [code, at] : {std::pair{5, Vec2{179.2f, 100.8f}},
                                   {6, {179.2f, 150.8f}},
                                   {8, {219.2f, 100.8f}},
                                   {7, {219.2f, 150.8f}}})
        EXPECT_TRUE(isAt(*client.card(code), at)) << code;
    EXPECT_EQ(client.offered(), "discard");

    // The 81 is still in the hand of "me". An announced chiu already brings it out of the fan to
    // the first place of his row, while the table waits for B.
    client.chiu("cc", "B", "me", 0, 81);
    EXPECT_TRUE(client.shows("B" + CFS("text_label_waiting_chiu")));
    EXPECT_TRUE(isAt(*client.card(81), {896, 144}));
}

TEST(Chan, WhoseDrawWasTakenMayPassOnce) {
    Eater client;
    client.begin(nine);
    // B's chiu against "me" gives him a pass in place of the draw at his next turn. The turn after
    // that offers the draw again, so the right must be used up once.
    client.chiu("kc", "B", "me", 25, 66);
    client.discards("B", 50, "me");
    EXPECT_EQ(client.offered(), "eat pass");
    client.discards("A", 51, "me");
    EXPECT_EQ(client.offered(), "eat draw");

    client.chiu("kc", "B", "me", 25, 70);
    // Another chiu comes between, and the turn reaches "me" through an nt instead of a discard.
    // The pass must still be offered.
    client.chiu("cc", "C", "B", 0, 52);
    client.moves({{"evt", "nt"}, {"N", "me"}, {"T", 24}});
    EXPECT_EQ(client.offered(), "eat pass");
    client.discards("A", 53, "me");
    EXPECT_EQ(client.offered(), "eat draw");
}

TEST(Chan, AHintIsPickedWhenTheCardsHaveMoved) {
    for (const int hints : {0, 1}) {
        Eater client(four, {{"G", hints}});
        deal(client, twenty, "me", 81);
        // The hint arrives with the deal but may not be picked yet, since the cards are still on
        // their way. It is picked after the opening, and only at a table where G is 1.
        EXPECT_EQ(client.fan().picked(), 0);
        client.stage.run(3);
        EXPECT_EQ(client.fan().picked(), hints ? 81 : 0);
        client.moves({{"evt", "kc"}, {"NN", "me"}, {"N", "A"}, {"CI", 6}, {"CA", 9}});
        EXPECT_EQ(client.fan().picked(), hints ? 9 : 0);
    }
}

TEST(Chan, CardsThatCannotBeMoveNothingElse) {
    Eater client;
    client.begin(nine);
    // None of these is a card, and each message must be dropped whole: the valid 5 beside a bad
    // code stays in the hand as well.
    for (const int code : {0, -1, 101}) {
        client.discards("A", code, "me");
        client.chiu("kc", "me", "A", 25, code);
        client.moves({{"evt", "ac"}, {"N", "me"}, {"Arr", Codes{5, code}}});
    }
    client.discards("A", 50, "nobody");
    EXPECT_EQ(client.cards().size(), nine.size());
    // The hand doesn't contain 60, but the server says it was discarded. The card appears in B's
    // row and the fan keeps its nine.
    client.discards("me", 60, "B");
    EXPECT_EQ(client.fan().codes().size(), nine.size());
    EXPECT_TRUE(isAt(*client.card(60), {1100.8f, 338.4f}));

    // Twenty-one cards are one more than the longest hand dealt elsewhere here; a touch in the
    // middle of such a fan picks nothing.
    Codes many(21);
    std::iota(many.begin(), many.end(), 1);
    client.begin(many, "me");
    client.stage.touch({640, 280});
    EXPECT_EQ(client.fan().picked(), 0);
}

// --- The end.

TEST(Chan, AWinAtTheDealEndsOpeningAndFan) {
    Eater client;
    deal(client, nine);
    // After one second the opening is still under way, so the win has to break it off.
    client.stage.run(1);
    declares(client, "A");
    EXPECT_FALSE(client.opens());
    // This runs past the moment when the opening would have ended. A fan that was still scheduled
    // would show up as more than the 20 winning cards.
    client.stage.run(2);
    EXPECT_EQ(client.cards().size(), 20U);
    // The first sixteen cards fill one row, 32 apart and centred on 640: 400 + 15 * 32 = 880. The
    // last four follow in two rows of two, at x 624 and 656, each row 96 lower.
    for (const auto& [code, at] :
         {std::pair{1, Vec2{400, 456}}, {66, {880, 456}}, {25, {624, 360}}, {98, {656, 264}}})
        EXPECT_TRUE(isAt(*client.card(code), at)) << code;
    EXPECT_TRUE(client.shows("A" + CFS("text_label_waiting_x")));
    EXPECT_TRUE(isAt(client.seatView("me"), {640, 108}));
    EXPECT_EQ(client.offered(), "");
}

TEST(Chan, TheWinnerDeclaresOnce) {
    Eater client;
    client.begin(nine);
    declares(client, "me");
    EXPECT_TRUE(isAt(*client.buttons().autoDeclare, {490, 260}));
    // Choosing u_xuong a second time takes it back, so only u_tom is left and the message carries
    // the single number 19.
    for (const char* key : {"u_xuong", "u_tom", "u_xuong"}) client.choose(key);
    EXPECT_TRUE(client.shows(CFS("u_tom") + ' '));
    for (const auto& button :
         {client.buttons().declare, client.buttons().declare, client.buttons().autoDeclare})
        client.tap(button);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"fg","S":[19]})"});

    // An error replaces the text of the one before and frees the buttons again, which were locked
    // after the first declaration.
    for (const char* text : {"first", "second"}) client.hear({{"evt", "Error"}, {"data", text}});
    EXPECT_TRUE(client.shows("second") && !client.shows("first"));
    client.tap(client.buttons().autoDeclare);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"autoX"})"});

    // With F set to 1 the automatic declaration is not offered. The new deal must also have
    // cleared the choices of the last win.
    client.hear("setting", json::Object{{"M", 100}, {"F", 1}});
    client.begin(nine);
    EXPECT_FALSE(client.says("u_xuong") || client.says("text_label_finish"));
    declares(client, "me");
    EXPECT_EQ(client.offered(), "declare");
}

TEST(Chan, TheResultStaysAndTheHandIsSettledLater) {
    for (const bool won : {true, false}) {
        Eater client({"A", "me"});
        client.begin(nine);
        // B arrives during the hand and gets his seat when it is settled: two are seated until
        // then, three afterwards.
        client.joins("B");
        won ? result(client) : client.hear({{"evt", "fbc"}, {"N", "me"}, {"C", 50}});
        EXPECT_EQ(client.table().state(), SeatedTable::Waiting);
        // The state is Waiting at once, but the table keeps the ending in view for about 10
        // seconds after a win and 5 after a draw. Each run stops 0.1 short of that.
        client.stage.run(won ? 9.9 : 4.9);
        EXPECT_FALSE(client.table().buttons().ready->shown());
        EXPECT_EQ(client.offered(), "");
        EXPECT_EQ(client.rings(), Texts{});
        EXPECT_EQ(client.seated().size(), 2U);
        client.stage.run(1);
        EXPECT_TRUE(client.table().buttons().ready->shown());
        EXPECT_EQ(client.seated().size(), 3U);
        EXPECT_TRUE(client.cards().empty());
        EXPECT_TRUE(isAt(client.seatView("me"), {640, 108}));

        EXPECT_EQ(client.says("hoa_message"), !won);
        if (!won) continue;
        EXPECT_TRUE(client.shows("x") && client.shows("(y)") && client.shows("4 điểm(3 gà)"));
        EXPECT_EQ(client.seatView("A").getMoney(), 900);
        EXPECT_EQ(client.seatView("me").getMoney(), 5);
        // The 5 goes to the seat's money only; the account's gold is left alone.
        EXPECT_EQ(client.game.user.gold, 100'000);
    }
}

TEST(Chan, WhoComesBackGoesOnWhereHeWas) {
    const Codes sixteen(twenty.begin(), twenty.begin() + 16), fifteen(twenty.begin(), twenty.begin() + 15);
    const struct {
        Codes hand;
        const char* onTurn;
        int phase;
        const char* offered;
        // The sum of hand, four paired cards and one in A's row: 16 + 4 + 1 = 21, or 15 + 4 + 1 =
        // 20. In phase 4 the 20 are the winning cards instead, and the fan is empty.
        std::size_t cards;
    } cases[]{{sixteen, "me", 0, "discard", 21},
              {fifteen, "me", 24, "eat pass", 20},
              {fifteen, "me", 23, "eat draw", 20},
              {fifteen, "A", 23, "", 20},
              {fifteen, "me", 4, "declare auto", 20}};
    for (const auto& [hand, onTurn, phase, offered, cards] : cases) {
        Eater client(std::vector<Sitter>{});
        client.snapshot(
            "rjtable",
            {{"A", {{"ArrD", Codes{90}}}}, {"me", {{"Arr", hand}, {"ArrH", Codes{33, 34, 65, 66}}}}},
            {{"CN", onTurn}, {"CT", 7}, {"CA", phase}, {"ArrU", winning}});
        // ArrU is sent in each case but counts in phase 4 only. Before that the own seat is pinned
        // in its corner; in phase 4 it is free.
        client.stage.run(1);
        EXPECT_EQ(client.offered(), offered);
        EXPECT_EQ(client.rings(), Texts{onTurn});
        EXPECT_EQ(client.cards().size(), cards);
        EXPECT_EQ(client.fan().codes().empty(), phase == 4);
        EXPECT_EQ(client.table().own()->pinned, phase != 4);
    }
}

TEST(Chan, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Chan, .hand = "chan", .check = [](TableClient& client) {
                // Whatever arrives, a card may be on the table once at most, and none may be left
                // face down.
                const Codes codes = codesOf(client.cards());
                EXPECT_EQ(std::set(codes.begin(), codes.end()).size(), codes.size());
                EXPECT_EQ(std::ranges::count(codes, CardSprite::faceDown), 0);
            }});
}

TEST(Chan, IsReadableInEveryWindow) {
    inEveryWindow("chan", GameId::Chan, {}, [](TableClient& client, const auto& look) {
        // Deals out 28 draws from code 33 on, in turn, then sixteen pairs from (65, 66) to (95,
        // 96). With two names that is 14 draws and 8 pairs each, with four 7 and 4, so rows wrap.
        // The np at the end gives "me" the turn and its buttons.
        const auto playOn = [&client](const Texts& names, int draws) {
            int code = 33;
            for (int i = 0; i < draws; ++i)
                client.hear({{"evt", "bc"}, {"N", names[i % names.size()]}, {"C", code++}});
            for (code = 65; code < 96; code += 2)
                client.hear(
                    {{"evt", "ac"}, {"N", names[code / 2 % names.size()]}, {"Arr", Codes{code, code + 1}}});
            client.hear({{"evt", "np"}, {"NN", "me"}});
            client.stage.run(1);
        };
        sit(client, {"A", "me"}, {{"T", 1}, {"G", 1}, {"F", 1}});
        // Five cards make a small fan for the first look; the later deal of twenty makes a full
        // one.
        deal(client, Codes(twenty.begin(), twenty.begin() + 5));
        client.stage.run(3);
        playOn({"me", "A"}, 28);
        look();
        client.joins("B");
        client.joins("C");
        client.hear("setting", json::Object{{"M", 100}, {"T", 1}, {"G", 1}});
        deal(client, twenty, "me", 81);
        // Stops in the middle of the opening to look at it, then goes on to the finished fan with
        // its hint.
        client.stage.run(1.3);
        look();
        client.stage.run(4);
        look();
        playOn({"me", "A", "B", "C"}, 28);
        look();
        declares(client, "me");
        // Ten choices at once make the list of what was declared as long as it gets here.
        for (const char* key : {"u_thong", "u_chi", "u_thien_u", "u_co_chiu", "u_bach_thu_chi", "u_tam_do",
                                "u_leo", "u_tom", "u_hoa_roi_cua_phat", "u_ngu_ong_bat_ca"})
            client.tap(client.stage.shown(CFS(key)));
        look();
        result(client, 3, "me ù");
        // Well within the 10 seconds for which a result stays.
        client.stage.run(3);
        look();
    });
}
