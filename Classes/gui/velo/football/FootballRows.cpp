/*
 * Turns the server's JSON entries into rows of a striped list. createList() picks height and
 * headings by the kind of list; fill() reads the entries into records and hands the list a
 * function that draws one row. Headings and rows take their places from the same column constants,
 * so a change there moves both. write() scales a text to the screen and gives it the column's room
 * as its width. The only way back out is OnBet, called from the odds buttons of the match list.
 */
#include "gui/velo/football/FootballRows.h"

#include "config/Avatars.h"
#include "engine/widgets/Button.h"
#include "gui/football/FootballData.h"
#include "gui/velo/football/TeamsLine.h"
#include "util/ConfigLoader.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/Records.h"
#include "util/StringUtil.h"

using Football_Velo_JSONParser::convertRate;
using StringUtil::formatNumber;

namespace {

constexpr const char *small = "fonts/normal_30.fnt", *large = "fonts/normal_50.fnt";

// Its middle and the room it has, as parts of the window's width.
struct Column {
    float x, width;

    float room() const { return width * across(1280); }
    Vec2 in(const Node& row, float up = 0) const {  // up: from the middle, a part of the row's height
        // For x = 0.8 and up = -0.25, a row of 1000 by 100 gives (800, 25).
        return {x * row.size().width, (0.5f + up) * row.size().height};
    }
};

constexpr struct { Column time{0.1f, 0.18f}, teams{0.4f, 0.41f}, bet{0.8f, 0.3f}; } matches;
constexpr struct { Column time{0.08f, 0.15f}, teams{0.4f, 0.46f}, bet{0.8f, 0.33f}; } ownBets;
constexpr struct { Column rank{0.07f, 0.1f}, time{0.25f, 0.18f}, teams{0.6f, 0.39f}, bet{0.9f, 0.19f}; } top;

struct ContestColumns {
    // A prize column of width 0 means that the list has none; contestRow() and headings() both
    // test for it.
    Column rank, name, score, prize = {};
};
constexpr ContestColumns prizes{{0.1f, 0.1f}, {0.45f, 0.25f}, {0.7f, 0.18f}, {0.9f, 0.19f}};
constexpr ContestColumns ranking{{0.1f, 0.1f}, {0.55f, 0.25f}, {0.85f, 0.25f}};

void write(Node& row, const std::string& text, Column column, TextStyle style = {.scale = 1}, float up = 0) {
    style.scale *= screenScale();
    style.width = column.room();
    addLabel(row, text, column.in(row, up), style);
}

void writeTeams(Node& row, const TextLine::Part& a, const TextLine::Part& b, Column column) {
    put(row, teamsLine(a, b, screenScale(), column.room()), column.in(row));
}

// Marks the team that was bet on, and neither when side has some other value.
void writeTeams(Node& row, const structHistory& bet, Column column) {
    writeTeams(row, {bet.teamA, bet.side == structHistory::TeamA},
               {bet.teamB, bet.side == structHistory::TeamB}, column);
}

// Leaves 20 of the column's room for the dots: of 243 for top.bet in a window 1280 wide, the name
// gets 223.
std::string cutName(const std::string& name, Column column, int fontSize) {
    constexpr float dots = 20;
    return cutStringNew(name, column.room() - dots, fontSize, screenScale());
}

void addOdds(Node& row, const structLive& match, int outcome, const FootballRows::OnBet& onBet) {
    const bool isA = outcome == FirstTeam;
    const auto button = Button::create("img/button/btn1_05.png");
    button->setScale(screenScale());
    // A closed match still shows its odds, but the button takes no click.
    button->setEnabled(match.status != structLive::Closed);
    // Copies go into the handler, because match is only a reference to a record that the button
    // may outlive.
    button->onClick([onBet, match, outcome] { onBet(match, outcome); });
    addLabel(*button, oddsText(isA ? match.oddsA : match.oddsB, 2), button->size().middle(),
             {.scale = screenScale(), .color = markedYellow, .width = button->size().width});
    // The first team's button stands left of the column's middle and the second's right, each 1.03
    // of its width away: 103 for a width of 100.
    put(row, button, matches.bet.in(row) + Vec2{(isA ? -1.03f : 1.03f) * button->size().width, 0});
}

// Yellow is who gives the other a start.
void matchRow(Node& row, const structLive& match, const FootballRows::OnBet& onBet) {
    // Zero on A's side and 0.5 on B's marks A; two zeros or two figures mark neither name.
    const bool plainA = match.handicapA == 0, plainB = match.handicapB == 0;
    write(row, match.time, matches.time);
    writeTeams(row, {match.teamA, plainA && !plainB}, {match.teamB, plainB && !plainA}, matches.teams);
    // A score takes the place of handicap and odds, so such a row offers no bet.
    if (match.hasScore) {
        put(row,
            teamsLine({std::to_string(match.goalsA), plainA, small},
                      {std::to_string(match.goalsB), plainB, small}, 1.2f, matches.bet.room()),
            matches.bet.in(row));
        return;
    }
    constexpr float betweenButtons = 136;
    addLabel(row, convertRate(match.handicapA) + " : " + convertRate(match.handicapB), matches.bet.in(row),
             {.scale = 1, .width = betweenButtons, .font = small});
    // Hidden drops the buttons altogether, while Closed only disables them in addOdds().
    if (match.status != structLive::Hidden)
        for (const int outcome : {FirstTeam, SecondTeam}) addOdds(row, match, outcome, onBet);
}

void ownBetRow(Node& row, const structHistory& bet, int) {
    write(row, bet.time, ownBets.time, {.scale = 0.9f});
    writeTeams(row, bet, ownBets.teams);
    write(row, bet.wording, ownBets.bet, {.scale = 1, .font = small}, -0.25f);
    // An open bet has no payout yet, so the stake stands where the result would go.
    if (bet.result == structHistory::Open)
        return write(row, formatNumber(bet.stake), ownBets.bet, {.scale = 1}, 0.25f);

    // Open has returned above, so each value other than Level and Lost counts as won, even one
    // that is new to this code.
    const bool won = bet.result != structHistory::Level && bet.result != structHistory::Lost;
    const std::string word = CFS(won ? "win" : bet.result == structHistory::Lost ? "xito_thua" : "hoa");
    const auto line =
        make<TextLine>(std::vector<TextLine::Part>{{word, won}, {formatNumber(bet.paid), won}}, 10.f);
    scaleToFit(*line, screenScale(), ownBets.bet.room());
    put(row, line, ownBets.bet.in(row, 0.25f));
}

void topRow(Node& row, const structHistory& bet, int index) {
    // The rank is the row's index plus one; nothing here sorts the entries.
    write(row, std::to_string(index + 1), top.rank);
    write(row, bet.time, top.time);
    writeTeams(row, bet, top.teams);
    write(row, cutName(bet.userName, top.bet, 40), top.bet, {.scale = 1}, 0.2f);
    write(row, formatNumber(bet.stake), top.bet, {.scale = 1, .color = markedYellow}, -0.2f);
}

void contestRow(Node& row, const structGuess& player, int index, const ContestColumns& columns) {
    constexpr TextStyle style{.scale = 1, .font = small};
    constexpr float avatarWidth = 76;
    write(row, std::to_string(index + 1), columns.rank, style);
    write(row, cutName(player.userName, columns.name, 30), columns.name, style);
    write(row, formatNumber(player.score), columns.score, style);
    if (columns.prize.width > 0) write(row, formatNumber(player.prize), columns.prize, style);

    const auto avatar = WebPicture::create("img/button/2_10.png");
    // The factor comes from the placeholder, 0.5 if that is 152 wide, before load() asks for the
    // player's own picture.
    avatar->setScale(avatarWidth / avatar->size().width);
    avatar->load(Util::buildAvatar(player.pictureKey, player.avatar));
    // Midway between the two columns: 0.275 of the row's width with prizes, 0.325 with ranking.
    put(row, avatar, (columns.rank.in(row) + columns.name.in(row)) / 2, 1);
}

const ContestColumns& columnsOf(FootballList contest) {
    // Rests on the order of FootballList: the contests before ThisWeek show prizes.
    return contest < FootballList::ThisWeek ? prizes : ranking;
}

std::vector<StripedList::Heading> headings(FootballList kind) {
    switch (kind) {
        case FootballList::Matches:
            return {{"thoi_gian", matches.time.x, large},
                    {"tran", matches.teams.x, large},
                    {"cuoc", matches.bet.x, large}};
        case FootballList::OwnBets:
            return {{"thoi_gian", ownBets.time.x}, {"tran", ownBets.teams.x}, {"ket_qua", ownBets.bet.x}};
        case FootballList::Top:
            return {{"stt", top.rank.x},
                    {"thoi_gian", top.time.x, large},
                    {"tran", top.teams.x, large},
                    {"cuoc", top.bet.x, large}};
        default:
            const auto& [rank, name, score, prize] = columnsOf(kind);
            std::vector<StripedList::Heading> all{{"stt", rank.x}, {"name", name.x}, {"archieve", score.x}};
            if (prize.width > 0) all.push_back({"prize", prize.x});
            return all;
    }
}

}  // namespace

std::shared_ptr<StripedList> FootballRows::createList(FootballList kind) {
    // Needs the contest kinds to come after Top in FootballList. In a window 720 high this gives
    // 597.6 or 504.
    const float share = kind <= FootballList::Top ? 0.83f : 0.7f;  // the contest has its selector above
    return make<StripedList>(share * Stage::current().size().height, headings(kind),
                             kind == FootballList::Matches ? 1 : screenScale());
}

void FootballRows::fill(StripedList& list, FootballList kind, const json::Value& entries,
                        const OnBet& onBet) {
    switch (kind) {
        case FootballList::Matches:
            // onBet is copied into the row function; the other kinds ignore it.
            return list.show(readRecords<structLive>(entries), [onBet](Node& row, const structLive& match,
                                                                       int) { matchRow(row, match, onBet); });
        case FootballList::OwnBets:
            return list.show(readRecords<structHistory>(entries), ownBetRow);
        case FootballList::Top:
            return list.show(readRecords<structHistory>(entries), topRow);
        default:
            return list.show(readRecords<structGuess>(entries),
                             [kind](Node& row, const structGuess& player, int index) {
                                 contestRow(row, player, index, columnsOf(kind));
                             });
    }
}
