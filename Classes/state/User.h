#pragma once

#include <cstdint>
#include <string>

// The account that is logged in.
struct User {
    int id = 0;
    std::string name;
    std::int64_t gold = 0;
    int lq = 0;
    int vipLevel = 0;
    int unreadMails = 0;
    std::string pictureKey;  // "fb." and a number for an account of the social network
    std::string avatar;      // address of the picture
};
