#pragma once

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "gui/Games.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/cards/CardSprite.h"
#include "navigator/Preload.h"
#include "state/GameId.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

// Somebody as a table's messages describe him.
struct Sitter {
    Sitter(const char* who) : name(who) {}
    Sitter(const char* who, std::vector<json::Object::Member> own) : name(who), more(std::move(own)) {}

    json::Object entry() const {
        json::Object entry{{"N", name}};
        for (const auto& [key, value] : more) entry.add(key, value);
        return entry.add("AG", 100'000).add("VIP", 2).add("Av", 3);  // of two members the first counts
    }
    std::string name;
    std::vector<json::Object::Member> more;
};

inline testing::AssertionResult isAt(const Node& node, Vec2 point) {
    const Vec2 at = node.parent()->toScene(node.position());
    if ((at - point).length() < 0.11f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is at " << at.x << ", " << at.y;
}

// A client whose player, "me", has just been let in at a real table: number 7, at a stake of 100.
//     TableClient client(GameId::Sam);
//     client.snapshot("stable", {"A", "me", {"C", {{"isStart", true}}}});
//     client.hear({{"evt", "rtable"}, {"Name", "A"}});
class TableClient : public LobbyClient {
public:
    struct Options {
        int seats = -1;  // any table
        Size window{1280, 720};
        std::function<std::shared_ptr<TableScreen>()> create = {};  // of a table that no game id opens
    };

    static std::vector<Game> gamesOf(int gameId, const Options& options) {
        return options.create ? std::vector<Game>{{gameId, "GAME", options.create}} : games();
    }

    explicit TableClient(int gameId) : TableClient(gameId, Options{}) {}
    TableClient(int gameId, const Options& options)
        : LobbyClient(options.window,
                      [&](ScreenMakers& makers) { makers.games = gamesOf(gameId, options); }) {
        Random::seed(1);
        nameAnimations();
        game.user = {.id = 501, .name = "me", .gold = 100'000, .vipLevel = 2};
        openHall();
        game.maxPlayers = options.seats;
        game.tableId = 7;
        game.currentGameId = gameId;
        screens.showGame();
        settle();
    }

    template <class Table = SeatedTable>
    Table& table() const {
        return dynamic_cast<Table&>(*screens.currentView);
    }
    bool atTable() const { return screens.currentView != nullptr; }

    // --- What the server says.
    void hear(const json::Object& message) { receiveAtTable(message.text()); }
    void hear(const char* event, const json::Object::Part& data) {
        hear({{"evt", event}, {"data", data.text()}});
    }
    // `table`: what else it says, or says otherwise. The seats have slid to their places afterwards.
    void snapshot(const char* event, const std::vector<Sitter>& sitters, json::Object table = {}) {
        std::vector<json::Object> entries;
        for (const Sitter& sitter : sitters) entries.push_back(sitter.entry());
        hear(event, table.add("N", "table").add("M", 100).add("Id", 7).add("AG", 10).add("ArrP", entries));
        stage.run(0.3);
    }
    void joins(const Sitter& sitter) { hear("jtable", sitter.entry()); }
    void leaves(const std::string& name) { hear({{"evt", "ltable"}, {"Name", name}}); }
    void isReady(const std::string& name) { hear({{"evt", "rtable"}, {"Name", name}}); }
    void hosts(const std::string& name) { hear({{"evt", "cctable"}, {"Name", name}}); }
    void finish(const std::vector<json::Object>& results) { hear("finish", results); }
    void letGo() { receive(LeaveResponsePacket{.tableId = 7}); }

    // --- What the player sees.
    SeatView& seatView(const std::string& name) const {
        const Seat* seat = table().seatOf(name);
        if (!seat) throw std::logic_error(name + " has no seat");
        return *seat->view;
    }
    Texts seated() const {
        Texts names;
        for (const Seat* seat : table().seats()) names.push_back(seat->name());
        return names;
    }
    std::vector<CardPtr> cards() const {  // all that show, from back to front
        std::vector<CardPtr> all;
        stage.find([&](const Node& node) {
            if (const auto* card = dynamic_cast<const CardSprite*>(&node); card && card->shown())
                all.push_back(
                    std::static_pointer_cast<CardSprite>(const_cast<Node&>(node).shared_from_this()));
            return false;
        });
        return all;
    }
    CardPtr card(int code) const {  // null when it doesn't lie face up
        for (const CardPtr& card : cards())
            if (card->code() == code) return card;
        return nullptr;
    }
    bool says(const char* key) { return shows(CFS(key)); }

    // --- What he does.
    void tap(const std::shared_ptr<Node>& node) {
        ASSERT_TRUE(node && node->shown());
        stage.touch(node);
        stage.step(0);
    }

protected:
    TableClient(Deployment deployment, const ScreenMakers& edition)
        : LobbyClient(std::move(deployment), edition) {}
};

inline const Texts leaveRequest{"packet " + std::to_string(wire::classId(LeaveRequestPacket{}))};

// A look at a table, now or a little later: every text must be readable, and the gallery gets a picture.
struct TableGlance {
    TestStage& stage;
    Gallery& gallery;

    void operator()() const {
        EXPECT_EQ(unreadable(stage), "") << stage.size().width;
        gallery.add(stage.picture());
    }
    void after(double seconds) const {
        stage.run(seconds);
        (*this)();
    }
};

// Plays a scene in windows 960, 1280 and 1600 wide. What it looks at goes to build/gallery/.
inline void inEveryWindow(const std::string& name, int gameId, TableClient::Options options,
                          const std::function<void(TableClient&, const TableGlance& look)>& scene) {
    for (const int width : {960, 1280, 1600}) {
        options.window = {static_cast<float>(width), 720};
        TableClient client(gameId, options);
        Gallery gallery(2);
        scene(client, {client.stage, gallery});
        EXPECT_TRUE(gallery.savePng(name + '-' + std::to_string(width) + ".png"));
    }
}
