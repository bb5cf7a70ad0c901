#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/TableView.h"

// One card of a strip: what is to be had, and for how much.
struct Offer {
    std::string background = "img/the_bg.png";
    std::string large;  // the two lines on it
    Color color = Color::green;
    std::string small;
    std::function<void()> touched;
    std::function<void(Node& card)> adorn = {};  // asked whenever the card comes into sight

    // So much money with a telephone company, in the colour of that amount, for so much gold.
    static Offer priced(const std::string& background, int price, std::int64_t gold,
                        std::function<void()> touched = {});
};

Color priceColor(int price);

// Cards in one row across the window: products, text messages, prizes.
class OfferStrip : public TableView {
public:
    struct Line {
        const char* font;
        float scale;
        float level = 0;      // a part of the card's height
        float above = 0;      // and so far above that
        float anchor = 0.5f;  // the part of its own height that lies there
    };
    struct Style {
        Size cell;
        float margin;  // before the first card
        Line large, small;
        bool greyWhenPressed = false;
    };

    static std::shared_ptr<OfferStrip> create() { return make<OfferStrip>(); }
    void init();

    // From the first one on; as wide as the window unless told.
    void show(const Style& style, std::vector<Offer> offers, float width = 0);

private:
    std::shared_ptr<TableCell> cellFor(const Offer& offer);

    Style style_{};
    std::vector<Offer> offers_;
};
