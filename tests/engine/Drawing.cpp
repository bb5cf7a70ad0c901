#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "engine/drawing/GlCanvas.h"
#include "engine/scene/Animation.h"
#include "engine/scene/ClipNode.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/ProgressTimer.h"
#include "support/TestStage.h"

namespace {

constexpr Color nothing{0, 0, 0, 0};

// One colour in each quarter, row by row.
PicturePtr quarters(int side,
                    std::array<Color, 4> colors = {Color::red, Color::green, Color::blue, Color::white}) {
    Pixels pixels(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            std::copy_n(&colors[(y < side / 2 ? 0 : 2) + (x < side / 2 ? 0 : 1)].r, 4, pixels.at(x, y));
    return Pictures::from(std::move(pixels), "quarters");
}

struct Drawing : testing::Test {
    TestStage stage{{100, 100}};
    std::shared_ptr<Scene> scene = stage.scene();

    template <class T>
    std::shared_ptr<T> put(std::shared_ptr<T> node, int z = 0) {
        node->setPosition(50, 50);
        scene->add(node, z);
        return node;
    }
    Color at(float x, float y) { return stage.colorAt({x, y}); }
};

TEST_F(Drawing, APictureStandsUprightAndTurnsClockwise) {
    const auto sprite = put(Sprite::create(quarters(20)));
    EXPECT_EQ(at(43, 57), Color::red);
    EXPECT_EQ(at(57, 43), Color::white);
    EXPECT_EQ(at(30, 50), nothing);
    sprite->setRotation(90);
    EXPECT_EQ(at(57, 57), Color::red);
    sprite->setFlippedX(true);
    EXPECT_EQ(at(57, 43), Color::red);
}

TEST_F(Drawing, AFrameThatLiesTurnedInItsSheetIsTurnedBack) {
    Picture turned = *quarters(20, {Color::blue, Color::red, Color::white, Color::green});
    turned.turned = true;
    put(Sprite::create(std::make_shared<Picture>(turned)));
    EXPECT_EQ(at(43, 57), Color::red);
    EXPECT_EQ(at(57, 57), Color::green);
    EXPECT_EQ(at(43, 43), Color::blue);
}

TEST_F(Drawing, PartsAreCutTiledAndStretchedFromTheUpperLeft) {
    const auto sprite = put(Sprite::create(quarters(20)));
    sprite->setPart({10, 0, 10, 20});
    EXPECT_EQ(at(47, 57), Color::green);
    sprite->setPicture(quarters(20));
    sprite->setTiled(true);
    sprite->setSize({50, 50});  // two and a half each way
    EXPECT_EQ(at(28, 72), Color::red);
    EXPECT_EQ(at(48, 72), Color::red);
    EXPECT_EQ(at(72, 28), Color::red);

    sprite->remove();
    const auto slice = put(NineSlice::create("none.png", {90, 90}));
    slice->setPicture(quarters(30));
    slice->setMiddle({20, 20, 5, 5});
    EXPECT_EQ(at(18, 82), Color::red);  // the corner, 20 pixels each way, is as large as ever
    EXPECT_EQ(at(24, 76), Color::white);
    EXPECT_EQ(at(90, 10), Color::white);
}

TEST_F(Drawing, AChildBelowZeroLiesBehindItsParentsPicture) {
    const auto front = put(Sprite::create(quarters(20)));
    const auto behind = Sprite::create(quarters(60));
    behind->setPosition(10, 10);
    front->add(behind, -1);
    EXPECT_EQ(at(57, 43), Color::white);
    EXPECT_EQ(at(25, 75), Color::red);
    behind->setZ(0);
    EXPECT_EQ(at(45, 55), Color::red);
    EXPECT_EQ(at(55, 55), Color::green);
}

TEST_F(Drawing, TintAndOpacityMixWithWhatLiesBehind) {
    scene->add(ColorLayer::create(Color::blue));
    const auto disc = put(Sprite::create(Pictures::disc(20)));
    disc->setColor(Color::red);
    disc->setOpacity(128);
    const Color mixed = at(50, 50);
    EXPECT_NEAR(mixed.r, 128, 1);
    EXPECT_NEAR(mixed.b, 127, 1);
    EXPECT_EQ(at(35, 35), Color::blue);  // a disc has no corners
    disc->setBlend(Blend::Add);
    EXPECT_EQ(at(50, 50).b, 255);
    EXPECT_NEAR(at(50, 50).r, 128, 1);
}

TEST_F(Drawing, AGradientRunsFromTopToBottom) {
    const auto layer = ColorLayer::create(Color::white);
    layer->setGradient(Color::red, Color::blue);
    scene->add(layer);
    EXPECT_GT(at(50, 98).r, 240);
    EXPECT_GT(at(50, 1).b, 240);
    EXPECT_NEAR(at(50, 50).r, 127, 4);
}

TEST_F(Drawing, ARingSweepsClockwiseFromTheTopOrTheOtherWay) {
    const auto ring = put(ProgressTimer::create("none.png"));
    ring->setPicture(Pictures::disc(40));
    const auto shown = [&] {
        std::string quarters;
        for (const Vec2 point : {Vec2{60, 60}, {60, 40}, {40, 40}, {40, 60}})
            quarters += at(point.x, point.y) == nothing ? '.' : '#';
        return quarters;
    };
    EXPECT_EQ(shown(), "....");
    ring->run(progressTo(20, 100));
    stage.step(0);
    stage.step(5);
    EXPECT_EQ(shown(), "#...");
    stage.step(10);
    EXPECT_EQ(shown(), "###.");
    ring->setReversed(true);
    EXPECT_EQ(shown(), ".###");
    stage.step(5);
    EXPECT_EQ(shown(), "####");
}

TEST_F(Drawing, ABarGrowsFromItsMidpoint) {
    const auto bar = put(ProgressTimer::create("none.png"));
    bar->setPicture(quarters(80));
    bar->setBar({0, 0.5f}, {1, 0});
    bar->setPercentage(25);
    EXPECT_EQ(at(28, 85), Color::red);
    EXPECT_EQ(at(32, 85), nothing);
    bar->setBar({0.5f, 0}, {1, 1});
    EXPECT_EQ(at(42, 28), Color::blue);
    EXPECT_EQ(at(38, 28), nothing);
    EXPECT_EQ(at(42, 32), nothing);
}

TEST_F(Drawing, ChildrenShowOnlyWhereTheStencilIs) {
    const auto stencil = Sprite::create(Pictures::disc(20));
    const auto clip = put(ClipNode::create(stencil));
    clip->add(Sprite::create(quarters(60)));
    EXPECT_EQ(at(40, 60), Color::red);
    EXPECT_EQ(at(33, 67), nothing);  // within the box, outside the disc
    EXPECT_EQ(at(25, 75), nothing);
    clip->setInverted(true);
    EXPECT_EQ(at(40, 60), nothing);
    EXPECT_EQ(at(33, 67), Color::red);
    EXPECT_EQ(at(25, 75), Color::red);
    EXPECT_EQ(at(75, 25), Color::white);
    clip->setInverted(false);
    stencil->setPosition(20, 0);
    EXPECT_EQ(at(35, 50), nothing);
    EXPECT_NE(at(75, 50), nothing);
}

TEST_F(Drawing, ABranchCanBecomeAPicture) {
    const auto branch = Node::create();
    const auto part = Sprite::create(quarters(20));
    part->setPosition(10, 10);
    branch->add(part);
    const auto painted = put(Sprite::create(Pictures::of(branch, {40, 40})));
    EXPECT_EQ(painted->size(), (Size{40, 40}));
    EXPECT_EQ(at(33, 47), Color::red);
    EXPECT_EQ(at(60, 60), nothing);
}

TEST_F(Drawing, AnAnimationIsKnownByItsNameAndEndsOnItsLastFrame) {
    Animation::keep("*e1", {{quarters(10), quarters(20), quarters(30)}, 0.1});
    const auto sprite = put(Sprite::create(quarters(5)));
    sprite->run(animate("*e1"));
    stage.step(0.05);
    stage.step(0.1);
    EXPECT_EQ(sprite->size().width, 20);
    stage.step(1);
    EXPECT_EQ(sprite->size().width, 30);
    EXPECT_EQ(Animation::find("*e2"), nullptr);
}

// From the first one on, nine avatars cut out by a picture, between other things, are one draw call.
TEST_F(Drawing, ClippingInterruptsNothing) {
    for (int seat = 0; seat < 9; ++seat) {
        const auto frame = put(Sprite::create(quarters(40)));
        const auto clip = ClipNode::create(Sprite::create(Pictures::disc(10)));
        clip->add(Sprite::create(quarters(20 + seat)));
        frame->add(clip);
        frame->add(ColorLayer::create(Color::yellow, {5, 5}));
    }
    stage.picture();
    EXPECT_EQ(GlCanvas::get().drawCalls(), 2);
}

}  // namespace
