#pragma once

#include "engine/base/Geometry.h"

// Where the parts of the login form are.
namespace login_places {
constexpr Vec2 userName{985, 457}, password{985, 387}, rePassword{985, 317};
constexpr Vec2 registerButton{888, 234}, loginButton{1083, 234}, socialButton{985, 136};
}  // namespace login_places
