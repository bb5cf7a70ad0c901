#pragma once

#include "engine/scene/Label.h"
#include "gui/pokdeng/SideBet.h"
#include "util/OnTopObjectUtil.h"

// Somebody offers the player a side bet. Only a yes is sent.
class ConfirmBienGioiView : public OnTopObjectUtil {
public:
    void init();
    void setData(const SideBet& offer);  // a newer one replaces the last

private:
    void accept();

    SideBet offer_;
    std::shared_ptr<Label> question_;
};
