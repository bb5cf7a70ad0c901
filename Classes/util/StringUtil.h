#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// Texts and numbers the way players see them. Texts are UTF-8; lengths count bytes.
namespace StringUtil {

// 1234567 -> "1,234,567". Gold needs no cast, and keeps all its digits.
std::string formatNumber(double value);
std::string formatNumber(std::int64_t value);
std::string formatNumber(std::integral auto value) {
    return formatNumber(static_cast<std::int64_t>(value));
}
std::string inGold(std::int64_t amount);  // "1,234,567 Gold"
// The short form for stakes and bets, rounded up: 1,500 -> "1.5K", 1,234,567 -> "1.24M".
std::string formatMoneyNumber(double value);
// The same, but in full below a million: 134,221 -> "134,221", 1,234,567 -> "1.235M".
std::string formatNewMoneyNumber(double value);

// Fills a text of the text table: fill(CFS("chat_format"), {5, name, line}). %s and %d take the values in
// order.
// "%%" is a percent sign, any other "%" stands for itself; a placeholder without a value vanishes.
struct Filling {
    std::string text;
    Filling(std::integral auto number) : text(std::to_string(number)) {}
    Filling(std::string words) : text(std::move(words)) {}
    Filling(const char* words) : text(words) {}
};
std::string fill(std::string_view pattern, std::initializer_list<Filling> values);

std::string intToString(int value);
std::string longToString(std::int64_t value);
std::string floatToString(float value);
std::string doubleToString(double value);
std::string boolToString(bool value);

// The number a text starts with, after blanks; 0 when there is none, the type's limit when it is too large.
int stringToInt(const std::string& text);
std::int64_t stringtoLong(const std::string& text);
float stringToFloat(const std::string& text);
double stringToDouble(const std::string& text);
bool stringToBool(std::string_view text);  // false for "", "0" and "false"

std::string trim_right(std::string text, std::string_view bytes);
std::string trim_left(std::string text, std::string_view bytes);
std::string trim(std::string text, std::string_view bytes);
std::string replace(std::string text, std::string_view pattern,
                    std::string_view replacement);  // the first only
std::string replaceAll(std::string text, std::string_view pattern, std::string_view replacement);
std::string cutStringBy(std::string text);                                  // without any ";"
std::vector<std::string> split(const std::string& text, char separator);    // "a,b," -> "a", "b", ""
std::vector<std::string> explode(const std::string& text, char separator);  // "a,b," -> "a", "b"
std::string upperStr(std::string text);                                     // a to z only
std::string toUpper(const char* text);
std::size_t mystrlen(const char* text);

// Names that are too long end in "...". Never cuts a letter in two.
std::string cutString(const std::string& text, std::size_t limit);
std::string cutStringSpace(const std::string& text, std::size_t limit);  // at a blank, if one is near
std::string oneLine(std::string text);                                   // line breaks become blanks
std::string wholeLetters(std::string text);  // without the rest of one that was cut off at its end

// The part for one language of a text like "<en>Welcome<vi>Xin chào"; all of it when it has no such part.
std::string getTagStart(const std::string& language);
std::string translateString(const std::string& text, const std::string& language);

std::string intToTimerHourString(int seconds);     // 01:05:09
std::string intToTimerHourString1(int seconds);    // 01h05
std::string intToTimerString(int seconds);         // 75:03
std::string localDate(std::int64_t milliseconds);  // since 1970 -> "4/7/2015"
// "/Date(1434567890000+0700)/", as the web services write it -> local "02:04 18/6".
std::string getTimeFootballLive(const std::string& date);
std::string getTimeFootballTop(const std::string& date);               // only "18/6"
std::string localTime(std::int64_t milliseconds, const char* format);  // as strftime writes it

// Where a file of that address is kept once it has been fetched.
std::string getDownloadedResource(const std::string& url);

}  // namespace StringUtil

namespace Util {

// An older form for prices: 1500 -> "1.500000K", or "$1.500000K".
std::string formatCurrency(int amount, bool dollars);
// A name out of an address, without the mark of the social network.
std::string getStringFrom(const std::string& encoded);

}  // namespace Util
