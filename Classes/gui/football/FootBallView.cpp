/*
 * Sets up the football screen: three panels with a tab for each, where a tab's callback makes its
 * panel load its list. The ranking has two lists, and showRanking() keeps the flag, the caption
 * and the query for them in step.
 */
#include "gui/football/FootBallView.h"

#include "gui/TabRow.h"
#include "gui/football/FootballPanel.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

void FootBallView::init() {
    // The toggle must exist before any tab can call showRanking(), which writes to its caption.
    FeatureScreen::init(CFS("football"));
    const auto matches = make<FootballPanel>(FootballPanel::Kind::Matches);
    const auto ownBets = make<FootballPanel>(FootballPanel::Kind::OwnBets);
    ranking_ = make<FootballPanel>(FootballPanel::Kind::Ranking);
    for (const auto& page : {matches, ownBets, ranking_}) add(page);
    addPeriodToggle();

    const auto tabs = TabRow::create();
    add(tabs);
    tabs->add(CFS("live_foot"), matches, [matches](bool) { matches->load("?type=1"); });
    tabs->add(CFS("history_foot"), ownBets, [ownBets](bool) {
        ownBets->load("?uid=" + std::to_string(GameManager::getInstance().user.id));
    });
    // Choosing this tab goes back to the month, whatever the toggle showed before.
    tabs->add(CFS("top_foot"), ranking_, [this](bool) { showRanking(true); });
    tabs->spread(550, 10);
    tabs->choose(0);
}

void FootBallView::addPeriodToggle() {
    // Hangs in the ranking's own header, and so belongs to that page alone.
    Node& header = ranking_->header();
    const auto toggle =
        ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { showRanking(!isMonth_); });
    toggle->setStretched({across(119), toggle->size().height});
    put(header, toggle, {across(1130), header.size().height / 2});
    period_ = addCaption(*toggle, CFS("month"), 0.7f);
}

void FootBallView::showRanking(bool ofMonth) {
    isMonth_ = ofMonth;
    period_->setText(CFS(ofMonth ? "month" : "week"));
    ranking_->load(ofMonth ? "?type=3" : "?type=2");
}
