/*
 * Checks what preloading leaves in the caches: emoticon animations in either case, and the frames
 * tested for effects only when the host reports them as on. The scene needs a short run after the
 * call before the results are read.
 */
#include <gtest/gtest.h>

#include "engine/scene/Animation.h"
#include "navigator/Preload.h"
#include "support/TestClient.h"

TEST(Preload, EmoticonsAlwaysAndSkeletonsWhereThereAreEffects) {
    for (const bool effects : {false, true}) {
        TestClient client;
        client.host.answers[10] = {{10, effects ? "1" : "0"}};
        preloadResources(*client.stage.scene());
        client.stage.run(0.1);
        EXPECT_EQ(Pictures::hasFrame("play_now/01.png"), effects);

        const auto emoticon = Animation::find("*e9");
        ASSERT_TRUE(emoticon);
        ASSERT_EQ(emoticon->frames.size(), 16u);
        // Frames count from 0 but files from 01, so index 8 is 09.png. Index 9 shows that
        // two-digit numbers get no extra zero.
        EXPECT_EQ(emoticon->frames[8]->name, "emo9/09.png");
        EXPECT_EQ(emoticon->frames[9]->name, "emo9/10.png");
        ASSERT_TRUE(Animation::find("xocdia_win"));
        EXPECT_EQ(Animation::find("xocdia_win")->frames.size(), 4u);
        for (int number = 1; number <= 12; ++number)
            for (const PicturePtr& frame : Animation::find("*e" + std::to_string(number))->frames)
                EXPECT_TRUE(Pictures::hasFrame(frame->name)) << frame->name;
    }
}
