#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Label.h"
#include "engine/widgets/Button.h"

// Five chips of which one is in hand, the buttons that double, repeat and cancel, and the one for the bank.
// The table says what the buttons do.
class ChipPanel : public Node {
public:
    static constexpr int allIn = 4;  // the last chip

    // Places and scales are meant for a window 1280 wide.
    struct Row {
        Vec2 first;
        float step, scale;
    };
    struct Chips {
        Row row;
        const char* picture;  // "%d" is 1 to 5
        const char* inHand =
            nullptr;  // another picture for the chosen one, which is taken as the finger comes down
        const char* ring = nullptr;  // or a ring behind it
    };
    struct Captions {
        const char* allInKey;
        const char* formatKey = nullptr;
        float below = 0;                     // the chip's middle
        std::array<float, 2> amount, allIn;  // scales: lying, in hand
        double grow = 0;                     // seconds from one to the other
    };
    struct Buttons {
        Row row;
        const char* picture;
        const char* pressed = "";
        float caption;
    };
    struct Look {
        Chips chips;
        Captions captions;
        Buttons commands, bank;
    };

    void init(const Look& look);

    int chosen() const { return chosen_; }
    void choose(int chip);
    void showValues(const std::vector<std::int64_t>& values);
    void showBanker(bool isBanker);  // he bets nothing, and may give the bank back

    const std::shared_ptr<Button>& chip(int index) const { return chips_.at(index).button; }
    std::shared_ptr<Button> twice, again, cancel, bank;

private:
    struct Chip {
        std::shared_ptr<Button> button;
        std::shared_ptr<Label> caption;
    };
    void addChip(int index);
    void sizeCaptions(double seconds);

    Look look_;
    std::shared_ptr<Node> betting_, ring_;
    std::shared_ptr<Label> bankCaption_;
    std::array<Chip, 5> chips_;
    int chosen_ = 0;
};
