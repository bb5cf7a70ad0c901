/*
 * Plays the shaking of the dice as several timelines that start together in play() and meet only
 * through their delays, so a change to one time usually means changing others. addTo() must come
 * first, as it creates the nodes that the rest works on. What lasts hangs in behind_: background,
 * dealer and the holder of the small dice. The large dice and the shade are made anew for each
 * show in before_.
 */
#include "gui/hilo/DiceShow.h"

#include <array>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Skeleton.h"
#include "gui/dice/Fit.h"
#include "gui/hilo/Die.h"
#include "util/Backgrounds.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr int behindZ = -10, beforeZ = 100;
constexpr float farAway = 1008;
constexpr float dealerScale = 2.f / 3;

// Seconds from the beginning.
constexpr double comesBack = 8.5, shaded = 8.6, fades = 9.1;

ActionPtr sound(const char* path) {
    return call([path] { SoundManager::playSFX(path); });
}

void fadeAway(Node& node) {
    // Starts at 9.1 s and takes 1.5 s more, which makes the end at 10.6.
    node.run(sequence(delay(fades), fadeTo(1, 100), fadeOut(0.5), removeSelf()));
}

}  // namespace

void DiceShow::addTo(Node& table) {
    table_ = &table;
    behind_ = put(table, Node::create(), {}, behindZ);
    before_ = put(table, Node::create(), {}, beforeZ);
    put(*behind_, NodeBackground::create(), table.size().middle());
    dealer_ =
        put(*behind_, Skeleton::create("spine/hilo_new/skeleton.json", "spine/hilo_new/skeleton.atlas"), {});
    dealer_->setScale(shrunk(dealerScale));
    smallDice_ = put(*behind_, Node::create(), {table.size().width / 2, 150});
    smallDice_->setScale(shrunk(dealerScale));
    smallDice_->setPassesOpacity(true);
    slide(0);
}

void DiceShow::slide(float away) {
    // The table rests at 0, and its two child nodes move up by as much as it moves down, so they
    // stand still on the screen. The dealer moves at two thirds of the pace: at 1008 away she has
    // come down by 672, from 630 to -42.
    table_->setPosition(0, -away);
    behind_->setPosition(0, away);
    before_->setPosition(0, away);
    dealer_->setPosition(fitted({640, 630 - dealerScale * away}));
    dealer_->setVisible(away > 0);
}

void DiceShow::play(const rules::Dice& dice) {
    // Clears a show still under way, whose actions would otherwise go on beside the new ones.
    stop();
    const auto slides = [this](float from, float to) {
        return change(1, from, to, [this](float away) { slide(away); });
    };
    // Down from 0 to 1 s, then 7.5 s of waiting, and back from 8.5 to 9.5.
    behind_->run(sequence(slides(0, farAway), call([this] { dealer_->play("animation"); }),
                          delay(comesBack - 1), slides(farAway, 0)));
    behind_->run(sequence(delay(3.5), sound("sounds/shakingHilo.mp3")));
    addSmallDice(dice);
    addShade();
    addLargeDice(dice);
}

void DiceShow::stop() {
    behind_->stopActions();
    smallDice_->stopActions();
    smallDice_->removeAll();
    before_->removeAll();
    dealer_->clear();
    dealer_->setUp();
    slide(0);
}

// They go into the cup as three fours, and come out as they fell.
void DiceShow::addSmallDice(const rules::Dice& dice) {
    constexpr Vec2 top{-1280.f / 6, 0};
    constexpr std::array<Vec2, 3> heap{{{0, 0}, {-40, -40}, {40, -40}}};
    for (std::size_t i = 0; i < dice.size(); ++i) {
        const auto die = put(*smallDice_, make<Die>(4), top + heap[i]);
        // The faces change at 2 s, just when the fade-out below has finished. The die is captured
        // as a plain pointer, since a shared one in its own action would keep it alive.
        die->after(2, [die = die.get(), fell = dice[i]] { die->show(fell); });
    }
    smallDice_->setOpacity(0);
    // Seen from 1.3 to 2 s and again from 5.65 to 7.8 s, then removed.
    smallDice_->run(sequence(delay(1.3), fadeIn(0.1), delay(0.55), fadeOut(0.05), delay(3.65), fadeIn(0.05),
                             delay(2), fadeOut(0.1), call([this] { smallDice_->removeAll(); })));
}

void DiceShow::addLargeDice(const rules::Dice& dice) {
    constexpr float side = 200;
    for (int i = 0; const int fell : dice) {
        // A number that is no face gets a neutral picture.
        const auto die = Sprite::create(rules::isFace(fell) ? StringUtil::fill("img/hilo/dice/%d.png", {fell})
                                                            : "img/hilo/dice.png");
        put(*before_, die, fitted({400 + 240.f * static_cast<float>(i), 329.1f}));
        die->setScale(shrunk(side / die->size().width));
        die->setOpacity(0);
        // The dice appear at 6, 6.5 and 7 s, each with its sound, and all are in full view before
        // the fading begins.
        die->run(sequence(delay(6 + 0.5 * i++), sound("sounds/buyIAP.mp3"), fadeIn(0.5)));
        fadeAway(*die);
    }
}

void DiceShow::addShade() {
    // Added before the large dice, so that they are drawn over it.
    const auto shade = put(*before_, ColorLayer::create({53, 53, 53, 180}), {});
    shade->setVisible(false);
    shade->run(sequence(delay(shaded), showSelf()));
    fadeAway(*shade);
}
