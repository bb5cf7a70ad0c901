#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/widgets/Button.h"

// The buttons that every table has. They only stand there: the table says which show, and what they do.
class TableButtons {
public:
    struct Face {
        const char* picture;
        std::optional<Vec2> at = {};  // none: in its corner, or in the middle of the window
    };
    struct Look {
        Face back{"img/button/ombrel_button_back.png"};
        Face settings{"img/button/2_09.png"};
        Face chat{"img/button/2_43.png"};
        Face ready{"img/button/button1.png"};
        Face start{"img/button/button1.png"};
        const char* invite = "img/xocdia/ombrel_invite.png";
        bool backPlate = true;  // a dark one behind the button
        bool chatPlate = true;  // and one behind chat and settings
        bool clicks = false;    // a press is heard
        int z = 70;
        bool greyWithBack = false;  // chat and settings, which go on working
    };

    TableButtons() = default;
    TableButtons(Node& table, const Look& look, const std::vector<Vec2>& places);

    void showInvites(const std::vector<int>& places) const;  // on these, and on no others

    std::shared_ptr<Button> back, settings, chat, ready, start;
    std::vector<std::shared_ptr<Button>> invites;  // one for each place
};
