#pragma once

namespace practice {

struct Words {
    const char* vietnamese;
    const char* english;
};

// The language of what the portal says itself: answers, letters, pages. No message tells a server which one a
// client shows, so the portal is told when it is started.
//     guest.tell({{"evt", "13"}, {"Cmd", guest.lobby.say(notEnoughGold)}});
struct Speech {
    bool english = false;

    const char* operator()(const Words& words) const { return english ? words.english : words.vietnamese; }
};

constexpr Words notEnoughGold{"Bạn không đủ Gold.", "You don't have enough Gold."};

}  // namespace practice
