/*
 * Turns the "finish" message into one result for each seat, then shows it. BettingTable::hasFolded
 * and the betting seats tell who was still in, so read() has to run while they still hold this
 * hand. The show functions keep nothing: they put plates, amounts and banners on the table, and
 * plates and banners remove themselves after a few seconds.
 */
#include "gui/betting/Showdown.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/betting/BettingTable.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

namespace {

constexpr double platesStay = 4.4, bannersStay = 5;
constexpr int plateOpacity = 180;

}  // namespace

Showdown Showdown::read(const BettingTable& table, const json::Value& finish) {
    Showdown showdown;
    showdown.foldedOut = std::ranges::count(table.betting().seats, false, &rules::Bettor::folded) == 1;
    const json::Document lines = json::nested(finish, "data");
    for (const json::Value& line : json::array(lines)) {
        BetSeat* seat = table.seatOf<BetSeat>(json::text(line, "N"));
        // Names without a seat are dropped, and of two lines for the same seat the first counts.
        if (!seat || std::ranges::count(showdown.results, seat, &Result::seat) > 0) continue;
        // Who is taken to have no gold is all in from the next deal on, and is never asked.
        const std::int64_t amount = json::gold(line, "M"), gold = json::gold(line, "AG");
        const bool told = json::member(line, "AG").IsNumber() && gold >= 0;
        // Without a usable "AG" the gold is worked out and kept from going below 0: 500 and a loss
        // of 200 leave 300, a loss of 800 leaves 0.
        showdown.results.push_back(
            {seat, amount, told ? gold : std::max<std::int64_t>(0, seat->player->gold + amount),
             readCodes(line, "ArrCard"), readCodes(line, "ArrWin"), table.hasFolded(*seat)});
    }
    return showdown;
}

void Showdown::showPlate(const BettingTable& table, const Result& result, const std::string& text) {
    const auto plate = table.showPlate(*result.seat, text);
    if (!result.won()) plate->setColor(Color::red);
    plate->setPassesOpacity(false);
    plate->setOpacity(plateOpacity);
    plate->run(sequence(delay(platesStay), removeSelf()));
}

void Showdown::showAmount(const BettingTable& table, const Result& result) {
    const std::string text = (result.won() ? "+" : "") + StringUtil::formatNumber(result.amount);
    table.floatAmount(*result.seat, text, !result.won(), platesStay);
}

void Showdown::showBanners(const BettingTable& table, const std::vector<std::string>& texts, Vec2 foot) {
    const auto count = static_cast<float>(texts.size());
    const float scale = count > 1 ? 1.25f : 1.8f;
    // Three texts at scale 1.25 stand 50 apart, with centres 125, 75 and 25 above the foot, unless
    // the room above it is too small. The floor of 1 avoids dividing by zero when there are no
    // texts.
    const float apart = std::min(40 * scale, (table.size().height - foot.y) / std::max(1.f, count));
    Vec2 at = foot + Vec2{0, apart * (count - 0.5f)};
    for (const std::string& text : texts) {
        const auto banner = put(table.marks(), Sprite::create("img/winner_bg.png"), at);
        addCaption(*banner, text, 0.43f, "fonts/normal_60.fnt");
        banner->setScale(scale);
        banner->setOpacity(plateOpacity);
        banner->run(sequence(delay(bannersStay), removeSelf()));
        at.y -= apart;
    }
}

void Showdown::playSound(const BettingTable& table, bool anyWin) const {
    bool won = false;
    // Every winner overwrites the flag: if the player wins and another winner follows, it stays
    // true only with anyWin.
    for (const Result& result : results)
        if (result.won()) won = table.isOwn(*result.seat) || (won && anyWin);
    SoundManager::playSFX(table.state() == SeatedTable::Watching ? "sounds/finished.mp3"
                          : won                                  ? "sounds/nhat.mp3"
                                                                 : "sounds/bet.mp3");
}
