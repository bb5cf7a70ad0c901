/*
 * Has espeak-ng say a caption into a temporary file, reads the samples back, cuts the quiet off
 * both ends and plays the rest into a Synth, which brings it to the common rate and loudness. Each
 * stage needs the one before it to be complete, and each failure ends in an exception.
 */
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "Synth.h"
#include "assets/Looks.h"

// Sounds that are words: a Vietnamese voice says the caption.

namespace {

namespace fs = std::filesystem;

constexpr int voiceRate = 22050;
// As 16 bits that is a value of up to 163 either way.
constexpr double silence = 0.005;  // of the loudest that a recording can be
constexpr double loudness = 0.5;

void speak(const std::string& words, const fs::path& file) {
    // After "--" a caption that starts with a dash is still taken as words and not as an option.
    const char* command[]{"espeak-ng", "-v",         "vi", "-s",          "140",
                          "-w",        file.c_str(), "--", words.c_str(), nullptr};
    pid_t voice = 0;
    if (posix_spawnp(&voice, command[0], nullptr, nullptr, const_cast<char**>(command), environ) != 0)
        throw std::runtime_error("espeak-ng can't be started; tools/need installs it");
    int status = 0;
    // The file is complete only when the process has ended. A status other than 0 covers both an
    // error code and death by a signal.
    if (waitpid(voice, &status, 0) != voice || status != 0) throw std::runtime_error("espeak-ng has failed");
}

// It writes 16 bits of one channel behind a head of 44 bytes.
std::vector<double> samplesOf(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    in.ignore(44);
    std::vector<double> samples;
    // The low byte comes first: 0x00 0x40 is 16384, which gives 0.5. A single byte left at the end
    // is dropped.
    for (unsigned char bytes[2]; in.read(reinterpret_cast<char*>(bytes), 2);)
        samples.push_back(static_cast<std::int16_t>(bytes[0] | bytes[1] << 8) / 32768.0);
    return samples;
}

// Returns a view into the caller's samples, which must outlive it. Pauses between words stay, and
// a recording that is quiet throughout comes back empty.
std::span<const double> withoutSilence(std::span<const double> samples) {
    while (!samples.empty() && std::abs(samples.front()) < silence) samples = samples.subspan(1);
    while (!samples.empty() && std::abs(samples.back()) < silence)
        samples = samples.first(samples.size() - 1);
    return samples;
}

}  // namespace

void drawSpeech(const Item& item, const fs::path& root) {
    const fs::path spoken = root / ".spoken.wav";  // with the dot it is none of the item's files
    speak(item.caption, spoken);
    const std::vector<double> samples = samplesOf(spoken);
    const std::span words = withoutSilence(samples);
    if (words.empty()) throw std::runtime_error("nothing is heard of \"" + item.caption + '"');
    // Synth would silently cut off what doesn't fit. The message gives the length needed: 33075
    // samples are 1.5 s.
    if (const double seconds = static_cast<double>(words.size()) / voiceRate; seconds > item.seconds)
        throw std::runtime_error('"' + item.caption + "\" needs seconds=" + std::to_string(seconds));

    Synth sound(item.seconds);
    sound.replay(words, voiceRate);
    sound.save(root / item.path, loudness);
}
