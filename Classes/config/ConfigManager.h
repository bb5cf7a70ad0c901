#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/TopUpOffers.h"
#include "config/VeloConfig.h"

struct Deployment;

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

// What the operator sets from afar. The values here hold until he does. Names with "_" are his.
class ConfigManager {
public:
    static ConfigManager& getInstance();
    explicit ConfigManager(const Deployment& deployment);

    BankConfig bank;
    std::vector<int> listGame;       // in the order of the hall
    std::vector<int> spareListGame;  // from the second document, for when the first has none
    std::vector<CreateTableStruct> createTables;
    std::string hotline;
    std::vector<std::string> hints;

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
    std::vector<std::string> iapItems;  // product ids
    std::string iapKey;
    SmsProviders smsProviders;
    std::string url_payment_card;   // "…?userid=%name%&pin=%pin%&serial=%serial%&type=%type%"
    std::string url_exchange_rate;  // a page

    std::string publisher;            // who brought this program to the player
    bool saleFlag = false;            // the offer is shown on the top bar
    std::function<void()> onArrived;  // tells who measures how long it takes

    // --- Games that are switched off, or that only some players see.
    std::string disablegames;  // "8005;9006;"
    std::string disablegamesbyuser;
    std::vector<int> disabledGames;
    void disableGame(const std::string& ids);
    bool checDisable(int gameId) const;
    std::vector<int> disabledForUser;
    int minVip = 0;
    int minGold = 0;
    void disableGameFromUser(const std::string& ids);
    bool checkDisableGameForUser(int gameId, int vipLevel, std::int64_t gold) const;

    // --- Pages and services.
    std::string configURL;    // where the second document is
    std::string getIpByUser;  // the list of game servers: "…?u=%username%&did=%did%"
    std::string url_caothu_ngay, url_caothu_tuan, url_caothu_thang, url_caothu_homqua, url_caothu_giaithuong;
    std::string url_dungsi_homqua, url_dungsi_tuan, url_dungsi_thang, url_dungsi_giaituan,
        url_dungsi_giaithang, url_dungsi_gioithieu;
    std::string gtcaothu, url_leaderboardintro, url_news;
    std::string notiservice, installtrackinglink, urlTrackingEvent;

    // --- The social network.
    std::string fbappid, fbprivateappid;
    std::string fanpageURL, fanpageID, likedfbcheck;  // the page, and the service that knows who likes it
    std::string groupURL, groupID, groupfbcheck;      // the same for members of the group
    std::string inviteJoinFBMsg;
    std::string url_sharedailybonus;
    int bonus_gold_change_name = 0;  // for choosing a name of one's own
    std::string avatarBuild;         // address of the built-in avatar "%avaNO%"

    // --- Handed on to the host.
    bool requestAdminPm = false;
    std::string requestAdminPmContent;

    // --- Of the editions.
    void parseDefaultListGame();
    std::string laoPaymentType;
    ListCardItemLao laoCardList;
    std::vector<ListSmsItemLao> laoSmsLists;
    VeloConfig velo;
};
