#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

// Written pages are mostly ground: rows of equal pixels are kept as one and how often it comes. Each row
// begins with its length, below zero if its pixels differ and are all there.
namespace packed {

inline std::string pack(const std::uint32_t* pixels, std::size_t count) {
    constexpr std::size_t worthIt = 3, longest = 1 << 20;
    std::string bytes;
    const auto add = [&bytes](const void* from, std::size_t size) {
        bytes.append(static_cast<const char*>(from), size);
    };
    std::size_t begin = 0;  // of pixels that differ
    const auto addOthers = [&](std::size_t end) {
        if (begin == end) return;
        const auto length = -static_cast<std::int32_t>(end - begin);
        add(&length, sizeof length);
        add(pixels + begin, 4 * (end - begin));
    };
    for (std::size_t at = 0; at < count;) {
        std::size_t end = at + 1;
        while (end < count && pixels[end] == pixels[at] && end - at < longest) ++end;
        if (end - at >= worthIt) {
            addOthers(at);
            const auto length = static_cast<std::int32_t>(end - at);
            add(&length, sizeof length);
            add(pixels + at, 4);
            begin = end;
        }
        at = end;
    }
    addOthers(count);
    return bytes;
}

// What the bytes don't tell stays as it is; what they tell too much is left out.
inline void unpack(std::string_view bytes, std::uint32_t* pixels, std::size_t count) {
    while (count > 0 && bytes.size() >= 8) {
        std::int32_t length = 0;
        std::memcpy(&length, bytes.data(), sizeof length);
        bytes.remove_prefix(sizeof length);
        const std::size_t pixelsTold = static_cast<std::size_t>(std::abs(static_cast<std::int64_t>(length)));
        const std::size_t here =
            std::min(count, length < 0 ? std::min(pixelsTold, bytes.size() / 4) : pixelsTold);
        if (length < 0) {
            std::memcpy(pixels, bytes.data(), 4 * here);
        } else {
            std::uint32_t pixel = 0;
            std::memcpy(&pixel, bytes.data(), sizeof pixel);
            std::fill_n(pixels, here, pixel);
        }
        bytes.remove_prefix(length < 0 ? 4 * here : 4);
        pixels += here;
        count -= here;
    }
}

}  // namespace packed
