/*
 * Builds the table of web pages once and then answers each request from it. The constructor first
 * lets the page groups enter theirs into a shared Site, then adds the start-up answers, pictures
 * and tracking behind them. A lookup takes the first page whose path begins the requested one and
 * hands it the rest, so the order of entry decides between overlapping paths.
 */
#include "practice/WebPages.h"

#include <charconv>
#include <fstream>
#include <iterator>

#include "util/Json.h"

namespace practice {

namespace {

// The avatars folder has to hold 1.png to 30.png, as somePicture picks from that range.
constexpr int avatars = 30;

WebAnswer text(const json::Object& object) {
    return {object.text()};
}

WebAnswer picture(const std::filesystem::path& folder, int number) {
    std::ifstream file(folder / (std::to_string(number) + ".png"), std::ios::binary);
    if (!file) return {"", "text/plain", "404 Not Found"};
    return {std::string(std::istreambuf_iterator<char>(file), {}), "image/png"};
}

json::Object updateInformation(const Places& places) {
    return {{"status", true},
            {"updatemode", 0},
            {"requestAdminPm", false},
            {"requestAdminPmContent", ""},
            {"listGame", listedGames()},
            {"avatar_build", places.avatars + "/avatars/%avaNO%.png"},
            {"urlTrackingEvent", places.avatars + "/tracking"},
            {"bank", bankTerms()},
            {"url_payment_card", places.cardPayment},
            {"iap_key_gg", ""},
            {"fanpageURL", ""},
            {"iap", true},
            {"sms", true},
            {"card", true},
            {"atm", false},
            {"rate", true},
            {"gamenotification", true},
            {"ingametransfer", true}};
}

json::Object configuration(const Places& places) {
    return {{"info",
             json::Object{
                 {"hotline", places.hotline}, {"getIpByUser", places.serverList}, {"ip", places.gameServer}}},
            {"state", json::Object{{"show", false}, {"msg", ""}}}};
}

}  // namespace

WebPages::WebPages(const Places& places, std::filesystem::path art, Lobby& lobby) {
    Site site{places, lobby, updateInformation(places), configuration(places)};
    enterBetPages(site);
    enterPaymentPages(site);
    enterRankingPages(site);
    enterRulePages(site);
    enterReadingPages(site);
    enterPrizePages(site);
    enterEditionPages(site);
    // Has to come before the pages below are made, since always() copies the answer as it is at
    // that moment.
    site.updateInformation.add("configURL", places.configuration);

    const auto always = [](const json::Object& answer) {
        // Held by value, because the page lives on after site is gone. The text is made anew for
        // each request.
        return [answer](const std::string&) { return text(answer); };
    };
    const auto numbered = [&art](const char* name) {
        // The folder is worked out now and kept by the page; art is captured by reference and is
        // gone once the constructor returns.
        return [folder = art / name](const std::string& file) {
            int number = 0;
            // Reads the leading digits and ignores the rest, so "12.png" gives 12. Without digits
            // number stays 0 and 0.png is looked for. The requested text itself never becomes part
            // of a file name.
            std::from_chars(file.data(), file.data() + file.size(), number);
            return picture(folder, number);
        };
    };
    const auto somePicture = [art](const std::string& whose) {
        // Goes by the length of what follows the prefix: 10 characters give 11.png, 30 give 1.png.
        // The same person gets the same picture each time with nothing stored.
        return picture(art / "avatars", static_cast<int>(whose.size()) % avatars + 1);
    };
    // The editions' addresses first: a deployment file may look for its links at one of them.
    pages_ = std::move(site.pages);
    pages_.insert(pages_.end(),
                  {{fixedPath(places.configLinks), always({{"url_dis_register", places.registration},
                                                           {"url_dis_get_update_info", places.updateInfo}})},
                   {fixedPath(places.registration), always({{"id", "77"}})},
                   {fixedPath(places.updateInfo), always(site.updateInformation)},
                   {fixedPath(places.configuration), always(site.configuration)},
                   {fixedPath(places.serverList), always(serverList(places))},
                   {"/avatars/", numbered("avatars")},
                   {"/prizes/", numbered("prizes")},
                   {"/avatar_files/", somePicture},
                   {fixedPath(places.socialNetwork) + "v2.4/", somePicture},
                   // Nobody listens to what players do.
                   {"/tracking", [](const std::string&) {
                        return WebAnswer{"", "text/plain", "204 No Content"};
                    }}});
}

WebAnswer WebPages::operator()(const std::string& path) const {
    // A path that begins another one must stand behind it in the list, or it would take the
    // other's requests.
    for (const Page& page : pages_)
        if (path.starts_with(page.path)) return page.answer(path.substr(page.path.size()));
    return {"", "text/plain", "404 Not Found"};
}

}  // namespace practice
