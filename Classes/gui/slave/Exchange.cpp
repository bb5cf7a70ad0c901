/*
 * Carries the player through the card exchange: begin starts the clock and marks what he gives,
 * the send button reports the cards he raised, receivedCards swaps them in his hand, and end puts
 * hand and button back to normal. toChoose_ holds how many cards must be raised and decides
 * whether the button shows. runs_ makes a second end do nothing. init has to come first, since the
 * rest works on the hand, button and clock it stores.
 */
#include "gui/slave/Exchange.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "network/SocketZq.h"
#include "util/Layout.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

namespace {
constexpr double patience = 15;
constexpr int most = 2;  // cards that change hands
}  // namespace

void Exchange::init(std::shared_ptr<OwnHand> hand, std::shared_ptr<Button> send) {
    hand_ = std::move(hand);
    send_ = std::move(send);
    send_->onClick(whileAlive(this, [this] { onSendClick(); }));
    // High enough for raised cards not to hide its number.
    clock_ = put(*this, make<AlarmClock>(AlarmClock::Style{.ringsAt = 5}), inWindow(.5f, .3f) + Vec2{0, 40});
    clock_->ranOut = [this] { timeIsUp(); };
    choose(0);
}

void Exchange::begin(int points, const rules::Codes& dealt) {
    runs_ = true;
    clock_->start(patience);
    // Without cards, or with points outside -2 to 2, he neither chooses nor loses a card, but the
    // clock runs all the same.
    if (dealt.empty() || points < -most || points > most) points = 0;
    choose(std::max(points, 0));
    // At -2 this takes the last two codes as dealt; at 2 the range is empty and choose has got the
    // 2.
    hand_->setAside({dealt.end() + std::min(points, 0), dealt.end()});
}

bool Exchange::end() {
    if (!std::exchange(runs_, false)) return false;
    clock_->stop();
    choose(0);
    hand_->setAside({});
    hand_->raise({});
    hand_->sort(rules::byRank);
    return true;
}

void Exchange::choose(int cards) {
    toChoose_ = cards;
    send_->setVisible(cards > 0);
}

void Exchange::onSendClick() {
    const rules::Codes chosen = hand_->raised();
    if (std::ssize(chosen) != toChoose_)
        return SystemPopup::showWithContent(
            StringUtil::fill("ban chi duoc phep gui %d quan bai", {toChoose_}));
    SocketZq::getInstance().sendDataGame({{"evt", "changec"}, {"ArrC", chosen}});
    // Hides the button, so the same choice cannot be sent twice; the exchange itself runs on until
    // end.
    choose(0);
    hand_->setAside(chosen);
    hand_->raise({});
}

void Exchange::receivedCards(const json::Value& message, Vec2 partner) {
    const auto fly = [this](int code, Vec2 from, Vec2 to) {
        const auto card = put(*this, CardSprite::create({&rules::decks::slave}, code), from);
        card->setScale(0.7f);
        card->setColor(Color::grey);
        card->run(sequence(moveTo(0.5, to), delay(0.2), removeSelf()));
    };
    const rules::Codes out = readCodes(message, "RemoveC"), in = readCodes(message, "AddC");
    // The lists are matched by position; a surplus in the longer one is ignored.
    for (std::size_t i = 0; i < std::min(out.size(), in.size()); ++i) {
        const std::optional<Vec2> place = hand_->exchange(out[i], in[i]);
        if (!place) continue;
        fly(out[i], *place, partner);
        fly(in[i], partner, *place);
    }
    hand_->raise({});
    hand_->sort(rules::byRank);
}
