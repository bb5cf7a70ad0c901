#pragma once

#include <map>
#include <string>

// Sound effects, and music for whoever will want it.
class SoundManager {
public:
    static SoundManager& getInstance();

    // An id for the engine; 0 while effects are off.
    static int playSFX(const std::string& path, bool loop = false);
    static void stopSFX(const std::string& path);  // only what was started as a loop
    static void setTurnOnSFX();
    static void setTurnOffSFX();

private:
    bool effectsOn_ = true;
    std::map<std::string, int> loops_;  // the first of each path
};
