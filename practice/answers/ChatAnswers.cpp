/*
 * Carries chat lines between guests and lets the house speak. chat builds one line under the
 * speaker's own name and sends that same line to whoever the channel reaches. Private words to a
 * person of the house get a delayed reply, while smallTalk speaks unasked to those without a
 * table.
 */
#include <cstdio>

#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

enum Channel { World = 1, SameGame = 2, Private = 4 };

constexpr Words remarks[] = {
    {"Chào cả nhà, tối nay đông vui quá!", "Hello everybody, what a crowd tonight!"},
    {"Ai vào Tiến Lên với mình không?", "Anybody for Tien Len?"},
    {"Vừa ăn một ván to, vui ghê.", "I have just won a big hand."},
    {"Bàn Poker còn chỗ nè các bạn.", "There is room at the Poker table."},
    {"Hôm nay bài xấu quá đi mất.", "Such bad cards today."},
    {"Chúc mọi người may mắn nhé!", "Good luck to you all!"},
};

// Whoever he says he is, he speaks in his own name; his rank takes two digits.
json::Object line(const Account& speaker, int channel, const std::string& text) {
    char rank[8];
    // Rank 7 gives #07 and rank 105 gives #05.
    std::snprintf(rank, sizeof rank, "#%02d", speaker.vip % 100);
    return {{"evt", "16"}, {"T", channel}, {"N", speaker.name + rank}, {"D", text}};
}

void chat(Guest& guest, const json::Value& message) {
    const int channel = json::integer(message, "T");
    const std::string to = json::text(message, "NN");
    const json::Object said = line(guest.account(), channel, json::text(message, "D"));
    // The speaker hears himself on every channel; with a number that is none of the three, he
    // alone does.
    for (Guest* other : guest.lobby.guests)
        if (other == &guest || channel == World || (channel == SameGame && other->game == guest.game) ||
            (channel == Private && other->account().name == to))
            other->tell(said);

    // A name that has an account gets no reply from the house, even when its owner is away.
    if (channel != Private || guest.lobby.accounts.find(to)) return;
    if (const auto person = housePersonCalled(to))
        guest.later(houseAnswersAfter, [&guest, person] {
            guest.tell(line(
                *person, Private,
                guest.lobby.say({"Chào bạn! Vào bàn chơi với mình nhé.", "Hello! Come and play with me."})));
        });
}

}  // namespace

void enterChatAnswers(Answers& answers) {
    answers["16"] = chat;
}

void smallTalk(Lobby& lobby, int turn) {
    // turn must not be negative, as it picks the remark: turn 8 has person 56 say remark 8 % 6 =
    // 2, counted from 0.
    const json::Object said =
        line(*housePerson(7 * turn, 0), World, lobby.say(remarks[turn % std::ssize(remarks)]));
    for (Guest* guest : lobby.guests)
        if (!guest->player->table) guest->tell(said);
}

}  // namespace practice
