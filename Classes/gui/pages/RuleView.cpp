/*
 * Shows either a list of games or a web page, under two tabs. The tabs, the rows of the list and
 * the back button all end in show, which sets what is visible and loads a page if it gets a path.
 * The list, the page view and the back button have to exist before the first tab is pressed,
 * because show touches all three.
 */
#include "gui/pages/RuleView.h"

#include "config/Deployment.h"
#include "engine/scene/Label.h"
#include "engine/scene/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "gui/TabRow.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/PageView.h"

namespace {

constexpr float height = 500;  // of list and page
constexpr Size rowSize{800, 100}, plateSize{800, 90};

// The order matters: the index of a touched row is used as the index into this table. The name is
// a key for CFS, and the path is appended to the host of the pages.
constexpr struct {
    const char* name;
    const char* path;
} games[]{
    {"game_binh", "/luatchoi/rule/binh_rule.html"}, {"game_lieng", "/luatchoi/lieng.html"},
    {"game_sam", "/luatchoi/rule/sam_rule.html"},   {"game_xito", "/luatchoi/rule/xito_rule.html"},
    {"game_tala", "/luatchoi/rule/tala_rule.html"}, {"game_chan", "/luatchoi/rule/chan_rule.html"},
    {"lottery", "/luatchoi/rule/xoso_rule.html"},   {"football", "/luatchoi/rule/bongda_rule.html"},
};
constexpr auto terms = "/luatchoi/dieukhoan.html";

std::shared_ptr<Node> gameRow(const std::string& name, float scale) {
    const auto label = Label::create(name, "fonts/normal_50.fnt");
    label->setScale(0.7f);
    label->setAnchor(0, 0.5f);
    label->setPosition(85, plateSize.height - 40);
    const auto plate = NineSlice::create("img/edit_box.png", plateSize);
    plate->setPosition(rowSize.middle());
    plate->add(label);
    auto row = Node::create();
    row->setSize(rowSize);
    row->setScale(scale);
    row->add(plate);
    return row;
}

}  // namespace

void RuleView::init() {
    FeatureScreen::init(CFS("game_rule"));
    setClicks(false);
    addList();
    page_ = createPageView({size().width, height});
    page_->setPosition(size().width / 2, height / 2);
    add(page_);

    const auto tabs = TabRow::create();
    tabs->add(CFS("game_rule"), nullptr, [this](bool) { show(Shown::List); });
    tabs->add(CFS("game_policy"), nullptr, [this](bool) { show(Shown::Terms, terms); });
    tabs->spread(550, 10);
    add(tabs);
    tabs->press(0);
}

void RuleView::addList() {
    // The layout is meant for a window 1280 wide. One of 1600 gives 1.25, so a list 1025 wide with
    // its rows scaled alike, while the height stays at 500.
    const float scale = size().width / 1280;
    list_ = ListView::create({820 * scale, height});
    list_->setPosition((size().width - list_->size().width) / 2, 0);
    for (const auto& game : games) list_->addRow(gameRow(CFS(game.name), scale));
    list_->onSelect([this](int index) { show(Shown::Rules, games[index].path); });
    add(list_);

    const auto back =
        ButtonUtil::createButtonWithImage("img/button/back_03.png", [this] { show(Shown::List); });
    back->setTouchMargin(back->size().width / 2, back->size().height / 2);
    back->setScale(0.7f);
    back->setPosition(list_->position().x, 530);
    add(toList_ = back);
}

// Rules and terms share one page view, so loading one replaces the other. Without a path the page
// is only hidden or shown and keeps what it had. The back button appears for rules alone; the
// terms are left through the tabs.
void RuleView::show(Shown shown, const char* path) {
    list_->setVisible(shown == Shown::List);
    page_->setVisible(shown != Shown::List);
    toList_->setVisible(shown == Shown::Rules);
    if (path) page_->load(Deployment::getInstance().pagesHost + path);
}
