#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class Node;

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

    int pendingSafeClaims = 0;  // letters asked out of the safe

    void addMailGold(const MailPtr& letter);
    void clearLetters();
    void clearGodlMailData();
    void clear();  // all of it: another account has logged in
    // Takes it off the number on the mailbox, once; the next list tells what the server has of it.
    static void countAsRead(MailData& letter);

    std::string getTotalGold();  // in the safe, as it is shown
    bool checkHasMailKetSatGold();

    // The busy overlay until the letters, or the gold in them, have come. They close no other: under the one
    // over a transfer the gold could be sent once more.
    void showBusy();
    void closeBusy();

    // --- Requests.
    static void askFor(List list);
    static void read(const MailData& letter, List itsList);  // its mark changes when the list has come again
    static void write(const std::string& to, const std::string& text);
    static void sendGold(const std::string& to, std::int64_t amount);  // to the own name: into the safe
    // Deletes letters, and takes their gold if they carry any; true when gold is on its way. They leave the
    // store at once: the next list brings back what the server still holds.
    bool take(Mails letters);
    void checkMailKetSat();  // has the server delete the unread letters in the safe, gold and all

private:
    std::weak_ptr<Node> busy_;
};
