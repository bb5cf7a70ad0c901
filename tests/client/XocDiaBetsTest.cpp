/*
 * Checks the chips of a bet from the throw to the end of the round. SetUp places one bet and lets
 * its chips land; each test then finishes or calls off the round and runs the stage past the
 * animations, after which no chip may be left on the table.
 */
#include <gtest/gtest.h>

#include "gui/xocdia/XocDiaBets.h"
#include "support/TestClient.h"

namespace {

struct XocDiaBetsTest : testing::Test {
    TestClient client;
    std::shared_ptr<Node> table = Node::create();
    PlayerPtr player = std::make_shared<Player>();
    XocDiaBets bets{table, player};

    void SetUp() override {
        client.stage.scene()->add(table);
        client.game.chipValues = {1000, 5000, 10'000, 50'000, 100'000};
        player->seatPosition = {90, 300};
        // With the chip values above, 250,000 becomes three chips: 100,000, 100,000 and 50,000.
        bets.datcuoc_xocdia({640, 400}, 250'000);
        client.stage.run(0.3);
    }
};

}  // namespace

TEST_F(XocDiaBetsTest, ChipsFlyToTheAreaAndWinnersSeeTwiceAsManyComeHome) {
    ASSERT_EQ(table->children().size(), 3U);
    for (const auto& chip : table->children()) EXPECT_LE((chip->position() - Vec2{640, 400}).length(), 50);
    bets.finishXocDia(250'000, 900'000);
    EXPECT_EQ(player->gold, 900'000);
    // Three chips of the stake and three for the win.
    EXPECT_EQ(table->children().size(), 6U);
    client.stage.run(1.31);
    // The chips gather 60 below the seat position and are removed within the next second.
    EXPECT_EQ(table->children().front()->position(), Vec2(90, 240));
    client.stage.run(1);
    EXPECT_TRUE(table->children().empty());
}

TEST_F(XocDiaBetsTest, LostChipsFadeWhereTheyLieAndCalledOffOnesGoBack) {
    const Vec2 place = table->children().front()->position();
    bets.finishXocDia(0, 100);
    // The chips still lie in place after 1.4 seconds and are gone by 1.6.
    client.stage.run(1.4);
    EXPECT_EQ(table->children().front()->position(), place);
    client.stage.run(0.2);
    EXPECT_TRUE(table->children().empty());

    bets.datcuoc_xocdia({640, 400}, 1000);
    bets.huycuoc();
    client.stage.run(0.2);
    EXPECT_TRUE(table->children().empty());
}

TEST_F(XocDiaBetsTest, ABetIsAskedForInTexts) {
    client.sent();
    XocDiaBets::betXocDia("5000", "3");
    EXPECT_EQ(client.sent(), std::vector<std::string>{R"({"evt":"bet","M":"5000","N":"3"})"});
}
