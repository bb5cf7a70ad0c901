#include <gtest/gtest.h>

#include "engine/GlCanvas.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "support/TestStage.h"

namespace {

struct Drawing : testing::Test {
    TestStage stage{{100, 100}};
    std::shared_ptr<Scene> scene = stage.scene();

    // A picture with one colour in each quarter: red and green above, blue and white below.
    static PicturePtr quarters(int side) {
        Pixels pixels(side, side);
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) {
                const bool left = x < side / 2, top = y < side / 2;
                const Color color =
                    top ? (left ? Color::red : Color::green) : (left ? Color::blue : Color::white);
                std::copy_n(&color.r, 4, pixels.at(x, y));
            }
        return Pictures::from(std::move(pixels), "quarters");
    }
    Color at(float x, float y) {
        const Pixels shown = stage.picture();
        const auto* pixel = shown.at(static_cast<int>(x), 99 - static_cast<int>(y));
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }
};

TEST_F(Drawing, APictureStandsUprightAndTurnsClockwise) {
    const auto sprite = Sprite::create(quarters(20));
    sprite->setPosition(50, 50);
    scene->add(sprite);
    EXPECT_EQ(at(43, 57), Color::red);
    EXPECT_EQ(at(57, 43), Color::white);
    EXPECT_EQ(at(30, 50), (Color{0, 0, 0, 0}));
    sprite->setRotation(90);
    EXPECT_EQ(at(57, 57), Color::red);
    sprite->setFlippedX(true);
    EXPECT_EQ(at(57, 43), Color::red);
}

}  // namespace
