/*
 * Builds a scene of fixed pictures, places and counts, the same at each call. Ground and shade are
 * added first, then seats, cards and labels, so later ones lie on top. startActions counts back
 * from the end of that order, and therefore moves labels.
 */
#include "Table.h"

#include <cmath>
#include <numbers>
#include <string>

#include "engine/scene/Actions.h"
#include "engine/scene/ClipNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/ProgressTimer.h"

namespace {

constexpr const char* suits[] = {"bich", "tep", "ro", "co"};
constexpr int seatCount = 9, cardCount = 60, labelCount = 100, actionCount = 40;

std::shared_ptr<Node> seat(int number) {
    const auto frame = Sprite::create("img/button/2_10.png");
    const Vec2 middle = frame->size().middle();
    const auto clip = ClipNode::create(Sprite::create("img/default_avatar.png"));
    clip->setPosition(middle);
    clip->add(Sprite::create("img/default_avatar.png"));
    frame->add(clip);
    for (int star = 0; star < 5; ++star) {
        const auto node = Sprite::create("img/button/icon_sansang.png");
        // Five stars, 12 apart, run from -24 to 24 around the middle.
        node->setPosition(middle + Vec2{static_cast<float>(star) * 12 - 24, -50});
        node->setScale(0.3f);
        frame->add(node);
    }
    if (number == 0) {
        const auto ring = ProgressTimer::create("img/bound_avt.png");
        ring->setPosition(middle);
        ring->setPercentage(70);
        // Order -1 puts the ring behind the frame's other children, though it is added after them.
        frame->add(ring, -1);
    }
    // Filling up to a fixed count makes the seats equally heavy: seat 0 has seven children by now
    // and gets six marks, the others have six and get seven.
    while (frame->children().size() < 13) {  // with the avatar and the frame itself fifteen
        const auto mark = NineSlice::create("img/edit_box.png", {90, 24});
        // The growing count shifts each mark by one: in seats without a ring from -76 to -82.
        mark->setPosition(middle + Vec2{0, -70 - static_cast<float>(frame->children().size())});
        frame->add(mark);
    }
    return frame;
}

}  // namespace

std::shared_ptr<Scene> fullTable() {
    const auto scene = Scene::create();
    const Vec2 middle = scene->size().middle();
    const auto ground = Sprite::create("img/pattern_bggame_Zq.png");
    ground->setTiled(true);
    ground->setSize(scene->size());
    ground->setPosition(middle);
    scene->add(ground);
    const auto shade = NineSlice::create("img/bg_gradient.png", scene->size());
    shade->setPosition(middle);
    scene->add(shade);

    for (int i = 0; i < seatCount; ++i) {
        // The seats stand 40 degrees apart on an ellipse. Seat 0 is 500 to the right of the
        // middle, seat 1 about 383 across and 167 along y.
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / seatCount;
        const auto node = seat(i);
        node->setPosition(middle + Vec2{500 * std::cos(angle), 260 * std::sin(angle)});
        scene->add(node);
    }
    for (int i = 0; i < cardCount; ++i) {
        // 13 ranks in four suits make 52 pictures; card 52 starts again with the first suit, so
        // the last eight repeat.
        const auto card =
            Sprite::create("img/card/a_" + std::to_string(i % 13 + 1) + suits[i / 13 % 4] + ".png");
        // Four rows of fifteen, the last card at 930, 460.
        card->setPosition(300 + static_cast<float>(i % 15) * 45, 220 + static_cast<float>(i / 15) * 80);
        card->setScale(0.7f);
        scene->add(card);
    }
    for (int i = 0; i < labelCount; ++i) {
        // Starting at a billion keeps each number at ten digits. Odd labels use the larger font,
        // so neighbors in drawing order differ.
        const auto label = Label::create(std::to_string(1'000'000'000 + i),
                                         i % 2 ? "fonts/normal_40.fnt" : "fonts/normal_30.fnt");
        label->setPosition(100 + static_cast<float>(i % 10) * 120, 40 + static_cast<float>(i / 10) * 65);
        label->setScale(0.5f);
        scene->add(label);
    }
    return scene;
}

// The table needs at least 40 children, or the index would wrap below zero. fullTable() has 171,
// so children 170 down to 131 move. Both halves of the movement cancel out, so nothing drifts
// away.
void startActions(Scene& table) {
    for (int i = 0; i < actionCount; ++i)
        table.children()[table.children().size() - 1 - i]->run(
            forever(sequence(moveBy(0.5, {20, 10}), moveBy(0.5, {-20, -10}))));
}
