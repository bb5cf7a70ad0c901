#pragma once

#include <map>
#include <string>
#include <typeinfo>

#include "gui/table/cards/CardSprite.h"

// What a branch of the scene is made of. Cards are counted apart, with all that hangs on them: how many a
// hand leaves on the table is chance.
struct Census {
    explicit Census(const Node& branch) { count(branch); }

    int nodes = 0;
    std::map<std::string, int> kinds;  // the same by their classes, which tells where to look
    int listeners = 0;                 // nodes that have one
    int cards = 0;

private:
    void count(const Node& node) {
        if (dynamic_cast<const CardSprite*>(&node)) {
            ++cards;
            return;
        }
        ++nodes;
        ++kinds[typeid(node).name()];
        if (node.ears()) ++listeners;
        for (const auto& child : node.children()) count(*child);
    }
};
