/*
 * Makes the pictures and texts that a Dummy table shows in passing. showEvent() looks its event up
 * in a constant table and plays the film, badge and sound found there; floatPoints() and
 * warnOfDiscard() build labels. These three put their node on the given layer with a removal as
 * its last action, so the caller need not clean up. newAlert() only returns its sprite, and
 * placing and removing it are left to the caller.
 */
#include "gui/dummy/Effects.h"

#include <string>

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace DummyEffects {

namespace {

// The name is a picture folder, and its pictures are numbered from 1 up to frames: "sad" reads
// 1.png to 7.png.
struct Film {
    const char* name;
    int frames;
    double pace;
};
constexpr Film alert{"alert", 7, 0.05}, happy{"happy", 12, 0.12}, sad{"sad", 7, 0.15};

// One row for an event. A null sound or badge means none, so another player's gain makes no sound
// while his loss does.
constexpr struct Effect {
    Event event;
    Film film;
    double seconds;
    bool inMiddle = false;
    const char *ownSound = nullptr, *othersSound = nullptr;
    const char* badge = nullptr;
} effects[]{
    {Loses, sad, 3, false, "sounds/dummy/diemtru.mp3", "sounds/dummy/danhlao.mp3"},
    {TakesFirstCard, happy, 3, false, "sounds/dummy/diemthuong.mp3", nullptr,
     "img/dummy/effect/habai/layladau.png"},
    {Gains, happy, 3, false, "sounds/dummy/diemthuong.mp3"},
    {GainsMore, happy, 3, false, "sounds/dummy/diemthuong.mp3"},
    {Knocks, {"u1", 10, 0.15}, 4.5},
    {KnocksDark, {"u2", 9, 0.15}, 4.5, true},
    {KnocksWithStar, {"u3", 20, 0.15}, 4.5, true},
};

std::shared_ptr<Sprite> looping(const Film& film) {
    Animation animation{{}, film.pace};
    for (int i = 1; i <= film.frames; ++i)
        animation.frames.push_back(
            Pictures::get(StringUtil::fill("img/dummy/effect/%s/%d.png", {film.name, i})));
    const auto sprite = Sprite::create(animation.frames.front());
    // This never ends by itself; whoever shows the sprite has to remove it.
    sprite->run(forever(animate(animation)));
    return sprite;
}

}  // namespace

void showEvent(Node& layer, int event, Vec2 at, bool isOwn) {
    for (const Effect& effect : effects) {
        if (effect.event != event) continue;
        const auto sprite =
            put(layer, looping(effect.film), effect.inMiddle ? Stage::current().size().middle() : at);
        // Runs beside the endless film, which could not be followed by anything in one sequence.
        // The badge is a child of the sprite and leaves with it.
        sprite->run(sequence(delay(effect.seconds), removeSelf()));
        if (effect.badge) {
            const auto badge = Sprite::create(effect.badge);
            put(*sprite, badge, sprite->size().middle() + Vec2{0, 2.5f * badge->size().height});
        }
        if (const char* sound = isOwn ? effect.ownSound : effect.othersSound) SoundManager::playSFX(sound);
    }
}

void floatPoints(Node& layer, int change, Vec2 at) {
    // to_string() brings its own minus, so only the plus is added: 15 gives "+15", -15 stays
    // "-15".
    const std::string text = (change > 0 ? "+" : "") + std::to_string(change);
    const auto label = put(layer, Label::create(text, "fonts/normal_30.fnt"), at);
    label->setScale(0.5f);
    label->setOpacity(0);
    label->run(sequence(scaleTo(0.3, 2), scaleTo(0.3, 0.7f), moveBy(1, {0, 15})));
    // This second sequence runs alongside the first and decides when the label goes: after 0.2 + 1
    // + 0.3 = 1.5 s.
    label->run(sequence(fadeIn(0.2), delay(1), fadeOut(0.3), removeSelf()));
}

std::shared_ptr<Node> warnOfDiscard(Node& layer, Vec2 above) {
    const auto label = Label::create(CFS("dummy_danhsai"), "fonts/tahoma.ttf", 50);
    put(layer, label, above + Vec2{0, label->size().height}, 1);
    label->setColor(Color::magenta);
    label->setOpacity(0);
    // Two blinks of one second each. The label is returned so that the caller can take it away
    // sooner.
    label->run(sequence(repeat(2, sequence(fadeIn(0.5), fadeOut(0.5))), removeSelf()));
    return label;
}

std::shared_ptr<Node> newAlert() {
    return looping(alert);
}

}  // namespace DummyEffects
