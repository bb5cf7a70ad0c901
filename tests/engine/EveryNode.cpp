#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/ClipNode.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/Particles.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/RichText.h"
#include "engine/scene/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ListView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/WebView.h"
#include "places/Places.h"
#include "support/TestStage.h"

namespace {

constexpr const char *card = "img/card/a_10co.png", *avatar = "img/default_avatar.png",
                     *font = "fonts/arial.ttf";

// A sheet of samples with their names below.
class Samples {
public:
    explicit Samples(std::shared_ptr<Node> on) : on_(std::move(on)) {}

    // Its middle can be found by the name later.
    template <class T>
    std::shared_ptr<T> add(const std::string& name, std::shared_ptr<T> node) {
        constexpr int columns = 8;
        constexpr float width = 160, height = 175, room = 130;
        const int index = static_cast<int>(places_.size());
        const Vec2 place{width * (static_cast<float>(index % columns) + 0.5f),
                         720 - height * (static_cast<float>(index / columns) + 0.45f)};
        places_[name] = place;
        const Size size = node->size();
        node->setScale(std::min(node->scale(), room / std::max({size.width, size.height, 1.f})));
        node->setPosition(place);
        on_->add(node);
        const auto caption = Label::create(name, font, 18);
        caption->setPosition(place - Vec2{0, 80});
        on_->add(caption);
        return node;
    }
    Vec2 operator[](const std::string& name) const { return places_.at(name); }

private:
    std::shared_ptr<Node> on_;
    std::map<std::string, Vec2> places_;
};

void addPictures(Samples& samples) {
    const auto tinted = samples.add("tinted, turned", Sprite::create(card));
    tinted->setColor(Color::grey);
    tinted->setRotation(20);
    samples.add("mirrored", Sprite::create(card))->setFlippedX(true);
    samples.add("half there", Sprite::create(avatar))->setOpacity(100);
    const auto tiled = Sprite::create("img/pattern_bggame_Zq.png");
    tiled->setTiled(true);
    tiled->setSize({130, 110});
    samples.add("tiled", tiled);
    samples.add("9-slice", NineSlice::create("img/dialog.png", {130, 90}));
    samples.add("disc", Sprite::create(Pictures::disc(50)))->setColor(Color::orange);
    const auto light = samples.add("added light", Sprite::create(avatar));
    const auto glow = Sprite::create(Pictures::disc(40));
    glow->setColor({90, 90, 0});
    glow->setBlend(Blend::Add);
    glow->setPosition(light->size().middle());
    light->add(glow);
    samples.add("missing", Sprite::create("img/nowhere.png"));
}

void addEffects(Samples& samples) {
    const auto ring = samples.add("ring", ProgressTimer::create("img/bound_avt.png"));
    ring->setColor(Color::green);
    ring->run(progressFromTo(1, 0, 100));
    const auto bar = samples.add("bar", ProgressTimer::create("img/loading_bar1.png"));
    bar->setBar({0, 0.5f}, {1, 0});
    bar->setPercentage(60);
    samples.add("clipped", ClipNode::create(Sprite::create(Pictures::disc(45))))->add(Sprite::create(avatar));
    const auto hole = samples.add("clipped out", ClipNode::create(Sprite::create(Pictures::disc(30))));
    hole->setInverted(true);
    hole->add(Sprite::create(avatar));
    const auto branch = Node::create();
    branch->add(Sprite::create(card));
    branch->add(Sprite::create(avatar));
    samples.add("painted", Sprite::create(Pictures::of(branch, {100, 100})));
    ASSERT_TRUE(Pictures::loadSheet("anim/emoticons/emo1/emo1.plist"));
    Animation::keep("*e1", {{Pictures::frame("emo1/01.png"), Pictures::frame("emo1/20.png")}, 0.1});
    samples.add("animation", Sprite::fromFrame("emo1/01.png"))->run(animate("*e1"));
    const auto skeleton = Skeleton::create("spine/egg.json", "spine/egg.atlas");
    skeleton->setScale(0.5f);
    samples.add("skeleton", skeleton)->play("animation", true);
    const auto particles = Particles::create("img/Roulette/money.plist");
    particles->setScale(0.25f);
    samples.add("particles", particles);
}

void addTexts(Samples& samples) {
    samples.add("bitmap font", Label::create("1.250.000", "fonts/normal_40.fnt"));
    samples.add("TrueType", Label::create("Tiến lên\nmiền Nam", font, 28))->setAlign(Align::Center);
    const auto rich = RichText::create();
    rich->setFont(font, 28);
    rich->addText("rich ", Color::yellow);
    rich->addText("text", Color::green);
    samples.add("rich text", rich);
}

void addWidgets(Samples& samples) {
    samples.add("button", Button::create("img/button/2_10.png"));
    samples.add("disabled", Button::create("img/button/2_10.png"))->setEnabled(false);
    samples.add("check box", CheckBox::create("img/edit_box.png", "img/button/icon_sansang.png"))
        ->setSelected(true);
    samples
        .add("slider",
             Slider::create("img/loading_bar.png", "img/loading_bar1.png", "img/button/icon_sansang.png"))
        ->setValue(40);
    samples.add("edit box", EditBox::create({130, 50}, "img/edit_box.png"))->setPlaceholder("Tên");
    const auto list = ListView::create({130, 110});
    for (int i = 0; i < 5; ++i) list->addRow(NineSlice::create("img/edit_box.png", {130, 40}));
    list->setAnchor(0.5f, 0.5f);
    samples.add("list", list);
    samples.add("web view", WebView::create({130, 100}, {"failed", "browser"}));
}

// For the eye: build/gallery/every-node.png.
TEST(EveryNode, IsDrawn) {
    TestStage stage;
    const auto ground = ColorLayer::create(Color::white);
    ground->setGradient({40, 90, 120}, {15, 30, 50});
    stage.scene()->add(ground);
    Samples samples(stage.scene());
    addPictures(samples);
    addEffects(samples);
    addTexts(samples);
    addWidgets(samples);
    stage.step(0);
    stage.run(0.8);

    const Pixels shown = stage.picture();
    const auto folder = places::source() / "build/gallery";
    std::filesystem::create_directories(folder);
    ASSERT_TRUE(shown.savePng(folder / "every-node.png"));
    const auto at = [&](const std::string& name, float x, float y) {
        const Vec2 place = samples[name] + Vec2{x, y};
        const auto* pixel = shown.at(static_cast<int>(place.x), 719 - static_cast<int>(place.y));
        return Color{pixel[0], pixel[1], pixel[2]};
    };
    const auto dark = [](Color color) { return color.r <= 40 && color.g <= 90 && color.b <= 120; };
    EXPECT_EQ(at("disc", 0, 0), Color::orange);
    EXPECT_FALSE(dark(at("clipped", 0, 0)));
    EXPECT_TRUE(dark(at("clipped", 40, 40)));
    EXPECT_TRUE(dark(at("clipped out", 0, 0)));
    EXPECT_FALSE(dark(at("clipped out", 40, 40)));
    EXPECT_GT(at("added light", 0, 0).r, at("half there", 0, 0).r);
    EXPECT_FALSE(dark(at("painted", 0, 0)));
    EXPECT_FALSE(dark(at("list", 0, 40)));
    EXPECT_TRUE(dark(at("list", 0, -60)));  // its rows end with it
}

}  // namespace
