#include <poll.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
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

volatile std::sig_atomic_t told = 0;  // to stop

void stop(int) {
    told = 1;
}

// Who the portal is there for: until told to stop, and no longer than the process it was started for.
class Client {
public:
    explicit Client(const char* process) {
        if (process) file_ = static_cast<int>(syscall(SYS_pidfd_open, std::atoi(process), 0));
        gone_ = process && file_ < 0;
    }
    bool plays() const {
        pollfd ended{file_, POLLIN, 0};
        return !told && !gone_ && (file_ < 0 || poll(&ended, 1, 0) <= 0);
    }

private:
    int file_ = -1;
    bool gone_ = false;
};

// An address that is taken most likely belongs to another player's portal, which serves this client too. When
// that one ends, this takes over.
std::unique_ptr<practice::Portal> open(const practice::Places& places, practice::Speech speech,
                                       const Client& client) {
    for (std::string problem; client.plays();) {
        try {
            auto portal =
                std::make_unique<practice::Portal>(places, FENDRIX_ASSETS, std::random_device()(), speech);
            std::cout << "practice portal: open at " << places.gameServer << std::endl;
            return portal;
        } catch (const std::runtime_error& taken) {
            if (std::exchange(problem, taken.what()).empty())
                std::cout << "practice portal: " << problem << ", waiting for it" << std::endl;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
    }
    return nullptr;
}

}  // namespace

int main(int count, char** arguments) {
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
    const bool english = count > 3 && arguments[3] == std::string("en");
    const auto portal = open(places, {english}, client);

    using Clock = std::chrono::steady_clock;
    for (auto last = Clock::now(); client.plays();) {
        portal->serve(100);
        const auto now = Clock::now();
        portal->pass(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
}
