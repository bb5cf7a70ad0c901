#include <gtest/gtest.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <chrono>

#include "Application.h"
#include "engine/widgets/Button.h"
#include "gui/payment/CardPage.h"
#include "gui/velo/SmsOrder.h"
#include "gui/velo/football/FootballView_Velo.h"
#include "support/Folder.h"
#include "support/TestClient.h"
#include "support/portal/TestPortal.h"
#include "util/LoadingBarUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr char veloLinks[] = "/mconfig/config.json", laoLinks[] = "/lao/links.json";

Deployment deploymentFor(const TestPortal& portal, const char* links) {
    const Folder folder;
    folder.write("deployment.json", portal.deployment);
    Deployment deployment = Deployment::read(folder.path / "deployment.json");
    deployment.configLinks = deployment.pagesHost + links;
    return deployment;
}

// The whole program at a practice portal; only its web requests are carried over by hand.
struct Program : TestParts {
    TestPortal portal;
    std::optional<Application> application;

    Program(ScreenMakers edition, const char* links) {
        host.answers = {{9, {{5, "1"}}}};
        application.emplace(host, analyst, deploymentFor(portal, links), std::move(edition));
    }
    void signsIn(const std::string& session) {
        host.answers[101] = {{101, "ann"}, {102, session}, {103, "ZING"}, {104, ""}, {105, "77"}};
    }
    testing::AssertionResult until(const std::function<bool()>& isSo) {
        using namespace std::chrono;
        for (const auto start = steady_clock::now(); steady_clock::now() - start < seconds(20);) {
            if (isSo()) return testing::AssertionSuccess();
            for (; carried_ < stage.requests.size(); ++carried_) {
                const Request request = stage.requests[carried_].request;
                const std::string body = portal.get(request.url, request.body);
                stage.answer(request.url, body, body.empty() ? 404 : 200);
            }
            portal.portal.serve(10);
            stage.step(0.1);
        }
        return testing::AssertionFailure() << "waited in vain";
    }
    // As soon as it is there, and nothing is awaited.
    testing::AssertionResult touch(const std::string& picture) {
        std::shared_ptr<Node> front;
        const auto found = until([&] {
            stage.find([&](const Node& node) {
                const auto* button = dynamic_cast<const Button*>(&node);
                if (button && button->picture() == picture && button->shown())
                    front = const_cast<Button*>(button)->shared_from_this();
                return false;
            });
            return front && isIdle();
        });
        if (found) stage.touch(front);
        stage.step(0);
        return found;
    }
    void write(Vec2 field, const std::string& text) {
        stage.touch(field);
        stage.type(text);
    }
    static bool isIdle() { return !ProgressUtil::isShown() && !LoadingBarUtil::isShown(); }
    std::int64_t goldOf(const std::string& name) { return portal.portal.lobby().accounts.find(name)->gold; }

private:
    std::size_t carried_ = 0;
};

TEST(Editions, AnEveningWithVelo) {
    Program program(veloScreens(), veloLinks);
    Client& client = Client::current();
    program.signsIn("denied");
    ASSERT_TRUE(program.until(DialogUtil::isShown));
    program.signsIn("s");
    screen<DialogUtil>(DialogUtil::shownTag)->press(0);

    ASSERT_TRUE(program.touch("img/wheel/spin_click.png"));
    EXPECT_EQ(client.game.user.name, "velo77");
    const std::int64_t before = client.game.user.gold;
    ASSERT_TRUE(program.touch("img/wheel/btn.png"));
    const std::int64_t gold = program.goldOf("velo77");
    EXPECT_GT(gold, before);
    EXPECT_EQ(client.game.user.gold, gold);

    client.config.listGame = {8021, 1003};  // all in sight
    const auto choose = [&](const std::string& logo) {
        ASSERT_TRUE(program.touch("img/button/2_09.png"));
        program.stage.touch({640, 504});
        ASSERT_TRUE(program.touch(logo));
    };
    choose("img/logos/1003.png");
    ASSERT_TRUE(program.until([] {
        return screen<FootballView_Velo>(tags::chatOrFootball) && Program::isIdle() && !screen<Node>(123666);
    }));
    program.stage.back();

    const std::string firstServer = client.screens.serverAddress;
    choose("img/logos/8021.png");
    ASSERT_TRUE(program.until([&] { return !client.tables.tables.empty() && Program::isIdle(); }));
    EXPECT_NE(client.screens.serverAddress, firstServer);

    program.host.answers.erase(101);
    client.socket.closeSocket();
    client.game.user = {};
    ASSERT_TRUE(program.until(DialogUtil::isShown));
    screen<DialogUtil>(DialogUtil::shownTag)->press(0);
    ASSERT_TRUE(program.until([&] { return client.game.user.gold == gold && client.screens.hallView; }));
    EXPECT_EQ(client.game.user.name, "velo77");
    EXPECT_EQ(client.screens.currentGameId, 8021);

    SmsOrder::sendByService(client.config.velo.sms_items.at(0).items.at(0).add);
    EXPECT_TRUE(program.until([&] {
        return std::ranges::count(program.host.requests,
                                  R"({"functionName":13,"params":["TOPUP GOLD 77","8077"]})") == 1;
    }));
    EXPECT_EQ(program.portal.get(StringUtil::replace(client.config.velo.url_payment_sms, "%uid%", "78")),
              "ERROR");
}

TEST(Editions, ALaoCardBringsGold) {
    Program program(laoScreens(), laoLinks);
    Client& client = Client::current();
    ASSERT_TRUE(program.until([&] { return client.screens.loginView != nullptr; }));
    program.write({985, 457}, "ann");
    program.write({985, 387}, "secret");
    ASSERT_TRUE(program.touch("img/button/1_10.png"));
    ASSERT_TRUE(program.until([&] { return !client.screens.dailyWheel.expired() && Program::isIdle(); }));
    client.screens.dailyWheel.lock()->remove();
    const std::int64_t gold = client.game.user.gold;

    const auto page = make<CardPage>();
    page->initNapTienLao();
    client.screens.showAbove(page);
    ASSERT_TRUE(program.touch("img/napthe/card_unitel1.png"));
    program.write({640, 210}, "123");
    program.write({640, 130}, "456");
    program.stage.touch({940, 130});
    EXPECT_TRUE(program.stage.requests.back().request.url.ends_with("type=unitel"));
    EXPECT_TRUE(program.until([&] { return client.game.user.gold == gold + 100'000; }));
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
    const json::Value whole(part, memory);
    for (const auto& [name, value] : whole.GetObject()) {
        const auto restored = [&] {
            spoilt.push_back(textOf(document));
            part.CopyFrom(whole, memory);
        };
        part.RemoveMember(name);
        restored();
        part[name] = value.IsString() ? json::Value(7) : json::Value("x");
        restored();
        part.AddMember(json::Value(name, memory), json::Value(value, memory), memory);
        restored();
        spoil(document, part[name], spoilt);
    }
}

TEST(Editions, NoFaultInADocumentKeepsTheLoginAway) {
    TestPortal portal;
    for (const auto& edition : {std::pair{veloScreens(), veloLinks}, {laoScreens(), laoLinks}}) {
        TestClient client(deploymentFor(portal, edition.second), {1280, 720},
                          [&](ScreenMakers& makers) { makers.loading = edition.first.loading; });
        client.host.answers[9] = {{5, "1"}};
        std::map<std::string, std::string> documents;
        const auto start = [&](const std::function<std::string(const Request&)>& answer) {
            client.screens.rootNode->removeAll();
            client.screens.loginView = nullptr;
            client.stage.requests.clear();
            const auto loader = client.screens.makers.loading();
            client.screens.rootNode->add(loader);
            loader->onReopen();
            for (std::size_t i = 0; i < client.stage.requests.size(); ++i) {
                const Request request = client.stage.requests[i].request;
                client.stage.answer(request.url, answer(request));
                client.stage.step(0);
            }
            return client.screens.loginView != nullptr;
        };
        ASSERT_TRUE(start(
            [&](const Request& asked) { return documents[asked.url] = portal.get(asked.url, asked.body); }));
        ASSERT_GE(documents.size(), 5U);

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
