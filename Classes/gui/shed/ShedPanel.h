#pragma once

#include <memory>
#include <string>

#include "engine/widgets/Button.h"

// Pass, put back and play. What shows, and which of them beckons, follows from the situation alone.
class ShedPanel : public Node {
public:
    struct Situation {
        bool onTurn = false;
        bool mayPass = false;
        bool selected = false;  // a card is raised
        bool useless = false;   // one of those can't be played now
        bool beaten = false;    // the hint has no answer to what lies on the table
    };

    void init();
    void show(const Situation& now);

    // One more in their row, so far across the window.
    std::shared_ptr<Button> addButton(const std::string& caption, float x);

    std::shared_ptr<Button> pass, deselect, play;

private:
    void setBeckoning(const std::shared_ptr<Button>& button);

    float scale_ = 1;
    std::shared_ptr<Button> beckoning_;
};
