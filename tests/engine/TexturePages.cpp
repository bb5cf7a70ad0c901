/*
 * Tests how pictures share large textures. The first test places and frees random rectangles in
 * Shelves and keeps its own map of what is taken. The second draws large pictures through GlCanvas
 * and uses the number of draw calls as evidence: one call means that both sprites came from the
 * same page, two that they did not.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "engine/drawing/GlCanvas.h"
#include "engine/drawing/Shelves.h"
#include "engine/scene/Sprite.h"
#include "support/TestStage.h"

namespace {

TEST(ShelvesTest, SpotsNeverOverlapAndAllRoomComesBack) {
    constexpr int side = 512;
    Shelves shelves(side, side);
    std::vector<Shelves::Spot> spots;
    std::mt19937 random(1);
    std::vector<char> taken(side * side);
    // Changes each cell of a spot and insists on its old value, so an overlap is noticed at the
    // first shared cell.
    const auto mark = [&](const Shelves::Spot& spot, char from, char to) {
        for (int y = spot.y; y < spot.y + spot.height; ++y)
            for (int x = spot.x; x < spot.x + spot.width; ++x) {
                ASSERT_EQ(taken[y * side + x], from);
                taken[y * side + x] = to;
            }
    };
    for (int i = 0; i < 3000; ++i) {
        // Three of five rounds place something and the others free, so the area fills up and stays
        // in motion.
        if (random() % 5 < 3) {
            const auto spot =
                shelves.place(1 + static_cast<int>(random() % 90), 1 + static_cast<int>(random() % 60));
            if (!spot) continue;
            mark(*spot, 0, 1);
            spots.push_back(*spot);
        } else if (!spots.empty()) {
            std::swap(spots[random() % spots.size()], spots.back());
            mark(spots.back(), 1, 0);
            shelves.free(spots.back());
            spots.pop_back();
        }
    }
    EXPECT_GT(spots.size(), 50u);
    for (const auto& spot : spots) shelves.free(spot);
    // Fits only if the freed pieces have become one whole again.
    EXPECT_TRUE(shelves.place(side, side));
}

// What was not seen for long makes room for others, so that neighbours stay on one page; and it comes back.
TEST(TexturePagesTest, OldPicturesMakeRoomAndComeBack) {
    TestStage stage{{40, 40}};
    const auto mark = Sprite::create(Pictures::disc(2)), sprite = Sprite::create(Pictures::disc(2));
    sprite->setPosition(20, 20);
    // Shrinks 1000 pixels to 20, which still covers the point 20, 20 that is read.
    sprite->setScale(0.02f);
    stage.scene()->add(mark);
    stage.scene()->add(sprite);
    std::vector<PicturePtr> pictures;
    const auto show = [&](int i, int calls = 1) {
        sprite->setPicture(pictures[i]);
        // The red value tells which picture is seen. It wraps beyond 255, so number 26 has 260 -
        // 256 = 4, but no two of the 30 are alike.
        EXPECT_EQ(stage.colorAt({20, 20}), (Color{static_cast<std::uint8_t>(10 * i), 50, 0})) << i;
        EXPECT_EQ(GlCanvas::get().drawCalls(), calls) << i;
    };
    const auto showNew = [&](int calls = 1) {  // sixteen fill a page
        const std::uint8_t color[] = {static_cast<std::uint8_t>(10 * pictures.size()), 50, 0, 255};
        Pixels pixels(1000, 1000);
        for (std::size_t at = 0; at < pixels.rgba.size(); at += 4) std::copy_n(color, 4, &pixels.rgba[at]);
        pictures.push_back(Pictures::from(std::move(pixels), "large"));
        show(static_cast<int>(pictures.size()) - 1, calls);
    };
    for (int i = 0; i < 15; ++i) showNew();
    // Empty frames let the fifteen pictures grow old. Without that, the five that follow would not
    // fit on the page, since 15 + 5 is more than 16.
    for (int i = 0; i < 700; ++i) GlCanvas::get().frame({0, 0, 1, 1}, {1, 1}, [](Canvas&) {});
    for (int i = 0; i < 5; ++i) showNew();
    show(0);
    show(14);
    // With the five new ones and the two that came back, these nine make sixteen in recent use.
    // The next finds nothing old enough to give way.
    for (int i = 0; i < 9; ++i) showNew();
    showNew(2);  // on another page
}

}  // namespace
