/*
 * Follows a particle fountain from its start to its removal from the scene, then adds one whose
 * description does not exist. Description and dot picture are written to the folder that the stage
 * is given, before create asks for them by bare name. Stepping the stage moves time on, and
 * colorAt reads back what is drawn.
 */
#include "engine/scene/Particles.h"

#include <gtest/gtest.h>

#include "support/Folder.h"
#include "support/TestStage.h"

namespace {

TEST(ParticlesTest, AFountainFliesFallsAndGoes) {
    const Folder folder;
    TestStage stage{{100, 100}, {}, folder.path};
    std::string keys;
    for (const auto& [key, value] :
         std::initializer_list<std::pair<const char*, double>>{{"maxParticles", 50},
                                                               {"duration", 0.5},
                                                               {"particleLifespan", 1},
                                                               {"angle", 90},
                                                               {"speed", 40},
                                                               {"startParticleSize", 6},
                                                               {"finishParticleSize", -1},
                                                               {"gravityy", -80},
                                                               {"sourcePositionx", 20},
                                                               {"sourcePositiony", 30},
                                                               {"startColorRed", 1},
                                                               {"startColorAlpha", 1},
                                                               {"finishColorRed", 1},
                                                               {"finishColorAlpha", 1},
                                                               {"blendFuncSource", 770},
                                                               {"blendFuncDestination", 771}})
        keys += std::string("<key>") + key + "</key><real>" + std::to_string(value) + "</real>";
    folder.write("fire.plist", "<plist><dict>" + keys +
                                   "<key>textureFileName</key><string>dot.png</string></dict></plist>");
    Pixels dot(4, 4);
    std::fill(dot.rgba.begin(), dot.rgba.end(), std::uint8_t{255});
    ASSERT_TRUE(dot.savePng(folder.path / "dot.png"));

    const auto fountain = Particles::create("fire.plist");
    // Comes on top of the source in the description: 20, 30 and 30, 0 make 50, 30, which is why
    // the colors are read at x = 50.
    fountain->setSource({30, 0});
    fountain->removeWhenDone();
    stage.scene()->add(fountain);
    stage.step(0);
    // With speed 40 and gravity -80 a particle stands 40t - 40t² above its source, at most 10 at t
    // = 0.5.
    stage.run(0.5);
    // Up to 10 above where they start, from then on down again.
    EXPECT_EQ(stage.colorAt({50, 36}), Color::red);
    EXPECT_EQ(stage.colorAt({50, 50}).a, 0);
    // Particles start during 0.5 seconds and live for 1, so the last one goes at about 1.5. At 1.4
    // the fountain must still be in the scene, at 1.6 it must have left.
    stage.run(0.9);
    EXPECT_EQ(fountain->parent(), stage.scene().get());
    stage.run(0.2);
    EXPECT_EQ(fountain->parent(), nullptr);

    const auto none = Particles::create("none.plist");
    stage.scene()->add(none);
    stage.run(0.1);
    stage.colorAt({0, 0});
}

}  // namespace
