#include "engine/base/Random.h"

#include <random>

namespace Random {
namespace {
std::mt19937& source() {
    static std::mt19937 generator{std::random_device{}()};
    return generator;
}
}  // namespace

void seed(unsigned long seed) {
    source().seed(static_cast<std::mt19937::result_type>(seed));
}

// Not the library's distributions: theirs may give other numbers for the same seed elsewhere.
int below(int count) {
    return count <= 0 ? 0 : static_cast<int>(static_cast<std::uint64_t>(source()()) * count >> 32);
}
float between(float low, float high) {
    return low + (high - low) * static_cast<float>(source()() >> 8) / static_cast<float>(1 << 24);
}

}  // namespace Random
