/*
 * Keeps a guest's letters: event 15 carries a number T that mail turns into marking as read,
 * removing, writing or listing. Mailbox and bank are one list of letters, parted only by whether a
 * letter holds gold. deliver is how other features send a letter and have its receiver told.
 * Letters written to the house aren't stored, but get a reply after a while.
 */
#include <algorithm>
#include <optional>

#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int newLetter = 10;

// The mailbox shows its first letter on top and the bank its last: in both that is the newest.
void letters(Guest& guest, const char* event, bool withGold) {
    std::vector<json::Object> letters;
    for (const Letter& letter : guest.account().letters)
        if ((letter.gold > 0) == withGold)
            letters.push_back({{"Id", letter.id},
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
    // Both lists rely on the letters being kept from oldest to newest; only the mailbox is turned
    // round.
    if (!withGold) std::ranges::reverse(letters);
    guest.tell(list(event, letters));
}

// Taken out one by one, so that each letter's gold is told by itself.
void remove(Guest& guest, const json::Value& ids, bool takesGold) {
    Account& account = guest.account();
    for (const json::Value& id : json::array(ids)) {
        // Searched anew for each id, since erasing changes the list. An id that is gone or given
        // twice is skipped, so its gold can't be paid again.
        const auto letter = std::find_if(account.letters.begin(), account.letters.end(),
                                         [&id](const Letter& one) { return one.id == json::integer(id); });
        if (letter == account.letters.end()) continue;
        // Read before erase ends the letter's life. When takesGold is false, nothing is credited.
        const std::int64_t gold = takesGold ? letter->gold : 0;
        account.letters.erase(letter);
        account.gold += gold;
        if (gold > 0) guest.tell({{"evt", "31"}, {"AG", gold}});
    }
}

// What the house writes back; nothing for a name that isn't one of its own.
std::optional<Letter> replyOf(const std::string& name, Speech say) {
    // The admin is tried before the house's persons. Only this reply is marked as the system's,
    // which the lists show as T 1 instead of 2.
    if (name == admin)
        return Letter{.from = admin,
                      .text = say({"Cảm ơn bạn đã góp ý!", "Thank you for your ideas!"}),
                      .fromSystem = true};
    const auto person = housePersonCalled(name);
    if (!person) return std::nullopt;
    return Letter{.from = name,
                  .fromVip = person->vip,
                  .text = say({"Mình nhận được thư rồi. Hẹn gặp bạn ở bàn nhé!",
                               "I got your letter. See you at the table!"})};
}

void write(Guest& guest, const json::Value& message) {
    const std::string name = json::text(message, "NN");
    const Account& from = guest.account();
    // An account is preferred to the house. For a name that is neither, nothing is sent and the
    // writer hears nothing.
    if (const auto to = guest.lobby.accounts.find(name))
        deliver(guest.lobby, {.from = from.name, .fromVip = from.vip, .text = json::text(message, "D")}, *to);
    else if (const auto reply = replyOf(name, guest.lobby.say))
        guest.later(houseAnswersAfter, [&guest, reply] { deliver(guest.lobby, *reply, guest.account()); });
}

void mail(Guest& guest, const json::Value& message) {
    // A T without a case here does nothing and gets no answer.
    switch (json::integer(message, "T")) {
        case 1:
            // Once read, a letter no longer counts in the CMsg of tellProfile.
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
    // Stored first, so that a client which asks on hearing event 15 finds the letter. Guests are
    // matched by address below: the receiver must be the very account that a guest holds, not a
    // copy.
    Accounts::send(letter, to);
    for (Guest* guest : lobby.guests)
        if (&guest->account() == &to) guest->tell({{"evt", "15"}, {"T", newLetter}});
}

void enterMailAnswers(Answers& answers) {
    answers["15"] = mail;
}

}  // namespace practice
