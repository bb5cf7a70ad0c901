#pragma once

#include <map>
#include <string>
#include <vector>

#include "Application.h"
#include "gui/Features.h"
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
    Tourist();

    void arrive();  // logs in, and stands in the hall
    void tour();    // every tile, then every screen above the lobby, and back to the hall

    void enterLobby(int game);  // from the hall
    void sitDown(int game);     // from the hall
    void playUntilHeHasMoved();
    void playHand();
    void returnToHall();  // from a lobby, or from a table as soon as it lets him go

    static const std::vector<Feature> screensAboveTheLobby;
    std::shared_ptr<Node> look(Feature feature);  // opens it, and waits for what it shows

    void await(const std::string& what, const std::function<bool()>& isSo, const Move& move = {});
    std::map<std::string, int> nodes();  // by their classes, once all that fades has gone

private:
    void rest();
    void write(Vec2 field, const std::string& text);
    void touchTile(int game);
    void close(const std::shared_ptr<Node>& screen);
    void visitTable(int game);
    void visitBets(int game);
    void chat();

    Application application_{*this};
    Move move_;  // at the table that he last sat down at
};
