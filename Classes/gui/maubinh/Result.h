#pragma once

#include <string>
#include <vector>

#include "engine/scene/NineSlice.h"

// The dialog after a hand: a line for each player, with what he won and why. It stands in the middle of the
// window, hidden until it is opened, and takes the touches on it.
class MauBinhResultBoard : public NineSlice {
public:
    struct Style {
        const char* picture = "img/dialog.png";
        float divider = 40;
        std::size_t longNote = 41;  // from so many bytes on a note is written smaller
        double stays = 4;           // 0: until its cross is pressed
    };
    struct Line {
        std::string name, amount, note;
        bool own = false;
    };

    void init(const Style& style);

    void fill(const std::vector<Line>& lines);  // up to four
    void open();
    void dismiss();
    void hideAtOnce();

private:
    Style style_;
};
