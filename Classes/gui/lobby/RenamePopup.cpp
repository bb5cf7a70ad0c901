/*
 * Asks the player for a new name and sends it to the server. The popup is found by its tag on the
 * screen that shows it, which is how show, closeWithThanks and LobbyView::isChangingName agree on
 * whether it is open. Sending does not close it; that is left to closeWithThanks.
 */
#include "gui/lobby/RenamePopup.h"

#include "config/ConfigManager.h"
#include "engine/widgets/EditBox.h"
#include "network/Spending.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

void RenamePopup::show(Node& on) {
    // The tag allows one popup per screen, so asking again keeps the open one and what was typed
    // into it.
    if (!on.child(shownTag)) on.add(make<RenamePopup>(), 9, shownTag);
}

void RenamePopup::closeWithThanks(const Node& on) {
    const auto popup = on.child(shownTag);
    // With no popup open there are no thanks either, so a caller need not check first.
    if (!popup) return;
    SystemPopup::showWithContent(CFS("change_name_success"));
    popup->remove();
}

void RenamePopup::init() {
    OnTopObjectUtil::init();
    constexpr Size box{800, 400};
    const auto dialog = plainBoard(box);

    name_ = EditBox::create({350, 80}, "img/edit_box.png");
    name_->setPosition(box.middle() + Vec2{-140, 35});
    name_->setPlaceholder(CFS("acc_face_name"));
    name_->setFontSize(36);
    name_->setLongest(30);
    dialog->add(name_);

    const auto confirm = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { send(); });
    confirm->setAnchor(0.5f, 0);
    confirm->setPosition(box.middle() + Vec2{200, 0});
    addCaption(*confirm, CFS("register"), 0.8f);
    dialog->add(confirm);

    // The anchor says which edge of the label y means: with 1 the text hangs down from y = 385,
    // with 0 it stands on y = 20.
    const auto line = [&](const std::string& text, float y, float anchor) {
        const auto label = smallLabel(text);
        label->setScale(0.8f);
        label->setAnchor(0.5f, anchor);
        label->setPosition(box.width / 2, y);
        dialog->add(label);
    };
    line(CFS("reg_face_name"), box.height - 15, 1);
    line(StringUtil::fill(CFS("notice_face_name"), {ConfigManager::getInstance().bonus_gold_change_name}), 20,
         0);
}

void RenamePopup::send() {
    const std::string name = name_->text();
    // An empty name is answered with a message and not sent, and the popup stays open for another
    // try.
    if (name.empty()) return DialogUtil::showMessageDialog(CFS("transfer_gold_note"));
    Spending::ask({{"evt", "RUF"}, {"U", name}});
}
