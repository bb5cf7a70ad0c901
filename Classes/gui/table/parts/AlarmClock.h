#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Node.h"
#include "gui/table/parts/TimeLeft.h"

class Label;
class Skeleton;

// An alarm clock with the seconds that are left on its face. It stands on its position, and is hidden until
// it is started.
class AlarmClock : public Node {
public:
    struct Style {
        const char* figure = "spine/demgiobinh/skeleton.json";
        const char* atlas = "spine/demgiobinh/skeleton.atlas";
        const char* font = "fonts/normal_70.fnt";
        float fontSize = 0;  // of a TrueType font
        Vec2 face{1, 62};
        int ringsAt = 20;   // from when it comes down to this number
        bool ticks = true;  // with every number below it
    };

    void init(const Style& style);

    void start(double seconds);
    void stop();                   // and it is gone
    std::function<void()> ranOut;  // once, when the last second is over; the clock then rests at 0

    bool runs() const { return visible() && !up_; }
    int seconds() const { return shown_; }
    bool rings() const;

private:
    void update(Time left);
    void show(int seconds);

    Style style_;
    std::shared_ptr<Skeleton> figure_;
    std::shared_ptr<Label> number_;
    int shown_ = 0;
    bool up_ = false;
};
