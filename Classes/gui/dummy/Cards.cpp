/*
 * Keeps one sprite for each card code met in a hand and moves it between the own row, the discards
 * and the melds until the screen matches the record. clear() empties the table, begin() then sets
 * up the sides in the record's seat order, deal() shows the first state with its flights, and
 * follow() shows each later one. Each side remembers the melds it shows; layMelds() compares them
 * with the record, and light() and touchMeld() go by them.
 */
#include "gui/dummy/Cards.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/dummy/Effects.h"
#include "util/Layout.h"

using rules::Codes;
using rules::holds;

namespace {

constexpr int mark = 100;  // added to a code
constexpr int fewCards = 3;
constexpr double dealPace = 0.1;
constexpr Vec2 rise{0, 10};  // of cards that come into a meld

void keepOnly(HandRow& row, const Codes& kept) {
    for (const int code : row.codes())
        if (!holds(kept, code)) row.give(code);
}

// The card starts 10 below its place, magnified and at the given opacity, then flies to the place
// while it fades in.
void appear(CardSprite& card, const CardPlace& place, float magnified, int opacity, double seconds) {
    CardPlace{place.at - rise, place.scale * magnified}.lay(card);
    card.setOpacity(opacity);
    card.run(together(place.flight(seconds), fadeIn(seconds)));
}

// Takes 0.3 s whatever the caller's seconds, and ends at exactly the given scale.
ActionPtr swell(float scale) {
    return sequence(scaleTo(0.15, 1.08f * scale, 1.15f * scale), scaleTo(0.15, scale));
}

}  // namespace

void DummyCards::init(const DummyLayout& layout) {
    layout_ = layout;
    melds_ = put(*this, Node::create(), {});
    melds_->onTouch({.began = [this](const Touch& touch) { return touchMeld(touch.point); }});

    const auto addRow = [this](float scale, HandRow::Drag drag, Vec2 (DummyLayout::*place)(int, int) const) {
        const auto row = put(*this, make<HandRow>(), {});
        row->place = [this, place](int i, int n) { return (layout_.*place)(i, n); };
        row->cardScale = scale;
        row->lift = 0.15f * scale * layout_.face.height;
        row->liftTime = 0.05;
        row->drag = drag;
        row->greyWhilePressed = false;
        return row;
    };
    discards_ = addRow(DummyLayout::discardScale, HandRow::Drag::none, &DummyLayout::discard);
    stock_ = put(*this,
                 make<DrawPile>(DrawPile::Face{DummyLayout::style.back, DummyLayout::backScale,
                                               "fonts/normal_30.fnt", Color::yellow}),
                 layout_.stock());
    arrow_ = put(*this, make<BobbingArrow>(BobbingArrow::Face{"img/dummy/arrow.png", 15, 0.5}), {});
    backs_ = put(*this, Node::create(), {});
    hand_ = addRow(DummyLayout::handScale, HandRow::Drag::along, &DummyLayout::inHand);
    clear();
}

// Opacity and colour are passed on so that the star fades and turns grey together with its card.
CardPtr DummyCards::newCard(int code) {
    const CardPtr card = CardSprite::create(DummyLayout::style, code);
    card->setPassesOpacity(true);
    card->setPassesColor(true);
    if (card->card().star) {
        const auto star = Sprite::create("img/dummy/star.png");
        put(*card, star, star->size().middle() * 1.3f);
    }
    return card;
}

// The cached sprite is what lets a card fly from one row to another. A star is decided when the
// sprite is made, so noteStars() must come before the first request for that code.
CardPtr DummyCards::cardOf(int code) {
    CardPtr& card = cards_[code];
    if (!card) card = newCard(marked_.contains(code) ? code + mark : code);
    return card;
}

void DummyCards::noteStars(const Codes& codes) {
    for (const rules::Card& card : rules::decks::dummy.cards(codes))
        if (card.star) marked_.insert(card.code);
}

// --- A hand begins.

void DummyCards::clear() {
    // The fades that enter() starts run on this node, not on the cards, so they have to be stopped
    // here.
    stopActions();
    for (HandRow* row : {&hand(), &discards()}) row->clear();
    for (const auto& layer : {melds_, backs_}) layer->removeAll();
    stock_->show(-1);
    sides_.clear();
    own_ = rules::DummyHand::nobody;
    cards_.clear();
    marked_.clear();
    tints_.clear();
}

// Appends to sides_, so clear() must come first. The own side gets no heap, and deal(), showHeld()
// and showDraw() take a missing heap as the sign to skip it.
void DummyCards::begin(const std::vector<int>& places, int own) {
    own_ = own;
    for (int who = 0; const int place : places) {
        Side& side = sides_.emplace_back(Side{place});
        if (who++ == own) continue;
        side.heap = addBack(layout_.heap(place), 1);
        side.heap->setColor(Color::grey);  // so that the number stands out
        side.count = put(*backs_, Label::create("", "fonts/normal_30.fnt"), layout_.heap(place), 3);
        side.count->setScale(0.85f);
        side.alert = put(*backs_, DummyEffects::newAlert(), layout_.alert(place), 3);
    }
}

// Lays the cards in their final, sorted places first, reads those places, then sets each card back
// on the stock and sends it out. The third card, for instance, leaves after 0.2 s.
double DummyCards::deal(const rules::DummyHand& hand) {
    follow(hand, 0);
    hand_->sort(rules::byRank);
    hand_->layOut(0);
    for (int i = 0; const CardPtr& card : hand_->cards()) {
        const CardPlace place{card->position(), card->scale()};
        CardPlace{layout_.stock(), DummyLayout::discardScale}.lay(*card);
        card->run(sequence(delay(dealPace * i++), place.flight(dealPace)));
    }

    // The first seat's number stands for all sides. With 7 cards the last back lands at 0.7 s, and
    // the returned time is 0.9 s.
    const int cards = hand.seats.empty() ? 0 : static_cast<int>(hand.seats.front().cards.size());
    for (const Side& side : sides_)
        for (int i = 0; side.heap && i < cards; ++i)
            addBack(layout_.stock(), 2)
                ->run(sequence(delay(dealPace * i), moveTo(dealPace, side.heap->position()), removeSelf()));
    return dealPace * cards + flight;
}

CardPtr DummyCards::addBack(Vec2 at, int z) {
    const CardPtr back = put(*backs_, CardSprite::create(DummyLayout::style), at, z);
    back->setScale(DummyLayout::backScale);
    return back;
}

// --- The screen follows the record.

void DummyCards::follow(const rules::DummyHand& hand, double seconds) {
    // Sides and seats are matched by index, so nothing is shown until begin() has set up as many
    // sides as the record has seats.
    if (sides_.size() != hand.seats.size()) return;
    Codes own = hand.of(own_).hand;
    std::erase(own, rules::DummyHand::unseen);

    // Cards that leave a row keep their spot for a moment: from there they go on to the other one.
    const Codes onScreen[]{hand_->codes(), discards_->codes()};
    // Only a card that was in neither row is given an entrance, beside its place in the row; one
    // that changes rows flies from where it lies. A row whose cards are unchanged is not laid out
    // again.
    const auto arrive = [&](HandRow& row, const Codes& codes, Vec2 entrance) {
        for (int i = 0; const int code : codes) {
            if (!row.find(code)) row.take(cardOf(code));
            if (!holds(onScreen[0], code) && !holds(onScreen[1], code))
                enter(code, {row.place(i, static_cast<int>(codes.size())) + entrance, row.cardScale},
                      seconds);
            ++i;
        }
        if (row.codes() != onScreen[&row == discards_.get()]) row.layOut(seconds);
    };
    // Both rows let go before either takes: a card picked up from the discards is one sprite, and
    // would otherwise be in two rows at once.
    keepOnly(*hand_, own);
    keepOnly(*discards_, hand.pile);
    arrive(*hand_, own, {0, 40});
    arrive(*discards_, hand.pile, {30, 0});

    for (std::size_t who = 0; who < sides_.size(); ++who) {
        layMelds(sides_[who], hand.seats[who].melds, seconds);
        showHeld(sides_[who], static_cast<int>(hand.seats[who].cards.size()));
    }
    stock_->show(hand.stock());
}

// The fading is not the card's own action, for a row ends those whenever it moves the card.
void DummyCards::enter(int code, const CardPlace& from, double seconds) {
    const CardPtr card = cardOf(code);
    from.lay(*card);
    // With 0 seconds, as in deal(), the opacity is left as it is.
    if (seconds > 0)
        run(change(seconds, 70, 255, [card](float opacity) { card->setOpacity(static_cast<int>(opacity)); }));
}

// Compares melds by index: with one meld shown and two in the record, the second is new, and the
// first grows if its codes differ. Cards of a new meld shrink into place from 1.5 times the size,
// a card laid off fades in quickly, and those already in the grown meld swell. Cards of unchanged
// melds also move, since the layout depends on all melds of the side.
void DummyCards::layMelds(Side& side, const std::vector<Codes>& melds, double seconds) {
    if (side.melds == melds) return;
    const DummyLayout::Melds laid = layout_.melds(side.place, melds);
    for (std::size_t m = 0, i = 0; m < melds.size(); ++m) {
        const bool isNew = m >= side.melds.size(), grows = !isNew && side.melds[m] != melds[m];
        for (const int code : melds[m]) {
            const CardPtr card = cardOf(code);
            const CardPlace place{laid.cards[i], laid.scale};
            const bool comes = card->parent() != melds_.get();
            if (comes) melds_->add(card);
            // An earlier flight or fade may still be running; once halted it could leave the card
            // half transparent, hence the full opacity below.
            card->halt();
            card->setZ(static_cast<int>(i++));
            card->setOpacity(255);
            if (seconds <= 0)
                place.lay(*card);
            else if (comes)
                isNew ? appear(*card, place, 1.5f, 0, seconds) : appear(*card, place, 1, 150, 0.15);
            else
                card->run(grows ? together(moveTo(seconds, place.at), swell(place.scale))
                                : place.flight(seconds));
        }
    }
    // Stored last, because the loop needs the old melds to tell new from grown.
    side.melds = melds;
}

// The alert goes by the number alone: off at 4 cards, on at 3.
void DummyCards::showHeld(const Side& side, int cards) {
    if (!side.heap) return;
    side.heap->setVisible(cards > 0);
    side.count->setText(std::to_string(cards));
    side.alert->setVisible(cards <= fewCards);
}

// A back slides off the stock for any player; for the others a second one flies into the heap, at
// z 0 and so beneath it. `who` must be an index of a side, or at() throws.
void DummyCards::showDraw(int who) {
    addBack(layout_.stock(), 2)
        ->run(sequence(together(moveBy(0.3, {0, -50}), fadeTo(0.3, 70)), removeSelf()));
    const Side& side = sides_.at(who);
    if (!side.heap) return;
    const CardPtr back = addBack(layout_.alert(side.place), 0);
    back->setOpacity(0);
    back->run(sequence(together(moveTo(flight, side.heap->position()), fadeTo(flight, 200)), removeSelf()));
}

// --- What the player touches.

void DummyCards::offerStock(bool offered) {
    // An arrow that already shows is left alone, so repeated offers don't point it anew.
    if (!offered) return arrow_->hide();
    if (!arrow_->visible()) arrow_->pointAt(layout_.stock() + Vec2{0, 0.6f * stock_->boundingBox().height});
}

// Rows are judged card by card, melds as a whole. A meld card's tint is multiplied by the light,
// so it survives being greyed; tint() only stores the colour, which shows at the next call of
// this.
void DummyCards::light(const std::function<bool(int)>& inRows,
                       const std::function<bool(const Codes&)>& melds) {
    const auto shade = [](bool lit) { return lit ? Color::white : Color::grey; };
    for (const HandRow* row : {&hand(), &discards()})
        for (const CardPtr& card : row->cards()) card->setColor(shade(inRows(card->code())));
    for (const Side& side : sides_)
        for (const Codes& meld : side.melds)
            for (const Color light = shade(melds(meld)); const int code : meld)
                cardOf(code)->setColor(tints_[code] * light);
}

// The first meld under the point decides, even if its listener declines the touch; without a
// listener the touch is not taken.
bool DummyCards::touchMeld(Vec2 point) {
    for (const Side& side : sides_)
        for (const Codes& meld : side.melds)
            if (std::ranges::any_of(meld, [&](int code) { return cardOf(code)->contains(point); }))
                return meldTouched && meldTouched(meld);
    return false;
}
