/*
 * Keeps the store's receipts in the settings until the game server has had them, and sends them
 * one at a time for the player who is logged in. While sentAt_ is set, the receipt under way is
 * the first of receipts_, and done() removes that one and sends the next. A receipt counts as
 * delivered when answered() is called, or when heard() is called late enough on the same
 * connection.
 */
#include "platform/Receipts.h"

#include <algorithm>
#include <utility>

#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/Json.h"

namespace {

constexpr char key[] = "receipts", touchedBy[] = "buyer";
constexpr double arrivesWithin = 60;  // s, while the connection lives

Settings& settings() {
    return Stage::current().settings();
}

}  // namespace

Receipts::Receipts() {
    const json::Document kept = json::parse(settings().text(key));
    for (const json::Value& one : json::array(kept)) {
        receipts_.push_back(
            {json::integer(one, "buyer"), json::text(one, "signedData"), json::text(one, "signature")});
        // The host may hand over a receipt again after a restart; add() then recognises it.
        reported_.insert(receipts_.back().signedData);
    }
}

void Receipts::productTouched() {
    settings().set(touchedBy, GameManager::getInstance().user.id);
    settings().write();  // the program may end while the store is open
}

void Receipts::refused() {
    settings().set(touchedBy, 0);
}

void Receipts::add(const std::string& signedData, const std::string& signature) {
    // done() doesn't take texts out of reported_, so a receipt already delivered in this run is
    // refused as well.
    if (!reported_.insert(signedData).second) return;
    const GameManager& game = GameManager::getInstance();
    int buyer = static_cast<int>(settings().number(touchedBy));
    // With nobody noted, a receipt that comes during play goes to the current player. On the login
    // screen the buyer stays 0, and loggedIn() gives it to whoever logs in next.
    if (buyer == 0 && game.screenState != GameManager::Login) buyer = game.user.id;
    receipts_.push_back({buyer, signedData, signature});
    // Written before it is sent, so that the receipt survives if the program ends in between.
    keep();
    sendNext();
}

void Receipts::loggedIn() {
    const int connection = SocketZq::getInstance().connection();
    // On a new connection the receipt under way is no longer waited for, and sendNext() sends it
    // again. On the same connection it stays under way.
    if (std::exchange(connection_, connection) != connection) sentAt_.reset();
    for (Receipt& receipt : receipts_)
        if (receipt.buyer == 0) {
            receipt.buyer = GameManager::getInstance().user.id;
            keep();
        }
    sendNext();
}

// The server isn't asked twice for what it has: some don't remember what they were paid for.
void Receipts::heard() {
    SocketZq& socket = SocketZq::getInstance();
    // Sent at 100 s, a receipt is left alone at 130 s and counts as arrived from 160 s on,
    // provided the connection is still the same.
    if (!sentAt_ || socket.connection() != connection_ ||
        Stage::current().clock().now() < *sentAt_ + toTime(arrivesWithin))
        return;
    socket.sendUAG();
    done();
}

void Receipts::answered() {
    if (sentAt_) done();
}

void Receipts::sendNext() {
    SocketZq& socket = SocketZq::getInstance();
    // The last test holds receipts back on a new connection until loggedIn() has been called for
    // it.
    if (sentAt_ || !socket.connected() || socket.connection() != connection_) return;
    const auto next = std::ranges::find(receipts_, GameManager::getInstance().user.id, &Receipt::buyer);
    if (next == receipts_.end()) return;
    // Brings the chosen receipt to the front, where done() expects it, and keeps the order of the
    // rest: buyers 5, 7, 9 become 7, 5, 9 for player 7.
    std::rotate(receipts_.begin(), next, next + 1);
    const Receipt& receipt = receipts_.front();
    socket.sendService({{"evt", "iap"}, {"signedData", receipt.signedData}, {"signature", receipt.signature}},
                       Late::Dropped);
    sentAt_ = Stage::current().clock().now();
}

// Call only while a receipt is under way: it removes the first one without looking.
void Receipts::done() {
    sentAt_.reset();
    receipts_.erase(receipts_.begin());
    keep();
    sendNext();
}

void Receipts::keep() const {
    std::vector<json::Object> list;
    for (const auto& [buyer, signedData, signature] : receipts_)
        list.push_back({{"buyer", buyer}, {"signedData", signedData}, {"signature", signature}});
    settings().set(key, json::Object::Part(list).text());
    settings().write();
}
