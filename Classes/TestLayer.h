#pragma once

#include <memory>
#include <vector>

#include "gui/table/cards/CardSprite.h"

class AlarmClock;
class MauBinhResultBoard;
class MauBinhRowNames;

// For developers: what the card rules make of a hand, without a server or a table. A sample hand lies there
// with the proposed cards raised; any thirteen cards can be laid beside it and have their rows named. Only
// fendrix_test_screen shows it, for it adds test servers to the list of real ones.
class TestLayer : public Layer {
public:
    static std::shared_ptr<TestLayer> create() { return make<TestLayer>(); }
    void init();

    void initPlayerCards();  // each call lays down another card to beat

    void showRows(const rules::Codes& codes);  // thirteen, row by row; in the place of the last ones
    void updateTextBinh();

    void showResult();
    void dismissResult();

    // Logs the angle that two points make at the middle of the window, and on which side the second lies.
    static void testAngle(Vec2 a, Vec2 b);

private:
    void addButtons();
    void addResults();

    std::vector<CardPtr> hand_, toBeat_, rows_;
    std::shared_ptr<MauBinhRowNames> report_;
    std::shared_ptr<AlarmClock> clock_;
    std::shared_ptr<MauBinhResultBoard> results_;
};
