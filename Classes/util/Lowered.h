#pragma once

#include <string>

// For names and addresses: A to Z only, whatever the language of the system.
inline std::string lowered(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}
