#pragma once

#include <string>

// Emoticons travel as codes, "*e1" to "*e12"; their animations are kept under the same names.
namespace emoticons {

constexpr int count = 12;

inline std::string code(int number) {
    return "*e" + std::to_string(number);
}

// The frame that shows one at rest.
inline std::string still(int number) {
    return "emo" + std::to_string(number) + "/01.png";
}

// 0 when the code is no emoticon's.
inline int number(const std::string& text) {
    for (int candidate = 1; candidate <= count; ++candidate)
        if (code(candidate) == text) return candidate;
    return 0;
}

}  // namespace emoticons
