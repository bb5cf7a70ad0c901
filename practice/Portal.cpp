/*
 * Opens the doors of the portal when it is built and then moves its time on. Web visitors share
 * one set of pages, and the guests of both game servers share one lobby. The doors hold references
 * to both, so these must outlive them.
 */
#include "practice/Portal.h"

#include <set>
#include <utility>

#include "practice/Guest.h"

namespace practice {

namespace {
constexpr int gamePort = 4123;  // of every game server: several of them are several addresses
}

Portal::Portal(const Places& places, const std::filesystem::path& art, unsigned seed, Speech speech)
    : lobby_(seed, speech), pages_(places, art, lobby_) {
    // Several services may share a host and port, and the set makes one door of them. Addresses on
    // other machines get none.
    std::set<std::pair<std::string, int>> web;
    for (const std::string& address :
         {places.configLinks, places.registration, places.updateInfo, places.configuration, places.serverList,
          places.cardPayment, places.exchangeRates, places.pagesHost, places.avatars, places.socialNetwork})
        if (const Url url = Url::read(address); isLoopback(url.host)) web.emplace(url.host, url.port);
    for (const auto& [host, port] : web)
        doors_.open(host, port, [this] { return std::make_unique<WebVisitor>(std::cref(pages_)); });
    if (!isLoopback(places.gameServer)) return;
    // The flag is the guest's only sign of which server he came in by. The second address isn't
    // tested itself; it follows the first.
    for (const bool elsewhere : {false, true})
        doors_.open(elsewhere ? places.otherGameServer() : places.gameServer, gamePort,
                    [this, elsewhere] { return std::make_unique<Guest>(lobby_, elsewhere); });
}

void Portal::pass(double seconds) {
    lobby_.pass(seconds);
    doors_.pass(seconds);  // what the tables have said goes out at once
}

}  // namespace practice
