/*
 * Judges hands of thirteen cards in three rows: what type a row is, which of two rows is stronger,
 * what it wins, and whether a whole hand is foul or special. Row types and comparisons start in
 * `read`, which sorts the ranks by how often they are held and packs the type and one telling rank
 * into the mark. `strength` turns that into a list of numbers, and `RowGame::compare` sets two
 * such lists against each other; points and fouls build on it. No state is kept between calls, but
 * `special` may reorder the front cards of the hand it is given.
 */
#include "rules/Rows.h"

#include <algorithm>
#include <compare>
#include <functional>

namespace rules {

namespace {

constexpr int ace = 14;

struct Row {
    std::vector<int> ranks;  // those held more often first, then the higher: 7 7 7 K 2
    int mark = 0;

    // Ranks stay below 68, so the division drops them: a pair of sevens is 68 + 7 = 75, and 75 /
    // 68 + 1 = 2 is Pair. A mark of 0 gives HighCard.
    RowType type() const { return static_cast<RowType>(mark / 68 + 1); }
};

bool oneSuit(const std::vector<Card>& cards) {
    return std::ranges::all_of(cards, [&](const Card& card) { return card.suit == cards[0].suit; });
}

// The highest card of a straight, 0 when the five falling ranks are none.
int straightTop(const std::vector<int>& ranks) {
    // Relies on five different ranks, which `read` ensures by asking only when no rank is held
    // twice. Then a spread of 4, as from K to 9, leaves no gap.
    if (ranks[0] - ranks[4] == 4) return ranks[0];
    return ranks[0] == ace && ranks[1] == 5 ? 5 : 0;
}

Row read(const Codes& codes) {
    const std::vector<Card> cards = decks::mauBinh.cards(codes);
    std::array<int, ace + 1> held{};
    Row row;
    for (const Card& card : cards) {
        ++held[card.rank];
        row.ranks.push_back(card.rank);
    }
    const auto& ranks = row.ranks;
    std::sort(row.ranks.begin(), row.ranks.end(),
              [&](int a, int b) { return held[a] != held[b] ? held[a] > held[b] : a > b; });

    const auto heldAt = [&](std::size_t place) { return place < ranks.size() ? held[ranks[place]] : 0; };
    // `most` is also the place where the second group starts: in 7 7 7 K K it is 3, and the king
    // there makes `next` 2. An empty row gives 0 for both.
    const int most = heldAt(0), next = heldAt(most);
    const auto is = [&](RowType type, int rank) {
        row.mark = 68 * (static_cast<int>(type) - 1) + rank;
        return row;
    };
    if (cards.size() == 5) {  // three cards are never a straight or a flush
        const bool flush = oneSuit(cards);
        const int top = most == 1 ? straightTop(ranks) : 0;
        // Takes the ace as 14 even in A-2-3-4-5, giving 68 * 8 + 14 = 558. The plain straight
        // below uses `top` instead, so there the same ranks get 68 * 4 + 5 = 277, the lowest
        // straight.
        if (flush && top) return is(RowType::StraightFlush, ranks[0]);
        if (most == 4) return is(RowType::FourOfAKind, ranks[4]);
        if (most == 3 && next == 2) return is(RowType::FullHouse, ranks[0]);
        if (flush) return is(RowType::Flush, ranks[0]);
        if (top) return is(RowType::Straight, top);
    }
    if (most == 3) return is(RowType::ThreeOfAKind, ranks[0]);
    if (most == 2) return is(next == 2 ? RowType::TwoPairs : RowType::Pair, ranks[0]);
    return row;
}

// Rows compare as these numbers do, from the first on. A row in front, being shorter, is the weaker one
// when it equals the best cards of the row behind it.
std::vector<int> strength(const Row& row, bool byMark) {
    const RowType type = row.type();
    const bool straight = type == RowType::Straight || type == RowType::StraightFlush;
    std::vector<int> strength{byMark ? row.mark : static_cast<int>(type)};
    // Nothing may follow the mark here: 9 9 9 9 K with 68 * 7 + 13 = 489 beats Q Q Q Q 5 with 481,
    // and with equal fifth cards the ranks would break a tie that is meant to stand.
    if (byMark && (straight || type == RowType::FourOfAKind)) return strength;
    // An ace-low straight has the same middle card as the next one, and ties with it.
    if (straight) return {strength[0], row.ranks[2]};
    strength.insert(strength.end(), row.ranks.begin(), row.ranks.end());
    // MauBinh sets the lesser cards beside a middle pair against the front pair itself.
    if (byMark && type == RowType::Pair && row.ranks.size() == 3)
        strength.insert(strength.end(), 2, row.ranks[0]);
    // A front 7 7 K becomes 75 7 7 K 7 7 and beats a middle 7 7 K 5 3, so `isFoul` rejects that
    // hand.
    return strength;
}

int sign(std::strong_ordering order) {
    return (order > 0) - (order < 0);
}

struct Rows {
    Codes front, middle, back;

    explicit Rows(const Codes& hand)
        : front(cardsOfRow(hand, 1)), middle(cardsOfRow(hand, 2)), back(cardsOfRow(hand, 3)) {}
};

bool isStraight(const Codes& row) {
    const RowType type = rowType(row);
    return type == RowType::Straight || type == RowType::StraightFlush;
}

bool isFlush(const Codes& row) {
    const RowType type = rowType(row);
    return type == RowType::Flush || type == RowType::StraightFlush;
}

// The cards must be sorted by rank with the ace last: A-2-3 arrives as 2 3 14, Q-K-A as 12 13 14.
bool isShortStraight(const std::vector<Card>& rising) {
    const int low = rising[0].rank, middle = rising[1].rank, high = rising[2].rank;
    return middle == low + 1 && (high == low + 2 || (low == 2 && high == ace));
}

}  // namespace

// A hand of fewer than thirteen cards gives short or empty rows.
Codes cardsOfRow(const Codes& hand, int row) {
    Codes cards;
    for (int place = 0; place < std::ssize(hand); ++place)
        if (rowOf(place) == row) cards.push_back(hand[place]);
    return cards;
}

bool isWholeHand(const Codes& codes) {
    return codes.size() == cardsInRows && std::ranges::all_of(codes, [&](int code) {
               return decks::mauBinh.card(code) && std::ranges::count(codes, code) == 1;
           });
}

int mark(const Codes& row) {
    return read(row).mark;
}

RowType rowType(const Codes& row) {
    return read(row).type();
}

int RowGame::compare(const Codes& a, const Codes& b) const {
    return sign(strength(read(a), byMark) <=> strength(read(b), byMark));
}

int compareHighCards(const Codes& a, const Codes& b) {
    const auto falling = [](const Codes& codes) {
        std::vector<int> ranks;
        for (const Card& card : decks::mauBinh.cards(codes)) ranks.push_back(card.rank);
        std::sort(ranks.begin(), ranks.end(), std::greater<>());
        return ranks;
    };
    return sign(falling(a) <=> falling(b));
}

int bonus(RowType type, int row) {
    switch (type) {
        case RowType::ThreeOfAKind:
            return row == 1 ? 2 : 0;
        case RowType::FullHouse:
            return row == 2 ? 1 : 0;
        case RowType::FourOfAKind:
            return row == 2 ? 6 : 3;
        case RowType::StraightFlush:
            return row == 2 ? 8 : 4;
        default:
            return 0;
    }
}

int RowGame::points(const Codes& own, const Codes& other, int row) const {
    const int result = compare(own, other);
    // The winner's type sets the bonus, so losing to a full house in the middle costs -(1 + 1) =
    // -2. A tie is 0 whatever the type.
    return result * (1 + bonus(rowType(result > 0 ? own : other), row));
}

bool RowGame::isFoul(const Codes& hand) const {
    const Rows rows(hand);
    // Equal rows are allowed; only a weaker row behind a stronger one is foul.
    return compare(rows.middle, rows.front) < 0 || compare(rows.back, rows.middle) < 0;
}

int RowGame::special(Codes& hand) const {
    const std::vector<Card> cards = decks::mauBinh.cards(hand);
    if (cards.size() != 13) return 0;

    const Rows rows(hand);
    std::vector<Card> front(cards.begin(), cards.begin() + 3);
    const bool straightsBehind = isStraight(rows.middle) && isStraight(rows.back);
    // The sorted front goes back into the caller's hand even if it turns out to be no straight.
    // Only places 0 to 2 change, and they keep the same three cards.
    if (straightsBehind) {
        exchangeSort(front, byRankAlone);
        std::ranges::copy(codes(front), hand.begin());
    }

    std::array<int, ace + 1> held{};
    for (const Card& card : cards) ++held[card.rank];
    const auto holds = [&](SpecialHand kind) {
        switch (kind) {
            case SpecialHand::ThreeStraights:
                return straightsBehind && isShortStraight(front);
            case SpecialHand::ThreeFlushes:
                return isFlush(rows.middle) && isFlush(rows.back) && oneSuit(front);
            case SpecialHand::SixPairs:  // five pairs and a three are six pairs too
                // A four counts as one rank, so 4 + 2 + 2 + 2 + 2 + 1 cards make five here and
                // fail.
                return std::ranges::count_if(held, [](int count) { return count >= 2; }) == 6;
            case SpecialHand::OneColour:
                return std::ranges::all_of(
                    cards, [&](const Card& card) { return (card.suit <= 2) == (cards[0].suit <= 2); });
            case SpecialHand::Dragon:
                return std::ranges::count(held, 1) == 13;
            case SpecialHand::OneSuit:
                return oneSuit(cards);
        }
        return false;
    };
    // The order of the list decides, not the number: 2-3-4, 5 to 9 and 10 to A in one suit is 15
    // in MauBinh, but 10 in CapsaSusun, where three straights are asked for first.
    for (const auto& [kind, number] : specials)
        if (holds(kind)) return number;
    return 0;
}

}  // namespace rules
