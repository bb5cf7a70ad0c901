#pragma once

#include <optional>
#include <vector>

#include "gui/arranging/RowsBoard.h"

// A board on which each touch picks a card, up to five. A drag carries them all, and they land side by side
// in the row that their common middle is over. Touches go by places, never by where a card is just now.
class PickBoard : public RowsBoard {
public:
    static constexpr CardStyle cardStyle{&rules::decks::capsaSusun, "img/card/card_back_purple.png"};
    static CardPlace largePlace(int place);  // while it is open

    void init();

    const std::vector<int>& picked() const { return picked_; }  // places, by column and then by row
    void flash(int row);                                        // if it is strong for its place

private:
    bool touched(Vec2 point) override;
    void carried(const Touch& touch) override;
    void dropped() override;
    void letGo() override;

    std::optional<int> placeAt(Vec2 point) const;
    std::vector<int> targetsAround(Vec2 middle) const;
    void showPicks();

    std::vector<int> picked_;
    std::vector<int> targets_;  // where they would land just now
    int touched_ = 0;
    bool wasPicked_ = false;  // before this touch
    bool dragging_ = false;
};
