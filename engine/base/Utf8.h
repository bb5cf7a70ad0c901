#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Servers and settings may cut one in the middle of a letter: what is broken is left out.
namespace utf8 {

std::u32string decode(std::string_view text);
std::string encode(std::u32string_view text);

// Accents, vowels and tones that stand above, below or at the end of the letter before them.
bool isMark(char32_t code);
// How many of the codes from the given one on make up one letter as a reader sees it: with its marks.
std::size_t letterLength(std::u32string_view text, std::size_t at);
// Vietnamese letters may come as a base and its accents; this makes one code of them, as fonts have it.
std::u32string composed(std::u32string_view letter);

}  // namespace utf8
