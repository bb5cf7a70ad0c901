/*
 * Plays through two editions of the client against a practice portal, then feeds the loading
 * screens faulty documents. In the first two tests a Tourist presses pictures and places on the
 * stage, while the host's answers and requests stand for the app around the client. What the
 * client shows is compared with the account the portal keeps. The last test collects the documents
 * of a sound start, spoils them one fault at a time with spoil(), and starts again with each,
 * expecting the login screen every time.
 */
#include <gtest/gtest.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "gui/payment/CardPage.h"
#include "gui/unopened/NaptienVelo_SmsList.h"
#include "gui/unopened/SmsOrder.h"
#include "gui/velo/MoreGameView.h"
#include "gui/velo/football/FootballView_Velo.h"
#include "support/portal/Tourist.h"
#include "util/StringUtil.h"

namespace {

constexpr char veloLinks[] = "/mconfig/config.json", laoLinks[] = "/lao/links.json";

TEST(Editions, AnEveningWithVelo) {
    Tourist client(veloScreens(), veloLinks, "velo77");
    // Sets what the host will answer to function 101 from now on. The session "denied" is one the
    // portal refuses, so the answer has to be changed before the dialog's button tries again.
    const auto signsIn = [&](const std::string& session) {
        client.host.answers[101] = {{101, "ann"}, {102, session}, {103, "ZING"}, {104, ""}, {105, "77"}};
    };
    signsIn("denied");
    client.await("the refusal", DialogUtil::isShown);
    signsIn("s");
    client.press(0);

    client.pressWhenShown("img/wheel/spin_click.png");
    EXPECT_EQ(client.game.user.name, "velo77");
    const std::int64_t before = client.game.user.gold;
    client.pressWhenShown("img/wheel/btn.png");
    // account() is the portal's own record and game.user the client's copy; the win must have
    // reached both.
    const std::int64_t gold = client.account().gold;
    EXPECT_GT(gold, before);
    EXPECT_EQ(client.game.user.gold, gold);

    client.config.listGame = {8005, 1003};  // all in sight
    const auto choose = [&](const std::string& logo) {
        client.pressWhenShown("img/button/2_09.png");
        client.stage.touch({640, 504});
        client.pressWhenShown(logo);
    };
    choose("img/logos/1003.png");
    client.await("football alone", [] {
        return screen<FootballView_Velo>(tags::chatOrFootball) && !screen<Node>(MoreGameView::shownTag);
    });
    client.rest();
    client.stage.back();

    // Kept for comparison: choosing the next game has to move the client to another server.
    const std::string firstServer = client.servers.serverAddress;
    choose("img/logos/8005.png");  // the first server, which refused him
    client.await("the tables", [&] { return !client.tables.tables.empty(); });
    client.rest();
    EXPECT_NE(client.servers.serverAddress, firstServer);

    // From here the host no longer answers a sign-in, and the client's user is emptied below. The
    // name and gold seen after reconnecting must therefore come from a new login with what the
    // client still remembers.
    client.host.answers.erase(101);
    client.game.settings.invite = false;
    client.portalHangsUp();
    client.game.user = {};
    client.await("the offer to reconnect", [&] { return client.dialog() == CFS("connection_error"); });
    client.press(0);
    client.await("the hall", [&] { return client.game.user.gold == gold && client.screens.hallView; });
    EXPECT_EQ(client.game.user.name, "velo77");
    EXPECT_EQ(client.game.currentGameId, 8005);

    SmsOrder::sendByService(client.config.velo.sms_items.at(0).items.at(0).add);
    client.await("the text message", [&] {
        // Exactly one: a message handed over twice would be paid for twice.
        return std::ranges::count(client.host.requests,
                                  R"({"functionName":13,"params":["TOPUP GOLD 77","8077"]})") == 1;
    });
    // The portal knows the player as 77, so asking on behalf of 78 is turned down.
    EXPECT_EQ(client.portal().get(StringUtil::replace(client.config.velo.url_payment_sms, "%uid%", "78")),
              "ERROR");

    // The other way to buy: a page of the portal, with a link that is a text message.
    client.config.velo.url_payment_new_enable_sms = true;
    const auto offers = NaptienVelo_SmsList::create();
    offers->setPosition(130, 100);
    client.stage.scene()->add(offers, 50);
    client.stage.touch({1045, 455});
    client.awaitPage();
    // Emptied so that the first entry afterwards is the one the link brings about.
    client.host.requests.clear();
    // Touches the page every 10 units from 500 down to 310 until the link is hit, wherever the
    // layout has put it. If it is missed, at(0) throws and the test fails.
    for (float y = 500; y > 300; y -= 10) client.stage.touch({200, y});
    EXPECT_EQ(client.host.requests.at(0), R"({"functionName":13,"params":["TOPUP GOLD","8077"]})");
}

TEST(Editions, ALaoCardBringsGold) {
    Tourist client(laoScreens(), laoLinks);
    client.fillInLogin();
    client.await("the wheel", [&] { return !client.screens.dailyWheel.expired(); });
    client.rest();
    client.screens.dailyWheel.lock()->remove();
    client.closeDialog();  // he has letters
    // Read after the wheel and the letters are out of the way, as the base for the card's 100,000.
    const std::int64_t gold = client.game.user.gold;

    const auto page = make<CardPage>();
    page->initNapTienLao();
    client.screens.showAbove(page);
    client.pressWhenShown("img/napthe/card_unitel1.png");
    client.write({640, 210}, "123");
    client.write({640, 130}, "456");
    client.stage.touch({940, 130});
    EXPECT_TRUE(client.stage.requests.at(0).request.url.ends_with("type=unitel"));
    client.await("the card's gold", [&] { return client.game.user.gold == gold + 100'000; });
}

// --- Documents with a fault.

std::string textOf(const json::Value& value) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    value.Accept(writer);
    return text.GetString();
}

// The document with each member removed, mistyped and doubled in turn; of a list, the last entry's.
void spoil(json::Document& document, json::Value& part, std::vector<std::string>& spoilt) {
    if (part.IsArray() && !part.Empty()) spoil(document, part[part.Size() - 1], spoilt);
    if (!part.IsObject()) return;
    auto& memory = document.GetAllocator();
    // A deep copy, both to loop over while the part itself is being changed and to restore it
    // from.
    const json::Value whole(part, memory);
    for (const auto& [name, value] : whole.GetObject()) {
        const auto restored = [&] {
            spoilt.push_back(textOf(document));
            part.CopyFrom(whole, memory);
        };
        part.RemoveMember(name);
        restored();
        // A string becomes a number and anything else a string, so the type is wrong in either
        // case.
        part[name] = value.IsString() ? json::Value(7) : json::Value("x");
        restored();
        part.AddMember(json::Value(name, memory), json::Value(value, memory), memory);
        restored();
        spoil(document, part[name], spoilt);
    }
}

TEST(Editions, NoFaultInADocumentKeepsTheLoginAway) {
    for (const auto& edition : {std::pair{veloScreens(), veloLinks}, {laoScreens(), laoLinks}}) {
        TestPortal portal(edition.second);
        TestClient client(deploymentOf(portal), {1280, 720},
                          [&](ScreenMakers& makers) { makers.loading = edition.first.loading; });
        client.host.answers[9] = {{5, "1"}};
        std::map<std::string, std::string> documents;
        // Starts the client anew and tells whether it got as far as the login screen. Everything
        // left by the round before is cleared first, above all loginView, or an old screen would
        // pass for a new one.
        const auto start = [&](const std::function<std::string(const Request&)>& answer) {
            client.screens.rootNode->removeAll();
            client.screens.loginView = nullptr;
            client.stage.requests.clear();
            const auto loader = client.screens.makers.loading();
            client.screens.rootNode->add(loader);
            loader->onReopen();
            // An answer can lead to further requests, so the size is read again at each turn, and
            // the request is copied because the list may grow and move.
            for (std::size_t i = 0; i < client.stage.requests.size(); ++i) {
                const Request request = client.stage.requests[i].request;
                client.stage.answer(request.url, answer(request));
                client.stage.step(0);
            }
            return client.screens.loginView != nullptr;
        };
        // The sound round: each answer of the portal is kept under its address, to be served again
        // in the rounds below.
        ASSERT_TRUE(start(
            [&](const Request& asked) { return documents[asked.url] = portal.get(asked.url, asked.body); }));
        ASSERT_GE(documents.size(), 5U);

        // Loops over a copy, because a spoilt document may send the client to an address not met
        // before, and documents[asked.url] then adds an empty entry.
        for (const auto& sound : std::map(documents)) {
            json::Document document = json::parse(sound.second);
            std::vector<std::string> spoilt{"", "<html></html>"};
            spoil(document, document, spoilt);
            for (const std::string& text : spoilt)
                EXPECT_TRUE(start([&](const Request& asked) {
                    return asked.url == sound.first ? text : documents[asked.url];
                })) << text;
        }
    }
}

}  // namespace
