/*
 * Describes three leaderboards as data: captions, addresses, limits, colours and the functions
 * that read a line, write a figure or shorten a name. Rankings::of() builds the chosen description
 * anew at each call, and Ranking::List::players() later uses its reader to turn an answer into
 * players. The readers differ because the services name and fill their fields differently.
 */
#include "gui/ranking/Rankings.h"

#include "config/ConfigManager.h"
#include "engine/scene/Stage.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr std::size_t shortList = 20;

// --- Lines.

RankedPlayer master(const json::Value& line) {
    return {json::textOrNumber(line, "N"), json::text(line, "Url"), json::integer(line, "Av"),
            json::gold(line, "A")};
}

RankedPlayer champion(const json::Value& line) {
    RankedPlayer player = master(line);
    // Where "Url" is null, the key comes from "Faid" instead.
    if (json::member(line, "Url").IsNull()) player.pictureKey = json::textOrNumber(line, "Faid");
    return player;
}

// This service writes into "Url" either an avatar's number or an id of the social network.
RankedPlayer weekWinner(const json::Value& line) {
    constexpr int lastAvatar = 30;
    RankedPlayer player = champion(line);
    const int number = StringUtil::stringToInt(player.pictureKey);
    // Up to 30 the number is taken as the avatar, and above that the avatar is -1 and the key gets
    // a prefix. "12" gives avatar 12 and leaves the key alone; "1000123" gives -1 and
    // "fb.1000123".
    player.avatar = number <= lastAvatar ? number : -1;
    if (number > lastAvatar) player.pictureKey.insert(0, "fb.");
    return player;
}

RankedPlayer topGamer(const json::Value& line) {
    return {json::textOrNumber(line, "NLQ"), json::text(line, "N"), json::integer(line, "Av"),
            json::gold(line, "M")};
}

std::string grouped(std::int64_t figure) {
    // A double holds whole numbers exactly only up to 2 to the 53rd, about nine quadrillion;
    // larger figures may be rounded.
    return StringUtil::formatNumber(static_cast<double>(figure));
}

void cutToElevenBytes(Label& name) {
    name.setText(StringUtil::cutString(name.text(), 11));
}

// --- Boards.

Ranking champions(const ConfigManager& config) {
    // The order of the lists is the order of the tabs. A list without a number at its end has no
    // limit, as most is then SIZE_MAX.
    return {.title = CFS("than_bai"),
            .lists = {{"yesterday", config.url_dungsi_homqua, champion},
                      {"week", config.url_dungsi_tuan, champion},
                      {"month", config.url_dungsi_thang, champion, shortList},
                      {"week_prize", config.url_dungsi_giaituan, weekWinner},
                      {"month_prize", config.url_dungsi_giaithang, champion}},
            .introduction = &config.url_dungsi_gioithieu,
            .tabs = {{.captionScale = 0.9f}, 30, 5, 550},
            .figureHeading = CFS("point"),
            .written = grouped,
            .figureColor = Color::yellow,
            .bestFigureColor = Color::red,
            .bestHaveRibbons = true,
            .shortenBest = cutToElevenBytes};
}

Ranking masters(const ConfigManager& config) {
    // Read when the ranking is built, so the addresses keep to the game that was current then,
    // even if another is chosen later.
    const std::string game = std::to_string(GameManager::getInstance().currentGameId);
    return {.title = CFS("cao_thu"),
            .lists = {{"ngay_2", config.url_caothu_ngay + game, master, shortList},
                      {"yesterday", config.url_caothu_homqua + game, master, shortList},
                      {"week", config.url_caothu_tuan + game, master, shortList},
                      {"month", config.url_caothu_thang + game, master, shortList},
                      {"prize", config.url_caothu_giaithuong + game, master, shortList}},
            .tabs = {{.captionScale = 0.825f}, 30, 5, 550},
            .figureHeading = "Gold",
            .written = grouped,
            .figureColor = Color::white,
            .bestFigureColor = Color::yellow,
            .bestHaveRibbons = false,
            .shortenBest = cutToElevenBytes};
}

Ranking topGamers(const ConfigManager& config) {
    return {.title = CFS("label_rank"),
            .lists = {{"yesterday", {}, topGamer, shortList},
                      {"week", {}, topGamer},
                      {"month", {}, topGamer},
                      {"week_prize", {}, topGamer},
                      {"month_prize", {}, topGamer}},
            .asksGameServer = true,
            .introduction = &config.url_leaderboardintro,
            .tabs = {{"img/napthe/click.png", "img/napthe/unclick.png", 0.9f}, 35, 1, 540},
            .written = StringUtil::longToString,
            .figureColor = Color::white,
            .bestFigureColor = Color::red,
            .bestHaveRibbons = true,
            .shortenBest = [](Label& name) { cutLabel(name, 0.1f * Stage::current().size().width); }};
}

}  // namespace

std::vector<RankedPlayer> Ranking::List::players(const json::Value& answer) const {
    std::vector<RankedPlayer> players;
    for (const json::Value& line : json::array(answer)) {
        // Counts the players kept, not the lines read: with a limit of 20 and two nameless lines
        // among the first 22, all 22 are read to fill the list. The order of the answer is kept,
        // so it must come sorted with the best first.
        if (players.size() == most) break;
        if (RankedPlayer player = read(line); !player.name.empty()) players.push_back(std::move(player));
    }
    return players;
}

Ranking Rankings::of(Board board) {
    // Indexed by Board, so the builders must stand in the order of that enum: ThanBaiView takes
    // champions, CaoThuView masters and TopGameView_Velo topGamers.
    constexpr Ranking (*boards[])(const ConfigManager&){champions, masters, topGamers};
    return boards[board](ConfigManager::getInstance());
}
