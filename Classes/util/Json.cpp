/*
 * Reads untrusted JSON through functions that fall back to a harmless value instead of failing,
 * and writes JSON by joining finished pieces of text. Lookups return references, into the document
 * or to shared constants, so they chain without null checks. Numbers pass through number(), which
 * limits them to 64 bits, before integer(), gold() and level() narrow them further. On the way
 * out, Part turns one value into JSON text and Object strings such parts together.
 */
#include "util/Json.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include <limits>

#include "rules/Gold.h"

namespace json {
namespace {

using rules::mostGold;

// These live as long as the program because member() returns a reference to the first and array()
// a view of the second.
const Value nothing;
const Value emptyList(rapidjson::kArrayType);

std::string quoted(std::string_view text) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    writer.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
    return {buffer.GetString(), buffer.GetSize()};
}

// Writing takes stack for each level, which reading doesn't.
bool isShallow(const Value& value, int levels = 64) {
    // The count is tested before going down, so this check's own recursion is bounded too. With no
    // levels left, only a plain value or an empty container passes.
    const auto fits = [levels](const Value& inner) { return levels > 0 && isShallow(inner, levels - 1); };
    if (!value.IsObject()) return std::ranges::all_of(array(value), fits);
    return std::all_of(value.MemberBegin(), value.MemberEnd(),
                       [&](const auto& one) { return fits(one.value); });
}

}  // namespace

Document parse(std::string_view text) {
    Document document;
    // Iterative: a message of a million opening brackets must not use up the stack.
    document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
    // After an error the document is made null, so whatever is read from it gets the fallback
    // values.
    if (document.HasParseError()) document.SetNull();
    return document;
}

const Value& member(const Value& object, std::string_view key) {
    if (!object.IsObject()) return nothing;
    // The name only refers to the key's characters and carries their length, so the key needs no
    // terminating zero.
    const Value name(rapidjson::StringRef(key.data(), key.size()));
    const auto found = object.FindMember(name);
    return found == object.MemberEnd() ? nothing : found->value;
}

std::int64_t number(const Value& value) {
    constexpr auto most = std::numeric_limits<std::int64_t>::max();
    if (value.IsInt64()) return value.GetInt64();
    // Whatever fits was taken by the line above, so an unsigned number here is beyond the signed
    // range.
    if (value.IsUint64()) return most;
    if (!value.IsDouble()) return 0;
    const double read = value.GetDouble();
    // As a double, the largest value rounds up to 2^63, which no longer fits, hence >= and not >.
    // Casting a double out of range would be undefined. 1e30 gives the limit, and 2.9 gives 2.
    if (read >= static_cast<double>(most)) return most;
    return read <= -static_cast<double>(most) ? std::numeric_limits<std::int64_t>::min()
                                              : static_cast<std::int64_t>(read);
}

int integer(const Value& value) {
    // Limited while still 64 bits wide: 5000000000 becomes 2147483647, where a bare cast would
    // wrap.
    return static_cast<int>(std::clamp<std::int64_t>(number(value), std::numeric_limits<int>::min(),
                                                     std::numeric_limits<int>::max()));
}

std::int64_t gold(const Value& value) {
    return std::clamp(number(value), -mostGold, mostGold);
}

int level(const Value& value) {
    return std::clamp(integer(value), 0, 999);
}

double fraction(const Value& value) {
    return value.IsNumber() ? std::clamp<double>(value.GetDouble(), -mostGold, mostGold) : 0;
}

bool flag(const Value& value) {
    return value.IsTrue();
}

std::string text(const Value& value) {
    return value.IsString() ? std::string(value.GetString(), value.GetStringLength()) : std::string();
}

std::string textOrNumber(const Value& value) {
    // A number loses its fraction on the way through number(): 12.7 reads as "12".
    return value.IsNumber() ? std::to_string(number(value)) : text(value);
}

Value::ConstArray array(const Value& value) {
    // Nothing is copied: the result looks into value, so the document must outlive it.
    return (value.IsArray() ? value : emptyList).GetArray();
}

Document nested(const Value& object, std::string_view key) {
    const Value& carried = member(object, key);
    return carried.IsString() ? parse({carried.GetString(), carried.GetStringLength()}) : Document();
}

Object::Part::Part(double value) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer>(buffer).Double(value);
    text_ = buffer.GetString();
}

Object::Part::Part(std::string_view value) : text_(quoted(value)) {}

Object::Part::Part(const Value& received) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    // The depth is tested first, since Accept recurses. A value that is too deep, or that the
    // writer refuses, is sent as null.
    text_ = isShallow(received) && received.Accept(writer) ? buffer.GetString() : "null";
}

Object& Object::add(std::string_view key, const Part& value) {
    // The braces are left to text(), so members can be added at any time: "evt" with "ivp", then
    // "T" with 0, gives "evt":"ivp","T":0. A key added twice is written twice.
    if (!members_.empty()) members_ += ',';
    members_ += quoted(key) + ':' + value.text();
    return *this;
}

}  // namespace json
