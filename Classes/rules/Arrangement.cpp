#include "rules/Arrangement.h"

#include <algorithm>

namespace rules {

namespace {

// Which of several cards of one rank is taken follows from the order exchangeSort() leaves them in, and
// from the place in their group that each step below names. Players see it in the rows they are given.
using Cards = std::vector<Card>;

bool sameSuit(const Card& a, const Card& b) {
    return a.suit == b.suit;
}

struct Picker {
    Cards hand;  // sorted
    Cards row{};

    bool takeAt(std::size_t place) {
        row.push_back(hand[place]);
        hand.erase(hand.begin() + static_cast<std::ptrdiff_t>(place));
        return true;
    }

    bool inRow(const Card& card) const {
        return std::ranges::any_of(row, [&](const Card& taken) { return sameRank(taken, card); });
    }

    // The last `count` cards of the lowest group that has so many, of a rank not yet in the row.
    template <class Same>
    bool takeGroup(std::size_t count, Same same) {
        for (std::size_t i = 0; i + count <= hand.size(); ++i) {
            const std::size_t end = i + count;
            if (!same(hand[i], hand[end - 1]) || (end < hand.size() && same(hand[i], hand[end]))) continue;
            if (inRow(hand[i])) continue;
            for (std::size_t n = 0; n < count; ++n) takeAt(i);
            return true;
        }
        return false;
    }

    // The lowest card of a rank not yet in the row.
    bool takeOther() {
        const auto card = std::ranges::find_if(hand, [&](const Card& card) { return !inRow(card); });
        return card != hand.end() && takeAt(static_cast<std::size_t>(card - hand.begin()));
    }

    // The first two cards of the lowest pair left.
    bool takeLowPair() {
        const auto pair = std::ranges::adjacent_find(hand, sameRank);
        if (pair == hand.end()) return false;
        const auto place = static_cast<std::size_t>(pair - hand.begin());
        return takeAt(place) && takeAt(place);
    }

    // The first two cards of the highest rank held twice, the second before the first.
    bool takeHighPair() {
        for (std::size_t i = hand.size(); i-- > 1;) {
            if (!sameRank(hand[i], hand[i - 1]) || (i > 1 && sameRank(hand[i], hand[i - 2]))) continue;
            return takeAt(i) && takeAt(i - 1);
        }
        return false;
    }

    bool takeStraight() {
        constexpr int ace = 14;
        const auto holds = [&](int rank) {
            return std::ranges::any_of(hand, [&](const Card& card) { return card.rank == rank; });
        };
        for (int low = 2; low + 4 <= ace; ++low) {
            const bool aceLow = low == 2 && holds(ace);
            const std::array ranks{low, low + 1, low + 2, low + 3, aceLow ? ace : low + 4};
            if (!std::ranges::all_of(ranks, holds)) continue;
            for (std::size_t i = 0; i < ranks.size(); ++i) {
                const bool first = i == 4 || (aceLow && i == 3);
                const auto [from, to] = std::ranges::equal_range(hand, Card{.rank = ranks[i]}, byRankAlone);
                takeAt(static_cast<std::size_t>((first ? from : to - 1) - hand.begin()));
            }
            return true;
        }
        return false;
    }

    bool take(RowType type) {
        switch (type) {
            case RowType::Pair:
                return takeGroup(2, sameRank) && takeOther() && takeOther() && takeOther();
            case RowType::TwoPairs:
                return takeHighPair() && takeGroup(2, sameRank) && takeOther();
            case RowType::ThreeOfAKind:
                return takeGroup(3, sameRank) && takeOther() && takeOther();
            case RowType::Straight:
                return takeStraight();
            case RowType::Flush:
                return takeGroup(5, sameSuit);
            case RowType::FullHouse:
                return takeGroup(3, sameRank) && takeLowPair();
            case RowType::FourOfAKind:
                return takeGroup(4, sameRank) && takeOther();
            default:
                return false;
        }
    }
};

}  // namespace

Codes moved(const Codes& hand, std::vector<int> picked, int first) {
    const auto card = [&hand](int place) { return decks::mauBinh.card(hand[place]); };
    exchangeSort(picked, [&](int a, int b) { return byRankAlone(card(a), card(b)); });
    const int end = first + static_cast<int>(picked.size());
    std::vector<int> freed = picked;
    std::erase_if(freed, [&](int place) { return place >= first && place < end; });

    Codes after = hand;
    auto free = freed.begin();
    for (int place = first; place < end; ++place) {
        after[place] = hand[picked[place - first]];
        if (std::ranges::count(picked, place) == 0) after[*free++] = hand[place];
    }
    return after;
}

Codes takeRow(RowType type, Codes& hand) {
    Picker picker{decks::mauBinh.cards(hand)};
    if (type == RowType::Flush)
        exchangeSort(picker.hand, bySuit);
    else
        exchangeSort(picker.hand, byRankAlone);
    if (!picker.take(type)) return {};

    const Codes row = codes(picker.row);
    if (type == RowType::FourOfAKind)  // leaves the others as they lay
        std::erase_if(hand, [&](int code) { return std::ranges::find(row, code) != row.end(); });
    else
        hand = codes(picker.hand);
    return row;
}

Codes takeFront(Codes& hand) {
    Picker picker{decks::mauBinh.cards(hand)};
    exchangeSort(picker.hand, byRankAlone);
    while (picker.row.size() < 3 && picker.takeOther()) {
    }
    hand = codes(picker.hand);
    return codes(picker.row);
}

Codes arrange(const RowGame& game, const Codes& hand, std::span<const RowType> order) {
    for (RowType type : order) {
        Codes rest = hand;
        const Codes back = takeRow(type, rest);
        if (back.empty()) continue;
        // Two fours of a kind leave but two ranks for the front row; the middle row's first card fills it.
        Codes laid = takeFront(rest);
        laid.insert(laid.end(), rest.begin(), rest.end());
        laid.insert(laid.end(), back.begin(), back.end());
        if (laid.size() == 13 && !game.isFoul(laid)) return laid;
    }
    return {};
}

}  // namespace rules
