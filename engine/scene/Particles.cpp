/*
 * Reads a property list into a set of habits, then lets a frame call age, move, drop and bear
 * particles by them, and turns the living ones into quads of one picture when the node is drawn.
 * All state sits in the cloud, which the frame call advances and draw only reads, apart from the
 * quads it fills anew each time. Places are kept relative to the source, and the node's own place
 * is applied last.
 */
#include "engine/scene/Particles.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <numbers>
#include <vector>

#include "engine/base/PropertyList.h"
#include "engine/base/Random.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Picture.h"

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

// A value that differs from particle to particle.
struct Spread {
    float middle = 0, variance = 0;
    // Even on both sides of the middle: 50 with a variance of 10 gives 40 to 60.
    float pick() const {
        return variance == 0 ? middle : Random::between(middle - variance, middle + variance);
    }
};

using Tone = std::array<float, 4>;  // red, green, blue, alpha, from 0 to 1
using ToneSpread = std::array<Spread, 4>;

// Each part is clamped after its variance is added, so that build can turn any blend of two tones
// into a byte without overflow.
Tone pick(const ToneSpread& spread) {
    Tone tone;
    std::transform(spread.begin(), spread.end(), tone.begin(),
                   [](const Spread& part) { return std::clamp(part.pick(), 0.f, 1.f); });
    return tone;
}

// How particles are born and fly.
struct Habits {
    PicturePtr picture;
    Blend blend = Blend::Normal;
    // Both the cap on living particles and, divided by the lifespan, the rate of birth.
    std::size_t most = 0;
    float duration = 0;  // below 0: for ever
    Spread life, angle, speed, x, y, startSize, endSize, startTurn, endTurn, radial, tangential;
    // False when the list gives a finish size below 0: particles then keep the size they were born
    // with.
    bool grows = false;
    ToneSpread start, end;
    Vec2 gravity;
};

struct Particle {
    float life, age = 0;
    Vec2 place, way;           // from the source; units a second
    float radial, tangential;  // pull away from the source and round it
    float startSize, endSize, startTurn, endTurn;
    Tone start, end;
};

Habits read(pugi::xml_node list, const std::string& plist) {
    const auto number = [&](const std::string& key) { return PropertyList::number(list, key.c_str()); };
    // The variance's key is mostly the value's with "Variance" behind it, as in "speedVariance";
    // the two accelerations break that pattern and pass theirs.
    const auto spread = [&](const std::string& key, const std::string& variance = {}) {
        return Spread{number(key), number(variance.empty() ? key + "Variance" : variance)};
    };
    const auto tone = [&](const std::string& key) {
        ToneSpread all;
        constexpr const char* names[] = {"Red", "Green", "Blue", "Alpha"};
        // Here the variance stands in the middle of the key: "startColorRed" goes with
        // "startColorVarianceRed".
        for (int i = 0; i < 4; ++i) all[i] = spread(key + names[i], key + "Variance" + names[i]);
        return all;
    };
    constexpr float mostOfAll = 10'000, justAdded = 1;  // GL_ONE

    Habits habits;
    // The list names its picture relative to its own folder.
    const auto folder = std::filesystem::path(plist).parent_path();
    habits.picture = Pictures::get((folder / PropertyList::text(list, "textureFileName")).string());
    habits.blend = number("blendFuncDestination") == justAdded ? Blend::Add : Blend::Normal;
    // Clamped before the cast, since a negative float has no defined value as an unsigned number.
    habits.most = static_cast<std::size_t>(std::clamp(number("maxParticles"), 0.f, mostOfAll));
    habits.duration = number("duration");
    habits.life = spread("particleLifespan");
    habits.angle = spread("angle");
    habits.speed = spread("speed");
    // Only the variance is read, so the middle stays 0: the list's source position becomes the
    // node's position in init.
    habits.x.variance = number("sourcePositionVariancex");
    habits.y.variance = number("sourcePositionVariancey");
    habits.startSize = spread("startParticleSize");
    habits.endSize = spread("finishParticleSize");
    habits.grows = habits.endSize.middle >= 0;
    habits.startTurn = spread("rotationStart");
    habits.endTurn = spread("rotationEnd");
    habits.radial = spread("radialAcceleration", "radialAccelVariance");
    habits.tangential = spread("tangentialAcceleration", "tangentialAccelVariance");
    habits.start = tone("startColor");
    habits.end = tone("finishColor");
    habits.gravity = {number("gravityx"), number("gravityy")};
    return habits;
}

}  // namespace

struct Particles::Cloud {
    Habits habits;
    std::vector<Particle> particles;
    Vec2 source;
    float age = 0;
    float due = 0;  // particles to be born, and what is left of the next one
    bool goes = false;
    Quads quads;

    // With a duration of 0 nothing is ever born, as age starts at 0 and is not below it. That is
    // also the state when no list could be loaded.
    bool pours() const { return habits.duration < 0 || age < habits.duration; }

    Particle born() const {
        const float angle = habits.angle.pick() * degree, speed = habits.speed.pick();
        Particle particle;
        // A life above 0 keeps build from dividing by zero.
        particle.life = std::max(0.01f, habits.life.pick());
        particle.place = {habits.x.pick(), habits.y.pick()};
        particle.way = Vec2{std::cos(angle), std::sin(angle)} * speed;
        particle.radial = habits.radial.pick();
        particle.tangential = habits.tangential.pick();
        particle.startSize = std::max(0.f, habits.startSize.pick());
        particle.endSize = habits.grows ? std::max(0.f, habits.endSize.pick()) : particle.startSize;
        particle.startTurn = habits.startTurn.pick();
        particle.endTurn = habits.endTurn.pick();
        particle.start = pick(habits.start);
        particle.end = pick(habits.end);
        return particle;
    }

    // The order matters: the old ones age, move and are dropped before new ones are born, so a
    // newborn is drawn at its starting place and age 0. The cloud's own age grows last, so a frame
    // that begins within the duration still pours for its full length.
    void move(float seconds) {
        for (Particle& particle : particles) {
            particle.age += seconds;
            const float away = particle.place.length();
            // A particle exactly on the source has no direction away from it; it gets no pull
            // rather than a division by zero.
            const Vec2 out = away > 0 ? particle.place / away : Vec2{};
            // The tangential pull is the outward direction turned a quarter to the left: (1, 0)
            // becomes (0, 1).
            particle.way +=
                (out * particle.radial + Vec2{-out.y, out.x} * particle.tangential + habits.gravity) *
                seconds;
            particle.place += particle.way * seconds;
        }
        std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
        if (pours()) {
            // Spreads the births so that about the full number lives at once: 100 particles of 2
            // seconds make 50 a second. A frame of 0.03 seconds adds 1.5, which bears one and
            // leaves 0.5 for the next.
            due += seconds * static_cast<float>(habits.most) / std::max(0.01f, habits.life.middle);
            // What is due is used up even when the cloud is full, so no debt builds up that would
            // burst out later.
            for (; due >= 1; --due)
                if (particles.size() < habits.most) particles.push_back(born());
        }
        age += seconds;
    }

    void build(const Look& look) {
        quads.clear();
        for (const Particle& particle : particles) {
            // From 0 to just under 1, because move has dropped whatever reached its life.
            const float done = particle.age / particle.life;
            const auto now = [done](float from, float to) { return from + (to - from) * done; };
            const float size = now(particle.startSize, particle.endSize),
                        turn = now(particle.startTurn, particle.endTurn) * degree;
            const auto tone = [&](int i) {
                return static_cast<std::uint8_t>(std::lround(255 * now(particle.start[i], particle.end[i])));
            };
            const Vec2 at = source + particle.place;
            const Affine place{std::cos(turn), -std::sin(turn), std::sin(turn), std::cos(turn), at.x, at.y};
            // A square centred on the particle, whatever the shape of the picture.
            addPicture(quads, look.place * place, {-size / 2, -size / 2, size, size}, *habits.picture,
                       {0, 0, habits.picture->size.width, habits.picture->size.height},
                       look.color * Color{tone(0), tone(1), tone(2), tone(3)});
        }
    }
};

Particles::Particles() : cloud_(std::make_unique<Cloud>()) {}
// Defined here because the unique_ptr needs the complete Cloud to delete it, and the header only
// declares it.
Particles::~Particles() = default;

void Particles::init(const std::string& plist) {
    pugi::xml_document document;
    if (const auto list = PropertyList::load(document, plist)) {
        cloud_->habits = read(list, plist);
        setPosition(PropertyList::number(list, "sourcePositionx"),
                    PropertyList::number(list, "sourcePositiony"));
    }
    onFrame([this](float seconds) {
        cloud_->move(seconds);
        // An empty cloud that still pours stays, since its first particle may not be born yet;
        // with a duration below 0 the node never goes by itself. The removal comes last because
        // the parent may hold the only share of the node.
        if (cloud_->goes && cloud_->particles.empty() && !cloud_->pours()) remove();
    });
}

// Moves the particles already in flight as well, as build adds the source to each place.
void Particles::setSource(Vec2 source) {
    cloud_->source = source;
}

// The habits, the source and the wish to be removed at the end stay as they are.
void Particles::restart() {
    cloud_->particles.clear();
    cloud_->age = cloud_->due = 0;
}

void Particles::removeWhenDone() {
    cloud_->goes = true;
}

void Particles::draw(Canvas& canvas) {
    // Also keeps the picture from being touched when no list was loaded, for then there are no
    // particles either.
    if (cloud_->particles.empty()) return;
    cloud_->build(look());
    canvas.quads(cloud_->quads, *cloud_->habits.picture->texture, cloud_->habits.blend);
}
