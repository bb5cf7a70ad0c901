#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

// A small set of instruments that play into one short mono recording. Times are in seconds, pitches in
// Hertz, loudness is 1 for the loudest part of a sound.
class Synth {
public:
    // A sound that loops lets what still rings at its end go on at its beginning.
    explicit Synth(double seconds, bool loops = false);

    enum class Body { Bell, Wood, String, Glass, Pad };
    void ring(Body body, double at, double pitch, double length, double loudness = 1);
    // A tone that glides from one pitch to another.
    void glide(double at, double length, double from, double to, double loudness = 1);
    // A rustle, hiss or thud: noise around a pitch; the narrower the band, the more of a tone it has.
    void noise(double at, double length, double pitch, double band, double loudness = 1,
               double attack = 0.002);
    // A recording of so many samples a second, from the beginning on.
    void replay(std::span<const double> recording, int itsRate);

    double seconds() const { return length; }
    double random();  // 0 to 1, the same numbers for every sound

    // Brings the loudest moment to `peak` and rounds off both ends, so that nothing clicks.
    void save(const std::filesystem::path& file, double peak) const;

private:
    void add(double at, size_t sample, double value);

    const double length;
    const bool loops;
    std::vector<double> samples;
    uint32_t seed = 1;
};

// Semitones above the A of 440 Hertz.
double note(double semitones);
