/*
 * Makes the buttons and tick boxes of the menus by setting a few switches on the engine's widgets.
 * The ButtonUtil functions take a click handler, which clickable() attaches.
 * UIButtonUtil::create() takes none, so its caller has to attach one to the button it gets.
 */
#include "util/ButtonUtil.h"

#include "util/SoundManager.h"

namespace {

std::shared_ptr<Button> clickable(std::shared_ptr<Button> button, ButtonUtil::Call onClick) {
    button->onClick(std::move(onClick));
    return button;
}

}  // namespace

std::shared_ptr<Button> ButtonUtil::createButtonWithImage(const std::string& picture, Call onClick) {
    auto button = createButton3StateWithImage(picture, std::move(onClick));
    // The one difference from createButton3StateWithImage(): when disabled, the button does not
    // turn grey, so nothing here shows the player that it is.
    button->setGreyWhenDisabled(false);
    return button;
}

std::shared_ptr<Button> ButtonUtil::createButton3StateWithImage(const std::string& picture, Call onClick) {
    return clickable(Button::create(picture), std::move(onClick));
}

std::shared_ptr<Button> ButtonUtil::createButtonWith2State(const std::string& normal,
                                                           const std::string& selected, Call onClick) {
    return clickable(Button::create(normal, selected), std::move(onClick));
}

std::shared_ptr<Button> ButtonUtil::createButtonWith3State(const std::string& normal,
                                                           const std::string& selected,
                                                           const std::string& disabled, Call onClick) {
    return clickable(Button::create(normal, selected, disabled), std::move(onClick));
}

std::shared_ptr<CheckBox> tickBox(bool ticksWhilePressed) {
    constexpr const char* tick = "img/checkbox/check_box_active.png";
    return CheckBox::create("img/checkbox/check_box_normal.png", tick, ticksWhilePressed ? tick : "");
}

void playClick() {
    SoundManager::playSFX("sounds/click.mp3");
}

std::shared_ptr<Button> UIButtonUtil::create(const std::string& normal, const std::string& pressed,
                                             const std::string& disabled) {
    auto button = Button::create(normal, pressed, disabled);
    // Growth shows the press here, so the grey has to be switched off.
    button->setGreyWhenPressed(false);
    button->setZoom(0.1f);
    return button;
}
