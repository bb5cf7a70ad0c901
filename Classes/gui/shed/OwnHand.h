#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "gui/table/cards/HandRow.h"

// The own cards at a shedding table: a row that is dealt, raised by a touch or a hint, played from, and
// closes up. It lies on the table's origin.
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

    void init(const CardStyle& style, std::function<void()> changed);
    bool live = false;  // touches raise cards

    void deal(const rules::Codes& codes, const Row& row, const Dealing& how);
    void land();  // every card lies in the row, now

    const rules::Codes& codes() const { return codes_; }
    // The order for the next time it closes up: nothing moves under the player's finger.
    void reorder(const rules::Codes& codes) { codes_ = codes; }
    void sort(bool (*before)(const rules::Card&, const rules::Card&));  // raised cards stay raised
    bool moves() const { return moving_.running(); }                    // and takes no touch

    const rules::Codes& raised() const { return row_->raisedInTurn(); }
    void raise(const rules::Codes& codes) { row_->raise(codes); }
    void propose(const rules::Codes& hint);  // in place of the last one; what he has touched stays
    // What a touch on a lowered card raises; by default that card.
    std::function<rules::Codes(int code)> picks;
    void allow(const rules::Codes& codes);     // all others are grey: they can be put down, but not raised
    void setAside(const rules::Codes& codes);  // high, grey and dead; none: it keeps them all after all

    // Another card takes the place of one, and blinks. Where; nothing when it holds the new one, or not the
    // old.
    std::optional<Vec2> exchange(int out, int in);
    // Those of them that it holds leave it, as they lie; the rest is lowered and closes up.
    std::vector<CardPtr> give(rules::Codes codes);

private:
    void touch(int code);
    bool mayRaise(int code) const { return rules::holds(allowed_, code) && !rules::holds(aside_, code); }
    void closeUp(const HandRow::Pace& pace);

    CardStyle style_{};
    std::shared_ptr<HandRow> row_;
    rules::Codes codes_, allowed_, aside_;
    Running moving_;
    bool proposed_ = false;  // what is raised; he has touched nothing since
};
