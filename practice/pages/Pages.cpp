#include "practice/pages/Pages.h"

#include <charconv>
#include <utility>

#include "practice/Bank.h"
#include "practice/Games.h"

namespace practice {

namespace {

std::string decoded(std::string_view value) {
    std::string text;
    for (std::size_t at = 0; at < value.size(); ++at) {
        auto byte = static_cast<unsigned char>(value[at]);
        if (byte == '%' && at + 2 < value.size()) {
            std::from_chars(value.data() + at + 1, value.data() + at + 3, byte, 16);
            at += 2;
        }
        text += static_cast<char>(byte);
    }
    return text;
}

}  // namespace

void Site::serve(const std::string& address, WebAnswer always) {
    pages.push_back(
        {fixedPath(address), [always = std::move(always)](const std::string&) { return always; }});
}

std::vector<int> listedGames() {
    std::vector<int> ids;
    for (const Game& game : games()) ids.push_back(game.id);
    // Played on screens above the hall: roulette, football, lottery.
    ids.insert(ids.end(), {9006, 1003, 1004});
    return ids;
}

json::Object bankTerms() {
    return {{"vipmin", bank::rankToSend},
            {"vipminsafe", bank::rankForSafe},
            {"fee", bank::fees},
            {"value", bank::amounts}};
}

// Each address is followed by ";": there could be one for each tier of rooms.
json::Object serverList(const Places& places) {
    std::vector<json::Object> servers;
    for (const Game& game : games())
        servers.push_back({{"Gid", game.id},
                           {"Ip", (game.elsewhere ? places.otherGameServer() : places.gameServer) + ';'}});
    return {{"Lip", json::Object::Part(servers).text()}};
}

std::string fixedPath(const std::string& address) {
    const std::string path = Url::read(address).path;
    return path.substr(0, path.find_first_of("%?"));
}

std::string parameter(std::string_view query, const std::string& name) {
    for (const char before : {'?', '&'}) {
        const std::string key = before + name + '=';
        if (const std::size_t at = query.find(key); at != std::string_view::npos) {
            query.remove_prefix(at + key.size());
            return decoded(query.substr(0, query.find('&')));
        }
    }
    return {};
}

WebAnswer article(const std::string& title, const std::string& body) {
    return {"<!doctype html><html lang=\"vi\"><title>" + title +
                "</title><body style=\"font-family: sans-serif; max-width: 40em; margin: 2em auto\"><h1>" +
                title + "</h1>" + body + "</body></html>",
            "text/html; charset=utf-8"};
}

}  // namespace practice
