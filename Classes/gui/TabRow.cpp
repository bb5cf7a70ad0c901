/*
 * Keeps a row of tab buttons and switches between the pages that belong to them. add() gives a tab
 * its index, and a press of its button comes through press() to choose(), which changes the
 * pictures, the pages and the chosen index before it runs the tab's call. Pages are held weakly,
 * so a page that has gone is simply passed over.
 */
#include "gui/TabRow.h"

#include <utility>

#include "engine/scene/Stage.h"
#include "util/ButtonUtil.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"

int TabRow::add(const std::string& caption, Vec2 centre, const std::shared_ptr<Node>& page, Call call) {
    const int index = count();
    const auto button = ButtonUtil::createButtonWithImage(look_.unlit, [this, index] { press(index); });
    button->setPosition(centre);
    addCaption(*button, caption, look_.captionScale);
    Node::add(button);
    // A page shared with the chosen tab is on show already and must stay so; any other is hidden.
    if (page) page->setVisible(chosen_ != none && tabs_[chosen_].page.lock() == page);
    tabs_.push_back({button, page, std::move(call)});
    return index;
}

int TabRow::add(const std::string& caption, const std::shared_ptr<Node>& page, Call call) {
    return add(caption, Vec2{}, page, std::move(call));
}

std::vector<Button*> TabRow::visibleTabs() const {
    std::vector<Button*> visible;
    for (const Tab& tab : tabs_)
        if (tab.button->visible()) visible.push_back(tab.button.get());
    return visible;
}

void TabRow::spread(float y, float gap) {
    const auto tabs = visibleTabs();
    // Three tabs stand at -1, 0 and 1 steps from the middle, four at -1.5, -0.5, 0.5 and 1.5.
    float fromMiddle = (1 - static_cast<float>(tabs.size())) / 2;  // in tabs
    for (Button* tab : tabs) {
        const float step = tab->size().width * tab->scale() + gap;
        tab->setPosition(Stage::current().size().width / 2 + fromMiddle++ * step, y);
    }
}

void TabRow::stretch(float y, float gap, float width) {
    const auto tabs = visibleTabs();
    // With 3 tabs, a width of 900 and buttons 200 wide, the scale is 1.5. The gaps come on top, in
    // spread().
    for (Button* tab : tabs) tab->setScale(width / static_cast<float>(tabs.size()) / tab->size().width);
    spread(y, gap);
}

void TabRow::press(int index) {
    if (clicks_ && tabs_.at(index).clicks) SoundManager::click();
    choose(index);
}

void TabRow::choose(int index) {
    // For `none` the empty tab has no button and no page, so the loop below matches nothing: it
    // turns every tab unlit and hides every page.
    const Tab lit = index == none ? Tab{} : tabs_.at(index);  // a copy: its call may add tabs
    const auto shown = lit.page.lock();
    const bool again = std::exchange(chosen_, index) == index;
    for (const Tab& tab : tabs_) {
        tab.button->setPictures(tab.button == lit.button ? look_.lit : look_.unlit);
        if (const auto page = tab.page.lock()) page->setVisible(page == shown);
    }
    // Runs last, when the row is up to date, so the call may itself choose another tab.
    if (lit.call) lit.call(again);
}
