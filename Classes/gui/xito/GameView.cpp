#include "gui/xito/GameView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/table/parts/Felt.h"
#include "network/SocketZq.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr CardStyle style{&rules::decks::xiTo, "img/card/card_back_poker.png"};
constexpr Size back{82, 110}, face{149, 200};
constexpr std::size_t mostCards = 5;
constexpr int ownRowZ = 3, choiceZ = 20, promptZ = 60;
constexpr double flight = 0.2;

// Of the own cards: five rows of five must lie side by side.
constexpr float othersSize = 0.58f;

// By place: from the seat to the start of its row, in widths of a back; its tag, in parts of the window. The
// row at the bottom lies in the middle.
constexpr struct Spot {
    float row;
    Vec2 tag;
} spots[]{{0, {.395f, .082f}},  // beside the own seat: the cards to choose from need all the room above it
          {-2.54f, {.79f, .34f}},
          {-2.54f, {.79f, .6f}},
          {2.35f, {.21f, .6f}},
          {2.35f, {.21f, .34f}}},
    onlyOpponent{-2.54f, {.79f, .6f}};

const Spot& spotOf(const Seat& seat, std::size_t seated) {
    return seated == 2 && seat.place != 0 ? onlyOpponent : spots[seat.place];
}

Seating seating() {
    const std::vector others{1, 2, 3, 4};
    return {.places = {inWindow(.5f, .15f), inWindow(.9f, .26f), inWindow(.9f, .71f), inWindow(.1f, .71f),
                       inWindow(.1f, .26f)},
            .layouts = {{.places = {0, 2}, .invites = others},
                        {.players = 3, .places = {0, 1, 2, 3, 4}, .invites = others}},
            .closeRanks = true};
}

float window() {
    return Stage::current().size().width;
}

// Things grow with the window up to a width of 1280; beyond, its height has no room for more.
float growth() {
    return std::min(1280.f, window()) / 960;
}

// A back at this scale is as large as a card in the own row; a face, as one to choose from.
float cardScale() {
    return 1.3f * growth();
}

CardPlace choicePlace(int card) {
    const Vec2 middle = inWindow(.5f, window() < 1066 ? .45f : .5f);
    return {middle + Vec2{(card == 0 ? -.51f : .51f) * face.width * cardScale(), 0}, cardScale()};
}

}  // namespace

void XiTo_GameView::init() {
    addFelt(*this, "img/table2.png", 1, CFS("xito_name"), "img/bg_new.png");
    dealer_ = addDealer(*this, dealerZ);
    TableRules table = tableRules(seating(), 0.75f);
    table.fewestSeats = 0;
    table.mostOpponents = 4;
    PanelLook panel = PanelLook::inCorner(std::max(1.f, window() / 960 - 0.05f));
    panel.promptAt = inWindow(.5f, .55f);
    panel.promptBand = Prompt::grey;
    BettingTable::init(std::move(table), {.style = style,
                                          .cardsKey = "data",
                                          .ante = true,
                                          .roundsDropChoice = true,
                                          .settled = 5,
                                          .tags = TagLook{.fontSize = 27 * growth(), .chipRightFrom = 3},
                                          .panel = std::move(panel)});

    const Vec2 aboveCards{window() / 2, choicePlace(0).at.y + face.height * cardScale() / 2 + 25.7f};
    choicePrompt_ = put(*this, make<Prompt>(Prompt::red), aboveCards, promptZ);
    choicePrompt_->setText(CFS("xito_chonbai"));
    choicePrompt_->setVisible(false);
    // It shows as long as he has to choose, and lies in front of the seat that his cards cover.
    choicePrompt_->onTouch({.began = [this](const Touch& touch) { return onCardTouch(touch.point); }});
}

bool XiTo_GameView::play(const std::string& event, const json::Value& message) {
    if (event == "fc" && followsHand()) {
        if (XiToSeat* seat = stillIn(message)) showChosen(*seat, json::integer(message, "C"));
    } else if (event == "dc" && followsHand()) {
        endChoice();
        dealOpenCards(json::nested(message, "data"));
    } else {
        if (event == "sbm" || event == "bm") endChoice();
        return BettingTable::play(event, message);
    }
    return true;
}

XiToSeat* XiTo_GameView::stillIn(const json::Value& entry) const {
    XiToSeat* seat = seatOf<XiToSeat>(json::text(entry, "N"));
    return seat && seat->cards.size() >= 2 && !hasFolded(*seat) ? seat : nullptr;
}

// --- Rows. They are computed from the number of cards, so that no message can leave one askew.

Vec2 XiTo_GameView::tagPlace(const BetSeat& seat) const {
    const Vec2 part = spotOf(seat, seats().size()).tag;
    const float off = 0.28f * back.height * growth();
    return inWindow(part.x, part.y) + Vec2{0, part.y < .5f ? off : -off};
}

Vec2 XiTo_GameView::cardPoint(const XiToSeat& seat, int card) const {
    const float size = shrinking() * (isOwn(seat) ? 1 : othersSize);
    const float shift = size * face.width / 8, step = 3 * shift, firstStep = size * 0.55f * back.width;
    const auto held = static_cast<float>(seat.codes.size()), i = static_cast<float>(card);
    if (seat.place == 0) return inWindow(.5f, .32f) + Vec2{step * i - shift * held, 0};

    const Vec2 start = seat.at + Vec2{across(spotOf(seat, seats().size()).row * back.width), -10};
    const float inRow = card == 0 ? 0 : firstStep + step * (i - 1);
    return start + Vec2{inRow - (seat.chosen ? shift * (held - 1) : 0), 0};
}

float XiTo_GameView::scaleInRow(const XiToSeat& seat, const CardSprite& card) const {
    return cardScale() * (isOwn(seat) ? 1 : othersSize) * (card.card() ? 0.55f : 1);
}

CardPtr XiTo_GameView::addCard(XiToSeat& seat, Vec2 from) {
    const int i = static_cast<int>(seat.cards.size());
    const CardPtr card =
        put(*this, CardSprite::create(style, seat.codes[i]), from, isOwn(seat) ? ownRowZ : cardZ + i);
    card->setScale(scaleInRow(seat, *card));
    return seat.cards.emplace_back(card);
}

// Whatever the cards were doing, they show what is known of them and go to their places.
void XiTo_GameView::layRow(XiToSeat& seat, double seconds) const {
    for (int i = 0; const CardPtr& card : seat.cards) {
        const float width = card->size().width * card->scale();
        card->halt();
        card->show(hasFolded(seat) ? CardSprite::faceDown : seat.codes[i]);
        card->setScale(width / card->size().width);
        card->setColor(isOwn(seat) && i == 0 && card->card() ? Color::grey : Color::white);
        card->run(CardPlace{cardPoint(seat, i++), scaleInRow(seat, *card)}.flight(seconds));
    }
}

void XiTo_GameView::turnOver(const XiToSeat& seat, int card) const {
    CardSprite& sprite = *seat.cards[card];
    sprite.show(CardSprite::faceDown);
    CardPlace{cardPoint(seat, card), scaleInRow(seat, sprite)}.lay(sprite);
    sprite.run(sprite.turnedTo(seat.codes[card], 0.5));
}

// --- The deal, and the card to show.

void XiTo_GameView::dealHand(const json::Value&) {
    for (XiToSeat* seat : seats<XiToSeat>()) {
        for (int i = 0; i < std::ssize(seat->codes); ++i) {
            const CardPtr card = addCard(*seat, isOwn(*seat) ? dealer_ : inWindow(.5f, .8f));
            const CardPlace place =
                isOwn(*seat) ? choicePlace(i) : CardPlace{cardPoint(*seat, i), scaleInRow(*seat, *card)};
            card->run(sequence(delay(flight * i), place.flight(flight)));
            if (!isOwn(*seat)) continue;
            card->setScale(0.2f);
            card->setZ(choiceZ + i);
        }
    }
    choicePrompt_->setVisible(betting().own != rules::Betting::nobody);
    hand().show(0.4, [] { SoundManager::playSFX("sounds/nemxu.mp3"); });
}

// Of two own cards nothing says whether he has chosen: he may do that as well as bet, until a message tells.
void XiTo_GameView::watch(const json::Value& table) {
    BettingTable::watch(table);
    const XiToSeat* const seat = own<XiToSeat>();
    if (!seat || seat->cards.size() != 2 || hasFolded(*seat)) return;
    for (int i = 0; const CardPtr& card : seat->cards) {
        choicePlace(i).lay(*card);
        card->setZ(choiceZ + i++);
    }
    choicePrompt_->setVisible(true);
}

void XiTo_GameView::layWatched(BetSeat& watched) {
    auto& seat = static_cast<XiToSeat&>(watched);
    if (!isOwn(seat) && !seat.codes.empty()) seat.codes.front() = CardSprite::faceDown;
    seat.chosen = seat.codes.size() > 2 || (seat.codes.size() == 2 && seat.codes[1] != 0 && !isOwn(seat));
    for (int i = 0; i < std::ssize(seat.codes); ++i) addCard(seat, cardPoint(seat, i));
}

// Nothing moves until the server has answered.
bool XiTo_GameView::onCardTouch(Vec2 point) const {
    const CardPtr card = cardAt(own<XiToSeat>()->cards, point);
    if (card) SocketZq::getInstance().sendDataGame({{"C", card->code()}, {"evt", "fc"}});
    return card != nullptr;
}

void XiTo_GameView::showChosen(XiToSeat& seat, int code) {
    if (isOwn(seat)) {
        if (!seat.chosen && seat.codes[0] == code) {
            std::swap(seat.codes[0], seat.codes[1]);
            std::swap(seat.cards[0], seat.cards[1]);
        }
        return endChoice();
    }
    if (seat.codes[1] != CardSprite::faceDown) return;
    seat.chosen = true;
    seat.codes[1] = style.deck->card(code).code;
    layRow(seat, 0.1);
    turnOver(seat, 1);
}

// The own cards go from the middle into their row, also when the game goes on without his choice.
void XiTo_GameView::endChoice() {
    choicePrompt_->setVisible(false);
    noMoveIsDue();
    XiToSeat* seat = own<XiToSeat>();
    if (!seat || seat->cards.empty() || std::exchange(seat->chosen, true)) return;
    for (const CardPtr& card : seat->cards) card->setZ(ownRowZ);
    layRow(*seat, flight);
}

// --- Open cards.

void XiTo_GameView::dealOpenCards(const json::Value& entries) {
    SoundManager::playSFX("sounds/chiabai.mp3");
    for (const json::Value& entry : json::array(entries)) {
        XiToSeat* seat = stillIn(entry);
        if (!seat || seat->cards.size() >= mostCards) continue;
        seat->chosen = true;
        seat->codes.push_back(style.deck->card(json::integer(entry, "C")).code);
        layRow(*seat, 0.1);
        const Vec2 point = cardPoint(*seat, static_cast<int>(seat->cards.size()));
        addCard(*seat, dealer_)->run(sequence(delay(flight), moveTo(flight, point)));
    }
}

void XiTo_GameView::marked(BetSeat& seat, rules::Mark mark) {
    BettingTable::marked(seat, mark);
    const bool folds = mark == rules::Mark::Fold;
    if (folds && isOwn(seat)) endChoice();
    // The own cards turn up again when his fold came too late.
    if (folds || isOwn(seat)) layRow(static_cast<XiToSeat&>(seat), 0.1);
}

// --- The end.

void XiTo_GameView::finish(const json::Value& message) {
    endChoice();
    BettingTable::finish(message);
    if (const XiToSeat* seat = own<XiToSeat>(); seat && !seat->cards.empty())
        seat->cards[0]->setColor(Color::white);
}

void XiTo_GameView::reveal(BetSeat& seat) {
    for (int i = 0; i < std::ssize(seat.cards); ++i) turnOver(static_cast<XiToSeat&>(seat), i);
}

void XiTo_GameView::handSettled() {
    choicePrompt_->setVisible(false);
    for (XiToSeat* seat : seats<XiToSeat>()) seat->chosen = false;
    BettingTable::handSettled();
}
