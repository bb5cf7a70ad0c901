/*
 * Plays a finger on a row of five cards and checks which cards rise, where a dragged card lands
 * and what happens when the row changes under the finger. The fixture puts the row on a test stage
 * and gives it fixed places, so each touch point and each final position can be worked out from
 * middleOf. Moves take time: tests run the stage before they compare positions of cards that
 * glide.
 */
#include <gtest/gtest.h>

#include "gui/table/cards/HandRow.h"
#include "support/TestStage.h"
#include "util/Layout.h"

using rules::Codes;

namespace {

// Cards 1 to 5, 149 wide and 72 apart: of each but the last only the left edge is seen.
struct HandRowTest : testing::Test {
    // The row asks place for the middle of each card, and layOut(0) puts the cards there at once,
    // so tests start from a row at rest.
    HandRowTest() {
        row->place = [](int i, int) { return middleOf(i); };
        for (int code = 1; code <= 5; ++code) row->take(CardSprite::create({&rules::decks::phom}, code));
        row->layOut(0);
    }
    static Vec2 middleOf(int i) { return {300 + 72 * static_cast<float>(i), 80}; }
    // Card 0 reaches from 225.5 to 374.5 and the next one covers it from 297.5 on. A point 40 left
    // of the middle, 260 here, therefore touches card 0 and no other.
    static Vec2 edgeOf(int i) { return middleOf(i) - Vec2{40, 0}; }

    // Must stay above row, because members are initialised in this order and the row is put on
    // this stage.
    TestStage stage;
    std::shared_ptr<HandRow> row = put(*stage.scene(), make<HandRow>(), {});
};

}  // namespace

TEST_F(HandRowTest, ACardRisesWhenTheFingerIsLifted) {
    stage.press(edgeOf(3));
    // Pressing alone does nothing, since the press may still turn into a drag.
    EXPECT_EQ(row->raised(), Codes{});
    stage.release(edgeOf(3));
    stage.drag(edgeOf(1), edgeOf(1) + Vec2{10, 0});  // a nudge
    stage.run(0.3);
    EXPECT_EQ(row->raised(), (Codes{2, 4}));
    EXPECT_EQ(row->find(4)->position().y, 100);

    // The touch on card 4 lowers it again, open refuses card 1, and once live says no card 5 is
    // ignored as well. Card 2 is left.
    stage.touch(edgeOf(3));
    row->open = [](int code) { return code != 1; };
    stage.touch(edgeOf(0));
    row->live = [] { return false; };
    stage.touch(edgeOf(4));
    EXPECT_EQ(row->raised(), Codes{2});
}

TEST_F(HandRowTest, ADroppedCardTakesTheNearestPlace) {
    // A raised card shows that dropping another one lowers the whole row.
    row->raise({5});
    stage.drag(edgeOf(0), middleOf(2));
    // The card's middle follows the finger to place 2, so cards 2 and 3 close up to the left of
    // it.
    EXPECT_EQ(row->codes(), (Codes{2, 3, 1, 4, 5}));
    EXPECT_EQ(row->raised(), Codes{});
    stage.run(0.4);
    stage.drag(edgeOf(4), middleOf(0) + Vec2{0, 165});  // too far from the row
    stage.run(0.4);
    EXPECT_EQ(row->codes(), (Codes{2, 3, 1, 4, 5}));
    EXPECT_EQ(row->find(5)->position(), middleOf(4));
}

TEST_F(HandRowTest, AlongTheRowTheNeighboursMakeRoomAtOnce) {
    // In this mode the card keeps its distance from the finger and its height. Moved by 80 it
    // stands at 452, nearest to place 2 at 444, so card 3 moves over while the finger is still
    // down.
    row->drag = HandRow::Drag::along;
    stage.press(edgeOf(1));
    stage.drag(edgeOf(1) + Vec2{80, 300});
    EXPECT_EQ(row->codes(), (Codes{1, 3, 2, 4, 5}));
    EXPECT_EQ(row->find(3)->position(), middleOf(1));
    EXPECT_EQ(row->find(2)->position(), (middleOf(1) + Vec2{80, 0}));
}

TEST_F(HandRowTest, MessagesComeWhileACardIsDragged) {
    stage.press(edgeOf(0));
    stage.drag({600, 200});
    // Laying out the row must leave the held card under the finger, or each message from the
    // server would pull it away.
    row->layOut();
    stage.run(0.4);
    EXPECT_EQ(row->find(1)->position(), (Vec2{600, 200}));

    // A card that is given away in the middle of a drag leaves with its plain colour.
    EXPECT_EQ(row->give(1)->color(), Color::white);
    // The finger now holds nothing. Lifting it must neither put card 1 back nor raise a neighbour.
    stage.release({600, 200});
    EXPECT_EQ(row->codes(), (Codes{2, 3, 4, 5}));
    EXPECT_EQ(row->raised(), Codes{});
}
