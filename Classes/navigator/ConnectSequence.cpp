#include "navigator/ConnectSequence.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"
#include "network/SocketZq.h"

void ConnectSequence::start(Node& screen, const std::string& host, Waits waits, std::function<void()> login) {
    running_.stop();
    running_ = screen.run(
        sequence(delay(waits.before), call([] { SocketZq::getInstance().closeSocket(); }), delay(waits.mid),
                 call([host] { SocketZq::getInstance().connect(host); }), delay(waits.after),
                 call([this, &screen, login = std::move(login)] { arrive(screen, login); })));
}

void ConnectSequence::arrive(Node& screen, const std::function<void()>& login) {
    if (!SocketZq::getInstance().connecting()) return login();
    goOn(screen, 0.1, [this, &screen, login] { arrive(screen, login); });
}

void ConnectSequence::goOn(Node& screen, double seconds, std::function<void()> step) {
    running_.stop();
    running_ = screen.run(sequence(delay(seconds), call(std::move(step))));
}
