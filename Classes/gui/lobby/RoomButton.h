#pragma once

#include <memory>

#include "engine/scene/ProgressTimer.h"
#include "engine/widgets/Button.h"
#include "network/TableData.h"

// A tier of rooms, with a bar that tells how full it is.
class RoomButton : public Button {
public:
    static std::shared_ptr<RoomButton> create(int number) { return make<RoomButton>(number); }
    void init(int number);

    void setChosen(bool chosen);
    void showFill(const RoomInfo& room);  // once; then it stays

private:
    int number_ = 0;
    std::shared_ptr<ProgressTimer> fill_;
};
