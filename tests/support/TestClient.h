#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "Client.h"
#include "MyPacketHandler.h"
#include "navigator/SystemMessage.h"
#include "support/ScriptedServer.h"
#include "support/TestScreens.h"
#include "support/TestStage.h"
#include "util/DialogUtil.h"
#include "util/Json.h"
#include "util/SystemPopup.h"

// Writes down every numbered request and answers it during the call, as real hosts do.
struct TestHost : Host {
    std::vector<std::string> requests;
    std::vector<std::string> calls;                                   // of other methods
    std::map<int, std::vector<std::pair<int, std::string>>> answers;  // by function: codes and texts
    std::map<std::string, std::string> results;                       // by method
    Host* real = nullptr;                                             // answers everything in its place

    std::string call(const std::string& hostClass, const std::string& method,
                     const std::vector<Argument>& arguments, Result result) override {
        if (real) return real->call(hostClass, method, arguments, result);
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

// Writes down what is told to the operator, and speaks for his side.
struct TestAnalytics : Analytics {
    std::vector<std::string> events;   // through the host
    std::vector<std::string> channel;  // "open" and an address, or an event and its JSON
    EventChannel::Calls server;

    void sendFBEvents(const std::string& event, std::int64_t) override { events.push_back(event); }
    std::unique_ptr<EventChannel> open(const std::string& address, EventChannel::Calls calls) override {
        struct Recorder : EventChannel {
            std::vector<std::string>& log;
            explicit Recorder(std::vector<std::string>& log) : log(log) {}
            void emit(const std::string& name, const std::string& json) override {
                log.push_back(name + ' ' + json);
            }
        };
        channel.push_back("open " + address);
        server = std::move(calls);
        return std::make_unique<Recorder>(channel);
    }
};

struct TestParts {
    TestStage stage;
    TestHost host;
    TestAnalytics analyst;
    Calls calls;

    explicit TestParts(Size window = {1280, 720}) : stage(window) {}

    template <class Screen>
    auto maker() {
        return [this](const auto&... given) { return std::make_shared<Screen>(calls, given...); };
    }
};

// A whole client without a window, a host or a server: its screens write down what is asked of them.
//     client.openHall();
//     client.receive(R"({"evt":"uag","ag":5000})");
//     EXPECT_EQ(client.game.user.gold, 5000);
class TestClient : public TestParts, public Client {
public:
    // `real` puts real screens in the place of stand-ins.
    explicit TestClient(Deployment deployment = {}, Size window = {1280, 720},
                        const std::function<void(ScreenMakers&)>& real = {})
        : TestParts(window), Client(host, analyst, makers(real), std::move(deployment)) {
        screens.rootNode = Node::create();
        stage.scene()->add(screens.rootNode);
    }

    // --- On the way to a table.
    void openHall() {
        if (!connection_) connect();
        screens.showLogin();
        screens.showGameList();
        calls.take();
    }
    void openLobby() {
        openHall();
        screens.showLobby();
        calls.take();
    }
    void openTable(int gameId = 8005) {
        openLobby();
        game.currentGameId = gameId;
        screens.showGame();
        calls.take();
    }

    // To the game server, once more if need be.
    void connect() {
        if (!server_) server_.emplace();
        socket.connect(server_->address());
        connection_.emplace(server_->accept());
        while (socket.connecting()) std::this_thread::yield();
        socket.sendPacket(LoginRequestPacket{});  // what has waited waits for it
        connection_->receive<LoginRequestPacket>();
    }

    // --- What the server says, and what went to it since the last look: JSON, or "packet" and a class id.
    void receive(const std::string& message) { receive(ServiceTransportPacket{.serviceData = message}); }
    void receiveAtTable(const std::string& message) { receive(GameTransportPacket{.gameData = message}); }
    void receive(const Packet& packet) { MyPacketHandler::handlePacket(packet); }
    std::vector<std::string> sent() {
        if (!connection_) connect();
        socket.sendPacket(PingPacket{-1});  // comes last
        std::vector<std::string> messages;
        while (true) {
            const Packet packet = connection_->receive();
            if (const auto* service = std::get_if<ServiceTransportPacket>(&packet))
                messages.push_back(service->serviceData.data);
            else if (const auto* game = std::get_if<GameTransportPacket>(&packet))
                messages.push_back(game->gameData.data);
            else if (const auto* ping = std::get_if<PingPacket>(&packet); ping && ping->id == -1)
                return messages;
            else
                messages.push_back("packet " + std::to_string(wire::classId(packet)));
        }
    }

    // A screen above the others; the real ones come with their features.
    template <class Screen>
    void open(int tag) {
        screens.showAbove(std::make_shared<Screen>(calls), 0, tag);
    }
    std::shared_ptr<TestSeat> seat(const PlayerPtr& player) {
        const auto seat = std::make_shared<TestSeat>(calls);
        seat->setName(player->name);
        screens.currentView->add(seat);
        return seat;
    }

    // --- What is shown; empty when it is not.
    std::string dialog() { return shown<DialogUtil>(); }
    std::string popup() { return shown<SystemPopup>(); }
    std::string notice() { return shown<SystemMessage>(); }
    void closeDialog() {
        outcomes = {};  // he has read them
        DialogUtil::remove();
        stage.step(0);
    }
    void press(std::size_t dialogButton) {
        screen<DialogUtil>(DialogUtil::shownTag)->press(dialogButton);
        stage.step(0);
    }

private:
    std::optional<ScriptedServer> server_;  // once somebody asks
    std::optional<ScriptedServer::Client> connection_;

    ScreenMakers makers(const std::function<void(ScreenMakers&)>& real) {
        ScreenMakers makers{maker<TestLoading>(),
                            maker<TestLogin>(),
                            maker<TestHall>(),
                            maker<TestLobby>(),
                            maker<TestTableChat>(),
                            maker<TestWheel>(),
                            {}};
        for (const int id : {8004, 8005, 8007, 8008, 8013, 8021, 8024})
            makers.games.push_back({id, "GAME", maker<TestTable>()});
        if (real) real(makers);
        return makers;
    }
    template <class Message>
    std::string shown() {
        stage.step(0);  // what was asked for opens with the next frame
        const auto found = stage.find([](const Node& node) { return dynamic_cast<const Message*>(&node); });
        return found ? std::static_pointer_cast<Message>(found)->text() : "";
    }
};
