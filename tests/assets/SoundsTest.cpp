/*
 * Draws the catalogue's sounds and spoken words and measures their samples, which are read as
 * 16-bit numbers at 44100 a second behind a header of 44 bytes. A second test makes sure that
 * speech too long for its row is refused instead of shortened.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstring>

#include "assets/Catalogue.h"
#include "assets/Looks.h"
#include "places/Places.h"
#include "support/Folder.h"

namespace {

// Each sound is heard, not too loud, as long as the catalogue says, and doesn't click at its ends.
TEST(Sounds, AreWellFormed) {
    const Folder folder;
    int sounds = 0;
    for (const Item& item : readCatalogue(places::source() / "assets/catalogue.tsv")) {
        if ((item.look != "sound" && item.look != "speech") || item.seconds > 5) continue;
        draw(item, folder.path);
        const std::string file = folder.read(item.path);
        // ASSERT and not EXPECT, as the samples of any other format would mean nothing below.
        ASSERT_TRUE(file.starts_with("RIFF")) << item.path;
        // One second is 88200 bytes behind the header, so 44100 samples.
        std::vector<int16_t> samples((file.size() - 44) / 2);
        std::memcpy(samples.data(), file.data() + 44, samples.size() * 2);
        EXPECT_NEAR(samples.size() / 44100.0, item.seconds, 0.001) << item.path;
        int loudest = 0;
        // The sample becomes an int first, so even -32768 has an absolute value.
        for (const int16_t sample : samples) loudest = std::max(loudest, std::abs(sample));
        // The loudest sample must lie between about 6553 and 19660.
        EXPECT_GT(loudest, 32767 * 0.2) << item.path;
        EXPECT_LT(loudest, 32767 * 0.6) << item.path;
        EXPECT_LT(std::abs(samples.front()), 400) << item.path;
        EXPECT_LT(std::abs(samples.back()), 400) << item.path;
        ++sounds;
    }
    // Guards against a loop that found hardly anything to check.
    EXPECT_GT(sounds, 90);
}

TEST(Sounds, WordsThatOutlastTheirTimeAreNotCutOff) {
    const Folder folder;
    Item item;
    item.path = "long.mp3";
    item.look = "speech";
    item.caption = "-thùng phá sảnh";  // words, whatever they begin with
    item.seconds = 0.3;
    try {
        draw(item, folder.path);
        ADD_FAILURE() << "it was drawn";
    } catch (const std::runtime_error& error) {
        // The message has to tell which field of the row to raise.
        EXPECT_NE(std::string(error.what()).find("needs seconds="), std::string::npos) << error.what();
    }
}

}  // namespace
