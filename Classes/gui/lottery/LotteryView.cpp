/*
 * Puts the lottery's four pages under a row of tabs and fetches their data from the web. init
 * builds the pages first, because each tab is given the page it shows. Three tabs also carry a
 * call that loads JSON through load and passes it to the page's reload; the introduction is fixed
 * text and loads nothing. refresh loads the player's bets, both for their tab and when a bet was
 * taken.
 */
#include "gui/lottery/LotteryView.h"

#include "config/Deployment.h"
#include "gui/TabRow.h"
#include "gui/lottery/LotteryBet.h"
#include "gui/lottery/LotteryParts.h"
#include "gui/lottery/LotteryResult.h"
#include "gui/lottery/LotteryTop.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/WebService.h"

namespace {

std::shared_ptr<Node> introduction() {
    const auto page = Node::create();
    addLabel(*page, CFS("xoso_top_title"), {across(640), 480},
             {.scale = 1, .color = LotteryParts::headingColor});
    addLabel(*page, CFS("xoso_tutorial"), {across(640), 250}, {.scale = 0.8f, .width = across(1200)})
        ->setAlign(Align::Left);
    return page;
}

}  // namespace

void LotteryView::init() {
    FeatureScreen::init(CFS("lottery"));
    const auto results = make<LotteryResult>();
    bets_ = make<LotteryBet>();
    const auto howTo = introduction();
    const auto winners = make<LotteryTop>();
    const auto tabs = TabRow::create();
    for (const auto& part :
         std::initializer_list<std::shared_ptr<Node>>{results, bets_, howTo, winners, tabs})
        add(part);

    tabs->add(CFS("ket_qua"), results, [this, results](bool) {
        // The page is held by shared pointer in both calls, so it still exists when the answer
        // arrives. bets_ is a member instead, because refresh needs it outside the tabs too.
        load("/xoso.html", [results](const json::Value& draw) {
            results->reload(json::text(draw, "D"), json::text(draw, "KQ"));
        });
    });
    tabs->add(CFS("dat_cuoc"), bets_, [this](bool) { refresh(); });
    tabs->add(CFS("gioi_thieu"), howTo, {});
    tabs->add(CFS("top_game"), winners, [this, winners](bool) {
        load("/xoso_history_win.html", [winners](const json::Value& list) { winners->reload(list); });
    });
    tabs->spread(550, 10);
    tabs->choose(0);
}

void LotteryView::refresh() {
    // The list belongs to one player, so the address carries the user's id; the draw and the
    // winners are the same for everybody.
    load("/xoso_history.html?uid=" + std::to_string(GameManager::getInstance().user.id),
         [this](const json::Value& list) { bets_->reload(list); });
}

void LotteryView::load(const std::string& path, std::function<void(const json::Value&)> show) {
    getJson(this, Deployment::getInstance().pagesHost + path, std::move(show));
}
