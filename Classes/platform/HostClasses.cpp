/*
 * Gives the host's classes a C++ face: static methods that pass class name, method name and
 * arguments to the one helper call(), which reaches the Host through HostBridge. Methods that want
 * an answer ask for a text or a number; the others ignore what comes back. The classes hold no
 * state of their own, and the one flag they use, friendsKnown, lives on the bridge.
 */
#include "platform/HostClasses.h"

#include "engine/base/Log.h"
#include "platform/HostBridge.h"
#include "util/StringUtil.h"

namespace {

// The host finds its classes and methods by these texts. A misspelt one still builds and merely
// gets an empty answer, so change them only together with the host.
constexpr char game[] = "korvan/pelmarok/mirodel/Game";
constexpr char socialInterface[] = "korvan/pelmarok/social/FacebookInterface";
constexpr char socialManager[] = "com/fendrix/social/FacebookMgr";
constexpr char socialSharing[] = "social/FacebookMgr";

using Result = Host::Result;

std::string call(const char* hostClass, const char* method, const std::vector<Host::Argument>& arguments = {},
                 Result result = Result::Nothing) {
    // The arguments stay out of the log on purpose: requests that HostBridge hides in its own log
    // pass through here too.
    logs::debug(hostClass, "::", method);
    return HostBridge::getInstance().host().call(hostClass, method, arguments, result);
}

}  // namespace

void InterfaceJNI::callOut(const std::string& request) {
    call(game, "callOut", {request});
}

void InterfaceJNI::showInformDialog(const std::string& title, const std::string& text) {
    call(game, "showInformDialog", {title, text});
}

void InterfaceJNI::openVideo(const std::string& text) {
    call(game, "openVideo", {text});
}

void InterfaceJNI::closeVideo(const std::string& text) {
    call(game, "closeVideo", {text});
}

std::string FacebookInterface::getStatus() {
    return call(socialInterface, "getStatus", {}, Result::Text);
}

std::string FacebookInterface::getFacebookAccessToken() {
    return call(socialInterface, "getFacebookAccessToken", {}, Result::Text);
}

void FacebookInterface::login(int request) {
    call(socialInterface, "login", {request});
}

void FacebookInterface::logout(int request) {
    call(socialInterface, "logout", {request});
}

void FacebookInterface::getFriendsList(int request) {
    // The host's name for it is "getFriendList", without the s of ours.
    call(socialInterface, "getFriendList", {request});
}

void FacebookInterface::getInvitableFriends(int request, const std::string& filter) {
    logs::debug("invitable friends: ", filter);  // the host filters nothing
    getFriendsList(request);
}

void FacebookInterface::getMyProfile(int request) {
    call(socialInterface, "getMyProfile", {request});
}

void FacebookInterface::getPublishStory() {
    call(socialInterface, "getPublishStory", {0});
}

void FacebookInterface::publish_photo(int request, const std::string& path) {
    call(socialInterface, "publish_photo", {request, path});
}

int FacebookMgr::checkSessionValid() {
    // Even a number comes back as text and has to be converted.
    const int valid = StringUtil::stringToInt(call(socialManager, "checkSessionValid", {}, Result::Number));
    logs::info("Facebook SessionValid ", valid);
    return valid;
}

std::string FacebookMgr::getAccessToken() {
    return call(socialManager, "getAccessToken", {}, Result::Text);
}

void FacebookMgr::login() {
    // Does nothing once processDataFriend() has set the flag.
    if (!HostBridge::getInstance().friendsKnown) call(socialManager, "login");
}

void FacebookMgr::logOut() {
    call(socialManager, "logOut");
}

void FacebookMgr::inviteFriend() {
    // This and the next three methods belong to the sharing class, which the host knows under
    // another path than the manager used for login and token.
    call(socialSharing, "inviteFriend");
}

void FacebookMgr::getFriend() {
    call(socialSharing, "getFriend");
}

void FacebookMgr::postToWallCaptureScreen() {
    call(socialSharing, "postToWallCaptureScreen");
}

void FacebookMgr::shareCaptureScreen() {
    call(socialSharing, "shareCaptureScreen");
}

void FacebookMgr::processDataFriend() {
    HostBridge::getInstance().friendsKnown = true;
}
