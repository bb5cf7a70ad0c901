#pragma once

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
