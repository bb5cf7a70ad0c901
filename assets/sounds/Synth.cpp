/*
 * Mixes tones, noise and recordings into one buffer of samples and writes it as a WAV file. The
 * instruments compute one sample after another and pass it to add, which sums it into its place,
 * so they can overlap freely. Sums may go beyond 1, since only save brings them into range, on the
 * way out and without changing the buffer. Noise and random() draw on the same seed, so an extra
 * noise changes the random numbers that come after it.
 */
#include "Synth.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numbers>
#include <stdexcept>

namespace {

constexpr int rate = 44100;
constexpr double turn = 2 * std::numbers::pi;

// An overtone: how many times the pitch, how loud, and how much of the length it lasts.
struct Partial {
    double pitch, loudness, length;
};

// An instrument: its overtones and the seconds it takes to reach full loudness.
struct Voice {
    std::vector<Partial> partials;
    double attack;
};

// A bell of 440 Hz that rings for 1 s has its highest overtone at 2376 Hz, gone after 0.25 s. The
// voices are static, so the reference stays valid.
const Voice& voice(Synth::Body body) {
    static const Voice bell{{{1, 1, 1}, {2, 0.5, 0.7}, {2.76, 0.35, 0.5}, {5.4, 0.2, 0.25}}, 0.002};
    static const Voice wood{{{1, 1, 1}, {3.93, 0.35, 0.3}, {9.2, 0.12, 0.12}}, 0.002};
    static const Voice string{
        {{1, 1, 1}, {2, 0.55, 0.7}, {3, 0.35, 0.5}, {4, 0.2, 0.35}, {5, 0.12, 0.25}, {6, 0.07, 0.2}}, 0.003};
    static const Voice glass{{{1, 1, 1}, {2.32, 0.6, 0.8}, {4.25, 0.4, 0.6}, {6.63, 0.25, 0.4}}, 0.001};
    static const Voice pad{{{1, 1, 1}, {2, 0.25, 1}, {3, 0.08, 1}}, 0.12};
    switch (body) {
        case Synth::Body::Bell:
            return bell;
        case Synth::Body::Wood:
            return wood;
        case Synth::Body::String:
            return string;
        case Synth::Body::Glass:
            return glass;
        case Synth::Body::Pad:
            return pad;
    }
    throw std::logic_error("no such body");
}

// Up within the attack, then dying away; silent at the end of the length.
double swell(double time, double attack, double length, double decay = 5) {
    // With a decay of 5 the exponential alone would still be at 0.7 percent at the end and break
    // off there; the last factor draws the final 15 percent of the length down to zero. Length and
    // attack must be above 0.
    return std::min(time / attack, 1.0) * std::exp(-decay * time / length) *
           std::min((length - time) / (0.15 * length), 1.0);
}

// Lowest byte first, as WAV wants it: 44100 is 0xAC44 and becomes 0x44, 0xAC. Higher bytes than
// asked for are dropped.
void little(std::ostream& out, uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> 8 * i));
}

}  // namespace

double note(double semitones) {
    return 440 * std::exp2(semitones / 12);
}

Synth::Synth(double seconds, bool loops)
    : length(seconds), loops(loops), samples(static_cast<size_t>(std::lround(seconds * rate))) {}

double Synth::random() {
    // Meant to wrap at 32 bits. The low bits of such a generator repeat soonest, so the lowest
    // eight are left out; the result is below 1.
    seed = seed * 1664525 + 1013904223;
    return (seed >> 8) / double(1 << 24);
}

void Synth::add(double at, size_t sample, double value) {
    // The start is rounded once and the sample counted from there, so all overtones of a tone
    // begin together. `at` must not be negative.
    const size_t place = static_cast<size_t>(std::lround(at * rate)) + sample;
    if (place < samples.size()) {
        samples[place] += value;
    } else if (loops) {
        // In a loop of 441000 samples, number 441100 lands on 100. Without a loop it is dropped.
        samples[place % samples.size()] += value;
    }
}

void Synth::ring(Body body, double at, double pitch, double length, double loudness) {
    const Voice& voice = ::voice(body);
    for (const Partial& partial : voice.partials) {
        const double lasts = length * partial.length, step = turn * pitch * partial.pitch / rate;
        // Leaves out overtones above 19845 Hz. Beyond half the rate, 22050 Hz, they would come
        // back as wrong, lower tones.
        if (step > 0.9 * std::numbers::pi) continue;
        for (size_t i = 0; i < lasts * rate; ++i)
            add(at, i,
                loudness * partial.loudness * std::sin(step * i) *
                    swell(double(i) / rate, voice.attack, lasts));
    }
}

void Synth::glide(double at, double length, double from, double to, double loudness) {
    double phase = 0;
    for (size_t i = 0; i < length * rate; ++i) {
        const double time = double(i) / rate;
        // The phase is summed up because the pitch changes from sample to sample. It moves by
        // equal ratios: from 160 to 45 Hz it passes 85 Hz halfway. Both pitches must be above 0.
        phase += turn * from * std::pow(to / from, time / length) / rate;
        add(at, i, loudness * (std::sin(phase) + 0.2 * std::sin(2 * phase)) * swell(time, 0.005, length, 2));
    }
}

void Synth::noise(double at, double length, double pitch, double band, double loudness, double attack) {
    // A resonator with two poles; `gain` keeps narrow bands as loud as wide ones.
    const double radius = std::exp(-std::numbers::pi * band / rate), gain = std::sqrt(1 - radius * radius);
    const double turnBack = 2 * radius * std::cos(turn * pitch / rate);
    double last = 0, before = 0;
    for (size_t i = 0; i < length * rate; ++i) {
        // The resonator feeds on its own last two values, so the swell is applied only to what is
        // added to the buffer.
        const double now = gain * (2 * random() - 1) + turnBack * last - radius * radius * before;
        before = last;
        last = now;
        add(at, i, loudness * now * swell(double(i) / rate, attack, length));
    }
}

void Synth::replay(std::span<const double> recording, int itsRate) {
    for (size_t i = 0;; ++i) {
        // A recording at 22050 moves half a sample at a time: output 3 is at 1.5, midway between
        // its samples 1 and 2.
        const double place = double(i) * itsRate / rate;
        const auto before = static_cast<size_t>(place);
        // Blending needs the following sample too, so it ends one early; an empty recording adds
        // nothing.
        if (before + 1 >= recording.size()) return;
        add(0, i, std::lerp(recording[before], recording[before + 1], place - double(before)));
    }
}

void Synth::save(const std::filesystem::path& file, double peak) const {
    // Not 0, so that a silent buffer isn't divided by zero.
    double loudest = 1e-9;
    for (double sample : samples) loudest = std::max(loudest, std::abs(sample));
    const double fadeIn = 0.001 * rate, fadeOut = 0.02 * rate;

    const auto bytes = static_cast<uint32_t>(samples.size() * 2);
    std::ofstream out(file, std::ios::binary);
    out << "RIFF";
    // What follows this number: the other 36 bytes of the head, then the samples.
    little(out, 36 + bytes, 4);
    out << "WAVEfmt ";
    little(out, 16, 4);
    little(out, 1, 2);  // plain samples
    little(out, 1, 2);  // mono
    little(out, rate, 4);
    // Bytes in a second, then bytes and bits in a sample; they must agree with the two bytes
    // written below.
    little(out, rate * 2, 4);
    little(out, 2, 2);
    little(out, 16, 2);
    out << "data";
    little(out, bytes, 4);
    for (size_t i = 0; i < samples.size(); ++i) {
        // A loop gets no fades, as its end has to join its beginning without a dip.
        const double edge = loops ? 1 : std::min({1.0, i / fadeIn, double(samples.size() - 1 - i) / fadeOut});
        // A peak above 1 would overflow the 16 bits. The conversion to unsigned keeps the low 16
        // bits of negative samples as they are: -1 becomes 0xFFFF.
        little(out, static_cast<uint32_t>(std::lround(samples[i] / loudest * peak * edge * 32767)), 2);
    }
    if (!out) throw std::runtime_error("cannot write " + file.string());
}
