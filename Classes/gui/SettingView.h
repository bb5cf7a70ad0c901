#pragma once

#include "util/OnTopObjectUtil.h"

// What is behind every gear: three switches, and the ways out. At a table the player stays seated: log-out
// and reconnect are only noted for the next time.
class SettingView : public OnTopObjectUtil {
public:
    void init();

private:
    void initMenu(Node& panel);
    void close();
};
