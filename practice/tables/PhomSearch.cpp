/*
 * Splits a hand into melds and leftovers by trying each way to use its lowest card and asking the
 * same of what remains. bestSplit() is the core: meldsOfFirst() gives it the candidates, and
 * worstCard() uses its leftovers to choose a discard. Nothing is kept between calls.
 */
#include "practice/tables/PhomSearch.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

#include "rules/Melds.h"

namespace practice::phom {

namespace {

int faceOf(int code) {
    return rules::face(rules::decks::phom.card(code));
}

bool sameSuit(int a, int b) {
    return rules::decks::phom.card(a).suit == rules::decks::phom.card(b).suit;
}

// Every meld of these cards that begins with the lowest code among them.
std::vector<Codes> meldsOfFirst(const Codes& sorted) {
    const int first = sorted.front();
    std::vector<Codes> melds;
    // Runs grow by one code at a time: from 5, with 6, 7 and 8 in its suit, come 5-6-7 and
    // 5-6-7-8.
    for (Codes run{first}; holds(sorted, run.back() + 1) && sameSuit(first, run.back() + 1);) {
        run.push_back(run.back() + 1);
        if (run.size() >= 3) melds.push_back(run);
    }
    Codes set = sorted;
    std::erase_if(set, [first](int code) { return faceOf(code) != faceOf(first); });
    if (set.size() >= 3) melds.push_back(set);
    // Four of a kind also give the threes with one card spared, but never the first, which has to
    // stay in.
    for (std::size_t spared = 1; set.size() == 4 && spared < 4; ++spared)
        melds.push_back(without(set, {set[spared]}));
    return melds;
}

}  // namespace

Codes without(Codes cards, const Codes& gone) {
    std::erase_if(cards, [&gone](int code) { return holds(gone, code); });
    return cards;
}

bool isMeld(const Codes& cards) {
    return rules::fitsPhomMeld({}, cards);
}

int points(const Codes& cards) {
    int sum = 0;
    for (const int code : cards) sum += faceOf(code);
    return sum;
}

// The lowest code is either left over or in one of its melds; the rest is the same question.
Split bestSplit(const Codes& cards, const Codes& eaten) {
    if (cards.empty()) return {};
    // Eaten cards left over weigh before points: 20 points with none left beat 3 points with one.
    const auto cost = [&eaten](const Split& split) {
        return std::pair(split.rest.size() - without(split.rest, eaten).size(), points(split.rest));
    };
    Codes sorted = cards;
    std::ranges::sort(sorted);
    Split best = bestSplit(without(sorted, {sorted.front()}), eaten);
    best.rest.push_back(sorted.front());
    for (const Codes& meld : meldsOfFirst(sorted)) {
        Split split = bestSplit(without(sorted, meld), eaten);
        split.melds.insert(split.melds.begin(), meld);
        if (cost(split) < cost(best)) best = split;
    }
    return best;
}

bool completesMeld(int code, const Codes& cards) {
    for (std::size_t i = 0; i < cards.size(); ++i)
        for (std::size_t j = 0; j < i; ++j)
            if (isMeld({code, cards[i], cards[j]})) return true;
    return false;
}

// Outside the melds, the highest card of those that wait for the fewest others.
int worstCard(const Codes& cards, const Codes& eaten) {
    const Codes rest = bestSplit(cards, eaten).rest;
    return std::ranges::min(without(cards, eaten), {}, [&rest](int code) {
        const auto neighbours = std::ranges::count_if(rest, [code](int other) {
            return faceOf(other) == faceOf(code) || (sameSuit(other, code) && std::abs(other - code) <= 2);
        });
        // false sorts first, so leftovers go before cards that sit in a meld, then fewer
        // neighbours, then the higher face. A leftover counts itself, which shifts all leftovers
        // alike.
        return std::tuple(!holds(rest, code), neighbours, -faceOf(code));
    });
}

}  // namespace practice::phom
