// What a double click does, and a press that was meant for what lay there a moment ago.
#include "client/phom/PhomClient.h"
#include "gui/bank/BankViewPopup.h"
#include "gui/bank/Notes.h"
#include "gui/chat/ChatItemEmoTable.h"
#include "gui/chat/ChatNormalView.h"
#include "gui/dummy/GameView.h"
#include "gui/phom/PopupHaBai.h"
#include "gui/pokdeng/GameView.h"
#include "support/ArrangingClient.h"
#include "support/BettingClient.h"
#include "support/DiceClient.h"
#include "support/MailClient.h"
#include "support/SheddingClient.h"

namespace {

using betting_test::BettingClient;

Vec2 middleOf(const Node& node) {
    return node.toScene(node.size().middle());
}

// All that goes out for it; `answer` is what the server says between the two presses.
Texts doubleClick(TestClient& client, Vec2 place, double gap, const std::function<void()>& answer = {}) {
    // Throws away what went out before, so that only the effect of the two presses is returned.
    // The second press hits the same place whatever lies there by then, and one more second lets
    // late messages be counted.
    client.sent();
    client.stage.touch(place);
    if (answer) answer();
    client.stage.run(gap);
    client.stage.touchInHaste(place);
    client.stage.run(1);
    return client.sent();
}

// The place is taken from the fold button before the chat is laid over it. If the first press
// closes the chat, the second one falls on the table, and a fold would show as a second entry in
// the result. Only the kind of each message is kept.
Texts sendAnEmoticonOverTheFoldButton(double gap) {
    BettingClient client(GameId::Poker);
    client.deal("B");
    client.opens("me");
    const Vec2 place = middleOf(*client.panel().fold);
    client.screens.chatView = ChatNormalView::create();
    client.screens.showChatView();
    client.stage.run(0.5);
    client.touch("img/chat/bt_emo.png");
    Texts sent = doubleClick(client, place, gap);
    for (std::string& text : sent) text = json::text(json::parse(text), "evt");
    return sent;
}

// The expected result is empty: the two presses together must not send a bet.
Texts chooseWhomToBetWith(double gap) {
    TableClient client(GameId::Pokdeng);
    client.snapshot("stable", {"A", "me", "B", "C"});
    client.hear({{"evt", "startdealer"}, {"data", "B"}});
    const auto* seat = client.table().seatOf<PokdengSeat>("A");
    return doubleClick(client, middleOf(*seat->widget().marker), gap);
}

Texts touchASeatAsHost(double gap) {
    TableClient client(GameId::Dummy);
    client.snapshot("stable", {"A", "me", "B"});
    client.hosts("me");
    return doubleClick(client, middleOf(*client.seatView("A").parts().body), gap);
}

// The server deals the card between the presses, so the second one meets a table that has moved
// on. It must neither draw again nor press what has taken the button's place.
Texts drawACard(double gap) {
    TableClient client(GameId::Dummy);
    client.snapshot("stable", {"A", "me", "B"}, {{"T", 20}});
    client.hear({{"evt", "lc"}, {"Arr", rules::Codes{1, 20, 9}}, {"NName", "me"}});
    client.stage.run(2);
    const auto& draw = client.table<Dummy_GameView>().controls().draw;
    return doubleClick(client, middleOf(*draw), gap, [&] {
        client.hear({{"evt", "bc"}, {"N", "me"}, {"C", 30}, {"A", 3}});
    });
}

Texts askForTheBank(double gap) {
    DiceClient client(GameId::XocDia);
    return doubleClick(client, middleOf(*client.panel().bank), gap, [&] { client.banks("me"); });
}

// Doubling repeats each bet once: 100 on field 1 and 200 on field 3. The server has confirmed only
// the first of them when the second press comes, and that press must not double again.
Texts doubleTheBets(double gap) {
    DiceClient client(GameId::XocDia);
    client.starts();
    client.bets("me", "1", "100");
    client.bets("me", "3", "200");
    return doubleClick(client, middleOf(*client.panel().twice), gap, [&] { client.bets("me", "1", "100"); });
}

// After the call the turn passes to B. A second press could then leave a choice made in advance,
// which sends nothing yet, so B raises and hands the turn back to bring it to light.
Texts callAndLookOn(double gap) {
    BettingClient client(GameId::Poker);
    client.deal("B");
    client.opens("A");
    client.bets("A", 200, "me");
    Texts sent =
        doubleClick(client, middleOf(*client.panel().call), gap, [&] { client.bets("me", 200, "B"); });
    client.bets("B", 50'000, "me");  // a choice would answer this by itself
    const Texts later = client.sent();
    sent.insert(sent.end(), later.begin(), later.end());
    return sent;
}

// Three letters are there and the expected request names only letter 9. A second request, or
// another id in it, would mean that the second press had reached a button too.
Texts claimALetterWithoutGold(double gap) {
    MailClient client;
    client.openBank({{.id = 7}, {.id = 8}, {.id = 9}});
    return doubleClick(client, {client.placeOfButton(CFS("receive")).x, 360}, gap);
}

Texts sendALetter(double gap) {
    MailClient client;
    client.openMailbox();
    client.tap(CFS("soan_thu"));
    client.write(0, "bob");
    client.write(1, "hi");
    Texts sent = doubleClick(client, middleOf(*client.label(CFS("send"))), gap);
    // A dialog counts as a result as well: a second press that leads to a complaint would
    // otherwise go unnoticed, as it sends nothing.
    if (!client.dialog().empty()) sent.push_back(client.dialog());
    return sent;
}

Texts beReady(double gap) {
    TableClient client(GameId::Sam);
    client.snapshot("stable", {"A", "me"});
    client.hosts("A");
    return doubleClick(client, middleOf(*client.table().buttons().ready), gap);
}

// The text message is handed to the host and not to the game server, so the host's requests are
// returned. They are cleared just before the double click, because opening the page may have made
// some.
Texts buyByTextMessage(double gap) {
    LobbyClient client;
    client.enterHall();
    client.config.card = false;
    client.config.sms = true;
    client.config.smsProviders.loadConfigSms(
        1, json::parse(R"([{"bcoin":1234567,"vnd":10000,"content":"GOLD","add":"8077"}])"));
    openFeature(Feature::TopUp);
    client.stage.step(0);
    // The tab is touched only if the page shows one.
    if (client.shows("SMS")) client.stage.touch(client.stage.shown("SMS"));
    client.host.requests.clear();
    doubleClick(client, middleOf(*client.stage.shown("1,234,567 Gold")), gap);
    return client.host.requests;
}

}  // namespace

// Each entry names a play and what a single click would send. An empty list means that even the
// first press sends nothing.
TEST(OnePress, ADoubleClickDoesWhatOneClickDoes) {
    const struct {
        const char* what;
        Texts (*play)(double gap);
        Texts sent;
    } cases[]{
        {"an emoticon", sendAnEmoticonOverTheFoldButton, {"chattable"}},
        {"a side bet", chooseWhomToBetWith, {}},
        {"a seat", touchASeatAsHost, {}},
        {"draw", drawACard, {R"({"evt":"bc"})"}},
        {"the bank", askForTheBank, {R"({"evt":"dealer"})"}},
        {"double", doubleTheBets, {betOf("100", "1"), betOf("200", "3")}},
        {"call", callAndLookOn, betting_test::callIt},
        {"a letter's button", claimALetterWithoutGold, {R"({"evt":"15","T":3,"Arr":[9]})"}},
        {"a letter", sendALetter, {R"({"evt":"15","T":7,"NN":"bob","D":"hi"})"}},
        {"ready", beReady, {R"({"evt":"rtable"})"}},
        {"a text message", buyByTextMessage, {R"({"functionName":13,"params":["GOLD","8077"]})"}},
    };
    // Each play builds its own client, so the gaps don't influence each other. The three gaps
    // cover a fast, a usual and a slow double click.
    for (const auto& [what, play, sent] : cases)
        for (const double gap : {0.1, 0.25, 0.4}) EXPECT_EQ(play(gap), sent) << what << ", " << gap;
}

// What he presses one after the other, as fast as he decides; all that goes out for it.
Texts quickly(TestClient& client, const std::vector<std::shared_ptr<Node>>& presses, double pace = 0.2) {
    // The opposite of doubleClick(): different places, each pressed on purpose. The middle is
    // worked out just before the press, so a card that has moved up is still hit. The nodes
    // themselves must exist when the list is made.
    client.sent();
    for (const auto& node : presses) {
        client.stage.run(pace);
        client.stage.touchInHaste(middleOf(*node));
    }
    return client.sent();
}

TEST(OnePress, WhatHisOwnTapBringsUpHearsTheNextOne) {
    const Texts oneCard{R"({"evt":"dc","Arr":[52]})"};
    {
        SheddingClient client(GameId::TienLen);
        client.deal(thirteenCards, "me");
        client.stage.run(2);
        const auto card = client.card(52);
        const ShedPanel& panel = client.panel();
        // Chosen, put back, chosen again and played: if one of these quick presses were swallowed,
        // the card would not go out, or not alone.
        EXPECT_EQ(quickly(client, {card, panel.deselect, card, panel.play}), oneCard);
    }
    {
        PhomClient client;
        client.sitAndDeal(ten);
        EXPECT_EQ(quickly(client, {client.card(48), client.moves().discard}),
                  Texts{R"({"evt":"dc","C":[48]})"});
    }
    {
        ArrangingClient client(GameId::MauBinh);
        client.sit({"B", "me"});
        client.deal(thirteenCards);
        client.stage.run(2);
        const auto& controls = client.controls();
        // Arranging twice sends nothing by itself; the one message is the hand going in.
        EXPECT_EQ(quickly(client, {controls.arrange, controls.arrange, controls.handIn}).size(), 1U);
    }
}

TEST(OnePress, NobodyCallsARaiseThatHeHasNotSeen) {
    const struct {
        const char* what;
        double held, seen;  // the raise comes as he holds the button down, or before
    } cases[]{{"pressed as it came", 0, 0.1}, {"let go after it came", 0.1, 0}};
    // The raise comes a tenth of a second before the press in the first case, and a tenth before
    // the release in the second. Neither press may count as agreement to 50,000.
    for (const auto& [what, held, seen] : cases) {
        BettingClient client(GameId::Poker);
        client.deal("B");
        client.opens("A");
        client.bets("A", 100, "B");
        client.stage.run(1);
        const Vec2 call = middleOf(*client.panel().option(rules::Choice::Call));
        if (held > 0) client.stage.input().touchBegan(call);
        client.bets("B", 50'000, "A");
        client.stage.run(held + seen);
        if (held == 0) client.stage.input().touchBegan(call);
        client.stage.release(call);
        // Cleared before the turn comes to him. What goes out after the next bet could only be a
        // call chosen in advance, and there must be none.
        client.sent();
        client.bets("A", 50'000, "me");
        EXPECT_EQ(client.sent(), Texts{}) << what;
    }
}

TEST(OnePress, ACallThatHasComeUnderHisFingerIsNotMeant) {
    BettingClient client(GameId::Poker);
    client.deal("B");
    client.opens("A");
    const Vec2 check = middleOf(*client.panel().option(rules::Choice::Call));
    // The same place is pressed a tenth of a second after each change: first while B is to act,
    // then when it is his own turn.
    for (const char* next : {"B", "me"}) {  // "check" has become "call", or the own call lies there
        client.stage.run(1);
        client.bets("A", next == std::string("me") ? 90'000 : 50'000, next);
        client.stage.run(0.1);
        client.stage.touchInHaste(check);
        EXPECT_EQ(client.sent(), Texts{}) << next;
    }
    // With the tenth from before, the call has now been there for 0.4 seconds, and a press on it
    // is meant.
    client.stage.run(0.3);
    client.stage.touchInHaste(middleOf(*client.panel().call));
    EXPECT_EQ(client.sent(), betting_test::callIt);
}

TEST(OnePress, APressOnADialogThatClosesByItselfBetsNothing) {
    for (const int game : {GameId::XocDia, GameId::Hilo}) {
        DiceClient client(game);
        client.starts();
        DialogUtil::showMessageDialog("x");
        client.stage.run(1);
        client.sent();
        for (const double later : {0., 0.1}) {
            DialogUtil::remove();
            client.stage.run(later);
            // Fields are numbered from 1 without gaps, so the loop ends at the first number that
            // isn't there. Each field is pressed, at once and again a tenth of a second later,
            // because the dialog may have covered any of them.
            for (int field = 1; client.table().fields().has(field); ++field)
                client.stage.touchInHaste(client.table().fields().box(field).middle());
        }
        EXPECT_EQ(client.sent(), Texts{}) << game;
    }
}

// The counterpart to the tests above: five taps on one field, a tenth of a second apart, are five
// bets. What guards against double clicks must not swallow them.
TEST(OnePress, BetsAreMadeByManyQuickTaps) {
    DiceClient client(GameId::XocDia);
    client.starts();
    client.sent();
    for (int i = 0; i < 5; ++i) {
        client.stage.touchInHaste(client.table().fields().box(1).middle());
        client.stage.run(0.1);
    }
    EXPECT_EQ(client.sent().size(), 5U);
}

TEST(OnePress, NeighboursAndSteppersHearEachTap) {
    {
        TableClient client(GameId::Chan);
        client.snapshot("stable", {"A", "me"});
        client.hear({{"evt", "lc"}, {"Arr", Codes{1, 2, 5}}, {"C", 40}, {"N", "A"}, {"NN", "A"}});
        client.stage.run(3);
        client.hear("finish", json::Object{{"N", "me"}, {"Arr", Codes{1, 2, 5, 6}}});
        client.stage.run(1);
        std::vector<std::shared_ptr<Node>> names;
        // Three neighbours, pressed one after the other; the text checked below lists them in this
        // order, each with a space behind it.
        for (const char* key : {"u_xuong", "u_chi", "u_dia_u"}) names.push_back(client.stage.shown(CFS(key)));
        quickly(client, names);
        EXPECT_TRUE(client.shows(CFS("u_xuong") + ' ' + CFS("u_chi") + ' ' + CFS("u_dia_u") + ' '));
    }
    MailClient client;
    const auto popup = make<BankViewPopup>(notes[0], 9, [](int) {});
    client.screens.rootNode->add(popup);
    client.stage.run(1);
    const auto plus = client.button("img/bank/popup/+_on_btn.png");
    // Six presses on one button, 0.1 seconds apart, must count to 6, so none of them may be taken
    // for a double click.
    quickly(client, {plus, plus, plus, plus, plus, plus}, 0.1);
    EXPECT_TRUE(client.shows("6"));
}

// The first press is for the chat that lies over the table. The second comes 0.3 seconds later and
// must not reach the server as a wish to leave or anything else.
TEST(OnePress, EscapeTwiceClosesOneThing) {
    BettingClient client(GameId::Poker);
    client.screens.chatView = ChatNormalView::create();
    client.screens.showChatView();
    client.stage.run(0.5);
    client.sent();
    for (int i = 0; i < 2; ++i) {
        client.stage.input().keyPressed(Key::Back);
        client.stage.input().keyReleased(Key::Back);
        client.stage.run(0.3);
    }
    EXPECT_EQ(client.sent(), Texts{});
}
