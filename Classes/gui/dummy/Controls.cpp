/*
 * Turns touches on cards and buttons into moves for the server. update() takes in the situation
 * and works out which melds and lay-offs are on offer, and refresh() sets buttons, stock and card
 * lights from that. Laying down and laying off open a choice that raises cards; confirming sends
 * what is raised by then. The raised cards of the two rows are the selection itself, read back
 * when needed, so no second list has to be kept in step. init() comes first, since the rest works
 * through cards_.
 */
#include "gui/dummy/Controls.h"

#include <algorithm>
#include <utility>

#include "gui/dummy/Effects.h"
#include "gui/table/Seating.h"
#include "network/SocketZq.h"

using rules::Codes;
using rules::holds;

namespace {

// Added to a card's code when it is to join a run: 137 is card 37 onto a run, plain 37 the same
// card onto a set.
constexpr int onRun = 100;  // in a lay-off's choice

void send(const json::Object& move) {
    SocketZq::getInstance().sendDataGame(move);
}

Codes joined(Codes first, const Codes& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

}  // namespace

void DummyControls::init(std::shared_ptr<DummyCards> cards, float rowY) {
    Dummy_Button::init(rowY);
    cards_ = std::move(cards);
    sort->onClick([this] { onSort(); });
    meld->onClick([this] { onLayDown(); });
    layOff->onClick([this] { onLayOff(); });
    discard->onClick([this] { onDiscard(); });
    confirm->onClick([this] { onConfirm(); });
    cancel->onClick([this] { endChoice(); });
    draw->onClick([] { send({{"evt", "bc"}}); });
    knock->onClick([] { send({{"evt", "finishU"}}); });

    // The cards are children of the same table, and end with it.
    HandRow &hand = cards_->hand(), &discards = cards_->discards();
    for (HandRow* row : {&hand, &discards}) {
        row->live = [this] { return now_.plays; };
        row->touched = [this, row](int code) { touch(*row, code); };
    }
    hand.open = [this](int code) { return isOpen(code); };
    hand.changed = [this] { refresh(); };
    discards.open = [this](int code) { return choice_ != Choice::LayOff && isInHint(code); };
    // Tapping a meld that fits the one raised card sends the lay-off without confirming. The kind
    // is that of the meld tapped, whereas onConfirm() takes the first choice found for the card.
    cards_->meldTouched = [this](const Codes& meld) {
        const bool takes = choice_ == Choice::LayOff && takesRaised(meld);
        if (takes) sendLayOff(!rules::isDummySet(meld));
        return takes;
    };
}

// --- The situation.

void DummyControls::update(Standing standing) {
    now_ = std::move(standing);
    // The table only compares indices, and for a watcher with nobody on turn both are "nobody" and
    // thus equal. After this line onTurn implies plays, so the later tests need ask for onTurn
    // alone.
    now_.onTurn = now_.onTurn && now_.plays;
    hints_ = now_.onTurn ? now_.turn.meldHints() : std::vector<Codes>{};
    const rules::LayOffs found = now_.onTurn ? now_.turn.layOffs(now_.melds) : rules::LayOffs{};
    layOffs_ = found.offered ? found.choices : Codes{};

    if (hints_.empty() || now_.turn.drawn) cards_->discards().raise({});
    // A choice outlives an update only while it still has something to offer.
    if (choice_ == Choice::Meld ? hints_.empty() : choice_ == Choice::LayOff && layOffs_.empty()) endChoice();
    refresh();
}

void DummyControls::endChoice() {
    if (std::exchange(choice_, Choice::None) != Choice::None) raise({});
}

// Nowhere else is a button shown or a card greyed.
void DummyControls::refresh() {
    const Codes up = raised();
    const bool mayDraw = now_.onTurn && !now_.turn.drawn;
    show({.plays = now_.plays,
          .mayDraw = mayDraw,
          .mayMeld = !hints_.empty(),
          .mayLayOff = !layOffs_.empty(),
          .mayDiscard = mayDiscard(),
          .mayKnock = now_.onTurn && now_.mayKnock,
          .chooses = choice_ != Choice::None,
          .raisedWillDo = choice_ == Choice::Meld ? now_.turn.mayLayDown(up) : up.size() == 1});
    cards_->offerStock(mayDraw);
    cards_->hand().drag = choice_ == Choice::None ? HandRow::Drag::along : HandRow::Drag::none;
    cards_->light(
        [this](int code) {
            return isOpen(code) || (choice_ == Choice::LayOff && holds(now_.turn.pile, code));
        },
        [this](const Codes& meld) { return choice_ != Choice::LayOff || takesRaised(meld); });
}

bool DummyControls::isInHint(int code) const {
    return std::ranges::any_of(hints_, [code](const Codes& hint) { return holds(hint, code); });
}

int DummyControls::layOffOf(int code) const {
    // Comparing the remainder finds a card under either kind: with {112, 12} in the list, code 12
    // gives 112.
    const auto found = std::ranges::find(layOffs_, code, [](int choice) { return choice % onRun; });
    return found == layOffs_.end() ? 0 : *found;
}

bool DummyControls::isOpen(int code) const {
    return choice_ == Choice::None || (choice_ == Choice::Meld ? isInHint(code) : layOffOf(code) != 0);
}

bool DummyControls::takesRaised(const Codes& meld) const {
    const Codes up = raised();
    return up.size() == 1 && rules::fitsDummyMeld(up.front(), meld);
}

Codes DummyControls::raised() const {
    return joined(cards_->hand().raised(), cards_->discards().raised());
}

void DummyControls::raise(const Codes& codes) {
    // Only the hand has its "changed" set to refresh(), so it goes last: a refresh that it sets
    // off then finds both rows in their new state.
    cards_->discards().raise(codes);
    cards_->hand().raise(codes);
}

// --- What he does.

void DummyControls::touch(HandRow& row, int code) {
    if (!row.open(code)) return;  // it was when his finger came down
    if (choice_ == Choice::LayOff) return raise({code});
    if (choice_ == Choice::Meld && !holds(row.raised(), code)) {
        // row.open() has made sure that some hint holds the card, so hints_ is not empty. The
        // preferred meld moves to the front and is raised whole; a card already up falls through
        // and is toggled singly.
        rules::preferMeld(hints_, code);
        return raise(hints_.front());
    }
    row.toggle(code);
    refresh();

    const Codes up = raised();
    if (choice_ != Choice::None || !mayDiscard() || up.size() != 1) return;
    // The warning removes itself in time, hence the weak pointer. One still on show goes first,
    // also when the newly raised card is harmless.
    if (const auto last = warning_.lock()) last->remove();
    if (rules::isRiskyDiscard(up.front(), now_.turn.pile, now_.melds))
        warning_ = DummyEffects::warnOfDiscard(*this, {inWindow(.5f, 0).x, discard->position().y});
}

// In a double click the second press would undo what the first has done.
void DummyControls::onSort() {
    if (sorting_.running()) return;
    sorting_ = after(0.2, [] {});
    // exchange() hands back the old value, so the first click sorts by rank, the second by suit,
    // and so on in turn.
    cards_->hand().sort(std::exchange(sortBySuit_, !sortBySuit_) ? rules::bySuit : rules::byRank);
    cards_->hand().layOut(DummyCards::flight);
}

void DummyControls::onLayDown() {
    choice_ = Choice::Meld;
    raise(now_.turn.propose(joined(cards_->discards().raised(), cards_->hand().raised())));
}

void DummyControls::onLayOff() {
    // Raised cards stand before the whole hand, so a fitting card that he has raised wins. With 21
    // raised and 5, 21, 40 in hand, where 21 and 40 fit, 21 is picked and not 40.
    const Codes wanted = joined(raised(), cards_->hand().codes());
    const auto first = std::ranges::find_if(wanted, [this](int code) { return layOffOf(code) != 0; });
    if (first == wanted.end()) return;
    choice_ = Choice::LayOff;
    raise({*first});
}

void DummyControls::onDiscard() {
    if (const Codes up = cards_->hand().raised(); up.size() == 1) send({{"evt", "dc"}, {"C", up.front()}});
}

void DummyControls::onConfirm() {
    const Codes up = raised();
    if (choice_ == Choice::Meld) send({{"Arr", up}, {"evt", "hc"}});
    if (choice_ == Choice::LayOff && !up.empty()) sendLayOff(layOffOf(up.front()) > onRun);
}

// It names the kind of meld; which one it is, the server decides.
void DummyControls::sendLayOff(bool toRun) {
    // Both callers have checked that a card is raised, without which front() would have nothing to
    // read.
    send({{"C", raised().front()}, {"evt", "gc"}, {"T", toRun ? 1 : 0}});
}
