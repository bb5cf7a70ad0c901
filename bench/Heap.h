#pragma once

#include <malloc.h>

#include <cstddef>

// Null without the sanitizers.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

inline bool sanitized() {
    return __sanitizer_get_current_allocated_bytes != nullptr;
}

inline double bytesInUse() {
    if (sanitized()) return static_cast<double>(__sanitizer_get_current_allocated_bytes());
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd);
}
