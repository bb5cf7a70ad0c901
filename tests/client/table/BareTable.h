/*
 * Sets up a lobby client whose real table view has been swapped for a bare one, so that seats,
 * chat effects and idle players can be tested without a game's rules. The constructor logs in,
 * opens a table and replaces its view; after that sit places players, act and receiveIdlePlayers
 * feed in server messages, and count and first search the stage for what came of them. The game's
 * player list and the view's seats are separate, and sit fills both.
 */
#pragma once

#include "gui/table/BaseGameView.h"
#include "gui/table/GeneralHandler.h"
#include "gui/table/seat/CirclePlayerView.h"
#include "gui/table/seat/PlayerView.h"
#include "navigator/Preload.h"
#include "state/GameId.h"
#include "support/LobbyClient.h"

// A client, "me", at table 7 for a stake of 100, at which no game is played: seats stand where a test puts
// them.
class BareTable : public LobbyClient {
public:
    struct View : BaseGameView {
        SeatView* seatView(const std::string& name) const override {
            // Seats are looked up by name among the view's own nodes, so a seat is found once sit
            // has added it.
            return seatNamed<SeatView>(*this, name);
        }
        // Whatever arrives is treated as table chat, whichever event it names.
        void receive(const json::Value& message) override { GeneralHandler::chattable(*this, message); }
        void leave() override { GameViewManager::getInstance().leaveTable(); }
    };
    // The same object as screens.currentView, kept under its own type so that tests need no cast.
    std::shared_ptr<View> view;

    explicit BareTable(const TableLook& look = {}, Size window = {1280, 720}) : LobbyClient(window) {
        nameAnimations();
        enterLobby({.gold = 1'000'000, .name = "me"});
        game.currentGameId = GameId::TienLen;
        screens.showGame();
        screens.hallView->setVisible(false);
        // showGame has already built a TienLen table. It must leave the stage before the bare view
        // takes over, and currentView must point to the new one, or messages would go to a table
        // that is no longer shown.
        screens.currentView->remove();
        screens.currentView = view = make<View>(look);
        screens.rootNode->add(view);
        view->setGameConfig(json::parse(R"({"N":"t","Id":7,"M":100,"AG":10})"));
        settle();
    }

    // Changes just the two ids by which code tells the games apart; the bare view stays as it is.
    void play(int gameId) { game.screenState = game.currentGameId = gameId; }

    // The default argument creates a fresh seat on each call. A test can pass its own seat
    // instead, to set it up first or to use another seat class.
    template <class Seat = PlayerView>
    std::shared_ptr<Seat> sit(const std::string& name, Vec2 place,
                              std::shared_ptr<Seat> seat = Seat::create(), std::int64_t gold = 5000,
                              int vipLevel = 0) {
        Player player;
        player.name = name;
        player.gold = gold;
        player.vipLevel = vipLevel;
        seat->setPlayer(game.addPlayer(player));
        seat->setPosition(place);
        view->add(seat);
        return seat;
    }

    // Sends a chat message whose Data is empty and whose T carries the code, as one player's act
    // towards another. Without a target NName is sent as an empty string.
    void act(const std::string& from, const std::string& code, const std::string& to = {}) {
        receiveAtTable(
            json::Object{{"evt", "chattable"}, {"Name", from}, {"NName", to}, {"Data", ""}, {"T", code}}
                .text());
    }
    // The list travels as text inside the message, so it is turned into a string first and not
    // nested as an array. The short run gives the client time to act on it.
    void receiveIdlePlayers(const std::vector<json::Object>& players) {
        receive(json::Object{{"evt", "ivp"}, {"data", json::Object::Part(players).text()}}.text());
        stage.run(0.3);
    }

    // Counts hidden nodes too, unlike first, which passes over nodes that are not shown.
    template <class Kind>
    int count() const {
        int found = 0;
        stage.find([&found](const Node& node) {
            found += dynamic_cast<const Kind*>(&node) != nullptr;
            // Saying no to each node keeps the search going through the whole tree, which turns
            // find into a walk.
            return false;
        });
        return found;
    }
    template <class Kind>
    std::shared_ptr<Kind> first() const {
        return std::dynamic_pointer_cast<Kind>(
            stage.find([](const Node& node) { return dynamic_cast<const Kind*>(&node) && node.shown(); }));
    }
};

// Positions reached by moves and scaling carry rounding errors, so a tenth of a unit is let
// through.
inline bool near(Vec2 a, Vec2 b) {
    return (a - b).length() < 0.1f;
}
