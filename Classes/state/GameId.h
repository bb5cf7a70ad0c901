#pragma once

#include <cstdint>
#include <span>

// The games, by the numbers that the server and the stored settings know them by.
namespace GameId {
enum : int {
    XiTo = 8003,
    MauBinh,
    TienLen,
    Phom,
    Chan,
    Poker,
    Lieng = 8010,
    Sam = 8012,
    XocDia,
    PayPock,
    CuoiKhun,
    Pokerquelm = 8020,
    Dummy,
    Hilo,
    Pokdeng,
    DummyPlus,
};
}

// What a player can choose for a new table of a game: one row for each.
struct TableTerms {
    enum Modes {
        OneMode,
        Pace,  // normal or fast
        Deal,  // two cards and one later, or three at once
    };

    int gameId = 0;
    int seats = 9;
    int seatsWithoutList = 9;              // when the server lists no stakes
    std::span<const std::int64_t> stakes;  // then these are offered
    Modes modes = OneMode;
    std::int64_t fullTablesBelow = 0;  // the older dialog offers no fewer seats at a smaller stake
    bool playedForPoints = false;      // the server's list has how many
    bool hasSwitches = false;          // pot, hints and penalty

    static const TableTerms& of(int gameId);
};
