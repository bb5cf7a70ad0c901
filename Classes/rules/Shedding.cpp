/*
 * Tells what kind of play some cards make, and looks through a hand for cards that beat the play
 * on the table. For an answer, `fallsTo` picks the kinds that may beat the led play, and `find`
 * orders the hand for one kind and slides a window over it until the cards in it pass. `beats`
 * runs the same search with the offered cards as the hand, so proposals and checks follow the same
 * rules. A window sees only neighbours, so the order of the cards before a search decides what it
 * can find. The two Slave functions use the same parts to mark and select cards.
 */
#include "rules/Shedding.h"

#include <algorithm>
#include <bit>

namespace rules {

namespace {

constexpr int two = 15;

using enum Play;

// `fallsTo` takes the first row that fits, so in these tables the row for twos must stand before
// the row from 3 on, or it would never be reached.
constexpr ShedGame::Beaten inSam[] = {
    {Single, two, {Four}}, {Single, 3, {Single}}, {Pair, 3, {Pair}},
    {Three, 3, {Three}},   {Four, 3, {Four}},     {Straight, 3, {Straight}},
};
constexpr ShedGame::Beaten inTienLen[] = {
    {Single, two, {Single, Four, ThreePairs}},
    {Single, 3, {Single}},
    {Pair, two, {Pair, Four}},
    {Pair, 3, {Pair}},
    {Three, 3, {Three}},
    {Four, 3, {Four}},
    {ThreePairs, 3, {ThreePairs, FourPairs, Four}},
    {Straight, 3, {Straight}},
};
constexpr ShedGame::Beaten inSlave[] = {
    {Single, 3, {Three, Single}},
    {Pair, 3, {Pair, Four}},
    {Three, 3, {Three}},
    {Four, 3, {Four}},
};
// The empty list fills up with None: a single two cannot be beaten here.
constexpr ShedGame::Beaten inTest[] = {
    {Single, two, {}},
    {Single, 10, {Single, Straight, Three}},
    {Single, 3, {Single, Straight}},
    {Pair, 3, {Pair}},
    {Three, 3, {Three}},
    {Straight, 3, {Straight}},
    {Four, 3, {Four}},
    {ThreePairs, 3, {ThreePairs, FourPairs, Four}},
};
// Counts rows from the top, so inserting or moving a row in `inTest` can change CuoiKhun as well.
constexpr auto inCuoiKhun = std::span(inTest).first(6);  // it has no fours and no runs of pairs

using Cards = std::vector<Card>;
using Window = std::span<const Card>;

bool black(const Card& card) {
    return card.suit <= 2;
}

bool alike(Window cards) {
    return std::ranges::all_of(cards, [&](const Card& card) { return card.rank == cards[0].rank; });
}

// Neighbouring pairs, as two cards of each rank lie in a sorted list.
bool pairRun(Window cards) {
    // Needs sorted cards: 4 4 5 5 6 6 must lie 0 0 1 1 2 2 above the first.
    for (std::size_t i = 0; i < cards.size(); ++i)
        if (cards[i].rank != cards[0].rank + static_cast<int>(i / 2)) return false;
    return true;
}

// The lowest rank of a straight; 0 if it is none. Beside a two, which is then 2, an ace is 1.
int lowest(Suits suits, Window cards) {
    if (cards.size() < 3) return 0;
    const bool low = std::ranges::any_of(cards, [](const Card& card) { return card.rank == two; });
    if (low && suits == Suits::Decide) return 0;
    // One bit for each rank, so the order of the cards does not matter and a rank met twice shows
    // at once.
    unsigned ranks = 0;
    for (const Card& card : cards) {
        const unsigned rank = 1u << (low ? face(card) : card.rank);
        if (ranks & rank || (suits == Suits::Follow && card.suit != cards[0].suit)) return 0;
        ranks |= rank;
    }
    const int first = std::countr_zero(ranks);
    // Without gaps the shifted bits are all ones: A-2-3 sets bits 1 to 3, which is 14; 14 >> 1 = 7
    // = (1 << 3) - 1, and the result is 1.
    return ranks >> first == (1u << cards.size()) - 1 ? first : 0;
}

Play playOf(const ShedGame& game, Window cards) {
    const std::size_t count = cards.size();
    if (count == 0) return None;
    if (count <= 4 && alike(cards)) {
        // Where suits are followed, a red and a black card of one rank are no pair at all, not
        // just a pair that fails to beat.
        const bool mixed = count == 2 && game.suits == Suits::Follow && black(cards[0]) != black(cards[1]);
        return mixed ? None : static_cast<Play>(count);
    }
    if (count == 6 && pairRun(cards)) return ThreePairs;
    if (count == 8 && pairRun(cards)) return FourPairs;
    return lowest(game.suits, cards) ? Straight : None;
}

Cards sorted(Cards cards) {
    std::ranges::sort(cards, byRank);
    return cards;
}

// Of each rank at most `count` cards, those of the highest suits.
Cards highest(Cards cards, std::size_t count) {
    std::ranges::sort(cards, byRankHighSuitFirst);
    Cards kept;
    // Looks `count` places back among the kept cards. With a count of 2, the third nine finds a
    // nine there and is dropped.
    for (const Card& card : cards)
        if (kept.size() < count || kept[kept.size() - count].rank != card.rank) kept.push_back(card);
    return kept;
}

// The search: the first so many neighbours that pass the test.
template <class Test>
Cards first(const Cards& cards, std::size_t count, Test test) {
    // Written as a sum because `size() - count` would wrap around when there are too few cards.
    // Those give an empty list.
    for (std::size_t i = 0; i + count <= cards.size(); ++i)
        if (const Window window(&cards[i], count); test(window)) return {window.begin(), window.end()};
    return {};
}

// A straight to beat a single card.
Cards run(const ShedGame& game, Cards cards) {
    std::ranges::sort(cards, bySuit);
    const auto straight = [&](Window window) { return lowest(game.suits, window) > 0; };
    // Four cards are tried before three, and nothing longer is looked for.
    const Cards four = first(cards, 4, straight);
    return four.empty() ? first(cards, 3, straight) : four;
}

// A straight to beat `led`, from one card of each rank in ascending order, so with the two at the end.
Cards higherStraight(Suits suits, const Cards& led, const Cards& cards) {
    const std::size_t count = led.size();
    if (cards.size() < count) return {};

    if (suits != Suits::Ignored)
        return first(cards, count, [&](Window window) {
            if (!lowest(suits, window)) return false;
            // The lowest card decides first. On equal ranks only Decide goes on, to the suit of
            // the last card.
            if (window[0].rank != led[0].rank) return window[0].rank > led[0].rank;
            return suits == Suits::Decide && window.back().suit > led.back().suit;
        });

    const int low = lowest(suits, led);
    const auto higher = [&](Window window) { return lowest(suits, window) > low; };
    // Its cards are no neighbours here.
    Cards fromTwo{cards.back()};
    // Puts the two before the lowest `count` - 1 cards, as 2 3 4. A-2-3 needs no such care: its
    // value of 1 is the lowest there is, so it beats nothing.
    fromTwo.insert(fromTwo.end(), cards.begin(), cards.begin() + count - 1);
    if (!higher(fromTwo)) fromTwo.clear();

    // Players know 2-3-4 as the answer to A-2-3, unless it is 3-4-5; longer ones come last.
    if (count == 3 && !fromTwo.empty() && !higher(Window(cards).first(count))) return fromTwo;
    // Against A-2-3, a hand of 3 4 6 7 8 2 has already answered 2-3-4 above, while 3 4 5 2 comes
    // here and gives 3-4-5.
    const Cards found = first(cards, count, higher);
    return found.empty() ? fromTwo : found;
}

Cards find(const ShedGame& game, Play kind, const Cards& led, std::vector<int>& hand) {
    if (kind == None) return {};
    const Play ledKind = playOf(game, led);
    // An empty bar stands for a different kind, such as a four on a two, where height does not
    // count. An empty `led` is None, so its `back()` is not touched.
    const Card bar = kind == ledKind ? led.back() : Card{};
    const auto fits = [&](Window cards) {
        if (playOf(game, cards) != kind) return false;
        const Card& top = cards.back();
        if (!bar) return true;
        if (game.suits == Suits::Ignored) return top.rank > bar.rank;
        if (game.suits == Suits::Follow && kind == Single && top.suit != bar.suit) return false;
        if (game.suits == Suits::Follow && kind == Pair && black(top) != black(bar)) return false;
        return byRank(bar, top);
    };

    // Up to Four the enum value is the number of cards. Straight gets a number without meaning,
    // but returns below before it is used.
    const std::size_t count = kind == ThreePairs ? 6 : kind == FourPairs ? 8 : static_cast<std::size_t>(kind);
    // The lesser answers to a single card are looked for in a copy.
    const bool leaves = kind == Single || (ledKind == Single && (kind == Three || kind == Straight)) ||
                        (kind <= Four && hand.size() < count);
    // Sorts the caller's own hand, and it stays sorted even if nothing is found. In `answer` the
    // kinds tried later then see the new order.
    if (game.sortsHand && !leaves)
        std::ranges::sort(hand, byRank, [&](int code) { return game.deck.card(code); });

    Cards cards = game.deck.cards(hand);
    if (kind == Straight) {
        if (game.ledSuitOnly && !led.empty())
            std::erase_if(cards, [&](const Card& card) { return card.suit != led[0].suit; });
        // To beat a straight, one card of each rank is enough, and doubles would part the
        // neighbours. Otherwise `run` needs the cards by suit.
        return bar ? higherStraight(game.suits, led, highest(std::move(cards), 1))
                   : run(game, std::move(cards));
    }
    // A third card of a rank would break the pattern of `pairRun`, as in 4 4 5 5 5 6 6, so two of
    // each are kept.
    if (kind > Four)
        cards = highest(std::move(cards), 2);
    else if (kind > Single)
        cards = sorted(std::move(cards));
    return first(cards, count, fits);
}

// The kinds of play that it falls to, filled up with None.
std::array<Play, 3> fallsTo(const ShedGame& game, const Cards& led) {
    const Play kind = playOf(game, led);
    // `led[0]` is safe to read for an empty table too: its kind is None, which no row has, and the
    // test stops there.
    for (const ShedGame::Beaten& row : game.beaten)
        if (row.play == kind && led[0].rank >= row.from) return row.by;
    return {};
}

}  // namespace

// The two flags are `ledSuitOnly` and `sortsHand`, in that order.
constinit const ShedGame sam{decks::sam, Suits::Ignored, false, true, inSam};
constinit const ShedGame tienLen{decks::tienLen, Suits::Decide, false, true, inTienLen};
constinit const ShedGame cuoiKhun{decks::cuoiKhun, Suits::Follow, true, false, inCuoiKhun};
constinit const ShedGame slave{decks::slave, Suits::Decide, false, false, inSlave};
constinit const ShedGame shedTest{decks::cuoiKhun, Suits::Follow, false, true, inTest};

Play ShedGame::playOf(std::span<const int> cards) const {
    return rules::playOf(*this, sorted(deck.cards(cards)));
}

// Does not ask the table of the game whether `kind` may fall to `play`; `beats` and `answer` do
// that.
std::vector<int> ShedGame::find(Play kind, std::span<const int> play, std::vector<int>& hand) const {
    return codes(rules::find(*this, kind, sorted(deck.cards(play)), hand));
}

bool ShedGame::beats(std::span<const int> cards, std::span<const int> play) const {
    const Play kind = playOf(cards);
    if (kind == None || play.empty()) return kind != None;
    // A copy, so that the sorting in `find` does not reach the caller's cards.
    std::vector<int> hand(cards.begin(), cards.end());
    // The search must use up all the offered cards. Four in a row on a straight of three finds
    // only three and is refused, and so is a straight of five on a single card, as `run` stops at
    // four.
    return std::ranges::count(fallsTo(*this, sorted(deck.cards(play))), kind) > 0 &&
           find(kind, play, hand).size() == cards.size();
}

std::vector<int> ShedGame::answer(std::span<const int> play, std::vector<int>& hand) const {
    const Cards led = sorted(deck.cards(play));
    // The first kind that yields cards wins, even if a later one would cost less. None yields
    // nothing.
    for (const Play by : fallsTo(*this, led))
        if (const Cards found = rules::find(*this, by, led, hand); !found.empty()) return codes(found);
    return {};
}

std::vector<int> slaveUsable(std::span<const int> play, std::span<const int> hand) {
    const Cards led = sorted(slave.deck.cards(play));
    const Play kind = playOf(slave, led);
    if (kind == None || kind > Four) return {};

    std::vector<int> own(hand.begin(), hand.end()), able;
    const Cards cards = sorted(slave.deck.cards(hand));
    const auto every = [&](std::size_t count, const Card& bar) {
        // Uses the search as a loop: the test collects the cards and returns false, so each window
        // is visited. A card may be collected twice, which does no harm as `able` is only
        // searched.
        first(cards, count, [&](Window set) {
            if (alike(set) && byRank(bar, set.back()))
                for (const Card& card : set) able.push_back(card.code);
            return false;
        });
    };
    const auto one = [&](Play lowest) {
        std::ranges::copy(slave.find(lowest, play, own), std::back_inserter(able));
    };

    // Only the lowest of some sets is left to the player, though any would do.
    if (kind == Four)
        one(Four);
    else
        every(led.size(), led.back());
    if (kind == Pair) one(Four);
    if (kind == Single && led[0].rank == two)
        one(Three);
    else if (kind == Single)
        every(3, {});

    // `own` is still in the order of the hand, since `slave` does not sort it, and so is the
    // result.
    std::erase_if(own, [&](int code) { return std::ranges::find(able, code) == able.end(); });
    return own;
}

std::vector<int> slaveTouch(int code, std::span<const int> usable, int toBeat) {
    const auto rank = [](int code) { return slave.deck.card(code).rank; };
    std::vector<int> alike;
    std::ranges::copy_if(usable, std::back_inserter(alike), [&](int one) { return rank(one) == rank(code); });

    const int count = static_cast<int>(alike.size());
    // A three beats a single card and a four beats a pair, so these are taken whole.
    if (toBeat == 0 || (toBeat == 1 && count == 3) || (toBeat == 2 && count == 4)) return alike;
    if (toBeat > 4 || toBeat > count) return {code};
    // The touched card goes to the front before the cut, so it stays selected: with three nines
    // against a pair, touching the last one selects it and the first.
    if (toBeat < count) {
        std::erase(alike, code);
        alike.insert(alike.begin(), code);
        alike.resize(toBeat);
    }
    return alike;
}

}  // namespace rules
