/*
 * Puts up a small board where the player types a table's number, and asks the server to let them
 * join it. join() runs on ok and closes the popup, and the cross closes it without asking for
 * anything.
 */
#include "gui/lobby/FindTablePopup.h"

#include "engine/widgets/EditBox.h"
#include "gui/lobby/RenamePopup.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

void FindTablePopup::show() {
    GameViewManager::getInstance().showAbove(make<FindTablePopup>(), 22593, RenamePopup::shownTag);
}

void FindTablePopup::init() {
    OnTopObjectUtil::init();
    constexpr Size box{500, 200};
    const auto dialog = plainBoard(box);

    number_ = EditBox::create({250, 60}, "img/edit_box.png");
    number_->setPosition(150, box.height / 2);
    number_->setKind(EditBox::Kind::Number);
    number_->setPlaceholder(CFS("type_tableid"));
    number_->setFontSize(25);
    // Six digits fit an int with ease, so the number cannot overflow when join() converts it.
    number_->setLongest(6);
    dialog->add(number_);
    const auto ok = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { join(); });
    ok->setScale(0.8f);
    ok->setPosition(box.width - 0.6f * ok->size().width, box.height / 2);
    addCaption(*ok, CFS("ok"), 0.8f);
    dialog->add(ok);
    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { remove(); });
    cross->setPosition(box.width, box.height);
    dialog->add(cross);
}

void FindTablePopup::join() {
    if (number_->text().empty()) {
        DialogUtil::showMessageDialog(CFS("error_sms"));
    } else {
        SocketZq::getInstance().sendJoinTable(StringUtil::stringToInt(number_->text()));
    }
    // Closes after an empty entry too, so the player has to open the popup again for another try.
    remove();
}
