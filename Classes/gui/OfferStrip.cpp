/*
 * Shows offers as a row of cards that scrolls sideways and calls an offer's function when its card
 * is touched. show() stores the style and the offers and reloads; the table then asks the source
 * set up in init() for size, count and cells, which are read from those members at that moment.
 * cellFor() builds a card with its two lines of text and puts it in a cell, reusing a spare one
 * where it can. Prices get their colour from a ladder of amounts.
 */
#include "gui/OfferStrip.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

namespace {

struct Rung {
    int upTo;
    Color color;
};
// Must stay in rising order of upTo, since priceColor() searches it by halves.
constexpr Rung priceLadder[]{
    {10'000, {29, 159, 217}}, {15'000, {153, 217, 234}}, {20'000, Color::green},    {30'000, {255, 174, 201}},
    {50'000, {19, 102, 166}}, {100'000, {218, 113, 40}}, {200'000, {213, 23, 121}}, {500'000, {212, 27, 23}},
};

std::shared_ptr<Label> addLine(Node& card, const std::string& text, const OfferStrip::Line& line) {
    constexpr float rim = 10;
    const auto label = Label::create(text, line.font);
    // Shrinks a text that is too long but doesn't enlarge a short one. On a card 200 wide, 180
    // remain between the rims, so a label of 300 is scaled to at most 0.6. The lower limit of 1
    // avoids dividing by zero when the text has no width.
    label->setScale(std::min(line.scale, (card.size().width - 2 * rim) / std::max(1.f, label->size().width)));
    label->setAnchor(0.5f, line.anchor);
    label->setPosition(card.size().width / 2, line.level * card.size().height + line.above);
    card.add(label);
    return label;
}

}  // namespace

Offer Offer::priced(const std::string& background, int price, std::int64_t gold,
                    std::function<void()> touched) {
    return {background, StringUtil::formatNumber(price) + CFS("vnd"), priceColor(price),
            StringUtil::inGold(gold), std::move(touched)};
}

Color priceColor(int price) {
    // Finds the first rung that is not below the price: 10'000 takes the first, 12'000 the one up
    // to 15'000. Above 500'000 there is none, and the colour is green.
    const auto rung = std::ranges::lower_bound(priceLadder, price, {}, &Rung::upTo);
    return rung == std::end(priceLadder) ? Color::green : rung->color;
}

void OfferStrip::init() {
    TableView::init({}, Scroll::Horizontal);
    setSource({.cellSize = [this] { return style_.cell; },
               .count = [this] { return static_cast<int>(offers_.size()); },
               .cell = [this](int index) { return cellFor(offers_[index]); }});
    const auto tints = [this](Color color) {
        return [this, color](TableCell& cell) {
            // The front child is the card, the one child that cellFor() gives a cell.
            if (style_.greyWhenPressed) cell.children().front()->setColor(color);
        };
    };
    setListener({.touched =
                     [this](TableCell& cell) {
                         // The offers may have changed under the finger, and may do so in the call.
                         if (cell.index() != TableCell::none) std::function(offers_[cell.index()].touched)();
                     },
                 .highlighted = tints(Color::grey),
                 .unhighlighted = tints(Color::white)});
}

void OfferStrip::show(const Style& style, std::vector<Offer> offers, float width) {
    style_ = style;
    offers_ = std::move(offers);
    // A width of 0 or less means the window's width.
    setSize({width > 0 ? width : Stage::current().size().width, style.cell.height});
    setMargin(style.margin);
    reload();
    setOffset(highestOffset());
}

std::shared_ptr<TableCell> OfferStrip::cellFor(const Offer& offer) {
    const auto card = Sprite::create(offer.background);
    card->setAnchor(0, 0);
    card->setPassesColor(true);
    if (offer.adorn) offer.adorn(*card);
    addLine(*card, offer.large, style_.large)->setColor(offer.color);
    addLine(*card, offer.small, style_.small);

    // A spare cell still holds the card of another offer, so it is emptied before the new one goes
    // in.
    auto cell = spareCell();
    if (!cell) cell = TableCell::create();
    cell->removeAll();
    cell->add(card);
    return cell;
}
