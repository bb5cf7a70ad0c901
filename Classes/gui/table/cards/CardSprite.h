#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Sprite.h"
#include "rules/Cards.h"
#include "util/Json.h"

// How a game's cards are read and what they look like.
struct CardStyle {
    const rules::Deck* deck;
    const char* back = "img/card/card_back.png";
    const char* prefix = "img/card/a_";  // of the faces' pictures; number and suit follow
    bool suitFirst = false;              // or suit and number

    std::string picture(int code) const;  // the back for what is no card of the deck
    Size faceSize() const;
};

// One card on a table. Most backs are smaller than the faces: show() keeps the scale, turnedTo() the size.
class CardSprite : public Sprite {
public:
    static constexpr int faceDown = 0;

    static std::shared_ptr<CardSprite> create(const CardStyle& style, int code = faceDown) {
        return make<CardSprite>(style, code);
    }
    void init(const CardStyle& style, int code);

    void show(int code);
    int code() const { return card_.code; }  // faceDown while the back shows
    rules::Card card() const { return card_; }

    // A step for this card to run: it turns about its upright axis and then shows that code.
    ActionPtr turnedTo(int code, double seconds);
    void halt();  // ends whatever it does, and lies flat

private:
    CardStyle style_{};
    rules::Card card_;
};
using CardPtr = std::shared_ptr<CardSprite>;

// The card that is seen at a point of the scene, also among cards that overlap or lie at an angle; null when
// there is none.
CardPtr cardAt(std::span<const CardPtr> cards, Vec2 point);

rules::Codes codesOf(std::span<const CardPtr> cards);
// A message's list of codes as it stands, 0 for what is no number.
rules::Codes readCodes(const json::Value& list);
rules::Codes readCodes(const json::Value& message, std::string_view key);
// Of those, the cards of the deck, each once.
rules::Codes differentCards(const rules::Deck& deck, std::span<const int> codes);
