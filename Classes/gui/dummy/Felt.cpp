/*
 * Draws the table from mirrored half pictures and lights the quarter of the player on turn. init()
 * lays floor, table, lights and caption in that order, and has to run before light(), which goes
 * through the sprites it stores by place.
 */
#include "gui/dummy/Felt.h"

#include "engine/scene/Actions.h"
#include "util/Backgrounds.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

void DummyFelt::init(const DummyLayout& layout) {
    put(*this, make<NodeBackground>("img/dummy/pattern.png"), Stage::current().size().middle());

    const auto addHalf = [&](const char* picture, bool right) {
        // Each half hangs by its inner edge on the middle, so stretching widens it outwards and
        // leaves no gap at the seam.
        const auto half = put(*this, Sprite::create(picture), layout.middle);
        half->setAnchor(right ? 0 : 1, .5f);
        half->setFlippedX(right);
        half->setScale(layout.stretch, 1);
        return half;
    };
    for (const bool right : {false, true}) addHalf("img/dummy/table.png", right);
    for (int place = 0; auto& light : lights_) {
        const Vec2 seat = layout.seat(place++);
        light = addHalf("img/dummy/blend_1.png", seat.x > layout.middle.x);
        // The picture is flipped towards its seat: place 1, at the lower right, gets it mirrored
        // both ways.
        light->setFlippedY(seat.y < layout.middle.y);
        light->setOpacity(0);
    }

    addLabel(*this, CFS("name_dummy"), layout.middle - Vec2{0, 0.38f * layout.half.height},
             {.scale = 0.85f, .font = "fonts/normal_30.fnt"})
        ->setOpacity(80);
}

void DummyFelt::light(int place) {
    for (int i = 0; const auto& light : lights_) {
        // A fade still under way from the last turn would otherwise pull against the new one.
        light->stopActions();
        light->run(fadeTo(0.2, i++ == place ? 255 : 0));
    }
}
