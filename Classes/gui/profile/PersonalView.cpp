/*
 * Builds the profile screen from four forms, each behind a tab, and lets the kind of account
 * decide which tabs are seen. On closing it has the lobby, or failing that the top bar, show the
 * player anew.
 */
#include "gui/profile/PersonalView.h"

#include "gui/TabRow.h"
#include "gui/profile/PersonalAvatar.h"
#include "gui/profile/PersonalForms.h"
#include "navigator/GameViewManager.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"

namespace {
// These number the tabs in the order of the addTab() calls in init(), so both must change
// together.
enum Tab { Information, Password, Avatars, Name };
}

void PersonalView::init() {
    FeatureScreen::init(CFS("personal"));
    tabs_ = TabRow::create();
    add(tabs_);
    const auto addTab = [this](const char* caption, const std::shared_ptr<Node>& form) {
        add(form);
        tabs_->add(CFS(caption), form, {});
    };
    addTab("information", make<PersonalInfo>());
    addTab("tai_khoan", make<PersonalAcc>());
    addTab("avatar", avatars_ = make<PersonalAvatar>());
    addTab("change_name", make<PersonalChangeName>());
    tabs_->setClicks(Name, false);
    tabs_->tab(Name)->setVisible(false);
    tabs_->spread(550, 10);

    if (Session::getInstance().account.social) {
        tabs_->tab(Name)->setVisible(true);
        // Has to come after spread(), which lays out the tabs: the name tab takes over the
        // password tab's place.
        tabs_->tab(Name)->setPosition(tabs_->tab(Password)->position());
        tabs_->tab(Password)->setVisible(false);
        showAvatars(false);
    }
    tabs_->press(Information);
}

void PersonalView::showAvatars(bool shown) {
    tabs_->tab(Avatars)->setVisible(shown);
    avatars_->setVisible(shown);
}

void PersonalView::close() {
    FeatureScreen::close();
    // He may have another picture now.
    const GameViewManager& screens = GameViewManager::getInstance();
    if (screens.lobbyView)
        screens.lobbyView->reloadView();
    else if (const auto bar = screens.topBar())
        bar->refreshView();
}
