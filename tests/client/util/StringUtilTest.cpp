/*
 * Pins down the text helpers by input and expected output: amounts, filled-in templates, number
 * parsing, shortened names, pieces of text and times. Most checks are plain calls without shared
 * state; the exceptions are one helper tested while a stage exists and the time zone, which is set
 * for the process. The edge cases carry the contract, above all cuts inside multi-byte letters,
 * values outside the integer range and placeholders without a value.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "support/TestStage.h"
#include "util/StringUtil.h"

namespace {

using Texts = std::vector<std::string>;

TEST(StringUtil, Amounts) {
    // `number` drops the fraction. `money` shortens from 1,000 on and rounds up to hundredths, so
    // 1,001 becomes 1.01K. `newMoney` shortens from a million on, with three decimals. Negative
    // amounts get no suffix in the last two and fall back to six significant digits.
    const struct {
        double value;
        const char *number, *money, *newMoney;
    } rows[] = {
        {0, "0", "0", "0"},
        {999, "999", "999", "999"},
        {999.999, "999", "1000", "999.999"},
        {1'000, "1,000", "1K", "1,000"},
        {1'001, "1,001", "1.01K", "1,001"},
        {1'090, "1,090", "1.09K", "1,090"},
        {1'100, "1,100", "1.1K", "1,100"},
        {1'120, "1,120", "1.12K", "1,120"},
        {1'999, "1,999", "2K", "1,999"},
        {9'991, "9,991", "10K", "9,991"},
        {99'999, "99,999", "100K", "99,999"},
        {134'221, "134,221", "134.23K", "134,221"},
        {999'999, "999,999", "1000K", "999,999"},
        {1'000'000, "1,000,000", "1M", "1M"},
        {1'234'567, "1,234,567", "1.24M", "1.235M"},
        {123'456'789, "123,456,789", "123.46M", "123.457M"},
        {999'999'999, "999,999,999", "1000M", "1000M"},
        {1'234'567'890, "1,234,567,890", "1.24B", "1.235B"},
        {5'000'000'000, "5,000,000,000", "5B", "5B"},
        {-1'500, "-1,500", "-1500", "-1500"},
        {-1'234'567, "-1,234,567", "-1.23457e+06", "-1.23457e+06"},
        {-0.5, "-0", "-0.5", "-0.5"},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(StringUtil::formatNumber(row.value), row.number);
        EXPECT_EQ(StringUtil::formatMoneyNumber(row.value), row.money);
        EXPECT_EQ(StringUtil::formatNewMoneyNumber(row.value), row.newMoney);
    }
    // The magnitude of this value doesn't fit into int64_t, so the sign can't simply be turned
    // round first.
    EXPECT_EQ(StringUtil::formatNumber(INT64_MIN), "-9,223,372,036,854,775,808");
    EXPECT_EQ(StringUtil::formatNumber(-100), "-100");
}

TEST(StringUtil, OlderForms) {
    EXPECT_EQ(Util::formatCurrency(1'500, true), "$1.500000K");
    EXPECT_EQ(Util::formatCurrency(2'500'000, false), "2.500000M");
    EXPECT_EQ(Util::formatCurrency(2'000'000'000, false), "....");
    EXPECT_EQ(Util::formatCurrency(-5, false), "0");
    EXPECT_EQ(Util::formatCurrency(42, false), "42");
    // Both "fb." and "%20" turn into a blank, hence two blanks in a row before the 1.
    EXPECT_EQ(Util::getStringFrom("fb.Ann%20fb.1"), " Ann  1");
    const TestStage stage;
    EXPECT_EQ(StringUtil::getDownloadedResource("http://a/b.png"), "http:..a.b.png");
}

TEST(StringUtil, TextsOfTheTableAreNoPrintFormats) {
    // The amount needs more than 32 bits. "% o" would be a valid conversion for printf, but here
    // it stays text, as does the percent sign at the end.
    EXPECT_EQ(StringUtil::fill("%s: %d gold, 50%% or 5% off%", {"Ann", 5'000'000'000}),
              "Ann: 5000000000 gold, 50% or 5% off%");
    // A value that was filled in is not searched for placeholders again, and a placeholder without
    // a value becomes empty.
    EXPECT_EQ(StringUtil::fill("%s and %s", {"%s"}), "%s and ");
    EXPECT_EQ(StringUtil::fill("%n%5$s%x", {}), "%n%5$s%x");
}

TEST(StringUtil, NumbersOutOfTexts) {
    // The number at the start counts and the rest is ignored. Hexadecimal, "nan" and "inf", which
    // strtod would accept, give 0, and integers stop at the limits of their type.
    const struct {
        const char* text;
        int number;
        double real;
    } rows[] = {{" -12x", -12, -12},
                {"x3", 0, 0},
                {"", 0, 0},
                {"+7.25e2;", 7, 725},
                {"0x10", 0, 0},
                {"nan", 0, 0},
                {"inf", 0, 0},
                {"1,5", 1, 1},
                {"99999999999", 2147483647, 99999999999},
                {"-99999999999", -2147483648, -99999999999}};
    for (const auto& row : rows) {
        EXPECT_EQ(StringUtil::stringToInt(row.text), row.number) << row.text;
        EXPECT_EQ(StringUtil::stringToDouble(row.text), row.real) << row.text;
    }
    EXPECT_EQ(StringUtil::stringtoLong("-1434567890000.9"), -1434567890000);
    EXPECT_EQ(StringUtil::stringtoLong("99999999999999999999"), INT64_MAX);
    // Any wording outside the three below may count as true, even this one.
    EXPECT_TRUE(StringUtil::stringToBool("no"));
    for (const char* text : {"", "0", "false"}) EXPECT_FALSE(StringUtil::stringToBool(text));
}

TEST(StringUtil, CutNamesEndInWholeLetters) {
    // When a text is too long, the limit less two bytes is kept before the three dots. Of these 12
    // bytes the first seven characters use 10, and the next letter needs three, so it is dropped
    // whole.
    EXPECT_EQ(StringUtil::cutString("Đặng Thị Bích Ngọc", 14), "Đặng Th...");
    EXPECT_EQ(StringUtil::cutString("Đặng Thị", 14), "Đặng Thị");
    EXPECT_EQ(StringUtil::cutString("fourteen bytes", 14), "fourteen bytes");
    EXPECT_EQ(StringUtil::cutString("thirteen byte", 9), "thirtee...");
    EXPECT_EQ(StringUtil::cutString("ị", 1), "...");
    // Ten bytes would end inside "these", so the cut goes back to the blank. Without a blank, as
    // in the next line, the ten bytes stay.
    EXPECT_EQ(StringUtil::cutStringSpace("after these two", 12), "after...");
    EXPECT_EQ(StringUtil::cutStringSpace("twentybyteswithoutit", 12), "twentybyte...");
    EXPECT_EQ(StringUtil::cutStringSpace("a สวัสดีครับ", 12), "a สว...");
    EXPECT_EQ(StringUtil::cutStringSpace("short one", 12), "short one");
}

TEST(StringUtil, Pieces) {
    EXPECT_EQ(StringUtil::split("a,b,", ','), (Texts{"a", "b", ""}));
    EXPECT_EQ(StringUtil::split("", ','), Texts{""});
    // Unlike split, explode leaves out the empty piece at the end and gives no piece for an empty
    // text.
    EXPECT_EQ(StringUtil::explode("a,b,", ','), (Texts{"a", "b"}));
    EXPECT_EQ(StringUtil::explode("", ','), Texts{});
    EXPECT_EQ(StringUtil::replace("%a% and %a%", "%a%", "b"), "b and %a%");
    EXPECT_EQ(StringUtil::replace("none", "%a%", "b"), "none");
    // The replacement contains the pattern itself, so the search has to go on behind it or it
    // would not end.
    EXPECT_EQ(StringUtil::replaceAll("%a% and %a%", "%a%", "<%a%>"), "<%a%> and <%a%>");
    EXPECT_EQ(StringUtil::cutStringBy(";127.0.0.1;x;"), "127.0.0.1x");
    EXPECT_EQ(StringUtil::trim("\t a b \n", " \t\n"), "a b");
    EXPECT_EQ(StringUtil::trim("  ", " "), "");
    EXPECT_EQ(StringUtil::upperStr("aZ-é"), "AZ-é");
    EXPECT_EQ(StringUtil::translateString("<en>Hi<vi>Xin chào", "vi"), "Xin chào");
    // Without a text for the language asked for, the `<en>` one is used.
    EXPECT_EQ(StringUtil::translateString("<en>Hi<vi>Xin chào", "fr"), "Hi");
    EXPECT_EQ(StringUtil::translateString("plain", "vi"), "plain");
}

TEST(StringUtil, Times) {
    // Minutes are not carried into hours: 75 × 60 + 3 = 4503.
    EXPECT_EQ(StringUtil::intToTimerString(4503), "75:03");
    EXPECT_EQ(StringUtil::intToTimerHourString(3909), "01:05:09");
    EXPECT_EQ(StringUtil::intToTimerHourString1(3909), "01h05");

    // In POSIX notation the sign is reversed, so this zone is seven hours ahead of UTC.
    setenv("TZ", "UTC-7", 1);
    tzset();
    // The milliseconds already fix the moment, 19:04 in UTC, so a zone written behind them must
    // not shift the result.
    for (const char* zone : {"", "+0000", "-0500"})
        EXPECT_EQ(StringUtil::getTimeFootballLive("/Date(1434567890000" + std::string(zone) + ")/"),
                  "02:04 18/6");
}

}  // namespace
