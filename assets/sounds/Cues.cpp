/*
 * Turns a caption such as "rattle 2" into a recorded sound. drawSound splits it into a name and a
 * number, finds the name in the table of cues, and hands a fresh Synth to that cue's function,
 * which only adds tones and noises to it. Saving comes last and scales the whole to the loudness
 * in the table, so loudness inside a cue function is relative to its other parts. Whatever a cue
 * plays past the end of its recording is lost, except in the music, which loops.
 */
#include <cmath>
#include <stdexcept>

#include "Synth.h"
#include "assets/Looks.h"

// What is heard when: the caption of a sound names its cue, with a number where several belong together.

namespace {

using Body = Synth::Body;

// Steps of a scale without half tones: whatever sounds together sounds well.
double step(int steps) {
    // Five steps make an octave: step(0) is note(-9), about 262 Hz, and step(5) is note(3), about
    // 523 Hz. Steps must not be negative, as the remainder would then index before the table.
    constexpr int scale[] = {0, 2, 4, 7, 9};
    return note(-9 + 12 * (steps / 5) + scale[steps % 5]);
}

void tune(Synth& sound, Body body, std::initializer_list<int> steps, double apart, double ringing,
          double at = 0) {
    // Notes start `apart` seconds after one another however long they ring, so they overlap when
    // `ringing` is longer. The loop variable hides the function note(), which is reached through
    // step() here.
    for (int note : steps) {
        sound.ring(body, at, step(note), ringing);
        at += apart;
    }
}

// Things

void click(Synth& sound, int) {
    sound.ring(Body::Wood, 0, 900, 0.07);
}

void clap(Synth& sound, double at, double loudness) {  // a card on the table
    sound.noise(at, 0.05, 2600, 3000, 0.8 * loudness, 0.001);
    sound.noise(at, 0.11, 320, 260, loudness, 0.001);
}
void card(Synth& sound, int) {
    // Starting 5 ms in keeps the slap clear of the 1 ms that save fades in.
    clap(sound, 0.005, 1);
}
void draw(Synth& sound, int) {  // off the pile: a short rub, then the card snaps free
    sound.noise(0, 0.2, 3800, 2400, 0.7, 0.09);
    sound.noise(0.15, 0.06, 2400, 2500, 0.8, 0.001);
}
void fold(Synth& sound, int) {
    sound.noise(0, 0.26, 1500, 1400, 0.7, 0.06);
    sound.noise(0.15, 0.12, 200, 200, 0.8, 0.002);
}
void flicks(Synth& sound, int) {  // many cards, quickly
    const double apart = sound.seconds() > 0.5 ? 0.075 : 0.05;
    // A flick is over 0.06 s after its start, so the last one still fits. In 0.4 s there are
    // seven, from 0 to 0.3.
    for (double at = 0; at < sound.seconds() - 0.08; at += apart) {
        sound.noise(at, 0.05, 3000 + 800 * sound.random(), 2600, 0.8, 0.004);
        sound.noise(at + 0.01, 0.05, 500, 400, 0.4, 0.001);
    }
}

void clink(Synth& sound, double at, double pitch, double loudness) {  // one coin
    sound.ring(Body::Glass, at, pitch, 0.28, loudness);
    sound.noise(at, 0.02, 6000, 4000, 0.4 * loudness, 0.001);
}
void coin(Synth& sound, int) {
    clink(sound, 0, 2100, 0.7);
    clink(sound, 0.07, 2800, 1);
}
void coins(Synth& sound, int) {
    // A clink rings for 0.28 s, so the last may lose up to 0.03 s of its tail, where it has nearly
    // died away.
    for (double at = 0; at < sound.seconds() - 0.25; at += 0.05 + 0.03 * sound.random())
        clink(sound, at, 1900 + 1300 * sound.random(), 0.5 + 0.5 * sound.random());
}
void chip(Synth& sound, double at, double loudness) {  // clay, not metal
    sound.ring(Body::Wood, at, 1450 + 300 * sound.random(), 0.07, loudness);
    sound.noise(at, 0.03, 3200, 1800, 0.6 * loudness, 0.001);
}
void oneChip(Synth& sound, int) {
    chip(sound, 0, 1);
    chip(sound, 0.06, 0.5);
}
void chips(Synth& sound, int) {
    for (double at = 0; at < sound.seconds() - 0.15; at += 0.03 + 0.04 * sound.random())
        chip(sound, at, 0.4 + 0.6 * sound.random());
}

void tick(Synth& sound, int) {
    sound.ring(Body::Wood, 0, 1760, 0.08);
    sound.ring(Body::Wood, 0.2, 1320, 0.1, 0.8);
}
void wheel(Synth& sound, int) {  // pegs run past the pointer: slow, fast, slow, as the wheel turns
    double at = 0, passed = 0;
    // Half a cosine wave carries the wheel past 84 pegs in 6 s. The first peg comes after about
    // 0.42 s, and in the middle some 22 pass in a second, 45 ms apart, so steps of 1 ms are fine
    // enough to tell them apart.
    for (; at < 6; at += 0.001) {
        const double turned = 84 * (1 - std::cos(at / 6 * 3.14159265)) / 2;
        if (turned < passed + 1) continue;
        // Rounded down to the whole peg, so that the next tick waits for the next whole number and
        // lateness doesn't add up.
        passed = std::floor(turned);
        sound.ring(Body::Wood, at, 1050, 0.05, 0.8);
        sound.noise(at, 0.015, 3500, 2500, 0.5, 0.001);
    }
    // Heard only in a recording longer than 6 s; it takes 6.9 s to ring out.
    sound.ring(Body::Bell, 6, step(7), 0.9, 0.7);
}
// A caption without a number arrives as 0 and sounds like the dice, as does any number but 1.
void rattle(Synth& sound, int things) {  // 1: coins under a bowl, 2: dice in a cup
    for (double at = 0; at < sound.seconds() - 0.15; at += 0.025 + 0.05 * sound.random()) {
        // to and fro, four times a second
        const double swing = 0.25 + 0.75 * std::pow(std::sin(at * 4 * 3.14159265), 2);
        if (things == 1)
            sound.ring(Body::Glass, at, 1500 + 900 * sound.random(), 0.09, 0.7 * swing);
        else
            sound.ring(Body::Wood, at, 480 + 420 * sound.random(), 0.07, swing);
        sound.noise(at, 0.03, things == 1 ? 4200 : 1800, 1500, 0.5 * swing, 0.001);
    }
}

// What players throw at each other

void splat(Synth& sound, int size) {
    // A bigger size starts higher, 660 Hz for 2, but falls to the same 110 Hz. The caption must
    // carry a number from 1 up, because glide divides by its starting pitch.
    sound.glide(0, 0.1, 330 * size, 110, 0.9);
    sound.noise(0, 0.16, 260 * size, 300, 1, 0.003);
    sound.noise(0.03, sound.seconds() - 0.1, 900 * size, 700, 0.6, 0.02);
}
void splash(Synth& sound, int) {
    sound.noise(0, 0.5, 1800, 2600, 0.8, 0.03);
    for (int drop = 0; drop < 6; ++drop) {
        // Kept in a variable because random() moves on with each call, and both ends of the glide
        // need the same number.
        const double pitch = 500 + 700 * sound.random();
        sound.glide(0.2 + 0.08 * drop, 0.07, pitch, pitch * 1.7, 0.5);
    }
}
void kiss(Synth& sound, int) {
    sound.glide(0, 0.12, 700, 1900, 0.8);
    sound.noise(0.11, 0.04, 3000, 2000, 0.7, 0.001);
    tune(sound, Body::Bell, {12, 14}, 0.1, 0.35, 0.2);
}
void bomb(Synth& sound, int) {
    sound.noise(0, sound.seconds(), 90, 120, 1, 0.004);
    sound.noise(0, sound.seconds() * 0.7, 500, 700, 0.5, 0.004);
    sound.glide(0, 0.4, 160, 45, 0.8);
}
void shot(Synth& sound, int) {
    sound.noise(0, 0.3, 900, 1400, 1, 0.001);
    sound.glide(0, 0.2, 420, 90, 0.7);
}

// How it went

void win(Synth& sound, int) {
    tune(sound, Body::Bell, {5, 7, 8}, 0.13, 0.5);
    // The chord falls on the beat after the three notes, 3 * 0.13 s, and is the same three notes
    // an octave higher.
    for (int chord : {10, 12, 13}) sound.ring(Body::Bell, 0.39, step(chord), 1.1, 0.6);
}
void lose(Synth& sound, int) {
    tune(sound, Body::String, {8, 6, 5, 3}, 0.17, 0.5);
}
void triumph(Synth& sound, int) {
    tune(sound, Body::String, {5, 5, 5}, 0.1, 0.25);
    // The strings' chord follows the three equal notes, and the bells come in over it while it
    // still rings.
    for (int chord : {5, 7, 8, 10}) sound.ring(Body::String, 0.32, step(chord), 1.1, 0.6);
    tune(sound, Body::Bell, {13, 15, 17}, 0.1, 0.6, 0.45);
}
void chime(Synth& sound, int) {
    tune(sound, Body::Bell, {10, 12, 13, 15}, 0.06, 0.4);
}
void finish(Synth& sound, int) {
    tune(sound, Body::Wood, {8, 7, 8}, 0.16, 0.3);
    // 0.48 s is three times 0.16 s, the beat right after the tune.
    for (int chord : {5, 7, 8}) sound.ring(Body::Bell, 0.48, step(chord), 0.8, 0.6);
}
void start(Synth& sound, int) {
    sound.ring(Body::Bell, 0, 110, 1.5, 1);  // a gong
    sound.ring(Body::Bell, 0, 147, 1.3, 0.6);
    tune(sound, Body::Wood, {5, 7, 8, 10}, 0.12, 0.25, 0.35);
}
void foul(Synth& sound, int) {
    sound.glide(0, 0.45, 330, 290, 0.9);
    // Begins 0.03 s before the first tone ends, so that no gap is heard between them.
    sound.glide(0.42, 0.55, 250, 170, 1);
}
void allIn(Synth& sound, int) {
    // Nine chips grow from 0.3 to 0.7 in loudness; the last falls at 0.28 s, just before the
    // chord.
    for (int i = 0; i < 9; ++i) chip(sound, 0.035 * i, 0.3 + 0.05 * i);
    for (int chord : {3, 5, 8}) sound.ring(Body::String, 0.35, step(chord), 0.6, 0.6);
}
void up(Synth& sound, int) {
    tune(sound, Body::Bell, {7, 10, 12}, 0.1, 0.45);
}
void down(Synth& sound, int which) {
    // The number moves the whole falling figure up the scale: 0 plays 5, 3, 2 and 1 plays 6, 4, 3.
    tune(sound, Body::String, {which + 5, which + 3, which + 2}, 0.12, 0.35);
}

// People

void door(Synth& sound, int) {  // somebody comes
    sound.ring(Body::Bell, 0, step(13), 0.6);
    sound.ring(Body::Bell, 0.2, step(11), 0.6);
}
void leave(Synth& sound, int) {
    tune(sound, Body::Wood, {8, 5}, 0.12, 0.25);
}
void pop(Synth& sound, int) {
    sound.glide(0, 0.06, 480, 1050, 1);
    sound.ring(Body::Bell, 0.06, step(13), 0.3, 0.35);
}

void music(Synth& sound, int) {  // eight quiet bars that go round
    // Eight bars of four beats fill the recording exactly, so the tempo follows from its length:
    // 64 s would make a beat of 2 s.
    const double beat = sound.seconds() / 32;
    // The step on which the chord of each bar stands.
    constexpr int roots[] = {0, 0, 4, 4, 3, 3, 2, 1};
    // One entry for each beat. At -1 no note starts, and the one before may ring on.
    constexpr int melody[] = {5, -1, 7,  8, -1, 7, 5, -1, 9, -1, 8, 7, -1, 5,  7,  -1,
                              8, -1, 10, 8, -1, 7, 5, -1, 7, -1, 5, 4, 5,  -1, -1, -1};
    for (int bar = 0; bar < 8; ++bar) {
        // Halving the pitch puts the chord an octave lower. It lasts 7 beats in a bar of 4 and so
        // melts into the next; that of the last bar runs 3 beats past the end and goes on at the
        // beginning, which is why the music has to loop.
        for (int chord : {0, 2, 3})
            sound.ring(Body::Pad, 4 * bar * beat, step(roots[bar] + chord) / 2, 7 * beat, 0.28);
        // The quavers rise and fall over the root by 0, 2, 4, 2 steps, twice in a bar.
        for (int quaver = 0; quaver < 8; ++quaver)
            sound.ring(Body::String, (4 * bar + quaver / 2.0) * beat,
                       step(roots[bar] + (quaver % 4 == 3 ? 2 : quaver % 4 * 2)) / 2, beat, 0.22);
    }
    for (int i = 0; i < 32; ++i)
        if (melody[i] >= 0) sound.ring(Body::Wood, i * beat, step(melody[i]), 1.6 * beat, 0.5);
}

// A caption's name, the function that plays it and the peak of the finished recording, where 1 is
// the most that a file can hold.
struct Cue {
    std::string_view name;
    void (*play)(Synth&, int which);
    double loudness = 0.5;
};

// Searched from front to back, so the order has no effect. A name must not end in a digit or a
// space, since drawSound cuts those off the caption before it compares.
constexpr Cue cues[] = {
    {"all in", allIn},      {"bomb", bomb},           {"card", card, 0.4},   {"chime", chime},
    {"chip", oneChip},      {"chips", chips},         {"click", click, 0.3}, {"coin", coin, 0.4},
    {"coins", coins, 0.4},  {"door", door, 0.35},     {"down", down, 0.4},   {"draw", draw, 0.35},
    {"finish", finish},     {"flicks", flicks, 0.35}, {"fold", fold, 0.35},  {"foul", foul, 0.4},
    {"kiss", kiss, 0.4},    {"leave", leave, 0.35},   {"lose", lose, 0.4},   {"music", music, 0.3},
    {"pop", pop, 0.35},     {"rattle", rattle, 0.4},  {"shot", shot},        {"splash", splash, 0.4},
    {"splat", splat, 0.45}, {"start", start},         {"tick", tick, 0.4},   {"triumph", triumph},
    {"up", up, 0.4},        {"wheel", wheel, 0.4},    {"win", win},
};

}  // namespace

void drawSound(const Item& item, const std::filesystem::path& root) {
    // For "rattle 2" the number starts at 7 and the name ends before the space. For "bomb" it
    // would start at the very end, and `which` stays 0, as stoi throws on an empty string. A
    // caption of digits alone leaves an empty name, which no cue has.
    const size_t digits = item.caption.find_last_not_of("0123456789") + 1;
    const std::string name = item.caption.substr(0, item.caption.find_last_not_of(" 0123456789") + 1);
    const int which = digits < item.caption.size() ? std::stoi(item.caption.substr(digits)) : 0;
    for (const Cue& cue : cues) {
        if (cue.name != name) continue;
        // Must come before the Synth, which makes its buffer from this length.
        if (item.seconds <= 0) throw std::runtime_error("a sound needs seconds=");
        Synth sound(item.seconds, name == "music");
        cue.play(sound, which);
        sound.save(root / item.path, cue.loudness);
        return;
    }
    throw std::runtime_error("unknown sound \"" + name + "\"");
}
