#pragma once

#include <string>

// The host's own classes, method by method. A method that the host does not have does nothing and answers ""
// or 0.

class InterfaceJNI {
public:
    static void callOut(const std::string& request);  // see HostBridge
    static void showInformDialog(const std::string& title, const std::string& text);
    static void openVideo(const std::string& text);
    static void closeVideo(const std::string& text);
};

class FacebookInterface {
public:
    static std::string getStatus();  // "OPENED", "OPENED_TOKEN_UPDATED", "OPENING", …
    static bool isOpen(const std::string& status) {
        return status == "OPENED" || status == "OPENED_TOKEN_UPDATED";
    }
    static std::string getFacebookAccessToken();
    static void login(int request);
    static void logout(int request);
    static void getFriendsList(int request);
    static void getInvitableFriends(int request, const std::string& filter);
    static void getMyProfile(int request);
    static void getPublishStory();
    static void publish_photo(int request, const std::string& path);
};

class FacebookMgr {
public:
    static int checkSessionValid();
    static std::string getAccessToken();
    static void login();  // once the friends have come there is no need
    static void logOut();
    static void inviteFriend();
    static void getFriend();
    static void postToWallCaptureScreen();
    static void shareCaptureScreen();

    static void processDataFriend();  // the friends have come
};
