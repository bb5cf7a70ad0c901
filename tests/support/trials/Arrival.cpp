/*
 * Replays a recorded hand again and again, disturbs it behind one message each time, and checks
 * that the next hand looks as it does undisturbed. run collects the expected looks and what the
 * record says of people and table, then goes through the moments. A scenario begins with sitDown,
 * is fed through hear or overhear, and ends in expectNextHand. takesPart_ carries over between
 * scenarios, so each one that overhears must set it first.
 */
#include "support/trials/Arrival.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"
#include "support/trials/ComingBack.h"

namespace {

using Line = HandTrial::Line;
using Lines = HandTrial::Lines;

const std::string me = "me";
constexpr double late = 30;  // s

enum class Way { Watches, IsSeated, WasThere };
enum class Listed { InTheHand, WhenItIsOver };  // when the server has a seat for them

struct Arriving {
    Way way;
    Texts newcomers;
    std::size_t moment;  // the message of the hand behind which they come
    Listed listed;
    bool dealtAtOnce;

    std::string text() const {
        static constexpr const char* ways[]{"he watches", "he is seated", "he was there"};
        std::string text = ways[static_cast<int>(way)];
        for (const std::string& name : newcomers) text += ", " + name + " comes";
        text += " behind message " + std::to_string(moment);
        text += listed == Listed::InTheHand ? ", listed in the hand" : ", listed after it";
        return text + (dealtAtOnce ? ", dealt at once" : ", dealt late");
    }
};

// --- What others are told of the hand.

std::string strangerFor(const std::string& name) {
    // list() knows a stranger by this prefix and cuts it off to find whose entry to use.
    return "no " + name;
}

std::string eventOf(const std::string& message) {
    return json::text(json::parse(message), "evt");
}

// With strangers in the newcomers' places.
std::string played(std::string message, const Texts& newcomers) {
    for (const std::string& newcomer : newcomers) {
        const std::string name = '"' + newcomer + '"', stranger = '"' + strangerFor(newcomer) + '"';
        // With "me" as newcomer, "N":"me" becomes "N":"no me", while a member called "me" keeps
        // its key.
        for (std::size_t at = 0; (at = message.find(name, at)) != std::string::npos; at += name.size())
            if (message[at + name.size()] != ':') message.replace(at, name.size(), stranger);  // no key
    }
    return message;
}

// What is made of `letters` behind each `before` becomes `with`.
std::string replaced(std::string message, const std::string& before, const char* letters, const char* with) {
    // If no letter follows, `with` is merely inserted; if the letters run to the end, everything
    // up to there is replaced. Searching goes on behind `before`, so nested lists are each
    // handled.
    for (std::size_t at = 0; (at = message.find(before, at)) != std::string::npos;) {
        at += before.size();
        message.replace(at, message.find_first_not_of(letters, at) - at, with);
    }
    return message;
}

// As who has no part in it hears it, of "me" too.
std::string overheard(const std::string& message, bool drawsAreHidden) {
    // In "lc" and "lc2" a list such as [3,17] becomes []. In "bc" the card 17 becomes 0, but only
    // if the record hides the draws of others too.
    const std::string event = eventOf(message);
    if (event == "lc" || event == "lc2") return replaced(message, "[", "0123456789,", "");
    if (event == "bc" && drawsAreHidden) return replaced(message, R"("C":)", "0123456789", "0");
    return message;
}

// --- The trial.

class Arrivals : HandTrial {
public:
    using HandTrial::HandTrial;

    void run() {
        // Has to come first: it fills expected_ and begins_, and leaves the table at which the
        // people are read next.
        expectRightLooks();
        people_ = client_.seated();
        readRecord();
        others_ = people_;
        std::erase(others_, me);
        sitDown();
        // A trial visit: only a game that lets him watch a running hand goes into the state
        // Watching upon this list.
        hear({{0, list("vtable", others_, inHand())}});
        watchable_ = client_.table().state() == SeatedTable::Watching;

        if (watchable_) attempt("nobody plays when he comes", [this] { findsAnIdleTable(); });
        // Somebody besides him: of {me, a, b} it is b, of {a, me} it is a.
        const std::string other = people_.front() == me ? people_.back() : people_.front();
        // begins_ must have been found by now. From begins_ 2 to end_ 10 the moments are 2 to 9,
        // the last being the result itself. Each moment takes 23 attempts where he can watch, and
        // 15 where he can't.
        for (std::size_t moment = *begins_; moment < end_; ++moment) {
            const std::string behind = " behind message " + std::to_string(moment);
            for (const bool finishes : {true, false})
                attempt("all others go" + behind + (finishes ? ", and it finishes" : ""),
                        [&] { isLeftAlone(moment, finishes); });
            attempt("the line breaks" + behind, [&] { losesTheLine(moment); });

            const auto arrival = [&](const Arriving& one) { attempt(one.text(), [&] { arrives(one); }); };
            for (const Listed listed : {Listed::InTheHand, Listed::WhenItIsOver})
                for (const bool atOnce : {true, false}) {
                    for (const Texts& newcomers : {Texts{me}, Texts{me, other}}) {
                        if (watchable_) arrival({Way::Watches, newcomers, moment, listed, atOnce});
                        arrival({Way::IsSeated, newcomers, moment, listed, atOnce});
                    }
                    arrival({Way::WasThere, {other}, moment, listed, atOnce});
                }
        }
    }

private:
    void readRecord() {
        // What the first list says of the table is kept for later lists. "S" and "ArrP" are left
        // out because list() writes its own.
        const json::Document first = json::parse(recorded_.seating.front().message);
        for (const auto& member : json::member(first, "data").GetObject())
            if (const std::string key = member.name.GetString(); key != "ArrP" && key != "S" && key != "H")
                table_.emplace(key, json::Object::Part(member.value));
        for (const Line& line : told_) {
            const json::Document message = json::parse(line.message);
            const json::Value& data = json::member(message, "data");
            // A later message overwrites an earlier one, so the last entry told of a person stays.
            // list() looks names up with at(), so everybody it is to name must occur in the
            // record.
            for (const json::Value& entry : json::array(data, "ArrP"))
                entries_[json::text(entry, "N")] = textOf(entry);
            if (eventOf(line.message) == "jtable") entries_[json::text(data, "N")] = textOf(data);
            // His own draws don't count, as he is told those cards. One hidden draw of another is
            // enough, and the flag stays set.
            if (eventOf(line.message) == "bc" && json::text(message, "N") != me)
                drawsAreHidden_ |= line.message.find(R"("C":0)") != std::string::npos;
        }
        // A "finish" whose data is an object is not the result, and the search goes on behind it.
        const auto isResult = [](const Line& line) {
            const std::string event = eventOf(line.message);
            return event == "kg" || event == "fbc" ||
                   (event == "finish" && !json::parse(line.message)["data"].IsObject());
        };
        // One behind the result: if that is message 7, end_ is 8 and recorded_.hand[end_ - 1] is
        // the result. The record has to contain one.
        end_ = 1 + static_cast<std::size_t>(std::ranges::find_if(recorded_.hand, isResult) -
                                            recorded_.hand.begin());
    }

    // --- What the server says.

    // Who sits at the table. `more` is what it says of a running hand.
    std::string list(const char* event, const Texts& names, const ComingBack::More& more = {},
                     json::Object table = {}) const {
        std::vector<json::Object::Part> entries;
        for (const std::string& name : names) {
            // "no bob" is told with bob's entry under the stranger's name. "Arr" is dropped, so
            // cards are listed only if `more` or the recorded hand adds them.
            const std::string known = name.starts_with("no ") ? name.substr(3) : name;
            json::Document entry = json::parse(entries_.at(known));
            json::Object told{{"N", name}};
            for (const auto& member : entry.GetObject())
                if (member.name != "N" && member.name != "Arr")
                    told.add(member.name.GetString(), json::Object::Part(member.value));
            entries.push_back(more ? more(name, told) : told);
        }
        // An empty `more`, for which nullptr is passed too, stands for a table without a running
        // hand and gives "S" 0.
        table.add("S", more ? 1 : 0).add("ArrP", entries);
        for (const auto& [key, value] : table_) table.add(key, value);  // of two members the first counts
        return json::Object{{"evt", event}, {"data", table}}.text();
    }

    // What every snapshot of the game says of a hand: somebody has cards, or has laid some down, or only
    // that he acts.
    ComingBack::More inHand() const {
        // Both flags are read now and captured by value, so the function can still be used after
        // the table has been replaced.
        const bool onlyWhoActs = client_.table().rules().listsWhoActs;
        const bool onlyOpenCards = row_.game == GameId::Chan;
        return [=](const std::string&, json::Object entry) {
            entry.add("A", true);
            if (onlyWhoActs) return entry;
            entry.add("ArrD", std::vector<int>{}).add("ArrH", std::vector<int>{});
            if (onlyOpenCards) return entry;
            return entry.add("Arr", std::vector{0, 0}).add("AGC", 0).add("Mark", 0);
        };
    }

    Lines handUpTo(std::size_t moment) const {
        const auto begin = recorded_.hand.begin();
        return {begin, begin + static_cast<std::ptrdiff_t>(moment) + 1};
    }

    static Line leaves(const std::string& name) {
        return {0, json::Object{{"evt", "ltable"}, {"Name", name}}.text()};
    }

    // --- What happens.

    static void attempt(const std::string& what, const std::function<void()>& visit) {
        // A failed ASSERT leaves only the function it stands in, so a scenario may run on for a
        // while after it. This line keeps the following ones from starting.
        if (testing::Test::HasFailure()) return;  // the first says it all
        SCOPED_TRACE(what);
        logs::debug("arrival: ", what);
        visit();
    }

    void findsAnIdleTable() {
        sitDown();
        takesPart_ = false;
        overhear({{0, list("vtable", others_)}});
        closeBanner();
        overhear({{0.5, list("stable", people_)}});
        // Taken before sitDown, which puts a new table in place of this one.
        const std::string found = look();
        sitDown();
        hear({{0, list("stable", people_)}});
        ASSERT_EQ(found, look()) << "he waits like everybody else";
        expectNextHand();
    }

    void isLeftAlone(std::size_t moment, bool finishes) {
        sitDown();
        hear(recorded_.seating);
        hear(handUpTo(moment));
        for (const std::string& name : others_) hear({leaves(name)});
        // When `moment` is the result already, he hears it twice, and the next hand must bear that
        // too.
        if (finishes) hear({{0.5, recorded_.hand[end_ - 1].message}});
        // The long silence lets whatever is still being shown come to its end before he is
        // expected to be free to leave.
        hear({{0.5, list("stable", {me})}, {late, ""}});
        const TableButtons& buttons = client_.table().buttons();
        ASSERT_TRUE(buttons.back->shown() && client_.table().mayLeave()) << "he is held at the table";
        hear({{0, list("stable", people_)}});
        expectNextHand();
    }

    void losesTheLine(std::size_t moment) {
        sitDown();
        hear(recorded_.seating);
        hear(handUpTo(moment));
        hear({{2, ""}});
        const std::multiset<std::string> offered = buttons();
        // False behind the result: with end_ 8, moment 7 leaves no message to come.
        const bool handRuns = moment + 1 < end_;
        // Asked while the old table stands, because the answer is read from it. The list is also
        // written out before sitDown, as way->entry still refers to that table.
        const auto way = handRuns ? comingBack(client_) : std::nullopt;
        const std::string back = way          ? list(way->event, people_, way->entry, way->table)
                                 : watchable_ ? list("vtable", others_, handRuns ? inHand() : nullptr)
                                              : list("stable", people_, handRuns ? inHand() : nullptr);

        sitDown();
        hear({{0, back}, {1.5, ""}});
        takesPart_ = client_.table().state() == SeatedTable::Hand;
        // He is back in the hand only if it still runs and either the game has a way back or he is
        // seated instead of watching.
        ASSERT_EQ(takesPart_, handRuns && (way || !watchable_));
        // More buttons than before are allowed, but none may be missing. Where the list can't tell
        // all his moves, nothing is compared.
        ASSERT_TRUE(!way || !way->tellsMoves || std::ranges::includes(buttons(), offered))
            << "he isn't offered what he could do before";
        for (std::size_t i = moment + 1; i < end_; ++i) {
            const auto& [wait, message, busiest] = recorded_.hand[i];
            // Without a part in the hand he hears the rest as a stranger to it, with the cards
            // blanked out.
            overhear({{wait, takesPart_ ? message : overheard(message, drawsAreHidden_)}});
        }
        hear({{0, list("stable", people_)}, {late, ""}});
        expectNextHand();
    }

    void arrives(const Arriving& one) {
        Texts before = people_;  // with strangers
        // The places stay in order, so a stranger sits exactly where the newcomer will.
        for (std::string& name : before)
            if (std::ranges::count(one.newcomers, name)) name = strangerFor(name);
        const auto swap = [&](bool handRuns) {
            Lines lines;
            // The strangers leave one by one before the list names the people of the record in
            // their places.
            for (const std::string& name : one.newcomers) lines.push_back(leaves(strangerFor(name)));
            lines.push_back({0.1, list("stable", people_, handRuns ? inHand() : nullptr)});
            return lines;
        };

        sitDown();
        const bool wasThere = takesPart_ = one.way == Way::WasThere;
        if (wasThere) hear({{0, list("stable", before)}});
        // Somebody who was there hears every message. A newcomer at moment 3 hears none of 0 to 3,
        // gets the list in their stead, and overhears the hand from 4 on.
        for (std::size_t i = 0; i < end_; ++i) {
            const Line& line = recorded_.hand[i];
            const std::string message = played(line.message, one.newcomers);
            if (wasThere)
                hear({{line.wait, message}});
            else if (i > one.moment)
                overhear({{line.wait, overheard(message, drawsAreHidden_)}});
            if (i != one.moment) continue;
            if (!wasThere) {
                hear({{0, list(one.way == Way::Watches ? "vtable" : "stable", before,
                               i + 1 < end_ ? inHand() : nullptr)}});
                // Read from the table instead of being concluded from one.way, since a seat given
                // in a running hand need not mean a part in it.
                takesPart_ = client_.table().state() == SeatedTable::Hand;
                closeBanner();
            }
            // Behind the result no hand runs any more, so the list then says nothing of one.
            if (one.listed == Listed::InTheHand) overhear(swap(i + 1 < end_));
        }
        if (one.listed == Listed::WhenItIsOver) overhear(swap(false));
        if (!one.dealtAtOnce) overhear({{late, ""}});
        expectNextHand(one.dealtAtOnce);
    }

    void expectNextHand(bool dealtAtOnce = false) {
        const Texts looks = looksOfNextHand();
        // A table that finishes showing the last result first has caught up by the end.
        const bool hurried = dealtAtOnce && client_.atTable() && client_.table().rules().dealWaits;
        for (std::size_t i = hurried ? looks.size() - 1 : 0; i < looks.size(); ++i)
            ASSERT_EQ(looks[i], expected_[i]) << "at look " << i << " of the next hand";
    }

    void closeBanner() {
        if (const auto banner = client_.button("img/xito/btn_upan_unclick.png")) client_.tap(banner);
    }

    // Whoever takes no part may go. (At the dice tables he takes part at once.)
    void overhear(const Lines& lines) {
        // Line by line, so that he is found free to leave after each one and not just at the end.
        for (const Line& line : lines) {
            hear({line});
            const SeatedTable& table = client_.table();
            ASSERT_TRUE(takesPart_ || (table.mayLeave() && table.buttons().back->shown()))
                << "behind " << line.message;
        }
    }

    Texts people_, others_;                            // of the record, in their order; without him
    std::map<std::string, json::Object::Part> table_;  // what a list says besides
    std::map<std::string, std::string> entries_;       // by name
    std::size_t end_ = 0;                              // behind the result
    bool drawsAreHidden_ = false;
    bool watchable_ = false;
    bool takesPart_ = false;
};

}  // namespace

void arrive(const HandTrial::Row& row) {
    Arrivals(row).run();
}
