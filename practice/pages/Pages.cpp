/*
 * Provides what the page files share: entering a fixed answer, cutting an address down to its
 * path, reading a value from a query, wrapping text in an HTML page and building the lists that
 * several editions send. serve() and publish() make the answer once and return it on each request.
 * Pages that depend on the request enter a function of their own and read its query with
 * parameter().
 */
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
        // Two characters must follow the percent sign, or it is kept as text. "%41" becomes "A":
        // from_chars reads the two digits as hexadecimal, and the loop then steps over them.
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
    // The answer moves into the stored function and is copied out for each request, so it doesn't
    // depend on the caller's strings.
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
    // The list is sent as a string that itself contains JSON, so a client has to parse twice.
    return {{"Lip", json::Object::Part(servers).text()}};
}

std::string fixedPath(const std::string& address) {
    const std::string path = Url::read(address).path;
    // With neither sign in it find_first_of gives npos, and the whole path is kept.
    return path.substr(0, path.find_first_of("%?"));
}

std::string parameter(std::string_view query, const std::string& name) {
    // The sign before the name belongs to the key, so that "id" isn't found inside "uid=5".
    for (const char before : {'?', '&'}) {
        const std::string key = before + name + '=';
        if (const std::size_t at = query.find(key); at != std::string_view::npos) {
            query.remove_prefix(at + key.size());
            // For the last value there is no "&"; find gives npos and substr takes all that is
            // left.
            return decoded(query.substr(0, query.find('&')));
        }
    }
    return {};
}

WebAnswer article(const std::string& title, const std::string& body) {
    constexpr auto style =
        R"(body { font-family: sans-serif; max-width: 52em; margin: 1em auto; padding: 0 1em }
h1 { color: #9c3d12 } h2 { color: #14508c; border-bottom: 1px solid #c8d4e0 }
table { border-collapse: collapse; margin: 0.5em 0 } th { background: #14508c; color: #ffffff; text-align: left }
td, th { border: 1px solid #a8b8c8; padding: 0.2em 0.8em } li { margin: 0.2em 0 })";
    std::string page = "<!doctype html><html><head><meta charset=\"utf-8\"><title>";
    // Title and body are put in unescaped, so markup in them takes effect.
    page.append(title).append("</title><style>").append(style).append("</style></head><body><h1>");
    page.append(title).append("</h1>").append(body).append("</body></html>");
    return {std::move(page), "text/html; charset=utf-8"};
}

void publish(Site& site, const Reading& reading) {
    // The language is chosen here, once, and not for each reader.
    site.serve(site.places.pagesHost + reading.path,
               article(site.lobby.say(reading.title), site.lobby.say(reading.body)));
}

}  // namespace practice
