/*
 * Draws the paid plays of a hand as rows of small cards, with "+" and the stakes beside them.
 * read() cuts the two strings at '#' and pairs plays with stakes by position; init() fills the
 * left column from the top, then the right one. "3;16;29#4" with "2#1" gives three cards for 2
 * stakes and one card for 1.
 */
#include "gui/cuoikhun/Result.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Actions.h"
#include "engine/scene/Label.h"
#include "gui/table/Seating.h"
#include "gui/table/cards/CardSprite.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr CardStyle style{&rules::decks::cuoiKhun};
constexpr int wholeHand = 5;  // stakes or more: it fills the table, and nothing behind it is shown
constexpr Vec2 spacing{80, 60};

struct Play {
    std::vector<std::string> cards;
    int stakes;
};

std::vector<Play> read(const std::string& plays, const std::string& stakes) {
    const std::vector<std::string> numbers = StringUtil::split(stakes, '#');
    std::vector<Play> found;
    // Counts down over all plays together, so a message can never put more cards on the table than
    // the deck has.
    std::size_t room = style.deck->size();
    for (std::size_t i = 0; const std::string& play : StringUtil::split(plays, '#')) {
        // A play without a number gets 0 stakes, and init() then draws its cards without a label.
        const int number = i < numbers.size() ? StringUtil::stringToInt(numbers[i]) : 0;
        // Goes up for an empty play too; otherwise the stakes of later plays would shift.
        ++i;
        std::vector<std::string> cards = StringUtil::explode(play, ';');
        cards.resize(std::min(cards.size(), room));
        room -= cards.size();
        if (!cards.empty()) found.push_back({std::move(cards), number});
    }
    return found;
}

}  // namespace

void CuoiKhunResultBoard::init(const std::string& plays, const std::string& stakes) {
    run(sequence(delay(8), removeSelf()));
    const std::vector<Play> all = read(plays, stakes);
    // With 7 plays there are 4 rows from 0.6 of the height down; the play with index 5 is then the
    // second on the right, 60 below the top.
    const int rows = all.size() <= 6 ? 3 : all.size() <= 8 ? 4 : 5;
    const float top = 0.2f + 0.1f * static_cast<float>(rows);
    for (int i = 0; const Play& play : all) {
        const bool left = i < rows, whole = play.stakes >= wholeHand;
        const float down = spacing.y * static_cast<float>(left ? i : i - rows);
        // A whole hand fits between the seats, and so do two columns with their stakes.
        const float narrow = (whole ? 1 : 0.75f) * shrinking();
        const Vec2 first = inWindow(!left ? .65f : whole ? .2f : .3f, top) - Vec2{0, down};
        for (Vec2 at = first; const std::string& code : play.cards) {
            put(*this, CardSprite::create(style, StringUtil::stringToInt(code)), at, i)
                ->setScale(0.75f * narrow);
            at.x += spacing.x * narrow;
        }
        if (play.stakes > 0) {
            // Two cards take 130, and five or more take the last entry, 300. The index can't drop
            // below 0, since read() leaves out plays without cards.
            constexpr float beside[]{80, 130, 230, 300};  // by the number of cards
            const Vec2 at =
                whole ? inWindow(.83f, .5f)
                      : first + Vec2{narrow * beside[std::min(play.cards.size(), std::size(beside)) - 1], 0};
            const std::string text = "+" + StringUtil::formatNumber(play.stakes);
            // Above the cards of later rows, which reach up to it.
            put(*this, Label::create(text, "fonts/orange_yellow_50.fnt"), at, style.deck->size())
                ->setScale(0.6f);
        }
        if (whole) break;
        ++i;
    }
}
