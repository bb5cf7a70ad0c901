#pragma once

#include <array>

#include "gui/table/seat/SeatView.h"

// How a game's rectangular seats look.
struct SeatLook {
    const char* frame = "img/xocdia/avtthuong.png";
    const char* vipFrame = "img/xocdia/avtvip.png";
    const char* vipBorder = "img/xocdia/avatarborder.png";
    const char* hostMark = "img/host.png";  // or none
    float scale = 0.82f;                    // in a window 1280 wide; it grows half as fast as the window
    bool points = false;                    // a line of points under the gold, for which all else makes room
    RingLook ring = {.fills = false, .reversed = true, .scale = 1.05f};

    static SeatLook withPoints();  // the taller seat
};

// The rectangular seat: a framed picture under the name and five stars, the gold along its lower edge. Its
// size is the frame's.
class PlayerView : public SeatView {
public:
    static std::shared_ptr<PlayerView> create(const SeatLook& look = {}) { return make<PlayerView>(look); }
    void init(const SeatLook& look = {});

    void setStar(int vipLevel) override;
    void setPoint(int points);
    void showWinnerImage(const std::string& text);

private:
    SeatLook seatLook_;
    std::shared_ptr<Sprite> frame_, vipBorder_;
    std::array<std::shared_ptr<Sprite>, 5> stars_;
    std::shared_ptr<Label> points_, winner_;
};
