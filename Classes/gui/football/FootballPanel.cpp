/*
 * Draws one page of the football screen. The kind given to init() decides the headings, and later
 * in show() the record type and the function that draws a row. load() asks the web service for a
 * list, and its answer reaches show() only if no newer request has been made since. A touch of the
 * odds in a match row opens the betting dialog.
 */
#include "gui/football/FootballPanel.h"

#include "config/Deployment.h"
#include "gui/football/FootballData.h"
#include "gui/football/FootballLivePopup.h"
#include "navigator/GameViewManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Records.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/WebService.h"

namespace {

struct Heading {
    std::string text;
    // Given for a width of 1280 and put through across() when used, as are the x and width of
    // Text.
    float x;
};

std::vector<Heading> headings(FootballPanel::Kind kind) {
    using enum FootballPanel::Kind;
    if (kind == Matches) return {{CFS("thoi_gian"), 140}, {CFS("tran"), 580}, {CFS("1_x_2"), 1000}};
    if (kind == OwnBets) return {{CFS("thoi_gian"), 150}, {CFS("tran"), 600}, {CFS("cuoc"), 1000}};
    return {{CFS("stt"), 60}, {CFS("ngay"), 150}, {CFS("tran"), 510}, {CFS("win_football"), 970}};
}

std::shared_ptr<Node> addBoard(Node& parent, const char* picture, float y) {
    return put(parent, NineSlice::create(picture, {across(1200), 90}), {across(640), y});
}

// What a row says, each text with the room it has.
struct Text {
    std::string text;
    // The default is a little above the middle of a board 90 high.
    float x, width, y = 50;
};

std::shared_ptr<Node> addRow(Node& row, const std::vector<Text>& texts) {
    const auto board = addBoard(row, "img/edit_box.png", row.size().height / 2);
    for (const auto& [text, x, width, y] : texts)
        addLabel(*board, text, {across(x), y}, {.width = across(width)});
    return board;
}

void addOdds(Node& board, const FootballData& match, int outcome) {
    // Match and outcome are captured by value, so the button does not depend on the list's record.
    const auto button = ButtonUtil::createButtonWithImage("img/button/3_03.png", [match, outcome] {
        SoundManager::click();
        GameViewManager::getInstance().showAbove(make<FootballLivePopup>(match, outcome));
    });
    button->setScale(0.84f);
    addLabel(*button, oddsText(match.odds(outcome), 1), button->size().middle() + Vec2{0, 5},
             {.scale = 0.9f, .width = button->size().width - 8, .font = "fonts/normal_50.fnt"});
    // Outcomes 1 to 3 give 900, 1000 and 1100, centred under the heading at 1000.
    put(board, button, {across(800 + 100 * static_cast<float>(outcome)), 45});
}

void matchRow(Node& row, const FootballData& match, int) {
    std::vector<Text> texts{{match.timeText, 140, 240}, {match.description, 600, 480}};
    // A match that has ended shows its outcome in the column where an open one has its three
    // buttons.
    if (match.result != NoOutcomeYet) texts.push_back({match.describe(match.result), 1000, 280});
    const auto board = addRow(row, texts);
    if (match.result == NoOutcomeYet)
        for (const int outcome : {FirstTeam, Draw, SecondTeam}) addOdds(*board, match, outcome);
}

void ownBetRow(Node& row, const FootballData& bet, int) {
    addRow(row, {{bet.timeText, 150, 240},
                 {bet.description, 600, 460},
                 {bet.betName + " (" + bet.betOdds + "): " + StringUtil::inGold(bet.betGold), 1020, 330}});
}

void rankingRow(Node& row, const FootballTopData& win, int index) {
    // The index counts from 0, the ranks from 1.
    addRow(row, {{std::to_string(index + 1), 60, 80},
                 {win.dateText, 150, 90},
                 {win.match, 530, 600},
                 {win.userName, 1000, 320, 70},
                 {StringUtil::inGold(win.gold), 1000, 320, 30}});
}

}  // namespace

void FootballPanel::init(Kind kind) {
    kind_ = kind;
    header_ = addBoard(*this, "img/chat/board_chat.png", 460);
    for (const auto& [text, x] : headings(kind))
        addLabel(*header_, text, {across(x), header_->size().height / 2 + 3}, {.color = Color::yellow});
    list_ = RowList::create({across(1280), 400}, 100);
    list_->setMargin(50, 100);
    add(list_);
}

void FootballPanel::load(const std::string& query) {
    getAnyJson(this, Deployment::getInstance().pagesHost + "/football.html" + query,
               [this, request = ++lastRequest_](const json::Value& entries) {
                   if (request == lastRequest_) show(entries);
               });
}

void FootballPanel::show(const json::Value& entries) {
    if (kind_ == Kind::Ranking)
        list_->show(readRecords<FootballTopData>(entries), rankingRow);
    else
        list_->show(readRecords<FootballData>(entries), kind_ == Kind::Matches ? matchRow : ownBetRow);
}
