#pragma once

#include <functional>
#include <map>
#include <memory>

#include "util/OnTopObjectUtil.h"

// What a player may wait for. Each wait ends with its own answer.
enum class Wait {
    Login,  // until the profile has come
    Tables,
    Seat,
    Letters,
    GoldLetters,
    TakenGold,  // out of letters
    Transfer,   // also into the safe
    LotteryBet,
    Avatar,
    Guests,  // whom to invite
    Football,
    Ranking,
    Card,  // of a telephone company
    // The player goes on meanwhile.
    FootballBet,
    Password,
};

// The busy overlay covers the screens while the player waits for anything. Whoever asks says for what, and
// only that answer ends the wait, or its time-out: a list of tables that comes late uncovers no transfer.
//     ProgressUtil::show(Wait::Tables);
class ProgressUtil : public OnTopObjectUtil {
public:
    static constexpr int shownTag = 30;
    static constexpr int shownZ = 99998;  // under dialogs: one may be the only way on

    static void show(Wait what);
    static void close(Wait what);
    static void close();  // the session is over; or he has a seat, and the rest may come behind his back
    static bool isShown();
    static bool awaits(Wait what);
    // What he reads when nothing came, in place of "weak_connection".
    static void explain(Wait what, const char* textKey);

    // For a web request: until the callback that holds what is returned has gone.
    [[nodiscard]] static std::shared_ptr<void> showWhileHeld();

    void init();  // by itself it waits for nothing: for a screen that goes on whatever happens

    // Told where the program is put together.
    struct Report {
        static Report& getInstance();
        std::function<void()> unanswered;
    };

private:
    struct Waiting {
        Running patience;
        const char* regret;
    };

    static std::shared_ptr<ProgressUtil> onScene();
    void begin(int wait);
    void end(int wait);
    void giveUp(int wait);

    std::map<int, Waiting> waits_;  // by their Wait; web requests have numbers below 0
    int requests_ = 0;
};
