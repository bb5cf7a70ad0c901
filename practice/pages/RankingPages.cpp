/*
 * Serves ten gold rankings as JSON and enters their addresses in site.updateInformation.
 * enterRankingPages turns a row of the table into a setting and a page handler; ranking builds the
 * answer anew whenever that handler is called, from the lobby's accounts at that moment and the
 * house people made for the list's stake. The handlers hold references to the lobby and to the
 * table, so both have to outlive site.pages. The two introduction settings share one fixed page
 * instead.
 */
#include <algorithm>

#include "practice/House.h"
#include "practice/pages/Pages.h"

namespace practice {

namespace {

// Nobody keeps score here: every list ranks by gold, and the longer its time, the richer the house's people.
constexpr struct {
    // Serves as the key in updateInformation and as the folder in the path, so changing it moves
    // the page too.
    const char* setting;
    std::int64_t houseStake;
    bool picturesByNumber = false;  // in "Url"
} lists[]{
    {"url_dungsi_homqua", 25'000},         {"url_dungsi_tuan", 30'000},      {"url_dungsi_thang", 50'000},
    {"url_dungsi_giaituan", 30'000, true}, {"url_dungsi_giaithang", 50'000}, {"url_caothu_ngay", 20'000},
    {"url_caothu_homqua", 25'000},         {"url_caothu_tuan", 30'000},      {"url_caothu_thang", 50'000},
    {"url_caothu_giaithuong", 50'000},
};

// Guests and house people go into one vector and compete for the same places. The list is not cut,
// so it grows with the number of accounts.
WebAnswer ranking(const Accounts& accounts, std::int64_t houseStake, bool picturesByNumber) {
    std::vector<std::shared_ptr<Account>> players = accounts.all();
    for (int number = 0; number < housePeople; ++number) players.push_back(housePerson(number, houseStake));
    // Greatest gold first. Because the sort is stable, equal gold stays in the order of insertion:
    // accounts before house people, and those by number.
    std::ranges::stable_sort(players, std::greater{}, [](const auto& player) { return player->gold; });
    std::vector<json::Object> lines;
    // A line holds no rank; its place in the array is the rank, so the order from the sort has to
    // be kept.
    for (const auto& player : players)
        lines.push_back({{"N", player->name},
                         {"A", player->gold},
                         {"V", player->vip},
                         {"Av", player->avatar},
                         {"Url", picturesByNumber ? std::to_string(player->avatar) : player->name}});
    return {json::Object::Part(lines).text()};
}

}  // namespace

void enterRankingPages(Site& site) {
    for (const auto& list : lists) {
        const std::string path = "/xephang/" + std::string(list.setting) + '/';  // a game's id may follow
        site.updateInformation.add(list.setting, site.places.pagesHost + path);
        // The handler keeps a reference to the row, which works because the table has static
        // storage. A row copied into a local variable would be gone when the page is asked for.
        site.pages.push_back({path, [&lobby = site.lobby, &list](const std::string&) {
                                  return ranking(lobby.accounts, list.houseStake, list.picturesByNumber);
                              }});
    }
    const std::string introduction = site.places.pagesHost + "/xephang/gioithieu.html";
    site.updateInformation.add("url_dungsi_gioithieu", introduction)
        .add("url_leaderboardintro", introduction);
    // The introduction is registered under its full address, host included, while the lists above
    // are entered in site.pages by path alone. Its language is chosen here, not when it is read.
    site.serve(introduction,
               article(site.lobby.say({"Bảng xếp hạng", "Rankings"}),
                       site.lobby.say({"<p>Ở phòng tập, ai có nhiều Gold hơn thì đứng trên.</p>",
                                       "<p>In the practice room, more Gold ranks higher.</p>"})));
}

}  // namespace practice
