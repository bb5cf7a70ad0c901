#include "gui/capsasusun/GameView.h"
#include "gui/phom/OlderGameView.h"
#include "gui/slave/GameView.h"
#include "support/trials/Arrival.h"

namespace {

template <class Table>
HandTrial::Row unlisted(const char* hand) {
    return {.game = 1, .hand = hand, .options = {.create = [] { return make<Table>(); }}};
}

}  // namespace

TEST(Arrival, CapsaSusun) {
    arrive(unlisted<CapsaSusun_GameView>("maubinh"));
}
TEST(Arrival, Chan) {
    arrive({.game = GameId::Chan, .hand = "chan"});
}
TEST(Arrival, CuoiKhun) {
    arrive({.game = GameId::CuoiKhun, .hand = "cuoikhun"});
}
TEST(Arrival, Dummy) {
    arrive({.game = GameId::Dummy, .hand = "dummy"});
}
TEST(Arrival, Hilo) {
    arrive({.game = GameId::Hilo, .hand = "hilo"});
}
TEST(Arrival, Lieng) {
    arrive({.game = GameId::Lieng, .hand = "lieng"});
}
TEST(Arrival, MauBinh) {
    arrive({.game = GameId::MauBinh, .hand = "maubinh"});
}
TEST(Arrival, OlderPhom) {
    arrive(unlisted<TaLaGameView>("phom"));
}
TEST(Arrival, PayPock) {
    arrive({.game = GameId::PayPock, .hand = "paypock"});
}
TEST(Arrival, Phom) {
    arrive({.game = GameId::Phom, .hand = "phom"});
}
TEST(Arrival, Pokdeng) {
    arrive({.game = GameId::Pokdeng, .hand = "pokdeng"});
}
TEST(Arrival, Poker) {
    arrive({.game = GameId::Poker, .hand = "poker"});
}
TEST(Arrival, Pokerquelm) {
    arrive({.game = GameId::Pokerquelm, .hand = "pokerquelm"});
}
TEST(Arrival, Sam) {
    arrive({.game = GameId::Sam, .hand = "sam"});
}
TEST(Arrival, Slave) {
    arrive(unlisted<Slave_GameView>("slave"));
}
TEST(Arrival, TienLen) {
    arrive({.game = GameId::TienLen, .hand = "tienlen"});
}
TEST(Arrival, XiTo) {
    arrive({.game = GameId::XiTo, .hand = "xito"});
}
TEST(Arrival, XocDia) {
    arrive({.game = GameId::XocDia, .hand = "xocdia"});
}
