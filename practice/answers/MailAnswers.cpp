#include <algorithm>

#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int newLetter = 10;

// The newest letter first.
void letters(Guest& guest, const char* event, bool withGold) {
    std::vector<json::Object> letters;
    for (const Letter& letter : guest.account().letters)
        if ((letter.gold > 0) == withGold)
            letters.insert(letters.begin(), {{"Id", letter.id},
                                             {"T", letter.fromSystem ? 1 : 2},
                                             {"Vip", letter.fromVip},
                                             {"From", letter.from},
                                             {"To", letter.to},
                                             {"AG", letter.gold},
                                             {"I", 0},
                                             {"Msg", letter.text},
                                             {"Time", letter.time},
                                             {"S", letter.read},
                                             {"D", false}});
    guest.tell(list(event, letters));
}

// Taken out one by one, so that each letter's gold is told by itself.
void remove(Guest& guest, const json::Value& ids, bool takesGold) {
    Account& account = guest.account();
    for (const json::Value& id : json::array(ids)) {
        const auto letter = std::find_if(account.letters.begin(), account.letters.end(),
                                         [&id](const Letter& one) { return one.id == json::integer(id); });
        if (letter == account.letters.end()) continue;
        const std::int64_t gold = takesGold ? letter->gold : 0;
        account.letters.erase(letter);
        account.gold += gold;
        if (gold > 0) guest.tell({{"evt", "31"}, {"AG", gold}});
    }
}

void write(Guest& guest, const json::Value& message) {
    const auto to = guest.lobby.accounts.find(json::text(message, "NN"));
    if (!to) return;  // nobody reads what is sent to the house
    const Account& from = guest.account();
    deliver(guest.lobby, {.from = from.name, .fromVip = from.vip, .text = json::text(message, "D")}, *to);
}

void mail(Guest& guest, const json::Value& message) {
    switch (json::integer(message, "T")) {
        case 1:
            for (Letter& letter : guest.account().letters)
                if (letter.id == json::integer(message, "ID")) letter.read = true;
            break;
        case 2:
            return remove(guest, json::member(message, "Arr"), true);
        case 3:
            return remove(guest, json::member(message, "Arr"), false);
        case 7:
            return write(guest, message);
        case 11:
            return letters(guest, "20", false);
        case 12:
            return letters(guest, "22", true);
    }
}

}  // namespace

void deliver(Lobby& lobby, const Letter& letter, Account& to) {
    Accounts::send(letter, to);
    for (Guest* guest : lobby.guests)
        if (&guest->account() == &to) guest->tell({{"evt", "15"}, {"T", newLetter}});
}

void enterMailAnswers(Answers& answers) {
    answers["15"] = mail;
}

}  // namespace practice
