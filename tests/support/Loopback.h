#pragma once

#include <unistd.h>

#include <atomic>
#include <string>

// An address of this machine that no other test uses: some servers always have the same port. The next one is
// free too, until it is asked for.
inline std::string loopbackAddress() {
    static std::atomic<unsigned> given = 0;
    const unsigned process = static_cast<unsigned>(getpid()) % 0xFE00 + 0x100;  // 127.0.… is for everybody
    const unsigned number = process * 0x100 + given++;
    const auto part = [number](int shift) { return '.' + std::to_string(number >> shift & 0xFF); };
    return "127" + part(16) + part(8) + part(0);
}
