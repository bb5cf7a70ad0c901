/*
 * Passes each call on to the sound device of the current stage and keeps nothing itself.
 */
#include "engine/sound/Sound.h"

#include "engine/scene/Stage.h"

namespace {
// Looked up anew for every call, so a sound goes to the stage that is current at that moment, and
// there must be one.
SoundDevice& device() {
    return Stage::current().sound();
}
}  // namespace

int Sound::play(const std::string& path, bool loop, float gain) {
    return device().play(path, loop, gain);
}
void Sound::stop(int id) {
    device().stop(id);
}
void Sound::stopAll() {
    device().stopAll();
}
void Sound::preload(const std::string& path) {
    device().preload(path);
}
void Sound::setVolume(float volume) {
    device().setVolume(volume);
}

void Sound::playMusic(const std::string& path, bool loop) {
    device().playMusic(path, loop);
}
void Sound::stopMusic() {
    device().stopMusic();
}
// Pausing and resuming are one call of the device, told apart by the flag.
void Sound::pauseMusic() {
    device().pauseMusic(true);
}
void Sound::resumeMusic() {
    device().pauseMusic(false);
}
void Sound::setMusicVolume(float volume) {
    device().setMusicVolume(volume);
}
