/*
 * Fills a feature screen with one news panel, which is styled here and told to load once it is
 * part of the screen, and on closing has Social check for its invitation.
 */
#include "gui/pages/NewsView.h"

#include "gui/NewsPanel.h"
#include "platform/Social.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

void NewsView::init() {
    FeatureScreen::init(CFS("su_kien"));
    setClicks(false);
    // Takes 1020 parts of 1280: a window 1600 wide gives a page of 1275, with 162.5 left on either
    // side.
    const float pageWidth = size().width * 1020 / 1280;
    const auto panel = make<NewsPanel>(NewsPanel::Style{
        .listHeight = 550,
        .page = {(size().width - pageWidth) / 2, 25, pageWidth, 550},
        .back = {50, 350},
        .zoom = 0.07f,
        .shownTitle = [](const std::string& title) { return StringUtil::cutStringSpace(title, 70); },
        .address = [](const std::string& link) { return "http://" + link; }});
    add(panel);
    panel->load();
}

void NewsView::close() {
    FeatureScreen::close();
    Social::getInstance().checkShowInviteFB();
}
