/*
 * Plays both chats through a simulated client: the one in the lobby, with its tabs and channels,
 * and the one at a table, which slides in over the game. Tests type, touch and feed in messages,
 * then compare what was sent and what is on screen. In both chats a sent line is not shown by
 * itself; lines appear when the server delivers them. The lobby tests open the screen themselves,
 * while the table tests share a fixture that has already sat down. Reading the sent messages also
 * empties them, so each check sees only what is new.
 */
#include <gtest/gtest.h>

#include "gui/chat/ChatHistory.h"
#include "gui/chat/ChatItemEmoTable.h"
#include "gui/chat/LobbyLine.h"
#include "navigator/Preload.h"
#include "state/GameId.h"
#include "support/MailClient.h"
#include "util/MultiRowTableViewUtil.h"

namespace {

// A name counts only at the very start and only if it isn't empty; it then makes the line private
// in whatever tab it was typed. "@bob" without a text keeps the whole input as its text. The
// private tab refuses a line without a name, which gives an empty optional, while the other tabs
// send "@ hi" as it stands.
TEST(LobbyLine, IsPrivateOnlyWhenItBeginsWithAName) {
    using enum LobbyLine::Channel;
    const struct {
        ChatTab tab;
        const char* typed;
        std::optional<LobbyLine> line;
    } cases[] = {{ChatTab::All, "hi", {{World, "", "hi"}}},
                 {ChatTab::World, "hi", {{World, "", "hi"}}},
                 {ChatTab::Game, "hi", {{Game, "", "hi"}}},
                 {ChatTab::Game, "@bob hi you", {{Private, "bob", "hi you"}}},
                 {ChatTab::Private, "@bob", {{Private, "bob", "@bob"}}},
                 {ChatTab::World, "@ hi", {{World, "", "@ hi"}}},
                 {ChatTab::World, "@", {{World, "", "@"}}},
                 {ChatTab::Private, "hi", {}},
                 {ChatTab::Private, "@ hi", {}},
                 {ChatTab::Private, "hello @bob", {}},
                 {ChatTab::Private, "", {}}};
    for (const auto& [tab, typed, line] : cases) EXPECT_EQ(addressed(typed, tab), line) << typed;
}

TEST(LobbyChat, SendsWhatIsTypedAndShowsNothingOfItself) {
    MailClient client;
    client.game.currentGameId = GameId::TienLen;
    openFeature(Feature::LobbyChat);
    // Writes a line in the given tab and returns what went out. The field must be empty afterwards
    // even if nothing was sent.
    const auto say = [&](const char* tab, const std::string& text) {
        client.tap(CFS(tab));
        client.write(0, text);
        client.pressReturn();
        EXPECT_EQ(client.written(0), "");
        return client.sent();
    };
    // T is the channel: 1 world, 2 game, 4 private. The sender's level is appended to the name in
    // two digits, ann#03 or ann#12, and the game's number G goes along only with a game line.
    EXPECT_EQ(say("chat_all", "@bob hi"), Texts{R"({"NN":"bob","evt":"16","T":4,"N":"ann#03","D":"hi"})"});
    EXPECT_EQ(say("chat_game", "hi"), Texts{R"({"G":8005,"evt":"16","T":2,"N":"ann#03","D":"hi"})"});
    client.game.user.vipLevel = 12;
    EXPECT_EQ(say("chat_world", "hi"), Texts{R"({"evt":"16","T":1,"N":"ann#12","D":"hi"})"});
    EXPECT_EQ(say("chat_all", ""), Texts{});
    EXPECT_TRUE(client.all<TableView>().back()->cells().empty());
    // Without a name the private tab has nobody to send to; a notice takes the place of the
    // message.
    EXPECT_EQ(say("chat_private", "hi"), Texts{});
    EXPECT_EQ(client.dialog(), CFS("notice_chat"));
}

TEST(LobbyChat, OneGoesOnTypingAfterALine) {
    MailClient client;
    openFeature(Feature::LobbyChat);
    client.write(0, "hi");
    client.pressReturn();
    // A step of no length separates Return from the next typing. The field must still take input
    // without being touched again.
    client.stage.step(0);
    client.stage.type("bob");
    EXPECT_EQ(client.written(0), "bob");
}

TEST(LobbyChat, ALineShowsAtOnceInEveryTabThatItBelongsTo) {
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"chat_all", {1, 2, 4}}, {"chat_game", {2}}, {"chat_world", {1}}, {"chat_private", {4}}};
    for (const auto& [tab, expected] : cases) {
        // A new client for each tab, so that lines received for the last one can't be counted.
        MailClient client;
        openFeature(Feature::LobbyChat);
        client.tap(CFS(tab));
        std::vector<int> shown;
        for (const int channel : {1, 2, 4}) {
            client.receiveLine("bob#05", channel, std::to_string(channel));
            if (client.shows("[V5] bob: " + std::to_string(channel))) shown.push_back(channel);
        }
        EXPECT_EQ(shown, expected) << tab;
    }
}

TEST(LobbyChat, HasTheNewestLineOnTopAndTheOwnOnesYellow) {
    MailClient client;
    // Twenty long lines arrive before the screen is open and must be there when it opens. Each is
    // cut after the 67 letters and the first ế, 70 bytes in UTF-8, so the cut falls between
    // letters and not inside one.
    for (int i = 0; i < 20; ++i) client.receiveLine("bob#05", 1, std::string(67, 'a') + "ếếếếế");
    openFeature(Feature::LobbyChat);
    // The percent sign checks that a line is shown as plain text and not taken for a format.
    client.receiveLine("ann#03", 1, "100%s");
    const auto own = client.label("[V3] ann: 100%s"),
               cut = client.label("[V5] bob: " + std::string(67, 'a') + "ế...");
    ASSERT_TRUE(own && cut);
    EXPECT_EQ(own->color(), Color::yellow);
    EXPECT_EQ(cut->color(), Color::white);
    EXPECT_TRUE(isAt(own->toScene({0, own->size().height / 2}), {128, 430}));

    client.game.accountChanged({.id = 502});  // empties the lists under the open screen
    // Scrolling makes the view ask for its rows again while the list behind it is already empty.
    client.all<TableView>().back()->scrollToEnd(0.1);
    client.stage.run(0.2);
    EXPECT_FALSE(client.shows("[V3] ann: 100%s"));
}

struct TableChatTest : testing::Test {
    MailClient client;
    static constexpr Vec2 send{970, 212}, phrasesTab{332, 214}, emoticonsTab{252, 214}, cross{1240, 222};

    TableChatTest() { client.sitDown(); }
    bool isOpen() const { return client.screens.chatView->onStage(); }
    std::shared_ptr<ChatHistory> history() { return client.all<ChatHistory>().at(0); }
    // The message expected for ann: a written line fills Data, an emoticon fills T, and the other
    // one stays empty.
    static std::string said(const std::string& text, const std::string& icon = "") {
        return R"({"evt":"chattable","Name":"ann","NName":"","Data":")" + text + R"(","T":")" + icon + "\"}";
    }
};

TEST_F(TableChatTest, HasWhatWasSaidBeforeItWasOpened) {
    // Months count from 0 and years from 1900, so 11 and 125 mean December 2025; -1 lets mktime
    // work out daylight saving. The time is built as local time, so the expected text holds in any
    // time zone.
    std::tm local{.tm_sec = 12,
                  .tm_min = 11,
                  .tm_hour = 10,
                  .tm_mday = 25,
                  .tm_mon = 11,
                  .tm_year = 125,
                  .tm_isdst = -1};
    client.stage.setWallTime(std::chrono::system_clock::from_time_t(std::mktime(&local)));
    // Fifty lines are more than fit, so bob's line is visible only if the history opens at its
    // end.
    for (int i = 0; i < 50; ++i) client.receiveAtSeat("ann", "old");
    client.receiveAtSeat("bob", "hi");
    EXPECT_FALSE(isOpen());
    // A minute goes by between hearing and opening. The stamp must show when the line came,
    // 10:11:12, and not when it was first drawn.
    client.stage.passWallTime(60);
    client.openTableChat();
    ASSERT_TRUE(client.shows("[25/12/2025-10:11:12] bob: hi"));
    EXPECT_EQ(client.label("[25/12/2025-10:11:12] bob: hi")->color(), Color::white);
    EXPECT_EQ(client.label("[25/12/2025-10:11:12] ann: old")->color(), Color::yellow);

    client.receiveAtSeat("bob", "again");
    client.stage.run(0.6);
    EXPECT_TRUE(client.shows("[25/12/2025-10:12:12] bob: again"));
    client.stage.drag({640, 300}, {640, 700});
    client.stage.drag({640, 700}, {640, 100});
    EXPECT_FALSE(client.shows("[25/12/2025-10:12:12] bob: again")) << "he may look back";
}

TEST_F(TableChatTest, SendsALineOnceAndSlidesAway) {
    client.openTableChat();
    // With an empty field this sends nothing. Return sends the line and starts the slide, and the
    // touch after it must not send again while the chat is still on stage.
    client.stage.touch(send);
    client.write(0, "hi");
    client.pressReturn();
    client.stage.touch(send);
    EXPECT_EQ(client.sent(), Texts{said("hi")});
    client.stage.run(0.1);
    EXPECT_TRUE(isOpen());
    client.stage.run(0.15);
    EXPECT_FALSE(isOpen());

    client.openTableChat();
    // The own line isn't here, because the server hasn't sent it back yet.
    EXPECT_TRUE(history()->cells().empty());
    EXPECT_EQ(client.written(0), "");
    // The first tap sends the phrase and closes the chat; the second falls into the slide and must
    // do nothing.
    for (int i = 0; i < 2; ++i) client.tap(CFS("chat_text_tienlen1"));
    EXPECT_EQ(client.sent(), Texts{said(CFS("chat_text_tienlen1"))});
}

TEST_F(TableChatTest, AnEmoticonGoesAtOnceAndMovesInTheHistoryAtEveryOpening) {
    preloadResources(*client.stage.scene());
    client.openTableChat();
    client.stage.touch(emoticonsTab);
    const auto strip = client.all<ChatItemEmoTable>().at(0);
    // Scrolled to its end, so that the last row is within reach of a touch.
    strip->setOffset(strip->lowestOffset());
    client.stage.touch(strip->rows().back());
    EXPECT_EQ(client.sent(), Texts{said("", "*e12")});
    EXPECT_FALSE(isOpen());

    for (const char* icon : {"*e12", "*f3", "*e13"}) client.receiveAtSeat("ann", "", icon);
    // The second round checks that the pictures start moving again after the chat was closed and
    // reopened.
    for (int opening = 0; opening < 2; ++opening) {
        client.openTableChat();
        ASSERT_EQ(history()->cells().size(), 2U)
            << "what is thrown leaves no line, what is unknown a blank one";
        EXPECT_TRUE(client.sprite("emo12/08.png"));
        EXPECT_TRUE(client.sprite("emo2/01.png")) << "this device shows no effects";
        client.stage.touch(cross);
        client.stage.run(0.3);
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(TableChatTest, EachGameHasItsPhrases) {
    const struct {
        int game;
        const char* last;
    } cases[] = {{GameId::XocDia, "chat_text19"},
                 {GameId::Poker, "chat_text_poker9"},
                 {GameId::Pokerquelm, "chat_text_poker9"},
                 {GameId::Phom, "chat_text_tala9"},
                 {GameId::Pokdeng, "chat_text9"}};
    for (const auto& [game, last] : cases) {
        client.game.currentGameId = game;
        client.openTableChat();
        // The newest grid belongs to the current game. Its last cell, reached after scrolling
        // down, tells whether the right list of phrases was loaded; sending closes the chat for
        // the next round.
        const auto grid = client.all<MultiRowTableViewUtil>().back();
        grid->setOffset(grid->lowestOffset());
        client.stage.touch(grid->cells().rbegin()->second);
        EXPECT_EQ(client.sent(), Texts{said(CFS(last))});
    }
}

TEST_F(TableChatTest, KeepsTouchesAndTheBackKeyFromTheTable) {
    int reached = 0;
    // Counts each touch and back key that gets through to the table below; began returns true, so
    // the table would claim the touch.
    client.screens.currentView->onTouch({.began = [&](const Touch&) { return ++reached > 0; }});
    client.screens.currentView->onBack({.released = [&] { ++reached; }});
    // Opened without waiting, so the first touches fall at 0.05 seconds, during the slide. Those
    // must be held back just as they are once the chat stands still.
    client.screens.showChatView();
    for (const double seconds : {0.05, 1.0}) {
        client.stage.run(seconds);
        for (const Vec2 point : {Vec2{5, 715}, {1275, 715}, {5, 240}}) client.stage.touch(point);
    }
    client.stage.back();
    client.stage.run(0.3);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(reached, 0);
    // The same point gets through once the chat is gone, which shows that the counter works and
    // that nothing keeps blocking the table.
    client.stage.touch({5, 715});
    EXPECT_EQ(reached, 1);
}

TEST_F(TableChatTest, BringsOnlyItsTabToTheNextTable) {
    client.receiveAtSeat("bob", "hi");
    client.openTableChat();
    client.stage.touch(emoticonsTab);
    client.write(0, "half a wor");
    // Leaving closes the chat without any slide and drops the history and the half-written text.
    client.screens.leaveTable();
    EXPECT_FALSE(isOpen());

    client.sitDown();
    client.openTableChat();
    EXPECT_TRUE(history()->cells().empty());
    EXPECT_EQ(client.written(0), "");
    // The emoticons tab is still selected from the last table, so the phrases stay hidden until
    // their tab is touched.
    EXPECT_FALSE(client.shows(CFS("chat_text_tienlen0")));
    client.stage.touch(phrasesTab);
    EXPECT_TRUE(client.shows(CFS("chat_text_tienlen0")));
}

}  // namespace
