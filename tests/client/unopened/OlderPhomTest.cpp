/*
 * Drives a second Phom table view with the same client helper that serves the usual one; only the
 * create option differs. The fixture cases check positions and timing over one or two hands, and a
 * recorded hand is played on both tables to compare their logs. The popup is tried alone on a bare
 * stage, and the gallery draws table and popup at three widths.
 */
#include "client/phom/PhomClient.h"
#include "gui/unopened/PhomPopup.h"
#include "gui/unopened/TaLaGameView.h"
#include "support/trials/RecordedHand.h"
#include "support/trials/Replay.h"
#include "util/Layout.h"

namespace {

// Sets only the window and the factory for the view, so whatever else differs between two runs
// does not come from the options.
TableClient::Options older(float width = 1280) {
    return {.window = {width, 720}, .create = [] { return make<TaLaGameView>(); }};
}

// Inherits the client too, so that the cases call joins, deal or tap directly.
struct OlderPhomTest : testing::Test, PhomClient {
    OlderPhomTest() : PhomClient(older()) {}
};

// After each move of the recorded hand: what lies face up and where, and what a touch on the eatable card
// sends.
Texts playRecordedHand(const TableClient::Options& options) {
    PhomClient client(options);
    const RecordedHand recorded("phom");
    Texts seen;
    for (const auto* lines : {&recorded.seating, &recorded.hand}) {
        for (const RecordedHand::Line& line : *lines) {
            if (line.message.empty()) continue;
            client.receiveAtTable(RecordedHand::asSent(line.message));
            // Both tables get the same three frames of 0.9 s after a message, 2.7 s in all, so
            // their logs are taken at equal moments.
            for (int i = 0; i < 3; ++i) client.stage.step(0.9);
            // Touched before sent() is read, so that the request it causes is logged under the
            // same message.
            if (const CardPtr card = client.phom().eatable()) client.stage.touch(card);
            for (const std::string& request : client.sent()) seen.push_back(request);
            // The initialiser takes the position, but the code decides: a card with code 0 is left
            // out of the log. The order of cards() counts as well, since the logs are compared as
            // lists.
            for (const CardPtr& card : client.cards())
                if (const auto [x, y] = card->position(); card->code())
                    seen.push_back(testing::PrintToString(std::tuple(card->code(), x, y)));
        }
    }
    return seen;
}

}  // namespace

TEST_F(OlderPhomTest, HasItsOwnButtonsAndSeatsThatSlideLate) {
    snapshot("stable", {"A", "me"});
    const TableButtons& buttons = table().buttons();
    EXPECT_TRUE(isAt(*buttons.back, {73.8f, 668}));
    EXPECT_TRUE(buttons.ready->shown() && isAt(*buttons.ready, {120, 100}));
    EXPECT_FALSE(buttons.chat->shown() || std::ranges::any_of(buttons.invites, &Node::shown));
    joins("B");
    // The new seat is still on its way after 0.7 s and has arrived after 0.8 s.
    stage.run(0.7);
    EXPECT_FALSE(isAt(seatView("B"), {1200, 396}));
    stage.run(0.1);
    EXPECT_TRUE(isAt(seatView("B"), {1200, 396}));

    deal(ten);
    EXPECT_FALSE(buttons.ready->shown());
    // Called only to drop the earlier requests, so that the comparison below sees nothing but what
    // the back button sends.
    sent();
    tap(buttons.back);
    EXPECT_EQ(sent(), leaveRequest);
}

TEST_F(OlderPhomTest, DealsCardByCardAndPlaysASecondHand) {
    snapshot("stable", {"me", "A"});
    deal(ten);
    // At 1.52 s the hand still has the order in which it was dealt; by 1.52 + 0.28 = 1.8 s it is
    // rearranged with card 1 in front.
    stage.run(1.52);
    EXPECT_EQ(hand(), ten);
    EXPECT_TRUE(isAt(*card(22), {294.4f, 80}));
    EXPECT_TRUE(isAt(*card(1), {924.4f, 80}));
    EXPECT_EQ(backsAt({750, 576}), 9);
    EXPECT_TRUE(isAt(seatView("me"), {94, 100}));
    stage.run(0.28);
    EXPECT_EQ(hand().front(), 1);

    finish({result("me", 1), result("A", 6)});
    EXPECT_TRUE(says("nhat_tala"));
    EXPECT_TRUE(stage.sounds.empty());
    isReady("A");
    stage.run(3.9);
    EXPECT_TRUE(table().buttons().start->shown());
    EXPECT_TRUE(isAt(seatView("me"), {640, 108}));

    deal(nine, "A");
    // No time runs after this second deal, so the discard alone must bring the hand into its final
    // order.
    discards("A", 6, "me");  // ends the deal
    EXPECT_EQ(hand().front(), 2);
    EXPECT_EQ(backsAt({750, 576}), 9);
}

TEST(OlderPhom, ShowsAHandAsTheLivingTableDoes) {
    const Texts living = playRecordedHand({});
    EXPECT_EQ(playRecordedHand(older()), living);
}

TEST(OlderPhom, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Phom, .hand = "phom", .options = older(), .check = holdsAtAnyTime});
}

TEST(PhomPopupTest, JumpsIntoTheCornerAndIsGoneWhenItDisappears) {
    TestStage stage;
    // The colour of this spot without a popup, taken before one exists; it tells below whether the
    // popup is drawn there.
    const Color bare = stage.colorAt({1270, 50});
    const auto popup = put(*stage.scene(), make<PhomPopup>(), {});
    const Node& board = *popup->children().front()->children().front();
    EXPECT_EQ(board.boundingBox().size(), (Size{600, 240}));
    EXPECT_TRUE(isAt(board, {640, 360}));

    popup->setTitlePopup("old");
    popup->setTitlePopup("Phom");
    ASSERT_TRUE(stage.shown("Phom") && !stage.shown("old"));
    // The four letters have three gaps between them, each widened by 7, so the title is 21 wider
    // than a plain label.
    EXPECT_NEAR(stage.shown("Phom")->size().width,
                Label::create("Phom", "fonts/font.fnt")->size().width + 3 * 7, 0.01);

    popup->disappear();
    EXPECT_EQ(stage.colorAt({1270, 50}), bare);
    popup->appear();
    EXPECT_TRUE(isAt(board, {1160, 0}));
    EXPECT_NE(stage.colorAt({1270, 50}), bare);
}

TEST(OlderPhomGallery, EveryTextCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        PhomClient client(older(static_cast<float>(width)));
        Gallery gallery(2);
        const auto look = [&](double after) {
            client.stage.run(after);
            EXPECT_EQ(unreadable(client.stage), "") << width;
            gallery.add(client.stage.picture());
        };
        client.snapshot("stable", {"L", "me", "R", "T"});
        look(1);
        client.deal(nine);
        look(1.1);
        playToLastRound(client);
        client.tap(client.phom().popup()->cross);
        look(0);
        put(client.table(), make<PhomPopup>(), {}, 100)->setTitlePopup("Phỏm");
        look(0);
        EXPECT_TRUE(gallery.savePng("older-phom-" + std::to_string(width) + ".png"));
    }
}
