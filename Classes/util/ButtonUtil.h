#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/widgets/Button.h"
#include "engine/widgets/CheckBox.h"

// Menu buttons. All turn grey while they are pressed.
//     const auto buy = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { onBuy(); });
//     addCaption(*buy, CFS("buy"));
namespace ButtonUtil {
using Call = std::function<void()>;
std::shared_ptr<Button> createButtonWithImage(const std::string& picture, Call onClick);
// Grey when it is disabled, too.
std::shared_ptr<Button> createButton3StateWithImage(const std::string& picture, Call onClick);
std::shared_ptr<Button> createButtonWith2State(const std::string& normal, const std::string& selected,
                                               Call onClick);
std::shared_ptr<Button> createButtonWith3State(const std::string& normal, const std::string& selected,
                                               const std::string& disabled, Call onClick);
}  // namespace ButtonUtil

std::shared_ptr<CheckBox> tickBox(bool ticksWhilePressed = false);

void playClick();  // most handlers begin with it

// Tiles, list rows and avatars: they grow while they are pressed, and what hangs in them grows too.
// Button::onPress tells of it.
namespace UIButtonUtil {
std::shared_ptr<Button> create(const std::string& normal, const std::string& pressed = {},
                               const std::string& disabled = {});
}  // namespace UIButtonUtil
