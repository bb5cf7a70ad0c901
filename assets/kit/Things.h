#pragma once

#include <string_view>

#include "Paint.h"

// Small things in their own colours, in a square of 24: what players throw at each other, coins, a ball,
// weather.
bool isThing(std::string_view character);
void thing(cairo_t* canvas, std::string_view character);
