/*
 * Plays effects and music through Sound, subject to two switches held in the single manager.
 * playState() is the way to all music: it notes what is wanted even while music is off, so that
 * setTurnOnMusic() can start it later. The switches go to the settings in saveSetting(), which
 * onPause() calls too, and come back in loadsetting().
 */
#include "util/SoundManager.h"

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "engine/sound/Sound.h"

int SoundManager::playSFX(const std::string& path, bool loop) {
    SoundManager& manager = getInstance();
    if (!manager.effectsOn_) return Sound::none;
    const int id = Sound::play(path, loop);
    if (loop) {
        logs::debug("Play sfx = ", id, ", path = ", path);
        manager.loops_.try_emplace(path, id);
    }
    return id;
}

void SoundManager::stopSFX(const std::string& path) {
    const auto& loops = getInstance().loops_;
    const auto loop = loops.find(path);
    if (loop == loops.end()) return;
    logs::debug("Stop sfx = ", loop->second, ", path = ", path);
    Sound::stop(loop->second);
}

void SoundManager::stopAllSFX() {
    // Switched off before the stop, so that a later playSFX() stays silent until setTurnOnSFX().
    setTurnOffSFX();
    Sound::stopAll();
}

void SoundManager::setSoundVolume(float volume) {
    Sound::setVolume(volume);
}

void SoundManager::playState(int music, bool forced) {
    SoundManager& manager = getInstance();
    manager.wanted_ = music;
    // A table's music passes even when it is already playing, because map_ may have changed under
    // the same state.
    if (!manager.musicOn_ || (music == manager.playing_ && !forced && music != Playing)) return;
    manager.playing_ = music;
    if (music == Playing)
        Sound::playMusic("sound/music/Map_" + std::to_string(manager.map_) + "_Theme.mp3");
    else if (const auto track = manager.tracks.find(music); track != manager.tracks.end())
        Sound::playMusic(track->second);
}

void SoundManager::playMapMusic(int number) {
    // Set first, as playState() builds the file name from it: 3 gives Map_3_Theme.mp3.
    getInstance().map_ = number;
    playState(Playing);
}

void SoundManager::stopBackgroundMusic() {
    Sound::stopMusic();
}

void SoundManager::setTurnOnMusic() {
    getInstance().musicOn_ = true;
    // Forced, since playing_ still holds the state from before the music was switched off and
    // would count as the same again.
    playState(getInstance().wanted_, true);
}

void SoundManager::setTurnOffMusic() {
    getInstance().musicOn_ = false;
    stopBackgroundMusic();
}

void SoundManager::setMusicVolume(float volume) {
    Sound::setMusicVolume(volume);
}

void SoundManager::saveSetting() {
    Settings& settings = Stage::current().settings();
    settings.set("music", isMusicTurnOn());
    settings.set("sound", isSoundTurnOn());
    settings.set("setting", true);
}

void SoundManager::loadsetting() {
    const Settings& settings = Stage::current().settings();
    // While "setting" reads false, both switches are on, whatever the other two hold.
    const bool saved = settings.flag("setting");
    getInstance().musicOn_ = !saved || settings.flag("music");
    getInstance().effectsOn_ = !saved || settings.flag("sound");
}

void SoundManager::onPause() {
    Sound::pauseMusic();
    saveSetting();
}

void SoundManager::onResume() {
    if (isMusicTurnOn()) Sound::resumeMusic();
}
