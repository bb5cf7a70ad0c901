/*
 * Converts between UTF-8 and code points and groups code points into letters as a reader sees
 * them. decode() leaves out broken sequences and carries on behind them, so it never fails.
 * isMark() decides what belongs to the letter before it, letterLength() counts with its help, and
 * composed() merges a Vietnamese base and its marks by table lookup.
 */
#include "engine/base/Utf8.h"

#include <algorithm>
#include <iterator>

namespace utf8 {

namespace {

// How many bytes follow a first one; -1: no letter starts with it.
int following(unsigned char first) {
    if (first < 0x80) return 0;
    // 0xc0 and 0xc1 could only start overlong forms of codes below 0x80, and from 0xf5 on the code
    // would pass 0x10ffff.
    if (first >= 0xc2 && first < 0xe0) return 1;
    if (first >= 0xe0 && first < 0xf0) return 2;
    if (first >= 0xf0 && first < 0xf5) return 3;
    return -1;
}

bool valid(char32_t code, int more) {
    // The smallest code that needs each length; anything below it is an overlong form. Surrogates
    // are refused as well.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    return code >= smallest[more] && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff);
}

}  // namespace

std::u32string decode(std::string_view text) {
    std::u32string codes;
    codes.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const auto first = static_cast<unsigned char>(text[at++]);
        const int more = following(first);
        if (more < 0) continue;
        // The mask keeps the payload bits of the first byte: 0x1f, 0x0f or 0x07. For e2 82 ac the
        // code grows from 0x2 to 0x82 to 0x20ac.
        char32_t code = more == 0 ? first : first & (0x3f >> more);
        int read = 0;
        // A byte that doesn't continue the sequence isn't consumed, so the outer loop reads it as
        // a first byte: e2 82 41 still yields "A".
        while (read < more && at < text.size() && (text[at] & 0xc0) == 0x80) {
            code = code << 6 | (text[at++] & 0x3f);
            ++read;
        }
        if (read == more && valid(code, more)) codes += code;
    }
    return codes;
}

std::string encode(std::u32string_view text) {
    std::string bytes;
    for (const char32_t code : text) {
        const auto add = [&](char32_t byte) { bytes += static_cast<char>(byte); };
        if (code < 0x80) {
            add(code);
        } else if (code < 0x800) {
            add(0xc0 | code >> 6);
            add(0x80 | (code & 0x3f));
        } else if (code < 0x10000) {
            add(0xe0 | code >> 12);
            add(0x80 | (code >> 6 & 0x3f));
            add(0x80 | (code & 0x3f));
        } else {
            add(0xf0 | code >> 18);
            add(0x80 | (code >> 12 & 0x3f));
            add(0x80 | (code >> 6 & 0x3f));
            add(0x80 | (code & 0x3f));
        }
    }
    return bytes;
}

bool isMark(char32_t code) {
    constexpr std::pair<char32_t, char32_t> marks[] = {
        {0x300, 0x36f},                                      // accents
        {0xe31, 0xe31},   {0xe33, 0xe3a},   {0xe47, 0xe4e},  // Thai
        {0xeb1, 0xeb1},   {0xeb3, 0xebc},   {0xec8, 0xece},  // Lao
        {0x200d, 0x200d}, {0xfe00, 0xfe0f},                  // joiner, variants
    };
    return std::any_of(std::begin(marks), std::end(marks),
                       [&](auto& range) { return code >= range.first && code <= range.second; });
}

// In each row the base comes first and the result for mark n stands at n + 1; a blank means there
// is no such letter, and the mark stays. For e, U+0323, U+0302 the shapes first make ê, then the
// tones make ệ.
std::u32string composed(std::u32string_view letter) {
    static constexpr std::u32string_view tones = U"\u0300\u0301\u0303\u0309\u0323";
    static constexpr std::u32string_view toned[] = {
        // plain, then with each tone
        U"aàáãảạ", U"AÀÁÃẢẠ", U"ăằắẵẳặ", U"ĂẰẮẴẲẶ", U"âầấẫẩậ", U"ÂẦẤẪẨẬ", U"eèéẽẻẹ", U"EÈÉẼẺẸ",
        U"êềếễểệ", U"ÊỀẾỄỂỆ", U"iìíĩỉị", U"IÌÍĨỈỊ", U"oòóõỏọ", U"OÒÓÕỎỌ", U"ôồốỗổộ", U"ÔỒỐỖỔỘ",
        U"ơờớỡởợ", U"ƠỜỚỠỞỢ", U"uùúũủụ", U"UÙÚŨỦỤ", U"ưừứữửự", U"ƯỪỨỮỬỰ", U"yỳýỹỷỵ", U"YỲÝỸỶỴ",
    };
    static constexpr std::u32string_view shapes = U"\u0302\u0306\u031b";
    static constexpr std::u32string_view shaped[] = {U"aâă ", U"eê  ", U"oô ơ", U"u  ư",
                                                     U"AÂĂ ", U"EÊ  ", U"OÔ Ơ", U"U  Ư"};

    std::u32string made(letter);
    const auto join = [&](std::u32string_view marks, const auto& rows) {
        for (std::size_t i = 1; i < made.size(); ++i) {
            const std::size_t mark = marks.find(made[i]);
            if (mark == marks.npos) continue;
            for (const std::u32string_view row : rows) {
                if (row[0] != made[0] || row[mark + 1] == ' ') continue;
                made[0] = row[mark + 1];
                // The next mark moves into the erased place, so the index steps back to look at it
                // too.
                made.erase(i--, 1);
                break;
            }
        }
    };
    join(shapes, shaped);  // first, whatever their order: tones go on top of them
    join(tones, toned);
    return made;
}

std::size_t letterLength(std::u32string_view text, std::size_t at) {
    // The first code counts even if it is a mark itself, so the result is at least 1 and a caller
    // that steps by it moves on.
    std::size_t end = at + 1;
    while (end < text.size() && isMark(text[end])) ++end;
    return end - at;
}

}  // namespace utf8
