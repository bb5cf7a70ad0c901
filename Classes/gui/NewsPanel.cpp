/*
 * Fetches the news, lists it and opens a chosen post in a web page inside the same panel. load()
 * asks the configured address, readList() turns the answer into posts, and showPosts() keeps them
 * and builds a row for each. The index of a touched row leads back to the post, whose link the
 * style's function turns into the address to load. init() has to come first, because it creates
 * the list, the page and the back button that the rest uses.
 */
#include "gui/NewsPanel.h"

#include "config/ConfigManager.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/ListView.h"
#include "util/ButtonUtil.h"
#include "util/LabelUtil.h"
#include "util/PageView.h"
#include "util/StringUtil.h"
#include "util/WebService.h"

namespace {

constexpr float listWidth = 900;
constexpr Size rowSize{800, 120}, plateSize{800, 100};
constexpr TextStyle lineStyle{.scale = 0.85f, .anchor = {0, 0.5f}, .font = "fonts/normal_30.fnt"};

// "2016-05-20 10:11:12" -> "20/05/2016". A part that is missing stays empty.
std::string dayFirst(std::string time) {
    // Year and month are cut off the front in turn, which leaves "20 10:11:12", and the time after
    // the space is dropped. With "2016-05" the second dash is missing, so the rest is taken for
    // the day and gives "05//2016".
    std::string year, month;
    for (std::string* part : {&year, &month}) {
        const std::size_t dash = time.find('-');
        if (dash == std::string::npos) return time + '/' + month + '/' + year;
        *part = time.substr(0, dash);
        time.erase(0, dash + 1);
    }
    return time.substr(0, time.find(' ')) + '/' + month + '/' + year;
}

}  // namespace

std::vector<TinTucData> TinTucData::readList(const json::Value& answer) {
    std::vector<TinTucData> posts;
    // A post without a title would be a blank row, so it is left out.
    for (const json::Value& post : json::array(answer))
        if (const std::string title = json::text(post, "title"); !title.empty())
            posts.push_back({json::textOrNumber(post, "id"), title, dayFirst(json::text(post, "time")),
                             json::text(post, "link")});
    return posts;
}

void NewsPanel::init(const Style& style) {
    style_ = style;
    list_ = ListView::create({listWidth, style.listHeight});
    list_->setPosition((Stage::current().size().width - listWidth) / 2, 0);
    list_->setBar(Color::white);
    list_->onSelect([this](int index) {
        showPage(true);
        // The row index is valid for posts_ because showPosts() fills both from the same list in
        // the same order.
        page_->load(style_.address(posts_[index].link));
    });
    add(list_);

    page_ = createPageView(style.page.size());
    page_->setAnchor(0, 0);
    page_->setPosition(style.page.x, style.page.y);
    add(page_);
    back_ = ButtonUtil::createButtonWithImage("img/button/back_03.png", [this] { showPage(false); });
    back_->setPosition(style.back);
    add(back_);
    showPage(false);
}

void NewsPanel::load() {
    getJson(this, ConfigManager::getInstance().url_news,
            [this](const json::Value& answer) { showPosts(TinTucData::readList(answer)); });
}

void NewsPanel::showPosts(std::vector<TinTucData> posts) {
    // The old rows go together with the old posts, so that no row is left whose index points to
    // another post.
    posts_ = std::move(posts);
    list_->removeRows();
    for (const TinTucData& post : posts_) list_->addRow(row(post));
}

std::shared_ptr<Node> NewsPanel::row(const TinTucData& post) const {
    const auto plate = UIButtonUtil::create("img/edit_box.png");
    plate->setStretched(plateSize);
    plate->setZoom(style_.zoom);
    // The row's middle is at 400, and 50 more puts the plate at 450, the middle of the 900 wide
    // list.
    plate->setPosition(rowSize.middle() + Vec2{50, 0});
    addLabel(*plate, style_.shownTitle(StringUtil::oneLine(post.title)), {30, 70}, lineStyle);
    addLabel(*plate, post.time, {30, 30}, lineStyle);
    auto row = Node::create();
    row->setSize(rowSize);
    row->add(plate);
    return row;
}

// The list is visible exactly when the page and its back button are not.
void NewsPanel::showPage(bool shown) {
    list_->setVisible(!shown);
    page_->setVisible(shown);
    back_->setVisible(shown);
}
