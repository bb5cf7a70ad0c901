#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "network/wire/Packets.h"

namespace wire {

// Cuts a stream of bytes into frames, however the network has chopped it up.
class Framer {
public:
    static constexpr std::int32_t shortestFrame = 5;
    static constexpr std::int32_t longestFrame = 400'000'000;

    void feed(std::string_view bytes);

    // The next whole frame. Memory is taken for bytes that came, never for bytes that a length promises. A
    // length outside the limits is skipped alone, so what follows it is read as a new length.
    std::optional<Frame> next();

    std::size_t waiting() const { return buffer_.size() - start_; }  // bytes of frames that aren't whole yet

    // A negative length: this is no stream of frames any more.
    bool broken() const { return broken_; }

private:
    std::string buffer_;
    std::size_t start_ = 0;
    bool broken_ = false;
};

}  // namespace wire
