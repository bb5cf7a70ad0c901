/*
 * Plays a recorded hand over and over, each time with one thing wrong, and compares the looks of
 * the following hand with the expected ones. For each message, spoil first tries the disorders on
 * the list of lines, then lets eachValue name every value inside the message and damaged build a
 * spoiled text for it. Each attempt starts from a new copy of told_ and a new sitDown, so faults
 * never add up. The names in tried_ are shared by all messages, which keeps the number of attempts
 * down.
 */
#include "support/trials/Replay.h"

#include <algorithm>
#include <optional>
#include <set>

#include "engine/base/Log.h"

namespace {

using Line = HandTrial::Line;
using Lines = HandTrial::Lines;
using Allocator = json::Document::AllocatorType;

const std::string me = "me";
constexpr double veryLate = 30;  // s

// --- Wrong members.

struct Damage {
    const char* name;
    bool (*apply)(json::Value&, Allocator&);  // false: not to a value of this kind
};

// Some amounts travel as texts, and stay texts.
bool renumber(json::Value& value, Allocator& memory, std::int64_t (*change)(std::int64_t)) {
    if (value.IsNumber()) return value.SetInt64(change(json::number(value))), true;
    // The text "250" parses as a number and is written back as text, so doubling gives "500"; a
    // text that is no number is left alone and gives false.
    const json::Document number = json::parse(json::text(value));
    if (number.IsNumber()) value.SetString(std::to_string(change(json::number(number))).c_str(), memory);
    return number.IsNumber();
}

bool mistype(json::Value& value, Allocator& memory) {
    value.IsString() ? value.SetInt(7) : value.SetString("seven", memory);
    return true;
}

bool twice(json::Value& value, Allocator& memory) {
    // Numbers in text form must be caught first, or "100" would become "100100" instead of "200".
    if (renumber(value, memory, [](std::int64_t number) { return 2 * number; })) return true;
    if (value.IsString()) value.SetString((json::text(value) + json::text(value)).c_str(), memory);
    // The size is taken before the loop, as the array grows while it runs: [1,2] becomes
    // [1,2,1,2].
    for (rapidjson::SizeType i = 0, size = json::array(value).Size(); i < size; ++i)
        value.PushBack(json::Value(value[i], memory), memory);
    return value.IsString() || value.IsArray();
}

bool negative(json::Value& value, Allocator& memory) {
    // 5 becomes -5, while 0 and anything below it become -1, so the result is below zero for every
    // input.
    return renumber(value, memory,
                    [](std::int64_t number) { return number > 0 ? -number : std::int64_t{-1}; });
}

bool huge(json::Value& value, Allocator& memory) {
    // Too big for 32 bits, yet well within 64, and still exact in a double.
    return renumber(value, memory, [](std::int64_t) { return std::int64_t{1'000'000'000'000'000}; });
}

// A null apply stands for removal, which damaged does itself because it needs the parent and not
// just the value.
constexpr Damage damages[]{
    {"removed", nullptr}, {"mistyped", mistype}, {"doubled", twice}, {"negative", negative}, {"10^15", huge}};

// The way to a value: at each step the place of a member or an element.
using Path = std::vector<rapidjson::SizeType>;

// Members of one name do the same work, unless they are about the player himself.
std::string whose(const json::Value& object) {
    std::string own;
    for (const char* key : {"N", "NN", "Name"})
        if (json::text(object, key) == me) own += std::string("(own ") + key + ")";
    return own;
}

// Reports a value before those inside it. The path is a copy in each call, and its last step
// counts up: in {"evt":"lc","Arr":[5]}, Arr is at {1} and the 5 at {1,0}. The root has an empty
// path and isn't reported, as it has no parent to be removed from.
void eachValue(const json::Value& value, const std::string& name, Path path,
               const std::function<void(const std::string& name, const Path&)>& found) {
    if (!path.empty()) found(name, path);
    path.push_back(0);
    if (value.IsObject())
        for (const auto& member : value.GetObject()) {
            eachValue(member.value, name + whose(value) + '.' + member.name.GetString(), path, found);
            ++path.back();
        }
    for (const json::Value& element : json::array(value)) {
        eachValue(element, name + "[]" + whose(element), path, found);
        ++path.back();
    }
}

// Parses the message afresh, so the places in the path, counted in another parse of the same text,
// still fit. Gives nullopt when the damage doesn't suit the value; the path must not be empty, or
// removal would have no parent.
std::optional<std::string> damaged(const std::string& message, const Path& path, const Damage& damage) {
    json::Document document = json::parse(message);
    json::Value *parent = nullptr, *value = &document;
    for (const auto place : path) {
        parent = value;
        value = parent->IsArray() ? &(*parent)[place] : &parent->MemberBegin()[place].value;
    }
    if (damage.apply) {
        if (!damage.apply(*value, document.GetAllocator())) return std::nullopt;
    } else if (parent->IsArray()) {
        parent->Erase(parent->Begin() + path.back());
    } else {
        parent->EraseMember(parent->MemberBegin() + path.back());
    }
    return textOf(document);
}

// --- Wrong order.

constexpr struct Disorder {
    const char* name;
    void (*apply)(Lines&, Lines::iterator);
} disorders[]{
    {"lost", [](Lines&, Lines::iterator line) { line->message.clear(); }},
    {"doubled",
     [](Lines& lines, Lines::iterator line) {
         // The copy comes right after the first, with no wait between them.
         lines.insert(line + 1, {0, line->message});
     }},
    {"early", [](Lines&, Lines::iterator line) { line->wait = 0; }},
    {"late", [](Lines&, Lines::iterator line) { line->wait = veryLate; }},
    {"behind the next",
     [](Lines& lines, Lines::iterator line) {
         // Only the messages change places, and the waits stay where they are. The last line has
         // no next one and stays unchanged.
         if (line + 1 != lines.end()) std::swap(line->message, line[1].message);
     }},
    {"behind the hand",
     [](Lines& lines, Lines::iterator line) {
         // The emptied line keeps its wait, so the lines after it come at their usual times.
         lines.push_back({0, std::exchange(line->message, {})});
     }},
};

// What these say stays so: the next hand is played by other people, or for another stake.
bool outlastsTheHand(const std::string& event) {
    static const std::set<std::string> events{"stable", "ctable", "vtable",  "rjtable",
                                              "jtable", "ltable", "cctable", "setting"};
    return events.contains(event);
}

class WrongWords : HandTrial {
public:
    using HandTrial::HandTrial;

    void run() {
        expectRightLooks();
        for (std::size_t i = 0; i < told_.size(); ++i)
            if (!told_[i].message.empty()) spoil(i);
    }

private:
    void spoil(std::size_t index) {
        const std::string& message = told_[index].message;
        const json::Document document = json::parse(message);
        const std::string event = json::text(document, "evt");
        const auto attempt = [&](const std::string& what, const Lines& lines) {
            // A failed ASSERT_EQ leaves only this lambda, so the loops outside go on; this check
            // makes their remaining attempts return at once.
            if (testing::Test::HasFailure()) return;  // the first says it all
            SCOPED_TRACE(what + " in " + message);
            logs::debug("replay: ", what, " in ", message);
            sitDown();
            hear(lines);
            const Texts looks = looksOfNextHand();
            // For events that outlast the hand the looks are still taken, but not compared.
            for (std::size_t i = 0; i < looks.size() && !outlastsTheHand(event); ++i)
                ASSERT_EQ(looks[i], expected_[i]) << "at look " << i << " of the next hand";
        };

        for (const Disorder& disorder : disorders) {
            Lines lines = told_;
            disorder.apply(lines, lines.begin() + static_cast<std::ptrdiff_t>(index));
            attempt(std::string("message ") + disorder.name, lines);
        }
        eachValue(document, event, {}, [&](const std::string& name, const Path& path) {
            // The insert also records the name, so a member is spoiled only where its name first
            // turns up, be it in this message or an earlier one. Names begin with the event, so
            // the same member in another event counts anew.
            if (name.ends_with(".evt") || !tried_.insert(name).second) return;  // without it, it is lost
            for (const Damage& damage : damages) {
                const auto wrong = damaged(message, path, damage);
                if (!wrong) continue;
                Lines lines = told_;
                lines[index].message = *wrong;
                attempt(name + ' ' + damage.name, lines);
            }
        });
    }

    std::set<std::string> tried_;
};

}  // namespace

void replay(const HandTrial::Row& row) {
    WrongWords(row).run();
}
