#pragma once

#include <string_view>

#include "Paint.h"

// Signs and small things, named by the character that stands for them in the catalogue. Signs are drawn in
// the colour given; things (a bomb, a tomato, a face) have colours of their own.
bool isSymbol(std::string_view character);
void symbol(cairo_t* canvas, std::string_view character, const Box& box, Colour colour = white);
// A sign that lies on any ground: lit from above, with a thin dark edge.
void solidSymbol(cairo_t* canvas, std::string_view character, const Box& box, Colour colour);

// A path in a square of 24, as in the tables of signs: M x y, L x y, C (three points), Z, O x y radius
// (circle), A x y radius from to (arc, clockwise in degrees from the right), R x y width height corner.
void trace(cairo_t* canvas, std::string_view path);
void fitTo(cairo_t* canvas, const Box& box);  // lays that square into the box

// Paths that other pictures fill themselves.
void suit(cairo_t* canvas, std::string_view character, const Box& box);
void star(cairo_t* canvas, double x, double y, double outer, double inner, int points = 5);
