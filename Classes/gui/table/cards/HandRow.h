#pragma once

#include <functional>
#include <vector>

#include "gui/table/cards/CardSprite.h"

// Cards in a row, which a tap raises and a drag puts into another order. It lies on the table's origin.
//     row->place = [](int i, int) { return Vec2{300 + 80.f * i, 80}; };
//     row->take(card);
//     row->layOut();
class HandRow : public Node {
public:
    enum class Drag {
        free,   // the card follows the finger, and takes the place nearest to where it is dropped
        along,  // it stays in the row, and its neighbours make room at once
        none,
    };

    using Pace = std::function<double(float way)>;

    void init();

    // --- What a game says.
    std::function<Vec2(int i, int n)> place;  // of card i of n
    float cardScale = 1;
    float lift = 20;  // a raised card stands so much higher
    double liftTime = 0.3;
    Drag drag = Drag::free;
    bool greyWhilePressed = true;
    bool tapsOnPress = false;               // and not when the finger is lifted; then nothing is dragged
    std::function<bool()> live;             // it takes touches; not set: always
    std::function<bool(int code)> open;     // this card does; not set: all
    std::function<void(int code)> touched;  // a tap, in place of toggle()
    std::function<void()> changed;          // other cards are raised, or they lie elsewhere

    // --- The cards, as on screen. Nothing moves until the row is laid out.
    const std::vector<CardPtr>& cards() const { return cards_; }
    rules::Codes codes() const { return codesOf(cards_); }
    CardPtr find(int code) const;  // null when it isn't there
    void take(CardPtr card);       // from wherever it hangs, to the end of the row
    CardPtr give(int code);        // as it lies, and hanging nowhere; null when it isn't there
    void clear();
    void sort(const std::function<bool(const rules::Card&, const rules::Card&)>& before);
    void layOut(double seconds = 0.4);  // to their places, all of them lowered; 0: at once
    // To their places, raised or not, each in the seconds that `pace` gives it. Returns the longest of those.
    double slide(const Pace& pace);

    // --- What is raised.
    rules::Codes raised() const;                                  // from left to right
    const rules::Codes& raisedInTurn() const { return raised_; }  // in the order they were raised
    void raise(const rules::Codes& codes);                        // these, and no others
    void toggle(int code);

private:
    bool press(Vec2 point);
    void pull(const Touch& touch);
    void release(bool cancelled);
    void tap(int code) { touched ? touched(code) : toggle(code); }

    int indexOf(const CardPtr& card) const;
    int nearestPlace(float x) const;
    Vec2 restOf(int i) const;
    void send(int i, double seconds);  // to its place, unless the finger has it
    void reorder(const CardPtr& card, int to);

    std::vector<CardPtr> cards_;
    rules::Codes raised_;
    CardPtr pressed_;  // null again when a message takes it from under the finger
    bool dragged_ = false;
    float grip_ = 0;  // from the finger to the middle of the pressed card
};
