#pragma once

#include <string>

// Sound effects and background music by asset path. A missing sound is silence.
class Sound {
public:
    static constexpr int none = 0;

    static int play(const std::string& path, bool loop = false, float gain = 1);  // an id for stop()
    static void stop(int id);
    static void stopAll();
    static void preload(const std::string& path);
    static void setVolume(float volume);  // of the effects, 0 to 1

    static void playMusic(const std::string& path, bool loop = true);
    static void stopMusic();
    static void pauseMusic();
    static void resumeMusic();
    static void setMusicVolume(float volume);
};

// Who makes the noise: the mixer, or a test that writes down what would be heard.
class SoundDevice {
public:
    virtual ~SoundDevice() = default;
    virtual int play(const std::string& path, bool loop, float gain) = 0;
    virtual void stop(int id) = 0;
    virtual void stopAll() = 0;
    virtual void preload(const std::string& path) = 0;
    virtual void setVolume(float volume) = 0;
    virtual void playMusic(const std::string& path, bool loop) = 0;
    virtual void stopMusic() = 0;
    virtual void pauseMusic(bool paused) = 0;
    virtual void setMusicVolume(float volume) = 0;
    virtual void pause(bool paused) = 0;  // the whole application is out of sight
};
