#pragma once

#include <functional>

#include "engine/scene/ProgressTimer.h"

struct RingLook {
    const char* picture = "img/bound_avt.png";
    bool fills = true;      // else it empties
    bool reversed = false;  // what is shown of it reaches counter-clockwise from the top
    Color first = Color::green, halfway = Color::green, last = Color::green;
    float scale = 1;
    bool warns = false;     // in place of those colours: orange from half time, red at the end
    float redPart = 0.25f;  // of the time
};

// The time that somebody has left, as a ring around him. Hidden between turns.
class TurnRing : public ProgressTimer {
public:
    static std::shared_ptr<TurnRing> create(const RingLook& look = {}) { return make<TurnRing>(look); }
    void init(const RingLook& look);
    void setLook(const RingLook& look);  // ends the turn

    // From the beginning; a turn of no time shows nothing. When the time is up it stays as it is.
    void start(double seconds, std::function<void()> timeIsUp = {});
    void resume(double seconds, double gone);  // a turn of which so much is over
    void stop();

private:
    RingLook style_;
};
