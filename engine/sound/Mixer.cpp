/*
 * Turns requests for sounds into voices on a fixed set of mixer channels, with one more stream for
 * music. A request finds or creates the entry for its path. If the file has been read, the voice
 * starts at once, otherwise it waits there until the worker has loaded the file. The caller and
 * the worker share the entries, the channels and the music under one lock, while loading itself
 * happens outside it. Music requests are numbered, so that a slow load can tell that it has been
 * overtaken.
 */
#include "engine/sound/Mixer.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

namespace {

// From 0..1 to the library's whole steps: 0.5 gives 64 of 128, and anything outside the range is
// clamped first.
int level(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

void complain(const std::string& path) {
    logs::once(LogLevel::Warning, "no sound, or a broken one: " + path);
}

// Opened as bytes, so that the mixer goes by what the file holds and not by its ending.
SDL_RWops* bytes(const std::filesystem::path& file) {
    return SDL_RWFromFile(file.c_str(), "rb");
}

}  // namespace

Mixer::Mixer() {
    open_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    if (!open_) {
        logs::warning("no sound card: ", SDL_GetError());
        return;
    }
    // As many as channels_ has entries, since a channel's number is also its index there.
    Mix_AllocateChannels(static_cast<int>(channels_.size()));
    // Made only when the device is open, so whatever hands it work returns early when open_ is
    // false.
    worker_ = std::make_unique<Worker>();
}

Mixer::~Mixer() {
    // The worker goes first, because its jobs use the effects and the music. Then the channels are
    // given up before the chunks they play are freed, and all is freed before the device closes.
    worker_ = nullptr;
    if (open_) {
        Mix_AllocateChannels(0);
        effects_.clear();
        music_ = nullptr;
        Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// The caller holds guard_. A path is looked up and loaded only the first time; a missing file
// stays as an entry that is read but has no chunk, which play() answers with Sound::none.
Mixer::Effect& Mixer::effect(const std::string& path) {
    const auto [found, isNew] = effects_.try_emplace(path);
    Effect& effect = found->second;
    if (!isNew) return effect;
    const auto file = Files::find(path);
    if (file.empty()) {
        complain(path);
        effect.read = true;
        return effect;
    }
    // The job may keep a reference to the effect: a map does not move its entries, and they are
    // erased only in the destructor.
    worker_->run([this, &effect, path, file] {
        Mix_Chunk* const chunk = Mix_LoadWAV_RW(bytes(file), 1);
        if (!chunk) complain(path);
        // Locked only after loading, so that play() need not wait for the disk.
        std::lock_guard lock(guard_);
        effect.chunk.reset(chunk);
        effect.read = true;
        for (const Voice& voice : effect.waiting) start(effect, voice);
        effect.waiting.clear();
    });
    return effect;
}

int Mixer::play(const std::string& path, bool loop, float gain) {
    if (!open_) return Sound::none;
    std::lock_guard lock(guard_);
    Effect& effect = this->effect(path);
    if (effect.read && !effect.chunk) return Sound::none;
    // Fifty cards dealt in one frame are one sound: fifty on top of each other would only be loud.
    const Time now = Stage::current().clock().now();
    // The repeated request gets the id of the first, so stop() works for either caller. Loops are
    // exempt and get a voice each.
    if (!loop && effect.asked == now) return effect.id;
    const Voice voice{++lastId_, loop, gain};
    if (!loop) {
        effect.asked = now;
        effect.id = voice.id;
    }
    if (effect.read)
        start(effect, voice);
    else
        effect.waiting.push_back(voice);
    return voice.id;
}

void Mixer::start(Effect& effect, const Voice& voice) {
    if (!effect.chunk) return;
    for (int channel = 0; channel < static_cast<int>(channels_.size()); ++channel) {
        // A paused channel still counts as playing, so a voice held by pause() does not lose its
        // place.
        if (Mix_Playing(channel)) continue;
        channels_[channel] = voice;
        // Needs the voice in channels_ for its gain, and comes before the start so that no moment
        // is heard at the channel's former volume.
        applyVolume(channel);
        Mix_PlayChannel(channel, effect.chunk.get(), voice.loop ? -1 : 0);
        // Pausing works only on a channel that is in use, hence after the start. It holds back
        // effects that begin while everything is paused.
        if (paused_) Mix_Pause(channel);
        return;
    }
}

void Mixer::stop(int id) {
    std::lock_guard lock(guard_);
    for (auto& [path, effect] : effects_) {
        // Its file may still be loading; without this the voice would start after it was stopped.
        std::erase_if(effect.waiting, [id](const Voice& voice) { return voice.id == id; });
        if (effect.id == id) effect.asked = -1;  // may be heard again in this same frame
    }
    for (int channel = 0; channel < static_cast<int>(channels_.size()); ++channel)
        if (channels_[channel].id == id) Mix_HaltChannel(channel);
}

void Mixer::stopAll() {
    std::lock_guard lock(guard_);
    for (auto& [path, effect] : effects_) {
        effect.waiting.clear();
        effect.asked = -1;
    }
    Mix_HaltChannel(-1);
}

void Mixer::preload(const std::string& path) {
    if (!open_) return;
    std::lock_guard lock(guard_);
    effect(path);
}

void Mixer::setVolume(float volume) {
    std::lock_guard lock(guard_);
    volume_ = volume;
    for (int channel = 0; channel < static_cast<int>(channels_.size()); ++channel) applyVolume(channel);
}

void Mixer::applyVolume(int channel) {
    Mix_Volume(channel, level(volume_ * channels_[channel].gain));
}

void Mixer::playMusic(const std::string& path, bool loop) {
    if (!open_) return;
    // Comes before the file is looked for, so a missing piece leaves silence and not the former
    // music. It also raises musicWish_, and the job below remembers the new number.
    stopMusic();
    const auto file = Files::find(path);
    if (file.empty()) return complain(path);
    worker_->run([this, path, file, loop, wish = musicWish_] {
        Music music(Mix_LoadMUS_RW(bytes(file), 1), Mix_FreeMusic);
        if (!music) return complain(path);
        std::lock_guard lock(guard_);
        // With a asked for as 1 and b as 2 before a is loaded, a finds 2 here and is dropped. A
        // stopMusic() in between has the same effect.
        if (wish != musicWish_) return;
        music_ = std::move(music);
        // Here 1 means once, whereas for the channels in start() 0 does.
        Mix_PlayMusic(music_.get(), loop ? -1 : 1);
        applyMusicPause();
    });
}

void Mixer::stopMusic() {
    std::lock_guard lock(guard_);
    ++musicWish_;
    musicPaused_ = false;
    music_ = nullptr;
}

void Mixer::pauseMusic(bool paused) {
    std::lock_guard lock(guard_);
    musicPaused_ = paused;
    applyMusicPause();
}

// There are two reasons to pause, the game's and the application's, and music runs only when
// neither holds. Coming back into sight thus does not wake music that the game had paused.
void Mixer::applyMusicPause() {
    if (musicPaused_ || paused_)
        Mix_PauseMusic();
    else
        Mix_ResumeMusic();
}

void Mixer::setMusicVolume(float volume) {
    Mix_VolumeMusic(level(volume));
}

void Mixer::pause(bool paused) {
    std::lock_guard lock(guard_);
    paused_ = paused;
    if (paused)
        Mix_Pause(-1);
    else
        Mix_Resume(-1);
    applyMusicPause();
}
