/*
 * Feeds recorded messages to a table and writes down how it looks. expectRightLooks plays the
 * whole record undisturbed, followed by the same hand once more, and keeps the looks of that
 * second hand as the standard. Later calls of looksOfNextHand yield the same number of looks, so
 * they can be compared one by one.
 */
#include "support/trials/HandTrial.h"

#include <algorithm>

#include "gui/table/GeneralHandler.h"

namespace {

constexpr double longestFrame = 1.5;  // s
constexpr double longPause = 1;       // a wait in which the table is looked at

RecordedHand::Lines allOf(const RecordedHand& recorded) {
    RecordedHand::Lines lines = recorded.seating;
    lines.insert(lines.end(), recorded.hand.begin(), recorded.hand.end());
    return lines;
}

// A hidden node hides all below it, so its branch is skipped. Equal values are counted separately.
template <class Kind, class Value>
void gather(const Node& node, Value (*value)(const Kind&), std::multiset<Value>& found) {
    if (!node.visible()) return;
    if (const auto* one = dynamic_cast<const Kind*>(&node)) found.insert(value(*one));
    for (const auto& child : node.children()) gather(*child, value, found);
}

}  // namespace

// told_ is built from recorded_, which must therefore be declared before it. row_ is a reference,
// so the row has to outlive the trial.
HandTrial::HandTrial(const Row& row)
    : row_(row), client_(row.game, row.options), recorded_(row.hand), told_(allOf(recorded_)) {}

void HandTrial::sitDown() {
    // The user as he was at the start, so that nothing won or lost in an earlier visit carries
    // over.
    client_.game.user = user_;
    client_.game.maxPlayers = row_.options.seats;
    client_.game.levelUpCount = 0;
    client_.screens.showGame();
    client_.stage.sounds.clear();
    client_.stage.requests.clear();
}

void HandTrial::hear(const Lines& lines) {
    for (const Line& line : lines) {
        pass(line.wait);
        hear(line.message);
    }
}

void HandTrial::expectRightLooks() {
    sitDown();
    hear(told_);
    expected_ = looksOfNextHand();
    // If every look were the same, later comparisons would prove nothing.
    ASSERT_GT(std::set(expected_.begin(), expected_.end()).size(), 1U) << "the recorded hand shows nothing";
}

Texts HandTrial::looksOfNextHand() {
    Texts looks;
    bool begun = false;  // until then, what is left of the last hand may lie there
    for (std::size_t i = 0; i < recorded_.hand.size(); ++i) {
        const auto& [wait, message, busiest] = recorded_.hand[i];
        pass(wait);
        // Looked at after the wait but before the message, when the table has had time to settle.
        if (begun && wait >= longPause) looks.push_back(look());
        hear(message);
        // Set once, in the first run, and kept for all later ones.
        if (!begins_ && client_.atTable() && client_.table().handRuns()) begins_ = i;
        begun = begun || begins_ == i;
    }
    looks.push_back(look() + gold());
    return looks;
}

void HandTrial::pass(double seconds) {
    // 2 s pass as steps of 1.5 and 0.5, and a wait of 0 makes no step.
    for (; seconds > 0; seconds -= longestFrame) client_.stage.step(std::min(seconds, longestFrame));
}

// Past the log of traffic, which would cost more than all the rest.
void HandTrial::hear(const std::string& text) {
    // An empty text is a mere wait.
    if (text.empty() || !client_.atTable()) return;
    const json::Document message = json::parse(RecordedHand::asSent(text));
    GeneralHandler::handlerCommon(&client_.table(), message);
    client_.screens.currentView->receive(message);
    // Asked again, as the message may have taken him away from the table.
    if (row_.check && client_.atTable()) row_.check(client_);
}

std::multiset<std::string> HandTrial::buttons() const {
    std::multiset<std::string> pictures;
    gather(
        client_.table(), +[](const Button& button) { return std::string(button.picture()); }, pictures);
    return pictures;
}

std::string HandTrial::look() {
    if (!client_.atTable()) return "no table";
    // Sorted by code, so where a card lies makes no difference.
    std::multiset<int> cards;
    gather(
        client_.table(), +[](const CardSprite& card) { return card.code(); }, cards);
    std::string look = "state " + std::to_string(client_.table().state()) + "\nseats";
    for (const std::string& name : client_.seated()) look += ' ' + name;
    look += "\ncards";
    for (const int code : cards) (look += ' ') += std::to_string(code);
    look += "\nbuttons";
    for (const std::string& picture : buttons()) (look += ' ') += picture;
    return row_.look ? look + '\n' + row_.look(client_) : look;
}

std::string HandTrial::gold() const {
    std::string gold = "\ngold";
    if (!client_.atTable()) return gold;
    for (const Seat* seat : client_.table().seats()) gold += ' ' + std::to_string(seat->view->getMoney());
    return gold;
}
