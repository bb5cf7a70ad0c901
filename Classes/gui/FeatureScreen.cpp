/*
 * Builds the common frame of a full window, with background, header, back button and title, and
 * takes it down again. The back button and the back key both lead to close(), which removes the
 * window, tells GameViewManager and then calls what returnTo() was given.
 */
#include "gui/FeatureScreen.h"

#include "engine/scene/Label.h"
#include "navigator/GameViewManager.h"
#include "util/Backgrounds.h"
#include "util/ButtonUtil.h"
#include "util/SoundManager.h"

void FeatureScreen::init(const std::string& title, std::shared_ptr<Node> background) {
    OnTopObjectUtil::init();
    onBack({.released = [this] { close(); }});

    // The background, the header and the button's frame go to -1, behind whatever a screen adds at
    // the usual depth.
    if (!background) background = NodeBackground::create();
    background->setPosition(size().middle());
    add(background, -1);
    const auto header = NineSlice::create("img/top.png", {size().width, headerHeight});
    header->setPosition(size().width / 2, size().height - headerHeight / 2);
    add(header, -1);

    const auto frame = NineSlice::create("img/button/btn1_33.png");
    frame->setScale(79 / frame->size().height);
    frame->setPosition(frame->size().width / 2 + 15, header->position().y + 7);
    add(frame, -1);
    const auto back = ButtonUtil::createButtonWithImage("img/button/back_03.png", [this] { close(); });
    back->setTouchMargin(back->size().width / 2, back->size().height / 2);
    back->setPosition(frame->position());
    add(back);

    const auto plate = NineSlice::create("img/gold_03.png");
    plate->setPosition(frame->position() + Vec2{(frame->size().width + plate->size().width) / 2 + 10, 0});
    add(plate);
    const auto label = Label::create(title, "fonts/normal_60.fnt");
    label->setScale(0.65f);
    label->setPosition(plate->size().middle() + Vec2{0, 3});
    // The label is a child of the plate, so its position counts from the plate and not from the
    // window.
    plate->add(label);
}

void FeatureScreen::close() {
    // A window that is already gone has no parent. Without this test a second call would go back,
    // and call returnTo_, twice.
    if (!parent()) return;
    if (clicks_) SoundManager::click();
    remove();
    GameViewManager::getInstance().backFromAbove();
    // Comes last, so that what it opens lies above a view that has already been restored.
    if (returnTo_) returnTo_();
}
