// The moves of a hand, as the server tells of them.
#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/phom/GameView.h"
#include "rules/Melds.h"
#include "util/SoundManager.h"

namespace {

// The longer time goes only to the player's own seat in the last round, through tookCard();
// giveTurn() uses the shorter one for whoever is next.
constexpr double turnTime = 20, lastTurnTime = 50;  // s
constexpr std::size_t fullRow = 4;                  // of discards: it turns grey

int cardIn(const json::Value& message) {  // 0: it names none
    return rules::decks::phom.card(json::integer(message, "C")).code;
}

// The pointer leads into owner.melds and holds only until a meld is added to that vector or taken
// from it.
PhomSeat::Cards* meldFor(const rules::Codes& codes, PhomSeat& owner) {  // the first that they fit
    const auto meld = std::ranges::find_if(owner.melds, [&](const PhomSeat::Cards& cards) {
        return rules::fitsPhomMeld(codes, codesOf(cards));
    });
    return meld == owner.melds.end() ? nullptr : &*meld;
}

// A message doesn't say to which meld a card goes, and the fourth of a set may fit a run as well. When more
// cards fit only behind it there, that is where the server has it, and it moves over.
PhomSeat::Cards* meldBehindSpare(const rules::Codes& codes, PhomSeat& owner) {
    // Say a set of four sevens ends with the seven of spades, a run holds four to six of spades,
    // and the eight of spades comes. Alone it fits neither; together with the seven it fits the
    // run, so the seven changes over and the caller adds the eight behind it. Only the last card
    // is tried, which is where extendMeld() puts one that was laid off.
    for (PhomSeat::Cards& set : owner.melds) {
        if (set.size() != 4) continue;
        rules::Codes joined = codes;
        joined.push_back(set.back()->code());
        PhomSeat::Cards* run = meldFor(joined, owner);
        if (!run) continue;
        run->push_back(set.back());
        set.pop_back();
        return run;
    }
    return nullptr;
}

}  // namespace

// The result tells whether the event is known here, not whether it changed something: a known move
// is swallowed while followsHand() is false. The start of a game isn't among the moves, so the
// search misses it and its name is compared once more.
bool PhomGameView::play(const std::string& event, const json::Value& message) {
    static constexpr struct Move {
        std::string_view event;
        void (PhomGameView::*show)(PhomSeat&, const json::Value&);
    } moves[]{{"bc", &PhomGameView::drawCard}, {"ac", &PhomGameView::eat},
              {"dc", &PhomGameView::discard},  {"hc", &PhomGameView::layDown},
              {"gc", &PhomGameView::layOff},   {"cc", &PhomGameView::moveDiscard}};

    if (event == "lc") startGame(message);
    const auto move = std::ranges::find(moves, event, &Move::event);
    if (move == std::end(moves)) return event == "lc";
    if (!followsHand()) return true;

    // A move may come while the cards are still being dealt; the deal is ended first, so that the
    // move meets a complete hand.
    if (dealing()) endDeal();
    // A discard by somebody without a seat still names the next player, so the turn goes on. His
    // other moves are dropped.
    if (PhomSeat* seat = playerOf(json::text(message, "N")))
        (this->*move->show)(*seat, message);
    else if (event == "dc")
        giveTurn(json::text(message, "NN"));
    return true;
}

void PhomGameView::giveTurn(const std::string& name) {
    turn_ = name;
    showTurn(playerOf(name), turnTime);
    updateMoves();
}

// --- Taking a card.

void PhomGameView::drawCard(PhomSeat& seat, const json::Value& message) {
    pile_->drawOne();
    const int code = cardIn(message);
    if (!hasHand(seat)) {
        cards_->showDraw(seat, pile_->position());
    } else if (code && !ownHand_->find(code)) {
        constexpr double flight = 0.3;
        // Counted before the new card is taken: it flies to 55 right of the last card's present
        // place. With nine held in a wide window that is 227.6 + 652 + 55 = 934.6. Only after the
        // flight does layOut() close the hand up.
        const int held = static_cast<int>(ownHand_->cards().size());
        const CardPtr card = PhomCards::newCard(code, pile_->position(), 1);
        ownHand_->take(card);
        card->run(moveTo(flight, PhomLayout::inHand(held - 1, held) + Vec2{55, 0}));
        hand().show(flight, [this] { ownHand_->layOut(); });
    }
    const auto hasMelds = [](const PhomSeat* one) { return !one->melds.empty(); };
    // Set here and in layDown(), and cleared by the next discard.
    if (hasHand(seat) && (inLastRound() || std::ranges::any_of(players(), hasMelds))) mayLayOff_ = true;
    tookCard(seat);
}

void PhomGameView::eat(PhomSeat& seat, const json::Value& message) {
    const int code = cardIn(message);
    // A card that already lies in the own hand or among his eaten ones is ignored, so the same
    // message twice neither adds it nor pays for it again.
    if (!code || ownHand_->find(code) || std::ranges::count(seat.eaten, code, &CardSprite::code) > 0) return;
    SoundManager::playSFX("sounds/danhbai.mp3");
    const CardPtr card = takeDiscard(code, pile_->position());
    PhomCards::markEaten(*card);
    // The own eaten card joins the hand, marked; another's stays in his eaten row, where
    // takeHeld() finds it when he lays it down.
    if (hasHand(seat)) {
        ownHand_->take(card);
        ownHand_->layOut();
    } else {
        seat.eaten.push_back(card);
        cards_->layOut(seat);
    }
    payForEat(seat);
    tookCard(seat);
}

void PhomGameView::payForEat(PhomSeat& eater) {
    const std::vector<PhomSeat*> all = players();
    const PhomSeat* giver = playerOf(lastDiscarder_);
    // When the last discarder has no seat any more, the one before the eater in the order of
    // players() pays. If the eater is the first of four, that is the fourth.
    if (!giver) giver = *std::prev(all.front() == &eater ? all.end() : std::ranges::find(all, &eater));

    // This counts the card as well as pricing it: his first eaten card is priced with 1, his
    // second with 2. So it must run once for each.
    const std::int64_t price = rules::eatenCardPrice(stake, ++eater.eats, playerCount(), pile_->count());
    const auto add = [](const PhomSeat& seat, std::int64_t gold) {
        updateGoldWithAnimation(seat, seat.player->gold + gold);
    };
    // The giver loses the full price, while the eater's gain also depends on his VIP level, so the
    // two amounts may differ.
    add(eater, rules::eaterGain(price, eater.player->vipLevel));
    add(*giver, -price);
}

// Both ways of taking a card end here, and either one ends the offer of the last discard. Only the
// own seat gets a new countdown; for another the one from giveTurn() runs on.
void PhomGameView::tookCard(const PhomSeat& seat) {
    endOffer();
    turn_ = seat.name();
    if (hasHand(seat)) {
        showTurn(&seat, inLastRound() ? lastTurnTime : turnTime);
        if (inLastRound()) showPopupHabai();
    }
    updateMoves();
}

void PhomGameView::endOffer() {
    eatable_ = nullptr;
    pileArrow_->hide();
    discardArrow_->hide();
}

// --- Discards.

void PhomGameView::discard(PhomSeat& seat, const json::Value& message) {
    SoundManager::playSFX("sounds/danhbai.mp3");
    const std::string next = json::text(message, "NN");
    // What follows down to the turn is done before the card is looked at, so a message without a
    // valid card still passes the turn.
    endOffer();
    mayLayOff_ = false;
    lastDiscarder_ = seat.name();
    giveTurn(next);
    const int code = cardIn(message);
    if (!code) return;

    const bool toMe = next == ownName() && !isOwn(seat) && state() == Hand;
    CardPtr card;
    if (hasHand(seat) && !ownHand_->cards().empty()) {
        // If the hand doesn't hold the named card, its first one goes instead and is shown as the
        // named one, so the number of cards in the hand stays right.
        card = ownHand_->give(ownHand_->find(code) ? code : ownHand_->codes().front());
        card->show(code);
        ownHand_->layOut();
    } else {
        card = PhomCards::newCard(code, toMe ? seat.rows->faceDown() : seat.rows->discardsFrom());
    }
    seat.discards.push_back(card);
    cards_->layOut(seat);
    if (seat.discards.size() == fullRow)
        for (const CardPtr& one : seat.discards) one->setColor(Color::grey);

    // This has to come before pointAtEatable(), which looks for this very card in the rows.
    if (json::integer(message, "A") == 1 && !hasHand(seat)) eatable_ = card;
    if (toMe) pileArrow_->pointAt(pile_->position() + Vec2{0, pile_->size().height / 2});
    if (toMe) pointAtEatable();
}

// The place is worked out from the row and not read from the card, which may still be on its way
// there. With nothing eatable no card matches, and the arrow stays as it is.
void PhomGameView::pointAtEatable() {
    for (const PhomSeat* seat : players())
        for (int i = 0; i < std::ssize(seat->discards); ++i)
            if (seat->discards[i] == eatable_)
                discardArrow_->pointAt(seat->rows->discard(i) + Vec2{0, eatable_->boundingBox().height / 2});
}

// The server keeps the rows of discards equally long.
void PhomGameView::moveDiscard(PhomSeat& seat, const json::Value& message) {
    PhomSeat* receiver = playerOf(json::text(message, "NN"));
    const int code = cardIn(message);
    if (!receiver || !code) return;
    // If no row holds the card, a new one starts from the giver's first place.
    const CardPtr card = takeDiscard(code, seat.rows->discard(0));
    receiver->discards.push_back(card);
    cards_->layOut(*receiver);
    if (discardArrow_->visible()) pointAtEatable();  // its row may have closed up
}

// From whichever row it lies in, which closes up; or a new one.
CardPtr PhomGameView::takeDiscard(int code, Vec2 otherwiseAt) {
    // The card that is returned lies in no row any more; the caller has to put it into one or into
    // the hand.
    for (PhomSeat* seat : players()) {
        if (const CardPtr card = PhomCards::takeOut(seat->discards, code)) {
            cards_->layOut(*seat);
            return card;
        }
    }
    return PhomCards::newCard(code, otherwiseAt);
}

// --- Melds.

// Null for an own card that the hand doesn't hold. Another's starts from that point.
CardPtr PhomGameView::takeHeld(PhomSeat& seat, int code, Vec2 from) {
    if (hasHand(seat)) return ownHand_->give(code);
    const CardPtr eaten = PhomCards::takeOut(seat.eaten, code);
    if (!eaten) return PhomCards::newCard(code, from);
    eaten->setPosition(from);
    return eaten;
}

void PhomGameView::layDown(PhomSeat& seat, const json::Value& message) {
    PhomSeat::Cards meld;
    // Own cards that the hand doesn't hold are left out. If none remains, as when the message
    // comes twice, no empty meld is added.
    for (const int code : cardsIn(message, "Arr"))
        if (const CardPtr card = takeHeld(seat, code, seat.rows->meldsFrom())) meld.push_back(card);
    if (meld.empty()) return;
    seat.melds.push_back(meld);
    cards_->layOut(seat, hasHand(seat) ? 0.4 : 0.3);
    if (!hasHand(seat)) return;
    mayLayOff_ = true;
    sortHand(false);
}

void PhomGameView::layOff(PhomSeat& seat, const json::Value& message) {
    for (const json::Value& entry : json::array(message, "Arr")) {
        PhomSeat* owner = playerOf(json::text(entry, "N"));
        rules::Codes codes = cardsIn(entry, "Arr");
        // The cards are first tried together, then one by one until a round places none. With 8, 7
        // of spades and a king for a run of 4 to 6 and a set of kings, the first round places the
        // 7 and the king, the second the 8, and the third ends the loop. What fits nowhere stays
        // where it was.
        if (!owner || extendMeld(seat, *owner, codes)) continue;
        // They are meant for several melds, and one may fit only once another lies there.
        const auto fits = [&](int code) { return extendMeld(seat, *owner, {code}); };
        while (std::erase_if(codes, fits) > 0) continue;
    }
    if (hasHand(seat)) ownHand_->layOut();
}

// False means that nothing was moved, which lets layOff() try the same cards singly. The plain
// search comes first because meldBehindSpare() already moves a card when it succeeds. An own card
// that the hand lacks is skipped, yet the result is true, so it isn't tried again.
bool PhomGameView::extendMeld(PhomSeat& sender, PhomSeat& owner, const rules::Codes& codes) {
    PhomSeat::Cards* meld = meldFor(codes, owner);
    if (!meld) meld = meldBehindSpare(codes, owner);
    if (!meld) return false;
    for (const int code : codes)
        if (const CardPtr card = takeHeld(sender, code, sender.at)) meld->push_back(card);
    cards_->layOut(owner);
    return true;
}
