/*
 * Asks the game for the number of a hand and turns the first special listed with that number into
 * its text; without a match the text is empty.
 */
#include "gui/arranging/SpecialNames.h"

#include <algorithm>

#include "util/ConfigLoader.h"

std::string specialName(const rules::RowGame& game, rules::Codes hand) {
    const int number = game.special(hand);
    const auto found = std::ranges::find(game.specials, number, &std::pair<rules::SpecialHand, int>::second);
    if (found == game.specials.end()) return {};
    if (found->first == rules::SpecialHand::OneSuit)
        return CFS("binh_sanhrong") + '\n' + CFS("binh_binh_donghoa");
    // The value of the SpecialHand is the index, so the keys must keep the order of that enum.
    constexpr const char* keys[]{"binh_3sanh", "binh_3thung", "binh_6doi", "binh_donghoa", "binh_sanhrong"};
    return CFS(keys[static_cast<int>(found->first)]);
}
