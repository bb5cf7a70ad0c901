#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "util/Json.h"

class SeatWidget;

// What the server says of a seat. Cards and bets belong to the table that deals them.
struct Player {
    std::string name;
    std::int64_t gold = 0;
    int lq = 0;  // level, as the server counts it
    int vipLevel = 0;
    bool isReady = false;
    bool isHost = false;
    bool isBanker = false;
    int ik = 0;          // the server's own mark of a seat, carried unchanged
    std::string avatar;  // address of the picture
    std::string networkAddress;

    std::weak_ptr<SeatWidget> seatView;  // gone when the table is; each game has one kind of widget

    static Player read(const json::Value& seat);  // as tables' messages describe one
    // The server gave or took gold. The table shows it: in a hand a seat may show something else.
    void nhanAGtuServer(std::int64_t amount);

    // --- What the seat shows. Without a widget nothing happens.
    // An empty text is an icon or a thrown item: `icon` names it, `target` is who gets it.
    void chat(const std::string& text, const std::string& icon, const std::string& target);
    void updateAvatar();
    void updateMoneyView();
    void updateGoldWithAnimation(std::int64_t oldGold, std::int64_t newGold);
    void goldEffec(std::int64_t amount);  // the amount rises from the seat
    void setLamCai(bool isBanker);
};
using PlayerPtr = std::shared_ptr<Player>;
