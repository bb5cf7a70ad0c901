#pragma once

#include <memory>
#include <string>

#include "engine/widgets/Button.h"

// The move buttons of a Dummy table. They remember nothing: which show, and where, follows from the
// situation.
class Dummy_Button : public Node {
public:
    struct Situation {
        bool plays = false;  // he holds cards, and may touch them
        bool mayDraw = false, mayMeld = false, mayLayOff = false, mayDiscard = false, mayKnock = false;
        bool chooses = false;       // a meld or a lay-off
        bool raisedWillDo = false;  // for that, or else for a discard
    };

    void init(float rowY);
    void show(const Situation& now);

    std::shared_ptr<Button> sort, meld, layOff, draw, discard, knock, confirm, cancel;

private:
    Vec2 placeInRow(int i, int n) const;

    float rowY_ = 0;
};

// In the type of this table's buttons.
std::shared_ptr<Node> addDummyCaption(Node& button, const std::string& text, float size = 28);
