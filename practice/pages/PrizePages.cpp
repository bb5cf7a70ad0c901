/*
 * Serves two price lists as JSON: things to be had for gold, and cards by value and company. Both
 * are turned to text once, when the pages are entered, with names in the language of the lobby, so
 * later requests get the same answer.
 */
#include "practice/PrizeList.h"
#include "practice/pages/Pages.h"

namespace practice {

namespace {

struct Item {
    Words name;
    // Needs 64 bits: the dearest item, at 3000000000, is beyond the 2147483647 of a 32-bit int.
    std::int64_t cost;
    int minVip;
};
// A regular can have the first, is too poor for the second and too low for the others.
constexpr Item items[]{{{"Kính râm", "Sunglasses"}, 1'000'000, 1},
                       {{"Tai nghe", "Headphones"}, 5'000'000, 2},
                       {{"Đồng hồ", "Watch"}, 20'000'000, 3},
                       {{"Tivi", "Television"}, 200'000'000, 5},
                       {{"Xe máy", "Motorbike"}, 3'000'000'000, 8}};

std::string cardList() {
    std::vector<json::Object> list;
    // Each value is listed with each company, and its cost depends on the value alone.
    for (const int value : cardValues)
        for (const char* company : cardCompanies)
            list.push_back({{"name", std::to_string(value)}, {"type", company}, {"cost", costOfCard(value)}});
    return json::Object::Part(list).text();
}

std::string itemList(const Places& places, Speech say) {
    std::vector<json::Object> list;
    // The picture's number is the place in the list, counted from 1: the list is still empty for
    // the first item, which gets 1.png. Moving an item in the table therefore gives it another
    // picture.
    for (const Item& item : items)
        list.push_back({{"name", say(item.name)},
                        {"type", places.avatars + "/prizes/" + std::to_string(list.size() + 1) + ".png"},
                        {"cost", item.cost},
                        {"minag", item.cost},
                        {"minvip", item.minVip},
                        {"ok", ""},
                        {"false", ""},
                        {"false2", ""}});
    return json::Object::Part(list).text();
}

}  // namespace

void enterPrizePages(Site& site) {
    // These three bytes mark UTF-8 and stand before the JSON of the item list; the card list goes
    // without them.
    constexpr char byteOrderMark[] = "\xEF\xBB\xBF";
    site.serve(site.places.pagesHost + "/doithuongzq.json",
               {byteOrderMark + itemList(site.places, site.lobby.say)});
    site.serve(site.places.pagesHost + "/thecaozq.json", {cardList()});
}

}  // namespace practice
