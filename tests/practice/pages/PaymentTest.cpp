/*
 * Takes a player through a purchase against a test portal: she logs in, tops up by card, trades
 * gold for a prize, and her gold is compared after both deals. Game messages travel over the
 * socket, while web requests wait on the stage until the carry lambda fetches their answers from
 * the portal. A second test sends prize requests that must be refused and must leave the gold
 * untouched.
 */
#include <gtest/gtest.h>

#include "gui/Features.h"
#include "support/LobbyClient.h"
#include "support/portal/Soon.h"
#include "support/portal/TestPortal.h"

// With the real screens; only web requests are carried over by hand.
TEST(PracticePayment, ACardBringsGoldAndGoldAPrize) {
    TestPortal portal;
    LobbyClient client;
    const auto places = practice::Places::read(portal.deployment);
    const auto carry = [&](const std::string& address, const std::string& host = {}) {
        const std::string url = client.stage.requests.back().request.url;
        // Only the latest request is looked up, and a failed ASSERT leaves just this lambda, not
        // the test around it.
        ASSERT_TRUE(client.stage.answer(address, portal.get(host + url))) << address;
        client.stage.step(0);
    };
    client.screens.showLogin();
    client.socket.connect(portal.address);
    client.socket.sendLogin({.userName = "ann & co", .password = "secret"});
    ASSERT_TRUE(soon(portal, client, [&] { return client.game.user.gold > 0 && !ProgressUtil::isShown(); }));
    const std::int64_t gold = client.game.user.gold;
    client.closeDialog();

    client.config.card = true;
    client.config.url_payment_card = places.cardPayment;
    openFeature(Feature::TopUp);
    client.touch("img/vina0_zq.png");
    client.stage.touch({640, 230});
    client.stage.type("1234");
    // The second digit is added to the first.
    for (const char* verdict : {"error_payment_card_wrong_info", "error_payment_card_OK"}) {
        // The first round therefore sends 2 and is refused, the second sends 22 and is accepted.
        client.stage.touch({800, 150});
        client.stage.type("2");
        client.stage.touch({940, 150});
        carry("card.php");
        EXPECT_EQ(client.dialog(), CFS(verdict));
        client.closeDialog();
    }
    ASSERT_TRUE(soon(portal, client, [&] { return client.game.user.gold == gold + 100'000; }));
    client.stage.back();

    openFeature(Feature::Gifts);
    carry("/doithuongzq.json", places.pagesHost);
    carry("/thecaozq.json", places.pagesHost);
    EXPECT_FALSE(client.prizes.list(Prizes::Items).empty());
    client.touch("img/the_viettel.png");
    // A dialog has to be open before its button 0 can be pressed.
    ASSERT_NE(client.dialog(), "");
    client.press(0);
    ASSERT_TRUE(soon(portal, client, [&] { return client.popup() == CFS("has_mail"); }));
    EXPECT_EQ(client.game.user.gold, gold + 100'000 - client.prizes.list(Prizes::Cards).at(0).cost);
}

TEST(PracticePayment, NoPrizeForWhoIsTooPoorOrAsksForWhatIsNotThere) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    const std::int64_t before = ann.gold();
    for (const auto& [amount, company] :
         {std::pair{"500000", "VIETTEL"}, {"-20000", "VIETTEL"}, {"20000", ""}}) {
        ann.ask({{"evt", "cashout"}, {"M", amount}, {"T", company}});
        // Each refusal is a message 13 with some text in Cmd; the gold is compared once, after all
        // three.
        EXPECT_NE(json::text(ann.hears("13"), "Cmd"), "");
    }
    EXPECT_EQ(ann.gold(), before);
}
