/*
 * Shows a card's face or back, turns it over, finds the card under a point and reads lists of
 * codes. The deck in the style decides what a code means, and a code that it doesn't know shows
 * the back.
 */
#include "gui/table/cards/CardSprite.h"

#include <algorithm>

#include "engine/scene/Actions.h"

namespace {

// The way down from the scene: of two nodes, the one with the greater way is drawn later.
std::vector<std::ptrdiff_t> drawingOrder(const Node& card) {
    std::vector<std::ptrdiff_t> way;
    for (const Node* node = &card; node->parent(); node = node->parent()) {
        const auto& row = node->parent()->children();
        // The walk goes upwards, so each index goes in at the front. Vectors compare from the root
        // down: {0, 2} beats {0, 1, 5}, and a child beats its own parent.
        way.insert(way.begin(), std::ranges::find(row, node, &std::shared_ptr<Node>::get) - row.begin());
    }
    return way;
}

}  // namespace

std::string CardStyle::picture(int code) const {
    const rules::Card card = deck->card(code);
    if (!card) return back;
    const std::string number = std::to_string(rules::face(card)), suit(deck->suitName(card.suit));
    return prefix + (suitFirst ? suit + number : number + suit) + ".png";
}

Size CardStyle::faceSize() const {
    // A sprite is made just to be measured. Should the deck have no code 1, this is the size of
    // the back.
    return Sprite::create(picture(1))->size();
}

void CardSprite::init(const CardStyle& style, int code) {
    style_ = style;
    show(code);
}

void CardSprite::show(int code) {
    card_ = style_.deck->card(code);
    setPicture(style_.picture(code));
}

ActionPtr CardSprite::turnedTo(int code, double seconds) {
    const auto otherSide = [this, code] {
        // Measured when the card stands edge-on, so a scale that changed meanwhile counts. A back
        // 100 wide at scale 1 becomes a face 125 wide at scale 0.8.
        const float width = size().width * scale();
        show(code);
        setScale(width / size().width);
    };
    return sequence(turnTo(seconds / 2, 90), call(otherSide), turnTo(seconds / 2, 0));
}

void CardSprite::halt() {
    stopActions();
    // A turn stopped halfway would leave the card at an angle. Stopped before its middle, it also
    // keeps the old code.
    setTurn(0);
}

CardPtr cardAt(std::span<const CardPtr> cards, Vec2 point) {
    CardPtr front;
    for (const CardPtr& card : cards)
        if (card->shown() && card->contains(point) && (!front || drawingOrder(*card) > drawingOrder(*front)))
            front = card;
    return front;
}

rules::Codes codesOf(std::span<const CardPtr> cards) {
    rules::Codes codes;
    for (const CardPtr& card : cards) codes.push_back(card->code());
    return codes;
}

rules::Codes readCodes(const json::Value& list) {
    rules::Codes codes;
    // Each entry yields one code, repeats and zeros included, so positions still match the
    // message's list.
    for (const json::Value& code : json::array(list)) codes.push_back(json::integer(code));
    return codes;
}

rules::Codes readCodes(const json::Value& message, std::string_view key) {
    return readCodes(json::member(message, key));
}

rules::Codes differentCards(const rules::Deck& deck, std::span<const int> codes) {
    rules::Codes different;
    for (const rules::Card& card : deck.cards(codes))
        if (!rules::holds(different, card.code)) different.push_back(card.code);
    return different;
}
