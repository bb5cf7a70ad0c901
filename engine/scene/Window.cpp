/*
 * Opens an SDL window for a stage, runs its frames and turns SDL's events into the stage's input.
 * run() calls the stage's step(), which calls back the event source set in the constructor, so
 * take() gets the events at the start of the frame; then the scene is drawn. Pixels and mouse
 * positions both go through fitted(), the centred rectangle that keeps the stage's proportions.
 * The destructor takes back the three callbacks that the constructor set, so the stage must
 * outlive the window.
 */
#include "engine/scene/Window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/drawing/GlCanvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/Stage.h"

namespace {

// Keys that are not listed here are ignored by key(); letters arrive as text events instead.
constexpr struct {
    SDL_Keycode code;
    Key key;
} keys[] = {
    {SDLK_ESCAPE, Key::Back},     {SDLK_RETURN, Key::Return}, {SDLK_KP_ENTER, Key::Return},
    {SDLK_BACKSPACE, Key::Erase}, {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},     {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},       {SDLK_END, Key::End},       {SDLK_TAB, Key::Tab},
};

[[noreturn]] void fail(const std::string& why) {
    throw std::runtime_error("can't open a window: " + why);
}

// Where there is no display SDL would show everything to nobody. Tests want that, and say so.
void openDisplay() {
    // A canvas that was there first has opened it already, without events.
    const Uint32 missing = SDL_GetCurrentVideoDriver() ? SDL_INIT_EVENTS : SDL_INIT_VIDEO;
    if (SDL_InitSubSystem(missing) != 0) fail(SDL_GetError());
    // The offscreen driver is accepted only if the environment names a driver. Otherwise video is
    // shut down again before the throw.
    if (SDL_GetCurrentVideoDriver() != std::string("offscreen") || SDL_getenv("SDL_VIDEODRIVER")) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    fail("there is no display");
}

}  // namespace

Window::Window(Stage& stage, const std::string& title) : stage_(stage) {
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // X's own way knows no OpenGL ES on many machines
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    openDisplay();
    // Must come first: it is what makes a context current for the next line to pick up. The window
    // draws with that one and creates none of its own.
    GlCanvas::get();
    const SDL_GLContext context = SDL_GL_GetCurrentContext();
    const auto [width, height] = stage.size();
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                               static_cast<int>(width), static_cast<int>(height),
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window_ || SDL_GL_MakeCurrent(window_, context) != 0) fail(SDL_GetError());
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
    stage.setEventSource([this] {
        for (SDL_Event event; SDL_PollEvent(&event);) take(event);
    });
    stage.input().onFocus([this](const TextTarget* writer) { listenForText(writer); });
    stage.inbox()->onPost([] {
        // take() has no case for this event and ignores it. It is there to end SDL_WaitEvent, so
        // that posted calls are delivered even while the window is minimised.
        SDL_Event wake{.type = SDL_USEREVENT};
        SDL_PushEvent(&wake);
    });
}

Window::~Window() {
    // These callbacks lead to this window or serve its event loop, so they go before it is
    // destroyed.
    stage_.setEventSource(nullptr);
    stage_.input().onFocus(nullptr);
    stage_.inbox()->onPost(nullptr);
    SDL_DestroyWindow(window_);
    GlCanvas::get();  // what dies later needs its context
}

void Window::run() {
    using namespace std::chrono;
    SDL_DisplayMode screen{};
    // Some screens report a rate of 0, and then 60 is assumed: 950000 / 60 gives 15833
    // microseconds, a little under the 16667 of a full frame.
    const bool known = SDL_GetWindowDisplayMode(window_, &screen) == 0 && screen.refresh_rate > 0;
    // A little less than the screen takes: only a screen that doesn't wait by itself is waited for.
    const auto shortest = microseconds(950'000 / (known ? screen.refresh_rate : 60));

    std::optional<steady_clock::time_point> last;
    while (!stage_.quitting()) {
        if (minimised_) {
            SDL_WaitEvent(nullptr);  // it is taken in the frame
            // Without a last time the next step gets 0 seconds, so the time spent minimised
            // doesn't reach the clock.
            last.reset();
        }
        const auto now = steady_clock::now();
        stage_.step(last ? duration<double>(now - *last).count() : 0);
        last = now;
        // The step may just have taken the event that minimised the window; there is nothing to
        // draw then, and the next round waits.
        if (minimised_) continue;
        draw();
        std::this_thread::sleep_until(now + shortest);
    }
}

void Window::draw() {
    int width = 0, height = 0;
    // Drawing needs real pixels, of which a high-density screen has more than the window units
    // that toStage() works with.
    SDL_GL_GetDrawableSize(window_, &width, &height);
    GlCanvas::get().frame(fitted(width, height), stage_.size(),
                          [this](Canvas& canvas) { stage_.draw(canvas); });
    SDL_GL_SwapWindow(window_);
}

Rect Window::fitted(int width, int height) const {
    const Vec2 room{static_cast<float>(width), static_cast<float>(height)};
    const Size stage = stage_.size();
    // The smaller ratio makes the whole stage fit: 1280 x 720 in a room of 1920 x 1200 is scaled
    // by 1.5 to 1920 x 1080, with bars of 60 above and below.
    const Size size = stage * std::min(room.x / stage.width, room.y / stage.height);
    const Vec2 corner = (room - Vec2{size.width, size.height}) / 2;
    return {corner.x, corner.y, size.width, size.height};
}

Vec2 Window::toStage(int x, int y) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    const Rect stage = fitted(width, height);
    // SDL counts y downwards, the stage upwards. In a window of 1920 x 1200 the rectangle's top is
    // 1140, so the mouse at (960, 600) gives (960, 540), and times 720 / 1080 that is (640, 360),
    // the middle of the stage. Subtracting from top() works because the bars are equally high.
    const Vec2 point{static_cast<float>(x) - stage.x, stage.top() - static_cast<float>(y)};
    return point * (stage_.size().height / stage.height);
}

void Window::take(const SDL_Event& event) {
    Input& input = stage_.input();
    switch (event.type) {
        case SDL_QUIT:
            stage_.quit();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED && !minimised_) {
                minimised_ = true;
                // The release of a touch may not arrive once the window is away, so it is
                // cancelled before the stage pauses. The flag keeps pause and resume in pairs if
                // an event is repeated.
                input.touchCancelled();
                stage_.pause();
            }
            if (event.window.event == SDL_WINDOWEVENT_RESTORED && minimised_) {
                minimised_ = false;
                stage_.resume();
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                input.touchBegan(toStage(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            input.touchMoved(toStage(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                input.touchEnded(toStage(event.button.x, event.button.y));
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            // Only the scrolled amount is taken from the event; the position is asked for
            // separately.
            SDL_GetMouseState(&x, &y);
            input.wheel(toStage(x, y), {event.wheel.preciseX, event.wheel.preciseY});
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            key(event.key);
            break;
        case SDL_TEXTINPUT:
            input.typed(event.text.text);
            break;
        case SDL_TEXTEDITING:
            input.composing(event.edit.text);
            break;
    }
}

void Window::key(const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    if (event.type == SDL_KEYDOWN && code == SDLK_v && event.keysym.mod & KMOD_CTRL) {
        // SDL allocates this text, so it has to be given back with SDL_free.
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) stage_.input().typed(text.get());
    }
    for (const auto& known : keys) {
        if (known.code != code) continue;
        if (event.type == SDL_KEYUP)
            stage_.input().keyReleased(known.key);
        else if (!event.repeat || (known.key != Key::Back && known.key != Key::Return))
            stage_.input().keyPressed(known.key);  // held, those two would close or send one after another
    }
}

// The system's input methods run only while somebody writes, and show their choices beside the text.
void Window::listenForText(const TextTarget* writer) {
    if (!writer) return SDL_StopTextInput();
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    const Rect stage = fitted(width, height);
    const float scale = stage.height / stage_.size().height;
    // A writer that has no place gets an empty box in the stage's corner.
    const Rect box = writer->place().value_or(Rect{});
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    // The reverse of toStage(), with the upper edge as SDL's y: at a scale of 1.5 and a stage top
    // of 1140, a box whose top is 360 starts at 1140 - 540 = 600.
    const SDL_Rect place{whole(stage.x + box.x * scale), whole(stage.top() - box.top() * scale),
                         whole(box.width * scale), whole(box.height * scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}
