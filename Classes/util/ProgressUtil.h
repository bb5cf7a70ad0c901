#pragma once

#include <functional>
#include <optional>

#include "util/OnTopObjectUtil.h"

// The busy overlay: covers the window while an answer is awaited, and gives up after a while.
class ProgressUtil : public OnTopObjectUtil {
public:
    static constexpr int shownTag = 30;
    static constexpr int shownZ = 100001;

    // Over the running scene; a new one replaces the old. On the login screen it may end with an attempt to
    // reconnect. What is returned is for whoever wants to close no other.
    static std::weak_ptr<Node> show(bool reconnects = true);
    static void close();
    static bool isShown();

    void init();  // by itself it doesn't give up: for a screen that goes on whatever happens

    // What it can't know of itself, handed in where the program is put together.
    struct Login {
        static Login& getInstance();
        std::function<std::optional<double>()> patience;  // on the login screen; elsewhere none
        std::function<bool()> reconnect;                  // false where nobody logs in
        std::function<void()> unanswered;                 // elsewhere
    };

private:
    void wait(bool reconnects);
    void giveUp();

    bool reconnects_ = true;
};
