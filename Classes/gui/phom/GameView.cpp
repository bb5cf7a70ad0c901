// The table, a hand's beginning and end, and what the player asks for. The moves that the server tells of
// stand in GameViewMoves.cpp.
#include "gui/phom/GameView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/phom/PopupHaBai.h"
#include "gui/table/parts/Felt.h"
#include "gui/table/parts/KeepInWindow.h"
#include "network/SocketZq.h"
#include "rules/Melds.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr int pileZ = 1, cardsZ = 2, handZ = 30, arrowZ = 40, movesZ = 60, popupZ = 9999;
constexpr int cardsEach = 9;      // and one more for who begins
constexpr Vec2 aboveName{0, 85};  // from a seat to its verdict

// "V" of a result. With NotOut and PaysForAll somebody else has gone out.
enum Verdict { First = 1, Second, Third, Last, NoMeld, NotOut, PaysForAll, PaysForOut = 9 };

// With two players the second has already lost: verdict 2 gives "thua_tala" there, but "nhi_tala"
// among three or four. First place and unknown verdicts end up in the default.
const char* textOf(int verdict, int players) {
    switch (verdict) {
        case Second:
            return players > 2 ? "nhi_tala" : "thua_tala";
        case Third:
            return players > 2 ? "ba_tala" : "thua_tala";
        case Last:
        case NotOut:
            return "thua_tala";
        case NoMeld:
            return "mom_tala";
        case PaysForAll:
        case PaysForOut:
            return "den_tala";
        default:
            return "nhat_tala";
    }
}

// The ace is the lowest card here, and the two follows it.
bool lowerRank(const rules::Card& a, const rules::Card& b) {
    return std::pair(rules::face(a), a.suit) < std::pair(rules::face(b), b.suit);
}

bool lowerSuit(const rules::Card& a, const rules::Card& b) {
    return a.code < b.code;
}

// Laid-down cards come as one list, or as a list for each meld.
int countOf(const json::Value& lists) {
    // A list of three codes counts 3, and two lists of three count 6.
    int count = 0;
    for (const json::Value& one : json::array(lists))
        count += one.IsArray() ? static_cast<int>(one.Size()) : 1;
    return count;
}

void ask(const json::Object& move) {
    SocketZq::getInstance().sendDataGame(move);
}

}  // namespace

TableRules PhomGameView::tableRules() {
    Seating seating = Seating::cross();
    seating.places[1] = inWindow(1, .55f) - Vec2{80, 0};
    seating.places[3] = inWindow(0, .55f) + Vec2{80, 0};
    TableRules table{.seating = seating, .slide = 0, .socialPictures = true};
    table.waitsFromResult = table.readyByMarks = true;
    table.chat = TableRules::Chat::Everybody;
    table.host = TableRules::Host::First;
    table.countsHands = table.reports.ready = false;
    table.watcherNotice = TableRules::Notice::Popup;

    TableButtons::Look& buttons = table.buttons;
    // The sprite is made just to measure the picture. The chat button is then placed from the
    // settings button, so that one has to be set first.
    const Size corner = Sprite::create(buttons.settings.picture)->size() * across(1);
    buttons.settings.at = inWindow(1, 1) - corner.middle() - Vec2{10, 10};
    buttons.chat.at = *buttons.settings.at - Vec2{corner.width + 10, 0};
    buttons.chatPlate = false;
    buttons.start = {"img/button/btn1.png"};
    return table;
}

void PhomGameView::init() {
    init(tableRules(), {});
    addCaption(*buttons().start, CFS("start_game"), 1, "fonts/font.fnt");
}

void PhomGameView::init(TableRules table, const PhomLook& look) {
    look_ = look;
    addFelt(*this, "img/table1.png", 0.9f, CFS("game_tala"));
    SeatedTable::init(std::move(table));
    const Vec2 middle = size().middle();
    pile_ = put(*this, make<DrawPile>(DrawPile::Face{.color = Color::yellow}), middle, pileZ);
    cards_ = put(*this, make<PhomCards>(), {}, cardsZ);
    ownHand_ = put(*this, make<HandRow>(), {}, handZ);
    pileArrow_ = put(*this, make<BobbingArrow>(BobbingArrow::Face{}), middle, arrowZ);
    discardArrow_ = put(*this, make<BobbingArrow>(BobbingArrow::Face{}), middle, arrowZ);
    moves_ = put(*this, make<TaLaGameBtn>(), {}, movesZ);

    // Raising or lowering a card changes which moves are possible, so the hand reports it to
    // updateMoves().
    ownHand_->place = PhomLayout::inHand;
    ownHand_->live = [this] { return handRuns(); };
    ownHand_->changed = [this] { updateMoves(); };
    // Comes last, as it hangs callbacks on the pile, the cards and the buttons made above.
    wireMoves();
}

rules::Codes PhomGameView::cardsIn(const json::Value& message, std::string_view key) {
    return differentCards(rules::decks::phom, readCodes(message, key));
}

// --- Who plays.

std::vector<PhomSeat*> PhomGameView::players() const {
    std::vector<PhomSeat*> all = seats<PhomSeat>();
    std::erase_if(all, [](const PhomSeat* seat) { return !seat->plays; });
    return all;
}

PhomSeat* PhomGameView::playerOf(const std::string& name) const {
    PhomSeat* seat = seatOf<PhomSeat>(name);
    return seat && seat->plays ? seat : nullptr;
}

// In a hand that happens only when the server seats a watcher early; the cards follow.
void PhomGameView::seatsMoved() {
    const std::vector<PhomSeat*> all = seats<PhomSeat>();
    for (PhomSeat* seat : all) {
        // Layouts are compared by address, so a seat whose layout stays the same is not laid out
        // again. The new one is stored before layOut() reads it, and the cards jump there instead
        // of flying.
        const PhomLayout* rows = &PhomLayout::of(seat->place, static_cast<int>(all.size()));
        if (std::exchange(seat->rows, rows) != rows) cards_->layOut(*seat, 0);
    }
}

// --- The beginning.

void PhomGameView::startGame(const json::Value& message) {
    // Invalid and repeated codes are dropped before counting, so fewer than nine good ones mean
    // that the player isn't dealt in.
    rules::Codes codes = cardsIn(message, "Arr");
    if (!beginHand(codes.size() >= cardsEach)) return;
    const bool dealtIn = state() == Hand;
    if (look_.sounds) SoundManager::playSFX("sounds/chiabai.mp3");

    for (PhomSeat* seat : seats<PhomSeat>()) {
        // A watcher's own seat stays out of the hand, while all others are taken as playing.
        seat->plays = dealtIn || !isOwn(*seat);
        if (!isOwn(*seat)) cards_->deal(*seat, cardsEach, look_.dealtScale);
    }
    // Each player draws four times, but whoever begins holds his first card already: 15 cards for
    // four players, 11 for three. It needs the plays flags set above, since playerCount() counts
    // them.
    pile_->show(4 * playerCount() - 1);
    if (dealtIn) {
        pin(*own(), own()->view->size().middle() + Vec2{20, 20}, own()->scale, 0);
        // Ten at most, for the one who begins; anything beyond is cut off.
        codes.resize(std::min<std::size_t>(codes.size(), cardsEach + 1));
        for (const int code : codes) ownHand_->take(PhomCards::newCard(code, size().middle(), 1));
        dealOwnCards();
    }
    hand().show(look_.dealLasts, [this] {
        // A move that came sooner may have ended the deal already.
        if (dealing()) endDeal();
    });
    giveTurn(json::text(message, "NName"));
}

void PhomGameView::endDeal() {
    // Cards still in flight land at once, so that the next move starts from where they belong.
    for (const PhomSeat* seat : players()) cards_->layOut(*seat, 0);
    dealt();
}

// Of a seat's "Arr" the eaten cards are named, all others are 0. Melds that lie already are not shown.
void PhomGameView::watch(const json::Value& table) {
    // Counts 13 cards for each player, nine dealt and four to draw, less those he has in hand,
    // discarded or laid down. One with nine in hand and two discards adds 13 - 11 = 2.
    int left = 0;
    for (const json::Value& entry : json::array(table, "ArrP")) {
        PhomSeat* seat = seatOf<PhomSeat>(json::text(entry, "N"));
        // A seat that plays already is skipped, or its cards would be added and counted twice.
        if (!seat || std::exchange(seat->plays, true)) continue;
        // One back stands for the whole hidden hand.
        if (look_.watcherSeesHands) cards_->deal(*seat, 1, look_.dealtScale);
        for (const int code : cardsIn(entry, "ArrD")) seat->discards.push_back(PhomCards::newCard(code, {}));
        for (const int code : cardsIn(entry, "Arr")) seat->eaten.push_back(PhomCards::newCard(code, {}));
        seat->eats = static_cast<int>(seat->eaten.size());
        cards_->layOut(*seat, 0);
        // Set after layOut(), which cuts the scale of cards new to the table down to onTable.
        for (const CardPtr& card : seat->eaten) card->setScale(look_.dealtScale);

        left += 13;
        // Counts the zeros too: a hidden card has left the pile just as a named one has.
        for (const char* row : {"Arr", "ArrD", "ArrH"}) left -= countOf(json::member(entry, row));
    }
    pile_->show(left);
    updateMoves();
}

// --- What the player asks for.

void PhomGameView::wireMoves() {
    // Pile and cards share this test, so that a touch on the eatable discard isn't taken for a
    // draw. Between offers eatable_ is null, and no point matches.
    const auto isOnEatable = [this](Vec2 point) { return eatable_ && eatable_->contains(point); };
    pile_->keepsStill = isOnEatable;
    cards_->onTouch({.began = [this, isOnEatable](const Touch& touch) {
        // False leaves the touch to others. On a hit the card stays where it is: the request goes
        // out, and the server's answer moves it.
        if (state() != Hand || !isOnEatable(touch.point)) return false;
        ask({{"evt", "ac"}, {"C", rules::Codes{eatable_->code()}}});
        return true;
    }});

    moves_->sort->onClick([this] {
        SoundManager::playSFX("sounds/xepbai.mp3");
        // Each click changes to the other order, which sortHand() remembers.
        sortHand(!sortedBySuit_);
    });
    moves_->discard->onClick([this] { ask({{"evt", "dc"}, {"C", ownHand_->raised()}}); });
    moves_->layDown->onClick([this] {
        // Each meld found among the raised cards is sent as its own request, so six cards that
        // form two melds make two messages. Raised cards that fit no meld are not sent.
        rules::Codes raised = ownHand_->raised();
        for (const rules::Codes& meld : takeMelds(raised))
            ask({{"evt", "hc"}, {"Arr", std::vector<rules::Codes>{meld}}});
    });
    moves_->layOff->onClick([this] {
        // Melds are taken out first, because here the rest is what counts. If nothing is left, or
        // nothing was raised, the server is asked with "autoa" to choose the cards.
        rules::Codes raised = ownHand_->raised();
        takeMelds(raised);
        ask(raised.empty() ? json::Object{{"evt", "autoa"}} : json::Object{{"evt", "gc1"}, {"Arr", raised}});
    });
}

std::vector<rules::Codes> PhomGameView::takeMelds(rules::Codes& raised) const {
    // Until the player has chosen to lay down by hand nothing is taken out, and all raised cards
    // stay in the list.
    return laysDownByHand_ ? rules::takePhomMelds(raised) : std::vector<rules::Codes>{};
}

void PhomGameView::sortHand(bool bySuit) {
    sortedBySuit_ = bySuit;
    ownHand_->sort(bySuit ? lowerSuit : lowerRank);
    ownHand_->layOut();
}

void PhomGameView::updateMoves() {
    if (state() != Hand || !handRuns()) return moves_->show({});
    // Discarding needs exactly one raised card and the own turn; laying down needs at least three,
    // the size of the smallest meld. The offer depends on the number alone, as the server judges
    // the cards.
    const std::size_t raised = ownHand_->raised().size();
    moves_->show({.sort = true,
                  .discard = turn_ == ownName() && raised == 1,
                  .layDown = laysDownByHand_ && raised >= 3,
                  .layOff = mayLayOff_});
}

std::shared_ptr<PhomPopupHaBai> PhomGameView::popup() const {
    const auto popup = popup_.lock();
    // Somebody may still hold a popup that has left the screen, so being alive isn't enough: it
    // has to have a parent too.
    return popup && popup->parent() ? popup : nullptr;
}

void PhomGameView::showPopupHabai() {
    // Two popups at once could both send an answer, so an older one makes way.
    if (const auto open = popup()) open->remove();
    const auto byHand = [this] {
        laysDownByHand_ = true;
        updateMoves();
    };
    // The second callback lets the popup find out that the hand has ended while it was open.
    popup_ = put(*this, make<PhomPopupHaBai>(byHand, [this] { return !handRuns(); }), {}, popupZ);
}

// --- The end.

void PhomGameView::finish(const json::Value& message) {
    if (look_.sounds) SoundManager::playSFX("sounds/finished.mp3");
    // Lands the flying cards before the backs are removed and the hands revealed.
    if (dealing()) endDeal();
    const json::Document data = json::nested(message, "data");
    const auto results = json::array(data);
    // Tells the two ways of winning apart. Verdict 1 beside a 6 or 7 means that the winner went
    // out and gets look_.wentOut; beside 2, 3 and 4 he is simply first.
    const bool somebodyIsOut = std::any_of(results.begin(), results.end(), [](const json::Value& result) {
        return json::integer(result, "V") == NotOut || json::integer(result, "V") == PaysForAll;
    });

    for (PhomSeat* seat : players()) {
        // The faces of the revealed hands take the place of the backs. The row is emptied as well,
        // so no later layOut() puts them back.
        for (const CardPtr& card : std::exchange(seat->faceDown, {})) card->remove();
        for (const CardPtr& card : seat->discards) card->setColor(Color::grey);
    }
    for (const json::Value& result : results) {
        PhomSeat* seat = seatOf<PhomSeat>(json::text(result, "N"));
        // Whoever has left the table gets no verdict, but the others still do.
        if (!seat) continue;
        // The own cards lie open in ownHand_ already.
        if (!isOwn(*seat)) cards_->reveal(*seat, cardsIn(result, "ArrCard"));
        seat->player->gold = json::gold(result, "AG");  // not the account's: the lobby asks for that
        showGold(*seat);
        goldEffec(*seat->view, json::gold(result, "M"));

        const int verdict = json::integer(result, "V");
        const char* key = verdict == First && somebodyIsOut ? look_.wentOut : textOf(verdict, playerCount());
        const auto label =
            addLabel(marks(), CFS(key), seat->at + aboveName, {.scale = 0.5f, .font = "fonts/normal_70.fnt"});
        // The side seats stand 80 from the window's edges, where a long text would be cut off.
        keepInWindow(*label);
        label->run(sequence(delay(look_.resultsStay), removeSelf()));
    }
    // The same time as the labels above, so the verdicts go when the table is cleared.
    settleHand(look_.resultsStay);
    endTurns();
}

// Runs with the result and again when the hand is cleared, so neither way of ending leaves an
// offer, a turn or the pile behind.
void PhomGameView::endTurns() {
    endOffer();
    pile_->setVisible(false);
    lastDiscarder_.clear();
    mayLayOff_ = false;
    giveTurn("");
}

void PhomGameView::handSettled() {
    if (const auto open = popup()) open->remove();  // what it would send belongs to no hand any more
    for (PhomSeat* seat : seats<PhomSeat>()) PhomCards::drop(*seat);
    // Revealed hands were put on the table without entering a seat's row, so dropping the rows
    // misses them.
    cards_->removeAll();
    ownHand_->clear();
    endTurns();
}
