#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Sprite.h"
#include "state/Player.h"

// The chips that one seat has lying on the table of the coin bowl.
class XocDiaBets {
public:
    XocDiaBets(std::weak_ptr<Node> table, PlayerPtr player)
        : table_(std::move(table)), player_(std::move(player)) {}

    // Asks the server for a bet; chips fly when it tells every seat.
    static void betXocDia(const std::string& amount, const std::string& area);

    void datcuoc_xocdia(Vec2 area, std::int64_t amount);           // chips fly from the seat to the area
    void finishXocDia(std::int64_t amountWon, std::int64_t gold);  // and home, twice as many, or fade away
    void huycuoc();                                                // straight back: the bet was called off

private:
    std::shared_ptr<Sprite> chip(const PicturePtr& picture, Vec2 at);

    std::weak_ptr<Node> table_;
    PlayerPtr player_;
    std::vector<std::shared_ptr<Sprite>> chips_;
};
