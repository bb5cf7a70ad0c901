/*
 * Runs the practice portal as a process of its own for a game server address on this machine.
 * main() reads the deployment file, leaves at once if the address is not a loopback one, then
 * waits until it holds the address's name and serves in a loop. Client is asked in both the
 * waiting and the serving loop, so a signal or the end of the watched process stops either.
 */
#include <poll.h>
#include <sys/socket.h>
#include <sys/syscall.h>
#include <sys/un.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstddef>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <iterator>
#include <memory>
#include <random>
#include <string>
#include <thread>
#include <utility>

#include "practice/Portal.h"

namespace {

// A signal handler may safely write little more than this type, so stop() just sets it and the
// loops look at it.
volatile std::sig_atomic_t told = 0;  // to stop

void stop(int) {
    told = 1;
}

// Who the portal is there for: until told to stop, and no longer than the process it was started for.
class Client {
public:
    explicit Client(const char* process) {
        if (process) file_ = static_cast<int>(syscall(SYS_pidfd_open, std::atoi(process), 0));
        // A process that can't be opened, for instance because it has already ended, counts as
        // gone. Otherwise file_ would stay below 0 and look like no process at all.
        gone_ = process && file_ < 0;
    }
    bool plays() const {
        pollfd ended{file_, POLLIN, 0};
        // The descriptor becomes readable when the process ends. The timeout of 0 makes this a
        // look without waiting.
        return !told && !gone_ && (file_ < 0 || poll(&ended, 1, 0) <= 0);
    }

private:
    int file_ = -1;
    bool gone_ = false;
};

// One portal serves all players of an address. It holds this name, which is free again as soon as it ends,
// however that comes.
class Turn {
public:
    explicit Turn(const std::string& address) {
        const std::string name = "fendrix practice portal " + address;
        // The length covers the leading 0 and the characters copied, no more: in an abstract name
        // every byte within the length counts, trailing zeros too. A name that is too long is cut
        // to fit.
        length_ = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 +
                                         name.copy(name_.sun_path + 1, sizeof name_.sun_path - 1));
    }
    bool come() { return bind(socket_, reinterpret_cast<const sockaddr*>(&name_), length_) == 0; }

private:
    const int socket_ = socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    sockaddr_un name_{.sun_family = AF_UNIX, .sun_path = {}};  // begins with 0: it is no file
    socklen_t length_ = 0;
};

}  // namespace

int main(int count, char** arguments) try {
    std::ifstream file(count > 1 ? arguments[1] : "");
    if (count > 4 || !file) {
        std::cerr
            << "usage: practice_portal DEPLOYMENT_FILE [PROCESS [en]]\n"
               "Serves clients on this machine, where their deployment file looks for the portal.\n"
               "With the number of a process it ends when that one does. With \"en\" it speaks English.\n";
        return 2;
    }
    const auto places = practice::Places::read({std::istreambuf_iterator<char>(file), {}});
    if (!practice::isLoopback(places.gameServer)) {
        std::cout << "practice portal: not needed, the game server is " << places.gameServer << std::endl;
        return 0;
    }
    std::signal(SIGTERM, stop);
    std::signal(SIGINT, stop);
    const Client client(count > 2 ? arguments[2] : nullptr);
    // Must live until main() ends, since the name is held by its open socket.
    Turn turn(places.gameServer);
    // This told is a local one that hides the signal's flag. It lets the message appear once,
    // while bind is tried again every 200 ms.
    for (bool told = false; !turn.come(); std::this_thread::sleep_for(std::chrono::milliseconds(200))) {
        if (!client.plays()) return 0;
        if (!std::exchange(told, true))
            std::cout << "practice portal: another one is open at " << places.gameServer << std::endl;
    }
    const bool english = count > 3 && arguments[3] == std::string("en");
    practice::Portal portal(places, FENDRIX_ASSETS, std::random_device()(), {english});
    std::cout << "practice portal: open at " << places.gameServer << std::endl;

    using Clock = std::chrono::steady_clock;
    for (auto last = Clock::now(); client.plays();) {
        portal.serve(100);
        const auto now = Clock::now();
        // The time is measured from one pass to the next, with serve() included, so that no moment
        // is lost or counted twice however long serve() takes.
        portal.pass(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
} catch (const std::exception& error) {
    std::cerr << arguments[1] << ": " << error.what() << '\n';
    return 1;
}
