#pragma once

#include "gui/lobby/LobbyParts.h"

class Button;

// The hall's bar: letters, free gold and the portal's page on the left, the prizes in the middle, rules,
// feedback and the best players on the right.
class BottomPanel : public BottomBar {
public:
    static std::shared_ptr<BottomPanel> create() { return make<BottomPanel>(); }
    void init();

    void refreshNotify();  // unread letters
    void checkVisible();   // the logo stands where prizes are switched off

private:
    std::shared_ptr<Button> mail_, gift_;
    std::shared_ptr<Node> logo_, unread_;
};
