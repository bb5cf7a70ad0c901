#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "gui/table/cards/CardSprite.h"

// The own cards in a row: dealt, raised by a touch or a hint, played from, closing up. It lies on the
// table's origin.
class OwnHand : public Node {
public:
    struct Row {
        Vec2 first;
        float step;
        float scale;
    };
    // When the cards of a deal leave the middle, and how long they fly.
    struct Dealing {
        Vec2 from;
        std::function<double(int card)> leaves;
        double flight;
    };

    void init(const CardStyle& style);
    void onSelection(std::function<void()> changed) { changed_ = std::move(changed); }
    void setLive(bool live) { live_ = live; }  // touches raise cards
    bool live() const { return live_; }

    void deal(const rules::Codes& codes, const Row& row, const Dealing& how);
    void land();  // every card lies in the row, now

    rules::Codes codes() const;
    int count() const { return static_cast<int>(held_.size()); }
    // The order for the next time it closes up: nothing moves under the player's finger.
    void reorder(const rules::Codes& codes);

    const rules::Codes& selected() const { return selected_; }  // in the order they were raised
    void select(const rules::Codes& codes);                     // these, and no others

    // What a touch on a lowered card raises; by default that card.
    std::function<rules::Codes(int code)> picks;
    void allow(const rules::Codes& codes);  // all others are grey: they can be put down, but not raised
    void give(const rules::Codes& codes);   // raised, grey and dead; none: it keeps them all after all

    void sort(bool (*before)(const rules::Card&, const rules::Card&));  // raised cards stay raised
    bool moves() const { return moving_.running(); }                    // and takes no touch

    // Another card takes the place of one, and blinks. Where; nothing when it holds the new one, or not the
    // old.
    std::optional<Vec2> exchange(int out, int in);
    // Those of them that it holds leave it, as they lie; the rest is lowered and closes up.
    std::vector<CardPtr> take(const rules::Codes& codes);

private:
    struct Held {
        int code;
        CardPtr card;
        float x;
    };
    bool touched(Vec2 point);
    Vec2 restOf(const Held& held) const;
    void tint();
    void layOut(const std::function<double(float way)>& seconds);

    CardStyle style_{};
    Row row_{};
    std::vector<Held> held_;
    rules::Codes selected_, allowed_, given_;
    std::function<void()> changed_;
    Running moving_;
    bool live_ = false;
};
