#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "engine/widgets/TableView.h"
#include "gui/lobby/HallView.h"
#include "gui/lobby/LobbyView.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

using Texts = std::vector<std::string>;

// What the server says of the account, and of one table of a room.
struct Profile {
    std::int64_t gold = 100'000;
    int vip = 2;
    int letters = 0;
    int notice = 0;
    std::string name = "ann";
};
struct Table {
    int id;
    int stake;
    int seated = 1;
    int seats = 4;
};

// A client with the real hall and the real lobby, and a player who touches what he sees there.
//     LobbyClient client;
//     client.enterHall({.gold = 10'000});
//     client.touch("img/logos/8008.png");
//     EXPECT_EQ(client.sent(), Texts{R"({"evt":"selectG","gameid":8008})"});
class LobbyClient : public TestClient {
public:
    explicit LobbyClient(Size window = {1280, 720}, const std::function<void(ScreenMakers&)>& more = {})
        : TestClient({.signature = "abcdefghijklmnopqrstuv"}, window, [&more](ScreenMakers& makers) {
              makers.hall = GameListView::create;
              makers.lobby = LobbyView::create;
              if (more) more(makers);
          }) {
        config.listGame = {8005, 8008, 8012};
    }

    void enterHall(const Profile& profile = {}) {
        openHall();
        receiveProfile(profile);
        settle();
    }
    void receiveProfile(const Profile& profile = {}) {
        const json::Object data{{"Userid", 501},      {"Username", profile.name}, {"AG", profile.gold},
                                {"VIP", profile.vip}, {"CMsg", profile.letters},  {"NM", profile.notice}};
        receive(json::Object{{"evt", "0"}, {"data", data.text()}}.text());
    }
    void enterLobby(const Profile& profile = {}) {
        enterHall(profile);
        screens.showLobby();
        settle();
    }
    void receiveTables(const std::vector<Table>& tables) {
        this->tables.roomChosen = true;  // they are those that it has asked for
        TableSnapshotListPacket list;
        for (const Table& table : tables) {
            TableSnapshotPacket snapshot;
            snapshot.tableId = table.id;
            snapshot.capacity = static_cast<std::int16_t>(table.seats);
            snapshot.seated = static_cast<std::int16_t>(table.seated);
            snapshot.params = {Param::integer("M", table.stake)};
            list.snapshots.push_back(snapshot);
        }
        receive(list);
        stage.step(0);
    }
    void receiveRooms(const std::vector<RoomInfo>& rooms) {
        std::vector<json::Object> list;
        for (const RoomInfo& room : rooms)
            list.push_back({{"Id", room.id}, {"CurPlay", room.players}, {"MaxPlay", room.maxPlayers}});
        receive(json::Object{{"evt", "2"}, {"data", json::Object::Part(list).text()}}.text());
    }

    // What was said and heard on the way here doesn't count.
    void settle() {
        ProgressUtil::close();
        stage.run(0.5);
        sent();
        analyst.events.clear();
        stage.sounds.clear();
    }

    // The shown button with the picture, the front one if there are several; null when there is none.
    std::shared_ptr<Button> button(const std::string& picture) {
        const Button* front = nullptr;
        stage.find([&](const Node& node) {
            const auto* button = dynamic_cast<const Button*>(&node);
            if (button && button->picture() == picture && button->shown()) front = button;
            return false;
        });
        return std::dynamic_pointer_cast<Button>(
            stage.find([front](const Node& node) { return &node == front; }));
    }
    std::shared_ptr<Sprite> sprite(const std::string& picture) {
        return std::dynamic_pointer_cast<Sprite>(stage.find([&](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            return sprite && sprite->picture() && sprite->picture()->name == picture && sprite->shown();
        }));
    }
    void touch(const std::string& picture) {
        std::shared_ptr<Node> node = button(picture);
        if (!node) node = sprite(picture);
        ASSERT_TRUE(node) << picture;
        stage.touch(node);
        stage.step(0);
    }
    // The room's tables; null outside the lobby.
    std::shared_ptr<TableView> grid() const {
        return std::dynamic_pointer_cast<TableView>(
            stage.find([](const Node& node) { return dynamic_cast<const TableView*>(&node); }));
    }
    bool shows(const std::string& text) { return stage.shown(text) != nullptr; }

protected:
    // With all the screens of an edition, and none shown yet.
    LobbyClient(Deployment deployment, const ScreenMakers& edition)
        : TestClient(std::move(deployment), {1280, 720}, [&](ScreenMakers& makers) { makers = edition; }) {}
};
