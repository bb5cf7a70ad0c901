/*
 * Turns a short code into an animation over the table. showAction matches the code against the
 * emoticons first, which the sender's own seat plays, and then against a table of things to throw,
 * which toss animates here. Sound, flight and burst of a throw run on this node or its children,
 * each timed from the moment of the toss and not from one another.
 */
#include "gui/table/seat/CommonAction.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Skeleton.h"
#include "gui/table/seat/SeatView.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

struct CommonAction::Item {
    const char* code;
    const char* name;  // of its picture and its burst
    Vec2 Landing::*landing;
    const char* sound = nullptr;
    double soundAfter = 0;
    bool spins = true;
};

namespace {

constexpr int emoticons = 12;
constexpr int burstTag = 95;
constexpr double flight = 0.5, burstAfter = 0.6, burstLasts = 2.1;

}  // namespace

void CommonAction::showAction(SeatView& sender, const SeatView* target, const std::string& code) {
    static constexpr Item items[]{{"*f0", "hand", &Landing::hand, nullptr, 0, false},
                                  {"*f1", "egg", &Landing::egg, "sounds/action/beer.mp3", 0.4},
                                  {"*f2", "bom", &Landing::bom, "sounds/action/bomb.mp3", 0},
                                  {"*f3", "flower", &Landing::flower, "sounds/action/kiss.mp3", 0.05},
                                  {"*f4", "water", &Landing::water, "sounds/action/water.mp3", 0.5},
                                  {"*f5", "tomato", &Landing::tomato, "sounds/action/tomato.mp3", 0.4}};
    for (int number = 1; number <= emoticons; ++number)
        if (code == "*e" + std::to_string(number)) return sender.showEmo(code);
    for (const Item& item : items)
        if (code == item.code && target) return toss(item, sender, *target);
}

void CommonAction::toss(const Item& item, const SeatView& sender, const SeatView& target) {
    const std::string name = item.name;
    if (item.sound)
        run(sequence(delay(item.soundAfter), call([sound = item.sound] { SoundManager::playSFX(sound); })));
    // A burst still playing from an earlier throw gives way at once; it is found by the tag it was
    // added with.
    if (const auto last = child(burstTag)) last->remove();

    const auto flying = put(*this, Sprite::create("anim/icon_" + name + ".png"), sender.position());
    flying->setScale(0.64f);
    flying->run(sequence(moveTo(flight, target.position()), removeSelf()));
    // The turn takes 0.6 seconds but the flight only 0.5, so the picture has turned 150 degrees
    // when it is removed.
    if (item.spins) flying->run(rotateBy(burstAfter, 180));

    const auto burst = Skeleton::create("spine/" + name + ".json", "spine/" + name + ".atlas");
    const float unit = Pictures::get("img/xocdia/avtthuong.png")->size.width;
    // Offsets count in widths of the plain frame, whatever seat is hit: with a frame 200 wide, an
    // egg's -0.6 puts the burst 120 below the target's middle.
    burst->setPosition(target.position() + landing_.*item.landing * unit);
    burst->setScale(target.scale());
    run(sequence(delay(burstAfter), call([this, burst] {
                     add(burst, 0, burstTag);
                     burst->play("animation", true);
                 }),
                 delay(burstLasts), call([burst] { burst->remove(); })));
}
