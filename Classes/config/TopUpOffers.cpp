/*
 * Fills the three lists of text message offers, either from the operator's document or from the
 * settings. loadConfigSms() writes each offer to the settings as it adds it, and
 * loadDefaultConfigSms() rebuilds a list from the same keys. Both append to what the list already
 * holds.
 */
#include "config/TopUpOffers.h"

#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

namespace {

struct Keys {
    std::string bcoin, vnd, content, add;
    Keys(int list, int offer)
        : bcoin(StringUtil::fill("bcoin_%d_%d", {list, offer})),
          vnd(StringUtil::fill("vnd_%d_%d", {list, offer})),
          content(StringUtil::fill("content_%d_%d", {list, offer})),
          add(StringUtil::fill("add_%d_%d", {list, offer})) {}
};

}  // namespace

const std::vector<SmsProvider>& SmsProviders::of(int company) const {
    // Company 2 reads index 1 and company 3 index 2; 0, 1 or 7 reads index 0.
    return lists_[company == 2 || company == 3 ? company - 1 : 0];
}

void SmsProviders::loadConfigSms(int list, const json::Value& offers) {
    Settings& settings = Stage::current().settings();
    int number = 0;
    for (const json::Value& offer : json::array(offers)) {
        const SmsProvider provider{json::integer(offer, "bcoin"), json::integer(offer, "vnd"),
                                   json::text(offer, "content"), json::text(offer, "add")};
        // Offers count from 0, so the second of list 1 is kept under "bcoin_1_1", "vnd_1_1" and so
        // on.
        const Keys keys(list, number++);
        settings.set(keys.bcoin, provider.bcoin);
        settings.set(keys.vnd, provider.vnd);
        settings.set(keys.content, provider.content);
        settings.set(keys.add, provider.add);
        filled(list).push_back(provider);
    }
}

void SmsProviders::loadDefaultConfigSms(int list) {
    const Settings& settings = Stage::current().settings();
    // Reads back numbers 0 to 5. A seventh offer is written to the settings but doesn't return
    // from them.
    for (int number = 0; number < 6; ++number) {
        const Keys keys(list, number);
        filled(list).push_back({static_cast<int>(settings.number(keys.bcoin)),
                                static_cast<int>(settings.number(keys.vnd)), settings.text(keys.content),
                                settings.text(keys.add)});
    }
}
