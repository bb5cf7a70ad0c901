#pragma once

#include <cstdint>

#include "engine/base/Geometry.h"
#include "rules/Rows.h"

class Node;

// For a louder showdown; today's does without them.
void playAudioWithRank(rules::RowType type);  // the row's name, spoken
std::int64_t getPointAgainstOther(const rules::Codes& own, const rules::Codes& other, int row,
                                  std::int64_t stake);
float getAngleOfTwoVectors(Vec2 from, Vec2 to);  // clockwise from the right
void rotateNodeToPoint(Node& node, Vec2 point);  // on, by the angle between its rotation and the point
