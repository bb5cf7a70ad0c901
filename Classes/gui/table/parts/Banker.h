#pragma once

#include <string>

#include "util/Json.h"

// Who holds the bank, in the games where all play against one. The server calls him "dealer".
// Player::isBanker is the truth; no second name is kept.
class Banker {
public:
    bool announcesAbsent = false;  // a name that nobody has clears the bank; true: a popup names him anyway

    // "startdealer" names him silently, "dealer" and "canceldealer" with a popup. False for any other event.
    bool receive(const std::string& event, const json::Value& message) const;
    bool isOwn() const;
    void ask() const;  // for the bank, or to be rid of it

private:
    bool giveTo(const std::string& name) const;  // false: nobody has it now
};
