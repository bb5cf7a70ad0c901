/*
 * Pins down how messages are read and written as JSON. The readers never fail on a missing or
 * wrong member but give zero, an empty text, false or an empty list, and numbers out of range are
 * held at the limit. Broken text parses to null. The last two cases write objects, one built by
 * hand and one parsed from received text.
 */
#include <gtest/gtest.h>

#include "util/Json.h"

namespace {

TEST(Json, MembersOfTheWrongKindReadAsNothing) {
    const json::Document message = json::parse(
        R"({"AG":5000000000,"huge":99999999999999999999,"low":-1e300,"half":2.9,"no":null,"N":"Ann","on":true,
            "list":[1,"two",3],"data":"[{\"Id\":1}]","bad":"{"})");
    // 5,000,000,000 fits in 64 bits but not in an int, so number() gives it whole and integer()
    // stops at 2,147,483,647. Fractions are cut, not rounded: 2.9 reads as 2.
    EXPECT_EQ(json::number(message, "AG"), 5'000'000'000);
    EXPECT_EQ(json::integer(message, "AG"), 2'147'483'647);
    EXPECT_EQ(json::number(message, "huge"), INT64_MAX);
    EXPECT_EQ(json::number(message, "low"), INT64_MIN);
    EXPECT_EQ(json::number(message, "half"), 2);
    EXPECT_EQ(json::text(message, "N"), "Ann");
    EXPECT_EQ(json::textOrNumber(message, "N"), "Ann");
    EXPECT_EQ(json::textOrNumber(message, "AG"), "5000000000");
    EXPECT_TRUE(json::flag(message, "on"));

    for (const char* key : {"no", "N", "on", "list", "none"}) EXPECT_EQ(json::number(message, key), 0) << key;
    for (const char* key : {"no", "AG", "on", "list", "none"}) EXPECT_EQ(json::text(message, key), "") << key;
    for (const char* key : {"no", "AG", "N", "list", "none"}) EXPECT_FALSE(json::flag(message, key)) << key;
    for (const char* key : {"no", "AG", "N", "on", "none"})
        EXPECT_EQ(json::array(message, key).Size(), 0u) << key;

    int sum = 0;
    for (const json::Value& item : json::array(message, "list")) sum += json::integer(item);
    // "two" counts as 0, so the sum is 1 + 0 + 3.
    EXPECT_EQ(sum, 4);

    // The member is a text that itself holds JSON and is parsed a second time. Broken text, a
    // number or no member at all give null.
    const json::Document data = json::nested(message, "data");
    ASSERT_EQ(json::array(data).Size(), 1u);
    EXPECT_EQ(json::integer(json::array(data)[0], "Id"), 1);
    for (const char* key : {"bad", "AG", "none"}) EXPECT_TRUE(json::nested(message, key).IsNull()) << key;
    EXPECT_EQ(json::number(data, "AG"), 0) << "a list has no members";
}

TEST(Json, LevelsAndFractionsStayWithinBounds) {
    const json::Document message =
        json::parse(R"({"vip":12,"low":-2147483648,"huge":1e300,"odds":1.85,"text":"1.5"})");
    EXPECT_EQ(json::level(message, "vip"), 12);
    // Levels are held between 0 and 999, fractions at no more than 1e15.
    EXPECT_EQ(json::level(message, "low"), 0);
    EXPECT_EQ(json::level(message, "huge"), 999);
    EXPECT_DOUBLE_EQ(json::fraction(message, "odds"), 1.85);
    EXPECT_EQ(json::fraction(message, "vip"), 12);
    EXPECT_EQ(json::fraction(message, "huge"), 1e15);
    for (const char* key : {"text", "none"}) EXPECT_EQ(json::fraction(message, key), 0) << key;
}

TEST(Json, AnyTextCanBeParsed) {
    for (const char* text : {"", "{", "{}x", "\"a", "nul", "{\"a\":}", "[1,]"})
        EXPECT_TRUE(json::parse(text).IsNull()) << text;
    // Unclosed brackets give null however many there are; depth as such is no error, since the
    // same 100,000 levels parse once they are closed.
    EXPECT_TRUE(json::parse(std::string(100'000, '[')).IsNull());
    EXPECT_TRUE(json::parse(std::string(100'000, '[') + std::string(100'000, ']')).IsArray());
}

TEST(Json, WhatWeSendKeepsItsOrder) {
    const json::Object message{{"gameid", 501},
                               {"evt", "dc"},
                               {"AG", 5'000'000'000},
                               {"on", false},
                               {"ArrC", std::vector{1, 52}},
                               {"who", json::Object{{"N", "a\"b\n"}}}};
    // Members come out in the order they were added, and the quote and line break in the name are
    // escaped.
    EXPECT_EQ(message.text(),
              R"({"gameid":501,"evt":"dc","AG":5000000000,"on":false,"ArrC":[1,52],"who":{"N":"a\"b\n"}})");
    EXPECT_EQ(json::Object().add("evt", std::string("uag")).text(), R"({"evt":"uag"})");
    EXPECT_EQ(json::Object().text(), "{}");
}

}  // namespace

TEST(Json, WhatWasReceivedCanBeSentBack) {
    const std::string text = R"({"N":"chíu \"A\"","T":25,"more":[1.5,null,{"a":true}]})";
    EXPECT_EQ(json::Object::Part(json::parse(text)).text(), text);
    // At 500,000 levels the result is "null" instead of a crash, so the way back to text holds
    // only up to some depth.
    const std::string abyss = std::string(500'000, '[') + std::string(500'000, ']');
    EXPECT_EQ(json::Object::Part(json::parse(abyss)).text(), "null");
}
