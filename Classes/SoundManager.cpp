/*
 * Plays sound effects while they are switched on, and keeps the ids of loops by path for stopSFX.
 */
#include "SoundManager.h"

#include "engine/Sound.h"

int SoundManager::playSFX(const std::string& path, bool loop) {
    SoundManager& manager = getInstance();
    if (!manager.effectsOn_) return Sound::none;
    const int id = Sound::play(path, loop);
    if (loop) manager.loops_.try_emplace(path, id);
    return id;
}

void SoundManager::stopSFX(const std::string& path) {
    const auto& loops = getInstance().loops_;
    if (const auto loop = loops.find(path); loop != loops.end()) Sound::stop(loop->second);
}

void SoundManager::setTurnOnSFX() {
    getInstance().effectsOn_ = true;
}

// Only blocks later playSFX calls; what is already playing goes on.
void SoundManager::setTurnOffSFX() {
    getInstance().effectsOn_ = false;
}
