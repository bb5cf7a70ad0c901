/*
 * Judges hands of Chan and what is declared after a win. Cards works on the loose cards in hand
 * and the pairs already laid down: it tells whether a drawn card wins, what may be taken, and
 * which cards can be spared. Win::truth finds what the winning cards really contain; a player's
 * declaration goes through counted, is checked by bears against that truth, and is then turned
 * into points and words. Pairs lie side by side in a list, so their order must not be disturbed.
 */
#include "practice/tables/ChanPlay.h"

#include <algorithm>

namespace practice::chan {

namespace {

using rules::holds;
using rules::chan::leo;
using rules::chan::tom;

constexpr int identicalToWin = 6, allPairs = rules::chan::fullHand / 2;
// These numbers share one range with leo, leo + 1, tom and tom + 1, and must differ from them,
// because a declaration is looked up by its number alone.
constexpr int plain = 1, ownDraw = 3, withChiu = 6, tenIdentical = 13;
// The order must agree with the suits of the deck, since faces such as {Van, 9} are compared with
// decoded cards.
enum Suit { ChiChi, Ven, Van, Sach };

// The order of the rows is also the order in which counted lists the declarations and inWords
// names them. The doubled ones replace the single ones and aren't added to them.
constexpr struct Worth {
    int declaration, points;
    Words name;
} worths[]{
    {plain, plainPoints, {"Xuông", "Plain"}},
    {ownDraw, 3, {"Chì", "Own draw"}},
    {withChiu, 3, {"Có chíu", "Chiu"}},
    {tenIdentical, 12, {"Thập thành", "Ten pairs"}},
    {leo, 5, {"Lèo", "Leo"}},
    {leo + 1, 10, {"Đôi lèo", "Two leo"}},
    {tom, 4, {"Tôm", "Tom"}},
    {tom + 1, 8, {"Đôi tôm", "Two tom"}},
};
constexpr Words nothing{"Không xướng", "Nothing declared"};

const Worth& worthOf(int declaration) {
    // The declaration must be in the table, as the result of the search is used unchecked.
    return *std::ranges::find(worths, declaration, &Worth::declaration);
}

rules::Card card(int code) {
    return rules::decks::chan.card(code);
}

Codes operator+(Codes some, const Codes& more) {
    some.insert(some.end(), more.begin(), more.end());
    return some;
}

int identicalIn(const Codes& pairs) {
    int identical = 0;
    // Compares faces and not codes, because two identical cards have different codes. It takes
    // positions 0 and 1, then 2 and 3, and so on.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) identical += card(pairs[i]) == card(pairs[i + 1]);
    return identical;
}

// How often all three faces are there.
int timesIn(const Codes& cards, std::initializer_list<rules::Card> faces) {
    auto times = std::ssize(cards);
    // The rarest face sets the limit: two van 3, two ven 7 and one sach 3 make one tom.
    for (const rules::Card& face : faces) times = std::min(times, std::ranges::count(cards, face, card));
    return static_cast<int>(times);
}

}  // namespace

Codes Cards::winning(int drawn) const {
    const rules::chan::Groups groups = rules::chan::grouped(hand + Codes{drawn});
    Codes all = pairs + groups.identical + groups.mixed;
    // Singles and triples are left out of the sum, so a hand with a card that finds no partner
    // comes out too short. An empty result means that it doesn't win.
    if (std::ssize(all) != rules::chan::fullHand || identicalIn(all) < identicalToWin) return {};
    if (drawn) {
        // Halving and doubling the position finds the start of the pair: a card at 5 belongs to
        // the pair at 4. That pair moves to the end, and moving by two keeps the others together.
        const auto pair = all.begin() + (std::ranges::find(all, drawn) - all.begin()) / 2 * 2;
        std::rotate(pair, pair + 2, all.end());
    }
    return all;
}

bool Cards::mayEat(int own, int lying) const {
    // A second card is needed because one has to be discarded after taking.
    return hand.size() > 1 && holds(hand, own) && sameRank(card(own), card(lying));
}

bool Cards::mayChiu(int lying) const {
    // Three cards go into the chiu and a fourth must be left to discard.
    return hand.size() > 3 && std::ranges::count(hand, card(lying), card) == 3;
}

int Cards::eatsWith(int lying) const {
    // First choice is a card identical to the one lying there, even if a mixed pair is broken for
    // it. Pairs that are already identical are left alone.
    const auto [identical, mixed, triples, singles] = rules::chan::grouped(hand);
    for (const int own : mixed + triples + singles)
        if (card(own) == card(lying) && mayEat(own, lying)) return own;

    const Codes paired = pairs + identical + mixed;
    const int identicalPairs = identicalIn(paired);
    const auto mixedPairs = std::ssize(paired) / 2 - identicalPairs + std::ssize(triples) / 3;
    // Six of the ten pairs must be identical, which leaves room for four mixed ones. A mixed pair
    // is therefore made only with at least five identical pairs and at most three mixed, each
    // triple counted as one of those. Zero means that nothing is taken.
    if (identicalPairs < identicalToWin - 1 || mixedPairs >= allPairs - identicalToWin) return 0;
    for (const int own : singles)
        if (mayEat(own, lying)) return own;
    return 0;
}

Codes Cards::spare() const {
    const rules::chan::Groups groups = rules::chan::grouped(hand);
    const Codes leftOver = groups.singles + groups.triples;
    // Loose cards go first, then mixed pairs; identical pairs are broken up only if there is
    // nothing else.
    return !leftOver.empty() ? leftOver : !groups.mixed.empty() ? groups.mixed : hand;
}

Declared Win::truth() const {
    Declared truth;
    if (ownDraw) truth.push_back(chan::ownDraw);
    if (hasChiu) truth.push_back(withChiu);
    if (identicalIn(cards) == allPairs) truth.push_back(tenIdentical);
    // The comparison adds 1 from the second set on, which turns leo into leo + 1. Three sets count
    // no more than two.
    if (const int times = timesIn(cards, {{Van, 9}, {Sach, 8}, {ChiChi, 10}}))
        truth.push_back(leo + (times > 1));
    if (const int times = timesIn(cards, {{Van, 3}, {Sach, 3}, {Ven, 7}})) truth.push_back(tom + (times > 1));
    return truth.empty() ? Declared{plain} : truth;
}

bool Win::bears(const Declared& counted) const {
    return std::ranges::all_of(counted, [truth = truth()](int one) {
        // Declaring less than the hand has is accepted: one leo holds for a hand with two. Two leo
        // for a hand with one fails, and so does plain when the hand has something better.
        return holds(truth, one) || (rules::chan::mayDouble(one) && holds(truth, one + 1));
    });
}

Declared counted(const Declared& declared) {
    Declared counted;
    // Going through the table instead of the declaration drops repeated and unknown numbers, which
    // points and worthOf rely on. Leo declared along with two leo gives way to it, so the hand
    // counts 10 and not 15.
    for (const Worth& worth : worths) {
        const int one = worth.declaration;
        if (holds(declared, one) && !(rules::chan::mayDouble(one) && holds(declared, one + 1)))
            counted.push_back(one);
    }
    return counted;
}

int points(const Declared& counted) {
    int points = 0;
    // Own draw and one tom bring 3 + 4 = 7.
    for (const int one : counted) points += worthOf(one).points;
    return points;
}

std::string inWords(const Declared& counted, Speech say) {
    std::string words;
    for (const int one : counted) (words += words.empty() ? "" : ", ") += say(worthOf(one).name);
    return words.empty() ? say(nothing) : words;
}

}  // namespace practice::chan
