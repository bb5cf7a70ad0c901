/*
 * Drives a client without a server to check the state it keeps outside its views: the list of
 * players, the chat window, the texts, the traffic logs and the running sounds. Each test builds
 * its own client or stage, so nothing is carried from one to the next. Messages are handed in as
 * JSON or through helpers, time is moved on with stage.run, and the results are read from recorded
 * calls, sounds and stored settings.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Label.h"
#include "gui/table/GeneralHandler.h"
#include "gui/table/Seat.h"
#include "places/Places.h"
#include "support/Folder.h"
#include "support/TestClient.h"
#include "util/ConfigLoader.h"
#include "util/FShake.h"

namespace {

using Texts = std::vector<std::string>;

// Puts a player on the game's list without giving him a seat view; a test that needs the view
// passes the result to client.seat. For a name that is already on the list the result is the
// player who was there first.
PlayerPtr seatPlayer(TestClient& client, const std::string& name, std::int64_t gold = 0) {
    Player player;
    player.name = name;
    player.gold = gold;
    return client.game.addPlayer(player);
}

}  // namespace

TEST(State, WhoIsSeatedTwiceKeepsHisFirstValues) {
    TestClient client;
    client.game.user.name = "me";
    seatPlayer(client, "me", 100);
    // The user's name was set before the first call, so that call also filled thisPlayer. The
    // second gives back the same object, and its 900 is dropped.
    EXPECT_EQ(seatPlayer(client, "me", 900), client.game.thisPlayer);
    EXPECT_EQ(client.game.thisPlayer->gold, 100);
    EXPECT_EQ(client.game.players.size(), 1U);
    // Removing a name that is not on the list must leave the others alone.
    client.game.removePlayer("nobody");
    EXPECT_EQ(client.game.players.size(), 1U);
}

TEST(State, WonAndLostGoldRisesFromTheSeat) {
    TestClient client;
    client.openTable();
    const auto seat = client.seat(seatPlayer(client, "ann"));
    // Amounts are shortened, so -1500 reads -1.5K, and zero counts as a gain and gets a plus sign.
    for (const auto& [amount, text] : {std::pair{-1'500, "-1.5K"}, {0, "+0"}}) {
        goldEffec(*seat, amount);
        ASSERT_EQ(seat->children().size(), 1U);
        EXPECT_EQ(std::static_pointer_cast<Label>(seat->children()[0])->text(), text);
        // The label takes itself off within 7.1 s. Without that the second amount would find two
        // children on the seat.
        client.stage.run(7.1);
        EXPECT_TRUE(seat->children().empty());
    }
}

TEST(State, ChatOpensOneWindowForAllTables) {
    TestClient client;
    client.openTable();
    client.seat(seatPlayer(client, "ann"));
    GeneralHandler::chattable(*client.screens.currentView, json::parse(R"({"Name":"ann","Data":"hi"})"));
    // One message goes both to the chat window and to the speaker's seat, yet makes one sound.
    EXPECT_EQ(client.calls.take(), (Texts{"chat.addChat ann hi", "seat.showChat hi"}));
    EXPECT_EQ(client.stage.sounds.size(), 1U);
    const auto window = client.screens.chatView;
    client.screens.showChatView();
    // A second call while the window is open must neither build another nor close it.
    client.screens.showChatView();
    EXPECT_EQ(client.screens.chatView, window);
    EXPECT_TRUE(window->onStage());
}

TEST(State, WhatWasSaidAtATableThatWasLostIsNotShownAtTheNext) {
    TestClient client;
    client.openTable();
    seatPlayer(client, "ann");
    GeneralHandler::chattable(*client.screens.currentView, json::parse(R"({"Name":"ann","Data":"hi"})"));
    client.screens.showLoginAutoConnect();  // the connection is gone, and with it the table
    client.openLobby();
    client.screens.showGame();
    // The reset has to be the first call on record, so that no line from the old table reaches the
    // chat ahead of it.
    EXPECT_EQ(client.calls.take().front(), "chat.onReset");
}

TEST(State, TextsAndWhatIsMissing) {
    TestClient client;
    EXPECT_EQ(CFS("login_table_error"), "Không vào được bàn này. Bạn chọn bàn khác nhé!");
    // An unknown key gives a text that names the key, not an empty one.
    EXPECT_EQ(CFS("nope"), "Config key: nopeis Missing");
}

TEST(State, WhatTheOperatorsTextsLackIsShownInOurs) {
    const Folder own;
    own.write("config/textclient.json", R"({"ConfigClient":{"ok":"Được","extra":"Thêm"}})");
    // The folder with the operator's file stands first and the game's own assets second. A key
    // found in the first wins, and "send", which it lacks, comes from the second.
    const Stage stage({.assets = {own.path, places::assets()}});
    ConfigLoader texts;
    texts.loadLookupData();
    EXPECT_EQ(texts.CFS("ok"), "Được");
    EXPECT_EQ(texts.CFS("extra"), "Thêm");
    EXPECT_EQ(texts.CFS("send"), "Gửi");
}

TEST(State, TheTrafficLogKeepsTheNewestMessagesOfBothDirections) {
    TestClient client;
    const auto stored = [&](const char* key) { return client.stage.settings().text(key); };
    client.receiveAtTable("{}");
    client.receiveAtTable(R"({"evt":"x","T":"a;b"})");
    // The log is written to the settings with a delay, so the test waits a little over a second
    // before it reads them.
    client.stage.run(1.1);
    EXPECT_EQ(stored("logData"), R"({};{"evt":"x","T":"a\u003bb"};)") << "a \";\" ends an entry";
    for (int i = 0; i < 600; ++i) client.game.sentLog.add(std::to_string(i));
    // Stores at once, without the wait used above. Of the entries 0 to 599 the last 500 are kept,
    // so the text begins with 100, and timeSend has one time for each of them.
    client.game.sentLog.store();
    EXPECT_TRUE(stored("sendData").starts_with("100;101;"));
    EXPECT_TRUE(stored("sendData").ends_with(";599;"));
    const std::string times = stored("timeSend");
    EXPECT_EQ(std::count(times.begin(), times.end(), ';'), 500);
}

TEST(Sound, EffectsThatAreOffLeaveNothingToStop) {
    TestClient client;
    SoundManager::setTurnOffSFX();
    // Asked for while effects are off, this must not be remembered as running, or the stop after
    // switching on would look for a sound that was not started.
    SoundManager::playSFX("sounds/clock.mp3", true);
    SoundManager::setTurnOnSFX();
    SoundManager::stopSFX("sounds/clock.mp3");
    EXPECT_TRUE(client.stage.sounds.empty());
    const int first = SoundManager::playSFX("sounds/clock.mp3", true);
    SoundManager::playSFX("sounds/clock.mp3", true);
    SoundManager::stopSFX("sounds/clock.mp3");
    // Of two runs of the same file, the stop ends the one that was started first and leaves the
    // second going.
    for (const auto& sound : client.stage.sounds) EXPECT_EQ(sound.stopped, sound.id == first);
}

TEST(Shake, EndsExactlyWhereTheNodeBelongs) {
    TestStage stage;
    // With the 0.2 s already run, 0.3 stops the one-second shake at half its time, and 2.0 lets it
    // finish before stop is called.
    for (const double until : {0.3, 2.0}) {  // stopped early, and run to its end
        const auto node = Node::create();
        stage.scene()->add(node);
        node->setPosition(100.5F, 200);
        const auto shake = node->run(FShake::actionWithDuration(1, 1.5F));
        stage.run(0.2);
        EXPECT_NE(node->position(), Vec2(100.5F, 200));
        // The node is moved while it shakes. The shake must take back just its own offset:
        // returning to the place saved at the start would give 100.5 instead of 110.5 and lose the
        // move.
        node->setPosition(node->position() + Vec2{10, 0});
        stage.run(until);
        shake.stop();
        EXPECT_EQ(node->position(), Vec2(110.5F, 200));
    }
}
