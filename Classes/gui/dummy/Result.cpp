/*
 * Builds the board that closes a hand: readAll() turns the server's message into one DummyResult
 * per entry, and the board's init() lays out four quarter fields, gives each entry to fill() in
 * list order and puts a cup in the player's own field. The helpers above them each draw one part
 * of a field and place it by that field's own size. The board is put together at full size first
 * and only then shrunk, so that it can grow into view. It is removed by the exit button, the back
 * key or the end of its last action.
 */
#include "gui/dummy/Result.h"

#include <algorithm>
#include <cstdlib>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/widgets/Button.h"
#include "gui/dummy/Cards.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr const char* places[]{"1st", "2nd", "3rd", "4th"};
constexpr int fields = std::size(places);
// Pictures for the bonuses are numbered from 1 to this.
constexpr int bonusKinds = 7;
constexpr std::size_t mostBonuses = 9;  // that fit beside the cup
// In seconds, with the 0.3 in which the board grows counted in.
constexpr double stays = 12;

std::shared_ptr<Sprite> picture(const char* pattern, StringUtil::Filling which) {
    return Sprite::create(StringUtil::fill(pattern, {std::move(which)}));
}

std::shared_ptr<Label> addText(Node& field, const std::string& text, Vec2 at, Vec2 anchor, Color color) {
    const auto label = put(field, Label::create(text, "fonts/tahoma.ttf", 14), at);
    label->setAnchor(anchor);
    label->setColor(color);
    return label;
}

// The more cards, the less of each is seen.
void addCards(Node& field, const rules::Codes& codes, Vec2 leftEnd) {
    const std::size_t n = codes.size();
    const float seen = n <= 20 ? 0.4f : n <= 25 ? 0.35f : n <= 30 ? 0.33f : n <= 35 ? 0.3f : 0.25f;
    // Counts in card widths. It begins at half a width, so that the first card starts at leftEnd,
    // and the last card shows whole: 20 cards take 19 * 0.4 + 1 = 8.6 widths, 21 cards 20 * 0.35 +
    // 1 = 8.
    for (float along = 0.5f; const int code : codes) {
        const CardPtr card = DummyCards::newCard(code);
        // Must come before boundingBox() is read below, since the step is measured on the scaled
        // card.
        card->setScale(0.7f * DummyLayout::discardScale);
        put(field, card, leftEnd + Vec2{along * card->boundingBox().width, 0});
        along += seen;
    }
}

void addBonuses(Node& field, const std::vector<DummyResult::Bonus>& bonuses, Vec2 upperLeft) {
    constexpr float scale = 0.4f;
    for (std::size_t i = 0; i < std::min(bonuses.size(), mostBonuses); ++i) {
        const auto& [kind, amount] = bonuses[i];
        const auto plate = Sprite::create("img/dummy/bonus/bg.png");
        const auto [width, height] = plate->size() * scale;
        const Vec2 at = upperLeft + Vec2{width / 2 + static_cast<float>(i) * (width + 2), -0.52f * height};
        put(field, plate, at)->setScale(scale);
        plate->setOpacity(100);
        // A kind without a picture still keeps its plate and its place in the row.
        if (kind < 1 || kind > bonusKinds) continue;

        const auto icon = picture("img/dummy/bonus/%d.png", kind);
        const float iconHeight = icon->size().height * scale;
        // The icon touches the plate's upper edge, and the amount is centred in the strip left
        // below it. With a plate 40 high and an icon of 30, the icon's middle is 5 above the
        // plate's, the strip is 10 high and its middle lies 15 below, which is half the icon.
        put(field, icon, at + Vec2{0, (height - iconHeight) / 2})->setScale(scale);
        if (!amount) continue;
        put(field, Label::create(std::to_string(*amount), "fonts/arial.ttf", 10),
            at - Vec2{0, iconHeight / 2})
            ->setColor(Color::red);
    }
}

void addCup(Node& field, int place) {
    // The place comes from the server as it is; one outside 1 to 4 has no cup.
    if (place < 1 || place > fields) return;
    const auto cup = put(field, picture("img/dummy/finish/cup_%d.png", place), {field.size().width, 0});
    cup->setAnchor(1, 0);
    cup->setScale(0.9f);
    cup->setOpacity(120);  // the bonus is written across it
}

void fill(Node& field, int number, const DummyResult& result) {
    const auto [width, height] = field.size();
    // The badge goes by the position in the list, the cup by the place that the entry itself
    // names.
    const auto badge = picture("img/dummy/finish/%s.png", places[number]);
    const auto [badgeWidth, badgeHeight] = badge->size();
    const Vec2 corner = put(field, badge, {badgeWidth / 2, height - badgeHeight / 2})->position();

    // The sign is written here, so the number is formatted without its own. A zero reads "+0".
    const std::string won = (result.won < 0 ? "-" : "+") + StringUtil::formatNumber(std::abs(result.won));
    // A line beside the badge: the name stands on it and the gold hangs below it, by their
    // anchors.
    const Vec2 head{badgeWidth, corner.y + 0.08f * badgeHeight};
    scaleToFit(*addText(field, result.name, head, {0, 0}, Color::black), 1, width - 3 * badgeWidth);
    addText(field, StringUtil::formatNumber(result.gold) + " (" + won + ')', head, {0, 1}, Color::black);

    const std::string titles[]{CFS("text_finish1"), CFS("text_finish2"), CFS("text_finish3")};
    const float rows[]{corner.y - 0.6f * badgeHeight, height / 2, height / 4};
    std::int64_t total = 0;
    float line = 0;
    for (int i = 0; i < 3; ++i) {
        // The height of the last title is kept, as the bonuses begin just under that row.
        line = addText(field, titles[i], {corner.x, rows[i]}, {0, .5f}, Color::yellow)->size().height;
        addText(field, std::to_string(result.points[i]), {width - badgeWidth / 2, rows[i]}, {1, .5f},
                Color::yellow);
        total += result.points[i];
    }
    addText(field, std::to_string(total), {width - 0.4f * badgeWidth, corner.y}, {1, .5f}, Color::black);

    // Each row of cards lies halfway between two lines of points.
    addCards(field, result.melded, {corner.x, (rows[0] + rows[1]) / 2});
    addCards(field, result.left, {corner.x, (rows[1] + rows[2]) / 2});
    addBonuses(field, result.bonuses, {corner.x, rows[2] - line / 2});
}

}  // namespace

std::vector<DummyResult> DummyResult::readAll(const json::Value& finish) {
    std::vector<DummyResult> results;
    // Needs a name of its own, so that it outlives the loop over its entries.
    const json::Document list = json::nested(finish, "data");
    for (const json::Value& entry : json::array(list)) {
        const auto cards = [&entry](const char* key) {
            return differentCards(rules::decks::dummy, readCodes(entry, key));
        };
        DummyResult& result = results.emplace_back(DummyResult{
            .name = json::text(entry, "N"),
            .won = json::gold(entry, "M"),
            .gold = json::gold(entry, "AG"),
            .place = json::integer(entry, "V"),
            .points = {json::integer(entry, "MD"), json::integer(entry, "MF"), json::integer(entry, "MB")},
            .melded = cards("ArrD"),
            .left = cards("ArrC"),
            .bonuses = {}});
        const std::vector<int> amounts = readCodes(entry, "ArrBM");
        // Kinds and amounts are two parallel lists, and the kinds decide how many bonuses there
        // are. Kinds 3 and 5 with the single amount 10 give 3 with 10 and 5 without an amount;
        // surplus amounts are dropped.
        for (const int kind : readCodes(entry, "ArrBT")) {
            const std::size_t i = result.bonuses.size();
            result.bonuses.push_back({kind, i < amounts.size() ? std::optional(amounts[i]) : std::nullopt});
        }
    }
    return results;
}

void DummyResultBoard::init(const std::vector<DummyResult>& results, const std::string& ownName) {
    // The table behind it takes no touch meanwhile, and is dimmed from the first frame on, small as that is.
    const Size window = Stage::current().size(), shade = window * 10;
    // Ten times the window makes up for the scale of 0.1 at which the board starts. The shade is a
    // child of the board and is centred on its origin.
    put(*this, ColorLayer::create({0, 0, 0, 150}, shade), Vec2{} - shade.middle());

    Size quarter;
    for (int i = 0; i < fields; ++i) {
        const auto field = picture("img/dummy/finish/%s_board.png", places[i]);
        quarter = field->size();
        // Fills the upper row from left to right, then the lower one. Fields beyond the end of the
        // list stay empty boards.
        put(*this, field, {(i % 2 ? .5f : -.5f) * quarter.width, (i < 2 ? .5f : -.5f) * quarter.height});
        if (i >= std::ssize(results)) continue;
        if (results[i].name == ownName) addCup(*field, results[i].place);
        fill(*field, i, results[i]);
    }

    const auto exit =
        Button::create("img/dummy/finish/button_exit.png", "img/dummy/finish/button_exit_press.png");
    // Its middle sits on the upper right corner of the four fields, so half of it sticks out.
    put(*this, exit, {quarter.width, quarter.height})->setScale(0.9f);
    exit->onClick([this] { remove(); });
    onTouch({.began = [](const Touch&) { return true; }});
    onBack({.released = [this] { remove(); }});

    // Windows narrower than 3:2 get 1.1, others 1.2, unless the width allows less. The board is
    // centred, so half a button is reserved on either side, a whole one in all.
    const float scale = std::min(window.width < 1.5f * window.height ? 1.1f : 1.2f,
                                 window.width / (2 * quarter.width + exit->boundingBox().width));
    setScale(0.1f);
    // Without this the fields would not fade in together with the board.
    setPassesOpacity(true);
    setOpacity(50);
    run(sequence(together(scaleTo(0.3, scale), fadeIn(0.3)), delay(stays - 0.3), removeSelf()));
}
