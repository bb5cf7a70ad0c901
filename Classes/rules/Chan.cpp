/*
 * Arranges Chan cards in groups and rows and keeps the list of a winner's declarations. grouped()
 * takes the identical pairs out of a hand first and divides the rest by how many cards share a
 * value; sorted() joins those groups into one list.
 */
#include "rules/Chan.h"

#include <algorithm>
#include <map>

namespace rules::chan {

namespace {

void append(Codes& to, std::span<const int> more) {
    to.insert(to.end(), more.begin(), more.end());
}

}  // namespace

Groups grouped(std::span<const int> hand) {
    std::vector<Card> cards = decks::chan.cards(hand);
    std::ranges::sort(cards, {}, [](const Card& card) { return std::pair{card.rank, card.code}; });

    Groups groups;
    std::map<int, Codes> leftOfValue;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Sorting has put equal faces side by side. Codes 1, 2 and 3 share a face and 33 has their
        // value: 1 and 2 are identical, 3 and 33 mixed.
        if (i + 1 < cards.size() && cards[i] == cards[i + 1]) {
            groups.identical.push_back(cards[i].code);
            groups.identical.push_back(cards[++i].code);
        } else {
            leftOfValue[cards[i].rank].push_back(cards[i].code);
        }
    }
    for (const auto& [value, left] : leftOfValue)
        append(left.size() == 1 ? groups.singles : left.size() == 2 ? groups.mixed : groups.triples, left);
    return groups;
}

Codes sorted(std::span<const int> hand) {
    const auto [identical, mixed, triples, singles] = grouped(hand);
    Codes all;
    for (const Codes* group : {&identical, &mixed, &triples, &singles}) append(all, *group);
    return all;
}

std::array<int, 3> fellows(int code) {
    const int first = code - (code - 1) % decks::chan.alike;
    std::array others{first, first + 1, first + 2};
    // For code 6 the face begins at 5: of 5, 6, 7 those from 6 on move up, giving 5, 7, 8.
    for (int& other : others) other += other >= code;
    return others;
}

std::array<Codes, 3> winningRows(std::span<const int> cards) {
    std::array<Codes, 3> rows;
    for (; cards.size() > 2; cards = cards.subspan(2)) {
        const bool oneSuit = decks::chan.card(cards[0]).suit == decks::chan.card(cards[1]).suit;
        append(rows[oneSuit ? 0 : 1], cards.first(2));
    }
    append(rows[2], cards);
    return rows;
}

void toggle(Declared& declared, int declaration) {
    const bool doubles = mayDouble(declaration);
    // Tested first: a third toggle of 17 finds 18 in the list, and would otherwise add 17 beside
    // it.
    if (doubles && std::erase(declared, declaration + 1)) return;
    if (!std::erase(declared, declaration))
        declared.push_back(declaration);
    else if (doubles)
        declared.push_back(declaration + 1);
}

}  // namespace rules::chan
