/*
 * Draws one table with its seats, count and stake. What stays the same is built once in init;
 * setData sets what depends on the table, so that one icon can serve many tables in turn. It
 * settles first whether the table is full and whether it is grey, and hands the results to
 * showSeats and showRule.
 */
#include "gui/lobby/TableIcon.h"

#include <cstdint>
#include <vector>

#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

namespace {

constexpr Color plain{255, 237, 16}, greyed{176, 172, 75};  // of what is played for
constexpr Color full{136, 169, 188}, tooDear{207, 207, 207};

struct Seat {
    float x, y;  // parts of the picture
    float turn = 0;
};

// For tables of two to nine.
const std::vector<Seat> seatsOf[]{
    {{0.5f, 0.97f}, {0.5f, 0.03f}},
    {{0.25f, 0.03f}, {0.75f, 0.03f}, {0.5f, 0.97f}},
    {{0.25f, 0.97f}, {0.75f, 0.97f}, {0.25f, 0.03f}, {0.75f, 0.03f}},
    {{0.15f, 0.1f}, {0.5f, 0.03f}, {0.85f, 0.1f}, {0.25f, 0.97f}, {0.75f, 0.97f}},
    {{0.15f, 0.9f}, {0.5f, 0.97f}, {0.85f, 0.9f}, {0.15f, 0.1f}, {0.5f, 0.03f}, {0.85f, 0.1f}},
    {{0.02f, 0.5f, 90},
     {0.15f, 0.9f},
     {0.5f, 0.97f},
     {0.85f, 0.9f},
     {0.98f, 0.5f, 90},
     {0.25f, 0.03f},
     {0.75f, 0.03f}},
    {{0.35f, 0.97f},
     {0.65f, 0.97f},
     {0.95f, 0.72f, 55},
     {0.95f, 0.27f, -55},
     {0.35f, 0.03f},
     {0.65f, 0.03f},
     {0.05f, 0.27f, 55},
     {0.05f, 0.72f, -55}},
    {{0.25f, 0.03f},
     {0.5f, 0.03f},
     {0.75f, 0.03f},
     {0.95f, 0.72f, 55},
     {0.95f, 0.27f, -55},
     {0.65f, 0.97f},
     {0.35f, 0.97f},
     {0.05f, 0.27f, 55},
     {0.05f, 0.72f, -55}},
};

}  // namespace

bool isAffordable(const TableSnapshotPacketUtil& table) {
    // The gold must cover ten stakes: a stake of 500 asks for 5000. The product is made in 64
    // bits, so a high stake doesn't overflow.
    return GameManager::getInstance().user.gold >= 10 * std::int64_t{table.stake};
}

void XocDiaTableIcon::init() {
    Sprite::init("img/table_03.png");
    setAnchor(0, 0);
    // Sets no position, because the place of the count depends on the game and is left to
    // showRule.
    const auto label = [this](const char* font, float scale) {
        auto label = Label::create("", font);
        label->setScale(scale);
        add(label);
        return label;
    };
    seated_ = label("fonts/normal_40.fnt", 0.7f);
    stake_ = label("fonts/normal_50.fnt", 0.77f);
    stake_->setPosition(size().width / 2, 0.37f * size().height);
    for (auto& seat : seats_) {
        seat = Sprite::create("img/ombrel_waitting_room_player_point.png");
        seat->setScale(0.7f);
        add(seat, -1);
    }
}

void XocDiaTableIcon::setData(const TableSnapshotPacketUtil& table) {
    // A table nobody sits at is no place to join: it reads as a full one.
    const int seated = table.seated == 0 ? table.capacity : table.seated;
    // With 0 of 4 seated the icon says 4/4, has no free seat and is grey.
    const bool isFull = seated == table.capacity;
    const bool grey = isFull || !isAffordable(table);

    setPicture(grey ? "img/table_113.png" : table.stake >= 2000 ? "img/table_013.png" : "img/table_03.png");
    seated_->setText(std::to_string(seated) + "/" + std::to_string(table.capacity));
    // Full comes before too dear when a table is both. Only this colour tells the two reasons for
    // grey apart.
    seated_->setColor(isFull ? full : grey ? tooDear : Color::white);
    stake_->setText(StringUtil::formatMoneyNumber(table.stake));
    stake_->setColor(grey ? greyed : plain);
    showSeats(table.capacity, seated, grey);
    showRule(table, grey);
}

void XocDiaTableIcon::showSeats(int capacity, int taken, bool grey) {
    // The layouts begin with the one for two seats, hence the index capacity - 2. Outside two to
    // nine no seat is shown, which also keeps that index within the list.
    const bool isDrawn = capacity >= 2 && capacity <= static_cast<int>(seats_.size());
    for (int i = 0; i < static_cast<int>(seats_.size()); ++i) {
        seats_[i]->setVisible(isDrawn && i < capacity);
        if (!seats_[i]->visible()) continue;
        const Seat& seat = seatsOf[capacity - 2][i];
        seats_[i]->setPosition(seat.x * size().width, seat.y * size().height);
        seats_[i]->setRotation(seat.turn);
        // Free seats take the first places of the layout: with 3 of 5 taken, seats 0 and 1 are
        // free and 2 to 4 are occupied.
        const bool isFree = i < capacity - taken;
        seats_[i]->setPicture(isFree ? grey ? "img/ghe-ko-nguowi1.png" : "img/ghe-ko-nguowif.png"
                              : grey ? "img/ombrel_waitting_room_player_point1.png"
                                     : "img/ombrel_waitting_room_player_point.png");
    }
}

// Two games can be played in more than one way.
void XocDiaTableIcon::showRule(const TableSnapshotPacketUtil& table, bool grey) {
    const TableTerms& terms = TableTerms::of(GameManager::getInstance().currentGameId);
    const bool hasPoints = terms.playedForPoints, hasMode = terms.modes == TableTerms::Deal;
    const float height = 0.7f * size().height;
    // The count stands in the middle unless the rule needs room beside it; then it moves to the
    // left.
    seated_->setPosition((hasPoints ? 0.35f : hasMode ? 0.3f : 0.5f) * size().width, height);
    if (!hasPoints && !hasMode) return;
    // Made when first needed and kept for the tables that follow.
    if (!rule_) {
        rule_ = Label::create("", "fonts/normal_40.fnt");
        rule_->setScale(hasPoints ? 0.7f : 0.6f);
        rule_->setPosition(0.65f * size().width, height);
        add(rule_);
    }
    // Points come before the mode where a game has both.
    rule_->setText(hasPoints ? std::to_string(table.finishMark) : CFS("mode_game_pokerquelm_1"));
    rule_->setColor(grey ? greyed : plain);
}
