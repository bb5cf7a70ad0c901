#pragma once

#include <functional>
#include <memory>

#include "engine/widgets/CheckBox.h"

// Asks in the last round how the melds are to be laid down. Unless the player chooses to do it by hand, it
// tells the server to: by OK, by its cross or the back key, after ten seconds, or when the hand is over. The
// table beside it still takes touches.
class PhomPopupHaBai : public Layer {
public:
    void init(std::function<void()> choseByHand, std::function<bool()> handIsOver);

    std::shared_ptr<CheckBox> automatic, byHand;
    std::shared_ptr<Button> ok, cross;

private:
    void sendHaBaiTuDong();
};
