/*
 * Runs a Pokdeng table from the bets to the payout. play() turns server events into changes of the
 * seats and of a few flags, then calls updateControls(), which derives from them what can be
 * pressed and what is marked. A hand goes from openBets() and takeBet() through startGame(),
 * showPoks() and dealThirdCards() to finish(), while watch() fills in the seats for somebody who
 * looks on. Side bets run beside it, from chooseSideBet() or askForSideBet() to announceSideBet()
 * and paySideBet(). Delayed steps for a seat find it again by name, as its player may have left
 * meanwhile.
 */
#include "gui/pokdeng/GameView.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/pokdeng/BienGioiView.h"
#include "gui/pokdeng/ConfirmBienGioiView.h"
#include "gui/pokdeng/Result.h"
#include "gui/table/cards/HandNames.h"
#include "gui/table/parts/Felt.h"
#include "rules/Three.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

namespace {

// The layers build on each other: the panel lies above opened cards, the marks above the panel,
// and the table's buttons above the marks.
constexpr int panelZ = DealtSeat::aboveOpenHands, marksZ = panelZ + 1, buttonsZ = marksZ + 1;
constexpr int offersZ = 120, dialogsZ = 9999;
constexpr double timeToBet = 15, cardsApart = 0.1, flip = 0.5;  // s
constexpr const char* felt = "img/table2.png";

TableRules pokdengRules() {
    TableRules rules;
    // Grows as across(1) shrinks, so the seats that are shifted by it move further then.
    const float narrow = 1 / across(1);
    rules.seating = Seating::oval();
    std::vector<Vec2>& places = rules.seating.places;
    places[2] = inWindow(.9f, .26f);
    places[3] = inWindow(.9f, .71f) - Vec2{0, 20 * narrow};
    places[4].x += 30 * narrow;
    places[5].x -= 30 * narrow;
    places[6] = inWindow(.1f, .71f) - Vec2{0, 20 * narrow};
    places[7] = inWindow(.1f, .26f);
    rules.fewestSeats = 0;
    rules.mostSeats = 9;
    rules.mostOpponents = 0;
    rules.seatScale = 0.65f;
    rules.slide = 0.2;
    rules.reports.creation = false;
    rules.wayOut.unasked = 3;
    rules.leaveSound = "sounds/remove.mp3";
    rules.table.captions = {.font = "fonts/normal_30.fnt", .below = 0.63f, .allDigits = true};
    rules.buttons = {.back = {"img/setting/btnback1.png", inWindow(.06f, .93f)},
                     .settings = {"img/setting/btnsetting1.png", inWindow(.94f, .93f)},
                     .chat = {"img/setting/btnchat1.png", inWindow(.85f, .93f)},
                     .backPlate = false,
                     .chatPlate = false,
                     .clicks = true,
                     .z = buttonsZ};
    return rules;
}

// So far from the middle of the felt towards its upper rim, in parts of its height.
Vec2 upTheFelt(float part) {
    // The picture is measured for its height, so the points stay on the felt if its size changes.
    return inWindow(.5f, .5f) + Vec2{0, part * across(Sprite::create(felt)->size().height)};
}

int pointsOf(const PokdengSeat& seat) {
    return rules::points(rules::decks::pokdeng, codesOf(seat.cards));
}

std::string handName(const json::Value& result, bool folded) {
    const rules::ThreeHand hand = rules::pokdengHand(readCodes(result, "ArrCard"));
    if (folded || hand == rules::ThreeHand::Points) return pointsText(json::integer(result, "diem"));
    // The first key belongs to the hand with the value 1, hence the minus one. Plain points have
    // left the function before, and so has a folded hand, which shows its points whatever it
    // holds.
    return CFS(threeCardKeys[static_cast<int>(hand) - 1]);
}

}  // namespace

// The panel and the node for the offers must exist before updateControls() runs, as it uses them
// unconditionally.
void Pokdeng_GameView::init() {
    SeatedTable::init(pokdengRules());
    addFelt(*this, felt, 1, "Pokdeng", "img/dummy/pattern.png");
    marks().setZ(marksZ);
    dealer_ = put(*this, make<DealerFigure>(), upTheFelt(0.225f), PokdengSeat::dealerZ);
    points_ = put(*this, Label::create("", "fonts/normal_50.fnt"), {}, PokdengSeat::chipsZ);
    points_->setColor(Color::yellow);
    offers_ = put(*this, Node::create(), {}, offersZ);
    questions_ = put(*this, Node::create(), {}, dialogsZ);

    panel = put(*this, make<Pokdeng_Button>(), {}, panelZ);
    panel->lamCaiButton->onClick([this] { banker_.ask(); });
    // Noted at once, without waiting for the server's echo, so the bet can't be sent twice in
    // between.
    panel->betSent = [this] {
        betSent_ = true;
        updateControls();
    };
    panel->choiceSent = [this] {
        mayDraw_ = false;
        updateControls();
    };
    banker_.announcesAbsent = true;
    updateControls();
}

bool Pokdeng_GameView::play(const std::string& event, const json::Value& message) {
    // The parsed data is a temporary that lives until the handler it is passed to returns. A
    // handler that needs something later must copy it.
    const auto data = [&message] { return json::nested(message, "data"); };
    // That list comes between hands: the one he watched is over, also without a result.
    if (event == "stable" && state() == Watching) {
        if (handRuns()) settle();
        setState(Waiting);
    }
    if (event == "startdealer")
        openBets(message);
    else if (event == "bm")
        takeBet(message);
    else if (event == "bg")
        askForSideBet(SideBet::read(data()));
    else if (event == "bgf")
        announceSideBet(SideBet::read(data()));
    else if (event == "lc")
        startGame(message);
    else if (event == "pokpok")
        showPoks(data());
    else if (event == "bc")
        dealThirdCards(data());
    else if (event == "10")
        SystemPopup::showWithContent(json::text(message, "data"));
    else if (!banker_.receive(event, message))
        return false;
    updateControls();
    return true;
}

void Pokdeng_GameView::updateReadyStatus() {
    SeatedTable::updateReadyStatus();
    updateControls();
}

// Nowhere else is a button, a marker, a ring or the points shown or hidden.
void Pokdeng_GameView::updateControls() {
    // Works from the present state alone, so it can be called after any change and as often as
    // wanted. State that is altered elsewhere shows only after the next call.
    const PokdengSeat* const me = own<PokdengSeat>();
    const bool sits = me && state() != Watching;
    const bool bets = sits && announced();
    const bool plays = me && state() == Hand && handRuns() && !me->cards.empty();
    // The bank can be asked for or given back only between hands, before bets are announced.
    panel->offerBank(sits && !announced() && !handRuns(), banker_.isOwn());
    // betSent_ covers the time from the press to the server's echo, and hasBet the time after it.
    panel->offerBet(bets && !betSent_ && !me->hasBet, stake);
    panel->offerCard(plays && mayDraw_);

    for (const PokdengSeat* seat : seats<PokdengSeat>()) {
        PokdengSeatView& view = seat->widget();
        const bool isBanker = seat->player->isBanker;
        view.setLamCai(isBanker);
        // A side bet is offered to others while bets are open, but not by or to the banker, nor to
        // a seat that already has one.
        view.marker->setVisible(bets && !banker_.isOwn() && seat != me && !isBanker && !seat->hasSideBet);
        const bool awaited = announced() && !seat->hasBet && (seat != me || sits);
        // The ring is touched only when it has to change; otherwise each event would start the 15
        // seconds afresh.
        if (awaited != view.parts().ring->visible()) view.startTurn(awaited ? timeToBet : 0);
    }
    if (!offers_->children().empty()) {
        // The open board bears the name of the player it is for. It goes as soon as his marker
        // does, be it that he left, took the bank or that the bets are closed.
        const PokdengSeat* const to = seatOf<PokdengSeat>(offers_->children().front()->name());
        if (!to || !to->widget().marker->visible()) offers_->removeAll();
    }
    // The loop runs over a copy, because remove() changes the list of children.
    for (const auto& question : std::vector(questions_->children()))
        if (const Seat* const from = seatOf(question->name()); !from || hasLeft(*from)) question->remove();

    // A pok speaks for itself.
    points_->setVisible(plays &&
                        (me->cards.size() == PokdengSeat::mostCards || (!dealing() && pointsOf(*me) < 8)));
    if (!points_->visible()) return;
    points_->setText(pointsText(pointsOf(*me)));
    const float below = PokdengSeat::style.faceSize().height / 2 - points_->size().height / 4;
    points_->setPosition(me->cardPlace(1).at - Vec2{0, below});
}

// --- Seats.

std::shared_ptr<SeatView> Pokdeng_GameView::newSeatView() {
    const auto view = make<PokdengSeatView>();
    // The handler keeps a plain pointer: a shared one, held by a marker inside the view, would
    // keep the view alive forever. The name is read at the press, so it is that of whoever sits
    // there then.
    view->marker->onClick([this, view = view.get()] { chooseSideBet(view->name()); });
    return view;
}

// Two who play from one network address may be one person: their names are red.
void Pokdeng_GameView::seatsMoved() {
    const auto all = seats<PokdengSeat>();
    const auto addressOf = [](const PokdengSeat* seat) { return seat->player->networkAddress; };
    for (const PokdengSeat* seat : all) {
        // The heap of chips isn't moved with the seat's view, so it is placed anew.
        if (seat->heap) seat->heap->setPosition(seat->betPlace());
        const std::string address = addressOf(seat);
        // The seat itself is counted too, hence more than one. Players whose address is unknown
        // don't count as being at the same one.
        seat->view->setTrungIp(!address.empty() && std::ranges::count(all, address, addressOf) > 1);
    }
}

void Pokdeng_GameView::seatGoes(Seat& gone) {
    auto& seat = static_cast<PokdengSeat&>(gone);
    // These lie on the table and not in the seat's view, so they wouldn't vanish with it.
    seat.dropCards();
    seat.dropBet();
    seat.dropBadges();
}

int Pokdeng_GameView::getPosPlayerByname(const std::string& name) const {
    GameManager& game = GameManager::getInstance();
    const PlayerPtr player = game.getPlayer(name);
    // Counts the places from the own one. If he is 7 and the other 2, that makes (2 - 7 + 9) % 9 =
    // 4; the 9 keeps the difference from being negative. An unknown name gives 0, just as the own
    // one does.
    return player ? (game.getIndexOf(*player) - game.getIndexOf(*game.thisPlayer) + 9) % 9 : 0;
}

// --- Bets.

void Pokdeng_GameView::openBets(const json::Value& message) {
    if (!announceHand()) return;
    removeTagged(FinishPokdengView::shownTag);
    dropBets();
    // updateControls() opens only a closed panel and starts only a ring that isn't showing. Both
    // are therefore put out here, so that the new round gets a new wager and its full time.
    panel->betArea->close();  // amount and rings begin anew
    showTurn(nullptr, 0);
    // The message goes to banker_ before the loop, which takes over who has the bank: the banker
    // places no bet, so he counts as having done so and isn't waited for.
    banker_.receive("startdealer", message);
    // Whoever is named later has the bank from the next hand on.
    for (PokdengSeat* seat : seats<PokdengSeat>()) seat->hasBet = seat->player->isBanker;
}

void Pokdeng_GameView::takeBet(const json::Value& message) {
    SoundManager::playSFX("sounds/nemxu.mp3");
    if (PokdengSeat* seat = seatIn(message)) seat->placeBet(json::gold(message, "M"), stake);
}

void Pokdeng_GameView::dropBets() {
    for (PokdengSeat* seat : seats<PokdengSeat>()) seat->dropBet();
    betSent_ = false;
    // Offers that weren't answered end with the bets they belong to.
    questions_->removeAll();
}

std::string Pokdeng_GameView::fixLabelBet(std::int64_t amount) {
    return '$' + StringUtil::formatMoneyNumber(static_cast<double>(amount));
}

// --- Side bets.

void Pokdeng_GameView::chooseSideBet(const std::string& name) {
    // One board at a time. The name must be that of a seated player, as it is when it comes from a
    // marker.
    offers_->removeAll();
    offers_->add(make<BienGioiView>(name, stake, seatOf(name)->at));
}

void Pokdeng_GameView::askForSideBet(const SideBet& offer) {
    const std::string from = offer.opponentOf(ownName());
    // Without an opponent of the own player the offer isn't his to answer.
    if (from.empty()) return;
    // Another offer is another question: nobody accepts it with a press that was meant for the last one.
    if (const auto last = questions_->child(from)) last->remove();
    const auto question = put(*questions_, make<ConfirmBienGioiView>(), {});
    // The name is how the next offer from the same player finds this question, and how
    // updateControls() sees that he has left.
    question->setName(from);
    question->setData(offer);
}

void Pokdeng_GameView::announceSideBet(const SideBet& bet) {
    // This hides the marker on that seat at the next updateControls().
    if (PokdengSeat* seat = seatOf<PokdengSeat>(bet.second)) seat->hasSideBet = true;
    if (const std::string with = bet.opponentOf(ownName()); !with.empty())
        SystemPopup::showWithContent(sideBetText(with, ": ", bet.amount));
}

void Pokdeng_GameView::paySideBet(const SideBet& bet) {
    constexpr double mostStakes = 10;
    const Seat* const other = seatOf(bet.opponentOf(ownName()));
    // The check of the stake also guards the division below.
    if (!other || stake <= 0) return;
    const bool won = bet.wonBy(ownName());
    const int stakes = static_cast<int>(std::min(bet.amount / static_cast<double>(stake), mostStakes));
    // Two chips for each stake and two more: a bet of 400 at a stake of 100 gives 2 * (4 + 1) =
    // 10. From ten stakes on it stays at 22.
    for (int i = 0; i < 2 * (stakes + 1); ++i) {
        const auto chip = put(marks(), Sprite::create(PokdengSeat::chip),
                              won ? other->at + Vec2{0, 3.f * i - 90} : own()->at);
        chip->setScale(0.3f);
        // The chips leave 0.05 s apart, so the last of ten starts after 0.45 s and is gone after
        // 0.95 s. Each removes itself.
        chip->run(sequence(delay(0.05 * i), together(moveTo(0.5, won ? own()->at : other->at), fadeOut(0.5)),
                           removeSelf()));
    }
}

// --- Cards.

Deal Pokdeng_GameView::dealOf() const {
    return {
        PokdengSeat::style, upTheFelt(0.25f), PokdengSeat::firstCards,
        [](const DealtSeat& seat, int card) { return static_cast<const PokdengSeat&>(seat).cardPlace(card); },
        PokdengSeat::backZ};
}

void Pokdeng_GameView::startGame(const json::Value& message) {
    rules::Codes codes = readCodes(message, "Arr");
    // Makes the list exactly as long as the first deal, filling up with zeros, so that codes[i]
    // below is always there.
    codes.resize(PokdengSeat::firstCards);
    // A watcher gets the next deal without a hand of his own. For the player a hand begins as
    // valid only if dropping unknown or repeated cards would leave the list as it is.
    if (state() == Watching && handRuns()) {  // he watches on, and nobody comes or goes before the finish
        handSettled();
        if (!dealAgain(false)) return;
    } else if (!beginHand(differentCards(rules::decks::pokdeng, codes) == codes)) {
        return;
    }
    removeTagged(FinishPokdengView::shownTag);
    questions_->removeAll();
    mayDraw_ = true;

    const double lastLands = deal(*this, dealOf());
    dealer_->deal(lastLands - 2 * cardsApart);
    // The wait grows with the cards on the table: five seats with two cards each make 0.1 * 10 +
    // 0.3 = 1.3 s.
    hand().show(cardsApart * static_cast<double>(PokdengSeat::firstCards * seats().size()) + 0.3, [this] {
        SoundManager::playSFX("sounds/chiabai.mp3");
        dealt();
    });

    // What follows is for the own cards; whoever watches has none to turn up.
    if (state() != Hand) return;
    PokdengSeat* const me = own<PokdengSeat>();
    for (int i = 0; const CardPtr& card : me->cards) {
        card->setZ(PokdengSeat::ownZ + i);
        card->show(codes[i]);
        // The index moves on only here, in the last use of it, so the lines above mean the same
        // card.
        card->run(card->turnedTo(codes[i++], flip));
    }
    me->showRate(marks(), json::integer(message, "rate"));
}

void Pokdeng_GameView::dealThirdCards(const json::Value& cards) {
    // Third cards end the choice for everybody, also for one who hasn't pressed anything.
    mayDraw_ = false;
    if (!handRuns()) return;
    dealer_->deal(cardsApart * static_cast<double>(seats().size()));
    for (int drawn = 0; const json::Value& entry : json::array(cards)) {
        // Counted before the checks, so an entry that is skipped still takes up its 0.1 s and the
        // others keep their times.
        const double leaves = cardsApart * ++drawn;
        PokdengSeat* const seat = seatIn(entry);
        // A seat that already has its third card is passed over, so the same message twice deals
        // no fourth.
        if (!seat || seat->cards.size() != PokdengSeat::firstCards) continue;
        const int code = json::integer(entry, "C");
        if (isOwn(*seat) && !rules::decks::pokdeng.card(code)) continue;
        // Marks for the first two cards no longer hold for three.
        seat->dropBadges();
        const CardPtr card = dealCard(*this, dealOf(), *seat, leaves);
        // Others' third cards stay face down until showOutcome() opens them.
        if (!isOwn(*seat)) continue;
        card->setZ(PokdengSeat::ownZ + PokdengSeat::firstCards);
        card->show(code);
        seat->showRate(marks(), json::integer(entry, "rate"));
    }
}

void Pokdeng_GameView::showPoks(const json::Value& poks) {
    for (const json::Value& pok : json::array(poks)) {
        PokdengSeat* const seat = seatIn(pok);
        if (!seat || !handRuns()) continue;
        // The own cards are open already, so a pok only takes away the choice. Another's must be
        // opened before the next step, which counts his points from the cards that lie there.
        if (isOwn(*seat))
            mayDraw_ = false;
        else
            seat->open(readCodes(pok, "Arr"));
        seat->showPok(marks(), pointsOf(*seat));
        seat->showRate(marks(), json::integer(pok, "Rate"));
    }
}

void Pokdeng_GameView::watch(const json::Value& table) {
    questions_->removeAll();
    for (const json::Value& entry : json::array(table, "ArrP")) {
        PokdengSeat* const seat = seatIn(entry);
        // A seat with a bet is already filled in; going on would lay its cards a second time.
        if (!seat || seat->hasBet) continue;
        seat->folded = !json::flag(entry, "A");
        seat->placeBet(json::gold(entry, "AGC"), stake);
        const rules::Codes codes = readCodes(entry, "Arr");
        // Lays as many cards as are named, but no more than a hand can have, and opens them
        // together afterwards.
        for (int i = 0; i < std::min<int>(PokdengSeat::mostCards, std::ssize(codes)); ++i) {
            add(seat->cards.emplace_back(CardSprite::create(PokdengSeat::style)), PokdengSeat::backZ + i);
            seat->cardPlace(i).lay(*seat->cards.back());
        }
        seat->open(codes);
    }
}

// --- The end.

void Pokdeng_GameView::finish(const json::Value& message) {
    // Kept in a variable because the loop refers to its entries until the end.
    const json::Document results = json::nested(message, "data");
    // Taken before the hand is settled below. The gold is corrected in any case, but without a
    // hand that runs or has just been settled there is no outcome to show, and only the controls
    // are refreshed.
    const bool isNews = handRuns() || settled();
    for (const json::Value& result : json::array(results)) {
        PokdengSeat* const seat = seatIn(result);
        if (!seat) continue;
        setGold(*seat, json::gold(result, "AG"));
        if (isNews) showOutcome(*seat, result);
    }
    dropBets();
    if (!isNews) return updateReadyStatus();
    if (state() == Watching) SoundManager::playSFX("sounds/finished.mp3");
    settleHand(5);
    dealt();
}

void Pokdeng_GameView::showOutcome(PokdengSeat& seat, const json::Value& result) {
    const std::int64_t won = json::gold(result, "M");
    // Zero counts as won, here as well as for the sign and the sound.
    showResult(seat, won >= 0 ? CFS("xito_thang") : handName(result, seat.folded), won < 0)
        ->setScale(0.75f);  // seats are small here
    seat.showRate(marks(), json::integer(result, "Rate"));
    seat.showPok(marks(), json::integer(result, "diem"));
    // The name is captured and not the seat, which may be gone when the delay is over.
    hand().show(0.4, [this, name = seat.name(), won] {
        if (const Seat* seat = seatOf(name))
            floatAmount(*seat, (won >= 0 ? "+" : "") + std::to_string(won), won < 0);
    });
    // The own cards are open already, so only others' hands are turned over below.
    if (isOwn(seat)) return showOwnOutcome(result);
    hand().show(0.5, [this, name = seat.name(), codes = readCodes(result, "ArrCard")] {
        if (const auto* seat = seatOf<PokdengSeat>(name)) seat->open(codes, flip);
    });
}

void Pokdeng_GameView::showOwnOutcome(const json::Value& result) {
    constexpr double boardAt = 3, boardStays = 3;
    // A watcher may have the own name in the results, but gets neither the sound nor the board.
    if (state() != Hand) return;
    const std::int64_t won = json::gold(result, "M");
    SoundManager::playSFX(won >= 0 ? "sounds/nhat.mp3" : "sounds/bet.mp3");
    const std::vector<SideBet> sideBets = SideBet::decidedFor(ownName(), result);
    for (const SideBet& bet : sideBets) paySideBet(bet);
    // The side bets are copied into the step, as the message is gone by then. The board comes
    // after 3 s and removes itself 3 s later.
    hand().show(boardAt, [this, won, sideBets] {
        const auto board = make<FinishPokdengView>(ownName(), won, sideBets);
        // Takes away an earlier board, so that two never lie on each other.
        removeTagged(FinishPokdengView::shownTag);
        add(board, dialogsZ, FinishPokdengView::shownTag);
        board->run(sequence(delay(boardStays), removeSelf()));
    });
}

void Pokdeng_GameView::handSettled() {
    // Clears what the hand left on the seats. The bets aren't touched here, since dropBets()
    // removes them in finish() and openBets().
    for (PokdengSeat* seat : seats<PokdengSeat>()) {
        seat->dropCards();
        seat->dropBadges();
        seat->folded = false;
    }
}
