#pragma once

#include <utility>

// The process's one random source. Seed it for the same game again.
namespace Random {

void seed(unsigned long seed);
int below(int count);                  // 0 to count - 1; 0 when there is nothing to choose from
float between(float low, float high);  // [low, high)

template <class List>
void shuffle(List& list) {
    for (int left = static_cast<int>(list.size()); left > 1; --left)
        std::swap(list[left - 1], list[below(left)]);
}

}  // namespace Random
