/*
 * Reads what the player and each opponent won from each other and plays it at the table as a
 * series of timed steps. showDuels queues all steps at once, each with its seconds after the
 * finish, and these times make the order on the screen. The own seat's toCome first takes in all
 * duels and gives each one up as it is settled. A step finds its seat by name when it is due.
 */
#include "gui/paypock/Duels.h"

#include <optional>

#include "engine/scene/Actions.h"
#include "gui/paypock/Seat.h"
#include "gui/table/SeatedTable.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr float ownSide = 0.6f, otherSide = 0.3f;         // of the window
constexpr double greyAt = 2, firstAt = 2.5;               // s after the finish
constexpr double each = 2, walk = 0.3, faceToFace = 1.5;  // s

// An empty result means that the name is not listed, which readDuels has to tell from a listed 0.
std::optional<std::int64_t> wonBy(const json::Value& results, const std::string& name,
                                  const std::string& from) {
    for (const json::Value& result : json::array(results)) {
        if (json::text(result, "N") != name) continue;
        for (const json::Value& against : json::array(result, "ArrF"))
            if (json::text(against, "N") == from) return json::gold(against, "AG");
    }
    return std::nullopt;
}

void showAmount(Node& marks, float side, std::int64_t amount) {
    const std::string text = (amount > 0 ? "+" : "") + StringUtil::formatNumber(amount);
    const auto label = put(marks, amountLabel(text, amount < 0), inWindow(side, .5f) - Vec2{0, 50}, 1);
    label->setScale(0.8f);
    // The label rises during the 1.5 s face to face and is gone when the opponent turns back.
    label->run(sequence(moveBy(faceToFace, {0, 70}), removeSelf()));
}

void tossCoin(Node& marks, float from, float to) {
    // Half a second hidden, half a second of flight and one of fading make 2 s, just the time from
    // one duel to the next.
    put(marks, Sprite::create("img/coin.png"), inWindow(from, .5f))
        ->run(sequence(hideSelf(), delay(0.5), showSelf(), moveTo(0.5, inWindow(to, .5f)), fadeOut(1),
                       removeSelf()));
}

void settleUp(Node& marks, PayPockSeat& own, const Duel& duel) {
    showAmount(marks, otherSide, duel.theirs);
    showAmount(marks, ownSide, duel.mine);
    // The coin goes from the loser to the winner; at 0 there is none.
    if (duel.theirs > 0) tossCoin(marks, ownSide, otherSide);
    if (duel.theirs < 0) tossCoin(marks, otherSide, ownSide);
    // Takes back what showDuels added. With duels of 300 and -100, toCome is raised by 200; the
    // first brings that to -100 and the second to 0.
    own.toCome -= duel.mine;
    own.showGold();
}

}  // namespace

std::vector<Duel> readDuels(const SeatedTable& table, const json::Value& results) {
    std::vector<Duel> duels;
    for (const Seat* seat : table.seats()) {
        if (table.isOwn(*seat)) continue;
        const auto mine = wonBy(results, table.ownName(), seat->name());
        const auto theirs = wonBy(results, seat->name(), table.ownName());
        // One list is enough: if only the player's names the other, with 300, theirs becomes -300.
        // If both do, the amounts are taken as they stand.
        if (mine || theirs)
            duels.push_back({seat->name(), mine ? *mine : -*theirs, theirs ? *theirs : -*mine});
    }
    return duels;
}

double showDuels(const SeatedTable& table, const std::vector<Duel>& duels) {
    // Reckoned from the seats and not the duels, so the time is the same when some have no duel,
    // or when nothing is shown. Four seats give 2.5 + 0.3 + 3 * 2 = 8.8 s, and all are home at
    // 9.1.
    const double last = firstAt + walk + each * static_cast<double>(table.seats().size() - 1);
    PayPockSeat* const own = table.own<PayPockSeat>();
    if (!own || duels.empty()) return last + walk;
    const auto at = [&table](double seconds, const std::string& name,
                             std::function<void(PayPockSeat&)> step) {
        table.hand().show(seconds, [&table, name, step = std::move(step)] {
            // Looked up only now, so a step is dropped if the player it is for has left in the
            // meantime.
            if (auto* seat = table.seatOf<PayPockSeat>(name)) step(*seat);
        });
    };
    const auto tintAll = [&table](Color color) {
        for (const PayPockSeat* seat : table.seats<PayPockSeat>()) seat->tintCards(color);
    };

    // The own cards are greyed with the rest and then set back to white.
    at(greyAt, own->name(), [tintAll](PayPockSeat& seat) {
        tintAll(Color::grey);
        seat.tintCards(Color::white);
    });
    at(firstAt, own->name(), [](PayPockSeat& seat) { seat.stepForward(ownSide, walk); });
    at(firstAt + walk, own->name(), &PayPockSeat::showHandName);
    // The first opponent sets out at 2.5 s, is face to face at 2.8, turns back at 4.3 and is
    // greyed at 4.6; the second sets out at 4.5.
    for (double comes = firstAt; const Duel& duel : duels) {
        own->toCome += duel.mine;
        at(comes, duel.name, [](PayPockSeat& seat) { seat.stepForward(otherSide, walk); });
        at(comes + walk, duel.name, &PayPockSeat::showHandName);
        at(comes + walk, own->name(),
           [&table, duel](PayPockSeat& seat) { settleUp(table.marks(), seat, duel); });
        at(comes + walk + faceToFace, duel.name, [](PayPockSeat& seat) { seat.goHome(walk); });
        at(comes + 2 * walk + faceToFace, duel.name, [](PayPockSeat& seat) { seat.tintCards(Color::grey); });
        comes += each;
    }
    at(last, own->name(), [](PayPockSeat& seat) { seat.goHome(walk); });
    // Undoes the grey for all seats, with or without a duel, as the own seat gets home.
    at(last + walk, own->name(), [tintAll](PayPockSeat&) { tintAll(Color::white); });
    return last + walk;
}
