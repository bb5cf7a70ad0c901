#pragma once

#include <string_view>

#include "Paint.h"

// Round faces for moods, named by their emoji. They move: phase runs from 0 to 1 and round again.
bool isFace(std::string_view character);
void face(cairo_t* canvas, std::string_view character, const Box& box, double phase);
