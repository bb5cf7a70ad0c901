/*
 * Shows the name and gold of the player over a background. The label is created empty in init and
 * gets its text in reloadView, which initListGame calls after setting the loading bar to 100, so
 * init must run first.
 */
#include "GameListView.h"

#include "GameManager.h"
#include "engine/Label.h"
#include "util/Backgrounds.h"
#include "util/LoadingBarUtil.h"
#include "util/StringUtil.h"

void GameListView::init() {
    const Vec2 middle = Stage::current().size().middle();
    const auto background = NodeBackground::create();
    background->setPosition(middle);
    add(background);
    account_ = Label::create("", "fonts/normal_50.fnt");
    account_->setPosition(middle);
    add(account_);
}

void GameListView::initListGame() {
    LoadingBarUtil::setPercentageProgress(100);
    reloadView();
}

void GameListView::reloadView() {
    const User& user = GameManager::getInstance().user;
    account_->setText(user.name + ": " + StringUtil::formatNumber(static_cast<double>(user.gold)));
}
