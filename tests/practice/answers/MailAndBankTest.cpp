/*
 * Checks letters, transfers, the safe and whispers at the practice portal. TestPlayer speaks the
 * bare messages, while PortalPost gives Ben the real screens, so one side can send what the other
 * has to see. Requests are built by transfer() and letter(); goldOf() and listOf() ask the portal
 * for its own figures, which the tests compare before and after a step.
 */
#include <gtest/gtest.h>

#include "support/MailClient.h"
#include "support/portal/Soon.h"

namespace {

json::Object transfer(const std::string& to, std::int64_t gold) {
    return {{"evt", "10"}, {"AG", gold}, {"Name", to}};
}
json::Object letter(const std::string& to, const std::string& text) {
    return {{"evt", "15"}, {"T", 7}, {"NN", to}, {"D", text}};
}
std::int64_t goldOf(TestPlayer& player) {
    player.ask({{"evt", "uag"}});
    return json::gold(player.hears("uag"), "ag");
}
// The flag picks both the list that is asked for and the event that answers: 12 brings "22", 11
// brings "20". The two pairs have to change together, or hears() waits for the wrong event.
json::Document listOf(TestPlayer& player, bool withGold) {
    player.ask({{"evt", "15"}, {"T", withGold ? 12 : 11}, {"P", 0}});
    return player.hears(withGold ? "22" : "20");
}

// Ben has the real screens.
struct PortalPost : testing::Test {
    TestPortal portal;
    MailClient ben{{.gold = 0}};

    void SetUp() override {
        ben.socket.connect(portal.address);
        ben.socket.sendLogin({.userName = "ben", .password = "secret"});
        ASSERT_TRUE(soon(portal, ben, [&] { return ben.game.user.name == "ben"; }));
    }
    // The text alone isn't enough: while progress is still shown, the next tap of the test would
    // come too early.
    testing::AssertionResult sees(const std::string& text) {
        return soon(portal, ben, [&] { return ben.shows(text) && !ProgressUtil::isShown(); }) << ": " << text;
    }
    testing::AssertionResult owns(std::int64_t gold) {
        return soon(portal, ben, [&] { return ben.game.user.gold == gold; });
    }
    // Clears away the dialog and the mailbox that an earlier step may have left, so the next taps
    // meet the new screen.
    void open(Feature feature) {
        ben.closeDialog();
        ben.stage.scene()->removeTagged(tags::mailbox);
        openFeature(feature);
    }
};

TEST_F(PortalPost, ALetterIsAnsweredAndGoldIsClaimed) {
    TestPlayer ann(portal, "ann");
    const std::int64_t before = ben.game.user.gold;
    ann.ask(transfer("ben", 50'000));
    ann.ask(letter("ben", "For you"));
    ASSERT_TRUE(soon(portal, ben, [&] { return ben.popup() == CFS("has_mail"); }));
    // The sender pays at once, before Ben has claimed anything. The figure before is Ben's, so
    // this line also relies on both accounts starting with the same gold.
    EXPECT_EQ(goldOf(ann), before - 50'000);

    open(Feature::Mailbox);
    ASSERT_TRUE(sees("For you"));
    ben.tap("For you");
    ben.tap(CFS("reply"));
    ben.write(1, "Thanks");
    ben.tap(CFS("send"));
    ann.hears("15");
    EXPECT_EQ(json::text(listOf(ann, false)[0], "Msg"), "Thanks");

    open(Feature::Bank);
    ASSERT_TRUE(sees("ann"));
    ben.stage.touch({90, 360});  // the newest is on top
    // Of the 50,000 sent, 46,000 arrive; the fee is 4,000, or 8 percent.
    EXPECT_TRUE(owns(before + 46'000)) << "less the fee of her rank";
}

TEST_F(PortalPost, TheSafeGivesBackAllThatWasPutIn) {
    const std::int64_t before = ben.game.user.gold;
    open(Feature::Bank);
    ASSERT_TRUE(sees("minhtuan"));
    ben.tap(CFS("ket_bac"));
    // The safe adds up: the second deposit of 100,000 has to show 200,000 as the total, not
    // 100,000 again.
    for (const char* total : {"100,000", "200,000"}) {
        ben.touch("img/bank/100k_btn.png");
        ASSERT_TRUE(sees(StringUtil::fill(CFS("ket_sat_bank_total"), {total})));
        ben.closeDialog();
    }
    EXPECT_TRUE(owns(before - 200'000));
    ben.stage.touch({420, 342});
    ben.stage.run(0.3);
    // Two taps on the plus cover both deposits, so the gold is back where it was: before - 200,000
    // + 200,000.
    for (int i = 0; i < 2; ++i) ben.touch("img/bank/popup/+_on_btn.png");
    ben.tap(CFS("ok"));
    EXPECT_TRUE(owns(before));
}

TEST(Portal, ATransferThatDoesNotFitMovesNothing) {
    TestPortal portal;
    TestPlayer ann(portal, "ann"), newcomer(portal);
    newcomer.login("neo", true);
    // Gives what the player has lost: 0 for a refusal, the full amount for a transfer that went
    // through. The portal must answer "10" with a text in either case, and waiting for it keeps
    // the second goldOf() from asking too soon.
    const auto moved = [](TestPlayer& player, const std::string& to, std::int64_t gold) {
        const std::int64_t before = goldOf(player);
        player.ask(transfer(to, gold));
        EXPECT_NE(json::text(player.hears("10"), "Cmd"), "");
        return before - goldOf(player);
    };
    EXPECT_EQ(moved(ann, "nobody", 50'000), 0);
    EXPECT_EQ(moved(ann, "neo", -50'000), 0);
    EXPECT_EQ(moved(ann, "neo", 123), 0);
    EXPECT_EQ(moved(newcomer, "ann", 20'000), 0) << "he has no rank";
    // Has to come before the next line: it takes 20,000 from her 2,000,000, and the 1,980,000 left
    // no longer cover a transfer of 2,000,000.
    EXPECT_EQ(moved(ann, "lan_anh", 20'000), 20'000);
    EXPECT_EQ(moved(ann, "ann", 2'000'000), 0) << "she has less by now";
}

TEST(Portal, NoGoldIsThrownAwayAndNoNumberGivenTwice) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    // More letters than the list holds: 100 of the 120 remain, yet the one entry with gold is not
    // pushed out by them.
    for (int i = 0; i < 120; ++i) ann.ask(letter("ann", "again"));
    EXPECT_EQ(listOf(ann, true).Size(), 1U);
    const auto letters = listOf(ann, false);
    EXPECT_EQ(letters.Size(), 100U);
    const int newest = json::integer(letters[0], "Id");
    ann.ask({{"evt", "15"}, {"T", 3}, {"Arr", std::vector{newest}}});
    ann.ask(letter("ann", "once more"));
    // A number taken from the highest one left in the list could repeat that of the newest letter
    // once it is gone, hence greater and not just different.
    EXPECT_GT(json::integer(listOf(ann, false)[0], "Id"), newest);
}

TEST(Portal, ThePeopleOfTheHouseAnswerAndAWhisperReachesNobodyElse) {
    TestPortal portal;
    TestPlayer ann(portal, "ann"), ben(portal, "ben"), cem(portal, "cem");
    for (const std::string to : {"thuha90", "AdminFendrix"}) {
        ann.ask(letter(to, "hello"));
        goldOf(ann);  // the portal has it
        // Time may pass only after goldOf() has come back; otherwise it could run out before the
        // portal has a letter to answer.
        portal.pass(4);
        ann.hears("15");
        EXPECT_EQ(json::text(listOf(ann, false)[0], "From"), to);
    }
    for (const char* to : {"ben", "lan_anh"}) {
        ann.ask({{"NN", to}, {"evt", "16"}, {"T", 4}, {"D", "psst"}});
        // Takes ann's own "16" for each whisper out of the way, so the one she hears after the
        // wait is the answer of lan_anh.
        ann.hears("16");
    }
    portal.pass(15);
    EXPECT_EQ(json::text(ann.hears("16"), "N"), "lan_anh#00");
    EXPECT_EQ(json::text(ben.hears("16"), "D"), "psst");
    // The whispers were sent with T 4. Had one reached cem, it would have been his first "16",
    // ahead of this one with T 1.
    EXPECT_EQ(json::integer(cem.hears("16"), "T"), 1) << "the first that he hears is small talk";
}

}  // namespace
