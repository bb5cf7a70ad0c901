/*
 * Packs random pixels and unpacks them again to prove that nothing is lost, then hands unpack
 * random bytes and small buffers. The fixed seeds give the same cases on each run.
 */
#include "engine/drawing/PackedPixels.h"

#include <gtest/gtest.h>

#include <random>
#include <vector>

namespace {

TEST(PackedPixels, ComeBackAsTheyWere) {
    std::mt19937 random(7);
    for (int round = 0; round < 200; ++round) {
        std::vector<std::uint32_t> pixels(random() % 500);
        for (std::uint32_t& pixel : pixels) pixel = random() % (1 + round % 4);  // from one ground to noise
        // Starts at 99, which no source pixel can be, as they all stay below 4, so a pixel that
        // unpack leaves out shows up.
        std::vector<std::uint32_t> back(pixels.size(), 99);
        packed::unpack(packed::pack(pixels.data(), pixels.size()), back.data(), back.size());
        ASSERT_EQ(back, pixels);
    }
    const std::vector<std::uint32_t> ground(100'000, 5);
    EXPECT_LT(packed::pack(ground.data(), ground.size()).size(), 100u);
}

TEST(PackedPixels, NobodyWritesBeyondThem) {
    std::mt19937 random(7);
    for (int round = 0; round < 2'000; ++round) {
        std::string bytes(random() % 60, 0);
        for (char& byte : bytes) byte = static_cast<char>(random() % 3 ? 0 : random());
        std::vector<std::uint32_t> pixels(random() % 40);
        packed::unpack(bytes, pixels.data(), pixels.size());
    }
}

}  // namespace
