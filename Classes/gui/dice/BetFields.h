#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Label.h"
#include "rules/Bets.h"

// The fields of a table, numbered from 1. They take touches, have the chips lying on them, and show over
// those what all have bet there and what the player has.
class BetFields : public Node {
public:
    struct Field {
        Rect box;                       // in the window
        const char* picture = nullptr;  // of a button; without one it acts when the finger comes down
        const char* odds = "";          // written on the picture
        float scale = 1;                // of the amounts
    };
    struct Amount {
        const char* font;
        Color color = Color::white;
        float scale = 1;
        float inset = 0;  // of its middle, from the edge that it stands at
    };
    struct Look {
        std::vector<Field> fields;
        Amount total, own;  // above, below
    };

    void init(const Look& look);
    std::function<void(int field)> touched;

    bool has(int field) const { return field >= 1 && field <= std::ssize(fields_); }
    Rect box(int field) const { return fields_.at(field - 1).box; }
    Node& chips() const { return *chips_; }

    void show(const rules::Bets& all, const rules::Bets& own);
    // Empty where nothing lies.
    const std::string& total(int field) const { return fields_.at(field - 1).total->text(); }
    const std::string& own(int field) const { return fields_.at(field - 1).own->text(); }

private:
    struct Shown {
        Rect box;
        float scale;
        std::shared_ptr<Label> total, own;
    };
    void addTouch(const Field& field, int number);

    std::vector<Shown> fields_;
    std::shared_ptr<Node> chips_;
    float totalScale_ = 1, ownScale_ = 1;
};
