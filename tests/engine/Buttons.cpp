/*
 * Checks how buttons, check boxes and sliders answer a finger that presses, drags and releases.
 * The handlers write into a log, so one comparison covers both which of them spoke and in what
 * order. Changes made by code stay silent, those made by the finger are told. Some handlers and
 * tests take the widget out of the scene while it is in use.
 */
#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/Slider.h"
#include "support/TestStage.h"

namespace {

struct ButtonsTest : testing::Test {
    TestStage stage;
    std::string log;

    template <class Widget>
    std::shared_ptr<Widget> put(std::shared_ptr<Widget> widget, Vec2 position = {600, 300}) {
        widget->setPosition(position);
        stage.scene()->add(widget);
        return widget;
    }
    std::shared_ptr<Button> button() {
        const auto button = put(Button::create("img/button/btn1.png"));
        button->onClick([this] { log += "click "; });
        button->onPress([this](bool pressed) { log += pressed ? "down " : "up "; });
        return button;
    }
};

TEST_F(ButtonsTest, AClickNeedsItsFingerToComeUpOnIt) {
    const auto button = this->button();
    stage.touch(button);
    EXPECT_EQ(log, "down up click ");

    log.clear();
    // Leaving the button already lets it up, so the release elsewhere brings no click and no
    // second "up".
    stage.press({600, 300});
    stage.drag({10, 10});
    EXPECT_FALSE(button->pressed());
    stage.release({10, 10});
    EXPECT_EQ(log, "down up ");

    log.clear();
    button->setEnabled(false);
    stage.touch(button);
    EXPECT_EQ(log, "");
}

TEST_F(ButtonsTest, TouchesCountBesideThePictureToo) {
    const auto button = this->button();
    // 20 beyond the right edge: outside the picture, but inside a margin of 30.
    const Vec2 beside{600 + button->size().width / 2 + 20, 300};
    stage.touch(beside);
    EXPECT_EQ(log, "");
    button->setTouchMargin(30, 0);
    stage.touch(beside);
    EXPECT_EQ(log, "down up click ");
}

TEST_F(ButtonsTest, OneThatHasShrunkToNothingIsTouchedNowhere) {
    const auto dialog = put(Node::create());
    dialog->add(button());
    // At a scale of 0 a scene point cannot be turned back into one of the button's own. One flat
    // direction is enough for that, hence the second case.
    for (const Vec2 scale : {Vec2{0, 0}, Vec2{1, 0}}) {
        dialog->setScale(scale.x, scale.y);
        for (const Vec2 point : {Vec2{5, 5}, Vec2{600, 300}, Vec2{1200, 300}}) stage.touch(point);
        EXPECT_EQ(log, "");
    }
}

TEST_F(ButtonsTest, ItsHandlerMayCloseItsScreenAndPutAnotherInItsPlace) {
    const auto screen = put(Node::create());
    std::weak_ptr<Button> gone;
    {
        const auto button = Button::create("img/button/btn1.png");
        screen->add(button);
        gone = button;
        button->onClick([this, &gone, text = std::string("closed")] {
            // Replaces the handler while it runs. It still reads its captured text afterwards, so
            // the button has to keep the running function alive until it returns.
            gone.lock()->onClick({});
            stage.scene()->removeAll();
            log = text;
        });
    }
    stage.touch(gone.lock());
    EXPECT_EQ(log, "closed");
    stage.step(0);
    // The test still holds the screen, and with it the button. Once the screen lets go, nothing
    // else may own it.
    screen->removeAll();
    stage.step(0);
    EXPECT_TRUE(gone.expired());
}

TEST_F(ButtonsTest, CaptionsGrowWithItAndComeBackEvenWhenItIsTakenAway) {
    const auto button = this->button();
    const auto caption = Label::create("Chơi", "fonts/normal_40.fnt");
    caption->setScale(0.8f);
    button->add(caption);
    button->setZoom(0.1f);
    stage.press({600, 300});
    // The zoom is added to the caption's own scale: 0.8 + 0.1, not 0.8 times 1.1.
    EXPECT_FLOAT_EQ(caption->scale(), 0.9f);
    // Removal ends the press: the caption gets its scale back and "up" is told, but the later
    // release makes no click.
    button->remove();  // a panel that is put away and shown again later
    EXPECT_FLOAT_EQ(caption->scale(), 0.8f);
    EXPECT_FALSE(button->pressed());
    stage.release({600, 300});
    EXPECT_EQ(log, "down up ");
}

TEST_F(ButtonsTest, OnlyThePlayerMakesACheckBoxSpeak) {
    const auto box =
        put(CheckBox::create("img/checkbox/check_box_normal.png", "img/checkbox/check_box_active.png"));
    box->onChange([this](bool on) { log += on ? "on " : "off "; });
    box->setSelected(true);
    EXPECT_EQ(log, "");
    stage.touch(box);
    stage.touch(box);
    EXPECT_EQ(log, "off on ");
    EXPECT_TRUE(box->selected());
}

TEST_F(ButtonsTest, ASliderFollowsTheFingerAlsoUpright) {
    const auto slider =
        put(Slider::create("img/xito/bar_off.png", "img/xito/bar_full.png", "img/xito/point.png"));
    slider->setHighest(10);
    slider->onChange([this](int value) { log += std::to_string(value) + " "; });
    // Values above the highest are cut to it, and no change is told.
    slider->setValue(12);
    EXPECT_EQ(slider->value(), 10);
    EXPECT_EQ(log, "");

    const float half = slider->size().width / 2;
    slider->setRotation(-90);  // 0 is at the bottom now
    // The top end means 10, the value it already has, so nothing is logged. At 0.61 of the half
    // the share is 1.61 / 2, about 8; at 0.6 it is 8 again and stays silent. The last point is
    // beside and below the slider, which still follows and goes to 0.
    stage.press({600, 300 + half});
    stage.drag({600, 300 + half * 0.61f});
    stage.drag({600, 300 + half * 0.6f});
    stage.drag({900, 0});
    stage.release({900, 0});
    EXPECT_EQ(log, "8 0 ");

    slider->setEnabled(false);
    stage.touch(slider);
    EXPECT_EQ(slider->value(), 0);
    // With 0 as the highest there is no range to divide by, and the value has to stay 0.
    slider->setHighest(0);  // a single choice
    EXPECT_EQ(slider->value(), 0);
}

}  // namespace
