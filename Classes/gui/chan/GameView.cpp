/*
 * Translates the server's messages about a hand into cards on the felt, sounds and a running turn
 * ring. play() looks the event up in a table and calls its handler, which moves cards through
 * cards_ and ends in turn(), where ring, buttons and declarations change together. A hand goes
 * from onDeal() through the moves to startDeclaring() and finish(), and handSettled() sweeps up
 * some seconds later; a drawn hand skips the declaring. watch() takes none of these steps: it
 * builds the same state from one snapshot. drawTaken_ is the one thing remembered between moves,
 * from a taken chiu to the next discard.
 */
#include "gui/chan/GameView.h"

#include <algorithm>
#include <span>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/chan/Opening.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/Backgrounds.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr const char* backdrop = "img/btnChan/bg_chan2.jpg";
// Live moves use these times; after a rejoin the ring gets the seconds that the server sends in
// "CT".
constexpr double turnTime = 20, chiuTime = 5;          // s
constexpr double afterAWin = 10, afterADrawnHand = 5;  // s until the hand is settled
constexpr int dealsWithoutALevel = 2;

// Where a hand stands: "T" of the messages about a chiu, "CA" of "rjtable".
enum Phase { Declaring = 4, HasDrawn = 24, ChiuOfADraw = 25 };

// The result board lies just under the cards, so that the winner's cards are drawn over it. The
// declarations cover both, and a notice covers them all.
enum Z { feltZ = -1, resultZ = 40, cardsZ = 41, declarationsZ = 68, gameButtonsZ = 99, noticeZ = 100 };
constexpr int noticeTag = 1;

constexpr const char* passCalls[]{"duoiluon", "duoidung", "duoian", "cudida"};
constexpr const char* eatCalls[]{"anluon", "anchoso", "dayroi"};

void say(const std::string& call) {
    SoundManager::playSFX("sounds/chan_sounds/Action/" + call + ".mp3");
}

void sayOneOf(std::span<const char* const> calls) {
    say(calls[Random::below(static_cast<int>(calls.size()))]);
}

void sayCard(int code) {
    // A code without a card gives no rank, so the name of the sound is then built from the suit
    // alone. Otherwise the rank stands first, as in "5" followed by the suit's name.
    const rules::Card card = chanCards.deck->card(code);
    const std::string value = card ? std::to_string(card.rank) : "";
    SoundManager::playSFX("sounds/chan_sounds/Danh/" + value +
                          std::string(chanCards.deck->suitName(card.suit)) + ".mp3");
}

// After HasDrawn a card lies open that he can pass on, and he can't draw a second one. Used when a
// chiu lapses and after a rejoin.
ChanGameBtn::Offer offerIn(int phase) {
    return phase == HasDrawn ? ChanGameBtn::Offer::EatOrPass : ChanGameBtn::Offer::EatOrDraw;
}

TableRules chanRules() {
    // The side seats depend on the window, so the rules are built when the table starts and can't
    // be a constant. Places 1 and 3 stand 80 from the right and left edge; the other places stay
    // as cross() sets them.
    const Size window = Stage::current().size();
    Seating seating = Seating::cross();
    seating.places[1] = {window.width - 80, 0.45f * window.height};
    seating.places[3] = {80, 0.45f * window.height};
    // Designated initialisers must keep the order in which the struct declares its fields; a new
    // option has to go in at its place.
    return {.seating = seating,
            .slideDelay = 0.5,
            .socialPictures = true,
            .readyByMarks = true,
            .readyAnewForHost = true,
            .countsHands = false,
            .reports = {.ready = false},
            .host = TableRules::Host::First,
            .chat = TableRules::Chat::Everybody,
            .watcherNotice = TableRules::Notice::None,
            .table = {.captions = {.opacity = 200}},
            .buttons = {.back = {"img/btnChan/chan_0004_btn_back2.png"},
                        .settings = {"img/btnChan/chan_btnsetting1.png",
                                     Vec2{window.width - 10 - across(45), window.height - 10 - across(42)}},
                        .chat = {"img/btnChan/chan_0002_btn_sound2.png",
                                 Vec2{window.width - 20 - across(135), window.height - 10 - across(42)}},
                        .ready = {"img/btnChan/btn_ss.png"},
                        .start = {"img/btnChan/btn_batdau.png"},
                        .invite = "img/btnChan/chan_0003_btn_moiban2.png",
                        .backPlate = false,
                        .chatPlate = false}};
}

}  // namespace

// --- The table.

void ChanGameView::init() {
    Pictures::preload(backdrop);  // while the rest is built
    // Has to run before furnish(), which reads rules() and moves the inherited stakeLabel and
    // tableLabel.
    SeatedTable::init(chanRules());
    furnish();
    cards_ = put(*this, make<ChanCards>(*this), {}, cardsZ);
    result_ = put(*this, make<ChanResultBoard>(), size().middle(), resultZ);
    // The parts don't know each other: what is declared reaches the result board through this
    // callback, and the buttons ask for the picked card and the declared text through theirs. The
    // lambdas look the members up when they run, so they hold this and no copies.
    declarations_ = make<Declarations>([this](const std::string& text) { result_->showDeclared(text); });
    add(declarations_, declarationsZ);
    gameButtons_ =
        make<ChanGameBtn>([this] { return fan().picked(); }, [this] { return declarations_->take(); });
    add(gameButtons_, gameButtonsZ);
}

void ChanGameView::furnish() {
    put(*this, NodeBackground::create(), size().middle(), feltZ);
    const auto felt = put(*this, Sprite::create(backdrop), size().middle(), feltZ);
    // Width and height are scaled apart, so the picture fills any window but may be stretched. A
    // picture 1000 wide gets 1.28 in a window of 1280.
    felt->setScale(size().width / felt->size().width, size().height / felt->size().height);
    put(*this, Sprite::create("img/btnChan/_0007_noc.png"), ChanCards::pile(), feltZ);
    put(*this, Sprite::create("img/btnChan/_0006_bai.png"), ChanCards::pile() + Vec2{20, 20}, feltZ);

    const Captions& look = rules().table.captions;
    potLabel_ = addLabel(*this, "", {}, {.scale = look.scale, .font = look.font});
    penaltyLabel_ = addLabel(*this, "", {}, {.scale = look.scale, .font = look.font});
    // Two inherited labels and two of this class form a square: stake above pot on the left, table
    // above penalty on the right. The first pair names its type, and the braces after it take
    // theirs from that.
    for (const auto& [label, at] : {std::pair{stakeLabel, inWindow(.25f, .55f)},
                                    {tableLabel, inWindow(.75f, .55f)},
                                    {potLabel_, inWindow(.25f, .5f)},
                                    {penaltyLabel_, inWindow(.75f, .5f)}}) {
        label->setAnchor(.5f, .5f);
        label->setPosition(at);
        label->setColor(Color::yellow);
        label->setOpacity(look.opacity);
    }
}

void ChanGameView::settingsChanged(const json::Value& settings) {
    // An option is on when its number is 1, and off with any other. Hints and penalty are kept
    // because play() and startDeclaring() ask for them later; the pot is merely shown.
    hints_ = json::integer(settings, "G") == 1;
    penalty_ = json::integer(settings, "F") == 1;
    potLabel_->setText(json::integer(settings, "T") == 1 ? CFS("chan_ctable_co_ga") : "");
    penaltyLabel_->setText(penalty_ ? CFS("chan_ctable_u_den") : "");
}

void ChanGameView::showNotice(const std::string& text, float up, double fading) {
    // Notices share one tag, so a new one replaces the last and two texts never lie over each
    // other.
    removeTagged(noticeTag);
    const auto notice =
        addLabel(*this, text, size().middle() + Vec2{0, up}, {.scale = 0.9f, .width = size().width});
    notice->setZ(noticeZ);
    notice->setTag(noticeTag);
    notice->setOpacity(0);
    // The label starts clear and takes itself away. An error thus stays for 0.5 + 4.5 = 5 seconds,
    // the note about a chiu for 2.
    notice->run(sequence(fadeIn(0.5), fadeOut(fading), removeSelf()));
}

ChanSeat* ChanGameView::seatIn(const json::Value& message, const char* key) const {
    // Can be null, when the named player has no seat here. Handlers test it before they move
    // cards, and still pass the turn on without it.
    return seatOf<ChanSeat>(json::text(message, key));
}

void ChanGameView::makeRoomForFan() {
    // Call this after the fan has got its cards: with an empty fan, or without a seat of one's
    // own, nothing moves. startDeclaring() and handSettled() undo the pin.
    Seat* const seat = own();
    if (seat && !fan().codes().empty())
        pin(*seat, seat->view->size().middle() + Vec2{2, 20}, seat->scale, 0.2);
}

// --- Messages.

bool ChanGameView::play(const std::string& event, const json::Value& message) {
    // "kg" and "fbc" share one entry, since both end the hand; finish() tells them apart by "evt".
    static constexpr struct Move {
        std::string_view event;
        void (ChanGameView::*show)(const json::Value&);
    } moves[]{
        {"lc", &ChanGameView::onDeal},          {"bc", &ChanGameView::onDraw},
        {"np", &ChanGameView::onPass},          {"dc", &ChanGameView::onDiscard},
        {"ac", &ChanGameView::onEat},           {"cc", &ChanGameView::onChiuOffered},
        {"kc", &ChanGameView::onChiuTaken},     {"nt", &ChanGameView::onChiuLapsed},
        {"finish", &ChanGameView::onWin},       {"kg", &ChanGameView::finishThisGame},
        {"fbc", &ChanGameView::finishThisGame},
    };
    if (const auto move = std::ranges::find(moves, event, &Move::event); move != std::end(moves)) {
        // A deal starts a hand, so it always goes through. Other moves are dropped while no hand
        // is followed, but still count as handled.
        if (event != "lc" && !followsHand()) return true;
        (this->*move->show)(message);
        // Runs after the handler, when buttons and fan already show the new state. pick() ignores
        // a card that he doesn't hold.
        if (hints_ && gameButtons_->wantsCard()) cards_->fan().pick(json::integer(message, "CA"));
    } else if (event == "rjtable") {
        rejoinHand(json::nested(message, "data"));
    } else if (event == "Error") {
        showNotice(json::text(message, "data"), 80, 4.5);
        // Any error opens the declaring again, whatever it was about.
        gameButtons_->mayDeclare(true);
    } else {
        // These two get a sound or a log line here and are still reported as not handled.
        if (event == "jtable") SoundManager::playSFX("sounds/chan_sounds/Chuong.mp3");
        if (event == "reconnect") logs::info("this is reconnect event");
        return false;
    }
    return true;
}

void ChanGameView::turn(const std::string& name, double seconds, Offer offer) {
    showTurn(seatOf(name), seconds);
    gameButtons_->show(plays(name) ? offer : Offer::Nothing);
    // Each turn closes the declarations, so whoever wants them open must call open() after turn().
    declarations_->setVisible(false);
}

void ChanGameView::onDeal(const json::Value& message) {
    const rules::Codes codes = differentCards(*chanCards.deck, readCodes(message, "Arr"));
    // If the hand can't begin, the table stays as it was; that is why the sweeping comes after
    // this test.
    if (!beginHand(!codes.empty())) return;
    cards_->clear();
    result_->setVisible(false);
    drawTaken_ = false;

    const auto placeIn = [&](const char* key) {
        const Seat* seat = seatIn(message, key);
        // A name without a seat counts as place 0, the bottom, so the opening always gets a place
        // to turn to.
        return seat ? seat->place : 0;
    };
    // Goes onto cards_ after clear(). The fan is held back for the same ChanOpening::seconds, so
    // the player sees his cards when the opening is over.
    put(*cards_, make<ChanOpening>(json::integer(message, "C"), placeIn("N"), placeIn("NN")),
        ChanCards::pile());
    cards_->fan().show(codes, ChanOpening::seconds);
    makeRoomForFan();
    dealt();
    turn(json::text(message, "NN"), turnTime, Offer::Discard);

    // The count goes up with each deal, whatever the level. Deals 1 and 2 send nothing; from the
    // third on, each deal at level 0 sends the request.
    if (++deals_ > dealsWithoutALevel && GameManager::getInstance().user.vipLevel == 0)
        SocketZq::getInstance().sendService({{"evt", "uvip"}, {"vip", 1}});
}

void ChanGameView::onDraw(const json::Value& message) {
    SoundManager::playSFX("sounds/chan_sounds/Deal1.mp3");
    // The one who draws also gets the turn, so "N" serves for both. finish() calls this too, for
    // the last card of a drawn hand.
    if (ChanSeat* seat = seatIn(message, "N")) cards_->drawCard(*seat, json::integer(message, "C"));
    drawTaken_ = false;
    turn(json::text(message, "N"), turnTime, Offer::EatOrPass);
}

void ChanGameView::onPass(const json::Value& message) {
    sayOneOf(passCalls);
    drawTaken_ = false;
    turn(json::text(message, "NN"), turnTime, Offer::EatOrDraw);
}

void ChanGameView::onDiscard(const json::Value& message) {
    const int code = json::integer(message, "C");
    sayCard(code);
    if (const ChanSeat* seat = seatIn(message, "N")) cards_->discard(*seat, code, seatIn(message, "ND"));
    // Reads the flag and clears it in one step. Say the player draws and another takes that card
    // by chiu: onChiuTaken() sets the flag, the taker discards, and the turn comes back to the
    // player. He has had his draw, so he may eat or pass but not draw again.
    turn(json::text(message, "NN"), turnTime,
         std::exchange(drawTaken_, false) ? Offer::EatOrPass : Offer::EatOrDraw);
}

void ChanGameView::onEat(const json::Value& message) {
    sayOneOf(eatCalls);
    const rules::Codes pair = readCodes(message, "Arr");
    // The size is tested before the two codes are read; a short list leaves the cards alone, and
    // the turn goes on.
    if (ChanSeat* seat = seatIn(message, "N"); seat && pair.size() >= 2) cards_->eat(*seat, pair[0], pair[1]);
    drawTaken_ = false;
    turn(json::text(message, "N"), turnTime, Offer::Discard);
}

void ChanGameView::onChiuOffered(const json::Value& message) {
    say("chiuchiu");
    if (ChanSeat* seat = seatIn(message, "N")) {
        const int code = json::integer(message, "CI");
        // The card in question isn't on the table yet. It is laid down first, as a draw or as a
        // discard of "N", so that a taker has something to take.
        json::integer(message, "T") == ChiuOfADraw ? cards_->drawCard(*seat, code)
                                                   : cards_->discard(*seat, code, seat);
    }
    const std::string asked = json::text(message, "NN");
    // The one who is asked gets buttons instead of this text.
    if (seatOf(asked) && !plays(asked)) showNotice(asked + CFS("text_label_waiting_chiu"), 0, 1.5);
    // The buttons need the message before turn() shows them with the chiu.
    gameButtons_->keepChiu(message);
    turn(asked, chiuTime, Offer::Chiu);
}

void ChanGameView::onChiuTaken(const json::Value& message) {
    const std::string taker = json::text(message, "NN");
    if (ChanSeat* seat = seatOf<ChanSeat>(taker)) cards_->takeFour(*seat, json::integer(message, "CI"));
    // Order matters: if the player himself is the taker, the next line clears the flag, whoever
    // had drawn the card.
    if (json::integer(message, "T") == ChiuOfADraw && plays(json::text(message, "N"))) drawTaken_ = true;
    if (plays(taker)) drawTaken_ = false;
    turn(taker, turnTime, Offer::Discard);
}

void ChanGameView::onChiuLapsed(const json::Value& message) {
    drawTaken_ = false;
    turn(json::text(message, "N"), turnTime, offerIn(json::integer(message, "T")));
}

void ChanGameView::watch(const json::Value& table) {
    cards_->clear();
    result_->setVisible(false);
    drawTaken_ = false;
    turn({}, 0, Offer::Nothing);

    // True for a player who returns to his own hand, false for one who looks on.
    const bool isBack = state() == Hand;
    const std::string onTurn = json::text(table, "CN");
    const int phase = json::integer(table, "CA"), seconds = json::integer(table, "CT");
    // While a winner declares, his cards are all there is to show, so rows and pairs aren't
    // restored.
    if (isBack && phase == Declaring) return startDeclaring(onTurn, readCodes(table, "ArrU"), seconds);

    const auto entries = json::array(table, "ArrP");
    for (const json::Value& entry : entries)
        if (plays(json::text(entry, "N"))) cards_->fan().show(readCodes(entry, "Arr"));
    for (const json::Value& entry : entries)
        if (ChanSeat* seat = seatIn(entry, "N"))
            cards_->restore(*seat, readCodes(entry, "ArrD"), readCodes(entry, "ArrH"));
    if (!isBack) return;
    hand().show(1, [this] { makeRoomForFan(); });
    const ChanSeat* const seat = own<ChanSeat>();
    // pairs holds single cards, so an eaten pair adds two. With a full count he has one to give
    // away, whatever the phase says. Needs the restored pairs, hence after the loop.
    const bool isFull = seat && std::ssize(fan().codes()) + std::ssize(seat->pairs) == rules::chan::fullHand;
    turn(onTurn, seconds, isFull ? Offer::Discard : offerIn(phase));
}

// --- The end of a hand.

void ChanGameView::onWin(const json::Value& message) {
    say("uroi");
    const json::Document win = json::nested(message, "data");
    startDeclaring(json::text(win, "N"), readCodes(win, "Arr"), turnTime);
}

void ChanGameView::startDeclaring(const std::string& winner, const rules::Codes& cards, double seconds) {
    if (Seat* seat = own()) unpin(*seat);
    const Seat* const seat = seatOf(winner);
    // The cards come from the winner's seat, or from the pile if he has none.
    cards_->showWinner(seat ? seat->at : ChanCards::pile(), cards);
    // With the penalty option he is not offered to leave the declaring.
    turn(winner, seconds, penalty_ ? Offer::Declare : Offer::DeclareOrLeaveIt);
    result_->show(plays(winner) ? CFS("text_label_finish") : winner + CFS("text_label_waiting_x"));
    // Must follow turn(), which has just hidden them.
    if (plays(winner)) declarations_->open();
}

void ChanGameView::finish(const json::Value& message) {
    const bool won = json::text(message, "evt") == "kg";
    if (won) {
        showPoints(json::nested(message, "data"));
    } else {
        // The last card is laid like any draw, which also hands out a turn; the turn() below takes
        // that back and so has to come later.
        onDraw(message);
        result_->show(CFS("hoa_message"));
    }
    turn({}, 0, Offer::Nothing);
    setState(Waiting);
    settleHand(won ? afterAWin : afterADrawnHand);
}

void ChanGameView::showPoints(const json::Value& result) {
    SoundManager::playSFX("sounds/chan_sounds/Finished.mp3");
    for (const json::Value& entry : json::array(result, "ArrMark"))
        if (const Seat* seat = seatIn(entry, "N")) updateGoldWithAnimation(*seat, json::gold(entry, "A"));

    std::string points = std::to_string(json::integer(result, "M")) + CFS("text_point_chan");
    // With "M" 12 and "G" 2 the line holds 12 and its word, then 2 and its word in brackets. With
    // "G" 0 the brackets fall away.
    if (const int pots = json::integer(result, "G"); pots > 0)
        points += '(' + std::to_string(pots) + CFS("text_chicken_chan") + ')';
    result_->show(json::text(result, "C"), '(' + json::text(result, "CE") + ')', points);
}

void ChanGameView::handSettled() {
    cards_->clear();
    turn({}, 0, Offer::Nothing);
    // After a drawn hand nobody declared, so the seat is still pinned here. The result board isn't
    // hidden; the next deal or snapshot does that.
    if (Seat* seat = own()) unpin(*seat);
}
