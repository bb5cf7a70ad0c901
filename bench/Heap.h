#pragma once

#include <malloc.h>

#include <cstddef>

// Null without the sanitizers.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

inline bool sanitized() {
    return __sanitizer_get_current_allocated_bytes != nullptr;
}

// The allocator keeps seven freed blocks of each small size at hand, and counts them as in use. Filled up,
// that is the same at every weighing.
inline void fillAllocatorsCache() {
    for (std::size_t size = 8; size <= 1032; size += 16) {
        void* volatile blocks[7];
        for (auto& block : blocks) block = malloc(size);
        for (void* block : blocks) free(block);
    }
}

inline double bytesInUse() {
    if (sanitized()) return static_cast<double>(__sanitizer_get_current_allocated_bytes());
    fillAllocatorsCache();
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd);
}
