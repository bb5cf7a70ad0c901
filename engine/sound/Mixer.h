#pragma once

#include <SDL2/SDL_mixer.h>

#include <array>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Worker.h"
#include "engine/sound/Sound.h"

// Plays through the sound card; where there is none, it is silent. Files are read once, by a thread of its
// own, which also starts what was waiting for them.
class Mixer : public SoundDevice {
public:
    Mixer();
    ~Mixer() override;

    int play(const std::string& path, bool loop, float gain) override;
    void stop(int id) override;
    void stopAll() override;
    void preload(const std::string& path) override;
    void setVolume(float volume) override;
    void playMusic(const std::string& path, bool loop) override;
    void stopMusic() override;
    void pauseMusic(bool paused) override;
    void setMusicVolume(float volume) override;
    void pause(bool paused) override;

private:
    using Music = std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)>;
    struct Voice {
        int id = Sound::none;
        bool loop = false;
        float gain = 1;
    };
    struct Effect {
        bool read = false;
        std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> chunk{nullptr, Mix_FreeChunk};  // none: broken
        std::vector<Voice> waiting;  // for the file to be read
        Time asked = -1;             // when it was last asked for, and the id it got
        int id = Sound::none;
    };

    Effect& effect(const std::string& path);
    void start(Effect& effect, const Voice& voice);
    void applyVolume(int channel);
    void applyMusicPause();

    bool open_ = false;
    std::mutex guard_;  // of all that follows but the worker
    std::map<std::string, Effect> effects_;
    std::array<Voice, 32> channels_;  // more at once are noise; what finds none free is not heard
    int lastId_ = Sound::none;
    float volume_ = 1;
    Music music_{nullptr, Mix_FreeMusic};
    unsigned musicWish_ = 0;  // the latest one counts when a file has been read
    bool musicPaused_ = false;
    bool paused_ = false;
    std::unique_ptr<Worker> worker_;
};
