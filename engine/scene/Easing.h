#pragma once

#include "engine/scene/Action.h"

// Curves that spread a step's way over its time: run(eased(backOut, moveTo(0.3, seat))).
using Curve = std::function<float(float)>;

IntervalPtr eased(Curve curve, IntervalPtr step);

Curve easeIn(float rate);     // slow start: t to the power of the rate
Curve easeOut(float rate);    // slow end: t to the power of 1 / rate
Curve easeInOut(float rate);  // both
float sineIn(float t);
float sineOut(float t);
float sineInOut(float t);
float cubicOut(float t);
float exponentialIn(float t);
float exponentialOut(float t);
float backIn(float t);
float backOut(float t);  // goes a little too far and comes back
float bounceOut(float t);
float elasticOut(float t);
