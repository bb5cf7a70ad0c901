/*
 * Turns a Situation into the visibility of three buttons and lets at most one of them beckon. The
 * buttons are made without a click handler, which their owner adds.
 */
#include "gui/shed/ShedPanel.h"

#include "engine/scene/Stage.h"
#include "gui/table/Seating.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Motion.h"

void ShedPanel::init() {
    // 0.9 in a window 960 wide, 1 in one of 1280. addButton() reads it, so it is set first.
    scale_ = 0.9f + (Stage::current().size().width - 960) / 3200;
    pass = addButton(CFS("tienlen_boluot"), 0.46f);
    deselect = addButton(CFS("tienlen_bochon"), 0.67f);
    play = addButton(CFS("tienlen_danhbai"), 0.88f);
    show({});
}

std::shared_ptr<Button> ShedPanel::addButton(const std::string& caption, float x) {
    const auto button = ButtonUtil::createButtonWithImage("img/button/btn1.png", {});
    addCaption(*button, caption, 0.76f, "fonts/normal_50.fnt");
    button->setScale(scale_);
    return put(*this, button, inWindow(x, 0.06f));
}

void ShedPanel::show(const Situation& now) {
    pass->setVisible(now.onTurn && now.mayPass);
    deselect->setVisible(now.selected);
    // The hint only proposes: who raises a card may play it.
    play->setVisible(now.onTurn && !now.useless && (now.selected || !now.beaten));
    // Beaten comes before selected: then pass beckons even if a card is raised.
    setBeckoning(!now.onTurn ? nullptr : now.beaten ? pass : now.selected ? play : nullptr);
}

void ShedPanel::setBeckoning(const std::shared_ptr<Button>& button) {
    // show() runs at every change, and a button that beckons already is not started anew.
    if (button == beckoning_) return;
    if (beckoning_) calm(*beckoning_, scale_);
    beckoning_ = button;
    if (beckoning_) beckon(*beckoning_, scale_, 0.2f);
}
