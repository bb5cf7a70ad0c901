#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

// One offer of the Velo edition's price lists: a heap of gold, the amount, and the price. With a promotion
// the old amount is struck through above the new one.
class PriceRow : public Node {
public:
    struct Texts {
        std::string old, now, promotion, price;
    };
    enum class Price { Written, OnFixedButton, ButtonBehindText };
    struct Style {
        const char* plate;
        Vec2 stretch;                // in a window 1280 wide
        float heapX;                 // in its own widths
        float amountsX, promotionX;  // parts of the row
        float promotionSize;
        float widerLetters;  // added to their scale in a wide window
        Color amountColor;   // without a promotion
        Price price;
    };
    static const Style card, sms, product;

    void init(const Style& style);  // the bare plate
    void init(const Style& style, std::size_t index, const Texts& texts, std::function<void()> buy = {});

private:
    float addPrice(Price kind, const std::string& text, const Node& heap, float letters,
                   std::function<void()> buy);
    void addPromotion(const Style& style, const Texts& texts, float spread, float letters);
};
