/*
 * Shows a ranking as tabs above one list that all its tabs share. Pressing a tab empties the list
 * and asks for new lines, either from a web address or from the game server, whose answer comes in
 * through onRefresh(). Both ways end in show(), which drops an answer for a tab no longer chosen
 * and otherwise builds a row for each player. The first three rows get badges and other colours.
 */
#include "gui/ranking/Leaderboard.h"

#include "config/Avatars.h"
#include "engine/scene/Label.h"
#include "engine/widgets/ListView.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/PageView.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"
#include "util/WebService.h"

namespace {

constexpr int medals = 3;
constexpr float lineHeight = 100, avatarWidth = 90, pageHeight = 500;

// The columns of a line, whether it holds headings or a player.
struct Columns {
    std::shared_ptr<Label> rank, name, figure;
};

Columns write(Node& line, const std::string& rank, const std::string& name, const std::string& figure,
              const char* figureFont) {
    const auto put = [&line](const std::string& text, const char* font, float x, int z = 0) {
        auto label = Label::create(text, font);
        label->setScale(0.75f);
        label->setPosition(x, lineHeight / 2 + 3);
        line.add(label, z);
        return label;
    };
    const float width = line.size().width;
    Columns columns{put(rank, "fonts/normal_40.fnt", 0.06f * width),
                    put(name, "fonts/normal_40.fnt", 0.3f * width), put(figure, figureFont, width - 162, 2)};
    columns.name->setAnchor(0, 0.5f);
    return columns;
}

void honour(Node& line, const Columns& columns, int rank, const Ranking& ranking) {
    const float width = line.size().width;
    if (0.3f * width + 1.1f * columns.name->boundingBox().width > width - 323)
        ranking.shortenBest(*columns.name);
    columns.name->setColor(Color::yellow);
    columns.figure->setColor(ranking.bestFigureColor);

    const auto badge = [&line](int number) {
        auto sprite = Sprite::create("img/tb_" + std::to_string(number) + ".png");
        line.add(sprite, 1);
        return sprite;
    };
    // Lies at z 1 over the written rank, which has z 0.
    badge(rank)->setPosition(0.06f * width, lineHeight / 2);
    if (!ranking.bestHaveRibbons) return;
    // The ribbons' pictures are numbered on from the badges': rank 1 has badge 1 and ribbon 4,
    // rank 3 has badge 3 and ribbon 6.
    const auto ribbon = badge(rank + medals);
    ribbon->setPosition(width - ribbon->size().width / 2, lineHeight / 2);
}

// --- What lies around the list. Both return where the list is to stand.

Rect addHeadings(Node& page, float window, const std::string& figure) {
    const auto board = NineSlice::create("img/chat/board_chat.png", {0.8f * window, lineHeight});
    board->setPosition(window / 2, 450);
    page.add(board);
    const auto rule = NineSlice::create("img/2_03.png");
    rule->setSize({board->size().width, rule->size().height});
    rule->setPosition(board->size().width / 2, 0);
    board->add(rule);
    write(*board, CFS("stt"), CFS("tai_khoan"), figure, "fonts/normal_40.fnt");
    // The list ends at 400, where the heading board begins: its middle is at 450 and it is 100
    // high.
    return {0.075f * window, 0, 0.88f * window, 400};
}

Rect addBoard(Node& screen, float window) {
    const auto board = Sprite::create("img/napthe/bg.png");
    board->setScale(window / 1280, 1.08f);
    board->setAnchor(0, 0);
    screen.add(board, -1);
    // The bounding box is used because it includes the scale; size() would leave out the
    // stretching done above.
    return {0.075f * window, 20, 0.88f * window, 0.9f * board->boundingBox().height};
}

}  // namespace

void Leaderboard::init(Rankings::Board board) {
    // Comes first, since the title, the layout and the tabs are all read from it.
    ranking_ = Rankings::of(board);
    FeatureScreen::init(ranking_.title);
    setClicks(false);

    const float width = size().width;
    const bool onBoard = ranking_.figureHeading.empty();
    const auto lists = Node::create();
    add(lists);
    const Rect place = onBoard ? addBoard(*this, width) : addHeadings(*lists, width, ranking_.figureHeading);
    list_ = ListView::create(place.size());
    list_->setPosition(place.x, place.y);
    if (!onBoard) list_->setBar(Color::white);
    lists->add(list_, -1);

    std::shared_ptr<WebView> introduction;
    if (ranking_.introduction) {
        // On the board the page is a little narrower than the window: 1240 of 1280, which leaves
        // 20 on either side.
        introduction = createPageView({onBoard ? width * 1240 / 1280 : width, pageHeight});
        introduction->setPosition(width / 2, pageHeight / 2);
        introduction->load(*ranking_.introduction);
        add(introduction);
    }
    addTabs(lists, introduction);
    tabs_->press(0);
}

void Leaderboard::addTabs(const std::shared_ptr<Node>& lists, const std::shared_ptr<Node>& introduction) {
    tabs_ = TabRow::create(ranking_.tabs.look);
    // Tabs are added in the order of the lists, so a tab's number is also its list's index. The
    // introduction must stay last, or the numbers would shift. Pressing the chosen tab again does
    // not ask again.
    for (const Ranking::List& list : ranking_.lists)
        tabs_->add(CFS(list.caption), lists, [this](bool again) {
            if (!again) ask(tabs_->chosen());
        });
    if (introduction) tabs_->add(CFS("gioi_thieu"), introduction, [this](bool) { list_->removeRows(); });
    tabs_->stretch(ranking_.tabs.y, ranking_.tabs.gap, size().width - ranking_.tabs.spare);
    add(tabs_);
}

void Leaderboard::ask(int tab) {
    // Emptied before asking, so that the former tab's players don't stand under the new one while
    // the answer is awaited.
    list_->removeRows();
    if (!ranking_.asksGameServer)
        return getJson(this, ranking_.lists[tab].address,
                       [this, tab](const json::Value& lines) { show(tab, lines); });
    ProgressUtil::show(Wait::Ranking);
    SocketZq::getInstance().sendService(
        {{"evt", "topgamer"}, {"Gameid", GameManager::getInstance().currentGameId}, {"Typeid", tab}});
}

void Leaderboard::onRefresh(const json::Value& lines) {
    ProgressUtil::close(Wait::Ranking);
    // This answer doesn't say which tab it is for, so it is taken for the chosen one. With five
    // lists the introduction is tab 5, which has no list to read the lines with, and the answer is
    // dropped.
    if (tabs_->chosen() < std::ssize(ranking_.lists)) show(tabs_->chosen(), lines);
}

void Leaderboard::show(int tab, const json::Value& lines) {
    if (tab != tabs_->chosen() || !lines.IsArray()) return;  // he got tired of waiting, and looks at another
    std::vector<std::shared_ptr<Node>> rows;
    std::vector<WantedPicture> pictures;
    for (const RankedPlayer& player : ranking_.lists[tab].players(lines)) {
        const auto avatar = WebPicture::create("img/button/2_10.png");
        pictures.push_back({avatar, Util::buildAvatar(player.pictureKey, player.avatar)});
        // The rank is the count of rows so far plus one. Since players() has already left out
        // nameless lines, the ranks have no gaps.
        rows.push_back(row(static_cast<int>(rows.size()) + 1, player, avatar));
    }
    // Needed although ask() has emptied the list: going from one tab to another and back sends two
    // requests for the first, and both answers pass the test above. Without this the players would
    // stand there twice.
    list_->removeRows();
    list_->addRows(rows);
    loadInTurn(std::move(pictures));
}

std::shared_ptr<Node> Leaderboard::row(int rank, const RankedPlayer& player,
                                       const std::shared_ptr<Node>& avatar) const {
    const auto line = UIButtonUtil::create("img/edit_box.png");
    // The size must be set before write() and honour(), which place everything by the line's
    // width.
    line->setStretched({0.8f * size().width, lineHeight});
    line->setZoom(0.03f);
    const Columns columns = write(*line, std::to_string(rank), StringUtil::oneLine(player.name),
                                  ranking_.written(player.figure), "fonts/normal_50.fnt");
    // Set before honour(), which gives the first three their own colour instead.
    columns.figure->setColor(ranking_.figureColor);
    if (rank <= medals) honour(*line, columns, rank, ranking_);
    avatar->setScale(avatarWidth / avatar->size().width);
    avatar->setPosition(0.21f * line->size().width, lineHeight / 2);
    line->add(avatar, 1);

    auto row = Node::create();
    // The row is 20 higher than the line in its middle, which keeps neighbouring lines apart.
    row->setSize({0.85f * size().width, 120});
    line->setPosition(row->size().middle());
    row->add(line);
    return row;
}
