/*
 * Makes a button of a game's logo, and can add a ring of running light that the tiles show one
 * after another.
 */
#include "gui/lobby/GameIcon.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "gui/lobby/GameChoice.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr double lit = 2;  // s, each tile

Animation runningLight() {
    Pictures::loadSheet("spine/circle_animation/circle_animation.plist");
    Animation light{{}, 0.06};
    // The names have two digits, so numbers below 10 need a zero in front.
    for (int i = 1; i <= 10; ++i)
        light.frames.push_back(Pictures::frame(
            StringUtil::fill(i < 10 ? "circle_animation/0%d.png" : "circle_animation/%d.png", {i})));
    return light;
}

}  // namespace

void GameIcon::init(int game) {
    Button::init(GameChoice::logo(game));
    setGreyWhenPressed(false);
    setZoom(0.1f);
}

void GameIcon::setAnimIcon(int index, int count) {
    const Vec2 rest{size().width / 2, 18 - size().height / 2};
    const auto holder = put(*this, Node::create(), rest, 1);
    const Animation light = runningLight();
    const auto ring = put(*holder, Sprite::create(light.frames.back()), {0, 285});
    ring->setScale(1.35f);
    ring->run(forever(animate(light)));

    holder->setPassesOpacity(true);
    holder->setOpacity(0);
    // Tile 1 of 3 waits 2 s, shines for 2 s and waits 2 s more. With the fades, each round lasts
    // count * 2 + 0.4 s whatever the index, so the tiles stay in turn. The index must be below the
    // count, or the last delay turns negative.
    holder->run(forever(sequence(delay(index * lit), fadeIn(0.3), delay(lit), fadeOut(0.1),
                                 delay((count - index - 1) * lit))));
    // The holder grows with the pressed tile, which would lift the ring off it.
    onPress([&holder = *holder, rest](bool pressed) {
        // Reckoned from the resting place and not from where it is now, so repeated presses do not
        // add up.
        holder.setPosition(rest - Vec2{0, pressed ? 21.f : 0});
    });
}
