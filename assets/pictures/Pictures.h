#pragma once

#include "assets/Catalogue.h"
#include "assets/kit/Lettering.h"
#include "assets/kit/Paint.h"
#include "assets/kit/Symbols.h"

// Who paints which look. The canvas is clear and has the size of the item.

void paintButton(cairo_t*, const Item&);  // Controls.cpp
void paintRoundButton(cairo_t*, const Item&);
void paintBox(cairo_t*, const Item&);
void paintBadge(cairo_t*, const Item&);
void paintArrow(cairo_t*, const Item&);
void paintBar(cairo_t*, const Item&);
void paintIcon(cairo_t*, const Item&);

void paintPanel(cairo_t*, const Item&);  // Boards.cpp
void paintPlate(cairo_t*, const Item&);
void paintFrame(cairo_t*, const Item&);
void paintRing(cairo_t*, const Item&);
void paintGradient(cairo_t*, const Item&);

void paintCard(cairo_t*, const Item&);  // Cards.cpp
void paintCardBack(cairo_t*, const Item&);
// A face of the usual size, anywhere; the caption is rank and suit: "10♠".
void playingCard(cairo_t*, const Box&, const std::string& caption);

void paintChip(cairo_t*, const Item&);  // Pieces.cpp
void paintCoin(cairo_t*, const Item&);
void paintDice(cairo_t*, const Item&);
void paintBowl(cairo_t*, const Item&);
void paintStar(cairo_t*, const Item&);
void paintSpark(cairo_t*, const Item&);
void paintNote(cairo_t*, const Item&);
void paintTag(cairo_t*, const Item&);
void die(cairo_t*, const Box&, Colour, std::string_view dots);

void paintBackdrop(cairo_t*, const Item&);  // Tables.cpp
void paintFeltHalf(cairo_t*, const Item&);
void paintPattern(cairo_t*, const Item&);
void paintTable(cairo_t*, const Item&);
void paintField(cairo_t*, const Item&);
void paintGrid(cairo_t*, const Item&);
void paintWheel(cairo_t*, const Item&);  // Wheel.cpp

void paintTile(cairo_t*, const Item&);  // Tiles.cpp
void paintLogo(cairo_t*, const Item&);

void paintAvatar(cairo_t*, const Item&);  // People.cpp
void paintFigure(cairo_t*, const Item&);

// The canvas without the margins that are to stay clear.
Box room(const Item&);
// A rectangle of the catalogue on the canvas: those are measured from the lower left and by their middle.
Box onCanvas(const Item&, const Cell&);
// Where the caption goes.
Box wordsIn(const Item&, const Box& usual);
// Takes the item's hole out of what is painted.
void cutHole(cairo_t*, const Item&, double radius);
