/*
 * Plays poker on top of a shared betting table: it posts the blinds, deals, shows the board and
 * opens the hands at the end. play takes the board's message itself and leaves the others to the
 * base class. Cards, tags and revealed hands are all placed from one table of offsets by seat.
 * boardShown_ counts the board cards already turned in this hand, so it outlives clearBoard and is
 * reset only in handSettled.
 */
#include "gui/poker/GameView.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/cards/CodesInText.h"
#include "gui/table/parts/Felt.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr CardStyle style{&rules::decks::poker, "img/card/card_back_poker.png"};
constexpr Size back{82, 110};
constexpr float backScale = 0.8f, faceScale = 0.44f;  // the same size
constexpr float ownScale = 0.79f, shownScale = 0.52f, boardScale = 0.95f;
constexpr int ownZ = 8, boardZ = 10;
constexpr double turning = 0.5;

// By place: from the seat to its first card, in sizes of a back; from there to its tag, in heights of one.
constexpr struct Spot {
    Vec2 cards, tag;
    Vec2 aside = {};  // of shown cards in a window 960 wide, which has no room beside the own ones
} spots[]{
    {{-.2f, .5f}, {.15f, .83f}},  // high enough for the ranks to show above the own seat
    {{-.9f, .35f}, {0, .4f}, {58, 40}},
    {{-1.1f, .5f}, {.15f, .4f}},
    {{-1.15f, -.23f}, {.15f, -.4f}},
    {{-1.1f, -.4f}, {0, -.4f}},
    {{1, -.4f}, {0, -.4f}},
    {{1.15f, -.23f}, {-.15f, -.4f}},
    {{1.1f, .48f}, {-.15f, .4f}},
    {{.85f, .35f}, {0, .4f}, {-92, 40}},
};

// On the dealer, where a text hides no card.
Vec2 aboveBoard() {
    return inWindow(.5f, .5f) + Vec2{0, shrinking() * boardScale * style.faceSize().height / 2};
}

Vec2 firstCard(const Seat& seat) {
    const Vec2 way = spots[seat.place].cards;
    return seat.at + Vec2{across(way.x * back.width), way.y * back.height};
}

}  // namespace

void Poker_GameView::init() {
    addFelt(*this, "img/table2.png", 1, "Poker", "img/bg_new.png");
    dealer_ = addDealer(*this, dealerZ);
    TableRules table = tableRules(Seating::oval().makeRoom(1.15f), 0.8f);
    table.invites = TableRules::Invites::Always;
    table.wayOut.later = "waiting_back";
    table.wayOut.laterInDialog = true;

    PanelLook panel = PanelLook::inCorner(PanelLook::usualScale());
    panel.promptAt = aboveBoard() + Vec2{0, 22};
    BettingTable::init(std::move(table), {.style = style, .wayOut = 2, .panel = std::move(panel)});
}

bool Poker_GameView::play(const std::string& event, const json::Value& message) {
    // Without a hand to follow, even "cc" goes to the base class.
    if (event != "cc" || !followsHand()) return BettingTable::play(event, message);
    dropChoice();
    showBoard(codesInText(json::text(message, "data")));
    return true;
}

// --- Places.

CardPlace Poker_GameView::cardPlace(const Seat& seat, int card) const {
    // A back is 82 * 0.8 = 65.6 wide, and the steps are 36.08 for the own cards and 32.8 for
    // others, so the second card covers nearly half of the first.
    const float step = (isOwn(seat) ? 0.55f : 0.5f) * back.width * backScale;
    return {firstCard(seat) + Vec2{step * static_cast<float>(card), 0}, backScale, card == 0 ? -10.f : 10.f};
}

Vec2 Poker_GameView::tagPlace(const BetSeat& seat) const {
    const Vec2 way = spots[seat.place].tag;
    // Another 10 away from the cards: upwards for a tag above them, downwards for one below.
    return firstCard(seat) + way * back.height + Vec2{0, across(way.y > 0 ? 10 : -10)};
}

// --- The deal.

void Poker_GameView::dealHand(const json::Value& message) {
    postBlinds(json::text(message, "Dealer"));
    const auto place = [this](const DealtSeat& seat, int card) { return cardPlace(seat, card); };
    const double seconds = deal(*this, {style, dealer_, bets().cards, place, cardZ});

    hand().show(0.2, [] { SoundManager::playSFX("sounds/nemxu.mp3"); });
    // deal returns how long it takes, so the own cards turn just after the last one has landed.
    hand().show(seconds + 0.1, [this] { turnOwnCards(); });
}

// Counts on from the dealer and wraps round at the end: with A, B, C, D and C as dealer, D posts
// the small blind, A the big one of twice the stake, and B opens the round. If the dealer is not
// among the bettors, nothing is posted and no round is opened here.
void Poker_GameView::postBlinds(const std::string& dealer) {
    const std::vector<BetSeat*> players = bettors();
    const auto deals = std::ranges::find(players, dealer, &Seat::name);
    if (deals == players.end()) return;
    const auto behind = [&](int seats) {
        return players[(deals - players.begin() + seats) % players.size()];
    };
    post(*behind(1), stake, rules::Mark::SmallBlind);
    post(*behind(2), 2 * stake, rules::Mark::BigBlind);
    openRound(behind(3));
}

// Does nothing when the player has no seat. Each card needs a code at the same index.
void Poker_GameView::turnOwnCards() {
    const BetSeat* seat = own<BetSeat>();
    for (std::size_t i = 0; seat && i < seat->cards.size(); ++i) {
        CardSprite& card = *seat->cards[i];
        card.setZ(ownZ);
        // The card still shows its back here, and a back at 0.8 is as large as a face at 0.44. So
        // 0.8 * 0.79 / 0.44, about 1.44, makes the back as large as a face at ownScale.
        card.run(scaleTo(0.2, backScale * ownScale / faceScale));
        card.run(card.turnedTo(seat->codes[i], turning));
    }
}

// For a hand that is joined midway, without a deal. The codes are cut or filled up to the number
// of cards, since showCards reads one for each; the empty position is replaced there too.
void Poker_GameView::layWatched(BetSeat& seat) {
    seat.codes.resize(bets().cards);
    for (int i = 0; i < bets().cards; ++i) seat.cards.push_back(put(*this, CardSprite::create(style), {}));
    showCards(seat);
}

// Where they belong, even if the deal has yet to bring them there.
void Poker_GameView::showCards(BetSeat& seat) const {
    for (int i = 0; const CardPtr& card : seat.cards) {
        card->show(seat.codes[i]);
        cardPlace(seat, i).lay(*card);
        card->setZ(cardZ + i);
        // Comes after lay, which uses the scale of a back; a face needs a smaller one to look the
        // same, or the larger one of the own cards.
        if (card->card()) card->setScale(isOwn(seat) ? ownScale : faceScale);
        ++i;
    }
}

// --- The board. Each message has all of it.

void Poker_GameView::showBoard(const rules::Codes& codes) {
    constexpr std::size_t mostCards = 5;
    SoundManager::playSFX("sounds/chiabai.mp3");
    // The cards are all made anew, and only those beyond boardShown_ start face down and turn.
    // After a board of three, a message with four shows the first three open at once and turns the
    // fourth.
    clearBoard();
    const float width = style.faceSize().width * shrinking();
    for (std::size_t i = 0; i < std::min(codes.size(), mostCards); ++i) {
        const bool isNew = i >= boardShown_;
        // Five slots around the middle, with index 2 at the centre, so the first three cards keep
        // their places when more follow.
        const Vec2 at = size().middle() + Vec2{(static_cast<float>(i) - 2) * width * (boardScale + 0.02f), 0};
        const CardPtr card =
            put(*this, CardSprite::create(style, isNew ? CardSprite::faceDown : codes[i]), at, boardZ);
        // Measured from the card's present picture, so backs and faces come out equally wide.
        card->setScale(boardScale * width / card->size().width);
        if (isNew) card->run(card->turnedTo(codes[i], turning));
        board_.push_back(card);
    }
    // Never goes down within a hand, so a repeated message turns no card twice.
    boardShown_ = std::max(boardShown_, board_.size());
}

void Poker_GameView::clearBoard() {
    for (const CardPtr& card : std::exchange(board_, {})) card->remove();
}

// --- The end.

// As they grow they move out from under the seat, far enough for both ranks to show: above it where they lie
// high, else beside it and the plate on it.
void Poker_GameView::reveal(BetSeat& seat) {
    showCards(seat);
    const float beside = firstCard(seat).x - seat.at.x;
    const bool high = spots[seat.place].cards.y > 0;
    const float clear = high ? 86 : 118;
    // Moves the cards only as far as they fall short of clear. Where across changes nothing, place
    // 1 starts 73.8 to the left and needs 86, so it moves 12.2 further left; a card already beyond
    // clear stays in its column.
    const float out = beside > 0 ? std::max(0.f, clear - beside) : std::min(0.f, -clear - beside);
    const float narrow = shrinking();
    // The aside fades in as the window narrows: nothing at a shrinking() of 1, the full offset at
    // 0.75.
    const Vec2 way = Vec2{out, high ? 14.f : 0.f} + spots[seat.place].aside * (4 * (1 - narrow));
    for (const CardPtr& card : seat.cards)
        if (card->card()) card->run(together(scaleTo(0.4, narrow * shownScale), moveBy(0.4, way)));
}

void Poker_GameView::showResults(const Showdown& showdown) {
    std::vector<std::string> winningHands;
    for (const Showdown::Result& result : showdown.results) {
        // Comes before the check of the amount, so that a player who neither won nor lost still
        // shows his cards.
        if (learnCards(result)) reveal(*result.seat);
        if (result.amount == 0) continue;
        std::string name = handName(*result.seat, result.common);
        if (name.empty()) name = CFS(result.won() ? "xito_thang" : "xito_thua");
        if (result.won()) winningHands.push_back(name);
        // A winner's plate only says that he won, as his hand is named in the banner; a loser's
        // plate names his hand. One who folded gets no plate, but his amount is still shown.
        if (!result.folded) Showdown::showPlate(*this, result, result.won() ? CFS("xito_thang") : name);
        Showdown::showAmount(*this, result);
    }
    Showdown::showBanners(*this, winningHands, aboveBoard());
}

void Poker_GameView::handSettled() {
    clearBoard();
    // Without this the next hand's board would appear face up instead of turning.
    boardShown_ = 0;
    BettingTable::handSettled();
}
