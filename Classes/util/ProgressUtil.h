#pragma once

#include "engine/Node.h"

// The busy overlay: eats every touch while something is waited for, and gives up after a while.
class ProgressUtil : public Layer {
public:
    static constexpr int shownTag = 30;
    static constexpr int shownZ = 100001;

    // Over the running scene.
    static void show();
    static void close();
    static bool isShown();
};
