#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "engine/widgets/Button.h"

// The bar below the board: the buttons of a round, and the choice of what the next touch lays.
class ChipBar : public Sprite {
public:
    struct Calls {
        std::function<void()> undo, clear, reBet, spin;
    };
    struct Offer {
        bool clear = false;
        bool reBet = false;
        bool spin = false;  // and undo: both need chips on the board
    };

    void init(Calls calls);
    void offer(Offer offer);

    int chipType() const { return type_; }
    void suit(std::int64_t gold);  // small chips or large ones
    bool isAllIn() const { return allIn_; }
    void setAllIn(bool on);

private:
    static constexpr int pageSize = 4;

    std::shared_ptr<Button> addButton(const char* picture, float x, std::function<void()> call);
    void turnTo(bool large);
    void choose(int type);

    int type_ = 2;
    bool allIn_ = false;
    std::array<std::shared_ptr<Button>, pageSize> chips_;
    std::shared_ptr<Button> undo_, clear_, reBet_, spin_, allInButton_;
    std::shared_ptr<Node> glow_;
};
