/*
 * Turns and stretches a beam towards a point, jumping to the angle at first and swinging after
 * that.
 */
#include "gui/pokerquelm/Spotlight.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "engine/scene/Actions.h"

void Spotlight::init() {
    setPicture("img/quelmgame/light.png");
    setAnchor(0.5f, 0);
    setOpacity(0);
}

void Spotlight::pointAt(Vec2 point) {
    const Vec2 way = point - position();
    // Degrees clockwise from straight up: a point to the left gives -90 + 360 = 270.
    const float angle = std::fmod(std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float> + 360, 360.f);
    stopActions();
    if (!std::exchange(swings_, true)) setRotation(angle);
    run(together(fadeTo(0.1, 75), rotateTo(0.2, angle), scaleTo(0.2, way.length() / size().height)));
}

void Spotlight::goOut() {
    newRound();
    stopActions();
    run(fadeOut(0.1));
}
