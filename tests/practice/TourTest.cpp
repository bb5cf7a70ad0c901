/*
 * Sends a guest through the client against the practice portal and checks that he leaves no trace.
 * On arrival the nodes of the hall are counted by kind; after each trip expectTheHallAsItWas()
 * compares nodes and gold with that count and the account. Complaints collects the log meanwhile,
 * and TearDown fails on any line in it.
 */
#include <gtest/gtest.h>

#include <iostream>

#include "engine/base/Log.h"
#include "practice/Games.h"
#include "support/portal/Tourist.h"

namespace {

// Warnings and errors. A picture or a text that is missing is one.
struct Complaints {
    Texts lines;
    Complaints() {
        logs::setSink([this](LogLevel level, const std::string& line) {
            if (level >= LogLevel::Warning) lines.push_back(line);
            if (logs::level() == LogLevel::Debug) std::cerr << line << '\n';
        });
    }
    // The sink points to this object, so it has to go before the object does.
    ~Complaints() { logs::setSink({}); }
};

// Bases are built in this order and destroyed in reverse, so the sink of Complaints is in place
// for the whole life of Tourist.
struct OneProgram : testing::Test, Complaints, Tourist {
    void SetUp() override {
        arrive();
        hall = nodes();
    }
    void TearDown() override { EXPECT_EQ(lines, Texts{}); }

    void expectTheHallAsItWas() {
        auto more = nodes();
        // With 3 of a kind at first and 4 now, 1 remains and fails the check; a kind that has
        // vanished remains as -3. Only differences of 0 are erased.
        for (const auto& [kind, count] : hall) more[kind] -= count;
        std::erase_if(more, [](const auto& kind) { return kind.second == 0; });
        EXPECT_EQ(more, decltype(more){});
        EXPECT_EQ(game.user.gold, account().gold);
        EXPECT_TRUE(shows(StringUtil::formatNumber(account().gold)));
    }

    // The portal hangs up; he waits until he is offered the way back, and takes it.
    void loseTheLineAndComeBack() {
        portalHangsUp();
        // Cleared so that the wait for the login below can't be satisfied by the list of the
        // earlier login.
        tables.stakeListReceived = false;
        pass(30);
        await("the offer to reconnect", [this] { return dialog() == CFS("connection_error"); });
        pass(1);
        press(0);
        await("the login", [this] { return tables.stakeListReceived && !ProgressUtil::isShown(); });
        pass(2);
    }

    std::map<std::string, int> hall;
};

TEST_F(OneProgram, TheTour) {
    tour();
    expectTheHallAsItWas();
}

TEST_F(OneProgram, TheConnectionIsLostInMidHand) {
    for (const int id : config.listGame) {
        if (!practice::game(id)) continue;
        SCOPED_TRACE("game " + std::to_string(id));
        sitDown(id);
        playUntilHeHasMoved();
        portalWaits = true;  // so a seat that is kept still has its hand
        loseTheLineAndComeBack();
        portalWaits = false;
        EXPECT_EQ(atTable(), guest()->player->table != nullptr);
        returnToHall();
        expectTheHallAsItWas();
    }
}

TEST_F(OneProgram, TheConnectionIsLostOnEachScreenAboveTheLobby) {
    for (const Door& door : doors) {
        SCOPED_TRACE("door " + std::to_string(&door - doors.data()));
        // A weak pointer, so the test itself doesn't keep the screen alive that must be gone after
        // the reconnect.
        const std::weak_ptr<Node> opened = look(door);
        loseTheLineAndComeBack();
        closeDialog();  // he still has letters
        EXPECT_TRUE(opened.expired());
        expectTheHallAsItWas();
    }
    sitDown(GameId::TienLen);
    playHand();
}

}  // namespace
