#include "util/DialogUtil.h"

#include <utility>

#include "ConfigLoader.h"
#include "engine/Stage.h"

void DialogUtil::showMessageDialog(const std::string& text, std::function<void()> onOk) {
    show(text, {{CFS("ok"), std::move(onOk)}});
}

void DialogUtil::showReconnectDialog(const std::string& text, std::function<void()> onReconnect) {
    show(text, {{CFS("re_connect"), std::move(onReconnect)}});
}

void DialogUtil::showSelectionDialog(const std::string& text, std::vector<Button> buttons) {
    show(text, std::move(buttons));
}

bool DialogUtil::isShown() {
    const auto& scene = Stage::current().scene();
    return scene && scene->child(shownTag);
}

void DialogUtil::remove() {
    if (const auto& scene = Stage::current().scene()) scene->removeTagged(shownTag);
}

void DialogUtil::show(const std::string& text, std::vector<Button> buttons) {
    const auto& scene = Stage::current().scene();
    if (!scene || isShown()) return;
    const auto dialog = make<DialogUtil>();
    dialog->text_ = text.empty() ? CFS("loi_xay_ra") : text;
    dialog->buttons_ = std::move(buttons);
    scene->add(dialog, shownZ, shownTag);
}

void DialogUtil::press(std::size_t button) {
    const auto keep = shared_from_this();
    if (button < buttons_.size() && buttons_[button].pressed) buttons_[button].pressed();
    Node::remove();
}
