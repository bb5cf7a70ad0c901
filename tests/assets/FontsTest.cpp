/*
 * Draws the catalogue's fonts and checks that they have a glyph for each letter the text table
 * uses. The letters are gathered once, as code points; each font then starts with the full set and
 * strikes out what its .fnt file lists, so whatever remains is missing.
 */
#include <gtest/gtest.h>

#include <set>

#include "assets/Catalogue.h"
#include "assets/Looks.h"
#include "assets/Texts.h"
#include "places/Places.h"
#include "support/Folder.h"

namespace {

std::set<char32_t> lettersIn(const std::string& text) {
    std::set<char32_t> letters;
    for (size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i]);
        // The first byte of a UTF-8 letter tells its length. Đ is C4 90: length 2, C4 & 1F = 4,
        // and 4 << 6 | 10 (hex) gives U+0110. The text must be well-formed.
        const int length = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        char32_t letter = length == 1 ? first : first & (0xff >> (length + 1));
        for (int k = 1; k < length; ++k) letter = letter << 6 | (text[i + k] & 0x3f);
        letters.insert(letter);
        i += length;
    }
    return letters;
}

TEST(Fonts, HaveEveryLetterOfTheTexts) {
    std::set<char32_t> needed = lettersIn("ดัมมี่ ป๊อกเด้ง");  // games that are called so in every language
    for (const Text& text : readTexts(places::source() / "assets/texts.tsv")) {
        needed.merge(lettersIn(text.vietnamese));
        needed.merge(lettersIn(text.english));
    }
    // A line break is never drawn, so no font needs it.
    needed.erase(U'\n');

    int fonts = 0;
    for (const Item& item : readCatalogue(places::source() / "assets/catalogue.tsv")) {
        // A font whose row lists its own letters is not meant for the texts.
        if (!item.path.ends_with(".fnt") || !item.letters.empty()) continue;
        const Folder folder;
        draw(item, folder.path);
        std::istringstream lines(folder.read(item.path));
        std::set<char32_t> missing = needed;
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("char id=")) missing.erase(std::stoul(line.substr(8)));
        // The message is only put together on failure, when the set has a first element.
        EXPECT_TRUE(missing.empty()) << item.path << " has no " << std::hex << uint32_t(*missing.begin());
        ++fonts;
    }
    // Without this the test would pass if no row matched.
    EXPECT_GT(fonts, 5);
}

}  // namespace
