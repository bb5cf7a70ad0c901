#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// One letter, as the server sends it.
struct MailData {
    int id = 0;
    int type = 0;
    int vipLevel = 0;  // of the sender
    std::string from;
    std::string to;
    std::int64_t gold = 0;
    int i = 0;
    std::string text;
    std::int64_t time = 0;
    bool isRead = false;
    bool d = false;
};
using MailPtr = std::shared_ptr<MailData>;  // lists, rows and an open letter share it
using Mails = std::vector<MailPtr>;

// The letters that the server sent last. Gold that the player sent to himself lies in the safe, sorted by
// amount. What is asked of the server about letters is asked here.
class Mail {
public:
    static constexpr const char* admin = "AdminFendrix";  // feedback goes to him
    enum class List { Letters = 11, Gold = 12 };

    static Mail& getInstance();

    Mails systemMails;
    Mails playerMails;
    Mails goldMails;  // from others
    Mails safe50K, safe100K, safe200K, safe500K, safe1M, safe2M, safe5M;
    std::array<Mails*, 7> safe() {
        return {&safe50K, &safe100K, &safe200K, &safe500K, &safe1M, &safe2M, &safe5M};
    }

    void addMailGold(const MailPtr& letter);
    void clearLetters();
    void clearGodlMailData();
    void clear();  // all of it: another account has logged in
    // Takes it off the number on the mailbox, once; the next list tells what the server has of it.
    static void countAsRead(MailData& letter);

    std::string getTotalGold();  // in the safe, as it is shown
    bool checkHasMailKetSatGold();

    // --- Requests.
    static void askFor(List list);
    static void read(const MailData& letter, List itsList);  // its mark changes when the list has come again
    static void write(const std::string& to, const std::string& text);
    static void sendGold(const std::string& to, std::int64_t amount);  // to the own name: into the safe
    // Deletes letters, and takes their gold if they carry any. They leave the store at once.
    void take(Mails letters);
    void checkMailKetSat();  // has the server delete the unread letters in the safe, gold and all

    // --- Answers.
    // The gold of a letter has come. Some servers say so of each, others once for all of them: what the
    // player is told; nothing when he has read the sum.
    std::optional<std::int64_t> goldCame(std::int64_t gold);

private:
    bool claim(const std::vector<int>& ids, std::int64_t gold);

    std::vector<int> taken_;  // hidden from lists until one is asked for that can't be older than the answer
    std::optional<std::int64_t> sum_;  // of several letters that were taken at once; 0 when it is told
};
