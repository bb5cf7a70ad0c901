#pragma once

#include <string>

// The portal's pages, and what the host does for us on the social network.
class Social {
public:
    static Social& getInstance();

    void openURL(const std::string& address);  // outside the program
    void shareFB();                            // the link of the daily bonus
    void openFBShareView();                    // invites friends

    // Asks players of the social network to like the portal's page and to join its group, until they have.
    // The portal's services know whether they did; what they deny is offered at once and at the next call.
    void checkShowInviteFB();
    void onFanpage();
    void onGroup();
    void forget() { *this = {}; }  // the next player is asked anew

private:
    struct Membership {
        const char* caption;
        void (Social::*join)();
        bool confirmed = false;
    };
    void ask(Membership& membership, const std::string& service, const char* idKey, const std::string& id);
    void invite(const Membership& membership);

    Membership fanpage_{"fanpage", &Social::onFanpage};
    Membership group_{"group_fb", &Social::onGroup};
    bool answered_ = false;  // since the last invitation
};
