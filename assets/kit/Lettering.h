#pragma once

#include <string>

#include "Paint.h"

struct Letters {
    Colour colour = white;
    double largest = 64;   // height of the font in pixels; smaller where the box is small
    int lines = 3;         // words may go on so many lines
    bool serif = false;    // as on playing cards
    double shadow = 0.45;  // below the letters; they are read on any ground
    double rim = 0;        // shouted words have one, light within dark
};

// Writes in the middle of the box, as large as it fits. Capitals stand in the middle whether they wear
// accents or not.
void write(cairo_t* canvas, const std::string& text, const Box& box, const Letters& letters = {});

// The colour in which a caption is read on this ground.
Colour readableOn(Colour ground);

// A caption as the catalogue has it: words, signs, or a sign and words; the sign stands above, in a wide box
// at the left.
void caption(cairo_t* canvas, const std::string& text, const Box& box, const Letters& letters = {});
