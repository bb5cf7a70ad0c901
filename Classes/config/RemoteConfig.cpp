#include "config/RemoteConfig.h"

#include "GameViewManager.h"
#include "config/ConfigManager.h"

namespace {
constexpr bool required = true;
}

ConfigRows updateInformation() {
    ConfigManager& to = ConfigManager::getInstance();
    return {
        {"requestAdminPm", &to.requestAdminPm, "", required},
        {"requestAdminPmContent", &to.requestAdminPmContent, "", required},
        {"bank.vipminsafe", &to.bank.vipminsafe, "vipminsafe", required},
        {"bank.vipmin", &to.bank.vipmin, "vipmin", required},
        {"bank.fee", &to.bank.fees, "fee%d", required},
        {"bank.value", &to.bank.values, "bank_value%d", required},
        {"url_payment_card", &to.url_payment_card, "url_payment_card", required},
        {"disablegames", &to.disablegames, "disablegames"},
        {"disablegamesbyuser", &to.disablegamesbyuser, "disablegamesbyuser"},
        {"minvip", &to.minVip, "minvip_disable"},
        {"mingold", &to.minGold, "mingold_disable"},
        {"url_exchange_rate", &to.url_exchange_rate, "url_exchange_rate"},
        {"notiservice", &to.notiservice, "notiservice"},
        {"installtrackinglink", &to.installtrackinglink, "installtrackinglink"},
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
        {"publisher", &GameViewManager::getInstance().publisher},
        {"url_sharedailybonus", &to.url_sharedailybonus},
        {"fanpageID", &to.fanpageID},
        {"groupID", &to.groupID},
        {"likedfbcheck", &to.likedfbcheck},
        {"groupfbcheck", &to.groupfbcheck},
        {"inviteJoinFBMsg", &to.inviteJoinFBMsg},
        {"url_leaderboardintro", &to.url_leaderboardintro},
        {"bonus_gold_change_name", &to.bonus_gold_change_name},
        {"urlTrackingEvent", &to.urlTrackingEvent},
        {"listGame", &to.listGame},
        {"fbappid", &to.fbappid},
        {"iap_key_gg", &to.iapKey, "", required},
        {"fanpageURL", &to.fanpageURL, "", required},
        {"avatar_build", &to.avatarBuild},
        {"groupURL", &to.groupURL},
        {"url_news", &to.url_news},
        {"iap_android_items", &to.iapItems},
        {"fbprivateappid", &to.fbprivateappid},
        {"iap", &to.iap, "iap", required},
        {"sms", &to.sms, "sms", required},
        {"card", &to.card, "card", required},
        {"atm", &to.atm, "atm", required},
        {"rate", &to.rate, "rate", required},
        {"gamenotification", &to.gamenotification, "gamenotification"},
        {"ingametransfer", &to.ingametransfer, "ingametransfer", required},
        {"configURL", &to.configURL, "configURL", required},
    };
}

ConfigRows remoteConfiguration() {
    ConfigManager& to = ConfigManager::getInstance();
    return {
        {"info.hotline", &to.hotline, "hotline", required},
        {"info.getIpByUser", &to.getIpByUser, "getIpByUser", required},
        {"info.listGame", &to.spareListGame},
        {"hints", &to.hints},
    };
}
