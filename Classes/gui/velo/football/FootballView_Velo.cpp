/*
 * Builds the football screen: lists under a row of tabs, with the contest lists sharing one page
 * behind a selector. Opening a tab or choosing a contest leads to need(), which asks the server
 * for that list; the answer comes back through receive(), which notes it in came_ and fills the
 * rows. A click on the odds there leads to openBet(). The lists and the contest page must exist
 * before addTabs(), which ties each to its tab.
 */
#include "gui/velo/football/FootballView_Velo.h"

#include <algorithm>

#include "gui/TabRow.h"
#include "gui/velo/football/BetDialog.h"
#include "gui/velo/football/FootballRows.h"
#include "gui/velo/football/GuessSelector.h"
#include "network/SocketZq.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/ProgressUtil.h"

using enum FootballList;

namespace {

// In the order of the selector's captions, whose index picks from it; index 2 is ThisWeek.
constexpr FootballList contests[]{LastWeek, LastMonth, ThisWeek, ThisMonth};
constexpr int firstContestShown = 2, matchesTab = 0;

// One half, and its mirror image.
std::shared_ptr<Node> pitch() {
    const auto both = Node::create();
    for (const float side : {-1.f, 1.f}) {
        const auto half = put(*both, Sprite::create("img/football/bg1.png"), {across(side * 320), 0});
        half->setScale(across(1), 1);
        half->setFlippedX(side > 0);
    }
    return both;
}

}  // namespace

void FootballView_Velo::init() {
    FeatureScreen::init(CFS("1003"), pitch());
    setName("BONGDA");
    for (const FootballList kind : {Matches, OwnBets, Top})
        add(lists_[kind] = FootballRows::createList(kind));
    addTabs(addContest());
    need(Matches);
}

std::shared_ptr<Node> FootballView_Velo::addContest() {
    const auto page = put(*this, Node::create(), {});
    for (const FootballList kind : contests) page->add(lists_[kind] = FootballRows::createList(kind));
    selector_ = make<GuessSelector>(std::vector{CFS("week_ago"), CFS("month_ago"), CFS("week"), CFS("month")},
                                    [this](int index) { showContest(contests[index]); });
    put(*page, selector_, {size().width / 2, size().height - headerHeight - 30.8f});
    return page;
}

// They stand in the header, and share what the title leaves of it.
void FootballView_Velo::addTabs(const std::shared_ptr<Node>& contest) {
    tabs_ = put(*this, TabRow::create({.captionScale = 0.8f}), {});
    tabs_->setClicks(false);
    tabs_->add(CFS("live_foot"), lists_[Matches], [this](bool) { need(Matches); });
    tabs_->add(CFS("history_foot"), lists_[OwnBets], [this](bool) { need(OwnBets); });
    tabs_->add(CFS("top_football"), lists_[Top], [this](bool) { need(Top); });
    tabs_->add(CFS("lb_du_doan"), contest, [this](bool) { selector_->choose(firstContestShown); });

    constexpr float from = 390, gap = 3;
    // In a window 1280 wide each tab gets (1280 - 10 - 390) / 4 = 220, and the first is centred at
    // 500.
    const float each = (size().width - 10 - from) / static_cast<float>(tabs_->count());
    for (int i = 0; i < tabs_->count(); ++i) {
        Button& tab = *tabs_->tab(i);
        tab.setScale(std::min(screenScale(), (each - gap) / tab.size().width));
        tab.setPosition(from + (static_cast<float>(i) + 0.5f) * each, size().height - headerHeight / 2 + 7);
    }
}

void FootballView_Velo::showContest(FootballList chosen) {
    for (const FootballList kind : contests) lists_[kind]->setVisible(kind == chosen);
    need(chosen);
}

void FootballView_Velo::need(FootballList kind) {
    // Only an answer counts as having come, so a tab opened again while waiting sends the request
    // again.
    if (came_.contains(kind) && kind != OwnBets) return;
    ProgressUtil::show(Wait::Football);
    SocketZq::getInstance().sendService({{"evt", "datafootball"}, {"type", static_cast<int>(kind)}});
}

void FootballView_Velo::receive(int type, const json::Value& entries) {
    ProgressUtil::close(Wait::Football);
    const auto kind = static_cast<FootballList>(type);
    // The number should be one that need() sent; an unknown one ends here, before lists_[kind]
    // could add an empty entry.
    if (!lists_.contains(kind)) return;
    // Noted even if the entries are no array, so such a list is not asked for again, own bets
    // excepted.
    came_.insert(kind);
    if (entries.IsArray())
        FootballRows::fill(*lists_[kind], kind, entries,
                           [this](const structLive& match, int outcome) { openBet(match, outcome); });
    // Matches is in came_ by now, so a need(Matches) from choosing the tab sends nothing.
    if (kind == Matches) tabs_->choose(matchesTab);
}

void FootballView_Velo::openBet(const structLive& match, int outcome) {
    add(make<BetDialog>(match, outcome), 1);
}
