#pragma once

#include "gui/velo/MenuPopup.h"

// What is behind the top bar's gear in the Velo edition: five entries, each of which takes the menu's place.
class SettingView_Velo : public MenuPopup {
public:
    static std::shared_ptr<SettingView_Velo> create() { return make<SettingView_Velo>(); }
    void init();
};
