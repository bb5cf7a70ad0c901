#pragma once

#include <memory>

#include "engine/scene/Node.h"
#include "rules/Dice.h"

class Skeleton;

// The table slides down, the dealer shakes and shows her dice, the table comes back: 10.6 s. All of it hangs
// in the table and so ends with it; what must stand still moves the other way.
class DiceShow {
public:
    DiceShow() = default;
    DiceShow(const DiceShow&) = delete;  // its actions know it
    void addTo(Node& table);

    void play(const rules::Dice& dice);
    void stop();  // the table is back at once

private:
    void slide(float away);
    void addSmallDice(const rules::Dice& dice);
    void addLargeDice(const rules::Dice& dice);
    void addShade();

    Node* table_ = nullptr;
    std::shared_ptr<Node> behind_, smallDice_, before_;
    std::shared_ptr<Skeleton> dealer_;
};
