#include "util/FShake.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/Node.h"

namespace {

// In steps of 1/64, so that adding and taking off again loses nothing: the node ends exactly where it
// belongs.
float offset(float strength) {
    return std::trunc(Random::between(-strength, strength) * 64) / 64;
}

}  // namespace

void FShake::update(float done) {
    moveBy(done < 1 ? Vec2{offset(strength_.x), offset(strength_.y)} : Vec2{});
}

void FShake::moveBy(Vec2 offset) {
    target().setPosition(target().position() - offset_ + offset);
    offset_ = offset;
}
