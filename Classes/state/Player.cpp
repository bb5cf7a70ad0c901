/*
 * Builds a Player by value from one seat of a table's message; the avatar needs the whole seat,
 * the other fields one key each.
 */
#include "state/Player.h"

#include "config/Avatars.h"

Player Player::read(const json::Value& seat) {
    Player player;
    player.name = json::text(seat, "N");
    player.gold = json::gold(seat, "AG");
    player.lq = json::integer(seat, "LQ");
    player.vipLevel = json::level(seat, "VIP");
    // Some games write true, others a number.
    player.isReady = json::flag(seat, "isStart") || json::number(seat, "isStart") != 0;
    // Only 1 marks the banker; 0 or 2 does not.
    player.isBanker = json::integer(seat, "D") == 1;
    player.ik = json::integer(seat, "IK");
    player.avatar = Util::playerAvatar(seat);
    player.networkAddress = json::text(seat, "sIP");
    return player;
}
