/*
 * Opens web addresses through the host, shares the daily bonus link, and gets players of the
 * social network to like the portal's page and join its group. For the last, the portal's services
 * are asked about each membership; a denial shows a dialog whose button opens the page through
 * openURL(). The memberships and answered_ are kept between calls, so one call may offer again
 * what the last answer denied while the next asks the services afresh.
 */
#include "platform/Social.h"

#include "config/ConfigManager.h"
#include "engine/net/Http.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "platform/HostClasses.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/SystemPopup.h"

void Social::openURL(const std::string& address) {
    if (address == ConfigManager::getInstance().fanpageURL)
        Analytics::getInstance().sendFBEvents("FanpageClick");
    HostBridge::getInstance().callOut(HostBridge::OpenAddress, {address});
}

void Social::shareFB() {
    HostBridge::getInstance().callOut(HostBridge::Share, {ConfigManager::getInstance().url_sharedailybonus});
}

void Social::openFBShareView() {
    Analytics::getInstance().sendFBEvents("FreeGoldClick");
    if (!Session::getInstance().account.social) return SystemPopup::showWithContent(CFS("only_for_facebook"));
    if (FacebookInterface::getStatus() == "OPENED") FacebookInterface::getInvitableFriends(4, "");
}

void Social::checkShowInviteFB() {
    const ConfigManager& config = ConfigManager::getInstance();
    if (Session::getInstance().account.accessToken.empty() || config.fanpageID.empty() ||
        config.groupID.empty())
        return;
    // After an answer, the first membership still unconfirmed is offered without a new request,
    // the fanpage before the group. Clearing answered_ makes the following call ask the services
    // again, as he may have joined meanwhile.
    if (answered_) {
        for (const Membership* membership : {&fanpage_, &group_}) {
            if (membership->confirmed) continue;
            answered_ = false;
            return invite(*membership);
        }
    }
    ask(group_, config.groupfbcheck, "gid", config.groupID);
    ask(fanpage_, config.likedfbcheck, "pid", config.fanpageID);
}

void Social::ask(Membership& membership, const std::string& service, const char* idKey,
                 const std::string& id) {
    if (membership.confirmed || service.empty()) return;
    const json::Object question{{idKey, id}, {"ac", Session::getInstance().account.accessToken}};
    Http::post(service, question.text(), [this, &membership](const Reply& reply) {
        const json::Document answer = json::parse(reply.ok ? reply.body : "");
        // A reply that can't be read counts as no answer: neither confirmed nor answered_ changes.
        if (answer.IsNull()) return;
        answered_ = true;
        membership.confirmed = json::flag(answer, "result");
        if (!membership.confirmed) invite(membership);
    });
}

void Social::invite(const Membership& membership) {
    DialogUtil::showSelectionDialog(
        ConfigManager::getInstance().inviteJoinFBMsg,
        {{CFS(membership.caption), [this, join = membership.join] { (this->*join)(); }},
         {CFS("another_time"), {}}});
}

void Social::onFanpage() {
    answered_ = false;
    openURL(ConfigManager::getInstance().fanpageURL);
}

void Social::onGroup() {
    answered_ = false;
    openURL(ConfigManager::getInstance().groupURL);
}
