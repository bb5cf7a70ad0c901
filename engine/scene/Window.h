#pragma once

#include <string>

#include "engine/base/Geometry.h"

class Stage;
class TextTarget;
struct SDL_Window;
struct SDL_KeyboardEvent;
union SDL_Event;

// Shows a stage on the screen and brings it mouse, wheel, keys and text. The stage keeps its shape when the
// window gets another one; what is left over stays black.
class Window {
public:
    Window(Stage& stage, const std::string& title);  // throws when there is no screen
    ~Window();
    Window(const Window&) = delete;

    // Frames, at the screen's pace, until the stage or the player wants to quit. While it is minimised time
    // stands still, but what other threads say is heard at once.
    void run();

private:
    void take(const SDL_Event& event);
    void key(const SDL_KeyboardEvent& event);
    void listenForText(const TextTarget* writer);
    void draw();
    Rect fitted(int width, int height) const;  // where the stage lies in this much room
    Vec2 toStage(int x, int y) const;

    Stage& stage_;
    SDL_Window* window_;
    bool minimised_ = false;
};
