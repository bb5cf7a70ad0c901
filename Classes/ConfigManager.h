#pragma once

#include <cstdint>
#include <string>
#include <vector>

// One entry of the stakes that tables can be created with.
struct CreateTableStruct {
    std::int64_t stake = 0;
    int d = 0;
    int type = 0;
};

struct BankConfig {
    int vipmin = 4;      // to send gold
    int vipminsafe = 4;  // to use the safe
    std::vector<int> values{20000, 50000, 100000, 200000, 500000, 1000000};
    std::vector<int> fees{10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0};  // percent, by VIP level
};

// "8005;8012;": each id is followed by ";".
std::vector<int> readGameIds(const std::string& list);

// What the operator sets from afar. The values here hold until he does.
class ConfigManager {
public:
    static ConfigManager& getInstance();

    BankConfig bank;
    std::vector<int> listGame;  // in the order of the hall
    std::vector<CreateTableStruct> createTables;

    // --- Ways to pay, and other switches.
    bool iap = true;
    bool sms = false;
    bool card = false;
    bool atm = false;
    bool rate = false;
    bool gamenotification = false;
    bool ingametransfer = false;
    bool isSale = false;
    std::string saleText;
    std::string avatarBuild;            // address of the built-in avatar "%avaNO%"
    std::vector<std::string> iapItems;  // product ids
    std::string iapKey;

    // --- Games that only some players see.
    std::vector<int> disabledForUser;
    int minVip = 0;
    int minGold = 0;
    void disableGameFromUser(const std::string& ids);
    bool checkDisableGameForUser(int gameId) const;
};
