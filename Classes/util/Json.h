#pragma once

#include <rapidjson/document.h>

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// JSON from outside is never taken at its word: every member is read through these. What is absent or of
// another kind reads as 0, false, an empty text, an empty list; numbers too large for their type become its
// limit.
namespace json {

using Value = rapidjson::Value;
using Document = rapidjson::Document;

// Null when the text is no JSON; test with IsNull, IsObject, IsArray. Survives any depth of nesting.
Document parse(std::string_view text);

// The member; null when the value is no object or has none of that name.
const Value& member(const Value& object, std::string_view key);

std::int64_t number(const Value& value);
int integer(const Value& value);  // as most numbers are meant
// Gold: a number() of at most 10^15 either way, so that sums and multiples of it stay in range.
std::int64_t gold(const Value& value);
int level(const Value& value);        // a player's rank: 0 to 999
double fraction(const Value& value);  // odds and shares; bounded like gold
bool flag(const Value& value);
std::string text(const Value& value);
std::string textOrNumber(const Value& value);  // names and chat lines come as either
Value::ConstArray array(const Value& value);

inline std::int64_t number(const Value& object, std::string_view key) {
    return number(member(object, key));
}
inline int integer(const Value& object, std::string_view key) {
    return integer(member(object, key));
}
inline std::int64_t gold(const Value& object, std::string_view key) {
    return gold(member(object, key));
}
inline int level(const Value& object, std::string_view key) {
    return level(member(object, key));
}
inline double fraction(const Value& object, std::string_view key) {
    return fraction(member(object, key));
}
inline bool flag(const Value& object, std::string_view key) {
    return flag(member(object, key));
}
inline std::string text(const Value& object, std::string_view key) {
    return text(member(object, key));
}
inline std::string textOrNumber(const Value& object, std::string_view key) {
    return textOrNumber(member(object, key));
}
inline Value::ConstArray array(const Value& object, std::string_view key) {
    return array(member(object, key));
}

// A second document that travels as a text inside the first: {"evt":"2","data":"[{\"Id\":1}]"}.
Document nested(const Value& object, std::string_view key);

// What we send: compact, members in the order they are written down.
//     json::Object{{"evt", "ivp"}, {"T", 0}, {"AG", stake}}
class Object {
public:
    // A value, already in JSON.
    class Part {
    public:
        Part(bool value) : text_(value ? "true" : "false") {}
        Part(std::integral auto value) : text_(std::to_string(value)) {}
        Part(double value);
        Part(std::string_view value);
        Part(const std::string& value) : Part(std::string_view(value)) {}
        Part(const char* value) : Part(std::string_view(value)) {}
        Part(const Object& value) : text_(value.text()) {}
        explicit Part(const Value& received);  // null when it is nested beyond all reason
        template <class Item>
        Part(const std::vector<Item>& list) : text_("[") {
            for (const Item& item : list) text_ += (text_.size() > 1 ? "," : "") + Part(item).text();
            text_ += ']';
        }

        const std::string& text() const { return text_; }

    private:
        std::string text_;
    };
    struct Member {
        std::string_view key;
        Part value;
    };

    Object() = default;
    Object(std::initializer_list<Member> members) {
        for (const Member& member : members) add(member.key, member.value);
    }
    Object& add(std::string_view key, const Part& value);

    std::string text() const { return '{' + members_ + '}'; }

private:
    std::string members_;
};

}  // namespace json
