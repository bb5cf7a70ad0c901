/*
 * Loads configuration from built-in values, stored settings and the portal's JSON answers, and
 * checks which of them wins. An answer is read into client.config and partly noted in the
 * settings, where a later loadConfig finds it again. TestClient supplies the stage, settings and
 * config that the calls of a test share, so their order matters. Further tests cover the second
 * request for the velo prices and the strict reading of a deployment file.
 */
#include <gtest/gtest.h>

#include "config/Deployment.h"
#include "config/RemoteConfig.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "places/Places.h"
#include "support/Folder.h"
#include "support/TestClient.h"

namespace {

TEST(Config, WhatTheOperatorSetsLastsForLaterStarts) {
    const ConfigManager asBuilt{Deployment{}};
    TestClient client;
    const ConfigRows rows = updateInformation();
    // With nothing stored yet, loading leaves the built-in values as they are.
    loadConfig(rows);
    EXPECT_EQ(client.config.bank.fees, asBuilt.bank.fees);
    EXPECT_TRUE(client.config.iap);

    Settings& settings = client.stage.settings();
    settings.set("fee3", 30);  // set last year, no longer mentioned
    settings.set("url_payment_card", "http://kept");
    loadConfig(rows);
    // A value of the wrong kind is passed over by itself: the text "2" leaves vipminsafe at 4,
    // "8012" drops out of listGame and null keeps the stored address. The two fees replace only
    // places 0 and 1, so place 3 still has the 30 from fee3.
    readConfig(rows, json::parse(R"({"bank":{"vipmin":2,"vipminsafe":"2","fee":[9,8],"value":7},"iap":"false",
                                     "sms":true,"url_payment_card":null,"listGame":[8005,"8012",8013],
                                     "fbappid":"id"})"));
    EXPECT_EQ(client.config.bank.vipmin, 2);
    EXPECT_EQ(client.config.bank.vipminsafe, 4);
    EXPECT_EQ(client.config.bank.fees, (std::vector{9, 8, 8, 30, 6, 5, 4, 3, 2, 1, 0}));
    EXPECT_EQ(client.config.bank.values, asBuilt.bank.values);
    EXPECT_TRUE(client.config.iap);
    EXPECT_EQ(client.config.url_payment_card, "http://kept");
    EXPECT_EQ(client.config.listGame, (std::vector{8005, 8013}));

    // Plays a new start: the built-in values are put back and the same rows loaded, so only stored
    // values can come through. fbappid isn't among them.
    ConfigManager& next = client.config = asBuilt;
    loadConfig(rows);
    EXPECT_EQ(next.bank.vipmin, 2);
    EXPECT_EQ(next.bank.fees[0], 9);
    EXPECT_TRUE(next.sms);
    EXPECT_EQ(next.fbappid, "");
}

TEST(Config, TextMessageOffersAreKeptInSixPlaces) {
    TestClient client;
    SmsProviders offered, kept;
    offered.loadConfigSms(2,
                          json::parse(R"([{"bcoin":100,"vnd":5000,"content":"ZQ %user%","add":"8085"},5])"));
    // The 5 is no object but still takes a place, hence two entries.
    EXPECT_EQ(offered.of(2).size(), 2u);
    EXPECT_TRUE(offered.of(1).empty());

    // This second object can know the first one's offers only through the settings. It fills the
    // rest of its six places with empty offers.
    kept.loadDefaultConfigSms(2);
    ASSERT_EQ(kept.of(2).size(), 6u);
    EXPECT_EQ(kept.of(2)[0].content, "ZQ %user%");
    EXPECT_EQ(kept.of(2)[0].vnd, 5000);
    EXPECT_EQ(kept.of(2)[5].add, "");
}

TEST(Config, AnswersCountOnlyAtThePortalThatGaveThem) {
    TestClient client;
    Settings& settings = client.stage.settings();
    const Deployment ours{.gameServer = "one.example"}, theirs{.gameServer = "two.example"};
    // Stores some answers, names the portal and tells whether they outlived that. The login isn't
    // an answer and has to stay either way.
    const auto survive = [&settings](const std::string& server, const Deployment& named) {
        settings.set("ipsv_default", server);
        settings.set("dis_id", "77");
        settings.set("fee3", 30);
        settings.set("add_1_7", "8677");
        settings.set("user_login", "ann");
        forgetOtherPortal(named);
        EXPECT_EQ(settings.text("user_login"), "ann");
        const bool kept = settings.text("ipsv_default") == server;
        EXPECT_EQ(settings.text("dis_id"), kept ? "77" : "");
        EXPECT_EQ(settings.number("fee3"), kept ? 30 : 0);
        EXPECT_EQ(settings.text("add_1_7"), kept ? "8677" : "");
        return kept;
    };
    settings.forget("portal");
    EXPECT_TRUE(survive("new.example", ours)) << "written by a version that didn't say whose they are";
    // Kept because the call before noted the portal as ours. Without such a note this address is
    // dropped, as the last case shows.
    EXPECT_TRUE(survive("127.0.0.1", ours));
    EXPECT_FALSE(survive("new.example", theirs));
    settings.forget("portal");
    EXPECT_FALSE(survive("127.0.0.1", theirs)) << "the practice portal's";
}

TEST(Config, GamesAreSwitchedOffForPlayersWithTooLittle) {
    TestClient client;
    client.config.minVip = 2;
    // An entry counts only with a semicolon after it, so 8013 stays switched on.
    client.config.disableGameFromUser("8005;8012;8013");
    EXPECT_TRUE(client.config.checkDisableGameForUser(8012, 1, 0));
    EXPECT_FALSE(client.config.checkDisableGameForUser(8013, 1, 0)) << "cut off";
    EXPECT_FALSE(client.config.checkDisableGameForUser(8012, 2, 0));
}

TEST(Config, TheVeloEditionHasPricesOfItsOwn) {
    TestClient client;
    VeloConfig::onHttpRequestCompletedLoadVeloFull(
        {true, 200,
         R"({"url_payment_config":"http://prices","card":true,"avatar_vip_border":[{"ag":5,"vip":1}]})"});
    // The first answer names the address of the prices, and the client asks there by itself;
    // step(0) delivers this second answer.
    EXPECT_TRUE(client.stage.answer("http://prices", R"({"iap_items":[{"itemid":"a","USD":"1","plus":null}],
        "card_items":[{"op":"x","items":[{"new":"2"}]},{"op":"y"}],"sms_items":7})"));
    client.stage.step(0);
    const VeloConfig& velo = client.config.velo;
    EXPECT_TRUE(velo.card);
    EXPECT_EQ(velo.avatar_vip_border.at(0).ag, 5);
    EXPECT_EQ(velo.iap_items.at(0).itemid, "a");
    EXPECT_EQ(velo.card_items.at(0).items.at(0).now, "2");
    EXPECT_TRUE(velo.card_items.at(1).items.empty());
}

TEST(Deployment, IsReadWholeOrNotAtAll) {
    const Deployment practice = Deployment::read(places::source() / "host/deployment.json");
    EXPECT_EQ(practice.signature.size(), 22u);
    EXPECT_EQ(practice.hostNames.size(), 3u);

    const Folder folder;
    const std::string file = folder.path / "deployment.json";
    const auto complaint = [&file]() -> std::string {
        try {
            Deployment::read(file);
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "none";
    };
    EXPECT_EQ(complaint(), "can't read " + file);
    folder.write("deployment.json", "{\n  \"gameServer\": \"127.0.0.1\"\n  \"signature\": \"a\"\n}");
    EXPECT_TRUE(complaint().starts_with(file + ":3: Missing a comma")) << complaint();
    folder.write("deployment.json", R"({"gameServer":"127.0.0.1"})");
    EXPECT_EQ(complaint(), file + ": no text \"signature\"");
}

}  // namespace
