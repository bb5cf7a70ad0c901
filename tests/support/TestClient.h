#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Client.h"
#include "support/TestScreens.h"
#include "support/TestStage.h"
#include "util/DialogUtil.h"
#include "util/Json.h"
#include "util/SystemMessage.h"
#include "util/SystemPopup.h"

// Writes down every numbered request and answers it during the call, as real hosts do.
struct TestHost : Host {
    std::vector<std::string> requests;
    std::vector<std::string> calls;                                   // of other methods
    std::map<int, std::vector<std::pair<int, std::string>>> answers;  // by function: codes and texts
    std::map<std::string, std::string> results;                       // by method

    std::string call(const std::string&, const std::string& method, const std::vector<Argument>& arguments,
                     Result) override {
        if (method != "callOut") {
            calls.push_back(method);
            return results[method];
        }
        requests.push_back(std::get<std::string>(arguments.at(0)));
        const json::Document request = json::parse(requests.back());
        for (const auto& [code, text] : answers[json::integer(request, "functionName")])
            HostBridge::getInstance().callIn(code, text);
        return {};
    }
};

struct TestAnalytics : Analytics {
    std::vector<std::string> events;

    void sendFBEvents(const std::string& event, std::int64_t) override { events.push_back(event); }
    void logEvent() override {}
    void logEventLoadConfigAndLogin(int, int, const std::string&) override {}
    void logEventCheckNoti() override {}
    void setEventCTable(int, std::int64_t) override {}
    void loginSent() override {}
    void loginAnswered() override {}
    bool awaitsProfile() const override { return false; }
};

struct TestParts {
    TestStage stage;
    TestHost host;
    TestAnalytics analyst;
    Calls calls;

    template <class Screen>
    auto maker() {
        return [this] { return std::make_shared<Screen>(calls); };
    }
};

// A whole client without a window, a host or a server: its screens write down what is asked of them.
//     client.login();
//     client.receive(R"({"evt":"uag","ag":5000})");
//     EXPECT_EQ(client.game.user.gold, 5000);
class TestClient : public TestParts, public Client {
public:
    TestClient() : Client(host, analyst, makers()) {
        screens.rootNode = Node::create();
        stage.scene()->add(screens.rootNode);
    }

    // The hall is shown.
    void login() {
        screens.showLogin();
        screens.showGameList();
        calls.take();
    }

    // --- What is shown; empty when it is not.
    std::string dialog() const { return shown<DialogUtil>(); }
    std::string popup() const { return shown<SystemPopup>(); }
    std::string notice() const { return shown<SystemMessage>(); }
    void press(std::size_t dialogButton) {
        screen<DialogUtil>(DialogUtil::shownTag)->press(dialogButton);
        stage.step(0);
    }

private:
    ScreenMakers makers() {
        ScreenMakers makers{maker<TestLoading>(),
                            maker<TestLogin>(),
                            maker<TestHall>(),
                            maker<TestLobby>(),
                            maker<TestTableChat>(),
                            maker<TestWheel>(),
                            {}};
        for (const int id : {8004, 8005, 8007, 8008, 8013, 8021, 8024})
            makers.games.push_back({id, "GAME", maker<TestTable>()});
        return makers;
    }
    template <class Message>
    std::string shown() const {
        const auto found = stage.find([](const Node& node) { return dynamic_cast<const Message*>(&node); });
        return found ? std::static_pointer_cast<Message>(found)->text() : "";
    }
};
