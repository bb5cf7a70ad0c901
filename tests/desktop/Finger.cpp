// A finger for a window that nobody sees. Loaded into a program ahead of all else (LD_PRELOAD), it presses
// where the pipe FINGER says, "x y" from the upper left, and closes the window when the pipe is closed.
#include <SDL2/SDL_events.h>

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <thread>

namespace {

void tell(std::uint32_t type, int x = 0, int y = 0) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
    SDL_PushEvent(&event);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
}

void follow(const char* pipe) {
    std::ifstream words(pipe);
    for (int x = 0, y = 0; words >> x >> y;) {
        tell(SDL_MOUSEBUTTONDOWN, x, y);
        tell(SDL_MOUSEBUTTONUP, x, y);
    }
    tell(SDL_QUIT);
}

const bool ready = [] {
    if (const char* pipe = std::getenv("FINGER")) std::thread(follow, pipe).detach();
    return true;
}();

}  // namespace
