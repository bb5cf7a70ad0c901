/*
 * Runs a table of four on which thirteen cards are arranged in three rows. init() hands the base
 * table its look and a PickBoard, then adds layers for signs and row names. The overrides show one
 * stage of a hand after another and queue their later steps with whileHandRuns(). The own cards
 * move between small places and the large board as ownRows() changes, and boardIsUp_ tells when
 * they have arrived. The others' cards stay small and are shuffled for show until the clock stops.
 */
#include "gui/capsasusun/GameView.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/capsasusun/Effects.h"
#include "gui/capsasusun/PickBoard.h"
#include "gui/capsasusun/RowNames.h"
#include "gui/capsasusun/SeatView.h"
#include "gui/capsasusun/Showdown.h"
#include "gui/table/parts/Felt.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr const char* backdrop = "img/capsasusun/bg.png";
// A row that is shown lies thirteen higher than its cards did; the table's marks lie between Controls and
// Clock.
enum Z { Buttons = 1, Cards = 3, Signs = 30, Mask, Board, Controls, Clock = 70 };

// Seconds from the start of the deal. The fan needs 0.3 of them, so the cards lie still at 3.3,
// before the clock and the shuffles begin at 3.5.
constexpr double cardsCome = 3, dealEnds = 3.5, boardOpens = 4.5;
constexpr double flight = 0.2;  // to the board and back, and in a shuffle
constexpr double goldFlies = 4;

Seating seating() {
    Seating seating = Seating::cross();
    seating.places = {inWindow(.36f, .2f), inWindow(.88f, .4f), inWindow(.36f, .88f), inWindow(.12f, .4f)};
    return seating;
}

}  // namespace

void CapsaSusun_GameView::init() {
    Pictures::preload(backdrop);  // while the rest is built
    ArrangingTable::init({.seating = seating(),
                          .reports = {.creation = false},
                          .buttons = {.settings = {"img/capsasusun/btn_setting.png"},
                                      .chat = {"img/capsasusun/btn_chat.png"},
                                      .z = Z::Buttons}},
                         {.game = &rules::capsaSusun,
                          .cards = PickBoard::cardStyle,
                          .cardsZ = Z::Cards,
                          .boardZ = Z::Board,
                          .controlsZ = Z::Controls,
                          .captionFont = "fonts/normal_40.fnt",
                          .clock = {.figure = "spine/capsasusun/clock/skeleton.json",
                                    .atlas = "spine/capsasusun/clock/skeleton.atlas",
                                    .font = "fonts/UVN Van.TTF",
                                    .fontSize = 70,
                                    .face = {1, 60},
                                    .ringsAt = 10},
                          .handsInAtOnce = true,
                          .takesBackLate = false},
                         make<PickBoard>());
    put(*this, Sprite::create(backdrop), size().middle(), backdropZ)->setScale(across(1), 1);
    addGameName(*this, CFS("binh_name"));
    signs_ = put(*this, Node::create(), {}, Z::Signs);
    rowNames_ = put(*this, make<CapsaSusunRowNames>(), {}, Z::Mask);

    places_ = CapsaSusunLayout::read();
    // Reads ownRows() at each call, so the same lay() sends the cards to the large places while
    // the rows are open and to the small ones otherwise.
    board().place = [this](int place) {
        return ownRows() == Rows::Open ? PickBoard::largePlace(place) : places_[0].cards[place];
    };
    clock().setPosition(inWindow(.7f, .7f));
    clock().setScale(shrinking());
    clock().setZ(Z::Clock);
    placeControls();
}

std::shared_ptr<SeatView> CapsaSusun_GameView::newSeatView() {
    return make<CapsaSusunPlayerView>();
}

void CapsaSusun_GameView::placeControls() {
    const auto half = [](const std::shared_ptr<Button>& button) {
        return button->boundingBox().size().middle();
    };
    const TableButtons& corner = buttons();
    corner.settings->setPosition(corner.back->position() +
                                 Vec2{half(corner.back).x + half(corner.settings).x, 0});
    corner.chat->setPosition(half(corner.chat) + Vec2{5, 0});

    // Right of the board, from its lower edge upwards.
    const Vec2 card = PickBoard::cardStyle.faceSize().middle() * shrinking();
    // The lower right corner of the last card, and 5 further right. Each button stands on foot,
    // which then rises by its height and 20: after one of 60 the next is 80 higher.
    Vec2 foot = PickBoard::largePlace(rules::cardsInRows - 1).at + Vec2{card.x + 5, -card.y};
    for (const auto& button : {controls().arrange, controls().swap, controls().handIn}) {
        button->setScale(shrinking());
        button->setPosition(foot + half(button));
        foot.y += 2 * half(button).y + 20;
    }
    controls().takeBack->setPosition(inWindow(.7f, .1f));
}

// --- The deal.

void CapsaSusun_GameView::showDeal() {
    // Hidden until fanOut() shows them, or they would lie there during the opening figure, which
    // stays for the same 3 seconds.
    for (const RowsSeat* seat : seats<RowsSeat>())
        for (const CardPtr& card : cardsOf(*seat)) card->setVisible(false);
    playFigure(marks(), "start_game", inWindow(.5f, .25f), {.stays = cardsCome});
    SoundManager::playSFX("sounds/capsasusun/ani_roundstart.mp3");

    whileHandRuns(cardsCome, [this] {
        for (const RowsSeat* seat : seats<RowsSeat>()) fanOut(*seat);
    });
    whileHandRuns(dealEnds, [this] {
        // The clock has to run by the time the first shuffle is due, 1 to 4 seconds later, since
        // shuffleSoon() gives up when it finds it stopped.
        startClock();
        endDeal();
        for (const RowsSeat* seat : others()) {
            showSign(*seat);
            shuffleSoon(seat->name());
        }
    });
    whileHandRuns(boardOpens, [this] { openRows(); });
}

// Each row out of its first card; the last one begins, and all land together.
void CapsaSusun_GameView::fanOut(const RowsSeat& seat) {
    const auto& places = places_[seat.place].cards;
    for (int i = 0; const CardPtr& card : cardsOf(seat)) {
        const int row = rules::rowOf(i);
        // Wait and flight add up to 0.3 in each row: row 1 waits 0.1 and flies 0.2, row 3 starts
        // at once and flies 0.3.
        const double waits = 0.05 * (3 - row), lasts = 0.3 - waits;
        places[rules::firstPlace(row)].lay(*card);
        card->setVisible(true);
        card->setOpacity(0);
        card->run(sequence(delay(waits), together(places[i++].flight(lasts), fadeIn(lasts))));
    }
}

// The board lays the own cards, the loop those of the others. Visibility and opacity are set for
// both, since showDeal() hides cards and fanOut() starts them transparent.
void CapsaSusun_GameView::layAtOnce() {
    board().lay(board().order(), 0);
    for (const RowsSeat* seat : seats<RowsSeat>()) {
        for (int i = 0; const CardPtr& card : cardsOf(*seat)) {
            if (!isOwn(*seat)) places_[seat->place].cards[i++].lay(*card);
            card->setVisible(true);
            card->setOpacity(255);
        }
    }
}

void CapsaSusun_GameView::showRunningHand() {
    layAtOnce();
    boardIsUp_ = ownRows() == Rows::Open;
    nameRows();
    for (const RowsSeat* seat : others()) {
        showSign(*seat);
        shuffleSoon(seat->name());
    }
}

// --- The others.

void CapsaSusun_GameView::showSign(const RowsSeat& other) {
    if (const auto old = signs_->child(other.name())) old->remove();
    const CapsaSusunLayout& places = places_[other.place];
    const auto sign =
        other.handedIn
            ? put(*signs_, Sprite::create("img/capsasusun/text/siap.png"), places.doneSign)
            : put(*signs_, Sprite::create("img/capsasusun/text/lagi_menukar.png"), places.arrangingSign);
    sign->setName(other.name());
    // With cards at a scale of 0.6 the sign has its full size.
    sign->setScale(places.scale * 5 / 3);
}

void CapsaSusun_GameView::showHandedIn(RowsSeat& other) {
    showSign(other);
    if (!other.handedIn) return;
    SoundManager::playSFX("sounds/chiabai.mp3");
    const CapsaSusunLayout& places = places_[other.place];
    // A card away from its place is taken to be in a shuffle. That lasts 0.2 seconds, so a delay
    // of 0.5 lets it end before the cards swell and shrink back.
    const bool shuffles = !std::ranges::equal(other.cards, places.cards, {}, &Node::position, &CardPlace::at);
    for (const CardPtr& card : other.cards)
        card->run(sequence(delay(shuffles ? 0.5 : 0), scaleTo(0.3, 1.3f * places.scale),
                           scaleTo(0.4, places.scale)));
}

void CapsaSusun_GameView::shuffleSoon(const std::string& name) {
    // Keeps the name and looks the seat up again, as the player may have gone by then. The chain
    // ends with the seat or the clock; a player who has handed in is only passed over, so his
    // shuffles resume if handedIn turns false.
    whileHandRuns(1 + Random::below(4), [this, name] {
        const RowsSeat* seat = seatOf<RowsSeat>(name);
        if (!seat || !clock().runs()) return;
        if (!seat->handedIn) shuffle(*seat);
        shuffleSoon(name);
    });
}

// Two to five pairs seem to change places: each card goes to the other's, and is back at once.
void CapsaSusun_GameView::shuffle(const RowsSeat& other) {
    std::vector<int> drawn(other.cards.size());
    std::iota(drawn.begin(), drawn.end(), 0);
    Random::shuffle(drawn);
    // The count is 4, 6, 8 or 10, even and below thirteen, so each i ^ 1 finds its partner: 0 goes
    // with 1, 2 with 3.
    drawn.resize(std::min<std::size_t>(drawn.size(), 2 * (2 + Random::below(4))));
    const auto& places = places_[other.place].cards;
    for (std::size_t i = 0; i < drawn.size(); ++i)
        other.cards[drawn[i]]->run(sequence(places[drawn[i ^ 1]].flight(flight), places[drawn[i]].flight(0)));
}

// --- The own rows.

void CapsaSusun_GameView::showOwnRows(Rows before) {
    boardIsUp_ = false;
    if (ownRows() == Rows::Open) {
        board().lay(board().order(), flight);
        for (const CardPtr& card : board().cards()) card->setOpacity(255);
        whileHandRuns(flight, [this] {
            // Asked again, because the rows may have been closed during the flight.
            boardIsUp_ = ownRows() == Rows::Open;
            nameRows();
        });
    } else if (before == Rows::Open) {
        // Back to the small places, where the cards swell to 1.2 times their size after landing
        // and settle. A change between two closed states moves nothing here.
        board().lay(board().order(), flight);
        const float scale = places_[0].scale;
        for (const CardPtr& card : board().cards())
            card->run(sequence(delay(flight), eased(backOut, scaleTo(0.07, 1.2f * scale)),
                               eased(backOut, scaleTo(0.07, scale))));
    }
}

// A list is written only once the rows are handed in or over. In between, and during the flight up
// to the board, there are no names.
void CapsaSusun_GameView::nameRows() {
    if (boardIsUp_)
        rowNames_->besideBoard(board().order());
    else if (ownRows() == Rows::HandedIn || ownRows() == Rows::Over)
        rowNames_->asList(board().order());
    else
        rowNames_->clear();
}

void CapsaSusun_GameView::arranged() {
    // Waits until the cards have landed, and skips the flash if the board has closed meanwhile.
    // The cast holds because init() made the board a PickBoard.
    whileHandRuns(flight, [this] {
        for (const int row : {1, 2, 3})
            if (boardIsUp_) static_cast<PickBoard&>(board()).flash(row);
    });
}

// --- The end.

void CapsaSusun_GameView::showdown(const std::vector<RowsResult>& results) {
    marks().removeAll();
    signs_->removeAll();
    layAtOnce();

    std::vector<CapsaSusunShowdown::Hand> hands;
    for (const RowsResult& result : results) {
        const RowsSeat& seat = *seatOf<RowsSeat>(result.name);
        if (result.showsAllCards())
            hands.push_back({result, isOwn(seat), seat.place, seat.at, places_[seat.place], cardsOf(seat)});
    }
    // The showdown tells how long it lasts, and both times of the payment follow from that: for 10
    // seconds they are 10 and 14.
    const double seconds = put(marks(), make<CapsaSusunShowdown>(std::move(hands), hand()), {})->seconds();
    // The results are copied, as the reference may be gone when this runs, and a player who has
    // left by then is skipped. newSeatView() makes the cast below valid.
    payOut(seconds, seconds + goldFlies, [this, results] {
        SoundManager::playSFX("sounds/finished.mp3");
        for (const RowsResult& result : results)
            if (const Seat* seat = seatOf(result.name))
                static_cast<CapsaSusunPlayerView&>(*seat->view).createMoneyEffect(result.change, stake);
    });
}

void CapsaSusun_GameView::clearTable() {
    ArrangingTable::clearTable();
    signs_->removeAll();
}
