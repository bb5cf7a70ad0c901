/*
 * Lists which member of the operator's documents goes to which field of ConfigManager, and under
 * which key it is kept. The editions share parts: small functions return groups of rows, and
 * joined() puts them together into one table per edition and document. The tables hold pointers to
 * fields, so reading with them writes straight into ConfigManager. forgetOtherPortal() uses the
 * same tables the other way round, to find the keys that must go when the deployment leads to
 * another portal.
 */
#include "config/RemoteConfig.h"

#include <algorithm>
#include <initializer_list>

#include "config/ConfigManager.h"
#include "config/Deployment.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "util/StringUtil.h"

namespace {

// Names for the last two values of a row, so that the tables below don't end in a bare true.
constexpr bool required = true, fixedLength = true;

// Copies the rows in the order of the parts and doesn't look for repeated paths. The copies point
// to the same fields as the originals.
ConfigRows joined(std::initializer_list<ConfigRows> parts) {
    ConfigRows all;
    for (const ConfigRows& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}

// --- Parts of the update information.

ConfigRows ofEveryEdition() {
    // The third value of a row is its key in the settings. Rows without one aren't kept, so their
    // fields depend on the document at each start. A row can be required and still not kept, as
    // requestAdminPm is.
    ConfigManager& to = ConfigManager::getInstance();
    return {
        {"requestAdminPm", &to.requestAdminPm, "", required},
        {"requestAdminPmContent", &to.requestAdminPmContent, "", required},
        {"disablegames", &to.disablegames, "disablegames"},
        {"disablegamesbyuser", &to.disablegamesbyuser, "disablegamesbyuser"},
        {"url_caothu_ngay", &to.url_caothu_ngay},
        {"url_caothu_tuan", &to.url_caothu_tuan},
        {"url_caothu_thang", &to.url_caothu_thang},
        {"url_caothu_homqua", &to.url_caothu_homqua},
        {"url_caothu_giaithuong", &to.url_caothu_giaithuong},
        {"url_dungsi_homqua", &to.url_dungsi_homqua},
        {"url_dungsi_tuan", &to.url_dungsi_tuan},
        {"url_dungsi_thang", &to.url_dungsi_thang},
        {"url_dungsi_giaituan", &to.url_dungsi_giaituan},
        {"url_dungsi_giaithang", &to.url_dungsi_giaithang},
        {"url_dungsi_gioithieu", &to.url_dungsi_gioithieu},
        {"gtcaothu", &to.gtcaothu},
        {"publisher", &to.publisher},
        {"url_sharedailybonus", &to.url_sharedailybonus},
        {"fanpageID", &to.fanpageID},
        {"groupID", &to.groupID},
        {"likedfbcheck", &to.likedfbcheck},
        {"groupfbcheck", &to.groupfbcheck},
        {"inviteJoinFBMsg", &to.inviteJoinFBMsg},
        {"url_leaderboardintro", &to.url_leaderboardintro},
        {"urlTrackingEvent", &to.urlTrackingEvent},
        {"ingametransfer", &to.ingametransfer, "ingametransfer", required},
        {"configURL", &to.configURL, "configURL", required},
    };
}

// The Lao edition has these in its configuration.
ConfigRows goldAndFriends() {
    ConfigManager& to = ConfigManager::getInstance();
    return {
        {"bank.vipminsafe", &to.bank.vipminsafe, "vipminsafe", required},
        {"bank.vipmin", &to.bank.vipmin, "vipmin", required},
        {"bank.fee", &to.bank.fees, "fee%d", required},
        {"bank.value", &to.bank.values, "bank_value%d", required},
        {"url_payment_card", &to.url_payment_card, "url_payment_card", required},
        {"iap", &to.iap, "iap", required},
        {"sms", &to.sms, "sms", required},
        {"card", &to.card, "card", required},
        {"atm", &to.atm, "atm", required},
        {"rate", &to.rate, "rate", required},
        {"gamenotification", &to.gamenotification, "gamenotification"},
        {"bonus_gold_change_name", &to.bonus_gold_change_name},
        {"fbappid", &to.fbappid},
        {"fbprivateappid", &to.fbprivateappid},
        {"fanpageURL", &to.fanpageURL, "", required},
        {"groupURL", &to.groupURL},
        {"url_news", &to.url_news},
        {"avatar_build", &to.avatarBuild},
    };
}

// Part of the update information of two editions; veloUpdateInformation() goes without it.
ConfigRows notifications() {
    ConfigManager& to = ConfigManager::getInstance();
    return {
        {"notiservice", &to.notiservice, "notiservice"},
        {"installtrackinglink", &to.installtrackinglink, "installtrackinglink"},
    };
}

}  // namespace

ConfigRows updateInformation() {
    ConfigManager& to = ConfigManager::getInstance();
    // A key needn't equal the path: "minvip" is kept under "minvip_disable". Changing a key here
    // loses what earlier starts kept under the old one.
    const ConfigRows own{
        {"minvip", &to.minVip, "minvip_disable"},
        {"mingold", &to.minGold, "mingold_disable"},
        {"url_exchange_rate", &to.url_exchange_rate, "url_exchange_rate"},
        {"listGame", &to.listGame},
        {"iap_key_gg", &to.iapKey, "", required},
        {"iap_android_items", &to.iapItems},
    };
    return joined({ofEveryEdition(), goldAndFriends(), notifications(), own});
}

// Has neither the notification rows nor those that updateInformation() adds by itself. Of the
// latter, VeloConfig::read() brings listGame on its own.
ConfigRows veloUpdateInformation() {
    return joined({ofEveryEdition(), goldAndFriends()});
}

// goldAndFriends() must stay out: most of its first rows are required, and this edition's document
// would be reported as lacking them. laoConfiguration() reaches those fields by other paths, such
// as "payment.config.iap".
ConfigRows laoUpdateInformation() {
    return joined({ofEveryEdition(), notifications()});
}

// --- The configuration. Each edition's holds the one before.

ConfigRows veloConfiguration() {
    // The dot leads into an object: getIpByUser stands inside "info". This row reaches the other
    // two configurations through remoteConfiguration().
    return {{"info.getIpByUser", &ConfigManager::getInstance().getIpByUser, "getIpByUser", required}};
}

ConfigRows remoteConfiguration() {
    ConfigManager& to = ConfigManager::getInstance();
    // "info.listGame" has a field of its own, so it can't overwrite the listGame of the update
    // information. VeloConfig::read() falls back on it when the other is empty.
    const ConfigRows own{
        {"info.hotline", &to.hotline, "hotline", required},
        {"info.listGame", &to.spareListGame},
        {"hints", &to.hints},
    };
    return joined({veloConfiguration(), own});
}

ConfigRows laoConfiguration() {
    ConfigManager& to = ConfigManager::getInstance();
    // Several of these fields, such as ingametransfer and groupID, are also targets in
    // ofEveryEdition(). Where both documents have a value, the one read later counts. None of
    // these rows has a key, which is why forgetOtherPortal() needn't go through this table.
    // "user.avatar_count" fills a field of VeloConfig, which this edition shares.
    const ConfigRows own{
        {"info.gamenotification", &to.gamenotification},
        {"info.ingametransfer", &to.ingametransfer},
        {"payment.config.iap", &to.iap},
        {"payment.config.sms", &to.sms},
        {"payment.config.card", &to.card},
        {"bank.vipminsafe", &to.bank.vipminsafe},
        {"bank.vipmin", &to.bank.vipmin},
        {"bank.fee", &to.bank.fees, "", required, fixedLength},
        {"bank.value", &to.bank.values, "", required, fixedLength},
        {"user.requestAdminPm", &to.requestAdminPm},
        {"user.avatar_count", &to.velo.avatar_vip_count},
        {"user.avatar_build", &to.avatarBuild},
        {"app.fbprivateappid", &to.fbprivateappid},
        {"app.fbappid", &to.fbappid},
        {"app.fanpageURL", &to.fanpageURL},
        {"app.groupURL", &to.groupURL},
        {"app.groupID", &to.groupID},
        {"app.requestAdminPmContent", &to.requestAdminPmContent},
        {"app.inviteJoinFBMsg", &to.inviteJoinFBMsg},
        {"game.url_caothu_ngay", &to.url_caothu_ngay},
        // This operator names the one board's lists after the other.
        {"game.url_caothu_tuan", &to.url_dungsi_tuan},
        {"game.url_caothu_thang", &to.url_dungsi_thang},
        {"game.url_caothu_homqua", &to.url_dungsi_homqua},
        {"game.url_caothu_giaithuong", &to.url_dungsi_giaithang},
        {"game.url_dungsi_gioithieu", &to.url_dungsi_gioithieu},
    };
    return joined({remoteConfiguration(), own});
}

// --- When the portal is another one.

void forgetOtherPortal(const Deployment& deployment) {
    // Clears the settings, not the fields that were already filled from them, so it has to run
    // before loadConfig(). It needs a current Stage, whose settings it works on.
    Settings& settings = Stage::current().settings();
    const std::string known = settings.text("portal"), named = deployment.portal();
    if (known == named) return;
    // Written before anything is decided, so that the next start finds the same portal and leaves
    // at the test above, even when this one keeps the old answers.
    settings.set("portal", named);

    // Answers that are kept without a row in the tables. The last four patterns match the keys
    // that SmsProviders writes, such as "bcoin_1_0".
    std::vector<std::string> answers{"url_dis_register", "url_dis_get_update_info",
                                     "dis_id",           "mode",
                                     "listGame",         "Lip",
                                     "ipsv_default",     "config_?",
                                     "bcoin_*",          "vnd_*",
                                     "content_*",        "add_*"};
    // These two tables hold the keys of the other editions' tables too. A kept row that is added
    // to another edition alone would have to be joined in here, or its value would outlive the
    // portal. A numbered key becomes a pattern: "fee%d" turns into "fee*".
    for (const ConfigRow& row : joined({updateInformation(), remoteConfiguration()}))
        if (!row.key.empty()) answers.push_back(StringUtil::replace(row.key, "%d", "*"));
    // Whose they are wasn't always written down. They may be newer than the file, so they stay, unless they
    // lead to a portal on this machine, as the practice portal's do.
    const bool elsewhere = std::ranges::none_of(answers, [&settings](const std::string& key) {
        // One kept answer with this address is enough to make elsewhere false.
        return settings.text(key).find("127.0.0.1") != std::string::npos;
    });
    // Leaves only when no portal was noted and no answer points to this machine. When a different
    // portal was noted, the answers go wherever they point.
    if (known.empty() && elsewhere) return;
    for (const std::string& keys : answers) settings.forget(keys);
}
