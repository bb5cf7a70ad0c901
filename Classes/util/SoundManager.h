#pragma once

#include <map>
#include <string>

// Sound effects and background music, each with its switch.
class SoundManager {
public:
    // What is going on decides which music plays.
    enum Music {
        WaitingRoom = 1,
        LobbyRoom = 3,
        ClassRoom = 4,
        Shop = 5,
        QuestRoom = 6,
        Playing = 7,
        Arena = 8,
        Holiday = 10
    };

    static SoundManager& getInstance();

    // --- Effects.
    static int playSFX(const std::string& path, bool loop = false);  // an id; 0 while effects are off
    static void stopSFX(const std::string& path);                    // only what was started as a loop
    static void click() { playSFX("sounds/click.mp3"); }
    static void stopAllSFX();  // and no more of them
    static void setTurnOnSFX() { getInstance().effectsOn_ = true; }
    static void setTurnOffSFX() { getInstance().effectsOn_ = false; }
    static bool isSoundTurnOn() { return getInstance().effectsOn_; }
    static void setSoundVolume(float volume);

    // --- Music. The same again does not start anew unless forced; music of a table always does.
    static void playState(int music, bool forced = false);
    static void playMapMusic(int number);
    static void stopBackgroundMusic();
    static void setTurnOnMusic();
    static void setTurnOffMusic();
    static bool isMusicTurnOn() { return getInstance().musicOn_; }
    static void setMusicVolume(float volume);
    std::map<int, std::string> tracks;  // none yet: silence

    // --- Both switches, kept between runs.
    static void saveSetting();
    static void loadsetting();
    static void onPause();
    static void onResume();

private:
    bool effectsOn_ = true;
    std::map<std::string, int> loops_;  // the first of each path

    bool musicOn_ = true;
    int wanted_ = 0;
    int playing_ = 0;
    int map_ = 0;
};
