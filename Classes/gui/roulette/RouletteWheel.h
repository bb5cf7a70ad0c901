#pragma once

#include "engine/scene/Label.h"

// The left end of the table: the game's name, wheel and ball, and the panel that tells the number. It is only
// seen from turn() to leave(); in a wide window it would else peep in from the edge.
class RouletteWheel : public Node {
public:
    void init();
    void turn(int number);  // the ball lies in its pocket after 7 s, and all stands still after 13
    void announce(int number, bool won);
    void leave();  // within the half second in which the table slides away

private:
    void addPanel();

    std::shared_ptr<Node> wheel_;
    std::shared_ptr<Node> carrier_;  // turns about the wheel's middle, with the ball
    std::shared_ptr<Node> panel_, panelWheel_;
    std::shared_ptr<Label> verdict_;
};
