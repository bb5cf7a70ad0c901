/*
 * Plays sounds through the real SDL mixer with a dummy driver and reads the result as numbers.
 * Each sound file is a constant height, so what is mixed adds up: 1000 and 300 together are heard
 * as 1300. A callback on the mixer's own thread notes the loudest sample of each piece, and the
 * tests step the stage until hear finds the number they want. What both threads touch is therefore
 * locked or atomic.
 */
#include "engine/sound/Sound.h"

#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <mutex>
#include <vector>

#include "engine/base/Log.h"
#include "support/Folder.h"
#include "support/TestStage.h"

namespace {

constexpr int rate = 44100;

// A tenth of a second of one height, so that what is mixed can be read off as a number.
std::string beep(std::int16_t height) {
    const std::vector<std::int16_t> samples(rate / 10, height);
    const auto size = static_cast<std::uint32_t>(samples.size() * 2);
    const struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        std::uint32_t rest;
        char kind[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t headSize = 16;
        std::uint16_t plain = 1, channels = 1;
        std::uint32_t samplesPerSecond = rate, bytesPerSecond = rate * 2;
        std::uint16_t bytesPerSample = 2, bits = 16;
        char data[4] = {'d', 'a', 't', 'a'};
        std::uint32_t dataSize;
    } head{.rest = 36 + size, .dataSize = size};
    // The struct is copied as it lies in memory, so padding between its fields would spoil the
    // file.
    static_assert(sizeof head == 44);
    std::string file(sizeof head + size, 0);
    std::memcpy(file.data(), &head, sizeof head);
    std::memcpy(file.data() + sizeof head, samples.data(), size);
    return file;
}

// The mixer itself, on a sound card that only keeps time.
struct Sounds : testing::Test {
    static inline std::mutex guard;           // of the next one
    static inline std::vector<int> loudness;  // of each piece mixed
    static inline std::atomic<int> loudest;   // of all
    // Grows with each piece that sounds and falls back to 0 at the first silent one, so it is the
    // current stretch, not a record.
    static inline std::atomic<int> longest;   // milliseconds of sound without a pause

    Folder assets;
    struct LoudStage : TestStage {
        explicit LoudStage(const Folder& assets) : TestStage({1280, 720}, {}, assets.path) {
            sound_ = nullptr;  // the stage makes the real one
        }
    };
    std::unique_ptr<LoudStage> stage;

    void SetUp() override {
        // SDL reads this when the sound is opened, so it must be set before the stage is made.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        assets.write("beep.mp3", beep(1000));  // not what its name says
        assets.write("other.mp3", beep(300));
        assets.write("broken.mp3", "no sound at all");
        stage = std::make_unique<LoudStage>(assets);
        loudness.clear();
        loudest = longest = 0;
        Sound::preload("other.mp3");
        Mix_SetPostMix(
            [](void*, Uint8* bytes, int size) {
                const auto* samples = reinterpret_cast<const std::int16_t*>(bytes);
                const int now = *std::max_element(samples, samples + size / 2);
                std::lock_guard lock(guard);
                loudness.push_back(now);
                loudest = std::max<int>(loudest, now);
                // Four bytes are one moment of two channels at 16 bits: 4096 bytes are 1024
                // moments, or 23 milliseconds.
                longest = now ? longest + size / 4 * 1000 / rate : 0;
            },
            nullptr);
    }

    // Waits for it, and forgets what was heard before.
    [[nodiscard]] bool hear(int wanted) {
        return stage->until([=] {
            std::lock_guard lock(guard);
            const auto found = std::find(loudness.begin(), loudness.end(), wanted);
            if (found == loudness.end()) return false;
            // The piece found stays in the list. So hear(1000) followed by hear(0) asks for
            // silence after the sound, not before it.
            loudness.erase(loudness.begin(), found);
            return true;
        });
    }
};

TEST_F(Sounds, SixtyInOneFrameAreHeardOnce) {
    for (int i = 0; i < 60; ++i) Sound::play("beep.mp3");
    EXPECT_TRUE(hear(1000));
    EXPECT_TRUE(hear(0));
    // Two of them mixed would already have reached 2000.
    EXPECT_EQ(loudest, 1000);
}

TEST_F(Sounds, WhatWasStoppedCanBeHeardAgainInTheSameFrame) {
    // Equal sounds in one frame are merged, but a stopped one must not swallow the next.
    Sound::stop(Sound::play("beep.mp3"));
    Sound::play("beep.mp3");
    EXPECT_TRUE(hear(1000));
    EXPECT_TRUE(hear(0));
    Sound::play("beep.mp3");
    Sound::stopAll();
    Sound::play("beep.mp3");
    EXPECT_TRUE(hear(1000));
}

TEST_F(Sounds, ALoopGoesOnUntilItIsStopped) {
    const int id = Sound::play("beep.mp3", true, 0.5);
    Sound::play("other.mp3");
    // Half of 1000 from the loop and 300 from the other sound; once that has ended, 500 remains.
    EXPECT_TRUE(hear(800));
    EXPECT_TRUE(hear(500));
    // One beep lasts 100 milliseconds, so more than 400 without a pause means that it was repeated
    // without gaps.
    EXPECT_TRUE(stage->until([] { return longest > 400; }));
    stage->pause();
    EXPECT_TRUE(hear(0));
    stage->resume();
    EXPECT_TRUE(hear(500));
    Sound::stop(id);
    EXPECT_TRUE(hear(0));
}

TEST_F(Sounds, MusicPlaysBesideTheEffects) {
    Sound::playMusic("beep.mp3");
    EXPECT_TRUE(stage->until([] { return longest > 400; }));
    Sound::play("other.mp3");
    EXPECT_TRUE(hear(1300));
    Sound::playMusic("other.mp3");
    // The new music replaces the old; both together would give 1300.
    EXPECT_TRUE(hear(300));
    Sound::stopMusic();
    EXPECT_TRUE(hear(0));
}

TEST_F(Sounds, WhatIsMissingOrBrokenIsSilenceAndOneLine) {
    std::atomic<int> lines = 0;
    logs::setSink([&](LogLevel, const std::string&) { ++lines; });
    // Each file is asked for three times, twice as an effect and once as music, and may be
    // reported once.
    for (const char* path : {"none.mp3", "broken.mp3"}) {
        Sound::play(path);
        stage->step(1);
        Sound::play(path);
        Sound::playMusic(path);
    }
    EXPECT_TRUE(stage->until([&] { return lines >= 2; }));
    Sound::play("beep.mp3");
    EXPECT_TRUE(hear(1000));
    logs::setSink(nullptr);
    EXPECT_EQ(lines, 2);
}

TEST_F(Sounds, WithoutASoundCardThereIsSilence) {
    // Assigning directly would build the new stage while the old one still exists.
    stage = nullptr;
    setenv("SDL_AUDIODRIVER", "none such", 1);
    stage = std::make_unique<LoudStage>(assets);
    // Even a loop gets no id here, and the calls below have nothing to act on; they only must not
    // crash.
    EXPECT_EQ(Sound::play("beep.mp3", true), Sound::none);
    Sound::playMusic("beep.mp3");
    Sound::stopAll();
    stage->pause();
    stage->resume();
}

}  // namespace
