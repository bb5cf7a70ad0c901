#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "gui/lottery/LotteryEvents.h"
#include "gui/roulette/RouletteEvents.h"
#include "support/TestClient.h"

using Texts = std::vector<std::string>;

TEST(MailEvents, LettersAreSortedBySender) {
    TestClient client;
    client.openHall();
    // The letters are a JSON text inside the JSON message, hence the doubled quoting. Bob's two
    // letters differ only in T, and the sizes 1 and 2 show that they do not both end up among the
    // player letters.
    client.receive(
        R"({"evt":"20","data":"[{\"T\":2,\"From\":\"bob\"},{\"T\":2,\"From\":\"AdminFendrix\"},{\"T\":1,\"From\":\"bob\"}]"})");
    EXPECT_EQ(client.mail.playerMails.size(), 1U);
    EXPECT_EQ(client.mail.systemMails.size(), 2U);
    EXPECT_EQ(client.calls.take(), Texts{"bar.refreshDialog"});
    client.open<TestMailbox>(tags::mailbox);
    // An empty list replaces what was stored instead of adding to it. With the mailbox open the
    // refresh goes there and no longer to the bar.
    client.receive(R"({"evt":"21","data":"[]"})");
    EXPECT_TRUE(client.mail.playerMails.empty() && client.mail.systemMails.empty());
    EXPECT_EQ(client.calls.take(), Texts{"mailbox.refreshMail"});
}

TEST(MailEvents, OwnGoldLiesInTheSafeByAmount) {
    TestClient client;
    client.game.user.name = "playerone";
    std::string letters;
    // The amounts sit on both sides of the borders. Taken in rising order, 0 and 59,999 share the
    // first bucket, 60,000 opens the second, 1,199,999 and 1,200,000 are parted, and the two
    // largest share the last. The sender is spelt PlayerOne and the user playerone, so case must
    // not matter.
    for (const int gold : {0, 59'999, 60'000, 1'199'999, 1'200'000, 5'599'999, 5'600'000})
        letters += json::Object{{"From", "PlayerOne"}, {"AG", gold}}.text() + ',';
    letters += R"({"From":"bob","AG":7})";
    client.receive(json::Object{{"evt", "22"}, {"data", '[' + letters + ']'}}.text());
    std::vector<std::size_t> sizes;
    for (const Mails* bucket : client.mail.safe()) sizes.push_back(bucket->size());
    EXPECT_EQ(sizes, (std::vector<std::size_t>{2, 1, 0, 0, 1, 1, 2}));
    EXPECT_EQ(client.mail.goldMails.size(), 1U);
    // The seven own amounts add up to 13,719,997; bob's 7 is left out and counts as the one gold
    // letter.
    EXPECT_EQ(client.mail.getTotalGold(), "13,719,997");
    client.connect();
    client.mail.checkMailKetSat();
    // Seven entries, as many as the safe holds, each 0 because these letters came without an Id.
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"15","T":3,"Arr":[0,0,0,0,0,0,0]})"});
}

TEST(MailEvents, NewLettersAreFetchedOnlyByAnOpenMailbox) {
    TestClient client;
    client.receive(R"({"evt":"15","T":9})");
    EXPECT_EQ(client.popup(), "");
    client.receive(R"({"evt":"15","T":10})");
    EXPECT_EQ(client.popup(), CFS("has_mail"));
    client.game.screenState = GameManager::Mailbox;
    client.receive(R"({"evt":"15","T":10})");
    // One request after three messages: neither T 9 nor the T 10 that raised the popup asked for
    // the list.
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"15","T":11,"P":0})"});
}

TEST(MailEvents, WhatLettersSayStandsInNoLog) {
    TestClient client;
    std::string log;
    const LogLevel usual = logs::level();
    logs::setLevel(LogLevel::Debug);
    logs::setSink([&log](LogLevel, const std::string& line) { log += line; });
    client.receive(R"({"evt":"20","data":"[{\"Id\":1,\"Msg\":\"your card: 0000 1111\"}]"})");
    // The sink holds a reference to the local log, so it is taken off before ASSERT_EQ gets a
    // chance to leave the test early.
    logs::setSink({});
    logs::setLevel(usual);
    ASSERT_EQ(client.mail.systemMails.size(), 1U);
    // Proves that the message was logged at all; with an empty log the next check would pass for
    // nothing.
    EXPECT_NE(log.find("20, "), std::string::npos) << log;
    EXPECT_EQ(log.find("1111"), std::string::npos) << log;
}

TEST(BankEvents, AnOpenBankAsksForWhatATransferChanged) {
    TestClient client;
    client.receive(R"({"evt":"10","data":"sent"})");
    EXPECT_EQ(client.dialog(), "sent");
    EXPECT_EQ(client.sent(), Texts{});
    client.open<TestBank>(tags::bank);
    client.receive(R"({"evt":"13"})");
    // This event carries no text, yet the open bank asks for both the gold and its letters.
    // Without a bank the earlier transfer sent nothing.
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"uag"})", R"({"evt":"15","T":12,"P":0})"}));
}

TEST(BankEvents, WhatIsSaidAgainIsReadAgain) {
    TestClient client;
    for (int times = 0; times < 2; ++times) {
        client.receive(R"({"evt":"13","data":"You need 10,000 Gold for this table."})");
        EXPECT_EQ(client.dialog(), "You need 10,000 Gold for this table.");
        // Closes the dialog, so the second round passes only if the same text opens it anew.
        client.press(0);
    }
}

TEST(SideGames, BetsAreAnswered) {
    TestClient client;
    // With an error the AG of the message is not taken over: gold stays 0, not 5. The xs message
    // further down has no error field and counts as accepted.
    client.receive(R"({"evt":"fb","error":2,"AG":5})");
    EXPECT_EQ(client.dialog(), "");
    EXPECT_EQ(client.game.user.gold, 0);
    client.receive(R"({"evt":"fb","error":0,"AG":900})");
    EXPECT_EQ(client.game.user.gold, 900);
    client.receive(R"({"evt":"xs","AG":800})");
    EXPECT_EQ(client.game.user.gold, 800);
    EXPECT_EQ(client.dialog(), CFS("bet_success"));
}

namespace {
// Stands in for the wheel and writes each call with its argument into the client's record, for
// example "roulette.numberDrawn 32".
struct TestRoulette : Node, RouletteScreen {
    Calls& calls;
    explicit TestRoulette(Calls& calls) : calls(calls) {}
    void betRefused() override { calls.add("roulette.betRefused"); }
    void numberDrawn(int number) override { calls.add("roulette.numberDrawn", number); }
    void SpinWheel(std::int64_t won) override { calls.add("roulette.SpinWheel", won); }
    void goldReceived(std::int64_t gold) override { calls.add("roulette.goldReceived", gold); }
};
}  // namespace

TEST(SideGames, ARouletteWinIsAskedForAlsoWhenTheWheelIsClosed) {
    TestClient client;
    const auto round = [&] {
        for (const char* message : {R"({"evt":"rl","id":9,"N":32})", R"({"evt":"rl","id":9})",
                                    R"({"evt":"frl","AG":0})", R"({"evt":"am","M":70})"})
            client.receive(message);
        // Hands over and clears the requests, so the second round is compared without those of the
        // first.
        return client.sent();
    };
    EXPECT_EQ(round(), (Texts{R"({"evt":"frl","id":9})", R"({"evt":"uag"})"})) << "and he keeps his table";
    client.open<TestRoulette>(tags::roulette);
    // The open wheel adds "packet 36" and a second uag. The frl request goes out in both rounds,
    // so a win does not depend on the screen.
    EXPECT_EQ(round(),
              (Texts{R"({"evt":"frl","id":9})", "packet 36", R"({"evt":"uag"})", R"({"evt":"uag"})"}));
    // The 0 comes from AG in the frl message and the 70 from M in the am message.
    EXPECT_EQ(client.calls.take(),
              (Texts{"roulette.numberDrawn 32", "roulette.SpinWheel 0", "roulette.goldReceived 70"}));
}
