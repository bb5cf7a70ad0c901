#pragma once

// The process's one random source. Seed it for the same game again.
namespace Random {

void seed(unsigned long seed);
int below(int count);                  // 0 to count - 1; 0 when there is nothing to choose from
float between(float low, float high);  // [low, high)

}  // namespace Random
