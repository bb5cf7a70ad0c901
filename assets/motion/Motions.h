#pragma once

#include "Skeleton.h"
#include "assets/Catalogue.h"

// The ways in which skeletons move. Each builds the pictures, the pose at rest and the tracks of the item;
// what it shows hangs on the joint "all", which stands `lift` above the origin.

void moveTitle(Skeleton&, const Item&);    // Titles.cpp: a ribbon with words leaps in and stays
void moveVerdict(Skeleton&, const Item&);  // the same without joy
void movePulse(Skeleton&, const Item&);
void moveFlames(Skeleton&, const Item&);

void moveThrow(Skeleton&, const Item&);      // Throws.cpp: something hits a seat
void moveExplosion(Skeleton&, const Item&);  // Blasts.cpp
void moveTank(Skeleton&, const Item&);

void moveFlash(Skeleton&, const Item&);  // Lights.cpp: light runs over a row of cards
void moveGlow(Skeleton&, const Item&);
void moveBurst(Skeleton&, const Item&);
void moveRing(Skeleton&, const Item&);
void moveClock(Skeleton&, const Item&);

void moveDealer(Skeleton&, const Item&);  // Dealers.cpp
void moveShaker(Skeleton&, const Item&);
void moveLogo(Skeleton&, const Item&);

// Pictures that several of them share.
void paintRays(cairo_t*, const Box&, Colour, int rays);
void paintFlare(cairo_t*, const Box&, Colour);  // a star of light
void paintRibbon(cairo_t*, const Box&, Colour, const std::string& words);
void paintFire(cairo_t*, const Box&);
