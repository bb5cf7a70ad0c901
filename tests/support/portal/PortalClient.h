#pragma once

#include <functional>
#include <memory>

#include "practice/Guest.h"
#include "support/TableClient.h"
#include "support/portal/TestPortal.h"

// What sends a client to that portal. An edition may begin at other `links` among its pages.
Deployment deploymentOf(const TestPortal& portal);

// The real client and a practice portal, joined by real sockets and run by one stepped clock. After each
// frame nothing is under way between them, so the same test always plays the same cards, and nobody sleeps.
//     PortalClient client(GameId::Sam);
//     client.logIn();
//     client.touch("img/logos/8012.png");
//     ASSERT_TRUE(client.until([&] { return client.grid() != nullptr; }));
class PortalClient : public TableClient {
public:
    // What the player does just now; false when there is nothing to do.
    using Move = std::function<bool(PortalClient&)>;

    explicit PortalClient(int gameId, const Options& options = {});

    // As "me", on the server of his game, and on into the hall or to a seat that was kept. He who registers
    // is poor and has no rank.
    void logIn(bool registers = false);
    void loseConnection();
    void portalHangsUp();  // and the client has to find out

    // Frames until it is so and all that came is handled; between them he moves. False after 1000 s.
    testing::AssertionResult until(const std::function<bool()>& isSo, const Move& move = {});
    void pass(double seconds, const Move& move = {});
    bool portalWaits = false;  // its clock stands still, while it goes on answering

    // --- The portal's side.
    TestPortal& portal() { return *portal_; }
    practice::Lobby& lobby() { return portal_->portal.lobby(); }
    practice::Guest* guest();  // null while he is not logged in
    practice::Account& account() { return *lobby().accounts.find(name); }

    const std::string name = "me";  // of his account

protected:
    // For a client that finds its way by itself. Its web requests are carried to the portal, too.
    PortalClient(std::unique_ptr<TestPortal> portal, const ScreenMakers& edition, std::string account);

private:
    void frame();
    void deliverToPortal();
    void carryWebRequests();

    const std::unique_ptr<TestPortal> portal_ = std::make_unique<TestPortal>();
    const int gameId_ = 0;
    const bool usesWeb_ = false;
    std::size_t handled_ = 0;  // packets of this connection
    int marks_ = 0;
    Time delivered_ = 0;
};
