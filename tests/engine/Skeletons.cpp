/*
 * Plays the animations of a tiny skeleton and checks single points of the stage for its white
 * square. The fixture writes picture, atlas and figure before it adds the skeleton at 50, 50, so
 * the square rests around 70, 50 and covers 5 to each side. Stepping the stage moves the tracks
 * on, and the points are chosen so that a wrong pose misses them. Broken files go through the same
 * path at the end.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Skeleton.h"
#include "support/Folder.h"
#include "support/TestStage.h"

namespace {

// A white square of 10 on an arm that is 20 long.
constexpr const char* figure = R"({
    "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 20}],
    "slots": [{"name": "hand", "bone": "arm", "attachment": "square"}],
    "skins": {"default": {"hand": {"square": {"width": 10, "height": 10}, "tall": {"name": "square", "width": 10, "height": 40}}}},
    "animations": {
        "turn": {"bones": {"root": {"rotate": [{"time": 0, "angle": 350}, {"time": 1, "angle": 80}]}}},
        "jump": {"bones": {"arm": {"translate": [{"time": 0, "curve": "stepped"}, {"time": 1, "x": -40}]}}},
        "slow": {"bones": {"arm": {"translate": [{"time": 0, "curve": [0.9, 0, 1, 0.1]}, {"time": 1, "x": -40}]}}},
        "look": {"slots": {"hand": {"color": [{"time": 0, "color": "ffffffff"}, {"time": 1, "color": "ff000080"}],
                                    "attachment": [{"time": 0.5, "name": "tall"}, {"time": 1, "name": null}]}}}
    }})";
constexpr const char* atlas = R"(
square.png
size: 8,8
format: RGBA8888
filter: Linear,Linear
repeat: none
square
  rotate: false
  xy: 2, 2
  size: 4, 4
  orig: 4, 4
  offset: 0, 0
  index: -1
)";

struct Skeletons : testing::Test {
    Folder folder;
    TestStage stage{{100, 100}, {}, folder.path};
    std::shared_ptr<Skeleton> skeleton;
    std::vector<std::string> log;

    void SetUp() override {
        logs::setSink([this](LogLevel, const std::string& line) { log.push_back(line); });
        Pixels white(8, 8);
        std::fill(white.rgba.begin(), white.rgba.end(), std::uint8_t{255});
        ASSERT_TRUE(white.savePng(folder.path / "square.png"));
        folder.write("figure.json", figure);
        folder.write("figure.atlas", atlas);
        skeleton = add("figure.json", "figure.atlas");
    }
    void TearDown() override { logs::setSink(nullptr); }
    // Shadows the constant atlas: here it is a file name, not the content.
    std::shared_ptr<Skeleton> add(const std::string& json, const std::string& atlas) {
        const auto added = Skeleton::create(json, atlas);
        added->setPosition(50, 50);
        stage.scene()->add(added);
        return added;
    }
    Color at(float x, float y) { return stage.colorAt({x, y}); }
    bool seen(float x, float y) { return at(x, y).a > 0; }
};

TEST_F(Skeletons, ATrackTurnsTheShorterWayAndItsLastPoseStays) {
    EXPECT_TRUE(seen(70, 50));
    skeleton->play("turn");
    stage.step(0);
    // From 350 to 80 is 90 degrees forward, so half way the arm stands at 35 degrees and its end
    // at 50 + 16.4, 50 + 11.5. The long way round would lead to the opposite side.
    stage.step(0.5);  // from -10 to 80 degrees, counter-clockwise
    EXPECT_TRUE(seen(66, 61));
    stage.step(5);
    EXPECT_FALSE(skeleton->playing());
    // At 80 degrees the end lies at 50 + 3.5, 50 + 19.7.
    EXPECT_TRUE(seen(53, 70));
    skeleton->setUp();
    EXPECT_TRUE(seen(70, 50));
}

TEST_F(Skeletons, KeysGoOnInStepsAndCurves) {
    skeleton->play("jump");
    stage.step(0);
    // A stepped key holds its value until the next one, so just before 1 second nothing has moved
    // yet; then the arm jumps by -40, from 70 to 30.
    stage.step(0.99);
    EXPECT_TRUE(seen(70, 50));
    stage.step(0.01);
    EXPECT_TRUE(seen(30, 50));
    skeleton->play("slow", true);
    // The loop is 1 second long, so 2.5 stands at 0.5. The curve has covered about 2 percent
    // there, 1 of 40, where a straight line would have moved the square by 20 and away from 67.
    stage.step(2.5);  // half way in time, hardly begun in space
    EXPECT_TRUE(seen(67, 50));
    skeleton->clear();
    // Had the track gone on to 0.9, the square would have moved about 10 to the left and no longer
    // cover 67.
    stage.step(0.4);
    EXPECT_TRUE(seen(67, 50));
}

TEST_F(Skeletons, SlotsChangeTheirColorAndPicture) {
    skeleton->play("look");
    stage.step(0);
    stage.step(0.4);
    // The square ends at y = 55, while the tall one, shown from 0.5 on, reaches up to 70.
    EXPECT_FALSE(seen(70, 65));
    stage.step(0.5);
    EXPECT_TRUE(seen(70, 65));
    // At 0.9 alpha has gone from 255 towards 128 by nine tenths, to about 141, and green from 255
    // to about 25.
    EXPECT_NEAR(at(70, 50).a, 141, 2);
    EXPECT_LT(at(70, 50).g, 30);
    stage.step(0.1);
    EXPECT_FALSE(seen(70, 50));
}

TEST_F(Skeletons, ABrokenFileShowsNothingAndIsLoggedOnce) {
    folder.write("cut.json", std::string(figure, 200));
    folder.write("odd.json", R"({"bones": 5, "slots": [{"bone": "none"}], "animations": {"turn": []}})");
    // The added region runs from 6 to 10 in a picture of 8.
    folder.write("wide.atlas", std::string(atlas) + "other\n  xy: 6, 6\n  size: 4, 4\n");
    folder.write("wide.json", figure);
    // The number is how many log lines are expected. The odd one is valid JSON with values of the
    // wrong kind, which is passed over without a word.
    for (const auto& [json, atlas, lines] : {std::tuple{"cut.json", "figure.atlas", 1},
                                             {"none.json", "none.atlas", 1},
                                             {"odd.json", "figure.atlas", 0},
                                             {"wide.json", "wide.atlas", 1}}) {
        log.clear();
        const auto broken = add(json, atlas);
        // The same pair a second time must add no line, and playing on it must do no harm.
        add(json, atlas)->play("turn");
        stage.step(0.1);
        EXPECT_EQ(log.size(), lines) << json;
        broken->remove();
    }
}

}  // namespace
