/*
 * Helpers for comparing rows of cards: a sound for a row's type, points times the stake, and
 * angles in degrees.
 */
#include "gui/unopened/CapsaSusunSpares.h"

#include "engine/scene/Node.h"
#include "util/SoundManager.h"

void playAudioWithRank(rules::RowType type) {
    constexpr const char* names[]{"high_card", "one_pair",  "two_pair",       "three_kind",    "straight",
                                  "flush",     "fullhouse", "four_of_a_kind", "straight_flush"};
    // Types count from 1, so 1 plays "high_card" and 9 "straight_flush"; the index is unchecked,
    // and the type must lie in that range.
    SoundManager::playSFX("sounds/capsasusun/" + std::string(names[static_cast<int>(type) - 1]) + ".mp3");
}

std::int64_t getPointAgainstOther(const rules::Codes& own, const rules::Codes& other, int row,
                                  std::int64_t stake) {
    return rules::capsaSusun.points(own, other, row) * stake;
}

float getAngleOfTwoVectors(Vec2 from, Vec2 to) {
    return -std::atan2(to.y - from.y, to.x - from.x) * 57.29578f;
}

void rotateNodeToPoint(Node& node, Vec2 point) {
    node.setRotation(2 * node.rotation() - getAngleOfTwoVectors(node.position(), point));
}
