#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

class Button;

// How the menu fits around a kind of seat.
struct MenuLook {
    const char* seat = "img/xocdia/avtthuong.png";  // only measured
    float shoulders = 0.74f;                        // how high the second and fifth item stand, in seats
    float inset = 0.1f;                             // of the two on top, in items
    bool itemsScale = false;                        // with the seat
    // It turns away from an edge of the window that is nearer than these parts of the window.
    float side = 0.05f, top = 0.05f;
    bool topFirst = false;  // in a corner

    static constexpr MenuLook round(const char* seat = "img/circle_avatar/avatar_test.png",
                                    float inset = 0.1f) {
        return {seat, 1, inset, true, 0.15f, 0.2f, true};
    }
};

// The menu around another player's seat: six things to throw at him and, for the host between hands, a button
// that sends him away. Any touch closes it.
class ThowItemView : public Node {
public:
    static constexpr int shownTag = 93;

    // For the player that the seat is named after. There is one at a time.
    static void open(const Node& seat, const MenuLook& look);
    void init(const Node& seat, const MenuLook& look);

private:
    std::shared_ptr<Button> addButton(const std::string& picture, Vec2 place);
    void sendData(const std::string& code);
    void onKickClick();
    void removeView();

    std::string target_;
    std::vector<std::shared_ptr<Button>> buttons_;
};
