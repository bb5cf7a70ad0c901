#pragma once

#include <memory>

#include "util/OnTopObjectUtil.h"

class EditBox;

// The way to a table whose number the player knows.
class FindTablePopup : public OnTopObjectUtil {
public:
    static void show();
    void init();

private:
    void join();

    std::shared_ptr<EditBox> number_;
};
