#pragma once

#include <map>
#include <string>
#include <vector>

#include "Application.h"
#include "support/portal/PortalClient.h"

// The whole program at a practice portal, from its loading screen on, and a player who finds his way by what
// he sees. A step that leads nowhere throws, and says what he was waiting for.
//     Tourist tourist;
//     tourist.arrive();
//     tourist.sitDown(GameId::Sam);
//     tourist.playHand();
//     tourist.returnToHall();
class Tourist : public PortalClient {
public:
    Tourist();  // in the plain edition; he has spun the day's wheel
    Tourist(const ScreenMakers& edition, const std::string& links, const std::string& account = "me");

    void fillInLogin();
    void arrive();  // logs in, and stands in the hall
    void tour();    // every tile, then every screen above the lobby, and back to the hall

    void touchTile(int game);
    void enterLobby(int game);  // from the hall
    void sitDown(int game);     // from the hall
    void playUntilHeHasMoved();
    void playHand();
    void returnToHall();  // from a lobby, or from a table as soon as it lets him go

    // The way to a screen above the lobby.
    struct Door {
        int state;     // what the program says while it is open
        bool inLobby;  // else in the hall
        std::function<void(Tourist&)> open;
    };
    static const std::vector<Door> doors;
    std::shared_ptr<Node> look(const Door& door);  // from the hall; waits for what it shows

    void pressWhenShown(const std::string& picture);  // and nothing is awaited
    void awaitPage();                                 // of the web, in its view
    void write(Vec2 field, const std::string& text);
    void rest();  // until nothing is awaited, and a little longer
    void await(const std::string& what, const std::function<bool()>& isSo, const Move& move = {});
    std::map<std::string, int> nodes();  // by their classes, once all that fades has gone

private:
    void close(const std::shared_ptr<Node>& screen);
    void visitTable(int game);
    void visitBets(int game);
    void readRules();
    void chat();

    Application application_{*this};
    Move move_;  // at the table that he last sat down at
};
