/*
 * Runs a client and the practice portal side by side on the stage's clock, with a real connection
 * between them. frame() lets the portal pass some time, waits until the packets it has sent are in
 * the client's queue, and steps the stage. until() repeats that and looks at its condition only
 * when no packet is left unhandled. The other way, deliverToPortal() sends a ping behind all else
 * and waits until the portal has heard it.
 */
#include "support/portal/PortalClient.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "practice/Games.h"
#include "support/Folder.h"

namespace {

constexpr double packetPace = 0.1;  // s; the client handles one in such a frame
constexpr double idleFrame = 0.5;
constexpr double deliveryPace = 2;  // for what the client says by itself
constexpr double longestWait = 1000;

// For the connection's thread, which is the only thing here that takes real time.
void await(const std::function<bool()>& done, const std::function<void()>& meanwhile) {
    using namespace std::chrono;
    // Real time, unlike the waits in until(). What already holds costs nothing, since it is asked
    // first.
    for (const auto start = steady_clock::now(); !done(); meanwhile())
        if (steady_clock::now() - start > seconds(30)) throw std::runtime_error("a packet never arrived");
}

}  // namespace

Deployment deploymentOf(const TestPortal& portal) {
    const Folder folder;
    folder.write("deployment.json", portal.deployment);
    return Deployment::read(folder.path / "deployment.json");
}

PortalClient::PortalClient(int gameId, const Options& options)
    : TableClient(gameId, options), gameId_(gameId) {
    config.listGame = {gameId};
    socket.leaveServer();
    screens.onLogOut();
    game.user = {};  // nobody has logged in yet
}

PortalClient::PortalClient(std::unique_ptr<TestPortal> portal, const ScreenMakers& edition,
                           std::string account)
    : TableClient(deploymentOf(*portal), edition),
      name(std::move(account)),
      portal_(std::move(portal)),
      usesWeb_(true) {}

void PortalClient::logIn(bool registers) {
    const bool elsewhere = practice::game(gameId_)->elsewhere;
    screens.showLoginAutoConnect();
    socket.connect(elsewhere ? practice::Places::read(portal_->deployment).otherGameServer()
                             : portal_->address);
    socket.sendLogin({.userName = name, .password = "secret"}, registers);
    // The portal counts packets for each guest, so the count begins anew with the login.
    handled_ = 0;
    deliverToPortal();
    if (!until([this] { return tables.stakeListReceived; })) throw std::runtime_error("he isn't let in");
    if (const auto wheel = screens.dailyWheel.lock()) wheel->remove();
}

void PortalClient::loseConnection() {
    deliverToPortal();
    // Has the client handle what the portal has sent so far, before the line is cut.
    until([] { return true; });
    socket.leaveServer();
    // Otherwise the next logIn() would take the old list for a sign that he has been let in.
    tables.stakeListReceived = false;
    await([this] { return !guest(); }, [this] { portal_->portal.serve(100); });
}

void PortalClient::portalHangsUp() {
    guest()->hangUp();
    portal_->portal.pass(0);
}

practice::Guest* PortalClient::guest() {
    for (practice::Guest* guest : lobby().guests)
        if (guest->player->name() == name) return guest;
    return nullptr;
}

testing::AssertionResult PortalClient::until(const std::function<bool()>& isSo, const Move& move) {
    if (guest()) deliverToPortal();
    const Clock& clock = stage.clock();
    for (const Time end = clock.now() + toTime(longestWait); clock.now() < end; frame()) {
        // Goes straight to the next frame, so neither the condition nor the move sees a state that
        // the client has yet to catch up with.
        if (guest() && guest()->packetsSent > handled_) continue;
        if (isSo()) return testing::AssertionSuccess();
        const bool moved = move && move(*this);
        // A move is delivered at once. Without one, what the client says by itself goes out every
        // 2 s of the stage's clock.
        if (guest() && (moved || clock.now() >= delivered_ + toTime(deliveryPace))) deliverToPortal();
    }
    return testing::AssertionFailure() << "waited in vain";
}

void PortalClient::pass(double seconds, const Move& move) {
    const Time end = stage.clock().now() + toTime(seconds);
    // Ends with the first frame at or after the end, so it may run over by a frame or more. The
    // time has to stay below longestWait, where until() gives up.
    until([&] { return stage.clock().now() >= end; }, move);
}

// A ping that no server sent comes behind all else. What comes before it may log him in, or out.
void PortalClient::deliverToPortal() {
    const int mark = --marks_;
    socket.sendPacket(PingPacket{mark});
    const bool wasIn = guest();
    // If he was in, his disappearance ends the wait, since nobody is left to hear the ping. If he
    // wasn't, having no guest means that the login is still on its way.
    await([&] { return guest() ? guest()->lastPingHeard == mark : wasIn; },
          [this] { portal_->portal.serve(100); });
    delivered_ = stage.clock().now();
}

void PortalClient::carryWebRequests() {
    // The list is emptied first, so requests that the replies bring about wait for the next frame.
    // An empty body counts as not found.
    for (const auto& [request, onReply] : std::exchange(stage.requests, {})) {
        const std::string body = portal_->get(request.url, request.body);
        const Reply reply{!body.empty(), body.empty() ? 404 : 200, body, request.url, request.url};
        stage.inbox()->post([reply, call = onReply] { call(reply); });
    }
}

void PortalClient::frame() {
    if (!guest()) {
        // Without a login nothing is counted, so whatever he waits for gets a moment of real time.
        handled_ = 0;
        await([this] { return !socket.connecting(); }, [this] { portal_->portal.serve(1); });
        const bool waits = ProgressUtil::isShown() || screens.loginView;
        portal_->portal.serve(socket.connected() && waits ? 20 : 0);
    }
    if (usesWeb_) carryWebRequests();
    const auto unhandled = [this] { return guest() ? guest()->packetsSent - handled_ : 0; };
    const double seconds = unhandled() > 0 || !guest() ? packetPace : idleFrame;
    // A waiting portal gets no time, while the stage below still moves on by the full frame.
    portal_->portal.pass(portalWaits ? 0 : seconds);
    // Counted again, because the portal may have sent more while its time passed.
    const std::size_t waiting = unhandled();
    await([&] { return socket.waiting() >= waiting; }, std::this_thread::yield);
    stage.step(seconds);
    // What has left the queue has been handled: with 3 waiting before the step and 2 after it, the
    // count goes up by 1.
    handled_ += waiting - socket.waiting();
}
