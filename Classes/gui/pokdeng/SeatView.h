#pragma once

#include "engine/widgets/Button.h"
#include "gui/table/seat/PlayerView.h"

// A seat with the banker's mark, and a marker that offers him a side bet. Both are hidden at first.
class PokdengSeatView : public PlayerView {
public:
    void init();
    void setLamCai(bool isBanker) { bankerMark->setVisible(isBanker); }

    std::shared_ptr<Sprite> bankerMark;
    std::shared_ptr<Button> marker;
};
