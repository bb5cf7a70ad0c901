/*
 * Turns numbers, times and texts into what the screens show, and texts back into numbers. The
 * functions keep no state and work on copies of their arguments. Decimal numbers are written by
 * written() and read by stringToDouble(), neither of which depends on the system's language; the
 * shorter forms build on these. Lengths and limits are counted in bytes, so the functions that
 * shorten a text take care not to leave half a UTF-8 letter.
 */
#include "util/StringUtil.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <limits>

#include "engine/net/Http.h"
#include "engine/scene/Stage.h"

namespace StringUtil {
namespace {

// As printf would write it, whatever decimal point the system's language uses.
std::string written(double value, std::chars_format format) {
    // Room for the longest double in fixed form: a sign, 309 digits, the point and 6 decimals.
    char text[400];
    const auto end = std::to_chars(text, text + sizeof text, value, format, 6).ptr;
    return {text, end};
}

struct Unit {
    double size;
    const char* suffix;
};
constexpr Unit billion{1e9, "B"}, million{1e6, "M"}, thousand{1e3, "K"}, one{1, ""};

// Rounded up in single precision: 1.12 * 100 is a hair above 112 and must not become 1.13.
std::string shortened(double value, Unit unit, float steps) {
    // With 100 steps 1234 becomes 1.234, then 123.4, rounded up to 124, and reads 1.24K. The
    // general format drops zeros at the end: 1500 reads 1.5K.
    const auto scaled = static_cast<float>(value / unit.size * steps);
    return written(std::ceil(scaled) / steps, std::chars_format::general) + unit.suffix;
}

std::string twoDigits(int number) {
    return (number <= 9 ? "0" : "") + std::to_string(number);
}

}  // namespace

std::string formatNumber(double value) {
    constexpr double most = 9e18;
    // The cap lies just below the largest std::int64_t, so the cast cannot overflow; fmin() also
    // yields it for NaN. The fraction is cut off, not rounded: 1234.9 gives 1,234.
    return (value < 0 ? "-" : "") + formatNumber(static_cast<std::int64_t>(std::fmin(std::abs(value), most)));
}

std::string formatNumber(std::int64_t value) {
    std::string digits = std::to_string(value);
    const int sign = value < 0 ? 1 : 0;
    // Goes from right to left, so the places still to come do not shift. The sign's place is left
    // out: -123456 becomes -123,456 and not -,123,456.
    for (int place = static_cast<int>(digits.size()) - 3; place > sign; place -= 3)
        digits.insert(digits.begin() + place, ',');
    return digits;
}

std::string inGold(std::int64_t amount) {
    return formatNumber(amount) + " Gold";
}

std::string formatMoneyNumber(double value) {
    for (const Unit unit : {billion, million, thousand})
        if (value >= unit.size) return shortened(value, unit, 100);
    return shortened(value, one, 100);
}

std::string formatNewMoneyNumber(double value) {
    for (const Unit unit : {billion, million})
        if (value >= unit.size) return shortened(value, unit, 1000);
    // Thousands are written in full, 1500 as 1,500, while 1234567 is rounded up to 1.235M.
    return value >= thousand.size ? formatNumber(std::ceil(value * 1000) / 1000)
                                  : shortened(value, one, 1000);
}

std::string fill(std::string_view pattern, std::initializer_list<Filling> values) {
    std::string filled;
    auto value = values.begin();
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        // %s and %d both take the next value, whatever its kind, and vanish when none is left. %%
        // gives one percent sign; a % before anything else, or at the end, stays as it is.
        const char kind = pattern[i] == '%' && i + 1 < pattern.size() ? pattern[i + 1] : '\0';
        if (kind == 's' || kind == 'd') {
            if (value != values.end()) filled += value++->text;
            ++i;
        } else {
            filled += pattern[i];
            if (kind == '%') ++i;
        }
    }
    return filled;
}

std::string intToString(int value) {
    return std::to_string(value);
}
std::string longToString(std::int64_t value) {
    return std::to_string(value);
}
std::string floatToString(float value) {
    return doubleToString(value);
}
std::string doubleToString(double value) {
    // Always six decimals: 1.5 gives 1.500000.
    return written(value, std::chars_format::fixed);
}
std::string boolToString(bool value) {
    return value ? "true" : "false";
}

int stringToInt(const std::string& text) {
    // Text without a number gives 0, and 3000000000 stops at 2147483647.
    return static_cast<int>(std::clamp<long long>(std::strtoll(text.c_str(), nullptr, 10),
                                                  std::numeric_limits<int>::min(),
                                                  std::numeric_limits<int>::max()));
}

std::int64_t stringtoLong(const std::string& text) {
    constexpr double limit = 9223372036854775808.0;  // 2^63
    const double value = stringToDouble(text);
    // 2^63 itself is one more than the type holds, hence >= here, while -2^63 still fits and needs
    // only < below. Read as a double, 1.5e3 is accepted as 1500.
    if (value >= limit) return std::numeric_limits<std::int64_t>::max();
    return value < -limit ? std::numeric_limits<std::int64_t>::min() : static_cast<std::int64_t>(value);
}

float stringToFloat(const std::string& text) {
    return static_cast<float>(stringToDouble(text));
}

double stringToDouble(const std::string& text) {
    const char* end = text.data() + text.size();
    // from_chars() accepts neither blanks nor a plus in front, so both are skipped by hand.
    const char* start =
        std::find_if(text.data(), end, [](char byte) { return !std::strchr(" \t\r\n", byte); });
    if (start != end && *start == '+') ++start;
    double value = 0;
    std::from_chars(start, end, value);
    // Infinity and NaN can be read from text too and become 0. What is unreadable or out of range
    // leaves the 0 from above.
    return std::isfinite(value) ? value : 0;
}

bool stringToBool(std::string_view text) {
    // Anything else is true, even "False" or a single blank.
    return !text.empty() && text != "0" && text != "false";
}

std::string trim_right(std::string text, std::string_view bytes) {
    // When nothing is to be kept, npos + 1 wraps to 0 and the whole text is erased.
    return text.erase(text.find_last_not_of(bytes) + 1);
}

std::string trim_left(std::string text, std::string_view bytes) {
    return text.erase(0, text.find_first_not_of(bytes));
}

std::string trim(std::string text, std::string_view bytes) {
    return trim_left(trim_right(std::move(text), bytes), bytes);
}

std::string replace(std::string text, std::string_view pattern, std::string_view replacement) {
    // Only the first occurrence is replaced.
    const std::size_t place = text.find(pattern);
    return place == std::string::npos ? text : text.replace(place, pattern.size(), replacement);
}

std::string replaceAll(std::string text, std::string_view pattern, std::string_view replacement) {
    // An empty pattern is found at every place, and the loop would not end. Stepping over each
    // replacement lets it contain the pattern: "a" to "aa" doubles each a once.
    if (pattern.empty()) return text;
    for (std::size_t at = 0; (at = text.find(pattern, at)) != std::string::npos; at += replacement.size())
        text.replace(at, pattern.size(), replacement);
    return text;
}

std::string cutStringBy(std::string text) {
    std::erase(text, ';');
    return text;
}

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    std::size_t from = 0;
    for (std::size_t at; (at = text.find(separator, from)) != std::string::npos; from = at + 1)
        pieces.push_back(text.substr(from, at - from));
    // What follows the last separator is a piece too, even when empty: "a,,b," gives "a", "", "b",
    // "". So there is at least one piece, on which explode() relies.
    pieces.push_back(text.substr(from));
    return pieces;
}

std::vector<std::string> explode(const std::string& text, char separator) {
    std::vector<std::string> pieces = split(text, separator);
    // Drops one empty piece at the end, so "a,,b," gives three and an empty text none.
    if (pieces.back().empty()) pieces.pop_back();
    return pieces;
}

std::string upperStr(std::string text) {
    // Bytes outside a to z, such as those of accented letters, stay as they are.
    for (char& letter : text)
        if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
    return text;
}

std::string toUpper(const char* text) {
    return upperStr(text);
}
std::size_t mystrlen(const char* text) {
    return std::strlen(text);
}

std::string wholeLetters(std::string text) {
    // Goes back over the continuation bytes to the first byte of the last letter, which tells how
    // long that letter should be. If a three-byte letter has only two bytes left, it is dropped; a
    // complete one stays.
    std::size_t lead = text.size();
    while (lead > 0 && (text[--lead] & 0xC0) == 0x80) {
    }
    const auto first = static_cast<unsigned char>(text.empty() ? 0 : text[lead]);
    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC0 ? 2 : 1;
    if (text.size() - lead < length) text.resize(lead);
    return text;
}

std::string cutString(const std::string& text, std::size_t limit) {
    // A limit of 10 keeps at most 8 bytes and adds the dots. The max() keeps limits below 2 from
    // wrapping round to a huge length.
    return text.size() > limit ? wholeLetters(text.substr(0, std::max<std::size_t>(limit, 2) - 2)) + "..."
                               : text;
}

std::string cutStringSpace(const std::string& text, std::size_t limit) {
    if (text.size() <= limit) return text;
    // Prefers to cut at a blank, unless that would lose too much: with a limit of 12 it must lie
    // at bytes 4 to 10, otherwise cutString() cuts. Limits below 3 leave just the dots.
    const std::size_t blank = limit < 3 ? 0 : text.rfind(' ', limit - 2);
    const bool near = blank != std::string::npos && blank >= limit / 3;
    return near ? text.substr(0, blank) + "..." : cutString(text, limit);
}

std::string oneLine(std::string text) {
    std::ranges::replace_if(
        text, [](char byte) { return byte == '\n' || byte == '\r'; }, ' ');
    return text;
}

std::string getTagStart(const std::string& language) {
    // Languages other than these two share the English part.
    return language == "vi" || language == "la" ? '<' + language + '>' : "<en>";
}

std::string translateString(const std::string& text, const std::string& language) {
    const std::string tag = getTagStart(language);
    const std::size_t place = text.find(tag);
    if (place == std::string::npos) return text;
    const std::size_t from = place + tag.size();
    // The part ends at the next '<' or, without one, at the end of the text: "<en>Yes<vi>Co" gives
    // "Yes" for "en". A text without the tag has already been returned whole.
    return text.substr(from, text.find('<', from) - from);
}

std::string intToTimerHourString(int seconds) {
    // Hours do not start again at 24: 90061 seconds give 25:01:01.
    return twoDigits(seconds / 3600) + ':' + twoDigits(seconds / 60 % 60) + ':' + twoDigits(seconds % 60);
}

std::string intToTimerHourString1(int seconds) {
    return twoDigits(seconds / 3600) + 'h' + twoDigits(seconds / 60 % 60);
}

std::string intToTimerString(int seconds) {
    // Minutes run on past an hour: 3725 seconds give 62:05.
    return twoDigits(seconds / 60) + ':' + twoDigits(seconds % 60);
}

std::string localTime(std::int64_t milliseconds, const char* format) {
    const std::time_t seconds = milliseconds / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    char text[64];
    // strftime() returns the length, or 0 when the result does not fit, which gives an empty text.
    return {text, std::strftime(text, sizeof text, format, &local)};
}

std::string localDate(std::int64_t milliseconds) {
    return localTime(milliseconds, "%-d/%-m/%Y");
}

// Number reading stops at the zone behind the milliseconds, which is the server's, not ours.
static std::int64_t webTime(const std::string& date) {
    // Without a bracket npos + 1 is 0, and the number is read from the start.
    return stringtoLong(date.substr(date.find('(') + 1));
}

std::string getTimeFootballLive(const std::string& date) {
    return localTime(webTime(date), "%H:%M %-d/%-m");
}

std::string getTimeFootballTop(const std::string& date) {
    return localTime(webTime(date), "%-d/%-m");
}

std::string getDownloadedResource(const std::string& url) {
    std::string name = url;
    // The whole address becomes one file name, with no folders to create: "a/b.png" is kept as
    // "a.b.png".
    std::replace(name.begin(), name.end(), '/', '.');
    return (Stage::current().options().data / "").string() + name;
}

}  // namespace StringUtil

std::string Util::formatCurrency(int amount, bool dollars) {
    const auto written = [amount]() -> std::string {
        // Amounts below 0 are shown as 0; from two thousand million on, dots stand in for the
        // number.
        if (amount < 1'000) return std::to_string(std::max(amount, 0));
        if (amount >= 2'000'000'000) return "....";
        const bool millions = amount >= 1'000'000;
        return StringUtil::floatToString(static_cast<float>(amount) / (millions ? 1e6f : 1e3f)) +
               (millions ? 'M' : 'K');
    };
    return (dollars ? "$" : "") + written();
}

std::string Util::getStringFrom(const std::string& encoded) {
    std::string text = Http::decoded(encoded);
    // Each round shortens the text by two bytes, and the blank put in cannot form a new match, so
    // the search ends.
    for (std::size_t at; (at = text.find("fb.")) != std::string::npos;) text.replace(at, 3, " ");
    return text;
}
