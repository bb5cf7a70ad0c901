#include "support/trials/Arrival.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"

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
    return "no " + name;
}

std::string eventOf(const std::string& message) {
    return json::text(json::parse(message), "evt");
}

// With strangers in the newcomers' places.
std::string played(std::string message, const Texts& newcomers) {
    for (const std::string& newcomer : newcomers) {
        const std::string name = '"' + newcomer + '"', stranger = '"' + strangerFor(newcomer) + '"';
        for (std::size_t at = 0; (at = message.find(name, at)) != std::string::npos; at += name.size())
            if (message[at + name.size()] != ':') message.replace(at, name.size(), stranger);  // no key
    }
    return message;
}

// What is made of `letters` behind each `before` becomes `with`.
std::string replaced(std::string message, const std::string& before, const char* letters, const char* with) {
    for (std::size_t at = 0; (at = message.find(before, at)) != std::string::npos;) {
        at += before.size();
        message.replace(at, message.find_first_not_of(letters, at) - at, with);
    }
    return message;
}

// As who has no part in it hears it, of "me" too.
std::string overheard(const std::string& message, bool drawsAreHidden) {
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
        expectRightLooks();
        people_ = client_.seated();
        readRecord();
        Texts others = people_;
        std::erase(others, me);
        sitDown();
        hear({{0, list("vtable", others, true)}});
        const bool watchable = client_.table().state() == SeatedTable::Watching;

        const std::string other = people_.front() == me ? people_.back() : people_.front();
        for (std::size_t moment = *begins_; moment < end_; ++moment)
            for (const Listed listed : {Listed::InTheHand, Listed::WhenItIsOver})
                for (const bool atOnce : {true, false}) {
                    for (const Texts& newcomers : {Texts{me}, Texts{me, other}}) {
                        if (watchable) attempt({Way::Watches, newcomers, moment, listed, atOnce});
                        attempt({Way::IsSeated, newcomers, moment, listed, atOnce});
                    }
                    attempt({Way::WasThere, {other}, moment, listed, atOnce});
                }
    }

private:
    void readRecord() {
        const json::Document first = json::parse(recorded_.seating.front().message);
        for (const auto& member : json::member(first, "data").GetObject())
            if (const std::string key = member.name.GetString(); key != "ArrP" && key != "S" && key != "H")
                table_.add(member.name.GetString(), json::Object::Part(member.value));
        for (const Line& line : told_) {
            const json::Document message = json::parse(line.message);
            const json::Value& data = json::member(message, "data");
            for (const json::Value& entry : json::array(data, "ArrP"))
                entries_[json::text(entry, "N")] = textOf(entry);
            if (eventOf(line.message) == "jtable") entries_[json::text(data, "N")] = textOf(data);
            if (eventOf(line.message) == "bc" && json::text(message, "N") != me)
                drawsAreHidden_ |= line.message.find(R"("C":0)") != std::string::npos;
        }
        const auto isResult = [](const Line& line) {
            const std::string event = eventOf(line.message);
            return event == "kg" || event == "fbc" ||
                   (event == "finish" && !json::parse(line.message)["data"].IsObject());
        };
        end_ = 1 + static_cast<std::size_t>(std::ranges::find_if(recorded_.hand, isResult) -
                                            recorded_.hand.begin());
    }

    // Who sits at the table; in a running hand with what every snapshot of one says.
    std::string list(const char* event, const Texts& names, bool handRuns) const {
        std::vector<json::Object::Part> entries;
        for (const std::string& name : names) {
            const std::string known = name.starts_with("no ") ? name.substr(3) : name;
            json::Document entry = json::parse(entries_.at(known));
            json::Object told{{"N", name}};
            for (const auto& member : entry.GetObject())
                if (member.name != "N" && member.name != "Arr")
                    told.add(member.name.GetString(), json::Object::Part(member.value));
            if (handRuns)
                told.add("Arr", std::vector{0, 0})
                    .add("ArrD", std::vector<int>{})
                    .add("ArrH", std::vector<int>{})
                    .add("AGC", 0)
                    .add("A", true)
                    .add("Mark", 0);
            entries.push_back(told);
        }
        json::Object table = table_;
        return json::Object{{"evt", event}, {"data", table.add("S", handRuns ? 1 : 0).add("ArrP", entries)}}
            .text();
    }

    void attempt(const Arriving& one) {
        if (testing::Test::HasFailure()) return;  // the first says it all
        SCOPED_TRACE(one.text());
        logs::debug("arrival: ", one.text());

        Texts before = people_;  // with strangers
        for (std::string& name : before)
            if (std::ranges::count(one.newcomers, name)) name = strangerFor(name);
        const auto swap = [&](bool handRuns) {
            Lines lines;
            for (const std::string& name : one.newcomers)
                lines.push_back({0, json::Object{{"evt", "ltable"}, {"Name", strangerFor(name)}}.text()});
            lines.push_back({0.1, list("stable", people_, handRuns)});
            return lines;
        };

        sitDown();
        const bool wasThere = takesPart_ = one.way == Way::WasThere;
        if (wasThere) hear({{0, list("stable", before, false)}});
        for (std::size_t i = 0; i < end_; ++i) {
            const Line& line = recorded_.hand[i];
            const std::string message = played(line.message, one.newcomers);
            if (wasThere)
                hear({{line.wait, message}});
            else if (i > one.moment)
                overhear({{line.wait, overheard(message, drawsAreHidden_)}});
            if (i != one.moment) continue;
            if (!wasThere) {
                hear({{0, list(one.way == Way::Watches ? "vtable" : "stable", before, i + 1 < end_)}});
                takesPart_ = client_.table().state() == SeatedTable::Hand;
                if (const auto banner = client_.button("img/xito/btn_upan_unclick.png")) client_.tap(banner);
            }
            if (one.listed == Listed::InTheHand) overhear(swap(i + 1 < end_));
        }
        if (one.listed == Listed::WhenItIsOver) overhear(swap(false));
        if (!one.dealtAtOnce) overhear({{late, ""}});

        const Texts looks = looksOfNextHand();
        // A table that finishes showing the last result first has caught up by the end.
        const bool hurried = one.dealtAtOnce && client_.atTable() && client_.table().rules().dealWaits;
        for (std::size_t i = hurried ? looks.size() - 1 : 0; i < looks.size(); ++i)
            ASSERT_EQ(looks[i], expected_[i]) << "at look " << i << " of the next hand";
    }

    // Whoever takes no part may go. (At the dice tables he takes part at once.)
    void overhear(const Lines& lines) {
        for (const Line& line : lines) {
            hear({line});
            const SeatedTable& table = client_.table();
            ASSERT_TRUE(takesPart_ || (table.mayLeave() && table.buttons().back->shown()))
                << "behind " << line.message;
        }
    }

    Texts people_;                                // of the record, in their order
    json::Object table_;                          // what a list says besides
    std::map<std::string, std::string> entries_;  // by name
    std::size_t end_ = 0;                         // behind the result
    bool drawsAreHidden_ = false;
    bool takesPart_ = false;
};

}  // namespace

void arrive(const HandTrial::Row& row) {
    Arrivals(row).run();
}
