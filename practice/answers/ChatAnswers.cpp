#include <cstdio>

#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

enum Channel { World = 1, SameGame = 2, Private = 4 };

const char* const remarks[] = {
    "Chào cả nhà, tối nay đông vui quá!", "Ai vào Tiến Lên với mình không?", "Vừa ăn một ván to, vui ghê.",
    "Bàn Poker còn chỗ nè các bạn.",      "Hôm nay bài xấu quá đi mất.",     "Chúc mọi người may mắn nhé!",
};

// Whoever he says he is, he speaks in his own name; his rank takes two digits.
json::Object line(const Account& speaker, int channel, const std::string& text) {
    char rank[8];
    std::snprintf(rank, sizeof rank, "#%02d", speaker.vip % 100);
    return {{"evt", "16"}, {"T", channel}, {"N", speaker.name + rank}, {"D", text}};
}

void chat(Guest& guest, const json::Value& message) {
    const int channel = json::integer(message, "T");
    const std::string to = json::text(message, "NN");
    const json::Object said = line(guest.account(), channel, json::text(message, "D"));
    for (Guest* other : guest.lobby.guests)
        if (other == &guest || channel == World || (channel == SameGame && other->game == guest.game) ||
            (channel == Private && other->account().name == to))
            other->tell(said);

    if (channel != Private || guest.lobby.accounts.find(to)) return;
    if (const auto person = housePersonCalled(to))
        guest.later(houseAnswersAfter, [&guest, person] {
            guest.tell(line(*person, Private, "Chào bạn! Vào bàn chơi với mình nhé."));
        });
}

}  // namespace

void enterChatAnswers(Answers& answers) {
    answers["16"] = chat;
}

void smallTalk(Lobby& lobby, int turn) {
    const json::Object said = line(*housePerson(7 * turn, 0), World, remarks[turn % std::ssize(remarks)]);
    for (Guest* guest : lobby.guests)
        if (!guest->player->table) guest->tell(said);
}

}  // namespace practice
