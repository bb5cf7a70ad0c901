#pragma once

#include <memory>

#include "engine/widgets/Button.h"

// Pass, put back and play. What shows, and which of them beckons, follows from the situation alone.
class ShedPanel : public Node {
public:
    struct Situation {
        bool onTurn = false;
        bool selected = false;  // a card is raised
        bool beaten = false;    // the hint has no answer to what lies on the table
    };

    void init();
    void show(const Situation& now);

    std::shared_ptr<Button> pass, deselect, play;

private:
    void setBeckoning(const std::shared_ptr<Button>& button);

    float scale_ = 1;
    std::shared_ptr<Button> beckoning_;
};
