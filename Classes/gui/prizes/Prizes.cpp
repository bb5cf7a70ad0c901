/*
 * Fetches two catalogues over HTTP, one after the other, and loads an item's picture when it is
 * first asked for. fetch() starts with the items unless they are known; take() stores an answer,
 * tells the watcher and goes on to the cards. While an answer is due, waiting_ keeps fetch() from
 * starting another round, and the newly given watcher receives that answer.
 */
#include "gui/prizes/Prizes.h"

#include <string_view>
#include <utility>

#include "engine/base/Log.h"
#include "engine/drawing/Picture.h"
#include "engine/net/Address.h"
#include "engine/net/Http.h"
#include "state/User.h"
#include "util/ConfigLoader.h"
#include "util/Json.h"
#include "util/StringUtil.h"

namespace {

// The list of items is known to begin with three bytes that are no JSON: a byte order mark, as a rule.
json::Document catalogueIn(std::string_view body) {
    constexpr std::size_t mark = 3;
    // std::min keeps substr() from throwing on a body shorter than three bytes. A list without the
    // mark loses its opening bracket here, so the whole body is parsed instead.
    json::Document list = json::parse(body.substr(std::min(mark, body.size())));
    return list.IsArray() ? std::move(list) : json::parse(body);
}

std::vector<GiftTransferData> prizesIn(const json::Value& catalogue) {
    std::vector<GiftTransferData> prizes;
    for (const json::Value& row : json::array(catalogue))
        if (std::string name = json::text(row, "name"); !name.empty())
            prizes.push_back({std::move(name), json::text(row, "type"), json::gold(row, "cost"),
                              json::gold(row, "minag"), json::integer(row, "minvip")});
    return prizes;
}

}  // namespace

std::string itemNotice(const GiftTransferData& item, const User& user, const std::string& hotline) {
    // The level is looked at before the gold, so a player who lacks both hears of the level.
    // Having exactly the minimum is enough.
    if (user.vipLevel < item.minVip) return StringUtil::fill(CFS("transfer_gift3"), {item.minVip});
    if (user.gold < item.minGold) return StringUtil::fill(CFS("transfer_gift1"), {item.minGold});
    return StringUtil::fill(CFS("transfer_gift2"), {hotline});
}

void Prizes::fetch(Watcher watcher) {
    watcher_ = std::move(watcher);
    if (!waiting_) ask(catalogues_[Items].known ? Cards : Items);
}

void Prizes::ask(Kind kind) {
    if (catalogues_[kind].known) return;
    waiting_ = true;
    watcher_.asking();
    Http::get(host_ + catalogues_[kind].path, [this, kind](const Reply& reply) { take(kind, reply); });
}

void Prizes::take(Kind kind, const Reply& reply) {
    waiting_ = false;
    const json::Document list = catalogueIn(reply.ok ? reply.body : "");
    Catalogue& catalogue = catalogues_[kind];
    catalogue.prizes = prizesIn(list);
    catalogue.known = list.IsArray();
    if (!catalogue.known)
        logs::warning("no prizes in answer ", reply.status, " from ", hostForLog(reply.url));
    watcher_.answered(kind, catalogue.known);
    // After a failed request the round ends here, and the next fetch() begins with the items
    // again.
    if (kind == Items && reply.ok) ask(Cards);
}

PicturePtr Prizes::picture(int item) {
    GiftTransferData& prize = catalogues_[Items].prizes[item];  // stays where it is: a list comes once
    // The test itself raises the flag, so further calls send no second request while one is under
    // way. The answer lowers it, so a picture that failed is asked for again at the next call.
    if (!prize.picture && !prize.type.empty() && !std::exchange(prize.awaitsPicture, true))
        Http::get(prize.type, [this, item, &prize](const Reply& reply) {
            prize.awaitsPicture = false;
            if (reply.ok) prize.picture = Pictures::decode(reply.body, reply.url);
            if (prize.picture) watcher_.pictureCame(item);
        });
    return prize.picture;
}
