/*
 * Gathers received bytes in one buffer and cuts whole frames from it; start_ marks how far next
 * has read, and feed drops what lies before it.
 */
#include "network/wire/Framer.h"

namespace wire {

void Framer::feed(std::string_view bytes) {
    buffer_.erase(0, start_);
    start_ = 0;
    buffer_ += bytes;
}

std::optional<Frame> Framer::next() {
    constexpr std::size_t lengthSize = 4;
    while (!broken_ && buffer_.size() - start_ >= lengthSize) {
        std::uint32_t bits = 0;
        // Big-endian: 00 00 01 02 gives 258.
        for (std::size_t i = 0; i < lengthSize; ++i)
            bits = bits << 8 | static_cast<std::uint8_t>(buffer_[start_ + i]);
        const auto length = static_cast<std::int32_t>(bits);
        if (length < 0) {
            broken_ = true;
        } else if (length < shortestFrame || length > longestFrame) {
            start_ += lengthSize;
        } else if (buffer_.size() - start_ >= static_cast<std::size_t>(length)) {
            // The length counts its own four bytes, so the frame starts with them.
            Frame frame = buffer_.substr(start_, static_cast<std::size_t>(length));
            start_ += frame.size();
            return frame;
        } else {
            break;
        }
    }
    return std::nullopt;
}

}  // namespace wire
