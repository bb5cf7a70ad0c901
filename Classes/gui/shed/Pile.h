#pragma once

#include <vector>

#include "gui/table/cards/CardSprite.h"

// All cards that are in no own hand: the heaps of the others, and what is played in the middle. They stay
// until the next deal gathers them. It lies on the table's origin.
class Pile : public Node {
public:
    void init(const CardStyle& style, bool fans);

    CardPtr addBack(Vec2 at);
    void scatter(int cards);  // played before the watcher came

    // A play flies from where its cards are to some spot near the middle, and lies on all before it.
    void play(const std::vector<CardPtr>& cards);
    Vec2 besideLastPlay() const { return spot_; }  // where one more of its cards would lie
    // Who still holds cards at the end lays them out from there on.
    void reveal(const std::vector<CardPtr>& cards, const rules::Codes& codes, Vec2 first);
    void showLastPlay();  // between those rows, if its round still runs

    std::vector<CardPtr> endRound();  // its plays, for turnOver()
    void turnOver(const std::vector<CardPtr>& cards) const;

    // All cards, and these too, go to the middle face down.
    void gather(const std::vector<CardPtr>& own);
    void sweep(const std::vector<CardPtr>& own);  // and are gone when they get there

private:
    CardStyle style_{};
    std::vector<CardPtr> round_, lastPlay_;
    bool fans_ = false;
    Vec2 spot_;
    int top_ = 1;
};
